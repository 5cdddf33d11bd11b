/*
 * Walks through the home feed and the category pages, as a guest and as a signed-in member, and
 * checks what the screen shows and which requests go out. A test starts the app with openApp,
 * passing a token from signIn when a member is meant, and then finds things by role and visible
 * words. The helpers take the common path: find something in the feed, open it, check its page,
 * come back. Replies are aborted or altered through page.route and backend.failNext. A wait for a
 * request or an event is set up before the action that causes it, since a later wait could miss
 * it.
 */
import type { Locator, Page } from '@playwright/test';

import type { PageName } from '../src/core/navigation/pages.ts';
import { searchPrompts } from '../src/discovery/home/search_prompts.ts';
import { drag } from './support/finger.ts';
import { expect, test } from './support/journey.ts';
import { openApp, opened, returnToApp, searchPrompt, settled, signIn, tab } from './support/open_app.ts';
import { toldEvents } from './support/told_events.ts';

/**
 * The exact match keeps short names apart, so that 'NO' doesn't also find 'Notifications'. Taking
 * the first avoids Playwright's strict mode, which refuses to click when several elements fit.
 */
const button = (page: Page, name: string): Locator => page.getByRole('button', { name, exact: true }).first();

/** The part of the home feed under this title. */
const section = (page: Page, title: string): Locator =>
  page.locator('section').filter({ has: page.getByRole('heading', { name: title, exact: true }) });

/** Opens something, looks whether it is the right page, and comes back. */
async function visit(page: Page, way: Locator, name: PageName, title?: string): Promise<void> {
  await way.click();
  // A locator looks for its element anew at each expectation, so it can be made while the page is
  // still on its way in.
  const heading = opened(page, name).getByRole('heading', { level: 1 });
  // Without a title the caller knows just the kind of page, and a visible main heading has to be
  // enough.
  if (title) await expect(heading).toHaveText(title);
  else await expect(heading).toBeVisible();
  // The right title over an empty list would be no success, so a list of items must show at least
  // one card.
  if (name === 'ProductsScreen') await expect(opened(page, name).getByRole('article').first()).toBeVisible();
  await page.goBack();
  // Waits until the page has left the document. Otherwise the next step could hit the page that is
  // still going, and a second visit to the same kind of page would find the old one.
  await expect(opened(page, name)).toHaveCount(0);
}

/**
 * The keys are the values that go into the lanCode preference, and both languages need the same
 * fields because one journey runs over them. In titles the order counts: it is the order of the
 * headings on the screen, and the test picks its sections by their position in it.
 */
const languages = {
  en: {
    explore: 'EXPLORE THE APP',
    hello: 'Hello!',
    titles:
      'Recommended for you|Featured|Reviews|Offers|New on Zumbal|Camping|Photography|Parties|Popular right now|Kids|Property',
    banner: /^Winter nights in the desert/,
    viewAll: 'VIEW ALL',
    review: /Noura explained it so well.*Maha.*5\.0/,
    reviewed: 'Lumo R5 camera',
    offer: 'Delivered to you for free',
    category: 'Camping',
    subcategory: 'Tents',
    item: 'Family tent for 6',
    price: '85 SAR/day',
    keyword: 'telescope',
    found: 'Star telescope',
    bell: 'Notifications',
    signInFirst: 'Please login to access the notification page',
    signInToSave: 'Please login to add items to your favorites',
  },
  ar: {
    explore: 'اكتشف التطبيق',
    hello: 'مرحبا!',
    titles: 'مقترحات لك|أغراض مميزة|تقييمات|العروض|جديد زمبال|تخييم|تصوير|حفلات|الأكثر طلباً|أطفال|عقارات',
    banner: /^شتاء البر يناديك/,
    viewAll: 'عرض الكل',
    review: /نورة.*مها.*5\.0/,
    reviewed: 'كاميرا Lumo R5',
    offer: 'توصيل مجاني إلى بابك',
    category: 'تخييم',
    subcategory: 'خيام',
    item: 'خيمة لـ 6 أشخاص',
    price: '85 SAR/يوم',
    keyword: 'تلسكوب',
    found: 'تلسكوب فلكي',
    bell: 'التنبيهات',
    signInFirst: 'الرجاء تسجيل الدخول للوصول إلى صفحة التنبيهات',
    signInToSave: 'الرجاء تسجيل الدخول لإضافة الغرض',
  },
};

