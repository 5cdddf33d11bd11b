/** Calls the action each time the device finds a network again. */
export function onConnected(action: () => void): () => void {
  window.addEventListener('online', action);
  return () => window.removeEventListener('online', action);
}
