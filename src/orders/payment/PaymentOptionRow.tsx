/*
 * Draws one way to pay as a button with an icon, a label and a mark, and details below it if there
 * are some. It keeps no state: the parent decides which row is chosen and hears of taps.
 */
import Check from 'lucide-react/icons/check';
import type { ReactNode } from 'react';

import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './PaymentOptionRow.module.css';

interface PaymentOptionRowProps {
  icon: ReactNode;
  label: string;
  isChosen: boolean;
  onTap: () => void;
  /** Details of the choice, below a line. */
  children?: ReactNode;
}

export function PaymentOptionRow({
  icon,
  label,
  isChosen,
  onTap,
  children,
}: PaymentOptionRowProps): ReactNode {
  // The details stay outside the button, so that they may hold controls of their own.
  return (
    <div className={styles.option} data-chosen={isChosen}>
      <button type="button" className={styles.row} aria-pressed={isChosen} onClick={onTap}>
        <span className={styles.icon}>{icon}</span>
        <span className={classNames(text.inkRegular16, text.levelled)}>{label}</span>
        <span className={styles.mark}>
          <Check size="14rem" strokeWidth={3.2} aria-hidden />
        </span>
      </button>
      {children && <div className={styles.details}>{children}</div>}
    </div>
  );
}
