/*
 * Draws one month as a table of weeks, with a button in each day when there is an `onPick`, and a
 * mere figure otherwise. MonthTable asks `lookOf` about each day and hands the answer to Day as
 * plain values, so that the memoized Day is skipped when none of them changed. A tap goes from Day
 * through the steady `pick` to the newest `onPick`. The titles at the end name the table and its
 * days for screen readers.
 */
import { memo, useCallback, useEffect, useRef, type ReactNode } from 'react';

import { isSameDay } from '#core/day_arithmetic.ts';
import { monthName } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { marketTime } from '#core/market_time.ts';
import { writePlainDate, type PlainDate } from '#core/plain_date.ts';

import { weeksOf, type DayLook, type Month } from './month_days.ts';
import styles from './MonthTable.module.css';
import { weekdayNames } from './WeekdayRow.tsx';

interface MonthTableProps {
  month: Month;
  /**
   * Asked anew for each day whenever the table is drawn. It may return a new object each time,
   * since that is taken apart before Day gets it.
   */
  lookOf: (day: PlainDate) => DayLook;
  /** Without it the days are only shown. */
  onPick?: ((day: PlainDate) => void) | undefined;
  /** The one day that the keyboard's tab key reaches; the arrow keys lead on from there. */
  reachable?: PlainDate | undefined;
  tone?: 'brand' | 'violet';
}

/** The days of one month. Pages take a whole calendar: `ScrollingCalendar` or `PagedCalendar`. */
export function MonthTable({ month, lookOf, onPick, reachable, tone = 'brand' }: MonthTableProps): ReactNode {
  const { today } = marketTime();
  // A caller may pass a new function at every drawing. The ref holds the newest, so `pick` can
  // stay the same function and doesn't make each Day draw again.
  const latest = useRef(onPick);
  // Has no dependencies, so it runs after every drawing. With an outdated `onPick` that still
  // knows no range, a second tap would begin a range instead of ending it.
  useEffect(() => {
    latest.current = onPick;
  });
  const pick = useCallback((day: PlainDate) => latest.current?.(day), []);
  return (
    <table className={styles.month} aria-label={monthTitle(month)} data-tone={tone}>
      <thead className={styles.weekdays}>
        <tr>
          {weekdayNames().map((name) => (
            <th key={name} scope="col">
              {name}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {weeksOf(month).map((week, index) => (
          <tr key={index}>
            {week.map((day, place) => {
              if (!day) return <td key={place} aria-hidden />;
              // `band` can be a new object at each call, which memo would take for a change. As a
              // string it compares by value: "begins ends" for a single day, neither word in the
              // middle of a row. Null leaves the attribute out.
              const { band, ...look } = lookOf(day);
              return (
                <Day
                  key={place}
                  {...day}
                  {...look}
                  band={band && [band.begins && 'begins', band.ends && 'ends'].filter(Boolean).join(' ')}
                  isToday={isSameDay(day, today)}
                  isReachable={reachable !== undefined && isSameDay(day, reachable)}
                  onPick={onPick && pick}
                />
              );
            })}
          </tr>
        ))}
      </tbody>
    </table>
  );
}

interface DayProps extends PlainDate, Omit<DayLook, 'band'> {
  band: string | null;
  isToday: boolean;
  isReachable: boolean;
  onPick: ((day: PlainDate) => void) | undefined;
}

/** A tap changes one day or two of a year: only those are drawn anew. */
const Day = memo(function Day(props: DayProps): ReactNode {
  const {
    year,
    month,
    day: number,
    kind,
    isBlocked,
    canBeChosen,
    band,
    isToday,
    isReachable,
    onPick,
  } = props;
  const day = { year, month, day: number };
  const figure = <span>{number}</span>;
  // `aria-disabled` doesn't stop clicks as `disabled` would, so the click handler asks
  // `canBeChosen` itself. In return such a day can still take the focus, and the arrow keys can
  // pass over it.
  return (
    <td
      className={styles.day}
      data-kind={kind}
      data-blocked={isBlocked}
      data-band={band}
      data-today={isToday}
    >
      {onPick ? (
        <button
          type="button"
          aria-label={dayTitle(day)}
          aria-pressed={kind === 'chosen' || kind === 'between'}
          aria-disabled={!canBeChosen}
          aria-current={isToday ? 'date' : undefined}
          // oxlint-disable-next-line jsx-a11y/role-supports-aria-props -- every role takes it; the rule is older than that
          aria-description={kind === 'current' ? pair('Current period', 'الفترة الحالية') : undefined}
          data-day={writePlainDate(day)}
          tabIndex={isReachable ? 0 : -1}
          onClick={() => canBeChosen && onPick(day)}
        >
          {figure}
        </button>
      ) : (
        <span role="img" aria-label={spokenDay(day, props)}>
          {figure}
        </span>
      )}
    </td>
  );
});

/** "December 2026". */
export function monthTitle({ year, month }: Month): string {
  return `${monthName(month)} ${year}`;
}

function dayTitle(day: PlainDate): string {
  return `${day.day} ${monthTitle(day)}`;
}

/** Of a day that can't be tapped: a button tells by itself what it is. */
function spokenDay(day: PlainDate, { isBlocked, kind }: Pick<DayLook, 'isBlocked' | 'kind'>): string {
  const isChosen = kind === 'chosen' || kind === 'between';
  // Blocked goes first: a blocked day in the middle of a range is read as "5 April 2027, not
  // available", not as selected.
  const state = isBlocked ? pair('not available', 'غير متوفر') : isChosen && pair('selected', 'محدد');
  return state ? dayTitle(day) + pair(', ', '، ') + state : dayTitle(day);
}
