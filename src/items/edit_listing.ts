import { callBackend, fetchData } from '#backend/client.ts';
import { appController } from '#core/controller.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';

type UnpublishEvent = { type: 'ProductUnpublishRequested'; id: string };

export type UnpublishState =
  | { type: 'UnpublishInitial' }
  | { type: 'ProductUnpublished' }
  | { type: 'UnpublishFailed'; message: string };

/** Takes an item off the market. It stays off until its lender publishes it again. */
export const unpublishController = appController<UnpublishEvent, UnpublishState>({
  initial: { type: 'UnpublishInitial' },
  on: {
    async ProductUnpublishRequested({ id }) {
      const unpublished = await callBackend('publishProduct', { body: { id, publish: false } });
      const isDone =
        unpublished.kind === 'done' || (unpublished.kind === 'unreachable' && (await isUnpublished(id)));
      return isDone
        ? { type: 'ProductUnpublished' }
        : { type: 'UnpublishFailed', message: unpublished.message };
    },
  },
});

/** For an answer that got lost. */
async function isUnpublished(id: string): Promise<boolean> {
  const item = await fetchData('getProduct', { body: { Id: id } });
  return item.kind === 'done' && item.data.details?.published === false;
}

/** An item is edited off the market: this opens it in the listing wizard, from where it is published again. */
export async function editListing(productId: string): Promise<void> {
  const state = await whileLoading(
    unpublishController.add({ type: 'ProductUnpublishRequested', id: productId }),
  );
  if (state.type === 'UnpublishFailed') void showErrorSheet(state);
  else if (state.type === 'ProductUnpublished') {
    void pushPage('ListingOverviewScreen', { productId, editingPublishedItem: true });
  }
}
