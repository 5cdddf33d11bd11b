import type { ReactNode } from 'react';

import styles from './NameText.module.css';

/** Letters of a part that has room on any line; a longer one may break. */
const surelyFits = 20;

/** What no line ends within: "Al-Otaibi", "11 – 13", and "Noura O", where all that is shown of the last name is a letter. */
const whole = /(\S+-\S+|\d\S*\s?–\s?\d\S*|\S+ \p{L}$)/u;

/** A name, or a text with names in it. */
export function NameText({ children }: { children: string | null | undefined }): ReactNode {
  return (children ?? '').split(whole).map((part, index) =>
    index % 2 === 1 && part.length <= surelyFits ? (
      <span key={index} className={styles.whole}>
        {part}
      </span>
    ) : (
      part
    ),
  );
}
