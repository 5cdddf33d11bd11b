import type { RentalOrder } from '#backend/models/order.ts';
import { popToFirstRoute } from '#core/navigation/navigation.ts';
import type { ChosenPayment } from '#core/navigation/pages.ts';
import { extendedOrders, orderController } from '#orders/order_controller.ts';
import type { RentalPeriod } from '#orders/period/rental_period.ts';
import type { RentalItem } from '#orders/request/rental_item.ts';
import { requestOfOrder } from '#orders/request/rental_request.ts';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';

interface Extension {
  readonly order: RentalOrder;
  readonly item: RentalItem;
  /** The days or hours that are added; the order's own stay as they are. */
  readonly added: RentalPeriod;
  readonly payment: ChosenPayment | undefined;
}

/** Asks the lender for more time and leads back to the tabs. When that fails, the choice is still there. */
export async function sendExtension({ order, item, added, payment }: Extension): Promise<void> {
  const sent = await whileLoading(
    orderController.add({
      type: 'DateExtensionSubmitted',
      request: { ...requestOfOrder(order, item), period: added },
      paymentId: payment?.paymentId ?? null,
      cardId: payment?.cardId ?? order.cardId,
    }),
  );
  if (sent.type === 'OrderFailed') await showFailure(sent.message);
  if (sent.type !== 'DatesExtended') return;
  extendedOrders.publish([...(extendedOrders.value ?? []), order.orderId]);
  popToFirstRoute();
}
