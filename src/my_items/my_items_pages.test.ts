/*
 * Drives a lender's pages by pressing and reading texts, with the local back end behind them: the
 * list with its search and filters, then an item's page with freezing, deleting and editing. The
 * lender is noura, except in the first test, where layan has no items. Where a test needs another
 * start, or an outcome that the screen doesn't tell, it goes to the back end's store directly.
 * Requests that are to fail are announced with failNext before the press that sends them.
 */
import { expect, test } from 'vitest';

import {
  appForTests,
  dayIn,
  inOneLine,
  isChosen,
  press,
  pressAll,
  pressEnter,
  see,
  seeNotice,
  tapTwice,
  text,
  type,
  valueOf,
} from '#app/testing.tsx';
import { applyLanguageCode } from '#core/language.ts';
import { goBack } from '#core/navigation/navigation.ts';
import { mainTabsController, tabIndex } from '#home/main_tabs_controller.ts';
import { hasDraftItemsFlag } from '#items/new_listing.ts';
import { rentingFlag } from '#orders/shown_rentals.ts';
import { deviceAnswers } from '#platform/device_answers.ts';

import { addDays, today } from '../../local_backend/orders/period.ts';
import { products } from '../../local_backend/tables.ts';

const app = appForTests();

const camera = 'Cinema camera set';
const drone = 'Camera drone';
const lens = 'Zoom lens 70–200';
const lumo = 'Lumo R5 camera';

/** Noura's, in the order in which they stand there. */
function listed(): string[] {
  // The lines of the screen give the order, and a line counts only if it is a name as a whole. So
  // "Camera drone" within a sentence isn't taken for a listed item.
  const lines = text().split('\n');
  // Chosen by member alone, whatever the status, so removed items are among the names too. Only
  // the screen decides whether they are listed.
  const names = app.backend.store.select(products, "where memberId = 'member-noura'").map(({ name }) => name);
  return lines.filter((line) => names.includes(line));
}

/**
 * Waits for the one button that also stands on the page of an item that can't be edited or
 * deleted, so this works for the drone as well.
 */
async function openItem(name: string): Promise<void> {
  await app.open('noura', 'MyItemsScreen');
  await press(name);
  await see('View Past rentals');
}

test('whoever has listed nothing is told so, and can begin', async () => {
  await app.open('layan', 'MyItemsScreen');
  // The whole text is compared, so a search field or a filter button would fail this. In
  // useMyItems, canBeSearched stays false until an item has been listed.
  expect(text()).toBe("[Back]\nMy items\nMy items\nYou haven't posted any items\nADD A NEW ITEM");
  await press('ADD A NEW ITEM');
  await see('Where will your item show?');
});

test('the card of an item tells what it is, what it brings, and how it stands', async () => {
  await app.open('noura', 'MyItemsScreen');
  // The second and third texts run on into the status of the card below. This shows that an item
  // which is scheduled or on rent has no [Delete Item], unlike the available one in the first.
  for (const card of [
    'Available Lumo R5 camera Photography Price Per Day 150 SAR Security Deposit 500 SAR Featured Free Delivery [Delete Item]',
    'Scheduled for rent Camera drone Photography Price Per Day 245 SAR Security Deposit 1,000 SAR Featured On rent',
    'On rent Tablet with a pen Electronics Books & study Price Per Day 50 SAR Security Deposit 400 SAR Free Delivery Available',
  ])
    expect(inOneLine()).toContain(card);
  expect(document.querySelectorAll('article img[src*="/items/"]')).toHaveLength(listed().length);
});

/**
 * Choices of different kinds narrow the list together: of the two items on rent, 'Yes' keeps the
 * tablet, which has a security deposit, and a price order sorts what is left. In the last row
 * Frozen, Yes and Low to High are each tapped twice, which leaves Draft alone.
 */
