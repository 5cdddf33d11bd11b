/*
 * Checks that Arabic text survives Base64 both ways, and that the address form differs by an
 * underscore for the slash.
 */
import { expect, test } from 'vitest';

import { encodePassword, fromBase64, toBase64 } from './password_encoding.ts';

test('a password is kept in standard Base64 and travels in that for addresses', () => {
  expect([toBase64('كلمة?~>'), encodePassword('كلمة?~>')]).toEqual(['2YPZhNmF2Kk/fj4=', '2YPZhNmF2Kk_fj4=']);
  expect(fromBase64('2YPZhNmF2Kk/fj4=')).toBe('كلمة?~>');
  expect(fromBase64('not * Base64')).toBeNull();
});