// The loop runs while the tests are being collected and makes one test for each language. The
// language is part of the title because Playwright refuses two tests of the same title in a file.
for (const [language, words] of Object.entries(languages)) {
  test(`a visitor finds items in each part of the home page (${language})`, async ({ page, backend }) => {
    const askedAboutMember: string[] = [];
    // The listener is there before the app opens, so it also hears the requests of the start. It
    // keeps the addresses rather than a count, so that a failure names them.
    page.on('request', (request) => {
      if (/GetUserInfo|GetTodoList/.test(request.url())) askedAboutMember.push(request.url());
    });
    // No token is passed, which makes this visitor a guest.
    await openApp(page, { preferences: { ...settled, lanCode: language } });
    await button(page, words.explore).click();
    await expect(page.getByRole('heading', { level: 1 })).toHaveText(words.hello);
    const titles = words.titles.split('|');
    // Given a list, toHaveText compares the number and the order of the headings as well as their
    // words.
    await expect(page.getByRole('heading', { level: 2 })).toHaveText(titles);
    // Coming back to the app loads the feed again. The check for member requests follows that
    // answer, so it covers the first load and the renewal.
    const renewed = page.waitForResponse('**/api/Product/Home');
    await returnToApp(page);
    await renewed;
    expect(askedAboutMember).toEqual([]);
    // The gap skips the second title. In English this takes 'Recommended for you', 'Reviews',
    // 'Offers' and 'New on Zumbal'.
    const [recommended = '', , reviews = '', offers = '', newly = ''] = titles;

    await visit(page, page.getByRole('button', { name: words.banner }), 'ProductsScreen');
    const viewAll = section(page, recommended).getByRole('button', { name: words.viewAll });
    await visit(page, viewAll, 'ProductsScreen', recommended);
    const review = section(page, reviews).getByRole('button').last();
    await expect(review).toContainText(words.review);
    await visit(page, review, 'ProductDetailsScreen', words.reviewed);
    // The words of the offer serve twice, as the thing to tap and as the title that its page must
    // carry.
    await visit(page, section(page, offers).getByText(words.offer), 'ProductsScreen', words.offer);

    // Nothing but its own cards holds the strip of categories open.
    const subcategory = button(page, words.subcategory);
    await section(page, newly).scrollIntoViewIfNeeded();
    // The height is asked for repeatedly, because the row may get its cards after the tile is
    // found. Outside a section the result is undefined, which can't pass the comparison.
    await expect
      .poll(() => subcategory.evaluate((tile) => tile.closest('section')?.offsetHeight))
      .toBeGreaterThan(280);
    await visit(page, subcategory, 'ProductsScreen', words.subcategory);
    await visit(page, button(page, words.category), 'SubcategoriesScreen', words.category);
    const card = page.getByRole('article').filter({ hasText: words.item }).first();
    await expect(card).toContainText(words.price);
    // Picks the toggle of the card that isn't pressed yet. For a guest the tap has to end in a
    // request to sign in.
    await card.locator('button[aria-pressed=false]').click();
    await expect(page.getByRole('dialog')).toContainText(words.signInToSave);
    // The dialog counts as a step of the history, so going back closes it and leaves the feed open
    // for the next line.
    await page.goBack();
    await visit(page, card.getByText(words.item), 'ProductDetailsScreen', words.item);

    await button(page, words.bell).click();
    await expect(page.getByRole('dialog')).toContainText(words.signInFirst);
    await page.goBack();

    await searchPrompt(page).click();
    await opened(page, 'GlobalSearchScreen').getByRole('textbox').fill(words.keyword);
    await page.keyboard.press('Enter');
    await button(page, words.found).click();
    await expect(opened(page, 'ProductDetailsScreen')).toContainText(words.found);
    const events = ['Application Explored', 'Subcategory Viewed', 'Application Searched'];
    // The events may reach the backend after the screen has changed, hence the polling. Other
    // events may lie between these, and the order isn't checked.
    await expect.poll(() => toldEvents(backend)).toEqual(expect.arrayContaining(events));
  });
}