const filters: [chosen: string[], shown: string[]][] = [
  [['Draft'], ['Interview mic']],
  [['Scheduled For Rent'], [drone]],
  [
    ['On Rent', 'Low to High'],
    ['Tablet with a pen', 'Pair of studio lights'],
  ],
  [['Pending Return'], ['Studio microphone']],
  [['On Dispute'], ['Coffee machine']],
  [['Frozen'], ['Camera with flash']],
  [
    ['Available', 'High to Low'],
    [camera, lumo, 'Camcorder', lens],
  ],
  [['Free delivery', 'No'], ['Pair of studio lights']],
  [['On Rent', 'Yes'], ['Tablet with a pen']],
  // A second tap takes a choice back.
  [['Frozen', 'Yes', 'Low to High', 'Draft', 'Yes', 'Low to High', 'Frozen'], ['Interview mic']],
];

test('a lender who filters their items sees those that they mean', async () => {
  await app.open('noura', 'MyItemsScreen');
  for (const [chosen, shown] of filters) {
    // All rows run in one opened app, so the choices of the row before have to be cleared first.
    await pressAll('Filter', 'CLEAR SELECTION', ...chosen, 'SHOW RESULT');
    // The list changes only once the back end has answered, so it is polled. The message tells
    // which row failed.
    await expect.poll(listed, { message: chosen.join() }).toEqual(shown);
  }
});

test('a lender searches or filters, and is always told by what', async () => {
  await app.open('noura', 'MyItemsScreen');
  // Kept before anything is searched, as the measure for the whole list at the end.
  const all = listed();
  await type('Search', 'cinema');
  await pressEnter('Search');
  await expect.poll(listed).toEqual([camera]);
  const chosen = ['High to Low', 'On Rent', 'Free delivery', 'No'];
  await pressAll('Filter', ...chosen, 'SHOW RESULT');
  await expect.poll(listed).toEqual(['Pair of studio lights']);
  // A filter takes the place of the search: filterBody sends an empty keyword, and the field has
  // to agree with that.
  expect(valueOf('Search')).toBe('');
  await press('Filter');
  const choices = ['Low to High', 'Draft', 'Zumbal will deliver', 'Yes', ...chosen];
  // The first four of the choices were never tapped and the rest are the chosen ones, so this
  // checks both that the sheet remembers and that it marks nothing else.
  expect(choices.filter(isChosen)).toEqual(chosen);
  // On Rent is taken back and Draft added, but without SHOW RESULT neither reaches the list.
  await pressAll('On Rent', 'Draft', 'Close');
  // The cross changes nothing.
  await expect.poll(listed).toEqual(['Pair of studio lights']);
  await type('Search', 'kayak');
  await pressEnter('Search');
  await see('No results found');
  await press('Filter');
  // The other way round, a search takes the place of the filter, so the sheet opens with nothing
  // chosen.
  expect(choices.filter(isChosen)).toEqual([]);
  await press('Close');
  // Emptying the field is enough to get the whole list back, without Enter.
  await type('Search', '');
  await expect.poll(listed).toEqual(all);
  await pressAll('Filter', 'Frozen', 'CLEAR SELECTION', 'SHOW RESULT');
  await expect.poll(listed).toEqual(all);
});

test('in Arabic an amount of money has its number on the right', async () => {
  applyLanguageCode('ar');
  await app.open('noura', 'MyItemsScreen');
  await press('طقم كاميرا سينمائية');
  // The right-to-left mark sets the direction of the line, and the isolate from U+2066 to U+2069
  // keeps the digits and the comma of 38,000 in their own order. So the number stands on the right
  // and SAR to its left.
  expect(await see('القيمة السوقية')).toContain('القيمة السوقية\n\u200F\u206638,000\u2069 SAR');
});

