/*
 * Takes listings from their category to publishing, and in between ends the app, reloads it or
 * opens a second tab to see that nothing typed is lost. The steps depend on one another: the
 * button to the next one opens when the present one is complete. What was entered is checked at
 * the end against the request that saves the product. Drafts are found again under the Post tab,
 * and restartApp plays the phone that ends the app. Helpers that work in two tabs take the page as
 * an argument.
 */
import type { Page } from '@playwright/test';

import { compose } from './support/composed_word.ts';
import { drag } from './support/finger.ts';
import { expect, test } from './support/journey.ts';
import { button, deviceEvent, openApp, opened, settled, signIn, tab } from './support/open_app.ts';
import { toldEvents } from './support/told_events.ts';
import { restartApp } from './support/unsent_texts.ts';

const saving = 'api/Product/SaveProduct';
const photos = ['camera-1', 'camera-2', 'camera-3', 'lens-1'].map(
  (name) => `local_backend/pictures/items/${name}.webp`,
);

async function choosePhotos(page: Page, buttonName: string): Promise<void> {
  // The wait has to exist before the click, because the click opens the chooser.
  const chooser = page.waitForEvent('filechooser');
  await button(page, buttonName).click();
  await (await chooser).setFiles(photos);
  // Goes on when there is a figure for each file, so callers can rely on the full set.
  await expect(page.getByRole('figure')).toHaveCount(photos.length);
}

/** An hour of the clock for one end of a time span. */
async function chooseHour(page: Page, field: string, hour: string, confirm = 'CONFIRM'): Promise<void> {
  // Each time span has fields of the same names, so the last one belongs to the span that was
  // added most recently.
  await page.getByRole('textbox', { name: field, exact: true }).last().click();
  await page.getByRole('radio', { name: hour }).click();
  await button(page, confirm).click();
}

async function openFromFeed(page: Page, name: string): Promise<void> {
  const card = page.getByRole('article').filter({ hasText: name }).first();
  // Cards that are aside in their row aren't drawn before they are pushed into sight.
  await card.evaluate((element) => element.scrollIntoView());
  await card.click();
}

