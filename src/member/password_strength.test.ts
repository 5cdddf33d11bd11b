/*
 * Checks which word and bar length the strength meter gives, first for whole passwords and then
 * for bare scores.
 */
import { expect, test } from 'vitest';

import { estimatePassword } from './password_strength.ts';
import { passwordStrengthLevel } from './PasswordStrengthMeter.tsx';

test.each([
  ['', 'Weak', 10],
  ['password123', 'Weak', 10],
  ['qwertyuiop', 'Weak', 10],
  ['Tovark2026', 'Medium', 70],
  ['a pocket full of desert sand', 'Strong', 100],
])('the password "%s" is %s', (password, word, value) => {
  expect(passwordStrengthLevel(estimatePassword(password))).toEqual({ word, value });
});

// An upper limit belongs to its own level: 0.8 still gives 70, and 0.81 gives 100.
test.each([
  [0.3, 10],
  [0.5, 40],
  [0.8, 70],
  [0.81, 100],
])('a score of %d fills the bar to %d', (score, value) => {
  expect(passwordStrengthLevel(score).value).toBe(value);
});
