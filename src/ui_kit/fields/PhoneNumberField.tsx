/*
 * Shows a country button and a digits input in one frame, both drawn from the `value` that the
 * parent holds; the number itself isn't kept here. Typed text goes through `readPhoneDigits` and
 * `take` to `onChange`, and comes back as the new `value`. The check looks at the digits together
 * with the country, and its message goes to the frame and marks the input as invalid. Another
 * country empties the number and starts the check anew.
 */
import ChevronDown from 'lucide-react/icons/chevron-down';
import { useId, useRef, type ReactNode } from 'react';

import { pair } from '#core/language.ts';

import { CountryFlag } from '../pictures/CountryFlag.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { pressActionKey, type ActionKey } from './action_key.ts';
import { countryName } from './country_search.ts';
import { chooseCountry } from './CountryPicker.tsx';
import { FieldFrame, messageIdOf } from './FieldFrame.tsx';
import { useFieldCheck } from './form_checks.tsx';
import {
  phoneCountry,
  phoneNumberIn,
  readPhoneDigits,
  validatePhoneNumber,
  type PhoneNumber,
} from './phone_number.ts';
import styles from './PhoneNumberField.module.css';
import { useTypedText } from './typed_text.ts';

interface PhoneNumberFieldProps {
  label: string;
  hint?: string;
  /** `phoneNumberOf(isoCode, number)` makes the first one. */
  value: PhoneNumber;
  /** Called with an empty number when the member has chosen another country. */
  onChange?: (phone: PhoneNumber) => void;
  action?: ActionKey;
  onAction?: () => void;
  /** Shows a number that can't be changed here. */
  readOnly?: boolean;
}

/** `AppFormField` for a mobile number: its country, with the dial code, and the digits. It reads from left to right. */
export function PhoneNumberField(props: PhoneNumberFieldProps): ReactNode {
  const { value, onChange, action = 'next', readOnly = false } = props;
  const country = phoneCountry(value.isoCode);
  const id = useId();
  const inputRef = useRef<HTMLInputElement>(null);
  // A read-only number is never found wrong, as nobody could correct it here. The digits come in
  // as an argument and take the place of those in `value`; only the country is read from there.
  const check = (number: string) => (readOnly ? null : validatePhoneNumber({ ...value, number }));
  const { message, markEdited, startAnew } = useFieldCheck(inputRef, value.number, check, 'whenLeft');

  const take = (number: string): void => {
    markEdited();
    onChange?.(phoneNumberIn(country, number));
  };
  const typing = useTypedText(value.number, take, (typed) => readPhoneDigits(typed, country));

  const changeCountry = async (): Promise<void> => {
    const chosen = await chooseCountry({ chosen: country.isoCode, withDialCodes: true });
    // Digits belong to the country they were typed for, so they go only when the country really
    // changes. With Bahrain and 36001234, choosing Bahrain again leaves the number as it is.
    if (chosen && chosen.isoCode !== country.isoCode) {
      onChange?.(phoneNumberIn(chosen, ''));
      startAnew();
    }
    // Choosing the same country also leads back to the digits; closing the picker without a choice
    // doesn't.
    if (chosen) inputRef.current?.focus();
  };

  return (
    <FieldFrame inputId={id} label={props.label} message={message} isRequired>
      <div className={styles.box} dir="ltr" data-read-only={readOnly}>
        <button
          type="button"
          className={styles.country}
          disabled={readOnly}
          aria-label={`${pair('Country', 'الدولة')}: ${countryName(country)} ${country.dialCode}`}
          aria-haspopup="dialog"
          onClick={changeCountry}
        >
          <CountryFlag isoCode={country.isoCode} />
          <ChevronDown size="13rem" strokeWidth={3} aria-hidden />
          <span className={text.inkRegular14}>{country.dialCode}</span>
        </button>
        <input
          ref={inputRef}
          id={id}
          className={classNames(text.inkRegular14, styles.number)}
          type="tel"
          inputMode="tel"
          autoComplete="tel-national"
          enterKeyHint={action}
          {...typing}
          placeholder={props.hint}
          readOnly={readOnly}
          aria-invalid={message !== null}
          aria-describedby={messageIdOf(id)}
          onKeyDown={(event) => pressActionKey(event, action, props.onAction)}
        />
      </div>
    </FieldFrame>
  );
}
