/*
 * Walks a lender through searching, freezing days, unpublishing and editing, filtering and
 * deleting her items, and through what renters do meanwhile. It is one long test whose parts build
 * on the state left by earlier ones: the price raised to 700 SAR, for instance, puts the camera
 * first in the sorted list. The browser holds the lender's session, while requests with the
 * renter's token and a push sent through the back end change things behind its back.
 */
import { addDays } from '../src/core/day_arithmetic.ts';
import { formatDisplayDate } from '../src/core/formatting.ts';
import { marketTime } from '../src/core/market_time.ts';
import { writePlainDate } from '../src/core/plain_date.ts';
import { expect, test } from './support/journey.ts';
import { openApp, opened, settled, signIn, tab } from './support/open_app.ts';

const camera = { id: 'cinema-camera-set', name: 'Cinema camera set' };

test('a lender finds an item, keeps it for some days and changes it, and deletes another', async ({
  page,
  backend,
}) => {
  // This token is used only in direct requests to the back end; the page itself runs with the
  // lender's.
  const renter = await signIn(page, 'renter');
  await openApp(page, {
    device: { notificationPermission: 'granted' },
    preferences: settled,
    token: await signIn(page, 'lender'),
  });
  const items = opened(page, 'MyItemsScreen');
  const cards = items.getByRole('article');
  const item = opened(page, 'LenderItemDetailsScreen');
  // An exact name matters here: otherwise 'NO' would also match 'PUBLISH NOW!', and a click fails
  // when several buttons match.
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const check = (name: string) => page.getByRole('checkbox', { name, exact: true }).click();
  // The rendered text puts white space between blocks, where the plain text content could run
  // neighbouring words together.
  const inWords = { useInnerText: true };

  async function search(word: string): Promise<void> {
    // Filling replaces the earlier word, so an empty one takes the search back.
    await items.getByRole('searchbox').fill(word);
    await items.getByRole('searchbox').press('Enter');
  }

  await tab(page, 'Account').click();
  await press('My items');
  await search('cinema');
  // A single expected text needs a single card, so this also proves that the search left no other.
  await expect(cards).toHaveText(
    'Available Cinema camera set Photography Price Per Day 690 SAR Security Deposit 5,000 SAR',
    inWords,
  );
  await press(camera.name);
  for (const told of [
    '690 SAR a day 3,795 SAR a week 11,730 SAR a month',
    '5,000 SAR Security Deposit 1 Item Available 2 Days Min. rental period 30 Days Max. rental period',
    'Photography Cameras Item Tags No tags added Retail Price 38,000 SAR Package Dimensions Large',
    'within my 25km radius 20 SAR Delivery fee outside my 25km radius 35 SAR Item location',
  ]) {
    await expect(item).toContainText(told, inWords);
  }
  await press('5.0 (3) Reviews');
  await expect(page.getByRole('tab', { name: 'Reviews' })).toHaveAttribute('aria-selected', 'true');
  await page.goBack();
  await press('View Past rentals');
  await expect(opened(page, 'RentalHistoryPage')).toContainText('Order ID');
  await page.goBack();

  // The two days lie apart so that one can be told from the other in the answer: if today is 1
  // March, they are 10 and 12 April.
  const day = addDays(marketTime().today, 40);
  const spared = addDays(day, 2);
  await press('FREEZE MORE DAYS');
  await press(formatDisplayDate(day));
  // A second tap takes a day back.
  await press(formatDisplayDate(spared));
  await press(formatDisplayDate(spared));
  await press('FREEZE SELECTED DAYS');
  // Declining must keep the selection, as the same button is pressed again without choosing the
  // day anew.
  await press('NO');
  await press('FREEZE SELECTED DAYS');
  // Set up before the confirmation, so that the list fetched because of it is the one that counts.
  const listedAgain = page.waitForRequest('**/GetMyProducts');
  await press("YES, I'M SURE");
  await expect(items).toBeVisible();
  await listedAgain;
  // Asked with the renter's token, this shows that the day is stored for others and not merely
  // drawn on the lender's page.
  const blocked = await page.request.get(`/api/Product/GetProductBlockedDays?productId=${camera.id}`, {
    headers: { token: renter },
  });
  const blockedDays = await blocked.text();
  expect(blockedDays).toContain(writePlainDate(day));
  expect(blockedDays).not.toContain(writePlainDate(spared));

  await press(camera.name);
  await press('Insights');
  await expect(opened(page, 'ItemInsightsPage')).toContainText(camera.name);
  await page.goBack();
  await press('FREEZE MORE DAYS');
  await expect(page.getByRole('button', { name: formatDisplayDate(day), exact: true })).toBeDisabled();
  await page.goBack();
  const unfreeze = item.getByRole('button', { name: 'Unfreeze' });
  // One period was frozen before the test began; the other is the day chosen above, which reads as
  // from and to the same date.
  await expect(unfreeze).toHaveCount(2);
  const frozen = formatDisplayDate(day);
  await expect(item).toContainText(`from ${frozen} to ${frozen} Unfreeze`, inWords);
  await unfreeze.last().click();
  await expect(unfreeze).toHaveCount(1);
  await expect(item).not.toContainText(formatDisplayDate(day));
  // Renters go on asking for it while she looks at it.
  const askedAgain = page.waitForRequest('**/api/Product/GetProduct');
  await backend.send('/stand-ins/back-end/push', { member: 'noura', target: 'orderDetails' });
  await askedAgain;
  // Otherwise it would lie over the buttons for some seconds more.
  await page.locator('[data-push]').evaluate((notice) => notice.remove());

  // Its lender sees where it stands, not only about.
  await item.getByRole('button', { name: /Al Olaya/ }).click();
  await expect(opened(page, 'ItemLocationMapScreen').locator('img[src*="ic_map_pin"]')).toBeVisible();
  await page.goBack();
  await press('See Arabic Translation Click Here');
  await press('طقم كاميرا سينمائية');
  await expect(opened(page, 'ProductDescriptionScreen')).toContainText('للإعلانات والأفلام القصيرة');
  await page.goBack();

  await press('EDIT ITEM');
  await press('NO');
  // It may have been rented meanwhile.
  await backend.failNext({
    path: 'api/Product/PublishProduct',
    refusal: 'This item is rented.',
    status: 409,
  });
  await press('EDIT ITEM');
  // The refused attempt makes the page fetch the item again, since what it showed may no longer
  // hold.
  const lookedAt = page.waitForRequest('**/api/Product/GetProduct');
  await press("YES, I'M SURE");
  await lookedAt;
  await press('CLOSE');
  await press('DELETE ITEM');
  await press('NO');
  // The prepared refusal was used up by the attempt before, so this one goes through.
  await press('EDIT ITEM');
  await press("YES, I'M SURE");
  await expect(opened(page, 'ListingOverviewScreen')).toContainText('Your item is now unpublished');
  await press('Done Price');
  await page.getByLabel('Per Day').fill('700');
  // The second tap lands on "Publish now", which must not take it.
  await page.getByRole('button', { name: 'FINISH' }).dblclick();
  await expect(opened(page, 'ListingOverviewScreen')).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();
  await press('PUBLISH NOW!');
  await press('LATER');
  await expect(cards.filter({ hasText: camera.name })).toContainText('Available');
  await expect(cards.filter({ hasText: camera.name })).toContainText('700 SAR');

  await press('Filter');
  // This choice must be gone after clearing; otherwise rented items could turn up among the
  // results below.
  await check('On Rent');
  await press('CLEAR SELECTION');
  for (const choice of ['High to Low', 'Available', 'Frozen']) await check(choice);
  await press('SHOW RESULT');
  // Counting the cards that are neither available nor frozen would succeed on an empty list too,
  // so the next line asks for a card. At 700 SAR the camera comes first from high to low.
  await expect(cards.filter({ hasNotText: /Available|Frozen/ })).toHaveCount(0);
  await expect(cards.first()).toContainText(camera.name);
  // The filter is as it was left.
  await press('Filter');
  // Starting from High to Low, Available and Frozen, the first choice replaces the order and
  // tapping Available again removes it, which leaves Frozen alone. With pickup and deposit added,
  // one card remains.
  for (const choice of ['Low to High', 'Available', 'Borrower will pickup & return', 'Yes']) {
    await check(choice);
  }
  const found = page.waitForRequest('**/GetMyProducts');
  await press('SHOW RESULT');
  expect((await found).postDataJSON()).toMatchObject({
    priceSort: 'asc',
    borrowerWillPickupFlag: true,
    hasSecurityDeposit: true,
  });
  const flash = cards.filter({ hasText: 'Camera with flash' });
  await expect(cards).toHaveCount(1);
  await press('Camera with flash');
  // Nobody thinks that something was done which the back end has refused.
  const refusing = { refusal: 'Not now', status: 409 };
  // The failure holds for the next call only: the first tap gets the message, the second one
  // unfreezes the item and brings up FREEZE DAYS.
  await backend.failNext({ path: 'api/Product/UnfreezeProduct', ...refusing });
  await press('UNFREEZE');
  await expect(page.getByRole('dialog')).toContainText('Not now');
  await press('CLOSE');
  await press('UNFREEZE');
  await press('FREEZE DAYS');
  await backend.failNext({ path: 'api/Product/FreezeProduct', ...refusing });
  await press('FREEZE FOREVER');
  await press("YES, I'M SURE");
  await expect(page.getByRole('dialog')).toContainText('Not now');
  await press('CLOSE');
  // The choice is still on screen after the refusal, so FREEZE DAYS need not be pressed again.
  await press('FREEZE FOREVER');
  await press("YES, I'M SURE");
  await expect(flash).toContainText('Frozen');
  await flash.getByRole('button', { name: 'Delete Item' }).click();
  await press("YES, I'M SURE");
  // All the others are shown again.
  await expect(cards.filter({ hasText: camera.name })).toBeVisible();
  await search('flash');
  await expect(items).toContainText('No results found');

  // Also where nothing was searched for, and from the item's page.
  await search('');
  const draft = cards.filter({ hasText: 'Interview mic' });
  await draft.click();
  // There is nothing to ask about before a draft is changed.
  await press('EDIT ITEM');
  await expect(opened(page, 'ListingOverviewScreen')).toContainText('Finally!');
  await press('Close');
  await draft.click();
  await press('DELETE ITEM');
  await backend.failNext({ path: 'api/Product/RemoveProduct', ...refusing });
  await press("YES, I'M SURE");
  await expect(page.getByRole('dialog')).toContainText('Not now');
  await press('CLOSE');
  // After the refused deletion the item's page is still open, and the same button works.
  await press('DELETE ITEM');
  await press("YES, I'M SURE");
  await expect(draft).toHaveCount(0);
  await expect(cards.filter({ hasText: camera.name })).toBeVisible();
  // What a push tells is true of the list below it, too.
  const rented = cards.filter({ hasText: 'Pair of studio lights' });
  // The old state is awaited first, so that the later text can only be a change that reached the
  // open list.
  await expect(rented).toContainText('On rent');
  await page.request.post('/api/Order/ConfirmReturn', {
    headers: { token: renter },
    data: { orderId: 'order-onrent-pair-of-studio-lights-faisal' },
  });
  await expect(rented).toContainText('Pending return');

  await press('ADD A NEW ITEM');
  await expect(opened(page, 'AddItemCategoryStep')).toBeVisible();
  await page.goBack();

  // Nobody freezes what somebody waits for.
  await search('lens');
  await press('Lumo R5 camera');
  await expect(item).toContainText('35 SAR an hour 150 SAR a day', inWords);
  await expect(item).toContainText('4K Weddings Retail Price 8,900 SAR Hourly Availability', inWords);
  await expect(item.getByRole('radio', { name: 'Customized' })).toBeChecked();
  await press('Back');
  await press('Zoom lens 70–200');
  await expect(item).toContainText('Freeze Item');
  // One of two takes their request back: the item's page looks whether it can be changed now.
  const lookedAgain = page.waitForRequest('**/api/Product/GetProduct');
  await page.request.post('/api/Order/UpdateStatus', {
    headers: { token: renter },
    data: { orderId: 'order-pendingapproval-zoom-lens-70-200-mm-faisal', cancel: true },
  });
  await lookedAgain;
  await press('FREEZE DAYS');
  await press('FREEZE FOREVER');
  await press("YES, I'M SURE");
  // Another request is still waiting, so the attempt to freeze ends at a button that leads to the
  // requests.
  await press('GO TO PENDING REQUESTS');
  await expect(page.getByRole('tab', { name: "I'm Lending" })).toHaveAttribute('aria-selected', 'true');

  // Home was loaded before all this, and offers no item that has gone.
  const renewed = page.waitForRequest('**/api/Product/Home');
  await tab(page, 'Home').click();
  await renewed;
});
