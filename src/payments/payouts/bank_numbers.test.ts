/*
 * Tries the bank number rules on right and wrong samples, and the way an IBAN is written out.
 */
import { expect, test } from 'vitest';

import { formatIban, isIban, isSwift } from './bank_numbers.ts';

// The third sample swaps the last two digits and the fourth changes a check digit. Both have the
// right shape, so only the remainder over 97 gives them away.
test.each([
  ['SA44 2000 0001 2345 6789 1234', true],
  ['sa4420000001234567891234', true],
  ['SA44 2000 0001 2345 6789 1243', false],
  ['SA45 2000 0001 2345 6789 1234', false],
  ['GB82 WEST 1234 5698 7654 32', true],
  ['4420000001234567891234', false],
  ['', false],
])('the IBAN %j is right: %s', (iban, isRight) => {
  expect(isIban(iban)).toBe(isRight);
});

// Eight or eleven characters are right; the third sample has nine.
test.each([
  ['NJDBSARI', true],
  ['njdbsarixxx', true],
  ['NJDBSARIX', false],
  ['12345678', false],
])('the SWIFT number %j is right: %s', (swift, isRight) => {
  expect(isSwift(swift)).toBe(isRight);
});

test('an IBAN that is typed with Arabic digits reads as banks write it', () => {
  expect(formatIban('sa٤٤٢٠۰۰')).toBe('SA44 2000');
});
