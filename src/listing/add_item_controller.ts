import { callBackend } from '#backend/client.ts';
import { appController } from '#core/controller.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { failureOf } from '#items/item_failure.ts';
import { currentListingKey, forgetDeletedItem, itemIdOf, listingKeys } from '#items/kept_listings.ts';
import { hasDraftItemsFlag, newItemId, ownIdOf } from '#items/new_listing.ts';
import { forgetOffMarket, noteOffMarket, renameOffMarket, tellItIsPublished } from '#items/off_market.ts';
import { addressController } from '#places/addresses/address_controller.ts';

import {
  type AddItemForm,
  emptyForm,
  type FormChanges,
  type StepNumber,
  stepNumbers,
} from './add_item_form.ts';
import { stepAfter, withAnswers } from './add_item_steps.ts';
import {
  addItemForm,
  changeStep,
  currentForm,
  forgetUnconfirmedChanges,
  formOf,
  unconfirmedChanges,
  unconfirmedSteps,
} from './current_listing.ts';
import { loadItem } from './drafts/load_item.ts';
import { beginListing, goOnWith, recogniseAs, tellNewListingIsSaved } from './drafts/unsaved_listings.ts';
import { addsToOwnAddresses, hasUnsavedChanges, marksOf } from './listing_parts.ts';
import { withChangesElsewhere } from './saving/changes_elsewhere.ts';
import { type Conflict, saveItem, type Saving } from './saving/save_item.ts';
import { finishTranslations } from './steps/description/translation.ts';

interface Answers {
  step: StepNumber;
  changes: FormChanges;
}

interface Confirmation extends Answers {
  /** Only this step was opened, to be changed. */
  returnToOverview: boolean;
}

type Sending = Omit<Saving, 'publishes'>;

type AddItemEvent =
  /** Begins a new listing. */
  | { type: 'AddItemFormReset' }
  /** The lender has confirmed a step. Nothing is sent but after the last one, which makes the listing a draft. */
  | ({ type: 'AddItemSaveRequested' } & Confirmation & Sending)
  | ({ type: 'AddItemSaveAndExitRequested' } & Partial<Answers> & Sending)
  | ({ type: 'AddItemPublishRequested' } & Sending)
  /** Takes up a draft, or an item that was published before, if the lender still waits for it once it is loaded. */
  | {
      type: 'DraftProductRequested';
      id: string;
      origin: 'draft' | 'published';
      openedFromMyItems?: boolean;
      isWanted: () => boolean;
    }
  | { type: 'DraftDeleteRequested'; id: string };

/** The events after which the back end may get the listing. */
export type SavingEvent = Extract<AddItemEvent, Sending>;

export type AddItemState =
  | { type: 'AddItemInitial' }
  | { type: 'AddItemStepSaved' }
  | { type: 'AddItemSavedAndExited' }
  | { type: 'AddItemPublished' }
  | { type: 'DraftProductLoaded' }
  | { type: 'DraftDeleted' }
  /** Nothing was sent: some parts were changed on another device, too, and the lender has to choose. */
  | ({ type: 'AddItemConflict' } & Conflict)
  | ({ type: 'AddItemFailed' } & LoadingFailure);

/** Whether the back end gets the listing once the lender confirms this step: it is the last one. */
export function becomesDraft({ step, changes, returnToOverview }: Confirmation): boolean {
  const form = withAnswers(currentForm(), step, changes);
  return !returnToOverview && step >= stepNumbers.delivery && stepAfter(form, step) === undefined;
}

