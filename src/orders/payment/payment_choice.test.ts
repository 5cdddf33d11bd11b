/*
 * Checks how a choice of payment is made, changed, kept for an order and found again, and which
 * wallet is offered for what amount. The functions take a choice and return the next one, so the
 * tests chain them without drawing a page; toBe shows where the very same object has to come back.
 * Kept choices outlive a single test, so the tests that keep them use order ids of their own.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { SavedCard } from '#backend/models/cards.ts';
import { DeliveryMethodOption, PaymentOption } from '#backend/models/configuration.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';
import { resetMember } from '#core/member_reset.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { deviceAnswers } from '#platform/device_answers.ts';

import {
  amongCards,
  choiceStillPossible,
  forgetChoice,
  keepChoice,
  mayBePaidOnDelivery,
  moveChoice,
  nothingChosen,
  onHold,
  type PaymentChoice,
  primaryOf,
  savedChoiceFor,
  withCard,
  withCash,
  withFirstCard,
  withWallet,
} from './payment_choice.ts';
import { offeredWallet, walletAmount } from './wallet_payment.ts';

// Set anew each time, because some tests cut the list of payment methods short. The ids differ
// from the values, which shows that a method is looked up by its value, whatever the case, and
// passed on by its id.
beforeEach(() => {
  appValues.configuredDeliveryMethods = ['Zumbal', 'Lender'].map((type) =>
    DeliveryMethodOption.of({ id: `by-${type}`, type }),
  );
  appValues.configuredPaymentMethods = ['OnlinePayment', 'CashOnDelivery'].map((value) =>
    PaymentOption.of({ id: `pay-${value}`, value }),
  );
});
test.each([
  ['Zumbal’s drivers, without a deposit', 'by-Zumbal', 0, true],
  ['Zumbal’s drivers, with a deposit to hold', 'by-Zumbal', 200, false],
  ['the lender', 'by-Lender', 0, false],
  ['the renter, who picks it up', '', 0, false],
])('cash for an item that is brought by %s', (_who, deliveryMethod, securityDepositAmount, isOffered) => {
  const order = RentalOrder.of({ deliveryMethod, securityDepositAmount });
  expect(mayBePaidOnDelivery(order)).toBe(isOffered);
  // Only online payment is left, so cash is refused even where the driver would have taken it.
  appValues.configuredPaymentMethods = appValues.configuredPaymentMethods.slice(0, 1);
  expect(mayBePaidOnDelivery(order)).toBe(false);
});

test('the primary card is chosen for whoever hasn’t chosen yet, or the one with which they have asked before', () => {
  const cards = ['card-1', 'card-2'].map((id) => SavedCard.of({ id, isPrimary: id === 'card-1' }));
  expect(withFirstCard(nothingChosen, cards)).toMatchObject({ option: 'card', chosenCardId: 'card-1' });
  expect(withFirstCard(nothingChosen, cards, 'card-2').chosenCardId).toBe('card-2');
  // An id that none of the cards has falls back to the primary one.
  expect(withFirstCard(nothingChosen, cards, 'gone').chosenCardId).toBe('card-1');
  const cash = withCash(nothingChosen);
  // Only the untouched nothingChosen is replaced; any other choice comes back as the same object.
  expect(withFirstCard(cash, cards)).toBe(cash);
});

/**
 * The card differs from the one chosen in the tests, so that it shows when the wallet's card takes
 * over. The amount is text, as walletAmount writes a total of 45.
 */
const inWallet = { chosenCardId: 'card-2', walletAmount: '45' };

test('each choice pays with what has the tick', () => {
  const card = withCard(SavedCard.of({ id: 'card-1' }));
  const online = { chosenPaymentMethodId: 'pay-OnlinePayment', reserveEnabled: true };
  expect(card).toMatchObject({ option: 'card', chosenCardId: 'card-1', ...online });
  expect(withCash(card)).toMatchObject({ option: 'cash', chosenPaymentMethodId: 'pay-CashOnDelivery' });
  // The hold is needed: withWallet leaves a choice alone that can already be sent, and cash would
  // keep the tick.
  expect(withWallet(onHold(withCash(card)), 'applePay', inWallet)).toMatchObject({
    option: 'applePay',
    chosenCardId: 'card-2',
    ...online,
  });
  expect([nothingChosen, onHold(card)].map(({ reserveEnabled }) => reserveEnabled)).toEqual([false, false]);
});

test('a late answer of a wallet takes nothing away that was chosen meanwhile', () => {
  const card = withCard(SavedCard.of({ id: 'card-1' }));
  expect(withWallet(card, 'googlePay', inWallet)).toBe(card);
});

test('a yes in the wallet holds for the total that it was said to, and cash as long as it is taken', () => {
  const order = RentalOrder.of({ deliveryMethod: 'by-Zumbal', total: 45 });
  const isPossible = (choice: PaymentChoice, changes: Partial<RentalOrder>) =>
    choiceStillPossible({ ...order, ...changes }, choice).reserveEnabled;
  const [wallet, cash] = [withWallet(nothingChosen, 'googlePay', inWallet), withCash(nothingChosen)];
  const changes = [{}, { total: 430 }, { securityDepositAmount: 300 }];
  // The wallet agreed to "45", so a total of 430 undoes it, while a deposit changes nothing about
  // that amount.
  expect(changes.map((each) => isPossible(wallet, each))).toEqual([true, false, true]);
  // Cash is the other way round: the total doesn't matter, but a deposit rules it out.
  expect(changes.map((each) => isPossible(cash, each))).toEqual([true, true, false]);
  // A card has no agreed amount, so it holds for whatever the total becomes.
  expect(isPossible(withCard(SavedCard.of({ id: 'card-1' })), { total: 430 })).toBe(true);
});

