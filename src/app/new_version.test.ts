/*
 * Checks the update sheet by itself, with no page drawn beneath it. Each test calls offerUpdate,
 * reads or presses the sheet through drawSheet, and then looks at what the stubbed window.open was
 * asked. The stub and the stack of open pages are shared, so they are set up before each test and
 * cleared after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { closeEverything, replaceAllPages } from '#core/navigation/navigation.ts';
import { openOverlays } from '#core/navigation/stack.ts';
import { drawSheet } from '#ui_kit/testing.ts';

import { offerUpdate } from './NewVersionDialog.tsx';

const open = vi.fn();
beforeEach(() => {
  vi.stubGlobal('window', { open });
  replaceAllPages('SplashScreen');
});
afterEach(() => {
  closeEverything();
  vi.unstubAllGlobals();
});

const update = {
  softUpdate: true,
  forceUpdate: false,
  title: 'Version 2',
  description: 'With boats.',
  link: 'https://zumbal.example/update',
};

test('an update that can wait lets the member on, whatever they answer', async () => {
  for (const [answer, visits] of [
    ['NO', 0],
    ['UPDATE', 1],
  ] as const) {
    const offered = offerUpdate(update);
    expect(drawSheet().text).toBe('Version 2\nWith boats.\nNO\nUPDATE');
    drawSheet().press(answer);
    await offered;
    // The count runs on through the loop, since the stub isn't cleared between answers: 0 calls
    // after NO, then 1 after UPDATE.
    expect(open).toHaveBeenCalledTimes(visits);
  }
  expect(open.mock.lastCall?.[0]).toBe(update.link);
});

test('one that can’t wait stays, and without an update nothing is asked', async () => {
  // Nobody presses anything here, so a sheet would leave this await pending until the test times
  // out.
  await offerUpdate({ ...update, softUpdate: false });
  // Not awaited, as a forced update keeps its sheet open even after the press.
  void offerUpdate({ ...update, softUpdate: false, forceUpdate: true });
  expect(drawSheet().buttons).toEqual(['UPDATE']);
  drawSheet().press('UPDATE');
  await Promise.resolve();
  expect(openOverlays()).toHaveLength(1);
});
