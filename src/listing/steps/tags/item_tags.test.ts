import { expect, test } from 'vitest';

import { addTypedTag } from './item_tags.ts';

const travel = { id: 'travel', name: 'Travel' };

test.each([
  ['vlog', [], [{ id: '', name: '#vlog' }]],
  ['##vlog ', [], [{ id: '', name: '#vlog' }]],
  ['travel', [], [travel]],
  ['TRAVEL', [travel], [travel]],
  ['VLOG', [{ id: '', name: '#vlog' }], [{ id: '', name: '#vlog' }]],
  [' # ', [], []],
])('typing %j as a tag beside %j gives %j', (typed, before, after) => {
  expect(addTypedTag(before, [travel], typed)).toEqual(after);
});
