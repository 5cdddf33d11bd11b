/*
 * Plays a visitor who taps twice by mistake: each double tap may move the walkthrough on by one
 * step only, and the flag falls with the last button alone.
 */
import { createElement } from 'react';
import { expect, test } from 'vitest';

import { homeCoachMarksFlag } from '#core/hints.ts';

import { CoachMarksWalkthrough } from './CoachMarksWalkthrough.tsx';
import { appForTests, press, tapTwice } from './testing.tsx';

const app = appForTests();

test('who taps twice on the way through the walkthrough still sees each step', async () => {
  homeCoachMarksFlag.publish(true);
  await app.show(createElement(CoachMarksWalkthrough));
  await press('NEXT');
  await tapTwice('NEXT');
  await tapTwice('NEXT', 'GOT IT');
  // Still true: the double tap that brought up GOT IT has not pressed it too.
  expect(homeCoachMarksFlag.value).toBe(true);
  await press('GOT IT');
  await expect.poll(() => homeCoachMarksFlag.value).toBe(false);
});
