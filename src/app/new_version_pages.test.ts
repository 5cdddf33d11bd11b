/*
 * Asks the same of the update dialog as it appears in the running app, over the tabs. The app is
 * opened at MainShell first, then the test reads the text that is drawn and presses real buttons.
 * The overlay stack tells whether the dialog is still there.
 */
import { expect, test, vi } from 'vitest';

import { openOverlays } from '#core/navigation/stack.ts';

import { offerUpdate } from './NewVersionDialog.tsx';
import { appForTests, buttons, press, see, text } from './testing.tsx';

const app = appForTests();

const update = {
  softUpdate: true,
  forceUpdate: false,
  title: 'Version 2',
  description: 'With boats.',
  link: 'https://zumbal.example/update',
};

test('an update that can wait lets the member on, whatever they answer', async () => {
  await app.open(null, 'MainShell');
  // The spy keeps the test from opening a window, and its count goes on from NO (0) to UPDATE (1).
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  for (const [answer, visits] of [
    ['NO', 0],
    ['UPDATE', 1],
  ] as const) {
    const offered = offerUpdate(update);
    await see('Version 2');
    expect(text()).toBe('Version 2\nWith boats.\nNO\nUPDATE');
    await press(answer);
    // Settles only once the dialog is answered, so a button that didn't close it would stop the
    // test here.
    await offered;
    expect(open).toHaveBeenCalledTimes(visits);
  }
  expect(open.mock.lastCall?.[0]).toBe(update.link);
});

test('one that can’t wait stays, and without an update nothing is asked', async () => {
  await app.open(null, 'MainShell');
  vi.spyOn(window, 'open').mockReturnValue(null);
  await offerUpdate({ ...update, softUpdate: false });
  void offerUpdate({ ...update, softUpdate: false, forceUpdate: true });
  await see('Version 2');
  expect(buttons()).toEqual(['UPDATE']);
  await press('UPDATE');
  // The one overlay left is the dialog itself: pressing UPDATE has not closed it.
  expect(openOverlays()).toHaveLength(1);
});
