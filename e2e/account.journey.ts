/*
 * Plays through the account pages in a browser, as a member and as a guest, and checks the outcome
 * on the screen as well as at the back end. Each test opens the app with a token and settled
 * preferences, and then works through one long chain of steps, where later ones rely on what
 * earlier ones saved or left open. Failures are arranged before the click that is to meet them.
 * Locators are looked up anew at each use, so they can be made before their page is open.
 */
import type { Locator, Page } from '@playwright/test';

import { holdNext } from './support/held_request.ts';
import { expect, test } from './support/journey.ts';
import { openApp, opened, returnToApp, settled, signIn, tab } from './support/open_app.ts';

/**
 * The token goes in with the opening, so the member is signed in without passing through the
 * sign-in page.
 */
async function openAccount(page: Page): Promise<void> {
  await openApp(page, { preferences: settled, token: await signIn(page) });
  await tab(page, 'Account').click();
}

/** All cards of one item on the screen's page. */
const cardsOf = (page: Page, item: string) =>
  page.getByRole('article').filter({ has: page.getByRole('button', { name: item, exact: true }) });
/**
 * The heart has the same name in both states, and only its pressed state tells them apart. A
 * locator with one of these stops matching as soon as the heart changes.
 */
const filledHeart = { name: 'Favorite', pressed: true };
const emptyHeart = { name: 'Favorite', pressed: false };

test('an item saved to a new list is a favourite everywhere, until it leaves the list, and the list goes', async ({
  page,
  backend,
}) => {
  const item = 'Kabsa pot for 20';
  const token = await signIn(page);
  await openApp(page, { preferences: settled, token });
  const cards = cardsOf(page, item);
  await cards.first().getByRole('button', emptyHeart).click();
  const sheet = page.getByRole('dialog', { name: 'Add to Favorites' });
  await sheet.getByRole('button', { name: 'New List' }).click();
  // A name that is taken can be mended.
  await page.getByPlaceholder('New List').fill('Desert weekend');
  // The member already has a list of this name, which is opened further down, so saving fails and
  // offers a retry.
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'RETRY' }).click();
  await expect(page.getByPlaceholder('New List')).toHaveValue('Desert weekend');
  await page.getByPlaceholder('New List').fill('Family dinner');
  // Going back closes the field without saving, yet the name typed so far has to be there when it
  // is opened again.
  await page.goBack();
  await sheet.getByRole('button', { name: 'New List' }).click();
  await expect(page.getByPlaceholder('New List')).toHaveValue('Family dinner');
  // The browser sends it once more by itself, and a second list of that name is refused.
  await backend.failNext({ path: 'api/Account/CreateCollection', dropped: true });
  await page.getByRole('button', { name: 'DONE' }).click();
  // Playwright refuses to click when two buttons match, so this step also fails if the repeated
  // request has left two lists of that name.
  await sheet.getByRole('button', { name: 'Family dinner' }).click();

  // With a single card, the next check couldn't show that the other cards of the item follow the
  // one that was clicked.
  expect(await cards.count()).toBeGreaterThan(1);
  await expect(cards.getByRole('button', filledHeart)).toHaveCount(await cards.count());
  // The event reaches the back end in its own time, so the record is read again until the item's
  // name turns up in it.
  await expect
    .poll(() => backend.read('/stand-ins/analytics/received').then(JSON.stringify))
    .toContain(`"product_name":"${item}"`);

  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Favorites' }).click();
  const list = opened(page, 'CollectionDetailsPage');
  const lists = opened(page, 'FavoritesPage');
  // Every member has a first list, which stays.
  await lists.getByRole('button', { name: 'My favorites' }).click();
  await expect(list.getByRole('heading', { name: 'My favorites' })).toBeVisible();
  // Renaming and deleting are both in this menu, so without it the list can't be changed.
  await expect(list.getByRole('button', { name: 'More' })).toHaveCount(0);
  await page.goBack();
  // What was saved on another phone is there when the member comes back to the app.
  await lists.getByRole('button', { name: 'Desert weekend' }).click();
  await expect(list.getByRole('article')).toHaveCount(3);
  const newName = page.getByPlaceholder('Rename List');
  await list.getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'Rename List' }).click();
  await newName.fill('Dunes');
  // "Dunes" is left unsaved on purpose: once the list has been renamed elsewhere, the field must
  // offer the new name and not this draft.
  await page.goBack();
  // These two requests go straight to the back end with the member's token, past the app's own
  // page. The app can only learn of them by asking again, which is what the return to it has to
  // set off: three items become four, and the name becomes "Oasis".
  await page.request.post('/api/Account/AddItemsToCollection', {
    headers: { token },
    data: { collectionId: 'collection-desert', productIds: ['hiking-set'] },
  });
  await page.request.post('/api/Account/EditCollection', {
    headers: { token },
    data: { collectionId: 'collection-desert', name: 'Oasis' },
  });
  await returnToApp(page);
  await expect(list.getByRole('article')).toHaveCount(4);
  await expect(list.getByRole('heading', { name: 'Oasis' })).toBeVisible();
  await list.getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'Rename List' }).click();
  await expect(newName).toHaveValue('Oasis');
  await page.goBack();
  // The field has to be gone before the next step back, which is meant for the list's page.
  await expect(newName).toHaveCount(0);
  await page.goBack();
  // The item's photo stands for the new one.
  await expect(lists.getByRole('button', { name: 'Family dinner' }).locator('img')).toHaveCount(1);
  await lists.getByRole('button', { name: 'Family dinner' }).click();
  // The list holds only this item, so taking the heart away leaves it empty.
  await list.getByRole('article').getByRole('button', filledHeart).click();
  await expect(list).toContainText('You have not added any product to this collection');

  await list.getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'Rename List' }).click();
  // An empty name isn't saved: on the next opening the field holds the old name again.
  await newName.fill('');
  await page.keyboard.press('Enter');
  await list.getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'Rename List' }).click();
  await expect(newName).toHaveValue('Family dinner');
  await newName.fill('Feast');
  await page.keyboard.press('Enter');
  await expect(list.getByRole('heading', { name: 'Feast' })).toBeVisible();
  await list.getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'Delete List' }).click();
  await page.getByRole('button', { name: "YES, I'M SURE" }).click();
  await expect(list).toHaveCount(0);
  // Both names are looked for, as the list was renamed just before it was deleted.
  await expect(opened(page, 'FavoritesPage')).not.toContainText(/Feast|Family dinner/);
  await page.goBack();
  await tab(page, 'Home').click();
  await expect(cards.getByRole('button', emptyHeart)).toHaveCount(await cards.count());
});

