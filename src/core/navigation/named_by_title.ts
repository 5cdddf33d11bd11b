import { useEffect, useId, type RefObject } from 'react';

/**
 * Names a page or a sheet by its title, for those who hear it: it is said as soon as the focus moves there. Many titles
 * come with the answer of the back end, after the rest.
 */
export function useNameByTitle(ref: RefObject<HTMLElement | null>, isShown: boolean): void {
  const titleId = useId();

  useEffect(() => {
    const element = ref.current;
    if (!element || !isShown) return;

    function takeTitle(): boolean {
      const title = element?.querySelector('h1, h2, h3');
      if (!title) return false;
      title.id ||= titleId;
      element?.setAttribute('aria-labelledby', title.id);
      return true;
    }

    if (takeTitle()) return;
    const waiting = new MutationObserver(() => takeTitle() && waiting.disconnect());
    waiting.observe(element, { childList: true, subtree: true });
    return () => waiting.disconnect();
  }, [ref, isShown, titleId]);
}
