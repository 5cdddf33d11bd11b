import { expect, test, vi } from 'vitest';

import { closeEverything, systemBack } from '#core/navigation/navigation.ts';
import { currentStack, openOverlays } from '#core/navigation/stack.ts';

import { pickMyLocation, pickMyPosition } from './my_location.ts';

const here = { latitude: 24.7, longitude: 46.7 };

type Answer = (found: (position: object) => void, failed: (reason: { code: number }) => void) => void;

function letBrowserAnswer(getCurrentPosition: Answer): void {
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } });
  vi.stubGlobal('GeolocationPositionError', { PERMISSION_DENIED: 1 });
}

test.each([pickMyPosition, pickMyLocation])(
  'whoever puts the browser’s question aside can go on: %o',
  async (pick) => {
    letBrowserAnswer(() => {});
    const picked = pick();
    systemBack();
    expect(await picked).toBeNull();
  },
);

test('a device that doesn’t find itself says so, and only one that isn’t allowed to asks for the settings', async () => {
  letBrowserAnswer((found) => found({ coords: here }));
  expect(await pickMyPosition()).toEqual(here);
  for (const [code, sheets, bars] of [
    [1, 1, 0],
    [2, 0, 1],
  ] as const) {
    letBrowserAnswer((_found, failed) => failed({ code }));
    expect(await pickMyPosition()).toBeNull();
    expect([openOverlays().length, currentStack().bars.length]).toEqual([sheets, bars]);
    closeEverything();
  }
});
