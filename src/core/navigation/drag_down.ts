import { useEffect, type RefObject } from 'react';

const closingShareOfHeight = 0.3;
const closingSpeed = 0.6;

/**
 * A sheet follows a finger that pulls it down, and closes when it was pulled far or fast enough. Where much can be lost
 * by a slip, the part with `data-grip` is the only one to pull at.
 */
export function useDragDown(
  panelRef: RefObject<HTMLDivElement | null>,
  enabled: boolean,
  close: () => void,
): void {
  useEffect(() => {
    const panel = panelRef.current;
    if (!panel || !enabled) return;
    let start: Touch | undefined;
    let startTime = 0;
    let moved = 0;

    const begin = (event: TouchEvent): void => {
      // Inside a list that is scrolled down, the finger scrolls; the sheet moves once its top is reached.
      const scrolled = event.composedPath().some((each) => each instanceof Element && each.scrollTop > 0);
      const isSlider = event.target instanceof Element && event.target.matches('[type=range]');
      const grip = panel.querySelector('[data-grip]');
      const isBesideGrip = grip !== null && !event.composedPath().includes(grip);
      start = scrolled || isSlider || isBesideGrip ? undefined : event.touches[0];
      startTime = event.timeStamp;
      moved = 0;
    };
    const follow = (event: TouchEvent): void => {
      const touch = event.touches[0];
      if (!start || !touch) return;
      const across = Math.abs(touch.clientX - start.clientX);
      const down = touch.clientY - start.clientY;
      // A finger that begins sideways moves what lies in the sheet, though a thumb's way is a curve.
      if (moved <= 4 && across > 4 && across > down) {
        start = undefined;
        return;
      }
      moved = Math.max(down, 0);
      if (moved > 4 && event.cancelable) event.preventDefault();
      panel.style.transform = moved > 4 ? `translateY(${moved}px)` : '';
    };
    const finish = (event: TouchEvent): void => {
      if (!start) return;
      start = undefined;
      const speed = moved / Math.max(event.timeStamp - startTime, 1);
      if (moved > panel.clientHeight * closingShareOfHeight || (moved > 20 && speed > closingSpeed)) {
        return close();
      }
      panel.animate([{ transform: panel.style.transform || 'none' }, { transform: 'none' }], 200);
      panel.style.transform = '';
    };

    panel.addEventListener('touchstart', begin, { passive: true });
    panel.addEventListener('touchmove', follow, { passive: false });
    panel.addEventListener('touchend', finish);
    panel.addEventListener('touchcancel', finish);
    return () => {
      panel.removeEventListener('touchstart', begin);
      panel.removeEventListener('touchmove', follow);
      panel.removeEventListener('touchend', finish);
      panel.removeEventListener('touchcancel', finish);
    };
  }, [panelRef, enabled, close]);
}
