import type {
  ExpressionSpecification,
  LayerSpecification,
  StyleSpecification,
  SymbolLayerSpecification,
} from 'maplibre-gl';

import type { LanguageCode } from '#core/language.ts';

/**
 * The style with its names in the app's language, as far as the map has them: "name:ar" and "name_ar" are the two ways to
 * say so. Numbers of roads and the like stay as they are.
 */
export function inLanguage(style: StyleSpecification, language: LanguageCode): StyleSpecification {
  return { ...style, layers: style.layers.map((layer) => nameIn(layer, language)) };
}

function nameIn(layer: LayerSpecification, language: LanguageCode): LayerSpecification {
  if (layer.type !== 'symbol') return layer;
  const name = namesIn(layer.layout?.['text-field'], language);
  return name === undefined ? layer : { ...layer, layout: { ...layer.layout, 'text-field': name } };
}

type Written = NonNullable<SymbolLayerSpecification['layout']>['text-field'];

function namesIn(written: Written, language: LanguageCode): Written {
  if (!JSON.stringify(written ?? '').includes('name')) return written;
  // What changes with the zoom has to stay outermost: another text stands behind each step.
  if (Array.isArray(written) && written[0] === 'step')
    return written.map((part, index) =>
      index > 1 && index % 2 === 0 ? namesIn(part as Written, language) : part,
    ) as ExpressionSpecification;
  // Older styles write "{name}", which no expression can hold.
  const otherwise = Array.isArray(written) ? written : ['get', 'name'];
  return [
    'coalesce',
    ['get', `name:${language}`],
    ['get', `name_${language}`],
    otherwise,
  ] as ExpressionSpecification;
}