test('a heart asks for wish lists that didn’t come, and is right again after the back end has refused', async ({
  page,
  backend,
}) => {
  const wishLists = '**/api/Account/GetCollectionsList';
  // Each request for the lists fails from here on, until the route is taken away again below.
  await page.route(wishLists, (route) => route.abort());
  await openApp(page, { preferences: settled, token: await signIn(page) });
  await page.getByRole('alert').click();
  const heart = cardsOf(page, 'Game console').first().getByRole('button', { name: 'Favorite' });
  // The lists are still missing, so the tap brings another message in place of the sheet.
  await heart.click();
  await page.getByRole('alert').click();
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Favorites' }).click();
  const retry = opened(page, 'FavoritesPage').getByRole('button', { name: 'RETRY' });
  await expect(retry).toBeVisible();
  // This has to come before the retry, which would otherwise fail like the requests before it.
  await page.unroute(wishLists);
  await retry.click();
  await expect(opened(page, 'FavoritesPage')).toContainText('My favorites');
  await page.goBack();
  await tab(page, 'Home').click();
  await backend.failNext({ path: 'api/Account/AddItemsToCollection', refusal: 'Not today' });
  // Holding the request back leaves time to see the heart filled before any answer. Once it is let
  // go, the refusal arrives and the heart must be empty again. Both the refusal and the hold have
  // to be in place before the list is chosen.
  const letSave = await holdNext(page, 'api/Account/AddItemsToCollection');
  await heart.click();
  await page.getByRole('dialog').getByRole('button', { name: 'My favorites' }).click();
  await expect(heart).toHaveAttribute('aria-pressed', 'true');
  letSave();
  await expect(page.getByRole('alert')).toContainText('Not today');
  await expect(heart).toHaveAttribute('aria-pressed', 'false');
});

