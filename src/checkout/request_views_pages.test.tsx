/*
 * Draws single views and steps of a rental request from handmade items, requests and orders, and
 * compares the lines of text a renter would read. The constants and small builders at the top
 * supply the data, and the tables pair a view with its expected lines. Summary views are compared
 * as a whole, steps only by their last lines. The views look up delivery methods in the shared app
 * values, which therefore have to be filled before anything is drawn.
 */
import type { ReactNode } from 'react';
import { beforeAll, expect, test } from 'vitest';

import { appForTests, text } from '#app/testing.tsx';
import { DeliveryMethodOption } from '#backend/models/configuration.ts';
import { Address } from '#backend/models/member.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { ProductDetails } from '#backend/models/product.ts';
import type { Part } from '#backend/models/record.ts';
import { appValues } from '#core/app_values.ts';
import { propertyCategoryId } from '#items/property_category.ts';
import { timeSlots } from '#orders/period/hand_over_times.ts';
import { type RentalDraft, rentalDraft } from '#orders/request/rental_draft.ts';
import { rentalItemOf } from '#orders/request/rental_item.ts';
import { newRentalRequest, pickup, type RentalRequest } from '#orders/request/rental_request.ts';

import { RepeatedRequest } from './payment/RepeatedRequest.tsx';
import { DeliveryMethodStep } from './steps/DeliveryMethodStep.tsx';
import { PickupTimeScreen } from './steps/PickupTimeScreen.tsx';
import { RentalRequestScreen } from './steps/RentalRequestScreen.tsx';
import { TimeSlots } from './steps/TimeSlots.tsx';
import { OrderFeesSummary } from './summary/OrderFeesSummary.tsx';
import { RequestedItem, RequestRecords } from './summary/RequestRecords.tsx';

const app = appForTests();

// Requests and orders below name their delivery method only by the id van. The title and the fee
// of 45 SAR that the views print for it come from here or from the order itself.
beforeAll(() => {
  const van = {
    id: 'van',
    type: 'Zumbal',
    borrowerTitle: 'Delivery by Zumbal',
    amount: 45,
    deliveryFee: '45',
  };
  appValues.configuredDeliveryMethods = [DeliveryMethodOption.of(van)];
});

/**
 * A mark such as ✗ or ✓ can be a line of its own, so it has to be listed separately in what is
 * expected.
 */
async function linesOf(view: ReactNode): Promise<string[]> {
  await app.show(view);
  return text().split('\n');
}

type Step = (props: { draft: RentalDraft }) => ReactNode;

/**
 * The quantity of 4 is the limit that the case with five wanted tents runs into.
 */
const details = { id: 'tent', name: 'Tent', rating: 4.6, quantity: 4 };
const address = { street: 'Dammam Rd', cityName: 'Riyadh' };
const tents = rentalItemOf(ProductDetails.of({ details, address }));
/**
 * The category alone makes this a property. It has no address or quantity, as the one test that
 * uses it looks at neither.
 */
const house = rentalItemOf(
  ProductDetails.of({ details: { id: 'house', categories: [{ id: propertyCategoryId }] } }),
);
/**
 * Both dates count, so the 5th and the 6th are read as 2 days. The constant type keeps the flag a
 * literal, which tells a period of days from one of hours.
 */
const twoDays = { rentForDays: true, fromDate: '2027-01-05', toDate: '2027-01-06' } as const;
const anHour = {
  rentForDays: false,
  rentalDay: '2027-01-05',
  rentalHours: [{ fromHour: '09:00', toHour: '10:00' }],
} as const;

/**
 * Starts from a new request for the tents. The changes are spread last, so they win, even over the
 * item.
 */
const records = (changes: Partial<RentalRequest>) => (
  <RequestRecords request={{ ...newRentalRequest(tents), ...changes }} onEdit={() => {}} />
);
/**
 * The figures are shown as given and not added up: a total of 215 has to be passed along with 170
 * and 45. The case with DESERT50 reads a saving of 50 and still a total of 170. A refusal also
 * fills in a code, as there has to be one to refuse.
 */
