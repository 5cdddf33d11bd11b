/*
 * Checks how pages are joined into one list and when that list counts as finished. Pages are
 * folded through `withNextPage`, starting from `nothingYet`, as a list grows while it is read.
 */
import { expect, test } from 'vitest';

import { type ListSoFar, nothingYet, withNextPage } from './list_pages.ts';

const numbers = (count: number, first = 0): number[] =>
  Array.from({ length: count }, (_, index) => first + index);

interface Case {
  total: number | null;
  shown: number;
  added: number;
  isRoughTotal?: boolean;
}

test.each<[string, Case, boolean]>([
  ['all there is', { total: 19, shown: 19, added: 19 }, false],
  ['fewer', { total: 100, shown: 20, added: 20 }, true],
  ['more than the back end counts', { total: 19, shown: 20, added: 20 }, true],
  ['a page that brought nothing', { total: 19, shown: 20, added: 0 }, false],
  [
    'as many as a back end counts that counts roughly',
    { total: 20, shown: 20, added: 20, isRoughTotal: true },
    true,
  ],
  ['no total', { total: null, shown: 20, added: 20 }, true],
  ['an empty list', { total: 0, shown: 0, added: 0 }, false],
])('whether a list goes on: %s', (_case, { total, shown, added, isRoughTotal = false }, hasMore) => {
  // The last `added` numbers form the second page, the rest the first. With 20 shown and 0 added,
  // the second page is empty and ends the list although the total says 19.
  const pages = [numbers(shown - added), numbers(added, shown - added)];
  const list = pages.reduce<ListSoFar<number>>(
    (before, items) => withNextPage(before, { items, total, isRoughTotal }, Number),
    nothingYet,
  );
  expect(list).toMatchObject({ items: numbers(shown), hasMore });
});

test('entries without an id aren’t taken for each other', () => {
  const entries = ['tent', 'lamp'].map((name) => ({ id: null, name }));
  // A null key falls back to the entry itself; otherwise the lamp would pass for the tent and be
  // dropped.
  const list = entries.reduce<ListSoFar<object>>(
    (before, entry) => withNextPage(before, { items: [entry], total: 2 }, () => entry.id),
    nothingYet,
  );
  expect(list.items).toEqual(entries);
});
