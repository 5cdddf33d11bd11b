/*
 * Looks up the configured tips for a step and shows them in a sheet, as a bulleted card or as a
 * row of photo cards. Both sheets read the tips through `tipsOf` when they are drawn, and the step
 * header calls it too, to decide whether to offer the button.
 */
import { appValues } from '#core/app_values.ts';
import { pair, pairOrOther } from '#core/language.ts';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { showTipsSheet } from '#ui_kit/sheets/TipsSheet.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { StepNumber } from '../add_item_form.ts';
import styles from './ListingTipsSheet.module.css';

/** None for some steps. */
export function tipsOf(step: StepNumber): string[] {
  // The step is compared as a whole string, so 7 finds the group "7" and not one that reads "7,8".
  // The first match wins.
  const group = appValues.configuredTips.find(({ stepsNumbers }) => stepsNumbers === String(step));
  // A step without a group gives an empty list, never undefined, so callers can check its length.
  return (group?.content ?? []).map(({ content, arabicContent }) => pairOrOther(content, arabicContent));
}

/** What the back end advises for a step. */
export function showListingTips(step: StepNumber): void {
  void showTipsSheet(() => (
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

/** What the back end advises for photos, tip by tip. */
export function showPhotoTips(): void {
  // Fixed to step 7. Each tip gets a card of its own under the same heading and picture.
  void showTipsSheet(() => (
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