test('a lender lists a camera, and renters can have it', async ({ page, backend }) => {
  const token = await signIn(page, 'lender');
  await openApp(page, { preferences: { ...settled, tipsCoachMarks: true }, token });
  // The phone ends the app while the lender changes a draft: none of that gets into the new listing.
  await tab(page, 'Post').click();
  // Takes a draft by the beginning of its name, as this test doesn't care which one it is.
  await page.getByRole('button', { name: /^Draft / }).click();
  await opened(page, 'ListingOverviewScreen').getByRole('button', { name: 'Category' }).click();
  // The hint comes once.
  await button(page, 'GOT IT').click();
  await page.getByRole('checkbox', { name: 'Camping' }).click();
  await page.getByRole('checkbox', { name: 'Tents' }).click();
  await button(page, 'ADD').click();
  await restartApp(page);
  await tab(page, 'Post').click();
  await button(page, 'ADD NEW ITEM').click();

  await page.getByRole('checkbox', { name: 'Photography' }).click();
  await page.getByRole('checkbox', { name: 'Cameras' }).click();
  // The second tap on Projectors takes the first one back. Together with Cameras this leaves the
  // two categories that the request must name.
  for (const name of ['Projectors', 'Projectors', 'Lights'])
    await page.getByRole('checkbox', { name, exact: true }).click();
  await button(page, 'ADD').click();
  await page.getByRole('checkbox', { name: 'Property' }).click();
  // Other categories are chosen already, so Property is refused and a dialog says why.
  await expect(page.getByRole('dialog')).toContainText('You can only choose “Property” as a category alone.');
  await page.goBack();
  await page.getByRole('checkbox', { name: 'Camping' }).click();
  await page.getByRole('checkbox', { name: 'Tents' }).click();
  await button(page, 'ADD').click();
  // A category that is taken back takes its subcategory along.
  await page.getByRole('checkbox', { name: 'Camping' }).click();
  await expect(page.getByRole('checkbox', { name: 'Camping' })).not.toBeChecked();
  await button(page, 'ADD ITEM DESCRIPTION').click();

  await page.getByLabel('Item Name').fill('Underwater camera');
  // A name alone isn't enough to go on, as the description is still empty.
  await expect(button(page, 'ADD ITEM TAGS')).toBeDisabled();
  await page.getByLabel('Item Description').fill('Dives down to 30 metres.');
  await button(page, '+ ADD ITEM DESCRIPTION IN ARABIC').click();
  // The Arabic fields are filled by translation. A characteristic part is checked, not the whole
  // wording.
  await expect(page.getByLabel('إسم الغرض')).toHaveValue(/كاميرا/);
  await expect(page.getByLabel('معلومات مفصلة حول الغرض')).toHaveValue(/30/);
  // Closing the Arabic part hides its fields but keeps their text, as opening it again shows.
  await button(page, 'Close').click();
  await expect(page.getByLabel('إسم الغرض')).toHaveCount(0);
  await button(page, '+ ADD ITEM DESCRIPTION IN ARABIC').click();
  await expect(page.getByLabel('معلومات مفصلة حول الغرض')).toHaveValue(/30/);
  // The lender is faster than the translation, with words of their own and with the next step.
  const translating = 'stand-ins/translation/translate_a/single';
  // A delay of 300 ms leaves time to type between the question to the translator and its answer.
  await backend.failNext({ path: translating, delay: 300 });
  const asked = page.waitForRequest(`**/${translating}*`);
  const answered = page.waitForResponse(`**/${translating}*`);
  await page.getByLabel('Item Description').fill('Dives down to 40 metres.');
  // The order makes the race certain: the translation is on its way, the lender writes their own
  // words, and then the answer comes. It must not replace what they wrote.
  await asked;
  await page.getByLabel('معلومات مفصلة حول الغرض').fill('تغوص حتى عمق أربعين متراً.');
  await answered;
  // The name changes right before the next step is opened. Its translation still has to arrive,
  // which is checked after the return from the tags.
  await page.getByLabel('Item Name').fill('Underwater camera with bag');
  await button(page, 'ADD ITEM TAGS').click();
  await compose(page.getByLabel('Search for Tags'), 'A camera for people who like diving');
  // A tag holds 30 characters. 'A camera for people who like diving' is cut after the d, and that
  // is the name on the button that removes it.
  await expect(opened(page, 'AddItemTagsStep')).toContainText('(30/30)');
  await page.keyboard.press('Enter');
  await button(page, 'Remove #A camera for people who like d').click();
  await compose(page.getByLabel('Search for Tags'), 'Diving');
  // 'Diving' hasn't been confirmed with Enter yet, and it has to be in the field after going back
  // and forth.
  await page.goBack();
  await expect(page.getByLabel('إسم الغرض')).toHaveValue(/حقيبة/);
  await expect(page.getByLabel('معلومات مفصلة حول الغرض')).toHaveValue(/أربعين/);
  await button(page, 'ADD ITEM TAGS').click();
  await expect(page.getByLabel('Search for Tags')).toHaveValue('Diving');
  // A typed tag gets a '#' in front, while a suggested one such as Travel goes out as it is. The
  // request below shows both.
  await page.getByLabel('Search for Tags').press('Enter');
  await button(page, 'Add Travel').click();
  await button(page, 'Add Weddings').click();
  await button(page, 'Remove Weddings').click();
  // There is nothing to advise here.
  await expect(opened(page, 'AddItemTagsStep').getByRole('button', { name: 'Tips' })).toHaveCount(0);
  await button(page, 'ADD ITEM DETAILS').click();
  await button(page, 'Tips').click();
  await expect(page.getByRole('dialog')).toContainText('A short minimum period brings more requests.');
  await page.goBack();
  await button(page, 'Why do we ask?').click();
  await expect(page.getByRole('dialog')).toContainText('This info is used for item delivery.');
  await page.goBack();
  await page.getByRole('slider').fill('2');
  await button(page, 'Small Fits into a handbag').click();
  await page.getByLabel('Available Quantity').fill('3');
  await page.getByLabel('Minimum Rental Period').fill('2');
  // Equal values are refused: the longest period must be more than the shortest, so 2 and 2 block
  // the next step.
  await page.getByLabel('Maximum Rental Period').fill('2');
  await expect(page.getByRole('alert')).toContainText('should be more than the minimum period');
  await expect(button(page, 'PRICE YOUR ITEM')).toBeDisabled();
  await page.getByLabel('Minimum Rental Period').fill('1');
  await page.getByLabel('Maximum Rental Period').fill('30');
  await button(page, 'PRICE YOUR ITEM').click();
  await expect(opened(page, 'AddItemPriceStep')).toContainText('5/8');
  await page.getByLabel('Per Day').pressSequentially('12.50');
  // A month is suggested as 28 days at the whole part of the price: 12 times 28 is 336, while
  // 12.50 would have given 350.
  await expect(page.getByLabel('Per Month')).toHaveValue('336');
  // Arabic digits count like the others: 120 times 28 is 3360.
  await compose(page.getByLabel('Per Day'), '١٢٠');
  await expect(page.getByLabel('Per Month')).toHaveValue('3360');
  await page.getByLabel('Per Week').fill('800');
  // A weekly price takes over the suggestion, as four weeks: 4 times 800 is 3200.
  await expect(page.getByLabel('Per Month')).toHaveValue('3200');
  // A month typed by the lender replaces the suggestion, and the request must carry this 3000.
  await page.getByLabel('Per Month').fill('3000');
  await page.getByLabel('Retail Price').fill('9000');
  await button(page, 'Learn more').click();
  await expect(page.getByRole('dialog')).toContainText('Zumbal holds onto this amount');
  await page.goBack();
  await page.getByRole('switch', { name: /security deposit/ }).click();
  await page.getByLabel('Security Deposit Amount').fill('500');
  await page.getByRole('switch', { name: /per hour/ }).click();
  // Renting by the hour has been switched on, so its price is needed before the hours can be
  // chosen.
  await expect(button(page, 'ADD HOURLY AVAILABILITY')).toBeDisabled();
  await page.getByLabel('Hourly Rental Price').fill('25');
  // The preview knows what is still being typed.
  const preview = opened(page, 'ItemPreviewScreen');
  await button(page, 'PREVIEW ITEM').click();
  for (const told of [
    'Cameras Lights Underwater camera with bag',
    'Like new 25 SAR an hour 120 SAR a day 800 SAR a week 3,000 SAR a month',
    'Dives down to 40 metres. Details 500 SAR Security Deposit 3 Items Available',
    '1 Day Min. rental period 30 Days Max. rental period',
    'Location not specified',
  ]) {
    // Reads the text as it is drawn, where separate blocks have a gap between them. Otherwise the
    // words of neighbouring parts would run together and these strings wouldn't be found.
    await expect(preview).toContainText(told, { useInnerText: true });
  }
  await button(page, 'EXIT PREVIEW MODE').click();
  await button(page, 'ADD HOURLY AVAILABILITY').click();
  await page.getByRole('radio', { name: 'Customized' }).click();
  await expect(button(page, 'UPLOAD PHOTOS')).toBeDisabled();
  for (const day of ['Thursday', 'Friday']) await page.getByRole('checkbox', { name: day }).click();
  // Thursday is taken back, which leaves Friday. It is the one entry of the days in the request,
  // with the number 5.
  await page.getByRole('checkbox', { name: 'Thursday' }).click();
  await page.getByRole('textbox', { name: 'to', exact: true }).click();
  // An end without a beginning is refused.
  await expect(opened(page, 'HourlyAvailabilityStep')).toContainText('Please add from time first');
  await chooseHour(page, 'from', '3:00 PM');
  // The span has a beginning but no end, so it can't be saved yet.
  await button(page, 'SAVE AND EXIT').click();
  await expect(page.getByRole('dialog')).toContainText('Please choose the available times');
  await button(page, 'CLOSE').click();
  // A single day may be as short as one hour.
  await chooseHour(page, 'to', '3:59 PM');
  await button(page, 'ADD HOURS').click();
  // The new span is empty, and one unfinished span is enough to block the next step.
  await expect(button(page, 'UPLOAD PHOTOS')).toBeDisabled();
  await chooseHour(page, 'from', '5:00 PM');
  await chooseHour(page, 'to', '9:59 PM');
  await button(page, 'UPLOAD PHOTOS').click();
  await choosePhotos(page, 'UPLOAD PHOTOS FROM GALLERY');
  // The chosen files are shown from the browser's memory, so their addresses begin with blob:.
  // That tells them from other pictures on the page.
  const pictures = page.locator('figure img[src^="blob:"]');
  // The addresses in the order of the screen stand for the photos, so deleting and moving can be
  // checked by comparing lists.
  const shown = () => pictures.evaluateAll((images) => images.map((image) => image.getAttribute('src')));
  await expect(pictures).toHaveCount(photos.length);
  const [first, , third, fourth] = await shown();
  // The second tap of a restless finger would hit the next photo.
  await page.getByRole('figure').nth(1).getByRole('button', { name: 'Delete' }).dblclick();
  // The second photo has gone and the one that moved into its place is still there.
  await expect.poll(shown).toEqual([first, third, fourth]);
  await page.getByRole('figure').last().getByRole('button', { name: 'Edit' }).click();
  await opened(page, 'PhotoEditSheet').getByRole('button', { name: 'Delete' }).click();
  await expect.poll(shown).toEqual([first, third]);
  await page.getByRole('figure').last().getByRole('button', { name: 'Edit' }).click();
  await button(page, 'MAKE COVER').click();
  // Making a photo the cover moves it to the front. In the request the first picture is marked as
  // the cover and the second isn't.
  await expect.poll(shown).toEqual([third, first]);
  await button(page, 'CHOOSE ITEM LOCATION').click();
  // The map gets a longer wait than usual before its absence counts as a failure.
  await expect(page.getByRole('region', { name: 'Map' })).toBeVisible({ timeout: 10_000 });
  await button(page, 'CONFIRM LOCATION').click();
  // What was typed for a place stays with it.
  await opened(page, 'AddItemAddressForm').getByLabel('Street').fill('Palm Street');
  await page.goBack();
  await button(page, 'CONFIRM LOCATION').click();
  await expect(opened(page, 'AddItemAddressForm').getByLabel('Street')).toHaveValue('Palm Street');
  // The street alone doesn't complete the address. Building and zip code are filled in below.
  await expect(button(page, 'CHOOSE DELIVERY METHOD')).toBeDisabled();
  await page.getByLabel('Building & floor').fill('7');
  await page.getByLabel('Zip Code').fill('12345');
  const addsToOwn = page.getByRole('checkbox', { name: 'Add this location to my addresses' });
  await expect(addsToOwn).toBeChecked();
  // The box is ticked beforehand, so this tap takes it out, and the request has to carry false for
  // it.
  await addsToOwn.click();
  await button(page, 'CHOOSE DELIVERY METHOD').click();
  await page.getByRole('switch').click();
  await page.getByRole('checkbox', { name: 'Zumbal will deliver' }).click();
  await page.getByRole('checkbox', { name: 'I will deliver' }).click();
  // Charging for delivery opens the two fees, one within 25 km and one beyond.
  await page.getByRole('checkbox', { name: 'I will charge delivery fees' }).click();
  await page.getByLabel('Delivery fee within my 25km radius').fill('20');
  await page.getByLabel('Delivery fee beyond my 25km radius').fill('45');
  await button(page, 'FINISH').click();

  // Nobody knows whether the item was published, and it must not be there twice.
  await opened(page, 'ListingOverviewScreen').waitFor();
  await button(page, 'PREVIEW ITEM').click();
  await expect(opened(page, 'ItemPreviewScreen')).toContainText('Dives down to 40 metres.');
  // No digit may stand between the two prices, so the price for an hour is followed directly by
  // the one for a day.
  await expect(opened(page, 'ItemPreviewScreen')).toContainText(/25 SAR\D*120 SAR/);
  await button(page, 'EXIT PREVIEW MODE').click();
  // Whoever doesn't keep their changes has changed nothing.
  await button(page, 'Done Price').click();
  await opened(page, 'AddItemPriceStep').getByLabel('Per Day').fill('999');
  await page.goBack();
  // The price of 999 is thrown away here, and the request further down still carries 120.
  await button(page, "DON'T KEEP").click();
  // The answer to the next save gets lost. The journey still has to reach the dialog that says the
  // item is live.
  await backend.failNext({ path: saving, lost: true });
  const published = page.waitForRequest(`**/${saving}`);
  await button(page, 'PUBLISH NOW!').click();
  // Everything goes where it was typed.
  expect((await published).postDataJSON()).toMatchObject({
    categoryIds: ['cameras', 'lights'],
    tags: [{ name: '#Diving' }, { name: 'Travel' }],
    ...{ itemConditionId: 'condition-like-new', packageDimensions: 'size-small', Quantity: '3' },
    ...{ minRental: '1', maxRental: '30' },
    ...{ rentalPerHour: '25', rentalPerDay: '120', rentalPerWeek: '800', rentalPerMonth: '3000' },
    ...{ retailPrice: '9000', SecurityDepositValue: '500' },
    days: [
      {
        DayNumber: 5,
        Hours: [
          { From: '15:00:00', To: '15:59:00' },
          { From: '17:00:00', To: '21:59:00' },
        ],
      },
    ],
    UploadedImages: [{ isCoverImage: true }, { isCoverImage: false }],
    address: { street: 'Palm Street', building: '7', zipCode: '12345', cityName: 'Riyadh' },
    AddAddressToMemberAddressesFlag: false,
    ...{ DeliveryMethodIds: ['delivery-zumbal', 'delivery-lender'], BorrowerPickupFlag: false },
    DeliveryFeesLessThen25: '20',
    DeliveryFeesMoreThen25: '45',
  });
  await expect(page.getByRole('dialog')).toContainText('Your Item is now live');
  // The app was started more than once, so its openings are left out. The rest must match in
  // number and order. The description is told twice because its step was left forwards twice,
  // before and after the return from the tags.
  await expect
    .poll(async () => (await toldEvents(backend)).filter((name) => name !== 'Application Opened'))
    .toEqual([
      'Category Selected',
      'Product Description Added',
      'Product Description Added',
      'Product Tags Added',
      'Product Details Added',
      'Product Price Added',
      'Hourly Availability Added',
      'Product Photos Added',
      'Product Location Added',
      'Delivery Methods Added',
      'Publish Button Clicked',
    ]);
  await button(page, 'LATER').click();

  // The feed is the renters' side of the listing, so finding it there shows that publishing took
  // effect.
  await openFromFeed(page, 'Underwater camera');
  await expect(opened(page, 'ProductDetailsScreen')).toContainText('Dives down to 40 metres.');
});

