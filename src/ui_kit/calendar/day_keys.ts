import {
  startTransition,
  useRef,
  useState,
  type FocusEvent,
  type HTMLAttributes,
  type KeyboardEvent,
  type RefObject,
} from 'react';
import { flushSync } from 'react-dom';

import { addDays, daysInMonth, isBefore, weekdayOf } from '#core/day_arithmetic.ts';
import { marketTime } from '#core/market_time.ts';
import { startSide } from '#core/navigation/motion.ts';
import { readPlainDate, writePlainDate, type PlainDate } from '#core/plain_date.ts';

import { addMonths, type CalendarDays } from './month_days.ts';

interface DayKeys {
  /** The day that the tab key reaches. */
  reachable: PlainDate;
  /** For the element around the days. */
  keys: Pick<HTMLAttributes<HTMLElement>, 'onFocus' | 'onKeyDown'> & {
    ref: RefObject<HTMLDivElement | null>;
  };
}

/** Arrow keys go from day to day and from week to week, "page up" and "page down" from month to month. */
export function useDayKeys(days: CalendarDays, showMonthOf?: (day: PlainDate) => void): DayKeys {
  const ref = useRef<HTMLDivElement>(null);
  const [reachable, setReachable] = useState(() => startOf(days));

  const follow = ({ target }: FocusEvent): void => {
    const day = dayOf(target);
    // The tap that brings the focus has something to show first.
    if (day) startTransition(() => setReachable(day));
  };

  const pressKey = (event: KeyboardEvent): void => {
    const from = dayOf(event.target);
    const to = from && goals[event.key]?.(from);
    if (!to) return;
    event.preventDefault();
    if ((days.first && isBefore(to, days.first)) || (days.last && isBefore(days.last, to))) return;
    flushSync(() => {
      setReachable(to);
      showMonthOf?.(to);
    });
    ref.current?.querySelector<HTMLElement>(`[data-day="${writePlainDate(to)}"]`)?.focus();
  };

  return { reachable, keys: { ref, onFocus: follow, onKeyDown: pressKey } };
}

/** Where whoever opens a calendar looks first. */
export function startOf({ chosen, current, first, last }: CalendarDays): PlainDate {
  const { today } = marketTime();
  const chosenFirst = chosen && 'first' in chosen ? chosen.first : chosen?.[0];
  if (chosenFirst) return chosenFirst;
  // A rental goes on where it ends, which may be months after its beginning.
  const wanted = current ? addDays(current.last ?? current.first, 1) : today;
  if (first && isBefore(wanted, first)) return first;
  return last && isBefore(last, wanted) ? last : wanted;
}

const goals: Record<string, (from: PlainDate) => PlainDate> = {
  ArrowLeft: (from) => addDays(from, -startSide()),
  ArrowRight: (from) => addDays(from, startSide()),
  ArrowUp: (from) => addDays(from, -7),
  ArrowDown: (from) => addDays(from, 7),
  Home: (from) => addDays(from, -weekdayOf(from)),
  End: (from) => addDays(from, 6 - weekdayOf(from)),
  PageUp: (from) => inMonth(from, -1),
  PageDown: (from) => inMonth(from, 1),
};

function inMonth({ day, ...month }: PlainDate, months: number): PlainDate {
  const other = addMonths(month, months);
  return { ...other, day: Math.min(day, daysInMonth(other)) };
}

function dayOf(element: EventTarget): PlainDate | null {
  return element instanceof HTMLElement ? readPlainDate(element.dataset['day']) : null;
}
