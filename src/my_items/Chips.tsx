import type { ReactNode } from 'react';

import { present } from '#backend/models/record.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './Chips.module.css';

interface ChipsProps {
  names: readonly (string | null)[];
  /** What there is to say without any. */
  none?: string;
}

export function Chips({ names, none }: ChipsProps): ReactNode {
  const shown = present(names);
  if (shown.length === 0) {
    return none && <p className={text.quietRegular14}>{none}</p>;
  }
  return (
    <ul className={styles.chips}>
      {shown.map((name) => (
        <li key={name} className={styles.chip}>
          <span className={classNames(text.brandBold12, text.oneLine)} dir="auto">
            {name}
          </span>
        </li>
      ))}
    </ul>
  );
}
