/*
 * Walks through an item's page in a browser, from the link that opens it to its reviews, lender,
 * photos, sharing, questions and first-time hint. `openCamera` starts the app for the tests about
 * the camera; the last two call `openApp` themselves with other settings. A step that sends a
 * request often has three parts: a waiter or an arranged failure, then the press, then the await.
 * That order matters, because a waiter sees only what happens after it was made. The tests share
 * constants and locators, but no variable that changes.
 */
import type { Page, Route } from '@playwright/test';

import { holdNext } from './support/held_request.ts';
import { expect, test } from './support/journey.ts';
import { openApp, opened, settled, signIn } from './support/open_app.ts';
import { readTitles, scrollPage } from './support/page_titles.ts';

/**
 * The id goes into the launch link, the link that is shared and the `product_id` that is tracked,
 * so it has to be the backend's own. The name is the English one; the Arabic one stands in
 * `words`.
 */
const camera = { id: 'mirrorless-camera-with-two-lenses', name: 'Lumo R5 camera' };

/**
 * The keys are the values that `lanCode` takes, and both languages need the same fields, since one
 * test body reads them. Ratings are matched by shape, not value: `stars` fits "4.8 (12) Reviews"
 * as well as "5.0 (3) Reviews", so a further review breaks nothing.
 */
const words = {
  en: {
    name: camera.name,
    prices: /35 SAR.*150 SAR.*750 SAR/,
    figures: /350 views.*Like new/,
    facts: /500 SAR *Security Deposit.*1 Day *Min\. rental.*14 Days *Max\. rental.*15 Times/,
    place: /Al Nakheel.*Riyadh/,
    stars: /^\d\.\d \(\d+\) Reviews/,
    reviews: 'REVIEWS',
    allReviews: 'VIEW ALL REVIEWS',
    lender: 'LENDER',
    lenderName: 'Noura O',
    biography: /4\.5.*Photographer from Riyadh/,
    photos: 'Photos',
  },
  ar: {
    name: 'كاميرا Lumo R5',
    prices: /35 SAR.*150 SAR.*750 SAR/,
    figures: /350 مشاهدة.*كالجديد/,
    facts: /500 SAR *مبلغ تأمين.*الحد الادنى.*14.*الحد الاقصى.*15/,
    place: /النخيل.*الرياض/,
    stars: /^\d\.\d \(\d+\) تقييم/,
    reviews: 'تقييمات',
    allReviews: 'عرض جميع التقييمات',
    lender: 'المؤجر',
    lenderName: 'نورة ع',
    biography: /4\.5.*الرياض/,
    photos: 'الصور',
  },
};

/** Starts the app with a link to the camera, as a member who has it among the favourites. */
async function openCamera(page: Page, language: keyof typeof words = 'en'): Promise<void> {
  // `lanCode` stands behind the spread so that it wins over a language in `settled`. The app
  // starts in this call, so whoever wants to catch its first requests has to set up waiters,
  // failures or routes before calling `openCamera`.
  await openApp(page, {
    device: { launchLink: `https://zumbal.example/productdetails?productid=${camera.id}` },
    preferences: { ...settled, lanCode: language },
    token: await signIn(page),
  });
}

/**
 * Names just the fields that are read here. The replies are cast to it and not checked, so a
 * renamed field shows up as `undefined` in a test and not as a type error.
 */
interface ReviewsReply {
  data: { reviews: { reviewerName: string; review: string; createdDate: string }[] };
}

/** "5 March 2027", today when nothing is given. */
const dayOf = (moment?: string): string =>
  new Intl.DateTimeFormat('en-GB', { dateStyle: 'long', timeZone: 'Asia/Riyadh' }).format(
    moment ? new Date(moment) : new Date(),
  );

/**
 * A locator looks the heading up anew at each use. The same call therefore serves for the camera,
 * for the lens that is opened above it and for the camera again after going back.
 */
const title = (page: Page) => opened(page, 'ProductDetailsScreen').getByRole('heading', { level: 1 });

