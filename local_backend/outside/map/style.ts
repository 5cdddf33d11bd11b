import type {
  ExpressionSpecification,
  FilterSpecification,
  LayerSpecification,
  StyleSpecification,
  SymbolLayerSpecification,
} from 'maplibre-gl';

import { closestTile, type Kind } from './drawing.ts';

const colours = {
  land: '#f7f4f2',
  sand: '#f8f0e6',
  farm: '#f0f1e7',
  field: '#e8eedf',
  lightSlope: '#fcfaf9',
  darkSlope: '#efeae8',
  darkestSlope: '#e7e1df',
  sparse: '#f4f1f5',
  built: '#f0eef7',
  builtFromAfar: '#e9e6f3',
  shaded: '#edeaf5',
  building: '#e6e2f0',
  wadi: '#e6efe1',
  park: '#deedda',
  path: '#f6f8f6',
  water: '#cfe3f1',
  shallows: '#e0eff5',
  site: '#e6e3ef',
  hall: '#d5d0e6',
  street: '#ffffff',
  edge: '#dbd7ea',
  highway: '#fde6d8',
  highwayEdge: '#efc8b0',
  border: '#b9b2d0',
};

/** In the form of MapLibre's style specification. `address` is the service's own. */
export function mapStyle(address: string): StyleSpecification {
  return {
    version: 8,
    name: 'Zumbal',
    sprite: `${address}/signs`,
    sources: {
      map: {
        type: 'vector',
        tiles: [`${address}/{z}/{x}/{y}.pbf`],
        maxzoom: closestTile,
        attribution: '&copy; Zumbal',
      },
    },
    layers: [
      { id: 'land', type: 'background', paint: { 'background-color': colours.land } },
      ground('sand', colours.sand),
      ground('farm', colours.farm),
      fill('field', colours.field, 8.5),
      ground('light slope', colours.lightSlope),
      ground('dark slope', colours.darkSlope),
      ground('darkest slope', colours.darkestSlope),
      ground('sparse', colours.sparse),
      ground('built', ['interpolate', ['linear'], ['zoom'], 9, colours.builtFromAfar, 11, colours.built]),
      ground('shaded', colours.shaded),
      fill('green', colours.park, 10),
      line('wadi', colours.wadi, { 5: 0.6, 9: 2.4, 12: 9, 16: 90 }, 6),
      fill('building', colours.building, 13),
      ...streets([
        ['lane', { 13: 0.8, 14: 1.6, 15: 4, 18: 34 }, 13],
        ['street', { 10: 0.3, 11: 0.8, 12: 1.6, 14: 5, 18: 48 }, 10.6],
        ['avenue', { 8: 0.2, 9: 0.7, 10: 1.1, 12: 3, 14: 7.5, 18: 66 }, 8.6],
      ]),
      fill('park', colours.park),
      fill('lake', colours.water),
      fill('site', colours.site),
      line('path', colours.path, { 10: 0.5, 11: 0.8, 14: 2.6, 18: 18 }, 10),
      line('runway', colours.street, { 8: 0.8, 10: 1.8, 12: 4.5, 16: 60 }, 8.5),
      fill('hall', colours.hall, 10),
      ...streets([
        ['main', { 7: 0.3, 9: 1.5, 10: 2.2, 12: 4.6, 14: 11, 18: 92 }, 7.5],
        ['highway', widthsOfHighways, 4],
        ['long road', widthsOfHighways, 4],
      ]),
      fill('sea', colours.water),
      shallows(),
      ...streets([['causeway', widthsOfHighways, 6]]),
      line('border', colours.border, { 4: 0.8, 8: 1.4 }),
      // Names that stand later in this list come first where two would meet.
      roadNames('street', 14.2, 190),
      roadNames('main', 12, 260),
      roadNames('highway', 10.4, 260),
      roadNames('long road', 8.8, 300),
      names('region', [4.5, 10], 12),
      names('country', [4, 7], 12),
      names('sea name', [4, 8], 12),
      names('bay', [8, 13], 12),
      numbers(),
      landmarks([11, 24], ['!', isGreat]),
      names('district', [9, 24], 9, asideOfPins),
      names('town', [6.2, 24], 8),
      names('town', [4.8, 6.2], 10, {}, 'large', largeTowns),
      landmarks([8.6, 24], isGreat, 'great'),
      names('city', [4, 9.8], 6, asideOfPins),
    ],
  };

  function layer(kind: Kind, minzoom = 0, id: string = kind) {
    const filter: FilterSpecification = ['==', ['get', 'kind'], kind];
    return { id, source: 'map', 'source-layer': 'map', filter, minzoom } as const;
  }

  function fill(kind: Kind, colour: string, minzoom?: number): LayerSpecification {
    return { ...layer(kind, minzoom), type: 'fill', paint: { 'fill-color': colour } };
  }

  /** Made of many pieces, whose seams would show if their edges were softened. */
  function ground(kind: Kind, colour: string | ExpressionSpecification): LayerSpecification {
    return { ...layer(kind), type: 'fill', paint: { 'fill-color': colour, 'fill-antialias': false } };
  }

  function line(
    kind: Kind,
    colour: string,
    widths: Widths,
    minzoom?: number,
    id?: string,
  ): LayerSpecification {
    return {
      ...layer(kind, minzoom, id),
      type: 'line',
      layout: { 'line-join': 'round', 'line-cap': 'round' },
      paint: { 'line-color': colour, 'line-width': wider(widths) },
    };
  }

  /** Coasts have the sea on their right. */
  function shallows(): LayerSpecification {
    const width = (share: number) => wider({ 4: 3 * share, 8: 7 * share, 12: 22 * share, 16: 60 * share });
    return {
      ...layer('coast'),
      type: 'line',
      layout: { 'line-join': 'round' },
      paint: {
        'line-color': colours.shallows,
        'line-width': width(1),
        'line-offset': width(0.5),
        'line-blur': width(0.45),
      },
    };
  }

  /** With thin edges, which are open where two roads meet: all edges lie below all roads. */
  function streets(kinds: readonly (readonly [kind: Kind, widths: Widths, minzoom: number])[]) {
    const isHighway = (kind: Kind) => widthsOfHighways === kinds.find(([each]) => each === kind)?.[1];
    return [
      ...kinds.map(([kind, widths, minzoom]) => {
        const edged = Object.entries(widths).map(([zoom, width]) => [zoom, width * 1.08 + 1.1]);
        const colour = isHighway(kind) ? colours.highwayEdge : colours.edge;
        const firstZoom = kind === 'avenue' ? 9.6 : minzoom;
        return line(kind, colour, Object.fromEntries(edged) as Widths, firstZoom, `edge of ${kind}`);
      }),
      ...kinds.map(([kind, widths, minzoom]) =>
        line(kind, isHighway(kind) ? colours.highway : colours.street, widths, minzoom),
      ),
    ];
  }

  function wider(widths: Widths): ExpressionSpecification {
    const stops = Object.entries(widths).flatMap(([zoom, width]) => [Number(zoom), width]);
    return ['interpolate', ['exponential', 1.6], ['zoom'], ...stops] as ExpressionSpecification;
  }

  /** `space` is what names keep free around them. */
  function names(
    kind: Kind,
    [minzoom, maxzoom]: readonly [number, number],
    space: number,
    layout: SymbolLayerSpecification['layout'] = {},
    place = '',
    which?: ExpressionSpecification,
  ): LayerSpecification {
    const { size, weight, colour, spacing = 0, widest = 400 } = writings[kind] ?? usualWriting;
    return {
      ...layer(kind, minzoom, `names of ${kind} ${place}`.trim()),
      ...(which && { filter: ['all', ['==', ['get', 'kind'], kind], which] }),
      maxzoom,
      type: 'symbol',
      layout: {
        'text-field': ['get', 'name'],
        // A font of this name gives the weight to the others.
        'text-font': [weight, ...fonts],
        'text-size': size,
        'text-letter-spacing': spacing / size,
        'text-max-width': widest / size,
        'text-line-height': 1.15,
        'text-padding': space,
        ...layout,
      },
      paint: { 'text-color': colour, 'text-halo-color': 'rgb(255 255 255 / 88%)', 'text-halo-width': 1.6 },
    };
  }

  function landmarks(
    range: readonly [number, number],
    which: ExpressionSpecification,
    place = '',
  ): LayerSpecification {
    const layout: SymbolLayerSpecification['layout'] = {
      'icon-image': ['get', 'sign'],
      'text-anchor': 'top',
      'text-offset': [0, 1],
    };
    return names('landmark', range, 4, layout, place, which);
  }

  function roadNames(kind: Kind, minzoom: number, apart: number): LayerSpecification {
    return names(kind, [minzoom, 24], 12, { 'symbol-placement': 'line', 'symbol-spacing': apart });
  }

  function numbers(): LayerSpecification {
    return {
      ...layer('long road', 5.5, 'numbers'),
      type: 'symbol',
      layout: {
        'symbol-placement': 'line',
        'symbol-spacing': 230,
        'icon-image': 'plate',
        'icon-text-fit': 'both',
        'icon-rotation-alignment': 'viewport',
        'icon-padding': 10,
        'text-field': ['get', 'number'],
        'text-font': ['Extra Bold', ...fonts],
        'text-size': 8.5,
        'text-rotation-alignment': 'viewport',
      },
      paint: { 'text-color': '#6a64a0' },
    };
  }
}

