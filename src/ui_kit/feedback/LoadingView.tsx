import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';

import { HoppingTovark } from '../art/HoppingTovark.tsx';
import { useIsInSight } from '../frames/page_in_sight.ts';
import { text } from '../styles/text.ts';
import styles from './LoadingView.module.css';

/** The loader in place of a page's content. The device's back action waits with it. */
export function LoadingView(): ReactNode {
  useRefusedBack();
  return <Loader />;
}

/** The loader on a white page. */
export function LoadingPage(): ReactNode {
  useRefusedBack();
  return (
    <div className={styles.page}>
      <Loader />
    </div>
  );
}

/** A tab that loads out of sight leaves the back action to the one that is seen. */
function useRefusedBack(): void {
  const isInSight = useIsInSight();
  useBackAction(() => isInSight);
}

/** The hopping Tovark with its "Loading…", as high as the screen. */
export function Loader(): ReactNode {
  return (
    <div className={styles.loader} role="status">
      <div className={styles.drawing}>
        <HoppingTovark />
      </div>
      <p className={text.brandBold15}>{pair('Loading...', 'جار التحميل...')}</p>
    </div>
  );
}
