/*
 * Checks how the answers of a renter become the order that is sent, what a delivery costs and is
 * called, and which steps a request goes through. Most checks of the body lay a few changes over
 * one new request for a drill and read the resulting JSON through `sent`; others go the opposite
 * way, from an order to a request, or there and back. The steps are checked twice: by the numbers
 * they are counted with, and by walking from question to question on a draft. The tests share the
 * configuration in `appValues`, whose two lists are set again before each one.
 */
import { beforeEach, expect, test } from 'vitest';

import { endpoints } from '#backend/endpoints.ts';
import { DeliveryMethodOption, OrderStatusItem } from '#backend/models/configuration.ts';
import { Address } from '#backend/models/member.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { ProductDetails } from '#backend/models/product.ts';
import { appValues } from '#core/app_values.ts';
import { propertyCategoryId } from '#items/property_category.ts';
import { metresBetween } from '#places/point.ts';

import { daysPeriod, hoursPeriod } from '../period/rental_period.ts';
import {
  deliveryFeeLabel,
  deliveryMethodTitle,
  deliveryOptionsOf,
  deliveryOptionSubtitle,
  platformDeliveryFee,
  lenderDeliveryFeeTo,
  withDelivery,
} from './delivery.ts';
import { buildOrderRequestBody } from './order_request_body.ts';
import { rentalDraft } from './rental_draft.ts';
import { rentalItemOf } from './rental_item.ts';
import { newRentalRequest, pickup, type RentalRequest, requestOfOrder } from './rental_request.ts';
import {
  countRentalRequestSteps,
  numberOfStep,
  type Question,
  questionAfter,
  type RequestStep,
} from './request_steps.ts';

/**
 * One method of the platform and one of the lender, as the fee is worked out differently for each.
 * `map` gives an array of no known length, so the cast tells the compiler that there are exactly
 * two.
 */
const [platform, lender] = [
  { id: 'by-zumbal', type: 'Zumbal', amount: 45, deliveryFee: '45', borrowerTitle: 'Delivery by Zumbal' },
  { id: 'by-lender', type: 'LENDER', amount: 0, deliveryFee: '', borrowerTitle: 'Delivery by the lender' },
].map((option) => DeliveryMethodOption.of(option)) as [DeliveryMethodOption, DeliveryMethodOption];

// Some tests empty these lists to see what happens without a configuration, so each test has to
// start with full ones again.
beforeEach(() => {
  appValues.configuredDeliveryMethods = [platform, lender];
  // The first entry has the wanted word as its title but not as its value. A lookup by title would
  // find `wrong`, so this shows that only the value counts.
  appValues.configuredOrderStatuses = [
    { id: 'wrong', title: 'PendingApproval', value: 'Other' },
    { id: 'status-1', title: 'مسودة', value: 'Draft' },
    { id: 'status-2', title: 'بانتظار الموافقة', value: 'PendingApproval' },
  ].map((status) => OrderStatusItem.of(status));
});

/**
 * The odd values are there to be noticed: the deposit of 99.9 has a fraction, the two delivery
 * fees differ, and the coordinates are text, as they are in an address. Two pieces make the
 * quantity a question of its own.
 */
const drill = rentalItemOf(
  ProductDetails.of({
    details: {
      id: 'drill',
      quantity: 2,
      maxRental: 30,
      securityDepositValue: 99.9,
      deliveryFeesLessThen25: 20,
      deliveryFeesMoreThen25: 35,
    },
    address: { latitude: '24.7', longitude: '46.7' },
  }),
);
/**
 * Has no answers of a renter yet. Tests spread it and lay their own answers over it, so it stays
 * the same for all of them.
 */
const request = newRentalRequest(drill);
/**
 * Lies at the very place of the drill, so by distance alone the lower fee of 20 would be due. A
 * test that finds 35 for it knows that the fee came from somewhere else.
 */
const home = Address.of({ cityName: 'Riyadh', latitude: '24.7', longitude: '46.7' });

/** The JSON that goes out, as the back end reads it. */
function sent(
  changes: Partial<RentalRequest>,
  options?: Partial<Parameters<typeof buildOrderRequestBody>[1]>,
) {
  // The options come after the default status, so a test can name another one.
  const body = buildOrderRequestBody({ ...request, ...changes }, { orderStatus: 'draft', ...options });
  // Goes through text and back because a key whose value is undefined vanishes on the way, while
  // null stays. What is compared is therefore what really leaves the app.
  return JSON.parse(JSON.stringify(endpoints.requestOrder.body.write(body))) as Record<string, unknown>;
}

