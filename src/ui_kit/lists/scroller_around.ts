/** The nearest element around this one that scrolls up and down. */
export function scrollerAround(element: HTMLElement): HTMLElement {
  const parent = element.parentElement;
  if (!parent) return element;
  return /auto|scroll/.test(getComputedStyle(parent).overflowY) ? parent : scrollerAround(parent);
}

/**
 * Scrolls down until the element and its scroll margin are in sight to their end, unless less than the tolerated length
 * is hidden. By hand, since `scrollIntoView` would also move a page that is just coming in from the side.
 */
export function scrollToEndOf(element: HTMLElement, tolerated = 0): void {
  const scroller = scrollerAround(element);
  const end =
    element.getBoundingClientRect().bottom + parseFloat(getComputedStyle(element).scrollMarginBottom);
  const hidden = end - scroller.getBoundingClientRect().bottom;
  if (hidden > tolerated) scroller.scrollTop += hidden;
}
