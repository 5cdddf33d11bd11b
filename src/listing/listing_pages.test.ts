/*
 * Walks through the listing pages as a lender does, by the labels of buttons and fields, and
 * compares what the pages say with what the local back end has stored. `begin` and
 * `addPhotosAndPlace` cover the stretches that the longer tests share, and each leaves the app on
 * the page where its caller goes on. Labels, prices and step counts are checked literally, so a
 * change of wording or of the number of steps shows up here.
 */
import { expect, test } from 'vitest';

import {
  appForTests,
  fields,
  inOneLine,
  press,
  pressAll,
  pressForPhotos,
  see,
  text,
  type,
  valueOf,
} from '#app/testing.tsx';
import { applyLanguageCode } from '#core/language.ts';
import { pushPage, systemBack } from '#core/navigation/navigation.ts';
import { homeFeed } from '#home/home_controller.ts';
import { categoriesController } from '#items/categories_controller.ts';
import { mapInSight } from '#places/testing.ts';

import { members, products } from '../../local_backend/tables.ts';
import { emptyForm } from './add_item_form.ts';
import { addItemForm, currentForm } from './current_listing.ts';
import { openItemPreview } from './preview/item_preview.ts';

/**
 * The tests share this app with its local back end, whose tables and received analytics they read
 * and change directly.
 */
const app = appForTests();

/**
 * Items made in a test get an id that the test doesn't know beforehand, so they are looked up by
 * name.
 */
const itemCalled = (name: string) => app.backend.store.first(products, 'name = ?', name);

/**
 * An unfinished item of the lender in the back end's tables, with a price of 45 a day.
 */
const microphone = 'microphone-for-interviews';

/**
 * Fills in the category and the description, and stops on the page for tags. The categories are
 * pressed in the given order: the main one has to come first, since its subcategories follow from
 * it.
 */
async function begin(name: string, ...categories: string[]): Promise<void> {
  await app.open('noura', 'AddItemCategoryStep');
  await pressAll(...categories, 'ADD', 'ADD ITEM DESCRIPTION');
  await type('Item Name', name);
  await type('Item Description', 'With all that belongs to it.');
  await press('ADD ITEM TAGS');
}

/**
 * Starts on a page that leads on to the photos, which is the price or the hourly availability. It
 * stops before an address is chosen, because what follows that choice differs between items.
 */
async function addPhotosAndPlace(): Promise<void> {
  await press('UPLOAD PHOTOS');
  await see('Please add up to 10 photos');
  await pressForPhotos('FROM GALLERY', 'camera-1', 'lens-1');
  await press('CHOOSE ITEM LOCATION');
  await see('or use one of your existing addresses');
}

test('a lender leaves a draft by its buttons alone, and takes along only what they have confirmed', async () => {
  const { store } = app.backend;
  // A function, so that each check reads the price as it is stored at that moment.
  const price = () => store.find(products, microphone)?.pricePerDay;
  await app.open('noura', 'DraftsSheet');
  await press('Draft');
  await see('Your item is now ready to be published.');
  systemBack();
  await press('Price');
  await type('Per Day', '50');
  await press('Back');
  await see("Keep your changes? If you don't, they will be lost.");
  await pressAll("DON'T KEEP", 'Price');
  // The 50 that was typed before is gone, as the answer was not to keep it.
  expect(valueOf('Per Day')).toBe('45');
  // Without changes, nobody is asked.
  await pressAll('Close', 'Price');
  await type('Per Day', '55');
  systemBack();
  await pressAll('KEEP', 'Close');
  await see("Save your changes? What you changed in Interview mic will be lost if you don't.");
  // Meanwhile, another phone takes an item off the market.
  store.update(products, 'cinema-camera-set', { status: 'draft' });
  await press("DON'T SAVE");
  await see('My Drafts');
  await see('Cinema camera set');
  // "Keep" confirmed the 55 for the listing on this device only. Since the lender then chose not
  // to save, the back end still has 45.
  expect(price()).toBe(45);

  await pressAll('Interview mic', 'Price');
  // Opening the draft again must not bring back the 55 that was given up.
  expect(valueOf('Per Day')).toBe('45');
  await type('Per Day', '60');
  // This time the change is confirmed by the step's own button and saved on leaving, so no
  // question comes up in between.
  await pressAll('FINISH', 'SAVE AND EXIT');
  await see('Tabs');
  expect(store.find(products, microphone)).toMatchObject({ status: 'draft', pricePerDay: 60 });
});

