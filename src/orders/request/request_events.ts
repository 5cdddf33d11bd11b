import { callBackend, fetchData } from '#backend/client.ts';
import { mapNetworkError } from '#backend/failure.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import type { ThemeHandlers } from '#core/controller.ts';

import { hasBecome, onceAccepted } from '../arrived_changes.ts';
import { endOfPeriod, isExtendedBy } from '../extension/extensions.ts';
import { type OrderFailed, orderFailed } from '../order_failure.ts';
import { isPaidOtherwise, moveChoice, type OrderPayment } from '../payment/payment_choice.ts';
import {
  findSentOrder,
  isUnclearWhetherSent,
  type RequestFoundSent,
  settleWhetherSent,
} from '../payment/unclear_orders.ts';
import { type BlockedTime, blockedTimeOf } from '../period/availability.ts';
import { keyOfPeriod } from '../period/rental_period.ts';
import { buildOrderRequestBody } from './order_request_body.ts';
import { type RentalItem, rentalItemOf } from './rental_item.ts';
import { type RentalRequest, requestOfOrder } from './rental_request.ts';

export type RequestEvent =
  /** The item that somebody wants to ask for, as it is now. */
  | { type: 'OrderProductRequested'; productId: string }
  /** When so many of it can't be had. */
  | { type: 'BlockedDaysRequested'; productId: string; quantity: number }
  /** Keeps the request as a draft, which only the renter sees. */
  | { type: 'ReservationRequested'; request: RentalRequest }
  /** Changes an order that the lender hasn't accepted yet. */
  | ({ type: 'OrderEditSubmitted'; request: RentalRequest } & OrderPayment)
  /** Asks the lender for a longer period. */
  | ({ type: 'DateExtensionSubmitted'; request: RentalRequest } & OrderPayment);

export type RequestState =
  | { type: 'OrderLoaded'; item: RentalItem }
  | { type: 'BlockedDaysLoaded'; blocked: BlockedTime }
  | { type: 'BlockedDaysFailed'; message: string }
  | { type: 'ReservationCreated'; orderId: string }
  | RequestFoundSent
  | { type: 'OrderEdited' }
  | { type: 'DatesExtended' }
  | OrderFailed;

export const requestHandlers: ThemeHandlers<RequestEvent, RequestState> = {
  async OrderProductRequested({ productId }) {
    const loaded = await fetchData('getProduct', { body: { Id: productId } });
    if (loaded.kind !== 'done') return orderFailed(loaded);
    return { type: 'OrderLoaded', item: rentalItemOf(loaded.data) };
  },

  async BlockedDaysRequested({ productId, quantity }) {
    const query = { productId, requestedQuantity: quantity };
    const loaded = await callBackend('getProductBlockedDays', { query });
    if (loaded.kind !== 'done') return { type: 'BlockedDaysFailed', message: loaded.message };
    return { type: 'BlockedDaysLoaded', blocked: blockedTimeOf(loaded.data) };
  },

  async ReservationRequested({ request }) {
    // Saving it once more would make a second request out of one that has arrived.
    if (isUnclearWhetherSent(request.orderId)) {
      const sent = await findSentOrder(request.orderId);
      if (sent.kind !== 'done') return orderFailed(sent);
      if (sent.data) return { type: 'RequestFoundSent', orderId: request.orderId };
    }
    const body = buildOrderRequestBody(request, { orderStatus: 'draft' });
    const saved = await callBackend('requestOrder', { body });
    if (saved.kind === 'refused' && request.orderId) {
      const sent = await findSentOrder(request.orderId);
      if (sent.kind === 'done' && sent.data) return { type: 'RequestFoundSent', orderId: request.orderId };
    }
    // After a lost answer, a draft that says the same is enough. After a refusal, it may have said so before.
    const isSaved = async (): Promise<boolean> =>
      saved.kind !== 'refused' &&
      request.orderId !== '' &&
      hasBecome(request.orderId, { statuses: ['draft'], isSettled: (order) => isAskedFor(request, order) });
    const failure = await failureUnlessMade(saved, isSaved);
    if (failure) return orderFailed(failure);
    const orderId = saved.reply?.data?.orderId || request.orderId;
    if (!orderId) return orderFailed({ kind: 'refused', message: mapNetworkError(saved.reply?.message) });
    // It is a draft: nobody has sent it.
    settleWhetherSent(orderId);
    if (orderId !== request.orderId) moveChoice(request.orderId, orderId);
    return { type: 'ReservationCreated', orderId };
  },

  async OrderEditSubmitted({ request, paymentId, cardId }) {
    const body = buildOrderRequestBody(request, { orderStatus: 'pendingapproval', paymentId, cardId });
    const edited = await callBackend('editOrderDetails', { body });
    // After a refusal, only an accepted order shows that the change was made: a waiting one may have said so before.
    const isEdited = (): Promise<boolean> =>
      hasBecome(request.orderId, {
        statuses: edited.kind === 'refused' ? onceAccepted : ['pendingapproval', ...onceAccepted],
        isSettled: (order) => isAskedFor(request, order) && !isPaidOtherwise(order, { paymentId, cardId }),
      });
    const failure = await failureUnlessMade(edited, isEdited);
    return failure ? orderFailed(failure) : { type: 'OrderEdited' };
  },

  async DateExtensionSubmitted({ request, paymentId, cardId }) {
    const body = buildOrderRequestBody(request, {
      orderStatus: 'pendingapproval',
      paymentId,
      cardId,
      extension: true,
    });
    const extended = await callBackend('editOrderDetails', { body });
    // A refusal may only mean that an earlier attempt has arrived, and that the lender has said yes to it since.
    const isAsked = () =>
      hasBecome(request.orderId, {
        statuses: ['extendrequest', 'pendingapproval', ...onceAccepted],
        isSettled: (order) => request.period !== null && isExtendedBy(endOfPeriod(request.period), order),
      });
    return extended.kind === 'done' || (await isAsked()) ? { type: 'DatesExtended' } : orderFailed(extended);
  },
};

/** The order is by now what this request wants it to be. */
function isAskedFor(request: RentalRequest, order: RentalOrder): boolean {
  const written = (each: RentalRequest) => {
    const body = buildOrderRequestBody(
      { ...each, addToMyAddresses: false },
      { orderStatus: 'pendingapproval' },
    );
    const { building, street, latitude, longitude } = each.deliveryAddress ?? {};
    // Without what the back end fills in: the amounts, and the id and the country of the address.
    return JSON.stringify({
      ...body,
      deliveryFees: 0,
      securityDepositAmount: 0,
      deliveryAddress: [building, street, latitude, longitude],
      // Each side may write days and hours in its own way.
      fromDate: '',
      toDate: '',
      day: '',
      rentalHours: keyOfPeriod(each.period),
    });
  };
  return written(request) === written(requestOfOrder(order, request.item));
}
