/*
 * Passes each pattern explicitly, so that no expectation hangs on the settings.
 */
import { expect, test } from 'vitest';

import { sizedAddress } from './sized_address.ts';

/**
 * As a plain replacement string, its `$&` would put `{address}` back into the result.
 */
const photo = 'https://zumbal.example/tent$&.jpg';

test.each([
  ['{address}?width={width}', photo, `${photo}?width=400`],
  ['https://pictures.example/{width}/{address}', photo, `https://pictures.example/400/${photo}`],
  ['', photo, photo],
  ['{address}?width={width}', `${photo}?pass=1`, `${photo}?pass=1`],
  ['{address}?width={width}', 'blob:https://zumbal.example/1', 'blob:https://zumbal.example/1'],
])('by "%s", %s is asked for as %s', (pattern, address, asked) => {
  expect(sizedAddress(address, 'half', pattern)).toBe(asked);
});