// Unlike the draft above, this listing is unknown to the back end, and going back from a step
// neither asks nor drops anything.
test('a step of a new listing keeps what was changed there without a question', async () => {
  await app.open('noura', 'MainShell');
  const doneSteps = [1, 2, 4, 5, 7, 8, 9, 10] as const;
  addItemForm.publish({ ...emptyForm, rentalPerDay: '45', stepNumber: 10, doneSteps });
  void pushPage('ListingOverviewScreen');
  await press('Price');
  await type('Per Day', '50');
  await pressAll('Back', 'Price');
  expect(valueOf('Per Day')).toBe('50');
  // The field alone could be showing what was typed last. The form has to have it as well, for the
  // preview and for saving.
  expect(currentForm().rentalPerDay).toBe('50');
  // The form is shared by the tests, and this listing would otherwise still be the open one in the
  // next.
  addItemForm.clear();
});

/**
 * Laid over the stored microphone by the second case below. Its other values, such as the 45 a
 * day, stay as they are.
 */
const byTheHour = {
  ...{ pricePerHour: 20, scheduleType: 'Weekends', minimumHours: 2, hasDefaultHours: true },
  weekHours: [5, 6].map((dayNumber) => ({ dayNumber, hours: [{ from: '09:00:00', to: '17:59:00' }] })),
};

// A dash stands for a price that the item doesn't have. On weekends there is no price for a week
// or a month: "OVERVIEW" follows the daily price directly, and the longest rental is 2 days
// instead of 30.
test.each([
  [
    'by the day',
    {},
    '- SAR an hour 45 SAR a day 250 SAR a week 765 SAR a month',
    '30 Days Max. rental period',
  ],
  ['on weekends', byTheHour, '20 SAR an hour 45 SAR a day OVERVIEW', '2 Days Max. rental period'],
])('the preview of an item that can be had %s is what renters will see', async (_case, changes, ...read) => {
  app.backend.store.update(products, microphone, changes);
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await press('PREVIEW ITEM');
  const preview = inOneLine(await see('EXIT PREVIEW MODE'));
  for (const part of read) expect(preview).toContain(part);
  expect(preview).not.toContain('Location not specified');
  // Looks inside the preview alone, since the overview beneath it may show the same photos.
  const photos = document.querySelectorAll('[data-page="ItemPreviewScreen"] img[src*="microphone-"]');
  expect(photos).toHaveLength(3);
  // The map gets its position later than the page its text, so this is asked repeatedly until it
  // matches.
  await expect.poll(() => mapInSight.camera?.point).toEqual({ latitude: 24.805736, longitude: 46.613601 });
});

test('the preview leaves out a price and a deposit that are switched off', async () => {
  await app.open('noura', 'MainShell');
  // The hourly price and the deposit have amounts, but their flags stay as `emptyForm` has them.
  // The amounts alone must not make them appear.
  openItemPreview({ ...emptyForm, rentalPerHour: '20', rentalPerDay: '45', securityDepositValue: '500' });
  const preview = inOneLine(await see('EXIT PREVIEW MODE'));
  expect(preview).toContain('- SAR an hour 45 SAR a day');
  expect(preview).toContain('- SAR Security Deposit');
});

