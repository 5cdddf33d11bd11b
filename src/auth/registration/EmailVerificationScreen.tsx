/*
 * Has a code sent when it opens, and submits what is typed as soon as all six places are filled.
 * Two paths lead on: the code accepted here, or useVerifiedElsewhere noticing that the member is
 * verified. Both end in goOn, which picks the next page by whether the mobile number is verified
 * too. A rejected code empties the field, and the close button signs the member out.
 */
import { useEffect, useState, type ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { isOnTop, pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { useObservable } from '#core/observable.ts';
import { signOut } from '#member/session.ts';
import { offerRetry, untilSent } from '#ui_kit/feedback/feedback.tsx';
import { OtpPinField } from '#ui_kit/fields/OtpPinField.tsx';
import { HeaderPage } from '#ui_kit/frames/HeaderPage.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { enterAsMember } from '../enter_as_member.ts';
import styles from './code_pages.module.css';
import { emailVerificationController } from './email_verification_controller.ts';
import { ResendRow } from './ResendRow.tsx';
import { useVerifiedElsewhere } from './verified_elsewhere.ts';

/** A member types the code from the mail. There is no way round it but to sign out. */
export function EmailVerificationScreen({
  isFromRegister = false,
}: PageArguments<'EmailVerificationScreen'>): ReactNode {
  const [code, setCode] = useState('');
  const email = useObservable(currentMember)?.email;
  // Answers a back press with true and does nothing else, so the member stays on this page.
  useBackAction(() => true);
  useVerifiedElsewhere('isVerified', goOn);

  // The empty list makes it run once per opening. The void matters: React would take a returned
  // promise for a cleanup function.
  useEffect(() => void sendFirstCode(), []);

  // Both paths can fire for one code, as the member's record may arrive before this call returns.
  // The check that this page is still on top then keeps the next page from being opened twice.
  async function verify(completed: string): Promise<void> {
    const isVerified = await untilSent(() =>
      emailVerificationController.add({ type: 'EmailCodeSubmitted', code: completed }),
    );
    // There is room for the next one.
    if (!isVerified) setCode('');
    // The page goes on by itself where the member's record has come already.
    else if (isOnTop('EmailVerificationScreen')) goOn();
  }

  // Reads the member at the moment of going on, not as of the last render. Without a member, or
  // with a number still unverified, the mobile number comes next.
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

/**
 * Asks with EmailCodeNeeded only the first time. A retry goes through sendAgain, as the resend row
 * does, so there is one path for every further request. A member who declines the retry stays on
 * the page and can still use that row.
 */
async function sendFirstCode(): Promise<void> {
  const sent = await emailVerificationController.add({ type: 'EmailCodeNeeded' });
  if (sent.type === 'EmailVerificationFailed' && (await offerRetry(sent))) await sendAgain();
}

/**
 * The outcome is not passed on, since the page stays the same whether or not a new mail was sent.
 */
async function sendAgain(): Promise<void> {
  await untilSent(() => emailVerificationController.add({ type: 'EmailCodeResendRequested' }));
}
