/*
 * Draws two tabs whose values are the very booleans that isRenting takes, so a choice reaches
 * onChoose without translation; the caller holds the choice and hands it back in as isRenting.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { TabRow } from '#ui_kit/buttons/TabRow.tsx';

import styles from './SideSwitch.module.css';

interface SideSwitchProps {
  isRenting: boolean;
  onChoose: (isRenting: boolean) => void;
}

/** The two sides of every rental. */
export function SideSwitch({ isRenting, onChoose }: SideSwitchProps): ReactNode {
  return (
    <TabRow
      className={styles.sides}
      tabs={[
        { value: true, label: pair("I'm Renting", 'أنا مستأجر') },
        { value: false, label: pair("I'm Lending", 'أنا مؤجر') },
      ]}
      selected={isRenting}
      onSelect={onChoose}
    />
  );
}
