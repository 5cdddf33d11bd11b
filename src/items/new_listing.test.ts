/*
 * Runs two members in turn against a local back end and checks where "Post" leads, first while
 * nothing is known of their drafts and then after a recount.
 */
import { expect, test } from 'vitest';

import { closeEverything } from '#core/navigation/navigation.ts';
import { topRoute } from '#core/navigation/stack.ts';

import { startBackendForTests } from '../../local_backend/testing.ts';
import { hasDraftItemsFlag, openDraftsOrNewListing, recountDrafts } from './new_listing.ts';

test('"Post" leads to the drafts unless there are none', async () => {
  const backend = await startBackendForTests();
  for (const [member, hasDrafts] of [
    ['noura', true],
    ['layan', false],
  ] as const) {
    backend.callAs(member);
    // As after the sign-in, when nobody knows yet.
    hasDraftItemsFlag.clear();
    openDraftsOrNewListing();
    expect(topRoute()?.name).toBe('DraftsSheet');
    closeEverything();

    // recountDrafts does nothing unless the flag is true, so it is set first; for layan the reload
    // then turns it to false.
    hasDraftItemsFlag.publish(true);
    await recountDrafts();
    expect(hasDraftItemsFlag.value).toBe(hasDrafts);
    openDraftsOrNewListing();
    expect(topRoute()?.name).toBe(hasDrafts ? 'DraftsSheet' : 'AddItemCategoryStep');
    closeEverything();
  }
  await backend.close();
});
