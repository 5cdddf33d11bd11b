import { pair } from '#core/language.ts';
import { showFailure, showSnackbar, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { orderController } from '../order_controller.ts';
import type { LifeEvent, OrderStatusChanged } from './life_events.ts';

/**
 * What has come of it, or nothing after a failure. Whoever was too late is told how the order stands now: that it is
 * done already, where somebody else has done the same.
 */
export async function carryOut(event: LifeEvent): Promise<OrderStatusChanged | undefined> {
  const answer = await whileLoading(orderController.add(event));
  if (answer.type === 'OrderFailed') await showFailure(answer.message);
  if (answer.type !== 'OrderStatusChanged') return undefined;
  if (answer.wasDoneBefore) tellDoneBefore(answer);
  return answer;
}

export function tellDoneBefore({ message }: OrderStatusChanged): void {
  showSnackbar(pair('Already done', 'سبق تنفيذ ذلك'), message ?? '');
}
