/*
 * Shows what notifications are good for and switches them on with its single button. The button
 * starts the choice in the background, closes the page and then notes that it has been shown, so a
 * slow push service holds up neither step.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { markNotificationPopupShown } from '#core/member_store.ts';
import { useBackAction, usePage } from '#core/navigation/PageStack.tsx';
import { choosePush, tellAccountOfPushes } from '#member/push.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './NotificationCategoriesPrompt.module.css';

/**
 * The titles are functions, so the language is chosen when the page is drawn and not once when the
 * module loads.
 */
const categories = [
  { image: 'icons/ic_notification_rent', title: () => pair('Rent Requests', 'طلبات الايجار') },
  { image: 'icons/ic_notification_messages', title: () => pair('Messages', 'الرسائل') },
  { image: 'icons/ic_notification_offers', title: () => pair('Offers & Discounts', 'العروض والتخفيضات') },
  { image: 'icons/ic_notification_copouns', title: () => pair('Coupon Codes', 'كود الخصم') },
  { image: 'icons/ic_notification_items', title: () => pair('New Items', 'أغراض جديدة') },
];

/** Shown once on each installation; the only way on is "Next", which brings up the system's own question. */
export function NotificationCategoriesPrompt(): ReactNode {
  const { close } = usePage();
  // Claims the back action for itself, so that going back doesn't leave the page.
  useBackAction(() => true);

  // The account is told only after choosePush has saved the yes: tellAccountOfPushes reads that
  // setting and does nothing without it. choosePush itself doesn't wait for the push service, so
  // the account hears of it even if the service stays silent.
  async function acceptNotificationPrompt(): Promise<void> {
    // Nobody waits for the push service: on some phones it never answers, and this page has no other way out.
    void choosePush(true).then(tellAccountOfPushes);
    // Comes before the wait below, so the page goes away without waiting for the storage.
    close();
    await markNotificationPopupShown();
  }

  return (
    <div className={styles.page}>
      <AssetPicture name="images/orange_bg" className={styles.header} />
      <h1 className={classNames(text.blackBold20, text.headline, styles.title)}>
        {pair('Turn on notifications and we will keep you posted on:', 'قم بتفعيل الاشعارات لتبقى على اطلاع:')}
      </h1>
      <ul className={styles.categories}>
        {categories.map(({ image, title }) => (
          <li key={image} className={styles.category}>
            <span className={styles.disc}>
              <AssetPicture name={image} width={28} height={28} />
            </span>
            <span className={text.violetRegular18}>{title()}</span>
          </li>
        ))}
      </ul>
      <div className={styles.next}>
        <AppButton label={pair('Next', 'التالي')} onPressed={() => void acceptNotificationPrompt()} />
      </div>
    </div>
  );
}
