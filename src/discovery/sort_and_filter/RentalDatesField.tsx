/*
 * Shows the chosen rental days as one line in a read-only form field and opens a sheet of dates on
 * a tap. The field keeps nothing itself: a choice shows once the parent passes the new dates in.
 */
import CalendarDays from 'lucide-react/icons/calendar-days';
import type { ReactNode } from 'react';

import type { DayRange } from '#core/day_arithmetic.ts';
import { formatShortDate } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { showFilterDatesSheet } from './FilterDatesSheet.tsx';

interface RentalDatesFieldProps {
  dates: DayRange | undefined;
  /**
   * The sheet gets this very function, so nothing here checks or alters the days before the parent
   * sees them.
   */
  onChoose: (dates: DayRange | undefined) => void;
}

/** The days on which the member needs the item; without them any day will do. */
export function RentalDatesField({ dates, onChoose }: RentalDatesFieldProps): ReactNode {
  return (
    <AppFormField
      label={pair('Rental Date Range', 'فترة الإيجار')}
      labelStyle={text.inkBold16}
      labelGap={14}
      hint={pair('Select rental dates', 'اختر تواريخ الإيجار')}
      value={dates ? `${formatShortDate(dates.first)} - ${formatShortDate(dates.last)}` : ''}
      readOnly
      onTap={() => showFilterDatesSheet({ dates, onChoose })}
      end={<CalendarDays size="20rem" strokeWidth={2} aria-hidden />}
    />
  );
}
