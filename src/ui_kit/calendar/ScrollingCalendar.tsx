import { useDeferredValue, useLayoutEffect, useState, type ReactNode } from 'react';

import type { PlainDate } from '#core/plain_date.ts';

import { scrollToEndOf } from '../lists/scroller_around.ts';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { startOf, useDayKeys } from './day_keys.ts';
import { addMonths, looksOfDays, monthsBetween, type CalendarDays } from './month_days.ts';
import { monthTitle, MonthTable } from './MonthTable.tsx';
import styles from './ScrollingCalendar.module.css';
import { WeekdayRow } from './WeekdayRow.tsx';

interface ScrollingCalendarProps extends CalendarDays {
  first: PlainDate;
  last: PlainDate;
  /** Without it the days are only shown. For a range: `setRange(pickInRange(range, day))`. */
  onPick?: (day: PlainDate) => void;
  /** violet: smaller, with the months' names in the middle. */
  tone?: 'brand' | 'violet';
}

/**
 * All months from the first to the last day, one below the other, in a page or sheet that scrolls. For ranges and
 * several days; a single day is found sooner in a `PagedCalendar`.
 */
export function ScrollingCalendar({ onPick, tone = 'brand', ...days }: ScrollingCalendarProps): ReactNode {
  const { reachable, keys } = useDayKeys(days);
  const [start] = useState(() => startOf(days));
  const lookOf = looksOfDays(days);
  const count = monthsBetween(days.first, days.last) + 1;
  // The others are drawn once these are seen.
  const drawn = useDeferredValue(count, Math.min(count, monthsBetween(days.first, start) + 2));

  useLayoutEffect(() => {
    const month = keys.ref.current?.querySelectorAll('section')[monthsBetween(days.first, start)];
    if (month) scrollToEndOf(month, month.clientHeight / 2);
    // Only where the calendar opens.
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);

  return (
    <div {...keys} className={styles.calendar} data-tone={tone}>
      <WeekdayRow />
      {Array.from({ length: drawn }, (_, index) => {
        const month = addMonths(days.first, index);
        return (
          <section key={index} className={styles.month}>
            <h3 className={classNames(text.inkBold17, styles.title)}>{monthTitle(month)}</h3>
            <MonthTable month={month} lookOf={lookOf} onPick={onPick} reachable={reachable} tone={tone} />
          </section>
        );
      })}
    </div>
  );
}
