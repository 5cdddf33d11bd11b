/*
 * Lets the lender choose between the default hours and their own. The component keeps no state:
 * each choice is passed up as a whole new `HourlyAvailability`, and the ticks follow once it comes
 * back as a prop. The default is checked against the rest of the availability first, while the
 * lender's own hours can be picked at once.
 */
import Check from 'lucide-react/icons/check';
import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { showErrorSheet } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import {
  allowsDefaultHours,
  chooseOwnFrom,
  type HourlyAvailability,
  offeredFromHours,
  offeredToHours,
} from '../hourly_availability.ts';
import { HourRangeFields } from './HourRangeFields.tsx';
import styles from './WorkingHours.module.css';

interface WorkingHoursProps {
  availability: HourlyAvailability;
  onChange: (changed: HourlyAvailability) => void;
}

/** The same hours for every day of the schedule. */
export function WorkingHours({ availability, onChange }: WorkingHoursProps): ReactNode {
  // `ownHours` stays in place while the default is chosen, so switching back brings the earlier
  // range. A new start goes through `chooseOwnFrom` with the whole availability; a new end
  // replaces only `to`, as the ends on offer are worked out from the start.
  const { workingHours, ownHours } = availability;

  function chooseDefault(): void {
    // When the default isn't allowed, `onChange` isn't called: the earlier choice stays ticked and
    // the sheet tells why.
    if (allowsDefaultHours(availability)) return onChange({ ...availability, workingHours: 'default' });
    void showErrorSheet({
      title: pair('Rental Period', 'مدة التأجير'),
      message: pair(
        'The minimum rental period should not exceed the working hours. ',
        'يجب ألا يتجاوز الحد الأدنى لفترة الإيجار ساعات العمل المتاحة.',
      ),
      buttonLabel: upperLabel(pair('Close', 'إغلاق')),
    });
  }

  return (
    <div className={styles.choices} role="radiogroup">
      <Choice
        label={pair('Choose default working hours (9am to 6pm)', 'ساعات العمل من 9 صباحًا إلى 6 مساءً')}
        isChosen={workingHours === 'default'}
        onChosen={chooseDefault}
      />
      <Choice
        label={pair('Enter your own working hours', 'أدخل ساعات العمل الخاصة بك')}
        isChosen={workingHours === 'own'}
        onChosen={() => onChange({ ...availability, workingHours: 'own' })}
      >
        <HourRangeFields
          range={ownHours}
          offeredFrom={offeredFromHours(availability)}
          offeredTo={(from) => offeredToHours(availability, from, false)}
          onFrom={(from) => onChange(chooseOwnFrom(availability, from))}
          onTo={(to) => onChange({ ...availability, ownHours: { ...ownHours, to } })}
        />
      </Choice>
    </div>
  );
}

interface ChoiceProps {
  label: string;
  isChosen: boolean;
  onChosen: () => void;
  /**
   * Drawn only while the choice is ticked, so the hour fields aren't there under the default
   * hours.
   */
  children?: ReactNode;
}

/**
 * The children stand beside the radio button, not inside it, so a tap on an hour field doesn't
 * choose the option again.
 */
function Choice({ label, isChosen, onChosen, children }: ChoiceProps): ReactNode {
  return (
    <div className={styles.choice} data-chosen={isChosen}>
      <button
        type="button"
        role="radio"
        aria-checked={isChosen}
        className={styles.choiceHead}
        onClick={onChosen}
      >
        <span className={classNames(isChosen ? text.inkBold13 : text.inkRegular13, text.headline)}>
          {label}
        </span>
        <span className={styles.tick}>
          {isChosen && <Check size="14rem" strokeWidth={3.2} aria-hidden />}
        </span>
      </button>
      {isChosen && children}
    </div>
  );
}
