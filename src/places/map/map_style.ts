import type {
  ExpressionSpecification,
  FilterSpecification,
  LayerSpecification,
  StyleSpecification,
  SymbolLayerSpecification,
} from 'maplibre-gl';

import { currentLanguageCode } from '#core/language.ts';

import { closestTile, type Kind } from './drawing.ts';
import { cityNamePrefix, namePrefix } from './map_names.ts';

const colours = {
  land: '#f6f5fa',
  quarter: '#efedf6',
  park: '#e1eedf',
  water: '#d3e6f3',
  street: '#ffffff',
  edge: '#dfdbef',
};

/** Our own map, which needs no server. `unit` is one unit of the column in pixels. */
export function ownStyle(unit: number): StyleSpecification {
  return {
    version: 8,
    sources: {
      zumbal: {
        type: 'vector',
        tiles: ['zumbal://{z}/{x}/{y}'],
        maxzoom: closestTile,
      },
    },
    layers: [
      { id: 'land', type: 'background', paint: { 'background-color': colours.land } },
      fill('town', colours.quarter, { maxzoom: 9.5 }),
      fill('quarter', colours.quarter),
      fill('green', colours.park, { minzoom: 9 }),
      line('border', colours.edge, { 4: 1, 10: 2 }),
      ...street('street', { 10: 0.5, 12: 1.9, 14: 5, 18: 40 }, { minzoom: 10 }),
      ...street('avenue', { 8: 0.4, 10: 1.3, 12: 3.2, 14: 8, 18: 70 }, { minzoom: 8 }),
      fill('park', colours.park),
      fill('lake', colours.water),
      ...street('main', { 7: 0.6, 9: 1.6, 10: 2.4, 12: 5, 14: 12, 18: 100 }, { minzoom: 7 }),
      ...street('highway', { 7: 1.2, 9: 2.8, 10: 3.6, 12: 7, 14: 16, 18: 130 }, { minzoom: 7 }),
      fill('sea', colours.water),
      ...street('long road', { 4: 0.8, 8: 2.4, 10: 3.4, 14: 14 }),
      roadNames('main', 12.4),
      roadNames('highway', 11.4),
      // A little below the point, where a pin leaves them to be read.
      names('district', { minzoom: 8.6 }, { 'icon-padding': 10 * unit, 'icon-offset': [0, 12 * unit] }),
      names('city', { maxzoom: 8.6 }, { 'icon-padding': 6 * unit }),
    ],
  };

  function only(...kinds: Kind[]): FilterSpecification {
    return ['in', ['get', 'kind'], ['literal', kinds]];
  }

  function layer(kind: Kind, id: string = kind) {
    return { id, source: 'zumbal', 'source-layer': 'map', filter: only(kind) } as const;
  }

  function fill(kind: Kind, colour: string, range: Range = {}): LayerSpecification {
    return { ...layer(kind), ...range, type: 'fill', paint: { 'fill-color': colour } };
  }

  function line(
    kind: Kind,
    colour: string,
    widths: Widths,
    range: Range = {},
    id?: string,
  ): LayerSpecification {
    return {
      ...layer(kind, id),
      ...range,
      type: 'line',
      layout: { 'line-join': 'round', 'line-cap': 'round' },
      paint: { 'line-color': colour, 'line-width': wider(widths) },
    };
  }

  /** White, with a thin edge. */
  function street(kind: Kind, widths: Widths, range: Range = {}): LayerSpecification[] {
    const edged = Object.fromEntries(
      Object.entries(widths).map(([zoom, width]) => [zoom, width * 1.08 + 1.2]),
    );
    return [
      line(kind, colours.edge, edged, range, `edge of ${kind}`),
      line(kind, colours.street, widths, range),
    ];
  }

  function wider(widths: Widths): ExpressionSpecification {
    const stops = Object.entries(widths).flatMap(([zoom, width]) => [Number(zoom), width * unit]);
    return ['interpolate', ['exponential', 1.6], ['zoom'], ...stops] as ExpressionSpecification;
  }

  /** Names are pictures, see map_names.ts. Where two would meet, the one that stands first in its table stays. */
  function names(kind: Kind, range: Range, layout: SymbolLayerSpecification['layout']): LayerSpecification {
    const name: ExpressionSpecification = ['get', currentLanguageCode() === 'ar' ? 'arabicName' : 'name'];
    return {
      ...layer(kind, `names of ${kind}`),
      ...range,
      type: 'symbol',
      layout: {
        'icon-image': ['concat', kind === 'city' ? cityNamePrefix : namePrefix, name],
        ...layout,
      },
    };
  }

  function roadNames(kind: Kind, minzoom: number): LayerSpecification {
    return names(
      kind,
      { minzoom },
      {
        'symbol-placement': 'line',
        'symbol-spacing': 280 * unit,
        'icon-keep-upright': true,
        'icon-padding': 14 * unit,
      },
    );
  }
}

/** Of a line, in units, by the map's zoom. */
type Widths = Readonly<Record<number, number>>;

interface Range {
  minzoom?: number;
  maxzoom?: number;
}
