import { fetchData } from '#backend/client.ts';
import { orderStatusIdOf } from '#orders/order_statuses.ts';

/** Whether renters wait for the lender's answer about an item. Not when nobody can tell. */
export async function hasRequestsToAnswer(productId: string | null): Promise<boolean> {
  const query = { rentingFlag: false, productId, pageNumber: 0, pastRentalsFlag: false };
  const waiting = await Promise.all(
    (['pendingapproval', 'extendrequest'] as const).map((status) =>
      fetchData('getRentals', { body: { ...query, orderStatus: orderStatusIdOf(status) } }),
    ),
  );
  return waiting.some((answer) => answer.kind === 'done' && (answer.data.rentals ?? []).length > 0);
}
