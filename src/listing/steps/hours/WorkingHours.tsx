/*
 * Offers two answers for a schedule with the same hours on its days: the default hours, or one
 * range of the lender's own, whose fields appear only while that answer is chosen. Changes go to
 * onChange as a copy of availability. A new beginning goes through chooseOwnFrom, which keeps an
 * end that is still late enough.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { ListChoiceTile } from '#ui_kit/cards/ListChoiceTile.tsx';
import { showFailure } from '#ui_kit/feedback/feedback.tsx';
import { text } from '#ui_kit/styles/text.ts';

import {
  allowsDefaultHours,
  chooseOwnFrom,
  type HourlyAvailability,
  offeredFromHours,
  offeredToHours,
} from './hourly_availability.ts';
import { HourRangeFields } from './HourRangeFields.tsx';
import styles from './WorkingHours.module.css';

interface WorkingHoursProps {
  availability: HourlyAvailability;
  onChange: (changed: HourlyAvailability) => void;
}

/** The same hours for every day of the schedule. */
export function WorkingHours({ availability, onChange }: WorkingHoursProps): ReactNode {
  // ownHours stays in the availability when the default is chosen, so going back to own hours
  // shows the range again unless a longer minimum has cleared it.
  const { workingHours, ownHours } = availability;

  function chooseDefault(): void {
    // With a minimum of 8 the default hours are allowed; with 9 they aren't, and the earlier
    // choice stays. A minimum raised later is handled by changeMinimum, which takes the default
    // away.
    if (allowsDefaultHours(availability)) return onChange({ ...availability, workingHours: 'default' });
    void showFailure(
      pair(
        'The minimum rental period should not exceed the working hours. ',
        'يجب ألا يتجاوز الحد الأدنى لفترة الإيجار ساعات العمل المتاحة.',
      ),
      pair('Rental Period', 'مدة التأجير'),
    );
  }

  return (
    <div className={styles.choices}>
      <ListChoiceTile
        label={pair('Choose default working hours (9am to 6pm)', 'ساعات العمل من 9 صباحًا إلى 6 مساءً')}
        labelStyle={text.inkRegular13}
        isChosen={workingHours === 'default'}
        onTap={chooseDefault}
      />
      <ListChoiceTile
        label={pair('Enter your own working hours', 'أدخل ساعات العمل الخاصة بك')}
        labelStyle={text.inkRegular13}
        isChosen={workingHours === 'own'}
        onTap={() => onChange({ ...availability, workingHours: 'own' })}
      >
        {workingHours === 'own' && (
          <div className={styles.hours}>
            <HourRangeFields
              range={ownHours}
              offeredFrom={offeredFromHours(availability)}
              offeredTo={(from) => offeredToHours(availability, from, false)}
              onFrom={(from) => onChange(chooseOwnFrom(availability, from))}
              onTo={(to) => onChange({ ...availability, ownHours: { ...ownHours, to } })}
            />
          </div>
        )}
      </ListChoiceTile>
    </div>
  );
}
