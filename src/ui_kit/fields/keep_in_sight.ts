/** Whoever types sees what they type, also when the keyboard comes and takes half of the page. */
export function keepTypingInSight(): () => void {
  const reveal = (): void => {
    const field = document.activeElement;
    if (field?.matches('input, textarea')) field.scrollIntoView({ block: 'nearest' });
  };
  window.visualViewport?.addEventListener('resize', reveal);
  window.addEventListener('resize', reveal);
  return () => {
    window.visualViewport?.removeEventListener('resize', reveal);
    window.removeEventListener('resize', reveal);
  };
}