// Today's date is followed at once by the closing bracket, which tells that the day is free: a day
// that is taken has ", not available" before it.
test.each([
  [
    camera,
    '[Photo 3 of 3] Cinema camera set 5.0 (3) Reviews 589 views Like new Price 690 SAR a day 3,795 SAR a week 11,730 SAR a month',
    'Details 5,000 SAR Security Deposit 1 Item Available 2 Days Min. rental period 30 Days Max. rental period 5 Times Num. of Rental Times',
    'Calendar Availability SUN',
    `[${dayIn(0)}] `,
    'Category Photography Cameras Item Tags No tags added Retail Price 38,000 SAR Package Dimensions Large Fits into a car boot',
    'Delivery Method Allow borrower to pickup & return I will deliver 20 SAR - 35 SAR for both rides Zumbal will deliver 45 SAR for both rides',
    'Delivery fee within my 25km radius 20 SAR Delivery fee outside my 25km radius 35 SAR Item location [83, Dammam Rd, 12345, Al Olaya, Riyadh, Saudi Arabia]',
    `Freeze Item from ${dayIn(20)} to ${dayIn(23)} Unfreeze FREEZE MORE DAYS View Past rentals DELETE ITEM EDIT ITEM`,
  ],
  [
    lumo,
    'Price 35 SAR an hour 150 SAR a day',
    'Item Tags 4K Weddings Retail Price 8,900 SAR Hourly Availability [Schedule]',
    'I will deliver Free delivery Zumbal will deliver 45 SAR for both rides Item location',
    'FREEZE DAYS View Past rentals DELETE ITEM Featured EDIT ITEM',
  ],
  [drone, 'View Past rentals This item can’t be edited or deleted while it is requested or rented.'],
])('a lender reads all that they have told about an item: %s', async (name, ...parts) => {
  await openItem(name);
  // Each part is looked for on its own, so what stands between two parts isn't checked.
  for (const part of parts) expect(inOneLine()).toContain(part);
});

test('each thing on an item’s page leads to more about it', async () => {
  await openItem(camera);
  for (const [button, told] of [
    ['Reviews', 'Omar B [Rating] 5.0'],
    ['Insights', 'Avg. revenue per rental'],
    ['View Past rentals', 'Order ID'],
    ['Show More', 'two cinema lenses'],
    ['Dammam Rd', '[Close]'],
  ] as const) {
    await press(button);
    await see(told);
    goBack();
    // The next button can be pressed only when the item's page is back.
    await see('View Past rentals');
  }
});

test('a lender compares the translation of their words', async () => {
  await openItem(camera);
  await pressAll('See Arabic Translation', 'طقم كاميرا سينمائية');
  await see('للإعلانات والأفلام القصيرة');
});

test('a lender keeps an item for the chosen days, and gives them free again', async () => {
  await openItem(camera);
  await press('FREEZE MORE DAYS');
  await see('Freeze Item Please select the days you want to freeze.');
  // The cross marks a day that is frozen already, here the first of the period from day 20 to day
  // 23. The tick below marks a day that has just been chosen.
  expect(text()).toContain(`✗ [${dayIn(20)}]`);
  // A second tap takes a day back.
  await pressAll(dayIn(0), dayIn(2), dayIn(2));
  expect(text()).toContain(`✓ [${dayIn(0)}]`);
  expect(text()).not.toContain(`✓ [${dayIn(2)}]`);
  await press('FREEZE SELECTED DAYS');
  await see('Freeze Selected Days? Are you sure you want to freeze the selected days?');
  // NO must keep the choice of days: the same button then freezes the one day that is still
  // ticked, as the notice tells.
  await pressAll('NO', 'FREEZE SELECTED DAYS', "YES, I'M SURE");
  // Freezing leads back to the list, so the item has to be opened again to see its periods.
  await see('ADD A NEW ITEM');
  await seeNotice('1 day');
  await press(camera);
  // The periods stand in the order of their dates: today, frozen last, comes before day 20.
  await see(`from ${dayIn(0)} to ${dayIn(0)} Unfreeze from ${dayIn(20)} to ${dayIn(23)} Unfreeze`);
  const notAvailable = `[${dayIn(0)}, not available]`;
  expect(text()).toContain(notAvailable);
  // The next period takes the place of the one that goes.
  await tapTwice('Unfreeze');
  // Had the second tap counted, it would have hit the period from day 20 to day 23, which had
  // moved up under the finger.
  await see(`Freeze Item from ${dayIn(20)} to ${dayIn(23)} Unfreeze`);
  expect(text()).not.toContain(notAvailable);

  await pressAll('FREEZE MORE DAYS', 'FREEZE FOREVER');
  await see('Are you sure you want to freeze forever?');
  await pressAll("YES, I'M SURE", camera);
  await see('This item is frozen forever.');
  await app.pressInVain('UnfreezeProduct', 'UNFREEZE');
  // After the press in vain the button must still be there and work.
  await press('UNFREEZE');
  // MORE tells that the period from day 20 to day 23 outlived the freezing forever and its end.
  // With no period left the button would read FREEZE DAYS.
  await see('FREEZE MORE DAYS');
});

