import { accountController, type AccountEvent } from '#member/account_controller.ts';
import { pair, upperLabel } from '#core/language.ts';
import { showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';

/** Sends a change of the member's account. False: it wasn't made, and the member has read why. */
export async function changeAccount(event: AccountEvent): Promise<boolean> {
  const changed = await whileLoading(accountController.add(event));
  if (changed.type === 'AccountFailed') {
    await showErrorSheet({ ...changed, buttonLabel: upperLabel(pair('Close', 'إغلاق')) });
  }
  return changed.type === 'AccountUpdated';
}
