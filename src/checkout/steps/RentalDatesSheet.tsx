/*
 * Lets the renter mark a first and a last day in a scrolling calendar and takes them as the rental
 * period. The range is checked against the current day on each render, and the period, the next
 * question and the priced length all follow from it. Excluded days are reported at the pick
 * already, but only the check at the button holds the answer back.
 */
import type { ReactNode } from 'react';

import { isBefore } from '#core/day_arithmetic.ts';
import { pair } from '#core/language.ts';
import type { PlainDate } from '#core/plain_date.ts';
import { countExcludedDays } from '#orders/period/availability.ts';
import {
  consecutiveDaysText,
  countDays,
  daysPeriod,
  daysPeriodProblem,
  daysStillFree,
  hasExcludedDays,
} from '#orders/period/rental_period.ts';
import { useAvailability } from '#orders/period/use_availability.ts';
import { type RentalDraft, useAnswer } from '#orders/request/rental_draft.ts';
import { questionAfterPeriod } from '#orders/request/request_steps.ts';
import { pickInRange } from '#ui_kit/calendar/month_days.ts';
import { ScrollingCalendar } from '#ui_kit/calendar/ScrollingCalendar.tsx';
import { showFailure } from '#ui_kit/feedback/feedback.tsx';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { useProceed } from '../use_proceed.ts';
import { confirmUpdate } from './confirm_update.tsx';
import { PeriodBar } from './PeriodBar.tsx';

/** The days from which and until which the renter wants the item. */
export function RentalDatesSheet({ draft }: { draft: RentalDraft }): ReactNode {
  const { now, availability, calendarDays } = useAvailability(draft.request, 'days');
  const [chosen, setRange] = useAnswer(draft, ({ period: answer }) =>
    daysStillFree(answer, availability, now),
  );
  // Over midnight its first day is gone.
  const range = chosen && !isBefore(chosen.first, now.today) ? chosen : null;
  const proceed = useProceed(draft, 'period');

  // A first day without a last one counts as a period of that single day.
  const period = range && daysPeriod(range.first, range.last ?? range.first);
  const next = questionAfterPeriod(draft, period);
  // Excluded days aren't charged: where countDays gives 5 and one day is excluded, the length is
  // 4. A lone first day makes 1, and no range makes 0.
  const days = range?.last
    ? countDays(daysPeriod(range.first, range.last)) -
      countExcludedDays(availability, range.first, range.last)
    : Number(range !== null);

  function pick(day: PlainDate): void {
    // Builds on the checked range rather than the stored one, so a first day that has passed can't
    // become the start of a new range.
    const picked = pickInRange(range, day);
    setRange(picked);
    if (picked.last && hasExcludedDays(daysPeriod(picked.first, picked.last), availability)) {
      void showFailure(consecutiveDaysText());
    }
  }

  async function proceedWithDays(): Promise<void> {
    // The button is enabled even without a range, so the period may be null here and goes through
    // the check like any other. A problem is shown and ends the attempt before any confirmation.
    const problem = daysPeriodProblem(period, draft.request.item, availability);
    if (problem) void showFailure(problem);
    else if (await confirmUpdate(draft, 'period', { period })) void proceed({ period });
  }

  return (
    <RequestStepPage
      draft={draft}
      step="period"
      title={pair('Choose Rental Period', 'اختر فترة الايجار')}
      footer={
        <PeriodBar draft={draft} next={next} length={{ days }} onPressed={() => void proceedWithDays()} />
      }
    >
      <ScrollingCalendar {...calendarDays} chosen={range} onPick={pick} />
    </RequestStepPage>
  );
}