test('who taps “Unfreeze” again on a slow line doesn’t free the next period', async () => {
  // Two periods of a single day each, so that freeing one brings the other to its place.
  const days = [addDays(today(), 2), addDays(today(), 20)];
  const frozenPeriods = days.map((day) => ({ fromDate: day, toDate: day }));
  app.backend.store.update(products, 'cinema-camera-set', { frozenPeriods });
  await openItem(camera);
  // The period goes once the item has been asked for again.
  app.failNext('GetProduct', { delay: 800 });
  deviceAnswers.noticingMilliseconds = 0;
  await press('Unfreeze', { byFinger: true });
  // Raised while the delayed answer is still on its way, so that it holds by the time the second
  // period moves up.
  deviceAnswers.noticingMilliseconds = 700;
  await see(`Freeze Item from ${dayIn(20)}`);
  await press('Unfreeze', { byFinger: true });
  // As long as a request takes.
  await new Promise((resolve) => setTimeout(resolve, 200));
  // The first tap freed day 2. Had the second been sent as well, day 20 would be gone too and none
  // would be left.
  expect(app.backend.store.find(products, 'cinema-camera-set')?.frozenPeriods).toHaveLength(1);
});

test('a frozen period that is over isn’t listed, and the rest of another can still be given free', async () => {
  const span = (first: number, last: number) => ({
    fromDate: addDays(today(), first),
    toDate: addDays(today(), last),
  });
  // The first ended seven days ago. The second began two days ago and goes on for two more, so it
  // is listed with its whole span, the past days included.
  const frozenPeriods = [span(-9, -7), span(-2, 2)];
  app.backend.store.update(products, 'cinema-camera-set', { frozenPeriods });
  await openItem(camera);
  await see(`Freeze Item from ${dayIn(-2)} to ${dayIn(2)} Unfreeze FREEZE MORE DAYS`);
  await press('Unfreeze');
  // Without MORE: the period that is over doesn't count as one, even after the other has gone.
  await see('FREEZE DAYS');
});

test('a lender who can’t freeze what others wait for is led to their requests', async () => {
  await openItem(lens);
  await pressAll('FREEZE DAYS', 'FREEZE FOREVER', "YES, I'M SURE");
  await see('Unable to freeze Somebody has requested this item');
  // CHANGE DATE RANGE leads back to the days, from where freezing can be tried and refused once
  // more.
  await pressAll('CHANGE DATE RANGE', 'FREEZE FOREVER', "YES, I'M SURE", 'GO TO PENDING REQUESTS');
  await see('Tabs');
  // The flag is false because these are rentals of the lender's own items, the same side that
  // hasRequestsToAnswer asks for.
  expect([mainTabsController.state.index, rentingFlag.value]).toEqual([tabIndex.myRentals, false]);
});

