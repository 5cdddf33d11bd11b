import { describe, expect, test, vi } from 'vitest';

import {
  appForTests,
  fields,
  isChosen,
  photoChooser,
  press,
  pressAll,
  pressEnter,
  pressForPhotos,
  see,
  text,
  type,
  valueOf,
} from '#app/testing.tsx';
import { applyLanguageCode } from '#core/language.ts';
import { pushPage, replaceAllPages, systemBack } from '#core/navigation/navigation.ts';

import { truckSizeId } from '../../../local_backend/market/configuration/options.ts';
import { members, products } from '../../../local_backend/tables.ts';
import { unconfirmedChanges } from '../current_listing.ts';

const app = appForTests();

const microphone = 'microphone-for-interviews';

async function openStep(title: string): Promise<void> {
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await press(title);
}

/** Goes on with a draft whose lender has come as far as this step. */
async function goOnWithStep(number: number): Promise<void> {
  app.backend.store.update(products, microphone, {
    ...{ stepNumber: number - 1, doneSteps: [1, 2, 4, 5, 7, 8].filter((step) => step < number) },
    ...(number <= 5 && { pricePerDay: 0, pricePerWeek: 0, pricePerMonth: 0 }),
    ...(number <= 7 && { photos: [] }),
    ...{ deliveryMethodIds: ['delivery-zumbal'], deliveryFeeUnder25: 0, deliveryFeeFrom25: 0 },
  });
  await app.open('noura', 'DraftsSheet');
  await pressAll('Interview mic', 'CONTINUE');
}

/** Gives the item as the back end has it then. */
async function finish() {
  await pressAll('FINISH', 'SAVE AND EXIT');
  await see('Tabs');
  return { ...app.backend.store.find(products, microphone), photos: app.backend.photosOf(microphone) };
}

type Answer = () => Promise<unknown>;

