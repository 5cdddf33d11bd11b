import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { canGoBack } from '#core/navigation/navigation.ts';

import { AppButton } from '../buttons/AppButton.tsx';
import { BackButton } from '../buttons/IconButton.tsx';
import { useLightStatusBar } from '../frames/status_bar_icons.ts';
import { AssetPicture } from '../pictures/AssetPicture.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { ErrorMark } from './ErrorMark.tsx';
import { poorConnectionMessage } from './FailureView.tsx';
import styles from './PoorConnectionPage.module.css';

interface PoorConnectionPageProps {
  onRetry: () => void;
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
  buttonLabel = upperLabel(pair('Try Again', 'حاول مرة اخرى')),
  children,
}: PoorConnectionPageProps): ReactNode {
  useLightStatusBar();
  return (
    <div className={styles.page}>
      <AssetPicture name="images/orange_bg" className={styles.ground} />
      {canGoBack() && <BackButton className={styles.back} />}
      <div className={styles.card}>
        <ErrorMark />
        <h1 className={classNames(text.errorBold20, text.headline, text.centred, styles.title)}>{title}</h1>
        <p className={classNames(text.blackRegular15, text.paragraph, text.centred)}>{message}</p>
        <AppButton label={buttonLabel} onPressed={onRetry} className={styles.retry} />
        {children}
      </div>
    </div>
  );
}
