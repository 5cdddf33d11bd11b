/*
 * Sends rental requests the whole way from an item to the confirmation, with the changes of mind,
 * lost answers and restarts that can come between. Sign-ins, addresses and counts of rentals go
 * straight to the back end through page.request, past the pages under test. Failures are armed
 * with backend.failNext or page.route before the tap that runs into them. The first journey has to
 * stay first, as it uploads the proof of identity through the pages. Prices follow from quantity,
 * days, delivery and codes, so a changed step shifts later totals.
 */
import type { Page, Route } from '@playwright/test';

import { addDays } from '../src/core/day_arithmetic.ts';
import { formatDisplayDate } from '../src/core/formatting.ts';
import { marketTime } from '../src/core/market_time.ts';
import { writePlainDate } from '../src/core/plain_date.ts';
import { compose } from './support/composed_word.ts';
import { expect, test } from './support/journey.ts';
import { deviceEvent, openApp, opened, press, settled, signIn } from './support/open_app.ts';
import { toldEvents, toldWith } from './support/told_events.ts';
import { restartApp, unsentTexts } from './support/unsent_texts.ts';

/**
 * The item is opened by a link that starts the app on a device, not by a path. The link comes up
 * again after a restart, which the first journey has to deal with.
 */
async function openItem(page: Page, token: string, productId: string, lanCode: 'en' | 'ar'): Promise<void> {
  await openApp(page, {
    device: { launchLink: `https://zumbal.example/productdetails?productid=${productId}` },
    preferences: { ...settled, lanCode },
    token,
  });
}

/**
 * Just the fields that the journeys need; the reply is cast to them, not checked.
 */
interface Rental {
  id: string;
  productId: string;
}

/** What "My Rentals" lists of an item. */
async function rentalsOf(page: Page, token: string, productId: string): Promise<Rental[]> {
  const reply = await page.request.post('/api/Order/GetRentals', {
    headers: { token, lang: 'en' },
    data: { rentingFlag: true },
  });
  const { data } = (await reply.json()) as { data: { rentals: Rental[] } };
  // An item that was asked for twice stays in the list twice. That is what lets the callers count
  // whether a repeated request was booked again.
  return data.rentals.filter((rental) => rental.productId === productId);
}

/** As much of a photo as the back end looks at. */
const jpeg = Buffer.from([0xff, 0xd8, 0xff, 0xe0]).toString('base64');

