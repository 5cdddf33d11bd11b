/*
 * Shows two password inputs and, as soon as the first has text, a strength meter between them.
 * Both texts belong to the parent, which hears of edits through onPassword and onConfirmation. The
 * second input is read-only while the first is empty, and its check compares against the password
 * of the current render, so editing the first changes the verdict on the second.
 */
import type { ReactNode, Ref } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { PasswordField } from '#ui_kit/PasswordField.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { checkConfirmation } from '../password_confirmation.ts';
import { PasswordStrengthMeter } from '../PasswordStrengthMeter.tsx';

interface PasswordSectionProps {
  password: string;
  onPassword: (password: string) => void;
  /**
   * Emptying the password only locks the confirmation field; this component doesn't clear the text
   * in it, so that is up to the parent.
   */
  confirmation: string;
  onConfirmation: (confirmation: string) => void;
  /** From now on the beginning of the password is no longer enough as its confirmation. */
  isFinished: boolean;
  /**
   * Leads to the first password input, not the confirmation, so that a parent can put the focus
   * there.
   */
  ref: Ref<HTMLInputElement>;
}

/** The password of the new account, typed twice. */
export function PasswordSection(props: PasswordSectionProps): ReactNode {
  const { password, confirmation, isFinished } = props;
  // Both fields carry this same label; only their hints, Password and Confirm Password, tell them
  // apart.
  const label = `${upperLabel(pair('Enter Password', 'أدخل كلمة المرور'))}*`;
  return (
    <>
      <h2 className={text.blackBold16}>{pair('Create your Password', 'إنشاء كلمة المرور')}</h2>
      <PasswordField
        ref={props.ref}
        label={label}
        labelStyle={text.inkRegular12}
        hint={pair('Password', 'كلمة المرور')}
        autoComplete="new-password"
        validatorType="password"
        checkTime="afterEdit"
        value={password}
        onChange={props.onPassword}
      />
      {password !== '' && <PasswordStrengthMeter password={password} />}
      <PasswordField
        label={label}
        labelStyle={text.inkRegular12}
        hint={pair('Confirm Password', 'تأكيد كلمة المرور')}
        autoComplete="new-password"
        validate={(typed) => checkConfirmation(typed, password, { isFinished })}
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
