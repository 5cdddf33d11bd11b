import type { ReactNode } from 'react';

import styles from './PictureRow.module.css';

interface PictureRowProps {
  /** 24 units. */
  picture: ReactNode;
  children: ReactNode;
}

/** Something configured: its symbol in a disc, and what there is to say about it. */
export function PictureRow({ picture, children }: PictureRowProps): ReactNode {
  return (
    <div className={styles.row}>
      <span className={styles.disc}>{picture}</span>
      <div className={styles.texts}>{children}</div>
    </div>
  );
}
