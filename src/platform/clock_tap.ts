/** Calls the action when the member taps on the clock, at the top of an iPhone: the plugin for that bar tells the window. */
export function onClockTap(action: () => void): () => void {
  window.addEventListener('statusTap', action);
  return () => window.removeEventListener('statusTap', action);
}
