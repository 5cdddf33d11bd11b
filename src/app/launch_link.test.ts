/*
 * Checks that only the first splash opens the launch link.
 */
import { expect, test } from 'vitest';

import { backendSays } from '#backend/testing.ts';
import { currentRouteName, replaceAllPages } from '#core/navigation/navigation.ts';
import { deviceAnswers } from '#platform/device_answers.ts';

import { handleInitialLink } from './launch_link.ts';

test('a later splash, as after a change of language, does not open the launch link again', async () => {
  backendSays({});
  deviceAnswers.launchLink = 'https://zumbal.example/productdetails?productid=42';
  replaceAllPages('SplashScreen');
  await handleInitialLink();
  expect(currentRouteName()).toBe('ProductDetailsScreen');

  // The launch link is still set here; what sends the second call to the start page is
  // seenBySplash, which outlives the first call in its module.
  replaceAllPages('SplashScreen');
  await handleInitialLink();
  expect(currentRouteName()).toBe('SetupScreen');
});
