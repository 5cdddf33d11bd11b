/*
 * Follows one order through the places where its price is told and checks that they agree:
 * summary, code, payment, change, list, chat, both breakdowns, extension and earnings. The
 * expected amounts come from costOf(), which reckons them from the item's prices apart from the
 * backend. The steps within a test build on one another, both through the stored order and through
 * the member who is calling at the time. A second test checks that an order already sent keeps its
 * terms when rates rise.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { Address } from '#backend/models/member.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';
import { readPlainDate } from '#core/plain_date.ts';
import { configurationController } from '#home/configuration_controller.ts';

import { earningsOf } from '../../../local_backend/orders/earnings.ts';
import { addDays } from '../../../local_backend/orders/period.ts';
import {
  answer,
  askNoura,
  camera,
  firstDay,
  orderOf,
  pay,
  offerThreeCameras,
  setMarkupRate,
  cameraPrices,
} from '../../../local_backend/orders/testing.ts';
import { noFees, orders } from '../../../local_backend/tables.ts';
import { backendForTests, dataOf } from '../../../local_backend/testing.ts';
import { extensionPrice } from '../extension/extension_price.ts';
import { askedExtensionOf } from '../extension/extensions.ts';
import { orderController } from '../order_controller.ts';
import { daysPeriod, hoursPeriod, lengthOf, type RentalPeriod } from '../period/rental_period.ts';
import { computeRentalPrice } from '../period/rental_price.ts';
import { orderAfter, rentalDraft } from '../request/rental_draft.ts';
import { newRentalRequest, pickup, type RentalRequest, requestOfOrder } from '../request/rental_request.ts';
import { breakdownOfOrder, type FeeBreakdown, lendersPricesOf } from './fee_breakdown.ts';
import { feesOf } from './order_fees.ts';

/**
 * One store for all cases, which is why each of them removes the order '1' before it begins.
 */
const backend = backendForTests();

/**
 * The lender's own prices, without any markup.
 */
const { pricePerHour, pricePerDay, pricePerWeek, pricePerMonth } = cameraPrices;

beforeAll(async () => {
  await configurationController.add({ type: 'ConfigurationRequested' });
  offerThreeCameras(backend);
});
// The rates are state outside the single test, in the backend and in the app, and are set back
// here.
afterAll(() => {
  setMarkupRate('0');
  setMarkupRate('0', 'ZumbalDeliveryMarkupRate');
  appValues.configuredMarkupRate = null;
});

const dateOf = (text: string) => readPlainDate(text) ?? { year: 1, month: 1, day: 1 };
/**
 * Counted from 0, so a rental of ten days runs from day(0) to day(9).
 */
const day = (index: number) => dateOf(addDays(firstDay(), index));
/**
 * Two hours are those from 9 and 10. The list has five, so a larger count wouldn't make the period
 * longer.
 */
const periods = {
  days: (count: number) => daysPeriod(day(0), day(count - 1)),
  hours: (count: number) => hoursPeriod(day(0), [9, 10, 11, 12, 13].slice(0, count)),
};
/**
 * Follows on without a gap from the changed rental: days 10 to 14 after days 0 to 9, or the hour
 * from 12 after those from 9, 10 and 11.
 */
const added = { days: () => daysPeriod(day(10), day(14)), hours: () => hoursPeriod(day(0), [12]) };

const brought: Partial<RentalRequest> = {
  deliveryMethod: 'delivery-zumbal',
  deliveryAddress: Address.of({ cityName: 'Riyadh', street: 'Sari St' }),
};

/**
 * Crosses three markups, two quantities, two units, with and without a code, and two ways of
 * delivery: 48 cases.
 */
const cases = ['0', '7.5', '15'].flatMap((markup) =>
  [1, 3].flatMap((quantity) =>
    (['days', 'hours'] as const).flatMap((unit) =>
      ['', 'WELCOME10'].flatMap((code) =>
        [pickup, brought].map((delivery) => ({
          ...{ unit, quantity, markup, code, delivery },
          way: delivery === pickup ? 'picked up' : 'brought',
        })),
      ),
    ),
  ),
);

/** In riyals, as a row of the breakdown tells it. */
const rowOf = ({ rows }: FeeBreakdown, name: string) =>
  Number(rows.find(({ label }) => label.startsWith(name))?.value.replace(/[,SAR ]/g, '') ?? 0);

/** What a member gets who checks the prices in the head. */
const priced = ({ prices }: FeeBreakdown) => prices.reduce((sum, { price, times }) => sum + price * times, 0);

const payment = { paymentId: 'payment-online', cardId: 'card-6035' };

/**
 * The member stays the caller afterwards, and later steps rely on that.
 */
