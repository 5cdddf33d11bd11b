/*
 * Two browser journeys run through the search from the prompt to the results, the filter, the map
 * and back. The first runs once per language, with a known position, and checks what is sent to
 * GetProducts as well as what is drawn. The second goes through what can go wrong: missing counts,
 * late, repeated or failing answers and a refused position. Within a journey the steps build on
 * one another, because what was typed and chosen stays in the app, so a step that is moved or left
 * out changes what later ones must find. Waits for requests are set up ahead of the tap that
 * causes them.
 */
import type { Locator, Page } from '@playwright/test';

import { compose } from './support/composed_word.ts';
import { drag } from './support/finger.ts';
import { expect, test } from './support/journey.ts';
import { button, openApp, opened, returnToApp, searchPrompt, settled, signIn } from './support/open_app.ts';
import { toldEvents } from './support/told_events.ts';

const field = (page: Page): Locator => opened(page, 'GlobalSearchScreen').getByRole('textbox');
const results = (page: Page): Locator => opened(page, 'ItemResultsScreen').getByRole('article');
/**
 * A locator is looked up anew at each use, so this one follows along: when a dialog opens after
 * another in the document it means the new one, and once that closes, the former again.
 */
const sheet = (page: Page): Locator => page.getByRole('dialog').last();

