import Minus from 'lucide-react/icons/minus';
import Plus from 'lucide-react/icons/plus';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';

import { IconButton } from '../buttons/IconButton.tsx';
import styles from './QuantityStepper.module.css';

interface QuantityStepperProps {
  value: number;
  onChange: (value: number) => void;
  most: number;
  /** brand: a small pill among other choices. card: as wide as its place, where the quantity is the question. */
  look?: 'brand' | 'card';
}

/** A small number with a minus and a plus beside it. */
export function QuantityStepper({ value, onChange, most, look = 'brand' }: QuantityStepperProps): ReactNode {
  return (
    <div className={styles.stepper} data-look={look}>
      <IconButton
        label={pair('Less', 'أقل')}
        onPressed={value > 1 ? () => onChange(value - 1) : undefined}
        className={styles.step}
      >
        <Minus size="20rem" strokeWidth={2.5} aria-hidden />
      </IconButton>
      <output>{value}</output>
      <IconButton
        label={pair('More', 'أكثر')}
        onPressed={value < most ? () => onChange(value + 1) : undefined}
        className={styles.step}
      >
        <Plus size="20rem" strokeWidth={2.5} aria-hidden />
      </IconButton>
    </div>
  );
}
