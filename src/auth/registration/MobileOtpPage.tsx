import { useState, type ReactNode } from 'react';

import { accountController } from '#member/account_controller.ts';
import { isSignedIn } from '#core/session.ts';
import { pair } from '#core/language.ts';
import { popUntilRouteNamed, replaceAllPages } from '#core/navigation/navigation.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { OtpPinField } from '#ui_kit/fields/OtpPinField.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { VerifiedMark } from '#ui_kit/pictures/VerifiedMark.tsx';

import { openTabsAnew } from '../open_tabs.ts';
import styles from './code_pages.module.css';
import { ResendRow } from './ResendRow.tsx';

const successShowsMilliseconds = 2000;

interface MobileOtpPageProps {
  /** The dial code, with its plus sign. */
  countryCode: string;
  /** The number without it. */
  mobile: string;
  isoCode: string;
  /** The member has to show a number before going on; otherwise an older number is changed. */
  isVerify?: boolean;
  isFromRegister?: boolean;
}

/** The member types the code from the SMS, which makes the number theirs. */
export function MobileOtpPage(props: MobileOtpPageProps): ReactNode {
  const { countryCode, mobile, isoCode } = props;
  const [code, setCode] = useState('');
  const [isVerified, setVerified] = useState(false);
  // From then on the page goes on by itself.
  useBackAction(() => isVerified);

  async function verify(otp: string): Promise<void> {
    const verification = await whileLoading(
      accountController.add({ type: 'MobileOtpVerificationRequested', otp, mobile: countryCode + mobile }),
    );
    if (verification.type === 'AccountFailed') {
      const triesAgain = await showErrorSheet(verification);
      if (verification.kind === 'refused') setCode('');
      else if (triesAgain) await verify(otp);
    } else if (verification.type === 'MobileVerified') {
      setVerified(true);
      await saveNumber();
    }
  }

  /** The code is spent: when saving fails, trying again must not need another one. */
  async function saveNumber(): Promise<void> {
    const saving = await whileLoading(
      accountController.add({
        type: 'MobileNumberChanged',
        mobileCode: countryCode,
        mobileCodeIso: isoCode,
        mobile,
      }),
    );
    if (saving.type === 'AccountFailed') {
      if (await showErrorSheet(saving)) return saveNumber();
      setVerified(false);
      return;
    }
    setTimeout(() => isSignedIn() && goOn(props), successShowsMilliseconds);
  }

  async function resend(): Promise<void> {
    const sent = await whileLoading(
      accountController.add({ type: 'MobileOtpRequested', mobile: countryCode + mobile }),
    );
    if (sent.type === 'AccountFailed' && (await showErrorSheet(sent))) await resend();
  }

  return (
    <PageAppBar
      expandedHeight={205}
      title={pair('Verify Mobile Number', 'تأكيد رقم الهاتف المحمول')}
      subtitle={pair(
        'Your One Time Password (OTP) has been sent\nvia SMS to your mobile number.',
        'تم إرسال كلمة المرور لمرة واحدة (OTP) إلى رقم جوالك.',
      )}
      showBack={!isVerified}
    >
      <div className={styles.body}>
        <div className={styles.smsCode} inert={isVerified}>
          <OtpPinField
            length={4}
            value={code}
            onChange={setCode}
            onCompleted={(full) => void verify(full)}
            takesFocus
          />
          {isVerified && <VerifiedMark className={styles.tick} />}
        </div>
        {isVerified ? (
          <p className={classNames(text.inkRegular15, styles.verified)} role="status">
            {pair('Your mobile number has been verified', 'تم التحقق من رقم هاتفك')}
          </p>
        ) : (
          <ResendRow onResend={() => void resend()} />
        )}
      </div>
    </PageAppBar>
  );
}

function goOn({ isVerify, isFromRegister, countryCode, mobile, isoCode }: MobileOtpPageProps): void {
  if (!isVerify) popUntilRouteNamed('EditProfilePage');
  else if (isFromRegister) replaceAllPages('RegistrationTailorScreen', { countryCode, mobile, isoCode });
  else openTabsAnew();
}
