import { expect, test } from 'vitest';

import { currentMemberId } from '#core/current_member.ts';
import { resetMember } from '#core/member_reset.ts';
import { currentStack } from '#core/navigation/stack.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { newItemId } from '#items/new_listing.ts';

import { keepStep, openKeptStep } from './ended_camera.ts';

test.each([
  ['who was listing an item', 'noura', false, ['AddItemPhotosStep']],
  ['who was changing its photos', 'noura', true, ['ListingOverviewScreen', 'AddItemPhotosStep']],
  ['who isn’t the one that took the photo', 'faisal', false, []],
])(
  'after the camera has ended the app, a member %s is where they were',
  async (_case, member, back, pages) => {
    currentMemberId.publish('noura');
    keepStep({ page: 'AddItemPhotosStep', returnToOverview: back, itemId: newItemId });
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
