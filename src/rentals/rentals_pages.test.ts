/*
 * Drives the pages and lists of rentals against a local back end and compares the words, pictures,
 * buttons and routes that a member meets. Tables of rows give a member, an order and the expected
 * text or destination; small helpers open a page, read it as one line and tap a button by a piece
 * of its name. The order of steps counts: stored data and settings are changed first, then the
 * page is opened as one member, and what arrives later is polled. The tests share one app and its
 * store.
 */
import { createElement } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';

import { appForTests, buttons, countPhotos, dayIn as day, hasPicture, press, text } from '#app/testing.tsx';
import { callBackend } from '#backend/client.ts';
import { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { topRoute } from '#core/navigation/stack.ts';
import { notifiedOrders, notifiedToday } from '#orders/life/order_steps.tsx';

import { noFees, orders } from '../../local_backend/tables.ts';
import { dataOf } from '../../local_backend/testing.ts';
import { RentalsList } from './my_rentals/RentalsList.tsx';
import { StatusChips } from './my_rentals/StatusChips.tsx';
import { OrderDetailsFeesSummary } from './order/OrderDetailsFeesSummary.tsx';
import { OrderRecords } from './order/OrderRecords.tsx';

const app = appForTests();

/**
 * An id is spelled as order, status, item and renter, joined by hyphens. Renter and lender open
 * the same id, each from their own side. A row further down cuts the item's id out of such a
 * string and depends on this spelling.
 */
const lens = 'order-pendingapproval-zoom-lens-70-200-mm-faisal';
const drone = 'order-scheduledforrent-camera-drone-with-three-batteries-faisal';
const lights = 'order-onrent-pair-of-studio-lights-faisal';
const tablet = 'order-extendrequest-tablet-with-a-pen-faisal';
const projector = 'order-scheduledforrent-home-projector-faisal';
const camcorder = 'order-expired-camcorder-for-long-events-faisal';
const camera = 'order-completed-mirrorless-camera-with-two-lenses-faisal';

/**
 * Puts the page on one line: a line break becomes a bar, so "Quantity" above "1" reads "Quantity |
 * 1". The invisible direction marks U+2066 to U+2069 are taken out, or strings that look equal
 * would differ.
 */
const read = (): string =>
  text()
    .replaceAll(/[\u2066-\u2069]/g, '')
    .replaceAll('\n', ' | ');

/**
 * The keys go into the test names, so a failure reads almost as a sentence; the values are the
 * route names.
 */
const pages = {
  'the order': 'OrderDetailsScreen',
  earnings: 'OrderFeesDetailsScreen',
  past: 'PastRentalDetailsScreen',
} as const;
/**
 * Taken from the keys above, so a row with a page that isn't listed there fails to compile.
 */
type Page = keyof typeof pages;

/**
 * Passes the order's id alone, without the rental that a list hands along, so the page has to get
 * the order by itself.
 */
const open = (who: string, page: Page, orderId: string) => app.open(who, pages[page], { orderId });

// The parts of a row, joined with bars, are the whole text of the page, so an extra line fails as
// well as a missing one. The amounts can be followed by hand: for the lens the renter pays 95 x 3
// = 285, plus 20 for delivery, 305 in all. The lender gets that 305 less a service fee of 29,
// which is 276. The "#" stands for the order's reference number.
test.each<[who: string, orderId: string, page: Page, ...parts: string[]]>([
  [
    'faisal',
    lens,
    'the order',
    '[Back] | Zoom lens 70–200 | Pending approval | Order ID: # | Al Malqa, Riyadh, Saudi Arabia | 95 SAR/day',
    '[Verified] | [Noura O] | Noura O | [Rating] | 4.5 | REPORT | SEND MESSAGE',
    `Rental Days | [Edit: Rental Days] | FROM | ${day(6)} | TO | ${day(8)} | 3 Days`,
    'Pickup Time | [Edit: Pickup Time] | PREFERRED TIME TO RECEIVE THE ITEM | 9:00 AM - 12:00 PM | 12:00 PM - 3:00 PM',
    'PREFERRED TIME TO RETURN THE ITEM | 6:00 PM - 11:00 PM',
    'Quantity | 1 | Delivery Method | [Edit: Delivery Method] | Lender will deliver',
    'My Address | [Edit: My Address] | 12 & 2, Olaya St | 12345, Al Olaya, Riyadh | Saudi Arabia',
    'Payment Method | Online Payment',
    'Fees Summary | Rental Fees | 285 SAR | Lender Delivery Fee | [Delivery Fees] | 20 SAR | Total | 305 SAR',
    'See how it’s calculated | Security Deposit Amount | 500 SAR | Will be reserved on your card until safe item return. | CANCEL REQUEST',
  ],
  [
    'noura',
    lens,
    'the order',
    '[Back] | Zoom lens 70–200 | Pending approval | Order ID: # | 95 SAR/day',
    '[Verified] | [Faisal H] | Faisal H | [Rating] | 4.8 | REPORT | SEND MESSAGE',
    `Rental Days | FROM | ${day(6)} | TO | ${day(8)} | 3 Days`,
    'Pickup Time | PREFERRED TIME TO RECEIVE THE ITEM | 9:00 AM - 12:00 PM | 12:00 PM - 3:00 PM',
    'PREFERRED TIME TO RETURN THE ITEM | 6:00 PM - 11:00 PM',
    'Quantity | 1 | Delivery Method | I will deliver',
    'Borrower Address | Al Olaya, Riyadh, Saudi Arabia',
    'Payout Details | Najd National Bank | Primary',
    'Fees Summary | Rental Fees | 285 SAR | Lender Delivery Fee | [Delivery Fees] | 20 SAR | Service Fees | -29 SAR | Total | 276 SAR',
    'See how it’s calculated | REJECT | ACCEPT REQUEST',
  ],
  [
    'faisal',
    lights,
    'the order',
    '[Back] | Pair of studio lights | On rent | Order ID: # | Al Rawdah, Riyadh, Saudi Arabia | 70 SAR/day',
    '[Verified] | [Noura O] | Noura O | [Rating] | 4.5 | REPORT | SEND MESSAGE',
    `Rental Days | FROM | ${day(-2)} | TO | ${day(4)} | 7 Days`,
    'Pickup Time | I am flexible with time to | receive and return the item.',
    'Quantity | 2 | Delivery Method | Zumbal will deliver',
    'My Address | 12 & 2, Olaya St | 12345, Al Olaya, Riyadh | Saudi Arabia',
    'Payment Method | Online Payment',
    'Fees Summary | Rental Fees | 770 SAR | Quantity | 2 | Zumbal Delivery Fee | [Delivery Fees] | 45 SAR | Total | 815 SAR',
    'See how it’s calculated | CONFIRM RETURN | EXTEND DATES',
  ],
  [
    'noura',
    tablet,
    'the order',
    '[Back] | Tablet with a pen | Extension requested | Order ID: # | 50 SAR/day',
    '[Verified] | [Faisal H] | Faisal H | [Rating] | 4.8 | REPORT | SEND MESSAGE',
    `Rental Days | FROM | ${day(-3)} | TO | ${day(1)} | 5 Days`,
    `Extension Request | UNTIL | ${day(3)} | FEES | 25 SAR | 2 Days`,
    'Pickup Time | Borrower is flexible with time to | receive and return the item.',
    'Quantity | 1 | Delivery Method | Borrower will pickup & return',
    'Payout Details | Najd National Bank | Primary',
    'Fees Summary | Rental Fees | 250 SAR | Service Fees | -25 SAR | Total | 225 SAR',
    'See how it’s calculated | REJECT | ACCEPT REQUEST',
  ],
  [
    'faisal',
    camera,
    'past',
    '[Back] | Lumo R5 camera | Completed | Order ID: # | Al Nakheel, Riyadh, Saudi Arabia | 150 SAR/day',
    '[Verified] | [Noura O] | Noura O | [Rating] | 4.5',
    `Rental Days | FROM | ${day(-12)} | TO | ${day(-9)} | 4 Days`,
    'Pickup Time | I am flexible with time to | receive and return the item.',
    'Quantity | 1 | Delivery Method | I will pick up the item',
    'Payment Method | Online Payment',
    'Fees Summary | Rental Fees | 600 SAR | Total | 600 SAR',
    'See how it’s calculated | Security Deposit Amount | [Security Deposit] | 500 SAR',
    'Interested in borrowing this item again? | CHECK AVAILABILITY',
  ],
  [
    'noura',
    camera,
    'earnings',
    '[Back] | Lumo R5 camera | Completed | Order ID: # | ✗ | Al Nakheel, Riyadh | 150 SAR/day',
    '[Verified] | [Faisal H] | Faisal H | [Rating] | 4.8',
    `Rental Days | FROM | ${day(-12)} | TO | ${day(-9)} | 4 Days`,
    'Pickup Time | Borrower is flexible with time to | receive and return the item.',
    'Quantity | 1 | Delivery Method | Borrower will do the pick up',
    'Payout Details | Najd National Bank | Primary',
    'Payment Method | Online Payment',
    'Fees Summary | Rental Fees | 600 SAR | Service Fees | -60 SAR | Total | 540 SAR',
    'See how it’s calculated | Security Deposit Amount | [Security Deposit] | 500 SAR',
  ],
])('what %s reads of %s: %s', async (who, orderId, page, ...parts) => {
  await open(who, page, orderId);
  // The reference number and the pictures are taken from the back end's answer, so the table
  // doesn't have to repeat them.
  const order = dataOf(await callBackend('getOrderDetails', { body: { OrderId: orderId } }));
  // Polled, because the order may come after the page is there. A plain string as the pattern
  // replaces the first match alone, so a row has room for one "#".
  await expect.poll(read).toBe(parts.join(' | ').replace('#', order?.referenceNumber ?? ''));
  // The text can't tell whether the right pictures are shown: the item's, and that of the member
  // on the other side.
  for (const photo of [order?.productImage, order?.memberImage]) expect(hasPicture(photo)).toBe(true);
});

// These rows check a piece of the page instead of all of it. The drone is rented by the hour and
// takes two rows, as its date stands between "DATE" and "TIME" and is left out; 17:00 to 20:00
// makes the 3 hours.
test.each([
  [
    'noura',
    lights,
    'Delivery Method | Zumbal will deliver | Borrower Address | Al Olaya, Riyadh, Saudi Arabia | Payout',
  ],
  ['noura', drone, 'Rental Hours | DATE |'],
  ['noura', drone, '| TIME | 17:00 - 20:00 | 3 Hours | Quantity | 1 |'],
  // Nothing is held on their card.
  ['faisal', camcorder, 'Security Deposit Amount | [Security Deposit] | 300 SAR | CANCEL'],
])('%s reads of %s: %s', async (who, orderId, part) => {
  await open(who, 'the order', orderId);
  // Read once, without polling, so the order must be on the page by the time open resolves.
  expect(read()).toContain(part);
});

// A markup of 15 percent on 95 gives 109.25, which the renter reads as 110, while the lender still
// reads 95. For the drone the order carries 20 and the setting says 15, so the two rates can't be
// mistaken for each other.
test.each([
  ['faisal', lens, '110 SAR/day'],
  ['noura', lens, '95 SAR/day'],
  // Hours don't tell it by themselves: the markup may have been another one then.
  ['noura', drone, '245 SAR/day'],
])('with a markup, %s reads on the photo of %s: %s', async (who, orderId, price) => {
  const { store } = app.backend;
  const { configuredMarkupRate } = appValues;
  // A module-wide value that other tests read too. The callback below puts it back even when this
  // test fails.
  appValues.configuredMarkupRate = '15';
  onTestFinished(() => {
    appValues.configuredMarkupRate = configuredMarkupRate;
  });
  // The default covers an order without fees as well as one that isn't found.
  const { fees = noFees } = store.find(orders, orderId) ?? {};
  // The spread keeps the order's other fees and changes the markup alone. It has to happen before
  // the page opens, which then loads the changed order.
  store.update(orders, orderId, { fees: { ...fees, markup: orderId === drone ? 20 : 15 } });
  await open(who, 'the order', orderId);
  await expect.poll(read).toContain(price);
});

/**
 * Matches by these two fields and leaves the rest of the member open. In the rows below the member
 * to review is the other side: the lender is led to the borrower, the renter to the lender.
 */
const faisal = expect.objectContaining({ memberId: 'member-faisal', isBorrower: true }) as unknown;
const noura = expect.objectContaining({ memberId: 'member-noura', isBorrower: false }) as unknown;

// The last column lists the arguments that matter; others may be there too, and an empty object
// asks for no field at all. The slice cuts "order-completed-" (16 characters) and the hyphen with
// the renter's name (7) off the camera's id, which leaves "mirrorless-camera-with-two-lenses", the
// id of the item.
test.each<[who: string, orderId: string, page: Page, button: string, opened: string, given: object]>([
  ['faisal', lens, 'the order', 'Zoom lens', 'ProductDetailsScreen', { productId: 'zoom-lens-70-200-mm' }],
  ['noura', camera, 'earnings', '150 SAR', 'ProductDetailsScreen', { productId: camera.slice(16, -7) }],
  // Its house is told once it has to be found.
  ['faisal', lens, 'the order', 'Al Malqa', 'ItemLocationMapScreen', { canZoom: false }],
  ['faisal', drone, 'the order', 'Makkah Rd', 'ItemLocationMapScreen', { canZoom: true }],
  ['faisal', lens, 'the order', 'Olaya St', 'ItemLocationMapScreen', { canZoom: true }],
  ['noura', lens, 'the order', 'Al Olaya', 'ItemLocationMapScreen', { canZoom: false, lat: 24.699 }],
  ['noura', lens, 'the order', 'Faisal H', 'MemberProfilePage', { memberId: 'member-faisal' }],
  ['noura', lens, 'the order', 'SEND MESSAGE', 'ChatPage', { orderId: lens, memberId: 'member-faisal' }],
  ['noura', camera, 'the order', 'WRITE REVIEW', 'MemberReviewScreen', { orderId: camera, member: faisal }],
  ['faisal', camera, 'the order', 'WRITE REVIEW', 'ItemReviewScreen', { orderId: camera, member: noura }],
  ['faisal', lights, 'the order', 'EXTEND DATES', 'ChangeDatesScreen', {}],
  ['faisal', drone, 'the order', 'EXTEND DATES', 'HourSlotPicker', {}],
  ['faisal', camera, 'past', 'CHECK AVAILABILITY', 'RentalPeriodTypeStep', {}],
  ['faisal', lens, 'the order', 'Edit: Pickup Time', 'PickupTimeScreen', {}],
  ['faisal', lens, 'the order', 'Edit: Delivery Method', 'DeliveryMethodStep', {}],
  ['faisal', lens, 'the order', 'Edit: My Address', 'LocationChooserSheet', {}],
])('%s, %s, %s: a tap on "%s" opens %s', async (who, orderId, page, button, opened, given) => {
  await open(who, page, orderId);
  await press(button);
  // The name is awaited first: until the new page is on top, the arguments would be those of the
  // page that was tapped.
  await expect.poll(() => topRoute()?.name).toBe(opened);
  expect(topRoute()?.arguments).toMatchObject(given);
});

test('a renter who waits for an answer is shown about where the item is, whatever the back end tells', async () => {
  // For another rental of the same item they have to know the house.
  app.backend.store.update(orders, drone, { productId: 'zoom-lens-70-200-mm' });
  // The renter now has a scheduled rental of the very item that this pending request is about, and
  // still opens the map from the pending one.
  await open('faisal', 'the order', lens);
  await press('Al Malqa');
  // Compared as a whole, unlike in the table above, so a further field that gives the house away
  // would fail here.
  expect(topRoute()?.arguments).toEqual({ lat: 24.819, lng: 46.605, canZoom: false });
});

test('only the renter may change a request, while it waits', async () => {
  // Lists what can be edited, in page order: "Edit: Pickup Time" becomes "Pickup Time".
  const changesOf = async (who: string, orderId: string) => {
    await open(who, 'the order', orderId);
    return buttons()
      .filter((name) => name.startsWith('Edit'))
      .map((name) => name.replace('Edit: ', ''));
  };
  expect(await changesOf('faisal', lens)).toEqual([
    'Rental Days',
    'Pickup Time',
    'Delivery Method',
    'My Address',
  ]);
  // Once the rental is scheduled, the renter has nothing left to edit.
  expect(await changesOf('faisal', projector)).toEqual([]);
  expect(await changesOf('noura', lens)).toEqual([]);
  // A request that has expired keeps one change, that of its days.
  expect(await changesOf('faisal', camcorder)).toEqual(['Rental Days']);
});

test('what an order costs adds up, also without its decimals', async () => {
  // Both fees end in a half. Rounded up one by one they would read 101 and 21, which makes 122
  // beside a total of 121; so 101 and 20 are expected.
  const order = RentalOrder.of({
    rentalFees: 100.5,
    borrowerPickupFlag: false,
    deliveryFees: 20.5,
    total: 121,
  });
  await app.show(createElement(OrderDetailsFeesSummary, { order }));
  expect(read()).toContain(
    'Rental Fees | 101 SAR | Delivery Fees | [Delivery Fees] | 20 SAR | Total | 121 SAR',
  );
});

test('where nobody was asked when the item changes hands, no empty list says so', async () => {
  // The borrower isn't flexible, yet no preferred times are given, so there is nothing to put
  // under the heading.
  const order = RentalOrder.of({ rentForDaysFlag: true, flexibleFlag: false });
  await app.show(createElement(OrderRecords, { order, availableQuantity: 1, onEdit: undefined }));
  expect(text()).not.toContain('Pickup Time');
});

test('a renter may take more of an item that there are several of', async () => {
  const order = RentalOrder.of({ orderStatus: 'status-pendingapproval', isLender: false, quantity: 1 });
  const onEdit = vi.fn<(edited: string) => void>();
  // Shows the same order again with another number in stock, so a difference between the two calls
  // comes from that number.
  const records = (availableQuantity: number) =>
    app.show(createElement(OrderRecords, { order, availableQuantity, onEdit }));
  await records(1);
  // With a single one available there is no other quantity to choose.
  expect(buttons()).not.toContain('Edit: Quantity');
  await records(3);
  await press('Edit: Quantity');
  // The callback gets a key for the edited part, not the label on the button. The exact count also
  // shows that drawing the page twice called nothing.
  expect(onEdit).toHaveBeenCalledExactlyOnceWith('qtyEdit');
});

test('a lender reminds the renter of a missed request once', async () => {
  // Looks buttons up by how their names begin, so it gives an empty list once the reminder is
  // gone.
  const reminders = () => buttons().filter((name) => name.startsWith('NOTIFY'));
  await open('noura', 'the order', camcorder);
  expect(reminders()).toHaveLength(1);
  // Publishes the mark for today instead of tapping the button. What is tested is that an open
  // page follows the shared value, not that a reminder is sent.
  notifiedOrders.publish([notifiedToday(camcorder)]);
  await expect.poll(reminders).toEqual([]);
});

/**
 * Serves twice: as the arguments that open the list of requests, and as those expected when the
 * lender taps the lens. The count of 2 agrees with "2 Requests" on the card.
 */
const requests = { productId: 'zoom-lens-70-200-mm', orderStatus: 'status-pendingapproval', count: 2 };
/**
 * Three entries draw the list by itself and take no member, so they depend on who opened the app
 * before. The other two open a page and name their member, who has to be the one in the row.
 */
const lists = {
  rents: () => app.show(createElement(RentalsList, { isRenting: true, isPast: false })),
  'has rented': () => app.show(createElement(RentalsList, { isRenting: true, isPast: true })),
  'may rent again': () => app.open('faisal', 'PreviousRentalsScreen'),
  lends: () => app.show(createElement(RentalsList, { isRenting: false, isPast: false })),
  'is asked for': () => app.open('noura', 'ItemRequestsScreen', requests),
};
type List = keyof typeof lists;

/**
 * The shell is opened first, because that call says which member the list is for.
 */
async function openList(who: string, list: List): Promise<void> {
  await app.open(who, 'MainShell');
  await lists[list]();
}

// Each side reads its own total. For the lights the renter reads 815, which is 770 and 45 for
// delivery; the lender reads 693, which is 770 less 77. The request from day 7 to day 11 lasts
// five days: 95 x 5 = 475, less 48, gives 427.
test.each<[who: string, list: List, card: string]>([
  [
    'faisal',
    'rents',
    `Pending return | Studio microphone | FROM | ${day(-3)} | TO | ${day(-1)} | TOTAL FEES | 150 SAR | TAKE ACTION`,
  ],
  [
    'faisal',
    'rents',
    `On rent | Pair of studio lights | FROM | ${day(-2)} | TO | ${day(4)} | TOTAL FEES | 815 SAR | VIEW DETAILS`,
  ],
  ['faisal', 'has rented', `Cancelled | Camcorder | FROM | ${day(9)} | TO | ${day(10)}`],
  [
    'faisal',
    'may rent again',
    `Completed | Lumo R5 camera | FROM | ${day(-12)} | TO | ${day(-9)} | TOTAL FEES | 600 SAR | VIEW DETAILS`,
  ],
  [
    'noura',
    'lends',
    `2 Requests | Zoom lens 70–200 | FROM | ${day(6)} | TO | ${day(8)} | TOTAL FEES | 276 SAR | TAKE ACTION`,
  ],
  [
    'noura',
    'lends',
    `On rent | Pair of studio lights | FROM | ${day(-2)} | TO | ${day(4)} | TOTAL FEES | 693 SAR | TAKE ACTION`,
  ],
  [
    'noura',
    'is asked for',
    `Pending approval | Zoom lens 70–200 | FROM | ${day(7)} | TO | ${day(11)} | TOTAL FEES | 427 SAR | TAKE ACTION`,
  ],
])('among what %s %s: %s', async (who, list, card) => {
  await openList(who, list);
  expect(read()).toContain(card);
  // Asks for at least one photo on the list, not for that of a certain card.
  expect(countPhotos()).toBeGreaterThan(0);
});

// Where a rental is expected among the arguments, its id is enough to match. The details page is
// given it so that it has something to show at once, which the next test relies on.
test.each<[who: string, list: List, item: string, opened: string, given: object]>([
  ['faisal', 'rents', 'Tablet', 'OrderDetailsScreen', { orderId: tablet, rental: { id: tablet } }],
  ['faisal', 'may rent again', 'Lumo', 'PastRentalDetailsScreen', { orderId: camera }],
  ['noura', 'lends', 'Zoom lens', 'ItemRequestsScreen', requests],
  ['noura', 'is asked for', 'Zoom lens', 'OrderDetailsScreen', { orderId: lens, rental: { id: lens } }],
])('among what %s %s, a tap on "%s" opens %s', async (who, list, item, opened, given) => {
  await openList(who, list);
  await press(item);
  expect(topRoute()).toMatchObject({ name: opened, arguments: given });
});

test('a rental that was tapped in a list is there before its order has come', async () => {
  await app.open('faisal', 'MainShell');
  // Asks for the first page of the rentals that aren't past, seen as the renter, where the lens is
  // waiting for approval.
  const query = { rentingFlag: true, pageNumber: 0, pastRentalsFlag: false };
  const rentals = dataOf(await callBackend('getRentals', { body: query }))?.rentals ?? [];
  // The list may hold null entries, which the optional read passes over; the fallback turns null
  // into undefined for the page's argument.
  const rental = rentals.find((each) => each?.id === lens) ?? undefined;
  // The page is there as soon as its order is asked for.
  void pushPage('OrderDetailsScreen', { orderId: lens, rental });
  await expect.poll(() => topRoute()?.name).toBe('OrderDetailsScreen');
  // Deliberately not polled: waiting would let the test pass on the fetched order, while these
  // words have to come from the rental.
  expect(read()).toContain(`Zoom lens 70–200 | Pending approval | Order ID: ${rental?.referenceNumber}`);
  expect(hasPicture(rental?.image)).toBe(true);
  // The early page can be used as well: the item's id is known from the rental, so the tap leads
  // on.
  await press('Zoom lens');
  expect(topRoute()?.arguments).toEqual({ productId: 'zoom-lens-70-200-mm' });
});

test('the chosen status is let go by another tap, and by "All"', async () => {
  const chosen = vi.fn<(status: { value: string | null } | null) => void>();
  // The chips are told which status is chosen and report taps through onChoose, so the test has to
  // draw them again with the new choice.
  const chips = (status: Parameters<typeof StatusChips>[0]['chosen'], isPast = false) =>
    app.show(createElement(StatusChips, { isPast, chosen: status, onChoose: chosen }));
  await chips(null);
  await press('On rent');
  // Without a call there is no last one; the empty list then leaves onRent undefined, and the next
  // line fails clearly.
  const [onRent] = chosen.mock.lastCall ?? [];
  expect(onRent?.value).toBe('OnRent');
  // Both ways start with "On rent" chosen, hence the fresh drawing in each round.
  for (const name of ['On rent', 'All']) {
    await chips(onRent as Parameters<typeof chips>[0]);
    await press(name);
    // The list holds the arguments of the call: a single null, which means that no status is
    // chosen.
    expect(chosen.mock.lastCall).toEqual([null]);
  }
});
