/*
 * Checks whether a list asks for another page, given the reported total, the items shown so far
 * and the number the last page added.
 */
import { expect, test } from 'vitest';

import { ProductsPage } from '#backend/models/lists.ts';

import { mayHaveMore } from './products_list.ts';

// With a total of 20, the list ends at 19 items but goes on at 20, unless the last page brought
// nothing.
test.each([
  ['one less than the total is all there is', { total: 20, shown: 19, added: 19 }, false],
  ['fewer', { total: 101, shown: 20, added: 20 }, true],
  ['as many as the total', { total: 20, shown: 20, added: 20 }, true],
  ['a page that brought nothing', { total: 20, shown: 20, added: 0 }, false],
  ['no total', { total: null, shown: 20, added: 20 }, true],
  ['an empty list', { total: 0, shown: 0, added: 0 }, false],
])('whether a list goes on: %s', (_case, { total, shown, added }, expected) => {
  const page = ProductsPage.read({
    totalProductsRecords: total,
    products: Array.from({ length: shown }, () => ({})),
  });
  expect(mayHaveMore(page, { type: 'ProductsPageLoaded', itemsAdded: added })).toBe(expected);
});
