import type { ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import styles from './IconDisc.module.css';

interface IconDiscProps {
  /** An icon, half as large as the disc or a little more. */
  children: ReactNode;
  /** Units. */
  size?: number;
  className?: string | undefined;
}

/** The light disc behind the icon of a fact, a step or a choice. */
export function IconDisc({ children, size = 38, className }: IconDiscProps): ReactNode {
  return (
    <span
      className={classNames(styles.disc, className)}
      style={{ inlineSize: `${size}rem`, blockSize: `${size}rem` }}
    >
      {children}
    </span>
  );
}
