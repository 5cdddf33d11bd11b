import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './SideSwitch.module.css';

interface SideSwitchProps {
  isRenting: boolean;
  onChoose: (isRenting: boolean) => void;
}

/** The two sides of every rental. */
export function SideSwitch({ isRenting, onChoose }: SideSwitchProps): ReactNode {
  const sides = [
    { label: pair("I'm Renting", 'أنا مستأجر'), side: true },
    { label: pair("I'm Lending", 'أنا مؤجر'), side: false },
  ];
  return (
    <div className={styles.sides} role="tablist">
      {sides.map(({ label, side }) => (
        <button
          key={label}
          type="button"
          role="tab"
          className={classNames(side === isRenting ? text.brandBold14 : text.violetBold14, styles.side)}
          aria-selected={side === isRenting}
          onClick={() => onChoose(side)}
        >
          {label}
        </button>
      ))}
    </div>
  );
}
