import type { ReactNode } from 'react';

import { BackButton } from '../buttons/IconButton.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { CutText } from '../texts/CutText.tsx';
import styles from './PageBar.module.css';

interface PageBarProps {
  /** The page has it in large; this small one comes once that has scrolled away. Long ones are cut. */
  title?: string;
  /** The way out: the back arrow when absent, null for none. */
  start?: ReactNode;
  /** What else can be done: an `IconButton`, a `TextButton`, a `CloseButton`. */
  end?: ReactNode;
  /** Something has scrolled below it, so it shows its edge. */
  isRaised?: boolean;
}

/** The white bar at the top of a page. `PlainPage` and `LargeTitlePageFrame` bring it along. */
export function PageBar({ title, start = <BackButton />, end, isRaised = false }: PageBarProps): ReactNode {
  return (
    <div className={styles.bar} data-raised={isRaised}>
      <div className={styles.start}>{start}</div>
      {title && (
        <span className={classNames(text.inkBold16, styles.title)} aria-hidden>
          <CutText>{title}</CutText>
        </span>
      )}
      <div className={styles.end}>{end}</div>
    </div>
  );
}