test('where nobody waits for an answer, a lender learns why they can’t freeze', async () => {
  await openItem(drone);
  // The refusal's own words have to reach the lender. The drone has no request to answer, so no
  // button may lead to any.
  app.failNext('FreezeProduct', { refusal: 'Somebody has it then.', status: 210 });
  await pressAll('FREEZE DAYS', 'FREEZE FOREVER', "YES, I'M SURE");
  const told = await see('Unable to freeze Somebody has it then.');
  expect(told).not.toContain('REQUESTS');
  // An answer without a reason isn't a refusal, so the lender must not read that the item can't be
  // frozen.
  app.failNext('FreezeProduct', { status: 503 });
  await pressAll('CLOSE', 'FREEZE FOREVER', "YES, I'M SURE");
  expect(await see('CLOSE')).not.toContain('Unable');
});

test.each([
  ['its card', 'Delete Item'],
  ['its page', 'DELETE ITEM'],
])('a lender deletes an item on %s, and all the others are there', async (where, button) => {
  await app.open('noura', 'MyItemsScreen');
  const others = listed().filter((name) => name !== camera);
  await type('Search', 'cinema');
  await pressEnter('Search');
  // With one card left, the button can't mean another item.
  await expect.poll(listed).toEqual([camera]);
  if (where === 'its page') await press(camera);
  await press(button);
  await see('Delete Item? Are you sure you want to delete this item? You can freeze it forever instead.');
  await press('NO');
  await app.pressInVain('RemoveProduct', button, "YES, I'M SURE");
  await pressAll(button, "YES, I'M SURE");
  // Deleting also ends the search: forget goes back to the filter for everything, so the others
  // return in their old order.
  await expect.poll(listed).toEqual(others);
  expect(valueOf('Search')).toBe('');
});

test('a deleted item is gone, even if the list can’t be loaded again', async () => {
  await app.open('noura', 'MyItemsScreen');
  app.failNext('GetMyProducts', { status: 503 });
  await pressAll('Delete Item', "YES, I'M SURE");
  // Once no failure is ahead, the list has been asked for again in vain, and what is checked next
  // is what stands there after that.
  await expect.poll(() => app.backend.standIns.failuresAhead).toEqual([]);
  await expect.poll(listed).toContain(camera);
  // The list loaded before still holds the mic, whose card is the first with a delete button. It
  // is hidden by its id among the deletedIds.
  expect(listed()).not.toContain('Interview mic');
});

test('an item that was deleted on another phone isn’t offered again', async () => {
  const { store } = app.backend;
  await app.open('noura', 'MyItemsScreen');
  // Changed behind the app's back, so the list still shows the card that is pressed next.
  store.update(products, 'cinema-camera-set', { status: 'removed' });
  await press(camera);
  await see('This item is no longer available.');
  await press('GO BACK');
  await expect.poll(listed).not.toContain(camera);
  store.update(products, 'cinema-camera-set', { status: 'available' });
});

test('once the last draft is deleted, there is none to go on with', async () => {
  await app.open('noura', 'MyItemsScreen');
  // Set by hand, so that its fall to false can be seen. The item deleted next is the mic, the only
  // draft.
  hasDraftItemsFlag.publish(true);
  await pressAll('Delete Item', "YES, I'M SURE");
  await expect.poll(() => hasDraftItemsFlag.value).toBe(false);
});

test('a lender reads at which hours they rent an item out', async () => {
  const schedule = { scheduleType: 'Daily', hasDefaultHours: true };
  app.backend.store.update(products, 'mirrorless-camera-with-two-lenses', schedule);
  await openItem(lumo);
  await see('Your item is available every day of the week. Default working hours (9am to 6pm)');
});

test('a lender is warned before an item leaves the market to be changed, but not of a draft', async () => {
  await openItem(camera);
  await press('EDIT ITEM');
  await see('Once you edit an item it will be unpublished; proceed?');
  await press('NO');
  // The question alone must change nothing: only a yes unpublishes the item.
  expect(app.backend.store.find(products, 'cinema-camera-set')?.status).toBe('available');
  await pressAll('EDIT ITEM', "YES, I'M SURE");
  await see('Your item is now unpublished');

  await openItem('Interview mic');
  // A draft isn't on the market, so editing begins without the question.
  await press('EDIT ITEM');
  await see('Finally!');
});
