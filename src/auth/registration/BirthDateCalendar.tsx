import ChevronDown from 'lucide-react/icons/chevron-down';
import ChevronLeft from 'lucide-react/icons/chevron-left';
import ChevronRight from 'lucide-react/icons/chevron-right';
import { useState, type ReactNode } from 'react';

import { formatDateForLanguage } from '#core/formatting.ts';
import { pair, upperLabel } from '#core/language.ts';
import type { PlainDate } from '#core/plain_date.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import {
  birthYears,
  daysOf,
  firstBirthYear,
  lastBirthDate,
  monthName,
  monthsOf,
  nearestBirthDate,
} from './birth_days.ts';
import styles from './BirthDateCalendar.module.css';

interface BirthDateCalendarProps {
  from: PlainDate;
  /** Without a date when the member leaves it. */
  onChosen: (date?: PlainDate) => void;
}

/** A month to tap a day in; year and month are chosen from lists, since birthdays are far away. */
export function BirthDateCalendar({ from, onChosen }: BirthDateCalendarProps): ReactNode {
  const last = lastBirthDate();
  const [date, setDate] = useState(from);
  const { year, month, day } = date;
  const weekdayOfFirst = new Date(year, month - 1, 1).getDay();

  const turnTo = (changed: Partial<PlainDate>): void =>
    setDate(nearestBirthDate({ ...date, ...changed }, last));
  const turnBack = (): void => turnTo(month > 1 ? { month: month - 1 } : { year: year - 1, month: 12 });
  const turnOn = (): void => turnTo(month < 12 ? { month: month + 1 } : { year: year + 1, month: 1 });
  const isFirstMonth = year === firstBirthYear && month === 1;
  const isLastMonth = year === last.year && month === last.month;

  return (
    <div className={styles.calendar}>
      <p className={classNames(text.brandBold20, styles.chosen)} aria-live="polite">
        {formatDateForLanguage(date)}
      </p>
      <div className={styles.month}>
        <Choice
          label={pair('Month', 'الشهر')}
          values={monthsOf(year, last)}
          value={month}
          write={monthName}
          onChange={(chosen) => turnTo({ month: chosen })}
        />
        <Choice
          label={pair('Year', 'السنة')}
          values={birthYears(last)}
          value={year}
          onChange={(chosen) => turnTo({ year: chosen })}
        />
        <IconButton
          label={pair('Previous month', 'الشهر السابق')}
          onPressed={() => isFirstMonth || turnBack()}
          className={styles.back}
        >
          <ChevronLeft size="22rem" strokeWidth={2.4} aria-hidden data-mirrored />
        </IconButton>
        <IconButton label={pair('Next month', 'الشهر التالي')} onPressed={() => isLastMonth || turnOn()}>
          <ChevronRight size="22rem" strokeWidth={2.4} aria-hidden data-mirrored />
        </IconButton>
      </div>

      <div className={styles.days}>
        {pair('S M T W T F S', 'ح ن ث ر خ ج س')
          .split(' ')
          .map((letter, index) => (
            <span key={index} className={classNames(text.inkRegular12, styles.weekday)} aria-hidden>
              {letter}
            </span>
          ))}
        {daysOf(year, month, last).map((each) => (
          <button
            key={each}
            type="button"
            className={classNames(text.inkRegular14, styles.day)}
            style={each === 1 ? { gridColumnStart: weekdayOfFirst + 1 } : undefined}
            aria-pressed={each === day}
            onClick={() => setDate({ year, month, day: each })}
          >
            <span className={text.levelled}>{each}</span>
          </button>
        ))}
      </div>

      <div className={styles.actions}>
        <button type="button" className={text.brandBold13} onClick={() => onChosen()} data-easy-tap>
          {upperLabel(pair('Cancel', 'إلغاء'))}
        </button>
        <button type="button" className={text.brandBold13} onClick={() => onChosen(date)} data-easy-tap>
          {upperLabel(pair('OK', 'موافق'))}
        </button>
      </div>
    </div>
  );
}

interface ChoiceProps {
  label: string;
  values: readonly number[];
  value: number;
  write?: (value: number) => string;
  onChange: (value: number) => void;
}

function Choice({ label, values, value, write = String, onChange }: ChoiceProps): ReactNode {
  return (
    <span className={styles.choice}>
      <select
        className={text.inkBold15}
        aria-label={label}
        value={value}
        onChange={(event) => onChange(Number(event.target.value))}
      >
        {values.map((each) => (
          <option key={each} value={each}>
            {write(each)}
          </option>
        ))}
      </select>
      <ChevronDown size="15rem" strokeWidth={3} aria-hidden />
    </span>
  );
}
