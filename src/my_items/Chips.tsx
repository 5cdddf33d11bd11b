/*
 * Shows names as a row of chips, or the text given as "none" when there are no names; without that
 * text nothing appears.
 */
import type { ReactNode } from 'react';

import { present } from '#backend/models/record.ts';
import { text } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';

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
  // The name is also the chip's key, which takes for granted that no name occurs twice in a list.
  return (
    <ul className={styles.chips}>
      {shown.map((name) => (
        <li key={name} className={styles.chip}>
          <span className={text.brandBold12}>
            <CutText>{name}</CutText>
          </span>
        </li>
      ))}
    </ul>
  );
}
