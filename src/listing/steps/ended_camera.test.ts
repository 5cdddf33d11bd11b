/*
 * Ends the app in the middle of a step by resetting the member's state, then checks which pages
 * lie above the shell once a member is back. What was kept is restored only after the returning
 * member is set, so the last case can show that another member gets nothing.
 */
import { expect, test } from 'vitest';

import { currentMemberId } from '#core/current_member.ts';
import { resetMember } from '#core/member_reset.ts';
import { currentStack } from '#core/navigation/stack.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { newItemId } from '#items/new_listing.ts';

import { emptyForm } from '../add_item_form.ts';
import { addItemForm } from '../current_listing.ts';
import { keepStep, openKeptStep } from './ended_camera.ts';

// An id other than newItemId belongs to a saved listing, so 'tent' puts the overview below the
// photos even though its returnToOverview is false.
test.each([
  ['who was listing an item', 'noura', newItemId, false, ['AddItemPhotosStep']],
  ['who was changing its photos', 'noura', newItemId, true, ['ListingOverviewScreen', 'AddItemPhotosStep']],
  ['who was going on with a draft', 'noura', 'tent', false, ['ListingOverviewScreen', 'AddItemPhotosStep']],
  ['who isn’t the one that took the photo', 'faisal', 'tent', false, []],
])(
  'after the camera has ended the app, a member %s is where they were',
  async (_case, member, id, back, pages) => {
    currentMemberId.publish('noura');
    addItemForm.publish({ ...emptyForm, id });
    keepStep({ page: 'AddItemPhotosStep', returnToOverview: back });
    resetMember();
    currentMemberId.publish(member);
    await restoreUnsent();
    openKeptStep();
    // Only once.
    openKeptStep();
    const { routes } = currentStack();
    expect(routes.map(({ name }) => name)).toEqual(['MainShell', ...pages]);
    expect(routes.at(-1)?.arguments).toEqual(pages.length > 0 ? { returnToOverview: back } : {});
  },
);
