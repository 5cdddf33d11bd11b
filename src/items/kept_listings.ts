import { orNull } from '#core/blank_form.ts';
import { memberValue } from '#core/observable.ts';
import { renewUnsent, unsentNames, unsentValue } from '#core/unsent.ts';
import { tabStorage } from '#platform/browser_storage.ts';
import { isAnyTabBusy, noteBusy } from '#platform/browser_tabs.ts';

const prefix = 'listing/';

/**
 * Where the listing wizard keeps a listing, under a key that never changes. What is typed goes to its step until that is
 * confirmed, each by itself: photos would be written again with each letter. The wizard's code comes only with its pages.
 */
export const keptPart = (key: string, part: '' | 'form' | `step ${string}`): string =>
  `${prefix}${key}/${part}`;

/** The key of the listing that is open in this tab. What is kept of listings, all tabs of a browser share. */
export const currentListingKey = memberValue<string>('');

const place = 'zumbal.open listing';
const busyWith = (key: string): string => `listing ${key}`;
let noteClosed = (): void => {};

currentListingKey.subscribe((given) => {
  const key = given ?? '';
  noteClosed();
  noteClosed = noteBusy(busyWith(key));
  tabStorage.setItem(place, key);
});

export const isListingOpenInAnyTab = (key: string): Promise<boolean> => isAnyTabBusy(busyWith(key));

async function openAgain(): Promise<void> {
  const key = tabStorage.getItem(place);
  // A tab that was opened from another one begins with a copy of what that one has.
  if (key && !(await isListingOpenInAnyTab(key))) currentListingKey.publish(key);
}
void openAgain();

/** Of all listings that the device has something of. The one that is open stands first, then the latest. */
export function listingKeys(): string[] {
  const kept = unsentNames(prefix).map((name) => name.split('/')[1] ?? '');
  return [...new Set([...kept, ...kept.filter((key) => key === currentListingKey.value)].reverse())];
}

/** Before anything is decided about them: another tab of the browser may have gone on with them, or given them up. */
export const renewListings = (key?: string): Promise<void> =>
  renewUnsent(key === undefined ? prefix : keptPart(key, ''));

export function forgetListing(key: string): void {
  for (const name of unsentNames(keptPart(key, ''))) unsentValue(name, null).clear();
}

const withId = orNull<{ id: string }>({ id: '' });

/** Undefined for one of which only a step is kept. */
export const itemIdOf = (key: string): string | undefined =>
  unsentValue(keptPart(key, 'form'), withId).value?.id;

/** Its lender has deleted the item. They want nothing of it back. */
export async function forgetDeletedItem(id: string): Promise<void> {
  await renewListings();
  listingKeys()
    .filter((key) => itemIdOf(key) === id)
    .forEach(forgetListing);
}