/**
 * The keys that a request leaves as null. `paymentId` and `cardId` aren't among them, because an
 * extension fills them; the test for days names them itself.
 */
const unfilledKeys = [
  'orderDate productCategories referenceNumber detailsId rentalFees promoCode isPaymentOnline cardDetails',
  'discountedRentalFee discountedDeliveryFee discountPercentage discountedTotal discountedSubTotal memberName',
  'memberId memberRating rating memberImage isVerified canMessage canReport canReview extendDates cancelRequest',
  'acceptRequest rejectRequest confirmReturnItem raiseDispute hasQRCode cancelDispute productName productImage',
  'markedUpPerDay markedUpPerWeek markedUpPerMonth changeDates showAddressFlag showReferenceId lenderPayoutName',
  'discountedAmount orderStatusStr totalWithoutCoupon isCashOnDelivery periodUnit period periodHours',
  'deliveryMethods lenderId borrowerId paymentMode extensionHistoryList qrCode isLender xHours xDays xWeeks',
  'xMonths durationText',
].flatMap((line) => line.split(' '));

// A count of 0 would otherwise leave nothing to ask for, and the step for the quantity is only
// left out at exactly 1.
test('an item of 0 pieces is one', () => {
  expect(rentalItemOf(ProductDetails.of({ details: { quantity: 0 } })).availableQuantity).toBe(1);
});

test('no limit goes back to the back end as it came', () => {
  const item = rentalItemOf(ProductDetails.of({ details: { maxRental: 0 } }));
  expect(sent({ item })).toMatchObject({ productMaxRentalDays: 0 });
});

test('a deposit that is switched off isn’t asked for, whatever value it still has', () => {
  const details = { securityDepositFlag: false, securityDepositValue: 500 };
  expect(sent({ item: rentalItemOf(ProductDetails.of({ details })) })).toMatchObject({
    securityDepositAmount: 0,
  });
});

// Compares the whole body, so a key that is added or lost fails here. The 8th to the 12th are 5
// days, as both ends count. The deposit of 99.9 goes out as 99: the fraction is cut off, not
// rounded. The lender's fee of 20 isn't sent, since the platform brings the item.
test('a request for days has every key of an order, those without a value as null', () => {
  const from = { year: 2026, month: 12, day: 8 };
  const body = sent({
    quantity: 2,
    period: daysPeriod(from, { ...from, day: 12 }),
    deliveryMethod: 'by-zumbal',
    deliveryAddress: home,
    lenderDeliveryFee: 20,
    addToMyAddresses: true,
    flexibleTimes: false,
    preferredReceiveTimes: [{ fromHour: '09:00', toHour: '12:00' }],
  });
  expect(body).toEqual({
    ...Object.fromEntries(unfilledKeys.map((key) => [key, null])),
    orderId: '',
    productId: 'drill',
    quantity: 2,
    borrowerPickupFlag: false,
    deliveryMethod: 'by-zumbal',
    deliveryFees: 0,
    securityDepositAmount: 99,
    paymentMethodId: '',
    productMaxRentalDays: 30,
    addToMyAddress: true,
    deliveryAddress: Address.write(home),
    flexibleFlag: false,
    rentForDaysFlag: true,
    fromDate: '2026-12-08',
    toDate: '2026-12-12',
    day: '',
    rentalHours: [],
    preferredRecieveProductTime: [{ fromHour: '09:00', toHour: '12:00' }],
    preferredReturnProductTime: [],
    orderStatus: 'status-1',
    rentalDaysCount: 5,
    rentalHoursCount: 0,
    total: 0,
    subTotal: 0,
    ExtensionFlag: false,
    lenderPayoutIsPrimary: false,
    serviceFees: 0,
    extendAndChangeToOnline: false,
    paymentId: null,
    cardId: null,
    extension: false,
  });
  // `toEqual` doesn't look at the order of keys, so the first ones are checked separately.
  expect(Object.keys(body).slice(0, 6)).toEqual([
    'orderDate',
    'productCategories',
    'referenceNumber',
    'detailsId',
    'orderId',
    'productId',
  ]);
});

