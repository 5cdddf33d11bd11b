import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { Address } from '#backend/models/member.ts';
import type { RentalOrderRequest } from '#backend/models/order.ts';
import type { Part } from '#backend/models/record.ts';
import { applyLanguageCode } from '#core/language.ts';

import { propertyId } from '../market/categories.ts';
import { orders, paymentCards, products, type Product } from '../tables.ts';
import { backendForTests, dataOf } from '../testing.ts';
import { addDays, today, weekDayOf } from './period.ts';
import type { OrderStatus } from './status.ts';
import { askNoura, camera, draft, firstDay, orderOf, pay, requestFor } from './testing.ts';

const backend = backendForTests();

beforeAll(() => backend.store.remove(orders, '1'));
beforeEach(() => backend.callAs('faisal'));
afterEach(() => backend.store.remove(orders, '1'));

const first = firstDay();
/** The camera is offered by the hour on some days of the week only. */
const hourlyDay = () => {
  const offered = backend.store.find(products, camera)?.weekHours.map(({ dayNumber }) => dayNumber) ?? [];
  return [1, 2, 3, 4, 5, 6, 7]
    .map((count) => addDays(today(), count))
    .find((date) => offered.includes(weekDayOf(date))) as string;
};

const hourly = (...hours: number[]) => ({
  rentForDaysFlag: false,
  fromDate: '',
  toDate: '',
  day: hourlyDay(),
  rentalHours: hours.map((hour) => ({ fromHour: `${hour}:00`, toHour: `${hour + 1}:00` })),
});

const rentals = async (rentingFlag: boolean) =>
  dataOf(await callBackend('getRentals', { body: { rentingFlag } }))?.rentals;

const address = { cityName: 'Riyadh', latitude: '24.70', longitude: '46.68' };

const bringing = (deliveryMethod: string, place: Part<Address> = {}): Partial<RentalOrderRequest> => ({
  borrowerPickupFlag: false,
  deliveryMethod,
  deliveryAddress: Address.of({ ...address, ...place }),
});

test('a request reaches the lender once it is paid for, and is one order however often it is sent', async () => {
  const orderId = await draft();
  expect(await draft({ toDate: addDays(first, 4) })).toBe(orderId);
  backend.callAs('noura');
  expect(await rentals(false)).toEqual([]);

  backend.callAs('faisal');
  expect((await pay(orderId)).kind).toBe('done');
  expect((await pay(orderId)).kind).toBe('done');
  expect(await rentals(true)).toMatchObject([{ id: orderId, totalFees: 750 }]);
  backend.callAs('noura');
  expect(await rentals(false)).toMatchObject([{ id: orderId, requestCount: 1, from: first }]);
  expect(await orderOf(orderId)).toMatchObject({
    isLender: true,
    memberName: 'Faisal H',
    rentalDaysCount: 5,
    rentalFees: 750,
    serviceFees: 75,
    total: 675,
  });
  backend.callAs('lama');
  expect(await callBackend('getOrderDetails', { body: { OrderId: orderId } })).toMatchObject({ status: 404 });
});

test('no two orders have one number, although a draft went with its renter', async () => {
  const numberFor = async (name: string) => {
    backend.callAs(name);
    return (await orderOf(await draft())).referenceNumber;
  };
  await numberFor('layan');
  const given = await numberFor('faisal');
  backend.store.remove(orders, `renterId = 'member-layan'`);
  expect(await numberFor('lama')).not.toBe(given);
});

test('the amounts of an order add up, also with a promo code', async () => {
  backend.store.update(products, camera, { freeDelivery: false });
  const orderId = await draft({
    borrowerPickupFlag: false,
    deliveryMethod: 'delivery-zumbal',
    deliveryAddress: address,
  });
  expect(await orderOf(orderId)).toMatchObject({ rentalFees: 450, deliveryFees: 45, total: 495 });
  const promo = await callBackend('submitPromoCode', { body: { orderId, code: 'welcome10' } });
  expect(dataOf(promo)).toMatchObject({ rentalFee: 405, zumbalDeliveryFee: 45, total: 450 });
  expect(await orderOf(orderId)).toMatchObject({
    rentalFees: 405,
    deliveryFees: 45,
    total: 450,
    discountedAmount: 45,
    totalWithoutCoupon: 495,
    promoCode: 'WELCOME10',
    securityDepositAmount: 500,
  });
  const unknown = await callBackend('submitPromoCode', { body: { orderId, code: 'nothing' } });
  expect(unknown).toMatchObject({ kind: 'refused', status: 404 });
});

