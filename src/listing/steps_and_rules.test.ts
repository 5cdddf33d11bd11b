/*
 * Runs the listing form through the rules that decide which steps apply, when a step is done and
 * how two versions of a listing are compared and merged. The forms are plain objects, built by
 * spreading answers over `emptyForm`, and the functions under test return new ones. The rules also
 * read the signed-in member and the configured choices, which are shared by the whole module, so
 * they are set anew before each test. The later tests rest on marks: `marksOf` sums up a form, and
 * `withChangesElsewhere` compares such marks to tell who has changed what.
 */
import { beforeEach, describe, expect, test } from 'vitest';

import { Category } from '#backend/models/catalogue.ts';
import { ItemConditionOption, PackageDimensionOption } from '#backend/models/configuration.ts';
import { MemberInfo } from '#backend/models/member.ts';
import { backendSays } from '#backend/testing.ts';
import { appValues } from '#core/app_values.ts';
import { currentMember } from '#core/current_member.ts';
import { propertyCategoryId } from '#items/property_category.ts';

import { type AddItemForm, emptyForm, inLanguage, rulesOf } from './add_item_form.ts';
import { mayOpenStep, nextToDo, stepsOf, withAnswers } from './add_item_steps.ts';
import { trackListing } from './listing_events.ts';
import { listingParts, marksOf } from './listing_parts.ts';
import { withChangesElsewhere } from './saving/changes_elsewhere.ts';
import { heavyEquipmentCategoryId, largeItemCategoryId } from './steps/category/category_rules.ts';
import { isDeliveryComplete } from './steps/delivery/delivery_methods.ts';
import {
  chooseSchedule,
  type HourlyAvailability,
  noAvailability,
  readTime,
} from './steps/hours/hourly_availability.ts';

/**
 * The tests that use this size leave the list of configured sizes empty, so the rules have to know
 * it by its id alone.
 */
const truckSizeId = '35c81012-fb2a-479a-a930-1491b3b2dc0c';

/**
 * Sets the chosen categories and `categoryIds` to the same ids, because both are read: the
 * published event below reports "cameras" once as category and once as subcategory.
 */
function inCategories(...ids: string[]): AddItemForm {
  return { ...emptyForm, selectedCategories: ids.map((id) => Category.of({ id })), categoryIds: ids };
}

/**
 * Only these two fields are filled in. `hasIdProof` is the one that matters for the steps: with a
 * proof on file the lender has one step less.
 */
function signIn(hasIdProof: boolean): void {
  currentMember.publish({ ...({} as MemberInfo), hasIdProof, isVerified: false });
}

// Tests below sign in with a proof or configure conditions and sizes. Without this reset their
// values would reach the tests that run after them.
beforeEach(() => {
  appValues.configuredDeliveryMethods = [
    { id: 'by-zumbal', type: 'Zumbal' },
    { id: 'by-lender', type: 'Lender' },
    { id: 'by-drone', type: 'Drone' },
  ] as typeof appValues.configuredDeliveryMethods;
  // With nothing to choose from, the details in step 4 can't hold a lender up, so the other tests
  // may leave them out.
  appValues.configuredProductConditions = [];
  appValues.configuredPackageDimensions = [];
  signIn(false);
});

// The two numbers are the steps without and with a proof of identity. Renting by the hour adds one
// step and property takes one away, so property by the hour is back at 9, the same as an ordinary
// item. Heavy equipment keeps all of its steps, since delivery is still asked for.
test.each([
  ['an ordinary item', inCategories('cameras'), 9, 8],
  ['one by the hour', { ...inCategories('cameras'), rentalPerHourFlag: true }, 10, 9],
  ['property', inCategories(propertyCategoryId), 8, 7],
  ['property by the hour', { ...inCategories(propertyCategoryId), rentalPerHourFlag: true }, 9, 8],
  ['heavy equipment', inCategories(heavyEquipmentCategoryId), 9, 8],
])('%s has as many steps as the lender goes through', (_case, form, without, withProof) => {
  expect(stepsOf(form)).toHaveLength(without);
  signIn(true);
  expect(stepsOf(form)).toHaveLength(withProof);
});

