/*
 * Drives the app in a browser through its start, from the first set-up to the prompt about
 * notifications, including refused requests, lost networks, updates, expired sign-ins and
 * unverified members. A test first prepares what the start will meet, through page routes, the
 * test back end or the preferences and token given to `openApp`, and then acts as a user would.
 * Routes and waits stand before the action that sets off their request, since a request that has
 * already gone is neither changed nor noticed. `owes` and `resume` work as a pair: one alters what
 * the back end says of the member, the other makes the app ask again.
 */
import type { Page } from '@playwright/test';

import { demoEmails, demoPassword } from '../local_backend/market/people.ts';
import { expect, test } from './support/journey.ts';
import {
  closeKeyboard,
  deviceEvent,
  openApp,
  opened,
  openKeyboard,
  returnToApp,
  settled,
  signIn,
  tab,
} from './support/open_app.ts';
import { codeSentTo } from './support/sent_code.ts';

test('a new installation is set up first, also when its first code and its styles are missed', async ({
  page,
}) => {
  // With `times: 1` only the first request fails, so the start recovers only if the app asks for
  // the file a second time. The route must be there before `openApp`, which sets off the loading.
  await page.route('**/assets/rolldown-runtime-*.js', (route) => route.abort(), { times: 1 });
  // The browser may have kept something else under its address.
  const fetched = page.waitForRequest(
    (request) => /rolldown.*js/.test(request.url()) && request.resourceType() === 'fetch',
  );
  const anotherPage = { contentType: 'text/html', body: '<p>Welcome to our hotel</p>' };
  // The answer arrives as a success, but with HTML where a style sheet is due, so an app that only
  // watches for failed requests wouldn't notice. After three such answers the route is used up and
  // the real styles come through.
  await page.route('**/assets/style-*.css', (route) => route.fulfill(anotherPage), { times: 3 });
  const told = page.waitForRequest('**/track');
  await openApp(page);
  // The wait counts only requests of the type `fetch`. The load that was aborted, made for a
  // script, can't fulfil it.
  await fetched;
  // An element without styles has the position `static`, so `absolute` shows that the real style
  // sheet has come in the end and not just that the screen is there.
  await expect(opened(page, 'SetupScreen')).toHaveCSS('position', 'absolute');
  // The next time that something is missed, the wait is short again.
  expect(await page.evaluate(() => history.state)).not.toHaveProperty('secondsToRestart');
  expect((await told).postDataJSON()).toMatchObject({ event: 'Application Opened', properties: {} });
});

