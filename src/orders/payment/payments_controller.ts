import { callBackend, type BackendAnswer } from '#backend/client.ts';
import { mapNetworkError } from '#backend/failure.ts';
import {
  type CardPaymentRequest,
  type CardPaymentResponse,
  type CardTokenRequest,
  type PaymentCustomerRef,
  SavedCard,
} from '#backend/models/cards.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import type { WalletTokenRequest } from '#backend/models/requests.ts';
import { appController } from '#core/controller.ts';
import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import type { Outcome } from '#core/loading.ts';
import { memberValue } from '#core/observable.ts';

import { hasExpired } from './card_expiry.ts';

type PaymentsEvent =
  | { type: 'SavedCardsRequested' }
  | { type: 'PrimaryCardRequested'; id: string | null }
  | { type: 'CardRemovalRequested'; id: string | null }
  /**
   * Makes a saved card out of a typed one, or of a wallet's. "cardTypeId" is the configured payment type's. The number
   * and the security code go to the gateway and nowhere else: never log or keep this event.
   */
  | { type: 'CardTokenRequested'; card: CardTokenRequest | WalletTokenRequest; cardTypeId: string | null };

export type PaymentsState =
  | { type: 'PaymentsInitial' }
  | { type: 'SavedCardsLoaded' }
  | { type: 'CardUpdated' }
  /** The data is the new card's id. */
  | { type: 'CardSaved'; data: string | null }
  | { type: 'PaymentsFailed'; message: string };

/** The member's cards, as they were last loaded. */
export const savedCards = memberValue<readonly SavedCard[]>();

/** What the card gateway says when it accepts a payment. */
const approvedCode = '10000';

export const paymentsController = appController<PaymentsEvent, PaymentsState>({
  initial: { type: 'PaymentsInitial' },
  on: {
    async SavedCardsRequested() {
      const loaded = await loadSavedCards();
      return loaded.kind === 'done' ? { type: 'SavedCardsLoaded' } : failed(loaded.message);
    },

    PrimaryCardRequested: ({ id }) =>
      changeCards(
        callBackend('makeCardPrimary', { body: { id } }),
        (cards) => cards.map((card) => ({ ...card, isPrimary: card.id === id })),
        (cards) => cards.some((card) => card.id === id && card.isPrimary),
      ),

    CardRemovalRequested: ({ id }) =>
      changeCards(
        callBackend('removeCard', { body: { id } }),
        (cards) => cards.filter((card) => card.id !== id),
        (cards) => cards.every((card) => card.id !== id),
      ),

    async CardTokenRequested({ card, cardTypeId }) {
      if (!card.email) return failed(emailIsMissing());
      const [customer, token] = await Promise.all([
        findOrCreateCustomer(card.email, card.name),
        callBackend('requestCardToken', { body: card }),
      ]);
      if ('message' in customer) return failed(customer.message);
      if (!token.reply?.token) return failed(gatewayMessage(token, card.type));

      const verify = (proof: string) =>
        callBackend('requestPayment', { body: buildZeroAmountPayment(proof, customer.found) });
      let verification = await verify(token.reply.token);
      // A token is good for one payment: the browser has sent that twice by itself, see `failureUnlessMade`.
      if (verification.reply?.error_codes?.includes('token_invalid')) {
        const another = await callBackend('requestCardToken', { body: card });
        if (another.reply?.token) verification = await verify(another.reply.token);
      }
      if (verification.reply?.response_code !== approvedCode)
        return failed(gatewayMessage(verification, card.type));
      return saveCard({ ...verification.reply, cardTypeId });
    },
  },
});

function emailIsMissing(): string {
  return pair(
    'Please add an email address to your account first.',
    'الرجاء إضافة بريد إلكتروني إلى حسابك أولاً.',
  );
}

function failed(message: string): PaymentsState {
  return { type: 'PaymentsFailed', message };
}

/** For a page that shows them with `useLoading`. They are in `savedCards` too, where later changes arrive. */
export async function loadSavedCards(): Promise<Outcome<readonly SavedCard[]>> {
  const answer = await callBackend('getPaymentCardsList');
  if (answer.kind !== 'done') return answer;
  const cards = answer.data?.cardsList ?? [];
  savedCards.publish(cards);
  return { kind: 'done', data: cards };
}

/** The card that was to pay for an order has expired since, or is gone. */
export async function hasLostCard({ isPaymentOnline, cardId }: RentalOrder): Promise<boolean> {
  const cards = isPaymentOnline && (await loadSavedCards());
  return (
    cards && cards.kind === 'done' && !cards.data.some((card) => card.id === cardId && !hasExpired(card))
  );
}

type Cards = readonly SavedCard[];

/**
 * What is known of a change shows at once, since loading the cards again may fail. As in `failureUnlessMade`, they also
 * tell whether it was made all the same.
 */
