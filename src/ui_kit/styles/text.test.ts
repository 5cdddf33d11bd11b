/*
 * Compares with the classes for an empty text, which has no letters and so never gets `ownSide`.
 */
import { expect, test } from 'vitest';

import { writtenParagraph } from './text.ts';

test.each([
  ['Great!', 'its own'],
  ['ممتاز 10/10', 'its own'],
  ['10/10', 'the page’s'],
  [null, 'the page’s'],
])('what a member has written begins at the side of its language, if it has one: "%s", %s', (words, side) => {
  expect(writtenParagraph(words) === writtenParagraph('')).toBe(side === 'the page’s');
});
