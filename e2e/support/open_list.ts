import type { Page } from '@playwright/test';

import { deviceEvent, openApp, settled, signIn } from './open_app.ts';

interface ListToOpen {
  /** A category's, a subcategory's, or that of a home section: "home-new" holds every item of the market. */
  id: string;
  name: string;
  language?: 'en' | 'ar';
}

/** Starts the app for a member, and opens a list of items by a link to a subcategory. Gives that link. */
export async function openList(page: Page, { id, name, language = 'en' }: ListToOpen): Promise<string> {
  await page.route('**/api/Category/GetAllCategories', async (route) => {
    const response = await route.fetch();
    const reply = (await response.json()) as { data: { categoriesList: object[] } };
    reply.data.categoriesList.push({ id: 'lists', name: 'Lists', subCategories: [{ id, name }] });
    await route.fulfill({ response, json: reply });
  });
  await openApp(page, { preferences: { ...settled, lanCode: language }, token: await signIn(page) });
  await page.locator('[data-page=MainShell] [aria-current=page]').waitFor();
  const link = `https://zumbal.example/en/explore/lists/lists/list/${id}`;
  await deviceEvent(page, 'link', link);
  await page.locator('[data-page=ProductsScreen]').waitFor();
  return link;
}
