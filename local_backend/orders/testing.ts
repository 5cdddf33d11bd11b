import { callBackend } from '#backend/client.ts';
import type { RentalOrder, RentalOrderRequest } from '#backend/models/order.ts';
import { withoutGaps } from '#orders/order_details.ts';

import { settings } from '../market/configuration/options.ts';
import { products } from '../tables.ts';
import type { BackendForTests } from '../testing.ts';
import { dataOf } from '../testing.ts';
import { addDays, today } from './period.ts';

export const camera = 'mirrorless-camera-with-two-lenses';
export const firstDay = () => addDays(today(), 3);

/** A markup leaves them with decimals. */
export const cameraPrices = { pricePerHour: 27, pricePerDay: 147, pricePerWeek: 750, pricePerMonth: 2399 };

/** Per cent that renters pay on top of the prices. It is the same for all markets of a test file. */
export function setMarkupRate(
  rate: string,
  name: 'MarkupRate' | 'ZumbalDeliveryMarkupRate' = 'MarkupRate',
): void {
  const setting = settings.find(({ key }) => key === name);
  if (setting) setting.value = rate;
}

/** By the day, and on every day by the hour. */
export function offerThreeCameras({ store }: BackendForTests): void {
  const hours = [{ from: '09:00', to: '18:00' }];
  const weekHours = [0, 1, 2, 3, 4, 5, 6].map((dayNumber) => ({ dayNumber, hours }));
  store.update(products, camera, { ...cameraPrices, quantity: 3, maximumDays: 30, weekHours });
}

/** Noura's camera for three days with pickup, unless something else is asked for. */
export const requestFor = (asked: Partial<RentalOrderRequest> = {}) =>
  ({
    productId: camera,
    quantity: 1,
    borrowerPickupFlag: true,
    deliveryMethod: '',
    flexibleFlag: true,
    rentForDaysFlag: true,
    fromDate: firstDay(),
    toDate: addDays(firstDay(), 2),
    rentalHours: [],
    rentalHoursCount: 0,
    orderId: '',
    ...asked,
  }) as RentalOrderRequest;

export async function draft(asked?: Partial<RentalOrderRequest>): Promise<string> {
  return dataOf(await callBackend('requestOrder', { body: requestFor(asked) }))?.orderId ?? '';
}

/** With the member's primary card. */
export async function pay(orderId: string) {
  const cards = dataOf(await callBackend('getPaymentCardsList'))?.cardsList;
  const cardId = cards?.find((card) => card?.isPrimary)?.id ?? null;
  return callBackend('saveOrderPayment', { body: { orderId, paymentId: 'payment-online', cardId } });
}

/** The order as the app shows it to the member in whose name calls go out. */
export async function orderOf(orderId: string): Promise<RentalOrder> {
  const order = dataOf(await callBackend('getOrderDetails', { body: { OrderId: orderId } }));
  if (!order) throw new Error(`There is no order "${orderId}".`);
  return withoutGaps(order);
}

/** A request of Faisal's that waits for Noura's answer. */
export async function askNoura(
  backend: BackendForTests,
  asked?: Partial<RentalOrderRequest>,
): Promise<string> {
  backend.callAs('faisal');
  const orderId = await draft(asked);
  await pay(orderId);
  return orderId;
}

/** The lender's, to a request or to the wish to extend it. */
export const answer = (orderId: string, accept: boolean, extend = false) =>
  callBackend('acceptRejectOrder', {
    body: { orderId, accept, extend, rejectionReason: accept ? '' : 'reject-dates' },
  });

export const cancel = (orderId: string) =>
  callBackend('updateStatus', {
    body: { orderId, orderStatus: 'status-cancelled', reason: null, Extension: false, cancel: true },
  });
