/*
 * Draws a banner that is one large button, and asks for confirmation before it requests the
 * reactivation of the account. The banner doesn't hide itself: HomeGreeting draws it only while
 * the member's isActive is false, so it goes when the member data changes.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { accountController } from '#member/account_controller.ts';
import { askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { showErrorSnackbar } from '#ui_kit/feedback/feedback.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './HolidayModeBanner.module.css';

/** Tells members that they have paused their account, and lets them end the pause. */
export function HolidayModeBanner(): ReactNode {
  return (
    <button type="button" className={styles.banner} onClick={() => void confirmReactivation()}>
      <AssetPicture name="icons/pause_ic" width={32} height={32} />
      <span className={styles.texts}>
        <span className={text.inkBold15}>{pair('Holiday Mode ON', 'العطلة قيد التشغيل')}</span>
        <span className={classNames(text.inkRegular13, text.headline)}>
          {pair('Your account is paused, reactivate it now.', 'حسابك متوقف مؤقتًا ، أعد تفعيله الآن.')}
        </span>
      </span>
    </button>
  );
}

/**
 * Runs apart from the click handler, which doesn't wait for it. Question, request and error
 * message follow one another.
 */
async function confirmReactivation(): Promise<void> {
  const isSure = await askWhetherSure({
    icon: 'icons/ic_reactivate',
    title: pair('Reactivate Account', 'إعادة تفعيل الحساب'),
    description: pair(
      'Are you sure you want to reactivate your account?',
      'هل أنت متأكد أنك تريد إعادة تفعيل حسابك؟',
    ),
  });
  // Without a clear yes nothing is sent, and the account stays paused.
  if (!isSure) return;
  const answer = await accountController.add({ type: 'ActivateAccountRequested' });
  // The request reports failure through the state it resolves to. Other outcomes need no message
  // here.
  if (answer.type === 'AccountFailed') showErrorSnackbar(answer.message);
}
