import Check from 'lucide-react/icons/check';
import type { ReactNode } from 'react';

import { timeSlots, type TimeSlot } from '#orders/period/hand_over_times.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './TimeSlots.module.css';

interface TimeSlotsProps {
  title: string;
  offered: readonly TimeSlot[];
  chosen: readonly TimeSlot[];
  /** Gets them in the order of the day. */
  onChange: (chosen: TimeSlot[]) => void;
}

/** The parts of a day, of which any number can be chosen. They read from left to right in every language. */
export function TimeSlots({ title, offered, chosen, onChange }: TimeSlotsProps): ReactNode {
  function toggle(slot: TimeSlot): void {
    onChange(timeSlots.filter((each) => chosen.includes(each) !== (each === slot)));
  }

  return (
    <fieldset className={styles.slots}>
      <legend className={classNames(text.inkBold14, text.paragraph)}>{title}</legend>
      {timeSlots.map((slot, index) => {
        const isChosen = chosen.includes(slot);
        return (
          <button
            key={slot.from}
            type="button"
            className={styles.slot}
            disabled={!offered.includes(slot)}
            aria-pressed={isChosen}
            onClick={() => toggle(slot)}
          >
            <Quarter index={index} />
            <bdi className={text.inkRegular13}>{slot.label()}</bdi>
            {isChosen && <Check size="16rem" strokeWidth={3} aria-hidden />}
          </button>
        );
      })}
    </fieldset>
  );
}

/** A clock whose dark quarter is the slot: from nine to twelve, twelve to three, three to six, and on from six. */
function Quarter({ index }: { index: number }): ReactNode {
  return (
    <svg viewBox="0 0 19 19" width="19rem" height="19rem" aria-hidden>
      <circle cx="9.5" cy="9.5" r="8.2" fill="none" stroke="currentcolor" strokeWidth="1.8" />
      <path
        d="M9.5 9.5V3.7A5.8 5.8 0 0 0 3.7 9.5Z"
        fill="currentcolor"
        stroke="currentcolor"
        strokeWidth=".8"
        strokeLinejoin="round"
        transform={`rotate(${index * 90} 9.5 9.5)`}
      />
    </svg>
  );
}
