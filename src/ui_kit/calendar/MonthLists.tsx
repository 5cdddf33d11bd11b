/*
 * Offers a month and a year in two native lists and reports each choice through `onChange`. It
 * keeps no state: the month shown is the one passed in, so the caller has to pass the chosen one
 * back. Choices are held between `first` and `last`, both included.
 */
import ChevronDown from 'lucide-react/icons/chevron-down';
import type { ReactNode } from 'react';

import { monthName } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import type { PlainDate } from '#core/plain_date.ts';

import { text } from '../styles/text.ts';
import { monthsBetween, type Month } from './month_days.ts';
import styles from './MonthLists.module.css';

interface MonthListsProps {
  month: Month;
  first: PlainDate;
  last: PlainDate;
  /**
   * May receive the `first` or `last` object itself, so rely on its year and month only.
   */
  onChange: (month: Month) => void;
}

/** Month and year as lists to choose from, for days that are too far away to turn the months one by one. */
export function MonthLists({ month: { year, month }, first, last, onChange }: MonthListsProps): ReactNode {
  const years = numbers(first.year, last.year).reverse();
  // The outer years are cut short. With May 2020 to March 2024, the year 2020 offers 5 to 12, 2024
  // offers 1 to 3 and those between offer all twelve.
  const months = numbers(year === first.year ? first.month : 1, year === last.year ? last.month : 12);

  // Keeps the month when the year changes, unless that leaves the range. With the same bounds,
  // going from January 2021 to 2020 gives May 2020, and from August 2023 to 2024 gives March 2024.
  const turnToYear = (chosen: number): void => {
    const wanted = { year: chosen, month };
    if (monthsBetween(first, wanted) < 0) onChange(first);
    else onChange(monthsBetween(wanted, last) < 0 ? last : wanted);
  };

  return (
    <div className={styles.lists}>
      <NumberList
        label={pair('Month', 'الشهر')}
        values={months}
        value={month}
        write={monthName}
        onChange={(chosen) => onChange({ year, month: chosen })}
      />
      <NumberList label={pair('Year', 'السنة')} values={years} value={year} onChange={turnToYear} />
    </div>
  );
}

/**
 * Both ends are included: 3 and 5 give 3, 4, 5. A `last` below `first` gives an empty list.
 */
function numbers(first: number, last: number): number[] {
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
}

interface NumberListProps {
  label: string;
  values: readonly number[];
  value: number;
  write?: (value: number) => string;
  onChange: (value: number) => void;
}

/**
 * A select hands back its value as a string, hence the `Number` before `onChange`.
 */
function NumberList({ label, values, value, write = String, onChange }: NumberListProps): ReactNode {
  return (
    <span className={styles.list}>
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