test.each<[string, Partial<Product>, RegExp]>([
  ['another price', { pricePerDay: 200 }, /now 600 SAR.* 450 SAR/],
  ['another deposit', { securityDeposit: 900 }, /now 900 SAR.* 500 SAR/],
  ['a longer minimum', { minimumDays: 4 }, /rented for 4 to/],
  ['no pickup any more', { borrowerPickup: false }, /delivered/],
  [
    'none of these days of the week any more',
    { weekHours: [{ dayNumber: weekDayOf(today()), hours: [] }] },
    /these days/,
  ],
])(
  'a request doesn’t reach the lender on terms that they have withdrawn: %s',
  async (_case, changes, words) => {
    const before = backend.store.find(products, camera);
    const orderId = await draft();
    backend.store.update(products, camera, changes);
    const refusal = { kind: 'refused', status: 409, message: expect.stringMatching(words) as string };
    expect(await pay(orderId)).toMatchObject(refusal);
    expect(backend.store.find(orders, orderId)?.status).toBe('draft');

    // Asked once more, a new price counts as seen; what isn't offered stays so.
    const isPrice = 'pricePerDay' in changes || 'securityDeposit' in changes;
    expect((await pay(orderId)).kind).toBe(isPrice ? 'done' : 'refused');
    if (before) backend.store.update(products, camera, before);
  },
);

test.each<[OrderStatus, number]>([
  // The lender was asked at the old price.
  ['pendingapproval', 450],
  // They will be asked anew.
  ['expired', 600],
])('a change of anything but days and quantity hides no new price: %s', async (status, total) => {
  const { pricePerDay = null } = backend.store.find(products, camera) ?? {};
  const orderId = await askNoura(backend);
  backend.store.update(orders, orderId, { status });
  backend.store.update(products, camera, { pricePerDay: 200 });
  dataOf(await callBackend('editOrderDetails', { body: requestFor({ orderId, flexibleFlag: false }) }));
  expect(await orderOf(orderId)).toMatchObject({ total });
  backend.store.update(products, camera, { pricePerDay });
});

