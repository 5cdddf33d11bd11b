/*
 * Runs the deletion controller against the local back end and checks how it ends: deleted, refused
 * with a reason, or failed. In each of these tests callAs first sets the member who is calling,
 * and failNext prepares a special answer for one path where a test needs it. Tests that depend on
 * the member's address request the user info beforehand, because the controller reads the address
 * from the current member. The dates of payment are checked separately, through paidBy.
 */
import { expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { userInfoController } from '#member/user_info_controller.ts';

import { paidBy } from '../../../local_backend/orders/earnings.ts';
import { letDaysPass } from '../../../local_backend/orders/time.ts';
import { orders } from '../../../local_backend/tables.ts';
import { backendForTests } from '../../../local_backend/testing.ts';
import { deleteAccountController } from './delete_account_controller.ts';

const backend = backendForTests();

const leave = () => deleteAccountController.add({ type: 'DeleteAccountRequested' });

test('who still rents or lends can’t leave, and reads why', async () => {
  backend.callAs('noura');
  // Nor when the app doesn't know the member's address yet, and the back end finds nobody without one.
  backend.standIns.failNext({
    path: 'api/Account/CheckEmail',
    body: { status: 200, data: { isAvailable: true } },
  });
  expect(await leave()).toEqual({
    type: 'AccountDeletionRefused',
    message: expect.stringContaining('rentals or requests that aren’t finished'),
  });
  // The account still answers, so the refusal has deleted nothing.
  expect((await callBackend('getUserInfo')).kind).toBe('done');
});

test('an address that has an account isn’t free, whatever else is said of it', async () => {
  backend.callAs('noura');
  await userInfoController.add({ type: 'UserInfoRequested' });
  backend.standIns.failNext({
    path: 'api/Account/CheckEmail',
    body: { status: 200, data: { isAvailable: true, accountType: 'Email' } },
  });
  // Judged by isAvailable alone, the account would seem to be gone. The accountType speaks against
  // that, so the refusal has to stand.
  expect((await leave()).type).toBe('AccountDeletionRefused');
});

test('a lender can leave once their last earnings have been paid out', async () => {
  backend.callAs('hessa');
  const [rental] = backend.store.select(orders, `where lenderId = 'member-hessa' and status = 'completed'`);
  // It was returned long ago, and there was a dispute until now.
  backend.store.update(orders, rental?.id ?? '', { changedDate: new Date().toISOString() });
  expect(await leave()).toMatchObject({
    type: 'AccountDeletionRefused',
    message: expect.stringContaining('earnings are still on their way'),
  });
  // Seven days are longer than the longest wait in the table below, which runs from Thursday the
  // 12th to Tuesday the 17th.
  letDaysPass(backend, 7);
  expect(await leave()).toEqual({ type: 'AccountDeleted' });
});

// The day itself doesn't count, nor do Friday and Saturday. From Thursday the 12th the three
// working days are Sunday the 15th, Monday the 16th and Tuesday the 17th; from Sunday the 8th they
// are the 9th, 10th and 11th.
test.each([
  ['a Sunday', '2026-11-08', '2026-11-11'],
  ['a Thursday', '2026-11-12', '2026-11-17'],
  ['a Friday', '2026-11-13', '2026-11-17'],
])('what was earned by %s is paid three working days later', (_day, completed, paid) => {
  expect(paidBy(completed)).toBe(paid);
});

test('who leaves is gone for themselves and for others, and may join again', async () => {
  backend.callAs('layan');
  await userInfoController.add({ type: 'UserInfoRequested' });
  backend.standIns.failNext({ path: 'api/Account/DeleteAccount', status: 503 });
  expect((await leave()).type).toBe('DeleteAccountFailed');
  // Support is only offered for what keeps the member.
  const body = { status: 500, message: 'Not today' };
  backend.standIns.failNext({ path: 'api/Account/DeleteAccount', body });
  // Only a refusal with status 400 becomes AccountDeletionRefused. The 500 in this body ends as a
  // failure that carries the back end's own words.
  expect(await leave()).toEqual({ type: 'DeleteAccountFailed', message: 'Not today' });
  // It is done, and only the answer gets lost.
  backend.standIns.failNext({ path: 'api/Account/DeleteAccount', lost: true });
  // The controller settles this by asking whether the address is free, so it needs the user info
  // that was requested at the start.
  expect(await leave()).toEqual({ type: 'AccountDeleted' });
  await expect(callBackend('getUserInfo')).rejects.toThrow('session is over');
  // From here on another member looks at the account that is gone.
  backend.callAs('noura');
  const record = await callBackend('getMemberInfo', { query: { memberId: 'member-layan' } });
  expect(record).toMatchObject({ kind: 'refused', message: 'This member has left Zumbal.' });
  const address = await callBackend('checkEmail', { body: { email: 'layan@zumbal.example' } });
  expect(address).toMatchObject({ kind: 'done', data: { isAvailable: true } });
});
