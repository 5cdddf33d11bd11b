import { useEffect, type RefObject } from 'react';

import { followFinger } from './finger.ts';
import { glide } from './motion.ts';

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
    let isPulling = false;
    let moved = 0;

    const begin = (event: TouchEvent): void => {
      if (event.touches.length > 1) return;
      // Inside a list that is scrolled down, the finger scrolls; the sheet moves once its top is reached.
      const scrolled = event.composedPath().some((each) => each instanceof Element && each.scrollTop > 0);
      const isSlider = event.target instanceof Element && event.target.matches('[type=range]');
      const grip = panel.querySelector('[data-grip]');
      const isBesideGrip = grip !== null && !event.composedPath().includes(grip);
      isPulling = !scrolled && !isSlider && !isBesideGrip;
      moved = 0;
      followFinger(event, { move: ({ across, down }) => follow(Math.abs(across), down), end: finish });
    };
    const follow = (across: number, down: number): void => {
      // A finger that begins sideways moves what lies in the sheet, though a thumb's way is a curve.
      if (moved <= 4 && across > 4 && across > down) isPulling = false;
      if (!isPulling) return;
      moved = Math.max(down, 0);
      panel.style.transform = moved > 4 ? `translateY(${moved}px)` : '';
    };
    const finish = (speed: { down: number }, isLifted: boolean): void => {
      if (!isPulling) return;
      isPulling = false;
      const isFar = moved > panel.clientHeight * closingShareOfHeight && speed.down > -closingSpeed;
      if (isLifted && (isFar || (moved > 20 && speed.down > closingSpeed))) return close();
      if (panel.style.transform) void glide(panel, 'bottom', 'in');
    };
    const holdScrolling = (event: TouchEvent): void => {
      if (isPulling && moved > 4 && event.cancelable) event.preventDefault();
    };

    panel.addEventListener('touchstart', begin, { passive: true });
    panel.addEventListener('touchmove', holdScrolling, { passive: false });
    return () => {
      panel.removeEventListener('touchstart', begin);
      panel.removeEventListener('touchmove', holdScrolling);
    };
  }, [panelRef, enabled, close]);
}
