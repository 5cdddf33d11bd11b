/*
 * Walks through extending a rental as a member sees it, from the order page over the choice of
 * days or hours to the payment page, with the app running against a local back end. Most of the
 * tests change that back end first, by adding a rental of another member, altering the item's
 * limits or spoiling an answer, and then read the text on the screen. In that text ✓ marks what is
 * chosen and ✗ what can't be pressed.
 */
import { expect, test } from 'vitest';

import { appForTests, dayIn, inOneLine, press, pressAll, see, text } from '#app/testing.tsx';
import { noteChange } from '#backend/changes.ts';

import { addOrder } from '../../local_backend/market/orders.ts';
import { products } from '../../local_backend/tables.ts';

const app = appForTests();

/** Faisal has two of them until the fourth day from today. */
const lights = 'pair-of-studio-lights';
const rentalOfLights = { orderId: `order-onrent-${lights}-faisal` };
/** He has asked for it on one day from 17:00 to 20:00. */
const drone = 'camera-drone-with-three-batteries';
const rentalOfDrone = { orderId: `order-scheduledforrent-${drone}-faisal` };

/**
 * Waits for the Done button, which appears with the chooser. Tests in which the page has nothing
 * to choose from press EXTEND DATES themselves.
 */
async function extend(rental: { orderId: string }): Promise<void> {
  await app.open('faisal', 'OrderDetailsScreen', rental);
  await press('EXTEND DATES');
  await see('DONE');
}

/**
 * Gives the item to another member, which takes that time away from Faisal.
 */
const rentToMaha = (rental: Pick<Parameters<typeof addOrder>[1], 'item' | 'from' | 'hours' | 'more'>) =>
  addOrder(app.backend.store, { ...rental, status: 'scheduledforrent', renter: 'maha', since: 0 });

test('a renter learns why there is no further hour', async () => {
  // Faisal's hours end at 20:00, so a rental that starts with hour 20 leaves him nothing to go on
  // with, whatever is free later.
  rentToMaha({ item: drone, from: 3, hours: [20, 21] });
  await extend(rentalOfDrone);
  await see('This rental can’t be extended: the item isn’t available after 20:00 on this day.');
  expect(text()).toContain('✗ 21:00 - 22:00');
});

test.each([
  ['day', rentalOfDrone],
  ['rentalHours', rentalOfDrone],
  ['toDate', rentalOfLights],
  // It is over by now.
  ['extendDates', rentalOfLights],
])('without "%s" a rental can’t be extended, and the way back is there', async (without, rental) => {
  await app.open('faisal', 'OrderDetailsScreen', rental);
  // Set only after the order page is open, so that the field is lacking in the answer that the
  // extension page loads for itself.
  app.failNext('GetOrderDetails', { without });
  await press('EXTEND DATES');
  await see('This rental can’t be extended now.');
  await press('Back');
  await see('EXTEND DATES');
});

test('a renter learns why there is no further day', async () => {
  // Faisal's rental lasts until day 4, so this one begins on the very day that he would have to
  // add first.
  rentToMaha({ item: lights, from: 5, more: { quantity: 2 } });
  await app.open('faisal', 'OrderDetailsScreen', rentalOfLights);
  await press('EXTEND DATES');
  await see(`This rental can’t be extended: the item isn’t available on ${dayIn(5)}.`);
});

test('a renter asks for more days, and the lender reads until when and for how much', async () => {
  // An answer without data counts as nothing taken, so day 20 is free at the first opening. The
  // second opening gets the real answer.
  app.failNext('GetProductBlockedDays', { body: { status: 200 } });
  await extend(rentalOfLights);
  expect(text()).not.toContain(`✗ [${dayIn(20)}]`);
  await extend(rentalOfLights);
  // Others have so many of them by then that two aren't left.
  expect(text()).toContain(`✗ [${dayIn(20)}]`);
  expect(text()).toContain(`✗\nDONE`);
  // Day 5 has to come first. Day 6 would leave a gap, so the tap is refused with a message.
  await press(dayIn(6));
  await see('You can only book consecutive days');
  // The second tap sets the end and takes in the day between: days 5 to 7 are three days at 140
  // SAR, 420 in all.
  await pressAll('CLOSE', dayIn(5), dayIn(7));
  await see('3 selected days Total 420 SAR');
  // Another tap moves the end.
  await press(dayIn(6));
  expect(text()).toContain(`✓ [${dayIn(5)}]`);
  expect(text()).toContain(`✓ [${dayIn(6)}]`);
  expect(text()).not.toContain(`✓ [${dayIn(7)}]`);
  await press('DONE');
  await see('2 selected days Total 280 SAR');
  await pressAll('RESERVE', 'GO TO HOME PAGE');
  await see('Tabs');

  await app.open('noura', 'OrderDetailsScreen', rentalOfLights);
  expect(inOneLine()).toContain(`Extension Request UNTIL ${dayIn(6)} FEES 280 SAR 2 Days`);
});

