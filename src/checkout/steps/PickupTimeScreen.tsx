/*
 * Asks at which times of day the renter can receive and return the item, or whether any time will
 * do. The choices sit in one answer, and each render filters them by the slots still offered at
 * the current market time. Receiving comes first, since the return slots are worked out from what
 * is left of it. The filtered lists are what the columns show and what the button sends.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { useMarketTime } from '#core/market_time.ts';
import {
  flexibleTimesText,
  hourSlotsOf,
  receiveSlotsOf,
  receiveTimeTitle,
  returnSlotsOf,
  returnTimeTitle,
  slotsOf,
} from '#orders/period/hand_over_times.ts';
import { type RentalDraft, useAnswer } from '#orders/request/rental_draft.ts';
import { YesNoToggle } from '#ui_kit/fields/YesNoToggle.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { useProceed } from '../use_proceed.ts';
import { confirmUpdate } from './confirm_update.tsx';
import { useLastAnswerLabel } from './next_step_labels.ts';
import styles from './PickupTimeScreen.module.css';
import { TimeSlots } from './TimeSlots.tsx';

/** When the renter would like to get the item and to give it back. */
export function PickupTimeScreen({ draft }: { draft: RentalDraft }): ReactNode {
  // All three parts share one value, so each change has to spread the others back in or they would
  // be lost.
  const [times, setTimes] = useAnswer(draft, (request) => ({
    isFlexible: request.flexibleTimes,
    receive: slotsOf(request.preferredReceiveTimes),
    giveBack: slotsOf(request.preferredReturnTimes),
  }));
  const { isFlexible } = times;
  const now = useMarketTime();
  const { period } = draft.request;
  const receiveSlots = receiveSlotsOf(period, now);
  // A slot that is no longer offered is hidden from the choice but not removed from the stored
  // answer.
  const receive = times.receive.filter((slot) => receiveSlots.includes(slot));
  // Takes the filtered receive slots, not the stored ones, so a slot that has dropped out can't
  // shape what is offered for the return. A return slot ruled out by another receive choice
  // reappears as chosen if it is offered again before the return column is changed.
  const returnSlots = returnSlotsOf(receive, period, now);
  const giveBack = times.giveBack.filter((slot) => returnSlots.includes(slot));
  const lastLabel = useLastAnswerLabel(draft);
  const proceed = useProceed(draft, 'preferred times');
  // Flexible times are enough on their own. Otherwise both columns need a slot: two for receiving
  // and none for returning still leave the button without a handler.
  const isComplete = isFlexible || (receive.length > 0 && giveBack.length > 0);

  async function applyPreferredTimes(): Promise<void> {
    // Flexible times send empty lists, while the slots stay in the page's answer and show again if
    // the toggle is switched back.
    const answer = {
      flexibleTimes: isFlexible,
      preferredReceiveTimes: isFlexible ? [] : hourSlotsOf(receive),
      preferredReturnTimes: isFlexible ? [] : hourSlotsOf(giveBack),
    };
    if (await confirmUpdate(draft, 'preferred times', answer)) void proceed(answer);
  }

  return (
    <RequestStepPage
      draft={draft}
      step="preferred times"
      title={pair('Pickup Time', 'وقت الاستلام')}
      footer={
        <BottomButton
          label={lastLabel}
          onPressed={isComplete ? () => void applyPreferredTimes() : undefined}
        />
      }
    >
      <div className={styles.flexible}>
        <p className={classNames(text.inkRegular15, text.paragraph, styles.words)}>{flexibleTimesText()}</p>
        <YesNoToggle
          label={flexibleTimesText()}
          value={isFlexible}
          onToggle={(chosen) => setTimes({ ...times, isFlexible: chosen })}
        />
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
            <TimeSlots
              title={receiveTimeTitle()}
              offered={receiveSlots}
              chosen={receive}
              onChange={(chosen) => setTimes({ ...times, receive: chosen })}
            />
            <TimeSlots
              title={returnTimeTitle()}
              offered={returnSlots}
              chosen={giveBack}
              onChange={(chosen) => setTimes({ ...times, giveBack: chosen })}
            />
          </div>
        </>
      )}
    </RequestStepPage>
  );
}
