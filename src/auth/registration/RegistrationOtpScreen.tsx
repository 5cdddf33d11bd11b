import { useState, type ReactNode } from 'react';

import { homeController } from '#home/home_controller.ts';
import { pair, upperLabel } from '#core/language.ts';
import { replaceAllPages, replacePage } from '#core/navigation/navigation.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { MessageSheet, showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { HeaderPage } from '#ui_kit/frames/HeaderPage.tsx';
import { text } from '#ui_kit/styles/text.ts';

import {
  registrationController,
  registrationData,
  type RegistrationState,
} from './registration_controller.ts';
import { SmsCode, smsCodeSent } from './SmsCode.tsx';
import { forgetTyped } from './typed_details.ts';

/** Who joins with a mobile number types the code from the SMS, which completes the registration. */
export function RegistrationOtpScreen(phone: PageArguments<'RegistrationOtpScreen'>): ReactNode {
  const { number, dialCode, isoCode } = phone;
  const [code, setCode] = useState('');
  const [isVerified, setVerified] = useState(false);
  const mobile = dialCode + number;

  async function verify(otp: string): Promise<void> {
    const checked = await whileLoading(
      registrationController.add({ type: 'RegistrationOtpSubmitted', mobile, otp }),
    );
    if (checked.type !== 'RegistrationOtpVerified') {
      // One that couldn't be checked is still there to be completed again.
      if (checked.type === 'RegistrationOtpRejected') setCode('');
      return tellFailure(checked);
    }
    setVerified(true);
    await register();
  }

  async function register(): Promise<void> {
    const application = registrationData.value;
    // Without a filled-in form there is nothing to register.
    if (!application) return replacePage('AccountTypeScreen');
    const registered = await whileLoading(
      registrationController.add({
        type: 'RegisterRequested',
        application: {
          ...application,
          phone: { mobile: number, mobileCode: dialCode, mobileCodeIso: isoCode },
        },
      }),
    );
    if (registered.type !== 'Registered') {
      setVerified(false);
      return tellFailure(registered);
    }
    forgetTyped();
    void homeController.add({ type: 'HomeRequested', showLoading: false });
    await congratulate();
    replaceAllPages('RegistrationTailorScreen', { countryCode: dialCode, mobile: number, isoCode });
  }

  async function resend(): Promise<void> {
    tellFailure(
      await whileLoading(
        registrationController.add({ type: 'RegistrationOtpRequested', body: { Mobile: mobile } }),
      ),
    );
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

function tellFailure(state: RegistrationState): void {
  if (state.type === 'RegistrationError') void showErrorSheet({ message: state.message });
  if (state.type !== 'RegistrationOtpRejected') return;
  const { message, isWrongCode } = state;
  const title = pair('Verification Error', 'لم يتم التأكيد بنجاح');
  void showErrorSheet({ message, ...(isWrongCode && { title }) });
}

/** Only its button leads on. */
function congratulate(): Promise<void> {
  return showSheet(
    (close) => (
      <MessageSheet
        iconAsset="icons/ic_done"
        iconSize={56}
        title={pair('Congratulations!', 'تهانينا!')}
        titleStyle={text.inkRegular22}
        description={pair(
          'Your Zumbal account has been created. Welcome to the rental world!',
          'لقد تم إنشاء حسابك على زمبال. أهلا بك في عالم الايجار.',
        )}
        buttons={<AppButton label={upperLabel(pair('Continue', 'المتابعة'))} onPressed={() => close()} />}
      />
    ),
    { refusesBack: true },
  );
}