// The lighter rules hold only while every chosen category calls for them. Large items and heavy
// equipment together are still asked for quantity and delivery alone, but one ordinary category
// beside heavy equipment brings all four back. No category at all counts as ordinary.
test.each([
  [[], 'quantity, size, delivery, platform'],
  [['cameras'], 'quantity, size, delivery, platform'],
  [[propertyCategoryId], ''],
  [[heavyEquipmentCategoryId], 'quantity, delivery'],
  [[largeItemCategoryId], 'quantity, delivery'],
  [[largeItemCategoryId, heavyEquipmentCategoryId], 'quantity, delivery'],
  [[heavyEquipmentCategoryId, 'cameras'], 'quantity, size, delivery, platform'],
])('what is asked of items in %j: %s', (ids, asked) => {
  const rules = rulesOf(inCategories(...ids));
  // The order of these keys is the order of the words in the table, because the names are joined
  // as they stand here.
  const names = {
    quantity: rules.quantityApplies,
    size: rules.packageDimensionsApply,
    delivery: rules.deliveryStepApplies,
    platform: rules.platformDeliveryAllowed,
  };
  // A rule that doesn't apply gives an empty list, which `flatMap` drops. Property therefore ends
  // up as an empty text.
  expect(
    Object.entries(names)
      .flatMap(([name, applies]) => (applies ? name : []))
      .join(', '),
  ).toBe(asked);
});

test('a size that needs a truck takes the platform’s delivery back, and asks for another one', () => {
  // Delivery, step 9, was done by way of the platform alone.
  const before = {
    ...inCategories('cameras'),
    packageDimensions: 'small',
    deliveryMethodIds: ['by-zumbal'],
    doneSteps: [1, 9] as const,
  };
  const after = withAnswers(before, 4, { itemConditionId: 'new', packageDimensions: truckSizeId });
  // The method goes as soon as the size is given, although the answers of step 4 say nothing about
  // delivery.
  expect(after.deliveryMethodIds).toEqual([]);
  // Step 4 is added and step 9 is lost. Pickup is still on, and would be enough for
  // `isDeliveryComplete`, yet the lender is asked again because a way they had chosen is gone.
  expect(after.doneSteps).toEqual([1, 4]);
  // A lender who brings it themselves has said all.
  const brought = { ...before, deliveryMethodIds: ['by-lender'], lenderDelivery: 'free' } as const;
  expect(withAnswers(brought, 4, { packageDimensions: truckSizeId }).doneSteps).toContain(9);
});

/**
 * One of the two fees is left out on purpose: the rows below use it as it is for an unfinished
 * answer, and add the fee for longer distances for a finished one.
 */
const charged = { lenderDelivery: 'charged', deliveryFeesLessThen25: '20' } as const;

// Pickup is on in `emptyForm`, so a row without answers already has one way. A lender who delivers
// must also have said the terms, either free or with both fees, and no other way makes up for
// that: the row with the platform, the lender and pickup together is still not enough.
test.each([
  ['pickup alone', 'cameras', {}, true],
  ['no way at all', 'cameras', { borrowerPickupFlag: false }, false],
  ['the platform', 'cameras', { deliveryMethodIds: ['by-zumbal'] }, true],
  ['a drone alone', 'cameras', { deliveryMethodIds: ['by-drone'], borrowerPickupFlag: false }, true],
  [
    'a lender who hasn’t said what it costs',
    'cameras',
    { deliveryMethodIds: ['by-zumbal', 'by-lender'] },
    false,
  ],
  ['a lender for nothing', 'cameras', { deliveryMethodIds: ['by-lender'], lenderDelivery: 'free' }, true],
  ['a lender with one fee', 'cameras', { deliveryMethodIds: ['by-lender'], ...charged }, false],
  [
    'a lender with both fees',
    'cameras',
    { deliveryMethodIds: ['by-lender'], ...charged, deliveryFeesMoreThen25: '40' },
    true,
  ],
  ['pickup of heavy equipment', heavyEquipmentCategoryId, {}, true],
  ['pickup of what needs a truck', 'cameras', { packageDimensions: truckSizeId }, true],
  [
    'no way to what needs a truck',
    'cameras',
    { packageDimensions: truckSizeId, borrowerPickupFlag: false },
    false,
  ],
  ['no way to heavy equipment', heavyEquipmentCategoryId, { borrowerPickupFlag: false }, false],
] as const)('delivery by %s of an item in %s with %j is enough: %s', (_case, category, answers, isEnough) => {
  expect(isDeliveryComplete({ ...inCategories(category), ...answers } as AddItemForm)).toBe(isEnough);
});

