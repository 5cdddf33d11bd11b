import { useState, type ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import {
  flexibleTimesText,
  hourSlotsOf,
  isSlotAmong,
  receiveTimeTitle,
  returnTimeTitle,
  timeSlots,
} from '#orders/period/hand_over_times.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { YesNoToggle } from '#ui_kit/fields/YesNoToggle.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { useProceed } from '../request_step.ts';
import { RequestStepPage } from '../RequestStepPage.tsx';
import { confirmUpdate, lastAnswerLabel } from './confirm_update.ts';
import styles from './PickupTimeScreen.module.css';
import { TimeSlots } from './TimeSlots.tsx';

/** When the renter would like to get the item and to give it back. */
export function PickupTimeScreen({ draft }: { draft: RentalDraft }): ReactNode {
  const { preferredReceiveTimes, preferredReturnTimes } = draft.request;
  const [isFlexible, setFlexible] = useState(draft.request.flexibleTimes);
  const [receive, setReceive] = useState(() =>
    timeSlots.filter((slot) => isSlotAmong(slot, preferredReceiveTimes)),
  );
  const [giveBack, setGiveBack] = useState(() =>
    timeSlots.filter((slot) => isSlotAmong(slot, preferredReturnTimes)),
  );
  const proceed = useProceed(draft, 'preferred times');
  const isComplete = isFlexible || (receive.length > 0 && giveBack.length > 0);

  async function applyPreferredTimes(): Promise<void> {
    if (draft.purpose !== 'new request' && !(await confirmUpdate())) return;
    void proceed({
      flexibleTimes: isFlexible,
      preferredReceiveTimes: isFlexible ? [] : hourSlotsOf(receive),
      preferredReturnTimes: isFlexible ? [] : hourSlotsOf(giveBack),
    });
  }

  return (
    <RequestStepPage
      draft={draft}
      step="preferred times"
      title={pair('Pickup Time', 'وقت الاستلام')}
      footer={
        <BottomBar>
          <AppButton
            label={upperLabel(lastAnswerLabel(draft))}
            onPressed={isComplete ? () => void applyPreferredTimes() : undefined}
          />
        </BottomBar>
      }
    >
      <div className={styles.flexible}>
        <p className={classNames(text.inkRegular15, text.paragraph, styles.words)}>{flexibleTimesText()}</p>
        <YesNoToggle label={flexibleTimesText()} value={isFlexible} onToggle={setFlexible} />
      </div>
      {!isFlexible && (
        <>
          <p className={styles.note}>
            {pair(
              "We don't guarantee pickup & drop-off times, it all depends on the both parties' availability.",
              'لا نضمن أوقات الاستلام والتسليم ، كل هذا يتوقف على مدى توفر الطرفين.',
            )}
          </p>
          <div className={styles.columns}>
            <TimeSlots title={receiveTimeTitle()} chosen={receive} onChange={setReceive} />
            <TimeSlots title={returnTimeTitle()} chosen={giveBack} onChange={setGiveBack} />
          </div>
        </>
      )}
    </RequestStepPage>
  );
}
