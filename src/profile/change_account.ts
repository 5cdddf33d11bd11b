import { accountController, type AccountEvent } from '#member/account_controller.ts';
import { offerRetry, whileLoading } from '#ui_kit/feedback/feedback.tsx';

/** Sends a change of the member's account. False: it wasn't made, and the member has read why. */
export async function changeAccount(event: AccountEvent): Promise<boolean> {
  const changed = await whileLoading(accountController.add(event));
  if (changed.type !== 'AccountFailed') return changed.type === 'AccountUpdated';
  // A photo, for instance, need not be picked and cut out again.
  return (await offerRetry(changed)) && changeAccount(event);
}
