import type { RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';
import { isStillThereAfter, pushPage } from '#core/navigation/navigation.ts';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { offerRetry, untilSent, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { orderController } from '../order_controller.ts';
import { fetchOrder } from '../order_details.ts';
import { lookupOrderStatusValue } from '../order_statuses.ts';
import { hasBegun } from '../period/rental_period.ts';
import { periodOfOrder } from './rental_request.ts';
import { changeOrder, tellUnavailable } from './request_flow.ts';

/** Sends a request that has expired once more. When its time has passed meanwhile, the renter chooses another one. */
export async function repeatRequest(orderId: string): Promise<void> {
  const asked = whileLoading(fetchOrder(orderId));
  if (!(await isStillThereAfter(asked))) return;
  const loaded = await asked;
  if (loaded.kind !== 'done') {
    if (await offerRetry(loaded)) await repeatRequest(orderId);
  } else if (!['expired', ''].includes(lookupOrderStatusValue(loaded.data.orderStatus))) {
    // Another phone has asked already, or it is too late for that.
    void pushPage('OrderDetailsScreen', { orderId });
  } else if (hasBegun(periodOfOrder(loaded.data))) {
    await offerToChangeRequest(loaded.data, { title: pair('This time has passed', 'هذا الوقت قد مضى') });
  } else {
    void pushPage('PaymentScreen', { orderId });
  }
}

/** For what has expired and can't be had any more as it was asked for: `reason` tells why. */
export async function offerToChangeRequest(
  order: RentalOrder,
  reason: { title: string; message?: string },
): Promise<void> {
  const productId = order.productId ?? '';
  const found = await untilSent(() => orderController.add({ type: 'OrderProductRequested', productId }));
  if (found?.type !== 'OrderLoaded') return;
  if (found.item.isFrozenForever) return tellUnavailable();
  const question = pair(
    'Would you like to change your request and send it again?',
    'هل تريد تعديل طلبك وإرساله مرة أخرى؟',
  );
  const wantsOther = await askToConfirm({
    icon: 'icons/ic_info',
    title: reason.title,
    description: [reason.message, question].filter(Boolean).join('\n'),
  });
  const isSent = wantsOther && (await changeOrder(order, found.item, 'rentalDaysEdit'));
  if (isSent) void pushPage('OrderDetailsScreen', { orderId: order.orderId });
}
