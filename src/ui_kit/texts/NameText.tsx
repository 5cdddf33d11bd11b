import type { ReactNode } from 'react';

import styles from './NameText.module.css';

/** Letters of a part that has room on any line; a longer one may break. */
const surelyFits = 20;

/** A name, or a text with names in it. "Al-Otaibi" stays together: its hyphen is no place for a line to end. */
export function NameText({ children }: { children: string | null | undefined }): ReactNode {
  return (children ?? '').split(/(\S+-\S+)/).map((part, index) =>
    part.includes('-') && part.length <= surelyFits ? (
      <span key={index} className={styles.whole}>
        {part}
      </span>
    ) : (
      part
    ),
  );
}
