import { type BackendAnswer, fetchData, type Refused, type Unreachable } from '#backend/client.ts';
import type { EndpointName } from '#backend/endpoints.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import type { Product } from '#backend/models/product.ts';

/** Of the refusal that says so: others don't mean that the item is gone. */
export const goneStatus = 404;

/**
 * Why an item could not be changed, if it couldn't. When the answer got lost, `isChanged` gets the item as it is now, or
 * null when it is gone.
 */
export async function failureOf(
  answer: BackendAnswer<EndpointName>,
  productId: string,
  isChanged: (item: Product | null) => boolean,
): Promise<Refused | Unreachable | undefined> {
  return failureUnlessMade(answer, async () => {
    const now = await fetchData('getProduct', { body: { Id: productId } });
    if (now.kind === 'done') return isChanged(now.data.details);
    return now.kind === 'refused' && now.status === goneStatus && isChanged(null);
  });
}
