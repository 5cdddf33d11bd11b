/*
 * Shows advice in a sheet that can be dragged, under a fixed title, and closes it without an
 * answer.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';

import { CloseButton } from '../buttons/IconButton.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './TipsSheet.module.css';

/** A sheet with advice. What it holds is drawn anew when the language changes. */
export function showTipsSheet(tips: () => ReactNode): Promise<void> {
  // `tips` is called inside the drawing function, not before it, so its words are made afresh with
  // the title's. Handing over finished nodes would keep them in the language of the first drawing.
  return showSheet(
    (close) => (
      <div className={styles.sheet}>
        <span className={styles.handle} />
        <CloseButton onPressed={() => close()} className={styles.close} />
        <h2 className={classNames(text.inkBold17, text.headline, styles.title)}>
          {pair('Simple Tips that will instantly improve your presence', 'نصائح بسيطة من شأنها تحسين عرضك')}
        </h2>
        {tips()}
      </div>
    ),
    { draggable: true },
  );
}
