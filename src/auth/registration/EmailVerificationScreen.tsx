import { useEffect, useState, type ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { isOnTop, pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { useObservable } from '#core/observable.ts';
import { signOut } from '#member/session.ts';
import { offerRetry, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { OtpPinField } from '#ui_kit/fields/OtpPinField.tsx';
import { HeaderPage } from '#ui_kit/frames/HeaderPage.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { enterAsMember } from '../enter_as_member.ts';
import styles from './code_pages.module.css';
import { emailVerificationController, type EmailVerificationState } from './email_verification_controller.ts';
import { ResendRow } from './ResendRow.tsx';
import { useVerifiedElsewhere } from './verified_elsewhere.ts';

/** A member types the code from the mail. There is no way round it but to sign out. */
export function EmailVerificationScreen({
  isFromRegister = false,
}: PageArguments<'EmailVerificationScreen'>): ReactNode {
  const [code, setCode] = useState('');
  const email = useObservable(currentMember)?.email;
  useBackAction(() => true);
  useVerifiedElsewhere('isVerified', goOn);

  useEffect(() => {
    void emailVerificationController.add({ type: 'EmailCodeNeeded' }).then(tellUnsent);
  }, []);

  async function verify(completed: string): Promise<void> {
    const verification = await whileLoading(
      emailVerificationController.add({ type: 'EmailCodeSubmitted', code: completed }),
    );
    if (verification.type === 'EmailVerified') {
      // The page goes on by itself where the member's record has come already.
      if (isOnTop('EmailVerificationScreen')) goOn();
    } else if (verification.type === 'EmailVerificationFailed') {
      if (await offerRetry({ ...verification, title: failureTitle() })) return verify(completed);
      // There is room for the next one.
      setCode('');
    }
  }

  function goOn(): void {
    if (currentMember.value?.mobileVerified) void enterAsMember();
    else void pushPage('MobileNumberScreen', { isVerify: true, isFromRegister });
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
        {/* Whoever has mistyped it would wait for a mail that never comes. */}
        <bdi className={classNames(text.inkBold15, text.paragraph, styles.address)}>{email}</bdi>
        <OtpPinField
          length={6}
          value={code}
          onChange={setCode}
          onCompleted={(full) => void verify(full)}
          takesFocus
        />
        <ResendRow onResend={() => void sendAgain()} />
      </div>
    </HeaderPage>
  );
}

async function sendAgain(): Promise<void> {
  await tellUnsent(await whileLoading(emailVerificationController.add({ type: 'EmailCodeResendRequested' })));
}

async function tellUnsent(sent: EmailVerificationState): Promise<void> {
  if (sent.type !== 'EmailVerificationFailed') return;
  if (await offerRetry({ ...sent, title: failureTitle() })) await sendAgain();
}

const failureTitle = (): string => pair('Verification Error', 'لم يتم التأكيد بنجاح');
