/*
 * Checks rounding, thousands, singular and plural, and the bare count where there is no average.
 */
import { expect, test } from 'vitest';

import { reviewsText } from './reviews_text.ts';

test.each([
  [4.84, 1200, '4.8 (1,200) Reviews'],
  [5, 1, '5.0 (1) Review'],
  [0, 3, '3 Reviews'],
  [null, 0, '0 Reviews'],
])('an average of %s from %d members: "%s"', (rating, count, told) => {
  expect(reviewsText(rating, count)).toBe(told);
});
