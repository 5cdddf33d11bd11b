import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';

import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';

import {
  type AppForTests,
  fields,
  inOneLine,
  isChosen,
  press,
  pressAll,
  pressEnter,
  pressForPhotos,
  see,
  startApp,
  text,
  type,
  valueOf,
} from '#app/testing.tsx';
import { tipsCoachMarksFlag } from '#core/hints.ts';
import type { PageName } from '#core/navigation/pages.ts';
import { mapInSight } from '#places/testing.ts';

import { addresses, products } from '../../../local_backend/tables.ts';

vi.mock('#places/map/load_map_engine.ts', () => import('#places/testing.ts'));
vi.mock('#platform/private_store.ts', () => import('#platform/testing.ts'));
vi.mock('#platform/image_editor.ts', () => import('#platform/testing.ts'));

let app: AppForTests;
beforeAll(async () => {
  app = await startApp();
});
beforeEach(() => {
  app.restore();
  tipsCoachMarksFlag.publish(false);
});
afterAll(() => app.close());

const microphone = 'microphone-for-interviews';

async function openStep(title: string): Promise<void> {
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await press(title);
}

/** Gives the item as the back end has it then. */
async function finish(done = 'FINISH') {
  await pressAll(done, 'SAVE AND EXIT');
  await see('Tabs');
  return app.backend.store.find(products, microphone);
}

/** Each photo is kept under a name that follows from what is in it. */
const kept = (picture: string): string =>
  `uploads/${createHash('sha256')
    .update(readFileSync(`local_backend/pictures/items/${picture}.webp`))
    .digest('hex')}`;

type Answer = () => Promise<unknown>;

