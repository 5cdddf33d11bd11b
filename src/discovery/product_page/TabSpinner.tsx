import type { ReactNode } from 'react';

import { Spinner } from '#ui_kit/feedback/Spinner.tsx';

import styles from './TabSpinner.module.css';

/** A tab whose content is on its way. */
export function TabSpinner(): ReactNode {
  return (
    <div className={styles.place} data-late>
      <Spinner />
    </div>
  );
}
