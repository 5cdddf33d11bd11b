import { pair } from '#core/language.ts';

import { type AddItemForm, rulesOf } from '../../add_item_form.ts';
import { scheduleProblem } from '../hours/schedule_length.ts';

/** Days, for a lender who leaves the fields empty. */
export const usualMinRental = '1';
export const usualMaxRental = '90';

/** Why nobody could rent the item for so many days, ready to show; null when somebody can. */
export function rentalPeriodProblem(form: AddItemForm): string | null {
  const { minRental, maxRental } = form;
  if (Number(minRental || usualMinRental) < Number(maxRental || usualMaxRental)) return scheduleProblem(form);
  return pair(
    'Maximum rental period should be more than the minimum period.',
    'يجب أن تكون فترة الإيجار القصوى أكثر من الحد الأدنى للمدة.',
  );
}

export function areDetailsComplete(form: AddItemForm): boolean {
  const hasSize = form.packageDimensions !== '' || !rulesOf(form).packageDimensionsApply;
  return form.itemConditionId !== '' && hasSize && !rentalPeriodProblem(form);
}