test('a draft is finished on another day, in Arabic, although the camera ends the app', async ({ page }) => {
  await openApp(page, { preferences: settled, token: await signIn(page, 'lender') });
  await tab(page, 'Post').click();
  await button(page, 'ADD NEW ITEM').click();
  await page.getByRole('checkbox', { name: 'Camping' }).click();
  await page.getByRole('checkbox', { name: 'Tents' }).click();
  await button(page, 'ADD').click();
  await button(page, 'ADD ITEM DESCRIPTION').click();
  await page.getByLabel('Item Name').fill('Tent with a view');
  await page.getByLabel('Item Description').fill('Has windows to all sides.');
  // A slip of the finger takes away nothing that was typed, nor does a link that is opened meanwhile.
  await page.goBack();
  await button(page, 'ADD ITEM DESCRIPTION').click();
  await expect(page.getByLabel('Item Description')).toHaveValue('Has windows to all sides.');
  // A link is opened in the middle of a step, and the app goes to its home page with the draft
  // unfinished.
  await deviceEvent(page, 'link', 'https://zumbal.example/en/home');
  await expect(opened(page, 'MainShell')).toBeVisible();
  // The phone needs room and ends the app. What was typed isn't lost with it, nor when another listing is begun.
  await restartApp(page);
  await tab(page, 'Post').click();
  await button(page, 'ADD NEW ITEM').click();
  // A new listing is begun and closed at once. The earlier one must then be among the drafts.
  await button(page, 'Close').click();
  await tab(page, 'Post').click();
  await button(page, 'Draft Tent with a view').click();
  const saved = page.waitForResponse(`**/${saving}`);
  await button(page, 'SAVE AND EXIT').click();
  await expect(opened(page, 'MainShell')).toBeVisible();
  // The request is kept for later: its token and its body serve to save another version of the
  // same draft past the app.
  const kept = (await saved).request();
  const { data: id } = (await (await saved).json()) as { data: string };

  // The other day begins without what this browser tab remembers, so the draft has to come from
  // elsewhere.
  await page.evaluate(() => sessionStorage.clear());
  await openApp(page, {
    preferences: { ...settled, lanCode: 'ar' },
    token: await signIn(page, 'lender'),
    // The photo that the ended app finds at its next start.
    device: { photoOfEndedRun: '/pictures/items/tent-1.webp' },
  });
  await tab(page, 'أجّر').click();
  // Finds the button that deletes a draft whose name doesn't begin with Tent, so the draft of this
  // test can't be hit. The first answer is no and must keep it, the second is yes.
  const oldDraft = page.getByRole('button', { name: /^حذف (?!Tent)/ });
  await oldDraft.click();
  await button(page, 'لا').click();
  await oldDraft.click();
  await button(page, 'نعم').click();
  await expect(oldDraft).toHaveCount(0);
  const draft = button(page, 'مسودة Tent with a view');
  await draft.click();
  await opened(page, 'ListingOverviewScreen').waitFor();
  // Closing a draft loads the list again. Waiting for that keeps the next tap from landing on a
  // list that is about to be replaced.
  const listedAgain = page.waitForRequest('**/GetDraftProducts');
  await button(page, 'إغلاق').click();
  await listedAgain;
  await draft.click();
  await opened(page, 'ListingOverviewScreen').getByRole('button', { name: 'الوصف' }).click();
  await page.getByLabel('معلومات مفصلة حول الغرض').fill('له نوافذ وبابان.');
  // The phone ends the app again: what was changed in the draft waits there, in the step that was open.
  await restartApp(page);
  await tab(page, 'أجّر').click();
  await draft.click();
  // Opening the draft leads straight to the step that was open, with the new Arabic text in it.
  await expect(page.getByLabel('معلومات مفصلة حول الغرض')).toHaveValue('له نوافذ وبابان.');
  // On a tablet the lender has described it, too.
  const elsewhere = { ...kept.postDataJSON(), id, description: 'Has windows.' };
  // Saves directly at the backend, with the id of the draft and another description. Now the
  // stored version and the one on this device differ, which leads to the question before the save
  // further down.
  await page.request.post(`/${saving}`, {
    headers: { token: kept.headers()['token'] ?? '' },
    data: elsewhere,
  });
  await button(page, 'تم').click();
  await button(page, 'أكمل').click();
  await button(page, 'أضف تفاصيل الغرض').click();
  const condition = page.getByRole('slider');
  // A trial does the waiting of a hover without moving the mouse: the slider has to be visible and
  // at rest. Its place would be wrong if it were measured while the page slides in.
  await condition.hover({ trial: true });
  const { x, y, width } = (await condition.boundingBox()) ?? { x: 0, y: 0, width: 0 };
  for (const [place, chosen] of [
    [0, 'مقبول'],
    [1, 'غير محدد'],
    [0.7, 'جديد'],
  ] as const) {
    // Each drag goes from the middle to a share of the width. With a left edge at 40 and a width
    // of 300, the share 0.7 ends at 250.
    await drag(page, { x: x + width / 2, y: y + 20 }, { x: x + width * place, y: y + 20 });
    await expect(condition).toHaveAttribute('aria-valuetext', chosen);
  }
  await page.getByRole('button', { name: 'كبير' }).click();
  await button(page, 'حدد سعر لغرضك').click();
  // Typed in Arabic digits, and shown as 80 SAR on the published item at the end.
  await page.getByLabel('في اليوم').fill('٨٠');
  await page.getByRole('switch', { name: /بالساعة/ }).click();
  await page.getByLabel('سعر الإيجار بالساعة').fill('١٠');
  await button(page, 'أضف التوافر بالساعة').click();
  await page.getByRole('radio', { name: 'نهاية الاسبوع' }).click();
  await page.getByRole('textbox', { name: 'الحد الأدنى لمدة التأجير', exact: true }).fill('2');
  await page.getByRole('button', { name: 'ساعات العمل من 9 صباحًا إلى 6 مساءً' }).click();
  // The ready-made hours complete the step. Choosing one's own hours afterwards empties it again,
  // so the next step is blocked until both ends are set.
  await expect(button(page, 'حمل الصورة')).toBeEnabled();
  await button(page, 'أدخل ساعات العمل الخاصة بك').click();
  await expect(button(page, 'حمل الصورة')).toBeDisabled();
  // The last argument is the Arabic word for the button that confirms, since the helper assumes
  // English.
  await chooseHour(page, 'من', '4:00 PM', 'تأكيد');
  await chooseHour(page, 'إلى', '9:59 PM', 'تأكيد');
  await button(page, 'حمل الصورة').click();

  const camera = page.waitForEvent('filechooser');
  await button(page, 'التقط صورة').click();
  await camera;
  // The camera is opened but gets no answer, and the reload plays the end of the app meanwhile.
  // The photo given to openApp above has to turn up in this step.
  await page.reload();
  await expect(opened(page, 'AddItemPhotosStep').getByRole('figure')).toHaveCount(1);
  // A thumb moves the tips, though its way is a curve.
  await button(page, 'عدّل').click();
  await button(page, 'نصائح').click();
  const tips = page.getByRole('dialog').getByRole('list');
  const place = await tips.boundingBox();
  const start = { x: 100, y: (place?.y ?? 0) + 60 };
  // The finger goes 200 pixels to the side and 40 down. The sideways part is larger, so the list
  // must follow it.
  await drag(page, start, { x: start.x + 200, y: start.y + 40 });
  // In a page that runs from right to left scrollLeft goes below zero, so the distance counts
  // without its sign.
  await expect.poll(() => tips.evaluate(({ scrollLeft }) => Math.abs(scrollLeft))).toBeGreaterThan(50);
  await page.goBack();
  await page.goBack();
  // Saving finds that the draft was changed elsewhere. Instead of replacing one text by the other,
  // the app asks which version counts.
  await button(page, 'حفظ وخروج').click();
  await expect(page.getByRole('dialog')).toContainText('وصف الغرض');
  // Long ones are seen whole, too: each version has its own place.
  await expect(page.getByRole('definition')).toHaveText(['Has windows.', 'له نوافذ وبابان.']);
  // Keeps the version of this device, whose Arabic text is on the published item at the end.
  await button(page, 'هذا الجهاز').click();
  await tab(page, 'أجّر').click();
  await draft.click();
  await button(page, 'أكمل').click();
  await expect(page.getByRole('region', { name: 'خريطة' })).toBeVisible();
  await button(page, 'قم بتأكيد العنوان').click();
  // The address that was found for the pin is kept, too, though nothing of it was typed.
  const placed = page.waitForRequest(`**/${saving}`);
  await opened(page, 'AddItemAddressForm').getByRole('button', { name: 'حفظ وخروج' }).click();
  // The city comes from the pin on the map, and in Arabic because that is the language of the app.
  expect((await placed).postDataJSON()).toMatchObject({ address: { cityName: 'الرياض' } });
  await tab(page, 'أجّر').click();
  await draft.click();
  await button(page, 'أكمل').click();
  // A place that the lender has stored is taken this time, so no address has to be typed.
  await page.getByRole('button', { name: 'العنوان الأساسي' }).click();
  await opened(page, 'ListingOverviewScreen').getByRole('button', { name: 'حفظ وخروج' }).click();
  await tab(page, 'أجّر').click();
  await draft.click();
  await button(page, 'أكمل').click();
  await page.getByRole('checkbox', { name: 'أنا سأقوم بالتوصيل' }).click();
  await page.getByRole('checkbox', { name: 'سأقدم توصيل مجاني' }).click();
  await button(page, 'تم').click();
  const published = page.waitForRequest(`**/${saving}`);
  await button(page, 'أضف غرضي!').click();
  const hours = { scheduleType: 'Weekends', from: '16:0', to: '21:59', minRentalPeriod: '2' };
  const delivery = { DeliveryMethodIds: ['delivery-lender'], FreeDeliveryFlag: true };
  // The weekend choice goes out as a schedule type with one pair of times, and the switch for free
  // delivery as a flag.
  expect((await published).postDataJSON()).toMatchObject({ ...hours, ...delivery });
  await button(page, 'لاحقا').click();
  await openFromFeed(page, 'Tent with a view');
  await expect(opened(page, 'ProductDetailsScreen')).toContainText('80 SAR');
  await expect(opened(page, 'ProductDetailsScreen')).toContainText('له نوافذ وبابان.');
});

