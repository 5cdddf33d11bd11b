import type { ReactNode } from 'react';

import { BackButton } from '../buttons/IconButton.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './PageBar.module.css';

interface PageBarProps {
  /** In the middle. Long ones are cut. */
  title?: string | undefined;
  /** The way out: the back arrow when absent, null for none. */
  start?: ReactNode;
  /** What else can be done: an `IconButton`, a `TextButton`, a `CloseButton`. */
  end?: ReactNode;
  /** Something has scrolled below it, so it shows its edge. */
  isRaised?: boolean;
  /** The page has the same title in large; the small one comes once that has scrolled away. */
  hasLargeTitle?: boolean;
}

/** The white bar at the top of a page. `PlainPage` and `LargeTitlePageFrame` bring it along. */
export function PageBar({
  title,
  start = <BackButton />,
  end,
  isRaised = false,
  hasLargeTitle = false,
}: PageBarProps): ReactNode {
  const Title = hasLargeTitle ? 'span' : 'h1';
  return (
    <div className={styles.bar} data-raised={isRaised} data-large-title={hasLargeTitle}>
      <div className={styles.start}>{start}</div>
      {title && (
        <Title
          className={classNames(text.inkBold16, text.oneLine, styles.title)}
          dir="auto"
          aria-hidden={hasLargeTitle}
        >
          {title}
        </Title>
      )}
      <div className={styles.end}>{end}</div>
    </div>
  );
}
