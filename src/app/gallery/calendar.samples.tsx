/*
 * Shows both kinds of calendar in several states, with most days counted from the market's today,
 * so that the samples keep their shape whenever they are opened. The chosen days live in React
 * state here: a calendar reports a tapped day through onPick, the state changes, and the new
 * choice goes back in as chosen. Ranges pass through pickInRange on the way, while single days are
 * stored as they come.
 */
import { useState, type ReactNode } from 'react';

import { addDays, type DayRange } from '#core/day_arithmetic.ts';
import { marketTime } from '#core/market_time.ts';
import type { PlainDate } from '#core/plain_date.ts';
import { pickInRange } from '#ui_kit/calendar/month_days.ts';
import { PagedCalendar } from '#ui_kit/calendar/PagedCalendar.tsx';
import { ScrollingCalendar } from '#ui_kit/calendar/ScrollingCalendar.tsx';

import { Sample } from './SampleFrames.tsx';

const inDays = (days: number): PlainDate => addDays(marketTime().today, days);
/**
 * Worked out once, when the module loads, while the components call inDays again at each render.
 * The day at 40 still falls inside the first calendar's 45 days.
 */
const blocked = [4, 14, 15, 16, 40].map(inDays);

export function CalendarSamples(): ReactNode {
  // Days 5 to 12 lie between the blocked days 4 and 14, so the starting range holds no blocked
  // day.
  const [range, setRange] = useState<DayRange>({ first: inDays(5), last: inDays(12) });
  // Starts at 4, the day after the current period ends at 3.
  const [newDays, setNewDays] = useState<DayRange>({ first: inDays(4), last: inDays(7) });
  return (
    <>
      <Sample name="ScrollingCalendar: a range, blocked days" isWide>
        <ScrollingCalendar
          first={marketTime().today}
          last={inDays(45)}
          blocked={blocked}
          chosen={range}
          onPick={(day) => setRange(pickInRange(range, day))}
        />
      </Sample>
      <Sample name="ScrollingCalendar: beside the current period; violet" isWide>
        <ScrollingCalendar
          first={inDays(-3)}
          last={inDays(30)}
          current={{ first: inDays(-3), last: inDays(3) }}
          chosen={newDays}
          onPick={(day) => setNewDays(pickInRange(newDays, day))}
          tone="violet"
        />
      </Sample>
    </>
  );
}

export function PagedCalendarSamples(): ReactNode {
  const [day, setDay] = useState(inDays(3));
  const [birthday, setBirthday] = useState<PlainDate>({ year: 1990, month: 1, day: 14 });
  return (
    <>
      <Sample name="PagedCalendar: one day" isWide>
        <PagedCalendar
          first={marketTime().today}
          last={inDays(150)}
          blocked={blocked}
          chosen={[day]}
          onPick={setDay}
        />
      </Sample>
      <Sample name="PagedCalendar: only to look at; violet" isWide>
        <PagedCalendar blocked={blocked} tone="violet" />
      </Sample>
      <Sample name="PagedCalendar: with lists" isWide>
        <PagedCalendar
          first={{ year: 1900, month: 1, day: 1 }}
          last={marketTime().today}
          chosen={[birthday]}
          onPick={setBirthday}
          hasLists
        />
      </Sample>
    </>
  );
}