test.each<[what: string, step: string, answer: Answer, stored: object]>([
  ['its name', 'Description', () => type('Item Name', 'Small microphone'), { name: 'Small microphone' }],
  [
    'its translation',
    'Description',
    () => press('Close', { which: 2 }),
    { name: 'Interview mic', arabicName: '', arabicDescription: '' },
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
      await type('Item Condition', '4');
      await press('Medium');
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
      await press('Choose default working hours');
      expect(isChosen('Choose default working hours')).toBe(true);
      await press('Enter your own working hours');
      expect(isChosen('Enter your own working hours')).toBe(true);
      await pressAll('from', '9:00 AM', 'CONFIRM', 'to');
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
    { photos: ['microphone-3.webp', 'microphone-1.webp', 'microphone-2.webp'] },
  ],
  [
    'nothing when they only look at a photo',
    'Photos',
    async () => {
      await press('Edit', { which: 2 });
      await press('SAVE CHANGES');
    },
    { photos: ['microphone-1.webp', 'microphone-2.webp', 'microphone-3.webp'] },
  ],
  [
    'its photos',
    'Photos',
    async () => {
      await pressAll('Edit', 'Delete');
      await pressForPhotos('TAKE A PHOTO', 'camera-1');
      await press('Delete', { which: 2 });
    },
    { photos: ['microphone-2.webp', 'camera-1.webp'] },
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

describe('an item', () => {
  test.each([
    ['Would you like to lend your item per hour?', 'Hourly Rental Price'],
    ['Would you like to add a security deposit', 'Security Deposit Amount'],
  ])('whose lender says yes to "%s" and then no keeps no %s', async (question, amount) => {
    await openStep('Price');
    await press(question);
    await type(amount, '20');
    await press(question);
    expect(text()).not.toContain(amount);
    await press(question);
    expect(valueOf(amount)).toBe('');
    await press(question);
    expect(await finish()).toMatchObject({ pricePerHour: null, asksDeposit: false, securityDeposit: 0 });
  });

  test('under a category that was withdrawn gets another one before it is saved', async () => {
    app.backend.store.update(products, microphone, { subcategoryIds: ['withdrawn'] });
    await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
    await press('CONTINUE');
    await see('Where will your item show?');
    await see('Camping');
    expect(isChosen('Photography')).toBe(false);
    await pressAll('Photography', 'Cameras', 'ADD');
    expect(await finish()).toMatchObject({ subcategoryIds: ['cameras'] });
  });

  const ofOlderVersion = { stepNumber: 4, doneSteps: [], quantity: 0 };
  const byZumbalAlone = { deliveryMethodIds: ['delivery-zumbal'], borrowerPickup: false };

  test.each([
    ['that an older version of the app has published', ofOlderVersion, []],
    ['that was left there at its address', { ...ofOlderVersion, stepNumber: 8 }, ['CONTINUE', 'FINISH']],
    [
      'that needs a truck, and is still brought by Zumbal',
      { ...ofOlderVersion, ...byZumbalAlone, packageDimensionId: truckSizeId },
      ['CONTINUE', 'Allow borrower', 'FINISH'],
    ],
    [
      'that needs a truck, and is fetched or still brought by Zumbal',
      { ...ofOlderVersion, deliveryMethodIds: ['delivery-zumbal'], packageDimensionId: truckSizeId },
      ['CONTINUE', 'FINISH'],
    ],
    [
      'in a condition that was withdrawn',
      { conditionId: 'withdrawn' },
      ['CONTINUE', 'Item Condition', 'FINISH'],
    ],
    ['of a size that was withdrawn', { packageDimensionId: 'withdrawn' }, ['CONTINUE', 'Small', 'FINISH']],
  ])('%s is published once its lender has answered what is missing', async (_case, changes, taps) => {
    app.backend.store.update(products, microphone, changes);
    await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
    for (const tap of taps) await (tap === 'Item Condition' ? type(tap, '2') : press(tap));
    await press('PUBLISH NOW!');
    await see('Your Item is now live');
    expect(app.backend.store.find(products, microphone)?.quantity).toBe(1);
  });

  test('has ten photos at most', async () => {
    await openStep('Photos');
    await pressForPhotos('FROM GALLERY', ...Array<string>(12).fill('camera-1'));
    expect(await see('Photo 10')).not.toContain('Photo 11');
    expect(text()).toContain('✗\nUPLOAD PHOTOS FROM GALLERY\n✗\nTAKE A PHOTO');
    expect((await finish()).photos).toHaveLength(10);
  });

  test.each([
    [
      'of another kind',
      'Category',
      ['Photography', 'Vehicles', 'Cars', 'Motorbikes', 'Motorbikes', 'Vans', 'ADD'],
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

test('a tap on a price selects it, so that the next one takes its place', async () => {
  await openStep('Price');
  const select = vi.spyOn(HTMLInputElement.prototype, 'select');
  await press('Per Week');
  expect(select.mock.contexts).toEqual([expect.objectContaining({ value: '250' })]);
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
  for (const [label, typed, day, week, month] of [
    ['Per Day', '100', '100', '700', '2800'],
    ['Per Week', '500', '100', '500', '2000'],
    ['Per Month', '1800', '100', '500', '1800'],
    ['Per Day', '110', '110', '500', '1800'],
    ['Per Week', '600', '110', '600', '1800'],
  ] as const) {
    await type(label, typed);
    expect(['Per Day', 'Per Week', 'Per Month'].map(valueOf)).toEqual([day, week, month]);
  }
});

test('hours stay as they are while their lender only looks at them', async () => {
  app.backend.store.update(products, microphone, {
    ...{ pricePerHour: 20, minimumHours: 2, scheduleType: 'Customized' },
    weekHours: [{ dayNumber: 5, hours: [{ from: '09:00:00', to: '13:59:00' }] }],
  });
  await openStep('Hourly Availability');
  await press('from');
  await see('8:00 PM CANCEL CONFIRM');
  expect(isChosen('9:00 AM')).toBe(true);
  await pressAll('10:00 AM', 'CANCEL', 'to');
  expect(isChosen('1:59 PM')).toBe(true);
  await press('CONFIRM');
  expect(fields()).toContain('from: 9:00 AM');
  expect(fields()).toContain('to: 1:59 PM');
});

test('hours stay although their lender slips in the minimum, and goes back before they are confirmed', async () => {
  const hours = ['from: 9:00 AM', 'to: 1:59 PM'];
  await openStep('Price');
  await press('Would you like to lend your item per hour?');
  await type('Hourly Rental Price', '20');
  await pressAll('ADD HOURLY AVAILABILITY', 'Customized', 'Friday');
  await pressAll('from', '9:00 AM', 'CONFIRM', 'to', '1:59 PM', 'CONFIRM');
  await type('Minimum Rental Period', '12', { staysInField: true });
  expect(fields()).toContain('from: [00:00 AM]');
  await type('Minimum Rental Period', '2');
  expect(fields()).toEqual(['Minimum Rental Period: 2', ...hours]);
  await press('Back');
  await see('Price your item');
  await pressAll('Back', 'CONTINUE');
  await see('Add Hourly Availability');
  expect(fields()).toEqual(['Minimum Rental Period: 2', ...hours]);
});

test('hours that their lender doesn’t keep are gone when the same step is opened from the prices again', async () => {
  app.backend.store.update(products, microphone, {
    ...{ pricePerHour: 20, minimumHours: 2, scheduleType: 'Weekends', hasDefaultHours: true },
    weekHours: [{ dayNumber: 5, hours: [{ from: '09:00:00', to: '17:59:00' }] }],
  });
  await openStep('Price');
  await pressAll('ADD HOURLY AVAILABILITY', 'Daily', 'Back', "DON'T KEEP", 'ADD HOURLY AVAILABILITY');
  await see('Minimum Rental Period');
  expect(['Daily', 'Weekends'].map(isChosen)).toEqual([false, true]);
});

test('an item stays under its category when its lender takes that away and chooses no other one', async () => {
  await openStep('Category');
  await see('Camping');
  await pressAll('Photography', 'Close');
  expect(await see('Finally!')).toContain('PUBLISH NOW!');
});

test('a lender who only looks at a text without a translation has changed nothing', async () => {
  app.backend.store.update(products, microphone, { arabicDescription: '' });
  await openStep('Description');
  await pressAll('PREVIEW ITEM', 'EXIT PREVIEW MODE', 'Close');
  await see('Finally!');
});

test('a fee of 0 isn’t published, also when its lender keeps it without finishing', async () => {
  await openStep('Delivery Methods');
  await type('within my 25km', '0');
  await pressAll('Close', 'KEEP', 'CONTINUE', 'FINISH');
  await see('Please enter a fee that is not 0');
});

test.each<[what: string, number: number, answer: Answer, next: string, change: Answer, stored: object]>([
  [
    'the price',
    5,
    () => type('Per Day', '50'),
    'UPLOAD PHOTOS',
    () => type('Per Day', '60'),
    { pricePerDay: 60 },
  ],
  [
    'a photo',
    7,
    () => pressForPhotos('FROM GALLERY', 'tent-1'),
    'CHOOSE ITEM LOCATION',
    () => pressForPhotos('FROM GALLERY', 'tent-2'),
    { photos: [expect.any(String), expect.any(String)] },
  ],
])(
  'of a draft that goes on, %s isn’t lost unasked when its lender goes back to change it',
  async (_what, number, answer, next, change, stored) => {
    await goOnWithStep(number);
    await answer();
    await pressAll(next, 'Back');
    await change();
    systemBack();
    await see('Keep your changes?');
    await pressAll('KEEP', 'SAVE AND EXIT');
    await see('Tabs');
    expect(app.backend.store.find(products, microphone)).toMatchObject(stored);
  },
);

test('a change that is kept on the way back is sent with the draft, not before', async () => {
  const { store } = app.backend;
  store.update(members, 'member-noura', { emailVerified: false, idProofImage: null });
  await goOnWithStep(9);
  await press('UPLOAD ID PROOF');
  await pressForPhotos('FROM GALLERY', 'camera-1');
  // The proof arrives, the draft doesn't: its last step is the one before now.
  await app.pressInVain('SaveProduct', 'FINISH');
  const asked = vi.spyOn(globalThis, 'fetch').mock.calls;
  await pressAll('Back', 'Allow borrower', 'Back', 'KEEP');
  await see('Finally!');
  expect(asked).toEqual([]);
  await press('SAVE AND EXIT');
  await see('Tabs');
  expect(store.find(products, microphone)?.borrowerPickup).toBe(false);
});

async function typeAndEmpty(label: string): Promise<void> {
  await type(label, '5');
  await type(label, '');
}

test.each<[what: string, number: number, answer: Answer]>([
  [
    'chosen no photo',
    7,
    async () => {
      await press('FROM GALLERY');
      (await photoChooser()).dispatchEvent(new Event('cancel'));
    },
  ],
  [
    'deleted the photo that they had chosen',
    7,
    async () => {
      await pressForPhotos('FROM GALLERY', 'tent-1');
      await press('Delete');
    },
  ],
  ['emptied the price again', 5, () => typeAndEmpty('Per Day')],
  ['emptied the tag again', 3, () => typeAndEmpty('Search for Tags')],
  ['taken back that they deliver', 9, () => pressAll('I will deliver', 'I will deliver')],
])('who has %s isn’t asked about changes', async (_what, number, answer) => {
  await goOnWithStep(number);
  await answer();
  await pressAll('Back', 'Close');
  await see('My Drafts');
});

test('a word that still stands in the field is a tag, also when the draft is saved from its overview', async () => {
  await goOnWithStep(3);
  await type('Search for Tags', 'Interviews');
  await pressAll('Back', 'SAVE AND EXIT');
  await see('Tabs');
  expect(app.backend.store.find(products, microphone)?.tags).toMatchObject([{ name: '#Interviews' }]);
});

test('names that were changed on another phone stay in their languages when the app changes its own', async () => {
  const names = { name: 'Studio mic', arabicName: 'ميكروفون' };
  await openStep('Price');
  await type('Per Day', '50');
  await press('FINISH');
  await see('Finally!');
  replaceAllPages('MainShell');
  app.backend.store.update(products, microphone, names);
  applyLanguageCode('ar');
  void pushPage('ListingOverviewScreen', { productId: microphone });
  await press('حفظ وخروج');
  await see('Tabs');
  expect(app.backend.store.find(products, microphone)).toMatchObject({ ...names, pricePerDay: 50 });
});

test('a photo can be changed though its address has ended since its page was opened', async () => {
  await openStep('Photos');
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 });
  await pressAll('Edit', 'SAVE CHANGES');
  expect(await see('Photo 3')).toContain('FINISH');
});

test('a photo that comes while another one is edited is there afterwards', async () => {
  await openStep('Photos');
  await press('TAKE A PHOTO');
  const camera = await photoChooser();
  await press('Edit');
  await see('SAVE CHANGES');
  Object.defineProperty(camera, 'files', { value: [new File(['tent'], 'tent.jpg')] });
  camera.dispatchEvent(new Event('change'));
  await expect.poll(() => unconfirmedChanges(7).photos).toHaveLength(4);
  await press('SAVE CHANGES');
  await see('Photo 4');
});
