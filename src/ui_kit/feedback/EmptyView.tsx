import type { ReactNode } from 'react';

import { AppButton } from '../buttons/AppButton.tsx';
import { AssetPicture } from '../pictures/AssetPicture.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './EmptyView.module.css';

interface EmptyViewProps {
  /** What there is to know, or to do. */
  message: string;
  /** Below assets/, 200 units wide; a mascot that has found nothing when absent. */
  picture?: string;
  /** The way on, where there is one. */
  button?: { label: string; onPressed: () => void } | undefined;
}

/** In place of a list that has nothing to show. */
export function EmptyView({ message, picture = 'icons/no_items', button }: EmptyViewProps): ReactNode {
  return (
    <div className={styles.empty}>
      <p className={classNames(text.inkRegular17, text.headline, text.centred, styles.message)}>{message}</p>
      {button && <AppButton {...button} />}
      <AssetPicture name={picture} width={200} height={170} />
    </div>
  );
}
