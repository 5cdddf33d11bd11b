import { useLayoutEffect, useRef, type ReactNode } from 'react';

import { prefersStillness, startSide } from '#core/navigation/motion.ts';

import styles from './SwipePages.module.css';

interface SwipePagesProps {
  pages: readonly ReactNode[];
  current: number;
  /** Told when a swipe brings another page to the middle. */
  onPage: (index: number) => void;
}

/** Pages side by side, to swipe through. The web view itself moves them under the finger and stops them. */
export function SwipePages({ pages, current, onPage }: SwipePagesProps): ReactNode {
  const trackRef = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const track = trackRef.current;
    if (track && pageInSight(track) !== current) glideToPage(track, current);
  }, [current]);

  return (
    <div
      ref={trackRef}
      className={styles.track}
      // Whoever hears the app is told the page that has come.
      aria-live="polite"
      onScroll={(event) => onPage(pageInSight(event.currentTarget))}
    >
      {pages.map((page, index) => (
        <div key={index} inert={index !== current}>
          <div>{page}</div>
        </div>
      ))}
    </div>
  );
}

function pageInSight(track: HTMLElement): number {
  return Math.round(Math.abs(track.scrollLeft) / track.clientWidth);
}

/** The track is there at once, and what is on it glides after: a web view's own smooth scrolling is slower. */
function glideToPage(track: HTMLElement, index: number): void {
  const before = track.scrollLeft;
  track.scrollLeft = startSide() * index * track.clientWidth;
  if (prefersStillness()) return;
  const start = { transform: `translateX(${track.scrollLeft - before}px)` };
  for (const page of track.children) {
    page.firstElementChild?.animate([start, {}], { duration: 200, easing: 'ease-out' });
  }
}
