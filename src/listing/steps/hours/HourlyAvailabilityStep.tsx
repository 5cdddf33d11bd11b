/*
 * Lets the lender choose a schedule, a shortest rental and the hours, and writes each answer into
 * the form of the step. The schedule decides whether days with hours of their own or one range for
 * all days is edited below it. A change of schedule or hours also becomes the starting point for
 * later changes of the minimum, held in this component apart from the form. Saving and leaving
 * asks for less than going on does.
 */
import { useState, type ReactNode } from 'react';

import { unitOf } from '#core/counted_words.ts';
import { pair } from '#core/language.ts';
import { describeSchedule, ScheduleTiles } from '#items/details/ScheduleTiles.tsx';
import { showFailure } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { stepNumbers } from '../../add_item_form.ts';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { orFinish, type StepArguments, useStep } from '../step_state.ts';
import { WholeNumberField } from '../WholeNumberField.tsx';
import { CustomizedDays } from './CustomizedDays.tsx';
import {
  changeMinimum,
  chooseSchedule,
  hasEveryTime,
  type HourlyAvailability,
  isAvailabilityComplete,
  minimumHours,
} from './hourly_availability.ts';
import styles from './HourlyAvailabilityStep.module.css';
import { scheduleProblem } from './schedule_length.ts';
import { WorkingHours } from './WorkingHours.tsx';

/** When an item that is rented by the hour can be had. */
export function HourlyAvailabilityStep(opening: StepArguments): ReactNode {
  const step = useStep(stepNumbers.hours, opening);
  const { form, change } = step;
  const { availability } = form;
  const { scheduleType } = availability;
  // It is shown as a warning only: whether the button to go on has an action depends on
  // isAvailabilityComplete.
  const problem = scheduleProblem(form);
  // A slip in the minimum takes no hours away for good.
  const [chosen, setChosen] = useState(availability);

  // The minimum goes past this function and is applied to chosen, not to the form. With own hours
  // from 9:00 to 17:59, typing 1 and then 12 clears them in the form, as the end would have to be
  // in hour 21 or later; back at 1 they are taken from chosen again. Calling this for the minimum
  // would lose them.
  function changeAvailability(changed: HourlyAvailability): void {
    setChosen(changed);
    change({ availability: changed });
  }

  function saveAndExit(): void {
    // Passes with no schedule or no ticked day, since nothing chosen means nothing is missing. A
    // range with only a beginning, or an untouched one in a ticked day, is refused.
    if (hasEveryTime(availability)) return void step.saveAndExit();
    void showFailure(
      pair('Please choose the available times for the product', 'الرجاء اختيار الأوقات المتاحة للغرض'),
    );
  }

  return (
    <AddItemStepHeader
      step={step}
      title={pair('Add Hourly Availability ', 'أضف التوافر بالساعة')}
      onSaveAndExit={saveAndExit}
      next={orFinish(step, pair('Upload photos', 'حمل الصورة'))}
      nextWidth={169}
      onNext={isAvailabilityComplete(availability) ? () => void step.goOn() : undefined}
    >
      <ScheduleTiles
        chosen={scheduleType}
        onChosen={(type) => changeAvailability(chooseSchedule(availability, type))}
      />
      {scheduleType && (
        <>
          <p className={classNames(text.quietRegular14, text.paragraph, styles.description)}>
            {describeSchedule(scheduleType)}
          </p>
          {problem && (
            <p className={classNames(text.errorRegular13, text.paragraph, styles.description)} role="alert">
              {problem}
            </p>
          )}
          <h2 className={classNames(text.inkBold17, styles.title)}>{pair('Rental Period', 'مدة التأجير')}</h2>
          <WholeNumberField
            label={pair('Minimum Rental Period', 'الحد الأدنى لمدة التأجير')}
            hint="1"
            unit={pair(...unitOf(minimumHours(availability), 'Hour'))}
            digits={2}
            value={availability.minRentalPeriod}
            onChange={(typed) => change({ availability: changeMinimum(chosen, typed) })}
          />
          <h2 className={classNames(text.inkBold17, styles.title)}>
            {pair('Item Availability Schedule', 'ساعات توافر الغرض')}
          </h2>
          {scheduleType === 'Customized' ? (
            <CustomizedDays availability={availability} onChange={changeAvailability} />
          ) : (
            <WorkingHours availability={availability} onChange={changeAvailability} />
          )}
        </>
      )}
    </AddItemStepHeader>
  );
}
