import type { Page } from '@playwright/test';

import { openApp, opened, settled, signIn } from './open_app.ts';

const links = {
  en: { section: 'New on Zumbal', viewAll: 'VIEW ALL' },
  ar: { section: 'جديد زمبال', viewAll: 'عرض الكل' },
};

/** Starts the app for a member and opens the list that holds every item of the market. */
export async function openWholeMarket(page: Page, language: 'en' | 'ar' = 'en'): Promise<void> {
  await openApp(page, { preferences: { ...settled, lanCode: language }, token: await signIn(page) });
  await viewWholeMarket(page, language);
}

/** Goes there from the home page. */
export async function viewWholeMarket(page: Page, language: 'en' | 'ar' = 'en'): Promise<void> {
  const { section, viewAll } = links[language];
  const heading = page.getByRole('heading', { name: section });
  await page.locator('section').filter({ has: heading }).getByRole('button', { name: viewAll }).click();
  await opened(page, 'ProductsScreen').waitFor();
}
