/*
 * Playwright journeys that take rentals through their life in the running app, mostly with a
 * renter and a lender at work on the same orders in two pages. The helpers find a rental in a list
 * that draws part of its cards, read the order page, or change an order by direct API calls, so
 * that a page is overtaken by events. Inside a test the steps build on each other: both members
 * work on the same backend data, so what one does decides what the other must see next. Routes
 * with a limited number of uses bend single replies, and the next request gets the true answer
 * again.
 */
import type { Locator, Page, Route } from '@playwright/test';

import { addDays } from '../src/core/day_arithmetic.ts';
import { formatDisplayDate } from '../src/core/formatting.ts';
import { marketTime } from '../src/core/market_time.ts';
import { figuresIn } from './support/figures.ts';
import { drag } from './support/finger.ts';
import { expect, test } from './support/journey.ts';
import { openApp, opened, press, returnToApp, settled, signIn, tab } from './support/open_app.ts';

/**
 * A locator is looked up anew at each use, so it follows the list as cards come and go. `:visible`
 * leaves out cards that are in the page but not shown.
 */
const rentals = (page: Page): Locator => page.locator('article:visible');

/** Only those near the screen are there. */
async function scrollToFirstRental(page: Page): Promise<void> {
  // Waits for a first card, so the list must hold at least one rental.
  await rentals(page)
    .first()
    .evaluate(async (card) => {
      // Goes through all ancestors because it need not know which of them scrolls; for the others,
      // setting zero changes nothing.
      for (let around = card.parentElement; around; around = around.parentElement) around.scrollTop = 0;
      // Gives the list three frames to draw the cards at its top before anybody counts them.
      for (let frames = 0; frames < 3; frames += 1) await new Promise(requestAnimationFrame);
    });
}

/** By the item's name, in whichever list is on the screen: the first one from its top on. */
async function openRental(page: Page, item: string): Promise<void> {
  // The search below only moves down, so it has to start from the top or it would miss a card
  // further up.
  await scrollToFirstRental(page);
  // The same item may be in several rentals; the topmost that is drawn wins.
  const rental = rentals(page).filter({ hasText: item }).first();
  // `count()` doesn't wait, so each round looks at what is drawn now and then scrolls to the last
  // card, which brings up the next ones. The item has to be in the list: otherwise nothing but the
  // test's time limit ends the loop.
  while ((await rental.count()) === 0) await rentals(page).last().scrollIntoViewIfNeeded();
  await rental.click();
}

/**
 * Serves both members: the page passed in decides whose view of the order is read.
 */
const order = (page: Page): Locator => opened(page, 'OrderDetailsScreen');

/** Both members agree on it without the app's page. */
async function extendByAnHour(page: Page, orderId: string): Promise<void> {
  // Each call needs the token of the member who makes it: the renter asks for the hour, the lender
  // grants it.
  const tokens = { renter: await signIn(page, 'renter'), lender: await signIn(page, 'lender') };
  // Fails the test at once when a call is refused, rather than later at some text that doesn't
  // appear.
  const ask = async (who: keyof typeof tokens, path: string, data: object): Promise<{ data: object }> => {
    const reply = await page.request.post(`/api/Order/${path}`, { headers: { token: tokens[who] }, data });
    expect(reply.ok()).toBe(true);
    return (await reply.json()) as { data: object };
  };
  // The edit sends the whole order back with two fields replaced, so its present details are
  // fetched first.
  const { data: rental } = await ask('renter', 'GetOrderDetails', { OrderId: orderId });
  // The hour right after a rental that ends at 20:00, as the drone's does below.
  const rentalHours = [{ fromHour: '20:00', toHour: '21:00' }];
  await ask('renter', 'EditOrderDetails', { ...rental, rentalHours, extension: true });
  // Must come after the edit, as there is no extension to accept before it. `extend` tells the
  // acceptance of more time from that of a new order.
  await ask('lender', 'AcceptRejectOrder', { orderId, accept: true, extend: true });
}

