import { pair } from '#core/language.ts';
import { areTabsAlone, isStillThereAfter, untilTabsAreAlone } from '#core/navigation/navigation.ts';
import { openUnpublished } from '#items/edit_listing.ts';
import { itemIdOf } from '#items/kept_listings.ts';
import { newItemId, startNewListing } from '#items/new_listing.ts';
import {
  forgetOffMarket,
  isNotedOffMarket,
  isOverviewOpenInAnyTab,
  nameIfOffMarket,
  nextOffMarket,
  putOffAsking,
} from '#items/off_market.ts';
import { askForAnswer } from '#ui_kit/feedback/ask_to_confirm.tsx';

import { goOnWith, newListings, recogniseListings } from './unsaved_listings.ts';

let offered: Promise<void> | undefined;

/** Tells a lender whose app was ended which of their items renters can't have, and offers to go on there. */
export function offerOffMarket(): Promise<void> {
  offered ??= offerEach().finally(() => {
    offered = undefined;
  });
  return offered;
}

async function offerEach(): Promise<void> {
  await untilTabsAreAlone();
  if (!(await isOverviewOpenInAnyTab())) await offerNext();
}

async function offerNext(): Promise<void> {
  await untilTabsAreAlone();
  const id = nextOffMarket.value;
  if (id == null) return;
  const isNew = itemIdOf(id) === newItemId;
  const name = isNew ? await nameOfNewListing(id) : await nameIfOffMarket(id);
  // The next start asks again.
  if (name === undefined) return;
  if (name === null) forgetOffMarket(id);
  if (name === null || !areTabsAlone() || !isNotedOffMarket(id)) return offerNext();
  const isWanted = askToGoOn(name);
  // If an expired sign-in has closed the question, it comes up again after the next sign-in.
  if (!(await isStillThereAfter(isWanted))) return;
  const answer = await isWanted;
  // A link to one of the tabs closes the question, too.
  if (answer === undefined) putOffAsking(id);
  else if (answer && !isNew) void openUnpublished(id);
  else forgetOffMarket(id);
  if (answer && isNew) {
    goOnWith(id);
    startNewListing();
  }
  return offerNext();
}

/** The same for one that was to be published before the back end had it. */
async function nameOfNewListing(key: string): Promise<string | null | undefined> {
  if ('kind' in (await recogniseListings())) return undefined;
  // If it has arrived as a draft, `recogniseListings` has noted it under the item's own id, which comes next.
  return newListings().find((listing) => listing.key === key)?.name || null;
}

function askToGoOn(name: string): Promise<boolean | undefined> {
  return askForAnswer({
    icon: 'icons/ic_info',
    title: pair('Your item is unpublished', 'غرضك غير منشور'),
    description: pair(
      `\u2068${name}\u2069 stays off the market until you publish it.`,
      `لن يظهر \u2068${name}\u2069 للمستأجرين حتى تنشره.`,
    ),
    yes: pair('Continue', 'أكمل'),
    no: pair('Later', 'لاحقا'),
  });
}
