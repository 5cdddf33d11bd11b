/*
 * Searches the source text itself for names written out in calls of the three functions, because
 * two places with one name would overwrite each other's text.
 */
import { globSync, readFileSync } from 'node:fs';

import { expect, test } from 'vitest';

const namedPlace = /(?:useUnsentState|unsentValue|unsentChange)(?:<[^(]*>)?\(\s*(['`])(.*?)\1/g;

test('no two places keep what was typed under the same name', () => {
  const names = globSync('src/**/*.{ts,tsx}', { exclude: ['**/*.test.*'] }).flatMap((file) =>
    [...readFileSync(file, 'utf8').matchAll(namedPlace)].map(([, , name = '']) => name),
  );
  expect(names).toContain('biography');
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([]);
});
