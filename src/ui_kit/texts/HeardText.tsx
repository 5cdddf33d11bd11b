import type { ReactNode } from 'react';

import styles from './HeardText.module.css';

interface HeardTextProps {
  /** Said at each change, wherever the member is. It has to be there, empty, before there is anything to say. */
  isNews?: boolean;
  children: ReactNode;
}

/** What a colour or a place tells those who see the page, for those who hear it. */
export function HeardText({ isNews = false, children }: HeardTextProps): ReactNode {
  return (
    <span className={styles.heard} aria-live={isNews ? 'polite' : undefined}>
      {children}
    </span>
  );
}
