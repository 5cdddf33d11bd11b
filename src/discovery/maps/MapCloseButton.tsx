import type { ReactNode } from 'react';

import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';

import styles from './MapCloseButton.module.css';

/** The way out of a map, on a disc that sets it off from the streets. */
export function MapCloseButton(): ReactNode {
  return <CloseButton className={styles.disc} />;
}
