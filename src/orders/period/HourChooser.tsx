import { type ReactNode, useLayoutEffect, useRef } from 'react';

import { counted } from '#core/counted_words.ts';
import { formatDisplayDate } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import type { PlainDate } from '#core/plain_date.ts';
import { showFailure } from '#ui_kit/feedback/feedback.tsx';
import { scrollToEndOf } from '#ui_kit/lists/scroller_around.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { HourCell } from './availability.ts';
import type { ChosenHours } from './hour_choice.ts';
import styles from './HourChooser.module.css';
import { selectedLengthText } from './rental_period.ts';

interface HourChooserProps {
  /** Stays in sight above the hours; left out where the day was chosen right above them. */
  day?: PlainDate;
  /** The hours of one day. */
  cells: readonly HourCell[];
  chosen: ChosenHours;
  /** The hours that an order has already. They stay as they are. */
  kept?: ChosenHours;
  minimum: number;
  /** Why there is nothing to choose. */
  obstacle?: string | undefined;
  /** What is chosen after a tap on an hour; null when the hours would not follow one another. */
  toggle: (chosen: ChosenHours, hour: number) => ChosenHours | null;
  onChange: (chosen: ChosenHours) => void;
}

/** The hours of one day, for a rental by the hour. */
export function HourChooser({
  day,
  cells,
  chosen,
  kept = [],
  minimum,
  obstacle,
  toggle,
  onChange,
}: HourChooserProps): ReactNode {
  function tapHour(hour: number): void {
    const toggled = toggle(chosen, hour);
    if (toggled) onChange(toggled);
    else void showFailure(consecutiveHoursText());
  }

  // The hour that an order can be extended by may lie far down.
  const gridRef = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const next = gridRef.current?.querySelector<HTMLElement>('[data-kept] + :not([data-kept])');
    if (next) scrollToEndOf(next);
  }, []);

  return (
    <section className={styles.hours}>
      {day && <p className={classNames(text.brandBold13, styles.day)}>{formatDisplayDate(day)}</p>}
      <h2 className={classNames(text.inkBold15, text.headline)}>
        {obstacle ?? chosenHoursText(chosen.length)}
      </h2>
      {!obstacle && (
        <p className={classNames(text.quietRegular12, text.paragraph, styles.minimum)}>
          {minimumHoursText(minimum)}
        </p>
      )}
      <div ref={gridRef} className={styles.grid}>
        {cells.map(({ hour, available }) => {
          const isKept = kept.includes(hour);
          return (
            <button
              key={hour}
              type="button"
              className={styles.hour}
              disabled={isKept || !available || Boolean(obstacle)}
              aria-pressed={chosen.includes(hour)}
              data-kept={isKept || undefined}
              onClick={() => tapHour(hour)}
            >
              {hour}:00 - {hour + 1}:00
            </button>
          );
        })}
      </div>
    </section>
  );
}

function consecutiveHoursText(): string {
  return pair('Please choose consecutive hours.', 'الرجاء اختيار ساعات متتالية.');
}

function chosenHoursText(count: number): string {
  if (count === 0) {
    return pair('Select preferred times to rent the item.', 'حدد أوقاتك المفضلة لاستئجار الغرض.');
  }
  return selectedLengthText({ hours: count });
}

function minimumHoursText(hours: number): string {
  const [english, arabic] = counted(hours, 'hour');
  return pair(
    `A minimum of ${english} is required to proceed with the reservation.`,
    `الحد الأدنى لفترة الإيجار: ${arabic}.`,
  );
}
