/*
 * Turns items as the back end gives them into the form that a lender goes on with, and checks what
 * comes out. Several tests send the form straight on through buildSaveProductRequest, so a value
 * lost while reading or writing shows up in the request; the others look at the form itself. The
 * back end isn't called. The shared records below are spread into a new item by each test, which
 * overrides just the fields it is about.
 */
import { expect, test } from 'vitest';

import { Category } from '#backend/models/catalogue.ts';
import { ProductDetails } from '#backend/models/product.ts';

import { hasPlace } from '../add_item_form.ts';
import { buildSaveProductRequest } from '../saving/save_request.ts';
import { loadItemIntoForm } from './load_item.ts';

/**
 * 'withdrawn' belongs to no category below and maxRental is 0, so the round trip also meets the
 * filter for subcategories and the fallback for a missing longest rental.
 */
const details = {
  id: 'tent',
  subCategoriesList: ['tents', 'withdrawn'],
  stepNumber: 10,
  quantity: 3,
  minRental: 2,
  maxRental: 0,
  minRentalPeriod: 5,
  // What renters pay, with the platform's share, stands beside what the lender asks.
  ...{ rentalPerDay: 115, rentalPerWeek: 690, rentalPerMonth: 2300, rentalPerHour: 23 },
  ...{ originalRentalPerDay: 100, originalRentalPerWeek: 600, originalRentalPerMonth: 2000 },
  ...{ rentalPerHourFlag: true, originalRentalPerHour: 20 },
  scheduleType: 'Customized',
  freeDeliveryFlag: true,
};

const categories = [Category.of({ id: 'camping', subCategories: [{ id: 'tents' }] })];

/**
 * Kept apart from `details`, so that a test can also load an item whose texts and deposit were not
 * given yet.
 */
const answers = {
  ...{ name: 'Tent', description: 'For four', secondName: 'خيمة', secondDescription: 'لأربعة' },
  ...{ itemConditionId: 'new', packageDimensions: 'small', retailPrice: 900 },
  ...{ securityDepositFlag: true, securityDepositValue: 300, borrowerPickupFlag: false },
};
const address = {
  ...{ cityName: 'Jeddah', region: 'Al Hamra', street: 'Corniche', building: '4', zipCode: '23411' },
  ...{ latitude: '21.5', longitude: '39.1' },
};

test('an item goes back to the back end as it came', () => {
  const days = [{ dayNumber: 5, hours: [{ from: '09:00:00', to: '17:59:00' }] }];
  const tags = [{ id: 'travel', name: 'Travel' }];
  const item = { details: { ...details, ...answers }, tags, address, deliveryMethods: ['zumbal', 'lender'] };
  const form = loadItemIntoForm(ProductDetails.of({ ...item, Days: days }), categories);
  const photos = ['one', 'two'].map((filename) => ({ filename, base64: filename }));
  // Not everything comes back literally: 'withdrawn' is dropped, a longest rental of 0 becomes
  // '90', and the rents are the lender's 100, 600 and 2000 rather than the renters' 115, 690 and
  // 2300. The address is complete, so it isn't added to the lender's own ones again.
  expect(buildSaveProductRequest(form, photos, true)).toMatchObject({
    ...{ name: 'Tent', description: 'For four', secondName: 'خيمة', secondDescription: 'لأربعة' },
    ...{ itemConditionId: 'new', packageDimensions: 'small', retailPrice: '900' },
    ...{ SecurityDepositFlag: true, SecurityDepositValue: '300', BorrowerPickupFlag: false },
    ...{ tags, address, DeliveryMethodIds: ['zumbal', 'lender'], AddAddressToMemberAddressesFlag: false },
    UploadedImages: [
      { filename: 'one.jpg', isCoverImage: true, base64: 'one' },
      { filename: 'two.jpg', isCoverImage: false, base64: 'two' },
    ],
    id: 'tent',
    categoryIds: ['tents'],
    Quantity: '3',
    minRental: '2',
    maxRental: '90',
    minRentalPeriod: '5',
    rentalPerDay: '100',
    rentalPerWeek: '600',
    rentalPerMonth: '2000',
    rentalPerHourFlag: true,
    rentalPerHour: '20',
    scheduleType: 'Customized',
    days: [{ DayNumber: 5, Hours: [{ From: '09:00:00', To: '17:59:00' }] }],
    FreeDeliveryFlag: true,
    DeliveryFeesLessThen25: '0',
  });
});

