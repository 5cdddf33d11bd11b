/*
 * Asks for one hour in a sheet and gives it back as a time through a promise. The offered range
 * becomes a list of radio buttons, a tap only marks an hour in the sheet's own state, and Confirm
 * closes the sheet with that hour and the fixed minute. Cancel closes it without a time.
 */
import { useState, type ReactNode } from 'react';

import { formatTimeOfDay } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { OfferedHours, TimeOfDay } from './hourly_availability.ts';
import styles from './HourPickerSheet.module.css';

interface HourPicker {
  title: string;
  offered: OfferedHours;
  /** The same for every hour: a rental begins with an hour and ends with the last minute of one. */
  minute: number;
  /** Marked at first, when it is offered. */
  hour: number;
}

/** Nothing when the lender chooses no other time. */
export function pickHour(picker: HourPicker): Promise<TimeOfDay | undefined> {
  return showSheet<TimeOfDay>((close) => <HourPickerSheet {...picker} onClose={close} />, {
    draggable: true,
  });
}

function HourPickerSheet({
  title,
  offered: { lowest, highest },
  minute,
  hour: marked,
  onClose,
}: HourPicker & { onClose: (time?: TimeOfDay) => void }): ReactNode {
  // Both ends are offered, hence the 1: from 10 to 23 there are 14 hours. With highest below
  // lowest the list is empty.
  const hours = Array.from({ length: highest - lowest + 1 }, (_, index) => lowest + index);
  // An hour outside the range isn't marked, and Confirm then has no action until one is tapped.
  // The marked hour is read only when the sheet opens.
  const [hour, setHour] = useState(hours.includes(marked) ? marked : undefined);
  return (
    <div className={styles.sheet}>
      <h2 className={classNames(text.inkBold17, styles.title)}>{title}</h2>
      <div className={styles.hours} role="radiogroup" aria-label={title}>
        {hours.map((each) => (
          <button
            key={each}
            type="button"
            role="radio"
            aria-checked={each === hour}
            className={classNames(text.inkRegular13, styles.hour)}
            onClick={() => setHour(each)}
          >
            <bdi>{formatTimeOfDay(each, minute)}</bdi>
          </button>
        ))}
      </div>
      <div className={styles.buttons}>
        <AppButton tone="light" label={pair('Cancel', 'الغاء')} onPressed={() => onClose()} />
        <AppButton
          label={pair('Confirm', 'تأكيد')}
          onPressed={hour === undefined ? undefined : () => onClose({ hour, minute })}
        />
      </div>
    </div>
  );
}
