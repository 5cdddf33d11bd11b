/*
 * Checks where a lender lands when they go on with a new listing or close a step. Each case
 * publishes a form or lays pages on the stack, calls one function and reads the name of the page
 * on top.
 */
import { afterEach, expect, test } from 'vitest';

import { currentRouteName, goBack, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';

import { emptyForm, type StepNumber } from '../add_item_form.ts';
import { addItemForm, changeStep, forgetUnconfirmedChanges } from '../current_listing.ts';
import { closeStep, openNextOfNewListing } from './step_state.ts';

// Changes that a case leaves unconfirmed would decide where the next one goes on, since
// openNextOfNewListing looks at them before it looks at the confirmed steps.
afterEach(() => forgetUnconfirmedChanges());

test.each<[string, StepNumber[], StepNumber | null, string]>([
  ['not begun', [], null, 'AddItemCategoryStep'],
  ['whose first step is still open', [], 1, 'AddItemCategoryStep'],
  ['with two confirmed steps', [1, 2], null, 'AddItemTagsStep'],
  ['in which an earlier step was being changed', [1, 2, 3, 4, 5], 2, 'AddItemDescriptionStep'],
  ['that couldn’t be saved at its end', [1, 2, 4, 5, 7, 8, 9, 10], null, 'ListingOverviewScreen'],
])('a new listing %s goes on where the lender was', (_case, doneSteps, changed, page) => {
  // The last confirmed step counts, not how many there are: [1, 2, 4, 5] would give 5. With none
  // confirmed it is 1.
  addItemForm.publish({ ...emptyForm, doneSteps, stepNumber: doneSteps.at(-1) ?? 1 });
  if (changed) changeStep(changed, { name: 'Tent' });
  replaceAllPages('AddItemCategoryStep');
  openNextOfNewListing();
  expect(currentRouteName()).toBe(page);
});

test('“Back” leads from there to the step before', () => {
  // Step 3 is missing on purpose: the search goes on after step 5 and doesn't return to the gap.
  addItemForm.publish({ ...emptyForm, doneSteps: [1, 2, 4, 5], stepNumber: 5 });
  replaceAllPages('AddItemCategoryStep');
  openNextOfNewListing();
  expect(currentRouteName()).toBe('AddItemPhotosStep');
  // This works because the steps before the photos were opened underneath, too, and not just the
  // one to go on with.
  goBack();
  expect(currentRouteName()).toBe('AddItemPriceStep');
});

test.each([
  [true, 'ListingOverviewScreen'],
  [false, 'AddItemLocationStep'],
])('the cross of a step’s second page, opened from the overview: %s', (returnToOverview, page) => {
  replaceAllPages('ListingOverviewScreen');
  // With two pages of one step on top of the overview, going back once reaches only the first of
  // them. That is what tells the two cases apart.
  void pushPage('AddItemLocationStep', { returnToOverview });
  void pushPage('AddItemAddressForm', {
    returnToOverview,
    point: { latitude: 24, longitude: 46 },
    results: [],
  });
  closeStep({ returnToOverview });
  expect(currentRouteName()).toBe(page);
});
