/*
 * Checks how a typed word becomes a tag and which tags are offered. Both tests build a form whose
 * single category carries the known tags, so a suggestion can come from nowhere else.
 */
import { expect, test } from 'vitest';

import { Category } from '#backend/models/catalogue.ts';

import { emptyForm } from '../../add_item_form.ts';
import { matchingTags, suggestedTags, withTypedTag } from './item_tags.ts';

const travel = { id: 'travel', name: 'Travel' };
const withTags = (...tags: (typeof travel)[]) => ({
  ...emptyForm,
  selectedCategories: [Category.of({ id: 'photography', tags })],
});

// The word loses its outer spaces and leading signs, so "##vlog " gives "#vlog", and " # " leaves
// no name and adds nothing.
test.each([
  ['vlog', [], [{ id: '', name: '#vlog' }]],
  ['##vlog ', [], [{ id: '', name: '#vlog' }]],
  ['travel', [], [travel]],
  ['TRAVEL', [travel], [travel]],
  ['VLOG', [{ id: '', name: '#vlog' }], [{ id: '', name: '#vlog' }]],
  [' # ', [], []],
])('typing %j as a tag beside %j gives %j', (typedTag, tags, after) => {
  expect(withTypedTag({ ...withTags(travel), tags, typedTag })).toEqual({ tags: after, typedTag: '' });
});

test('a tag that was chosen in the other language isn’t offered again, and each is found as people type it', () => {
  const tags = [
    { id: 'travel', name: 'سفر' },
    { id: 'weddings', name: 'أعراس' },
  ];
  // The form holds "Travel" in English; only the shared id can match it.
  const suggested = suggestedTags({ ...withTags(...tags), tags: [travel] });
  expect(suggested.map(({ id }) => id)).toEqual(['weddings']);
  expect(matchingTags(suggested, 'اعراس')).toEqual(suggested);
});
