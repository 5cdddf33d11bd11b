/*
 * Sends links to the app at its start, while it runs, during the splash and from the welcome page,
 * and checks where they lead and what a step back shows. The table of links names the target of
 * each, and expectTarget hides whether that is a tab or a page of its own. Links for the running
 * app go through deviceEvent with the full address, while a start takes just the path. Other tests
 * change the stored token from a second tab, or go back through a long history.
 */
import type { Page } from '@playwright/test';

import { demoPassword } from '../local_backend/market/people.ts';
import type { PageName } from '../src/core/navigation/pages.ts';
import { holdNext } from './support/held_request.ts';
import { expect, test } from './support/journey.ts';
import { deviceEvent, openApp, opened, settled, signIn, tab } from './support/open_app.ts';

const site = 'https://zumbal.example';

/**
 * Kept as literal names, so that the type Tab follows from the list and the compiler checks the
 * targets in the table.
 */
const tabs = ['Home', 'Categories', 'My Rentals'] as const;
type Tab = (typeof tabs)[number];

/**
 * Has a name because it is used twice, as a key of the table and among the links for a start. The
 * lookup works only if both are the same string.
 */
const orderLink = '/en/orderdetails?orderId=order-scheduledforrent-camera-drone-with-three-batteries-faisal';

/** Each link with the page or the tab that it opens. */
const links: Record<string, PageName | Tab> = {
  '/productdetails?productid=family-tent-for-6': 'ProductDetailsScreen',
  '/en/explore/product/tent/family-tent-for-6': 'ProductDetailsScreen',
  '/en/explore/camping/camping': 'SubcategoriesScreen',
  '/en/my-rentals/lending': 'My Rentals',
  '/en/view': 'Categories',
  '/en/home': 'Home',
  '/en/my-account': 'EditProfilePage',
  '/en/profile': 'EditProfilePage',
  '/en/aboutus': 'WebContentPage',
  '/en/privacypolicy': 'WebContentPage',
  '/en/faq': 'FaqPage',
  '/en/contactus': 'ContactUsPage',
  '/en/payout': 'PayoutMethodsScreen',
  '/en/search': 'GlobalSearchScreen',
  '/en/post': 'AddItemCategoryStep',
  [orderLink]: 'RequestDetailsScreen',
};

/**
 * Narrows the type as well, so the caller may hand the target to tab or to opened without a cast.
 */
const isTab = (target: PageName | Tab): target is Tab => tabs.some((each) => each === target);

async function expectTarget(page: Page, target: PageName | Tab): Promise<void> {
  // A tab is open when it is marked as the current one. A page must be there exactly once, so a
  // link that opens its page twice fails.
  if (isTab(target)) await expect(tab(page, target)).toHaveAttribute('aria-current', 'page');
  else await expect(opened(page, target)).toHaveCount(1);
}

/** One of each kind: known to the splash, a tab, a page, a page that needs the categories. */
const launchLinks = [
  '/productdetails?productid=family-tent-for-6',
  orderLink,
  '/en/my-rentals/lending',
  '/en/faq',
  '/en/explore/camping/camping',
];

for (const link of launchLinks) {
  test(`${link} starts the app at its page, opened once, and asks for nothing twice`, async ({ page }) => {
    // The links for a start are all keys of the table. The fallback is there for the type, which
    // allows for an unknown key.
    const target = links[link] ?? 'Home';
    const asked: string[] = [];
    page.on('request', (request) => {
      // The body belongs to the key, so two calls to one address with different questions don't
      // count as a repetition.
      if (request.url().includes('/api/')) asked.push(`${request.url()} ${request.postData()}`);
    });
    await openApp(page, { path: link, preferences: settled, token: await signIn(page) });
    await expectTarget(page, target);
    // Waits for a pause in the traffic, so that a repeated request that comes late is counted too.
    await page.waitForLoadState('networkidle');
    // Keeps the entries that were there earlier in the list: a, b, a leaves one a. An empty result
    // means that nothing was asked twice.
    expect(asked.filter((each, index) => asked.indexOf(each) !== index)).toEqual([]);
    // Even a link that starts the app at a tab or a page of its own leaves Home one step below.
    if (target !== 'Home') await page.goBack();
    await expectTarget(page, 'Home');
    // A reload leads to what is on the screen, not to the link once more.
    await expect(page).toHaveURL('/en/home');
  });
}

