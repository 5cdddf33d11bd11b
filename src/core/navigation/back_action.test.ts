/*
 * Checks whom the system's back action asks: the latest handler given to `takeOverBack` first,
 * then earlier ones as long as they return false, and the page closes when none deals with it.
 */
import { afterEach, expect, test } from 'vitest';

import { closeEverything, currentRouteName, pushPage, replaceAllPages, systemBack } from './navigation.ts';
import { takeOverBack, topRoute } from './stack.ts';

afterEach(closeEverything);

test('the latest taker of the back action is asked first, and the earlier ones are still there after it', () => {
  replaceAllPages('MainShell');
  void pushPage('FaqPage');
  const page = topRoute()?.key ?? 0;
  const asked: string[] = [];
  // `push` returns the new length, so the name is noted and the answer is `deals`.
  const taker = (name: string, deals: boolean) => () => asked.push(name) > 0 && deals;

  const leavePage = takeOverBack(page, taker('page', true));
  const leaveLoader = takeOverBack(page, taker('loader', true));
  systemBack();
  leaveLoader();
  systemBack();
  expect(asked).toEqual(['loader', 'page']);
  expect(currentRouteName()).toBe('FaqPage');

  takeOverBack(page, taker('hidden tab', false));
  systemBack();
  expect(asked).toEqual(['loader', 'page', 'hidden tab', 'page']);

  leavePage();
  systemBack();
  expect(currentRouteName()).toBe('MainShell');
});
