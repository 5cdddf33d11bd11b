import { expect, test } from 'vitest';

import { askForNextPage, askForPages, type ListSoFar, type PageOfItems } from './list_pages.ts';
import type { Outcome } from './loading.ts';

const done = <Data>(data: Data): Outcome<Data> => ({ kind: 'done', data });
const lettersOf = (text: string): string[] => text.split('');
const numbers = (count: number): number[] => Array.from({ length: count }, (_, index) => index);

test.each([
  ['all there is', { total: 19, shown: 19, added: 19 }, false],
  ['fewer', { total: 100, shown: 20, added: 20 }, true],
  ['more than the back end counts', { total: 19, shown: 20, added: 20 }, true],
  ['a page that brought nothing', { total: 19, shown: 20, added: 0 }, false],
  ['no total', { total: null, shown: 20, added: 20 }, true],
  ['an empty list', { total: 0, shown: 0, added: 0 }, false],
])('whether a list goes on: %s', async (_case, { total, shown, added }, hasMore) => {
  const before = { items: numbers(shown - added), total, pageCount: 1, hasMore: true };
  const asked = await askForNextPage(async () => done({ items: numbers(added), total }), before);
  expect(asked).toMatchObject({ data: { hasMore } });
});

/** A back end whose list changes while a member reads it, two entries a page. */
function listOf(entries: string) {
  const asked: number[] = [];
  const list = {
    entries,
    asked,
    async ask(page: number): Promise<Outcome<PageOfItems<string>>> {
      asked.push(page);
      return done({
        items: lettersOf(list.entries.slice(page * 2, page * 2 + 2)),
        total: list.entries.length,
      });
    },
  };
  return list;
}

const known = (letter: string): string => letter;

async function read(list: ReturnType<typeof listOf>, pages: number): Promise<ListSoFar<string>> {
  const asked = await askForPages(list.ask, pages);
  if (asked.kind !== 'done') throw new Error(asked.message);
  list.asked.length = 0;
  return asked.data;
}

test.each([
  ['nothing has changed', 'abcdef', 'abcdef', [2]],
  ['a new entry on top', 'nabcdef', 'nabcde', [2, 0, 1, 2]],
  ['an entry that has ended', 'bcdef', 'bcdef', [2, 0, 1, 2]],
  ['one that came and one that went', 'nabcdf', 'nabcdf', [2, 0, 1, 2]],
])('the next page fits those that are shown: %s', async (_case, now, shown, asked) => {
  const list = listOf('abcdef');
  const before = await read(list, 2);
  list.entries = now;
  const next = await askForNextPage(list.ask, before, known);
  expect(next).toMatchObject({ data: { items: lettersOf(shown) } });
  expect(list.asked).toEqual(asked);
});

test.each([
  ['abcdef', 3],
  ['abcde', 3],
  ['ab', 1],
])('a list without a total ends where its last page comes again: %s', async (entries, pages) => {
  const asked: number[] = [];
  const ask = async (page: number): Promise<Outcome<PageOfItems<string>>> => {
    asked.push(page);
    const last = Math.min(page, pages - 1) * 2;
    return done({ items: lettersOf(entries.slice(last, last + 2)), total: null });
  };
  const whole = { data: { items: lettersOf(entries), hasMore: false } };
  expect(await askForPages(ask, 9, known)).toMatchObject(whole);
  const shown = { items: lettersOf(entries), total: null, pageCount: pages, hasMore: true };
  asked.length = 0;
  expect(await askForNextPage(ask, shown, known)).toMatchObject(whole);
  expect(asked).toEqual([pages]);
});

test('a list without a total ends where its beginning comes again', async () => {
  const ask = async (page: number): Promise<Outcome<PageOfItems<string>>> =>
    done({ items: lettersOf(['ab', 'c'][page] ?? 'ab'), total: null });
  const whole = { data: { items: lettersOf('abc'), hasMore: false } };
  expect(await askForPages(ask, 9, known)).toMatchObject(whole);
  const shown = { items: lettersOf('abc'), total: null, pageCount: 2, hasMore: true };
  expect(await askForNextPage(ask, shown, known)).toMatchObject(whole);
});

test('all pages that are shown are asked for again, and no more than there still are', async () => {
  const list = listOf('abcdef');
  expect((await read(list, 3)).items).toEqual(lettersOf('abcdef'));
  list.entries = 'abc';
  expect(await askForPages(list.ask, 3)).toMatchObject({
    data: { items: lettersOf('abc'), pageCount: 2, hasMore: false },
  });
  expect(list.asked).toEqual([0, 1]);
});
