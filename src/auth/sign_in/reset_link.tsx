/*
 * Mails a link for a new password and leads the member on from there, through sheets that each
 * resolve to what was pressed. requestResetLink asks passwordController and hands a failure to
 * tellFailure, whose answer decides whether the request is made again. leadToMail starts after a
 * link was sent and shows its sheet again after each resend. withoutProvider supplies the words
 * for members whose provider can't be used here.
 */
import { pair } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { offerRetry, showErrorSheet, showMessageSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { openMailAppOfChoice } from '../open_mail_app.tsx';
import { passwordController, type PasswordState } from './password_controller.ts';
import styles from './password_pages.module.css';
import { providersHere } from './provider_sign_in.ts';

/** Has a link mailed that leads to a new password. False: none was sent, and the member has been told why. */
export async function requestResetLink(email: string): Promise<boolean> {
  const request = await whileLoading(passwordController.add({ type: 'ForgotPasswordRequested', email }));
  if (request.type !== 'PasswordError') return true;
  // Each wish to try again makes a new request, and the result of the last attempt is what the
  // first caller gets. A failure that can't be retried makes tellFailure false, which ends the
  // chain.
  return (await tellFailure(request)) && requestResetLink(email);
}

/** Once the link was sent: to the mail, or to another link. */
export async function leadToMail(email: string): Promise<void> {
  const answer = await showResetLinkSentSheet();
  if (answer === 'open') await openMailAppOfChoice();
  // Opening the mail app ends here, and so does closing the sheet without a choice, which gives
  // undefined.
  if (answer !== 'resend') return;
  // The result isn't needed: an earlier link was already mailed, so the sheet comes back even when
  // this one failed.
  await requestResetLink(email);
  await leadToMail(email);
}

function showResetLinkSentSheet(): Promise<'open' | 'resend' | undefined> {
  return showMessageSheet<'open' | 'resend'>({
    iconAsset: 'icons/ic_email_verification',
    iconSize: 56,
    title: pair('Reset Password', 'إعادة تعيين كلمة المرور'),
    titleStyle: text.inkRegular22,
    description: pair('Please check your email', 'من فضلك تفقد بريدك الالكتروني'),
    buttons: (close) => (
      <div className={styles.sheetButtons}>
        <AppButton
          label={pair('Open Email App', 'فتح تطبيق البريد الإلكتروني')}
          onPressed={() => close('open')}
        />
        <button type="button" className={text.brandBold13} onClick={() => close('resend')} data-easy-tap>
          {pair('Resend email', 'إعادة إرسال')}
        </button>
      </div>
    ),
    dismissible: true,
  });
}

/** True when the member wants to try again. */
export async function tellFailure(
  failure: Extract<PasswordState, { type: 'PasswordError' }>,
): Promise<boolean> {
  const { message, isSocialAccount, accountType } = failure;
  if (isSocialAccount) {
    // For a social account the failure's own message is just the type, such as "Google", so a
    // whole sentence is built here and hides the outer name.
    const message = pair(
      `You signed up using ${accountType}.\nPlease use it to sign in.`,
      `لقد قمت بالتسجيل من خلال ${accountType}.\nالرجاء استخدامه لتسجيل الدخول.`,
    );
    await showErrorSheet(withoutProvider(accountType) ?? { message, buttonLabel: goBackLabel() });
  } else if (message === 'Email not found') {
    await showErrorSheet({
      title: pair('Email Not Found', 'البريد الالكتروني غير مسجل'),
      message: pair("The email you have provided doesn't exist.", 'البريد الالكتروني غير مسجل'),
      buttonLabel: pair('Enter Another email', 'ادخل بريد الكتروني جديد'),
    });
  } else {
    // This is the only branch that can end in true. The ones above end in false, as the same
    // address would get the same answer again.
    const isUnreachable = failure.kind === 'unreachable';
    return offerRetry({
      ...failure,
      title: isUnreachable ? pair('Network Error', 'خطأ في الشبكة') : undefined,
    });
  }
  return false;
}

/**
 * As a function it picks the language whenever a sheet is built, not once when the module loads.
 */
const goBackLabel = () => pair('Go back', 'عد الى الوراء');

/** What a member reads whose provider has no button here, as Apple has none on Android; null for all others. */
export function withoutProvider(accountType: string): { message: string; buttonLabel: string } | null {
  // The back end writes "Google" where the provider is called "google", hence the lower case.
  if (providersHere().some((provider) => provider === accountType.toLowerCase())) return null;
  const message = pair(
    `You signed up using ${accountType}, which isn’t available here.\nPlease sign in on the phone on which you joined, or contact our support.`,
    `لقد قمت بالتسجيل من خلال ${accountType}، وهو غير متاح هنا.\nالرجاء تسجيل الدخول من الهاتف الذي سجلت منه، أو التواصل مع فريق الدعم.`,
  );
  return { message, buttonLabel: goBackLabel() };
}
