interface Place {
  /** The part of the page that scrolls. */
  scroller: Element;
  /** Pixels of the bar at its top, behind which things disappear. */
  barHeight?: number;
}

/** Tells when the element has scrolled away, and when it is back. Call the result to stop it. */
export function watchScrolledAway(
  element: Element,
  { scroller, barHeight = 0 }: Place,
  tell: (isAway: boolean) => void,
): () => void {
  const observer = new IntersectionObserver(
    (entries) => {
      // A busy phone tells several changes at once; the last one holds.
      const entry = entries.at(-1);
      // A page that is hidden below another one has no size; it keeps its condition.
      if (entry?.rootBounds?.height) tell(!entry.isIntersecting);
    },
    { root: scroller, rootMargin: `${-barHeight}px 0px 0px` },
  );
  observer.observe(element);
  return () => observer.disconnect();
}

/** What belongs to a large title goes as a whole before the top of the page, or the bar there, cuts it. */
export function fadeWhenCut(elements: Iterable<Element>, { scroller, barHeight = 0 }: Place): () => void {
  const observer = new IntersectionObserver(
    (entries) => {
      for (const { target, boundingClientRect, rootBounds } of entries) {
        if (rootBounds?.height)
          target.setAttribute('data-cut', String(boundingClientRect.top < rootBounds.top));
      }
    },
    { root: scroller, rootMargin: `${-barHeight}px 0px 0px`, threshold: 1 },
  );
  for (const element of elements) observer.observe(element);
  return () => observer.disconnect();
}
