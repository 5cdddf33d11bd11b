import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';

import styles from './Spinner.module.css';

/** For the small waits inside a page. A page as a whole waits with `LoadingView`. */
export function Spinner(): ReactNode {
  return <span className={styles.spinner} role="status" aria-label={pair('Loading...', 'جار التحميل...')} />;
}
