import { useEffect, type RefObject } from 'react';

/** While a field is typed into it stays in sight, also when the keyboard comes and takes half of the page. */
export function useKeepInSight(fieldRef: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const field = fieldRef.current;
    if (!field) return;
    const reveal = (): void => {
      if (field.contains(document.activeElement)) field.scrollIntoView({ block: 'nearest' });
    };
    window.visualViewport?.addEventListener('resize', reveal);
    window.addEventListener('resize', reveal);
    return () => {
      window.visualViewport?.removeEventListener('resize', reveal);
      window.removeEventListener('resize', reveal);
    };
  }, [fieldRef]);
}
