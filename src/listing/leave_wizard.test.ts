/*
 * Checks where a lender lands on leaving the overview, what is sent to the back end and what this
 * device still keeps. The tests open real pages in the shared navigation and answer the question
 * by going back with a result. The pages beneath the overview matter, because they decide whether
 * the lender returns to the drafts or to the tabs.
 */
import { expect, test } from 'vitest';

import { backendSays } from '#backend/testing.ts';
import {
  currentRouteName,
  goBack,
  isPageOpen,
  pushPage,
  replaceAllPages,
} from '#core/navigation/navigation.ts';
import { isOverlayRouteOpen } from '#core/navigation/overlays.ts';
import { newItemId } from '#items/new_listing.ts';

import { emptyForm } from './add_item_form.ts';
import { addItemForm, changeStep, unconfirmedSteps } from './current_listing.ts';
import { leaveOverview } from './leave_wizard.tsx';

test.each([
  [true, 'ListingOverviewScreen'],
  [false, 'MainShell'],
])('who leaves a listing is asked about unsaved changes: %s', (hasUnsavedChanges, page) => {
  // Nothing is awaited before the check: without changes, `leaveOverview` reaches the navigation
  // before its first await. With changes the question opens above the overview, which stays the
  // current page.
  void pushPage('ListingOverviewScreen');
  addItemForm.publish({ ...emptyForm, name: hasUnsavedChanges ? 'Tent' : '' });
  void leaveOverview();
  expect([isOverlayRouteOpen(), currentRouteName()]).toEqual([hasUnsavedChanges, page]);
});

/** The back end takes all that it gets. Gives the names that were sent. */
function takeListings() {
  // One object answers each request other than SaveProduct, so it holds the fields of a single
  // item and of the lists together.
  const asked = backendSays(({ name }) => ({
    status: 200,
    data: name === 'SaveProduct' ? 'tent' : { details: { id: 'tent' }, draftProducts: [], products: [] },
  }));
  // The requests are filtered when the returned function is called, so it also sees those sent
  // after `takeListings` has run.
  return () =>
    asked.filter(({ name }) => name === 'SaveProduct').map(({ json }) => (json as { name: string }).name);
}

test.each([
  ['save', newItemId, ['Tent']],
  ['leave', newItemId, []],
  // What the back end has, it has without these changes.
  ['leave', 'tent', []],
])('whoever answers "%s" when they leave the listing %s for the drafts: %j', async (answer, id, sent) => {
  const names = takeListings();
  replaceAllPages('MainShell');
  void pushPage('DraftsSheet');
  void pushPage('ListingOverviewScreen');
  addItemForm.publish({ ...emptyForm, id });
  // The name is only an unconfirmed change of step 2. That "Tent" is sent nevertheless shows that
  // saving takes such changes along.
  changeStep(2, { name: 'Tent' });
  const left = leaveOverview();
  // Closes the question with this answer, as its buttons would. It has to come before the await
  // below, since `leaveOverview` doesn't settle until it has one.
  goBack(answer);
  await left;
  expect(names()).toEqual(sent);
  expect(isPageOpen('ListingOverviewScreen')).toBe(false);
  expect(currentRouteName()).toBe(answer === 'save' ? 'MainShell' : 'DraftsSheet');
  // A new listing stays among the drafts.
  expect(unconfirmedSteps()).toHaveLength(answer === 'leave' && id === newItemId ? 1 : 0);
});
