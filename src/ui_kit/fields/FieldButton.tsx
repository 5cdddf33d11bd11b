import type { ReactNode } from 'react';

import styles from './FieldButton.module.css';

interface FieldButtonProps {
  label: string;
  onTap: () => void;
  children: ReactNode;
}

/** The tappable icon at the end of a field. The keyboard stays open when it is tapped. */
export function FieldButton({ label, onTap, children }: FieldButtonProps): ReactNode {
  return (
    <button
      type="button"
      className={styles.button}
      aria-label={label}
      onMouseDown={(event) => event.preventDefault()}
      onClick={onTap}
    >
      {children}
    </button>
  );
}
