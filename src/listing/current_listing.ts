import { useSyncExternalStore } from 'react';

import { Category, Tag } from '#backend/models/catalogue.ts';
import { type BlankForm, fillIn, listOf, orNull, partOf, recordOf } from '#core/blank_form.ts';
import { currentLanguageCode } from '#core/language.ts';
import { unsentNames, type UnsentValue, unsentValue } from '#core/unsent.ts';
import { currentListingKey, keptPart } from '#items/kept_listings.ts';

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

const openForm = () => formOf(currentListingKey.value ?? '');

/** The listing that the lender is working on. Read it with `currentForm`: it may have been written in another language. */
export const addItemForm: UnsentValue<AddItemForm> = {
  get value() {
    return openForm().value;
  },
  publish: (value) => openForm().publish(value),
  clear: () => openForm().clear(),
  subscribe(listener) {
    const stops = [currentListingKey, openForm()].map(({ subscribe }) => subscribe(listener));
    return () => stops.forEach((stop) => stop());
  },
};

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

/** What the lender has changed in a step and not confirmed: it isn't part of the listing yet. */
export interface UnconfirmedStep {
  readonly step: StepNumber;
  readonly changes: FormChanges;
  readonly changedAt: number;
}

const blankStep = orNull<UnconfirmedStep>({ step: 1, changes: partOf(blankListing), changedAt: 0 });

const keptStep = (name: string) => unsentValue<UnconfirmedStep | null>(name, blankStep);
const unconfirmedStep = (step: StepNumber) =>
  keptStep(keptPart(currentListingKey.value ?? '', `step ${step}`));

/** The latest stands last. */
export const unconfirmedStepsOf = (key: string): UnconfirmedStep[] =>
  unsentNames(keptPart(key, 'step '))
    .flatMap((name) => keptStep(name).value ?? [])
    .sort((one, other) => one.changedAt - other.changedAt);

export const unconfirmedSteps = (): UnconfirmedStep[] => unconfirmedStepsOf(currentListingKey.value ?? '');

const noChanges: FormChanges = {};

export function useUnconfirmedChanges(step: StepNumber): FormChanges {
  const changes = useSyncExternalStore(addItemForm.subscribe, () => keptChanges(step));
  return changesInLanguage(addItemForm.value, changes, currentLanguageCode());
}

export function unconfirmedChanges(step: StepNumber): FormChanges {
  return changesInLanguage(addItemForm.value, keptChanges(step), currentLanguageCode());
}

const keptChanges = (step: StepNumber): FormChanges => unconfirmedStep(step).value?.changes ?? noChanges;

export function changeStep(step: StepNumber, changes: FormChanges): void {
  if (Object.keys(changes).length === 0) return;
  unconfirmedStep(step).publish({
    step,
    changes: { ...unconfirmedChanges(step), ...changes, language: currentLanguageCode() },
    changedAt: Date.now(),
  });
}

/** Of these steps; of all when absent. */
export function forgetUnconfirmedChanges(isMeant: (step: StepNumber) => boolean = () => true): void {
  for (const { step } of unconfirmedSteps()) if (isMeant(step)) unconfirmedStep(step).clear();
}
