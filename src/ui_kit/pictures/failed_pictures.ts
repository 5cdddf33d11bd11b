import { watchStack } from '#core/navigation/stack.ts';
import { onConnected } from '#platform/connection.ts';

const failed = new Set<() => void>();

/** For a picture that could not be had: it is tried again when a page is left or refreshed. */
export function onNextChance(retry: () => void): () => void {
  failed.add(retry);
  const stopListening = onConnected(retry);
  return () => {
    failed.delete(retry);
    stopListening();
  };
}

export function retryFailedPictures(): void {
  for (const retry of [...failed]) retry();
}

watchStack(retryFailedPictures);
