/*
 * Plays the payment screens against the test backend: a lender's payout accounts, a renter's saved
 * cards, and an order from choosing days to the sent request. Input goes in through the forms, and
 * the intercepted requests show in what shape it leaves them. `backend.failNext` is set just
 * before the action that it should hit and is used up by it, so the same action repeated
 * afterwards succeeds. Likewise, `waitForRequest` is called before the click and awaited after it,
 * since a request that has already gone out isn't noticed any more. The steps within a test build
 * on each other, because accounts and cards changed early are counted on later.
 */
import type { Page } from '@playwright/test';

import { compose } from './support/composed_word.ts';
import { expect, test } from './support/journey.ts';
import { openApp, opened, settled, signIn, tab } from './support/open_app.ts';
import { sidewaysPhoto } from './support/sideways_photo.ts';

/**
 * Takes a signed-in member to one entry of the payment menu. The token is fetched before the app
 * opens, so no sign-in form comes in between, and `settled` preferences go along with it.
 */
async function openPayments(page: Page, who: 'lender' | 'renter', entry: string): Promise<void> {
  await openApp(page, { preferences: settled, token: await signIn(page, who) });
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Payments' }).click();
  await opened(page, 'PaymentMenuSection').getByRole('button', { name: entry }).click();
}

test('a lender sees a slip in the IBAN before it is sent, and has earnings paid to another account', async ({
  page,
  backend,
}) => {
  await openPayments(page, 'lender', 'Lender Payout Details');
  const accounts = opened(page, 'PayoutMethodsScreen');
  await accounts.getByRole('button', { name: /Payoneer.*Fees/ }).click();
  await expect(page.getByRole('dialog').getByRole('button', { name: 'payoneer.com' })).toBeVisible();
  // Going back closes only the dialog with the fees; the accounts beneath it are used right away.
  await page.goBack();
  // A click needs exactly one match, so the lender must start with a single saved account.
  await accounts.getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'EDIT' }).click();
  await page.getByLabel('BANK NAME*').fill('Bank of the Desert');
  // Four letters are too few: a SWIFT code has 8 or 11 characters.
  await page.getByLabel('SWIFT NUMBER*').fill('njdb');
  const iban = page.getByLabel('IBAN NUMBER*');
  // Lower case, Arabic digits and a space are all accepted here. The slip is in the last two
  // digits, 43 for 34. The length of 24 is still right for a Saudi IBAN, so only the check digits
  // can reveal it.
  await iban.fill('sa٤٤2000000123456789 1243');
  // Leaving the field is what brings up the complaint about it.
  await page.keyboard.press('Tab');
  await expect(page.getByText('This IBAN has a mistake in it')).toBeVisible();
  await expect(page.getByText('This SWIFT number looks incomplete')).toBeVisible();
  await compose(page.getByLabel('SWIFT NUMBER*'), 'njdbsari');
  // It isn't saved like that.
  await page.getByRole('button', { name: 'SAVE PAYMENT DETAILS' }).click();
  // The SWIFT number is complete by now, so saving leads to the one field that is still wrong.
  await expect(iban).toBeFocused();
  await compose(iban, 'sa4420000001234567891234');
  await page.keyboard.press('Tab');
  // The field shows groups of four in capitals, while the request further down carries the same
  // IBAN without spaces.
  await expect(iban).toHaveValue('SA44 2000 0001 2345 6789 1234');
  await backend.failNext({ path: 'api/Account/AddLenderPayout', refusal: 'Your bank is closed today.' });
  await page.getByRole('button', { name: 'SAVE PAYMENT DETAILS' }).click();
  await expect(page.getByRole('dialog')).toContainText('Your bank is closed today.');
  await page.getByRole('button', { name: 'CLOSE' }).click();
  // Listening starts after the refused attempt, so the request caught here is the repeated one. It
  // must carry the same entries, which shows that a refusal doesn't empty the form.
  const saving = page.waitForRequest(/AddLenderPayout/);
  await page.getByRole('button', { name: 'SAVE PAYMENT DETAILS' }).click();
  // `fullName` wasn't typed in this test, so the form has to bring it along by itself.
  expect((await saving).postDataJSON()).toMatchObject({
    type: 'payout-bank',
    fullName: 'Noura Al-Otaibi',
    swiftNumber: 'NJDBSARI',
    iban: 'SA4420000001234567891234',
  });
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(accounts).toContainText('Bank of the Desert');
  await expect(accounts).toContainText('SA44 2000 0001 2345 6789 1234');

  // Kinds without an account offer ADD. With a bank account saved, the first one is STC Pay and
  // the last one Payoneer.
  await accounts.getByRole('button', { name: 'ADD' }).first().click();
  // A locator is looked up anew at each use, so `save` also serves the forms opened later.
  const save = page.getByRole('button', { name: 'SAVE PAYMENT DETAILS' });
  await page.getByLabel('FULL NAME*').fill('Noura Al-Otaibi');
  // The mobile number is still missing.
  await expect(save).toBeDisabled();
  // Whoever looks the number up finds the name again.
  await page.goBack();
  await accounts.getByRole('button', { name: 'ADD' }).first().click();
  await expect(page.getByLabel('FULL NAME*')).toHaveValue('Noura Al-Otaibi');
  await page.getByRole('button', { name: /^Country/ }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Bahrain' }).click();
  // Arabic digits go in, and `36001234` comes out. The country travels separately as `isoCode`,
  // with no dialling code before the number.
  await compose(page.getByLabel('Mobile Number*'), '٣٦٠٠١٢٣٤');
  const added = page.waitForRequest(/AddLenderPayout/);
  await save.click();
  expect((await added).postDataJSON()).toMatchObject({
    type: 'payout-stc',
    fullName: 'Noura Al-Otaibi',
    mobile: '36001234',
    isoCode: 'BH',
  });
  await page.getByRole('button', { name: 'OK' }).click();

  // Acts on the last account that has a menu. Which one that is changes on the way: first STC Pay,
  // and the bank account once STC Pay has become primary and moved up.
  const choose = async (entry: string): Promise<void> => {
    await accounts.getByRole('button', { name: 'More' }).last().click();
    await page.getByRole('menuitem', { name: entry }).click();
  };
  await choose('DELETE');
  await page.getByRole('button', { name: 'NO', exact: true }).click();
  await backend.failNext({ path: 'api/Account/MakeLenderPayoutPrimary', refusal: 'Not today.' });
  // Refused once, the order stays as it was, so the second attempt still finds STC Pay in last
  // place.
  await choose('MAKE PRIMARY');
  await expect(page.getByRole('dialog')).toContainText('Not today.');
  await page.getByRole('button', { name: 'CLOSE' }).click();
  await choose('MAKE PRIMARY');
  // Given a list, `toHaveText` checks number and order as well: the primary account comes first,
  // and Payoneer, which has no account yet, is last.
  await expect(accounts.getByRole('heading', { level: 2 })).toHaveText([
    'STC Pay',
    'Bank Account',
    'Payoneer',
  ]);
  // The last menu now belongs to the bank account, so this deletes that one and leaves STC Pay.
  await choose('DELETE');
  await page.getByRole('button', { name: "YES, I'M SURE" }).click();
  await expect(accounts.getByRole('button', { name: 'More' })).toHaveCount(1);
  // What was saved isn't typed text any more.
  await accounts.getByRole('button', { name: 'ADD' }).first().click();
  await expect(page.getByLabel('BANK NAME*')).toHaveValue('');
  await page.goBack();
  await accounts.getByRole('button', { name: 'ADD' }).last().click();
  await page.getByLabel('PAYONEER USERNAME*').fill('noura');
  await page.getByLabel('PAYONEER CUSTOMER ID*').fill('٤٢');
  const last = page.waitForRequest(/AddLenderPayout/);
  await save.click();
  // Nobody chose a currency, so `SAR` is the form's own.
  expect((await last).postDataJSON()).toMatchObject({ username: 'noura', customerId: '42', currency: 'SAR' });
  await page.getByRole('button', { name: 'OK' }).click();
  // The fees can be looked up even after the account of that kind is deleted.
  await accounts.getByRole('button', { name: 'Bank Account' }).click();
  await expect(page.getByRole('dialog')).toContainText('Bank processing fees');
});

