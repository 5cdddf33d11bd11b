/*
 * Checks the code of someone who joins and, once it is accepted, registers the account from the
 * form held in registrationData. Only the digits and the accepted state live here; the phone's
 * parts come in as page arguments and are put into the application just before it is sent. A newly
 * made account is congratulated and led on to askNewMember, while an account that was already
 * there goes straight in.
 */
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { replacePage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { homeController } from '#home/home_controller.ts';
import { showFailure, showMessageSheet, untilSent } from '#ui_kit/feedback/feedback.tsx';
import { HeaderPage } from '#ui_kit/frames/HeaderPage.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { askNewMember, enterAsMember } from '../enter_as_member.ts';
import { registrationController, registrationData } from './registration_controller.ts';
import { SmsCode, smsCodeSent } from './SmsCode.tsx';
import { forgetTyped } from './typed_details.ts';

/** Who joins with a mobile number types the code from the SMS, which completes the registration. */
export function RegistrationOtpScreen(phone: PageArguments<'RegistrationOtpScreen'>): ReactNode {
  const { number, dialCode, isoCode } = phone;
  const [code, setCode] = useState('');
  const [isVerified, setVerified] = useState(false);
  // The joined form is what the code requests take; the registration sends number and dial code
  // apart.
  const mobile = dialCode + number;

  async function verify(otp: string): Promise<void> {
    const checked = await untilSent(() =>
      registrationController.add({ type: 'RegistrationOtpSubmitted', mobile, otp }),
    );
    // An accepted code leaves here with its digits still on view. A rejected one shows its message
    // first, and a request without a result falls through both tests; these two end by emptying
    // the field.
    if (checked?.type === 'RegistrationOtpVerified') {
      setVerified(true);
      return register();
    }
    if (checked?.type === 'RegistrationOtpRejected') {
      const { message, isWrongCode } = checked;
      // Only a wrong code gets the title of its own; other rejections show their message under the
      // default one. The field is emptied after this await, not before.
      await showFailure(
        message,
        isWrongCode ? pair('Verification Error', 'لم يتم التأكيد بنجاح') : undefined,
      );
    }
    setCode('');
  }

  async function register(): Promise<void> {
    const application = registrationData.value;
    // Without a filled-in form there is nothing to register.
    if (!application) return replacePage('AccountTypeScreen');
    // In the application below, phone stands after the spread, so it replaces any phone that the
    // form brought along.
    const registered = await untilSent(() =>
      registrationController.add({
        type: 'RegisterRequested',
        application: {
          ...application,
          phone: { mobile: number, mobileCode: dialCode, mobileCodeIso: isoCode },
        },
      }),
    );
    if (!registered) {
      // Must be taken back together with the code: while it is set, the code field is inert and no
      // new code could be typed.
      setVerified(false);
      setCode('');
      return;
    }
    // Reached only after a successful request, so a failed registration keeps what was typed in
    // the form.
    forgetTyped();
    // Returns before the congratulation, which speaks of a newly created account.
    if (registered.type === 'AccountFound') return enterAsMember();
    // Not awaited, so the home data is already being fetched while the member reads the
    // congratulation.
    void homeController.add({ type: 'HomeRequested', showLoading: false });
    // Awaited, because the next questions must not open until the sheet has been answered.
    await congratulate();
    askNewMember({ countryCode: dialCode, mobile: number, isoCode });
  }

  async function resend(): Promise<void> {
    const body = { Mobile: mobile };
    await untilSent(() => registrationController.add({ type: 'RegistrationOtpRequested', body }));
  }

  return (
    <HeaderPage title={pair('Create an account', 'انشئ حساب')} subtitle={smsCodeSent()} showBack>
      <SmsCode
        code={code}
        onChange={setCode}
        onCompleted={(full) => void verify(full)}
        onResend={() => void resend()}
        isVerified={isVerified}
      />
    </HeaderPage>
  );
}

/** Tells that the account is there. Only the button leads on. */
function congratulate(): Promise<void> {
  return showMessageSheet({
    iconAsset: 'icons/ic_done',
    iconSize: 56,
    title: pair('Congratulations!', 'تهانينا!'),
    titleStyle: text.inkRegular22,
    description: pair(
      'Your Zumbal account has been created. Welcome to the rental world!',
      'لقد تم إنشاء حسابك على زمبال. أهلا بك في عالم الايجار.',
    ),
    buttonLabel: pair('Continue', 'المتابعة'),
    refusesBack: true,
  });
}
