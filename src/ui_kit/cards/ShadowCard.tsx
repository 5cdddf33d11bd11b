import type { ReactNode } from 'react';

import styles from './ShadowCard.module.css';

interface ShadowCardProps {
  children: ReactNode;
  /** Units. */
  paddingTop?: number;
  paddingBottom?: number;
  shadowOpacity?: number;
}

/** A white panel with a faint shadow, for rows that belong together. */
export function ShadowCard({
  children,
  paddingTop = 20,
  paddingBottom = 22,
  shadowOpacity = 0.06,
}: ShadowCardProps): ReactNode {
  return (
    <div
      className={styles.card}
      style={{
        paddingBlock: `${paddingTop}rem ${paddingBottom}rem`,
        boxShadow: `0 2rem 10rem rgb(0 0 0 / ${shadowOpacity})`,
      }}
    >
      {children}
    </div>
  );
}
