/*
 * Marks the steps of a first start as done, one more per row, and checks which page comes next; a
 * session leads straight to the tabs.
 */
import { expect, test } from 'vitest';

import { markOnboardingShown, markSetupDone, markTrackingPromptShown } from '#core/member_store.ts';
import { startSession } from '#core/session.ts';
import { deviceAnswers } from '#platform/device_answers.ts';

import { chooseStartPage } from './start_page.ts';

// With the same two steps done, Android is at the welcome page while iOS still has the tracking
// prompt before it.
test.each([
  ['SetupScreen', 'android', []],
  ['IntroScreen', 'android', [markSetupDone]],
  ['WelcomeScreen', 'android', [markSetupDone, markOnboardingShown]],
  ['TrackingPromptScreen', 'ios', [markSetupDone, markOnboardingShown]],
  ['WelcomeScreen', 'ios', [markSetupDone, markOnboardingShown, markTrackingPromptShown]],
] as const)('a visitor starts at %s on %s after %j', async (page, platform, done) => {
  deviceAnswers.platform = platform;
  for (const mark of done) await mark();
  await expect(chooseStartPage()).resolves.toBe(page);
});

test('a member starts among the tabs', async () => {
  startSession('t1');
  await expect(chooseStartPage()).resolves.toBe('MainShell');
});
