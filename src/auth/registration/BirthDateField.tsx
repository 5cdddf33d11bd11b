/*
 * Shows the birth date as text and opens a picker when it is tapped. The text is read into a
 * PlainDate for the picker, and what is chosen is written back as text for onChange. The Android
 * calendar reports at most one date, when it closes; the wheels used elsewhere report while they
 * are still open.
 */
import CalendarDays from 'lucide-react/icons/calendar-days';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { showDialog, showSheet } from '#core/navigation/overlays.ts';
import { type PlainDate, readPlainDate, writePlainDate } from '#core/plain_date.ts';
import { isAndroid } from '#platform/platform_name.ts';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';

import { usualBirthDate } from './birth_days.ts';
import { BirthDateCalendar } from './BirthDateCalendar.tsx';
import { BirthDateWheels } from './BirthDateWheels.tsx';

interface BirthDateFieldProps {
  /** "yyyy-MM-dd", or empty. */
  value: string;
  onChange: (birthDate: string) => void;
  /**
   * Locks the date: the field gets a different fill and no tap handler. The inner field is
   * read-only in either case, because the date is chosen and not typed.
   */
  readOnly: boolean;
}

export function BirthDateField({ value, onChange, readOnly }: BirthDateFieldProps): ReactNode {
  const choose = (): void => {
    // When no date can be read from the value, the picker starts at usualBirthDate. That alone
    // changes nothing in the form; onChange waits for a choice.
    void chooseBirthDate(readPlainDate(value) ?? usualBirthDate, (chosen) =>
      onChange(writePlainDate(chosen)),
    );
  };
  return (
    <AppFormField
      label={pair('When is your birthday?', 'اختر عيد ميلادك')}
      labelGap={16}
      hint="(YY/MM/DD)"
      value={value}
      readOnly
      {...(readOnly ? { fill: 'var(--line)' } : { onTap: choose })}
      end={<CalendarDays size="20rem" strokeWidth={2.2} aria-hidden />}
    />
  );
}

/** Each system's own way: a calendar to confirm, or wheels whose every movement counts. */
async function chooseBirthDate(from: PlainDate, onChosen: (date: PlainDate) => void): Promise<void> {
  const look = { dismissible: true, label: pair('When is your birthday?', 'اختر عيد ميلادك') };
  if (isAndroid()) {
    const chosen = await showDialog<PlainDate>(
      (close) => <BirthDateCalendar from={from} onChosen={close} />,
      look,
    );
    // Cancel closes the dialog without a date, and the field then keeps the value it had.
    if (chosen) onChosen(chosen);
  } else {
    // Nothing is read from the sheet when it closes, since onChange has passed on every turn by
    // then. Closing it does not undo them.
    await showSheet(() => <BirthDateWheels from={from} onChange={onChosen} />, look);
  }
}
