import { currentMemberId } from '#core/current_member.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { forgetPrivately, keepPrivately, readPrivately } from '#platform/private_store.ts';

import type { AddItemForm } from '../add_item_form.ts';
import { addItemForm } from '../current_listing.ts';

/** Known to the app's start too. */
const key = 'listing';

interface KeptListing {
  memberId: string | null | undefined;
  form: AddItemForm;
  page: 'AddItemPhotosStep' | 'AddItemIdProofStep';
  returnToOverview: boolean;
}

/** Android may end the app while its camera is open. Until the lender is back, the device keeps the listing. */
export async function keepListing(listing: Omit<KeptListing, 'memberId'>): Promise<void> {
  await keepPrivately(key, { ...listing, memberId: currentMemberId.value } satisfies KeptListing);
}

export function forgetKeptListing(): Promise<void> {
  return forgetPrivately(key);
}

/** Goes on where the camera was opened; that page then asks for the photo. */
export async function openKeptListing(): Promise<void> {
  const kept = (await readPrivately(key)) as KeptListing | undefined;
  await forgetKeptListing();
  if (!kept || kept.memberId !== currentMemberId.value) return;
  const { form, page, returnToOverview } = kept;
  addItemForm.publish(form);
  if (returnToOverview) void pushPage('ListingOverviewScreen');
  void pushPage(page, { returnToOverview });
}