test('a request for hours sends them in their order, and no days', () => {
  const period = hoursPeriod({ year: 2026, month: 12, day: 8 }, [15, 14, 16]);
  // The hours are turned round after the period was made, so sorting them there wouldn't be
  // enough: the body has to put them in order itself. Each one is sent as a span up to the next
  // full hour, 14 as 14:00 to 15:00.
  expect(sent({ period: { ...period, rentalHours: period.rentalHours.toReversed() } })).toMatchObject({
    rentForDaysFlag: false,
    day: '2026-12-08',
    fromDate: '',
    toDate: '',
    rentalDaysCount: 0,
    rentalHoursCount: 3,
    rentalHours: [
      { fromHour: '14:00', toHour: '15:00' },
      { fromHour: '15:00', toHour: '16:00' },
      { fromHour: '16:00', toHour: '17:00' },
    ],
  });
});

// The word is written in small letters here and in mixed case in the configuration, so the lookup
// must not depend on case. That it is an extension is told under two keys, `extension` and
// `ExtensionFlag`.
test('an extension names the status by its word and carries its payment', () => {
  const options = {
    orderStatus: 'pendingapproval',
    paymentId: 'online',
    cardId: 'card',
    extension: true,
  } as const;
  expect(sent({}, options)).toMatchObject({
    orderStatus: 'status-2',
    paymentId: 'online',
    cardId: 'card',
    extension: true,
    extendAndChangeToOnline: true,
    ExtensionFlag: true,
  });
  // Without a list to look in, the body still carries an id rather than null, and building it
  // doesn't throw.
  appValues.configuredOrderStatuses = [];
  expect(sent({}, options)['orderStatus']).toBe('00000000-0000-0000-0000-000000000000');
});

// The draft holds a lender's fee of 35 in each row. It may go out only with a method that is
// configured as the lender's; an unknown one counts as none.
test.each([
  ['the lender', { deliveryMethod: 'by-lender' }, 35],
  ['the platform', { deliveryMethod: 'by-zumbal' }, 0],
  ['a method that is not configured', { deliveryMethod: 'by-camel' }, 0],
  ['the renter, who picks it up', pickup, 0],
])('the fee that is sent when the item is carried by %s', (_who, changes, fee) => {
  expect(sent({ lenderDeliveryFee: 35, ...changes })['deliveryFees']).toBe(fee);
});

// `pickup` is spread last, as it is when a renter has given an address first and then decides to
// fetch the item.
test('a pickup keeps nothing of an address that was chosen before', () => {
  expect(sent({ deliveryAddress: home, addToMyAddresses: true, ...pickup })).toMatchObject({
    deliveryAddress: {},
    addToMyAddress: false,
    borrowerPickupFlag: true,
  });
});

// The old fee is taken out of the total before the new one is added: 135 - 35 = 100, then + 45 for
// the platform or + 20 for the lender. The lender's fee comes from the request, the platform's
// from the configuration. Changing to a method that isn't known adds nothing.
test.each([
  ['by-zumbal', 45, 145],
  ['by-lender', 20, 120],
  ['by-drone', 0, 100],
  ['', 0, 100],
])('an order that is brought in another way (%j) costs its fee', (deliveryMethod, deliveryFees, total) => {
  const order = RentalOrder.of({ deliveryMethod: 'by-lender', deliveryFees: 35, total: 135 });
  const asked = { deliveryMethod, lenderDeliveryFee: 20 };
  expect(withDelivery(order, asked)).toMatchObject({ deliveryMethod, deliveryFees, total });
});

// Here the method stays the same, and that makes the difference to the test above: an unknown
// delivery keeps its 35 instead of falling to 0, and a fee of 0 isn't raised to 45. Only a
// platform fee that was really charged follows the configuration, from 35 to 45, which takes the
// total from 135 to 145.
test.each([
  ['a delivery that the app doesn’t know stays one', 'by-drone', 35, 35],
  ['a delivery that a code has made free stays free', 'by-zumbal', 0, 0],
  ['the platform’s delivery costs what it costs by now', 'by-zumbal', 35, 45],
])('%s when something else changes', (_what, deliveryMethod, before, deliveryFees) => {
  const order = RentalOrder.of({ deliveryMethod, deliveryFees: before, total: 100 + before });
  const changed = withDelivery(order, { deliveryMethod, lenderDeliveryFee: 0 });
  expect(changed).toMatchObject({ borrowerPickupFlag: false, deliveryFees, total: 100 + deliveryFees });
});

