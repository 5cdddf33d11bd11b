import { useEffect, type RefObject } from 'react';

let givenIds = 0;

/**
 * Names a page or a sheet by its title, and tells the message of a sheet (`data-message`), for those who hear it: both
 * are said as soon as the focus moves there. A sheet without a title is named by its message.
 *
 * Titles come with the answer of the back end, after the rest, and change with the tabs.
 */
export function useNameByTitle(ref: RefObject<HTMLElement | null>, isShown: boolean): void {
  useEffect(() => {
    const element = ref.current;
    if (!element || !isShown) return;

    function take(): void {
      const [title, message] = ['h1, h2, h3', '[data-message]'].map((kind) =>
        [...(element?.querySelectorAll(kind) ?? [])].find((each) => !each.closest('[data-selected="false"]')),
      );
      const isLate = !element?.hasAttribute('aria-labelledby') && document.activeElement === element;
      refer('aria-labelledby', title ?? message);
      refer('aria-describedby', title && message);
      if (!isLate || !title) return;
      // The focus was there before the name, and only its coming is heard.
      element?.blur();
      element?.focus({ preventScroll: true });
    }

    function refer(attribute: string, to: Element | undefined): void {
      if (to) to.id ||= `heard-${(givenIds += 1)}`;
      if (element?.getAttribute(attribute) === (to?.id ?? null)) return;
      if (to) element?.setAttribute(attribute, to.id);
      else element?.removeAttribute(attribute);
    }

    take();
    const changes = new MutationObserver(take);
    changes.observe(element, { childList: true, subtree: true, attributeFilter: ['data-selected'] });
    return () => changes.disconnect();
  }, [ref, isShown]);
}
