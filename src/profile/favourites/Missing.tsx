import type { ReactNode } from 'react';

import { Loader } from '#ui_kit/LoadingView.tsx';
import { PoorConnectionView } from '#ui_kit/PoorConnectionView.tsx';

import styles from './Missing.module.css';

interface MissingProps {
  hasFailed: boolean;
  onRetry: () => void;
}

/** In place of what hasn't come yet. An answer that comes at once leaves it unseen. */
export function Missing({ hasFailed, onRetry }: MissingProps): ReactNode {
  if (hasFailed) return <PoorConnectionView onRetry={onRetry} />;
  return (
    <div className={styles.loading}>
      <Loader />
    </div>
  );
}
