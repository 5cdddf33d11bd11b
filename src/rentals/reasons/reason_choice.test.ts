/*
 * Checks which gap missingOf names for each kind of purpose, and when it finds none. The lists of
 * reasons are set again before each test, so a test may empty them without harm to the next.
 */
import { beforeEach, expect, test } from 'vitest';

import { ReasonItem } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';

import { missingOf } from './reason_choice.ts';

const damage = ReasonItem.of({ id: '1', title: 'It is damaged', value: 'Item is damaged' });
const other = ReasonItem.of({ id: '2', title: 'Something else', value: 'OTHER' });
const late = ReasonItem.of({ id: '3', title: 'It came late', value: 'late' });
/**
 * The file has no content, since the check counts photos and doesn't look into them.
 */
const photos = [new File([], 'scratch.jpg')];

// One reason per list is enough, even for rows that choose another: the check asks whether the
// list is empty, not whether the choice is in it.
beforeEach(() => {
  appValues.configuredReportReasons = [other];
  appValues.configuredRejectionReasons = [other];
  appValues.configuredDisputeReasons = [other];
});

test.each([
  ['report', { reason: null }, 'Please select a reason.'],
  ['report', { reason: late }, null],
  ['report', { reason: other, words: ' \n' }, 'Please enter a text.'],
  ['report', { reason: other, words: 'Rude' }, null],
  ['report', { reason: damage }, null],
  ['reject', { reason: other }, null],
  ['dispute', { reason: damage }, 'Please upload images of the damaged item.'],
  ['dispute', { reason: damage, photos }, null],
  ['dispute', { reason: other, photos }, 'Please enter a text.'],
] as const)('a %s with %o', (kind, given, missing) => {
  // Words and photos are empty unless the row sets them.
  expect(missingOf(kind, { words: '', photos: [], ...given })).toBe(missing);
});

test('where the back end knows no reasons, the member’s words are enough', () => {
  appValues.configuredReportReasons = [];
  const given = { reason: null, photos: [] };
  expect(missingOf('report', { ...given, words: '' })).toBe('Please enter a text.');
  expect(missingOf('report', { ...given, words: 'Rude' })).toBeNull();
  // Without reasons a rejection lacks nothing, as it takes no words either.
  appValues.configuredRejectionReasons = [];
  expect(missingOf('reject', { ...given, words: '' })).toBeNull();
});
