/*
 * Takes a renter's order from draft to sent request and through later changes, and shows orders to
 * their members. requestOrder saves a draft, submitPromoCode may lower its fees, and
 * saveOrderPayment sends it with a payment. editOrderDetails then takes one of three ways: a draft
 * is rewritten in place, an order that was sent goes to the lender again, and a wish for more time
 * is noted beside the agreed dates until it is answered.
 */
import type { RentalOrder } from '#backend/models/order.ts';

import type { MemberRequest } from '../api_request.ts';
import { Answer, forMembers, type Handlers } from '../handling.ts';
import { discountsOf } from '../orders/fees.ts';
import { findOrder, findOrderAs } from '../orders/find_order.ts';
import { confirmOffered, moveOn } from '../orders/life.ts';
import { listRentals } from '../orders/lists.ts';
import { readPayment } from '../orders/payments.ts';
import { feesRecord, orderRecord } from '../orders/records.ts';
import { askLender, readChange, readLonger, readOrder, saveDraft, sendDraft } from '../orders/requests.ts';
import { currentStatuses } from '../orders/status.ts';
import { Refusal, refuse } from '../refusal.ts';
import { orders, products, type Order } from '../tables.ts';

export const orderEndpoints = {
  getRentals: forMembers(listRentals),

  getOrderDetails: forMembers((request) => orderRecord(request, findOrder(request, request.text('OrderId')))),

  requestOrder: forMembers((request) => {
    const { id, referenceNumber } = saveDraft(request, readOrder(request.body));
    return { orderId: id, referenceNumber };
  }),

  submitPromoCode: forMembers((request) => {
    const { store, text } = request;
    const order = findOrderAs('renter', request, text('orderId'));
    const product = store.find(products, order.productId);
    // A code counts only while the order is a draft, since its fees are rewritten here without
    // asking the lender.
    if (!product || order.status !== 'draft') {
      refuse('This request has been sent already.', 'سبق إرسال هذا الطلب.');
    }
    const discounts = discountsOf(text('code'), product, order);
    // discountsOf hands back its refusal as a value, so it has to be thrown here to end the
    // request like any other.
    if (discounts instanceof Refusal) throw discounts;
    // Only the discounts are replaced, so a second code takes the place of the first and doesn't
    // add to it. The record below is made from the merged order, because the one in hand still has
    // the old fees. A discount of 20 on the rental and 10 on the delivery is reported as 30 SAR.
    const fees = { ...order.fees, discounts };
    store.update(orders, order.id, { fees });
    const { rentalFees, deliveryFees, total } = feesRecord({ ...order, fees });
    const saved = discounts.rental + discounts.delivery;
    return new Answer(
      {
        rentalFee: rentalFees ?? null,
        zumbalDeliveryFee: deliveryFees ?? null,
        code: discounts.code,
        discountedPercentage: discounts.percent,
        approved: true,
        subTotal: rentalFees ?? null,
        total: total ?? null,
      },
      { message: [`Your code saves you ${saved} SAR.`, `وفّر لك الكود ${saved} ريال.`] },
    );
  }),

  saveOrderPayment: forMembers((request) => {
    const order = findOrderAs('renter', request, request.text('orderId'));
    const sent = { paymentId: request.text('paymentId'), cardId: request.optionalText('cardId') };
    const payment = readPayment(request, sent, order);
    // Only the same payment with the same card passes as a repetition, and it is answered without
    // sending the order twice. A different one gets the 409, and the order keeps its first
    // payment.
    if (currentStatuses.includes(order.status)) {
      // Sent again, for instance because the first answer got lost.
      if (payment.paymentId === order.paymentId && payment.cardId === order.cardId) return null;
      refuse(
        'This request has been sent already, with the payment that you chose before.',
        'سبق إرسال هذا الطلب بطريقة الدفع التي اخترتها.',
        409,
      );
    }
    // An expired request may be sent once more, just like a draft. Other statuses that get this
    // far are at an end.
    if (order.status !== 'draft' && order.status !== 'expired') {
      refuse('This request has ended. Please ask again.', 'انتهى هذا الطلب. الرجاء إرسال طلب جديد.');
    }
    sendDraft(request, order, payment);
    return null;
  }),

  editOrderDetails: forMembers((request) => {
    const sent = readOrder(request.body);
    const order = findOrderAs('renter', request, sent.orderId);
    return feesRecord(sent.extension ? askForLonger(request, order, sent) : change(request, order, sent));
  }),
} satisfies Handlers;

function change(request: MemberRequest, order: Order, sent: RentalOrder): Order {
  if (order.status !== 'draft') confirmOffered('changeDates', 'renter', order);
  const changed = readChange(request, sent, order);
  // The lender hasn't seen a draft yet, so the change is stored directly, without an event or a
  // payment.
  if (order.status === 'draft') {
    request.store.update(orders, order.id, changed);
    return { ...order, ...changed };
  }
  const next = { ...order, ...changed };
  // Without a new paymentId the order's earlier payment is read again. It is judged against the
  // changed order, not the former one.
  const changes = { ...changed, ...readPayment(request, sent.paymentId ? sent : order, next) };
  // What has expired is asked for anew.
  const kind = order.status === 'expired' ? 'requested' : 'changed';
  return askLender(request, next, { kind, changes });
}

function askForLonger(request: MemberRequest, order: Order, sent: RentalOrder): Order {
  confirmOffered('extendDates', 'renter', order);
  const payment = sent.paymentId ? readPayment(request, sent, order) : undefined;
  // The payment is kept inside the extension and not on the order itself, so it disappears with
  // the wish if that is rejected or cancelled. Without a new payment the key is left out
  // altogether.
  const askedExtension = { ...readLonger(request, sent, order), ...(payment && { payment }) };
  const changes = { askedExtension, status: 'extendrequest' } as const;
  return moveOn(request, order, { kind: 'extensionRequested', by: 'renter', changes });
}
