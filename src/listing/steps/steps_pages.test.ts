/*
 * Walks through the pages of the listing wizard as a lender would, by typing and pressing what is
 * on screen, and looks at the page or at the backend's store for the result. A listing that exists
 * is reached through its overview; a new one starts directly at a page. Tables cover what the
 * steps show, refuse, explain and save. The tests after them follow what outlives a single page:
 * photos from a run that ended, hints, the way back and translations. What the store or a flag
 * must hold is set before the page is opened.
 */
import { expect, test, vi } from 'vitest';

import {
  appForTests,
  buttons,
  fields,
  inOneLine,
  isChosen,
  photoChooser,
  press,
  pressAll,
  pressForPhotos,
  see,
  text,
  type,
  valueOf,
} from '#app/testing.tsx';
import { tipsCoachMarksFlag } from '#core/hints.ts';
import { currentRouteName, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { currentListingKey } from '#items/kept_listings.ts';
import { deviceAnswers } from '#platform/device_answers.ts';
import { keptPrivately } from '#platform/testing.ts';

import { products } from '../../../local_backend/tables.ts';
import { addItemController } from '../add_item_controller.ts';
import type { AddItemStep } from '../add_item_steps.ts';
import { openKeptStep } from './ended_camera.ts';

const app = appForTests();

const microphone = 'microphone-for-interviews';

/**
 * Coming from the overview, the lender changes just this step, so its button says FINISH instead
 * of naming the step that follows.
 */
async function openStep(title: string): Promise<void> {
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await press(title);
}

type Answer = () => Promise<unknown>;

// A row holds the step's name in the overview, the page's title, the values of its fields, the
// choices that are on, and a stretch of its text. The values have to be complete and in the order
// of the page, since the whole list is compared.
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
      'Item Name*: Interview mic',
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
    'Interview mic [Search for Tags] [Remove Travel] Travel [Add Weddings] Weddings [Add Content creation] Content creation [Add 4K] 4K [Add Lens] Lens PREVIEW',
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
  // One update serves all rows: the tag is for Tags, the deposit and the price per hour are for
  // Price, and the schedule is for Hourly Availability. There, day 5 is shown as Friday and
  // 13:59:00 as 1:59 PM.
  app.backend.store.update(products, microphone, {
    ...{ quantity: 2, asksDeposit: true, securityDeposit: 300, pricePerHour: 20, minimumHours: 2 },
    tags: [{ id: 'tag-travel', name: 'Travel', arabicName: 'سفر' }],
    scheduleType: 'Customized',
    weekHours: [{ dayNumber: 5, hours: [{ from: '09:00:00', to: '13:59:00' }] }],
  });
  await openStep(step);
  await see(read);
  expect(inOneLine()).toContain(`${title} Interview mic`);
  // Fields that say no more than that they are on are taken out here; the choices are checked by
  // the next expectation.
  expect(fields().filter((field) => !field.endsWith(': on'))).toEqual(typed);
  // Collecting the choices that are missing, and expecting none, makes a failure name them.
  expect(chosen.filter((each) => !isChosen(each))).toEqual([]);
  if (step === 'Category' || step === 'Location') return;
  await press('PREVIEW ITEM');
  await see('Cameras Interview mic');
});

// The answers are functions because the table is built before any page is open; each runs only
// after its step has been opened.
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
    'Maximum allowed digits is 6',
    async () => {
      await press('Would you like to add a security deposit');
      await type('Security Deposit', '0');
      // The message for 0 is awaited before the next amount is typed, so that both ends of the
      // range are seen in one visit.
      await see('Please enter a valid number');
      // Six digits are still allowed and leave the button there; the seventh, in 1500000, takes it
      // away.
      await type('Security Deposit', '150000');
      expect(buttons()).toContain('FINISH');
      await type('Security Deposit', '1500000');
      expect(buttons()).not.toContain('FINISH');
    },
  ],
  [
    'Price',
    'Your schedule allows 2 days in a row, but the item is rented for at least 3 days.',
    async () => {
      // The hours have a page of their own, which is reached from the price once lending by the
      // hour is switched on. That is why this row begins in Price.
      await press('Would you like to lend your item per hour?');
      await type('Hourly Rental Price', '20');
      await pressAll('ADD HOURLY AVAILABILITY', 'Weekends');
    },
  ],
  [
    'Price',
    'The minimum rental period should not exceed the working hours.',
    async () => {
      await press('Would you like to lend your item per hour?');
      await type('Hourly Rental Price', '20');
      await pressAll('ADD HOURLY AVAILABILITY', 'Daily');
      // A rental of 9 hours is asked for first, so the default working hours chosen next are too
      // short for it.
      await type('Minimum Rental Period', '9');
      await press('Choose default working hours');
    },
  ],
  [
    'Delivery Methods',
    'Please enter a fee that is not 0',
    async () => {
      await type('within my 25km', '0');
      // The fee is the one answer here that is confirmed before its message is looked for.
      await press('FINISH');
    },
  ],
])('in the step "%s", a lender is told: %s', async (step, told, answer) => {
  // Weekends give 2 days in a row, which is too short for a minimum of 3. The maximum of 1 in Item
  // Details is below it, too.
  app.backend.store.update(products, microphone, { minimumDays: 3 });
  await openStep(step);
  await answer();
  await see(told);
});

