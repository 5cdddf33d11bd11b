/*
 * Provides the two sheets of the contact page: one to choose a subject, one to confirm that the
 * inquiry was sent. Each returns a promise that settles with what the sheet was closed with, so
 * the page can simply await the member's answer.
 */
import type { InquiryType } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';
import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { isSignedIn } from '#core/session.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';
import { text } from '#ui_kit/styles/text.ts';

import styles from './contact_sheets.module.css';

/**
 * Resolves to the tapped inquiry type. The close button passes no value, which gives undefined,
 * and the page then leaves its subject alone.
 */
export function showSubjects(): Promise<InquiryType | undefined> {
  return showSheet<InquiryType>(
    (close) => (
      <div className={styles.subjects}>
        <header className={styles.head}>
          <h2 className={text.brandBold20}>{pair('Select Subject', 'حدد الموضوع')}</h2>
          <CloseButton onPressed={() => close()} />
        </header>
        <ul>
          {appValues.configuredInquiryTypes.map((type) => (
            <li key={type.id}>
              <button type="button" className={text.inkRegular15} onClick={() => close(type)}>
                {type.title}
              </button>
            </li>
          ))}
        </ul>
      </div>
    ),
    { draggable: true },
  );
}

/** True: members go on to their messages, where the answer will be. Guests get theirs by mail. */
export async function tellSent(): Promise<boolean> {
  // The Arabic description holds a left-to-right mark before "1-3", which keeps the range from
  // being reordered within right-to-left text.
  const goesOn = await showMessageSheet<true>({
    iconAsset: 'icons/ic_email_verification',
    iconSize: 56,
    title: pair('Inquiry sent', 'تم إرسال الاستفسار'),
    description: pair(
      'You will hear back from us within 1-3 business days.',
      'سوف تتلقى ردًا منا في غضون \u200E1-3 أيام عمل.',
    ),
    // Only this button closes the sheet with true, whichever label it has.
    buttons: (close) => (
      <AppButton
        label={isSignedIn() ? pair('Go to Messages', 'انتقل إلى الرسائل') : pair('Ok', 'تم')}
        onPressed={() => close(true)}
      />
    ),
    showCloseIcon: true,
  });
  // Turns the undefined of a sheet closed without the button into a plain false.
  return goesOn === true;
}
