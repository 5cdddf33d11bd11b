import { accountController, type AccountEvent } from '#member/account_controller.ts';
import { untilSent } from '#ui_kit/feedback/feedback.tsx';

/** Sends a change of the member's account. False: it wasn't made, and the member has read why. */
export async function changeAccount(event: AccountEvent): Promise<boolean> {
  const changed = await untilSent(() => accountController.add(event));
  return changed?.type === 'AccountUpdated';
}
