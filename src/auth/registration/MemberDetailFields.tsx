/*
 * Draws the inputs for a person's email and names and, for a corporate account, the company name
 * and licence number. No typed text is kept here: values come from details, and each edit goes up
 * through onChange. The company block stands last in the markup, yet the keyboard's action key
 * leads from the email to the company name and from the licence number back up to the first name.
 * Two refs carry the focus across those jumps.
 */
import { useRef, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { VerifiedMark } from '#ui_kit/pictures/VerifiedMark.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { EmailField } from '../EmailField.tsx';
import styles from './MemberDetailFields.module.css';
import type { TypedDetails } from './typed_details.ts';

interface MemberDetailFieldsProps {
  details: TypedDetails;
  /**
   * Gets only the field that changed, such as { email }, so the parent has to merge it into the
   * details it holds; replacing them would drop the other fields.
   */
  onChange: (typed: Partial<TypedDetails>) => void;
  /**
   * Adds the two company fields and changes where the action key leads from the email and the last
   * name.
   */
  isCorporate: boolean;
  /** The provider's address can't be changed. */
  isEmailSignUp: boolean;
  /** The keyboard's key in the last field: what is asked next takes over. */
  onLeft: () => void;
}

/** Who joins: a person, and the company they join for. */
export function MemberDetailFields({
  details,
  onChange,
  isCorporate,
  isEmailSignUp,
  onLeft,
}: MemberDetailFieldsProps): ReactNode {
  // Stays null for a person, because the company input isn't mounted then; the email field gets no
  // action handler in that case either.
  const companyRef = useRef<HTMLInputElement>(null);
  // Lets the licence number's action key reach a field that stands before it in the markup.
  const firstNameRef = useRef<HTMLInputElement>(null);
  // When the address was typed by the member, the spread below spreads false, which adds no props.
  // The last name calls onLeft only when both flags are set; in the other three combinations it
  // gets no handler.
  return (
    <>
      <EmailField
        value={details.email}
        onChange={(email) => onChange({ email })}
        onAction={isCorporate ? () => companyRef.current?.focus() : undefined}
        {...(!isEmailSignUp && { readOnly: true, fill: 'var(--line)', end: <VerifiedMark /> })}
      />
      <AppFormField
        ref={firstNameRef}
        isRequired
        label={pair('First Name', 'الاسم الاول')}
        hint={pair('Enter First Name', 'أدخل الاسم الأول')}
        capitalize="words"
        autoComplete="given-name"
        validatorType="name"
        checkTime="whenLeft"
        value={details.firstName}
        onChange={(firstName) => onChange({ firstName })}
      />
      <AppFormField
        isRequired
        label={pair('Last Name', 'اسم العائلة')}
        hint={pair('Enter Last Name', 'أدخل اسم العائلة')}
        capitalize="words"
        autoComplete="family-name"
        validatorType="name"
        checkTime="whenLeft"
        value={details.lastName}
        onChange={(lastName) => onChange({ lastName })}
        // The company's fields come first there, so they are filled by now.
        onAction={isCorporate && isEmailSignUp ? onLeft : undefined}
      />
      {isCorporate && (
        <>
          <div>
            <AppFormField
              ref={companyRef}
              isRequired
              label={pair('Company Name', 'اسم الشركة')}
              hint={pair('Enter Company Name', 'أدخل اسم الشركة')}
              capitalize="words"
              autoComplete="organization"
              validatorType="companyName"
              value={details.companyName}
              onChange={(companyName) => onChange({ companyName })}
            />
            <p className={classNames(text.brandRegular13, text.paragraph, styles.note)}>
              {pair('This info will be used for invoice billing.', 'سيتم استخدام هذه المعلومات للفواتير')}
            </p>
          </div>
          <AppFormField
            isRequired
            label={pair('License Number', 'رقم الترخيص')}
            hint={pair('Enter Licence Number', 'ادخل رقم الترخيص')}
            keyboard="number"
            validatorType="vat"
            checkTime="whenLeft"
            value={details.licenceNumber}
            onChange={(licenceNumber) => onChange({ licenceNumber })}
            onAction={() => firstNameRef.current?.focus()}
          />
        </>
      )}
    </>
  );
}
