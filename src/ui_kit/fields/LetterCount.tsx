import type { ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './LetterCount.module.css';

interface LetterCountProps {
  typed: string;
  most: number;
  /** From the first letter on. Otherwise only a full field tells: what was pasted may have been cut. */
  isAlways?: boolean;
}

/** Below a field that takes so many letters and no more. */
export function LetterCount({ typed, most, isAlways = false }: LetterCountProps): ReactNode {
  const isFull = typed.length >= most;
  if (!isFull && !isAlways) return null;
  return (
    <p className={classNames(text.quietRegular12, styles.count)} role={isFull ? 'status' : undefined}>
      <bdo dir="ltr">{`(${isFull ? most : typed.trim().length}/${most})`}</bdo>
    </p>
  );
}