describe('what the analytics service is told', () => {
  // The handler has to be in place before `trackListing` sends anything. It is, because a promise
  // runs its function at once. Only the first body counts, as a promise settles once, and if
  // nothing were sent the test would wait until it times out.
  async function toldBy(...told: Parameters<typeof trackListing>): Promise<unknown> {
    const sent = new Promise<string>((resolve) => {
      backendSays(({ body = '' }) => {
        resolve(body);
        return {};
      });
    });
    trackListing(...told);
    return JSON.parse(await sent) as unknown;
  }

  test('a way of delivery that the app doesn’t know isn’t a pickup', async () => {
    // The ids are in another order than the names expected below, which shows that the names don't
    // follow the order of choosing. Self-pickup is there because `emptyForm` allows it.
    const form = { ...emptyForm, deliveryMethodIds: ['by-drone', 'by-lender'] };
    expect(await toldBy(9, form)).toMatchObject({
      properties: { method_type: ['Lender delivery', 'Delivery', 'Self-pickup'] },
    });
  });

  test('a published item has all its answers', async () => {
    // The inner spreads only group related answers on one line. Numbers are texts here, as in the
    // fields of the form, while the event has real numbers for the counts and adds the currency to
    // the prices.
    const form: AddItemForm = {
      ...inCategories('cameras'),
      ...{ name: 'Camera', tags: [{ id: 'travel', name: 'Travel' }], quantity: '2', minRental: '3' },
      ...{ rentalPerDay: '80', rentalPerWeek: '400', rentalPerMonth: '1200' },
      ...{ rentalPerHourFlag: true, rentalPerHour: '9' },
      availability: chooseSchedule(noAvailability, 'Weekends'),
      ...{ photos: ['1.jpg', '2.jpg'], address: { cityName: 'Jeddah', region: 'Al Hamra' } },
      ...{ deliveryMethodIds: ['by-lender'], borrowerPickupFlag: false, lenderDelivery: 'free' },
    };
    // Arrays have to match in full even in `toMatchObject`, so this also proves that pickup isn't
    // reported once it is turned off. The deposit was never answered and is told as "No".
    expect(await toldBy('everything', form)).toMatchObject({
      event: 'Publish Button Clicked',
      properties: {
        ...{ category_id: ['cameras'], subcategory_id: ['cameras'], product_name: 'Camera' },
        ...{ tags_number: 1, quantity: 2, minimum_rental_period: 3, number_of_photos: 2 },
        ...{ rent_per_day: '80 SAR', rent_per_week: '400 SAR', rent_per_month: '1200 SAR' },
        ...{ rent_per_hour: 'Yes', rent_per_hour_value: '9 SAR', security_deposit: 'No' },
        ...{ availability_schedule: 'Weekends', id_proof_added: false },
        ...{ order_address_city: 'Jeddah', order_address_region: 'Al Hamra' },
        ...{ method_type: ['Lender delivery'], lender_delivery: 'Free Delivery' },
      },
    });
  });
});

