import type { MemberRequest } from '../api_request.ts';
import { paymentMethods } from '../market/configuration/options.ts';
import { refuse } from '../refusal.ts';
import type { Row } from '../store.ts';
import { orders, paymentCards, type Order } from '../tables.ts';
import { deliveryTypeOf } from './fees.ts';
import { today } from './period.ts';
import { currentStatuses } from './status.ts';

export type Payment = Pick<Order, 'paymentId' | 'cardId'>;

/** How the renter pays for an order that costs this and is brought like this, or why that can't be. */
export function readPayment(
  { store, member }: MemberRequest,
  { paymentId, cardId }: Payment,
  { fees, deliveryMethodId }: Pick<Order, 'fees' | 'deliveryMethodId'>,
): Payment {
  if (!paymentMethods.some(({ id }) => id === paymentId)) {
    refuse('Please choose how to pay.', 'الرجاء اختيار طريقة الدفع.');
  }
  if (paymentId === 'payment-cash') {
    const isTaken = deliveryTypeOf(deliveryMethodId) === 'Zumbal' && fees.securityDeposit === 0;
    if (isTaken) return { paymentId, cardId: null };
    refuse(
      'Only Zumbal’s drivers take cash, and not for items with a deposit. Please choose another way to pay.',
      'الدفع نقداً متاح فقط مع توصيل زمبال وللأغراض التي لا تتطلب مبلغ تأمين. الرجاء اختيار طريقة دفع أخرى.',
    );
  }
  if (!cardId) refuse('Please choose the card to pay with.', 'الرجاء اختيار البطاقة التي ستدفع بها.');
  const card = store.find(paymentCards, cardId);
  if (card?.memberId !== member.id) {
    refuse(
      'This card is no longer saved. Please choose another one.',
      'هذه البطاقة لم تعد محفوظة. الرجاء اختيار بطاقة أخرى.',
    );
  }
  if (hasExpired(card)) {
    refuse(
      'This card has expired. Please choose another one.',
      'انتهت صلاحية هذه البطاقة. الرجاء اختيار بطاقة أخرى.',
    );
  }
  return { paymentId, cardId };
}

/** "08/2028" is good until the end of August 2028. */
function hasExpired({ expiryDate }: Row<typeof paymentCards>): boolean {
  const [month, year] = expiryDate.split('/');
  return `${year}-${month}` < today().slice(0, 7);
}

/**
 * An open request and a running rental are paid with it, and so is what the renter adds to one. Who changes an expired
 * request sends it with the same card.
 */
export function isCardInUse({ store, member }: MemberRequest, cardId: string): boolean {
  return store
    .select(orders, 'where renterId = ?', member.id)
    .filter(({ status }) => status === 'expired' || currentStatuses.includes(status))
    .flatMap((order) => [order, ...[...order.extensions, order.askedExtension].map((each) => each?.payment)])
    .some((payment) => payment?.cardId === cardId);
}
