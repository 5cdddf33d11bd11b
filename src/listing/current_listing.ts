import { useObservable } from '#core/observable.ts';
import { unsentValue } from '#core/unsent.ts';

import { type AddItemForm, emptyForm, type FormChanges, type StepNumber } from './add_item_form.ts';

/** The listing that the lender is working on. */
export const addItemForm = unsentValue<AddItemForm>('listing', emptyForm);

export function currentForm(): AddItemForm {
  return addItemForm.value;
}

export function useAddItemForm(): AddItemForm {
  return useObservable(addItemForm) ?? emptyForm;
}

export interface UnconfirmedStep {
  step: StepNumber;
  changes: FormChanges;
}

/** What the lender is changing at this moment: it isn't part of the listing before they confirm it. */
export const unconfirmedStep = unsentValue<UnconfirmedStep | null>('listing step', null);

export function forgetUnconfirmedStep(): void {
  if (unconfirmedStep.value) unconfirmedStep.clear();
}