test('the preview names an item’s categories in the language that the app speaks now', async () => {
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  // The item was opened while the app spoke English. Its categories are then requested anew, and
  // the preview has to take their names from there, not from what was loaded with the item.
  applyLanguageCode('ar');
  await categoriesController.add({ type: 'CategoriesRequested' });
  await press('عرض الغرض');
  await see('كاميرات');
  // The categories are shared too, and the Arabic names would otherwise be there for the test that
  // comes next.
  await categoriesController.add({ type: 'CategoriesForgotten' });
});

// Covers both ways to the proof: from the overview of a draft, and as the last step of a new
// listing. The second way then fails twice, to show in which order things are sent and what a new
// attempt repeats.
test('who lends for the first time shows who they are, and does so only once', async () => {
  const { store } = app.backend;
  const proof = () => store.find(members, 'member-noura')?.idProofImage;
  // Makes the lender one who has yet to show who they are. Without this, neither way would ask for
  // the proof.
  store.update(members, 'member-noura', { emailVerified: false, idProofImage: null });
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  // It is the lender's, not the item's.
  expect(text()).not.toContain('ID Proof');
  await press('CONTINUE');
  await see('Upload ID Proof');
  await app.open('noura', 'AddItemDeliveryStep');
  // The proof comes after the delivery as an extra step, so the delivery is the eighth of nine and
  // not the last.
  expect(text()).toContain('8/9');
  await press('UPLOAD ID PROOF');
  // There is nothing to finish with until a photo is chosen.
  expect(await see('9/9')).not.toContain('FINISH');
  expect(store.count(products, `where status = 'draft'`)).toBe(1);
  await pressForPhotos('FROM GALLERY', 'camera-1');
  // The first argument names the request that fails. The proof is sent before the item: if its
  // upload fails, nothing is stored, and if only the item fails, the proof is there already.
  await app.pressInVain('UploadIdProof', 'FINISH');
  expect(proof()).toBeNull();
  await app.pressInVain('SaveProduct', 'FINISH');
  const kept = proof();
  expect(kept).toBeTruthy();
  await press('FINISH');
  await see("Let's Set up your Listing");
  // The third attempt saves the item and leaves the stored proof as it was, so it wasn't replaced
  // by another upload.
  expect(proof()).toBe(kept);
});

test('a chalet is asked neither for its size nor for a way to renters', async () => {
  await begin('Chalet with a pool', 'Property', 'Chalets');
  await press('PREVIEW ITEM');
  // The details haven't been opened yet, so these are the values that the form suggests for such
  // an item.
  await see('1 Item Available 1 Day Min. rental period 90 Days Max. rental period');
  await pressAll('EXIT PREVIEW MODE', 'ADD ITEM DETAILS');
  const details = await see('Item Condition');
  expect(fields().slice(1)).toEqual(['Minimum Rental Period*: [1]', 'Maximum Rental Period*: [90]']);
  // Two steps fewer than the nine of the camera below: a chalet has no delivery step, and this one
  // isn't lent by the hour.
  expect(details).toContain('4/7');
  for (const part of ['Quantity', 'Package']) expect(details).not.toContain(part);
  await pressAll('New', 'PRICE YOUR ITEM');
  await type('Per Day', '900');
  await addPhotosAndPlace();
  await press('Primary Address');
  // The address is the last answer here, and the overview follows at once, without a button to
  // finish.
  expect(await see('Finally!')).not.toContain('Delivery');
  await press('PUBLISH NOW!');
  await see('Your Item is now live');
  // The quantity is 1 though nobody asked for it, and no way to renters is stored.
  expect(itemCalled('Chalet with a pool')).toMatchObject({
    ...{ status: 'available', quantity: 1, minimumDays: 1, maximumDays: 90 },
    ...{ borrowerPickup: false, deliveryMethodIds: [] },
  });
  // The feed has to take in the new item without being reloaded by the test, which may take a
  // moment.
  await expect.poll(() => JSON.stringify(homeFeed.value)).toContain('Chalet with a pool');
  await press('ADD MORE ITEMS');
  await see('Where will your item show?');
});

