/*
 * Builds two sections of the item's page from one product: a calendar with the unavailable days
 * blocked, and the hourly schedule. Both just display what the product says and change nothing.
 * The calendar is there for every product, while the hourly section depends on a schedule type.
 */
import type { ReactNode } from 'react';

import type { Product } from '#backend/models/product.ts';
import { addDays } from '#core/day_arithmetic.ts';
import { pair } from '#core/language.ts';
import { useMarketTime } from '#core/market_time.ts';
import { readPlainDates } from '#core/plain_date.ts';
import { describeSchedule, ScheduleTiles } from '#items/details/ScheduleTiles.tsx';
import { readScheduleType } from '#items/schedule_types.ts';
import { PagedCalendar } from '#ui_kit/calendar/PagedCalendar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { plannedDays } from '../planned_days.ts';
import { ItemSection } from './ItemSection.tsx';

interface AvailabilityProps {
  product: Product;
}

/** The days on which the item is frozen or with somebody. */
export function CalendarAvailability({ product }: AvailabilityProps): ReactNode {
  // Both ends of the calendar come from this one day: it starts today and ends plannedDays later.
  const { today } = useMarketTime();
  return (
    <ItemSection title={pair('Calendar Availability', 'الاوقات المتوفرة')} isWide>
      <PagedCalendar
        first={today}
        last={addDays(today, plannedDays)}
        blocked={readPlainDates(product.nonAvailableDates)}
        tone="violet"
      />
    </ItemSection>
  );
}

/** Only for an item that is rented by the hour. */
export function HourlyAvailability({ product }: AvailabilityProps): ReactNode {
  if (!product.scheduleType) return null;
  const schedule = readScheduleType(product.scheduleType);
  // If the type can't be read, schedule is empty: the tiles get nothing chosen and the description
  // is left out, but the section and the line on default hours can still show.
  const description = schedule && describeSchedule(schedule);
  return (
    <ItemSection title={pair('Hourly Availability', 'التوافر بالساعة')}>
      <ScheduleTiles chosen={schedule} />
      {description && <p className={classNames(text.inkRegular14, text.paragraph)}>{description}</p>}
      {product.defaultWorkingHourFlag && (
        <p className={classNames(text.inkRegular14, text.paragraph)}>
          {pair('Default working hours (9am to 6pm)', 'ساعات العمل من 9 صباحًا إلى 6 مساءً')}
        </p>
      )}
    </ItemSection>
  );
}
