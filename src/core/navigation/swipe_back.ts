import { useEffect, type RefObject } from 'react';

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
    let pointer = 0;
    let startX = 0;
    let startY = 0;
    let startTime = 0;
    let moved = 0;
    let dragging = false;

    const begin = (event: PointerEvent): void => {
      // Two fingers want something else.
      if (page) return letGo(event, false);
      if (event.pointerType === 'mouse' || !canGoBack() || openOverlays().length > 0) return;
      if ((event.target as Element).closest('[data-takes-fingers="true"]')) return;
      const box = stack.getBoundingClientRect();
      const fromEdge = startSide() === 1 ? event.clientX - box.left : box.right - event.clientX;
      if (fromEdge > box.width * edgeShareOfWidth) return;
      page = [...stack.querySelectorAll<HTMLElement>(':scope > [data-sight="shown"]')].at(-1);
      [pointer, startX, startY, startTime, moved, dragging] = [
        event.pointerId,
        event.clientX,
        event.clientY,
        event.timeStamp,
        0,
        false,
      ];
    };

    const follow = (event: PointerEvent): void => {
      if (!page || event.pointerId !== pointer) return;
      moved = Math.max((event.clientX - startX) * startSide(), 0);
      if (!dragging) {
        const steep = Math.abs(event.clientY - startY) > 10 && Math.abs(event.clientY - startY) > moved;
        if (steep) {
          page = undefined;
          return;
        }
        if (moved < 10) return;
        dragging = true;
        setUncovered(true);
      }
      if (!prefersStillness()) page.style.transform = `translateX(${moved * startSide()}px)`;
    };

    const finish = (event: PointerEvent): void => {
      if (event.pointerId === pointer) letGo(event, event.type === 'pointerup');
    };

    const letGo = (event: PointerEvent, mayClose: boolean): void => {
      if (!page) return;
      const released = page;
      page = undefined;
      if (!dragging) return;
      const width = stack.clientWidth;
      const speed = moved / Math.max(event.timeStamp - startTime, 1);
      const meant = mayClose && (moved > width * closingShareOfWidth || speed > closingSpeed);
      const top = topRoute();
      if (meant) systemBack();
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

    // A touch that scrolls would end the pointer events, so the drag forbids it once it has begun.
    const holdScrolling = (event: TouchEvent): void => {
      if (dragging && page && event.cancelable) event.preventDefault();
    };

    stack.addEventListener('pointerdown', begin);
    stack.addEventListener('pointermove', follow);
    stack.addEventListener('pointerup', finish);
    stack.addEventListener('pointercancel', finish);
    stack.addEventListener('touchmove', holdScrolling, { passive: false });
    return () => {
      stack.removeEventListener('pointerdown', begin);
      stack.removeEventListener('pointermove', follow);
      stack.removeEventListener('pointerup', finish);
      stack.removeEventListener('pointercancel', finish);
      stack.removeEventListener('touchmove', holdScrolling);
    };
  }, [stackRef, setUncovered]);
}
