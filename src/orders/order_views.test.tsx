/*
 * Draws the order views and compares what they read as, line by line, with what a member should
 * see. Most cases are rows of one table: a name, a function that draws the view, and the expected
 * lines. Two further tests cover a request that changed before it was confirmed, and the fee
 * breakdown, which is read from the overlays of the current stack because it opens as a sheet. The
 * small builders at the top supply the data that several cases share.
 */
import type { ReactNode } from 'react';
import { expect, test } from 'vitest';

import { SavedCard } from '#backend/models/cards.ts';
import { OrderExtension, RentalOrder } from '#backend/models/order.ts';
import { currentStack } from '#core/navigation/stack.ts';
import { readingOf } from '#ui_kit/testing.ts';

import { breakdownOfOrder } from './fees/fee_breakdown.ts';
import { showFeeBreakdown } from './fees/FeeBreakdownSheet.tsx';
import { heldDeposit } from './fees/FeesCard.tsx';
import { TermsQuestion } from './life/TermsQuestion.tsx';
import { SavedCardFace } from './payment/SavedCardFace.tsx';
import { HourChooser } from './period/HourChooser.tsx';
import { HandOverTimes } from './records/HandOverTimes.tsx';
import { ExtensionRecord, PeriodRecord } from './records/PeriodRecord.tsx';

/**
 * The last digits are a number here, so a leading zero can't survive: 35 has to be padded to 0035
 * by the face. The scheme is in capitals to show that the house is found whatever the case.
 */
const card = SavedCard.of({
  id: 'card-1',
  last4: 35,
  scheme: 'MADA',
  expiryDate: '08/99',
  isPrimary: true,
});
/**
 * Even with no entries the menu button is drawn, which is why the card rows expect "[More]".
 */
const face = (changes: Partial<SavedCard>) => <SavedCardFace card={{ ...card, ...changes }} menu={[]} />;
/**
 * hour(9) runs from "9:00" to "10:00", without a leading zero. The period's row expects "09:00 -
 * 11:00" for hour(9) and hour(10), so adjoining hours are joined and padded by the view.
 */
const hour = (from: number) => ({ fromHour: `${from}:00`, toHour: `${from + 1}:00` });
const deposit = (securityDepositAmount: number, isOver = false) =>
  heldDeposit(RentalOrder.of({ securityDepositAmount }), isOver);
/**
 * Both ends count: 5 to 7 January makes 3 days.
 */
const threeDays = { rentForDaysFlag: true, fromDate: '2027-01-05', toDate: '2027-01-07', total: 1300 };