// The taps build on each other: Property is refused because Cameras was added before it, and “to”
// is refused because no “from” was given.
test.each<[page: AddItemStep['page'], taps: string[], told: string]>([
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
  await app.open('noura', page);
  await pressAll(...taps);
  await see(told);
});

// Only the named columns are compared, so a row lists just what its answer should have changed. At
// 80 a day the week follows with 7 × 80 = 560. The tag is never added by a tap: the word left in
// the field becomes #Diving on leaving. A location that nobody confirmed leaves the latitude
// empty.
test.each<[page: AddItemStep['page'], answer: Answer, stored: object]>([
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
  ['AddItemPhotosStep', () => pressForPhotos('FROM GALLERY', 'tent-1'), { photos: [expect.any(String)] }],
  ['AddItemLocationStep', async () => {}, { latitude: '' }],
  [
    'AddItemLocationStep',
    async () => {
      // The place is confirmed only after loading has ended, and the listing is left only after
      // the next page has appeared.
      await expect.poll(text).not.toContain('[Loading...]');
      await press('CONFIRM LOCATION');
      await see('CHOOSE DELIVERY METHOD');
    },
    { cityId: 'riyadh' },
  ],
])(
  'whoever leaves a listing in the %s has a draft with what they said there',
  async (page, answer, stored) => {
    await app.open('noura', page);
    await answer();
    await press('SAVE AND EXIT');
    await see('Tabs');
    // Sorted by date, newest first, so that drafts from before can't be taken for the one just
    // left.
    const draft = app.backend.store.first(products, `status = 'draft' order by createdDate desc`);
    expect(draft).toMatchObject(stored);
    void pushPage('DraftsSheet');
    await see(`Draft ${draft?.name || 'Item'}`);
  },
);

// Only the camera's photo comes back with the lender. After the gallery they find the page as it
// was, still asking for photos.
test.each([
  ['TAKE A PHOTO', 'Photo 1'],
  ['UPLOAD PHOTOS FROM GALLERY', 'Please add up to 10 photos'],
])('who has left for photos is back in the listing although the app was ended: %s', async (source, seen) => {
  await app.open('noura', 'AddItemPhotosStep');
  await press(source);
  // The chooser is left unanswered while the app is opened again, as it would be if the app had
  // ended behind it. The cancel event at the end closes the matter for this test.
  const chooser = await photoChooser();
  deviceAnswers.photoOfEndedRun = `${app.backend.url}/pictures/items/tent-1.webp`;
  // A copy of the entries is needed, not the map itself, which would show later changes. Put back
  // after the second opening, they let the new run find what the first one had kept.
  const kept = [...keptPrivately];
  await app.open('noura', 'MainShell');
  for (const [name, value] of kept) keptPrivately.set(name, value);
  await restoreUnsent();
  // This comes after the entries are back and restoreUnsent is done, the order in which a new run
  // gets hold of what was kept.
  openKeptStep();
  await see(seen);
  chooser.dispatchEvent(new Event('cancel'));
});

test('a photo that was taken as the app was ended gets into no other listing', async () => {
  await app.open('noura', 'AddItemPhotosStep');
  await press('TAKE A PHOTO');
  const chooser = await photoChooser();
  deviceAnswers.photoOfEndedRun = `${app.backend.url}/pictures/items/tent-1.webp`;
  // The reset below begins another listing under another key, so the key of the one with the photo
  // has to be noted now to return to it later.
  const { value: listing } = currentListingKey;
  await app.open('noura', 'MainShell');
  // They have followed a link, and have begun another one since.
  await addItemController.add({ type: 'AddItemFormReset' });
  void pushPage('AddItemPhotosStep');
  await see('Please add up to 10 photos');
  // It would take that long.
  await new Promise((resolve) => setTimeout(resolve, 100));
  // The page is left before the key changes, because a step remembers the key it was drawn with
  // and ignores changes once another listing is current.
  await press('Back');
  currentListingKey.publish(listing);
  void pushPage('AddItemPhotosStep');
  // The photo has waited for the listing it was taken for.
  await see('Photo 1');
  chooser.dispatchEvent(new Event('cancel'));
});

