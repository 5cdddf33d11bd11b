import { type AddItemForm, rulesOf } from '../../add_item_form.ts';

/** Days, for a lender who leaves the fields empty. */
export const usualMinRental = '1';
export const usualMaxRental = '90';

export function isRentalPeriodValid({ minRental, maxRental }: AddItemForm): boolean {
  return Number(minRental || usualMinRental) < Number(maxRental || usualMaxRental);
}

export function areDetailsComplete(form: AddItemForm): boolean {
  const hasSize = form.packageDimensions !== '' || !rulesOf(form).packageDimensionsApply;
  return form.itemConditionId !== '' && hasSize && isRentalPeriodValid(form);
}