describe('a request that makes no sense is refused', () => {
  test.each<[string, () => Partial<RentalOrderRequest>]>([
    ['for yesterday', () => ({ fromDate: addDays(today(), -1) })],
    ['for a year that no calendar shows', () => ({ fromDate: '2099-01-01', toDate: '2099-01-02' })],
    ['that ends before it begins', () => ({ toDate: addDays(first, -1) })],
    ['for a day that doesn’t exist', () => ({ fromDate: '2027-02-30' })],
    ['longer than the item is rented', () => ({ toDate: addDays(first, 14) })],
    ['for more than there are', () => ({ quantity: 2 })],
    ['for none', () => ({ quantity: 0 })],
    ['with gaps between its hours', () => hourly(17, 19)],
    ['without hours', () => hourly()],
    [
      'over a weekend for an item of the weekdays',
      () => ({ productId: 'vr-headset', toDate: addDays(first, 6) }),
    ],
    ['for hours that aren’t offered', () => hourly(2, 3, 4)],
    ['with an unknown delivery', () => ({ borrowerPickupFlag: false, deliveryMethod: 'by-camel' })],
    ['with delivery to nowhere', () => ({ borrowerPickupFlag: false, deliveryMethod: 'delivery-zumbal' })],
    ['with delivery to another country', () => bringing('delivery-zumbal', { longitude: '56.3' })],
    ['for an item that is gone', () => ({ productId: 'flying-carpet' })],
    ['by the hour for an item by the day', () => ({ ...hourly(17, 18, 19), productId: 'family-tent-for-6' })],
  ])('%s', async (_case, asked) => {
    applyLanguageCode('ar');
    const answer = await callBackend('requestOrder', { body: requestFor(asked()) });
    expect(answer.kind).toBe('refused');
    expect(answer.kind === 'done' || answer.message).toMatch(/^[^a-z]*$/);
  });

  test('when the renter would like to come at a time of today that has passed', async () => {
    const comeAt = (toHour: string) => {
      const times = { flexibleFlag: false, preferredRecieveProductTime: [{ fromHour: '00:00', toHour }] };
      const asked = { productId: 'family-tent-for-6', fromDate: today(), toDate: today(), ...times };
      return callBackend('requestOrder', { body: requestFor(asked) });
    };
    expect((await comeAt('24:00')).kind).toBe('done');
    expect(await comeAt('00:00')).toMatchObject({ status: 409 });
  });

  test.each([30, 1e9])(
    'at once, although it is for thousands of years, of %d days that the lender allows',
    { timeout: 1500 },
    async (maximumDays) => {
      backend.store.update(products, camera, { maximumDays });
      const answer = await callBackend('requestOrder', { body: requestFor({ toDate: '9999-12-31' }) });
      backend.store.update(products, camera, { maximumDays: 30 });
      expect(answer.kind).toBe('refused');
    },
  );

  test('when the item is one’s own', async () => {
    backend.callAs('noura');
    expect((await callBackend('requestOrder', { body: requestFor() })).kind).toBe('refused');
  });
});

test('a property is rented although nobody brings or fetches it', async () => {
  const [chalet] = backend.store.select(
    products,
    `where categoryIds like ? and status = 'available'`,
    `%${propertyId}%`,
  );
  const productId = chalet?.id ?? '';
  const always = { minimumDays: 1, pricePerHour: null };
  backend.store.update(products, productId, { borrowerPickup: false, deliveryMethodIds: [], ...always });
  const body = requestFor({ productId, borrowerPickupFlag: false, deliveryMethod: '' });
  expect(await callBackend('requestOrder', { body })).toMatchObject({ kind: 'done' });
});

test('an order knows the most days that the schedule of its item allows', async () => {
  const monday = [0, 1, 2, 3, 4, 5, 6]
    .map((count) => addDays(first, count))
    .find((day) => weekDayOf(day) === 1);
  const orderId = await draft({ productId: 'vr-headset', fromDate: monday, toDate: null });
  expect(await orderOf(orderId)).toMatchObject({ productMaxRentalDays: 5 });
});

test('accepted days and hours are taken for others', async () => {
  const promise = async (asked: Partial<RentalOrderRequest>) => {
    const id = await draft(asked);
    await pay(id);
    backend.store.update(orders, id, { status: 'scheduledforrent' });
  };
  await promise({ fromDate: addDays(first, 10), toDate: addDays(first, 11) });
  await promise(hourly(17, 18, 19));

  backend.callAs('lama');
  const blocked = await callBackend('getProductBlockedDays', {
    query: { productId: camera, requestedQuantity: 1 },
  });
  expect(dataOf(blocked)?.blockedDates).toEqual([addDays(first, 10), addDays(first, 11)]);
  const item = dataOf(await callBackend('getProduct', { body: { Id: camera } }))?.details;
  expect(item?.nonAvailableDateHours).toEqual([{ date: hourlyDay(), hours: [17, 18, 19] }]);

  const answers = async (asked: Partial<RentalOrderRequest>) =>
    (await callBackend('requestOrder', { body: requestFor(asked) })).kind;
  expect(await answers({ fromDate: addDays(first, 9), toDate: addDays(first, 10) })).toBe('refused');
  expect(await answers({ fromDate: hourlyDay(), toDate: hourlyDay() })).toBe('refused');
  expect(await answers(hourly(18, 19, 20))).toBe('refused');
  expect(await answers(hourly(20, 21))).toBe('done');

  // Whoever wants more of it finds less time.
  backend.store.update(products, camera, { quantity: 2 });
  const takenFor = async (requestedQuantity: number) => {
    const query = { productId: camera, requestedQuantity };
    const { blockedDates, nonAvailableDateHours } =
      dataOf(await callBackend('getProductBlockedDays', { query })) ?? {};
    return { days: blockedDates?.length, hours: nonAvailableDateHours?.[0]?.hours };
  };
  expect(await takenFor(1)).toEqual({ days: 0, hours: undefined });
  expect(await takenFor(2)).toEqual({ days: 2, hours: [17, 18, 19] });
  backend.store.update(products, camera, { quantity: 1 });
});