test('a draft that is open in two tabs loses nothing of what is written in one when the other goes on', async ({
  page,
}) => {
  const token = await signIn(page, 'lender');
  await openApp(page, { preferences: settled, token });
  await expect(tab(page, 'Post')).toBeVisible();
  const opening = page.waitForEvent('popup');
  // Opens the second tab from within the first, so it gets a copy of that tab's session. The void
  // keeps evaluate from handing the window back as a result.
  await page.evaluate(() => void window.open('/'));
  const otherTab = await opening;
  const openDraft = async (of: Page): Promise<void> => {
    await tab(of, 'Post').click();
    await button(of, 'Draft Interview mic').click();
  };
  const openStep = (of: Page, name: string): Promise<void> =>
    opened(of, 'ListingOverviewScreen').getByRole('button', { name }).click();
  const description = otherTab.getByLabel('Item Description');

  // Both tabs open the draft before either of them changes it, so each begins with the same
  // version.
  await openDraft(page);
  await openDraft(otherTab);
  await openStep(otherTab, 'Description');
  await description.fill('Hears no street.');
  await button(otherTab, 'FINISH').click();
  // The first tab changes the price while the other has changed the description. As different
  // fields are touched, both changes can be kept.
  await openStep(page, 'Price');
  await page.getByLabel('Per Day').fill('50');
  await button(page, 'FINISH').click();
  await button(page, 'SAVE AND EXIT').click();
  await expect(tab(page, 'Post')).toBeVisible();
  await button(otherTab, 'SAVE AND EXIT').click();
  await openDraft(otherTab);
  await openStep(otherTab, 'Price');
  // The other tab saved last and began with a version without this price. It must not have
  // overwritten the 50.
  await expect(otherTab.getByLabel('Per Day')).toHaveValue('50');
  await button(otherTab, 'FINISH').click();

  // Another listing takes its place in the first tab.
  await openDraft(page);
  // The first tab turns to a new listing while the other still has the draft open.
  await button(page, 'Close').click();
  await button(page, 'ADD NEW ITEM').click();
  await expect(opened(page, 'AddItemCategoryStep')).toBeVisible();
  await openStep(otherTab, 'Description');
  await expect(description).toHaveValue('Hears no street.');
  await description.fill('Hears every word.');
  await restartApp(otherTab);
  await tab(otherTab, 'Post').click();
  // After all this the listing is among the drafts once, not once for each tab.
  await expect(otherTab.getByRole('button', { name: /^Draft / })).toHaveCount(1);
  await button(otherTab, 'Draft Interview mic').click();
  // What was typed right before the end of the app is back when the draft is opened.
  await expect(description).toHaveValue('Hears every word.');
});

