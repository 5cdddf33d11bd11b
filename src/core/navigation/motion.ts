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

/** Moves a page, sheet or bar in or out, from wherever a finger has brought it; resolves when it stands still. */
export async function glide(
  element: HTMLElement,
  transition: Transition | 'none',
  way: 'in' | 'out',
  duration = milliseconds[transition],
): Promise<void> {
  const here = placeOf(element);
  if (way === 'in') element.style.transform = '';
  if (transition === 'none' || prefersStillness()) return;
  const away: Keyframe =
    transition === 'fade'
      ? { opacity: 0 }
      : { transform: transition === 'side' ? `translateX(${100 * startSide()}%)` : 'translateY(100%)' };
  const frames = way === 'in' ? [here ?? away, {}] : [here ?? {}, away];
  const animation = element.animate(frames, { duration, easing: 'ease-out', fill: 'both' });
  try {
    await animation.finished;
    if (way === 'in') animation.cancel();
  } catch {
    // Cancelled because the element has gone: it stands still all the same.
  }
}

/** Where a finger has moved it, if one has. */
function placeOf({ style }: HTMLElement): Keyframe | undefined {
  return style.transform ? { transform: style.transform } : undefined;
}

/**
 * `glide` for a page. The one below gives way to what comes from the side, and is back in its place when that has gone.
 */
export async function glidePage(page: HTMLElement, transition: Transition, way: 'in' | 'out'): Promise<void> {
  // Whatever came from elsewhere: a finger has pushed it there.
  const isToSide = transition === 'side' || placeOf(page) !== undefined;
  const below = isToSide && !prefersStillness() ? whatLiesBelow(page) : [];
  const givingWay = below.map((each) => giveWay(each, way));
  await glide(page, isToSide ? 'side' : transition, way);
  for (const each of givingWay) each.cancel();
}

function giveWay(below: HTMLElement, way: 'in' | 'out'): Animation {
  const here = placeOf(below);
  const aside = { transform: placeWhileCovered(1) };
  below.style.transform = '';
  const frames = way === 'in' ? [here ?? {}, aside] : [here ?? aside, {}];
  return below.animate(frames, { duration: milliseconds.side, easing: 'ease-out', fill: 'both' });
}

/** Where a page stands while the one above covers this share of it. */
export function placeWhileCovered(share: number): string {
  return `translateX(${(share * startSide() * -100) / 3}%)`;
}

/** The page that is to be seen when this one goes, and its sheets. */
export function whatLiesBelow(page: HTMLElement): HTMLElement[] {
  const pages = [...(page.parentElement?.children ?? [])] as HTMLElement[];
  const below = pages
    .slice(0, pages.indexOf(page))
    .findLast((each) => each.matches('[data-leaving="false"]:not([data-sight="prepared"])'));
  if (!below) return [];
  // Their layer is the one above their page.
  const layer = String(Number(below.style.zIndex) + 1);
  const sheets = [...document.querySelectorAll<HTMLElement>('[data-kind]')];
  return [below, ...sheets.filter(({ style }) => style.zIndex === layer)];
}