test(
  'the home page stays where the member left it, also when it can’t be loaded again',
  { tag: '@own-device' },
  async ({ page }) => {
    // The clock has to be replaced before the app loads, so that its timers are made on the fake
    // one. Then runFor can fire them without real waiting.
    await page.clock.install();
    await openApp(page, { preferences: settled, token: await signIn(page) });
    // Both sides are trimmed before they are compared, here and where the prompt is read from the
    // screen.
    const prompts = searchPrompts.map(([english]) => english.trim());
    const prompt = searchPrompt(page);
    const seen = new Set<string>();
    // Twelve turns of 5000 ms are a minute of the app's time. The set keeps each wording once,
    // however often it returns.
    for (let turn = 0; turn < 12; turn += 1) {
      seen.add((await prompt.innerText()).trim());
      await page.clock.runFor(5000);
    }
    // The direction matters: the known prompts must contain whatever was seen, but not every known
    // prompt has to turn up within the minute.
    expect(prompts).toEqual(expect.arrayContaining([...seen]));
    // A prompt that stands still would pass the check above with a single entry.
    expect(seen.size).toBeGreaterThan(1);

    const scrolled = () =>
      section(page, 'Popular right now').evaluate((row) => {
        // Climbs from the section to the nearest ancestor that is scrolled, so the test needn't
        // know which element scrolls. If none is, the result is 0.
        let box = row.parentElement;
        while (box && box.scrollTop === 0) box = box.parentElement;
        return box?.scrollTop ?? 0;
      });
    await section(page, 'Popular right now').getByRole('article').nth(1).getByRole('button').last().click();
    await expect(opened(page, 'ProductDetailsScreen')).toBeVisible();
    await page.goBack();
    // Read after the return from the item, so the bound of 1000 pixels shows that the feed didn't
    // begin again at its top.
    const place = await scrolled();
    expect(place).toBeGreaterThan(1000);

    // From here on the calls to the API fail, and the renewal of the feed with them. That is why
    // the next line waits for a request: an aborted one has no response.
    await page.route('**/api/**', (route) => route.abort());
    const asked = page.waitForRequest('**/api/Product/Home');
    await returnToApp(page);
    await asked;
    await expect(section(page, 'Popular right now')).toBeInViewport();
    // The place must be the same to the pixel, not merely near enough to keep the section in
    // sight.
    expect(await scrolled()).toBe(place);
  },
);

test(
  'the banners move on by themselves, and after the last comes the first',
  { tag: '@own-device' },
  async ({ page }) => {
    // The banners are to move, so the page is told that its user has not asked for less motion.
    await page.emulateMedia({ reducedMotion: 'no-preference' });
    await page.clock.install();
    await openApp(page, { preferences: settled, token: await signIn(page) });
    const strip = page.getByRole('region', { name: 'Offers' });
    const banners = strip.getByRole('button');
    await expect(banners).toHaveCount(3);
    // The first banner, index 0, is in sight at the start. The row 1, 2, 0, 1 goes to the end,
    // round to the first, and one further to show that the movement goes on after the turn.
    for (const next of [1, 2, 0, 1]) {
      // The words come with the picture, which is there before the banner slides in.
      await expect(banners.nth(next)).toHaveText(/\w/);
      await page.clock.runFor(5000);
      // The fake clock drives timers, but the animations of the browser run on a timeline of their
      // own. Finishing them puts the banner in its final place at once.
      await strip.evaluate((moving) => {
        for (const animation of moving.getAnimations({ subtree: true })) animation.finish();
      });
      // A banner that is half way in fails, while a fraction of a pixel at the edge doesn't
      // matter.
      await expect(banners.nth(next)).toBeInViewport({ ratio: 0.95 });
    }
  },
);

test('a member is greeted, and can end the pause of their account', async ({ page, backend }) => {
  const token = await signIn(page, 'lender');
  // The account is paused through the API before the app opens, so the app meets the pause at its
  // start.
  await page.request.post('/api/Account/PauseAccount', { headers: { token } });
  await openApp(page, { preferences: settled, token });
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Hello, Noura!');
  await visit(page, button(page, 'Saudi Arabia, Riyadh'), 'CountryCityPage');

  const banner = page.getByRole('button', { name: 'Holiday Mode ON' });
  // There are three rounds: the member says no, then the backend refuses, then it works. The
  // banner has to outlive the first two, or the next click on it would find nothing.
  await banner.click();
  await button(page, 'NO').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // Meant for the next call alone, so the second attempt is refused and the third gets through.
  await backend.failNext({ path: 'api/Account/ActivateAccount', refusal: 'Not today' });
  await banner.click();
  await button(page, "YES, I'M SURE").click();
  await page.getByRole('alert').filter({ hasText: 'Not today' }).click();
  await banner.click();
  await button(page, "YES, I'M SURE").click();
  await expect(banner).toHaveCount(0);
});