// `Object.entries` widens the keys to `string`, hence the cast further down. The language belongs
// in the test's name, because Playwright refuses two tests of the same title in one file.
for (const [language, said] of Object.entries(words)) {
  test(`an item tells of itself, its reviews and its lender, and shows its photos (${language})`, async ({
    page,
  }) => {
    // Made before the app opens, as the answer may come while it is still starting. It is read
    // only later, when the reviews tab is compared with it.
    const firstReviews = page.waitForResponse('**/GetReviews');
    await openCamera(page, language as keyof typeof words);
    await expect(title(page)).toHaveText(said.name);
    const item = opened(page, 'ProductDetailsScreen');
    for (const told of [said.prices, said.figures, said.facts, said.place, 'SKU 252-8547'])
      await expect(item).toContainText(told);
    // It isn't proposed as similar to itself.
    await expect(item.getByRole('article').first()).toBeAttached();
    // A count of zero would also hold while no card has come yet. That is why the first card is
    // awaited before this.
    await expect(item.getByRole('article').filter({ hasText: said.name })).toHaveCount(0);

    // The stars below its name lead to what was written.
    await page.getByRole('button', { name: said.stars }).click();
    await expect(page.getByRole('tab', { name: said.reviews })).toHaveAttribute('aria-selected', 'true');
    // Given an array, `toContainText` wants as many list items as there are patterns, in the same
    // order. With ten reviews in the reply, the tab has to show the first three and no fourth.
    const latest = ((await (await firstReviews).json()) as ReviewsReply).data.reviews.slice(0, 3);
    await expect(page.getByRole('tabpanel', { name: said.reviews }).getByRole('listitem')).toContainText(
      latest.map(({ reviewerName, review }) => new RegExp(`${reviewerName}.*${review}`)),
    );
    // Somebody has written one meanwhile: with the second page, the first one is asked for again.
    await page.route('**/GetReviews', async (route) => {
      // The real answer is fetched and only its total is raised. If the page opened with 12
      // reviews, the later answers speak of 13, and this difference is what makes the app ask for
      // the first page again. The route is set after the first answer has come; set earlier, both
      // totals would be the same.
      const response = await route.fetch();
      const { data, ...reply } = await response.json();
      // There is none behind the last page.
      const counted = data && { ...data, totalRecords: data.totalRecords + 1 };
      // `response` hands on the status and headers of the real answer, while `json` replaces its
      // body.
      await route.fulfill({ response, json: { ...reply, data: counted } });
    });
    // The page number has to be looked at, since the request for the second page goes to the same
    // address.
    const renewed = page.waitForRequest(
      (request) => request.url().endsWith('GetReviews') && request.postDataJSON().pageNumber === 0,
    );
    // Takes the next answer after the press to be the second page. The check on `newest` below
    // would fail if it were the first page again.
    const loaded = page.waitForResponse('**/GetReviews');
    await page.getByRole('button', { name: said.allReviews }).click();
    // The second page of reviews follows by itself.
    const reviews = opened(page, 'ProductReviewsScreen').getByRole('listitem');
    const newest = await reviews.first().textContent();
    const writer = (await reviews.nth(1).getByRole('button').textContent()) ?? '';
    await reviews.nth(1).getByRole('button').click();
    await expect(opened(page, 'MemberProfilePage').getByRole('heading', { level: 1 })).toHaveText(writer);
    await page.goBack();
    // The wheel turns whatever lies under the mouse, so the pointer has to be over the reviews
    // before the scrolling below.
    await page.mouse.move(200, 400);
    const { data } = (await (await loaded).json()) as ReviewsReply;
    await renewed;
    // The fallback is there to fail: if the page came without reviews, `newest` would be compared
    // with itself, and the test would stop here.
    expect(newest).not.toContain(data.reviews[0]?.review ?? newest);
    // Scrolling once isn't enough, because the list can grow after the wheel has turned. The short
    // timeout of 500 ms ends a vain look early, so that the next round scrolls again.
    await expect(async () => {
      await page.mouse.wheel(0, 5000);
      await expect(reviews.last()).toContainText(data.reviews.at(-1)?.review ?? 'a review', { timeout: 500 });
    }).toPass();
    await page.goBack();

    // Counts only requests from here on. If the lender's items were fetched just once, together
    // with the page, this would time out; so it shows that choosing the tab asks for them.
    const lenderAsked = page.waitForRequest('**/GetMoreFromLender');
    // In Arabic the tabs run from right to left, so the next one lies to the left.
    await page.getByRole('tab', { name: said.reviews }).press(language === 'ar' ? 'ArrowLeft' : 'ArrowRight');
    await lenderAsked;
    const lender = page.getByRole('tabpanel', { name: said.lender });
    await expect(lender).toContainText(said.biography);
    await expect(lender.getByRole('article').filter({ hasText: said.name })).toHaveCount(0);
    await lender.getByRole('button', { name: said.lenderName }).click();
    await expect(opened(page, 'MemberProfilePage')).toContainText(said.lenderName);
    await expect(opened(page, 'MemberProfilePage')).toContainText(/Biography|السيرة الذاتية/);
    const name = opened(page, 'MemberProfilePage').getByRole('heading', { level: 1 });
    // The large title must still be there at 100 and have given way to the small one at 200. Both
    // functions run inside the browser, where `evaluate` hands them the heading first and then
    // `scrolled`. The change may come a moment after the scrolling, hence the poll. Within the
    // loop, `title` is the expected word and hides the function of that name.
    for (const [scrolled, title] of [
      [100, 'large'],
      [200, 'small'],
    ] as const) {
      await name.evaluate(scrollPage, scrolled);
      await expect.poll(() => name.evaluate(readTitles)).toBe(title);
    }
    await page.goBack();

    await page.getByRole('region', { name: said.photos }).getByRole('button').first().click();
    const gallery = opened(page, 'PhotoGalleryScreen');
    await expect(gallery).toContainText('1/4');
    await gallery.getByRole('button', { name: /2/ }).last().click();
    await expect(gallery).toContainText('2/4');
    // `naturalWidth` is the width of the loaded picture itself, not of its box, and it is 0 until
    // the picture has come. 400 here against 640 in the viewer below shows that the gallery makes
    // do with a smaller picture.
    await expect(gallery.locator('img[src*=items]').nth(1)).toHaveJSProperty('naturalWidth', 400);
    const chosen = (await gallery.locator('img[src*=items]').first().getAttribute('src')) ?? '';
    await gallery.getByRole('button', { name: /View up close|عرض الصورة عن قرب/ }).click();
    const large = opened(page, 'PhotoViewerScreen').locator('img');
    // The viewer has to take the same picture without the size in its address: one ending in
    // `.jpg?width=800` becomes one ending in `.jpg`.
    await expect(large).toHaveAttribute('src', chosen.replace('?width=800', ''));
    await expect(large).toHaveJSProperty('naturalWidth', 640);
  });
}