// Comes first: here the renter proves who they are.
test('a drill is asked for: three hours, brought after all, paid in cash, and sent once (ar)', async ({
  page,
  backend,
}) => {
  const drill = 'cordless-drill-with-60-bits';
  const token = await signIn(page);
  const office = {
    cityId: 'riyadh',
    cityName: 'Riyadh',
    street: 'Palm Street',
    building: '81',
    zipCode: '12345',
    latitude: '24.76',
    longitude: '46.6',
  };
  // Stored before the app opens. It is the secondary address that the drill is brought to later
  // on.
  await page.request.post('/api/Account/AddAddress', { headers: { token }, data: office });
  await openItem(page, token, drill, 'ar');
  // A renter knows from the start that it lies in another city.
  await expect(opened(page, 'ProductDetailsScreen')).toContainText('الدمام');
  await page.getByRole('button', { name: 'رزنامة التوفر' }).click();
  await page.getByRole('button', { name: 'اختر فترة الايجار' }).click();
  await page.getByRole('button', { name: 'أود الاستئجار لأيام' }).click();
  // The sheet for days is opened and left again, to see that the renter can still choose hours
  // instead.
  await opened(page, 'RentalDatesSheet').waitFor();
  await page.goBack();
  await page.getByRole('button', { name: 'أود الاستئجار لساعات' }).click();

  const chooser = opened(page, 'RentalPeriodChooser');
  // The last free day of next month lies ahead whatever today is, so none of its hours can have
  // passed already.
  await chooser.getByRole('button', { name: 'الشهر التالي' }).click();
  await chooser.locator('td button:not([aria-disabled="true"])').last().click();
  const proceed = chooser.getByRole('button', { name: 'اختر طرق التوصيل' });
  await chooser.getByRole('button', { name: '10:00 - 11:00' }).click();
  // One hour alone can't be asked for.
  await expect(proceed).toBeDisabled();
  // Leaves a gap from 11 to 12, so this tap is refused and the first hour stays chosen. With the
  // gap filled, the same tap works: 10:00 to 13:00 for 30 SAR.
  await chooser.getByRole('button', { name: '12:00 - 13:00' }).click();
  await expect(page.getByRole('dialog')).toContainText('ساعات متتالية');
  await page.getByRole('dialog').getByRole('button', { name: 'إغلاق' }).click();
  await chooser.getByRole('button', { name: '11:00 - 12:00' }).click();
  await chooser.getByRole('button', { name: '12:00 - 13:00' }).click();
  await expect(chooser).toContainText('المجموع 30 SAR');
  await proceed.click();
  await page.getByRole('button', { name: 'استلام وإعادة الغرض شخصيا' }).click();
  const gallery = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'حمّل الصور' }).click();
  await (await gallery).setFiles('local_backend/pictures/items/drill-1.webp');
  // A phone may end the app while its camera is open.
  await expect.poll(() => unsentTexts(page)).toContain(drill);
  await opened(page, 'IdProofStep').getByRole('button', { name: 'التقدم الى ملخص الطلب' }).click();

  const summary = opened(page, 'OrderSummaryScreen');
  await expect(summary).toContainText('6/7');
  // The renter fetches the drill, so the summary names the city where it lies.
  await expect(summary).toContainText('الدمام');
  await expect(summary).toContainText('10:00 - 13:00');
  // The phone ends the app before the request is sent. The link that started it comes first.
  await restartApp(page);
  // Leaves the item that the link has opened again. Only then comes the question whether to go on
  // with the request.
  await page.getByRole('button', { name: 'رجوع' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'نعم' }).click();
  await expect(summary).toContainText('10:00 - 13:00');
  await summary.getByRole('button', { name: 'معلومات مفصلة عن الرسوم' }).click();
  await expect(page.getByRole('dialog')).toContainText('30 SAR');
  await page.getByRole('dialog').getByRole('button', { name: 'إغلاق' }).click();
  await summary.getByRole('button', { name: 'عدّل: طرق التوصيل' }).click();
  await page.getByRole('button', { name: 'توصيل زمبال' }).click();
  await page.getByRole('button', { name: 'العنوان الثانوي' }).click();
  // A request that has reached the summary is changed only after a yes.
  await page.getByRole('dialog').getByRole('button', { name: 'نعم' }).click();
  await expect(summary).toContainText('Palm Street');
  await summary.getByRole('button', { name: 'اختر طريقة الدفع' }).click();
  const cash = page.getByRole('button', { name: 'الدفع عند الاستلام' });
  await cash.click();
  // Whoever looks at the summary once more finds their choice again.
  await page.goBack();
  await summary.getByRole('button', { name: 'اختر طريقة الدفع' }).click();
  await expect(cash).toHaveAttribute('aria-pressed', 'true');
  // The three hours for 30 SAR and 45 SAR more for the delivery.
  await expect(opened(page, 'PaymentScreen')).toContainText('المجموع 75 SAR');

  // Nobody knows whether it has arrived: not even the order itself can be looked at.
  await page.route(
    '**/SaveOrderPayment',
    async (route) => {
      // Armed at the very moment when the payment leaves, so that no earlier look at the order
      // uses it up. The route applies once and lets the retry pass untouched.
      await backend.failNext({ path: 'api/Order/GetOrderDetails', status: 503 });
      await route.continue();
    },
    { times: 1 },
  );
  // The back end books the order, but its answer doesn't arrive. Together with the failing look at
  // the order, the app can't tell what has happened and has to say so.
  await backend.failNext({ path: 'api/Order/SaveOrderPayment', lost: true });
  const sent = page.waitForRequest('**/SaveOrderPayment');
  await page.getByRole('button', { name: 'اطلب الغرض' }).click();
  expect((await sent).postDataJSON()).toMatchObject({ paymentId: 'payment-cash' });
  await expect(page.getByRole('dialog')).toContainText('لم يصل الرد بعد');
  await page.getByRole('dialog').getByRole('button', { name: 'اعادة المحاولة' }).click();
  await expect(page.getByRole('dialog')).toContainText('تم ارسال طلبك');
  // The retry must not have booked a second time: one rental, although the request was sent twice.
  await expect.poll(() => rentalsOf(page, token, drill)).toHaveLength(1);

  // Other hours are asked for only after a yes.
  const [rental] = await rentalsOf(page, token, drill);
  await page.getByRole('button', { name: 'العودة الى الصفحة الرئيسية' }).click();
  // Here the link reaches an app that is already running, and it leads to the order that was just
  // made.
  await deviceEvent(page, 'link', `https://zumbal.example/ar/orderdetails?orderId=${rental?.id}`);
  const order = opened(page, 'RequestDetailsScreen');
  await order.getByRole('button', { name: 'عدّل: الكمية' }).click();
  await opened(page, 'RentalRequestScreen').waitFor();
  // Looks at the quantity and goes back without a change. The order has to be there again for the
  // next edit.
  await page.goBack();
  await order.getByRole('button', { name: 'عدّل: ساعات الإيجار' }).click();
  await page.getByRole('button', { name: 'أود الاستئجار لساعات' }).click();
  await chooser.getByRole('button', { name: '12:00 - 13:00' }).click();
  await chooser.getByRole('button', { name: 'تعديل الطلب' }).click();
  // With a no, nothing may change. The hours are checked once the chooser is closed: still 10:00
  // to 13:00.
  await page.getByRole('dialog').getByRole('button', { name: 'لا' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // The cross gives up the change, however many steps it has.
  await chooser.getByRole('button', { name: 'إغلاق' }).click();
  await expect(order).toContainText('10:00 - 13:00');

  // Only Zumbal's drivers take cash: whoever fetches the item after all pays with a card.
  await order.getByRole('button', { name: 'عدّل: طرق التوصيل' }).click();
  await page.getByRole('button', { name: 'استلام وإعادة الغرض شخصيا' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'نعم' }).click();
  // Without the delivery, the total falls from 75 back to 30 SAR.
  await expect(opened(page, 'PaymentScreen')).toContainText('المجموع 30 SAR');
  const changed = page.waitForRequest('**/EditOrderDetails');
  await page.getByRole('button', { name: 'اطلب الغرض' }).click();
  // An order that has been sent is changed through EditOrderDetails, not paid for anew. The cash
  // payment has given way to a card that the renter didn't pick here.
  expect((await changed).postDataJSON()).toMatchObject({ paymentId: 'payment-online', cardId: 'card-6035' });
  await expect(order).toContainText('استلام وإعادة الغرض شخصيا');
});