const fees = (order: Part<RentalOrder>, refusal?: string) => (
  <OrderFeesSummary
    order={RentalOrder.of({ quantity: 1, rentalFees: 170, total: 170, ...order })}
    code={refusal ? 'SUMMER15' : ''}
    refusal={refusal}
    onCode={() => {}}
    onRedeem={() => {}}
    onBreakdown={() => {}}
  />
);
/**
 * Follows the deposit wherever one is shown, on the summary and on a repeated request alike.
 */
const held = 'Will be reserved on your card until safe item return.';

// The expected lines are the whole view, so a line too many fails as well. The escapes around
// parts of an address are Unicode isolates, which keep the writing direction of one part from
// affecting the next. Quantity has no edit button where just one item is available. In the last
// case the first slot isn't offered and only the fourth is chosen, hence one ✗ and one ✓.
test.each<[string, () => ReactNode, string[]]>([
  [
    'the item',
    () => <RequestedItem item={tents} />,
    ['Tent', '[Rating]', '4.6', '\u2068Dammam Rd\u2069, \u2068Riyadh\u2069'],
  ],
  [
    'two tents that are brought',
    () =>
      records({
        period: twoDays,
        quantity: 2,
        deliveryMethod: 'van',
        deliveryAddress: Address.of({ building: '12', cityName: 'Riyadh' }),
        flexibleTimes: false,
        preferredReceiveTimes: [{ fromHour: '09:00', toHour: '12:00' }],
        preferredReturnTimes: [{ fromHour: '18:00', toHour: '23:00' }],
      }),
    [
      ...['Rental Days', '[Edit: Rental Days]', 'FROM', '5 January 2027', 'TO', '6 January 2027', '2 Days'],
      ...['Quantity', '[Edit: Quantity]', '2'],
      ...['Delivery Method', '[Edit: Delivery Method]', 'Delivery by Zumbal'],
      ...['My Address', '[Edit: My Address]', '\u206812\u2069', '\u2068Riyadh\u2069'],
      ...['Pickup Time', '[Edit: Pickup Time]'],
      ...['PREFERRED TIME TO RECEIVE THE ITEM', '9:00 AM - 12:00 PM'],
      ...['PREFERRED TIME TO RETURN THE ITEM', '6:00 PM - 11:00 PM'],
    ],
  ],
  [
    'the only one, which they fetch for an hour',
    () => records({ item: { ...tents, availableQuantity: 1 }, period: anHour, ...pickup }),
    [
      ...[
        'Rental Hours',
        '[Edit: Rental Hours]',
        'DATE',
        '5 January 2027',
        'TIME',
        '09:00 - 10:00',
        '1 Hour',
      ],
      ...['Quantity', '1', 'Delivery Method', '[Edit: Delivery Method]', 'I will pick up the item'],
    ],
  ],
  [
    'what two of them cost, brought',
    () =>
      fees({ quantity: 2, deliveryMethod: 'van', deliveryFees: 45, total: 215, securityDepositAmount: 300 }),
    [
      ...['Fees Summary', 'Rental Fees', '170 SAR', 'Quantity', '2 Items'],
      ...['Zumbal Delivery Fee', '[Delivery Fees]', '45 SAR', 'Have coupon code?'],
      ...['Total', '215 SAR', 'See how it’s calculated', 'Security Deposit Amount', '300 SAR', held],
    ],
  ],
  [
    'what a code saves',
    () => fees({ promoCode: 'DESERT50', discountedAmount: 50 }),
    [
      ...['Fees Summary', 'Rental Fees', '170 SAR', 'Have coupon code?', 'DESERT50 saves you 50 SAR.'],
      ...['Total', '170 SAR', 'See how it’s calculated'],
    ],
  ],
  [
    'why a code doesn’t count',
    () => fees({}, 'This code has expired.'),
    [
      ...['Fees Summary', 'Rental Fees', '170 SAR', 'Have coupon code?', 'REDEEM', 'This code has expired.'],
      ...['Total', '170 SAR', 'See how it’s calculated'],
    ],
  ],
  [
    'what they ask for again',
    () => (
      <RepeatedRequest
        order={RentalOrder.of({
          productName: 'Tent',
          rentForDaysFlag: true,
          fromDate: twoDays.fromDate,
          toDate: twoDays.toDate,
          quantity: 2,
          securityDepositAmount: 300,
        })}
      />
    ),
    [
      ...['Tent', 'Rental Days', 'FROM', '5 January 2027', 'TO', '6 January 2027', '2 Days'],
      ...['Quantity', '2', 'Security Deposit Amount', '300 SAR', held],
    ],
  ],
  [
    'when an item can come back that is fetched at noon',
    () => (
      <TimeSlots
        title="Return"
        offered={timeSlots.slice(1)}
        chosen={timeSlots.slice(3)}
        onChange={() => {}}
      />
    ),
    ['Return', '✗', '9 AM - 12 PM', '12 PM - 3 PM', '3 PM - 6 PM', '✓', 'After 6 PM'],
  ],
])('a renter reads %s', async (_what, draw, lines) => {
  // The view is built here and not in the table, because the table is made before the delivery
  // methods are set.
  expect(await linesOf(draw())).toEqual(lines);
});

