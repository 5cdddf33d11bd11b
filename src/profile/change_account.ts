import { accountController, type AccountEvent } from '#member/account_controller.ts';
import { pair, upperLabel } from '#core/language.ts';
import { showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';

/** Sends a change of the member's account. False: it wasn't made, and the member has read why. */
export async function changeAccount(event: AccountEvent): Promise<boolean> {
  const changed = await whileLoading(accountController.add(event));
  if (changed.type !== 'AccountFailed') return changed.type === 'AccountUpdated';
  const isRefused = changed.kind === 'refused';
  const isPressed = await showErrorSheet({
    ...changed,
    ...(isRefused ? { buttonLabel: upperLabel(pair('Close', 'إغلاق')) } : { showCloseIcon: true }),
  });
  // A photo, for instance, need not be picked and cut out again.
  return isPressed && !isRefused && changeAccount(event);
}