test('a tent is asked for: five days, brought to the door, changed once more, and cheaper with a code', async ({
  page,
  backend,
}) => {
  // It has the longest way of all to go, which matters on a busy machine.
  const tent = 'family-tent-for-6';
  const token = await signIn(page);
  // With this proof on record, the way to the summary has no step for it.
  await page.request.post('/api/Account/UploadIdProof', {
    headers: { token, lang: 'en' },
    data: { uploadedImages: [{ base64: jpeg, filename: 'card.jpg' }] },
  });
  await page.request.post('/api/Account/AddAddress', {
    headers: { token },
    data: {
      ...{ countryName: 'Saudi Arabia', cityName: 'Riyadh', region: 'Hittin', street: 'Sari St' },
      ...{ building: '7', zipCode: '12345', latitude: '24.7667', longitude: '46.5978' },
    },
  });
  // Counted beforehand, because the member may have rentals of this tent already. At the end there
  // has to be exactly one more.
  const before = await rentalsOf(page, token, tent);
  await openItem(page, token, tent, 'en');

  await page.getByRole('button', { name: 'CHECK AVAILABILITY' }).click();
  // Makes it two tents. The taken day and the prices below depend on that.
  await page.getByRole('button', { name: 'More' }).click();
  await page.getByRole('button', { name: 'CHOOSE RENTAL DATES' }).click();

  const dates = opened(page, 'RentalDatesSheet');
  const goOn = dates.getByRole('button', { name: 'CHOOSE DELIVERY METHOD' });
  await goOn.click();
  await expect(page.getByRole('dialog')).toContainText('Minimum rent period');
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  // Others have three of the four by then.
  const taken = formatDisplayDate(addDays(marketTime().today, 20));
  await expect(dates.getByRole('button', { name: taken, exact: true })).toBeDisabled();
  // Positions count the days that can be chosen, from 0, and are looked up anew at each use.
  const freeDays = dates.locator('td button:not([aria-disabled="true"])');
  await freeDays.nth(10).click();
  // The days from the first tap to this one include taken ones, so the choice is refused and has
  // to begin again.
  await freeDays.nth(30).click();
  await expect(page.getByRole('dialog')).toContainText('You can only book consecutive days');
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  await freeDays.nth(30).click();
  // From position 30 to 34, both included, makes five days. Two tents for five days at 85 SAR come
  // to 850.
  await freeDays.nth(34).click();
  await expect(dates).toContainText('5 selected days');
  await expect(dates).toContainText('Total 850 SAR');
  await goOn.click();
  // Offered for 45 SAR but not taken: the lender brings it, and the total stays at 850.
  await expect(page.getByRole('button', { name: 'Delivery by Zumbal' })).toContainText('45 SAR');
  await page.getByRole('button', { name: 'Delivery by the lender' }).click();
  await page.getByRole('button', { name: 'Secondary Address' }).click();
  await page.getByRole('switch').click();
  // The same times are listed more than once, hence first and last. Two choices are needed before
  // the button works.
  await page.getByRole('button', { name: '12 PM - 3 PM' }).first().click();
  await expect(opened(page, 'PickupTimeScreen').getByRole('button').last()).toBeDisabled();
  await page.getByRole('button', { name: 'After 6 PM' }).last().click();
  await opened(page, 'PickupTimeScreen').getByRole('button').last().click();

  const summary = opened(page, 'OrderSummaryScreen');
  await expect(summary).toContainText('5 Days');
  // Polled, as the event may reach the back end later than the page changes.
  await expect
    .poll(() => toldWith(backend, 'Order Summary Reached'))
    .toMatchObject({ quantity: 2, purchase_amount: 850, delivery_method: 'Lender delivery' });
  // Label and amount are neighbors without a space between them, so the text reads as one.
  await expect(summary).toContainText('Rental Fees850 SAR');
  await expect(summary).toContainText('12:00 PM - 3:00 PM');
  await expect(summary).toContainText('6:00 PM - 11:00 PM');
  await expect(summary).toContainText('Sari St');

  // Goes from two tents to one by way of two pages, the quantity and then the dates. It needs the
  // summary on top, and is called again once the line is good.
  async function takeOneOnly(): Promise<void> {
    await summary.getByRole('button', { name: 'Edit: Quantity' }).click();
    await page.getByRole('button', { name: 'Less' }).click();
    await page.getByRole('button', { name: 'UPDATE REQUEST' }).click();
    await dates.getByRole('button', { name: 'UPDATE REQUEST' }).click();
  }

  // The back end makes this change, but on such a line the renter sees it fail and leaves it: what they see is what they pay.
  await backend.failNext({ path: 'api/Order/RequestOrder', lost: true, times: 2 });
  await backend.failNext({ path: 'api/Order/GetOrderDetails', status: 503 });
  await takeOneOnly();
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  // The cross of a change leads back to the summary, not out of the request.
  await dates.getByRole('button', { name: 'Close' }).click();
  // Needs the summary to be open. What comes of the code is left to the caller, since it may be
  // accepted, refused or not answered.
  const redeem = async (code: string): Promise<void> => {
    await summary.getByRole('textbox').fill(code);
    await summary.getByRole('button', { name: 'REDEEM' }).click();
  };
  await redeem('SUMMER15');
  await expect(page.getByRole('dialog')).toContainText('This code has expired.');
  await page.getByRole('dialog').getByRole('button').click();
  // It stands there, and keeps nobody from paying the whole price.
  await expect(summary.getByRole('status')).toHaveText('This code has expired.');
  await summary.getByRole('button', { name: 'CHOOSE PAYMENT METHOD' }).click();
  await expect(opened(page, 'PaymentScreen')).toContainText('Total 850 SAR');
  await page.goBack();
  // On a bad line nobody knows whether a code counts: the summary finds out.
  await backend.failNext({ path: 'api/Order/SubmitPromoCode', status: 503 });
  await redeem('WELCOME10');
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  await expect(summary).toContainText('WELCOME10 saves you 85 SAR.');
  // A code that was only typed counts, too, whatever the keyboard's digits.
  await compose(summary.getByRole('textbox'), 'DESERT٥٠');
  await summary.getByRole('button', { name: 'CHOOSE PAYMENT METHOD' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  // 850 less 50. The new code replaces WELCOME10; both together would have made it 715.
  await expect(opened(page, 'PaymentScreen')).toContainText('Total 800 SAR');
  await expect(opened(page, 'PaymentScreen')).toContainText('7/7');
  await page.goBack();
  await expect(summary).toContainText('Total800 SAR');

  // One that is saved leads back here, and the code still counts.
  await takeOneOnly();
  // One tent for five days costs 425 SAR, and the code takes off 50.
  await expect(summary).toContainText('Total375 SAR');
  await expect(summary).toContainText('DESERT50 saves you 50 SAR.');
  await summary.getByRole('button', { name: 'Edit: Pickup Time' }).click();
  const times = opened(page, 'PickupTimeScreen');
  await times.getByRole('button', { name: '9 AM - 12 PM' }).first().click();
  await times.getByRole('button', { name: 'UPDATE REQUEST' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'YES' }).click();
  await expect(summary).toContainText('9:00 AM - 12:00 PM');
  // The steps below know of it, and what was typed is still there afterwards.
  await summary.getByRole('textbox').fill('desert50');
  await page.goBack();
  // Pressed in one place: the step behind the summary shows the new time and not the one that was
  // first chosen.
  await expect(times.getByRole('button', { name: '9 AM - 12 PM', pressed: true })).toHaveCount(1);
  await times.getByRole('button').last().click();
  await expect(summary.getByRole('textbox')).toHaveValue('desert50');
  await summary.getByRole('button', { name: 'CHOOSE PAYMENT METHOD' }).click();
  await expect(opened(page, 'PaymentScreen')).toContainText('Total 375 SAR');
  await page.goBack();

  await summary.getByRole('button', { name: 'Edit: Rental Days' }).click();
  // A change is no step of the way.
  await expect(dates).not.toContainText('/7');
  await dates.getByRole('button', { name: 'Close' }).click();

  // It is brought to somebody who isn't among the renter's own addresses, and needn't be.
  await summary.getByRole('button', { name: 'Edit: My Address' }).click();
  await opened(page, 'LocationChooserSheet').getByRole('button', { name: 'CONFIRM LOCATION' }).click();
  const address = opened(page, 'AddressStep');
  await address.getByLabel('Building & floor').fill('7, 2nd floor');
  // Leaves the address without saving. The floor that was added has to be there when the location
  // is confirmed again.
  await page.goBack();
  await opened(page, 'LocationChooserSheet').getByRole('button', { name: 'CONFIRM LOCATION' }).click();
  await expect(address.getByLabel('Building & floor')).toHaveValue('7, 2nd floor');
  await address.getByRole('checkbox', { name: 'Add this location to my addresses' }).click();
  await address.getByRole('button', { name: 'UPDATE REQUEST' }).click();
  const saved = page.waitForRequest('**/RequestOrder');
  await page.getByRole('dialog').getByRole('button', { name: 'YES' }).click();
  // Kept for later: its contents are sent once more below with another quantity, as a second phone
  // would.
  const draft = await saved;
  // Street and position are those of the address stored at the start, while the tap on the
  // checkbox keeps it out of the renter's own list.
  expect(draft.postDataJSON()).toMatchObject({
    addToMyAddress: false,
    deliveryAddress: { street: 'Sari St', latitude: '24.7667', longitude: '46.5978' },
  });
  await expect(summary).toContainText('7, 2nd floor');
  await expect(summary).toContainText('Total375 SAR');
  await summary.getByRole('button', { name: 'CHOOSE PAYMENT METHOD' }).click();
  // What was changed on another phone isn't reserved unseen.
  const otherwise = { ...draft.postDataJSON(), quantity: 3 };
  // Sent past the page, which therefore doesn't know of the three tents until RESERVE is tapped.
  await page.request.post('/api/Order/RequestOrder', { headers: { token }, data: otherwise });
  await page.getByRole('button', { name: 'RESERVE' }).click();
  await expect(page.getByRole('dialog')).toContainText('This request has changed in the meantime.');
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  // Still the price of one tent, which is what this renter has seen and agreed to.
  await expect(summary).toContainText('Total375 SAR');
  await summary.getByRole('button', { name: 'CHOOSE PAYMENT METHOD' }).click();
  // What the lender has withdrawn meanwhile is looked at again before anything is sent.
  await backend.failNext({ path: 'api/Order/SaveOrderPayment', refusal: 'It costs more now.', status: 409 });
  await page.getByRole('button', { name: 'RESERVE' }).click();
  await expect(page.getByRole('dialog')).toContainText('It costs more now.');
  // What can't be had like this any more can be asked for otherwise.
  await backend.failNext({ path: 'api/Order/RequestOrder', refusal: 'Somebody was faster.', status: 409 });
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  await expect(summary.getByRole('alert')).toContainText('Somebody was faster.');
  // Nothing is changed on the way. Asking again with the same choices has to clear the refusal.
  await summary.getByRole('button', { name: 'UPDATE REQUEST' }).click();
  await dates.getByRole('button', { name: 'UPDATE REQUEST' }).click();
  await expect(summary).toContainText('Total375 SAR');
  await summary.getByRole('button', { name: 'CHOOSE PAYMENT METHOD' }).click();
  await backend.failNext({ path: 'api/Order/SaveOrderPayment', refusal: 'Your card was declined.' });
  await page.getByRole('button', { name: 'RESERVE' }).click();
  await expect(page.getByRole('dialog')).toContainText('Your card was declined.');
  await page.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  const charged = page.waitForResponse('**/AddPaymentCard');
  await page.getByRole('button', { name: 'Google Pay' }).click();
  await expect(page.getByRole('dialog')).toContainText('Zumbal375 SAR');
  // Without exact, the name would also match the "Google Pay" button.
  await page.getByRole('button', { name: 'Pay', exact: true }).click();
  // The new card's id comes from this answer. The payment has to be made with it, not with the
  // card that was set before.
  const { data: cardId } = (await (await charged).json()) as { data: string };
  const reserving = page.waitForRequest('**/SaveOrderPayment');
  const sent: string[] = [];
  // Collects the paths of the requests from here on. A double tap must lead to a single payment,
  // which is counted after the confirmation.
  page.on('request', (request) => sent.push(new URL(request.url()).pathname));
  await page.getByRole('button', { name: 'RESERVE' }).dblclick();
  await expect(page.getByRole('dialog')).toContainText('Your request has been sent');
  expect(sent.filter((path) => path === '/api/Order/SaveOrderPayment')).toHaveLength(1);
  expect((await reserving).postDataJSON()).toMatchObject({ paymentId: 'payment-online', cardId });
  // The first event is left out, and the rest has to match in number and order. RESERVE was tapped
  // several times above, yet its event may be told once.
  await expect
    .poll(async () => (await toldEvents(backend)).slice(1))
    .toEqual([
      'Product Viewed',
      'Availability Button Clicked',
      'Order Summary Reached',
      'Order Summary Reached',
      'Reserve Button Clicked',
    ]);
  // The amount told is the one after the code, as on the payment page.
  expect(await toldWith(backend, 'Reserve Button Clicked')).toMatchObject({
    product_id: tent,
    purchase_amount: 375,
    coupon_code_applied_value: 'DESERT50',
  });
  await page.getByRole('button', { name: 'GO TO HOME PAGE' }).click();
  await expect(opened(page, 'MainShell')).toBeVisible();
  expect(await rentalsOf(page, token, tent)).toHaveLength(before.length + 1);
  // Nobody is asked whether to go on with what is done.
  await expect.poll(() => unsentTexts(page)).not.toContain(tent);
});

test('what is taken by now is asked for again at another time, with the card that was chosen', async ({
  page,
  backend,
}) => {
  await openApp(page, { preferences: settled, token: await signIn(page) });
  const payment = opened(page, 'PaymentScreen');
  const question = page.getByRole('dialog');
  // Builds a handler that lets the real request through and lays the changes over the order in its
  // reply. The back end keeps the order as it was; just the page sees it differently.
  const orderWith =
    (changes: object) =>
    async (route: Route): Promise<void> => {
      const reply = (await (await route.fetch()).json()) as { data: object };
      await route.fulfill({ json: { ...reply, data: { ...reply.data, ...changes } } });
    };
  // It is paid as before, though another card is the primary one.
  await page.route('**/GetOrderDetails', orderWith({ cardId: 'card-8210', quantity: 2 }), { times: 2 });
  await page.getByRole('button', { name: 'Notifications' }).click();
  await page.getByRole('button', { name: 'ASK AGAIN' }).first().click();
  await expect(payment).toContainText('2 selected days');
  await expect(payment).toContainText('Camcorder');
  await expect(payment).toContainText('Rental Days');
  await expect(payment).toContainText('Quantity2');
  await expect(payment).toContainText('8210');
  await expect(payment).toContainText('300 SARWill be reserved on your card');
  // The cross leads back to where it was asked for.
  await payment.getByRole('button', { name: 'Close' }).click();
  // So is what was to be paid in cash.
  const inCash = { isCashOnDelivery: true, deliveryMethod: 'delivery-zumbal', securityDepositAmount: 0 };
  await page.route('**/GetOrderDetails', orderWith(inCash), { times: 2 });
  await page.getByRole('button', { name: 'ASK AGAIN' }).first().click();
  await expect(payment).toContainText('2 selected days');
  await expect(payment.getByRole('button', { name: 'Cash On Delivery', pressed: true })).toBeVisible();
  // The renter has sent it on another phone, for more days.
  const toDate = writePlainDate(addDays(marketTime().today, 30));
  const sentElsewhere = orderWith({ orderStatus: 'status-pendingapproval', toDate });
  // Added after the request is on the page, so it meets the look at the order that RESERVE takes.
  // The renter is then led to what was already sent.
  await page.route('**/GetOrderDetails', sentElsewhere, { times: 1 });
  await payment.getByRole('button', { name: 'RESERVE' }).click();
  await question.getByRole('button', { name: 'VIEW REQUEST' }).click();
  await opened(page, 'OrderDetailsScreen').getByRole('button', { name: 'Back' }).click();

  await page.getByRole('button', { name: 'Notifications' }).click();
  await page.getByRole('button', { name: 'ASK AGAIN' }).first().click();
  await payment.getByRole('button', { name: /Bank Card/ }).click();
  await page.getByRole('dialog').getByRole('button', { name: /8210/ }).click();
  // The status 409 stands for an order that can't be had as shown, and each call is good for one
  // attempt.
  const refuseNext = (refusal: string) =>
    backend.failNext({ path: 'api/Order/SaveOrderPayment', refusal, status: 409 });
  // Who is told that it costs more sees how much.
  await page.route('**/GetOrderDetails', orderWith({ total: 333, totalWithoutCoupon: 333 }));
  // The route added last is asked first. The next look at the order therefore gets the real price,
  // and the ones after it find 333 SAR.
  await page.route('**/GetOrderDetails', (route) => route.continue(), { times: 1 });
  await refuseNext('It costs more now.');
  await payment.getByRole('button', { name: 'RESERVE' }).click();
  await expect(question).toContainText('It costs more now.');
  await question.getByRole('button', { name: 'CLOSE' }).click();
  await expect(payment).toContainText('Total 333 SAR');
  await refuseNext('Somebody was faster.');
  await payment.getByRole('button', { name: 'RESERVE' }).click();
  await expect(question).toContainText('Somebody was faster.');
  // A yes leads to the dates, where the days are taken over as they stand.
  await question.getByRole('button', { name: 'YES' }).click();
  await opened(page, 'RentalDatesSheet').getByRole('button', { name: 'UPDATE REQUEST' }).click();
  // The wait is set up before the last yes, which sends the change.
  const sent = page.waitForRequest('**/EditOrderDetails');
  await question.getByRole('button', { name: 'YES' }).click();
  // The card that was picked before the refusals has to survive the new choice of days.
  expect((await sent).postDataJSON()).toMatchObject({ cardId: 'card-8210' });
  await expect(opened(page, 'OrderDetailsScreen')).toContainText('Pending approval');
});

test('two tabs of a browser have a request each: one is paid in cash, the other one given up and begun again', async ({
  browser,
  baseURL,
}) => {
  // One context for both tabs, so that they share their storage like tabs of one browser. It is
  // made by hand and therefore closed by hand at the end.
  const context = await browser.newContext({ baseURL });
  const [tentTab, hikingTab] = [await context.newPage(), await context.newPage()];
  const token = await signIn(tentTab, 'lender');

  /** Up to the summary. */
  async function ask(page: Page, productId: string, ...delivery: string[]): Promise<void> {
    await openApp(page, { preferences: settled, token, path: `/productdetails?productid=${productId}` });
    await press(page, 'CHECK AVAILABILITY');
    await press(page, 'CHOOSE RENTAL DATES');
    const dates = opened(page, 'RentalDatesSheet');
    // A single tap on the sixth free day makes a rental of one day.
    await dates.locator('td button:not([aria-disabled="true"])').nth(5).click();
    for (const name of ['CHOOSE DELIVERY METHOD', ...delivery, 'PROCEED TO ORDER SUMMARY'])
      await page.getByRole('button', { name }).click();
    await expect(opened(page, 'OrderSummaryScreen')).toContainText('Total');
  }
  const askForTent = () => ask(tentTab, 'family-tent-for-6', 'I will pick up the item');

  /** The tab begins anew, and offers what it had. */
  async function goOnWith(page: Page, name: string): Promise<void> {
    await restartApp(page);
    await expect(page.getByRole('dialog')).toContainText(name);
    await page.getByRole('dialog').getByRole('button', { name: 'YES' }).click();
    await expect(opened(page, 'OrderSummaryScreen')).toContainText(name);
  }

  await askForTent();
  await ask(hikingTab, 'hiking-set', 'Delivery by Zumbal', 'Primary Address');
  await press(hikingTab, 'CHOOSE PAYMENT METHOD');
  await hikingTab.getByRole('button', { name: 'Cash On Delivery' }).click();
  // Gives up the tent while the hiking set is open in the other tab, and then asks for it anew.
  // The draft of the hiking set has to stay untouched.
  await press(tentTab, 'Close');
  await askForTent();
  await press(tentTab, 'CHOOSE PAYMENT METHOD');

  // Neither is asked about what is open in the other one.
  await goOnWith(tentTab, 'Family tent for 6');
  await goOnWith(hikingTab, 'Hiking set');
  await press(hikingTab, 'CHOOSE PAYMENT METHOD');
  // The choice of cash was made before the restart and has to be part of what was kept.
  await expect(hikingTab.getByRole('button', { name: 'Cash On Delivery', pressed: true })).toBeVisible();
  await press(hikingTab, 'RESERVE');
  await expect(hikingTab.getByRole('dialog')).toContainText('Your request has been sent');

  // The hiking set is done by now. Clearing its draft must not have taken the tent's along.
  await restartApp(tentTab);
  await expect(tentTab.getByRole('dialog')).toContainText('Family tent for 6');
  await context.close();
});
