import { orNull } from '#core/blank_form.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { unsentValue } from '#core/unsent.ts';
import { currentListingKey, itemIdOf } from '#items/kept_listings.ts';
import { newItemId } from '#items/new_listing.ts';
import { isDeletedOrPublished } from '#items/off_market.ts';
import { isAnyTabBusy, noteBusy } from '#platform/browser_tabs.ts';

interface StepWithCamera {
  readonly page: 'AddItemPhotosStep' | 'AddItemIdProofStep';
  readonly returnToOverview: boolean;
}

/**
 * Android may end the app while its camera or its gallery is open. Until the lender is back, the device knows where that
 * was, and in which listing.
 */
const keptStep = unsentValue<(StepWithCamera & { readonly listing: string }) | null>(
  'listing camera',
  orNull({ page: 'AddItemPhotosStep', returnToOverview: false, listing: '' }),
);

const busyWith = 'listing';
let noteBack = (): void => {};

export function keepStep(step: StepWithCamera): void {
  noteBack();
  noteBack = noteBusy(busyWith);
  keptStep.publish({ ...step, listing: currentListingKey.value ?? '' });
}

export function forgetKeptStep(): void {
  noteBack();
  keptStep.clear();
}

/** A lender who has the step open in another tab of the browser is still there. */
export const isStepLeft = async (): Promise<boolean> =>
  keptStep.value !== null && !(await isAnyTabBusy(busyWith));

/** The item may have been published meanwhile, or deleted: by another device, or in another tab of the browser. */
export async function isFinishedElsewhere(): Promise<boolean> {
  const itemId = itemIdOf(keptStep.value?.listing ?? '');
  return itemId === undefined || (itemId !== newItemId && isDeletedOrPublished(itemId));
}

/** Goes on where the lender left for photos; that page then asks for the camera's. The gallery's are lost. */
export function openKeptStep(): void {
  const step = keptStep.value;
  if (!step) return;
  forgetKeptStep();
  const { page, returnToOverview, listing } = step;
  currentListingKey.publish(listing);
  // From there every listing goes on that the back end has.
  const isSaved = (itemIdOf(listing) ?? newItemId) !== newItemId;
  if (returnToOverview || isSaved) void pushPage('ListingOverviewScreen');
  void pushPage(page, { returnToOverview });
}