test('two items above each other keep their own details, and each is counted once', async ({ page }) => {
  const viewed: unknown[] = [];
  // Listens before the app starts, so that the view of the first item isn't missed. The entries
  // stand in the order in which they were sent, which the comparison at the end relies on.
  page.on('request', (request) => {
    if (!request.url().endsWith('/track')) return;
    const { event, properties } = request.postDataJSON() as { event: string; properties: object };
    if (event === 'Product Viewed') viewed.push(properties);
  });
  await openCamera(page);
  await opened(page, 'ProductDetailsScreen').getByRole('button', { name: 'VIEW ALL' }).click();
  // What its card has told is there at once.
  const letLoad = await holdNext(page, 'api/Product/GetProduct');
  // The answer with the lens's details is held back from here until `letLoad`. Its title,
  // category, price and photo therefore can't come from that answer. The hold is set only after
  // the camera has opened, or it would catch the camera's own request.
  await opened(page, 'ProductsScreen').getByRole('button', { name: 'Zoom lens 70–200' }).click();
  await expect(title(page)).toHaveText('Zoom lens 70–200');
  await expect(opened(page, 'ProductDetailsScreen')).toContainText(/Photography.*95 SAR/);
  await expect(page.getByRole('region', { name: 'Photos' }).locator('img').first()).toHaveAttribute(
    'src',
    /zoom-lens|lens/,
  );
  letLoad();
  await expect(opened(page, 'ProductDetailsScreen')).toContainText('Posted on');
  await expect.poll(() => viewed.length).toBe(2);

  // A further item takes the place of the page that proposes it.
  await opened(page, 'ProductDetailsScreen').getByRole('button', { name: camera.name }).click();
  await expect(title(page)).toHaveText(camera.name);
  await expect.poll(() => viewed.length).toBe(3);
  // The pages now lie in the order camera, list, camera, as the second camera took the place of
  // the lens. One step back therefore shows the list and not the lens, and another one the first
  // camera.
  await page.goBack();
  await expect(opened(page, 'ProductsScreen')).toBeVisible();
  await page.goBack();
  await expect(title(page)).toHaveText(camera.name);
  await expect(opened(page, 'ProductDetailsScreen')).toContainText('150 SAR');
  // `toMatchObject` lets the objects have further properties but wants arrays of the same length.
  // Three entries therefore also mean that coming back to the first camera hasn't counted as a
  // fourth view.
  expect(viewed).toMatchObject([
    { product_id: camera.id, dailyrent_price: '150 SAR', category_name: ['Photography'] },
    { product_id: 'zoom-lens-70-200-mm', dailyrent_price: '95 SAR' },
    { product_id: camera.id },
  ]);
});

