import type { ReactNode } from 'react';

import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './FiguresCard.module.css';

interface Figure {
  label: string;
  /** Written for reading. */
  value: string;
  /** Such as the currency. */
  unit?: string;
}

/** What a member has done so far, in three figures. */
export function FiguresCard({ figures }: { figures: readonly Figure[] }): ReactNode {
  return (
    <dl className={styles.card}>
      {figures.map(({ label, value, unit }) => (
        <div key={label} className={styles.figure}>
          <dt className={classNames(text.inkRegular12, text.headline, text.centred)}>{label}</dt>
          <dd className={classNames(text.brandBold20, styles.value)}>
            <bdo dir="ltr">{value}</bdo> {unit && <span className={text.brandBold11}>{unit}</span>}
          </dd>
        </div>
      ))}
    </dl>
  );
}
