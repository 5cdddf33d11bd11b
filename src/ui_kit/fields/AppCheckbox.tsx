import Check from 'lucide-react/icons/check';
import type { ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './AppCheckbox.module.css';

interface AppCheckboxProps {
  value: boolean;
  /** It never changes by itself: whoever holds the value decides. Without this it is disabled. */
  onTap?: (() => void) | undefined;
  /** Links inside the label keep working as links. */
  label?: ReactNode;
}

/** A check box with its label; a tap anywhere on the row counts. */
export function AppCheckbox({ value, onTap, label }: AppCheckboxProps): ReactNode {
  return (
    <label className={styles.row} data-easy-tap>
      <input
        type="checkbox"
        className={styles.input}
        checked={value}
        disabled={!onTap}
        onChange={() => onTap?.()}
      />
      <CheckMark value={value} />
      {label !== undefined && (
        <span
          className={classNames(
            text.inkRegular14,
            text.paragraph,
            typeof label === 'string' && text.threeLines,
            styles.label,
          )}
        >
          {label}
        </span>
      )}
    </label>
  );
}

/** Only the drawing of a check box, for tiles that are tapped as a whole. */
export function CheckMark({
  value,
  className,
}: {
  value: boolean;
  className?: string | undefined;
}): ReactNode {
  return (
    <span className={classNames(styles.box, className)} data-checked={value} aria-hidden>
      <Check size="16rem" strokeWidth={3.2} />
    </span>
  );
}
