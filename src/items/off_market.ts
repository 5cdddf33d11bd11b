import { listOf } from '#core/blank_form.ts';
import { pair } from '#core/language.ts';
import { unsentValue } from '#core/unsent.ts';
import { isAnyTabBusy, noteBusy } from '#platform/browser_tabs.ts';
import { showSnackbar } from '#ui_kit/feedback/feedback.tsx';

/**
 * Items that their lender is changing off the market, or has wanted to publish. Whoever doesn't hear what became of them
 * thinks that renters can have them. One stays here until it is published, or until its lender knows that it isn't.
 */
export const itemsOffMarket = unsentValue<readonly string[]>('items off the market', listOf(''));

const busyWith = 'item off the market';

/** In a browser, the app may not have ended at all: the item is open in another tab. */
export const isOpenElsewhere = (): Promise<boolean> => isAnyTabBusy(busyWith);

/** Until the returned function is called. */
export const noteOpen = (): (() => void) => noteBusy(busyWith);

export function noteOffMarket(id: string): void {
  if (!itemsOffMarket.value.includes(id)) itemsOffMarket.publish([...itemsOffMarket.value, id]);
}

export function forgetOffMarket(id: string): void {
  const { value } = itemsOffMarket;
  if (value.includes(id)) itemsOffMarket.publish(value.filter((each) => each !== id));
}

/** For a lender who leaves the item, if they may think that it comes back by itself. */
export function tellItStaysOffMarket(id: string): void {
  if (!itemsOffMarket.value.includes(id)) return;
  forgetOffMarket(id);
  showSnackbar(
    pair('Your item is unpublished', 'غرضك غير منشور'),
    pair('It stays off the market until you publish it.', 'لن يظهر للمستأجرين حتى تنشره.'),
  );
}
