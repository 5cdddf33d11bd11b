import { expect, test } from 'vitest';

import { itemToKeep } from './item_to_keep.ts';

test.each([
  ['one more has come', 'xabcdef', 'c'],
  ['one has come, and the last one gone', 'xabcde', 'c'],
  ['one from below has gone up', 'fabcde', 'c'],
  ['the first one in sight has gone up', 'cabdef', 'd'],
  ['the first one in sight has gone', 'abdef', 'd'],
  ['nothing of them is left', 'abf', undefined],
])('who reads "cde" of "abcdef" stays with them when %s', (_change, now, kept) => {
  const inSight = [2, 3, 4].map((index) => ({ index, offset: index }));
  const row = itemToKeep('abcdef'.split(''), now.split(''), inSight);
  expect(row && [now[row.index], 'abcdef'[row.offset]]).toEqual(kept && [kept, kept]);
});
