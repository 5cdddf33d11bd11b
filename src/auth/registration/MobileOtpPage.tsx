/*
 * Checks a code from an SMS against the account, stores the number as the member's and then moves
 * on. The requests run one after the other: verify waits for the code to be accepted, and only
 * then does saveNumber send the number with its country parts. isVerified is set between the two,
 * so the success view already shows and back is blocked while the number is being saved. Where the
 * page leads afterwards is settled by isVerify and isFromRegister.
 */
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { closePages } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { isSignedIn } from '#core/session.ts';
import { accountController } from '#member/account_controller.ts';
import { untilSent } from '#ui_kit/feedback/feedback.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';

import { askNewMember, enterAsMember } from '../enter_as_member.ts';
import { SmsCode, smsCodeSent } from './SmsCode.tsx';
import { useVerifiedElsewhere } from './verified_elsewhere.ts';

/**
 * Counted from the moment the number is saved, not from when the code was accepted, so the success
 * message is on view for at least this long.
 */
const successShowsMilliseconds = 2000;

/** The member types the code from the SMS, which makes the number theirs. */
export function MobileOtpPage(props: PageArguments<'MobileOtpPage'>): ReactNode {
  const { countryCode, mobile, isoCode } = props;
  const [code, setCode] = useState('');
  const [isVerified, setVerified] = useState(false);
  // From then on the page goes on by itself.
  useBackAction(() => isVerified);
  // Once the code is accepted here, the page moves on by itself. Without the isVerified test, the
  // same news arriving through this hook could call enterAsMember early and cut the success
  // message short.
  useVerifiedElsewhere('mobileVerified', () => props.isVerify && !isVerified && void enterAsMember());

  async function verify(otp: string): Promise<void> {
    const verification = await untilSent(() =>
      accountController.add({ type: 'MobileOtpVerificationRequested', otp, mobile: countryCode + mobile }),
    );
    // Emptying the field lets the member type a full code again, and a full code is what calls
    // verify.
    if (!verification) return setCode('');
    // Has to come before the save: it makes the code field inert, so no second check can be
    // started while the number is on its way.
    setVerified(true);
    await saveNumber();
  }

  /** The code is spent: when saving fails, trying again must not need another one. */
  async function saveNumber(): Promise<void> {
    const isSaved = await untilSent(() =>
      accountController.add({
        type: 'MobileNumberChanged',
        mobileCode: countryCode,
        mobileCodeIso: isoCode,
        mobile,
      }),
    );
    if (isSaved) {
      // The session is asked about when the timer fires, not when it is set, so a member who has
      // signed out in those two seconds isn't moved on.
      setTimeout(() => isSignedIn() && goOn(props), successShowsMilliseconds);
    } else {
      setVerified(false);
      setCode('');
    }
  }

  // The result is not used: whether or not a new code was sent, the digits typed so far stay.
  async function resend(): Promise<void> {
    await untilSent(() =>
      accountController.add({ type: 'MobileOtpRequested', mobile: countryCode + mobile }),
    );
  }

  return (
    <PageAppBar
      expandedHeight={205}
      title={pair('Verify Mobile Number', 'تأكيد رقم الهاتف المحمول')}
      subtitle={smsCodeSent()}
      showBack={!isVerified}
    >
      <SmsCode
        code={code}
        onChange={setCode}
        onCompleted={(full) => void verify(full)}
        onResend={() => void resend()}
        isVerified={isVerified}
      />
    </PageAppBar>
  );
}

/** What the member has opened above this page meanwhile stays. */
function goOn({
  isVerify,
  isFromRegister,
  countryCode,
  mobile,
  isoCode,
}: PageArguments<'MobileOtpPage'>): void {
  // Here isFromRegister counts only when isVerify is set. Without isVerify the number was merely
  // edited, so just the two pages of that edit close; otherwise a new member goes on to
  // askNewMember with the phone's parts, and someone who had an account goes straight in.
  if (!isVerify) closePages(['EditMobilePage', 'MobileOtpPage']);
  else if (isFromRegister) askNewMember({ countryCode, mobile, isoCode });
  else void enterAsMember();
}
