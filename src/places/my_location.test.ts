import { expect, test, vi } from 'vitest';

import { closeOverlay, currentStack } from '#core/navigation/stack.ts';

import { pickMyLocation, pickMyPosition } from './my_location.ts';

test.each([pickMyPosition, pickMyLocation])(
  'whoever puts the browser’s question aside can go on: %o',
  async (pick) => {
    vi.stubGlobal('navigator', { geolocation: { getCurrentPosition: vi.fn() } });
    const picked = pick();
    const cover = currentStack().overlays.at(-1);
    expect(cover?.refusesBack).toBeFalsy();
    closeOverlay(cover?.key ?? NaN);
    expect(await picked).toBeNull();
  },
);