test('a member sees what they still have to do, and where', async ({ page }) => {
  await openApp(page, { preferences: settled, token: await signIn(page) });
  await button(page, 'HERE’S WHAT U HAVE TO DO').click();
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByRole('heading')).toHaveText('To do list');
  await sheet.getByRole('listitem').first().getByRole('button').click();
  await expect(opened(page, 'EditProfilePage')).toBeVisible();
  // Following a task has to close the sheet as well, or it would cover the page that it led to.
  await expect(sheet).toHaveCount(0);

  await page.getByRole('button', { name: 'Verify Now' }).click();
  const choosing = page.waitForEvent('filechooser');
  await button(page, 'UPLOAD PHOTOS FROM GALLERY').click();
  await (await choosing).setFiles('local_backend/pictures/items/camera-1.webp');
  const photo = page.getByRole('figure').locator('img').first();
  // These buttons appear one after the other, so the order is fixed: open the photo, go to
  // cropping, turn it, confirm the crop, save.
  for (const step of ['Edit', 'Crop/Rotate', 'Rotate', 'CROP', 'SAVE CHANGES'])
    await button(page, step).click();
  // It was wider than high.
  const isUpright = () =>
    photo.evaluate((image: HTMLImageElement) => image.naturalHeight > image.naturalWidth);
  // A quarter turn swaps the sides. The saved picture takes a while to replace the one on the
  // screen, so its size is polled.
  await expect.poll(isUpright).toBe(true);
  // All of it is there, without a corner that the picture doesn't reach.
  const whiteCorners = await photo.evaluate((image: HTMLImageElement) => {
    const { naturalWidth: width, naturalHeight: height } = image;
    // Drawing the picture on a canvas of its own size makes its pixels readable.
    const canvas = new OffscreenCanvas(width, height).getContext('2d');
    canvas?.drawImage(image, 0, 0);
    // Pairs both ends of the width with both ends of the height. For 300 by 400 that gives (0, 0),
    // (0, 399), (299, 0) and (299, 399).
    const corners = [0, width - 1].flatMap((x) =>
      [0, height - 1].map((y) => canvas?.getImageData(x, y, 1, 1).data),
    );
    // Counts the corners whose red, green, blue and opacity are all 255, which is opaque white.
    return corners.filter((colours) => colours?.every((part) => part === 255)).length;
  });
  expect(whiteCorners).toBe(0);
  await button(page, 'UPLOAD ID PROOF').click();
  await button(page, 'GO BACK').click();
  await expect(opened(page, 'EditProfilePage')).toContainText('Our team is reviewing your ID');
  await expect(opened(page, 'EditProfilePage')).not.toContainText('ID Verified');
  await button(page, 'Edit: ID Proof').click();
  await button(page, 'Delete').click();
  // Deleting asks first, and a no must leave the photo where it was.
  await button(page, 'NO').click();
  await expect(photo).toBeVisible();
  await button(page, 'Close').click();
  await page.goBack();
  // With the picture and the proof handed in, the button for open tasks has gone from the home
  // page.
  await expect(button(page, 'HERE’S WHAT U HAVE TO DO')).toHaveCount(0);
});

