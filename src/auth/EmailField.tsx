import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { AppFormField, type AppFormFieldProps } from '#ui_kit/fields/AppFormField.tsx';
import { requiredLabel } from '#ui_kit/fields/required_label.ts';
import { text } from '#ui_kit/styles/text.ts';

/** The address that a member signs in with. */
export function EmailField(props: Omit<AppFormFieldProps, 'label'>): ReactNode {
  return (
    <AppFormField
      label={requiredLabel(pair('Email Address', 'البريد الإلكتروني'))}
      labelStyle={text.inkRegular12}
      hint={pair('Enter Email Address', 'أدخل البريد الإلكتروني')}
      keyboard="email"
      validatorType="email"
      {...props}
    />
  );
}
