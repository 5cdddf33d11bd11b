/*
 * Drives rental requests through the app's pages the way a renter would, by pressing labels and
 * reading the text on the page, with a local back end behind it. A test opens the app as a member,
 * starts a request and walks through quantity, period, delivery and times up to the summary or
 * beyond. What was sent is then read from the page of the order or straight from the store's
 * tables. Order matters throughout: a label can be pressed only on the page that the taps before
 * it have led to.
 */
import { expect, test } from 'vitest';

import { appForTests, dayIn, inOneLine, press, pressAll, see, text, type, valueOf } from '#app/testing.tsx';
import { addDays } from '#core/day_arithmetic.ts';
import { formatDisplayDate } from '#core/formatting.ts';
import { marketTime } from '#core/market_time.ts';
import { goBack } from '#core/navigation/navigation.ts';
import { readPlainDate, writePlainDate } from '#core/plain_date.ts';
import { pickedIdProof } from '#member/id_proof.ts';
import { interruptedRequest } from '#orders/request/interrupted_request.ts';
import { startRentalRequest } from '#orders/request/request_flow.ts';
import { deviceAnswers } from '#platform/device_answers.ts';
import { addMonths } from '#ui_kit/calendar/month_days.ts';

import { addresses, orders } from '../../local_backend/tables.ts';

/**
 * One app and its store serve the whole file, yet the cases count on a fresh store. The first new
 * address below is kept with building 77, and the next case expects to find none.
 */
const app = appForTests();

/** Calendars for hours show one month. */
const inNextMonth = formatDisplayDate({ ...addMonths(marketTime().today, 1), day: 5 });

/**
 * Leaves the member on whichever page the last tap opens. With no taps, that is the first step of
 * the request.
 */
async function askFor(who: string, productId: string, ...taps: string[]): Promise<void> {
  await app.open(who, 'MainShell');
  // The request isn't awaited, because the taps below have to answer its pages while it is still
  // running.
  void startRentalRequest(productId);
  await pressAll(...taps);
}

/**
 * The store is read anew at each call, so this has to be called after the request was sent. The 1
 * stands where a condition would, which leaves only the order by date to pick the row.
 */
const latestOrder = () => app.backend.store.first(orders, '1 order by createdDate desc');

const tent = 'family-tent-for-6';
const drill = 'cordless-drill-with-60-bits';
/**
 * More raises the quantity from 1 to 2. Both ends of the period count, so days 10 to 14 make five.
 * The last tap opens the delivery step, where the next list of taps goes on.
 */
const twoForFiveDays = ['More', 'CHOOSE RENTAL DATES', dayIn(10), dayIn(14), 'CHOOSE DELIVERY METHOD'];
const broughtHome = ['Delivery by the lender', 'Primary Address'];
const toSummary = 'PROCEED TO ORDER SUMMARY';

test('two tents are asked for, and the lender reads when, where and for how much', async () => {
  await askFor('noura', tent);
  await see('Quantity\n[Steps]\n1/7');
  // No day has been picked when the last button is pressed, so the step stays and says what is
  // missing.
  await pressAll('More', 'CHOOSE RENTAL DATES', 'CHOOSE DELIVERY METHOD');
  await see('Minimum rent period: 1 day.');
  // Others have three of the four by then.
  await pressAll('CLOSE', dayIn(19), dayIn(22));
  // Two tents are wanted and one is left on some of these days, so the range from 19 to 22 is
  // refused.
  await see('You can only book consecutive days');
  await pressAll('CLOSE', dayIn(10));
  const days = inOneLine(await see('Choose Rental Period\n[Steps]\n2/7'));
  // One day costs 170 SAR for two tents, which is 85 for one. Five days make 2 × 5 × 85 = 850.
  expect(days).toContain('1 selected day Total 170 SAR');
  await press(dayIn(14));
  expect(inOneLine()).toContain('5 selected days Total 850 SAR');
  // Day 12 was never pressed. It is ticked because it lies between the two ends.
  expect(text()).toContain(`✓ [${dayIn(12)}]`);
  await press('CHOOSE DELIVERY METHOD');
  expect(await see('Choose Delivery Method\n[Steps]\n3/7')).toContain('by the lender\nFree delivery');
  await press('Delivery by the lender');
  await see('Choose your Location\n[Steps]\n4/7');
  await press('Primary Address');
  await see('Pickup Time\n[Steps]\n5/7');
  await press(toSummary);
  expect(inOneLine(await see('Total'))).toContain('Total 850 SAR');

  // Pressing the flexible option turns it off, and the first slot then answers only when the item
  // is received.
  await pressAll('Edit: Pickup Time', 'I am flexible', '9 AM - 12 PM');
  // They have to say when they give it back, too.
  expect(text()).toContain('✗\nUPDATE REQUEST');
  // The same label stands in the list for receiving and in the one for returning. The second is
  // meant here.
  await press('After 6 PM', { which: 2 });
  await press('UPDATE REQUEST');
  await see('Update Request\nAre you sure you want to edit the request?');
  await pressAll('YES', 'CHOOSE PAYMENT METHOD');
  await see('Choose payment method\n[Steps]\n7/7');
  await press('RESERVE');
  await see('Your request has been sent');
  await press('GO TO HOME PAGE');
  await see('Tabs');

  // The lender opens the order that was just sent. The empty id only satisfies the type when no
  // order is found, and the page would then lack the parts checked below.
  await app.open('abdulrahman', 'OrderDetailsScreen', { orderId: latestOrder()?.id ?? '' });
  const request = inOneLine();
  for (const part of [
    `FROM ${dayIn(10)} TO ${dayIn(14)} 5 Days`,
    'RECEIVE THE ITEM 9:00 AM - 12:00 PM PREFERRED TIME TO RETURN THE ITEM 6:00 PM - 11:00 PM',
    'Quantity 2 Delivery Method I will deliver Borrower Address Al Olaya, Riyadh',
    'ACCEPT REQUEST',
  ])
    expect(request).toContain(part);
});

