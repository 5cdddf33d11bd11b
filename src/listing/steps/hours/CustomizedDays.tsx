/*
 * Draws the week as checkboxes and, under a ticked day, its ranges of hours with a button for one
 * more. It holds no state: what is shown comes from availability, and a tap hands a changed copy
 * to onChange, so the parent has to pass that copy back before the page changes. A new beginning
 * is sent without an end, so the end of that range has to be chosen again.
 */
import Plus from 'lucide-react/icons/plus';
import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { CheckMark } from '#ui_kit/fields/AppCheckbox.tsx';
import { text } from '#ui_kit/styles/text.ts';

import styles from './CustomizedDays.module.css';
import {
  addHours,
  changeDayHours,
  type HourlyAvailability,
  offeredFromHours,
  offeredToHours,
  toggleDay,
} from './hourly_availability.ts';
import { HourRangeFields } from './HourRangeFields.tsx';

/** In their order: Sunday is day 0. */
const weekDays = (): string[] => [
  pair('Sunday', 'الاحد'),
  pair('Monday', 'الاثنين'),
  pair('Tuesday', 'الثلاثاء'),
  pair('Wednesday', 'الاربعاء'),
  pair('Thursday', 'الخميس'),
  pair('Friday', 'الجمعة'),
  pair('Saturday', 'السبت'),
];

interface CustomizedDaysProps {
  availability: HourlyAvailability;
  onChange: (changed: HourlyAvailability) => void;
}

/** Each day of the week with hours of its own. */
export function CustomizedDays({ availability, onChange }: CustomizedDaysProps): ReactNode {
  // The place of a name in weekDays is its day number, which toggleDay and the other changes take,
  // so the list can't start on another day without mapping the numbers.
  return (
    <ul className={styles.days}>
      {weekDays().map((name, dayNumber) => {
        // Only ticked days are in the list, so it is searched by number: with Sunday and Tuesday
        // ticked, Tuesday is at index 1 but is day 2. Nothing found means an unticked day, which
        // shows no hours and no button.
        const day = availability.days.find((each) => each.dayNumber === dayNumber);
        return (
          <li key={name} className={styles.day}>
            <button
              type="button"
              role="checkbox"
              aria-checked={day !== undefined}
              className={styles.dayHead}
              onClick={() => onChange(toggleDay(availability, dayNumber))}
            >
              <span className={text.inkRegular16}>{name}</span>
              <CheckMark value={day !== undefined} />
            </button>
            {day?.hours.map((range, index) => (
              <HourRangeFields
                // A day's hours only ever get more at their end.
                key={index}
                range={range}
                offeredFrom={offeredFromHours(availability)}
                offeredTo={(from) => offeredToHours(availability, from, true)}
                onFrom={(from) =>
                  onChange(changeDayHours(availability, dayNumber, index, { from, to: null }))
                }
                onTo={(to) => onChange(changeDayHours(availability, dayNumber, index, { ...range, to }))}
              />
            ))}
            {day && (
              <TextButton
                label={upperLabel(pair('Add Hours', 'اضافة ساعات'))}
                icon={<Plus size="16rem" strokeWidth={2.6} aria-hidden />}
                onPressed={() => onChange(addHours(availability, dayNumber))}
                className={styles.more}
              />
            )}
          </li>
        );
      })}
    </ul>
  );
}
