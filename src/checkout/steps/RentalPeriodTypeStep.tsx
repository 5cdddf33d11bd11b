import CalendarDays from 'lucide-react/icons/calendar-days';
import Clock from 'lucide-react/icons/clock';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import type { RentalDraft } from '#orders/request/rental_draft.ts';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { StepChoice } from './StepChoice.tsx';
import styles from './choices.module.css';

/** Whether the renter wants the item for days or for hours. */
export function RentalPeriodTypeStep({ draft }: { draft: RentalDraft }): ReactNode {
  const { close } = usePage<true>();

  async function open(page: 'RentalDatesSheet' | 'RentalPeriodChooser'): Promise<void> {
    if (await pushPage(page, { draft })) close(true);
  }

  return (
    <RequestStepPage draft={draft} step="period" title={pair('Choose Rental Period', 'اختر فترة الايجار')}>
      <div className={styles.choices}>
        <StepChoice
          icon={<CalendarDays size="19rem" strokeWidth={2.1} aria-hidden />}
          title={pair('I would like to rent for days', 'أود الاستئجار لأيام')}
          onChosen={() => void open('RentalDatesSheet')}
        />
        {draft.request.item.isHourly && (
          <StepChoice
            icon={<Clock size="19rem" strokeWidth={2.1} aria-hidden />}
            title={pair('I would like to rent for hours', 'أود الاستئجار لساعات')}
            onChosen={() => void open('RentalPeriodChooser')}
          />
        )}
      </div>
    </RequestStepPage>
  );
}
