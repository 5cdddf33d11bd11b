import { type DataAnswer, fetchData } from '#backend/client.ts';
import type { HourSlot, RentalOrder } from '#backend/models/order.ts';
import { Prefetch } from '#backend/prefetch.ts';
import { currentMemberId } from '#core/current_member.ts';
import { readHour, readPlainDate } from '#core/plain_date.ts';
import { findDeliveryMethod } from '#items/delivery_kinds.ts';

/** The order as it is now. Whoever wants to know asks here, since a back end may leave out what follows from the rest. */
export async function fetchOrder(orderId: string | null): Promise<DataAnswer<'getOrderDetails'>> {
  const answer = await fetchData('getOrderDetails', { body: { OrderId: orderId } });
  return answer.kind === 'done' ? { ...answer, data: withoutGaps(answer.data) } : answer;
}

/** For an order that is about to be opened. Its page shows the two at once. */
export const itemOfOrder = new Prefetch('orders', (productId) =>
  fetchData('getProduct', { body: { Id: productId } }),
);

/** For an order that a link leads to while the app still starts, or a push. */
export const linkedOrder = new Prefetch('orders', async (orderId) => {
  const order = await fetchOrder(orderId);
  if (order.kind === 'done' && order.data.productId) void itemOfOrder.ask(order.data.productId);
  return order;
});

/**
 * Fills in what some back ends leave out since the rest of the order tells it: on which side the member is, whether the
 * rental is by days, how many hours it has. Only lenders pay for the service.
 */
export function withoutGaps(order: RentalOrder): RentalOrder {
  const { lenderId, rentForDaysFlag, fromDate, quantity, deliveryMethod, serviceFees } = order;
  const isLender = order.isLender ?? (lenderId ? lenderId === currentMemberId.value : null);
  const rentalHours = order.rentalHours?.flatMap(singleHours) ?? null;
  return {
    ...order,
    isLender,
    serviceFees: isLender ? serviceFees : 0,
    rentForDaysFlag: rentForDaysFlag ?? readPlainDate(fromDate) !== null,
    quantity: Math.max(1, quantity),
    // Some back ends write "none" as an id.
    deliveryMethod: order.borrowerPickupFlag && !findDeliveryMethod(deliveryMethod) ? '' : deliveryMethod,
    rentalHours,
    rentalHoursCount: rentalHours?.length ?? order.rentalHoursCount,
  };
}

/** The app sends each hour on its own; a back end may keep 9 to 12 o'clock as one. */
function singleHours(slot: HourSlot): HourSlot[] {
  const [from, to] = [readHour(slot.fromHour), readHour(slot.toHour)];
  if (from === null || to === null || to <= from + 1) return [slot];
  return Array.from({ length: to - from }, (_, index) => ({
    fromHour: `${from + index}:00`,
    toHour: `${from + index + 1}:00`,
  }));
}
