import { useEffect, type RefObject } from 'react';

import { followFinger } from './finger.ts';
import { glidePage, placeWhileCovered, prefersStillness, startSide, whatLiesBelow } from './motion.ts';
import { canGoBack, systemBack } from './navigation.ts';
import { openOverlays, topRoute } from './stack.ts';

const edgeShareOfWidth = 0.07;
const closingShareOfWidth = 0.4;
const closingSpeed = 0.5;

/** The finger comes down at the edge where a swipe back begins: it moves the page, and nothing that lies there. */
export function beginsSwipeBack({ touches, target }: TouchEvent): boolean {
  const [touch, another] = touches;
  if (!touch || another || !canGoBack() || openOverlays().length > 0) return false;
  // The page itself may still be moving.
  const stack = (target as Element).closest('[data-page]')?.parentElement;
  if (!stack || (target as Element).closest('[data-takes-fingers="true"], [type="range"]')) return false;
  const { left, right, width } = stack.getBoundingClientRect();
  const fromEdge = startSide() === 1 ? touch.clientX - left : right - touch.clientX;
  return fromEdge <= width * edgeShareOfWidth;
}

/**
 * The page on top follows a finger that comes from the start edge, and closes when it was meant to. What moves by itself
 * under fingers, such as a photo that was brought close, says so with `data-takes-fingers="true"`.
 */
export function useSwipeBack(
  stackRef: RefObject<HTMLDivElement | null>,
  setUncovered: (uncovered: boolean) => void,
): void {
  useEffect(() => {
    const stack = stackRef.current;
    if (!stack) return;
    let page: HTMLElement | undefined;
    let below: HTMLElement[] = [];
    let routeKey: number | undefined;
    let moved = 0;
    let dragging = false;

    const begin = (event: TouchEvent): void => {
      // Two fingers want something else.
      if (event.touches.length > 1) return letGo(false);
      if (!beginsSwipeBack(event)) return;
      const shown = ':scope > [data-sight="shown"][data-leaving="false"]';
      page = [...stack.querySelectorAll<HTMLElement>(shown)].at(-1);
      below = page ? whatLiesBelow(page) : [];
      routeKey = topRoute()?.key;
      [moved, dragging] = [0, false];
      followFinger(event, {
        move: ({ across, down }) => follow(across * startSide(), Math.abs(down)),
        end: ({ across }, isLifted) => {
          const speed = across * startSide();
          const isFar = moved > stack.clientWidth * closingShareOfWidth && speed > -closingSpeed;
          letGo(isLifted && (isFar || speed > closingSpeed));
        },
      });
    };

    // It may close by itself meanwhile, and another page may come.
    const isOnTop = (): boolean => topRoute()?.key === routeKey;

    const follow = (across: number, along: number): void => {
      if (!page || !isOnTop()) return;
      moved = Math.max(across, 0);
      if (!dragging) {
        if (along > 10 && along > moved) page = undefined;
        if (!page || moved < 10) return;
        dragging = true;
        setUncovered(true);
      }
      if (prefersStillness()) return;
      page.style.transform = `translateX(${moved * startSide()}px)`;
      for (const each of below) each.style.transform = placeWhileCovered(1 - moved / stack.clientWidth);
    };

    const letGo = (isMeant: boolean): void => {
      if (!page) return;
      const released = page;
      page = undefined;
      if (!dragging) return;
      if (!isOnTop()) for (const each of [released, ...below]) each.style.transform = '';
      // Nor is a sheet meant that has come since.
      else if (isMeant && openOverlays().length === 0) systemBack();
      const returning = isOnTop() && glidePage(released, 'side', 'in');
      void Promise.resolve(returning).then(() => {
        // A finger may have taken hold of it again.
        if (!page || !dragging) setUncovered(false);
      });
    };

    // The page would scroll at the same time, so the drag forbids it once it has begun.
    const holdScrolling = (event: TouchEvent): void => {
      if (dragging && page && event.cancelable) event.preventDefault();
    };

    stack.addEventListener('touchstart', begin, { passive: true });
    stack.addEventListener('touchmove', holdScrolling, { passive: false });
    return () => {
      stack.removeEventListener('touchstart', begin);
      stack.removeEventListener('touchmove', holdScrolling);
    };
  }, [stackRef, setUncovered]);
}
