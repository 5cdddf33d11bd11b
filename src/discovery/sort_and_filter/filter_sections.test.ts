/*
 * Checks the two calculations behind the filter sections without drawing them: which conditions a
 * tap leaves chosen, and how a chart of prices becomes bars and the ends of a slider.
 */
import { expect, test } from 'vitest';

import { tapCondition } from './item_conditions.ts';
import { spreadPrices } from './price_spread.ts';

test.each([
  ['nothing', [], 'like-new', ['like-new', 'good', 'fair']],
  ['a chosen one', ['like-new', 'good', 'fair'], 'like-new', ['good', 'fair']],
  ['one in the middle', ['new', 'like-new', 'good', 'fair'], 'good', ['fair']],
  ['the last one', ['fair'], 'fair', []],
  ['a better one', ['fair'], 'new', ['new', 'like-new', 'good', 'fair']],
])('a tap on a condition takes along the older ones: %s', (_before, chosen, tapped, after) => {
  expect(tapCondition(['new', 'like-new', 'good', 'fair'], chosen, tapped)).toEqual(after);
});

test('prices are drawn as far as they are known', () => {
  // Four items fill a bar, so 3 give 0.75 and 5 are capped at 1. The null price drops out together
  // with its count of 7, while a count of 0 keeps a bar of no height.
  expect(spreadPrices({ numbers: [50, null, 100, 200], count: [3, 7, 0, 5] }, undefined)).toEqual({
    lowest: 50,
    highest: 200,
    bars: [
      { price: 50, height: 0.75 },
      { price: 100, height: 0 },
      { price: 200, height: 1 },
    ],
  });
  expect(spreadPrices(null, undefined)).toEqual({ lowest: 0, highest: 0, bars: [] });
});

test('a limit from an earlier list hides nothing that is cheaper', () => {
  const shorter = { numbers: [50, 80], count: [1, 1] };
  // The limit of 120 lies above the last price of 80 and becomes the upper end; 60 lies below it
  // and changes nothing.
  expect(spreadPrices(shorter, 120)).toMatchObject({ lowest: 50, highest: 120 });
  expect(spreadPrices(shorter, 60)).toMatchObject({ lowest: 50, highest: 80 });
});