test('each link opens its page while the app runs', async ({ page }) => {
  await openApp(page, { preferences: settled, token: await signIn(page) });
  await expectTarget(page, 'Home');
  for (const [link, target] of Object.entries(links)) {
    await test.step(link, async () => {
      await deviceEvent(page, 'link', site + link);
      await expectTarget(page, target);
      // Each link starts from the same place, so the pages don't pile up and the count of one in
      // expectTarget holds.
      if (target !== 'Home') await page.goBack();
      // A browser counts steps back only from where someone has touched the page.
      await tab(page, 'Home').click();
    });
  }
  // The tabs are shown as they begin.
  const greeting = page.getByRole('heading', { name: /^Hello/ });
  // Scrolls down until the greeting is out of sight. Without this the link to Home would have
  // nothing to undo.
  await page.locator('section:visible').last().scrollIntoViewIfNeeded();
  await expect(greeting).not.toBeInViewport();
  await deviceEvent(page, 'link', `${site}/en/home`);
  await expect(greeting).toBeInViewport();
});

test('a reload leads back to what is on the screen, a guest’s tab as a member’s', async ({
  browser,
  baseURL,
}) => {
  // Two tabs of one context share localStorage, which is what the second half of the test works
  // with.
  const context = await browser.newContext({ baseURL });
  const page = await context.newPage();
  const item = '/productdetails?productid=family-tent-for-6';
  await openApp(page, { preferences: { ...settled, showSetup: true }, path: item });
  await expect(opened(page, 'ProductDetailsScreen')).toBeVisible();
  // The app was started at the item, yet there is a home page below it to go back to.
  await page.goBack();
  await expect(page).toHaveURL('/en/home');
  await page.reload();
  await tab(page, 'Categories').click();
  await page.reload();
  await expectTarget(page, 'Categories');
  await page.getByRole('button', { name: 'Camping' }).click();
  await page.reload();
  await expect(opened(page, 'SubcategoriesScreen')).toContainText('Tents');

  // Somebody signs in beside it.
  await deviceEvent(page, 'link', site + item);
  await expect(page).toHaveURL(item);
  const otherTab = await context.newPage();
  // A plain picture of the same site: it can write to the shared storage without running the app a
  // second time.
  await otherTab.goto('/icon.svg');
  const token = await signIn(page);
  const newStart = page.waitForEvent('load');
  // The browser tells the other tabs of a site about a change in localStorage, but not the one
  // that made it. That is why the token is written from beside the app.
  await otherTab.evaluate((text) => localStorage.setItem('zumbal.credential.token', text), token);
  // The app starts anew for the new member, and the address still leads to the item that was open.
  await newStart;
  await expect(opened(page, 'ProductDetailsScreen')).toContainText('Family tent for 6');
  await deviceEvent(page, 'link', `${site}/en/orderdetails?orderId=7`);
  await expect(page).toHaveURL('/en/orderdetails?orderId=7');
  await page.reload();
  await expect(opened(page, 'RequestDetailsScreen')).toBeVisible();

  // Then somebody else, who sees nothing of the first.
  const lender = await signIn(page, 'lender');
  await otherTab.evaluate((text) => localStorage.setItem('zumbal.credential.token', text), lender);
  await expect(page.getByRole('heading', { name: /^Hello/ })).toContainText('Noura');
  // The first member's order was on the screen. For the other one the app has to begin at the home
  // page instead.
  await expect(opened(page, 'RequestDetailsScreen')).toHaveCount(0);

  // Without a token nobody is signed in, so the app goes to the welcome page and its address.
  await otherTab.evaluate(() => localStorage.removeItem('zumbal.credential.token'));
  await expect(opened(page, 'WelcomeScreen')).toBeVisible();
  await expect(page).toHaveURL('/');
  await context.close();
});

test('a dozen steps back stay in the app', async ({ page }) => {
  await openApp(page, { preferences: settled, path: '/en/home' });
  await expectTarget(page, 'Home');
  const items = Array.from(
    { length: 12 },
    (_, index) => `/productdetails?productid=${index % 2 ? 'family-tent-for-6' : 'star-telescope'}`,
  );
  for (const item of items) {
    await deviceEvent(page, 'link', site + item);
    // Otherwise a busy machine taps on whatever lies at this place of the page before.
    await expect(page).toHaveURL(item);
    // Below the photos, which would open.
    await page.mouse.click(1, 400);
  }
  // Turns the list round in place, as the item that was opened last is the first to be left.
  for (const item of items.reverse()) {
    await expect(page).toHaveURL(item);
    await page.goBack();
  }
  await expect(page).toHaveURL('/en/home');
  await expectTarget(page, 'Home');
});

