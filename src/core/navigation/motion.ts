import { currentTextDirection } from '../language.ts';
import type { Transition } from './stack.ts';

const milliseconds = { side: 200, bottom: 250, fade: 200, none: 0 };

export function prefersStillness(): boolean {
  return matchMedia('(prefers-reduced-motion: reduce)').matches;
}

/** 1 where lines start at the left, -1 where they start at the right. */
export function startSide(): 1 | -1 {
  return currentTextDirection() === 'rtl' ? -1 : 1;
}

/** Moves a page, sheet or bar in or out; resolves when it stands still. */
export async function glide(
  element: HTMLElement,
  transition: Transition | 'none',
  way: 'in' | 'out',
  duration = milliseconds[transition],
): Promise<void> {
  if (transition === 'none' || prefersStillness()) return;
  const away: Keyframe =
    transition === 'fade'
      ? { opacity: 0 }
      : { transform: transition === 'side' ? `translateX(${100 * startSide()}%)` : 'translateY(100%)' };
  const from = element.style.transform ? { transform: element.style.transform } : {};
  const frames = way === 'in' ? [away, {}] : [from, away];
  const animation = element.animate(frames, { duration, easing: 'ease-out', fill: 'both' });
  try {
    await animation.finished;
    if (way === 'in') animation.cancel();
  } catch {
    // Cancelled because the element has gone: it stands still all the same.
  }
}
