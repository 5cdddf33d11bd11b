import { fetchData, callBackend } from '#backend/client.ts';
import { Address } from '#backend/models/member.ts';
import { appController } from '#core/controller.ts';
import { currentMember } from '#core/current_member.ts';
import { memberValue, useObservable } from '#core/observable.ts';
import { hasDraftItemsFlag } from '#items/new_listing.ts';

import { type AddItemForm, emptyForm, type FormChanges, type StepNumber } from './add_item_form.ts';
import { stepAfter, withAnswers } from './add_item_steps.ts';
import { loadItemIntoForm } from './load_item.ts';
import { saveItem } from './save_item.ts';

interface Answers {
  step: StepNumber;
  changes: FormChanges;
}

interface Sending {
  /** Hears which share has been sent, 0 to 1. A phone doesn't tell. */
  onSent?: (share: number) => void;
}

type AddItemEvent =
  /** Begins a new listing. */
  | { type: 'AddItemFormReset'; openedFromMyItems?: boolean }
  /** The lender has confirmed a step. Nothing is sent but after the last one, which makes the listing a draft. */
  | ({ type: 'AddItemSaveRequested'; returnToOverview: boolean } & Answers & Sending)
  | ({ type: 'AddItemSaveAndExitRequested' } & Partial<Answers> & Sending)
  | ({ type: 'AddItemPublishRequested' } & Sending)
  /** Takes up a draft, or an item that was published before. */
  | { type: 'DraftProductRequested'; id: string; origin: 'draft' | 'published' }
  | { type: 'DraftDeleteRequested'; id: string };

export type AddItemState =
  | { type: 'AddItemInitial' }
  | { type: 'AddItemStepSaved' }
  | { type: 'AddItemSavedAndExited' }
  | { type: 'AddItemPublished' }
  | { type: 'DraftProductLoaded' }
  | { type: 'DraftDeleted' }
  | { type: 'AddItemFailed'; message: string };

/** The listing that the lender is working on. */
export const addItemForm = memberValue<AddItemForm>(emptyForm);

export function currentForm(): AddItemForm {
  return addItemForm.value ?? emptyForm;
}

export function useAddItemForm(): AddItemForm {
  return useObservable(addItemForm) ?? emptyForm;
}

export const addItemController = appController<AddItemEvent, AddItemState>({
  initial: { type: 'AddItemInitial' },
  on: {
    AddItemFormReset({ openedFromMyItems = false }) {
      addItemForm.publish({ ...emptyForm, openedFromMyItems });
      return { type: 'AddItemInitial' };
    },

    async AddItemSaveRequested({ step, changes, returnToOverview, onSent }) {
      const form = keepAnswers(step, changes);
      const becomesDraft = !returnToOverview && step >= 9 && stepAfter(form, step) === undefined;
      const message = becomesDraft ? await saveDraft({ addsAddress: true, onSent }) : undefined;
      return message === undefined ? { type: 'AddItemStepSaved' } : { type: 'AddItemFailed', message };
    },

    async AddItemSaveAndExitRequested({ step, changes = {}, onSent }) {
      if (step) keepAnswers(step, changes);
      const message = await saveDraft({ onSent });
      return message === undefined ? { type: 'AddItemSavedAndExited' } : { type: 'AddItemFailed', message };
    },

    async AddItemPublishRequested({ onSent }) {
      const message = await save({ publishes: true, addsAddress: true, onSent });
      return message === undefined ? { type: 'AddItemPublished' } : { type: 'AddItemFailed', message };
    },

    async DraftProductRequested({ id, origin }) {
      const [item, categories] = await Promise.all([
        fetchData('getProduct', { body: { Id: id } }),
        fetchData('getAllCategories', { query: { searchCategories: true } }),
      ]);
      if (item.kind !== 'done') return failed(item);
      if (categories.kind !== 'done') return failed(categories);
      addItemForm.publish({
        ...loadItemIntoForm(item.data, categories.data.categoriesList),
        origin,
        openedFromMyItems: origin === 'published',
      });
      return { type: 'DraftProductLoaded' };
    },

    async DraftDeleteRequested({ id }) {
      const removed = await callBackend('removeDraftProduct', { body: { Id: id } });
      return removed.kind === 'done' ? { type: 'DraftDeleted' } : failed(removed);
    },
  },
});

function failed({ message }: { message: string }): AddItemState {
  return { type: 'AddItemFailed', message };
}

/** What the lender has confirmed stays, whatever becomes of the request that follows. */
function keepAnswers(step: StepNumber, changes: FormChanges): AddItemForm {
  const form = withAnswers(currentForm(), step, changes);
  addItemForm.publish(form);
  return form;
}

interface SaveOptions extends Sending {
  /** The address goes to the lender's own ones, if they want it there. */
  addsAddress?: boolean;
}

async function saveDraft(options: SaveOptions): Promise<string | undefined> {
  const message = await save({ ...options, publishes: false });
  if (message === undefined) hasDraftItemsFlag.publish(true);
  return message;
}

/** Gives why it failed, and nothing when all is saved. */
async function save({
  addsAddress,
  ...saving
}: SaveOptions & { publishes: boolean }): Promise<string | undefined> {
  const { address, addAddressToMemberAddressesFlag } = currentForm();
  const { form, message } = await saveItem(currentForm(), saving);
  addItemForm.publish(form);
  const member = currentMember.value;
  if (message === undefined && addsAddress && addAddressToMemberAddressesFlag && member) {
    currentMember.publish({ ...member, addresses: [...(member.addresses ?? []), Address.read(address)] });
  }
  return message;
}