test('a renter pays with another card from now on, and removes one that pays for nothing', async ({
  page,
  backend,
}) => {
  await openPayments(page, 'renter', 'Payment Methods');
  // Finds a card by its last four digits rather than by its place in the list, which may change.
  const card = (digits: string) =>
    opened(page, 'SavedCardsScreen').getByRole('listitem').filter({ hasText: digits });
  const choose = async (digits: string, entry: string): Promise<void> => {
    await card(digits).getByRole('button', { name: 'More' }).click();
    await page.getByRole('menuitem', { name: entry }).click();
  };
  await expect(card('6035')).toContainText('Primary');
  // The change shows although the cards can't be loaded again.
  await backend.failNext({ path: 'api/Order/GetPaymentCardsList', status: 503 });
  await choose('8210', 'MAKE PRIMARY');
  await expect(card('8210')).toContainText('Primary');
  await expect(card('6035')).not.toContainText('Primary');

  // 6035 is no longer primary, but an open request still depends on it, and that alone must stop
  // the removal.
  await choose('6035', 'DELETE CARD');
  await page.getByRole('button', { name: "YES, I'M SURE" }).click();
  await expect(page.getByRole('dialog')).toContainText('This card pays for an open request');
  await page.getByRole('button', { name: 'CLOSE' }).click();
  // The browser sends it once more by itself, when the card is gone already.
  await backend.failNext({ path: 'api/Order/RemoveCard', dropped: true });
  await choose('8210', 'DELETE CARD');
  await page.getByRole('button', { name: "YES, I'M SURE" }).click();
  // The repeated call finds nothing left to remove. The member should still see a removal that
  // worked.
  await expect(card('8210')).toHaveCount(0);
  // 8210 was primary when it went, so the role passes to the card that is left.
  await expect(card('6035')).toContainText('Primary');

  // Answers in place of the backend with an empty list. The screen is left and opened again
  // because it has to load its cards anew to see this.
  await page.route('**/GetPaymentCardsList', (route) =>
    route.fulfill({ json: { status: 200, data: { cardsList: [] } } }),
  );
  await page.goBack();
  await page.getByRole('button', { name: 'Payment Methods' }).click();
  await expect(opened(page, 'SavedCardsScreen')).toContainText("You don't have any saved cards yet.");
});