// The item names the lender first, yet the options come in the order of the configuration. When
// that is empty, a single option with a plain title stands in, with the first id that the item
// names.
test('an item is brought also where the back end names no way of delivery', () => {
  const brought = { deliveryMethods: ['by-lender', 'by-zumbal'] };
  expect(deliveryOptionsOf(brought)).toEqual([platform, lender]);
  appValues.configuredDeliveryMethods = [];
  expect(deliveryOptionsOf(brought)).toMatchObject([{ id: 'by-lender', borrowerTitle: 'Delivery' }]);
});

// The order disagrees with the drill on purpose: a deposit of 50 against 99, and a fee of 35 where
// the distance would make it 20. What was agreed in the order has to win over what the item says
// now. The dates keep their time of day, exactly as they came, and still count as 2 days.
test('an order that is changed keeps its times, its own deposit and the lender’s delivery fee', () => {
  const order = RentalOrder.of({
    orderId: 'order-1',
    quantity: 2,
    deliveryMethod: 'by-lender',
    deliveryFees: 35,
    deliveryAddress: Address.write(home),
    securityDepositAmount: 50,
    rentForDaysFlag: true,
    fromDate: '2026-12-08T00:00:00',
    toDate: '2026-12-09T00:00:00',
    flexibleFlag: false,
    preferredRecieveProductTime: [{ fromHour: '09:00', toHour: '12:00' }],
    preferredReturnProductTime: [{ fromHour: '18:00', toHour: '23:00' }],
  });
  const edited = requestOfOrder(order, drill);
  expect(sent(edited)).toMatchObject({
    orderId: 'order-1',
    quantity: 2,
    deliveryFees: 35,
    securityDepositAmount: 50,
    deliveryAddress: Address.write(home),
    fromDate: '2026-12-08T00:00:00',
    rentalDaysCount: 2,
    flexibleFlag: false,
    preferredRecieveProductTime: order.preferredRecieveProductTime,
    preferredReturnProductTime: order.preferredReturnProductTime,
  });
});

// The type helps here: a required field that is added to `RentalRequest` won't compile until it
// has a value in this list, and then it has to survive the way there and back.
test('every answer reaches the order', () => {
  // Each is another one than a new request has, so that one that isn't sent is missed.
  const answered: RentalRequest = {
    item: drill,
    orderId: 'order-1',
    quantity: 2,
    period: hoursPeriod({ year: 2026, month: 12, day: 8 }, [14, 15]),
    borrowerPickup: true,
    deliveryMethod: 'by-lender',
    deliveryAddress: home,
    lenderDeliveryFee: 35,
    flexibleTimes: false,
    preferredReceiveTimes: [{ fromHour: '09:00', toHour: '12:00' }],
    preferredReturnTimes: [{ fromHour: '18:00', toHour: '23:00' }],
    // The order doesn't tell these.
    blocked: request.blocked,
    addToMyAddresses: false,
    promoCode: '',
  };
  // Pickup, a delivery by the lender and an address don't go together, but all of them come back.
  // The body sends the answers as they stand; clearing those that no longer apply is left to
  // whoever changes the request, as by spreading `pickup`.
  expect(requestOfOrder(RentalOrder.read(sent(answered)), drill)).toEqual(answered);
});

/**
 * The same point as the address of the drill, but as numbers.
 */
const atItem = { latitude: 24.7, longitude: 46.7 };

test.each([
  ['near by', { ...atItem, latitude: 24.9 }, 20],
  ['25 km away or more', { ...atItem, latitude: 24.925 }, 35],
  ['of an address without a place', null, 35],
])('the lender’s fee %s', (_case, destination, fee) => {
  expect(lenderDeliveryFeeTo(destination, drill)).toBe(fee);
  // Free delivery goes before any distance, also where there is none to measure.
  expect(lenderDeliveryFeeTo(destination, { ...drill, freeDelivery: true })).toBe(0);
});

// The limit of 25 km rests on this measure. The number is that of a sphere with a radius of
// 6,378,137 m: 2π × 6,378,137 / 360 is about 111,319.49 m.
test('a degree of latitude is about 111 km', () => {
  expect(metresBetween(atItem, { ...atItem, latitude: 25.7 })).toBeCloseTo(111_319.49, 1);
});

