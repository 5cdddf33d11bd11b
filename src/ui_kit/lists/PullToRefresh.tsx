import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';

import type { LoadingFailure } from '#core/loading.ts';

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
    let scroller: HTMLElement = sign;
    let start: Touch | undefined;
    let pulled = 0;

    const show = (share: number): void => {
      pulled = share;
      sign.style.setProperty('--pulled', String(share));
      sign.toggleAttribute('data-pulled', share > 0);
    };
    const begin = ({ touches, target }: TouchEvent): void => {
      // A page behind the one that is touched isn't meant.
      if (isOutOfSight(sign)) return;
      // Looked for with each touch: asking for styles while the page opens would hold it up.
      scroller = scrollerAround(sign);
      const isMeant = scroller.contains(target as Node) && scroller.scrollTop <= 0 && touches.length === 1;
      start = isMeant ? touches[0] : undefined;
    };
    const follow = ({ touches }: TouchEvent): void => {
      const touch = touches[0];
      if (!start || !touch) return;
      const [across, down] = [Math.abs(touch.clientX - start.clientX), touch.clientY - start.clientY];
      const isPull = scroller.scrollTop <= 0 && down > 0 && (pulled > 0 || down > across);
      if (isPull) return show(Math.min((down / scroller.clientWidth) * (375 / wayToRefresh), 1.2));
      start = undefined;
      show(0);
    };
    const finish = (): void => {
      start = undefined;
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
    window.addEventListener('touchmove', follow, { passive: true });
    window.addEventListener('touchend', finish);
    window.addEventListener('touchcancel', finish);
    return () => {
      window.removeEventListener('touchstart', begin);
      window.removeEventListener('touchmove', follow);
      window.removeEventListener('touchend', finish);
      window.removeEventListener('touchcancel', finish);
    };
  }, [isRefreshing]);

  return (
    <div ref={signRef} className={styles.sign} data-refreshing={isRefreshing}>
      <div className={styles.disc}>{isRefreshing ? <Spinner /> : <span className={styles.arc} />}</div>
    </div>
  );
}