/** Each member sees their own part of what an order costs. */
async function addsUp(page: Page, parts: readonly string[]): Promise<void> {
  // `hasText` also matches a section around the one that is meant; the last match in document
  // order is the innermost.
  const fees = order(page).locator('section').filter({ hasText: 'Fees Summary' }).last();
  // A list demands exactly these terms in this order. It also waits for them, so the amounts are
  // read once the fees are there.
  await expect(fees.getByRole('term')).toHaveText([...parts]);
  const amounts = (await fees.innerText()).matchAll(/(-?[\d,]+) SAR/g);
  // Reversing puts the last amount, the total, in front: 1,000, 20 and 1,020 become 1020 with the
  // rows 20 and 1000, which add up to it. One comma is removed, enough below a million. Without
  // any amount the total is NaN, which the sum 0 doesn't equal, so the check fails.
  const [total = NaN, ...rows] = [...amounts].map(([, amount]) => Number(amount?.replace(',', ''))).reverse();
  expect(rows.reduce((sum, amount) => sum + amount, 0)).toBe(total);
}

/**
 * The part of a blocked day that the extension test changes: each number is the hour at which a
 * taken slot begins, so 16 blocks 16:00 - 17:00.
 */
interface Hours {
  hours: number[];
}

const photos = [1, 2, 3].map((number) => `local_backend/pictures/items/camera-${number}.webp`);

