import type { SavedCard } from '#backend/models/cards.ts';
import type { PaymentOption } from '#backend/models/configuration.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';
import { memberValue } from '#core/observable.ts';
import { unsentValue } from '#core/unsent.ts';

import { securityDepositAmount } from '../fees/order_fees.ts';
import { deliveryKindOf } from '../request/delivery.ts';
import { hasExpired } from './card_expiry.ts';
import { type Wallet, walletAmount } from './wallet_payment.ts';

/** What the renter has chosen so far on a payment page. The functions below make the next one. */
export interface PaymentChoice {
  /** The option with the tick. */
  readonly option: 'card' | 'cash' | Wallet | null;
  /** Shown under "Bank Card", also while another option has the tick. */
  readonly card: SavedCard | null;
  /** What the order is paid with: "paymentId" and "cardId" of the request. */
  readonly chosenPaymentMethodId: string | null;
  readonly chosenCardId: string | null;
  /** The total that the wallet's sheet has named; null for any other way to pay. */
  readonly walletAmount: string | null;
  /** False until the request may be sent with this choice. */
  readonly reserveEnabled: boolean;
}

export const nothingChosen: PaymentChoice = {
  option: null,
  card: null,
  chosenPaymentMethodId: null,
  chosenCardId: null,
  walletAmount: null,
  reserveEnabled: false,
};

export function withCard(card: SavedCard): PaymentChoice {
  return { option: 'card', card, ...paidBy('onlinepayment'), chosenCardId: card.id };
}

/**
 * The member's cards have come: the one that has paid for the order before is chosen, or else the primary one. Whoever was
 * quicker keeps their own choice.
 */
export function withFirstCard(
  before: PaymentChoice,
  cards: readonly SavedCard[],
  earlierId: string | null = null,
): PaymentChoice {
  const first = cards.find((card) => card.id === earlierId && !hasExpired(card)) ?? primaryOf(cards);
  return before === nothingChosen && first ? withCard(first) : before;
}

/**
 * A chosen card may be removed, here or on another phone. Whoever pays with another one, or without any, goes on doing
 * so.
 */
export function amongCards(before: PaymentChoice, cards: readonly SavedCard[]): PaymentChoice {
  const { card, option } = before;
  if (!card || cards.some((each) => each.id === card.id && !hasExpired(each))) return before;
  return option === 'card' ? withFirstCard(nothingChosen, cards) : { ...before, card: null };
}

/** Nobody is offered to pay with one that can't be charged any more. */
export function primaryOf(cards: readonly SavedCard[]): SavedCard | undefined {
  return cards.find((card) => card.isPrimary && !hasExpired(card));
}

/** Cash needs no card. One that was chosen before is still shown. */
export function withCash(before: PaymentChoice): PaymentChoice {
  return { ...before, option: 'cash', ...paidBy('cashondelivery') };
}

/** The wallet's payment has become a saved card, which isn't shown. What was chosen while it took its time counts. */
export function withWallet(
  before: PaymentChoice,
  wallet: Wallet,
  paid: Pick<PaymentChoice, 'chosenCardId' | 'walletAmount'>,
): PaymentChoice {
  if (before.reserveEnabled) return before;
  return { ...before, option: wallet, ...paidBy('onlinepayment'), ...paid };
}

/** Nothing can be sent with a way to pay that the configuration doesn't have. */
function paidBy(word: 'onlinepayment' | 'cashondelivery') {
  const chosenPaymentMethodId = findPaymentOptionId(appValues.configuredPaymentMethods, word);
  return { chosenPaymentMethodId, reserveEnabled: chosenPaymentMethodId !== null, walletAmount: null };
}

/** The tick stays, but the renter has to choose again before anything can be sent. */
export function onHold(before: PaymentChoice): PaymentChoice {
  return { ...before, reserveEnabled: false };
}

/** Only the platform's own drivers take cash, and never where a deposit has to be held. */
export function mayBePaidOnDelivery(order: RentalOrder): boolean {
  const isTaken = findPaymentOptionId(appValues.configuredPaymentMethods, 'cashondelivery') !== null;
  const isBroughtByPlatform = deliveryKindOf(order.deliveryMethod) === 'zumbal';
  return isTaken && isBroughtByPlatform && securityDepositAmount(order) === 0;
}

/**
 * The choice as far as the order can be paid with it: it may have got a deposit, and a yes in the wallet was said to one
 * total. Nothing else takes its place before the renter has chosen again.
 */
export function choiceStillPossible(order: RentalOrder, choice: PaymentChoice): PaymentChoice {
  const { option, walletAmount: agreed } = choice;
  const isPossible =
    option === 'cash' ? mayBePaidOnDelivery(order) : agreed === null || agreed === walletAmount(order.total);
  return isPossible ? choice : { ...onHold(choice), option: null };
}

export type OrderPayment = Pick<RentalOrder, 'paymentId' | 'cardId'>;

/** Some back ends don't tell how an order is paid. */
export function isPaidOtherwise(order: RentalOrder, { paymentId, cardId }: OrderPayment): boolean {
  const isOther = (one: string | null, other: string | null) => Boolean(one && other && one !== other);
  return isOther(order.paymentId, paymentId) || (order.isPaymentOnline && isOther(order.cardId, cardId));
}

/** What was chosen last: whoever looks at the summary once more finds it again. */
const latestChoice = memberValue<{ orderId: string; choice: PaymentChoice }>();
/** Whether an order is to be paid in cash. After a restart, too, no card may take its place. The device keeps no card. */
const isInCash = (orderId: string) => unsentValue<boolean>(`in cash ${orderId}`, false);

export function keepChoice(orderId: string, choice: PaymentChoice): void {
  latestChoice.publish({ orderId, choice });
  if (choice.option === 'cash') isInCash(orderId).publish(true);
  else isInCash(orderId).clear();
}

/** What was agreed to for one request must not pay for another. */
export function forgetChoice(orderId: string): void {
  if (latestChoice.value?.orderId === orderId) latestChoice.publish(null);
  isInCash(orderId).clear();
}

/** The request has another draft by now. */
export function moveChoice(from: string, to: string): void {
  // A new request may get the draft of one that was given up, but not the payment that was chosen for it.
  if (!from) return forgetChoice(to);
  const latest = latestChoice.value;
  if (latest?.orderId === from) latestChoice.publish({ ...latest, orderId: to });
  if (isInCash(from).value) isInCash(to).publish(true);
  isInCash(from).clear();
}

/** How the renter chose to pay, but for what can't be sent, such as cash that isn't taken for the order any more. */
export function savedChoiceFor(order: RentalOrder): PaymentChoice {
  const { orderId, isCashOnDelivery } = order;
  const latest = latestChoice.value?.orderId === orderId ? latestChoice.value.choice : nothingChosen;
  // Cash may be on hold only because the cards couldn't be loaded.
  const staysInCash = !latest.reserveEnabled && (isCashOnDelivery || isInCash(orderId).value);
  const choice = staysInCash ? withCash(nothingChosen) : latest;
  const isPossible = choice.reserveEnabled && (choice.option !== 'cash' || mayBePaidOnDelivery(order));
  return isPossible ? choice : nothingChosen;
}

export function paymentTypeId(word: 'card' | 'applepay' | 'googlepay'): string | null {
  return findPaymentOptionId(appValues.configuredPaymentTypes, word);
}

function findPaymentOptionId(options: readonly PaymentOption[], word: string): string | null {
  return options.find(({ value }) => value?.toLowerCase() === word)?.id ?? null;
}
