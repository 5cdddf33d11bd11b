/*
 * Walks through the payment pages as a member would, from the menu to payout accounts and saved
 * cards, against a local back end. Each test opens a page as a named member, presses and types by
 * the visible words, and reads the page's text. Failures are arranged by the name of the call that
 * is to fail, ahead of the step that makes it. Positions such as `which: 3` depend on what that
 * member has saved.
 */
import { expect, test, vi } from 'vitest';

import { appForTests, fields, inOneLine, press, pressAll, see, text, type } from '#app/testing.tsx';
import { currentMember } from '#core/current_member.ts';
import { pushPage, systemBack } from '#core/navigation/navigation.ts';

import { paymentCards } from '../../local_backend/tables.ts';

const app = appForTests();

const save = 'SAVE PAYMENT DETAILS';

/**
 * `which` counts the "More" buttons on the page from 1, in their present order, so the same
 * account can need another number after the list has changed.
 */
async function choose(entry: string, { which = 1 } = {}): Promise<void> {
  await press('More', { which });
  await press(entry);
}

test('both ways of payment are behind "Payments"', async () => {
  for (const [entry, page] of [
    ['Payment Methods', 'View your payment details\n[Visa]'],
    ['Lender Payout Details', 'How would you like to be paid?\nBank Account'],
  ] as const) {
    // Opened anew for each entry, since pressing the one before has left the menu.
    await app.open('faisal', 'PaymentMenuSection');
    await press(entry);
    await see(page);
  }
});

test.each([
  ['PayoutMethodsScreen', 'GetLenderPayout', 'STC Pay'],
  ['SavedCardsScreen', 'GetPaymentCardsList', '6035'],
] as const)('%s asks again for what didn’t come', async (page, call, words) => {
  // Arranged before the page opens, because opening it makes the call. Only the next call fails,
  // so "RETRY" gets through.
  app.failNext(call, { status: 503 });
  await app.open('faisal', page);
  await press('RETRY');
  await see(words);
});

test('a lender reads to which account their earnings go, and what that costs', async () => {
  await app.open('noura', 'PayoutMethodsScreen');
  expect(inOneLine()).toContain('Lender Payout Details How would you like to be paid?');
  // One joined text checks the order as well: the saved bank account with its details comes first,
  // then the two ways that can still be added.
  expect(text()).toContain(
    [
      'Bank Account\n[Fees]\nPrimary\n[More]',
      'Bank Name\nNajd National Bank',
      'Account Holder Name\nNoura Al-Otaibi',
      'SWIFT Number\nNJDBSARI',
      'IBAN Number\nSA44 2000 0001 2345 6789 1234',
      'STC Pay\n[Fees]\nADD\nPayoneer\n[Fees]\nADD',
    ].join('\n'),
  );
  await press('Bank Account');
  await expect.poll(text).toMatch(/Bank Account\nBank processing fees may be deducted/);
  await pressAll('Close', 'Payoneer');
  await expect.poll(text).toMatch(/Payoneer\n.*free! Create an account at\nhttps:\/\/www\.payoneer\.com/);
  // Replaced before the press, so that the test opens no real window and can read the arguments.
  const opening = vi.spyOn(window, 'open').mockReturnValue(null);
  await press('payoneer.com');
  expect(opening).toHaveBeenCalledWith(expect.stringContaining('payoneer.com'), '_blank', 'noopener');
});

test('an account that was saved although nobody could tell is there on the way back', async () => {
  await app.restore();
  await app.open('faisal', 'PayoutMethodsScreen');
  // Nothing is saved for this member, so all three ways offer "ADD" and the third belongs to
  // Payoneer.
  await press('ADD', { which: 3 });
  await type('PAYONEER USERNAME', 'faisal');
  await type('PAYONEER CUSTOMER ID', '12345');
  // The account is stored but the answer gets lost, and the reload that follows fails too. The
  // form can therefore only report a failure; the account appears once the list is asked for again
  // on the way back.
  app.failNext('AddLenderPayout', { lost: true });
  app.failNext('GetLenderPayout', { status: 503 });
  await pressAll(save, 'CLOSE');
  systemBack();
  await see('Payoneer Username\nfaisal');
  await app.restore();
});

