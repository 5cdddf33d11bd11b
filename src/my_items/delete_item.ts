/*
 * Asks, deletes and reports in one go, for the list as well as for the item's page. The boolean is
 * what callers act on: it is true only after the controller has answered MyProductRemoved, and
 * false both for a refusal and for a failure, which has been shown by then.
 */
import { pair } from '#core/language.ts';
import { myProductsController } from '#items/my_products_controller.ts';
import { recountDrafts } from '#items/new_listing.ts';
import { askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';

/** Deletes the item if the lender is sure. Tells whether it is gone. */
export async function deleteItem(id: string): Promise<boolean> {
  const isSure = await askWhetherSure({
    icon: 'icons/ic_delete_dialog',
    title: pair('Delete Item?', 'هل تريد حذف الغرض؟'),
    description: pair(
      'Are you sure you want to delete this item? You can freeze it forever instead.',
      'هل أنت متأكد أنك تريد حذف هذا الغرض؟ يمكنك تجميده إلى الأبد بدلا من ذلك.',
    ),
  });
  if (!isSure) return false;
  const deleted = await whileLoading(myProductsController.add({ type: 'MyProductRemoveRequested', id }));
  if (deleted.type === 'MyProductsFailed') void showFailure(deleted.message);
  const isGone = deleted.type === 'MyProductRemoved';
  // Not awaited, so the caller gets its answer without waiting for the new count of drafts.
  if (isGone) void recountDrafts();
  return isGone;
}
