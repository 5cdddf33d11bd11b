import ChevronLeft from 'lucide-react/icons/chevron-left';
import ChevronRight from 'lucide-react/icons/chevron-right';
import { useEffect, useRef, useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import type { PlainDate } from '#core/plain_date.ts';

import { IconButton } from '../buttons/IconButton.tsx';
import { fadeWhenCut } from '../frames/scrolled_away.ts';
import { scrollerAround } from '../lists/scroller_around.ts';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { startOf, useDayKeys } from './day_keys.ts';
import { addMonths, looksOfDays, monthsBetween, type CalendarDays, type Month } from './month_days.ts';
import { MonthLists } from './MonthLists.tsx';
import { monthTitle, MonthTable } from './MonthTable.tsx';
import styles from './PagedCalendar.module.css';
import { WeekdayRow } from './WeekdayRow.tsx';

interface PagedCalendarProps extends CalendarDays {
  /** Without it the days are only shown. */
  onPick?: (day: PlainDate) => void;
  /** violet: with the month's name in the middle, between the arrows. */
  tone?: 'brand' | 'violet';
  /** For days that are far away: month and year can be chosen from lists too. Takes a first and a last day. */
  hasLists?: boolean;
}

/** One month at a time, with arrows to the others. For a single day, and to show which days are taken. */
export function PagedCalendar({
  onPick,
  tone = 'brand',
  hasLists = false,
  ...days
}: PagedCalendarProps): ReactNode {
  const [month, setMonth] = useState<Month>(() => startOf(days));
  const { reachable, keys } = useDayKeys(days, setMonth);
  const { first, last } = days;
  const isHere = (day: PlainDate | undefined): boolean =>
    day !== undefined && monthsBetween(month, day) === 0;
  // From a day that can't be chosen, the arrow keys would lead nowhere.
  const firstHere = first && isHere(first) ? first : { ...month, day: 1 };

  // A week that disappears below the pinned names goes as a whole.
  const pinnedRef = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const pinned = pinnedRef.current;
    if (!pinned) return undefined;
    const barHeight = parseFloat(getComputedStyle(pinned).top) + pinned.offsetHeight;
    const weeks = pinned.nextElementSibling?.querySelectorAll('tbody > tr') ?? [];
    return fadeWhenCut(weeks, { scroller: scrollerAround(pinned), barHeight });
  }, [month]);

  return (
    <div {...keys}>
      <div ref={pinnedRef} className={styles.pinned}>
        <WeekdayRow />
        <div className={styles.head} data-tone={tone}>
          {hasLists && first && last ? (
            <MonthLists month={month} first={first} last={last} onChange={setMonth} />
          ) : (
            <h3 className={classNames(text.inkBold17, styles.title)} aria-live="polite">
              {monthTitle(month)}
            </h3>
          )}
          <MonthArrows month={month} first={first} last={last} onTurn={setMonth} />
        </div>
      </div>
      <div className={styles.weeks}>
        <MonthTable
          month={month}
          lookOf={looksOfDays(days)}
          onPick={onPick}
          reachable={isHere(reachable) ? reachable : firstHere}
          tone={tone}
        />
      </div>
    </div>
  );
}

interface MonthArrowsProps extends Pick<CalendarDays, 'first' | 'last'> {
  month: Month;
  onTurn: (month: Month) => void;
}

/** To the month before and the one after, as far as there are days to choose. */
function MonthArrows({ month, first, last, onTurn }: MonthArrowsProps): ReactNode {
  const isFirst = first !== undefined && monthsBetween(first, month) <= 0;
  const isLast = last !== undefined && monthsBetween(month, last) <= 0;
  return (
    <>
      <IconButton
        label={pair('Previous month', 'الشهر السابق')}
        onPressed={isFirst ? undefined : () => onTurn(addMonths(month, -1))}
        className={styles.arrow}
      >
        <ChevronLeft size="22rem" strokeWidth={2.4} aria-hidden data-mirrored />
      </IconButton>
      <IconButton
        label={pair('Next month', 'الشهر التالي')}
        onPressed={isLast ? undefined : () => onTurn(addMonths(month, 1))}
        className={styles.arrow}
      >
        <ChevronRight size="22rem" strokeWidth={2.4} aria-hidden data-mirrored />
      </IconButton>
    </>
  );
}