test('the "Post" button makes room for the keyboard, and asks a guest to sign in', async ({ page }) => {
  await openApp(page, { preferences: settled });
  await page.getByRole('button', { name: 'EXPLORE THE APP' }).click();
  await expect(tab(page, 'Post')).toBeVisible();
  await tab(page, 'Categories').click();
  await page.getByPlaceholder('Search for category').click();
  await openKeyboard(page);
  await expect(tab(page, 'Post')).toHaveCount(0);
  // While the keyboard is open the tab isn't in the page at all, so it has to be closed before
  // "Post" can be tapped.
  await closeKeyboard(page);
  await tab(page, 'Post').click();
  await expect(page.getByRole('dialog')).toContainText('Please login to start posting items');
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

// Makes one test for each language, and the language in the title keeps the two titles apart. In
// Arabic `next` and `last` are the same word, so the labels alone don't tell there which step is
// showing.
for (const [language, words] of Object.entries({
  en: {
    next: 'NEXT',
    back: 'BACK',
    last: 'GOT IT',
    categories: /our categories/,
    home: 'Home',
    account: 'Account',
  },
  ar: {
    next: 'التالي',
    back: 'العودة',
    last: 'التالي',
    categories: /على فئاتنا/,
    home: 'الرئيسية',
    account: 'حسابي',
  },
})) {
  test(`the walkthrough leads into the tabs and doesn't come back (${language})`, async ({ page }) => {
    // `signIn` stands among the arguments, so it has finished before the app opens with its token.
    await openApp(page, {
      preferences: { ...settled, lanCode: language, showHomeCoachMarks: true },
      token: await signIn(page),
    });
    const tour = page.getByRole('dialog');
    await tour.getByRole('button', { name: words.next, exact: true }).click();
    await expect(tour).toHaveAccessibleName(words.categories);
    // Back must move within the tour and not close it: the Tab key then has to find its focus on a
    // button inside the dialog.
    await page.goBack();
    await page.keyboard.press('Tab');
    await expect(tour.locator(':focus')).toHaveText(words.next);
    // A swipe leads on as well, against the way in which the language is read.
    const way = language === 'ar' ? [100, 300] : [300, 100];
    // The swipe runs level at a height of 300, from 300 to 100 in English and from 100 to 300 in
    // Arabic. Both arrays hold two numbers, so the `?? 0` only satisfies the type checker.
    await page.mouse.move(way[0] ?? 0, 300);
    await page.mouse.down();
    await page.mouse.move(way[1] ?? 0, 300);
    await page.mouse.up();
    // If each action moves one step, the tour was on its first step after going back, the swipe
    // led to the categories, this button leads to the third step and the back button to the
    // categories again. `last()` picks one button where several match, which a click would
    // otherwise refuse.
    await tour.getByRole('button', { name: words.next, exact: true }).last().click();
    await tour.getByRole('button', { name: words.back, exact: true }).click();
    await expect(tour).toHaveAccessibleName(words.categories);
    for (const label of [words.next, words.next, words.last]) {
      await tour.getByRole('button', { name: label, exact: true }).last().click();
    }
    await tab(page, words.account).click();
    await expect(tab(page, words.account)).toHaveAttribute('aria-current', 'page');
    // The tour must not have stayed in the history: one step back from the account leads to the
    // home tab.
    await page.goBack();
    await expect(tab(page, words.home)).toHaveAttribute('aria-current', 'page');

    await page.reload();
    // The tap waits until the tabs are there. Without it the count of dialogs would be zero on a
    // page that is still loading, and the check would prove nothing.
    await tab(page, words.account).click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });
}

test('a back end that refuses or is out of reach is asked again', async ({ page, backend }) => {
  await backend.failNext({ path: 'api/Configuration/GetAllConfigurations', refusal: 'Closed today' });
  await openApp(page, { preferences: settled });
  const retry = page.getByRole('button', { name: 'RETRY' });
  await expect(page.getByRole('dialog')).toContainText('Closed today');

  // The refusal before came as an answer with words of its own. Now no answer comes at all, and
  // the app has to use its own text for that.
  await page.route('**/api/**', (route) => route.abort());
  await retry.click();
  await expect(page.getByText('Please check your internet connection & try again.')).toBeVisible();

  // The pattern must be the same as the one given to `route`, or the requests would go on being
  // aborted.
  await page.unroute('**/api/**');
  await retry.click();
  await expect(opened(page, 'WelcomeScreen')).toBeVisible();
});

test('an update that can wait may be refused, one that can’t keeps the app closed', async ({
  page,
  backend,
}) => {
  await backend.send('/stand-ins/back-end/update', { kind: 'soft' });
  await openApp(page, { preferences: settled });
  await expect(page.getByRole('dialog')).toContainText('A new version of Zumbal is ready for you.');
  // `toContainText` treats a line break like a blank, so the raw text is read to see that the
  // second sentence starts on a new line. This reading doesn't retry, and relies on the check
  // above having waited for the dialog.
  expect(await page.getByRole('dialog').innerText()).toContain('for you.\nThe update');
  await page.getByRole('button', { name: 'NO' }).click();
  await expect(opened(page, 'WelcomeScreen')).toBeVisible();

  await backend.send('/stand-ins/back-end/update', { kind: 'forced' });
  // The kind of update was changed behind the running app, which starts anew to learn of it.
  await page.reload();
  const update = page.getByRole('button', { name: 'UPDATE' });
  const store = page.waitForEvent('popup');
  // Listens on the whole context and not on the page, so that a request made by the popup counts
  // as well. Both waits must exist before the click.
  const asked = page.context().waitForEvent('request', (request) => request.url().endsWith('/update'));
  await update.click();
  await asked;
  await (await store).close();
  // Going back and tapping in the corner are two ways to get rid of a dialog. Neither may work
  // here, and there is no "NO" either.
  await page.goBack();
  await page.mouse.click(10, 10);
  await expect(update).toBeVisible();
  await expect(page.getByRole('button', { name: 'NO' })).toHaveCount(0);
});

test('coming back without a network keeps what is on the screen', async ({ page }) => {
  await openApp(page, { preferences: settled, token: await signIn(page) });
  await tab(page, 'My Rentals').click();
  // The network goes only once the tabs are open, so that just the load on coming back fails.
  await page.route('**/api/**', (route) => route.abort());
  const asked = page.waitForRequest('**/api/Product/Home');
  await returnToApp(page);
  // Without this wait the next check would pass before the app had even tried, as nothing has
  // failed by then.
  await asked;
  await expect(page.getByText('Poor Connection')).toHaveCount(0);
  await expect(page.getByRole('heading', { name: 'My Rentals' })).toBeVisible();
  // One `online` event may lead to no request. Each try sends another and gives it a second, until
  // a request is seen.
  await expect(async () => {
    const askedAgain = page.waitForRequest('**/api/Product/Home', { timeout: 1000 });
    await page.evaluate(() => window.dispatchEvent(new Event('online')));
    await askedAgain;
  }).toPass();
});

test('a start without a network can be tried again', async ({ page, backend }) => {
  await page.route('**/api/Product/Home', (route) => route.abort());
  await openApp(page, { preferences: settled, token: await signIn(page) });
  const again = page.getByRole('button', { name: 'TRY AGAIN' });
  await expect(again).toBeVisible();
  await page.unroute('**/api/Product/Home');
  // An account that is refused can be left for another one.
  const refusal = { status: 400, message: 'Closed for today' };
  // The 400 stands in the body, while the HTTP status stays 200, as `fulfill` sets it by default.
  // The app must therefore read the refusal from the reply itself.
  await page.route('**/api/Account/GetUserInfo', (route) => route.fulfill({ json: refusal }));
  await again.click();
  await expect(page.getByText('Closed for today')).toBeVisible();
  await expect(page.getByRole('button', { name: 'SIGN OUT' })).toBeVisible();
  // A few words leave the button as wide as the page.
  expect((await again.boundingBox())?.width).toBeGreaterThan(340);
  await page.unroute('**/api/Account/GetUserInfo');
  // The tabs don't wait for what comes last, but its failure is told.
  await page.route('**/api/Account/GetTodoList', (route) => route.abort());
  // The feed is refused by the back end, while the route above cuts off the to-do list in the
  // browser. That route stays for the rest of the test, also after the reload.
  await backend.failNext({ path: 'api/Product/Home', refusal: 'No feed today' });
  await again.click();
  await expect(tab(page, 'Home')).toBeVisible();
  await page.getByRole('alert').filter({ hasText: 'Please check your connection' }).first().click();

  // The feed alone is missing, and can be asked for until it comes.
  const retry = page.getByRole('main').getByRole('button', { name: 'RETRY' });
  // This time the feed fails for lack of a connection and not by a refusal, so the heading has to
  // change to "Poor Connection".
  await page.route('**/api/Product/Home', (route) => route.abort());
  await retry.click();
  await expect(page.getByRole('heading', { name: 'Poor Connection' })).toBeVisible();
  await page.unroute('**/api/Product/Home');
  await retry.click();
  await expect(page.getByRole('button', { name: 'Search' })).toBeVisible();

  // What fails while the splash is still there is tried once more, and the app that is left may still be asking, too.
  await backend.failNext({ path: 'api/Account/GetUserInfo', refusal: 'Closed for today', times: 3 });
  await page.reload();
  await page.getByRole('button', { name: 'SIGN OUT' }).click();
  await expect(opened(page, 'WelcomeScreen')).toBeVisible();
});

test('an expired sign-in leads to the welcome page, and a tapped push to its page after it', async ({
  page,
}) => {
  // `object` is JSON within JSON, a string that holds `{}`. The whole text has quotes and braces,
  // so it is encoded before it goes into the address.
  const push = JSON.stringify({ target: 'NotificationType.changePassword', object: '{}' });
  await openApp(page, {
    // Long enough for the refusal to come before the first page.
    device: { splashMilliseconds: 500 },
    preferences: { ...settled, memberID: 'member-faisal' },
    token: 'long-forgotten',
    path: `/?push=${encodeURIComponent(push)}`,
  });
  await expect(page.getByRole('alert')).toContainText('Please sign in again.');
  await page.getByRole('button', { name: 'HAVE AN ACCOUNT? SIGN IN' }).click();
  await page.getByLabel('EMAIL ADDRESS*').fill(demoEmails.renter);
  await page.getByLabel('PASSWORD*', { exact: true }).fill(demoPassword);
  await page.getByLabel('PASSWORD*', { exact: true }).press('Enter');
  // No tap leads here after the sign-in: the push from the start address must have been kept
  // through the refusal and the welcome page.
  await expect(opened(page, 'ChangePasswordPage')).toBeVisible();
});

test('an expired sign-in doesn’t keep anybody from the shared item that starts the app', async ({ page }) => {
  await openApp(page, {
    preferences: settled,
    token: 'long-forgotten',
    path: '/productdetails?productid=family-tent-for-6',
  });
  await expect(page.getByRole('alert')).toContainText('Please sign in again.');
  await expect(opened(page, 'ProductDetailsScreen')).toContainText('Family tent for 6');
});

/** The app comes back to the front, and has loaded the home feed again. */
async function resume(page: Page): Promise<void> {
  // The to-do list is what a load asks for last, so its response stands for the end of the load.
  // The wait begins before the return, or a quick response could be missed.
  const loaded = page.waitForResponse('**/api/Account/GetTodoList');
  await returnToApp(page);
  await loaded;
}

/** The back end says that the member must still verify these. The function that comes back verifies the next one. */
async function owes(page: Page, ...missing: ('isVerified' | 'mobileVerified')[]): Promise<() => void> {
  // The real reply is fetched and only the fields still in `missing` are set to false. With both
  // names given, the first replies deny both, after one call of the returned function only
  // `mobileVerified` is denied, and after two the reply passes unchanged.
  await page.route('**/api/Account/GetUserInfo', async (route) => {
    const reply = await (await route.fetch()).json();
    for (const each of missing) reply.data[each] = false;
    await route.fulfill({ json: reply });
  });
  // Removes the first name from the very array that the route reads, so the order of the arguments
  // is the order of verifying. The app learns of it only with its next request. `void` drops the
  // removed name, and a call on an empty array does nothing.
  return () => void missing.shift();
}

test('a member with an unknown address is asked for its code, and no link leads past it', async ({
  page,
  backend,
}) => {
  const verifyElsewhere = await owes(page, 'isVerified', 'mobileVerified');
  // What else fails at the start doesn't matter.
  await backend.failNext({ path: 'api/Order/GetRentals', status: 503 });
  await openApp(page, { preferences: settled, token: await signIn(page), path: '/en/faq' });
  await expect(opened(page, 'EmailVerificationScreen')).toBeVisible();
  await resume(page);
  await deviceEvent(page, 'link', 'https://zumbal.example/en/home');
  // Counts the pages of this kind in the document. Neither the renewed load nor the link may put a
  // second one on top of the first.
  await expect(page.locator('[data-page="EmailVerificationScreen"]')).toHaveCount(1);
  verifyElsewhere();
  await resume(page);
  // The number is asked for next. Whoever wants to show neither can sign out.
  await opened(page, 'MobileNumberScreen').getByRole('button', { name: 'Close' }).click();
  await expect(opened(page, 'WelcomeScreen')).toBeVisible();
});

test('who signs in and verifies address and number on another phone gets on when they come back', async ({
  page,
}) => {
  const verifyElsewhere = await owes(page, 'isVerified', 'mobileVerified');
  await openApp(page, { preferences: settled });
  await page.getByRole('button', { name: 'HAVE AN ACCOUNT? SIGN IN' }).click();
  await page.getByLabel('EMAIL ADDRESS*').fill(demoEmails.renter);
  await page.getByLabel('PASSWORD*').fill(demoPassword);
  await page.getByRole('button', { name: 'SIGN IN', exact: true }).click();
  // The order must match the names given to `owes`: each round lifts the first demand that is
  // left, and coming back makes the app ask and move on. After the second round nothing is owed,
  // and the tabs open.
  for (const asked of ['EmailVerificationScreen', 'MobileNumberScreen'] as const) {
    await expect(opened(page, asked)).toBeVisible();
    verifyElsewhere();
    await returnToApp(page);
  }
  await expect(tab(page, 'Home')).toBeVisible();
});

test('a member without a number is asked for it, and then finds what the links have led to', async ({
  page,
  backend,
}) => {
  const verified = await owes(page, 'mobileVerified');
  const item = '/productdetails?productid=family-tent-for-6';
  await openApp(page, { preferences: settled, token: await signIn(page), path: item });
  const number = page.getByPlaceholder('Enter Mobile Number');
  const verify = page.getByRole('button', { name: 'VERIFY MOBILE NUMBER' });
  await number.fill('551203399');
  await verify.click();
  await page.getByLabel('Verification code').waitFor();
  // The code is read once the field for it shows, and kept over the reload. It is filled in only
  // after the number has been sent a second time, so the first code must still be accepted then.
  const code = await codeSentTo(backend, '+966551203399');
  // Whoever looks it up among their messages finds the app ended.
  await page.reload();
  await expect(opened(page, 'MobileNumberScreen')).toBeVisible();
  await page.goBack();
  await resume(page);
  await deviceEvent(page, 'link', 'https://zumbal.example/en/profile');
  await expect(page.locator('[data-page="MobileNumberScreen"]')).toHaveCount(1);

  const country = page.getByRole('button', { name: /^Country: / });
  // Goes to another country and back, as the code was sent to a number with +966. The search gets
  // only the first five letters, "Unite" or "Saudi", and the first hit must be the country meant.
  for (const name of ['United Arab Emirates +971', 'Saudi Arabia +966']) {
    await country.click();
    await page.getByRole('dialog').getByRole('searchbox').fill(name.slice(0, 5));
    await page.getByRole('dialog').getByRole('listitem').getByRole('button').first().click();
    await expect(country).toHaveAccessibleName(`Country: ${name}`);
  }
  await number.fill('551203399');
  await verify.click();
  // The route overrides what the back end says, so it has to stop before the code is filled in.
  // Otherwise the number would still be reported as unverified after the right code.
  verified();
  await page.getByLabel('Verification code').fill(code);
  // The later link lies on top and the item from the start address beneath it, so going back once
  // leads to the item.
  await expect(opened(page, 'EditProfilePage')).toBeVisible();
  await page.goBack();
  await expect(opened(page, 'ProductDetailsScreen')).toContainText('Family tent for 6');
  // The same link again has nothing to add, but the page may have changed meanwhile.
  const renewed = page.waitForRequest('**/api/Product/GetProduct');
  await deviceEvent(page, 'link', `https://zumbal.example${item}`);
  await renewed;
  // A single step back must reach the tabs, which shows that the repeated link renewed the page
  // and didn't add a second one.
  await page.goBack();
  await expect(tab(page, 'Home')).toBeVisible();
});

test(
  'a member is asked once about notifications, a while after the tabs have opened',
  { tag: '@own-device' },
  async ({ page }) => {
    // The clock must be replaced before the app opens, so that its timers run on the time that the
    // test moves. It changes the device, hence the tag that gives this test a page of its own.
    await page.clock.install();
    await openApp(page, {
      device: { notificationPermission: 'granted' },
      preferences: { ...settled, notificationPopupShowed: false },
      token: await signIn(page),
    });
    const prompt = opened(page, 'NotificationCategoriesPrompt');
    const next = prompt.getByRole('button', { name: 'NEXT' });
    await expect(tab(page, 'Home')).toBeVisible();
    await expect(page.getByRole('button', { name: 'HERE’S WHAT U HAVE TO DO' })).toBeVisible();
    await resume(page);
    // Nothing comes between a member and what they are typing.
    await tab(page, 'Categories').click();
    const field = page.getByPlaceholder('Search for category');
    await field.click();
    // Leaps while the field has the focus. Typing afterwards has to work, and the prompt must not
    // have appeared.
    await page.clock.fastForward(16_000);
    await field.fill('camp');
    await expect(prompt).toHaveCount(0);
    await tab(page, 'Home').click();
    // The time counts from the end of the load. After a longer leap, code that is on its way would count as lost.
    await expect(async () => {
      // Moves on by five seconds in each try and gives the prompt a real second to show, so the
      // exact delay needn't be known here.
      await page.clock.fastForward(5000);
      await expect(next).toBeVisible({ timeout: 1000 });
    }).toPass();
    // Going back must not dismiss the prompt: its button is still needed for the click that
    // follows.
    await page.goBack();
    const subscribed = page.waitForRequest('**/stand-ins/push/**');
    await next.click();
    await subscribed;
    await expect(prompt).toHaveCount(0);
    // Runs inside the page, where `localStorage` holds only strings, hence the comparison with
    // `'true'`.
    const wasAsked = () => localStorage.getItem('zumbal.preference.notificationPopupShowed');
    expect(await page.evaluate(wasAsked)).toBe('true');

    await page.reload();
    await expect(tab(page, 'Home')).toBeVisible();
    // Without the stored answer the prompt could come again after such a leap. The tap on a tab
    // shows that nothing lies over the page.
    await page.clock.fastForward(16_000);
    await tab(page, 'Account').click();
    await expect(prompt).toHaveCount(0);
  },
);
