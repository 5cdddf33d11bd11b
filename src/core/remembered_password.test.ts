/*
 * Follows one remembered sign-in from saving through a changed password to forgetting, reading all
 * three stored values back after the changes that matter.
 */
import { expect, test, vi } from 'vitest';

import { readRememberMe, readSavedEmail, readSavedPassword } from './member_store.ts';
import { rememberSignIn, replaceRememberedPassword } from './member_store.ts';

vi.mock('#platform/credential_store.ts', async (original) => ({
  ...(await original<object>()),
  keepsPasswords: true,
}));

const remembered = async () => [await readRememberMe(), await readSavedEmail(), await readSavedPassword()];

test('a phone remembers who wants it, with the newest password, until they no longer do', async () => {
  const email = 'sara@mail.example';
  await rememberSignIn({ email, password: 'كلمة سر' });
  expect(await remembered()).toEqual([true, email, 'كلمة سر']);
  // Another member's address must leave the password alone; the next call matches despite its
  // capital S, and the email keeps its first spelling.
  await replaceRememberedPassword('noura@zumbal.example', 'of somebody else');
  await replaceRememberedPassword('Sara@mail.example', 'desert hopper');
  expect(await remembered()).toEqual([true, email, 'desert hopper']);
  await rememberSignIn(null);
  // Once forgotten, a new password must not bring the entry back.
  await replaceRememberedPassword(email, 'not remembered');
  expect(await remembered()).toEqual([false, '', null]);
});