test('two tabs of a browser have a listing each, also after a reload', async ({ page }) => {
  const token = await signIn(page, 'lender');
  await openApp(page, { preferences: settled, token });
  await expect(tab(page, 'Post')).toBeVisible();

  // Looks inside the description step of the given tab, so it finds nothing while another step or
  // the list is open.
  const name = (of: Page) => opened(of, 'AddItemDescriptionStep').getByLabel('Item Name');
  async function begin(of: Page, category: string, subcategory: string, called: string): Promise<void> {
    await tab(of, 'Post').click();
    await button(of, 'ADD NEW ITEM').click();
    await of.getByRole('checkbox', { name: category }).click();
    await of.getByRole('checkbox', { name: subcategory, exact: true }).click();
    await button(of, 'ADD').click();
    await button(of, 'ADD ITEM DESCRIPTION').click();
    await name(of).fill(called);
  }
  // The first listing is begun before the second tab exists, so the copy that the new tab gets
  // already contains it.
  await begin(page, 'Camping', 'Tents', 'Tent with a view');
  // The browser gives it a copy of what the first one knows.
  const opening = page.waitForEvent('popup');
  await page.evaluate(() => void window.open('/'));
  const otherTab = await opening;
  await begin(otherTab, 'Photography', 'Cameras', 'Underwater camera');

  // Each goes on with its own, and finds the other one among the drafts.
  for (const [of, called, other] of [
    [page, 'Tent with a view', 'Underwater camera'],
    [otherTab, 'Underwater camera', 'Tent with a view'],
  ] as const) {
    // After a restart a tab must still know which listing is its own, although both are stored in
    // the same browser.
    await restartApp(of);
    await tab(of, 'Post').click();
    await expect(button(of, `Draft ${other}`)).toBeVisible();
    await button(of, `Draft ${called}`).click();
    // The draft opens in the step where it was left, so the field with the name is there without
    // another tap.
    await expect(name(of)).toHaveValue(called);
  }
  // What is sent or given up in one tab is still to be finished in the other.
  const description = (of: Page) => opened(of, 'AddItemDescriptionStep').getByLabel('Item Description');
  await description(otherTab).fill('Dives down to 30 metres.');
  await description(page).fill('Has windows to all sides.');
  // Saving in the first tab must not take away what the second one has typed but not sent.
  await button(page, 'SAVE AND EXIT').click();
  // It is still that tab's own, although it isn't on its screen any longer.
  await restartApp(otherTab);
  await expect(tab(otherTab, 'Post')).toBeVisible();
  // The first tab begins a third listing and deletes it from the list. The second tab's own one
  // has to survive that as well.
  await begin(page, 'Camping', 'Tents', 'Tent without windows');
  await restartApp(page);
  await tab(page, 'Post').click();
  await button(page, 'Delete Tent without windows').click();
  await button(page, 'YES').click();
  await expect(button(page, 'Draft Tent without windows')).toHaveCount(0);
  await tab(otherTab, 'Post').click();
  await button(otherTab, 'Draft Underwater camera').click();
  await expect(name(otherTab)).toHaveValue('Underwater camera');
  // The second tab finds its last words again, after two changes of listing in the first one.
  await expect(description(otherTab)).toHaveValue('Dives down to 30 metres.');

  // One that is open in both tabs is still one item.
  await button(page, 'Draft Underwater camera').click();
  for (const [of, metres] of [
    [page, 40],
    [otherTab, 50],
  ] as const) {
    // The tabs write to the same draft in turn, 40 metres in one and 50 in the other.
    await description(of).fill(`Dives down to ${metres} metres.`);
    await button(of, 'SAVE AND EXIT').click();
    await tab(of, 'Post').click();
    // Checked after each save: the second must change the item that is there and not add another
    // of the same name.
    await expect(button(of, 'Draft Underwater camera')).toHaveCount(1);
  }
});