test('a card that was removed is let go for the primary one, but cash stays', () => {
  const [gone, primary] = [SavedCard.of({ id: 'card-1' }), SavedCard.of({ id: 'card-2', isPrimary: true })];
  expect(amongCards(withCard(gone), [primary]).chosenCardId).toBe('card-2');
  expect(amongCards(withCard(gone), [])).toBe(nothingChosen);
  // The card is still listed, but an expired one counts as removed, and no primary card is there
  // to follow it.
  expect(amongCards(withCard(gone), [{ ...gone, expiryDate: '01/20' }])).toBe(nothingChosen);
  // Cash keeps the tick and loses only the card that was shown beside it.
  expect(amongCards(withCash(withCard(gone)), [primary])).toMatchObject({ option: 'cash', card: null });
  const kept = withCard(gone);
  expect(amongCards(kept, [primary, gone])).toBe(kept);
});

test.each([
  ['11/26', undefined],
  ['12/26', 'card-1'],
  ['11/2026', undefined],
  ['1/2026', undefined],
  ['1/2027', 'card-1'],
  ['01/27', 'card-1'],
  [null, 'card-1'],
])('in December 2026, a primary card until %s pays for an order: %s', (expiryDate, chosen) => {
  // Counted from December 2026, 11/26 gives -1 and is over, 12/26 gives 0 and still pays, and
  // 1/2027 gives 12 + 1 - 12 = 1. A missing date gives NaN, which isn't below 0, so that card
  // stays.
  vi.setSystemTime('2026-12-31T20:00Z');
  expect(primaryOf([SavedCard.of({ id: 'card-1', isPrimary: true, expiryDate })])?.id).toBe(chosen);
});

test('the summary leads back to what was chosen, but not to cash that nobody takes any more', () => {
  const order = RentalOrder.of({ orderId: '7', deliveryMethod: 'by-Zumbal' });
  const cash = withCash(nothingChosen);
  keepChoice('7', cash);
  expect(savedChoiceFor(order)).toBe(cash);
  expect(savedChoiceFor({ ...order, deliveryMethod: '' })).toBe(nothingChosen);
  // The latest choice belongs to order 7, so order 8 starts with nothing unless the order itself
  // says that it is paid in cash.
  expect(savedChoiceFor({ ...order, orderId: '8' })).toBe(nothingChosen);
  // Asked for again.
  expect(savedChoiceFor({ ...order, orderId: '8', isCashOnDelivery: true }).option).toBe('cash');
});

/**
 * Acts out a restart: what is held in memory for the member goes, then what the device has kept is
 * read back. Wait for it before looking at a choice.
 */
const endApp = (): Promise<void> => {
  resetMember();
  return restoreUnsent();
};

test('cash outlasts the end of the app, but not the order, and no card is kept on the device', async () => {
  const order = RentalOrder.of({ orderId: '9', deliveryMethod: 'by-Zumbal' });
  keepChoice('9', withCash(nothingChosen));
  // In another tab of the browser, perhaps.
  keepChoice('10', withCash(nothingChosen));
  await endApp();
  // The choice is made anew from the note on the device, so it is equal to the earlier one but not
  // the same object.
  expect(savedChoiceFor(order)).toMatchObject({ option: 'cash', reserveEnabled: true });
  // Keeping a card clears the note about cash for this order, so the next restart finds neither.
  keepChoice('9', withCard(SavedCard.of({ id: 'card-1' })));
  await endApp();
  expect(savedChoiceFor(order)).toBe(nothingChosen);
});

test('after the end of the app, too, cash moves to another draft of the request, and is over with it', async () => {
  // Lists which of the two drafts would be paid in cash, so that one check shows both where it
  // went and where it left.
  const inCash = (): string[] =>
    ['11', '12'].filter((orderId) => {
      const order = RentalOrder.of({ orderId, deliveryMethod: 'by-Zumbal' });
      return savedChoiceFor(order).option === 'cash';
    });
  keepChoice('11', withCash(nothingChosen));
  await endApp();
  // After the restart no latest choice is in memory, so only the note on the device can be moved.
  moveChoice('11', '12');
  await endApp();
  expect(inCash()).toEqual(['12']);
  forgetChoice('12');
  // Without this restart, a note left on the device could go unnoticed.
  await endApp();
  expect(inCash()).toEqual([]);
});

test('nothing can be sent with a way to pay that isn’t configured', () => {
  // Only cash is left. A card can still be ticked, but finds no payment id and so can't be sent.
  appValues.configuredPaymentMethods = appValues.configuredPaymentMethods.slice(1);
  expect(withCard(SavedCard.of({ id: 'card-1' })).reserveEnabled).toBe(false);
  expect(withCash(nothingChosen).reserveEnabled).toBe(true);
});

test.each([
  ['android', 'GooglePay', 'googlePay'],
  ['android', 'ApplePay', null],
  ['ios', 'ApplePay', 'applePay'],
] as const)('the wallet of a phone with %s, where members may pay with %s: %s', (platform, value, wallet) => {
  deviceAnswers.platform = platform;
  // A wallet is offered only if the phone's platform and the configuration agree on it.
  appValues.configuredPaymentTypes = [PaymentOption.of({ value })];
  expect(offeredWallet()).toBe(wallet);
});

// Whole amounts have no decimals, others have two, and a rounding error such as 99.99999999999999
// becomes "100". An agreed amount is compared as text, so one total must always be written in one
// way.
test.each([
  [815, '815'],
  [190.5, '190.50'],
  [99.99999999999999, '100'],
])('a wallet is asked for %d riyals as "%s"', (total, asked) => {
  expect(walletAmount(total)).toBe(asked);
});
