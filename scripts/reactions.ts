import type { Locator } from '@playwright/test';

import { openApp, opened, settled, signIn, tab } from '../e2e/support/open_app.ts';
import { openWholeMarket } from '../e2e/support/open_list.ts';
import { demoEmails, demoPassword } from '../local_backend/market/people.ts';
import type { Phone } from './phone.ts';

/**
 * How long members wait for what they have tapped: milliseconds until the frame is drawn that shows it for the first
 * time. Each begins on a fast device, looks around as a member does, and slows down for the tap that counts.
 */

const itemPage = '[data-page=ProductDetailsScreen]';

/** They look around before they tap. By then the start has ended. */
const looksAroundMilliseconds = 6000;

async function timeTap(phone: Phone, button: Locator, shown: string): Promise<number> {
  // What is still moving takes no tap.
  await button.click({ trial: true });
  await phone.slowDown();
  const drawn = phone.page.evaluate(waitUntilDrawn, shown);
  // Otherwise Playwright looks at what lies below the pointer, in the middle of what is measured.
  await button.click({ force: true });
  return drawn;
}

async function openHome({ page }: Phone, who: 'renter' | 'lender' = 'renter'): Promise<void> {
  await openApp(page, { preferences: settled, token: await signIn(page, who) });
  await page.locator('article').first().waitFor();
  await page.waitForTimeout(looksAroundMilliseconds);
}

async function timeItem(phone: Phone, shown: string): Promise<number> {
  await openHome(phone);
  return timeTap(phone, phone.page.locator('article h3 button').first(), `${itemPage} ${shown}`);
}

export const timeItemOpening = (phone: Phone): Promise<number> => timeItem(phone, 'h1');

export const timeItemDetails = (phone: Phone): Promise<number> => timeItem(phone, '[role=tabpanel] h2');

export async function timeGoingBack(phone: Phone): Promise<number> {
  await timeItemOpening(phone);
  await phone.page.locator(`${itemPage} [role=tabpanel] h2`).first().waitFor();
  return timeTap(
    phone,
    opened(phone.page, 'ProductDetailsScreen').getByRole('button', { name: 'Back' }),
    '[data-page=MainShell][data-sight=shown]',
  );
}

export async function timeTab(phone: Phone): Promise<number> {
  await openHome(phone);
  return timeTap(phone, tab(phone.page, 'Account'), 'nav button:nth-of-type(5)[aria-current=page]');
}

export async function timeListOpening(phone: Phone): Promise<number> {
  await openHome(phone);
  const link = phone.page.getByRole('button', { name: 'VIEW ALL' }).first();
  return timeTap(phone, link, '[data-page=ProductsScreen] h1');
}

/** Until the first screen of a list is full of photos as members send them: the market's own are light drawings. */
export async function timePhotos(phone: Phone): Promise<number> {
  const { page } = phone;
  let count = 0;
  await page.route('**/api/Product/GetProducts', async (route) => {
    const response = await route.fetch();
    const body = await response.text();
    const photo = (): string => `large/${(count++ % 8) + 1}.jpg`;
    await route.fulfill({ response, body: body.replaceAll(/items\/[\w-]+\.webp/g, photo) });
  });
  await openHome(phone);
  const link = page.getByRole('button', { name: 'VIEW ALL' }).first();
  return timeTap(
    phone,
    link,
    '[data-page=ProductsScreen] li:nth-child(6) img:is([data-condition=fading], [data-condition=shown])',
  );
}

/** A year of days, of which one changes. */
export async function timeFreezing(phone: Phone): Promise<number> {
  const { page } = phone;
  await openHome(phone, 'lender');
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'My Items' }).click();
  await opened(page, 'MyItemsScreen').getByRole('article').first().getByRole('button').first().click();
  await page.getByRole('button', { name: 'FREEZE' }).click();
  const calendar = opened(page, 'FreezeItemSheet');
  await calendar.getByRole('table').nth(12).waitFor();
  const day = calendar.locator('[data-day][aria-disabled=false]').nth(5);
  return timeTap(phone, day, '[data-page=FreezeItemSheet] [aria-pressed=true]');
}

/** The slowest letter of a search. */
export async function timeTyping(phone: Phone): Promise<number> {
  const { page } = phone;
  await openWholeMarket(page);
  const list = opened(page, 'ProductsScreen');
  await list.getByRole('button', { name: 'Search', exact: true }).click();
  const field = list.getByRole('searchbox');
  await phone.slowDown();
  const letters = 'telescope';
  const slowest = page.evaluate(watchTyping, letters.length);
  await field.pressSequentially(letters, { delay: 150 });
  return slowest;
}

export async function timeSignIn(phone: Phone): Promise<number> {
  const { page } = phone;
  await openApp(page, { preferences: settled });
  await page.getByRole('button', { name: 'HAVE AN ACCOUNT? SIGN IN' }).click();
  await page.getByRole('textbox', { name: /^EMAIL/ }).fill(demoEmails.renter);
  await page.locator('input[type=password]').fill(demoPassword);
  await page.waitForTimeout(looksAroundMilliseconds);
  return timeTap(phone, page.getByRole('button', { name: 'SIGN IN', exact: true }), 'article');
}

// The next two run inside the page, so that they can use nothing from here.

function waitUntilDrawn(selector: string): Promise<number> {
  return new Promise((resolve, reject) => {
    setTimeout(() => reject(new Error(`Nobody got to see ${selector}`)), 60_000);
    let tapped = 0;
    window.addEventListener('click', ({ timeStamp }) => (tapped = timeStamp), { capture: true, once: true });
    const isShown = (): boolean => {
      const element = document.querySelector(selector);
      return element !== null && getComputedStyle(element).visibility === 'visible';
    };
    const look = (): void => {
      if (tapped && isShown()) {
        // The frame that this one belongs to is drawn before the next task begins, and no other task comes before it.
        void scheduler.postTask(() => resolve(performance.now() - tapped), { priority: 'user-blocking' });
      } else {
        requestAnimationFrame(look);
      }
    };
    requestAnimationFrame(look);
  });
}

function watchTyping(letters: number): Promise<number> {
  return new Promise((resolve) => {
    const waits: number[] = [];
    window.addEventListener('keydown', ({ timeStamp }) => {
      requestAnimationFrame(() => {
        void scheduler.postTask(
          () => {
            waits.push(performance.now() - timeStamp);
            if (waits.length === letters) resolve(Math.max(...waits));
          },
          { priority: 'user-blocking' },
        );
      });
    });
  });
}
