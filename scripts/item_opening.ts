import type { Page } from '@playwright/test';

import { openApp, settled, signIn } from '../e2e/support/open_app.ts';

/** Milliseconds from a tap on an item in the home feed until the item's page is drawn for the first time. */
export async function timeItemOpening(page: Page): Promise<number> {
  await openApp(page, { preferences: settled, token: await signIn(page) });
  const item = page.locator('article h3 button').first();
  await item.waitFor();
  // The member looks around before they tap.
  await page.waitForTimeout(6000);
  const drawn = page.evaluate(waitForItem);
  await item.click();
  return drawn;
}

/** Runs inside the page. */
function waitForItem(): Promise<number> {
  return new Promise((resolve) => {
    let tapped = 0;
    window.addEventListener('click', ({ timeStamp }) => (tapped = timeStamp), { capture: true, once: true });
    const look = (): void => {
      const isThere = document.querySelector('[data-page=ProductDetailsScreen][data-waiting=false] h1');
      if (tapped && isThere) {
        // The frame that this one belongs to is drawn before the next task begins, and no other task comes before it.
        void scheduler.postTask(() => resolve(performance.now() - tapped), { priority: 'user-blocking' });
      } else {
        requestAnimationFrame(look);
      }
    };
    requestAnimationFrame(look);
  });
}
