/*
 * Shows a centred message above a picture of fixed size; it has no state and no wording of its
 * own, so the caller passes the message in the right language.
 */
import type { ReactNode } from 'react';

import { AssetPicture } from '#ui_kit/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './NothingFound.module.css';

/** Stands in place of a list that has nothing to show. */
export function NothingFound({ message }: { message: string }): ReactNode {
  return (
    <div className={styles.empty}>
      <p className={classNames(text.inkRegular17, text.headline, text.centred)}>{message}</p>
      <AssetPicture name="icons/no_items" width={200} height={170} />
    </div>
  );
}
