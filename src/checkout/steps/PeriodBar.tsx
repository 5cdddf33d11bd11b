/*
 * Prices the chosen rental length and shows the total beside the button that leads on, whose words
 * name the question that follows. The page that uses it supplies the length, the next question and
 * the handler.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { type RentalLength, selectedLengthText } from '#orders/period/rental_period.ts';
import { computeRentalPrice } from '#orders/period/rental_price.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import type { Question } from '#orders/request/request_steps.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { BarTotal, BottomBar } from '#ui_kit/frames/BottomBar.tsx';

import { preferredTimesLabel, summaryLabel } from './next_step_labels.ts';

interface PeriodBarProps {
  draft: RentalDraft;
  /** The question that follows; null after the last one. */
  next: Question | null;
  length: RentalLength;
  onPressed: (() => void) | undefined;
}

/** What the chosen time costs, and the way on. */
export function PeriodBar({ draft, next, length, onPressed }: PeriodBarProps): ReactNode {
  const { item, quantity } = draft.request;
  // The price is worked out for one item and then multiplied: 30 for the length at a quantity of 2
  // makes 60. A total below 1 leaves the start of the bar empty.
  const total = computeRentalPrice(item, length) * quantity;
  return (
    <BottomBar start={total >= 1 && <BarTotal caption={selectedLengthText(length)} amount={total} />}>
      <AppButton label={nextLabel({ draft, next })} onPressed={onPressed} />
    </BottomBar>
  );
}

/**
 * Any question other than the delivery method gets the words for the preferred times.
 */
function nextLabel({ draft, next }: Pick<PeriodBarProps, 'draft' | 'next'>): string {
  if (next === 'delivery method') return pair('Choose Delivery Method', 'اختر طرق التوصيل');
  return next ? preferredTimesLabel() : summaryLabel(draft);
}
