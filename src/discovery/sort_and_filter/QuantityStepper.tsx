/*
 * Draws a number between a minus and a plus button. The parent owns the number: a press only
 * reports the next one, held between 1 and 99, and the display follows when the new value comes
 * back.
 */
import Minus from 'lucide-react/icons/minus';
import Plus from 'lucide-react/icons/plus';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { text } from '#ui_kit/styles/text.ts';

import styles from './QuantityStepper.module.css';

/**
 * At 99 the plus button still calls onChange, with 99 again, just as the minus button reports 1 at
 * 1.
 */
const most = 99;

interface QuantityStepperProps {
  value: number;
  onChange: (value: number) => void;
}

export function QuantityStepper({ value, onChange }: QuantityStepperProps): ReactNode {
  return (
    <div className={styles.stepper}>
      <IconButton label={pair('Less', 'أقل')} onPressed={() => onChange(Math.max(value - 1, 1))}>
        <Minus size="20rem" strokeWidth={2.4} aria-hidden />
      </IconButton>
      <output className={text.whiteBold15}>{value}</output>
      <IconButton label={pair('More', 'أكثر')} onPressed={() => onChange(Math.min(value + 1, most))}>
        <Plus size="20rem" strokeWidth={2.4} aria-hidden />
      </IconButton>
    </div>
  );
}
