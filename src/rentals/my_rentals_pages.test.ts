/*
 * Drives the rentals pages in a running app against the local backend: a test signs in as a
 * member, presses labels and waits for text to appear. Some tests write to the backend's store
 * behind the app's back, and noteChange is what tells the app of it. Answers prepared with
 * app.failNext must be set just before the request they are meant for.
 */
import { createElement } from 'react';
import { expect, test } from 'vitest';

import { appForTests, inOneLine, isChosen, press, pressAll, see, text } from '#app/testing.tsx';
import { noteChange } from '#backend/changes.ts';
import { callBackend } from '#backend/client.ts';
import { systemBack } from '#core/navigation/navigation.ts';
import { mainTabsController, tabIndex } from '#home/main_tabs_controller.ts';
import { currentRentals } from '#orders/current_rentals.ts';
import { pastRentalsFlag, rentingFlag } from '#orders/shown_rentals.ts';

import { orders, products } from '../../local_backend/tables.ts';
import { dataOf } from '../../local_backend/testing.ts';
import { MyRentalsScreen } from './my_rentals/MyRentalsScreen.tsx';

const app = appForTests();

/**
 * The shell is opened first and the screen is then shown inside the running app. Null opens it for
 * a guest.
 */
async function openRentals(who: string | null): Promise<void> {
  await app.open(who, 'MainShell');
  await app.show(createElement(MyRentalsScreen));
}

test('a lender finds what they lend now, and page by page what they have lent before', async () => {
  await openRentals('noura');
  await see('Rent almost anything');
  expect(isChosen("I'm Renting")).toBe(true);
  await press("I'm Lending");
  await see('Extension requested Tablet with a pen');
  expect(isChosen("I'm Lending")).toBe(true);
  await press('On rent');
  // The tick marks the chosen chip. The second "On rent" is already the status on the card of the
  // studio lights.
  await see('✓ On rent Pending return On dispute On rent Pair of studio lights');
  expect(text()).not.toContain('Tablet with a pen');
  // A second tap lets the status go.
  await press('On rent');
  await see('Tablet with a pen');

  await press('Show Past Rentals');
  await see('Past Rentals');
  await see('Completed Cancelled Rejected Expired Void Expired Camcorder');
  // Each card says TOTAL FEES once, and splitting gives one piece more than there are cards: 11
  // pieces for 10 cards.
  const countCards = () => text().split('TOTAL FEES').length - 1;
  expect(countCards()).toBe(10);
  await press('Show More');
  // The next ten are added below the first ten, once their answer has come; hence the polling.
  await expect.poll(countCards).toBe(20);
  await press('Back');
  await see('My Rentals');
  await see('Tablet with a pen');
});

test('an item that was named in the other language only goes by that name', async () => {
  const { store } = app.backend;
  const { id: productId = '', arabicName = '' } = store.first(products, `name = 'Tablet with a pen'`) ?? {};
  // With this name cleared the Arabic one is all that is left. It must show in the lender's list
  // and on the item's page for another member.
  store.update(products, productId, { name: '' });
  await openRentals('noura');
  await press("I'm Lending");
  await see(`Extension requested ${arabicName}`);
  await app.open('faisal', 'ProductDetailsScreen', { productId });
  await see(arabicName);
});

test('the phone’s own way back leads from past rentals to the present ones first', async () => {
  await openRentals('noura');
  await press('Past Rentals');
  await see('Completed');
  // True means that the step back was used up within the screen, from past to present rentals.
  // False means that the screen had nothing left to go back from.
  expect(systemBack()).toBe(true);
  await see('Rent almost anything');
  expect(systemBack()).toBe(false);
});

test('who has lent nothing before is told so, on the page of what is past', async () => {
  await openRentals('faisal');
  // The side is changed while past rentals are shown, so the screen must stay with the past.
  // Present rentals would show the hint for beginners instead.
  await pressAll('Past Rentals', "I'm Lending");
  await see('No results found');
});

test('where nothing has the chosen status, another one can be chosen', async () => {
  await openRentals('lama');
  // That is all there is.
  expect(await see('Zoom lens')).not.toContain('Show More');
  await press('On rent');
  await see('No results found');
  await press('All');
  await see('Zoom lens');
});

test('a rental that has changed is shown as it is now, also when only its page has learnt of it', async () => {
  // Writes to the store alone; the app doesn't learn of it from this.
  const change = (status: 'scheduledforrent' | 'onrent') =>
    app.backend.store.update(orders, 'order-pendingapproval-zoom-lens-70-200-mm-faisal', { status });
  await openRentals('faisal');
  await see('Pending approval Zoom lens');
  change('scheduledforrent');
  // Makes the open list ask again, without a tap.
  noteChange('orders');
  await see('Scheduled for rent Zoom lens');
  // This change isn't announced. The order's own page loads the new status when it opens, and the
  // list must have it after the way back.
  change('onrent');
  await press('Zoom lens');
  await see('Order ID');
  await press('Back');
  await see('On rent Zoom lens');
});