test('a drill is asked for by the hour, once the renter has shown who they are', async () => {
  await askFor('faisal', drill, 'CHOOSE RENTAL DATES');
  await see('Choose Rental Period\n[Steps]\n2/8\nI would like to rent for days');
  // The calendar has to be turned first, because the chosen day is the fifth of the next month.
  await pressAll('rent for hours', 'Next month', inNextMonth);
  await see('Choose Rental Period\n[Steps]\n2/8\nSUN');
  expect(text()).toContain(`✓ [${inNextMonth}]`);
  expect(text()).toContain('A minimum of 2 hours is required');
  await press('10:00 - 11:00');
  // One hour is below the minimum of two, so the way on stays barred until the adjoining hour is
  // added. Two hours at 10 SAR make 20.
  expect(text()).toContain('✗\nCHOOSE DELIVERY METHOD');
  await press('11:00 - 12:00');
  expect(inOneLine()).toContain('2 selected hours Total 20 SAR');
  await pressAll('CHOOSE DELIVERY METHOD', 'I will pick up the item');
  // The count was eight steps before and is seven now that the renter fetches the item. The way to
  // the summary is barred as long as there is no proof.
  expect(await see('Upload ID Proof\n[Steps]\n5/7')).toContain(`✗\n${toSummary}`);
  // The phone may end the app while its camera is open.
  await expect.poll(() => interruptedRequest.value?.item.productId).toBe(drill);
  const jpeg = [Uint8Array.of(0xff, 0xd8, 0xff, 0xe0)];
  // Publishing a file takes the place of taking a picture, and the button that was barred above
  // can be pressed.
  pickedIdProof.publish(new File(jpeg, 'card.jpg', { type: 'image/jpeg' }));
  await press(toSummary);
  const summary = inOneLine(await see('Total'));
  // The two slots that adjoin are read as one span, from 10:00 to 12:00.
  expect(summary).toContain(`DATE ${inNextMonth} TIME 10:00 - 12:00 2 Hours`);
  expect(summary).toContain('I will pick up the item Fees Summary Rental Fees 20 SAR');

  // Nobody is asked for the proof twice. What was answered is still there.
  goBack();
  // Going back from the summary leads to the delivery step, past the proof.
  await see('Delivery by Zumbal');
  goBack();
  expect(await see('10:00 - 11:00')).toContain('✓ 10:00 - 11:00\n✓ 11:00 - 12:00');
  await press('Close');
  await see('Tabs');
  // Whoever gives it up isn't asked whether to go on with it.
  await expect.poll(() => interruptedRequest.value).toBeNull();
});

