import type { RentalOrder } from '#backend/models/order.ts';
import { noteChange } from '#backend/order_of_requests.ts';
import { pair } from '#core/language.ts';
import { askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { orderController } from '../order_controller.ts';
import type { LifeEvent } from './life_events.ts';
import { hasNewTerms } from './new_terms.ts';

/** True when the back end has done it. Whoever was too late is told how the order stands now. */
export async function carryOut(event: LifeEvent): Promise<boolean> {
  const answer = await whileLoading(orderController.add(event));
  if (answer.type === 'OrderFailed') await showFailure(answer.message);
  return answer.type === 'OrderStatusChanged';
}

/**
 * The lender's yes to a request, or to the wish to extend it, after a second thought. True when it was given. Whoever
 * was `shown` the order says yes to that and nothing else.
 */
export async function acceptRequest(orderId: string, extend: boolean, shown?: RentalOrder): Promise<boolean> {
  const isSure = await askWhetherSure({
    icon: 'icons/ic_email_verification',
    title: pair('Accept Request', 'قبول الطلب'),
    description: pair(
      'Are you sure you want to accept this request?',
      'هل أنت متأكد أنك تريد قبول هذا الطلب؟',
    ),
  });
  if (!isSure) return false;
  if (shown && (await whileLoading(hasNewTerms(shown)))) {
    noteChange('orders');
    await showFailure(
      pair(
        'The renter has changed this request. Please look at it again.',
        'غيّر المستأجر هذا الطلب. الرجاء مراجعته مرة أخرى.',
      ),
    );
    return false;
  }
  return carryOut({ type: 'RequestDecisionSubmitted', orderId, accept: true, extend, rejectionReason: '' });
}
