import { popUntilRouteNamed, pushPage } from '#core/navigation/navigation.ts';
import { offerRetry } from '#ui_kit/feedback/feedback.tsx';
import { whileSending } from '#ui_kit/feedback/while_sending.tsx';

import { addItemController, becomesDraft } from '../add_item_controller.ts';
import type { AddItemForm, FormChanges, StepNumber } from '../add_item_form.ts';
import { type AddItemStep, stepAfter } from '../add_item_steps.ts';
import { currentForm, useAddItemForm } from '../current_listing.ts';
import { saveAndExit } from '../leave_wizard.tsx';
import { useUnconfirmedChanges } from './unconfirmed_step.ts';

/** What every step is opened with. */
export interface StepArguments {
  /** The lender changes only this step, and is back at the overview afterwards. */
  returnToOverview?: boolean;
}

export interface StepState {
  readonly number: StepNumber;
  readonly returnToOverview: boolean;
  /** The listing with what the lender is changing in this step. */
  readonly form: AddItemForm;
  /** Keeps it in this step: whoever goes back leaves the listing as it was. */
  readonly change: (changes: FormChanges | ((form: AddItemForm) => FormChanges)) => void;
  /** Confirms the step, with last changes if there are any, and opens what comes next. */
  readonly goOn: (last?: FormChanges) => Promise<void>;
  readonly saveAndExit: (last?: FormChanges) => Promise<void>;
}

export function useStep(number: StepNumber, { returnToOverview = false }: StepArguments): StepState {
  const listing = useAddItemForm();
  const [changes, setChanges] = useUnconfirmedChanges(number);

  async function goOn(last: FormChanges = {}): Promise<void> {
    const confirmation = {
      type: 'AddItemSaveRequested',
      step: number,
      changes: { ...changes, ...last },
      returnToOverview,
    } as const;
    const saved = await (becomesDraft(confirmation)
      ? whileSending((onSent) => addItemController.add({ ...confirmation, onSent }))
      : addItemController.add(confirmation));
    if (saved.type === 'AddItemFailed') {
      if (await offerRetry(saved)) await goOn(last);
      return;
    }
    if (saved.type !== 'AddItemStepSaved') return;
    setChanges({});
    openNext();
  }

  function openNext(): void {
    const next = stepAfter(currentForm(), number);
    // Hours that were only just asked for have to be told before the lender is done.
    const asksForHours = number === 5 && next?.number === 6;
    if (returnToOverview && !asksForHours) return popUntilRouteNamed('ListingOverviewScreen');
    void pushPage(next?.page ?? 'ListingOverviewScreen', { returnToOverview });
  }

  return {
    number,
    returnToOverview,
    form: { ...listing, ...changes },
    change: (more) =>
      setChanges((before) => ({
        ...before,
        ...(typeof more === 'function' ? more({ ...listing, ...before }) : more),
      })),
    goOn,
    saveAndExit: (last) => saveAndExit(number, { ...changes, ...last }),
  };
}

/** A step that the lender has been through is only changed; from a new one they go on. */
export function openStep(form: AddItemForm, { page, number }: AddItemStep): void {
  void pushPage(page, { returnToOverview: number <= form.stepNumber });
}
