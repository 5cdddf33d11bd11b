import { type BackendAnswer, fetchData, type Refused, type Unreachable } from '#backend/client.ts';
import type { EndpointName } from '#backend/endpoints.ts';
import type { Product } from '#backend/models/product.ts';

/**
 * Why an item could not be changed, if it couldn't. An answer that got lost may have been a yes, so the item itself is
 * asked: `isChanged` gets it as it is now, or null when it is gone.
 */
export async function failureOf(
  answer: BackendAnswer<EndpointName>,
  productId: string,
  isChanged: (item: Product | null) => boolean,
): Promise<Refused | Unreachable | undefined> {
  if (answer.kind === 'done') return undefined;
  if (answer.kind === 'refused') return answer;
  const now = await fetchData('getProduct', { body: { Id: productId } });
  const isDone = now.kind !== 'unreachable' && isChanged(now.kind === 'done' ? now.data.details : null);
  return isDone ? undefined : answer;
}
