import { pair } from '#core/language.ts';
import { areTabsAlone, isStillThereAfter, untilTabsAreAlone } from '#core/navigation/navigation.ts';
import { openUnpublished } from '#items/edit_listing.ts';
import { renewListings } from '#items/kept_listings.ts';
import { newItemId, startNewListing } from '#items/new_listing.ts';
import {
  forgetOffMarket,
  isNotedOffMarket,
  isOpenElsewhere,
  nameOffMarket,
  nextOffMarket,
  putOffAsking,
  renameOffMarket,
} from '#items/off_market.ts';
import { askForAnswer } from '#ui_kit/feedback/ask_to_confirm.tsx';

import { formOf } from '../current_listing.ts';
import { findEarlierSave } from '../saving/save_item.ts';
import { newListings } from './unsaved_listings.ts';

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
  if (!(await isOpenElsewhere())) await offerNext();
}

async function offerNext(): Promise<void> {
  await untilTabsAreAlone();
  const id = nextOffMarket.value;
  if (id == null) return;
  const name = id === newItemId ? await nameOfNewListing() : await nameOffMarket(id);
  // The next start asks again.
  if (name === undefined) return;
  if (name === null) forgetOffMarket(id);
  if (name === null || !areTabsAlone() || !isNotedOffMarket(id)) return offerNext();
  const isWanted = askToGoOn(name);
  // An expired sign-in takes the question away. It is asked again.
  if (!(await isStillThereAfter(isWanted))) return;
  const answer = await isWanted;
  // A link to one of the tabs closes the question, too.
  if (answer === undefined) putOffAsking(id);
  else if (answer && id !== newItemId) void openUnpublished(id);
  else forgetOffMarket(id);
  if (answer && id === newItemId) startNewListing();
  return offerNext();
}

/** The same for one that was to be published before the back end had it: it may have arrived without an answer. */
async function nameOfNewListing(): Promise<string | null | undefined> {
  await renewListings();
  const [listing] = newListings();
  if (!listing) return null;
  const { form, failure } = await findEarlierSave(listing.form);
  if (failure) return undefined;
  if (form.id === newItemId) return listing.name || null;
  // Meanwhile its lender may have gone on with it, or have deleted it.
  const kept = formOf(listing.key);
  if (kept.value === listing.form) kept.publish(form);
  renameOffMarket(newItemId, form.id);
  return null;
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