/** Draws a finger from the middle of a slider. */
async function slide(page: Page, slider: Locator, way: { x: number; y: number }): Promise<void> {
  // The sheet has risen to its place.
  await slider.hover({ trial: true });
  // The box is null for an element that isn't visible, and the finger then starts from the corner
  // at 0, 0. A box at x 20 and y 300, 300 wide and 40 high, has its middle at 170, 320; a way of
  // -80, 0 ends at 90, 320.
  const { x, y, width, height } = (await slider.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const middle = { x: x + width / 2, y: y + height / 2 };
  await drag(page, middle, { x: middle.x + way.x, y: middle.y + way.y });
}

/** "2027-01-08": the next Friday that the calendar has, and the Sunday after it. */
function nextWeekend(): [friday: string, sunday: string] {
  // Today is the day in Riyadh, not that of the machine: at 22:00 UTC it is tomorrow there. The
  // en-CA form is year-month-day, so that the text can be read back as midnight UTC, and the steps
  // below count in UTC, where no clock change shifts a day.
  const day = new Date(`${new Date().toLocaleDateString('en-CA', { timeZone: 'Asia/Riyadh' })}T00:00Z`);
  // Friday is day 5. A Wednesday gives (12 - 3) % 7 = 2 days, a Saturday 6. A Friday gives 0,
  // which becomes 7, so the result is never today.
  day.setUTCDate(day.getUTCDate() + ((12 - day.getUTCDay()) % 7 || 7));
  // The date is moved in place, so Friday has to be written down before the two days are added.
  const friday = day.toISOString().slice(0, 10);
  day.setUTCDate(day.getUTCDate() + 2);
  return [friday, day.toISOString().slice(0, 10)];
}

/**
 * The expectations differ by more than their wording: the Arabic keyword brings the tent alone,
 * hence one heading and a map with one item, while the English one brings the chairs too. The
 * headings are compared in this order.
 */
const languages = {
  en: {
    keyword: 'tent',
    viewAll: 'VIEW ALL RESULT',
    filter: 'Filter',
    dates: 'Rental Date Range',
    save: 'SAVE SELECTION',
    price: 'Maximum Daily Rental Price',
    within: 'Show items within',
    location: 'My Location',
    everywhere: 'Search everywhere',
    here: /Saudi Arabia/,
    show: 'SHOW RESULT',
    found: ['Family tent for 6', 'Camping chairs'],
    brought: 'Free Delivery',
    map: 'Map',
    onMap: '2 Items',
  },
  ar: {
    keyword: 'خيمة',
    viewAll: 'عرض جميع النتائج',
    filter: 'فلتر',
    dates: 'فترة الإيجار',
    save: 'حفظ',
    price: 'الحد الأقصى لسعر الإيجار اليومي',
    within: 'إظهار الأغراض القريبة من',
    location: 'موقعي',
    everywhere: 'البحث في كل مكان',
    here: /السعودية/,
    show: 'إظهار النتيجة',
    found: ['خيمة لـ 6 أشخاص'],
    brought: 'توصيل مجاني',
    map: 'الخريطة',
    onMap: 'غرض واحد',
  },
} as const;

// The language in the title keeps the two tests apart, as titles have to differ within a file.
for (const [language, words] of Object.entries(languages)) {
  test(`a member finds a tent nearby that is free on the weekend, and not too dear (${language})`, async ({
    page,
  }) => {
    // The token is fetched first, so the app starts with the member signed in. The language stands
    // after the spread and so wins over the one in the settled preferences.
    await openApp(page, {
      preferences: { ...settled, lanCode: language },
      token: await signIn(page),
      device: { position: { latitude: 24.76, longitude: 46.6 } },
    });
    await searchPrompt(page).click();
    // Nothing lies over the title on a phone with a notch either.
    await page.evaluate(() => document.documentElement.style.setProperty('--safe-area-inset-top', '47px'));
    // A trial click makes all the checks of a real one, also that the heading itself would receive
    // the tap, but doesn't tap. Something lying over it would make this time out.
    await opened(page, 'GlobalSearchScreen').getByRole('heading', { level: 1 }).click({ trial: true });
    await field(page).fill(words.keyword);
    await button(page, words.viewAll).click();
    await expect(results(page)).not.toHaveCount(0);

    // The distance that the slider shows counts as soon as there is a place.
    await button(page, words.filter).click();
    const place = page.getByRole('textbox', { name: words.location });
    await place.click();
    await expect(place).toHaveValue(words.here);
    // Listening has to begin before the tap, or a request that leaves at once would be missed.
    const nearest = page.waitForRequest('**/GetProducts');
    await button(page, words.show).click();
    expect((await nearest).postDataJSON()).toMatchObject({ userLatitude: '24.76', distanceTo: 1 });

    await button(page, words.filter).click();
    await sheet(page).getByLabel(words.dates).click();
    const [friday, sunday] = nextWeekend();
    await sheet(page).locator(`[data-day="${friday}"]`).click();
    // One day is no range yet, so saving has to wait for the second.
    await expect(button(page, words.save)).toBeDisabled();
    await sheet(page).locator(`[data-day="${sunday}"]`).click();
    await button(page, words.save).click();
    // The field writes days the other way round: 2027-01-08 and 2027-01-10 become "08.01.2027 -
    // 10.01.2027".
    const chosen = [friday, sunday].map((day) => day.split('-').toReversed().join('.'));
    await expect(sheet(page).getByLabel(words.dates)).toHaveValue(chosen.join(' - '));
    // Opened again, the calendar has to show the saved range, and saving it unchanged keeps it.
    await sheet(page).getByLabel(words.dates).click();
    await expect(sheet(page).locator(`[data-day="${friday}"]`)).toHaveAttribute('aria-pressed', 'true');
    await button(page, words.save).click();
    // What is drawn towards the start gets less.
    const price = page.getByRole('slider', { name: words.price });
    const half = Number(await price.getAttribute('max')) / 2;
    // The finger starts in the middle of the track, so 80 pixels towards the start must end below
    // half of the maximum. The start is on the left in English and on the right in Arabic, hence
    // the change of sign.
    await slide(page, price, { x: language === 'ar' ? 80 : -80, y: 0 });
    expect(Number(await price.inputValue())).toBeLessThan(half);
    await price.fill('100');
    await page.getByRole('slider', { name: words.within }).fill('5');
    // Searching everywhere empties the place but not the distance: once the place is chosen again,
    // the 5 from before still counts.
    await button(page, words.everywhere).click();
    await expect(place).toHaveValue('');
    await place.click();
    await expect(place).toHaveValue(words.here);
    await expect(page.getByRole('slider', { name: words.within })).toHaveValue('5');
    await button(page, words.show).click();
    await expect(results(page).getByRole('heading')).toHaveText([...words.found]);
    // The chairs have to be fetched.
    await expect(results(page).filter({ hasText: words.brought })).toHaveCount(1);

    // Back in the app, the same is looked for again.
    const renewed = page.waitForRequest((request) => {
      // The requests of the page are all tried here, and one without a body gives null. The empty
      // object makes such a request fail the comparison instead of breaking the wait.
      const { includeMembers, pageNumber } = request.postDataJSON() ?? {};
      // The next page may still be asked for.
      return request.url().includes('GetProducts') && includeMembers === false && pageNumber === 0;
    });
    await returnToApp(page);
    expect((await renewed).postDataJSON()).toMatchObject({ keyword: words.keyword });
    await expect(results(page).getByRole('heading')).toHaveText([...words.found]);

    await button(page, words.map).click();
    // Given a list, toContainText is content when some of the headings match, so the map may have
    // others besides the number of items.
    await expect(opened(page, 'MapSearchScreen').getByRole('heading')).toContainText([words.onMap]);
  });
}

test('whatever goes wrong in a search, nothing typed or chosen is lost', async ({ page, backend }) => {
  const path = 'api/Product/GetProducts';
  const device = { position: 'refused' } as const;
  await openApp(page, { preferences: settled, token: await signIn(page), device });
  await searchPrompt(page).click();
  // These are the articles on the search screen itself; `results` above means those of the screen
  // that VIEW ALL RESULT and the filter lead to.
  const found = opened(page, 'GlobalSearchScreen').getByRole('article');
  // Also where nobody has counted them, there may be more.
  await page.route(
    `**/${path}`,
    async (route) => {
      // The back end really answers, and only the two counts are replaced by null. The handler
      // serves a single request, so later searches get their counts again.
      const response = await route.fetch();
      const { data, ...reply } = await response.json();
      const uncounted = { totalPeople: null, totalMembersRecords: null };
      await route.fulfill({ response, json: { ...reply, data: { ...data, ...uncounted } } });
    },
    { times: 1 },
  );
  await field(page).fill('al');
  await page.keyboard.press('Enter');
  await page.getByRole('tab', { name: 'PEOPLE' }).click();
  // The list fixes the number of people at five, with the first and the last by name. The three
  // between them need only have some text.
  await expect(found).toHaveText([/^Yousef M5\.0Quick Replies$/, /./, /./, /./, /^Noura O/]);
  const others = page.waitForRequest('**/api/Product/GetProducts');
  await button(page, 'VIEW ALL RESULT').click();
  // Pages are counted from 0, so this is the second one: it is asked for even though the first
  // answer gave no total.
  expect((await others).postDataJSON()).toMatchObject({ keyword: 'al', includeMembers: true, pageNumber: 1 });
  const people = opened(page, 'PeopleResultsScreen');
  await expect(people.getByRole('heading', { level: 1 })).toHaveText(/^\([1-9]\d*\) People$/);
  await people.getByRole('button', { name: 'Noura O' }).click();
  const ofNoura = page.waitForRequest('**/api/Product/GetProducts');
  await opened(page, 'MemberProfilePage').getByRole('button', { name: 'VIEW ALL' }).click();
  expect((await ofNoura).postDataJSON()).toMatchObject({ lenderId: 'member-noura' });
  await expect(opened(page, 'ProductsScreen').getByRole('heading', { level: 1 })).toHaveText('Noura O');
  await expect(opened(page, 'ProductsScreen').getByRole('article')).not.toHaveCount(0);
  // The names are the pages being left, from the items over the profile and the people back to the
  // search.
  for (const _ of ['items', 'profile', 'people']) await page.goBack();
  await expect(field(page)).toHaveValue('al');
  // By now, only people are found.
  await backend.failNext({ path, without: 'products' });
  await returnToApp(page);
  await expect(page.getByRole('tab')).toHaveText(['PEOPLE']);

  // Does nothing until the handler below has caught the search for the telescope; then it lets
  // that request go on. There is room for one held request, as a second would take the place of
  // the first.
  let answerLate = (): void => {};
  await page.route(`**/${path}`, async (route) => {
    const isLate = route.request().postData()?.includes('telescope');
    if (isLate) await new Promise<void>((resolve) => (answerLate = resolve));
    await route.continue();
  });
  // Set up before the word is typed. A request without a body has null as its data, which counts
  // as no match.
  const lateAnswer = page.waitForResponse(
    (response) => response.request().postData()?.includes('telescope') ?? false,
  );
  await field(page).fill('telescope');
  await page.keyboard.press('Enter');
  await compose(field(page), 'tent');
  await page.keyboard.press('Enter');
  // The newer word has to be on the screen before the older answer is let go, or the test wouldn't
  // show that a late answer is ignored.
  await expect(found.first()).toContainText('tent');
  answerLate();
  await (await lateAnswer).finished();
  // It had time to be drawn.
  await page.waitForTimeout(100);
  await expect(found.first()).toContainText('tent');
  await expect(found.filter({ hasText: 'telescope' })).toHaveCount(0);
  // The texts of the card run together without gaps: the category, the price, "Family tent for 6",
  // the rating 4.6 and the delivery. That is why "64.6" stands in the middle.
  await expect(found.filter({ hasText: 'Family' })).toHaveText(
    'Tents85 SAR/dayFamily tent for 64.6Free Delivery',
  );
  await page.unroute(`**/${path}`);
  // Each page is asked for once, and a last one that comes again is the end.
  const asked: number[] = [];
  await page.route(`**/${path}`, async (route) => {
    const query = route.request().postDataJSON() as { pageNumber: number };
    asked.push(query.pageNumber);
    // The query for page 1 passes unchanged, and that for page 2 is turned into page 1, so the
    // same items come twice. The app has to take that as the end, which leaves 1 and 2 as the
    // pages asked for.
    const pageNumber = Math.min(query.pageNumber, 1);
    await route.continue({ postData: JSON.stringify({ ...query, pageNumber }) });
  });
  await button(page, 'VIEW ALL RESULT').click();
  await expect.poll(() => asked).toEqual([1, 2]);
  await page.unroute(`**/${path}`);

  const deposit = page.getByRole('switch', { name: 'Items with Security Deposit' });
  const price = page.getByRole('slider', { name: 'Maximum Daily Rental Price' });
  await button(page, 'Filter').click();
  await expect(price).toHaveAttribute('max', '890');
  await deposit.click();
  const tooDear = sheet(page).locator('[data-too-dear=true]');
  // Nothing is marked before the price is lowered, so that the marks found afterwards come from
  // the 30.
  await expect(tooDear).toHaveCount(0);
  await price.fill('30');
  await expect(tooDear).not.toHaveCount(0);
  await sheet(page).getByRole('button', { name: 'More' }).click();
  // Without `exact`, a name would also match buttons that merely contain it, in whatever case.
  const condition = (name: string): Locator => sheet(page).getByRole('button', { name, exact: true });
  await condition('Good').click();
  // A finger that scrolls the sheet moves no slider; one that moves the distance tells that it needs a position.
  await slide(page, price, { x: 0, y: -200 });
  await expect(price).toHaveValue('30');
  const distance = page.getByRole('slider', { name: 'Show items within' });
  await slide(page, distance, { x: 60, y: 0 });
  await expect(sheet(page)).toContainText('Please enable access to location');
  await button(page, 'CLOSE').click();
  // The refused position doesn't undo the drag: the slider stays where the finger has left it.
  await expect(distance).not.toHaveValue('1');
  const narrowed = page.waitForRequest(`**/${path}`);
  await button(page, 'SHOW RESULT').click();
  // One tap on More makes the quantity 2, and the single choice of Good is sent as two conditions,
  // good and fair.
  expect((await narrowed).postDataJSON()).toMatchObject({
    hasSecurityDeposit: true,
    dailyRentalPriceTo: 30,
    minOrderQuantity: 2,
    itemConditionIds: ['condition-good', 'condition-fair'],
  });
  await expect(opened(page, 'ItemResultsScreen')).toContainText('No results found');
  await expect(button(page, 'Map')).toBeDisabled();

  await button(page, 'Filter').click();
  await expect(deposit).toBeChecked();
  await expect(price).toHaveValue('30');
  await expect(condition('Good')).toHaveAttribute('aria-pressed', 'true');
  await condition('New').click();
  await expect(sheet(page).getByRole('status')).toHaveText('2');
  await sheet(page).getByRole('button', { name: 'Less' }).click();
  await price.fill('100');
  // The next search fails, and RETRY has to send it with the filter as it was set, which leaves
  // the one tent.
  await backend.failNext({ path, status: 503 });
  await sheet(page).getByRole('switch', { name: 'free delivery' }).click();
  await button(page, 'SHOW RESULT').click();
  await button(page, 'RETRY').click();
  await expect(results(page).getByRole('heading')).toHaveText(['Family tent for 6']);

  await button(page, 'Filter').click();
  const dates = sheet(page).getByLabel('Rental Date Range');
  await dates.click();
  for (const day of nextWeekend()) await sheet(page).locator(`[data-day="${day}"]`).click();
  await button(page, 'SAVE SELECTION').click();
  await expect(dates).not.toHaveValue('');
  await dates.click();
  await sheet(page).getByRole('button', { name: 'CLEAR SELECTION' }).click();
  await button(page, 'SAVE SELECTION').click();
  await expect(dates).toHaveValue('');
  await button(page, 'CLEAR SELECTION').click();
  // A second result appears without a tap on SHOW RESULT, so clearing the filter searches at once.
  await expect(results(page).nth(1)).toBeVisible();
  await button(page, 'Sort').click();
  const cheapest = page.getByRole('group', { name: 'By Price' }).getByRole('checkbox').first();
  await cheapest.click();
  await button(page, 'SHOW RESULT').click();
  await expect(results(page).first()).not.toContainText('Family tent for 6');
  await page.goBack();
  // Each word was searched for once.
  const searches = (await toldEvents(backend)).filter((event) => event === 'Application Searched');
  // The three are "al", "telescope" and "tent". Further pages, filters, the retry, the sorting and
  // the return to the app add none.
  expect(searches).toHaveLength(3);
  await compose(field(page), 'lamp');
  await button(page, 'Clear').click();
  await expect(field(page)).toHaveValue('');
  await expect(field(page)).toBeFocused();
  await expect(opened(page, 'GlobalSearchScreen')).toContainText('Trending Searches');
  // Who finds nothing is shown what others like.
  await field(page).fill('there is no such thing');
  await page.keyboard.press('Enter');
  await expect(opened(page, 'GlobalSearchScreen')).toContainText(/No results found.*Popular right now/);
  // A frame is for those who go by keys, not for what a finger has tapped before typing.
  await compose(field(page), 'lamp');
  await page.goBack();
  await expect(searchPrompt(page)).toBeFocused();
  await expect(searchPrompt(page)).toHaveCSS('outline-style', 'none');
  // Tab and Shift+Tab leave the prompt and come back to it by keys, and Enter opens the search.
  // Going back must then show the frame that was missing after the tap.
  for (const key of ['Tab', 'Shift+Tab', 'Enter']) await page.keyboard.press(key);
  await expect(field(page)).toBeFocused();
  await page.goBack();
  await expect(searchPrompt(page)).toHaveCSS('outline-style', 'solid');
});
