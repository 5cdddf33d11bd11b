/*
 * Lets a birth date be set by scrolling three wheels. A scroll position becomes a row, the row a
 * value, and turn merges that value into the wished date. The nearest date allowed goes to
 * onChange and, after the next render, back to the wheels, which may get shorter lists and new
 * rows. Each wheel remembers the row it shows, so that it scrolls by itself only when its value
 * was changed from outside.
 */
import { useLayoutEffect, useRef, useState, type ReactNode } from 'react';

import { monthName } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import type { PlainDate } from '#core/plain_date.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { birthYears, daysOf, lastBirthDate, monthsOf, nearestBirthDate } from './birth_days.ts';
import styles from './BirthDateWheels.module.css';

interface BirthDateWheelsProps {
  from: PlainDate;
  onChange: (date: PlainDate) => void;
}

/** Day, month and year to turn. What stands in the middle is the date. */
export function BirthDateWheels({ from, onChange }: BirthDateWheelsProps): ReactNode {
  const last = lastBirthDate();
  // The 31st stays the 31st while shorter months pass by.
  const [wished, setWished] = useState(from);
  // What is shown and reported, while wished may be a day that does not exist: 31 February 1992
  // becomes 29 February 1992.
  const date = nearestBirthDate(wished, last);

  // Builds on wished and not on date, so a day cut short by February comes back with March. The
  // new date is worked out here because wished keeps its old value until the next render.
  function turn(changed: Partial<PlainDate>): void {
    const turned = { ...wished, ...changed };
    setWished(turned);
    onChange(nearestBirthDate(turned, last));
  }

  return (
    <div className={styles.wheels}>
      <Wheel
        label={pair('Day', 'اليوم')}
        values={daysOf(date.year, date.month, last)}
        value={date.day}
        onTurn={(day) => turn({ day })}
      />
      <Wheel
        label={pair('Month', 'الشهر')}
        values={monthsOf(date.year, last)}
        value={date.month}
        write={monthName}
        onTurn={(month) => turn({ month })}
      />
      <Wheel
        label={pair('Year', 'السنة')}
        values={birthYears(last)}
        value={date.year}
        onTurn={(year) => turn({ year })}
      />
    </div>
  );
}

interface WheelProps {
  label: string;
  values: readonly number[];
  value: number;
  /**
   * Turns a value into the text of its row, such as a month's name. Without it the plain number is
   * shown.
   */
  write?: (value: number) => string;
  onTurn: (value: number) => void;
}

/**
 * Row heights are derived from this, so the stylesheet has to give each row a fifth of the wheel's
 * height.
 */
const rowsInSight = 5;

function Wheel({ label, values, value, write = String, onTurn }: WheelProps): ReactNode {
  const wheelRef = useRef<HTMLDivElement>(null);
  // The row last scrolled to, by the member or by the wheel itself. It starts at -1, which no row
  // has, so that the first layout puts the wheel in its place.
  const shownRow = useRef(-1);
  const row = values.indexOf(value);

  // It turns by itself at first, and when another wheel has changed its value; never against the member's finger.
  useLayoutEffect(() => {
    const wheel = wheelRef.current;
    if (!wheel || shownRow.current === row) return;
    shownRow.current = row;
    wheel.scrollTop = row * rowHeightOf(wheel);
  }, [row]);

  // Rounds to the nearest row: with rows of 40, a scrollTop of 95 gives 2.375 and so row 2. The
  // row is noted before onTurn, so the render that follows finds it already shown and leaves the
  // scrolling alone. A position past either end has no value and reports nothing.
  function read(wheel: HTMLElement): void {
    shownRow.current = Math.round(wheel.scrollTop / rowHeightOf(wheel));
    const turned = values[shownRow.current];
    if (turned !== undefined && turned !== value) onTurn(turned);
  }

  return (
    <div
      ref={wheelRef}
      className={styles.wheel}
      role="group"
      aria-label={label}
      onScroll={(event) => read(event.currentTarget)}
    >
      {values.map((each) => (
        <button
          key={each}
          type="button"
          className={classNames(text.inkRegular17, styles.row)}
          aria-pressed={each === value}
          onClick={(event) => event.currentTarget.scrollIntoView({ block: 'center', behavior: 'smooth' })}
        >
          {write(each)}
        </button>
      ))}
    </div>
  );
}

/**
 * A wheel 200 high has rows of 40. It is measured at each use, so it follows a change of size.
 */
function rowHeightOf(wheel: HTMLElement): number {
  return wheel.clientHeight / rowsInSight;
}