test.each<[what: string, step: string, answer: Answer, stored: object]>([
  ['its name', 'Description', () => type('Item Name', 'Small microphone'), { name: 'Small microphone' }],
  [
    'its translation',
    'Description',
    () => press('Close', { which: 2 }),
    { name: 'Microphone for interviews', arabicName: '', arabicDescription: '' },
  ],
  [
    'its tags',
    'Tags',
    async () => {
      await pressAll('Travel', 'Weddings', 'Remove Travel');
      await type('Search for Tags', 'Interviews', { staysInField: true });
      expect(text()).not.toContain('Content creation');
      await pressEnter('Search for Tags');
      await see('Remove #Interviews');
    },
    { tags: [{ name: 'Weddings' }, { name: '#Interviews' }] },
  ],
  [
    'its details',
    'Item Details',
    async () => {
      await pressAll('Fair', 'Medium');
      await type('Available Quantity', '0');
      expect(valueOf('Available Quantity')).toBe('1');
      await type('Available Quantity', '40005');
      await type('Minimum', '2');
      await type('Maximum', '9');
    },
    {
      ...{ conditionId: 'condition-fair', packageDimensionId: 'size-medium' },
      ...{ quantity: 4000, minimumDays: 2, maximumDays: 9 },
    },
  ],
  [
    'its price per week',
    'Price',
    () => type('Per Week', '200'),
    { pricePerDay: 45, pricePerWeek: 200, pricePerMonth: 765 },
  ],
  [
    'its price per month',
    'Price',
    () => type('Per Month', '700'),
    { pricePerDay: 45, pricePerWeek: 250, pricePerMonth: 700 },
  ],
  ['its value', 'Price', () => type('Retail Price', '1000'), { retailPrice: 1000 }],
  [
    'its deposit',
    'Price',
    async () => {
      await press('Would you like to add a security deposit');
      await type('Security Deposit Amount', '300');
    },
    { asksDeposit: true, securityDeposit: 300 },
  ],
  [
    'its hours',
    'Price',
    async () => {
      await press('Would you like to lend your item per hour?');
      await type('Hourly Rental Price', '20');
      await pressAll('ADD HOURLY AVAILABILITY', 'Weekends');
      await type('Minimum Rental Period', '3');
      await pressAll('Enter your own working hours', 'from', '9:00 AM', 'CONFIRM', 'to');
      // Three hours have to fit in.
      expect(text()).toMatch(/^to\n\[to\]\n12:59 PM/);
      await pressAll('1:59 PM', 'CONFIRM');
    },
    {
      ...{ pricePerHour: 20, scheduleType: 'Weekends', minimumHours: 3, hasDefaultHours: false },
      weekHours: [5, 6].map((dayNumber) => ({ dayNumber, hours: [{ from: '9:0', to: '13:59' }] })),
    },
  ],
  [
    'its hours day by day',
    'Price',
    async () => {
      await press('Would you like to lend your item per hour?');
      await type('Hourly Rental Price', '20');
      await pressAll('ADD HOURLY AVAILABILITY', 'Customized', 'Friday', 'Monday', 'Friday');
      await pressAll('from', '9:00 AM', 'CONFIRM', 'to', '1:59 PM', 'CONFIRM', 'ADD HOURS');
      expect(text()).toContain('✗\nFINISH');
      await press('from', { which: 2 });
      await pressAll('6:00 PM', 'CONFIRM');
      await press('to', { which: 2 });
      await pressAll('6:59 PM', 'CONFIRM');
    },
    {
      scheduleType: 'Customized',
      weekHours: [
        {
          dayNumber: 1,
          hours: [
            { from: '09:00:00', to: '13:59:00' },
            { from: '18:00:00', to: '18:59:00' },
          ],
        },
      ],
    },
  ],
  [
    'its cover',
    'Photos',
    async () => {
      await press('Edit', { which: 3 });
      await press('MAKE COVER');
    },
    { photos: ['microphone-3', 'microphone-1', 'microphone-2'].map(kept) },
  ],
  [
    'its photos',
    'Photos',
    async () => {
      await press('Edit');
      await press('Delete');
      await pressForPhotos('TAKE A PHOTO', 'camera-1');
      await press('Delete', { which: 2 });
    },
    { photos: ['microphone-2', 'camera-1'].map(kept) },
  ],
  [
    'the way to renters',
    'Delivery Methods',
    () => pressAll('I will deliver', 'Allow borrower'),
    { deliveryMethodIds: ['delivery-zumbal'], borrowerPickup: false, deliveryFeeUnder25: 0 },
  ],
  [
    'what the way to renters costs',
    'Delivery Methods',
    async () => {
      await type('within my 25km', '15');
      await type('beyond my 25km', '40');
    },
    { deliveryFeeUnder25: 15, deliveryFeeFrom25: 40, freeDelivery: false },
  ],
  [
    'that the way to renters costs nothing',
    'Delivery Methods',
    () => press('I will offer free delivery'),
    { deliveryFeeUnder25: 0, deliveryFeeFrom25: 0, freeDelivery: true },
  ],
  [
    'their mind about what the way to renters costs',
    'Delivery Methods',
    async () => {
      await pressAll('I will offer free delivery', 'I will charge delivery fees');
      expect(text()).toContain('✗\nFINISH');
      await type('within my 25km', '10');
      await type('beyond my 25km', '30');
    },
    { deliveryFeeUnder25: 10, deliveryFeeFrom25: 30, freeDelivery: false },
  ],
])('of a draft, its lender changes %s', async (_what, step, answer, stored) => {
  await openStep(step);
  await answer();
  expect(await finish()).toMatchObject({ status: 'draft', ...stored });
});