// The setting is a percentage on top of the platform's fee: 45 and 20 % of it make 54.
test('each delivery tells its price and names its fee', () => {
  expect(deliveryOptionSubtitle(platform, drill)).toBe('45 SAR for both rides');
  appValues.zumbalDeliveryMarkupRateSetting = '20';
  expect(deliveryOptionSubtitle(platform, drill)).toBe('54 SAR for both rides');
  // Renters pay nothing where the option names no fee; lenders read what the platform's own would be.
  const unnamed = { ...platform, deliveryFee: '' };
  // The amount of 45 is still there, only the named fee is empty. That leaves the text empty
  // unless the caller hands in a fee, as the next line does with the one worked out from the
  // amount.
  expect(deliveryOptionSubtitle(unnamed, drill)).toBe('');
  expect(deliveryOptionSubtitle(unnamed, drill, platformDeliveryFee(unnamed))).toBe('54 SAR for both rides');
  // A lender with two fees shows both as a range, since the address may not be known yet when the
  // options are listed.
  const fromAfar = { ...drill, deliveryFeeFrom25Km: 1200 };
  expect(deliveryOptionSubtitle(lender, fromAfar)).toBe('20 SAR - 1,200 SAR for both rides');
  expect(deliveryOptionSubtitle(lender, { ...drill, freeDelivery: true })).toBe('Free delivery');
});

// The title goes by the method alone, so an empty one reads as a pickup whatever the flag says.
// The label of the fee looks at the flag, too: with an empty method, only a flag of false still
// makes it a delivery, and null counts like true.
test.each([
  ['by-zumbal', false, 'Zumbal Delivery Fee', 'Delivery by Zumbal'],
  ['by-lender', false, 'Lender Delivery Fee', 'Delivery by the lender'],
  ['by-drone', false, 'Delivery Fees', 'Delivery'],
  ['', false, 'Delivery Fees', 'I will pick up the item'],
  ['', true, '', 'I will pick up the item'],
  ['', null, '', 'I will pick up the item'],
])('an order delivered "%s", pickup: %s', (deliveryMethod, borrowerPickupFlag, fee, title) => {
  const order = RentalOrder.of({ deliveryMethod, borrowerPickupFlag });
  expect(deliveryFeeLabel(order)).toBe(fee);
  expect(deliveryMethodTitle(deliveryMethod)).toBe(title);
});

// Neither method nor flag is given, so the fee of 45 alone has to be enough for a label.
test('who pays for a delivery gets one, also when the back end tells nothing else of it', () => {
  expect(deliveryFeeLabel(RentalOrder.of({ deliveryFees: 45 }))).toBe('Delivery Fees');
});

// With any other item a flag of false would give the label `Delivery Fees`, as in the table above.
// The category has to be looked at first.
test('a place to stay isn’t delivered, though nobody picks it up', () => {
  const place = { borrowerPickupFlag: false, productCategories: [{ id: propertyCategoryId }] };
  expect(deliveryFeeLabel(RentalOrder.of(place))).toBe('');
});

// The rows tell whether there is a proof, the functions want to know whether one is asked for,
// hence the `!hasProof`. A delivery of something with 2 pieces and no proof takes all 8 steps; a
// pickup saves the address and a given proof its own step, which leaves 6.
test.each([
  // property, quantity, pickup, has proof: steps
  [true, 3, true, true, 3],
  [true, 1, false, false, 4],
  [false, 2, false, false, 8],
  [false, 2, true, true, 6],
  [false, 1, false, false, 7],
  [false, 1, true, true, 5],
])(
  'property %s, quantity %d, pickup %s, proof %s: %d steps',
  (isProperty, quantity, isPickup, hasProof, steps) => {
    const asked = { item: { isProperty, availableQuantity: quantity }, borrowerPickup: isPickup };
    expect(countRentalRequestSteps(asked, !hasProof)).toBe(steps);
    // Payment comes last on each way, so its number has to be the count itself.
    expect(numberOfStep('payment', asked, !hasProof)).toBe(steps);
    // Only the quantity can come before the period, and a single piece leaves that question out.
    expect(numberOfStep('period', asked, !hasProof)).toBe(quantity === 1 ? 1 : 2);
  },
);

// Each row lists a whole way, so the numbers must run from 1 without a gap or a repetition. A step
// that is skipped has to move all later ones up by one.
test.each([
  [1, true, false, 'period, delivery method, preferred times, summary, payment'],
  [2, true, true, 'quantity, period, delivery method, preferred times, identity proof, summary, payment'],
  [2, false, false, 'quantity, period, delivery method, address, preferred times, summary, payment'],
  [1, false, true, 'period, delivery method, address, preferred times, identity proof, summary, payment'],
])('of %d, pickup %s, asked for a proof %s: the steps are counted up', (quantity, isPickup, isAsked, way) => {
  const asked = { item: { isProperty: false, availableQuantity: quantity }, borrowerPickup: isPickup };
  const steps = way.split(', ') as RequestStep[];
  expect(steps.map((step) => numberOfStep(step, asked, isAsked))).toEqual(steps.map((_, index) => index + 1));
});

