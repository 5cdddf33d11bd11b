import { heightInSight } from '#platform/keyboard.ts';

/** Whoever types sees what they type, also when the keyboard comes and takes half of the page. */
export function keepTypingInSight(): () => void {
  let height = heightInSight();
  const reveal = (): void => {
    const before = height;
    height = heightInSight();
    const field = document.activeElement;
    // Whoever has scrolled on and puts the keyboard away isn't led back.
    if (height < before && field?.matches('input, textarea')) field.scrollIntoView({ block: 'nearest' });
  };
  window.visualViewport?.addEventListener('resize', reveal);
  window.addEventListener('resize', reveal);
  return () => {
    window.visualViewport?.removeEventListener('resize', reveal);
    window.removeEventListener('resize', reveal);
  };
}
