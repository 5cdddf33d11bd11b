import { fetchData, callBackend } from '#backend/client.ts';
import { Address } from '#backend/models/member.ts';
import { appController } from '#core/controller.ts';
import { currentMember } from '#core/current_member.ts';
import { currentLanguageCode } from '#core/language.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { failureOf } from '#items/lost_answer.ts';
import { hasDraftItemsFlag } from '#items/new_listing.ts';

import { emptyForm, type FormChanges, type StepNumber } from './add_item_form.ts';
import { stepAfter, withAnswers } from './add_item_steps.ts';
import { addItemForm, currentForm, forgetUnconfirmedStep } from './current_listing.ts';
import { loadItemIntoForm } from './drafts/load_item.ts';
import { forgetUnsavedChanges, putAside } from './drafts/unsaved_listings.ts';
import { saveItem } from './saving/save_item.ts';

interface Answers {
  step: StepNumber;
  changes: FormChanges;
}

interface Confirmation extends Answers {
  /** Only this step was opened, to be changed. */
  returnToOverview: boolean;
}

interface Sending {
  /** Hears which share has been sent, 0 to 1. A phone doesn't tell. */
  onSent?: (share: number) => void;
}

type AddItemEvent =
  /** Begins a new listing. */
  | { type: 'AddItemFormReset'; openedFromMyItems?: boolean }
  /** The lender has confirmed a step. Nothing is sent but after the last one, which makes the listing a draft. */
  | ({ type: 'AddItemSaveRequested' } & Confirmation & Sending)
  | ({ type: 'AddItemSaveAndExitRequested' } & Partial<Answers> & Sending)
  | ({ type: 'AddItemPublishRequested' } & Sending)
  /** Takes up a draft, or an item that was published before, if the lender still waits for it once it is loaded. */
  | { type: 'DraftProductRequested'; id: string; origin: 'draft' | 'published'; isWanted: () => boolean }
  | { type: 'DraftDeleteRequested'; id: string };

export type AddItemState =
  | { type: 'AddItemInitial' }
  | { type: 'AddItemStepSaved' }
  | { type: 'AddItemSavedAndExited' }
  | { type: 'AddItemPublished' }
  | { type: 'DraftProductLoaded' }
  | { type: 'DraftDeleted' }
  | ({ type: 'AddItemFailed' } & LoadingFailure);

/** Whether the back end gets the listing once the lender confirms this step: it is the last one. */
export function becomesDraft({ step, changes, returnToOverview }: Confirmation): boolean {
  const form = withAnswers(currentForm(), step, changes);
  return !returnToOverview && step >= 9 && stepAfter(form, step) === undefined;
}

export const addItemController = appController<AddItemEvent, AddItemState>({
  initial: { type: 'AddItemInitial' },
  on: {
    AddItemFormReset({ openedFromMyItems = false }) {
      forgetUnconfirmedStep();
      addItemForm.publish({ ...emptyForm, language: currentLanguageCode(), openedFromMyItems });
      return { type: 'AddItemInitial' };
    },

    async AddItemSaveRequested({ onSent, ...confirmation }) {
      const isSent = becomesDraft(confirmation);
      keepAnswers(confirmation);
      const failure = isSent ? await saveDraft({ addsAddress: true, onSent }) : undefined;
      return failure ? failed(failure) : { type: 'AddItemStepSaved' };
    },

    async AddItemSaveAndExitRequested({ step, changes = {}, onSent }) {
      if (step) keepAnswers({ step, changes });
      const failure = await saveDraft({ onSent });
      return failure ? failed(failure) : { type: 'AddItemSavedAndExited' };
    },

    async AddItemPublishRequested({ onSent }) {
      const failure = await save({ publishes: true, addsAddress: true, onSent });
      return failure ? failed(failure) : { type: 'AddItemPublished' };
    },

    async DraftProductRequested({ id, origin, isWanted }, { state }) {
      const [item, categories] = await Promise.all([
        fetchData('getProduct', { body: { Id: id } }),
        fetchData('getAllCategories', { query: { searchCategories: true } }),
      ]);
      if (item.kind !== 'done') return failed(item);
      if (categories.kind !== 'done') return failed(categories);
      // By now the lender may be writing another listing, which would be saved in place of this one.
      if (!isWanted()) return state;
      putAside();
      forgetUnconfirmedStep();
      addItemForm.publish({
        ...loadItemIntoForm(item.data, categories.data.categoriesList),
        origin,
        openedFromMyItems: origin === 'published',
      });
      return { type: 'DraftProductLoaded' };
    },

    async DraftDeleteRequested({ id }) {
      const removed = await callBackend('removeDraftProduct', { body: { Id: id } });
      const failure = await failureOf(removed, id, (item) => item === null);
      if (failure) return failed(failure);
      forgetUnsavedChanges(id);
      return { type: 'DraftDeleted' };
    },
  },
});

function failed({ kind, message }: LoadingFailure): AddItemState {
  return { type: 'AddItemFailed', kind, message };
}

/** What the lender has confirmed stays, whatever becomes of the request that follows. */
function keepAnswers({ step, changes }: Answers): void {
  addItemForm.publish(withAnswers(currentForm(), step, changes));
  forgetUnconfirmedStep();
}

interface SaveOptions extends Sending {
  /** The address goes to the lender's own ones, if they want it there. */
  addsAddress?: boolean;
}

async function saveDraft(options: SaveOptions): Promise<LoadingFailure | undefined> {
  const failure = await save({ ...options, publishes: false });
  if (!failure) hasDraftItemsFlag.publish(true);
  return failure;
}

/** Gives why it failed, and nothing when all is saved. */
async function save({
  addsAddress,
  ...saving
}: SaveOptions & { publishes: boolean }): Promise<LoadingFailure | undefined> {
  const { address, addAddressToMemberAddressesFlag } = currentForm();
  const { form, failure } = await saveItem(currentForm(), saving);
  addItemForm.publish(form);
  const member = currentMember.value;
  if (!failure && addsAddress && addAddressToMemberAddressesFlag && member) {
    currentMember.publish({ ...member, addresses: [...(member.addresses ?? []), Address.read(address)] });
  }
  return failure;
}