/** What no other journey opens from here. */
const rows = {
  Messages: 'MessagesInboxPage',
  'My Rewards': 'RewardsPage',
  'Account Settings': 'AccountSettingsPage',
  FAQs: 'FaqPage',
  'About Zumbal': 'WebContentPage',
  'Contact us': 'ContactUsPage',
} as const;

test('the language changes everywhere, also what the back end sends', async ({ page }) => {
  await openAccount(page);
  // Each page is left again, because the next row is found on the account page.
  for (const [row, name] of Object.entries(rows)) {
    await page.getByRole('button', { name: row }).click();
    await expect(opened(page, name).getByRole('heading').first()).toBeVisible();
    await page.goBack();
  }
  await page.getByRole('button', { name: 'Past rentals' }).click();
  const past = opened(page, 'PreviousRentalsScreen').getByRole('article');
  await expect(past.first()).toContainText(/Completed|Cancelled|Rejected|Expired|Void/);
  await page.goBack();
  await page.getByRole('button', { name: 'Language' }).click();
  // Choosing the language already in use asks nothing and leaves the picker open, as the next
  // choice is made in it.
  await opened(page, 'LanguagePicker').getByRole('button', { name: 'English' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await opened(page, 'LanguagePicker').getByRole('button', { name: 'العربية' }).click();
  await expect(page.getByRole('heading', { name: 'مرحبا، فيصل' })).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  // Names of items and lists come from the back end.
  await expect(opened(page, 'MainShell')).not.toContainText(/[a-z]{4}/);
  // The language has to outlast a reload: the tab is then found by its Arabic name.
  await page.reload();
  await tab(page, 'حسابي').click();
  await expect(page.getByRole('heading', { name: 'فيصل الحربي' })).toBeVisible();
});

test('another city is kept in the account, and by a guest on the device', async ({ page, backend }) => {
  await openAccount(page);
  await expect(page.getByRole('button', { name: 'Messages' })).toContainText('Something new');
  // With the keyboard, too, nothing is reached that hides behind the tab bar.
  const last = page.getByRole('button', { name: 'Contact us' });
  // A key press first, so that the browser treats the focus that follows as the keyboard's.
  await page.keyboard.press('Tab');
  await last.focus();
  const [reached, bar] = [await last.boundingBox(), await page.getByRole('navigation').boundingBox()];
  // The button's lower edge must lie above the bar's upper one: 600 + 48 = 648 passes with a bar
  // at 700. If either box is missing, Infinity or 0 takes its place and the check fails.
  expect((reached?.y ?? Infinity) + (reached?.height ?? 0)).toBeLessThan(bar?.y ?? 0);

  await page.getByRole('button', { name: 'Privacy & Policy' }).click();
  await expect(opened(page, 'WebContentPage').getByRole('heading', { level: 1 })).toHaveText(
    'Privacy Policy',
  );
  // Links to the outside are written to the console and not opened, so the test stays on its page
  // and can read the address.
  await page.evaluate(() => {
    window.open = (address) => {
      console.log(`opened ${String(address)}`);
      return null;
    };
  });
  const openedBy = async (link: Locator): Promise<string> => {
    // The wait starts before the click, or the message could come before anyone listens.
    const outside = page.waitForEvent('console', (message) => message.text().startsWith('opened'));
    await link.click();
    return (await outside).text();
  };
  const writeToUs = page.frameLocator('iframe').getByRole('link', { name: 'Write to us' });
  // The link sits in a frame, but only the outer page's window.open was replaced. The message
  // therefore shows that the outer page did the opening.
  expect(await openedBy(writeToUs)).toBe('opened mailto:privacy@zumbal.example');
  await page.goBack();
  for (const name of ['Instagram', 'TikTok']) {
    expect(await openedBy(page.getByRole('button', { name }))).toContain(`${name.toLowerCase()}.com`);
  }
  await page.getByRole('button', { name: 'Terms of Use' }).click();
  await expect(opened(page, 'WebContentPage').getByRole('heading', { level: 1 })).toHaveText(
    'Terms & Conditions',
  );
  await page.goBack();

  // The name is that of any button in the city picker, so "Close" works here as well as a city.
  // Either way the main page must be showing at the end.
  const chooseCity = async (name: string): Promise<void> => {
    await page.getByRole('button', { name: 'Country & City' }).last().click();
    await opened(page, 'CountryCityPage').getByRole('button', { name: 'Saudi Arabia' }).click();
    await opened(page, 'CityPicker').getByRole('button', { name, exact: true }).click();
    await expect(opened(page, 'MainShell')).toBeVisible();
  };
  // The cross leaves the country's page, too.
  await chooseCity('Close');
  await chooseCity('Jeddah');
  await tab(page, 'Home').click();
  await expect(page.getByRole('button', { name: 'Saudi Arabia, Jeddah' })).toBeVisible();
  // The account is read from the back end itself, as the screen alone wouldn't prove that the city
  // was saved there.
  const headers = { token: await signIn(page) };
  const own = await (await page.request.get('/api/Account/GetUserInfo', { headers })).json();
  expect(own.data.cityId).toBe('jeddah');

  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'SIGN OUT' }).click();
  // After a NO the member is still signed in, so the same button is there for the second try.
  await page.getByRole('dialog').getByRole('button', { name: 'NO' }).click();
  await page.getByRole('button', { name: 'SIGN OUT' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'YES' }).click();
  await page.getByRole('button', { name: 'EXPLORE THE APP' }).click();
  await tab(page, 'Account').click();
  await expect(page.getByRole('heading', { name: 'Account' })).toBeVisible();
  await page.getByRole('button', { name: 'CREATE AN ACCOUNT' }).click();
  await expect(opened(page, 'AccountTypeScreen')).toBeVisible();
  await page.goBack();
  await page.getByRole('button', { name: 'HAVE AN ACCOUNT? SIGN IN' }).click();
  await expect(opened(page, 'SignInScreen')).toBeVisible();
  await page.goBack();

  // Whoever has no account is answered by mail or telephone.
  await page.getByRole('button', { name: 'Contact us' }).click();
  expect(await openedBy(page.getByRole('button', { name: 'CHAT WITH US' }))).toContain('https://wa.me/');
  await page.getByLabel('FULL NAME*').fill('Huda Saleh');
  await page.getByLabel('EMAIL ADDRESS*').fill('huda@mail.example');
  await page.getByLabel('MOBILE NUMBER*').fill('512345678');
  await page.getByLabel('HOW CAN WE HELP YOU?').click();
  await page.getByRole('button', { name: 'A suggestion' }).click();
  await page.getByLabel('MESSAGE*').fill('More boats, please');
  await page.getByRole('button', { name: 'SUBMIT' }).click();
  await page.getByRole('dialog', { name: 'Inquiry sent' }).getByRole('button', { name: 'OK' }).click();
  await expect(opened(page, 'MainShell')).toBeVisible();
  const mails = await backend.read<{ text: string }[]>('/outbox.json?to=support@zumbal.example');
  // The mail starts with the message, then gives the name, the address and the number, with the
  // country code put before the digits that were typed.
  expect(mails[0]?.text).toMatch(/^More boats, please\nHuda Saleh, huda@mail.example, \+966 512345678/);
  await expect(opened(page, 'MainShell')).not.toContainText(/Al-Harbi|SIGN OUT|Past rentals/);
  await chooseCity('Taif');
  // A guest has no account to keep the city in, so its id, not its name, is looked for in the
  // browser's storage.
  expect(await page.evaluate(() => localStorage.getItem('zumbal.preference.cityId'))).toBe('taif');
});