// The order of the parts matters: the lens needs its first request called off before the lender is
// left with one, and the lists are left and entered again between the parts.
test('rentals that end badly, in Arabic: called off while accepted, rejected, disputed, or never answered', async ({
  page: renter,
  otherPage: lender,
  backend,
}) => {
  const preferences = { ...settled, lanCode: 'ar' };
  // The same words confirm each step that asks back, on both pages.
  const sure = 'نعم أنا متأكد';
  const lens = 'عدسة زووم';
  const microphone = 'ميكروفون بودكاست';
  await openApp(renter, { preferences, token: await signIn(renter, 'renter'), path: '/ar/my-rentals' });
  await openApp(lender, {
    preferences,
    token: await signIn(lender, 'lender'),
    path: '/ar/my-rentals/lending',
  });

  // Two renters have asked for the lens; Faisal was the first.
  await openRental(lender, lens);
  // The lender's page has to show this order before the renter calls it off, so that the
  // acceptance further down is sent from an outdated page.
  await opened(lender, 'ItemRequestsScreen').getByRole('article').first().click();
  await openRental(renter, lens);
  // A tap on another delivery asks before it changes what the lender has.
  await press(renter, 'عدّل: طرق التوصيل');
  await press(renter, 'استلام وإعادة الغرض شخصيا');
  // Answers no, so after going back the order must still show delivery by the lender.
  await press(renter, 'لا');
  await press(renter, 'رجوع');
  await expect(order(renter)).toContainText('توصيل المؤجر');
  await press(renter, 'إلغاء الطلب');
  // It is done, but the order as it is now doesn't come: nothing may be done with the old one.
  await renter.route('**/GetOrderDetails', (route) => route.fulfill({ status: 503 }), { times: 1 });
  // The cancellation itself gets through; it is the reading of the order afterwards that meets the
  // 503. The route is used up by that, so the retry reaches the backend.
  await press(renter, sure);
  await expect(renter.getByRole('button', { name: 'إلغاء الطلب' })).toHaveCount(0);
  await press(renter, 'اعادة المحاولة');
  await expect(order(renter)).toContainText('ملغى');
  await press(lender, 'قبول الطلب');
  await press(lender, sure);
  // Closes the dialog that answers the late acceptance. The page must then show the order as
  // called off and no longer offer to accept it.
  await lender.getByRole('dialog').getByRole('button').last().click();
  await expect(order(lender)).toContainText('ملغى');
  await expect(lender.getByRole('button', { name: 'قبول الطلب' })).toHaveCount(0);

  await press(lender, 'رجوع');
  // One of the two requests was called off, so one is left, and the click below needs no
  // `first()`.
  await expect(opened(lender, 'ItemRequestsScreen')).toContainText('طلب واحد');
  await opened(lender, 'ItemRequestsScreen').getByRole('article').click();
  await press(lender, 'رفض');
  await press(lender, sure);
  await lender.getByRole('checkbox', { name: 'الغرض قيد الصيانة' }).click();
  // Waiting starts before the press, since a request sent earlier than that would be missed. It is
  // awaited after the press for the same reason.
  const rejected = lender.waitForRequest('**/AcceptRejectOrder');
  await press(lender, 'إرسال');
  expect((await rejected).postDataJSON()).toMatchObject({ rejectionReason: 'reject-repair' });
  await lender.getByRole('alert').filter({ hasText: 'تم رفض الطلب.' }).click();

  await press(renter, 'رجوع');
  await openRental(renter, microphone);
  await openRental(lender, microphone);
  await press(lender, 'رفع شكوى');
  await press(lender, sure);
  await lender.getByRole('checkbox', { name: 'الغرض متضرر' }).click();
  // The file chooser opens during the press, so it too must be awaited from before.
  const choosing = lender.waitForEvent('filechooser');
  await press(lender, 'حمّل الصور');
  await (await choosing).setFiles(photos);
  // Three photos were chosen and the third is removed, which leaves two to be sent.
  await lender.getByRole('figure', { name: 'صورة 3' }).getByRole('button', { name: 'حذف' }).click();
  await expect(lender.getByRole('figure')).toHaveCount(2);
  // Going back by accident loses neither the reason nor the photo.
  await lender.goBack();
  await press(lender, 'رفع شكوى');
  await press(lender, sure);
  await expect(lender.getByRole('figure')).toHaveCount(2);
  // The lender presses send just once, and the notice of success must come although this call is
  // made to fail.
  await backend.failNext({ path: 'api/Order/RaiseDispute', lost: true });
  const raised = lender.waitForRequest('**/RaiseDispute');
  await press(lender, 'إرسال');
  // The files chosen were `.webp`, but they are sent under `.jpg` names. `toMatchObject` compares
  // the length of a list, so the removed third photo would make this fail.
  const evidence = ['camera-1.jpg', 'camera-2.jpg'].map((filename) => ({ filename }));
  expect((await raised).postDataJSON()).toMatchObject({ uploadedImages: evidence });
  await lender.getByRole('alert').filter({ hasText: 'سيتابع فريقنا الأمر' }).click();
  // The renter's phone has slept meanwhile, and wakes without a network.
  await renter.context().setOffline(true);
  await returnToApp(renter);
  // Without a network the order stays on the screen with a hedged notice. Once the network is back
  // the disputed state must appear without a tap.
  await expect(order(renter)).toContainText('قد يكون');
  await renter.context().setOffline(false);
  await expect(order(renter)).toContainText('تحت شكوى');
  // The lender can't have it both ways: the item is back once there is nothing to complain about.
  await openRental(lender, microphone);
  // While the complaint is open this leads to a choice instead of a return: write to support, or
  // withdraw the complaint. Both ways are tried, support first because it leaves the order as it
  // is.
  await press(lender, 'تأكيد إرجاع الغرض');
  await press(lender, 'تواصل مع الدعم');
  await opened(lender, 'ContactUsPage').waitFor();
  await lender.goBack();
  await press(lender, 'تأكيد إرجاع الغرض');
  await lender.getByRole('dialog').getByRole('button', { name: 'إلغاء الشكوى' }).click();
  await expect(order(lender)).not.toContainText('تحت شكوى');

  await press(renter, 'رجوع');
  await press(renter, 'الإيجارات القديمة >');
  await press(renter, 'أظهر المزيد');
  // The button goes once there are no more rentals to load, so the filter below works on the whole
  // list.
  await expect(renter.getByRole('button', { name: 'أظهر المزيد' })).toHaveCount(0);
  await press(renter, 'منتهي الصلاحية');
  // Counts the cards that lack the word. An empty list would pass as well, but opening a rental
  // next needs one to be there.
  await expect(renter.locator('article:visible').filter({ hasNotText: 'منتهي الصلاحية' })).toHaveCount(0);
  await openRental(renter, 'كاميرا فيديو');
  await expect(order(renter)).toContainText('220');
  // The lender has raised the price since this page was opened.
  const dearer = async (route: Route): Promise<void> => {
    // Lets the real server answer and changes just the daily price in its reply, so the backend
    // itself keeps the lower one.
    const answer = await route.fetch();
    const reply = (await answer.json()) as { data: { details: { markedUpPerDay: number } } };
    reply.data.details.markedUpPerDay = 500;
    await route.fulfill({ json: reply });
  };
  await renter.route('**/GetProduct', dearer, { times: 1 });
  await press(renter, 'عدّل');
  // 500 for each of two days. The route is used up here, and later requests get the real price
  // again.
  await expect(opened(renter, 'RentalDatesSheet')).toContainText('1,000');
  await press(renter, 'تعديل الطلب');
  await expect(renter.getByRole('dialog')).toContainText('1,000');
  await press(renter, 'نعم');
  // They have lowered it again: nobody pays another total than the one they have said yes to.
  await expect(renter.getByRole('dialog')).toContainText('تم تعديل هذا الطلب في هذه الأثناء.');
  await renter.getByRole('dialog').getByRole('button', { name: 'إغلاق' }).click();
  await press(renter, 'تعديل الطلب');
  // The new total has to be shown and agreed to again before the order is sent.
  await expect(renter.getByRole('dialog')).toContainText('220');
  await press(renter, 'نعم');
  await expect(order(renter)).toContainText('بانتظار الموافقة');
});