// Each list of four says whether step 4 is done after the four answers below, in their order. With
// only conditions to choose from, the third answer is enough, as its withdrawn size is no longer
// asked about.
test.each([
  ['both', ['new'], ['small'], [false, false, false, true]],
  ['a condition', ['new'], [], [false, false, true, true]],
  ['neither', [], [], [true, true, true, true]],
])(
  'the details are asked for %s where there is something to choose from',
  (_case, conditions, sizes, done) => {
    // Replaces the empty lists that `beforeEach` has set.
    appValues.configuredProductConditions = conditions.map((id) => ItemConditionOption.of({ id }));
    appValues.configuredPackageDimensions = sizes.map((id) => PackageDimensionOption.of({ id }));
    const withdrawn = { itemConditionId: 'withdrawn', packageDimensions: 'withdrawn' };
    const chosen = { itemConditionId: 'new', packageDimensions: 'small' };
    // Nothing, two choices that are no longer offered, a valid condition with a withdrawn size,
    // and two valid choices. A withdrawn id counts as no answer as long as there are others to
    // choose from.
    const answers = [{}, withdrawn, { ...withdrawn, itemConditionId: 'new' }, chosen];
    // Each answer starts from a fresh form, so none builds on the one before.
    const isDone = answers.map((given) =>
      withAnswers(inCategories('cameras'), 4, given).doneSteps.includes(4),
    );
    expect(isDone).toEqual(done);
  },
);

test('an item is ready when every step that applies is done, but for the tags', () => {
  const address = { cityName: 'Jeddah', street: 'Corniche', building: '4', zipCode: '23411' };
  // The steps of property that isn't rented by the hour: 6, the hours, and 9, the delivery, are
  // left out.
  const answers: [Parameters<typeof withAnswers>[1], Partial<AddItemForm>][] = [
    [1, inCategories(propertyCategoryId)],
    [2, { name: 'Chalet', description: 'With a pool and a garden' }],
    [3, {}],
    [4, { itemConditionId: 'new' }],
    [5, { rentalPerDay: '500', rentalPerWeek: '3000', rentalPerMonth: '9000' }],
    [7, { photos: ['https://zumbal.example/photo.jpg'] }],
    [8, { address: { ...address, latitude: '21.5', longitude: '39.1' } }],
  ];
  // Takes the step for the proof out as well, which leaves the seven that are answered here.
  signIn(true);
  let form = emptyForm;
  for (const [step, changes] of answers) {
    // Asked before the step is answered, so a step that is skipped or comes up twice fails at its
    // own place.
    expect(nextToDo(form)?.number).toBe(step);
    form = withAnswers(form, step, changes);
  }
  expect(nextToDo(form)).toBeUndefined();
  // The lender has been through the tags, but has given none.
  expect(form.doneSteps).toEqual([1, 2, 4, 5, 7, 8]);
  // Both checks start from the same finished form. Answering a step again can undo it: no photos,
  // or an address without its coordinates, make that step the next one to do.
  expect(nextToDo(withAnswers(form, 7, { photos: [] }))?.page).toBe('AddItemPhotosStep');
  expect(nextToDo(withAnswers(form, 8, { address }))?.page).toBe('AddItemLocationStep');
});

test('the texts of a listing change places with the language of the app, and none is lost', () => {
  const english = { ...emptyForm, name: 'Tent', secondName: 'خيمة', description: 'For four people' };
  // The description has no second version, so it stays where it is instead of giving way to an
  // empty text.
  const arabic = inLanguage(english, 'ar');
  expect(arabic).toMatchObject({ name: 'خيمة', secondName: 'Tent', description: 'For four people' });
  // A form that is already in the language comes back as the same object, not as a copy.
  expect(inLanguage(arabic, 'ar')).toBe(arabic);
  expect(inLanguage(arabic, 'en')).toEqual(english);
});

