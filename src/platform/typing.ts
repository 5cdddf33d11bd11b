/** The unit tests of rules have no page. */
const page = typeof document === 'undefined' ? undefined : document;

/** Whether a field has the focus. */
export const isTyping = (): boolean => page?.activeElement?.matches('input, textarea') ?? false;

export function onFieldLeft(action: () => void): () => void {
  page?.addEventListener('focusout', action);
  return () => page?.removeEventListener('focusout', action);
}
