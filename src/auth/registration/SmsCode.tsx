/*
 * Shows a code field of four places with a resend row below it, which gives way to a success
 * message once the code is verified. It keeps no state: the page around it owns the digits and the
 * verdict and decides what a full code or a resend does.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { OtpPinField } from '#ui_kit/fields/OtpPinField.tsx';
import { VerifiedMark } from '#ui_kit/pictures/VerifiedMark.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './code_pages.module.css';
import { ResendRow } from './ResendRow.tsx';

interface SmsCodeProps {
  code: string;
  onChange: (code: string) => void;
  /**
   * Receives the full code as an argument, so the page can check it without waiting for its own
   * state to catch up.
   */
  onCompleted: (code: string) => void;
  /**
   * Called less often than the button is tapped: ResendRow drops a tap that comes within 1500
   * milliseconds of the last one it let through.
   */
  onResend: () => void;
  /**
   * Makes the field inert instead of removing it, so the digits stay on view beside the tick.
   */
  isVerified: boolean;
}

/** The code from an SMS, until it has shown that a mobile number is who typed it. */
export function SmsCode({ code, onChange, onCompleted, onResend, isVerified }: SmsCodeProps): ReactNode {
  return (
    <div className={styles.body}>
      <div className={styles.smsCode} inert={isVerified}>
        <OtpPinField length={4} value={code} onChange={onChange} onCompleted={onCompleted} takesFocus />
        {isVerified && <VerifiedMark className={styles.tick} />}
      </div>
      {isVerified ? (
        <p className={classNames(text.inkRegular15, styles.verified)} role="status">
          {pair('Your mobile number has been verified', 'تم التحقق من رقم هاتفك')}
        </p>
      ) : (
        <ResendRow onResend={onResend} />
      )}
    </div>
  );
}

/**
 * A function, so the language is looked up when a page renders and not once when the module loads.
 */
export const smsCodeSent = (): string =>
  pair(
    'Your One Time Password (OTP) has been sent\nvia SMS to your mobile number.',
    'تم إرسال كلمة المرور لمرة واحدة (OTP) إلى رقم جوالك.',
  );