test('a member finds again what they have rented, and what they have just looked at', async ({ page }) => {
  await openApp(page, { preferences: settled, token: await signIn(page) });
  await button(page, 'RENT AGAIN').click();
  await expect(page.getByRole('heading', { name: 'Past Rentals' }).first()).toBeVisible();
  await button(page, 'Back').click();
  await expect(page.getByRole('heading', { name: 'My Rentals' }).first()).toBeVisible();
  await tab(page, 'Home').click();

  const pot = section(page, 'Recommended for you').getByRole('article').first();
  // The text of the card is read without gaps between its parts. So '2050 SAR/day4.9' is the end
  // of the name, 'Kabsa pot for 20', then the price of 50 and the rating of 4.9.
  await expect(pot).toHaveText('CampingKabsa pot for 2050 SAR/day4.9Free DeliveryFeatured');
  // This visit is also what puts the pot at the head of the recently viewed items below.
  await visit(page, button(page, 'Kabsa pot for 20'), 'ProductDetailsScreen', 'Kabsa pot for 20');
  await searchPrompt(page).click();
  const viewed = opened(page, 'GlobalSearchScreen')
    .locator('section')
    .filter({ has: page.getByRole('heading', { name: 'Recently viewed' }) });
  await expect(viewed.getByRole('article').first()).toContainText('Kabsa pot for 20');
  await button(page, 'Telescope').click();
  await expect(opened(page, 'GlobalSearchScreen').getByRole('article').first()).toContainText('telescope');
});

test('categories that didn’t come can be asked for again, are found by name, and lead to their items', async ({
  page,
}) => {
  // The first request fails and later ones get a changed answer, so one route serves both the
  // error and the retry.
  let isFirstTime = true;
  await page.route('**/api/Category/GetAllCategories', async (route) => {
    if (isFirstTime) {
      isFirstTime = false;
      return route.abort();
    }
    // Takes the real reply and marks the first subcategory of Camping as having no items.
    const reply = await (await route.fetch()).json();
    const camping = reply.data.categoriesList.find((each: { id: string }) => each.id === 'camping');
    camping.subCategories[0].hasItems = false;
    await route.fulfill({ json: reply });
  });
  await openApp(page, { preferences: settled, token: await signIn(page) });
  await page.getByRole('alert').click();
  await tab(page, 'Categories').click();
  await button(page, 'RETRY').click();
  await expect(button(page, 'Camping')).toBeVisible();
  const renewed = page.waitForRequest('**/api/Category/GetAllCategories');
  // A route that is added later is asked first. After two calls it steps aside, and the one above
  // answers again.
  await page.route('**/api/Category/GetAllCategories', (route) => route.abort(), { times: 2 });
  // A pull of 350 pixels down the list asks for the categories anew.
  await drag(page, { x: 200, y: 250 }, { x: 200, y: 600 });
  await renewed;
  // What was there stays when it can't be had anew, and the member hears why.
  await page.getByRole('alert').click();
  await expect(button(page, 'Camping')).toBeVisible();
  const search = page.getByRole('searchbox', { name: 'Search for category' });
  await search.fill('boat');
  await expect(page.getByText('No categories found')).toBeVisible();
  // Tapping the tab that is already open clears the search.
  await tab(page, 'Categories').click();
  await expect(search).toHaveValue('');
  await search.fill('camp');
  await button(page, 'Camping').click();

  const subcategories = opened(page, 'SubcategoriesScreen');
  const tiles = subcategories.getByRole('button').filter({ has: page.locator('img') });
  // Tents was first in the reply but stands last here: a subcategory without items goes behind the
  // others and can't be opened.
  await expect(tiles).toHaveText(['Cooking', 'Fishing', 'Hiking', 'TentsComing Soon']);
  await expect(tiles.last()).toBeDisabled();
  await visit(page, tiles.first(), 'ProductsScreen', 'Cooking');

  await button(subcategories.page(), 'Search').click();
  await subcategories.getByRole('searchbox').fill('boat');
  await expect(subcategories).toContainText('No subcategories found');
  // Close empties the field but leaves it open, whereas the step back further down takes the field
  // away and brings the four tiles back.
  await subcategories.getByRole('button', { name: 'Close' }).click();
  await expect(subcategories.getByRole('searchbox')).toHaveValue('');
  await expect(tiles).toHaveCount(4);
  await subcategories.getByRole('searchbox').fill('tent');
  await expect(tiles).toHaveText(['TentsComing Soon']);
  await page.goBack();
  await expect(subcategories.getByRole('searchbox')).toHaveCount(0);
  await expect(tiles).toHaveCount(4);
  await subcategories.getByRole('button', { name: 'VIEW ALL' }).click();
  await expect(opened(page, 'ProductsScreen').getByRole('heading', { level: 1 })).toHaveText('Camping');
});