async function orderFrom(member: string, orderId: string): Promise<RentalOrder> {
  backend.callAs(member);
  return orderOf(orderId);
}

test.each(cases)(
  'an order costs the same wherever it stands: by $unit, $quantity $way, markup $markup, code "$code"',
  async ({ unit, quantity, markup, code, delivery }) => {
    // The backend and the app each have their own copy of the rate, and both must be told.
    setMarkupRate(markup);
    appValues.configuredMarkupRate = markup;
    backend.store.remove(orders, '1');
    backend.callAs('faisal');

    const found = await orderController.add({ type: 'OrderProductRequested', productId: camera });
    if (found.type !== 'OrderLoaded') throw new Error(found.type);
    const { item } = found;
    const products = dataOf(
      await callBackend('getProducts', { body: { lenderId: 'member-noura', pageNumber: 0 } }),
    );
    const card = products?.products?.find((each) => each?.productId === camera);
    expect(card?.rentalPerDay).toBe(item.pricePerDay);

    // Charged once for the order, however many items it has.
    const fee = delivery === pickup ? 0 : 45;
    const costOf = (period: RentalPeriod) => {
      const calendar = computeRentalPrice(item, lengthOf(period)) * quantity;
      // The saving is a tenth of the rental alone, in whole riyals. Of 275 it is 28, so the total
      // is 247, and 292 with delivery.
      const saving = code ? Math.round(calendar / 10) : 0;
      return { calendar, saving, total: calendar - saving + fee };
    };

    // The summary.
    const shorter = periods[unit](2);
    const request = { ...newRentalRequest(item), ...delivery, quantity, period: shorter };
    const saved = await orderController.add({ type: 'ReservationRequested', request });
    if (saved.type !== 'ReservationCreated') throw new Error(JSON.stringify(saved));
    const { orderId } = saved;
    let order = await orderOf(orderId);
    // The code isn't redeemed yet, so the saving must not show here.
    expect(order.total).toBe(costOf(shorter).calendar + fee);
    if (code) {
      const redeemed = await orderController.add({ type: 'PromoCodeSubmitted', order, code });
      if (redeemed.type !== 'PromoCodeApplied') throw new Error(JSON.stringify(redeemed));
      order = redeemed.order;
    }
    const { saving: savingSoFar, total: totalSoFar } = costOf(shorter);
    expect([order.total, order.discountedAmount]).toEqual([totalSoFar, savingSoFar]);
    expect(feesOf(order)).toMatchObject({ rentalFee: totalSoFar - fee, deliveryFee: fee });
    dataOf(await pay(orderId));
    const sent = await orderOf(orderId);
    // Paying must change neither the fees nor the breakdown that the renter saw before.
    expect([feesOf(sent), breakdownOfOrder(sent)]).toEqual([feesOf(order), breakdownOfOrder(order)]);

    // The question about a change.
    const period = periods[unit](unit === 'days' ? 10 : 3);
    const { calendar, saving, total } = costOf(period);
    const change = rentalDraft(requestOfOrder(sent, item), 'change of order', sent);
    // The total foretold for the change has to be the one charged later. The draft itself takes
    // the new period only with answer().
    expect(orderAfter(change, { period })?.total).toBe(total);
    change.answer({ period });
    const edited = { type: 'OrderEditSubmitted', request: change.request, ...payment } as const;
    expect(await orderController.add(edited)).toEqual({ type: 'OrderEdited' });

    // The renter's order.
    const rented = await orderOf(orderId);
    expect([rented.total, rented.discountedAmount]).toEqual([total, saving]);
    const listed = dataOf(await callBackend('getRentals', { body: { rentingFlag: true } }))?.rentals;
    expect(listed).toMatchObject([{ totalFees: total }]);
    const chat = dataOf(await callBackend('getMessages', { body: { OrderId: orderId } }));
    expect([chat?.orderSummary?.rentalPerDay, rented.markedUpPerDay]).toEqual([
      item.pricePerDay,
      item.pricePerDay,
    ]);
    const breakdown = breakdownOfOrder(rented);
    // The prices in the head are for one item and before the saving. A row that isn't there counts
    // as 0, so this also holds when there is no rounding at all.
    expect([priced(breakdown) * quantity, rowOf(breakdown, 'Rounding')]).toEqual([calendar, 0]);
    // Written as 0 - saving because -saving would be -0 without a code, which toEqual tells apart
    // from 0.
    expect([rowOf(breakdown, 'Coupon Code'), breakdown.total]).toEqual([0 - saving, total]);

    // The lender's.
    const lent = await orderFrom('noura', orderId);
    const lenders = breakdownOfOrder(lent);
    // The lender sees the prices they set, whatever the markup. Rentals by the hour have a single
    // unit.
    expect(lenders.prices.map(({ price }) => price)).toEqual(
      unit === 'days' ? [pricePerDay, pricePerWeek, pricePerMonth] : [pricePerHour],
    );
    expect(lendersPricesOf(lent).day).toBe(pricePerDay);
    // None of these concern the lender; rowOf gives 0 for a missing row.
    expect(['Rounding', 'Delivery', 'Coupon'].map((name) => rowOf(lenders, name))).toEqual([0, 0, 0]);
    expect(priced(lenders) * quantity + rowOf(lenders, 'Service Fees')).toBe(lent.total);

    // More time.
    dataOf(await answer(orderId, true));
    // The answer above is given by Noura, who has been calling since her order was read. From here
    // on Faisal calls, as the extension is his to ask for.
    const agreed = await orderFrom('faisal', orderId);
    // Takes the whole new length, 10 + 5 days or 3 + 1 hours, while the request below names only
    // the added part.
    const price = extensionPrice(agreed, unit === 'days' ? { days: 15 } : { hours: 4 });
    expect(price).toBeGreaterThan(0);
    const longer = { ...requestOfOrder(agreed, item), period: added[unit]() };
    const extended = { type: 'DateExtensionSubmitted', request: longer, ...payment } as const;
    expect(await orderController.add(extended)).toEqual({ type: 'DatesExtended' });
    const waiting = await orderOf(orderId);
    // Until the lender agrees, the price stands with the extension and the total of the order
    // stays as it was.
    expect([askedExtensionOf(waiting)?.total, waiting.total]).toEqual([price, total]);
    backend.callAs('noura');
    dataOf(await answer(orderId, true, true));
    const kept = breakdownOfOrder(await orderFrom('faisal', orderId));
    expect([kept.total, rowOf(kept, 'Extension'), rowOf(kept, 'Rounding')]).toEqual([
      total + price,
      price,
      0,
    ]);

    // Set directly in the store, since earnings are compared for a completed order.
    backend.store.update(orders, orderId, { status: 'completed' });
    const earned = await orderFrom('noura', orderId);
    expect(earningsOf(backend.store, 'member-noura')).toMatchObject([{ amount: earned.total }]);
    expect(rowOf(breakdownOfOrder(earned), 'Rounding')).toBe(0);
  },
);