// The flag says whether the address should be in the member's table afterwards. Both cases send
// the same address with the order.
test.each([
  ['joins the member’s own ones', true],
  ['is told to this lender alone', false],
])('a new address %s', async (_what, isKept) => {
  // The position has to be set before My Location is pressed, as the map starts from it. Its
  // latitude turns up in the order below as text.
  deviceAnswers.position = { latitude: 24.7, longitude: 46.7 };
  await askFor('noura', 'hiking-set', 'CHOOSE RENTAL DATES', dayIn(10), 'CHOOSE DELIVERY METHOD');
  expect(await see('Delivery by the lender')).toContain('20 SAR - 35 SAR for both rides');
  await pressAll('Delivery by Zumbal', 'My Location', 'CONFIRM LOCATION');
  await see('Confirm Location\n[Steps]\n4/7');
  await type('Building', '7');
  // Whoever looks at the map once more has typed nothing in vain.
  goBack();
  await press('CONFIRM LOCATION');
  await see('Zip Code');
  expect(valueOf('Building')).toBe('7');
  await type('Building', '77');
  // Keeping the address is switched on from the start, so one press turns it off.
  if (!isKept) await press('Add this location');
  await pressAll('PROCEED TO PICKUP TIME', toSummary, 'CHOOSE PAYMENT METHOD', 'RESERVE');
  await see('Your request has been sent');
  expect(latestOrder()?.deliveryAddress).toMatchObject({ building: '77', latitude: '24.7' });
  // The order has the address in both cases. Only the table of addresses tells them apart.
  expect(app.backend.store.count(addresses, 'where building = ?', '77')).toBe(isKept ? 1 : 0);
  await press('GO TO HOME PAGE');

  // The next request begins anew, with the addresses of the member.
  await askFor('noura', 'hiking-set', 'CHOOSE RENTAL DATES', dayIn(20), 'CHOOSE DELIVERY METHOD');
  await press('Delivery by Zumbal');
  // Waiting for the primary address makes sure that the list is drawn. Without that, the check
  // that 77 is absent could pass on a page that is still empty.
  expect(inOneLine(await see('Primary Address')).includes('77, ')).toBe(isKept);
  await pressAll('My Location', 'CONFIRM LOCATION');
  await see('Zip Code');
  // The same map position leads to an empty form, so nothing typed for the first request has
  // leaked into the second.
  expect(valueOf('Building')).toBe('');
});

test('the steps show an address that was changed on the summary', async () => {
  deviceAnswers.position = { latitude: 24.7, longitude: 46.7 };
  await askFor('noura', 'hiking-set', 'CHOOSE RENTAL DATES', dayIn(10), 'CHOOSE DELIVERY METHOD');
  await pressAll('Delivery by Zumbal', 'My Location', 'CONFIRM LOCATION');
  await type('Building', '77');
  await pressAll('PROCEED TO PICKUP TIME', toSummary, 'Edit: My Address', 'Primary Address', 'YES');
  await see('Total');
  // The first step back leaves the summary for the pickup time, the second reaches the form of the
  // address. It has to show the primary address and not the 77 typed before.
  goBack();
  goBack();
  await see('Confirm Location');
  expect([valueOf('Building'), valueOf('Street')]).toEqual(['12, 2', 'Olaya St']);
  await pressAll('PROCEED TO PICKUP TIME', toSummary, 'Delivery Fees');
  await see('Delivery Fees for the double rides');
  // The map begins there, too.
  await pressAll('Close', 'Edit: My Address', 'CONFIRM LOCATION');
  await see('Confirm Location');
  expect([valueOf('Building'), valueOf('Street')]).toEqual(['12, 2', 'Olaya St']);
});

// A row holds the record to edit, the taps and what the summary then says. It starts from two
// tents for five days at 850 SAR. One tent costs 5 × 85 = 425, two tents for two days 2 × 2 × 85 =
// 340, and the other delivery adds 45 to make 895. Where NO comes first, the choice is made again
// and then confirmed.
test.each<[what: string, taps: string[], read: string[]]>([
  ['Quantity', ['Less', 'UPDATE REQUEST', 'UPDATE REQUEST'], ['Total 425 SAR']],
  [
    'Rental Days',
    [dayIn(18), dayIn(19), 'UPDATE REQUEST'],
    [`FROM ${dayIn(18)} TO ${dayIn(19)} 2 Days`, 'Total 340 SAR'],
  ],
  [
    'Delivery Method',
    ['I will pick up the item', 'NO', 'I will pick up the item', 'YES'],
    ['I will pick up the item Pickup Time'],
  ],
  ['Delivery Method', ['Delivery by Zumbal', 'Primary Address', 'YES'], ['Total 895 SAR']],
  [
    'My Address',
    ['Secondary Address', 'NO', 'Secondary Address', 'YES'],
    ['12, Palm Street 12345, Al Olaya, Riyadh'],
  ],
  ['Pickup Time', ['Close'], ['I am flexible with time']],
])('a renter changes their mind about %s before they pay: %j', async (what, taps, read) => {
  const { store } = app.backend;
  const home = store.first(addresses, `memberId = 'member-noura'`);
  // A copy of the member's address under another id gives them a secondary one to choose. It goes
  // in before the app opens.
  if (home) store.insert(addresses, { ...home, id: 'office', isDefault: false, street: 'Palm Street' });
  await askFor('noura', tent, ...twoForFiveDays, ...broughtHome, toSummary);
  await see('Total');
  await press(`Edit: ${what}`);
  await pressAll(...taps);
  await see('Order Summary');
  // The heading can be there before the new figures are, so each part is waited for.
  for (const part of read) await expect.poll(() => inOneLine()).toContain(part);
});

