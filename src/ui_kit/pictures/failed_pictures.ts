import { watchStack } from '#core/navigation/stack.ts';

const failed = new Set<() => void>();

/** For a picture that could not be had: it is tried again when a page is left or refreshed. */
export function onNextChance(retry: () => void): () => void {
  failed.add(retry);
  return () => {
    failed.delete(retry);
  };
}

export function retryFailedPictures(): void {
  for (const retry of [...failed]) retry();
}

watchStack(retryFailedPictures);
window.addEventListener('online', retryFailedPictures);
