import { currentMemberId } from '#core/current_member.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { noteBusy } from '#platform/browser_tabs.ts';
import { forgetPrivately, keepPrivately, readPrivately } from '#platform/private_store.ts';

/** Known to the app's start too. */
const key = 'listing';

interface StepWithCamera {
  memberId: string | null | undefined;
  page: 'AddItemPhotosStep' | 'AddItemIdProofStep';
  returnToOverview: boolean;
}

let noteBack = (): void => {};

/** Android may end the app while its camera is open. Until the lender is back, the device knows where that was. */
export async function keepStep(step: Omit<StepWithCamera, 'memberId'>): Promise<void> {
  noteBack();
  noteBack = noteBusy(key);
  await keepPrivately(key, { ...step, memberId: currentMemberId.value } satisfies StepWithCamera);
}

export function forgetKeptStep(): Promise<void> {
  noteBack();
  return forgetPrivately(key);
}

/** Goes on where the camera was opened; that page then asks for the photo. */
export async function openKeptStep(): Promise<void> {
  const kept = (await readPrivately(key)) as StepWithCamera | undefined;
  await forgetKeptStep();
  if (!kept || kept.memberId !== currentMemberId.value) return;
  // The listing itself is kept with all that isn't sent yet.
  await restoreUnsent();
  const { page, returnToOverview } = kept;
  if (returnToOverview) void pushPage('ListingOverviewScreen');
  void pushPage(page, { returnToOverview });
}
