/*
 * Brings a member to their mail: directly if the platform could open an app, otherwise by a sheet
 * of choices, and with a short message as the last resort.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { openAnyMailApp, openMailApp, type MailApp } from '#platform/mail_app.ts';
import { showSnackbar } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './open_mail_app.module.css';

/** Opens the phone's mail app; with several of them the member chooses, and without any they are told what to do. */
export async function openMailAppOfChoice(): Promise<void> {
  // Three outcomes: already opened, nothing to choose from, or several apps to offer.
  const { opened, choices } = await openAnyMailApp();
  if (opened) return;
  if (choices.length === 0) return tellToLook();
  const chosen = await showSheet<MailApp>((close) => <MailAppChoice apps={choices} onChosen={close} />, {
    draggable: true,
  });
  // Without a choice, as when the sheet is closed, nothing more happens. The message is for a
  // chosen app that didn't open.
  if (chosen && !(await openMailApp(chosen))) tellToLook();
}

/**
 * Shared by both dead ends, no app found and an app that failed to open.
 */
function tellToLook(): void {
  showSnackbar(
    pair('Reset Password', 'إعادة تعيين كلمة المرور'),
    pair('Please check your email', 'من فضلك تفقد بريدك الالكتروني'),
  );
}

function MailAppChoice({
  apps,
  onChosen,
}: {
  apps: readonly MailApp[];
  /**
   * Gets the sheet's own close function, so a tap both closes the sheet and hands the app to the
   * waiting caller.
   */
  onChosen: (app: MailApp) => void;
}): ReactNode {
  return (
    <div className={styles.choice}>
      {/* English in both languages. */}
      <h2 className={classNames(text.blackBold20, styles.title)}>Choose Mail App</h2>
      {apps.map((app) => (
        <button
          key={app.target}
          type="button"
          className={classNames(text.inkRegular17, styles.app)}
          onClick={() => onChosen(app)}
        >
          {app.name}
        </button>
      ))}
    </div>
  );
}
