/*
 * Sends real requests to the local back end, endpoint by endpoint, and checks that what was
 * written can be read again. Each test is one story whose later calls use ids, codes and tokens
 * from earlier ones, so its steps can't be reordered. Ask unwraps the data of an answer; where a
 * refusal is expected, callBackend is used directly. Nothing of the pages or controllers takes
 * part.
 */
import { beforeEach, expect, test } from 'vitest';

import { startSession } from '#core/session.ts';

import { camera } from '../../local_backend/orders/testing.ts';
import { backendForTests, dataOf } from '../../local_backend/testing.ts';
import { callBackend } from './client.ts';
import type { EndpointName } from './endpoints.ts';
import { Address } from './models/member.ts';
import { present } from './models/record.ts';
import type { LoginBody, NewPasswordBody, PayoutBody, RegisterBody } from './models/requests.ts';

const backend = backendForTests();

// Each test starts as Noura; those that need a guest or another member change that in their first
// step.
beforeEach(() => backend.callAs('noura'));

/**
 * The name of the endpoint fixes the types of the body and of the data, so a wrong field in a test
 * is already a type error.
 */
const ask = async <Name extends EndpointName>(...question: Parameters<typeof callBackend<Name>>) =>
  dataOf(await callBackend<Name>(...question));

/**
 * Node's base64url leaves out the "=" at the end: a password of ten bytes becomes 14 characters,
 * not 16.
 */
const encoded = (password: string) => Buffer.from(password).toString('base64url');
/**
 * Takes an address or a phone number, as the outbox keeps both kinds of message.
 */
const codeFor = (target: string) => backend.outbox.messages(target)[0]?.code ?? '';

test('who joins shows that their address and their number are theirs, and what they like', async () => {
  backend.callAs(null);
  const email = 'huda@mail.example';
  await ask('checkEmail', { body: { email } });
  const password = encoded('Tovark2026');
  const joined = await ask('register', {
    body: {
      ...{ membertype: 'Individual', email, firstname: 'Huda', lastname: 'Saleh', socialtype: 'Email' },
      ...{ password, confirmpassword: password, corporatename: ' ', vATNumber: '0' },
    } as RegisterBody,
  });
  // From here on the calls are made as the new member; the ones before needed no session.
  startSession(joined?.token ?? '');
  await ask('emailVerificationCode');
  await ask('verifyEmail', { body: { Code: codeFor(email) } });
  const mobile = '+966522222222';
  await ask('sendOTP', { body: { Mobile: mobile } });
  await ask('verifyOTP', { body: { mobile, otp: codeFor(mobile) } });
  // The number goes in without its country code, in three parts, but comes back whole: "+966" and
  // "522222222" are read as "+966522222222". That is why mobile is overridden in the expectation
  // below.
  const number = { mobile: '522222222', mobileCode: '+966', mobileCodeIso: 'SA' };
  await ask('updatePersonalInfo', { body: number });
  // Two categories are enough to see that the ids come back in the same order as they were chosen.
  const categories = present((await ask('getAllCategories'))?.categoriesList).slice(0, 2);
  await ask('savePreferredCategories', {
    body: { categoriesList: categories.map((each) => ({ ...each, selected: true })) },
  });
  expect(await ask('getUserInfo')).toMatchObject({
    firstName: 'Huda',
    emailVerified: true,
    ...{ ...number, mobile },
    favoriteCategories: categories.map(({ id }) => id),
  });
});