// The listing has a photo before the price is typed, so a write of the whole form would be noticed
// by its photos.
test('a letter that is typed doesn’t write the listing’s photos again', async () => {
  await app.open('noura', 'AddItemPhotosStep');
  await pressForPhotos('FROM GALLERY', 'tent-1');
  await press('Back');
  void pushPage('AddItemPriceStep');
  // The spy starts only now; the writes that the photo itself caused aren't among its calls.
  const write = vi.spyOn(keptPrivately, 'set');
  await type('Per Day', '5');
  // The search for plain quotes works because the value is kept as an object. A value that was
  // already JSON text would have its quotes escaped here.
  const written = JSON.stringify(write.mock.lastCall);
  // Restored before the expectations, so that a failing one doesn't leave the spy in place for
  // later tests.
  write.mockRestore();
  expect(written).toContain('"rentalPerDay":"5"');
  expect(written).not.toContain('"photos"');
});

test('who has chosen no photo and left the listing isn’t led back there, even if their browser tells nothing', async () => {
  await app.open('noura', 'AddItemPhotosStep');
  await press('FROM GALLERY');
  const chooser = await photoChooser();
  // The page goes away while the chooser has reported neither a photo nor a cancel; that event is
  // sent only after the check.
  replaceAllPages('MainShell');
  await see('Tabs');
  openKeptStep();
  expect(currentRouteName()).toBe('MainShell');
  chooser.dispatchEvent(new Event('cancel'));
});

test.each([
  ['GOT IT', 'Where will your item show?'],
  ['Tips', 'Choose the category in which you would look for the item yourself.'],
])('a new lender is shown where the tips are, until they tap on %s', async (button, seen) => {
  // Published before the page opens, so that the hint is there from its first drawing.
  tipsCoachMarksFlag.publish(true);
  await app.open('noura', 'AddItemCategoryStep');
  await see('Zumbal is always here to help!');
  await press(button);
  // The text in which the new words were found is the same one that must lack the hint, so both
  // are checked at one moment.
  expect(await see(seen)).not.toContain('Zumbal is always here to help!');
  expect(tipsCoachMarksFlag.value).toBe(false);
});

test('the cross of a step leads to where it was opened', async () => {
  // Opened from the overview, the step has to return there even from its second page, the address,
  // without stopping at the map page in between.
  await openStep('Location');
  await see('or use one of your existing addresses');
  await press('CONFIRM LOCATION');
  await see('Zip Code');
  await press('Close');
  await see('Finally!');
  // Without an overview below, the cross just goes back by one page.
  await app.open('noura', 'AddItemCategoryStep');
  await press('Close');
  await see('Tabs');
});

test('a translation follows the text until the lender words it themselves', async () => {
  const [name, arabicName] = ['Item Name', 'إسم الغرض'];
  // A translation arrives some time after the typing, so the field is read again and again until
  // it holds the words.
  const seeArabic = (words: string) => expect.poll(() => valueOf(arabicName)).toBe(words);
  await app.open('noura', 'AddItemDescriptionStep');
  await type(name, 'Red tent');
  await type('Item Description', 'With a lamp and a table');
  await press('ADD ITEM DESCRIPTION IN ARABIC');
  await seeArabic('أحمر خيمة');
  await type(name, 'Blue tent');
  await seeArabic('أزرق خيمة');
  // From here on the Arabic name is the lender's own, and the change to “White tent” mustn't
  // replace it.
  await type(arabicName, 'بيت من القماش');
  await type(name, 'White tent');
  await pressAll('ADD ITEM TAGS', 'SAVE AND EXIT');
  await see('Tabs');
  // The name keeps the lender's wording, while the description, which they never touched, has its
  // translation. Words that aren't translated stay as they are, such as both “a”.
  expect(app.backend.store.first(products, 'name = ?', 'White tent')).toMatchObject({
    arabicName: 'بيت من القماش',
    arabicDescription: 'مع a مصباح و a طاولة',
  });
});
