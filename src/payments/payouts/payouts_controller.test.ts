/*
 * Runs payoutsController against a local back end and looks at both the state it returns and the
 * accounts it publishes. Preferring, deleting and changing an account are each tried with two
 * troubles: a 503, which must end in PayoutsFailed, and a lost answer, which the controller
 * settles by loading the list and looking for the change.
 */
import { beforeEach, expect, test } from 'vitest';

import { backendForTests } from '../../../local_backend/testing.ts';
import { loadPayouts, payouts, payoutsController, type PayoutDetails } from './payouts_controller.ts';

const backend = backendForTests();

// The member is set before the load, so that the list is fetched as that member.
beforeEach(async () => {
  backend.callAs('noura');
  await loadPayouts();
});

const bankAccount: PayoutDetails = {
  bankName: 'Bank of the Desert',
  fullName: 'Noura Al-Otaibi',
  swiftNumber: 'NJDBSARI',
  iban: 'SA4420000001234567891234',
};

function submit(methodId: string, details: PayoutDetails) {
  return payoutsController.add({ type: 'PayoutSubmitted', methodId, details });
}

/**
 * A function, so that each call reads the list as it is then.
 */
const accounts = () => payouts.value?.map(({ type, isPrimary }) => [type, isPrimary]);

test('a lender has one account of each kind, and one of them is paid', async () => {
  await submit('payout-bank', bankAccount);
  await submit('payout-stc', { fullName: 'Noura Al-Otaibi', mobile: '501234567', isoCode: 'SA' });
  expect(payouts.value).toMatchObject([{ bankName: 'Bank of the Desert' }, { mobile: '501234567' }]);

  // The check above has shown that the second account is the STC one.
  const paymentId = payouts.value?.[1]?.id ?? null;
  const prefer = () => payoutsController.add({ type: 'PayoutPrimaryRequested', paymentId });
  // Each failure is used up by one call, so the same request can be made again at once. With
  // "lost" the change is made and only its answer is missing, hence the success below.
  backend.standIns.failNext({ path: 'api/Account/MakeLenderPayoutPrimary', status: 503 });
  expect(await prefer()).toMatchObject({ type: 'PayoutsFailed' });
  backend.standIns.failNext({ path: 'api/Account/MakeLenderPayoutPrimary', lost: true });
  expect(await prefer()).toEqual({ type: 'PayoutsLoaded' });
  expect(accounts()).toEqual([
    ['payout-bank', false],
    ['payout-stc', true],
  ]);
  const remove = () => payoutsController.add({ type: 'PayoutDeleteRequested', paymentId });
  backend.standIns.failNext({ path: 'api/Account/DeleteLenderPayout', status: 503 });
  expect(await remove()).toMatchObject({ type: 'PayoutsFailed' });
  backend.standIns.failNext({ path: 'api/Account/DeleteLenderPayout', lost: true });
  expect(await remove()).toEqual({ type: 'PayoutsLoaded' });
  // Deleting the primary account has passed the mark to the one that is left.
  expect(accounts()).toEqual([['payout-bank', true]]);
});

test('a wrong IBAN is refused and the account stays; a lost answer is looked up', async () => {
  // The right IBAN with its last two digits swapped.
  const wrong = await submit('payout-bank', { ...bankAccount, iban: 'SA4420000001234567891243' });
  expect(wrong).toEqual({ type: 'PayoutsFailed', message: 'This IBAN is not valid. Please check it.' });
  // This test hasn't added an account itself: the list must already hold one with the right IBAN.
  expect(payouts.value?.[0]?.iban).toBe(bankAccount.iban);

  // The new bank name keeps the old account from passing for the changed one. The blank after the
  // full name shows that texts are compared trimmed, whether or not the back end keeps it.
  const change = { ...bankAccount, bankName: 'Najd National Bank', fullName: 'Noura Al-Otaibi ' };
  const path = 'api/Account/AddLenderPayout';
  backend.standIns.failNext({ path, status: 503 });
  expect(await submit('payout-bank', change)).toMatchObject({ type: 'PayoutsFailed' });
  backend.standIns.failNext({ path, lost: true });
  expect(await submit('payout-bank', change)).toEqual({ type: 'PayoutsLoaded' });
  expect(payouts.value).toMatchObject([{ bankName: change.bankName }]);
});