test('more time isn’t free because the order tells no prices', async () => {
  // Twice, because the order page and the extension page each load the order. The price of a day
  // must then come from the item.
  app.failNext('GetOrderDetails', { without: 'markedUpPerDay', times: 2 });
  await app.open('faisal', 'OrderDetailsScreen', rentalOfLights);
  expect(text()).not.toContain('SAR/day');
  await pressAll('EXTEND DATES', dayIn(5));
  await see('1 selected day Total 140 SAR');
});

test('days that somebody else has taken meanwhile are chosen no more', async () => {
  await extend(rentalOfLights);
  await pressAll(dayIn(5), dayIn(7));
  await see('3 selected days');
  // Day 6 lies within the chosen days 5 to 7, so the whole choice has to go, not just that day.
  // The noted change makes the open page load again.
  rentToMaha({ item: lights, from: 6, more: { quantity: 2 } });
  noteChange('orders');
  await see(`✗ [${dayIn(6)}]`);
  expect(text()).not.toContain('selected days');
  expect(text()).toContain(`✗\nDONE`);
});

test('hours that somebody else has taken meanwhile are chosen no more', async () => {
  await extend(rentalOfDrone);
  await pressAll('20:00 - 21:00', '21:00 - 22:00');
  await see('2 selected hours');
  // Only the second of the two chosen hours is taken, yet the first one is dropped as well.
  rentToMaha({ item: drone, from: 3, hours: [21, 22] });
  noteChange('orders');
  await see('✗ 21:00 - 22:00');
  expect(text()).not.toContain('selected hour');
  expect(text()).toContain(`✗\nDONE`);
});

test('a rental can’t become longer, all in all, than its lender allows', async () => {
  // The rental itself has seven days. A maximum of 8 leaves room for one more but not for two, and
  // a maximum of 7 for none.
  app.backend.store.update(products, lights, { maximumDays: 8 });
  await extend(rentalOfLights);
  await pressAll(dayIn(5), dayIn(6), 'DONE');
  await see('Please choose a date range between 1 and 8 Days');
  await pressAll('CLOSE', dayIn(5), 'DONE');
  await see('Choose payment method');

  app.backend.store.update(products, lights, { maximumDays: 7 });
  await app.open('faisal', 'OrderDetailsScreen', rentalOfLights);
  await press('EXTEND DATES');
  await see('This rental can’t be extended: it is already as long as the lender allows.');
});

test('a renter asks for more hours, as many as the lender takes the trouble for', async () => {
  // Three hours are kept, so a minimum of 5 asks for two more. With one added the total is shown
  // already, but Done stays out of reach.
  app.backend.store.update(products, drone, { minimumHours: 5 });
  await extend(rentalOfDrone);
  await see('A minimum of 2 hours is required');
  await press('21:00 - 22:00');
  await see('Please choose consecutive hours.');
  await pressAll('CLOSE', '20:00 - 21:00');
  await see('1 selected hour Total 60 SAR ✗ DONE');
  await press('21:00 - 22:00');
  await see('✓ 20:00 - 21:00 ✓ 21:00 - 22:00 2 selected hours Total 120 SAR');
  await press('DONE');
  await see('Choose payment method');
  await see('2 selected hours Total 120 SAR');
  // The way back leads to what was chosen, and the cross out of it all.
  await press('Back');
  await see('2 selected hours');
  await press('DONE');
  await see('Choose payment method');
  await press('Close');
  await see('Order ID');
});