// The renter's page and the lender's take turns on one rental of studio lights; the tablet and the
// drone come first and are left behind before it.
test('a rental that is extended, brought back and reviewed by both', async ({
  page: renter,
  otherPage: lender,
  backend,
}) => {
  const item = 'Pair of studio lights';
  await openApp(renter, {
    preferences: settled,
    token: await signIn(renter, 'renter'),
    path: '/en/my-rentals',
    device: { notificationPermission: 'granted' },
  });
  // Pushes come, but their notices would lie over the pages.
  await renter.addStyleTag({ content: '[data-push] { display: none !important }' });
  await openApp(lender, {
    preferences: settled,
    token: await signIn(lender, 'lender'),
    path: '/en/my-rentals/lending',
  });
  await tab(lender, 'Account').click();
  // Goes from the label to its parent and to the value in it. The locator is used again at the
  // end, after the lender has been elsewhere.
  const rented = lender.getByText('Items Rented').locator('.. >> dd');
  // Kept to be compared at the end, so the test doesn't depend on how many rentals the data begins
  // with.
  const before = Number(await rented.innerText());
  await tab(lender, 'My Rentals').click();
  await lender.getByRole('tab', { name: "I'm Lending" }).click();

  // A wish for more time that waits can be taken back, and the rental goes on.
  await openRental(renter, 'Tablet with a pen');
  await press(renter, 'CANCEL REQUEST');
  await expect(renter.getByRole('dialog')).toContainText('cancel the extension');
  // This ends the wish for more time, not the rental, which must be shown as on rent afterwards.
  await press(renter, "YES, I'M SURE");
  await expect(order(renter)).toContainText('On rent');
  await press(renter, 'REPORT');
  await press(renter, "YES, I'M SURE");
  // Sent without a reason on purpose: a dialog comes up that has to be closed before one can be
  // chosen.
  await press(renter, 'SUBMIT REASON');
  await press(renter, 'CLOSE');
  await renter.getByRole('checkbox', { name: 'Another reason' }).click();
  // The member's own words are sent as the reason itself, not beside a fixed code.
  await renter.getByRole('textbox').fill('Wanted to be paid in cash.');
  const reported = renter.waitForRequest('**/ReportMember');
  await press(renter, 'SUBMIT REASON');
  expect((await reported).postDataJSON()).toMatchObject({
    reportedMember: 'member-noura',
    reason: 'Wanted to be paid in cash.',
  });
  await renter.getByRole('alert').click();

  // An hour more costs as much as each before, also when one was agreed on another phone meanwhile.
  await openRental(renter, 'Camera drone');
  await expect(order(renter)).toContainText('17:00 - 20:00');
  const otherHours = async (route: Route): Promise<void> => {
    const reply = (await (await route.fetch()).json()) as { data: { nonAvailableDateHours: Hours[] } };
    // Marks 16:00 as taken on each day of the reply, the hour just before this rental begins.
    for (const { hours } of reply.data.nonAvailableDateHours) hours.push(16);
    await route.fulfill({ json: reply });
  };
  await renter.route('**/GetProductBlockedDays*', otherHours, { times: 1 });
  await press(renter, 'EXTEND DATES');
  await expect(renter.getByRole('button', { name: '16:00 - 17:00' })).toBeDisabled();
  // The same locator is checked before and after the other phone's extension: enabled first, then
  // disabled, without a tap on this page.
  const next = renter.getByRole('button', { name: '20:00 - 21:00' });
  await expect(next).toBeEnabled();
  await extendByAnHour(renter, 'order-scheduledforrent-camera-drone-with-three-batteries-faisal');
  await expect(next).toBeDisabled();
  // The rental now ends at 21:00, so this is the next hour. The 60 SAR are for this one; the hour
  // agreed meanwhile must not be charged again.
  await press(renter, '21:00 - 22:00');
  await press(renter, 'DONE');
  await expect(opened(renter, 'PaymentScreen')).toContainText('Total 60 SAR');
  await press(renter, 'Google Pay');
  // The name and the amount have no space between them in the page's text, hence none here.
  await expect(renter.getByRole('dialog')).toContainText('Zumbal60 SAR');
  await press(renter, 'Cancel');
  await press(renter, 'Close');
  await order(renter).waitFor();
  await press(renter, 'Back');

  await openRental(renter, item);
  await press(renter, 'EXTEND DATES');
  // The days of the rental itself can be tapped too, and tell why they can't be chosen.
  const days = renter.getByRole('button', { name: /^\d+ \w+ \d{4}$/, disabled: false });
  // Somebody else has so many of them by then that two aren't left.
  const taken = formatDisplayDate(addDays(marketTime().today, 20));
  // Reckoned from today's date in the market's time, as a fixed date would go stale. The name is
  // matched exactly, so that a day like 1 doesn't also match 21.
  await expect(renter.getByRole('button', { name: taken, exact: true })).toBeDisabled();
  // The rental has seven days, the nine at the end less the two added, and they are numbers 0 to 6
  // here. Number 7 is the first that can follow; number 9 would leave a gap and is refused.
  await days.nth(9).click();
  await expect(renter.getByRole('dialog')).toContainText('You can only book consecutive days');
  await press(renter, 'CLOSE');
  await days.nth(7).click();
  // Makes it three days, 7 to 9. The tap on 8 below then shortens them to the two that are
  // counted.
  await days.nth(9).click();
  // Another tap moves the end.
  await days.nth(8).click();
  await expect(renter.getByText('2 selected days')).toBeVisible();
  // Kept as text, to be found again at payment and in the lender's order. If nothing matches it is
  // undefined, and the check for the total at payment fails.
  const price = /Total (\d+) SAR/.exec((await renter.getByText(/^Total \d+/).innerText()) ?? '')?.[1];
  await press(renter, 'DONE');
  // Nobody comes to the door for more days of what the renter has already.
  await expect(renter.getByText('Cash on delivery is not available.')).toBeVisible();
  await expect(opened(renter, 'PaymentScreen')).toContainText(`Total ${price} SAR`);
  await press(renter, 'RESERVE');
  await press(renter, 'GO TO HOME PAGE');
  await scrollToFirstRental(renter);
  await expect(rentals(renter).first()).toContainText('Extension requested');

  await openRental(lender, item);
  // The lookbehind keeps the price from matching the end of a longer number: 120 isn't found in
  // 1120 SAR.
  await expect(order(lender)).toContainText(new RegExp(`(?<!\\d)${price} SAR`));
  await press(lender, 'ACCEPT REQUEST');
  await press(lender, "YES, I'M SURE");
  await expect(order(lender)).toContainText('9 Days');
  await addsUp(lender, ['Rental Fees', 'Quantity', 'Service Fees', 'Extension (2 Days)']);

  await openRental(renter, item);
  await addsUp(renter, ['Rental Fees', 'Quantity', 'Zumbal Delivery Fee', 'Extension (2 Days)']);
  await press(renter, 'CONFIRM RETURN');
  await press(renter, "YES, I'M SURE");
  await press(renter, 'RATE');
  // Who has nothing to say about the item may still rate its lender.
  await press(renter, 'SKIP');
  await opened(renter, 'MemberReviewScreen').waitFor();
  // Back from the lender's review to the item's, which can still be filled in after it was
  // skipped.
  await renter.goBack();
  const aboutItem = opened(renter, 'ItemReviewScreen');
  // No stars are chosen yet, so the page must ask for them instead of going on.
  await press(renter, 'NEXT');
  await expect(renter.getByRole('dialog')).toContainText('Please rate your experience');
  await press(renter, 'CLOSE');
  await aboutItem.getByRole('radio', { name: /^3\/5/ }).click();
  // The stars work by keyboard as well: from 3 the arrow goes to 4, the rating expected below.
  await renter.keyboard.press('ArrowUp');
  await aboutItem.getByRole('textbox').fill('As bright as daylight.');
  // The first attempt fails, and the retry must carry the same stars and words without their being
  // entered again.
  await backend.failNext({ path: 'api/Product/ReviewItem', status: 503 });
  await press(renter, 'NEXT');
  const reviewed = renter.waitForRequest('**/ReviewItem');
  await press(renter, 'RETRY');
  expect((await reviewed).postDataJSON()).toMatchObject({ rating: 4, review: 'As bright as daylight.' });
  await opened(renter, 'MemberReviewScreen').getByRole('radio', { name: /^5\/5/ }).click();
  await press(renter, 'FINISH');
  await expect(renter.getByText('Thank you for sharing!')).toBeVisible();
  await press(renter, 'DONE');

  await press(lender, 'Back');
  await openRental(lender, item);
  await press(lender, 'CONFIRM RETURN');
  await press(lender, "YES, I'M SURE");
  await press(lender, 'RATE');
  // There is no hurry.
  await press(lender, 'SKIP');
  // Both have confirmed the return, so the rental is now among the past ones, where the skipped
  // review can still be written.
  await press(lender, 'Show Past Rentals');
  await openRental(lender, item);
  await press(lender, 'WRITE REVIEW');
  await lender.getByRole('radio', { name: /^5\/5/ }).click();
  await press(lender, 'FINISH');
  await expect(lender.getByText('Thank you for sharing!')).toBeVisible();
  await press(lender, 'DONE');
  await lender.goBack();
  await expect(lender.getByRole('heading', { name: 'My Rentals' })).toBeVisible();
  await tab(lender, 'Account').click();
  // One more than at the start, 12 becoming 13 for example. The check repeats until the figure has
  // been renewed.
  await expect(rented).toHaveText(String(before + 1));

  // What was good can be had again.
  await tab(renter, 'Account').click();
  await press(renter, 'Past rentals');
  await openRental(renter, item);
  await press(renter, 'CHECK AVAILABILITY');
  await expect(opened(renter, 'RentalRequestScreen')).toContainText('3 items available');
  const more = renter.getByRole('button', { name: 'More' });
  // From one item, two taps reach the three available, and the button must then stop.
  await more.click();
  await more.click();
  await expect(more).toBeDisabled();
  // The cross gives the whole request up.
  await press(renter, 'Close');
  await expect(opened(renter, 'MainShell')).toBeVisible();
});

