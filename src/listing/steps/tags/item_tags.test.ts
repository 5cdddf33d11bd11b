import { expect, test } from 'vitest';

import { Category } from '#backend/models/catalogue.ts';

import { emptyForm } from '../../add_item_form.ts';
import { addTypedTag, matchingTags, suggestedTags } from './item_tags.ts';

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

test('a tag that was chosen in the other language isn’t offered again, and each is found as people type it', () => {
  const tags = [
    { id: 'travel', name: 'سفر' },
    { id: 'weddings', name: 'أعراس' },
  ];
  const form = {
    ...emptyForm,
    selectedCategories: [Category.of({ id: 'photography', tags })],
    tags: [travel],
  };
  const suggested = suggestedTags(form);
  expect(suggested.map(({ id }) => id)).toEqual(['weddings']);
  expect(matchingTags(suggested, 'اعراس')).toEqual(suggested);
});
