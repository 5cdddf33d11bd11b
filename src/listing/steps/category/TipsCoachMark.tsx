/*
 * Points a lender to the tips button with a layer over the page, as long as a shared flag allows
 * it. useTipsCoachMark tells the page whether to show the layer; both ways out publish false to
 * the same flag, which takes it away. They differ in what is remembered: finish also records it in
 * the member store, openTips doesn't.
 */
import type { ReactNode } from 'react';

import { tipsCoachMarksFlag } from '#core/hints.ts';
import { pair } from '#core/language.ts';
import { markTipsCoachMarksShown } from '#core/member_store.ts';
import { useObservable } from '#core/observable.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CoachMark } from '#ui_kit/frames/CoachMark.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { showListingTips } from '../ListingTipsSheet.tsx';
import { TipsButton } from '../TipsButton.tsx';
import styles from './TipsCoachMark.module.css';

/**
 * A flag without a value yet counts as true, so the mark shows until something publishes false.
 */
export function useTipsCoachMark(): boolean {
  return useObservable(tipsCoachMarksFlag) ?? true;
}

/** Shows a new lender where the tips are. "Got it" ends it for good, a look at the tips until the app's next start. */
export function TipsCoachMark(): ReactNode {
  async function finish(): Promise<void> {
    // Published before the wait, so the layer needn't stay up while the store is written.
    tipsCoachMarksFlag.publish(false);
    await markTipsCoachMarksShown();
  }

  function openTips(): void {
    tipsCoachMarksFlag.publish(false);
    showListingTips(1);
  }

  const words = pair(
    'Zumbal is always here to help! Make sure to read & follow our tips in each step.',
    'زمبال هنا دائمًا للمساعدة! تأكد من قراءة واتباع نصائحنا في كل خطوة.',
  );
  // CoachMark gets finish as its onEnd, so an end by that way is recorded just as one by "Got it".
  return (
    <CoachMark words={words} onEnd={finish} className={styles.layer}>
      {/* On the very place of the page's own button. */}
      <div className={styles.lit}>
        <TipsButton onPressed={openTips} />
      </div>
      <AssetPicture name="icons/tips_arrow" className={styles.arrow} mirrored />
      <AssetPicture name="icons/tips_icon" />
      <p className={classNames(text.whiteBold15, text.centred, styles.words)}>{words}</p>
      <AppButton label={pair('Got it', 'التالي')} width={90} onPressed={() => void finish()} />
    </CoachMark>
  );
}
