import { expect, test, vi } from 'vitest';

import { systemBack } from '#core/navigation/navigation.ts';

import { pickMyLocation, pickMyPosition } from './my_location.ts';

test.each([pickMyPosition, pickMyLocation])(
  'whoever puts the browser’s question aside can go on: %o',
  async (pick) => {
    vi.stubGlobal('navigator', { geolocation: { getCurrentPosition: vi.fn() } });
    const picked = pick();
    systemBack();
    expect(await picked).toBeNull();
  },
);
