import { fetchData } from '#backend/client.ts';
import { answerWithin } from '#core/answer_within.ts';
import { pair } from '#core/language.ts';
import { memberValue, type Observable } from '#core/observable.ts';
import { unsentNames, unsentValue } from '#core/unsent.ts';
import { isAnyTabBusy, noteBusy } from '#platform/browser_tabs.ts';
import { showSnackbar } from '#ui_kit/feedback/feedback.tsx';

import { isGone } from './item_failure.ts';
import { nameOfItem } from './item_name.ts';
import { itemIdOf } from './kept_listings.ts';
import { newItemId } from './new_listing.ts';

/**
 * Items that their lender is changing off the market, or has wanted to publish. Whoever doesn't hear what became of them
 * thinks that renters can have them. One stays here until it is published, or until its lender knows that it isn't.
 */
const prefix = 'off the market ';

/** Each is kept by itself, a new listing under its key (`ownIdOf`): in a browser, another tab may be at another item. */
const noteOf = (id: string) => unsentValue<boolean>(prefix + id, false);

/** Items whose lender has closed the question about them without an answer. It comes up again at the next start. */
const putOff = memberValue<readonly string[]>([]);

export const putOffAsking = (id: string): void => putOff.publish([...(putOff.value ?? []), id]);

/** One that its lender is to be asked about; undefined when there is none. */
export const nextOffMarket: Observable<string | undefined> = {
  get value() {
    const ids = unsentNames(prefix).map((name) => name.slice(prefix.length));
    return ids.find((id) => !putOff.value?.includes(id));
  },
  subscribe: noteOf('').subscribe,
};

const busyWith = 'item off the market';

/** A lender who has an overview open, in this or another tab of the browser, is at work: nothing is offered to them. */
export const isOverviewOpenInAnyTab = (): Promise<boolean> => isAnyTabBusy(busyWith);

/** Until the returned function is called. */
export const noteOverviewOpen = (): (() => void) => noteBusy(busyWith);

export const isNotedOffMarket = (id: string): boolean => noteOf(id).value;

export const noteOffMarket = (id: string): void => noteOf(id).publish(true);

export const forgetOffMarket = (id: string): void => noteOf(id).clear();

/** The item has another id since the back end has it, or since it was deleted on another device. */
export function renameOffMarket(id: string, newId: string): void {
  if (id === newId || !isNotedOffMarket(id)) return;
  forgetOffMarket(id);
  noteOffMarket(newId);
}

/** For a lender who may think that it isn't. One that they have frozen is published, too. */
export function tellItIsPublished(name: string | null): void {
  const called = `\u2068${name || pair('Item', 'الغرض')}\u2069`;
  showSnackbar(
    pair('Your item is published', 'غرضك منشور'),
    pair(`You will find ${called} in “My items”.`, `ستجد ${called} في "أغراضي".`),
  );
}

/**
 * Null for an item that renters can have, as its lender then hears, or that is gone; undefined while the back end hasn't
 * said.
 */
export async function nameIfOffMarket(id: string): Promise<string | null | undefined> {
  if (itemIdOf(id) === newItemId) return undefined;
  const item = await fetchData('getProduct', { body: { Id: id } });
  if (item.kind !== 'done') return isGone(item) ? null : undefined;
  const { details } = item.data;
  if (details?.published === false) return nameOfItem(details);
  if (details?.published) tellItIsPublished(nameOfItem(details));
  return details?.published === null ? undefined : null;
}

/**
 * Whether it was deleted, or published, as its lender then hears. Another device may have done it. Without an answer it
 * counts as no.
 */
export const isDeletedOrPublished = async (id: string): Promise<boolean> =>
  (await answerWithin(1000, nameIfOffMarket(id))) === null;

/**
 * For a lender who leaves the item, if they may think that it comes back by itself. One that they have sent without an
 * answer may be live: while nobody can tell, they hear nothing, and `nextOffMarket` has it again.
 */
export async function tellItStaysOffMarket(id: string, mayBeLive = false): Promise<void> {
  if (!isNotedOffMarket(id)) return;
  forgetOffMarket(id);
  const asked = nameIfOffMarket(id);
  const name = await (mayBeLive ? asked : answerWithin(1000, asked));
  if (name === null) return;
  if (mayBeLive && name === undefined) return noteOffMarket(id);
  showSnackbar(
    pair('Your item is unpublished', 'غرضك غير منشور'),
    pair('It stays off the market until you publish it.', 'لن يظهر للمستأجرين حتى تنشره.'),
  );
}