async function changeCards(
  change: Promise<BackendAnswer<'makeCardPrimary' | 'removeCard'>>,
  changedCards: (cards: Cards) => Cards,
  isMade: (cards: Cards) => boolean,
): Promise<PaymentsState> {
  const changed = await change;
  if (changed.kind === 'done') savedCards.publish(changedCards(savedCards.value ?? []));
  const cards = await loadSavedCards();
  if (changed.kind === 'done' || (cards.kind === 'done' && isMade(cards.data)))
    return { type: 'CardUpdated' };
  return failed(changed.message);
}

type CustomerSearch = { found: PaymentCustomerRef | null } | { message: string };

/** The gateway knows its customers by their email. A card can also be checked when it makes no new one. */
async function findOrCreateCustomer(email: string, typedName: string): Promise<CustomerSearch> {
  const known = await callBackend('getCustomer', { pathEnd: email });
  if (known.kind === 'unreachable') return known;
  if (known.kind === 'done') {
    const { id, email: knownEmail, name } = known.reply;
    return { found: { id, email: knownEmail, name } };
  }
  const name = currentMember.value?.fullName || typedName;
  const created = await callBackend('createCustomer', { body: { email, name } });
  if (created.kind === 'unreachable') return created;
  const isMade = created.kind === 'done' && !created.reply.errorCodes?.length;
  return { found: isMade ? { id: created.reply.id, email, name } : null };
}

/** It costs nothing and shows whether the bank lets the card be charged later. */
function buildZeroAmountPayment(token: string, customer: PaymentCustomerRef | null): CardPaymentRequest {
  return {
    source: { type: 'token', token, billing_address: null },
    customer,
    amount: 0,
    currency: 'SAR',
    reference: '',
    payment_type: 'Recurring',
    capture: false,
  };
}

async function saveCard(verified: CardPaymentResponse): Promise<PaymentsState> {
  const earlier = savedCards.value;
  const saved = await callBackend('addPaymentCard', { body: verified });
  const newId = saved.kind === 'done' && saved.data;
  if (newId) showNewCard(newId, verified);
  const cards = await loadSavedCards();
  if (newId) return { type: 'CardSaved', data: newId };

  const last4 = Number(verified.source?.last4);
  const alike = cards.kind === 'done' ? cards.data.filter((card) => card.last4 === last4) : [];
  // A card with these digits that wasn't there before tells that this one was saved all the same.
  const added = earlier && alike.find((card) => earlier.every(({ id }) => id !== card.id));
  // After a yes without its id, it may also be one that the member had before.
  const card = added ?? (saved.kind === 'done' ? alike.at(-1) : undefined);
  if (card) return { type: 'CardSaved', data: card.id };
  return failed(saved.kind === 'done' ? mapNetworkError(null) : saved.message);
}

/** With what the gateway knows of it, until the cards are loaded again. */
function showNewCard(id: string | null, { source, customer }: CardPaymentResponse): void {
  const others = (savedCards.value ?? []).filter((card) => card.id !== id);
  const { expiry_month: month, expiry_year: year, last4, scheme } = source ?? {};
  const card = SavedCard.of({
    id,
    customerId: customer?.id,
    last4: Number(last4),
    expiryDate: `${String(month).padStart(2, '0')}/${String(year).slice(-2)}`,
    isPrimary: others.every(({ isPrimary }) => !isPrimary),
    scheme,
  });
  savedCards.publish([...others, card]);
}

/** What the member can mend of what the gateway complains about. Other complaints are shown as they come. */
const complaints: Readonly<Record<string, () => string>> = {
  card_number_invalid: () => pair('Card is invalid', 'رقم البطاقة غير صالح'),
  card_expired: () => pair('Card has expired', 'انتهت صلاحية البطاقة'),
  card_expiry_month_invalid: () => pair('Expiry month is invalid', 'شهر الانتهاء غير صالح'),
  card_expiry_year_invalid: () => pair('Expiry year is invalid', 'سنة الانتهاء غير صالحة'),
  cvv_invalid: () => pair('CVV is invalid', 'رمز CVV غير صالح'),
};

/** Each is one word, however narrow the line. */
const walletNames = { applepay: 'Apple\u00A0Pay', googlepay: 'Google\u00A0Pay' };

function gatewayMessage(
  answer: BackendAnswer<'requestCardToken' | 'requestPayment'>,
  paidWith: 'card' | keyof typeof walletNames,
): string {
  if (answer.kind === 'unreachable') return answer.message;
  const codes = answer.reply.error_codes ?? [];
  if (paidWith !== 'card') return walletRefused(walletNames[paidWith]);
  if (codes.length > 0) return codes.map((code) => complaints[code ?? '']?.() ?? code).join(pair(', ', '، '));
  if ('response_code' in answer.reply && answer.reply.response_code) {
    return pair(
      'Your bank has declined this card. Please use another one.',
      'رفض البنك هذه البطاقة. الرجاء استخدام بطاقة أخرى.',
    );
  }
  return mapNetworkError(null);
}

/** Which card lies in it is between the member and the wallet. */
function walletRefused(wallet: string): string {
  return pair(
    `${wallet} was declined. Please choose another way to pay.`,
    `لم تتم الموافقة على الدفع عبر ${wallet}. الرجاء اختيار طريقة دفع أخرى.`,
  );
}