test('an STC Pay number keeps its country, and nothing is left of it once it was removed', async () => {
  await app.open('noura', 'PayoutMethodsScreen');
  // The bank account is there already, so the first "ADD" is the one of STC Pay.
  await press('ADD');
  expect(await see('Manage your STC Pay Details')).toContain(`✗\n${save}`);
  expect(fields()).toEqual(['FULL NAME*: [Enter Full Name]', 'MOBILE NUMBER*: [Enter Mobile Number]']);
  await type('FULL NAME', 'Noura Al-Otaibi');
  // The number is typed without its country code. That the country is kept beside it shows when
  // editing, which brings back "Bahrain +973".
  await pressAll('Country', 'Bahrain');
  await type('MOBILE NUMBER', '36001234');
  await press(save);
  expect(await see('Your payout details have been saved')).toContain('STC Pay');
  await press('OK');
  const details = 'Full Name\nNoura Al-Otaibi\nMobile Number\n36001234';
  expect(await see(details)).toMatch(/Bank Account\n\[Fees\]\nPrimary/);

  // STC Pay is second here. As the primary account it moves to the top, which is why "EDIT" and
  // "DELETE" below do without `which`.
  await choose('MAKE PRIMARY', { which: 2 });
  await see('STC Pay\n[Fees]\nPrimary');
  expect(text()).toMatch(/STC Pay[^]*Bank Account\n\[Fees\]\n\[More\]/);
  await choose('EDIT');
  expect(text()).toContain('Country: Bahrain +973');
  expect(fields()).toEqual(['FULL NAME*: Noura Al-Otaibi', 'MOBILE NUMBER*: 36001234']);
  systemBack();
  await choose('DELETE');
  await press('NO');
  await see(details);
  await choose('DELETE');
  await press("YES, I'M SURE");
  await see('STC Pay\n[Fees]\nADD');
  await press('ADD');
  await see('Manage your STC Pay Details');
  expect(fields()).toEqual(['FULL NAME*: [Enter Full Name]', 'MOBILE NUMBER*: [Enter Mobile Number]']);
});

test('a slip in a bank number is told before it is sent, and a refusal as the back end words it', async () => {
  await app.open('noura', 'PayoutMethodsScreen');
  await choose('EDIT');
  await see('Manage your Bank Account Details');
  expect(fields()).toEqual([
    'BANK NAME*: Najd National Bank',
    'ACCOUNT HOLDER NAME*: Noura Al-Otaibi',
    'SWIFT NUMBER*: NJDBSARI',
    'IBAN NUMBER*: SA44 2000 0001 2345 6789 1234',
  ]);
  await type('BANK NAME', 'Bank of the Desert');
  await type('SWIFT NUMBER', 'njdb');
  await see('This SWIFT number looks incomplete');
  // Has the right length, small letters and Arabic digits, but ends in 1243 instead of 1234: two
  // swapped digits are enough for the message.
  await type('IBAN NUMBER', 'sa٤٤2000000123456789 1243');
  await see('This IBAN has a mistake in it');
  // With both mistakes still in the form, pressing save leaves the member on the same page.
  await press(save);
  await see('Manage your Bank Account Details');
  await type('SWIFT NUMBER', 'njdbsarixxx');
  await type('IBAN NUMBER', 'SA4420000001234567891234');
  // The back end refuses this one although the fields are right. The form keeps its text, so the
  // next press of save succeeds.
  await app.pressInVain('AddLenderPayout', save);
  await pressAll(save, 'OK');
  await see('Bank Name\nBank of the Desert');
  expect(text()).toContain('SWIFT Number\nNJDBSARIXXX\nIBAN Number\nSA44 2000 0001 2345 6789 1234');

  await choose('DELETE');
  await app.pressInVain('DeleteLenderPayout', "YES, I'M SURE");
});

test('who has no bank account here is told what one needs', async () => {
  await app.open('faisal', 'PayoutMethodsScreen');
  await press('ADD');
  await see('Manage your Bank Account Details');
  expect(fields()).toEqual([
    'BANK NAME*: [Enter Bank Name]',
    'ACCOUNT HOLDER NAME*: [Enter Account Holder Name]',
    'SWIFT NUMBER*: [Enter SWIFT Number]',
    'IBAN NUMBER*: [Enter IBAN Number]',
  ]);
});

