/*
 * Turns short samples into full orders, with periods, fees, cards and whatever else their status
 * calls for. Days are counted from today, so the market looks current whenever it is opened.
 * `addOrder` reads the product, the renter's address and the card from the store, which is why
 * members, items and the demo cards have to be there first. Messages and notifications build on
 * the result: they find the orders by id or by the date of their last change.
 */
import { Address } from '#backend/models/member.ts';

import { offeredHours } from '../orders/availability.ts';
import { extensionOf } from '../orders/extensions.ts';
import { computeFees } from '../orders/fees.ts';
import { addDays, today } from '../orders/period.ts';
import type { OrderStatus } from '../orders/status.ts';
import type { Store } from '../store.ts';
import { addresses, disputes, orders, paymentCards, products, type Order } from '../tables.ts';
import { chanceOf } from './chance.ts';
import { daysAgo } from './days.ts';

interface Sample {
  readonly item: string;
  readonly status: OrderStatus;
  /** The first day, counted from today. */
  readonly from: number;
  /** One, unless it is a rental by the hour on the first day on which the item is offered so. */
  readonly days?: number;
  /**
   * Outranks `days`: with hours, the rental starts and ends on the same date.
   */
  readonly hours?: readonly [from: number, to: number];
  /** Days since it reached its status. */
  readonly since: number;
  /** Faisal, the renter of the demo, unless somebody else asked. */
  readonly renter?: string;
  readonly delivery?: 'zumbal' | 'lender';
  readonly isPaidInCash?: boolean;
  /**
   * Laid over the finished order, so it wins over every value derived in `addOrder`.
   */
  readonly more?: Partial<Order>;
}

/**
 * Hours in which a renter can receive or return an item, as texts, unlike the plain numbers in
 * `hours`.
 */
const morning = { fromHour: '09:00', toHour: '12:00' };
const noon = { fromHour: '12:00', toHour: '15:00' };
const evening = { fromHour: '18:00', toHour: '23:00' };

/** Noura lends and Faisal rents in every status, so that both find each page filled. She has rented before, too. */
const samples: readonly Sample[] = [
  {
    item: 'zoom-lens-70-200-mm',
    status: 'pendingapproval',
    from: 6,
    days: 3,
    since: 0.1,
    delivery: 'lender',
    more: { hasFlexibleTimes: false, receiveTimes: [morning, noon], returnTimes: [evening] },
  },
  { item: 'zoom-lens-70-200-mm', status: 'pendingapproval', from: 7, days: 5, since: 0.2, renter: 'lama' },
  {
    item: 'camera-drone-with-three-batteries',
    status: 'scheduledforrent',
    from: 3,
    hours: [17, 20],
    since: 0.5,
  },
  {
    item: 'pair-of-studio-lights',
    status: 'onrent',
    from: -2,
    days: 7,
    since: 2,
    delivery: 'zumbal',
    more: { quantity: 2 },
  },
  { item: 'tablet-with-a-pen', status: 'extendrequest', from: -3, days: 5, since: 0.3 },
  { item: 'studio-microphone-for-podcasts', status: 'pendingreturn', from: -3, days: 3, since: 0.4 },
  { item: 'coffee-machine', status: 'ondispute', from: -6, days: 3, since: 2 },
  { item: 'mirrorless-camera-with-two-lenses', status: 'completed', from: -12, days: 4, since: 8 },
  { item: 'camcorder-for-long-events', status: 'cancelled', from: 9, days: 2, since: 1 },
  {
    item: 'cinema-camera-set',
    status: 'cancelledbyzumbal',
    from: 12,
    days: 3,
    since: 1.5,
    delivery: 'zumbal',
  },
  { item: 'camera-drone-with-three-batteries', status: 'rejected', from: 10, days: 2, since: 3 },
  { item: 'camcorder-for-long-events', status: 'expired', from: 5, days: 2, since: 0.8 },
  { item: 'coffee-machine', status: 'void', from: -20, days: 1, since: 12 },

  { item: 'star-telescope', status: 'pendingapproval', from: 8, days: 2, since: 0.4 },
  {
    item: 'home-projector',
    status: 'scheduledforrent',
    from: 4,
    days: 1,
    since: 1,
    delivery: 'zumbal',
    isPaidInCash: true,
  },
  { item: 'igloo-tent-for-3', status: 'onrent', from: -1, days: 4, since: 1 },
  ...['family-tent-for-6', 'kabsa-pot-for-20', 'game-console-with-two-controllers', 'charcoal-grill'].map(
    (item, index): Sample => ({
      item,
      status: 'completed',
      from: -30 - index * 17,
      days: 2 + index,
      since: 26 + index * 17,
    }),
  ),
  ...['dinner-set-for-24', 'oud-from-damascus', 'star-telescope'].map((item, index): Sample => ({
    item,
    status: 'completed',
    from: -50 - index * 40,
    days: 2 + index,
    since: 45 + index * 40,
    renter: 'noura',
  })),

  // Others have most of several: whoever wants two of them finds these days taken.
  ...Object.entries({ 'pair-of-studio-lights': 2, 'family-tent-for-6': 3 }).map(
    ([item, quantity]): Sample => ({
      item,
      status: 'scheduledforrent',
      from: 20,
      days: 2,
      since: 9,
      renter: 'lama',
      more: { quantity },
    }),
  ),
];

