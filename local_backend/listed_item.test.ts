/*
 * Tests saving and publishing items through the app's own client: what a published item must have,
 * what a draft may lack, and what becomes of its address. The cases start from one complete item
 * and change a few fields, so a refusal can be traced to that change. Each test begins by calling
 * as the same lender.
 */
import { beforeEach, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import type { SaveProductRequest } from '#backend/models/requests.ts';

import { addresses, products } from './tables.ts';
import { backendForTests, dataOf } from './testing.ts';

const backend = backendForTests();

beforeEach(() => backend.callAs('noura'));

const address = {
  latitude: '24.7',
  longitude: '46.7',
  cityName: 'Riyadh',
  street: 'Olaya St',
  building: '7',
  zipCode: '12345',
};
/**
 * Lacks the price per hour on purpose: one case expects a refusal for just that, and others add
 * it.
 */
const byTheHour = { rentalPerHourFlag: true, scheduleType: 'Daily', defaultWorkingHourFlag: true };
/**
 * Day 0 is Sunday and the last is 6, which is why a case below tries 7. An empty list gives a
 * weekday without hours.
 */
const sundays = (Hours: object[]) => ({ scheduleType: 'Customized', days: [{ DayNumber: 0, Hours }] });
const morning = { From: '09:00:00', To: '11:59:00' };
const tripod = {
  id: '00000000-0000-0000-0000-000000000000',
  stepNumber: '10',
  name: 'Tripod',
  description: 'Stands still.',
  categoryIds: ['cameras'],
  itemConditionId: 'condition-good',
  rentalPerDay: '20',
  rentalPerWeek: '100',
  rentalPerMonth: '300',
  address,
  UploadedImages: [{ base64: Buffer.from([0xff, 0xd8, 0xff, 0xe0]).toString('base64') }],
  Published: true,
};

/**
 * Replaces whole top-level fields, so a case that changes part of the address has to spread
 * `address` itself. The cast lets through values that the request type forbids.
 */
const save = (changes: object) =>
  callBackend('saveProduct', { body: { ...tripod, ...changes } as unknown as SaveProductRequest });

/**
 * The apostrophe is the curly one, as in the message; a straight one would not match.
 */
const unreadable = 'can’t be read';

// Each row holds the end of the test's name, the changes, and words from the expected refusal, or
// null if the item is to be published. The schedule `constructor` is a name that plain objects
// inherit, so a careless lookup in one would find it.
test.each([
  ['is whole', {}, null],
  ['has its price per hour', { ...byTheHour, rentalPerHour: '5' }, null],
  ['has no price per hour', byTheHour, 'its price per hour'],
  ['costs less than nothing', { rentalPerDay: '-1' }, 'less than 0'],
  ['is brought for less than nothing', { DeliveryFeesLessThen25: '-5' }, 'less than 0'],
  ['lies in no city', { address: { ...address, cityName: '' } }, 'its city'],
  ['lies in no street', { address: { ...address, street: '' } }, 'its street'],
  ['lies in no building', { address: { ...address, building: null } }, 'its building'],
  ['has no postcode', { address: { ...address, zipCode: '' } }, 'its postcode'],
  [
    'lies in another country',
    { address: { ...address, longitude: '50.7', latitude: '35.7' } },
    'Saudi Arabia',
  ],
  ['lies nowhere', { address: { ...address, latitude: 'north' } }, 'Saudi Arabia'],
  ['has steps that are none', { DoneStepsList: ['abc'] }, unreadable],
  ['is at half a step', { stepNumber: '1.5' }, unreadable],
  ['is rented for half an hour', { ...byTheHour, minRentalPeriod: '0.5' }, unreadable],
  ['has a schedule that is none', { ...byTheHour, scheduleType: 'constructor' }, unreadable],
  ['has weekdays that are none', { scheduleType: 'Customized', days: [{ DayNumber: 'Sunday' }] }, unreadable],
  ['has an eighth weekday', { scheduleType: 'Customized', days: [{ DayNumber: 7 }] }, unreadable],
  ['has a weekday without hours', { ...byTheHour, ...sundays([]), rentalPerHour: '5' }, 'its hours'],
  ['is rented on Sundays', { ...byTheHour, ...sundays([morning]), rentalPerHour: '5' }, null],
])('an item that %s is published or refused', async (_case, changes, reason) => {
  const saved = await save(changes);
  if (reason === null) {
    // Opens the item again, so that the stored state is tested and not just the reply to saving.
    const opened = await callBackend('getProduct', { body: { Id: dataOf(saved) ?? '' } });
    expect(dataOf(opened)?.details?.published).toBe(true);
  } else {
    const message = expect.stringContaining(reason) as string;
    expect(saved).toMatchObject({ kind: 'refused', status: 400, message });
  }
});

test('a draft may lack what is still to be written, but isn’t published so', async () => {
  // Lacks both the hourly price and the address, yet is saved. Publishing it later must meet the
  // same demands as publishing at once.
  const id = dataOf(await save({ ...byTheHour, address: null, Published: false })) ?? '';
  expect(backend.store.find(products, id)?.status).toBe('draft');
  const published = await callBackend('publishProduct', { body: { id, publish: true } });
  expect(published).toMatchObject({ kind: 'refused' });
});

test('an item in a town without a market keeps the town’s name, and so does the address', async () => {
  const hail = { ...address, latitude: '27.52', longitude: '41.69', cityName: 'Hail' };
  const id = dataOf(await save({ address: hail, AddAddressToMemberAddressesFlag: true })) ?? '';
  const item = dataOf(await callBackend('getProduct', { body: { Id: id } }));
  expect(item?.address?.cityName).toBe('Hail');
  const own = dataOf(await callBackend('getAllAddresses'));
  expect(JSON.stringify(own)).toContain('Hail');
});

test('the same address is kept once, however often it comes with an item', async () => {
  // Counted before and after, because the member may have addresses already. With two at the
  // start, two saves must give three. This holds only while the address of `tripod` isn't among
  // them yet.
  const own = () => backend.store.count(addresses, `where memberId = 'member-noura'`);
  const before = own();
  for (let time = 0; time < 2; time += 1) dataOf(await save({ AddAddressToMemberAddressesFlag: true }));
  expect(own()).toBe(before + 1);
});
