import { useState, type ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { MessageSheet, offerRetry, showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { EmailField } from '../EmailField.tsx';
import { openMailAppOfChoice } from '../open_mail_app.tsx';
import { passwordController, type PasswordState } from './password_controller.ts';
import styles from './password_pages.module.css';
import { PasswordPage } from './PasswordPage.tsx';

/** Has a link mailed that leads to a new password. */
export function ForgotPasswordScreen(): ReactNode {
  const checks = useFormChecks();
  const [email, setEmail] = useState('');
  const [sentTo, setSentTo] = useState<string | null>(null);
  // A corrected address gets a link of its own.
  const linkSent = email === sentTo;

  async function askForLink(): Promise<void> {
    const check = await whileLoading(passwordController.add({ type: 'EmailCheckRequested', email }));
    if (check.type === 'PasswordError') {
      if (await tellFailure(check)) await askForLink();
      return;
    }
    if (check.type !== 'EmailAccountFound') return;
    if (check.accountType !== 'Email') return tellToUseProvider(check.accountType);
    if (!(await requestResetLink())) return;
    setSentTo(email);
    await leadToMailApp();
  }

  /** False: none was sent, and the member has been told why. */
  async function requestResetLink(): Promise<boolean> {
    const request = await whileLoading(passwordController.add({ type: 'ForgotPasswordRequested', email }));
    if (request.type !== 'PasswordError') return true;
    return (await tellFailure(request)) && requestResetLink();
  }

  async function leadToMailApp(): Promise<void> {
    const answer = await showResetLinkSentSheet();
    if (answer === 'open') await openMailAppOfChoice();
    if (answer !== 'resend') return;
    await requestResetLink();
    await leadToMailApp();
  }

  function pressMainButton(): void {
    if (!checks.pass()) return;
    void (linkSent ? openMailAppOfChoice() : askForLink());
  }

  return (
    <PasswordPage
      headerHeight={180}
      showClose
      checks={checks}
      picture="icons/ic_forgot_password"
      pictureHeight={50}
      title={pair('Forgot Password?', 'هل نسيت كلمة المرور؟')}
      explanation={pair(
        'No worries! Enter the email address associated with your Zumbal account. We will send you a reset link.',
        'لا قلق! أدخل عنوان البريد الإلكتروني المرتبط بحسابك على زمبال. سوف نرسل لك رابط إعادة التعيين.',
      )}
    >
      <EmailField action="done" value={email} onChange={setEmail} />
      <div className={styles.action}>
        <AppButton
          label={upperLabel(
            linkSent ? pair('Open Email App', 'فتح تطبيق البريد الإلكتروني') : pair('Send', 'أرسل'),
          )}
          onPressed={email === '' ? undefined : pressMainButton}
          submits
        />
      </div>
    </PasswordPage>
  );
}

function showResetLinkSentSheet(): Promise<'open' | 'resend' | undefined> {
  return showSheet<'open' | 'resend'>(
    (close) => (
      <MessageSheet
        iconAsset="icons/ic_email_verification"
        iconSize={56}
        title={pair('Reset Password', 'إعادة تعيين كلمة المرور')}
        titleStyle={text.inkRegular22}
        description={pair('Please check your email', 'من فضلك تفقد بريدك الالكتروني')}
        buttons={
          <div className={styles.sheetButtons}>
            <AppButton
              label={upperLabel(pair('Open Email App', 'فتح تطبيق البريد الإلكتروني'))}
              onPressed={() => close('open')}
            />
            <button type="button" className={text.brandBold13} onClick={() => close('resend')} data-easy-tap>
              {pair('Resend email', 'إعادة إرسال')}
            </button>
          </div>
        }
      />
    ),
    { dismissible: true },
  );
}

/** True when the member wants to try again. */
async function tellFailure(failure: Extract<PasswordState, { type: 'PasswordError' }>): Promise<boolean> {
  const { message, isSocialAccount, accountType } = failure;
  if (isSocialAccount) {
    await showErrorSheet({
      message: pair(
        `You signed up using ${accountType}.\nPlease use it to sign in.`,
        `لقد قمت بالتسجيل من خلال ${accountType}.\nالرجاء استخدامه لتسجيل الدخول.`,
      ),
      buttonLabel: upperLabel(pair('Go back', 'عد الى الوراء')),
    });
  } else if (message === 'Email not found') {
    await showErrorSheet({
      title: pair('Email Not Found', 'البريد الالكتروني غير مسجل'),
      message: pair("The email you have provided doesn't exist.", 'البريد الالكتروني غير مسجل'),
      buttonLabel: upperLabel(pair('Enter Another email', 'ادخل بريد الكتروني جديد')),
    });
  } else {
    const isUnreachable = failure.kind === 'unreachable';
    return offerRetry({
      ...failure,
      title: isUnreachable ? pair('Network Error', 'خطأ في الشبكة') : undefined,
    });
  }
  return false;
}

/** English in both languages. */
async function tellToUseProvider(accountType: string): Promise<void> {
  await showErrorSheet({
    title: 'Failed',
    message: `You signed up using ${accountType}.\nPlease use it to sign in.`,
    buttonLabel: 'GO BACK',
  });
}
