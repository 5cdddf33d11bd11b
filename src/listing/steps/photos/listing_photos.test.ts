/*
 * Checks that withAddressesOf exchanges each photo's address for the current one of the same
 * picture, whatever the order. In the last case the addresses differ in their signature alone, so
 * they can't be matched and the old ones stay.
 */
import { expect, test } from 'vitest';

import { emptyForm } from '../../add_item_form.ts';
import { withAddressesOf } from './listing_photos.ts';

const host = 'https://photos.example';

test.each([
  ['signed anew', ['/a?sig=1', '/b?sig=1'], ['/a?sig=2', '/b?sig=2'], ['/a?sig=2', '/b?sig=2']],
  ['on another device in another order', ['/a?sig=1'], ['/b?sig=2', '/a?sig=2'], ['/a?sig=2']],
  [
    'told apart by what is signed alone',
    ['/?sig=1', '/?sig=2'],
    ['/?sig=3', '/?sig=4'],
    ['/?sig=1', '/?sig=2'],
  ],
])('photos whose addresses are %s stay themselves', (_case, photos, now, expected) => {
  const at = (paths: readonly string[]) => paths.map((path) => host + path);
  expect(withAddressesOf({ ...emptyForm, photos: at(now) }, at(photos))).toEqual(at(expected));
});