test.each<[step: string, title: string, typed: string[], chosen: string[], read: string]>([
  [
    'Category',
    'Where will your item show? [Steps] 1/9',
    [],
    ['Photography'],
    'Tips Photography Cameras Camping Parties Gaming Music Sports Tools Fashion Kids Home Kitchen Electronics Travel Vehicles Property Books & study Health FINISH',
  ],
  [
    'Description',
    'Describe your Item [Steps] 2/9',
    [
      'Item Name*: Microphone for interviews',
      'Item Description*: Picks up the speaker, not the street. Fits cameras and phones.',
      'إسم الغرض*: ميكروفون للمقابلات',
      'معلومات مفصلة حول الغرض*: يلتقط صوت المتحدث دون ضجيج الشارع. يناسب الكاميرات والجوالات.',
    ],
    [],
    'Item description in Arabic',
  ],
  [
    'Tags',
    'Add Item Tags [Steps] 3/9',
    ['Search for Tags: [Search for Tags]'],
    [],
    'Microphone for interviews [Search for Tags] [Remove Travel] Travel Weddings Content creation 4K Lens PREVIEW',
  ],
  [
    'Item Details',
    'Add Item Details [Steps] 4/9',
    [
      ...['Item Condition: 2', 'Available Quantity: 2'],
      ...['Minimum Rental Period*: 1', 'Maximum Rental Period*: 30'],
    ],
    ['Small'],
    'Available Quantity Items Package Dimensions [Why do we ask?] If you were to pack your item in a box, how much space will it take? ✓ Small Fits into a handbag Medium',
  ],
  [
    'Price',
    'Price your item [Steps] 5/9',
    [
      ...['Per Day*: 45', 'Per Week*: 250', 'Per Month*: 765', 'Hourly Rental Price: 20'],
      ...['Retail Price: 900', 'Security Deposit Amount*: 300'],
    ],
    ['Would you like to lend your item per hour?', 'Would you like to add a security deposit'],
    'Per Day* SAR Per Week* SAR Per Month* SAR Would you like to lend your item per hour? Turn on if your item is available for hourly rentals. [Would you like to lend your item per hour?] Yes No Hourly Rental Price SAR What is the current market value of your item? Retail Price SAR',
  ],
  [
    'Hourly Availability',
    'Add Hourly Availability [Steps] 6/9',
    ['Minimum Rental Period: 2', 'from: 9:00 AM', 'to: 1:59 PM'],
    ['Customized', 'Friday'],
    'Minimum Rental Period Hours Item Availability Schedule Sunday Monday Tuesday Wednesday Thursday Friday from to ADD HOURS Saturday',
  ],
  [
    'Photos',
    'Add Photos [Steps] 7/9',
    [],
    [],
    '[Photo 1] Cover [Edit] [Delete] [Photo 2] [Edit] [Delete] [Photo 3] [Edit] [Delete] UPLOAD',
  ],
  [
    'Location',
    'Where is your item located? [Steps] 8/9',
    ['Search for location: [Search for location]'],
    [],
    'CONFIRM LOCATION or use one of your existing addresses Primary Address 12, Olaya St, 12345, Al Olaya, Riyadh, Saudi Arabia',
  ],
  [
    'Delivery Methods',
    'Choose Delivery Method [Steps] 9/9',
    ['Delivery fee within my 25km radius: 20', 'Delivery fee beyond my 25km radius: 35'],
    ['Allow borrower', 'Zumbal will deliver', 'I will deliver', 'I will charge delivery fees'],
    'Choose Delivery Method Zumbal will deliver I will deliver Delivery Fee',
  ],
])('the step "%s" shows what is known of an item', async (step, title, typed, chosen, read) => {
  app.backend.store.update(products, microphone, {
    ...{ quantity: 2, asksDeposit: true, securityDeposit: 300, pricePerHour: 20, minimumHours: 2 },
    tags: [{ id: 'tag-travel', name: 'Travel', arabicName: 'سفر' }],
    scheduleType: 'Customized',
    weekHours: [{ dayNumber: 5, hours: [{ from: '09:00:00', to: '13:59:00' }] }],
  });
  await openStep(step);
  await see(read);
  expect(inOneLine()).toContain(`${title} Microphone for interviews`);
  expect(fields().filter((field) => !field.endsWith(': on'))).toEqual(typed);
  expect(chosen.filter((each) => !isChosen(each))).toEqual([]);
  if (!text().includes('PREVIEW ITEM')) return;
  await press('PREVIEW ITEM');
  await see('Cameras Microphone for interviews');
});

describe('an item', () => {
  test('that is rented by the hour no more has no price for it', async () => {
    const questions = [
      'Would you like to lend your item per hour?',
      'Would you like to add a security deposit',
    ];
    const amounts = ['Hourly Rental Price', 'Security Deposit Amount'];
    await openStep('Price');
    for (const [index, question] of questions.entries()) {
      const amount = amounts[index] ?? '';
      await press(question);
      await type(amount, '20');
      await press(question);
      expect(text()).not.toContain(amount);
      await press(question);
      expect(valueOf(amount)).toBe('');
      await press(question);
    }
    expect(await finish()).toMatchObject({ pricePerHour: null, asksDeposit: false, securityDeposit: 0 });
  });

  test('has ten photos at most', async () => {
    await openStep('Photos');
    await pressForPhotos('FROM GALLERY', ...Array<string>(12).fill('camera-1'));
    expect(await see('Photo 10')).not.toContain('Photo 11');
    expect(text()).toContain('✗\nUPLOAD PHOTOS FROM GALLERY\n✗\nTAKE A PHOTO');
    expect((await finish())?.photos).toHaveLength(10);
  });

  test.each([
    [
      'of another kind',
      'Category',
      ['Photography', 'Vehicles', 'Cars', 'Vans', 'ADD'],
      { subcategoryIds: ['cars', 'vans'], packageDimensionId: null, deliveryMethodIds: [] },
    ],
    [
      'of another size',
      'Item Details',
      ['Needs A Truck'],
      { subcategoryIds: ['cameras'], deliveryMethodIds: ['delivery-lender'] },
    ],
  ])(
    '%s asks anew how renters get it where it is too large for Zumbal’s cars',
    async (_case, step, taps, stored) => {
      await openStep(step);
      await pressAll(...taps);
      expect(await finish()).toMatchObject(stored);
      await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
      await press('CONTINUE');
      const delivery = await see('Choose Delivery Method');
      expect(delivery).toContain("Zumbal isn't able to offer delivery services yet on such a large item.");
      expect(delivery).not.toContain('Zumbal will deliver');
    },
  );
});

