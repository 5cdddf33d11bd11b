const listeners = new Set<() => void>();
let isWatching = false;

/** Runs whenever one of the app's fonts has come, which changes the width of texts. Gives what ends the watch. */
export function onFontArrival(listener: () => void): () => void {
  // Each is asked by itself: iPhones send no "loadingdone".
  if (!isWatching) document.fonts.forEach(({ loaded }) => loaded.then(tellAll, () => {}));
  isWatching = true;
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

function tellAll(): void {
  for (const listener of listeners) listener();
}
