/*
 * Offers renting by days or by hours and opens the matching page with the same draft. Nothing is
 * written to the draft here: the tap only selects the page, and the period itself is answered
 * there.
 */
import CalendarDays from 'lucide-react/icons/calendar-days';
import Clock from 'lucide-react/icons/clock';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { ListChoiceTile } from '#ui_kit/cards/ListChoiceTile.tsx';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { useCloseAfter } from '../use_proceed.ts';
import styles from './choices.module.css';

/** Whether the renter wants the item for days or for hours: asked only where it can be had for both. */
export function RentalPeriodTypeStep({ draft }: { draft: RentalDraft }): ReactNode {
  // Receives what pushPage returns, so the chosen page is already being opened when closeAfter is
  // called. Both tiles go through it, and a further choice would have to do the same to behave
  // alike.
  const closeAfter = useCloseAfter();

  return (
    <RequestStepPage draft={draft} step="period" title={pair('Choose Rental Period', 'اختر فترة الايجار')}>
      <div className={styles.choices}>
        <ListChoiceTile
          icon={<CalendarDays size="19rem" strokeWidth={2.1} aria-hidden />}
          label={pair('I would like to rent for days', 'أود الاستئجار لأيام')}
          onTap={() => void closeAfter(pushPage('RentalDatesSheet', { draft }))}
        />
        <ListChoiceTile
          icon={<Clock size="19rem" strokeWidth={2.1} aria-hidden />}
          label={pair('I would like to rent for hours', 'أود الاستئجار لساعات')}
          onTap={() => void closeAfter(pushPage('RentalPeriodChooser', { draft }))}
        />
      </div>
    </RequestStepPage>
  );
}