describe('the place of an item', () => {
  const ownAddress = 'address-member-noura';
  const addressesCount = () => app.backend.store.count(addresses, `where memberId = 'member-noura'`);

  test('is one of the lender’s own addresses', async () => {
    await openStep('Location');
    await press('Primary Address');
    await see('Finally!');
    await press('SAVE AND EXIT');
    await see('Tabs');
    expect(app.backend.store.find(products, microphone)).toMatchObject({
      street: 'Olaya St',
      building: '12',
    });
    expect(addressesCount()).toBe(1);
  });

  test.each([
    ['is on no map is none', { latitude: null }, 'This address isn’t on the map.'],
    ['is half an address has to be completed', { street: '' }, 'Add this location to my addresses'],
  ])('that %s', async (_what, changes, told) => {
    app.backend.store.update(addresses, ownAddress, changes);
    await openStep('Location');
    await press('Primary Address');
    await see(told);
  });

  test.each([
    ['joins the lender’s own ones', true],
    ['is told to nobody else', false],
  ])('is where the pin stands, and %s', async (_what, isKept) => {
    await openStep('Location');
    await see('or use one of your existing addresses');
    expect(mapInSight.camera?.point).toEqual({ latitude: 24.805736, longitude: 46.613601 });
    await mapInSight.drag({ latitude: 21.61, longitude: 39.11 });
    await press('CONFIRM LOCATION');
    await see('Zip Code');
    expect(text()).toContain('✗\nFINISH');
    await type('Building', '9');
    if (!isKept) await press('Add this location to my addresses');
    expect(await finish()).toMatchObject({ cityId: 'jeddah', region: 'Al Shati', building: '9' });
    expect(addressesCount()).toBe(isKept ? 2 : 1);
  });
});

test.each<[page: PageName, answer: Answer, stored: object]>([
  [
    'AddItemDescriptionStep',
    async () => {
      await type('Item Name', 'Tent');
      await type('Item Description', 'For four people');
    },
    { name: 'Tent', description: 'For four people' },
  ],
  ['AddItemTagsStep', () => type('Search for Tags', 'Diving'), { tags: [{ name: '#Diving' }] }],
  ['AddItemDetailsStep', () => press('Fair'), { conditionId: 'condition-fair' }],
  ['AddItemPriceStep', () => type('Per Day', '80'), { pricePerDay: 80, pricePerWeek: 560 }],
  ['AddItemPhotosStep', () => pressForPhotos('FROM GALLERY', 'tent-1'), { photos: [kept('tent-1')] }],
  ['AddItemLocationStep', async () => {}, { latitude: '' }],
  ['AddItemLocationStep', () => press('CONFIRM LOCATION'), { cityId: 'riyadh' }],
])(
  'whoever leaves a listing in the %s has a draft with what they said there',
  async (page, answer, stored) => {
    await app.open('noura', page as 'AddItemTagsStep');
    await answer();
    await press('SAVE AND EXIT');
    await see('Tabs');
    const draft = app.backend.store.first(products, `status = 'draft' order by createdDate desc`);
    expect(draft).toMatchObject(stored);
  },
);