describe('a payment', () => {
  test.each<[string, Partial<RentalOrderRequest>, number, object, string]>([
    ['online without a card', {}, 0, { paymentId: 'payment-online', cardId: null }, 'refused'],
    ['with somebody else’s card', {}, 0, { paymentId: 'payment-online', cardId: 'card-of-noura' }, 'refused'],
    ['with a card of 2020', {}, 0, { paymentId: 'payment-online', cardId: 'old-card' }, 'refused'],
    ['in cash, fetched', {}, 0, { paymentId: 'payment-cash' }, 'refused'],
    ['in cash to Zumbal’s driver', bringing('delivery-zumbal'), 0, { paymentId: 'payment-cash' }, 'done'],
    ['in cash with a deposit', bringing('delivery-zumbal'), 500, { paymentId: 'payment-cash' }, 'refused'],
    ['in cash to the lender', bringing('delivery-lender'), 0, { paymentId: 'payment-cash' }, 'refused'],
    ['of an unknown kind', {}, 0, { paymentId: 'payment-shells' }, 'refused'],
  ])('%s is %s', async (_case, asked, securityDeposit, payment, expected) => {
    backend.store.update(products, camera, { securityDeposit });
    backend.store.remove(paymentCards, `id = 'old-card'`);
    backend.store.insert(paymentCards, { id: 'old-card', memberId: 'member-faisal', expiryDate: '12/20' });
    const orderId = await draft(asked);
    const body = { orderId, paymentId: null, cardId: null, ...payment };
    expect((await callBackend('saveOrderPayment', { body })).kind).toBe(expected);
  });

  test('with a card ends with its last month, by the clocks of the market', async () => {
    // Faisal's card is the market's own, which always has until the next year.
    const expired = `${new Date().getFullYear() + 1}-08-31T21:30:00Z`;
    vi.useFakeTimers({ toFake: ['Date'], now: Date.parse(expired) });
    backend.callAs('faisal');
    const paid = await pay(await draft());
    vi.useRealTimers();
    expect(paid).toMatchObject({ message: expect.stringContaining('expired') as string });
  });

  test('in cash ends when the renter fetches the item after all', async () => {
    backend.store.update(products, camera, { securityDeposit: 0 });
    const orderId = await draft(bringing('delivery-zumbal'));
    const cash = { orderId, paymentId: 'payment-cash', cardId: null };
    dataOf(await callBackend('saveOrderPayment', { body: cash }));
    const change = (payment: object) =>
      callBackend('editOrderDetails', { body: requestFor({ orderId, ...payment }) });
    expect((await change({})).kind).toBe('refused');
    expect((await change({ paymentId: 'payment-online', cardId: 'card-6035' })).kind).toBe('done');
    expect(await orderOf(orderId)).toMatchObject({ isPaymentOnline: true, cardId: 'card-6035' });
  });

  test('is there again when it is repeated, and isn’t replaced by another', async () => {
    const orderId = await draft();
    dataOf(await pay(orderId));
    expect((await pay(orderId)).kind).toBe('done');
    const other = { orderId, paymentId: 'payment-online', cardId: 'card-8210' };
    expect((await callBackend('saveOrderPayment', { body: other })).kind).toBe('refused');
    expect((await callBackend('removeCard', { body: { id: 'card-6035' } })).kind).toBe('refused');
    backend.store.update(orders, orderId, { status: 'completed' });
    expect((await callBackend('removeCard', { body: { id: 'card-6035' } })).kind).toBe('done');
  });
});
