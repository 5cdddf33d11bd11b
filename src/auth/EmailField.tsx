/*
 * Presets the general form field for an email address; the props are spread last, so a caller can
 * override each preset except the label, which the type leaves out.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { AppFormField, type AppFormFieldProps } from '#ui_kit/fields/AppFormField.tsx';

/** The address that a member signs in with. */
export function EmailField(props: Omit<AppFormFieldProps, 'label'>): ReactNode {
  return (
    <AppFormField
      isRequired
      label={pair('Email Address', 'البريد الإلكتروني')}
      hint={pair('Enter Email Address', 'أدخل البريد الإلكتروني')}
      keyboard="email"
      validatorType="email"
      {...props}
    />
  );
}