const fonts = ['Nunito Variable', 'Tajawal'];

/** How the names of a kind are written. */
interface Writing {
  readonly size: number;
  readonly weight: 'Medium' | 'Semibold' | 'Bold';
  readonly colour: string;
  /** Between letters; Arabic ones are joined. */
  readonly spacing?: number;
  /** Longer names get a second line. */
  readonly widest?: number;
}

const quiet = '#676577';
const usualWriting: Writing = { size: 10, weight: 'Semibold', colour: quiet };

const writings: Partial<Record<Kind, Writing>> = {
  city: { size: 14, weight: 'Bold', colour: '#38365a' },
  town: { size: 11.5, weight: 'Semibold', colour: '#55536b' },
  district: { size: 11, weight: 'Semibold', colour: quiet },
  country: { size: 10.5, weight: 'Bold', colour: '#a49cc4', spacing: 1.6, widest: 90 },
  region: { size: 11, weight: 'Semibold', colour: '#9c8f86', spacing: 1.2, widest: 90 },
  'sea name': { size: 11.5, weight: 'Semibold', colour: '#6d97b5', spacing: 1, widest: 70 },
  bay: { size: 10.5, weight: 'Semibold', colour: '#6d97b5', spacing: 0.8, widest: 70 },
  landmark: { size: 10, weight: 'Semibold', colour: '#6a64a0', widest: 92 },
  'long road': { size: 10, weight: 'Semibold', colour: '#8a6a58' },
  highway: { size: 10, weight: 'Semibold', colour: '#8a6a58' },
  street: { size: 9.5, weight: 'Medium', colour: '#7d7b8c' },
};

/** Where something covers the place, its name stands above or below it. */
const asideOfPins: SymbolLayerSpecification['layout'] = {
  'text-variable-anchor': ['center', 'top', 'bottom'],
  'text-radial-offset': 0.9,
};

/** The towns that stand first in their table. */
const largeTowns: ExpressionSpecification = ['<', ['get', 'rank'], 19];

/** Landmarks that are known far away. */
const isGreat: ExpressionSpecification = ['in', ['get', 'sign'], ['literal', ['airport', 'mosque']]];

/** Of a line, in pixels, by the map's zoom. */
type Widths = Readonly<Record<number, number>>;

const widthsOfHighways: Widths = { 4: 0.5, 7: 1, 9: 2.3, 10: 3.2, 12: 6.4, 14: 14, 18: 120 };
