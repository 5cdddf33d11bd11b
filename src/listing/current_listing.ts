import { useSyncExternalStore } from 'react';

import { Category, Tag } from '#backend/models/catalogue.ts';
import { type BlankForm, fillIn, listOf, orNull, partOf, recordOf } from '#core/blank_form.ts';
import { currentLanguageCode } from '#core/language.ts';
import { type UnsentValue, unsentValue } from '#core/unsent.ts';
import { keptPart, openListing } from '#items/kept_listings.ts';

import {
  type AddItemForm,
  changesInLanguage,
  emptyForm,
  type FormChanges,
  inLanguage,
  type StepNumber,
} from './add_item_form.ts';
import { marksOf } from './listing_parts.ts';
import { blankAvailability } from './steps/hours/hourly_availability.ts';

// Where an earlier version of the app hasn't noted the steps, they count as saved.
const { steps: _, ...blankMarks } = marksOf(emptyForm);
const blankListing: BlankForm<AddItemForm> = {
  ...emptyForm,
  selectedCategories: listOf(recordOf(Category)),
  tags: listOf(recordOf(Tag)),
  availability: blankAvailability,
  lastSaved: orNull({ here: blankMarks, there: orNull(blankMarks) }),
};

/** The same object as long as nothing is kept, since views follow it. */
const keptOrEmpty = (kept: unknown): AddItemForm =>
  kept === undefined ? emptyForm : fillIn<AddItemForm>(kept, blankListing);

export const formOf = (key: string) => unsentValue<AddItemForm>(keptPart(key, 'form'), keptOrEmpty);

/** What is kept of the open listing, whichever that is. */
function ofOpenListing<Value>(valueOf: (key: string) => UnsentValue<Value>): UnsentValue<Value> {
  const open = (): UnsentValue<Value> => valueOf(openListing.value ?? '');
  return {
    get value() {
      return open().value;
    },
    publish: (value) => open().publish(value),
    clear: () => open().clear(),
    subscribe(listener) {
      const stops = [openListing, open()].map(({ subscribe }) => subscribe(listener));
      return () => stops.forEach((stop) => stop());
    },
  };
}

/** The listing that the lender is working on. Read it with `currentForm`: it may have been written in another language. */
export const addItemForm = ofOpenListing(formOf);

/** It is the same object until something changes, so that views can follow it. */
let turnedOver = { from: emptyForm, form: emptyForm };

/** The listing in the language that the app speaks now. */
export function currentForm(): AddItemForm {
  const from = addItemForm.value;
  const language = currentLanguageCode();
  if (from.language === language) return from;
  if (turnedOver.from !== from || turnedOver.form.language !== language) {
    turnedOver = { from, form: inLanguage(from, language) };
  }
  return turnedOver.form;
}

export function useAddItemForm(): AddItemForm {
  return useSyncExternalStore(addItemForm.subscribe, currentForm);
}

export interface UnconfirmedStep {
  readonly step: StepNumber;
  readonly changes: FormChanges;
}

const blankSteps: BlankForm<readonly UnconfirmedStep[]> = listOf({
  step: 1,
  changes: partOf(blankListing),
});

/** What the lender has changed and not confirmed: it isn't part of the listing yet. The latest step stands last. */
export const unconfirmedStepsOf = (key: string) =>
  unsentValue<readonly UnconfirmedStep[]>(keptPart(key, 'steps'), blankSteps);

export const unconfirmedSteps = ofOpenListing(unconfirmedStepsOf);

const noChanges: FormChanges = {};

export function useUnconfirmedChanges(step: StepNumber): FormChanges {
  const changes = useSyncExternalStore(unconfirmedSteps.subscribe, () => keptChanges(step));
  return changesInLanguage(addItemForm.value, changes, currentLanguageCode());
}

export function unconfirmedChanges(step: StepNumber): FormChanges {
  return changesInLanguage(addItemForm.value, keptChanges(step), currentLanguageCode());
}

function keptChanges(step: StepNumber): FormChanges {
  return unconfirmedSteps.value.find((each) => each.step === step)?.changes ?? noChanges;
}

export function changeStep(step: StepNumber, changes: FormChanges): void {
  if (Object.keys(changes).length === 0) return;
  const others = unconfirmedSteps.value.filter((each) => each.step !== step);
  unconfirmedSteps.publish([
    ...others,
    { step, changes: { ...unconfirmedChanges(step), ...changes, language: currentLanguageCode() } },
  ]);
}

/** Of these steps; of all when absent. */
export function forgetUnconfirmedChanges(isMeant: (step: StepNumber) => boolean = () => true): void {
  const { value } = unconfirmedSteps;
  const others = value.filter(({ step }) => !isMeant(step));
  if (others.length < value.length) unconfirmedSteps.publish(others);
}
