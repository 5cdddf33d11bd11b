/*
 * Goes through the noted items one at a time: waits until just the main tabs are showing, asks the
 * back end about the first item and, if that is still unpublished, asks the lender. Notes that no
 * longer apply are dropped. It ends when no item is left, another tab is at work, no answer comes,
 * or the lender goes on.
 */
import { fetchData } from '#backend/client.ts';
import { pair } from '#core/language.ts';
import { isStillThereAfter } from '#core/navigation/navigation.ts';
import { currentStack, openOverlays, untilStack } from '#core/navigation/stack.ts';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';

import { openUnpublished } from './edit_listing.ts';
import { isGone } from './item_failure.ts';
import { forgetOffMarket, isOpenElsewhere, itemsOffMarket } from './off_market.ts';

let offered: Promise<void> | undefined;

/** Tells a lender whose app was ended which of their items renters can't have, and offers to go on there. */
export function offerOffMarket(): Promise<void> {
  // Calls made during a round share its promise. Once it settles, even by failing, the next call
  // starts a new round.
  offered ??= offerNext().finally(() => {
    offered = undefined;
  });
  return offered;
}

async function offerNext(): Promise<void> {
  await untilStack(areTabsAlone);
  const [id] = itemsOffMarket.value;
  if (id === undefined || (await isOpenElsewhere())) return;
  const item = await fetchData('getProduct', { body: { Id: id } });
  // The next start asks again.
  if (item.kind !== 'done' && !isGone(item)) return;
  const details = item.kind === 'done' ? item.data.details : null;
  // A gone item has null details and is forgotten here as well.
  if (details?.published !== false) forgetOffMarket(id);
  // The fetch took time: a page may have opened, or the note may be gone, also through the line
  // above. Then it starts over with whatever is first now.
  if (!areTabsAlone() || itemsOffMarket.value[0] !== id) return offerNext();
  const isWanted = askToGoOn(details?.name ?? '');
  // An expired sign-in takes the question away. It is asked again.
  if (!(await isStillThereAfter(isWanted))) return;
  if (await isWanted) return void openUnpublished(id);
  // Otherwise the same item would still be first, and the question would come again at once.
  forgetOffMarket(id);
  return offerNext();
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
