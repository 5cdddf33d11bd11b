/*
 * Takes a phone number and has a code sent to it by one of two routes, chosen by isVerify. With it
 * set, the account controller is asked and MobileOtpPage follows; without it, the registration
 * controller is asked and RegistrationOtpScreen follows. Both routes move on only after the
 * request succeeded. The typed number is kept as unsent state, which this screen forgets only on
 * the first route, once the member's number is verified.
 */
import type { ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { useUnsentState } from '#core/unsent.ts';
import { accountController } from '#member/account_controller.ts';
import { signOut } from '#member/session.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { untilSent } from '#ui_kit/feedback/feedback.tsx';
import { AppForm } from '#ui_kit/fields/form_checks.tsx';
import { phoneNumberOf, validatePhoneNumber } from '#ui_kit/fields/phone_number.ts';
import { PhoneNumberField } from '#ui_kit/fields/PhoneNumberField.tsx';
import { HeaderPage } from '#ui_kit/frames/HeaderPage.tsx';

import { enterAsMember } from '../enter_as_member.ts';
import styles from './code_pages.module.css';
import { registrationController } from './registration_controller.ts';
import { useVerifiedElsewhere } from './verified_elsewhere.ts';

/** Asks for the mobile number and has a code sent to it. */
export function MobileNumberScreen({
  isVerify = false,
  isFromRegister = false,
}: PageArguments<'MobileNumberScreen'>): ReactNode {
  // Who looks for the code in another app may find this one ended.
  const [phone, setPhone, forget] = useUnsentState('mobile number', phoneNumberOf());
  const { isoCode, dialCode, number } = phone;
  // Null means that the check found nothing wrong. Until then the button has no handler, so
  // neither route can start with a bad number.
  const isValid = validatePhoneNumber(phone) === null;
  // True keeps the back action from leaving, in step with showBack below: while verifying, the way
  // out is the close button, which signs out.
  useBackAction(() => isVerify);
  // The hook runs on both routes, since hooks can't be conditional; the isVerify test inside makes
  // it do nothing for someone who is still registering.
  useVerifiedElsewhere('mobileVerified', () => isVerify && void enterAsMember());

  async function requestCode(): Promise<void> {
    const mobile = dialCode + number;
    // Anything but a successful request ends here, with the typed number still in place for
    // another try.
    if (!(await untilSent(() => accountController.add({ type: 'MobileOtpNeeded', mobile })))) return;
    await pushPage('MobileOtpPage', {
      countryCode: dialCode,
      mobile: number,
      isoCode,
      isVerify: true,
      isFromRegister,
    });
    // Read after the await, so it sees the member as they are by then. A verified number makes the
    // draft needless; coming back without one keeps it, to be corrected or sent again.
    if (currentMember.value?.mobileVerified) forget();
  }

  async function requestCodeToJoin(): Promise<void> {
    const body = { mobile: dialCode + number };
    const isSent = await untilSent(() =>
      registrationController.add({ type: 'RegistrationOtpRequested', body }),
    );
    // The parts travel separately because the next screen joins dialCode and number for checking
    // the code but registers them as fields of their own.
    if (isSent) void pushPage('RegistrationOtpScreen', { number, dialCode, isoCode });
  }

  // Chosen anew at each render, so the button below needs to know nothing of the two routes.
  const verifyNumber = isVerify ? requestCode : requestCodeToJoin;
  return (
    <HeaderPage
      title={
        isVerify
          ? pair('Verify Mobile Number', 'تأكيد رقم الهاتف المحمول')
          : pair('Add Mobile Number', 'أضف رقم الهاتف المحمول')
      }
      subtitle={pair('We still need your mobile number.', 'ما زلنا بحاجة إلى رقم هاتفك المحمول.')}
      showBack={!isVerify}
      showClose={isVerify}
      onClose={() => void signOut()}
    >
      <AppForm className={styles.mobileForm}>
        <PhoneNumberField
          label={pair('Mobile Number', 'رقم الهاتف المحمول')}
          hint={pair('Enter Mobile Number', 'أدخل رقم الهاتف المحمول')}
          action="done"
          value={phone}
          onChange={setPhone}
        />
        <AppButton
          label={pair('Verify Mobile Number', 'تأكيد رقم الهاتف المحمول')}
          onPressed={isValid ? () => void verifyNumber() : undefined}
          submits
        />
      </AppForm>
    </HeaderPage>
  );
}