// For weekends the hours come from the first entry of the first day, and `days` is sent empty.
// With the flag for the usual hours, that entry is ignored. Reading '09:00:00' drops the seconds
// and leading zeros, hence '9:0'.
test.each([
  ['the usual hours', { defaultWorkingHourFlag: true }, { defaultWorkingHourFlag: true, from: '', to: '' }],
  ['hours of their own', {}, { defaultWorkingHourFlag: false, from: '9:0', to: '17:59' }],
])('an item that is free on weekends at %s stays so', (_case, kept, sent) => {
  const days = [{ dayNumber: 5, hours: [{ from: '09:00:00', to: '17:59:00' }] }];
  const weekends = { ...details, ...kept, scheduleType: 'Weekends' };
  const form = loadItemIntoForm(ProductDetails.of({ details: weekends, Days: days }), []);
  expect(buildSaveProductRequest(form, [], true)).toMatchObject({
    ...{ scheduleType: 'Weekends', minRentalPeriod: '5', days: [] },
    ...sent,
  });
});

// Zeros without a city or street count as no address at all, so the form keeps its defaults and
// the flag stays false.
test.each([
  ['half an address', { ...address, street: '' }, true],
  ['a whole address', address, false],
  ['zeros for a place', { latitude: '0', longitude: '0' }, false],
])('of a draft with %s, the address is still wanted among the own ones: %s', (_case, given, isWanted) => {
  const form = loadItemIntoForm(ProductDetails.of({ details, address: given }), []);
  expect(form.addAddressToMemberAddressesFlag).toBe(isWanted);
  // Only the row with zeros lacks `cityName`; half an address still has a place.
  expect(hasPlace(form)).toBe('cityName' in given);
});

// `details` says that delivery is free, but a fee of 15 is looked at first and makes the delivery
// 'charged'.
test('a lender who takes a fee doesn’t deliver for nothing, whatever the item says', () => {
  const charged = { ...details, deliveryFeesLessThen25: 15, deliveryFeesMoreThen25: 30 };
  const form = loadItemIntoForm(ProductDetails.of({ details: charged }), []);
  expect(buildSaveProductRequest(form, [], false)).toMatchObject({
    FreeDeliveryFlag: false,
    DeliveryFeesLessThen25: '15',
    DeliveryFeesMoreThen25: '30',
  });
});

// One second text that differs is enough for a translation, and then both are kept: in the second
// row the repeated 'Tent' stays because the Arabic description differs.
test.each([
  ['both texts', { secondName: 'Tent', secondDescription: 'For four' }, ['', '']],
  ['the name', { secondName: 'Tent' }, ['Tent', 'لأربعة']],
])('a translation that only repeats %s', (_case, repeated, expected) => {
  const form = loadItemIntoForm(ProductDetails.of({ details: { ...details, ...answers, ...repeated } }), []);
  expect([form.secondName, form.secondDescription]).toEqual(expected);
});

// Both null and an empty text give way to the second one. That then equals the first, so it no
// longer counts as a translation and is emptied.
test('what was written in the other language only serves in both', () => {
  const written = { name: null, description: '', secondName: 'خيمة', secondDescription: 'لأربعة' };
  const form = loadItemIntoForm(ProductDetails.of({ details: { ...details, ...written } }), []);
  expect(form).toMatchObject({ name: 'خيمة', description: 'لأربعة', secondName: '', secondDescription: '' });
});

test('an item that doesn’t say which steps were answered has those up to its last one', () => {
  // The address is left out on purpose: with a whole one and no list of steps, the item would
  // count as finished and its step would be raised.
  const form = loadItemIntoForm(
    ProductDetails.of({ details: { ...details, ...answers, stepNumber: 4 } }),
    categories,
  );
  // Steps 1 to 4 are assumed from the number, then checked against the form, which leaves 1 and 4.
  // An empty item starts at step 1 without having done it.
  expect(form).toMatchObject({ stepNumber: 4, doneSteps: [1, 4] });
  expect(loadItemIntoForm(ProductDetails.of({}), [])).toMatchObject({ stepNumber: 1, doneSteps: [] });
});