test('a renter shows who they are, and pays with a new card after leaving the wallet and after a declined one', async ({
  page,
  backend,
}) => {
  // The app starts directly at an item, with a picture left over from the ended run. The stored
  // `cameraPurpose` names the identity proof and the member, and the picture turns up below
  // without a camera being opened.
  await openApp(page, {
    // The system had ended the app while a photo was being taken.
    device: { photoOfEndedRun: '/pictures/default.webp' },
    preferences: { ...settled, cameraPurpose: 'identity proof member-faisal' },
    token: await signIn(page),
    path: '/productdetails?productid=star-telescope',
  });
  // Looks across the whole page for the exact name, so it only works while a single button is
  // called that.
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  await press('CHECK AVAILABILITY');
  // Matches day buttons by a name like "5 March 2030". Counting starts at 0, so the 51st and 52nd
  // of them are pressed, two neighbours in the calendar.
  const days = page.getByRole('button', { name: /^\d+ \w+ \d{4}$/ });
  await days.nth(50).click();
  await days.nth(51).click();
  await press('CHOOSE DELIVERY METHOD');
  await press('I will pick up the item');
  await press('UPLOAD ID PROOF');

  const photo = page.getByRole('figure').locator('img[src^="blob:"]');
  await expect(photo).toBeVisible();
  await press('Delete');
  // Without an identity proof, the order can't go on.
  await expect(page.getByRole('button', { name: 'PROCEED TO ORDER SUMMARY' })).toBeDisabled();
  // The file chooser is awaited before the press that opens it, or its event could be missed.
  const choosing = page.waitForEvent('filechooser');
  await press('TAKE A PHOTO');
  const buffer = await sidewaysPhoto(page, 4000, 3000);
  await (await choosing).setFiles({ name: 'card.jpg', mimeType: 'image/jpeg', buffer });
  // The file is 4000 by 3000 and lies on its side. Turned upright it is 3000 by 4000, and scaled
  // by 0.4 it becomes 1200 by 1600.
  await expect(photo).toHaveJSProperty('naturalWidth', 1200);
  await expect(photo).toHaveJSProperty('naturalHeight', 1600);
  await press('PROCEED TO ORDER SUMMARY');
  await expect(opened(page, 'OrderSummaryScreen')).toBeVisible();
  await page.goBack();
  // Nobody is asked twice who they are.
  await press('PROCEED TO ORDER SUMMARY');
  // Waits for the price, so that the order has loaded before payment begins.
  await opened(page, 'OrderSummaryScreen').getByText('190 SAR').first().waitFor();
  // The cards don't come at first.
  await backend.failNext({ path: 'api/Order/GetPaymentCardsList', refusal: 'Your cards are being sorted.' });
  await press('CHOOSE PAYMENT METHOD');
  await expect(page.getByRole('dialog')).toContainText('Your cards are being sorted.');
  await press('CLOSE');
  const reserve = page.getByRole('button', { name: 'RESERVE' });
  // With no card chosen, there is nothing to reserve with.
  await expect(reserve).toBeDisabled();
  await press('Bank Card');
  await page.getByRole('dialog').getByRole('button', { name: /6035/ }).click();
  await expect(reserve).toBeEnabled();
  // Who only looks at their cards keeps the one that was chosen.
  await press('Bank Card');
  await page.getByRole('dialog').getByRole('button', { name: 'More' }).last().click();
  await page.getByRole('menuitem', { name: 'DELETE CARD' }).click();
  await expect(page.getByRole('dialog')).toContainText('Remove this payment method?');
  await press('NO');
  await press('Bank Card');
  await expect(page.getByRole('dialog').getByRole('listitem')).toHaveCount(2);
  // Going back closes the sheet of cards but not the payment page, and the choice made earlier
  // still counts.
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(reserve).toBeEnabled();
  await press('Bank Card');
  await page.getByRole('dialog').getByRole('button', { name: 'More' }).last().click();
  await page.getByRole('menuitem', { name: 'MAKE PRIMARY' }).click();
  // Making a card primary from within this sheet also chooses it for the order.
  await expect(opened(page, 'PaymentScreen')).toContainText('8210');
  await press('More');
  await page.getByRole('menuitem', { name: 'REMOVE CARD' }).click();
  // With the card removed, the order has no means of payment until another one is chosen.
  await expect(reserve).toBeDisabled();
  await press('Bank Card');
  // The first button in a row chooses the card; the row also has a menu button.
  await page.getByRole('dialog').getByRole('listitem').first().getByRole('button').first().click();
  await expect(reserve).toBeEnabled();
  await press('Google Pay');
  await press('Cancel');
  // A cancelled Google Pay doesn't bring back the card that was chosen before it.
  await expect(reserve).toBeDisabled();

  await press('Bank Card');
  await press('ADD NEW CARD');
  // A field that was only visited has nothing to complain about.
  await expect(page.getByLabel('CARDHOLDER NAME*')).toHaveValue('Faisal Al-Harbi');
  const number = page.getByLabel('CARD NUMBER*');
  await number.focus();
  await page.getByLabel('CVV*').focus();
  // Typed as a keystroke, the number is unfinished in a field that was already left once. It
  // mustn't be marked as wrong that early.
  await number.pressSequentially('4');
  await expect(number).toHaveAttribute('aria-invalid', 'false');
  await number.fill('4000 0000 0000 0002');
  // December two years ahead keeps the card valid whenever the test runs: in 2030, `(2030 + 2) %
  // 100` is 32, which gives `1232`.
  await compose(page.getByLabel('EXPIRATION DATE*'), `12${(new Date().getFullYear() + 2) % 100}`);
  // The leading zero has to survive: the token request must carry the text `012`, not the number
  // 12.
  await compose(page.getByLabel('CVV*'), '٠١٢');
  await press('SAVE CARD DETAILS');
  await expect(page.getByRole('dialog')).toContainText('Your bank has declined this card.');
  await press('CLOSE');
  // Only the number is entered again. Name, date and CVV must have outlasted the declined attempt,
  // as the token request below confirms for name and CVV.
  await compose(page.getByLabel('CARD NUMBER*'), '٤٢٤٢٤٢٤٢٤٢٤٢٤٢٤٢');
  await expect(page.getByRole('img', { name: 'Visa' })).toBeVisible();
  // The browser sends both once more by itself.
  for (const path of ['api/CardGateway/payments', 'api/Order/AddPaymentCard'])
    await backend.failNext({ path, dropped: true });
  // Set up after the declined attempt, so it catches the request with the new number.
  const token = page.waitForRequest(/cards\/tokens/);
  await press('SAVE CARD DETAILS');
  expect((await token).postDataJSON()).toMatchObject({
    name: 'Faisal Al-Harbi',
    email: 'faisal@zumbal.example',
    number: '4242424242424242',
    cvv: '012',
  });
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /4242 Expires 12/ })
    .click();

  const sent = page.waitForRequest(/SaveOrderPayment/);
  await reserve.click();
  // Asks for the cards with the very token that the app sent, so the list belongs to the same
  // member. The new card's id is only known to the backend and is found by its last digits, which
  // are a number here.
  const cards = await page.request.get('/api/Order/GetPaymentCardsList', {
    headers: { token: (await sent).headers()['token'] ?? '' },
  });
  const { data } = (await cards.json()) as { data: { cardsList: { id: string; last4: number }[] } };
  expect((await sent).postDataJSON()).toMatchObject({
    paymentId: 'payment-online',
    cardId: data.cardsList.find(({ last4 }) => last4 === 4242)?.id,
  });
  const told = page.getByRole('heading', { name: 'Your request has been sent' });
  await expect(told).toBeVisible();
  // There is no way back to paying.
  await page.goBack();
  await expect(told).toBeVisible();
});