test('whoever wants the drill for some hours only is back at the summary, which has the new price', async () => {
  await askFor('noura', drill, 'CHOOSE RENTAL DATES', 'rent for days', dayIn(10));
  await pressAll('CHOOSE DELIVERY METHOD', 'I will pick up the item', toSummary, 'Edit: Rental Days');
  // A request for one day turns into one for two hours in a single edit, and both the price and
  // the length have to follow.
  await pressAll('rent for hours', 'Next month', inNextMonth, '10:00 - 11:00', '11:00 - 12:00');
  await press('UPDATE REQUEST');
  expect(inOneLine(await see('20 SAR'))).toContain('2 Hours');
});

const drone = { orderId: 'order-scheduledforrent-camera-drone-with-three-batteries-faisal' };

test('the hours of a request that was sent change after a yes', async () => {
  // The order is set back to waiting for approval before its page opens, so that the page offers
  // the edit.
  app.backend.store.update(orders, drone.orderId, { status: 'pendingapproval' });
  await app.open('faisal', 'OrderDetailsScreen', drone);
  await pressAll('Edit: Rental Hours', 'rent for hours');
  await see('✓ 17:00 - 18:00');
  // NO keeps the chosen hours on the page, so the same button can be pressed again and confirmed.
  await pressAll('19:00 - 20:00', 'UPDATE REQUEST', 'NO', 'UPDATE REQUEST', 'YES');
  await see('2 Hours');
});

test('an item that somebody has for some hours can’t be had for that day', async () => {
  const rental = app.backend.store.find(orders, drone.orderId);
  const taken = readPlainDate(rental?.fromDate ?? '') ?? marketTime().today;
  await askFor('layan', rental?.productId ?? '', 'rent for days');
  // The days just before and just after the rental are pressed, so the range would have to cross
  // the taken day. It is refused, and two selected days remain instead of three.
  await pressAll(...[-1, 1].map((days) => formatDisplayDate(addDays(taken, days))));
  await see('You can only book consecutive days');
  await press('CLOSE');
  expect(text()).toContain('2 selected days');
});

test('hours for which others have two of three drills are left to whoever wants one', async () => {
  const { store } = app.backend;
  const rental = store.find(orders, drone.orderId);
  const day = writePlainDate({ ...addMonths(marketTime().today, 1), day: 5 });
  // The end hour isn't part of the rental: 10 to 12 takes the slots from 10:00 and from 11:00,
  // while the one from 12:00 stays free.
  const taken = { fromDate: day, toDate: day, fromHour: 10, toHour: 12, quantity: 2 };
  if (rental) store.insert(orders, { ...rental, ...taken, id: 'two-drills', productId: drill });
  await askFor('noura', drill, 'CHOOSE RENTAL DATES', 'rent for hours', 'Next month', inNextMonth);
  expect(await see('10:00 - 11:00')).not.toContain('✗ 10:00 - 11:00');
  // With two of three drills taken, one is left. The request above for one drill may have the
  // hours, and this one for two may not.
  await askFor('noura', drill, 'More', 'CHOOSE RENTAL DATES', 'rent for hours', 'Next month', inNextMonth);
  expect(await see('10:00 - 11:00')).toContain('✗ 10:00 - 11:00\n✗ 11:00 - 12:00\n12:00 - 13:00');
});

test('a request is there once, although the back end’s first answer gets lost', async () => {
  // The request reaches the back end and only its answer is lost, so asking again could leave a
  // second draft.
  app.failNext('RequestOrder', { lost: true });
  await askFor('noura', tent, ...twoForFiveDays, ...broughtHome, toSummary);
  expect(inOneLine(await see('Total'))).toContain('Total 850 SAR');
  // The count covers the drafts of all members, so it holds only while the store has no others.
  expect(app.backend.store.count(orders, `where status = 'draft'`)).toBe(1);
});
