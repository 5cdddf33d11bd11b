/*
 * Checks which source wins when the registration form is filled: what was typed, what a provider
 * says or what a mailed link holds. What was typed is shared between the calls, so the order of
 * keeping, reading and forgetting matters in each test.
 */
import { expect, test } from 'vitest';

import { VerificationCodes } from '#backend/models/account.ts';

import { firstDetails, forgetTyped, keepTyped } from './typed_details.ts';

const apple = {
  userId: 'u1',
  email: 'badr@mail.example',
  firstName: 'Badr',
  lastName: 'Al Enezi',
  photoAddress: null,
};
const typed = {
  email: 'badr@mail.example',
  firstName: 'Bader',
  lastName: '',
  companyName: 'Tents',
  licenceNumber: '30012',
  wantsNewsletter: true,
};

test('the form begins with what a provider says, and with what was changed in it for the same account', () => {
  // Typed for another address, so the provider's names win. The company fields and the newsletter
  // choice have no rival and stay.
  keepTyped({ ...typed, email: 'huda@mail.example' });
  expect(firstDetails(apple)).toEqual({ ...typed, firstName: 'Badr', lastName: 'Al Enezi' });
  keepTyped(typed);
  // For the same address "Bader" beats "Badr", but an empty last name counts as not typed and is
  // filled in.
  expect(firstDetails(apple)).toEqual({ ...typed, lastName: 'Al Enezi' });
  expect(firstDetails()).toEqual(typed);
  forgetTyped();
  expect(firstDetails()).toMatchObject({ email: '', firstName: '', wantsNewsletter: false });
});

test('a mailed link fills in the whole form, but for what was typed when it was opened before', () => {
  const link = 'email=huda@mail.example&firstname=Huda&lastname=Saleh&corporatename=Boats&vatnumber=7';
  const codes = VerificationCodes.read(Object.fromEntries(new URLSearchParams(link)));
  expect(firstDetails(undefined, codes)).toEqual({
    email: 'huda@mail.example',
    firstName: 'Huda',
    lastName: 'Saleh',
    companyName: 'Boats',
    licenceNumber: '7',
    wantsNewsletter: false,
  });
  // The address differs from the link's, so the typed name and company give way.
  keepTyped(typed);
  expect(firstDetails(undefined, codes)).toMatchObject({ firstName: 'Huda', companyName: 'Boats' });
  const before = { ...typed, email: 'huda@mail.example', lastName: 'Al Saleh' };
  keepTyped(before);
  expect(firstDetails(undefined, codes)).toEqual(before);
});
