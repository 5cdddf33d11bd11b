import Eye from 'lucide-react/icons/eye';
import EyeOff from 'lucide-react/icons/eye-off';
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';

import { AppFormField, type AppFormFieldProps } from './AppFormField.tsx';
import { FieldButton } from './FieldButton.tsx';

interface PasswordFieldProps extends Omit<AppFormFieldProps, 'obscure' | 'end' | 'unit' | 'keyboard'> {
  /** Tells a password manager whether to fill in a password or to propose one. */
  autoComplete: 'current-password' | 'new-password';
}

/** A password, hidden until its eye is tapped. */
export function PasswordField(props: PasswordFieldProps): ReactNode {
  const [hidden, setHidden] = useState(true);
  const Icon = hidden ? EyeOff : Eye;
  return (
    <AppFormField
      {...props}
      obscure={hidden}
      end={
        <FieldButton
          label={
            hidden ? pair('Show password', 'إظهار كلمة المرور') : pair('Hide password', 'إخفاء كلمة المرور')
          }
          onTap={() => setHidden(!hidden)}
        >
          <Icon size="20rem" strokeWidth={2.2} aria-hidden />
        </FieldButton>
      }
    />
  );
}
