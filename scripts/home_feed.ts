import type { Page } from '@playwright/test';

import { openApp, settled, signIn } from '../e2e/support/open_app.ts';

/** Milliseconds from the app's start, its splash left out, until a member sees the first items of the home feed. */
export async function timeHomeFeed(page: Page): Promise<number> {
  await openApp(page, { preferences: settled, token: await signIn(page) });
  const shown = await page.waitForFunction(() => document.querySelector('main article') && performance.now());
  return Number(await shown.jsonValue());
}
