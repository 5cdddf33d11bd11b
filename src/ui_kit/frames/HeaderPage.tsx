/*
 * Draws a page whose orange header keeps its size: title and subtitle stand in it, and the
 * children fill the white panel below. It holds no state, and what it is given goes straight into
 * the markup. `onClose` is handed on to the close button, while the back arrow gets no handler
 * from here.
 */
import type { ReactNode } from 'react';

import { BackButton, CloseButton } from '../buttons/IconButton.tsx';
import { AssetPicture } from '../pictures/AssetPicture.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './HeaderPage.module.css';
import { useLightStatusBar } from './status_bar_icons.ts';

interface HeaderPageProps {
  title?: string;
  subtitle?: string;
  /**
   * When false, an empty span takes the arrow's place, so that a close button is still the second
   * child of the bar.
   */
  showBack?: boolean;
  showClose?: boolean;
  /** The step back when absent. */
  onClose?: () => void;
  /** A `BottomBar`. */
  footer?: ReactNode;
  children: ReactNode;
}

/** A fixed page: an orange header, and a white panel with round corners that holds the body. */
export function HeaderPage({
  title,
  subtitle,
  showBack = false,
  showClose = false,
  onClose,
  footer,
  children,
}: HeaderPageProps): ReactNode {
  // Takes no argument, since this header stays orange; `CollapsingFrame` passes false while its
  // bar is white.
  useLightStatusBar();
  return (
    <div className={styles.page} data-titled={Boolean(title)}>
      <AssetPicture name="images/orange_bg" className={styles.ground} />
      <header className={styles.header}>
        <div className={styles.bar}>
          {showBack ? <BackButton /> : <span />}
          {showClose && <CloseButton onPressed={onClose} />}
        </div>
        {title && <h1 className={classNames(text.whiteBold22, text.headline)}>{title}</h1>}
        {subtitle && (
          <p className={classNames(text.whiteRegular15, text.headline, styles.subtitle)}>{subtitle}</p>
        )}
      </header>
      <div className={styles.panel} data-footed={footer !== undefined}>
        {footer ? <div className={styles.body}>{children}</div> : children}
        {footer}
      </div>
    </div>
  );
}