export const addItemController = appController<AddItemEvent, AddItemState>({
  initial: { type: 'AddItemInitial' },
  on: {
    AddItemFormReset() {
      beginListing();
      addItemForm.publish(emptyForm);
      return { type: 'AddItemInitial' };
    },

    async AddItemSaveRequested({ onSent, choices, ...confirmation }) {
      const isSent = becomesDraft(confirmation);
      confirmStep(confirmation);
      const end = isSent ? await save({ publishes: false, onSent, choices }) : undefined;
      if (end) return end;
      // The lender stays with the listing, and may publish it after it was changed elsewhere.
      if (isSent) await noteSavedVersion();
      return { type: 'AddItemStepSaved' };
    },

    async AddItemSaveAndExitRequested({ step, changes = {}, onSent, choices }) {
      if (step) changeStep(step, changes);
      confirmAllSteps(step);
      // Without changes there is nothing to send: another device may have published the item meanwhile.
      const isSent = !(await isSaved(currentForm()));
      const end = isSent ? await save({ publishes: false, onSent, choices }) : undefined;
      return end ?? { type: 'AddItemSavedAndExited' };
    },

    async AddItemPublishRequested(sending) {
      confirmAllSteps();
      return (await save({ publishes: true, ...sending })) ?? { type: 'AddItemPublished' };
    },

    async DraftProductRequested({ id, origin, openedFromMyItems = false, isWanted }, { state }) {
      const [item, recognised] = await Promise.all([loadItem(id), recogniseAs(id)]);
      if (item.kind !== 'done') return failed(item);
      // A new listing may be this item, and would be listed once more.
      if ('kind' in recognised) return failed(recognised);
      // By now the lender may be writing another listing, which would be saved in place of this one.
      if (!isWanted()) return state;
      const loaded = item.data.form;
      goOnWith(listingKeys().find((each) => itemIdOf(each) === id) ?? id);
      const form = currentForm();
      const changed = hasUnsavedChanges(form) ? withChangesElsewhere(form, loaded).form : loaded;
      addItemForm.publish({ ...changed, origin, openedFromMyItems });
      return { type: 'DraftProductLoaded' };
    },

    async DraftDeleteRequested({ id }) {
      // One that was begun here may be this draft.
      await recogniseAs(id);
      const removed = await callBackend('removeDraftProduct', { body: { Id: id } });
      const failure = await failureOf(removed, id, (item) => item === null);
      if (failure) return failed(failure);
      await forgetDeletedItem(id);
      return { type: 'DraftDeleted' };
    },
  },
});

function failed({ kind, message, isAnswered }: LoadingFailure): AddItemState {
  return { type: 'AddItemFailed', kind, message, isAnswered };
}

/** A place on the map without its address yet: it doesn't take that of one that was confirmed. */
function isOnlyLookedAt({ step, changes }: Answers): boolean {
  const isDone = (form: AddItemForm): boolean => form.doneSteps.includes(step);
  const form = currentForm();
  return step === stepNumbers.location && isDone(form) && !isDone(withAnswers(form, step, changes));
}

/** What the lender has confirmed stays, whatever becomes of the request that follows. */
function confirmStep({ step, changes }: Answers): void {
  addItemForm.publish(withAnswers(currentForm(), step, changes));
  forgetUnconfirmedChanges((each) => each === step);
}

/** A place that was only looked at counts when the lender saves the listing from there. */
function confirmAllSteps(last?: StepNumber): void {
  for (const { step } of unconfirmedSteps()) {
    const answers = { step, changes: unconfirmedChanges(step) };
    if (step === last || !isOnlyLookedAt(answers)) confirmStep(answers);
  }
  forgetUnconfirmedChanges();
}

async function isSaved(form: AddItemForm): Promise<boolean> {
  if (form.id === newItemId || hasUnsavedChanges(form)) return false;
  return !hasUnsavedChanges({ ...form, ...(await finishTranslations(form)) });
}

/** Gives what has kept it from being saved, and nothing when all is saved. */
async function save(saving: Saving): Promise<AddItemState | undefined> {
  const given = currentForm();
  // Meanwhile a link may open another one.
  const key = currentListingKey.value ?? '';
  const kept = formOf(key);
  const addsAddress = addsToOwnAddresses(given);
  const notedAs = ({ id }: AddItemForm): string => ownIdOf(id, key);
  // Photos are read before anything is sent: the phone may end the app by then.
  if (saving.publishes) noteOffMarket(notedAs(given));
  const { form, isPublished, failure, conflict } = await saveItem(given, {
    ...saving,
    onSending(sent) {
      kept.publish(sent);
      renameOffMarket(notedAs(given), notedAs(sent));
    },
  });
  kept.publish(form);
  renameOffMarket(notedAs(given), notedAs(form));
  if (conflict) return { type: 'AddItemConflict', ...conflict };
  if (failure) return failed(failure);
  if (isPublished) forgetOffMarket(notedAs(form));
  else hasDraftItemsFlag.publish(true);
  // Another device has brought it back to the market, or an earlier attempt has.
  if (isPublished && !saving.publishes) {
    kept.publish({ ...form, origin: 'draft' });
    tellItIsPublished(form.name);
  }
  if (given.id === newItemId) await tellNewListingIsSaved(key, form.id);
  // The back end has given it its id.
  if (addsAddress) void addressController.add({ type: 'AddressesRequested' });
  return undefined;
}

async function noteSavedVersion(): Promise<void> {
  const { id } = currentForm();
  const item = await loadItem(id);
  const { lastSaved, ...form } = currentForm();
  if (item.kind !== 'done' || !lastSaved || form.id !== id) return;
  addItemForm.publish({ ...form, lastSaved: { ...lastSaved, there: marksOf(item.data.form) } });
}
