import { appValues } from '#core/app_values.ts';
import { pair } from '#core/language.ts';
import { findItemCondition, findPackageDimension } from '#items/item_lookups.ts';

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

/** What there is nothing to choose from isn't asked for. */
export function questionsFor(form: AddItemForm): { condition: boolean; size: boolean } {
  return {
    condition: appValues.configuredProductConditions.length > 0,
    size: rulesOf(form).packageDimensionsApply && appValues.configuredPackageDimensions.length > 0,
  };
}

export function areDetailsComplete(form: AddItemForm): boolean {
  const asks = questionsFor(form);
  // One that was chosen may be withdrawn since.
  const hasCondition = findItemCondition(form) !== undefined || !asks.condition;
  const hasSize = findPackageDimension(form) !== undefined || !asks.size;
  return hasCondition && hasSize && !rentalPeriodProblem(form);
}
