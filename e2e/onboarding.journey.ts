/*
 * Follows a visitor from the first start through setup, introduction and welcome page, once in
 * English, once in Arabic on an iPhone and once with a back end that fails on the way. Progress is
 * checked on screen and, in the first two, in the preferences kept in local storage. The
 * configuration is fetched at the start and once more after the setup is confirmed, so language
 * headers and prepared failures depend on that order.
 */
import type { Page } from '@playwright/test';

import { expect, test } from './support/journey.ts';
import { button, openApp } from './support/open_app.ts';

const configurationPath = 'api/Configuration/GetAllConfigurations';

const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });

/** What the device would still know after a restart. */
function readPreferences(page: Page): Promise<Record<string, string>> {
  return page.evaluate(() => {
    // The callback runs in the browser and cannot see constants of the test, so the prefix is
    // declared inside. A key such as zumbal.preference.city comes back as city.
    const prefix = 'zumbal.preference.';
    const kept = Object.entries(localStorage).filter(([key]) => key.startsWith(prefix));
    return Object.fromEntries(kept.map(([key, value]) => [key.slice(prefix.length), String(value)]));
  });
}

interface TrackedEvent {
  event?: string;
  properties?: object;
  userId?: string;
}

test('a visitor comes from the first start to the tabs', async ({ page }) => {
  const tracked: TrackedEvent[] = [];
  // Listening starts before the app opens, or events sent during the start would be lost.
  page.on('request', (request) => {
    if (request.url().endsWith('/track')) tracked.push(request.postDataJSON() as TrackedEvent);
  });
  await openApp(page);

  await expect(heading(page, 'Let’s set you up!')).toBeVisible();
  await button(page, 'COUNTRY Saudi Arabia - Riyadh').click();
  await expect(page.getByRole('button', { name: 'Coming Soon' }).first()).toBeDisabled();
  await button(page, 'Jeddah').click();
  await expect(button(page, 'COUNTRY Saudi Arabia - Jeddah')).toBeVisible();

  // GO! loads the configuration anew, now in the chosen language; the wait has to exist before the
  // tap.
  const reload = page.waitForRequest(`**/${configurationPath}`);
  await button(page, 'GO!').click();
  expect((await reload).headers()['lang']).toBe('en');

  await expect(heading(page, 'Rent anything, any day')).toBeVisible();
  // Equality allows no further preference, so anything else stored this early makes the test fail.
  expect(await readPreferences(page)).toEqual({
    city: 'Jeddah',
    cityId: 'jeddah',
    country: 'Saudi Arabia',
    lanCode: 'en',
    showSetup: 'false',
  });
  await button(page, 'NEXT').click();
  // Being visible would not be enough, as a slide scrolled out of sight still counts as visible.
  await expect(heading(page, 'Earn with what you own')).toBeInViewport();
  await button(page, 'NEXT').click();
  await expect(heading(page, 'To the door and back')).toBeInViewport();
  await expect(button(page, 'SKIP')).toHaveCount(0);
  await button(page, 'GET STARTED').click();

  await expect(heading(page, 'Welcome to Zumbal')).toBeVisible();
  expect(await readPreferences(page)).toMatchObject({ showOnboarding: 'false' });
  await button(page, 'HAVE AN ACCOUNT? SIGN IN').click();
  await expect(page.locator('[data-page="SignInScreen"]')).toBeVisible();
  await page.goBack();
  await button(page, 'EXPLORE THE APP').click();

  await expect(button(page, 'Categories').first()).toBeVisible();
  await expect(heading(page, 'Welcome to Zumbal')).toHaveCount(0);
  // Reads the list afresh on each poll, because the event may arrive later than the page.
  // Expecting a list of one also fails if the event was already sent twice.
  const explored = () => tracked.filter(({ event }) => event === 'Application Explored');
  await expect.poll(explored).toEqual([expect.objectContaining({ properties: {} })]);
  expect(explored()[0]).not.toHaveProperty('userId');
});

test('a visitor with an iPhone goes the same way in Arabic', async ({ page }) => {
  await openApp(page, { device: { platform: 'ios' } });
  await button(page, 'LANGUAGE English').click();
  await button(page, 'العربية').click();

  await expect(heading(page, 'اهلا بك في زمبال')).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  await expect(button(page, 'اللغة العربية')).toBeVisible();
  await expect(button(page, 'الدولة المملكة العربية السعودية - الرياض')).toBeVisible();

  const reload = page.waitForRequest(`**/${configurationPath}`);
  await button(page, 'هيا!').click();
  expect((await reload).headers()['lang']).toBe('ar');

  await button(page, 'التالي').click();
  await expect(heading(page, 'اكسب مما تملكه')).toBeInViewport();
  await button(page, 'تخطى').click();

  // On this platform a page about tracking comes between introduction and welcome, even after
  // skipping, and attShowed is stored by the time it is passed.
  await expect(heading(page, 'إسمح للتطبيق بتتبع نشاطك للحصول على:')).toBeVisible();
  await button(page, 'التالي').click();

  await expect(heading(page, 'أهلا بك في زمبال')).toBeVisible();
  expect(await readPreferences(page)).toMatchObject({
    lanCode: 'ar',
    showOnboarding: 'false',
    attShowed: 'true',
  });
  await button(page, 'اكتشف التطبيق').click();
  await expect(button(page, 'الفئات').first()).toBeVisible();
});

test('a visitor gets on although no city has opened, the back end fails after "Go!" and has nothing to introduce', async ({
  page,
  backend,
}) => {
  await backend.failNext({ path: configurationPath, without: 'isAvailable' });
  await openApp(page);
  await expect(button(page, 'GO!')).toBeEnabled();
  // The two failures are used in order: GO! gets the 503, and RETRY gets an answer without
  // banners, so GET STARTED follows with no slide to pass.
  await backend.failNext({ path: configurationPath, status: 503 });
  await backend.failNext({ path: configurationPath, without: 'bannerlist' });
  await button(page, 'GO!').click();
  await button(page, 'RETRY').click();
  await button(page, 'GET STARTED').click();
  await expect(heading(page, 'Welcome to Zumbal')).toBeVisible();
});