// Each row holds a function rather than an element, so a view is drawn only when its own test
// runs. In the expected lines, brackets hold the names of pictures and buttons, such as "[mada]"
// for the picture of the house.
test.each<[string, () => ReactNode, string[]]>([
  [
    'their primary card',
    () => face({}),
    ['[mada]', '**** **** **** 0035', 'Expires 08/99', 'Primary', '[More]'],
  ],
  [
    'a card that has expired',
    () => face({ scheme: 'Mastercard', expiryDate: '01/20', isPrimary: false }),
    ['[Mastercard]', '**** **** **** 0035', 'Expired 01/20', '[More]'],
  ],
  [
    'days',
    () => <PeriodRecord period={{ rentForDays: true, fromDate: '2027-01-05', toDate: '2027-01-07' }} />,
    ['Rental Days', 'FROM', '5 January 2027', 'TO', '7 January 2027', '3 Days'],
  ],
  [
    'hours that can be changed',
    () => (
      <PeriodRecord
        period={{ rentForDays: false, rentalDay: '2027-01-05', rentalHours: [hour(9), hour(10)] }}
        onEdit={() => {}}
      />
    ),
    ['Rental Hours', '[Edit: Rental Hours]', 'DATE', '5 January 2027', 'TIME', '09:00 - 11:00', '2 Hours'],
  ],
  [
    'the wish for two more days',
    () => (
      <ExtensionRecord
        extension={OrderExtension.of({
          toDay: '2027-01-09',
          toHour: '00:00:00',
          extensionDays: 2,
          total: 90,
        })}
      />
    ),
    ['Extension Request', 'UNTIL', '9 January 2027', 'FEES', '90 SAR', '2 Days'],
  ],
  [
    'the wish for one more hour',
    () => (
      <ExtensionRecord
        extension={OrderExtension.of({
          toDay: '2027-01-09',
          toHour: '21:00',
          extensionHours: 1,
          total: 20,
        })}
      />
    ),
    ['Extension Request', 'UNTIL', '21:00', 'FEES', '20 SAR', '1 Hour'],
  ],
  [
    'when an item changes hands',
    () => (
      <HandOverTimes
        receiveTimes={[{ fromHour: '09:00', toHour: '12:00' }]}
        returnTimes={[{ fromHour: '18:00', toHour: '23:00' }]}
      />
    ),
    [
      'PREFERRED TIME TO RECEIVE THE ITEM',
      '9:00 AM - 12:00 PM',
      'PREFERRED TIME TO RETURN THE ITEM',
      '6:00 PM - 11:00 PM',
    ],
  ],
  [
    'a deposit that is held',
    () => deposit(300),
    ['Security Deposit Amount', '300 SAR', 'Will be reserved on your card until safe item return.'],
  ],
  [
    'a deposit that was held',
    () => deposit(300, true),
    ['Security Deposit Amount', '[Security Deposit]', '300 SAR'],
  ],
  ['no deposit', () => deposit(0), ['']],
  [
    'what a yes agrees to',
    () => (
      <TermsQuestion question="Sure?" order={RentalOrder.of({ ...threeDays, quantity: 2 })} changed={[]} />
    ),
    [
      'Sure?',
      'Rental Period',
      '5 January 2027 –',
      '7 January 2027',
      '3 Days',
      'Quantity',
      '2',
      'Total',
      '1,300 SAR',
    ],
  ],
  [
    'the hours of a day, of which two are rented and one is taken',
    () => (
      <HourChooser
        day={{ year: 2027, month: 1, day: 5 }}
        cells={[9, 10, 11, 12].map((each) => ({ hour: each, available: each !== 12 }))}
        chosen={[9, 10]}
        kept={[9]}
        minimum={2}
        toggle={() => null}
        onChange={() => {}}
      />
    ),
    [
      '5 January 2027',
      '2 selected hours',
      'A minimum of 2 hours is required to proceed with the reservation.',
      '✗ ✓ 9:00 - 10:00',
      '✓ 10:00 - 11:00',
      '11:00 - 12:00',
      '✗ 12:00 - 13:00',
    ],
  ],
  [
    'why no hour can be added',
    () => (
      <HourChooser
        cells={[{ hour: 9, available: true }]}
        chosen={[]}
        minimum={2}
        obstacle="The next hour is taken."
        toggle={() => null}
        onChange={() => {}}
      />
    ),
    ['The next hour is taken.', '✗ 9:00 - 10:00'],
  ],
])('a member reads %s', (_what, draw, lines) => {
  // Comparing whole lists catches a line that is missing, added or out of order. An empty reading
  // splits into one empty string, so "no deposit" expects [''] and not an empty list.
  expect(readingOf(draw()).split('\n')).toEqual(lines);
});

test('a lender who is asked once more reads that the request has changed', () => {
  const order = RentalOrder.of({ ...threeDays, quantity: 3 });
  // The pattern is tied to the start only: the notice has to come first, with the question right
  // below it, and the terms that follow are left to the table above.
  expect(readingOf(<TermsQuestion question="Sure?" order={order} changed={['quantity']} />)).toMatch(
    /^The borrower has changed this request\. Please review it again\.\nSure\?/,
  );
});

// From 5 to 21 January are 17 days, or 2 weeks and 3 days. That costs 2 x 300 + 3 x 50 = 750 for
// one item and 1500 for two; delivery makes it 1545, and the coupon takes off 150, which leaves
// 1395. No full month is in it, so the monthly price is listed without a count.
test('who wonders about the total reads from when to when, what each day costs, and what comes on top', () => {
  const order = RentalOrder.of({
    rentForDaysFlag: true,
    fromDate: '2027-01-05',
    toDate: '2027-01-21',
    quantity: 2,
    markedUpPerDay: 50,
    markedUpPerWeek: 300,
    markedUpPerMonth: 1000,
    deliveryMethod: 'van',
    deliveryFees: 45,
    totalWithoutCoupon: 1545,
    discountedAmount: 150,
    promoCode: 'WELCOME10',
    total: 1395,
  });
  // The result isn't awaited: the sheet has to be on the stack as soon as the call returns, since
  // the next line reads it there.
  void showFeeBreakdown(breakdownOfOrder(order));
  // The content of an overlay is a function that takes a callback. Nothing is tapped here, so an
  // empty one will do.
  expect(readingOf(currentStack().overlays[0]?.content(() => {})).split('\n')).toEqual([
    ...['[Close]', 'How it’s calculated', 'FROM', '5 Jan 2027', 'TO', '21 Jan 2027'],
    ...['17 Days', '2 Weeks + 3 Days'],
    ...['50 SAR', 'a day', 'x3 days', '300 SAR', 'a week', 'x2 weeks', '1,000 SAR', 'a month'],
    ...['Quantity', '2', 'Delivery Fees', '45 SAR', 'Coupon Code', '-150 SAR', 'Total', '1,395 SAR'],
  ]);
});
