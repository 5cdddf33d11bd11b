/*
 * Has the renter choose one day and then hours within it, and takes both as the rental period.
 * Only the period is stored; the day and the hours are read back from it on each render and
 * dropped when they are no longer free. Picking a day stores it with no hours, so the hours are
 * chosen anew for each pick.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { type PlainDate, readHour } from '#core/plain_date.ts';
import { areAvailable, buildHourCells } from '#orders/period/availability.ts';
import { toggleHour, type ChosenHours } from '#orders/period/hour_choice.ts';
import { HourChooser } from '#orders/period/HourChooser.tsx';
import { dayStillFree, hoursPeriod, type RentalPeriod } from '#orders/period/rental_period.ts';
import { useAvailability } from '#orders/period/use_availability.ts';
import { type RentalDraft, useAnswer } from '#orders/request/rental_draft.ts';
import { questionAfterPeriod } from '#orders/request/request_steps.ts';
import { PagedCalendar } from '#ui_kit/calendar/PagedCalendar.tsx';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { useProceed } from '../use_proceed.ts';
import { confirmUpdate } from './confirm_update.tsx';
import { PeriodBar } from './PeriodBar.tsx';

/** A day, and the hours of it for which the renter wants the item. */
export function RentalPeriodChooser({ draft }: { draft: RentalDraft }): ReactNode {
  // With a minimum of 3, two chosen hours leave the button without a handler and a third one
  // enables it.
  const { minimumHours } = draft.request.item;
  const { now, availability, calendarDays } = useAvailability(draft.request, 'hours');
  const [period, setPeriod] = useAnswer(draft, (request) => request.period);
  const day = dayStillFree(period, availability, now);
  const hours = hoursOf(period);
  // Without a free day there are no cells, and the hour chooser isn't shown either.
  const hourCells = day ? buildHourCells(availability, day, now) : [];
  // They go once they can't be had, such as after a change of the quantity.
  const chosenHours = areAvailable(hours, hourCells) ? hours : [];
  // Stays null until a day is chosen; the question worked out from it sets the words on the
  // button.
  const next = questionAfterPeriod(draft, day && hoursPeriod(day, chosenHours));
  const proceed = useProceed(draft, 'period');

  // The day comes in as a parameter because TypeScript doesn't carry the button's null check into
  // a function declaration.
  async function proceedWithHours(from: PlainDate): Promise<void> {
    const answer = { period: hoursPeriod(from, chosenHours) };
    if (await confirmUpdate(draft, 'period', answer)) void proceed(answer);
  }

  return (
    <RequestStepPage
      draft={draft}
      step="period"
      title={pair('Choose Rental Period', 'اختر فترة الايجار')}
      footer={
        <PeriodBar
          draft={draft}
          next={next}
          length={{ hours: chosenHours.length }}
          onPressed={day && chosenHours.length >= minimumHours ? () => void proceedWithHours(day) : undefined}
        />
      }
    >
      <PagedCalendar
        {...calendarDays}
        chosen={day && [day]}
        onPick={(picked) => setPeriod(hoursPeriod(picked, []))}
      />
      {day && (
        <HourChooser
          cells={hourCells}
          chosen={chosenHours}
          minimum={minimumHours}
          toggle={toggleHour}
          onChange={(changed) => setPeriod(hoursPeriod(day, changed))}
        />
      )}
    </RequestStepPage>
  );
}

/**
 * A period in days has no hours to show, so coming from one starts with an empty choice. Only the
 * start of each rented hour is read, and a start that can't be read counts as hour 0.
 */
function hoursOf(period: RentalPeriod | null): ChosenHours {
  if (!period || period.rentForDays) return [];
  return period.rentalHours.map(({ fromHour }) => readHour(fromHour) ?? 0);
}