test('a forgotten password is replaced by whoever gets its code, a known one by whoever knows it', async () => {
  const email = 'noura@zumbal.example';
  const [demoPassword, newer] = [encoded('Tovark2026'), encoded('Dunes and 7 tents')];
  // Gives the whole answer and not just its data, because the last line compares a refusal with a
  // success.
  const signIn = (password: string) =>
    callBackend('login', { body: { email, password, socialType: 'Email' } as LoginBody });
  const change = (password: string): NewPasswordBody => ({
    email,
    newPassword: password,
    confirmPassword: password,
  });
  await ask('forgotPassword', { body: { email } });
  const { searchParams } = new URL(backend.outbox.messages(email)[0]?.link ?? '');
  // The code is taken from the mailed link, the only place where the member gets it.
  const code = { passwordResetVerificationCode: searchParams.get('verificationcode') ?? '' };
  await ask('resetPassword', { body: { ...change(newer), ...code } });
  // The change from the settings is made by a signed-in member, and signing in here also proves
  // that the reset took effect.
  startSession(dataOf(await signIn(newer))?.token ?? '');
  await ask('resetPasswordFromSettings', { body: { ...change(demoPassword), oldPassword: newer } });
  // Both are tried, since a success of the new password alone wouldn't show that the former one
  // has stopped working.
  expect([(await signIn(newer)).kind, (await signIn(demoPassword)).kind]).toEqual(['refused', 'done']);
});

test('a wish list is made, renamed, filled, emptied and deleted', async () => {
  backend.callAs('faisal');
  const find = async (name: string) =>
    present(await ask('getCollectionsList')).find((each) => each.name === name);
  await ask('createCollection', { body: { name: 'Summer' } });
  // The id is looked up in the list by name. It stays the same through the renaming, while the
  // name can't be used for that.
  const collectionId = (await find('Summer'))?.id ?? null;
  const items = async () => present(await ask('getCollection', { body: { collectionId } }));
  await ask('editCollection', { body: { name: 'Winter', collectionId } });
  await ask('addItemsToCollection', { body: { collectionId, productIds: [camera] } });
  expect((await items()).map(({ id }) => id)).toEqual([camera]);
  expect(await find('Winter')).toMatchObject({ itemsCount: 1 });
  // Names just the product and no collection, unlike the call that added it.
  await ask('removeItemsFromCollection', { body: { productId: camera } });
  expect(await items()).toEqual([]);
  await ask('deleteCollection', { body: { collectionId } });
  expect(await find('Winter')).toBeUndefined();
});

test('an address and a payout account become the first choice, and go', async () => {
  const street = 'Olaya Street';
  const place = { zipCode: '12345', latitude: '24.7', longitude: '46.7' };
  // Address.of({}) supplies the fields that don't matter here; the spread values after it take
  // precedence.
  await ask('addAddress', {
    body: { ...Address.of({}), cityName: 'Riyadh', street, building: '12', ...place },
  });
  const addresses = async () => present((await ask('getAllAddresses'))?.addresses);
  const id = (await addresses()).find((each) => each.street === street)?.id ?? null;
  await ask('makeAddressPrimary', { body: { id } });
  // Filters first, so that the comparison also fails if the former first choice has kept its mark:
  // exactly one address may have it.
  expect((await addresses()).filter(({ isDefault }) => isDefault)).toMatchObject([{ id }]);
  await ask('deleteAddress', { body: { id } });
  expect((await addresses()).map((each) => each.id)).not.toContain(id);

  const body = {
    type: 'payout-stc',
    fullName: 'Noura',
    mobile: '+966512345678',
    isoCode: 'SA',
  } as PayoutBody;
  const accounts = async () => present(await ask('getLenderPayout'));
  // The ids are noted before the new account is added, and the one that wasn't among them must be
  // the new one.
  const known = (await accounts()).map((each) => each.id);
  await ask('addLenderPayout', { body });
  const paymentId = (await accounts()).find((each) => !known.includes(each.id))?.id ?? null;
  await ask('makeLenderPayoutPrimary', { body: { paymentId } });
  expect((await accounts()).filter(({ isPrimary }) => isPrimary)).toMatchObject([{ id: paymentId }]);
});

test('a lender reads how their items do, all of them and each', async () => {
  const items = present((await ask('getProductsInsights', { body: { pageNumber: 0 } }))?.products);
  // The defaults let the destructuring work even with an empty list; the comparison of the details
  // would then fail instead.
  const { productId = null, title } = items[0] ?? {};
  const details = await ask('getProductInsightsDetails', { body: { productId, interval: 'year' } });
  expect(details?.product).toMatchObject({ productId, title });
  // The history is available from two endpoints, and both have to tell the same for this product.
  expect(present(await ask('getProductRentalHistory', { body: { productId } }))).toEqual(details?.history);
});