test('nobody brings a house', async () => {
  // The lines are joined so that one pattern can search them all. The tents with the same kind of
  // request do show a delivery method.
  expect((await linesOf(records({ item: house, period: twoDays }))).join()).not.toMatch(/Delivery|Address/);
});

/**
 * The item is fetched and returned on the same day, but the return slot from 9 to 12 lies before
 * the receiving slot from 12 to 15. The step should bar that morning, show no return slot as
 * chosen and bar saving.
 */
const fetchedAtNoon = {
  period: { ...twoDays, toDate: twoDays.fromDate },
  flexibleTimes: false,
  preferredReceiveTimes: [{ fromHour: '12:00', toHour: '15:00' }],
  preferredReturnTimes: [{ fromHour: '09:00', toHour: '12:00' }],
};
/**
 * The labels come from the same slots the step draws, so the expected lines follow a change of
 * wording. The empty defaults only satisfy the type.
 */
const [morning = '', noon = '', ...later] = timeSlots.map(({ label }) => label());

// A row gives the step, what differs from a new request for tents, the purpose of the draft and
// the end of the page. A new request shows its place among the steps, while a change ends in
// UPDATE REQUEST. Five wanted tents are cut to the 4 there are, and More is barred.
test.each<[string, Step, Partial<RentalRequest>, RentalDraft['purpose'], string[]]>([
  [
    'how the item gets to them',
    DeliveryMethodStep,
    { item: { ...tents, deliveryMethods: ['van'], pickupAllowed: true } },
    'new request',
    ['3/8', 'I will pick up the item', 'Delivery by Zumbal', '45 SAR for both rides'],
  ],
  [
    'what the lender doesn’t offer',
    DeliveryMethodStep,
    {},
    'change of order',
    [
      ...['✗', 'Zumbal delivery is not available for this item.'],
      ...['✗', 'Borrower pickup is not available for this item'],
    ],
  ],
  [
    'how many there are, of which they wanted more',
    RentalRequestScreen,
    { quantity: 5 },
    'change of draft',
    ['[Less]', '4', '✗ [More]', '4 items available.', 'UPDATE REQUEST'],
  ],
  [
    'that nothing comes back before they have it',
    PickupTimeScreen,
    fetchedAtNoon,
    'change of order',
    [
      ...['Preferred time to receive the item', morning, '✓', noon, ...later],
      ...['Preferred time to return the item', '✗', morning, noon, ...later, '✗', 'UPDATE REQUEST'],
    ],
  ],
])('on the way to a rental, a renter reads %s', async (_what, Page, changes, purpose, lines) => {
  const draft = rentalDraft({ ...newRentalRequest(tents), ...changes }, purpose);
  // Only as many lines as expected are taken from the end, so headings above them don't matter. A
  // row needs at least one line, since slicing from minus zero would return the whole page.
  expect((await linesOf(<Page draft={draft} />)).slice(-lines.length)).toEqual(lines);
});
