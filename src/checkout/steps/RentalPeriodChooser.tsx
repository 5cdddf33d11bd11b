import { useMemo, useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { readPlainDate, type PlainDate } from '#core/plain_date.ts';
import { availabilityOf, buildHourCells, calendarDaysOf, readHour } from '#orders/period/availability.ts';
import { toggleHour, type ChosenHours } from '#orders/period/hour_choice.ts';
import { hoursPeriod, type RentalPeriod } from '#orders/period/rental_period.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { PagedCalendar } from '#ui_kit/calendar/PagedCalendar.tsx';
import { showErrorSheet } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { useProceed } from '../request_step.ts';
import { RequestStepPage } from '../RequestStepPage.tsx';
import { confirmUpdate } from './confirm_update.ts';
import { PeriodBar } from './PeriodBar.tsx';
import styles from './RentalPeriodChooser.module.css';

/** A day, and the hours of it for which the renter wants the item. */
export function RentalPeriodChooser({ draft }: { draft: RentalDraft }): ReactNode {
  const { item, blockedDays } = draft.request;
  const availability = useMemo(() => availabilityOf(item, 'hours', blockedDays), [item, blockedDays]);
  const calendarDays = useMemo(() => calendarDaysOf(availability), [availability]);
  const [day, setDay] = useState(() => dayOf(draft.request.period));
  const [chosenHours, setChosenHours] = useState(() => hoursOf(draft.request.period));
  const hourCells = useMemo(() => (day ? buildHourCells(availability, day) : []), [availability, day]);
  const proceed = useProceed(draft, 'period');

  function pickDay(picked: PlainDate): void {
    setDay(picked);
    setChosenHours([]);
  }

  function tapHour(hour: number): void {
    const toggled = toggleHour(chosenHours, hour);
    if (toggled) setChosenHours(toggled);
    else {
      void showErrorSheet({
        message: pair('Please choose consecutive hours.', 'الرجاء اختيار ساعات متتالية.'),
      });
    }
  }

  async function proceedWithHours(from: PlainDate): Promise<void> {
    if (draft.purpose === 'change of order' && !(await confirmUpdate())) return;
    void proceed({ period: hoursPeriod(from, chosenHours) });
  }

  return (
    <RequestStepPage
      draft={draft}
      step="period"
      title={pair('Choose Rental Period', 'اختر فترة الايجار')}
      footer={
        <PeriodBar
          draft={draft}
          length={{ hours: chosenHours.length }}
          onPressed={
            day && chosenHours.length >= item.minimumHours ? () => void proceedWithHours(day) : undefined
          }
        />
      }
    >
      <PagedCalendar {...calendarDays} chosen={day && [day]} onPick={pickDay} />
      {day && (
        <section className={styles.hours}>
          <h2 className={classNames(text.inkBold15, text.headline)}>{chosenHoursText(chosenHours.length)}</h2>
          <p className={classNames(text.inkRegular12, text.paragraph, styles.minimum)}>
            {minimumText(item.minimumHours)}
          </p>
          <div className={styles.grid}>
            {hourCells.map(({ hour, available }) => (
              <button
                key={hour}
                type="button"
                className={styles.hour}
                disabled={!available}
                aria-pressed={chosenHours.includes(hour)}
                onClick={() => tapHour(hour)}
              >
                {hour}:00 - {hour + 1}:00
              </button>
            ))}
          </div>
        </section>
      )}
    </RequestStepPage>
  );
}

function dayOf(period: RentalPeriod | null): PlainDate | null {
  return period && !period.rentForDays ? readPlainDate(period.rentalDay) : null;
}

function hoursOf(period: RentalPeriod | null): ChosenHours {
  if (!period || period.rentForDays) return [];
  return period.rentalHours.map(({ fromHour }) => readHour(fromHour) ?? 0);
}

function chosenHoursText(count: number): string {
  if (count === 0) {
    return pair('Select preferred times to rent the item.', 'حدد أوقاتك المفضلة لاستئجار الغرض.');
  }
  const hours = count === 1 ? 'selected hour.' : 'selected hours';
  return `${count} ${pair(hours, 'عدد الساعات المختارة')}`;
}

function minimumText(hours: number): string {
  const unit = hours === 1 ? pair('hour is', 'الساعة') : pair('hours are', 'ساعات');
  const minimum = pair('A minimum', 'الحد الأدنى');
  const required = pair('required to proceed with the reservation.', 'مطلوب لفترة الإيجار');
  return `${minimum} ${hours} ${unit} ${required}`;
}
