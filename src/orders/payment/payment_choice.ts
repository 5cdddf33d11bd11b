import type { SavedCard } from '#backend/models/cards.ts';
import type { PaymentOption } from '#backend/models/configuration.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';

import { securityDepositAmount } from '../fees/order_fees.ts';
import { deliveryKindOf } from '../request/delivery.ts';
import type { Wallet } from './wallet_payment.ts';

/** What the renter has chosen so far on a payment page. The functions below make the next one. */
export interface PaymentChoice {
  /** The option with the tick. */
  readonly option: 'card' | 'cash' | Wallet | null;
  /** Shown under "Bank Card", also while another option has the tick. */
  readonly card: SavedCard | null;
  /** What the order is paid with: "paymentId" and "cardId" of the request. */
  readonly chosenPaymentMethodId: string | null;
  readonly chosenCardId: string | null;
  /** False until the request may be sent with this choice. */
  readonly reserveEnabled: boolean;
}

export const nothingChosen: PaymentChoice = {
  option: null,
  card: null,
  chosenPaymentMethodId: null,
  chosenCardId: null,
  reserveEnabled: false,
};

export function withCard(card: SavedCard): PaymentChoice {
  return {
    option: 'card',
    card,
    chosenPaymentMethodId: paymentMethodId('onlinepayment'),
    chosenCardId: card.id,
    reserveEnabled: true,
  };
}

/** The member's cards have come. Whoever was quicker keeps their own choice. */
export function withPrimaryCard(before: PaymentChoice, primary: SavedCard): PaymentChoice {
  return before === nothingChosen ? withCard(primary) : before;
}

/** The card that was chosen before goes along with the request. */
export function withCash(before: PaymentChoice): PaymentChoice {
  return {
    ...before,
    option: 'cash',
    chosenPaymentMethodId: paymentMethodId('cashondelivery'),
    reserveEnabled: true,
  };
}

/** The wallet's payment has become a saved card, which isn't shown. */
export function withWallet(before: PaymentChoice, wallet: Wallet, cardId: string | null): PaymentChoice {
  return {
    ...before,
    option: wallet,
    chosenPaymentMethodId: paymentMethodId('onlinepayment'),
    chosenCardId: cardId,
    reserveEnabled: true,
  };
}

/** The tick stays, but the renter has to choose again before anything can be sent. */
export function onHold(before: PaymentChoice): PaymentChoice {
  return { ...before, reserveEnabled: false };
}

/** Only the platform's own drivers take cash, and never where a deposit has to be held. */
export function mayBePaidOnDelivery(order: RentalOrder): boolean {
  const isBroughtByPlatform = deliveryKindOf(order.deliveryMethod) === 'zumbal';
  return isBroughtByPlatform && securityDepositAmount(order) === 0;
}

function paymentMethodId(word: 'onlinepayment' | 'cashondelivery'): string | null {
  return findPaymentOptionId(appValues.configuredPaymentMethods, word);
}

export function paymentTypeId(word: 'card' | 'applepay' | 'googlepay'): string | null {
  return findPaymentOptionId(appValues.configuredPaymentTypes, word);
}

function findPaymentOptionId(options: readonly PaymentOption[], word: string): string | null {
  return options.find(({ value }) => value?.toLowerCase() === word)?.id ?? null;
}
