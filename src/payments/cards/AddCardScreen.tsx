/*
 * Takes a card's details in a form, sends them to the payments controller and closes with the id
 * of the saved card, which whoever pushed the page can await. Each field formats what is typed and
 * brings its own rule, and all of them report to one set of checks, so nothing is sent while a
 * rule fails. When saving fails, the page stays open with the typed text in place.
 */
import Calendar from 'lucide-react/icons/calendar';
import { useState, type ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { splitExpiryDate } from '#orders/payment/card_expiry.ts';
import { paymentTypeId } from '#orders/payment/payment_choice.ts';
import { paymentsController } from '#orders/payment/payments_controller.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { PageForm } from '#ui_kit/fields/PageForm.tsx';
import { LargeTitlePageFrame } from '#ui_kit/frames/LargeTitlePageFrame.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';

import styles from './AddCardScreen.module.css';
import {
  detectCardBrand,
  digitsOnly,
  formatCardNumber,
  formatCvv,
  formatExpiryInput,
  validateCardNumber,
  validateCvv,
  validateExpiryDate,
  validateRequired,
} from './card_rules.ts';

/**
 * Saves a new card. What is typed lives in this page alone and goes to the card gateway alone: never log it, and keep
 * it nowhere else.
 */
export function AddCardScreen(): ReactNode {
  const { close } = usePage<string | null>();
  const checks = useFormChecks();
  // The member's name is only the first value. State is set up once, so a later change of the
  // member doesn't overwrite what was typed.
  const [name, setName] = useState(currentMember.value?.fullName ?? '');
  const [number, setNumber] = useState('');
  const [expiry, setExpiry] = useState('');
  const [cvv, setCvv] = useState('');

  async function submitCardForm(): Promise<void> {
    // Has to come first: the month and year below are split from the text without another check,
    // and an expiry of "12" has no year to send.
    if (!checks.pass()) return;
    const { month, year } = splitExpiryDate(expiry);
    // The number is kept as it is shown, in groups, so "4242 4242 4242 4242" has to become sixteen
    // bare digits here. The CVV needs no such step, since `formatCvv` lets only digits through; it
    // stays a string, so that "012" keeps its zero.
    const saving = paymentsController.add({
      type: 'CardTokenRequested',
      card: {
        type: 'card',
        name,
        email: currentMember.value?.email ?? '',
        number: digitsOnly(number),
        expiry_month: String(month),
        expiry_year: String(year),
        cvv,
        billing_address: null,
      },
      cardTypeId: paymentTypeId('card'),
    });
    const saved = await whileLoading(saving);
    // After a refusal, such as a card that the bank declines, the page isn't closed: the renter
    // can correct one field and send the rest again.
    if (saved.type === 'CardSaved') close(saved.data);
    else if (saved.type === 'PaymentsFailed') void showFailure(saved.message);
  }

  // Spread into all four fields so that they behave alike. `as const` keeps 'whenLeft' from
  // widening to `string`.
  const look = { isRequired: true, checkTime: 'whenLeft' } as const;
  return (
    <LargeTitlePageFrame title={pair('Add card', 'اضف بطاقة')}>
      <PageForm checks={checks}>
        <AppFormField
          {...look}
          label={pair('Cardholder Name', 'إسم صاحب البطاقة')}
          hint={pair('Enter card name', 'أدخل اسم البطاقة')}
          capitalize="words"
          autoComplete="cc-name"
          validate={validateRequired}
          value={name}
          onChange={setName}
        />
        <AppFormField
          {...look}
          label={pair('Card Number', 'رقم البطاقة')}
          hint={pair('Enter card number', 'أدخل رقم البطاقة')}
          keyboard="number"
          autoComplete="cc-number"
          format={formatCardNumber}
          validate={validateCardNumber}
          end={<BrandMark number={number} />}
          value={number}
          onChange={setNumber}
        />
        <div className={styles.besides}>
          <AppFormField
            {...look}
            label={pair('Expiration Date', 'تاريخ إنتهاء الصلاحية')}
            hint="MM/YY"
            keyboard="number"
            autoComplete="cc-exp"
            format={formatExpiryInput}
            validate={(typed) => validateExpiryDate(typed)}
            end={<Calendar size="20rem" aria-hidden />}
            value={expiry}
            onChange={setExpiry}
          />
          <AppFormField
            {...look}
            label="CVV"
            hint={pair('Enter CVV code', 'أدخل رمز CVV')}
            keyboard="number"
            autoComplete="cc-csc"
            format={formatCvv}
            validate={validateCvv}
            action="done"
            value={cvv}
            onChange={setCvv}
          />
        </div>
        <AppButton
          submits
          label={pair('Save card details', 'حفظ تفاصيل البطاقة')}
          onPressed={() => void submitCardForm()}
        />
      </PageForm>
    </LargeTitlePageFrame>
  );
}

const brandPictures = { Visa: 'images/visa', Master: 'images/mastercard' };

/** Shows that the number is being understood. */
function BrandMark({ number }: { number: string }): ReactNode {
  // The patterns look at the very beginning and at the count of characters, so the spaces have to
  // go first. Some brands show late: "222" is still 'Others', "2221" is 'Master'.
  const brand = detectCardBrand(digitsOnly(number));
  // Also narrows the brand to the keys of `brandPictures`. A missing picture says nothing about
  // validity: a Discover number of 16 digits has none and still passes `validateCardNumber`.
  if (brand !== 'Visa' && brand !== 'Master') return null;
  return <AssetPicture name={brandPictures[brand]} width={36} height={24} description={brand} />;
}
