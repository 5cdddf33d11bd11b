import { Address } from '#backend/models/member.ts';
import type { RentalOrderRequest } from '#backend/models/order.ts';

import { orderStatusIdOf, type OrderStatusWord } from '../order_statuses.ts';
import { compareHourSlots, countDays } from '../period/rental_period.ts';
import { deliveryKindOf } from './delivery.ts';
import type { RentalRequest } from './rental_request.ts';

interface OrderRequestOptions {
  /** What becomes of the order: a new one is a draft until it is paid for. */
  orderStatus: Extract<OrderStatusWord, 'draft' | 'pendingapproval'>;
  /** How the order is paid, for one that has got beyond the draft. */
  paymentId?: string | null;
  cardId?: string | null;
  extension?: boolean;
}

/** The whole order as a request, an edit and an extension send it. The back end computes the fees itself. */
export function buildOrderRequestBody(
  request: RentalRequest,
  { orderStatus, paymentId = null, cardId = null, extension = false }: OrderRequestOptions,
): RentalOrderRequest {
  const { item, period, deliveryAddress } = request;
  const days = period?.rentForDays ? period : null;
  const hours = period?.rentForDays === false ? period : null;
  const rentalHours = [...(hours?.rentalHours ?? [])].sort(compareHourSlots);
  return {
    orderId: request.orderId,
    orderStatus: orderStatusIdOf(orderStatus),
    productId: item.productId,
    productMaxRentalDays: item.maxRentalDays === Infinity ? 0 : item.maxRentalDays,
    securityDepositAmount: item.securityDeposit,
    quantity: request.quantity,

    rentForDaysFlag: hours === null,
    fromDate: days?.fromDate ?? '',
    toDate: days?.toDate ?? '',
    rentalDaysCount: days ? countDays(days) : 0,
    day: hours?.rentalDay ?? '',
    rentalHours,
    rentalHoursCount: rentalHours.length,

    borrowerPickupFlag: request.borrowerPickup,
    deliveryMethod: request.deliveryMethod,
    deliveryFees: orderDeliveryFee(request),
    deliveryAddress: deliveryAddress ? Address.write(deliveryAddress) : {},
    addToMyAddress: request.addToMyAddresses,

    flexibleFlag: request.flexibleTimes,
    preferredRecieveProductTime: [...request.preferredReceiveTimes],
    preferredReturnProductTime: [...request.preferredReturnTimes],

    paymentId,
    cardId,
    paymentMethodId: '',
    lenderPayoutIsPrimary: false,
    serviceFees: 0,
    subTotal: 0,
    total: 0,

    extension,
    extendAndChangeToOnline: extension,
    ExtensionFlag: extension,
  };
}

/** Only the lender's own fee is told to the back end; it knows that of the platform. */
function orderDeliveryFee({ deliveryMethod, lenderDeliveryFee }: RentalRequest): number {
  return deliveryKindOf(deliveryMethod) === 'lender' ? lenderDeliveryFee : 0;
}
