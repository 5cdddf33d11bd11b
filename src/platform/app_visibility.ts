/** Calls the action each time the member comes back to the app. */
export function onAppResume(action: () => void): () => void {
  return onVisibility('visible', action);
}

/** Calls the action each time the member leaves the app for another one. */
export function onAppPause(action: () => void): () => void {
  return onVisibility('hidden', action);
}

// The web view follows the app's own visibility, and unlike the app's life-cycle events on Android it doesn't take
// a permission question for an absence.
function onVisibility(state: DocumentVisibilityState, action: () => void): () => void {
  const check = (): void => {
    if (document.visibilityState === state) action();
  };
  document.addEventListener('visibilitychange', check);
  return () => document.removeEventListener('visibilitychange', check);
}
