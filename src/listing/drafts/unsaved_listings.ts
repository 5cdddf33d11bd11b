import { currentLanguageCode, pair } from '#core/language.ts';
import type { LoadingFailure } from '#core/loading.ts';
import {
  currentListingKey,
  forgetListing,
  isListingOpenInAnyTab,
  listingKeys,
  renewListings,
} from '#items/kept_listings.ts';
import { hasDraftItemsFlag, newItemId } from '#items/new_listing.ts';
import { forgetOffMarket, renameOffMarket, tellItIsPublished } from '#items/off_market.ts';
import { browserStorage, onStoredByOtherTab } from '#platform/browser_storage.ts';

import {
  type AddItemForm,
  changesInLanguage,
  inLanguage,
  type ListingPhoto,
  stepNumbers,
} from '../add_item_form.ts';
import {
  addItemForm,
  currentForm,
  forgetUnconfirmedChanges,
  formOf,
  type UnconfirmedStep,
  unconfirmedStepsOf,
} from '../current_listing.ts';
import { hasUnsavedChanges, marksOf } from '../listing_parts.ts';
import { findEarlierSave } from '../saving/first_save.ts';

/** What this device has of a listing. */
interface KeptListing {
  key: string;
  form: AddItemForm;
  steps: readonly UnconfirmedStep[];
  /** Null while nothing is written: nobody misses a listing of which they have only chosen the category. */
  name: string | null;
  photo: ListingPhoto | undefined;
}

function keptListing(key: string): KeptListing {
  const form = formOf(key).value;
  const steps = unconfirmedStepsOf(key);
  const { photos = form.photos } = steps.find(({ step }) => step === stepNumbers.photos)?.changes ?? {};
  return { key, form, steps, name: nameSoFar(form, steps), photo: photos[0] };
}

function nameSoFar(form: AddItemForm, steps: readonly UnconfirmedStep[]): string | null {
  const language = currentLanguageCode();
  const unconfirmed = steps.find(({ step }) => step === stepNumbers.description)?.changes ?? {};
  const { name, secondName, description, secondDescription } = {
    ...inLanguage(form, language),
    ...changesInLanguage(form, unconfirmed, language),
  };
  // A lender who has emptied the name, to write another, still knows the listing by the one that they confirmed.
  const called = name || secondName || form.name;
  const isWritten = form.stepNumber > stepNumbers.category || called || description || secondDescription;
  return isWritten ? called : null;
}

const isUnsaved = ({ form, steps }: KeptListing): boolean => hasUnsavedChanges(form) || steps.length > 0;

/** All that the back end doesn't have, or not as it is here. */
export const unsavedListings = (): KeptListing[] => listingKeys().map(keptListing).filter(isUnsaved);

/** Those that the back end doesn't know at all. */
export const newListings = (): KeptListing[] => unsavedListings().filter(({ form }) => form.id === newItemId);

/** Those among them that their lender would miss: something is written there. */
export const begunListings = (): KeptListing[] => newListings().filter(({ name }) => name !== null);

/**
 * Goes on with this listing. Those that were open before are forgotten if the back end has all of them, or if nothing is
 * written there yet.
 */
export function goOnWith(key: string): void {
  currentListingKey.publish(key);
  for (const each of listingKeys()) if (each !== key) void forgetUnlessMissed(each);
}

async function forgetUnlessMissed(key: string): Promise<void> {
  await renewListings(key);
  const isOpen = (await isListingOpenInAnyTab(key)) || key === currentListingKey.value;
  const listing = keptListing(key);
  const isMissed = isUnsaved(listing) && (listing.form.id !== newItemId || listing.name !== null);
  if (!isOpen && !isMissed) forgetListing(key);
}

/** Its lender wants nothing more of it, nor to hear that it isn't published. */
export function deleteNewListing(key: string): void {
  forgetListing(key);
  forgetOffMarket(key);
}

/** The key begins with the time: the device sorts by keys, so the latest listing is known after a restart, too. */
export const beginListing = (): void => goOnWith(`${Date.now()} ${Math.random()}`);

/** Goes on with a listing that the back end doesn't know yet, or begins one. Other tabs keep what they have open. */
export async function goOnWithNewListing(): Promise<void> {
  await renewListings();
  for (const { key } of newListings()) {
    if (key === currentListingKey.value) return;
    if (!(await isListingOpenInAnyTab(key))) return goOnWith(key);
  }
  beginListing();
}

/** Of a new listing that was sent without an answer. */
export function unclearWhetherSaved(name: string | null): string {
  const called = `\u2068${name || pair('Item', 'الغرض')}\u2069`;
  return pair(`We don't know yet whether ${called} was saved.`, `لا نعلم بعد ما إذا تم حفظ ${called}.`);
}

const countBefore = ({ form }: KeptListing): number => form.firstSending?.itemsBefore.length ?? 0;

/**
 * New listings that were sent without an answer may have arrived. Those that have are new no longer. Gives the ids of
 * those that are on the market, as their lender hears, or why nobody can tell yet.
 */
export async function recogniseListings(
  isMeant: (listing: KeptListing) => boolean = () => true,
): Promise<readonly string[] | LoadingFailure> {
  await renewListings();
  const sent = newListings()
    .filter((listing) => listing.form.firstSending && isMeant(listing))
    // The one that was sent last can be the fewest items: an earlier one that says the same would take its item away.
    .sort((one, other) => countBefore(other) - countBefore(one));
  const published: string[] = [];
  for (const { key, name } of sent) {
    const { form: found, isPublished, failure } = await findEarlierSave(formOf(key).value);
    if (failure) return { ...failure, message: `${unclearWhetherSaved(name)} ${failure.message}` };
    const { id, lastSaved, addAddressToMemberAddressesFlag } = found;
    await renewListings(key);
    const now = formOf(key).value;
    // Meanwhile its lender may have deleted it.
    if (id === newItemId || !now.firstSending) continue;
    formOf(key).publish({ ...now, id, lastSaved, addAddressToMemberAddressesFlag });
    await tellNewListingIsSaved(key, id);
    if (isPublished) {
      published.push(id);
      forgetOffMarket(key);
      tellItIsPublished(name);
    } else {
      renameOffMarket(key, id);
      hasDraftItemsFlag.publish(true);
    }
  }
  return published;
}

/** The same for those that may have arrived as this item. */
export const recogniseAs = (id: string): Promise<readonly string[] | LoadingFailure> =>
  recogniseListings(({ form }) => !form.firstSending?.itemsBefore.includes(id));

const saved = 'zumbal.saved listing';

/** The new listing is this item by now. */
export async function tellNewListingIsSaved(key: string, id: string): Promise<void> {
  // Another one that was sent without an answer, and says the same, would be taken for it.
  for (const { key: other } of newListings()) {
    await renewListings(other);
    const form = formOf(other).value;
    const { firstSending } = form;
    if (!firstSending) continue;
    const itemsBefore = [...firstSending.itemsBefore, id];
    formOf(other).publish({ ...form, firstSending: { ...firstSending, itemsBefore } });
  }
  // Another tab of the browser may have it open, too, and would list it once more.
  browserStorage.setItem(saved, key);
  browserStorage.removeItem(saved);
}

onStoredByOtherTab(saved, (key) => {
  if (key !== null) void renewListings(key);
});

/** The open item is left as the back end has it. It isn't taken away from the page that still shows it. */
export function forgetUnsavedChanges(): void {
  const form = currentForm();
  addItemForm.publish({
    ...form,
    addAddressToMemberAddressesFlag: false,
    lastSaved: { here: marksOf(form), there: null },
  });
  forgetUnconfirmedChanges();
}