// One page is enough here: the lender acts through the API alone, while the renter's page is open.
test('a renter who fetches the item learns its house as soon as the lender has agreed', async ({ page }) => {
  const orderId = 'order-pendingapproval-zoom-lens-70-200-mm-faisal';
  const [renter, lender] = [await signIn(page), await signIn(page, 'lender')];
  const send = async (token: string, path: string, data: object) => {
    const reply = await page.request.post(`/api/Order/${path}`, { headers: { token }, data });
    return ((await reply.json()) as { data: object }).data;
  };
  const asked = await send(renter, 'GetOrderDetails', { OrderId: orderId });
  const fetched = { borrowerPickupFlag: true, deliveryMethod: '', extension: null };
  // The later spread wins, so these fields replace those of the order. It is done before the app
  // opens, so the page starts with an order that the renter will fetch.
  await send(renter, 'EditOrderDetails', { ...asked, ...fetched });

  await openApp(page, { preferences: settled, token: renter, path: '/en/my-rentals' });
  // While the splash stays, they are drawn behind it, out of a finger's reach.
  await expect(opened(page, 'MainShell').locator('article:visible').first()).toBeVisible();
  const returned = page.waitForResponse('**/GetRentals');
  await returnToApp(page);
  // The reply to the return must be in before the next wait starts, or that wait could take its
  // request for the one caused by the drag.
  await returned;
  const renewed = page.waitForRequest('**/GetRentals');
  // Pulls the list down by 300 pixels, which must load the rentals again.
  await drag(page, { x: 200, y: 300 }, { x: 200, y: 600 });
  await renewed;
  await openRental(page, 'Zoom lens');
  const place = order(page).getByRole('button', { name: 'Riyadh' });
  // Before the lender agrees there is a district and a city, but no house number or street. `\s`
  // also accepts a space that doesn't break.
  await expect(place).toHaveText(/^Al\s\w+, Riyadh, Saudi\sArabia$/);
  await place.click();
  const map = opened(page, 'ItemLocationMapScreen');
  await expect(map.locator('img[src*="location_area"]')).toBeVisible();
  await page.goBack();
  const record = page.waitForResponse('**/GetUserInfo?*');
  await order(page).getByRole('button', { name: 'Noura O' }).click();
  const profile = opened(page, 'MemberProfilePage');
  await expect(profile.getByRole('heading', { level: 1 })).toHaveText('Noura O');
  // The expected figures come from the reply the page itself has received, so the test holds
  // whatever the data says.
  const { data: noura } = (await (await record).json()) as { data: Record<string, unknown> };
  expect(await figuresIn(profile)).toMatchObject({
    'Rentals Approved': `${String(noura['approvedRentalsPercentage'])}%`,
    'Response Rate': `${String(noura['responseRate'])}%`,
    'Items for Rent': String(noura['itemsForRentCount']),
  });
  // Her reviewers are as near, and as far from the order.
  const reviews = profile.locator('section').filter({ hasText: 'Top Reviews' });
  await reviews.getByRole('heading').scrollIntoViewIfNeeded();
  await reviews.getByRole('article').first().getByRole('button').click();
  await expect(profile.getByRole('heading', { level: 1 })).not.toHaveText('Noura O');
  // One step back must lead to the order, not to the first profile: the price is read from the
  // order next.
  await page.goBack();
  // From "150 SAR/day" this takes 150. If no price is found, the fallback is a text that the
  // item's page won't contain, so the check fails there.
  const [, daily = 'a price'] = /([\d,]+) SAR\/day/.exec(await order(page).innerText()) ?? [];
  await page.getByRole('heading', { name: 'Zoom lens' }).click();
  await expect(opened(page, 'ProductDetailsScreen')).toContainText(`${daily} SAR`);
  await page.goBack();
  await send(lender, 'AcceptRejectOrder', { orderId, accept: true, extend: false });
  await returnToApp(page);
  // Begins with a house number, followed by a street or road. `place` still finds the button by
  // the city, so that has to remain in its name.
  await expect(place).toHaveText(/^\S*\d+\S*, .+ (St|Rd)/);
});

