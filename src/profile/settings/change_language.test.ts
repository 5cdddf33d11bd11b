/*
 * Checks that a change to Arabic drops the published home feed, applies and saves the new code,
 * and ends on the splash screen.
 */
import { expect, test, vi } from 'vitest';

import { HomeFeed } from '#backend/models/lists.ts';
import { currentLanguageCode } from '#core/language.ts';
import { readLanguageCode } from '#core/member_store.ts';
import { currentRouteName } from '#core/navigation/navigation.ts';
import { homeFeed } from '#home/home_controller.ts';

import { changeAppLanguage } from './change_language.ts';

test('another language begins without the feed that was sent in the old one', async () => {
  vi.useFakeTimers();
  homeFeed.publish(HomeFeed.of({}));
  // It isn't awaited yet: the change begins with a timer, which under fake timers fires only when
  // the clock is moved below.
  const changed = changeAppLanguage('ar');
  await vi.runAllTimersAsync();
  await changed;
  expect(homeFeed.value).toBeUndefined();
  expect([currentLanguageCode(), await readLanguageCode(), currentRouteName()]).toEqual([
    'ar',
    'ar',
    'SplashScreen',
  ]);
});
