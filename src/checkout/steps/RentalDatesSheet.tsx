import { useMemo, type ReactNode } from 'react';

import type { DayRange } from '#core/day_arithmetic.ts';
import { pair } from '#core/language.ts';
import { useMarketTime } from '#core/market_time.ts';
import { readPlainDate, type PlainDate } from '#core/plain_date.ts';
import { availabilityOf, calendarDaysOf, countExcludedDays } from '#orders/period/availability.ts';
import {
  consecutiveDaysText,
  countDays,
  daysPeriod,
  daysPeriodProblem,
  hasExcludedDays,
  type RentalPeriod,
} from '#orders/period/rental_period.ts';
import { type RentalDraft, useAnswer } from '#orders/request/rental_draft.ts';
import { pickInRange } from '#ui_kit/calendar/month_days.ts';
import { ScrollingCalendar } from '#ui_kit/calendar/ScrollingCalendar.tsx';
import { showErrorSheet } from '#ui_kit/feedback/feedback.tsx';

import { useProceed } from '../request_step.ts';
import { RequestStepPage } from '../RequestStepPage.tsx';
import { confirmUpdate } from './confirm_update.ts';
import { PeriodBar } from './PeriodBar.tsx';

/** The days from which and until which the renter wants the item. */
export function RentalDatesSheet({ draft }: { draft: RentalDraft }): ReactNode {
  const { item, blockedDays } = draft.request;
  const availability = useMemo(() => availabilityOf(item, 'days', blockedDays), [item, blockedDays]);
  const now = useMarketTime();
  const calendarDays = useMemo(() => calendarDaysOf(availability, now), [availability, now]);
  const [range, setRange] = useAnswer(draft, ({ period: chosen }) => rangeOf(chosen));
  const proceed = useProceed(draft, 'period');

  const period = range && daysPeriod(range.first, range.last ?? range.first);
  const days = range?.last
    ? countDays(daysPeriod(range.first, range.last)) -
      countExcludedDays(availability, range.first, range.last)
    : Number(range !== null);

  function pick(day: PlainDate): void {
    const picked = pickInRange(range, day);
    setRange(picked);
    if (picked.last && hasExcludedDays(daysPeriod(picked.first, picked.last), availability)) {
      void showErrorSheet({ message: consecutiveDaysText() });
    }
  }

  async function proceedWithDays(): Promise<void> {
    const problem = daysPeriodProblem(period, item, availability);
    if (problem) void showErrorSheet({ message: problem, showCloseIcon: true });
    else if (draft.purpose !== 'change of order' || (await confirmUpdate())) void proceed({ period });
  }

  return (
    <RequestStepPage
      draft={draft}
      step="period"
      title={pair('Choose Rental Period', 'اختر فترة الايجار')}
      footer={<PeriodBar draft={draft} length={{ days }} onPressed={() => void proceedWithDays()} />}
    >
      <ScrollingCalendar {...calendarDays} chosen={range} onPick={pick} />
    </RequestStepPage>
  );
}

function rangeOf(period: RentalPeriod | null): DayRange | null {
  if (!period?.rentForDays) return null;
  const first = readPlainDate(period.fromDate);
  return first && { first, last: readPlainDate(period.toDate) };
}
