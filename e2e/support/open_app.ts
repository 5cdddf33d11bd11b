import type { BrowserContext, Locator, Page } from '@playwright/test';

import { demoEmails, demoPassword } from '../../local_backend/market/people.ts';
import type { PageName } from '../../src/core/navigation/pages.ts';
import type { DeviceAnswers, DeviceEvents } from '../../src/platform/device_answers.ts';

type Preferences = Record<string, string | boolean>;

interface Start {
  /** What the device answers; the splash goes as soon as all is loaded. */
  device?: DeviceAnswers;
  /** What earlier runs have left on the device, by the names of `src/core/member_store.ts`. */
  preferences?: Preferences;
  token?: string;
  /** The link that opens the app, without its site. */
  path?: string;
}

/** A device on which the first pages, the walkthrough and the prompts are done with. */
export const settled: Preferences = {
  showSetup: false,
  showOnboarding: false,
  attShowed: true,
  showHomeCoachMarks: false,
  availabilityCoachMarks: false,
  tipsCoachMarks: false,
  notificationPopupShowed: true,
  country: 'Saudi Arabia',
  city: 'Riyadh',
  cityId: 'riyadh',
};

/** What sets up the device at each load of a page. */
const setups = new WeakMap<Page, Awaited<ReturnType<BrowserContext['addInitScript']>>>();

export async function forgetDevice(page: Page): Promise<void> {
  await setups.get(page)?.dispose();
  setups.delete(page);
}

/** Opens the app on a device that keeps nothing but what is given here. */
export async function openApp(
  page: Page,
  { device, preferences = {}, token, path = '/' }: Start = {},
): Promise<void> {
  const kept = Object.entries(preferences).map(([key, value]) => [`preference.${key}`, String(value)]);
  if (token) kept.push(['credential.token', token]);
  await forgetDevice(page);
  const setup = await page.context().addInitScript(
    ([answers, entries]) => {
      window.zumbalDevice = answers;
      // Later loads of the page find what the app itself has stored.
      if (sessionStorage.getItem('isPrepared')) return;
      sessionStorage.setItem('isPrepared', 'true');
      for (const [key, value] of entries) localStorage.setItem(`zumbal.${key}`, value ?? '');
    },
    // The notice of a push would lie over the page that a journey is about, and journeys press a button at once.
    [
      {
        splashMilliseconds: 0,
        noticingMilliseconds: 0,
        notificationPermission: 'denied' as const,
        ...device,
      },
      kept,
    ] as const,
  );
  setups.set(page, setup);
  await page.goto(path);
}

/** The token of a demo member who has signed in. */
export async function signIn(
  page: Page,
  who: keyof typeof demoEmails = 'renter',
  password = demoPassword,
): Promise<string> {
  const reply = await page.request.post('/api/Account/Login', {
    data: {
      email: demoEmails[who],
      password: Buffer.from(password).toString('base64url'),
      socialType: 'Email',
    },
  });
  const { data } = (await reply.json()) as { data: { token: string } };
  return data.token;
}

/** Lets something happen to the device, such as a link that is opened. */
export async function deviceEvent<Name extends keyof DeviceEvents>(
  page: Page,
  name: Name,
  detail: DeviceEvents[Name],
): Promise<void> {
  await page.evaluate(
    ([type, value]) => window.dispatchEvent(new CustomEvent(`device:${type}`, { detail: value })),
    [name, detail] as const,
  );
}

/** A phone's keyboard takes its height from the window. */
export async function openKeyboard(page: Page): Promise<void> {
  await page.setViewportSize({ width: 390, height: 544 });
}

export async function closeKeyboard(page: Page): Promise<void> {
  await page.setViewportSize({ width: 390, height: 844 });
}

/** The phone has slept, or the member has been in another app. */
export async function returnToApp(page: Page): Promise<void> {
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
}

/** A page that is on the screen, by its name in `src/core/navigation/pages.ts`. */
export function opened(page: Page, name: PageName): Locator {
  return page.locator(`[data-page="${name}"][data-sight="shown"]`);
}

export function button(page: Page, name: string | RegExp): Locator {
  return page.getByRole('button', { name, exact: true });
}

export function press(page: Page, name: string | RegExp): Promise<void> {
  return button(page, name).click();
}

/** One of the tabs, or the "Post" button between them. */
export function tab(page: Page, label: string): Locator {
  return page.getByRole('navigation').getByRole('button', { name: label, exact: true });
}

/** What looks like a search field on the home page; what it proposes changes. */
export function searchPrompt(page: Page): Locator {
  return page.getByRole('button', { name: /^(?:Search|البحث): / });
}