export function addOrders(store: Store): void {
  for (const sample of samples) addOrder(store, sample);
}

/**
 * A caller that already has the product can hand it over and save the lookup. The id is made of
 * status, item and renter, so a second sample with the same three would get the same id.
 */
export function addOrder(store: Store, sample: Sample, product = store.find(products, sample.item)): void {
  const { item, status, since, renter = 'faisal', delivery, isPaidInCash, more } = sample;
  // A market for measuring may have fewer items.
  if (!product) return;
  const renterId = `member-${renter}`;
  // Counted before the insert: in an empty table the first order gets the reference number 20000
  // and the next 20001. Skipped samples leave no gap.
  const index = store.count(orders);
  const home = store.first(addresses, 'memberId = ?', renterId);
  // Gathered before the order because the fees are computed from it. The quantity is therefore
  // taken from `more` already here; if it were merely laid over the order at the end, two lamps
  // would be charged as one.
  const asked = {
    ...periodOf(sample, (date) => offeredHours(product, date).length > 0),
    quantity: more?.quantity ?? 1,
    deliveryMethodId: delivery ? `delivery-${delivery}` : null,
    deliveryAddress: delivery && home ? Address.read(home) : null,
  };
  // Created a day before it reached its status: with `since` 2 it was asked for 3 days ago. `more`
  // stays last, so that its `hasFlexibleTimes: false` can replace the true above it. An order paid
  // in cash doesn't call `cardOf` and so creates no card.
  const order = store.insert(orders, {
    id: `order-${status}-${item}-${renter}`,
    referenceNumber: String(20_000 + index),
    productId: item,
    renterId,
    lenderId: product.memberId,
    status,
    ...asked,
    hasFlexibleTimes: true,
    fees: computeFees(product, asked, 0, ''),
    paymentId: isPaidInCash ? 'payment-cash' : 'payment-online',
    cardId: isPaidInCash ? null : cardOf(store, renterId),
    createdDate: daysAgo(since + 1),
    changedDate: daysAgo(since),
    ...more,
  });
  // These come after the insert, since the one updates the stored order and the other refers to it
  // by id.
  if (status === 'extendrequest') askForTwoMoreDays(store, order);
  if (status === 'ondispute') complain(store, order);
}

/** Nobody rents online without one. */
function cardOf(store: Store, memberId: string): string {
  // Finds Faisal's card as long as `addMoneyMatters` has run before. For others the first online
  // order stores a primary card, which later orders then find here.
  const known = store.first(paymentCards, 'memberId = ? and isPrimary = 1', memberId);
  if (known) return known.id;
  // Starting at 1000 keeps four digits, as a number would drop leading zeros.
  const last4 = chanceOf(`card of ${memberId}`).whole(1000, 9999);
  return store.insert(paymentCards, {
    id: `card-${last4}`,
    memberId,
    cardTypeId: 'type-card',
    scheme: 'Mada',
    last4,
    expiryDate: `05/${new Date().getFullYear() + 2}`,
    isPrimary: true,
    fingerprint: String(last4),
    createdDate: daysAgo(400),
  }).id;
}

/**
 * The last day belongs to the rental, hence the minus one: from 6 with 3 days covers days 6, 7 and
 * 8. Without `days` it begins and ends on one date.
 */
function periodOf({ from, days, hours }: Sample, isOffered: (date: string) => boolean) {
  const first = addDays(today(), from);
  if (!hours)
    return { fromDate: first, toDate: addDays(first, (days ?? 1) - 1), fromHour: null, toHour: null };
  // Seven days in a row contain each weekday once. The drone, from 3, is tried on days 3 to 9.
  const week = Array.from({ length: 7 }, (_, index) => addDays(first, index));
  // If no day of the week is offered, the first is taken all the same, so the sample still becomes
  // an order.
  const date = week.find(isOffered) ?? first;
  return { fromDate: date, toDate: date, fromHour: hours[0], toHour: hours[1] };
}

/**
 * The extra days follow the last one directly. The tablet's rental, from -3 with 5 days, ends
 * tomorrow, so days 2 and 3 are asked for. The order keeps its own `toDate`; the wish is stored
 * beside it.
 */
function askForTwoMoreDays(store: Store, order: Order): void {
  const [fromDate, toDate] = [addDays(order.toDate, 1), addDays(order.toDate, 2)];
  const added = { fromDate, toDate, fromHour: null, toHour: null };
  store.update(orders, order.id, { askedExtension: extensionOf(order, added) });
}

/**
 * Dated like the order's change of status, so that both tell of the same moment. The item's first
 * two photos serve as evidence; without the product the list is empty.
 */
function complain(store: Store, { id, productId, changedDate }: Order): void {
  store.insert(disputes, {
    id: `dispute-${id}`,
    orderId: id,
    reasonId: 'dispute-damaged',
    reason: 'Item is damaged',
    photos: store.find(products, productId)?.photos.slice(0, 2) ?? [],
    createdDate: changedDate,
  });
}
