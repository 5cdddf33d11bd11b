import { type BlankForm, fillIn, orNull } from '#core/blank_form.ts';
import { unsentNames, unsentValue } from '#core/unsent.ts';
import { newItemId } from '#items/new_listing.ts';
import { unsavedChanges } from '#items/unsaved_changes.ts';

import { type AddItemForm, emptyForm } from '../add_item_form.ts';
import {
  addItemForm,
  blankListing,
  blankSteps,
  currentForm,
  forgetUnconfirmedChanges,
  unconfirmedSteps,
} from '../current_listing.ts';
import { hasUnsavedChanges, marksOf } from '../listing_parts.ts';
import { withChangesElsewhere } from '../saving/changes_elsewhere.ts';
import { savedAs } from '../saving/first_save.ts';

interface UnsavedListing {
  form: AddItemForm;
  steps: typeof unconfirmedSteps.value;
  /** A further new listing: an item that was deleted elsewhere has become one, too, while this one waited. */
  next: UnsavedListing | null;
}

const blank: BlankForm<UnsavedListing> = {
  form: blankListing,
  steps: blankSteps,
  next: orNull((kept) => fillIn(kept, blank)),
};

const blankOrNone = orNull<UnsavedListing>(blank);

const prefix = unsavedChanges.others;

/** A listing that was left with changes, or in which the phone ended the app, waits here until its lender is back. */
const unsavedListing = (id: string) => unsentValue<UnsavedListing | null>(prefix + id, blankOrNone);

/** The items that the back end has without some changes. */
export function unsavedItems(): AddItemForm[] {
  turnToNewListing();
  return unsentNames(prefix).flatMap((name) => {
    const form = unsavedListing(name.slice(prefix.length)).value?.form;
    // Other things about listings are kept under such names, too.
    return form && form.id !== newItemId && name === prefix + form.id ? [form] : [];
  });
}

/** The back end doesn't have all of the open listing. */
export const isOpenListingUnsaved = (): boolean =>
  hasUnsavedChanges(currentForm()) || unconfirmedSteps.value.length > 0;

/** Before the lender turns to another listing, or to this one as the back end has it. */
export function putAside(): void {
  if (!isOpenListingUnsaved()) return;
  const form = currentForm();
  const steps = unconfirmedSteps.value;
  const next = form.id === newItemId ? unsavedListing(newItemId).value : null;
  unsavedListing(form.id).publish({ form, steps, next });
}

/** The blank form that is left once the open item was deleted doesn't count while a new listing waits. */
const isNewListingOpen = (): boolean =>
  currentForm().id === newItemId && (isOpenListingUnsaved() || !unsavedListing(newItemId).value);

/** The listing that isn't saved yet, as far as this device knows. */
function begunListing(): UnsavedListing | null {
  if (!isNewListingOpen()) return unsavedListing(newItemId).value;
  return { form: currentForm(), steps: unconfirmedSteps.value, next: null };
}

/** What the new listing that isn't saved yet is called so far; null when nothing is written of one. */
export function nameOfBegunListing(): string | null {
  const begun = begunListing();
  const unconfirmed = begun?.steps.find(({ step }) => step === 2)?.changes;
  const { name, secondName, description, secondDescription } = { ...begun?.form, ...unconfirmed };
  return [name, secondName, description, secondDescription].some(Boolean) ? name || secondName || '' : null;
}

/** Whether it was sent without an answer, and this item wasn't there before. */
export function mayHaveArrivedAs(id: string | null): boolean {
  const sending = begunListing()?.form.firstSending;
  return sending !== undefined && !sending.itemsBefore.includes(id ?? '');
}

/** It may have arrived as this item: then it isn't a new one any longer. */
export function recogniseListing(item: AddItemForm): void {
  const begun = begunListing();
  const form = begun && savedAs(begun.form, item);
  if (!form) return;
  if (isNewListingOpen()) return addItemForm.publish(form);
  makeWay(begun);
  unsavedListing(item.id).publish({ ...begun, form, next: null });
}

/** Goes on with the changes that wait, if there are any, in the listing that has just been loaded. */
export function takeUpUnsavedChanges(): void {
  const loaded = currentForm();
  const { id, origin, openedFromMyItems } = loaded;
  const unsaved = unsavedListing(id).value;
  if (!unsaved) return;
  const { form } = withChangesElsewhere(unsaved.form, loaded);
  takeUp({ ...unsaved, form: { ...form, origin, openedFromMyItems } });
}

export function forgetUnsavedChanges(id: string): void {
  unsavedListing(id).clear();
  const form = currentForm();
  if (form.id !== id) return;
  addItemForm.publish({
    ...form,
    addAddressToMemberAddressesFlag: false,
    lastSaved: { here: marksOf(form), there: null },
  });
  forgetUnconfirmedChanges();
}

/** Goes on with the listing that the back end doesn't know yet, or begins one. */
export function turnToNewListing(): void {
  turnTo(emptyForm);
  if (!isNewListingOpen()) turnToNextNewListing();
}

/** The new listing that is open is given up for one that waits behind it. False when none does. */
export function turnToNextNewListing(): boolean {
  const next = unsavedListing(newItemId).value;
  if (next) takeUp(next);
  return next !== null;
}

/** Goes on with this listing, and with the changes to it that wait. */
export function turnTo(form: AddItemForm): void {
  if (currentForm().id === form.id) return;
  putAside();
  takeUp(unsavedListing(form.id).value ?? { form, steps: [], next: null });
}

function takeUp(unsaved: UnsavedListing): void {
  const { form, steps } = unsaved;
  addItemForm.publish(form);
  unconfirmedSteps.publish(steps);
  makeWay(unsaved);
}

/** This listing doesn't wait to be taken up any longer. */
function makeWay({ form, next }: UnsavedListing): void {
  const waiting = unsavedListing(form.id);
  if (next) waiting.publish(next);
  else waiting.clear();
}
