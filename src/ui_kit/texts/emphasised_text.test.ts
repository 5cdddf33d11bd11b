/*
 * Checks how emphasisedParts divides a sentence: blanks stay with the words around the
 * parentheses, and an empty text gives no parts at all.
 */
import { expect, test } from 'vitest';

import { emphasisedParts } from './EmphasisedText.tsx';

test('only what stood in parentheses is emphasised, and loses them', () => {
  expect(emphasisedParts('Complete your (profile) today')).toEqual([
    { words: 'Complete your ', isEmphasised: false },
    { words: 'profile', isEmphasised: true },
    { words: ' today', isEmphasised: false },
  ]);
  expect(emphasisedParts('')).toEqual([]);
});
