import { pair } from '#core/language.ts';
import { goBack, isPageOpen, popUntilRouteNamed, pushPage } from '#core/navigation/navigation.ts';
import { currentListingKey } from '#items/kept_listings.ts';
import { newItemId } from '#items/new_listing.ts';

import { addItemController, becomesDraft } from '../add_item_controller.ts';
import { type AddItemForm, type FormChanges, type StepNumber, stepNumbers } from '../add_item_form.ts';
import { type AddItemStep, stepAfter, stepsOf, stepsToDo } from '../add_item_steps.ts';
import {
  changeStep,
  currentForm,
  forgetUnconfirmedChanges,
  unconfirmedChanges,
  unconfirmedSteps,
  useAddItemForm,
  useUnconfirmedChanges,
} from '../current_listing.ts';
import { askToKeep, saveAndExit } from '../leave_wizard.tsx';
import { trackListing } from '../listing_events.ts';
import { hasAnswers, isSameListing } from '../listing_parts.ts';
import { sendListing } from '../saving/send_listing.tsx';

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
  /** Keeps it in this step: it isn't part of the listing before the lender confirms it. */
  readonly change: (changes: FormChanges | ((form: AddItemForm) => FormChanges)) => void;
  /** Confirms the step, with last changes if there are any, and opens what comes next. */
  readonly goOn: (last?: FormChanges) => Promise<void>;
  readonly saveAndExit: (last?: FormChanges) => Promise<void>;
  /** Goes away by `close`. Where changes that they would miss would be lost, the lender is asked first, and may stay. */
  readonly leave: (close: () => void, areMissed?: boolean) => Promise<void>;
}

/** `complete` tells what the step adds to the lender's answers once they are done. */
export function useStep(
  number: StepNumber,
  { returnToOverview = false }: StepArguments,
  complete: (form: AddItemForm) => FormChanges = () => ({}),
): StepState {
  const listing = useAddItemForm();
  const key = currentListingKey.value;
  const changes = useUnconfirmedChanges(number);

  function answers(last: FormChanges = {}): FormChanges {
    const given = unconfirmedChanges(number);
    return { ...given, ...complete({ ...currentForm(), ...given }), ...last };
  }

  const confirmationOf = (last?: FormChanges) =>
    ({ type: 'AddItemSaveRequested', step: number, changes: answers(last), returnToOverview }) as const;

  async function goOn(last?: FormChanges): Promise<void> {
    const confirmation = confirmationOf(last);
    trackListing(number, { ...currentForm(), ...confirmation.changes });
    const saved = await sendListing(confirmation, becomesDraft(confirmation));
    if (saved.type === 'AddItemStepSaved') openNext();
  }

  function openNext(): void {
    const next = stepAfter(currentForm(), number);
    // Hours that were only just asked for have to be told before the lender is done.
    const asksForHours = number === stepNumbers.price && next?.number === stepNumbers.hours;
    if (returnToOverview && !asksForHours) return popUntilRouteNamed('ListingOverviewScreen');
    void pushPage(next?.page ?? 'ListingOverviewScreen', { returnToOverview });
  }

  async function leave(close: () => void, areMissed = true): Promise<void> {
    const form = currentForm();
    // A step that is still to be done keeps what was typed there.
    if (stepsToDo(form).some((step) => step.number === number)) return close();
    // A place that was confirmed doesn't give way before the other one has its address.
    const isPlace = number === stepNumbers.location;
    // As long as no overview lies below, the lender comes through all steps again.
    if (!isPlace && !isPageOpen('ListingOverviewScreen')) return close();

    const forget = (): void => forgetUnconfirmedChanges((each) => each === number);
    if (!areMissed || isSameListing({ ...form, ...answers() }, form)) {
      forget();
      return close();
    }

    // What is changed in a listing that isn't saved yet stays without a question.
    const answer = form.id === newItemId && !isPlace ? 'save' : await askToKeep();
    if (!answer) return;
    // Nothing is sent, also after the last step.
    if (answer === 'save') void addItemController.add({ ...confirmationOf(), returnToOverview: true });
    else forget();
    close();
  }

  return {
    number,
    returnToOverview,
    form: { ...listing, ...changes },
    change: (more) => {
      // Photos may come when another listing is open, or after a sign-out in another tab of the browser.
      if (currentListingKey.value !== key) return;
      const [form, before] = [currentForm(), unconfirmedChanges(number)];
      const changes = typeof more === 'function' ? more({ ...form, ...before }) : more;
      // Whoever has taken all of it back, or has chosen no photo, is asked nothing when they leave.
      if (hasAnswers(form, { ...before, ...changes })) forgetUnconfirmedChanges((each) => each === number);
      else changeStep(number, changes);
    },
    goOn,
    saveAndExit: (last) => saveAndExit(number, answers(last)),
    leave,
  };
}

/** The cross: from a step with two pages, such as the address, it leads to the overview, too. */
export function closeStep({ returnToOverview }: Pick<StepState, 'returnToOverview'>): void {
  if (returnToOverview) popUntilRouteNamed('ListingOverviewScreen');
  else goBack();
}

/** A step that the lender has been through is only changed; from a new one they go on. */
export function openStep(form: AddItemForm, { page, number }: AddItemStep): void {
  void pushPage(page, { returnToOverview: number <= form.stepNumber });
}

/** Goes on in the step that the lender was changing when the phone ended the app. */
export function openInterruptedStep(): void {
  const form = currentForm();
  const interrupted = unconfirmedSteps().at(-1)?.step;
  const step = stepsOf(form).find(({ number }) => number === interrupted);
  if (step) openStep(form, step);
}

/** Goes on with a listing that isn't saved yet, in the first step that wasn't confirmed. "Back" leads to the one before. */
export function openNextOfNewListing(): void {
  const form = currentForm();
  if (!form.doneSteps.includes(stepNumbers.category)) return;
  const next = unconfirmedSteps().at(-1)?.step ?? stepAfter(form, form.stepNumber)?.number;
  if (!next) return void pushPage('ListingOverviewScreen');
  for (const { number, page } of stepsOf(form))
    if (number !== stepNumbers.category && number <= next) void pushPage(page);
}

/** What the button of a step says: whoever changes only this one is done with it. */
export function orFinish({ returnToOverview }: StepState, next: string): string {
  return returnToOverview ? pair('Finish', 'تم') : next;
}