test('an item that couldn’t be loaded is asked for again; from one that is gone the member goes back', async ({
  page,
  backend,
}) => {
  const path = 'api/Product/GetProduct';
  // Arranged before the start, because it is the app's very first request for the item that has to
  // fail.
  await backend.failNext({ path, status: 503 });
  await openCamera(page);
  await expect(page.getByRole('dialog')).toContainText('Service is unavailable');
  // Passes on the real answer without its lender, so that the item loads but the LENDER tab has
  // nobody to show. With `times: 1` this befalls one answer only; the next request for the item
  // gets the real `memberId` again.
  const forgetLender = async (route: Route): Promise<void> => {
    const reply = (await (await route.fetch()).json()) as { data: { details: { memberId: string | null } } };
    reply.data.details.memberId = null;
    await route.fulfill({ json: reply });
  };
  await page.route(`**/${path}`, forgetLender, { times: 1 });
  // Reviews that never come hold nobody up.
  await page.route('**/api/Product/GetReviews', () => {});
  // The route set just above neither answers nor passes the request on, so the reviews stay
  // pending until the test ends.
  await page.getByRole('dialog').getByRole('button', { name: 'RETRY' }).click();
  await page.getByRole('tab', { name: 'LENDER' }).click();
  const lender = page.getByRole('tabpanel', { name: 'LENDER' });
  await lender.getByRole('button', { name: 'RETRY' }).click();
  await expect(lender).toContainText('Noura O');
  await lender.getByRole('button', { name: 'View All' }).click();
  const ofLender = opened(page, 'ProductsScreen');
  await expect(ofLender.getByRole('heading', { level: 1 })).toHaveText('Noura O');
  await expect(ofLender.getByRole('article').first()).toBeVisible();
  await page.goBack();

  await page.getByRole('button', { name: 'Back' }).click();
  const pot = page.getByRole('button', { name: 'Kabsa pot for 20', exact: true }).first();
  await backend.failNext({ path, status: 503 });
  await pot.click();
  await expect(page.getByRole('dialog')).toContainText('Service is unavailable');
  // Who doesn't try again isn't left on an empty page.
  await page.goBack();
  // Counts the pages in the document whether they can be seen or not, so one that was merely
  // hidden would fail here too.
  await expect(page.locator('[data-page="ProductDetailsScreen"]')).toHaveCount(0);
  // The two kinds of failure offer different ways out. After a 503 the dialog has RETRY, as the
  // item may still come; after a refusal it has GO BACK.
  await backend.failNext({ path, refusal: 'This item is gone.' });
  await pot.click();
  await expect(page.getByRole('dialog')).toContainText('This item is gone.');
  await page.getByRole('dialog').getByRole('button', { name: 'GO BACK' }).click();
  await expect(page.locator('[data-page="ProductDetailsScreen"]')).toHaveCount(0);
  await expect(opened(page, 'MainShell')).toBeVisible();
});

