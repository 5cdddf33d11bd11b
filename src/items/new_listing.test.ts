import { expect, test } from 'vitest';

import { startBackendForTests } from '../../local_backend/testing.ts';
import { hasDraftItemsFlag, recountDrafts } from './new_listing.ts';

test('"Post" leads to the drafts only while there are some', async () => {
  const backend = await startBackendForTests();
  for (const [member, hasDrafts] of [
    ['noura', true],
    ['layan', false],
  ] as const) {
    backend.callAs(member);
    hasDraftItemsFlag.publish(true);
    await recountDrafts();
    expect(hasDraftItemsFlag.value).toBe(hasDrafts);
  }
  await backend.close();
});
