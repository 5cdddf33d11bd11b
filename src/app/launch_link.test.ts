import { expect, test } from 'vitest';

import { currentRouteName, replaceAllPages } from '#core/navigation/navigation.ts';
import { deviceAnswers } from '#platform/device_answers.ts';
import { answerRequestsWith } from '#platform/http.ts';

import { handleInitialLink } from './launch_link.ts';

test('a later splash, as after a change of language, does not open the launch link again', async () => {
  answerRequestsWith(async () => ({ status: 200, headers: {}, body: '{}' }));
  deviceAnswers.launchLink = 'https://zumbal.example/productdetails?productid=42';
  replaceAllPages('SplashScreen');
  await handleInitialLink();
  expect(currentRouteName()).toBe('ProductDetailsScreen');

  replaceAllPages('SplashScreen');
  await handleInitialLink();
  expect(currentRouteName()).toBe('SetupScreen');
});
