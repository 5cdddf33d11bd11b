import { callBackend } from '#backend/client.ts';
import { appController } from '#core/controller.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { untilSent } from '#ui_kit/feedback/feedback.tsx';

import { failureOf } from './item_failure.ts';
import { hasDraftItemsFlag } from './new_listing.ts';
import { forgetOffMarket, noteOffMarket, tellItStaysOffMarket } from './off_market.ts';

type UnpublishEvent = { type: 'ProductUnpublishRequested'; id: string };

export type UnpublishState =
  | { type: 'UnpublishInitial' }
  | { type: 'ProductUnpublished' }
  | ({ type: 'UnpublishFailed' } & LoadingFailure);

/** Takes an item off the market. It stays off until its lender publishes it again. */
export const unpublishController = appController<UnpublishEvent, UnpublishState>({
  initial: { type: 'UnpublishInitial' },
  on: {
    async ProductUnpublishRequested({ id }) {
      const unpublished = await callBackend('publishProduct', { body: { id, publish: false } });
      const failure = await failureOf(unpublished, id, (item) => item?.published === false);
      if (!failure) return { type: 'ProductUnpublished' };
      // Renters still have it, as its lender reads.
      if (failure.kind === 'refused') forgetOffMarket(id);
      return { type: 'UnpublishFailed', kind: failure.kind, message: failure.message };
    },
  },
});

/** Opens a draft of the lender's own items in the listing wizard. */
export function editDraft(productId: string): void {
  void pushPage('ListingOverviewScreen', { productId, openedFromMyItems: true });
}

/** An item is edited off the market: this opens it in the listing wizard, from where it is published again. */
export async function editListing(productId: string): Promise<void> {
  // The phone may end the app before the answer comes.
  noteOffMarket(productId);
  const isUnpublished = await untilSent(() =>
    unpublishController.add({ type: 'ProductUnpublishRequested', id: productId }),
  );
  if (!isUnpublished) return;
  hasDraftItemsFlag.publish(true);
  void openUnpublished(productId);
}

/** Whichever way the wizard is left, also before the item is loaded, its lender hears how things stand. */
export async function openUnpublished(productId: string): Promise<void> {
  await pushPage('ListingOverviewScreen', {
    productId,
    openedFromMyItems: true,
    editingPublishedItem: true,
  });
  // A link may have closed it after it was published without an answer.
  void tellItStaysOffMarket(productId, true);
}
