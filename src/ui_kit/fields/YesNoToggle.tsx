import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';

import styles from './YesNoToggle.module.css';

interface YesNoToggleProps {
  /** What is switched, for screen readers. */
  label: string;
  value: boolean;
  /** It never moves by itself: it follows `value`. */
  onToggle?: ((value: boolean) => void) | undefined;
}

/** The app's on/off switch. It looks the same in both directions of reading. */
export function YesNoToggle({ label, value, onToggle }: YesNoToggleProps): ReactNode {
  return (
    <button
      type="button"
      role="switch"
      className={styles.track}
      aria-checked={value}
      aria-label={label}
      disabled={!onToggle}
      onClick={() => onToggle?.(!value)}
      data-easy-tap
    >
      <span className={styles.yes}>{pair('Yes', 'نعم')}</span>
      <span className={styles.no}>{pair('No', 'لا')}</span>
      <span className={styles.knob} />
    </button>
  );
}
