/*
 * Shows advice on filling in a listing, in a sheet that can be dragged or dismissed. The tips come
 * from the app's configured values, are looked up by step and are put in the member's language.
 * Two layouts, one list for a step and a row of cards for photos, share the same lookup and the
 * same frame.
 */
import type { ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { StepNumber } from './add_item_form.ts';
import styles from './ListingTipsSheet.module.css';

function tipsOf(step: StepNumber): string[] {
  // The whole text has to match: step 7 finds "7", but not an entry such as "6,7". Of several
  // matching groups the first one counts.
  const group = appValues.configuredTips.find(({ stepsNumbers }) => stepsNumbers === String(step));
  // A step without a group gives an empty array, so its sheet opens with the title and no tips.
  return (group?.content ?? []).map(({ content, arabicContent }) => pair(content ?? '', arabicContent ?? ''));
}

/** What the back end advises for a step. */
export function showListingTips(step: StepNumber): void {
  showTips(() => (
    <div className={styles.card}>
      <ul className={styles.tips}>
        {tipsOf(step).map((tip) => (
          <li key={tip} className={classNames(text.inkRegular15, text.paragraph)}>
            <AssetPicture name="icons/ic_bullet_pink" width={7} />
            <span>{tip}</span>
          </li>
        ))}
      </ul>
      <AssetPicture name="images/add_photo_tips_img" className={styles.picture} />
    </div>
  ));
}

/** The same for the photos alone, one by one. */
export function showPhotoTips(): void {
  // Each tip gets a card of its own, with the same heading and picture repeated on it.
  showTips(() => (
    <ul className={styles.row}>
      {tipsOf(7).map((tip) => (
        <li key={tip} className={styles.photoTip}>
          <h3 className={text.inkBold15}>{pair('How to take a better shot', 'كيف تأخذ صورة أفضل')}</h3>
          <p className={classNames(text.inkRegular14, text.paragraph)}>{tip}</p>
          <AssetPicture name="images/add_photo_tips_img" className={styles.picture} />
        </li>
      ))}
    </ul>
  ));
}

/**
 * Takes a function, so the tips are looked up when the sheet is drawn. Nothing waits for the sheet
 * to close, as it has no answer to give.
 */
function showTips(content: () => ReactNode): void {
  void showSheet((close) => <TipsFrame onClose={() => close()}>{content()}</TipsFrame>, {
    dismissible: true,
    draggable: true,
  });
}

function TipsFrame({ onClose, children }: { onClose: () => void; children: ReactNode }): ReactNode {
  return (
    <div className={styles.sheet}>
      <span className={styles.handle} />
      <CloseButton onPressed={onClose} className={styles.close} />
      <h2 className={classNames(text.inkBold17, text.headline)}>
        {pair('Simple Tips that will instantly improve your presence', 'نصائح بسيطة من شأنها تحسين عرضك')}
      </h2>
      {children}
    </div>
  );
}
