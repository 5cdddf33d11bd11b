import type { Page } from '@playwright/test';

import { expect, test } from './support/journey.ts';
import { openApp, opened, settled, signIn, tab } from './support/open_app.ts';

async function openPayments(page: Page, who: 'lender' | 'renter', entry: string): Promise<void> {
  await openApp(page, { preferences: settled, token: await signIn(page, who) });
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Payments' }).click();
  await opened(page, 'PaymentMenuSection').getByRole('button', { name: entry }).click();
}

test('a lender sees a slip in the IBAN before it is sent, and has earnings paid to another account', async ({
  page,
}) => {
  await openPayments(page, 'lender', 'Lender Payout Details');
  const accounts = opened(page, 'PayoutMethodsScreen');
  await accounts.getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'EDIT' }).click();
  const iban = page.getByLabel('IBAN NUMBER*');
  await iban.fill('sa٤٤2000000123456789 1243');
  await page.keyboard.press('Tab');
  await expect(page.getByText('This IBAN has a mistake in it')).toBeVisible();
  await iban.fill('SA4420000001234567891234');
  await expect(iban).toHaveValue('SA44 2000 0001 2345 6789 1234');
  await page.getByRole('button', { name: 'SAVE PAYMENT DETAILS' }).click();
  await page.getByRole('button', { name: 'OK' }).click();

  await accounts.getByRole('button', { name: 'ADD' }).first().click();
  const save = page.getByRole('button', { name: 'SAVE PAYMENT DETAILS' });
  await page.getByLabel('FULL NAME*').fill('Noura Al-Otaibi');
  await expect(save).toBeDisabled();
  await page.getByLabel('Mobile Number*').fill('٥٠١٢٣٤٥٦٧');
  await save.click();
  await page.getByRole('button', { name: 'OK' }).click();

  await accounts.getByRole('button', { name: 'More' }).last().click();
  await page.getByRole('menuitem', { name: 'MAKE PRIMARY' }).click();
  await expect(accounts.getByRole('heading', { level: 2 })).toHaveText([
    'STC Pay',
    'Bank Account',
    'Payoneer',
  ]);
});

test('a renter pays with another card from now on, and removes the old one', async ({ page }) => {
  await openPayments(page, 'renter', 'Payment Methods');
  const card = (digits: string) =>
    opened(page, 'SavedCardsScreen').getByRole('listitem').filter({ hasText: digits });
  await card('8210').getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'MAKE PRIMARY' }).click();
  await expect(card('8210')).toContainText('Primary');
  await card('6035').getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'DELETE CARD' }).click();
  await page.getByRole('button', { name: "YES, I'M SURE" }).click();
  await expect(card('6035')).toHaveCount(0);
});
