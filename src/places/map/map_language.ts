import type { ExpressionSpecification, LayerSpecification, StyleSpecification } from 'maplibre-gl';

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
  const written = layer.layout?.['text-field'];
  if (!JSON.stringify(written ?? '').includes('name')) return layer;
  // Older styles write "{name}", which no expression can hold.
  const otherwise = Array.isArray(written) ? written : ['get', 'name'];
  const name = ['coalesce', ['get', `name:${language}`], ['get', `name_${language}`], otherwise];
  return { ...layer, layout: { ...layer.layout, 'text-field': name as ExpressionSpecification } };
}
