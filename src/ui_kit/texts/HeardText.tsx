import type { ReactNode } from 'react';

import styles from './HeardText.module.css';

/** What a colour or a place tells those who see the page, for those who hear it. */
export function HeardText({ children }: { children: ReactNode }): ReactNode {
  return <span className={styles.heard}>{children}</span>;
}