// Goes through all nine steps, then checks three outcomes: the events that were tracked, the
// stored item and the page that another member sees.
test('a camera is listed step by step, and renters read what its lender said', async () => {
  // The whole list of events is compared below, so those of earlier tests have to go first.
  app.backend.analytics.forget();
  await begin('Underwater camera', 'Photography', 'Cameras', 'Lights');
  await press('Travel');
  // A word that still stands in the field was meant, too.
  await type('Search for Tags', 'Diving');
  await pressAll('ADD ITEM DETAILS', 'Like new', 'Small');
  await type('Available Quantity', '3');
  await type('Maximum Rental Period', '30');
  await press('PRICE YOUR ITEM');
  await type('Per Day', '120');
  await press('Would you like to lend your item per hour?');
  await type('Hourly Rental Price', '25');
  await press('Would you like to add a security deposit');
  await type('Security Deposit Amount', '500');
  // The preview knows what isn't confirmed yet.
  await press('PREVIEW ITEM');
  // Only the daily price was typed. The others follow from it: 7 × 120 is 840 for a week, and 28 ×
  // 120 is 3,360 for a month.
  const preview = inOneLine(await see('EXIT PREVIEW MODE'));
  const described = [
    'Like new 25 SAR an hour 120 SAR a day 840 SAR a week 3,360 SAR a month',
    '500 SAR Security Deposit 3 Items Available 1 Day Min. rental period 30 Days Max. rental period',
  ];
  for (const part of [
    ...described,
    'Cameras Lights Underwater camera',
    'Description With all that belongs to it.',
    'Location not specified',
  ])
    expect(preview).toContain(part);
  // The button of the price step leads to the hours because hourly lending was switched on. For
  // the chalet it led straight to the photos.
  await pressAll('EXIT PREVIEW MODE', 'ADD HOURLY AVAILABILITY');
  expect(await see('Daily')).toContain('6/9');
  await pressAll('Daily', 'Choose default working hours');
  await addPhotosAndPlace();
  await pressAll('Primary Address', 'Zumbal will deliver', 'FINISH');
  await see('Your item is now ready to be published.');
  // Finishing the last step has already stored the item, but as a draft. Only publishing makes it
  // available.
  expect(itemCalled('Underwater camera')).toMatchObject({ status: 'draft' });
  await press('PUBLISH NOW!');
  await see('Your Item is now live');
  await press('LATER');
  await see('Tabs');

  // The filter below picks the events of the listing, as the service receives others too. Each
  // step has to appear once and in its order, and looking at the preview in between must add none.
  const told = () => app.backend.analytics.received.map(({ message }) => String(message['event']));
  await expect
    .poll(() => told().filter((event) => /Added|Category|Publish/.test(event)))
    .toEqual([
      'Category Selected',
      ...['Description', 'Tags', 'Details', 'Price'].map((step) => `Product ${step} Added`),
      'Hourly Availability Added',
      ...['Product Photos Added', 'Product Location Added', 'Delivery Methods Added'],
      'Publish Button Clicked',
    ]);

  // The tag that was only typed is stored as "#Diving", beside the suggested "Travel". The street,
  // the building and the position come from the chosen primary address.
  const item = itemCalled('Underwater camera');
  expect(item).toMatchObject({
    status: 'available',
    subcategoryIds: ['cameras', 'lights'],
    tags: [{ name: 'Travel' }, { name: '#Diving' }],
    ...{ scheduleType: 'Daily', hasDefaultHours: true, deliveryMethodIds: ['delivery-zumbal'] },
    ...{ street: 'Olaya St', building: '12', cityId: 'riyadh', latitude: '24.695300' },
  });
  // Another member reads the same texts that the preview showed before publishing, so the preview
  // and the real page have to agree.
  await app.open('faisal', 'ProductDetailsScreen', { productId: item?.id ?? '' });
  for (const part of described) expect(inOneLine(text())).toContain(part);
});