test('a description in the other language begins each line at its own side, also where it is whole', async ({
  page,
}) => {
  // Begins with a Latin letter and ends with a mark that has no direction of its own. In a
  // paragraph that runs from right to left, such a mark moves to the left end of the line, in
  // front of "It".
  const sentence = 'It has 128GB, and room for more than six hours of video!';
  await page.route('**/GetProduct', async (route) => {
    const answer = await (await route.fetch()).text();
    // Nine lines make the text long enough to be cut short on the item's page. `stringify` adds
    // the quotes and escapes the line breaks, so the result can be put straight into the JSON text
    // of the answer.
    const description = JSON.stringify(Array(9).fill(sentence).join('\n'));
    await route.fulfill({ body: answer.replace(/(?<="description":)"[^"]*"/, () => description) });
  });
  await openCamera(page, 'ar');
  /** From the left edge to the first letter, and from the last word to the exclamation mark. */
  const readSentence = (paragraph: Element) => {
    // A range around a single letter gives the box of that letter. `indexOf` finds the first
    // match, so the first of the nine lines is measured, and 'o!' stands for the "o" right before
    // the mark. This runs in the browser, so it can't use anything declared outside
    // `readSentence`.
    const placeOf = (letter: string): DOMRect => {
      const words = paragraph.firstChild as Text;
      const range = document.createRange();
      range.setStart(words, words.data.indexOf(letter));
      range.setEnd(words, words.data.indexOf(letter) + 1);
      return range.getBoundingClientRect();
    };
    // Both are 0 when the line starts at the left edge and the mark follows its word. Were the
    // mark at the left end, the second number would be far below zero. Rounding takes away
    // fractions of a pixel.
    return [
      Math.round(placeOf('I').left - paragraph.getBoundingClientRect().left),
      Math.round(placeOf('!').left - placeOf('o!').right),
    ];
  };
  await expect.poll(() => page.getByText('128GB').first().evaluate(readSentence)).toEqual([0, 0]);
  await page.getByRole('button', { name: 'أظهر المزيد' }).click();
  const whole = opened(page, 'ProductDescriptionScreen').getByText('128GB');
  await expect.poll(() => whole.evaluate(readSentence)).toEqual([0, 0]);
});

test('an item is shared by its link and asked about, and a heart that is refused fills again', async ({
  page,
  backend,
}) => {
  const loaded = page.waitForResponse('**/GetProduct');
  await openCamera(page);
  const { data } = (await (await loaded).json()) as { data: { details: { creationDate: string } } };
  // The day is that of Riyadh, three hours ahead of UTC: an item from 22:00 UTC on 4 March was
  // posted on 5 March.
  await expect(page.getByRole('tabpanel')).toContainText(`Posted on: ${dayOf(data.details.creationDate)}`);
  await page.getByRole('button', { name: 'Show More' }).click();
  const description = opened(page, 'ProductDescriptionScreen').locator('[lang=en]');
  await expect(description).toContainText('about 90 minutes with one battery.');
  await page.goBack();
  const link = `${backend.address}/productdetails?productid=${camera.id}`;
  // Sends the copied text to the console, where the test can wait for it, so the real clipboard
  // isn't needed.
  await page.evaluate(() => {
    navigator.clipboard.writeText = async (copied) => console.log(`copied ${copied}`);
  });
  const copied = page.waitForEvent('console', (message) => message.text().startsWith('copied'));
  await page.getByRole('button', { name: 'Share' }).click();
  expect((await copied).text()).toBe(`copied ${link}`);
  await page.getByRole('alert').filter({ hasText: 'Link copied' }).click();
  // The same button has just copied the link. Now that there is a `share` to call, it has to use
  // that instead. The whole JSON is compared, so a title or an address next to the text would
  // fail.
  await page.evaluate(() => {
    navigator.share = async (given) => console.log(`shared ${JSON.stringify(given)}`);
  });
  const shared = page.waitForEvent('console', (message) => message.text().startsWith('shared'));
  await page.getByRole('button', { name: 'Share' }).click();
  expect((await shared).text()).toBe(`shared ${JSON.stringify({ text: link })}`);

  const question = page.getByRole('button', { name: 'Have a Question?' });
  await question.click();
  const message = opened(page, 'ContactUsPage').getByLabel('MESSAGE*');
  await message.fill('Does it have a charger?');
  await backend.failNext({ path: 'api/ContactUs/SubmitContactUs', refusal: 'Not today' });
  await page.getByRole('button', { name: 'SUBMIT' }).click();
  await expect(page.getByRole('dialog')).toContainText('Not today');
  await page.getByRole('button', { name: 'CLOSE' }).click();
  // Nothing is typed again, so the mail read below can hold the question only if the form kept it
  // after the refusal.
  await page.getByRole('button', { name: 'SUBMIT' }).click();
  await page.getByRole('button', { name: 'GO TO MESSAGES' }).click();
  await expect(opened(page, 'MessagesInboxPage')).toBeVisible();
  const mails = await backend.read<{ subject: string; text: string }[]>(
    '/outbox.json?to=support@zumbal.example',
  );
  expect(mails[0]?.subject).toBe(`A question about an item: ${camera.name}`);
  expect(mails[0]?.text).toContain('Does it have a charger?');
  await page.goBack();
  await page.goBack();
  await question.click();
  await expect(message).toHaveValue('');
  const subject = opened(page, 'ContactUsPage').getByLabel('HOW CAN WE HELP YOU?');
  await subject.click();
  await page.getByRole('dialog').getByRole('button', { name: 'My rental' }).click();
  // Left without sending this time. The chosen subject has to be there on return, whereas the
  // message that was sent has left its field empty.
  await page.goBack();
  await question.click();
  await expect(subject).toHaveValue('My rental');
  await page.goBack();

  const heart = opened(page, 'ProductDetailsScreen')
    .locator('header')
    .getByRole('button', { name: 'Favorite' });
  await expect(heart).toHaveAttribute('aria-pressed', 'true');
  await backend.failNext({ path: 'api/Account/RemoveItemsFromCollection', refusal: 'Not now' });
  // While the removal is held, the heart can be seen empty before the server has said anything.
  // Without the hold, the refusal might fill it again before the check looks.
  const letRemove = await holdNext(page, 'api/Account/RemoveItemsFromCollection');
  await heart.click();
  await expect(heart).toHaveAttribute('aria-pressed', 'false');
  letRemove();
  await expect(page.getByRole('alert')).toContainText('Not now');
  await expect(heart).toHaveAttribute('aria-pressed', 'true');
});

test('the hint on the first item takes the keyboard, and Escape ends it for good', async ({ page }) => {
  const path = '/productdetails?productid=family-tent-for-6';
  await openApp(page, {
    preferences: { ...settled, availabilityCoachMarks: true },
    token: await signIn(page, 'lender'),
    path: '/productdetails?productid=cinema-camera-set',
  });
  const hint = page.getByRole('dialog', { name: /Check the calendar availability/ });
  // One's own item has nothing that it could point at.
  await expect(opened(page, 'ProductDetailsScreen')).toContainText('Posted on');
  // Looked at only once the item's details are there; right after the start, a missing hint would
  // prove nothing.
  await expect(hint).toHaveCount(0);
  await page.goto(path);
  await expect(hint).toBeFocused();
  const share = page.getByRole('button', { name: 'Share' });
  // Tries to take the focus out of the hint, which has to get it back at once.
  await share.focus();
  await expect(hint).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(hint).toHaveCount(0);
  // Loads the whole app anew, so the hint stays away only if its end was stored and not just
  // remembered by the page.
  await page.goto(path);
  await expect(page.getByRole('button', { name: 'CHECK AVAILABILITY' })).toBeVisible();
  await expect(hint).toHaveCount(0);
  // Switches the hint on again by the stored preference, so that its other way out, the button,
  // can be tried as well.
  await page.evaluate(() => localStorage.setItem('zumbal.preference.availabilityCoachMarks', 'true'));
  await page.reload();
  await hint.getByRole('button', { name: 'GOT IT' }).click();
  await expect(hint).toHaveCount(0);
});

test('who is asked for a review while they look at an item finds it there', async ({ page }) => {
  const item = 'studio-microphone-for-podcasts';
  await openApp(page, {
    device: {
      notificationPermission: 'granted',
      launchLink: `https://zumbal.example/productdetails?productid=${item}`,
    },
    preferences: settled,
    token: await signIn(page),
  });
  const product = opened(page, 'ProductDetailsScreen');
  await expect(product).toContainText('(6) Reviews');
  // The lender confirms the return by a direct request with their own token, while the page stays
  // signed in as the renter. This is what brings up the question pressed next.
  await page.request.post('/api/Order/ConfirmReturn', {
    headers: { token: await signIn(page, 'lender') },
    data: { orderId: `order-pendingreturn-${item}-faisal` },
  });
  await page.getByRole('button', { name: 'How was it?' }).click();
  await opened(page, 'ItemReviewScreen').getByRole('radio', { name: /^5\/5/ }).click();
  await page.getByRole('button', { name: 'NEXT' }).click();
  await expect(product).toContainText('(7) Reviews');
  await page.getByRole('tab', { name: 'REVIEWS' }).click();
  // The new review has to be the first in the list. `dayOf()` without a moment gives today's date
  // in Riyadh, whatever the time zone of the machine.
  await expect(product.getByRole('tabpanel').getByRole('listitem').first()).toContainText(
    new RegExp(`Faisal.*5\\.0.*${dayOf()}`),
  );
});
