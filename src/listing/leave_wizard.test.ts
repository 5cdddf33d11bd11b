import { afterEach, expect, test } from 'vitest';

import { closeEverything, currentRouteName, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { isOverlayRouteOpen } from '#core/navigation/overlays.ts';

import { emptyForm } from './add_item_form.ts';
import { addItemForm } from './current_listing.ts';
import { leaveOverview, makeRoomForListing } from './leave_wizard.tsx';

afterEach(closeEverything);

test.each([
  [true, 'ListingOverviewScreen'],
  [false, 'MainShell'],
])('who leaves a listing is asked about unsaved changes: %s', (hasUnsavedChanges, page) => {
  replaceAllPages('MainShell');
  void pushPage('ListingOverviewScreen');
  addItemForm.publish({ ...emptyForm, name: hasUnsavedChanges ? 'Tent' : '' });
  void leaveOverview();
  expect([isOverlayRouteOpen(), currentRouteName()]).toEqual([hasUnsavedChanges, page]);
});

test.each([
  [{ name: 'Tent' }, true],
  [{ description: 'Has windows to all sides' }, true],
  [{ categoryIds: ['tents'] }, false],
])('another listing takes the place of one with %j only after a question: %s', (typed, isAsked) => {
  addItemForm.publish({ ...emptyForm, ...typed });
  void makeRoomForListing();
  expect(isOverlayRouteOpen()).toBe(isAsked);
});
