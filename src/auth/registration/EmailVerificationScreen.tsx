import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { signOut } from '#member/session.ts';
import { offerRetry, showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { OtpPinField } from '#ui_kit/fields/OtpPinField.tsx';
import { HeaderPage } from '#ui_kit/frames/HeaderPage.tsx';

import styles from './code_pages.module.css';
import { emailVerificationController } from './email_verification_controller.ts';
import { ResendRow } from './ResendRow.tsx';

/** A member types the code from the mail. There is no way round it but to sign out. */
export function EmailVerificationScreen({
  isFromRegister = false,
}: PageArguments<'EmailVerificationScreen'>): ReactNode {
  const [code, setCode] = useState('');
  useBackAction(() => true);

  async function verify(completed: string): Promise<void> {
    const verification = await whileLoading(
      emailVerificationController.add({ type: 'EmailCodeSubmitted', code: completed }),
    );
    if (verification.type === 'EmailVerified') {
      void pushPage('MobileNumberScreen', { isVerify: true, isFromRegister });
    } else if (verification.type === 'EmailVerificationFailed') {
      const failure = { ...verification, title: failureTitle() };
      if (verification.kind === 'refused') await showErrorSheet(failure);
      else if (await offerRetry(failure)) return verify(completed);
      // There is room for the next one.
      setCode('');
    }
  }

  async function resend(): Promise<void> {
    const sent = await whileLoading(emailVerificationController.add({ type: 'EmailCodeResendRequested' }));
    if (sent.type !== 'EmailVerificationFailed') return;
    if (await offerRetry({ ...sent, title: failureTitle() })) await resend();
  }

  return (
    <HeaderPage
      // English in both languages.
      title="Verify Email"
      subtitle={pair(
        'A verification code has been sent to your email',
        'تم إرسال رمز التحقق إلى بريدك الإلكتروني.',
      )}
      showClose
      onClose={() => void signOut()}
    >
      <div className={styles.body}>
        <OtpPinField
          length={6}
          value={code}
          onChange={setCode}
          onCompleted={(full) => void verify(full)}
          takesFocus
        />
        <ResendRow onResend={() => void resend()} />
      </div>
    </HeaderPage>
  );
}

const failureTitle = (): string => pair('Verification Error', 'لم يتم التأكيد بنجاح');
