/*
 * Takes the code of single pages away from the running app and checks what the user is offered
 * instead. An aborted request stands for a bad connection and leads to another try; a 404,
 * together with a start page that names another script, leads to an update. The routes are laid
 * and lifted in turn, so a block must be gone before the page behind it is expected to open.
 */
import { expect, test } from './support/journey.ts';
import { openApp, opened, settled, signIn, tab } from './support/open_app.ts';

test('a page whose code can’t be had comes with the network, or with the newer build of the app', async ({
  page,
}) => {
  await openApp(page, { preferences: settled, token: await signIn(page) });
  await tab(page, 'Account').click();

  const settingsCode = '**/CountryCityPage-*.js';
  await page.route(settingsCode, (route) => route.abort());
  await page.getByRole('button', { name: 'Country & City' }).last().click();
  await expect(page.getByRole('heading', { name: 'Poor Connection' })).toBeVisible();
  await page.unroute(settingsCode);
  // The block is already lifted here, so the event alone has to bring the page in; no button is
  // pressed for it.
  await page.evaluate(() => window.dispatchEvent(new Event('online')));
  await expect(opened(page, 'CountryCityPage').getByRole('button', { name: 'Saudi Arabia' })).toBeVisible();
  await page.goBack();

  const questionsCode = '**/FaqPage-*.js';
  await page.route(questionsCode, (route) => route.abort());
  await page.getByRole('button', { name: 'FAQs' }).click();
  const retry = page.getByRole('button', { name: 'TRY AGAIN' });
  await retry.click();
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: 'FAQs' }).click();
  // Leaving and coming back while the code is still blocked must end at the same offer, not at an
  // empty page.
  await expect(retry).toBeVisible();
  await page.unroute(questionsCode);
  // Waiting starts before the tap, since a request sent earlier than the wait would be missed.
  const asked = page.waitForRequest(questionsCode);
  await retry.click();
  // Many browsers never ask for it again once they have missed it as a script.
  expect((await asked).resourceType()).toBe('xhr');
  await opened(page, 'FaqPage').getByRole('button', { name: 'Back' }).click();

  const favouritesCode = '**/FavoritesPage-*.js';
  await page.route(favouritesCode, (route) => route.fulfill({ status: 404 }));
  await page.route('/', (route) =>
    route.fulfill({ body: '<script type="module" src="/newer.js"></script>' }),
  );
  await page.getByRole('button', { name: 'Favorites' }).click();
  await expect(page.getByRole('heading', { name: 'New Update!' })).toBeVisible();
  // Both the 404 and the changed start page go, because the update has to load the real ones.
  await page.unrouteAll();
  await page.getByRole('button', { name: 'UPDATE' }).click();
  await expect(opened(page, 'FavoritesPage').getByRole('heading', { name: 'Favorites' })).toBeVisible();
  await page.goBack();
  await expect(opened(page, 'MainShell')).toBeVisible();

  // Whether there is a listing to lose, only that code could tell.
  await page.route('**/leave_wizard-*.js', (route) => route.abort());
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'SIGN OUT' }).click();
  await page.getByRole('button', { name: 'YES' }).click();
  await expect(page.getByText('An item that you haven’t saved yet will be deleted.')).toBeVisible();
  await page.getByRole('button', { name: 'YES' }).click();
  await expect(opened(page, 'WelcomeScreen')).toBeVisible();
});

test('a first page that only the newer build has offers no way back', async ({ page }) => {
  await page.route('**/WelcomeScreen-*.js', (route) => route.fulfill({ status: 404 }));
  // The browser's own navigation goes through, or the app would not start at all; only a later
  // look at the start page finds the newer script.
  await page.route('/', (route) =>
    route.request().isNavigationRequest()
      ? route.continue()
      : route.fulfill({ body: '<script type="module" src="/newer.js"></script>' }),
  );
  await openApp(page, { preferences: settled });
  await expect(page.getByRole('heading', { name: 'New Update!' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'UPDATE' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Back' })).toHaveCount(0);
});
