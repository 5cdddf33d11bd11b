import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';

import type { LoadingFailure } from '#core/loading.ts';
import { followFinger } from '#core/navigation/finger.ts';

import { tellMissed } from '../feedback/FailureView.tsx';
import { Spinner } from '../feedback/Spinner.tsx';
import { isOutOfSight } from '../frames/page_in_sight.ts';
import { retryFailedPictures } from '../pictures/failed_pictures.ts';
import styles from './PullToRefresh.module.css';
import { scrollerAround } from './scroller_around.ts';

/** Of the way that the finger goes, in units. */
const wayToRefresh = 130;

interface PullToRefreshProps {
  /** The sign stays until the promise has ended. Why it failed, if it did, is told here. */
  onRefresh: () => Promise<LoadingFailure | undefined>;
}

/**
 * Lets a page be pulled down to load it again. It stands inside the element that scrolls, where its sign is to appear;
 * the content stands still, only the sign follows the finger.
 */
export function PullToRefresh({ onRefresh }: PullToRefreshProps): ReactNode {
  const signRef = useRef<HTMLDivElement>(null);
  const refresh = useEffectEvent(onRefresh);
  const [isRefreshing, setIsRefreshing] = useState(false);

  useEffect(() => {
    const sign = signRef.current;
    if (!sign || isRefreshing) return;
    let pulled = 0;

    const show = (share: number): void => {
      pulled = share;
      sign.style.setProperty('--pulled', String(share));
      sign.toggleAttribute('data-pulled', share > 0);
    };
    const begin = (event: TouchEvent): void => {
      // A page behind the one that is touched isn't meant.
      if (event.touches.length > 1 || isOutOfSight(sign)) return;
      // Looked for with each touch: asking for styles while the page opens would hold it up.
      const scroller = scrollerAround(sign);
      if (!scroller.contains(event.target as Node) || scroller.scrollTop > 0) return;
      let isPull = true;
      const follow = (across: number, down: number): void => {
        if (!isPull) return;
        isPull = scroller.scrollTop <= 0 && down > 0 && (pulled > 0 || down > across);
        show(isPull ? Math.min((down / scroller.clientWidth) * (375 / wayToRefresh), 1.2) : 0);
      };
      followFinger(event, { move: ({ across, down }) => follow(Math.abs(across), down), end: finish });
    };
    const finish = (): void => {
      if (pulled >= 1) {
        setIsRefreshing(true);
        retryFailedPictures();
        void refresh()
          .then((failure) => failure && tellMissed(failure))
          .finally(() => setIsRefreshing(false));
      }
      show(0);
    };

    window.addEventListener('touchstart', begin, { passive: true });
    return () => window.removeEventListener('touchstart', begin);
  }, [isRefreshing]);

  return (
    <div ref={signRef} className={styles.sign} data-refreshing={isRefreshing}>
      <div className={styles.disc}>{isRefreshing ? <Spinner /> : <span className={styles.arc} />}</div>
    </div>
  );
}
