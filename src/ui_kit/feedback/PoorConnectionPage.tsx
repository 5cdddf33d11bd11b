/*
 * Fills a page with a failure notice over a picture, and hands the tap on its button to the
 * caller. Without texts of its own it speaks of a poor connection; BrokenPage passes others.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { canGoBack } from '#core/navigation/navigation.ts';

import { BackButton } from '../buttons/IconButton.tsx';
import { useLightStatusBar } from '../frames/status_bar_icons.ts';
import { AssetPicture } from '../pictures/AssetPicture.tsx';
import { FailureNotice } from './FailureNotice.tsx';
import { poorConnectionMessage } from './FailureView.tsx';
import styles from './PoorConnectionPage.module.css';

interface PoorConnectionPageProps {
  /**
   * Whatever the button should do: BrokenPage passes a step back here when there is one.
   */
  onRetry: () => void;
  /**
   * Each text left out falls back separately, and the defaults are evaluated anew on each render.
   */
  title?: string;
  message?: string;
  buttonLabel?: string;
  /** Another way on, below the button. */
  children?: ReactNode;
}

/** In place of a whole page that could not be loaded. */
export function PoorConnectionPage({
  onRetry,
  title = pair('Poor Connection', 'اتصال ضعيف'),
  message = poorConnectionMessage(),
  buttonLabel = pair('Try Again', 'حاول مرة اخرى'),
  children,
}: PoorConnectionPageProps): ReactNode {
  useLightStatusBar();
  // The back button depends on canGoBack at the moment of drawing.
  return (
    <div className={styles.page}>
      <AssetPicture name="images/orange_bg" className={styles.ground} />
      {canGoBack() && <BackButton className={styles.back} />}
      <div className={styles.card}>
        <FailureNotice
          place="page"
          title={title}
          message={message}
          buttonLabel={buttonLabel}
          onPressed={onRetry}
        />
        {children}
      </div>
    </div>
  );
}
