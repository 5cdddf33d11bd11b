import { currentLanguageCode } from '#core/language.ts';
import { unsentValue } from '#core/unsent.ts';

import { type AddItemForm, emptyForm, inLanguage, newItemId } from '../add_item_form.ts';
import {
  addItemForm,
  currentForm,
  forgetUnconfirmedStep,
  type UnconfirmedStep,
  unconfirmedStep,
} from '../current_listing.ts';

interface UnsavedListing {
  form: AddItemForm;
  unconfirmed: UnconfirmedStep | null;
}

/** A listing that was left with changes, or in which the phone ended the app, waits here until its lender is back. */
const unsavedListing = (id: string) => unsentValue<UnsavedListing | null>(`listing ${id}`, null);

/** Before the lender turns to another listing, or to this one as the back end has it. */
export function putAside(): void {
  const form = currentForm();
  const unconfirmed = unconfirmedStep.value;
  if (form.hasUnsavedChanges || unconfirmed) unsavedListing(form.id).publish({ form, unconfirmed });
}

/** The back end may have got another version of the listing since the changes that wait were begun. */
export function areUnsavedChangesOutdated(): boolean {
  const { id, loadedAs } = currentForm();
  const unsaved = unsavedListing(id).value;
  return unsaved !== null && unsaved.form.loadedAs !== loadedAs;
}

/** Goes on with the changes that wait, if there are any, in the listing that has just been loaded. */
export function takeUpUnsavedChanges(): void {
  const loaded = currentForm();
  const { id, loadedAs, origin, openedFromMyItems } = loaded;
  const unsaved = unsavedListing(id).value;
  if (!unsaved) return;
  const { form, unconfirmed } = unsaved;
  // When only a step was being changed, all else is as the back end has it now.
  if (!form.hasUnsavedChanges) takeUp({ form: loaded, unconfirmed });
  else takeUp({ form: { ...form, loadedAs, origin, openedFromMyItems }, unconfirmed });
}

export function forgetUnsavedChanges(id: string): void {
  unsavedListing(id).clear();
  const form = currentForm();
  if (form.id !== id) return;
  addItemForm.publish({ ...form, hasUnsavedChanges: false });
  forgetUnconfirmedStep();
}

/** Goes on with the listing that the back end doesn't know yet, or begins one. */
export function turnToNewListing(): void {
  if (currentForm().id === newItemId) return;
  putAside();
  takeUp(unsavedListing(newItemId).value ?? { form: emptyForm, unconfirmed: null });
}

function takeUp({ form, unconfirmed }: UnsavedListing): void {
  addItemForm.publish(inLanguage(form, currentLanguageCode()));
  if (unconfirmed) unconfirmedStep.publish(unconfirmed);
  else forgetUnconfirmedStep();
  unsavedListing(form.id).clear();
}
