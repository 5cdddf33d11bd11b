/*
 * Takes an email address and has a reset link mailed to it, provided the account behind it signs
 * in by email. The controller looks the account up first: an error can lead to another try, an
 * account of a provider gets advice instead of a link, and only type 'Email' goes on to the
 * request. Once that succeeds, the address is kept in state, which turns the main button from
 * sending into opening a mail app.
 */
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { useFormChecks } from '#ui_kit/fields/form_checks.tsx';

import { EmailField } from '../EmailField.tsx';
import { openMailAppOfChoice } from '../open_mail_app.tsx';
import { passwordController } from './password_controller.ts';
import styles from './password_pages.module.css';
import { PasswordPage } from './PasswordPage.tsx';
import { leadToMail, requestResetLink, tellFailure, withoutProvider } from './reset_link.tsx';

/** Has a link mailed that leads to a new password. */
export function ForgotPasswordScreen(): ReactNode {
  const checks = useFormChecks();
  const [email, setEmail] = useState('');
  // Null until a request has succeeded. An empty string would equal the empty field and count as
  // sent from the start.
  const [sentTo, setSentTo] = useState<string | null>(null);
  // A corrected address gets a link of its own.
  const linkSent = email === sentTo;

  async function askForLink(): Promise<void> {
    const check = await whileLoading(passwordController.add({ type: 'EmailCheckRequested', email }));
    if (check.type === 'PasswordError') {
      // A retry starts again from the account check, with the address this call began with, even
      // if the field has changed since.
      if (await tellFailure(check)) await askForLink();
      return;
    }
    if (check.type !== 'EmailAccountFound') return;
    if (check.accountType !== 'Email') return tellToUseProvider(check.accountType);
    if (!(await requestResetLink(email))) return;
    // Set before the member is led to the mail, so the button already offers the mail app while
    // that step is still waiting.
    setSentTo(email);
    await leadToMail(email);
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
          label={linkSent ? pair('Open Email App', 'فتح تطبيق البريد الإلكتروني') : pair('Send', 'أرسل')}
          onPressed={email === '' ? undefined : pressMainButton}
          submits
        />
      </div>
    </PasswordPage>
  );
}

async function tellToUseProvider(accountType: string): Promise<void> {
  // English in both languages.
  const advice = {
    title: 'Failed',
    message: `You signed up using ${accountType}.\nPlease use it to sign in.`,
    buttonLabel: 'GO BACK',
  };
  await showErrorSheet(withoutProvider(accountType) ?? advice);
}
