import { useEffect, useRef, type FocusEvent as ReactFocusEvent, type RefObject } from 'react';

/** Moves the focus into a page or a sheet that has come to the top, or back to where it was in there. */
export function useFocusOfPage(frameRef: RefObject<HTMLElement | null>, isCurrent: boolean): void {
  const focusedBefore = useRef<HTMLElement>(null);
  // Browsers frame what gets the focus after a key was pressed, also on a phone's keyboard: a button that was only
  // tapped must not get a frame when the focus comes back to it.
  const wasFramed = useRef(false);

  useEffect(() => {
    const frame = frameRef.current;
    if (!frame || !isCurrent) return;
    if (!frame.contains(document.activeElement)) {
      focusedBefore.current?.focus({ preventScroll: true, focusVisible: wasFramed.current });
      // What had it may be gone by now, or off.
      if (!frame.contains(document.activeElement)) frame.focus({ preventScroll: true });
    } else {
      focusedBefore.current = document.activeElement as HTMLElement;
    }
    const remember = (event: FocusEvent): void => {
      focusedBefore.current = event.target as HTMLElement;
    };
    frame.addEventListener('focusin', remember);
    const leavePlaces = keepPlaceOfTap(frame);
    return () => {
      wasFramed.current = focusedBefore.current?.matches(':focus-visible') ?? false;
      frame.removeEventListener('focusin', remember);
      leavePlaces();
    };
  }, [frameRef, isCurrent]);
}

/** Where a tapped button goes away, a screen reader would begin again at the top of the page. */
function keepPlaceOfTap(frame: HTMLElement): () => void {
  // Whoever comes back from the question that a tap has opened is at that button again.
  let tapped = document.activeElement?.closest<HTMLElement>('button') ?? null;
  const remember = ({ target }: Event): void => {
    tapped = (target as Element).closest('button');
  };
  // Long lists drop what has left the screen.
  const forget = (): void => {
    tapped = null;
  };
  const removals = new MutationObserver((changes) => {
    if (!tapped || tapped.isConnected || document.activeElement !== document.body) return;
    // What comes first may only tell that the rest is on its way.
    tapped = placeOf(tapped, changes) ?? frame;
    focusPlace(tapped);
  });
  frame.addEventListener('click', remember, { capture: true });
  frame.addEventListener('scroll', forget, { capture: true, passive: true });
  removals.observe(frame, { childList: true, subtree: true });
  return () => {
    frame.removeEventListener('click', remember, { capture: true });
    frame.removeEventListener('scroll', forget, { capture: true });
    removals.disconnect();
  };
}

/** What stands where an element was that went with its tap, or what is around that. */
function placeOf(lost: Element, changes: readonly MutationRecord[]): HTMLElement | undefined {
  const around = changes.find(({ removedNodes }) =>
    [...removedNodes].some((each) => each.contains(lost)),
  )?.target;
  const instead = changes.flatMap(({ target, addedNodes }) => (target === around ? [...addedNodes] : []));
  return [...instead, around].find((each) => each instanceof HTMLElement && each.isConnected) as
    | HTMLElement
    | undefined;
}

function focusPlace(place: HTMLElement): void {
  if (!place.matches('[tabindex], button, input, textarea')) {
    place.tabIndex = -1;
    place.addEventListener('blur', () => place.removeAttribute('tabindex'), { once: true });
  }
  place.focus({ preventScroll: true });
}

/** The Tab key finds what lies behind the page on top. Hiding that from it by a style would style all of it anew. */
export function refuseFocus({ currentTarget, target, relatedTarget }: ReactFocusEvent<HTMLElement>): void {
  target.blur();
  const cameFrom = currentTarget.contains(relatedTarget) ? null : (relatedTarget as HTMLElement | null);
  (cameFrom ?? uppermostWithinReach())?.focus({ preventScroll: true });
}

/** The page, sheet or dialog that lies above all others. */
export function uppermostWithinReach(): HTMLElement | undefined {
  const withinReach = document.querySelectorAll<HTMLElement>(
    '[data-sight="shown"]:not([inert]), [data-kind]:not([inert]) > [role="dialog"]',
  );
  return [...withinReach].at(-1);
}
