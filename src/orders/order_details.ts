import { AskedAhead } from '#backend/asked_ahead.ts';
import { type DataAnswer, fetchData } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { currentMemberId } from '#core/current_member.ts';
import { readPlainDate } from '#core/plain_date.ts';

/** The order as it is now. Whoever wants to know asks here, since a back end may leave out what follows from the rest. */
export async function fetchOrder(orderId: string | null): Promise<DataAnswer<'getOrderDetails'>> {
  const answer = await fetchData('getOrderDetails', { body: { OrderId: orderId } });
  return answer.kind === 'done' ? { ...answer, data: withoutGaps(answer.data) } : answer;
}

/** For an order that a link leads to while the app still starts. */
export const linkedOrder = new AskedAhead('orders', fetchOrder);

/** Who lends is on the lender's side, an order with dates is one by days, and nobody asks for less than one item. */
export function withoutGaps(order: RentalOrder): RentalOrder {
  const { isLender, lenderId, rentForDaysFlag, fromDate, quantity } = order;
  return {
    ...order,
    isLender: isLender ?? (lenderId ? lenderId === currentMemberId.value : null),
    rentForDaysFlag: rentForDaysFlag ?? readPlainDate(fromDate) !== null,
    quantity: Math.max(1, quantity),
  };
}
