/*
 * Asks for the number of items and hands it on as the answer to the quantity question. The number
 * starts from the request, capped by what the item has available, and changes through the stepper
 * until the button is pressed. The button names the rental dates for a new request and an update
 * for any other purpose.
 */
import type { ReactNode } from 'react';

import { counted } from '#core/counted_words.ts';
import { pair } from '#core/language.ts';
import { type RentalDraft, useAnswer } from '#orders/request/rental_draft.ts';
import { QuantityStepper } from '#ui_kit/fields/QuantityStepper.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { useProceed } from '../use_proceed.ts';
import { updateLabel } from './next_step_labels.ts';
import styles from './RentalRequestScreen.module.css';

/** How many of the item the renter wants; only asked when the lender has several. */
export function RentalRequestScreen({ draft }: { draft: RentalDraft }): ReactNode {
  const { availableQuantity } = draft.request.item;
  // A request for 5 with 3 available starts at 3. The inner maximum keeps the cap at 1 or more, so
  // a request for 2 with none available starts at 1 and not at 0.
  const [quantity, setQuantity] = useAnswer(draft, (request) =>
    Math.min(request.quantity, Math.max(1, availableQuantity)),
  );
  const proceed = useProceed(draft, 'quantity');

  return (
    <RequestStepPage
      draft={draft}
      step="quantity"
      title={pair('Quantity', 'الكمية')}
      footer={
        <BottomButton
          label={
            draft.purpose === 'new request' ? pair('Choose Rental Dates', 'اختر فترة الايجار') : updateLabel()
          }
          onPressed={() => void proceed({ quantity })}
        />
      }
    >
      <div className={styles.question}>
        <h2 className={classNames(text.inkBold17, text.headline)}>
          {pair('How many items would you like to rent?', 'كم عدد الاغراض التي ترغب في استئجارها؟')}
        </h2>
        <QuantityStepper value={quantity} onChange={setQuantity} most={availableQuantity} look="card" />
        <p className={classNames(text.inkRegular12, styles.available)}>{availableText(availableQuantity)}</p>
      </div>
    </RequestStepPage>
  );
}

/**
 * The counted words come as an English and an Arabic text, and each goes into the sentence of its
 * own language.
 */
function availableText(count: number): string {
  const [english, arabic] = counted(count, 'item');
  return pair(`${english} available.`, `الكمية المتوفرة: ${arabic}`);
}
