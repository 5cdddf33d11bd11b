import { beforeEach, expect, test } from 'vitest';

import type { CardTokenRequest } from '#backend/models/cards.ts';
import { userInfoController } from '#member/user_info_controller.ts';

import { declinedCard } from '../../../local_backend/outside/cards.ts';
import { backendForTests } from '../../../local_backend/testing.ts';
import { paymentsController, savedCards } from './payments_controller.ts';

const backend = backendForTests();

beforeEach(async () => {
  backend.callAs('layan');
  await userInfoController.add({ type: 'UserInfoRequested' });
  // Fills `savedCards` first: `saveCard` compares the reloaded cards with this earlier list, and
  // without one it can't recognise a new card whose answer was lost.
  await paymentsController.add({ type: 'SavedCardsRequested' });
});

/**
 * The expiry lies two years ahead, as two digits (2030 gives "32"), so the card doesn't expire as
 * the tests age.
 */
const card: CardTokenRequest = {
  type: 'card',
  name: 'Maha',
  email: 'layan@zumbal.example',
  number: '4242424242424242',
  expiry_month: '7',
  expiry_year: String((new Date().getFullYear() + 2) % 100),
  cvv: '012',
  billing_address: null,
};

/**
 * Later keys win, so a test names only the fields that differ from the valid card.
 */
function enrol(changes: Partial<CardTokenRequest> = {}) {
  return paymentsController.add({
    type: 'CardTokenRequested',
    card: { ...card, ...changes },
    cardTypeId: 'type-card',
  });
}

/**
 * These are numbers, so leading zeros are gone: a card ending in 0077 is found as 77.
 */
const digits = () => savedCards.value?.map(({ last4 }) => last4);

test('a card is saved once, also when it is entered again, and the first one is primary', async () => {
  const saved = await enrol();
  expect(saved).toEqual({ type: 'CardSaved', data: savedCards.value?.[0]?.id });
  // Without its customer the gateway charges no card.
  const customerId = expect.stringContaining('cus_') as unknown;
  expect(savedCards.value).toMatchObject([{ last4: 4242, isPrimary: true, scheme: 'Visa', customerId }]);
  expect(await enrol()).toEqual(saved);
  // Some back ends don't tell its id.
  backend.standIns.failNext({ path: 'api/Order/AddPaymentCard', without: 'data', times: 2 });
  // No new card turns up in the reloaded list, so the id comes from the last card there with the
  // same digits.
  expect(await enrol()).toEqual(saved);

  const other = await enrol({ number: '5555555555554444' });
  const id = other.type === 'CardSaved' ? other.data : null;
  await paymentsController.add({ type: 'PrimaryCardRequested', id });
  expect(savedCards.value?.map(({ isPrimary }) => isPrimary)).toEqual([false, true]);
  await paymentsController.add({ type: 'CardRemovalRequested', id });
  // Removing only filters the published list, where this card is still not primary; the mark comes
  // from the reload.
  expect(savedCards.value).toMatchObject([{ last4: 4242, isPrimary: true }]);
});

test('a lost answer isn’t told as a failure when the card was saved, or removed', async () => {
  await enrol({ number: '5555555555554444' });
  backend.standIns.failNext({ path: 'api/Order/AddPaymentCard', status: 503 });
  expect(await enrol({ number: '4000000000000077' })).toMatchObject({ type: 'PaymentsFailed' });
  // Nor is another one that was added on another phone taken for it.
  const known = savedCards.value;
  await enrol({ number: '4000000000000101' });
  // Puts back the list from before 0101 was added, so the next reload shows that card as new. Its
  // digits differ from 77, which keeps it from being taken for the card that failed.
  savedCards.publish(known);
  backend.standIns.failNext({ path: 'api/Order/AddPaymentCard', status: 503 });
  expect(await enrol({ number: '4000000000000077' })).toMatchObject({ type: 'PaymentsFailed' });
  // Unlike the 503, the card is saved here and only the answer goes missing; the reload then
  // reveals a new 77.
  backend.standIns.failNext({ path: 'api/Order/AddPaymentCard', lost: true });
  const saved = await enrol({ number: '4000000000000077' });
  expect(saved).toMatchObject({ type: 'CardSaved' });
  expect(digits()).toContain(77);

  const prefer = (id: string | null) => paymentsController.add({ type: 'PrimaryCardRequested', id });
  // Must not be primary yet, or the reload after the 503 would already count as success.
  const newest = savedCards.value?.at(-1)?.id ?? null;
  backend.standIns.failNext({ path: 'api/Order/MakeCardPrimary', status: 503 });
  expect(await prefer(newest)).toMatchObject({ type: 'PaymentsFailed' });
  backend.standIns.failNext({ path: 'api/Order/MakeCardPrimary', lost: true });
  expect(await prefer(newest)).toEqual({ type: 'CardUpdated' });

  backend.standIns.failNext({ path: 'api/Order/RemoveCard', lost: true });
  const id = saved.type === 'CardSaved' ? saved.data : null;
  expect(await paymentsController.add({ type: 'CardRemovalRequested', id })).toEqual({ type: 'CardUpdated' });
  expect(digits()).not.toContain(77);
});

test('what is known of a card shows although the cards can’t be loaded again', async () => {
  // Arms one failure, so it is called again before each event that reloads the list.
  const failing = () => backend.standIns.failNext({ path: 'api/Order/GetPaymentCardsList', status: 503 });
  failing();
  const saved = await enrol({ number: '4000000000000127' });
  const id = saved.type === 'CardSaved' ? saved.data : null;
  // Built from the gateway's reply by `showNewCard`: "0127" becomes 127, and month "7" is padded
  // to "07".
  expect(savedCards.value?.find((each) => each.id === id)).toMatchObject({
    last4: 127,
    scheme: 'Visa',
    expiryDate: expect.stringMatching(/^07\/\d\d$/),
  });
  failing();
  await paymentsController.add({ type: 'PrimaryCardRequested', id });
  // The match also fixes the length: exactly one card may be primary.
  expect(savedCards.value?.filter(({ isPrimary }) => isPrimary)).toMatchObject([{ id }]);
  failing();
  await paymentsController.add({ type: 'CardRemovalRequested', id });
  expect(digits()).not.toContain(127);
});

test('a wallet that was declined is named', async () => {
  const declined = await paymentsController.add({
    type: 'CardTokenRequested',
    card: { type: 'googlepay', token_data: { signature: 'refused' }, name: 'Maha', email: card.email },
    cardTypeId: null,
  });
  expect(declined).toEqual({
    type: 'PaymentsFailed',
    message: 'Google\u00A0Pay was declined. Please choose another way to pay.',
  });
});

// The rows stop at different steps: the bank's response code, the gateway's error codes joined by
// a comma, and the email check before any call is made.
test.each([
  ['is declined', { number: declinedCard }, 'Your bank has declined this card. Please use another one.'],
  ['can’t be right', { number: '4242424242424241', cvv: '1' }, 'Card is invalid, CVV is invalid'],
  [
    'belongs to nobody that can be written to',
    { email: '' },
    'Please add an email address to your account first.',
  ],
])('a card that %s is not saved, and the member learns why', async (_case, changes, message) => {
  const before = digits();
  expect(await enrol(changes)).toEqual({ type: 'PaymentsFailed', message });
  expect(digits()).toEqual(before);
});