// The last column is what the first version shows. Empty fields show what they stand for, such as
// 1 for the quantity and 1 to 90 days for the period, and a price by the hour shows "No" while its
// flag is off, even if an amount is filled in.
test.each<[string, Partial<AddItemForm>, Partial<AddItemForm>, string]>([
  ['name', { name: 'Tent', secondName: 'خيمة' }, { name: 'Tent', secondName: 'خيمة كبيرة' }, 'Tent\nخيمة'],
  ['description', { description: 'Old' }, { description: 'New' }, 'Old'],
  ['quantity', { quantity: '' }, { quantity: '2' }, '1'],
  ['retailPrice', { retailPrice: '' }, { retailPrice: '500' }, 'No'],
  ['period', { minRental: '', maxRental: '' }, { minRental: '2' }, '1 – 90 days'],
  ['pricePerWeek', { rentalPerWeek: '1500' }, { rentalPerWeek: '150' }, '1,500 SAR'],
  ['pricePerMonth', { rentalPerMonth: '5000' }, { rentalPerMonth: '500' }, '5,000 SAR'],
  ['pricePerHour', { rentalPerHour: '9' }, { rentalPerHourFlag: true, rentalPerHour: '9' }, 'No'],
  ['deposit', { securityDepositFlag: true, securityDepositValue: '50' }, {}, '50 SAR'],
  ['location', { address: { street: 'Corniche' } }, { address: { street: 'King Rd' } }, 'Corniche'],
])('two versions of the %s can be told apart: %j and %j', (part, one, other, shown) => {
  // Without the signs that keep each part of an address in its own direction.
  const show = (changes: Partial<AddItemForm>) =>
    listingParts[part]?.shown?.({ ...emptyForm, ...changes }).replace(/[\u2068\u2069]/g, '');
  // This also catches a part that `listingParts` doesn't have: it would show undefined, which the
  // next check alone would let pass.
  expect(show(one)).toBe(shown);
  expect(show(other)).not.toBe(shown);
});

// Each row holds fields that belong together, such as the price by the hour with its flag and
// schedule. If one of them stayed behind in the merge, the listing would mix two versions.
test.each<Partial<AddItemForm>>([
  {
    ...{ selectedCategories: [Category.of({ id: 'camping' })], categoryIds: ['tents'] },
    tags: [{ id: 'travel', name: 'Travel' }],
  },
  { name: 'Tent', secondName: 'خيمة' },
  { description: 'For four', secondDescription: 'لأربعة' },
  { itemConditionId: 'new' },
  { quantity: '3' },
  { packageDimensions: 'small' },
  { minRental: '2', maxRental: '9' },
  { rentalPerDay: '80' },
  { rentalPerWeek: '400' },
  { rentalPerMonth: '1200' },
  { rentalPerHourFlag: true, rentalPerHour: '9', availability: chooseSchedule(noAvailability, 'Daily') },
  { retailPrice: '900' },
  { securityDepositFlag: true, securityDepositValue: '50' },
  { photos: ['https://zumbal.example/1.jpg', 'https://zumbal.example/2.jpg'] },
  { address: { cityName: 'Jeddah', street: 'Corniche' }, latitude: 21.5, longitude: 39.1 },
  { deliveryMethodIds: ['by-lender'], borrowerPickupFlag: false, ...charged, deliveryFeesMoreThen25: '40' },
])('what another device has saved is taken over whole: %j', (changes) => {
  const before = inCategories('cameras');
  const marks = marksOf(before);
  // Equal marks on both sides mean that nothing has changed on this device since the last save, so
  // whatever differs must come from elsewhere.
  const form = { ...before, lastSaved: { here: marks, there: marks } };
  const { form: merged, conflictingParts } = withChangesElsewhere(form, { ...before, ...changes });
  // The marks of the last save have to move along with the merge. Otherwise the values just taken
  // over would look like changes made here.
  expect(merged).toMatchObject({ ...changes, lastSaved: { here: marksOf({ ...before, ...changes }) } });
  expect(conflictingParts).toEqual([]);
});

/**
 * The flag is needed for the hours to count at all: without it a schedule makes no difference to
 * the marks, as the row "no hours" shows.
 */
