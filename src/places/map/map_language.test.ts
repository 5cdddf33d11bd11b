import type { StyleSpecification } from 'maplibre-gl';
import { expect, test } from 'vitest';

import { inLanguage } from './map_language.ts';

const named = (name: unknown) => ['coalesce', ['get', 'name:ar'], ['get', 'name_ar'], name];

test.each([
  ['as an expression', ['get', 'name:en'], named(['get', 'name:en'])],
  ['as older styles do', '{name:latin}\n{name:nonlatin}', named(['get', 'name'])],
  [
    'from some zoom on',
    ['step', ['zoom'], '', 8, ['get', 'name'], 12, ['concat', ['get', 'name'], '!']],
    ['step', ['zoom'], '', 8, named(['get', 'name']), 12, named(['concat', ['get', 'name'], '!'])],
  ],
  ['for the number of a road', ['get', 'ref'], ['get', 'ref']],
  ['not at all', undefined, undefined],
])('a style of any maker that names places %s reads in the app’s language', (_, written, read) => {
  const layer = { id: 'names', type: 'symbol', source: 'map', layout: { 'text-field': written } };
  const style = { version: 8, sources: {}, layers: [layer] } as unknown as StyleSpecification;
  expect(inLanguage(style, 'ar').layers[0]).toMatchObject({ layout: { 'text-field': read } });
});