test('links of mails open their form on any phone, but not without a code', async ({ page }) => {
  await openApp(page, { preferences: settled });
  await expect(opened(page, 'WelcomeScreen')).toBeVisible();
  // The code is there by name but empty, which has to be told as a failure and must not open the
  // form.
  await deviceEvent(page, 'link', `${site}/forgotpassword?verificationcode=&email=sara@zumbal.example`);
  await expect(page.getByRole('alert')).toContainText('Failed to verify, please try again.');
  await expect(opened(page, 'ResetPasswordScreen')).toHaveCount(0);

  await deviceEvent(page, 'link', `${site}/forgotpassword?verificationcode=1234&email=sara@zumbal.example`);
  await expect(opened(page, 'ResetPasswordScreen')).toBeVisible();
});

for (const [link, target] of [
  ['/en/view', 'Categories'],
  ['/en/explore/camping/camping', 'SubcategoriesScreen'],
] as const) {
  test(`${link} finds the tabs from the welcome page, too`, async ({ page }) => {
    await openApp(page, { preferences: settled });
    await expect(opened(page, 'WelcomeScreen')).toBeVisible();
    await deviceEvent(page, 'link', site + link);
    await expectTarget(page, target);
    // The tabs are put below the target once. A second shell would need an extra step back.
    await expect(page.locator('[data-page=MainShell]')).toHaveCount(1);
  });
}

test('who signs in for a shared item is back at it, also from the form that lay below', async ({ page }) => {
  await openApp(page, { preferences: settled });
  // Puts a sign-in form below the item before the link arrives. The item then asks for a sign-in
  // of its own.
  await page.getByRole('button', { name: 'HAVE AN ACCOUNT? SIGN IN' }).click();
  await expect(opened(page, 'SignInScreen')).toBeVisible();
  await deviceEvent(page, 'link', `${site}/productdetails?productid=family-tent-for-6`);
  const item = opened(page, 'ProductDetailsScreen');
  await item.getByRole('button', { name: 'CHECK AVAILABILITY' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'SIGN IN' }).click();
  const form = opened(page, 'SignInScreen');
  await form.getByLabel('EMAIL ADDRESS*').fill('faisal@zumbal.example');
  await form.getByLabel('PASSWORD*').fill(demoPassword);
  await form.getByRole('button', { name: 'SIGN IN', exact: true }).click();
  await expect(item).toContainText('Family tent for 6');
  // One shell means that signing in hasn't laid a second app over the first.
  await expect(page.locator('[data-page=MainShell]')).toHaveCount(1);
});

test('a link that comes during the splash waits for the first page', async ({ page }) => {
  // Holding back the configurations keeps the splash on the screen long enough for the link to
  // arrive during it.
  const letOpen = await holdNext(page, 'GetAllConfigurations');
  await openApp(page, { preferences: settled, path: '/en/contactus' });
  await expect(opened(page, 'SplashScreen')).toBeVisible();
  await deviceEvent(page, 'link', `${site}/en/faq`);
  letOpen();
  // The link that came during the splash wins over the path that the app was started with, and
  // opens the questions for lenders or borrowers. The answer unfolds after a tap on its question.
  await opened(page, 'FaqPage').getByRole('tab', { name: "I'm Lending" }).click();
  const question = opened(page, 'FaqPage').getByRole('group').filter({ hasText: 'When do I get my money?' });
  await expect(question).toBeInViewport();
  await expect(question.getByRole('paragraph')).toBeHidden();
  await question.getByText('When do I get my money?').click();
  await expect(question.getByRole('paragraph')).toBeVisible();
  await page.getByRole('button', { name: 'GET IN TOUCH' }).click();
  await expect(opened(page, 'ContactUsPage')).toBeVisible();
  // One step back from the contact page to the questions, and one more to the welcome page.
  await page.goBack();
  await page.goBack();
  await expect(opened(page, 'WelcomeScreen')).toBeVisible();

  // Whoever signs in for a shared item is back at the item, so the tabs are below it.
  await deviceEvent(page, 'link', `${site}/productdetails?productid=family-tent-for-6`);
  await expect(opened(page, 'ProductDetailsScreen')).toContainText('Family tent for 6');
  await page.goBack();
  // The link that has started the app is out of date by now.
  await expect(opened(page, 'MainShell')).toBeVisible();
  await expect(tab(page, 'Home')).toBeVisible();
});
