/*
 * Shows the slots wished for receiving and for returning an item as two titled lists, both drawn
 * by Times, with titles and labels from the period code.
 */
import type { ReactNode } from 'react';

import type { HourSlot } from '#backend/models/order.ts';
import { upperLabel } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { receiveTimeTitle, returnTimeTitle, timeLabel } from '../period/hand_over_times.ts';
import styles from './HandOverTimes.module.css';

interface HandOverTimesProps {
  receiveTimes: readonly HourSlot[];
  returnTimes: readonly HourSlot[];
}

/** When the renter would like to get the item and to give it back. */
export function HandOverTimes({ receiveTimes, returnTimes }: HandOverTimesProps): ReactNode {
  return (
    <div className={styles.times}>
      <Times title={receiveTimeTitle()} times={receiveTimes} />
      <Times title={returnTimeTitle()} times={returnTimes} />
    </div>
  );
}

/**
 * The start hour is the key, so no two slots of one list may begin at the same hour. Times are
 * held left to right, which keeps the start before the end in Arabic text as well. An empty list
 * still shows its title.
 */
function Times({ title, times }: { title: string; times: readonly HourSlot[] }): ReactNode {
  return (
    <div>
      <h3 className={classNames(text.quietRegular11, text.capitals, text.paragraph)}>{upperLabel(title)}</h3>
      <ul className={styles.slots}>
        {times.map((time) => (
          <li key={time.fromHour} className={text.inkRegular13}>
            <bdi dir="ltr">{timeLabel(time)}</bdi>
          </li>
        ))}
      </ul>
    </div>
  );
}
