import type { ReactNode, Ref } from 'react';

import { pair } from '#core/language.ts';
import { PasswordField } from '#ui_kit/fields/PasswordField.tsx';

import { PasswordStrengthMeter } from './PasswordStrengthMeter.tsx';

interface NewPasswordFieldsProps {
  /** Whose password it is. */
  email: string;
  label: string;
  confirmationLabel: string;
  /** In both fields; each has its own when absent. */
  hint?: string;
  password: string;
  onPassword: (password: string) => void;
  confirmation: string;
  onConfirmation: (confirmation: string) => void;
  /** From now on the beginning of the password is no longer enough as its confirmation. */
  isFinished?: boolean;
  ref?: Ref<HTMLInputElement>;
}

/** A new password, typed twice, and how well it protects. */
export function NewPasswordFields(props: NewPasswordFieldsProps): ReactNode {
  const { hint, password, confirmation, isFinished = false } = props;

  function checkConfirmation(typed: string): string | null {
    if (isFinished ? typed === password : password.startsWith(typed)) return null;
    return pair('The passwords entered don’t match', 'كلمات المرور التي تم إدخالها غير متطابقة');
  }

  return (
    <>
      {/* Password managers take the field above the password for the user's name. */}
      <input type="email" autoComplete="username" value={props.email} readOnly hidden />
      <PasswordField
        ref={props.ref}
        isRequired
        label={props.label}
        hint={hint ?? pair('Password', 'كلمة المرور')}
        autoComplete="new-password"
        validatorType="password"
        checkTime="whenLeft"
        value={password}
        onChange={props.onPassword}
      />
      {password !== '' && <PasswordStrengthMeter password={password} />}
      <PasswordField
        isRequired
        label={props.confirmationLabel}
        hint={hint ?? pair('Confirm Password', 'تأكيد كلمة المرور')}
        autoComplete="new-password"
        validate={checkConfirmation}
        checkTime="always"
        action="done"
        readOnly={password === ''}
        {...(password === '' && { fill: 'var(--line)' })}
        value={confirmation}
        onChange={props.onConfirmation}
      />
    </>
  );
}
