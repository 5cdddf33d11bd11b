import { OTPInput } from 'input-otp';
import { useState, type ClipboardEvent, type ReactNode } from 'react';

import { convertArabicDigits } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './OtpPinField.module.css';

const digitsOf = (typed: string): string => convertArabicDigits(typed).replace(/\D/g, '');

interface OtpPinFieldProps {
  /** Six digits by mail, four by SMS. */
  length: number;
  value: string;
  onChange: (code: string) => void;
  /** Called once when the last cell is filled, and again when a full code was changed. */
  onCompleted: (code: string) => void;
  /** On a page of its own: the phone offers the code from a message only while the field has the focus. */
  takesFocus?: boolean;
}

/** One cell for each digit of a code. The phone offers the code from its message. */
export function OtpPinField({
  length,
  value,
  onChange,
  onCompleted,
  takesFocus,
}: OtpPinFieldProps): ReactNode {
  // Some keyboards write all digits once more until they are done: that long the field keeps what was typed.
  const [withOpenWord, setWithOpenWord] = useState<string | null>(null);

  const take = (typed: string): void => {
    if (withOpenWord !== null) setWithOpenWord(typed);
    const code = digitsOf(typed).slice(0, length);
    if (code === value) return;
    onChange(code);
    if (code.length === length) onCompleted(code);
  };
  return (
    <OTPInput
      containerClassName={styles.field ?? ''}
      aria-label={pair('Verification code', 'رمز التحقق')}
      dir="ltr"
      maxLength={length}
      // oxlint-disable-next-line jsx-a11y/no-autofocus -- it is what the page is for
      autoFocus={takesFocus}
      inputMode="numeric"
      autoComplete="one-time-code"
      enterKeyHint="done"
      pasteTransformer={digitsOf}
      // A whole code takes the place of whatever was typed before it.
      onPasteCapture={({ currentTarget, clipboardData }: ClipboardEvent<HTMLInputElement>) => {
        if (digitsOf(clipboardData.getData('text/plain')).length >= length) currentTarget.select();
      }}
      value={withOpenWord ?? value}
      onChange={take}
      onCompositionStart={() => setWithOpenWord(value)}
      onCompositionEnd={() => setWithOpenWord(null)}
      // WebKit tells of no end when the page itself takes the focus away, as it does for a refused code.
      onBlur={() => setWithOpenWord(null)}
      // A full code was refused: the next digit begins a new one.
      onFocus={({ currentTarget }) => {
        if (value.length === length) currentTarget.setSelectionRange(0, length);
      }}
      render={({ slots }) =>
        slots.map(({ char, isActive, hasFakeCaret }, index) => (
          <span
            key={index}
            className={classNames(text.brandBold16, styles.cell)}
            data-filled={char !== null}
            data-active={isActive}
            aria-hidden
          >
            {char !== null && <span className={styles.digit}>{convertArabicDigits(char)}</span>}
            {hasFakeCaret && <span className={styles.cursor} />}
          </span>
        ))
      }
    />
  );
}
