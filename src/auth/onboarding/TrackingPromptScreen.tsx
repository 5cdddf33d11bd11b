/*
 * Explains the reasons for tracking and then brings up the system's own question. The page has one
 * way on, the Next button, which notes that the prompt was shown, asks, and opens WelcomeScreen.
 * The introduction reads that note to decide whether to come here at all.
 */
import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { markTrackingPromptShown } from '#core/member_store.ts';
import { replaceAllPages } from '#core/navigation/navigation.ts';
import { askAboutAdvertising } from '#platform/advertising_id.ts';
import { CompactButton } from '#ui_kit/buttons/CompactButton.tsx';
import { useLightStatusBar } from '#ui_kit/frames/status_bar_icons.ts';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './TrackingPromptScreen.module.css';

/** On iOS: what following the visitor is good for, before the system asks whether the app may. */
export function TrackingPromptScreen(): ReactNode {
  // The page draws white text on a picture that fills its ground, so the status bar is switched
  // along with it.
  useLightStatusBar();
  // Built at each draw, not once for the module, so that pair gives the texts in the language
  // current by then. The icon name also serves as the list key and has to stay unique.
  const reasons = [
    { icon: 'icons/ic_att_tailored', reason: pair('Tailored ads for you', 'إعلانات مخصصة لك') },
    {
      icon: 'icons/ic_att_product',
      reason: pair('Product suggestions that match your interests', 'أغراض تناسب اهتماماتك'),
    },
    { icon: 'icons/ic_att_personlized', reason: pair('Personalized rent experience', 'تجربة إيجار مميزة') },
  ];

  return (
    <div className={styles.page}>
      <AssetPicture name="images/purple_bg" className={styles.ground} mirrored />
      <h1 className={classNames(text.whiteBold20, styles.heading)}>
        {pair('Allow tracking on the next screen for:', 'إسمح للتطبيق بتتبع نشاطك للحصول على:')}
      </h1>
      <ul className={classNames(text.whiteRegular16, styles.reasons)}>
        {reasons.map(({ icon, reason }) => (
          <li key={icon}>
            <AssetPicture name={icon} width={44} />
            <span>{reason}</span>
          </li>
        ))}
      </ul>
      <p className={classNames(text.whiteRegular16, styles.footnote)}>
        {pair(
          'You can change this option later in the Settings app',
          'يمكنك تغيير هذا الخيار لاحقاً في الإعدادات',
        )}
      </p>
      <CompactButton
        label={upperLabel(pair('Next', 'التالي'))}
        labelStyle={text.violetBold14}
        color="var(--light-button)"
        height={45}
        onPressed={acceptTrackingPrompt}
      />
    </div>
  );
}

/**
 * The order matters: note first, then the question, then the next page.
 */
async function acceptTrackingPrompt(): Promise<void> {
  // Stored before the question comes up, so that it holds even if the app is closed while the
  // system is asking.
  await markTrackingPromptShown();
  // This brings up the system's question. Whatever the answer, the visitor goes on.
  await askAboutAdvertising().catch(() => null);
  // Reached after a refusal and after an error too, because the catch above turns a rejection into
  // null. Replacing all pages keeps Back from returning to the prompt.
  replaceAllPages('WelcomeScreen');
}
