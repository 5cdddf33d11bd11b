/** Calls the action each time the member comes back to the app. */
export function onAppResume(action: () => void): () => void {
  // The web view follows the app's own visibility, and unlike the app's life-cycle events on Android it doesn't take
  // a permission question for an absence.
  const check = (): void => {
    if (document.visibilityState === 'visible') action();
  };
  document.addEventListener('visibilitychange', check);
  return () => document.removeEventListener('visibilitychange', check);
}
