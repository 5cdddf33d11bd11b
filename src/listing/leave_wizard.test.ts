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

import { emptyForm, type FormChanges } from './add_item_form.ts';
import { addItemForm, changeStep, currentForm, unconfirmedSteps } from './current_listing.ts';
import { leaveOverview, makeRoomForListing } from './leave_wizard.tsx';

test.each([
  [true, 'ListingOverviewScreen'],
  [false, 'MainShell'],
])('who leaves a listing is asked about unsaved changes: %s', (hasUnsavedChanges, page) => {
  void pushPage('ListingOverviewScreen');
  addItemForm.publish({ ...emptyForm, name: hasUnsavedChanges ? 'Tent' : '' });
  void leaveOverview();
  expect([isOverlayRouteOpen(), currentRouteName()]).toEqual([hasUnsavedChanges, page]);
});

test.each<[typed: FormChanges, isAsked: boolean, changes?: FormChanges]>([
  [{ name: 'Tent' }, true],
  [{ description: 'Has windows to all sides' }, true],
  [{ secondDescription: 'له نوافذ من كل الجهات' }, true],
  [{ categoryIds: ['tents'] }, false],
  // Its lender is about to write another one.
  [{ name: 'Tent' }, true, { name: '' }],
])(
  'another listing takes the place of one with %j only after a question: %s',
  (typed, isAsked, changes = {}) => {
    addItemForm.publish({ ...emptyForm, ...typed });
    changeStep(2, changes);
    void makeRoomForListing();
    expect(isOverlayRouteOpen()).toBe(isAsked);
  },
);

/** The back end takes all that it gets. Gives the names that were sent. */
function takeListings() {
  const asked = backendSays(({ name }) => ({
    status: 200,
    data: name === 'SaveProduct' ? 'tent' : { details: { id: 'tent' }, draftProducts: [], products: [] },
  }));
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
  changeStep(2, { name: 'Tent' });
  const left = leaveOverview();
  goBack(answer);
  await left;
  expect(names()).toEqual(sent);
  expect(isPageOpen('ListingOverviewScreen')).toBe(false);
  expect(currentRouteName()).toBe(answer === 'save' ? 'MainShell' : 'DraftsSheet');
  // A new listing goes on with the next one that is begun.
  expect(unconfirmedSteps()).toHaveLength(answer === 'leave' && id === newItemId ? 1 : 0);
});

test.each([
  ['save', ['Tent'], false],
  ['leave', [], true],
  [undefined, [], false],
])('another listing takes the place of an unsaved one after "%s": %j, %s', async (answer, sent, isFree) => {
  const names = takeListings();
  replaceAllPages('MainShell');
  addItemForm.publish({ ...emptyForm, name: 'Tent' });
  const made = makeRoomForListing();
  goBack(answer);
  expect(await made).toBe(isFree);
  expect(names()).toEqual(sent);
  expect(currentForm().name).toBe(isFree ? '' : 'Tent');
});