test.each<[page: PageName, taps: string[], told: string]>([
  ['AddItemCategoryStep', ['Tips'], 'Choose the category in which you would look for the item yourself.'],
  [
    'AddItemCategoryStep',
    ['Photography', 'Cameras', 'ADD', 'Property'],
    'You can only choose “Property” as a category alone.',
  ],
  ['AddItemDetailsStep', ['Why do we ask?'], 'This info is used for item delivery.'],
  ['AddItemPriceStep', ['Learn more'], 'Zumbal holds onto this amount'],
  ['HourlyAvailabilityStep', ['Daily', 'Enter your own working hours', 'to'], 'Please add from time first'],
  [
    'HourlyAvailabilityStep',
    ['Customized', 'Friday', 'SAVE AND EXIT'],
    'Please choose the available times for the product',
  ],
])('in the %s, a lender who taps on %j reads: %s', async (page, taps, told) => {
  await app.open('noura', page as 'AddItemTagsStep');
  await pressAll(...taps);
  await see(told);
});

test.each<[step: string, told: string, answer: Answer]>([
  ['Description', 'Title is too short', () => type('Item Name', 'Mi')],
  ['Description', 'Description is too short', () => type('Item Description', 'Small')],
  [
    'Item Details',
    'Maximum rental period should be more than the minimum period.',
    () => type('Maximum', '1'),
  ],
  [
    'Price',
    'Please enter a valid number',
    async () => {
      await press('Would you like to lend your item per hour?');
      await type('Hourly Rental Price', '0');
    },
  ],
  [
    'Price',
    'The minimum rental period should not exceed the working hours.',
    async () => {
      await press('Would you like to lend your item per hour?');
      await type('Hourly Rental Price', '20');
      await pressAll('ADD HOURLY AVAILABILITY', 'Daily');
      await type('Minimum Rental Period', '9');
      await press('Choose default working hours');
    },
  ],
  [
    'Delivery Methods',
    'Please enter a fee that is not 0',
    async () => {
      await type('within my 25km', '0');
      await press('FINISH');
    },
  ],
])('in the step "%s", a lender is told: %s', async (step, told, answer) => {
  await openStep(step);
  await answer();
  await see(told);
});

test('a price that is typed with a fraction is never ten times as much', async () => {
  await openStep('Price');
  await type('Per Day', '12.50', { staysInField: true });
  expect([valueOf('Per Day'), valueOf('Per Month')]).toEqual(['12.50', '765']);
  await type('Per Day', '12.50');
  expect(valueOf('Per Day')).toBe('12');
});

test('the price of a longer period follows the shorter one until the lender makes it cheaper', async () => {
  await app.open('noura', 'AddItemPriceStep');
  const prices = ['Per Day', 'Per Week', 'Per Month'];
  const changes = { 'Per Day': '100', 'Per Week': '500', 'Per Month': '1800' };
  const after: unknown[] = [];
  for (const [label, price] of [
    ...Object.entries(changes),
    ['Per Day', '110'],
    ['Per Week', '600'],
  ] as const) {
    await type(label, price);
    after.push(prices.map(valueOf));
  }
  expect(after).toEqual([
    ['100', '700', '2800'],
    ['100', '500', '2000'],
    ['100', '500', '1800'],
    ['110', '500', '1800'],
    ['110', '600', '1800'],
  ]);
});

test('the cross of a step leads to where it was opened', async () => {
  await openStep('Location');
  await see('or use one of your existing addresses');
  await press('CONFIRM LOCATION');
  await see('Zip Code');
  await press('Close');
  await see('Finally!');
  await app.open('noura', 'AddItemCategoryStep');
  await press('Close');
  await see('Tabs');
});

test('a translation follows the text until the lender words it themselves', async () => {
  const [name, arabicName] = ['Item Name', 'إسم الغرض'];
  const seeArabic = (words: string) => vi.waitFor(() => expect(valueOf(arabicName)).toBe(words), 10_000);
  await app.open('noura', 'AddItemDescriptionStep');
  await type(name, 'Red tent');
  await type('Item Description', 'With a lamp and a table');
  await press('ADD ITEM DESCRIPTION IN ARABIC');
  await seeArabic('أحمر خيمة');
  await type(name, 'Blue tent');
  await seeArabic('أزرق خيمة');
  await type(arabicName, 'بيت من القماش');
  await type(name, 'White tent');
  await pressAll('ADD ITEM TAGS', 'SAVE AND EXIT');
  await see('Tabs');
  expect(app.backend.store.first(products, 'name = ?', 'White tent')).toMatchObject({
    arabicName: 'بيت من القماش',
    arabicDescription: 'مع a مصباح و a طاولة',
  });
});