test('who has neither rented nor lent is shown where to begin, and guests are asked to sign in', async ({
  page,
}) => {
  const choose = (side: string) => page.getByRole('tab', { name: side }).click();
  // No token is passed, so this first half is a guest's visit.
  await openApp(page, { preferences: settled });
  await press(page, 'EXPLORE THE APP');
  await tab(page, 'My Rentals').click();
  await press(page, 'RENT NOW!');
  await expect(page.getByRole('dialog')).toContainText('start renting items');
  // Closes the dialog and stays on the rentals, where the other tab is chosen next.
  await page.goBack();
  await choose("I'm Lending");
  await press(page, 'POST ITEM');
  await expect(page.getByRole('dialog')).toContainText('start posting items');

  // Session storage outlives a new page load in the same tab, so it is emptied lest the guest's
  // visit carry over into the newcomer's.
  await page.evaluate(() => sessionStorage.clear());
  const token = await signIn(page, 'newcomer');
  await openApp(page, { preferences: settled, token, path: '/en/my-rentals' });
  await press(page, 'RENT NOW!');
  // With an account the same button leads on to the categories instead of asking to sign in.
  await expect(tab(page, 'Categories')).toHaveAttribute('aria-current', 'page');
  await tab(page, 'My Rentals').click();
  await choose("I'm Lending");
  await press(page, 'POST ITEM');
  await expect(opened(page, 'AddItemCategoryStep')).toBeVisible();
});