test('what stays of a sent request costs what was agreed, though rates have risen and its code has ended', async () => {
  const { store } = backend;
  store.remove(orders, '1');
  setMarkupRate('0');
  const deliveryAddress = Address.of({ cityName: 'Riyadh', street: 'Sari St' });
  const asked = { borrowerPickupFlag: false, deliveryMethod: 'delivery-zumbal', deliveryAddress };
  const orderId = await askNoura(backend, asked);
  const { fees = noFees } = store.find(orders, orderId) ?? {};
  // The saving is 15 percent of the rental, rounded, and nothing off the delivery. It is written
  // into the stored fees, so the order has it as agreed.
  const discounts = { code: 'SUMMER15', percent: 15, rental: Math.round(fees.rental * 0.15), delivery: 0 };
  store.update(orders, orderId, { fees: { ...fees, discounts } });
  const order = await orderOf(orderId);

  // Raised only after the order was read, so the agreed terms and the present rates differ from
  // here on.
  setMarkupRate('15');
  setMarkupRate('20', 'ZumbalDeliveryMarkupRate');
  Object.assign(appValues, { configuredMarkupRate: '15', zumbalDeliveryMarkupRateSetting: '20' });
  const found = await orderController.add({ type: 'OrderProductRequested', productId: camera });
  if (found.type !== 'OrderLoaded') throw new Error(found.type);
  const draft = rentalDraft(requestOfOrder(order, found.item), 'change of order', order);
  const payment = { paymentId: 'payment-online', cardId: 'card-6035' };
  const totals: (number | undefined)[] = [];
  // The answers add up in one draft: the second change still has the first in it, and the third
  // has both.
  for (const change of [{ flexibleTimes: false }, { quantity: 2 }, pickup]) {
    draft.answer(change);
    const { request } = draft;
    // Taken before the edit is sent, to compare what the renter was told with what the order then
    // costs.
    const asked = orderAfter(draft)?.total;
    await orderController.add({ type: 'OrderEditSubmitted', request, ...payment });
    expect((await orderOf(orderId)).total).toBe(asked);
    totals.push(asked);
  }
  // Giving up flexible times has no price, so after that first change the total must be the agreed
  // one to the riyal.
  expect(totals[0]).toBe(order.total);
});
