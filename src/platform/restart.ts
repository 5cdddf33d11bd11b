interface HistoryState {
  handedOver?: unknown;
}

/** Starts the app anew at the page whose address is shown, which also brings a newer build. */
export function restartApp(): void {
  window.location.reload();
}

/**
 * Starts the app anew at its first page, and hands something over. With what can't be handed over, such as a function, it
 * starts where it is.
 */
export function restartAppWith(handedOver: unknown): void {
  const state = window.history.state as HistoryState | null;
  try {
    window.history.replaceState({ ...state, handedOver }, '', '/');
  } catch {
    // The page below is the next best.
  }
  restartApp();
}

/** What the run before this one has handed over; only once. */
export function takeHandedOver(): unknown {
  const { handedOver, ...state } = (window.history.state ?? {}) as HistoryState;
  if (handedOver !== undefined) window.history.replaceState(state, '');
  return handedOver;
}
