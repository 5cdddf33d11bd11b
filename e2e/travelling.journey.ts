/*
 * Follows one renter whose browser lives on another date than the market. A notification is
 * compared with the day that the browser itself reads from its moment, and the calendar of a
 * product with the market's day. The steps build on each other: the days chosen before midnight
 * are the ones that must be gone after it. With the market at noon it is 22:00 of the day before
 * in Pago Pago, and at 13:00 the next day begins in Kiritimati.
 */
import { addDays } from '../src/core/day_arithmetic.ts';
import { formatDateForLanguage } from '../src/core/formatting.ts';
import { marketTime } from '../src/core/market_time.ts';
import { writePlainDate } from '../src/core/plain_date.ts';
import { expect, test } from './support/journey.ts';
import { deviceEvent, openApp, opened, settled, signIn } from './support/open_app.ts';

// 14 hours behind the market or 11 ahead of it: there it is another day at the moment.
test.use({ timezoneId: marketTime().hour < 13 ? 'Pacific/Pago_Pago' : 'Pacific/Kiritimati' });

test(
  'a renter far away sees moments in their own time, and rental days by the market’s, also over midnight',
  {
    tag: '@own-device',
  },
  async ({ page }) => {
    // The clock is replaced before the app loads, so that the app runs from its start on the one
    // that is moved on later.
    await page.clock.install();
    await openApp(page, { preferences: settled, token: await signIn(page) });
    // The wait begins before the click, or a quick reply would be missed.
    const listed = page.waitForResponse('**/GetAllNotifications');
    await page.getByRole('button', { name: 'Notifications' }).click();
    const { data } = (await (await listed).json()) as {
      data: { notifications: { receptionDate: string }[] };
    };
    // Read inside the page, because the test's own process doesn't share the browser's time zone.
    // Months count from 0 there, hence the 1.
    const dayHere = await page.evaluate((text) => {
      const moment = new Date(text);
      return { year: moment.getFullYear(), month: moment.getMonth() + 1, day: moment.getDate() };
    }, data.notifications[0]?.receptionDate ?? '');
    const newest = opened(page, 'NotificationsPage').getByRole('article').first();
    await expect(newest).toContainText(formatDateForLanguage(dayHere));

    await deviceEvent(page, 'link', 'https://zumbal.example/productdetails?productid=family-tent-for-6');
    await page.getByRole('button', { name: 'CHECK AVAILABILITY' }).click();
    await page.getByRole('button', { name: 'CHOOSE RENTAL DATES' }).click();
    const days = opened(page, 'RentalDatesSheet');
    // Read once, before midnight: after the clock has moved, the market's new day is dayAfter(1),
    // and dayAfter(0) is over.
    const { today } = marketTime();
    const dayAfter = (count: number) => days.locator(`[data-day="${writePlainDate(addDays(today, count))}"]`);
    await expect(dayAfter(0)).toHaveAttribute('aria-current', 'date');
    await expect(dayAfter(0)).toHaveAttribute('aria-disabled', 'false');

    await dayAfter(0).click();
    await dayAfter(2).click();
    await expect(dayAfter(1)).toHaveAttribute('aria-pressed', 'true');

    await page.clock.fastForward('24:00:00');
    await expect(dayAfter(1)).toHaveAttribute('aria-current', 'date');
    // The last day of a month goes with its month.
    await expect(dayAfter(0).and(page.locator('[aria-disabled="false"]'))).toHaveCount(0);
    // What can't be asked for any more isn't chosen any more.
    await expect(days.locator('[aria-pressed="true"]')).toHaveCount(0);
  },
);