test('only a lender is told of the requests that stand behind a rental', async () => {
  await app.open('faisal', 'MainShell');
  const query = { rentingFlag: true, pageNumber: 0, pastRentalsFlag: false };
  const page = dataOf(await callBackend('getRentals', { body: query }));
  // The counts become 0, 2, 4 and so on, so that from the second rental on there are requests that
  // a renter must not see.
  const rentals = page?.rentals?.map((rental, index) => ({ ...rental, requestCount: index * 2 }));
  // The true page has to be fetched before this, or that call would use up the prepared answer.
  app.failNext('GetRentals', { body: { status: 200, data: { ...page, rentals } } });
  await app.show(createElement(MyRentalsScreen));
  const read = await see('Pending approval Zoom lens');
  expect(read).not.toContain('Requests');
  await press('Tablet');
  await see('Order ID');
});

test.each([
  // He rents out nothing and never has.
  ['faisal', false],
  ['lama', true],
])('who lends nothing now is shown how to begin, and the past if there is one: %s', async (who, hasLent) => {
  await openRentals(who);
  await press("I'm Lending");
  await see("You don't have any rent requests yet");
  // The way to the past is offered on this side only if something was lent before.
  expect(text().includes('Past Rentals')).toBe(hasLent);
  if (hasLent) {
    await press('Past Rentals');
    await see('Completed');
    await press('Back');
  }
  // The empty lending side must not stick: both members rent something themselves.
  await press("I'm Renting");
  await see('TOTAL FEES');
});

test.each([
  ['rents now', true, false, 'Pending approval Zoom lens'],
  ['lends now', false, false, "You don't have any rent requests yet"],
  ['has rented', true, true, 'Cancelled Camcorder'],
])('what is asked for while the app starts isn’t taken for what the member %s', async (...row) => {
  const [, isRenting, isPast, shown] = row;
  await app.open('faisal', 'MainShell');
  // Left unawaited on purpose of the test: its answer holds current rentals of the renting side,
  // which useRentals accepts for the first row alone. The other two rows must ask for their own.
  void currentRentals.ask();
  rentingFlag.publish(isRenting);
  pastRentalsFlag.publish(isPast);
  await app.show(createElement(MyRentalsScreen));
  await see(shown);
});

test('a newcomer begins with the categories, or with an item of their own', async () => {
  await openRentals('layan');
  await press('RENT NOW!');
  await expect.poll(() => mainTabsController.state.index).toBe(tabIndex.categories);
  await pressAll("I'm Lending", 'POST ITEM');
  await see('Where will your item show?');
});

test('a newcomer has rented nothing that could be rented again', async () => {
  await app.open('layan', 'PreviousRentalsScreen');
  await see('You have no rentals');
});

test('a guest is asked to sign in, on either side', async () => {
  await openRentals(null);
  await see('My Rentals');
  await press('RENT NOW!');
  await see('Please login to start renting items');
  // The first request to sign in has to be closed before the other side can be pressed.
  await pressAll('Close', "I'm Lending", 'POST ITEM');
  await see('Please login to start posting items');
  await press('Close');
  // Turning down the sign-in leaves the chosen side as it was.
  await expect.poll(() => isChosen("I'm Lending")).toBe(true);
});

test('all who ask for one item are on a page of their own, also those who came since', async () => {
  const item = { productId: 'zoom-lens-70-200-mm', orderStatus: 'status-pendingapproval' };
  // Their status has a name in the configuration, whatever the list tells.
  app.failNext('GetRentals', { without: 'orderStatusName' });
  // The page is told of 1 request while the backend has 2. The heading must follow the total in
  // the answer.
  await app.open('noura', 'ItemRequestsScreen', { ...item, count: 1 });
  await see('All Requests');
  await see('2 Requests available for this item Pending approval Zoom lens');
  await press('Zoom lens', { which: 2 });
  await see('REJECT');
  await press('Back');
  // Cancels every order of the item, so no pending request is left to list.
  for (const { id } of app.backend.store.select(orders, 'where productId = ?', item.productId))
    app.backend.store.update(orders, id, { status: 'cancelled' });
  noteChange('orders');
  await see('No results found');
  // The line with the count has to go as well, not stay with the number it had.
  expect(inOneLine()).not.toContain('available for this item');
});