test('who lends and has told no account isn’t asked for it any more once they did', async () => {
  await app.open('reem', 'PayoutMethodsScreen');
  // A function, so that each poll reads the member afresh instead of comparing a value taken once.
  const isAsked = () => currentMember.value?.missingLenderPaymentFlag;
  expect(isAsked()).toBe(true);
  await press('ADD', { which: 3 });
  await see('Manage your Payoneer Details');
  expect(fields()).toEqual([
    'PAYONEER USERNAME*: [Enter Payoneer Username]',
    'PAYONEER CUSTOMER ID*: [Enter Payoneer Customer ID]',
    '✗ CURRENCY*: SAR',
  ]);
  await type('USERNAME', 'reem');
  // Arabic digits are saved as Latin ones: the list shows 42.
  await type('CUSTOMER ID', '٤٢');
  await pressAll(save, 'OK');
  await see('Payoneer Username\nreem\nPayoneer Customer ID\n42\nCurrency\nSAR');
  await expect.poll(isAsked).toBe(false);
});

test('a renter pays with another card from now on, and keeps the one that pays for a rental', async () => {
  await app.open('faisal', 'SavedCardsScreen');
  expect(text()).toMatch(/6035\nExpires 08\/\d{4}\nPrimary\n\[More\]\n\[Mastercard\]\n.* 8210\nExpires 11/);
  await press('More');
  await see('✗ MAKE PRIMARY');
  // The primary card can't be deleted while it pays for a request, so the refusal comes only after
  // the confirmation.
  await pressAll('DELETE CARD', "YES, I'M SURE");
  await see('This card pays for an open request');
  await press('CLOSE');
  await choose('MAKE PRIMARY', { which: 2 });
  await expect.poll(text).toMatch(/8210\nExpires 11\/\d{4}\nPrimary/);
  // Unlike the payout accounts, the cards keep their places: 8210 is primary now and still second.
  await choose('DELETE CARD', { which: 2 });
  await press('NO');
  await see('8210');
  await choose('DELETE CARD', { which: 2 });
  await press("YES, I'M SURE");
  // With 8210 gone, 6035 is primary again. The `$` makes sure that no other card follows it.
  await expect.poll(text).toMatch(/6035\nExpires 08\/\d{4}\nPrimary\n\[More\]$/);
});

test('a new card is saved as it is printed, and a mistake in it is told at its field', async () => {
  await app.open('layan', 'SavedCardsScreen');
  expect(text()).toContain("You don't have any saved cards yet.");
  // Kept rather than awaited: the promise settles when the page closes, which happens only after a
  // card was saved at the end of the test.
  const adding = pushPage('AddCardScreen');
  await see('Add card');
  expect(fields()).toEqual([
    'CARDHOLDER NAME*: Layan Al-Amri',
    'CARD NUMBER*: [Enter card number]',
    'EXPIRATION DATE*: [MM/YY]',
    'CVV*: [Enter CVV code]',
  ]);
  await type('CARDHOLDER NAME', '');
  // Four digits are enough for the Visa picture but not for a valid number, so the text below
  // holds both the picture and the message.
  await type('CARD NUMBER', '4000');
  await type('EXPIRATION DATE', '1226');
  await type('CVV', '1');
  await press('SAVE CARD DETAILS');
  await expect
    .poll(text)
    .toMatch(
      /NAME\*\nThis field is required\nCARD NUMBER\*\n\[Visa\]\nCard is invalid\nEXPIRATION DATE\*\nCard has expired\nCVV\*\nCVV is invalid/,
    );
  await type('CARDHOLDER NAME', 'Layan A');
  await type('CARD NUMBER', '4000000000000002');
  await type('EXPIRATION DATE', '11/2049');
  // Five Arabic digits become "0123": they are converted, and the fifth is cut off.
  await type('CVV', '٠١٢٣٤');
  expect(fields().slice(1)).toEqual([
    'CARD NUMBER*: 4000 0000 0000 0002',
    'EXPIRATION DATE*: 11/49',
    'CVV*: 0123',
  ]);
  await press('SAVE CARD DETAILS');
  await see('Your bank has declined this card.');
  await press('CLOSE');
  // Only the number is typed again after the bank's refusal; the other fields still hold their
  // text.
  await type('CARD NUMBER', '5555555555554444');
  await see('[Master]');
  await press('SAVE CARD DETAILS');
  await see('[Mastercard]\n**** **** **** 4444\nExpires 11/2049\nPrimary');
  // Read from the table itself, to compare the id that the page closed with to the card that was
  // stored.
  const card = app.backend.store.first(paymentCards, `memberId = 'member-layan'`);
  expect(card?.cardTypeId).toBe('type-card');
  expect(await adding).toBe(card?.id);
});