test('the longest way has every step, and its last one is the last that is counted', () => {
  // The type asks for a number for every step, so a new one can't be forgotten here.
  const numbers: Record<RequestStep, number> = {
    ...{ quantity: 1, period: 2, 'delivery method': 3, address: 4, 'preferred times': 5 },
    ...{ 'identity proof': 6, summary: 7, payment: 8 },
  };
  const asked = { item: { isProperty: false, availableQuantity: 2 }, borrowerPickup: false };
  const steps = Object.keys(numbers) as RequestStep[];
  expect(Object.fromEntries(steps.map((step) => [step, numberOfStep(step, asked, true)]))).toEqual(numbers);
});

const days = daysPeriod({ year: 2026, month: 12, day: 8 }, { year: 2026, month: 12, day: 9 });
const hours = hoursPeriod({ year: 2026, month: 12, day: 8 }, [10, 11]);
/**
 * The rows for new requests take away from this what their case leaves out.
 */
const wholeWay = 'quantity, period, delivery method, address, preferred times';

// A new request is asked everything that applies to it: no address for a pickup, no preferred
// times for hours, nothing after the period for a place to stay. A change only goes on to what the
// new period leaves open or makes impossible. Days that replace hours need preferred times, which
// hours never had; on a single day, a return from 9 to 12 can't follow a receipt from 15 to 18, so
// the times are asked again.
test.each([
  ['days, delivered', 'new request', { period: days }, wholeWay],
  ['days, fetched', 'new request', { period: days, ...pickup }, wholeWay.replace(' address,', '')],
  ['hours, delivered', 'new request', { period: hours }, wholeWay.replace(', preferred times', '')],
  ['hours, fetched', 'new request', { period: hours, ...pickup }, 'quantity, period, delivery method'],
  [
    'a place to stay',
    'new request',
    { period: days, item: { ...drill, isProperty: true } },
    'quantity, period',
  ],
  ['another quantity', 'change of draft', { period: days }, 'quantity, period'],
  ['other days', 'change of order', { period: days }, 'quantity, period'],
  [
    'days in place of hours',
    'change of order',
    { period: days, was: hours },
    'quantity, period, preferred times',
  ],
  ['hours in place of days', 'change of order', { period: hours, was: days }, 'quantity, period'],
  [
    'days in place of hours in a place to stay',
    'change of draft',
    { period: days, was: hours, item: { ...drill, isProperty: true } },
    'quantity, period',
  ],
  [
    'other days of what can’t be fetched any more',
    'change of order',
    { period: days, ...pickup },
    'quantity, period, delivery method',
  ],
  [
    'days in place of hours of what isn’t brought this way any more',
    'change of order',
    { period: days, was: hours, deliveryMethod: 'by-lender' },
    'quantity, period, delivery method, address, preferred times',
  ],
  [
    'a single day, with a return before its receipt',
    'change of order',
    {
      period: { ...days, toDate: days.fromDate },
      preferredReceiveTimes: [{ fromHour: '15:00', toHour: '18:00' }],
      preferredReturnTimes: [{ fromHour: '09:00', toHour: '12:00' }],
    },
    'quantity, period, preferred times',
  ],
] as const)('the questions that are asked for %s', (_what, purpose, changes, expected) => {
  // `was` is the period before the change. It is the new one unless a row names another, because
  // the row is spread after the default.
  const { was, ...asksFor } = { was: changes.period, ...changes };
  const draft = rentalDraft({ ...request, ...asksFor, period: was }, purpose);
  // The draft has to be made with the earlier period first and answered afterwards; made with the
  // new one at once, it would show no change from hours to days.
  draft.answer({ period: changes.period });
  const asked: Question[] = [];
  // The walk begins at the quantity for every purpose, which is why each expected list starts with
  // it. Nothing is answered on the way, so each next step depends only on the step before and the
  // draft as it was set up, until null ends it.
  for (let step: Question | null = 'quantity'; step; step = questionAfter(step, draft)) asked.push(step);
  expect(asked.join(', ')).toBe(expected);
});
