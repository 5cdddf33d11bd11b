import { type BackendAnswer, fetchData, type Refused, type Unreachable } from '#backend/client.ts';
import type { EndpointName } from '#backend/endpoints.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import type { Product } from '#backend/models/product.ts';

const goneStatus = 404;

/** The item doesn't exist any more. No other refusal says that. */
export function isGone(answer: { kind: 'done' } | Refused | Unreachable): boolean {
  return answer.kind === 'refused' && answer.status === goneStatus;
}

/**
 * Why an item could not be changed, if it couldn't. Without a yes, `isChanged` gets the item as it is now, or null when
 * it is gone.
 */
export async function failureOf(
  answer: BackendAnswer<EndpointName>,
  productId: string,
  isChanged: (item: Product | null) => boolean,
): Promise<Refused | Unreachable | undefined> {
  // Another phone may have deleted it before.
  if (isGone(answer) && isChanged(null)) return undefined;
  return failureUnlessMade(answer, async () => {
    const now = await fetchData('getProduct', { body: { Id: productId } });
    return now.kind === 'done' ? isChanged(now.data.details) : isGone(now) && isChanged(null);
  });
}
