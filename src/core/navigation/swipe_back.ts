import { useEffect, type RefObject } from 'react';

import { followFinger } from './finger.ts';
import { prefersStillness, startSide } from './motion.ts';
import { canGoBack, systemBack } from './navigation.ts';
import { openOverlays, topRoute } from './stack.ts';

const edgeShareOfWidth = 0.07;
const closingShareOfWidth = 0.4;
const closingSpeed = 0.5;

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
    let moved = 0;
    let dragging = false;

    const begin = (event: TouchEvent): void => {
      const [touch, another] = event.touches;
      // Two fingers want something else.
      if (another) return letGo(false);
      if (!touch || !canGoBack() || openOverlays().length > 0) return;
      if ((event.target as Element).closest('[data-takes-fingers="true"]')) return;
      const box = stack.getBoundingClientRect();
      const fromEdge = startSide() === 1 ? touch.clientX - box.left : box.right - touch.clientX;
      if (fromEdge > box.width * edgeShareOfWidth) return;
      page = [...stack.querySelectorAll<HTMLElement>(':scope > [data-sight="shown"]')].at(-1);
      [moved, dragging] = [0, false];
      followFinger(event, {
        move: ({ across, down }) => follow(across * startSide(), Math.abs(down)),
        end: ({ across }, isLifted) => {
          const speed = across * startSide();
          const isFar = moved > box.width * closingShareOfWidth && speed > -closingSpeed;
          letGo(isLifted && (isFar || speed > closingSpeed));
        },
      });
    };

    const follow = (across: number, along: number): void => {
      if (!page) return;
      moved = Math.max(across, 0);
      if (!dragging) {
        if (along > 10 && along > moved) page = undefined;
        if (!page || moved < 10) return;
        dragging = true;
        setUncovered(true);
      }
      if (!prefersStillness()) page.style.transform = `translateX(${moved * startSide()}px)`;
    };

    const letGo = (isMeant: boolean): void => {
      if (!page) return;
      const released = page;
      page = undefined;
      if (!dragging) return;
      const top = topRoute();
      if (isMeant) systemBack();
      const stays = topRoute() === top;
      if (stays) {
        const back = released.animate([{ transform: released.style.transform }, { transform: 'none' }], {
          duration: 200,
          easing: 'ease-out',
        });
        released.style.transform = '';
        void back.finished.catch(() => undefined).then(() => setUncovered(false));
      } else {
        setUncovered(false);
      }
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