const hourly = (answers: Partial<HourlyAvailability>): Partial<AddItemForm> => ({
  rentalPerHourFlag: true,
  availability: { ...noAvailability, scheduleType: 'Weekends', ...answers },
});

// Order, outer spaces, the side a name stands on and defaults that are written out don't count as
// changes. Own hours are ignored while the working hours are "default", and two separate `File`
// objects for the same photo are equal. If marks differed here, lenders would be asked about
// conflicts that aren't there.
test.each<[string, Partial<AddItemForm>, Partial<AddItemForm>]>([
  ['categories', { categoryIds: ['tents', 'lights'] }, { categoryIds: ['lights', 'tents'] }],
  ['texts', { name: 'Tent', secondName: 'خيمة' }, { name: 'خيمة ', secondName: 'Tent' }],
  ['one text', { name: 'Tent', secondName: 'Tent' }, { name: 'Tent' }],
  ['one item', { quantity: '' }, { quantity: '1' }],
  ['the usual period', {}, { minRental: '1', maxRental: '90' }],
  ['no hours', { availability: chooseSchedule(noAvailability, 'Daily') }, {}],
  [
    'usual hours',
    hourly({ workingHours: 'default', minRentalPeriod: '1' }),
    hourly({ workingHours: 'default', ownHours: { from: readTime('9:00'), to: null } }),
  ],
  ['ways to renters', { deliveryMethodIds: ['1', '2'] }, { deliveryMethodIds: ['2', '1'] }],
  [
    'no fees',
    { deliveryFeesLessThen25: '', deliveryFeesMoreThen25: '' },
    { deliveryFeesLessThen25: '0', deliveryFeesMoreThen25: '0' },
  ],
  [
    'a photo',
    { photos: [new File(['1'], '1.jpg', { lastModified: 5 })] },
    { photos: [new File(['1'], '1.jpg', { lastModified: 5 })] },
  ],
])('said in two ways, %s are the same', (_what, one, other) => {
  expect(marksOf({ ...emptyForm, ...one })).toEqual(marksOf({ ...emptyForm, ...other }));
});

// All rows start from a price of 60 that is 80 here by now. Where it is 70 elsewhere, all three
// differ and the lender has to decide; where it is still 60, the 80 simply stays.
test.each<[string, Partial<AddItemForm>, Partial<AddItemForm>, string[]]>([
  ['another name from elsewhere is taken over', { name: 'Tripod' }, { name: 'Tripod', quantity: '2' }, []],
  // Nobody can tell who has changed what the back end may write in its own way.
  ['the count stays as it is here', { quantity: '5' }, { quantity: '2' }, []],
  [
    'a price that was changed on both is asked for',
    { rentalPerDay: '70' },
    { quantity: '2' },
    ['pricePerDay'],
  ],
])('after a save that nobody could look at, %s', (_case, elsewhere, expected, asked) => {
  const saved = { ...inCategories('cameras'), name: 'Stand', quantity: '1', rentalPerDay: '60' };
  // `there` is null because nobody has read back what the back end made of the last save. Only the
  // marks of what was sent are known.
  const form = {
    ...saved,
    ...{ quantity: '2', rentalPerDay: '80' },
    lastSaved: { here: marksOf(saved), there: null },
  };
  const { form: merged, conflictingParts } = withChangesElsewhere(form, { ...saved, ...elsewhere });
  // The price from here stays in the form in every row, even while the lender is still to be asked
  // about it.
  expect(merged).toMatchObject({ ...expected, rentalPerDay: '80' });
  expect(conflictingParts).toEqual(asked);
});

test('a lender may go back to any step, and on to no more than the next one', () => {
  // Step 5 is where the lender is now; none of the steps is marked as done.
  const form = { ...inCategories('cameras'), stepNumber: 5 } as const;
  const open = stepsOf(form).filter((step) => mayOpenStep(form, step));
  // Without hours to tell, photos are the next.
  expect(open.map(({ number }) => number)).toEqual([1, 2, 3, 4, 5, 7]);
});
