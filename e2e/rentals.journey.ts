import type { Locator, Page } from '@playwright/test';

import { expect, test } from './support/journey.ts';
import { openApp, opened, settled, signIn, tab } from './support/open_app.ts';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** By the item's name, in whichever list is on the screen. */
const openRental = (page: Page, item: string) =>
  page.locator('article:visible').filter({ hasText: item }).first().click();

const order = (page: Page): Locator => opened(page, 'OrderDetailsScreen');

const photo = 'local_backend/pictures/items/camera-1.webp';

// The second journey lets days pass, which ends what the first one finds in a new market.
test.describe.configure({ mode: 'default' });

test('rentals that end badly, in Arabic: called off while accepted, rejected, disputed, or never answered', async ({
  page: renter,
  otherPage: lender,
}) => {
  test.slow();
  const preferences = { ...settled, lanCode: 'ar' };
  const sure = 'نعم أنا متأكد';
  const lens = 'عدسة زووم';
  const microphone = 'ميكروفون استوديو';
  await openApp(renter, { preferences, token: await signIn(renter, 'renter'), path: '/ar/my-rentals' });
  await openApp(lender, {
    preferences,
    token: await signIn(lender, 'lender'),
    path: '/ar/my-rentals/lending',
  });

  // Two renters have asked for the lens; Faisal was the first.
  await openRental(lender, lens);
  await opened(lender, 'ItemRequestsScreen').getByRole('article').first().click();
  await openRental(renter, lens);
  await press(renter, 'إلغاء الطلب');
  await press(renter, sure);
  await expect(order(renter)).toContainText('ملغى');
  await press(lender, 'قبول الطلب');
  await press(lender, sure);
  await lender.getByRole('dialog').getByRole('button').last().click();
  await expect(order(lender)).toContainText('ملغى');
  await expect(lender.getByRole('button', { name: 'قبول الطلب' })).toHaveCount(0);

  await press(lender, 'رجوع');
  await opened(lender, 'ItemRequestsScreen').getByRole('article').click();
  await press(lender, 'رفض');
  await press(lender, sure);
  await press(lender, 'إرسال');
  await expect(lender.getByRole('dialog')).toContainText('الرجاء تحديد السبب.');
  await lender.getByRole('dialog').getByRole('button').click();
  await lender.getByRole('checkbox', { name: 'الغرض قيد الصيانة' }).click();
  await press(lender, 'إرسال');
  await expect(lender.getByText('تم رفض الطلب.')).toBeVisible();

  await openRental(lender, microphone);
  await press(lender, 'رفع شكوى');
  await press(lender, sure);
  await lender.getByRole('checkbox', { name: 'الغرض متضرر' }).click();
  const choosing = lender.waitForEvent('filechooser');
  await press(lender, 'حمّل الصور');
  await (await choosing).setFiles(photo);
  await press(lender, 'إرسال');
  await press(renter, 'رجوع');
  await openRental(renter, microphone);
  await expect(order(renter)).toContainText('تحت شكوى');

  await press(renter, 'رجوع');
  await press(renter, 'الإيجارات القديمة >');
  await press(renter, 'منتهي');
  await openRental(renter, 'كاميرا فيديو');
  await press(renter, 'عدّل');
  await press(renter, 'تعديل الطلب');
  await press(renter, 'نعم');
  await expect(order(renter)).toContainText('بانتظار الموافقة');
});

test('a rental from the request to the reviews, with more days on the way', async ({
  page: renter,
  otherPage: lender,
  backend,
}) => {
  test.slow();
  const item = 'Cinema camera set';
  await openApp(renter, {
    // The photo of the identity card has been taken already.
    device: { photoOfEndedRun: '/pictures/default.webp' },
    preferences: { ...settled, cameraPurpose: 'identity proof' },
    token: await signIn(renter, 'renter'),
    path: '/productdetails?productid=cinema-camera-set',
  });
  await press(renter, 'CHECK AVAILABILITY');
  const days = renter.getByRole('button', { name: /^\d+ \w+ \d{4}$/, disabled: false });
  await days.nth(2).click();
  await days.nth(4).click();
  await press(renter, 'CHOOSE DELIVERY METHOD');
  await press(renter, 'I will pick up the item');
  await press(renter, 'UPLOAD ID PROOF');
  await press(renter, 'PROCEED TO ORDER SUMMARY');
  await press(renter, 'CHOOSE PAYMENT METHOD');
  await press(renter, 'RESERVE');
  await press(renter, 'GO TO HOME PAGE');

  await openApp(lender, {
    preferences: settled,
    token: await signIn(lender, 'lender'),
    path: '/en/my-rentals/lending',
  });
  await openRental(lender, item);
  await press(lender, 'ACCEPT REQUEST');
  await press(lender, "YES, I'M SURE");
  await expect(order(lender)).toContainText('Scheduled for rent');

  await backend.send('/stand-ins/back-end/days', { count: 4 });
  await tab(renter, 'My Rentals').click();
  await openRental(renter, item);
  await press(renter, 'EXTEND DATES');
  await press(renter, 'RESERVE');
  // The three days of the rental itself can be tapped too, and tell why they can't be chosen.
  await days.nth(3).click();
  await days.nth(4).click();
  await press(renter, 'DONE');
  await expect(renter.locator('article:visible').first()).toContainText('Extension requested');

  await press(lender, 'Back');
  await openRental(lender, item);
  await press(lender, 'ACCEPT REQUEST');
  await press(lender, "YES, I'M SURE");
  await expect(order(lender)).toContainText('5 Days');

  await openRental(renter, item);
  await press(renter, 'CONFIRM RETURN');
  await press(renter, "YES, I'M SURE");
  await press(renter, 'RATE');
  await renter.getByRole('button', { name: /^4\/5/ }).click();
  await press(renter, 'NEXT');
  await opened(renter, 'MemberReviewScreen').getByRole('button', { name: /^5\/5/ }).click();
  await press(renter, 'FINISH');
  await expect(renter.getByText('Thank you for sharing!')).toBeVisible();

  await press(lender, 'Back');
  await openRental(lender, item);
  await press(lender, 'CONFIRM RETURN');
  await press(lender, "YES, I'M SURE");
  await press(lender, 'RATE');
  await lender.getByRole('button', { name: /^5\/5/ }).click();
  await press(lender, 'FINISH');
  await expect(lender.getByText('Thank you for sharing!')).toBeVisible();
});
