import type { ReactNode } from 'react';

import { BackButton } from '../buttons/IconButton.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { CutText } from '../texts/CutText.tsx';
import { CollapsingFrame } from './CollapsingFrame.tsx';
import styles from './PageAppBar.module.css';

interface PageAppBarProps {
  /** Units of the open header, without the phone's status bar, where the subtitle has more than one line. */
  expandedHeight?: number;
  title?: string;
  subtitle?: string;
  /** Without the arrow while the page goes on by itself. */
  showBack?: boolean;
  /** At the end of the bar, for instance a `MoreMenu`. */
  action?: ReactNode;
  /** Stays under the bar when the page scrolls. */
  stickyHeader?: ReactNode;
  /** A `BottomBar`. */
  footer?: ReactNode;
  children: ReactNode;
}

/** A page with an orange header that folds to a bar while the page scrolls. */
export function PageAppBar({
  title = '',
  subtitle,
  expandedHeight = subtitle ? 175 : 150,
  showBack = true,
  action,
  stickyHeader,
  footer,
  children,
}: PageAppBarProps): ReactNode {
  return (
    <CollapsingFrame
      headerHeight={expandedHeight}
      lipHeight={20}
      title={title}
      footer={footer}
      start={showBack && <BackButton />}
      end={action}
      heading={
        <>
          {title && (
            <h1 className={text.whiteBold20}>
              <CutText>{title}</CutText>
            </h1>
          )}
          {subtitle && (
            <p className={classNames(text.whiteRegular15, text.headline, styles.subtitle)}>{subtitle}</p>
          )}
        </>
      }
    >
      {stickyHeader && <div className={styles.sticky}>{stickyHeader}</div>}
      {children}
    </CollapsingFrame>
  );
}
