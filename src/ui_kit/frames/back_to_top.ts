import { uppermostWithinReach } from '#core/navigation/focus_of_page.ts';
import { prefersStillness } from '#core/navigation/motion.ts';

import { isOutOfSight } from './page_in_sight.ts';

/** Leads what the member has scrolled to its top: the page, or the sheet that lies above it. */
export function scrollBackToTop(): void {
  const uppermost = uppermostWithinReach();
  if (!uppermost) return;
  for (const element of [uppermost, ...uppermost.querySelectorAll(':not(textarea)')]) {
    if (!isOutOfSight(element) && element.scrollTop > 0 && isPage(element)) glideToTop(element);
  }
}

function isPage(element: Element): boolean {
  const { overflowY, scrollSnapType } = getComputedStyle(element);
  // What snaps to its rows is a wheel, whose top is just another choice.
  return /auto|scroll/.test(overflowY) && !/^(?:y|both|block)/.test(scrollSnapType);
}

/** What lies further down is passed over: nobody could read it, and a long list would have to draw it. */
const screensToGlide = 2;
const shareLeftByFrame = 0.75;
/** A list that has found out on the way how high its rows are moves them once more when it has come to rest. */
const settlingMilliseconds = 300;

/** By hand, since each such move would end a web view's own smooth scrolling halfway. A finger stops it. */
function glideToTop(scroller: Element): void {
  const shareLeft = prefersStillness() ? 0 : shareLeftByFrame;
  let settledAt = Infinity;
  const move = (now: number): void => {
    if (scroller.scrollTop > 0) scroller.scrollTop = Math.floor(scroller.scrollTop * shareLeft);
    else settledAt = Math.min(settledAt, now + settlingMilliseconds);
    if (now < settledAt) frame = requestAnimationFrame(move);
  };
  scroller.scrollTop = Math.min(scroller.scrollTop, scroller.clientHeight * screensToGlide);
  let frame = requestAnimationFrame(move);
  window.addEventListener('touchstart', () => cancelAnimationFrame(frame), { passive: true, once: true });
}
