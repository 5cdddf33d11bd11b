/*
 * Takes a new mobile number and has it confirmed on another page. The form is checked first, then
 * the number is compared with the current one, then a code is asked for, and only then does the
 * code page open. The typed number is kept as a draft until the current member really has it.
 */
import type { ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { useUnsentState } from '#core/unsent.ts';
import { useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { PageForm } from '#ui_kit/fields/PageForm.tsx';
import { phoneNumberOf, type PhoneNumber } from '#ui_kit/fields/phone_number.ts';
import { PhoneNumberField } from '#ui_kit/fields/PhoneNumberField.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';

import { changeAccount } from '../change_account.ts';
import { tellUnchanged } from '../tell_unchanged.ts';

/** A new number is the member's once they have typed the code that is sent to it. */
export function EditMobilePage(): ReactNode {
  const checks = useFormChecks();
  const { mobileCodeIso, mobileNumber } = currentMember.value ?? {};
  const current = phoneNumberOf(mobileCodeIso, mobileNumber);
  // Only the country is taken over from the saved number, so the field for the new one starts
  // without digits.
  const [phone, setPhone, forget] = useUnsentState('new mobile number', phoneNumberOf(mobileCodeIso));

  async function verify(): Promise<void> {
    if (!checks.pass()) return;
    // Dial code and digits are compared together, so the same digits under another country count
    // as a new number.
    if (wholeNumber(phone) === wholeNumber(current)) {
      return tellUnchanged(
        pair('Edit Mobile Number', 'تعديل رقم الجوال'),
        pair('Please enter a new mobile number', 'الرجاء إدخال رقم هاتف جديد'),
      );
    }
    // If no code could be asked for, the code page would have nothing to check, so the member
    // stays here with the number still typed.
    if (!(await changeAccount({ type: 'MobileOtpNeeded', mobile: wholeNumber(phone) }))) return;
    const { dialCode, number, isoCode } = phone;
    await pushPage('MobileOtpPage', { countryCode: dialCode, mobile: number, isoCode });
    // The code page can also be left without a code. The draft goes only if the member now has the
    // typed number, for example +966 and 551203355 as +966551203355.
    if (currentMember.value?.mobile === wholeNumber(phone)) forget();
  }

  return (
    <PageAppBar
      title={pair('Edit Mobile Number', 'تعديل رقم الجوال')}
      subtitle={pair('Enter your new mobile number.', 'أدخل رقم جوال جديد')}
      footer={
        <BottomButton
          commits
          label={pair('Verify Mobile Number', 'تأكيد رقم الهاتف المحمول')}
          onPressed={() => void verify()}
        />
      }
    >
      <PageForm checks={checks}>
        {mobileNumber && (
          <PhoneNumberField
            label={pair('Current Mobile Number', 'رقم الجوال الحالي')}
            value={current}
            readOnly
          />
        )}
        <PhoneNumberField
          label={pair('New Mobile Number', 'رقم الجوال الجديد')}
          hint={pair('Enter Mobile Number', 'أدخل رقم الهاتف المحمول')}
          action="done"
          onAction={() => void verify()}
          value={phone}
          onChange={setPhone}
        />
      </PageForm>
    </PageAppBar>
  );
}

/**
 * No space goes in between, because the result is compared with the member's mobile, which is
 * written in one piece.
 */
function wholeNumber({ dialCode, number }: PhoneNumber): string {
  return dialCode + number;
}
