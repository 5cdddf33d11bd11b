import { fetchData } from '#backend/client.ts';
import { pair } from '#core/language.ts';
import { isStillThereAfter } from '#core/navigation/navigation.ts';
import { currentStack, openOverlays, untilStack } from '#core/navigation/stack.ts';
import { openUnpublished } from '#items/edit_listing.ts';
import { isGone } from '#items/item_failure.ts';
import { startNewListing } from '#items/new_listing.ts';
import { forgetOffMarket, isOpenElsewhere, itemsOffMarket } from '#items/off_market.ts';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';

import { newItemId } from '../add_item_form.ts';
import { addItemForm, currentForm } from '../current_listing.ts';
import { findEarlierSave } from '../saving/save_item.ts';
import { turnToNewListing } from './unsaved_listings.ts';

let offered: Promise<void> | undefined;

/** Tells a lender whose app was ended which of their items renters can't have, and offers to go on there. */
export function offerOffMarket(): Promise<void> {
  offered ??= offerNext().finally(() => {
    offered = undefined;
  });
  return offered;
}

async function offerNext(): Promise<void> {
  await untilStack(areTabsAlone);
  const [id] = itemsOffMarket.value;
  if (id === undefined || (await isOpenElsewhere())) return;
  const name = id === newItemId ? await nameOfNewListing() : await nameOffMarket(id);
  // The next start asks again.
  if (name === undefined) return;
  if (name === null) forgetOffMarket(id);
  if (name === null || !areTabsAlone() || !itemsOffMarket.value.includes(id)) return offerNext();
  const isWanted = askToGoOn(name);
  // An expired sign-in takes the question away. It is asked again.
  if (!(await isStillThereAfter(isWanted))) return;
  if (await isWanted) return id === newItemId ? startNewListing() : void openUnpublished(id);
  forgetOffMarket(id);
  return offerNext();
}

/** Null for an item that renters can have, or that is gone; undefined while nobody knows. */
async function nameOffMarket(id: string): Promise<string | null | undefined> {
  const item = await fetchData('getProduct', { body: { Id: id } });
  if (item.kind !== 'done') return isGone(item) ? null : undefined;
  return item.data.details?.published === false ? (item.data.details.name ?? '') : null;
}

/** The same for one that was to be published before the back end had it: it may have arrived without an answer. */
async function nameOfNewListing(): Promise<string | null | undefined> {
  turnToNewListing();
  const { form, failure } = await findEarlierSave(currentForm());
  if (failure) return undefined;
  if (form.id === newItemId) return form.name || null;
  addItemForm.publish(form);
  return nameOffMarket(form.id);
}

function areTabsAlone(): boolean {
  return currentStack().routes.every(({ name }) => name === 'MainShell') && openOverlays().length === 0;
}

function askToGoOn(name: string): Promise<boolean> {
  return askToConfirm({
    icon: 'icons/ic_info',
    title: pair('Your item is unpublished', 'غرضك غير منشور'),
    description: pair(
      `(${name}) stays off the market until you publish it.`,
      `لن يظهر (${name}) للمستأجرين حتى تنشره.`,
    ),
    yes: pair('Continue', 'أكمل'),
    no: pair('Later', 'لاحقا'),
  });
}
