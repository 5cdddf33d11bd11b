/*
 * Gathers what stands before each opening brace in the style sheets and lets no selector through
 * that matches `amongAnyNeighbours`.
 */
import { globSync, readFileSync } from 'node:fs';

import { expect, test } from 'vitest';

/** "h1 ~ *", "li + li": neighbours that are known by their kind alone. */
const amongAnyNeighbours = /(?:^|[\s>(])[a-z]\w*\s*[+~]\s*(?:\*|[a-z])/;

test('no row that comes into a list lets the browser work out the styles of all others anew', () => {
  const selectors = globSync('src/**/*.css').flatMap((file) =>
    [...readFileSync(file, 'utf8').matchAll(/([^{};]+)\{/g)].map(([, selector = '']) => selector.trim()),
  );
  // Without this, a glob that finds no files would pass with an empty list.
  expect(selectors.length).toBeGreaterThan(1000);
  expect(selectors.filter((selector) => amongAnyNeighbours.test(selector))).toEqual([]);
});
