/*
 * Lets a member pick a birth date in a calendar and confirm it. A pick changes only the dialog's
 * own state and the date written at the top. The caller hears of it through onChosen when a button
 * is pressed: OK passes the date, Cancel passes nothing.
 */
import { useState, type ReactNode } from 'react';

import { formatDateForLanguage } from '#core/formatting.ts';
import { pair, upperLabel } from '#core/language.ts';
import type { PlainDate } from '#core/plain_date.ts';
import { PagedCalendar } from '#ui_kit/calendar/PagedCalendar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { firstBirthDate, lastBirthDate } from './birth_days.ts';
import styles from './BirthDateCalendar.module.css';

interface BirthDateCalendarProps {
  /**
   * The date that is marked when the calendar opens.
   */
  from: PlainDate;
  /** Without a date when the member leaves it. */
  onChosen: (date?: PlainDate) => void;
}

export function BirthDateCalendar({ from, onChosen }: BirthDateCalendarProps): ReactNode {
  // Takes from as its start and does not follow later changes of it. OK without a pick therefore
  // hands back from itself.
  const [date, setDate] = useState(from);
  const button = classNames(text.brandBold13, text.capitals);
  return (
    <div className={styles.dialog}>
      <p className={classNames(text.brandBold20, styles.chosen)} aria-live="polite">
        {formatDateForLanguage(date)}
      </p>
      <PagedCalendar
        first={firstBirthDate}
        last={lastBirthDate()}
        chosen={[date]}
        onPick={setDate}
        hasLists
      />
      <div className={styles.actions}>
        <button type="button" className={button} onClick={() => onChosen()} data-easy-tap>
          {upperLabel(pair('Cancel', 'إلغاء'))}
        </button>
        <button type="button" className={button} onClick={() => onChosen(date)} data-easy-tap>
          {upperLabel(pair('OK', 'موافق'))}
        </button>
      </div>
    </div>
  );
}
