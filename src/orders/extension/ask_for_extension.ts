import type { RentalOrder } from '#backend/models/order.ts';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { extendedOrders, orderController } from '../order_controller.ts';
import type { PaymentChoice } from '../payment/payment_choice.ts';
import type { RentalPeriod } from '../period/rental_period.ts';
import type { RentalRequest } from '../request/rental_request.ts';

/** More time for a rental, as its renter has chosen it. */
export interface ChosenExtension {
  readonly request: RentalRequest;
  /** The days or hours that are added; the order's own stay as they are. */
  readonly added: RentalPeriod;
  readonly price: number;
}

type Payment = Pick<PaymentChoice, 'chosenPaymentMethodId' | 'chosenCardId'>;

/** True once the lender has been asked. When that fails, the choice is still there. */
export async function askForExtension(
  { orderId, cardId }: RentalOrder,
  { request, added }: ChosenExtension,
  { chosenPaymentMethodId, chosenCardId }: Payment,
): Promise<boolean> {
  const sent = await whileLoading(
    orderController.add({
      type: 'DateExtensionSubmitted',
      request: { ...request, period: added },
      paymentId: chosenPaymentMethodId,
      cardId: chosenCardId ?? cardId,
    }),
  );
  if (sent.type === 'OrderFailed') await showFailure(sent.message);
  if (sent.type !== 'DatesExtended') return false;
  extendedOrders.publish([...(extendedOrders.value ?? []), orderId]);
  return true;
}
