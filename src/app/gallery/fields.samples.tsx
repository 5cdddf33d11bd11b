/*
 * Puts the text fields into one form, each in a different state: half filled, empty, read-only or
 * with a unit. The values live in React state, one for each field that can change, and travel down
 * as value and back through onChange. The checks object joins the fields to the button: AppForm
 * receives it, and the last button calls pass on it to have the form checked as a whole.
 */
import CalendarDays from 'lucide-react/icons/calendar-days';
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { AppForm, useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { PasswordField } from '#ui_kit/fields/PasswordField.tsx';
import { phoneNumberOf } from '#ui_kit/fields/phone_number.ts';
import { PhoneNumberField } from '#ui_kit/fields/PhoneNumberField.tsx';
import { SearchBox } from '#ui_kit/fields/SearchBox.tsx';

export function FieldSamples(): ReactNode {
  // The same object must go to AppForm and to the "Check" button; with a second one the button
  // would ask a form that holds no fields.
  const checks = useFormChecks();
  // Starts unfinished, with nothing after the @, so that the email check has something to object
  // to.
  const [email, setEmail] = useState('noura.alharbi@');
  const [password, setPassword] = useState('');
  const [name, setName] = useState('');
  // Kept as the typed text, not as a number, so that an emptied field can be told from a zero. Its
  // validate compares with '' and returns null when all is well; '0' would pass.
  const [price, setPrice] = useState('150');
  // Holds what phoneNumberOf makes for Saudi Arabia, not a plain string. The field hands back a
  // value of the same kind.
  const [phone, setPhone] = useState(phoneNumberOf('SA'));
  // The field is read-only and has no onChange, so typing cannot reach this. A tap sets a fixed
  // date, where a real page would open a calendar.
  const [date, setDate] = useState('');
  const [search, setSearch] = useState('');
  return (
    <AppForm checks={checks}>
      <div style={{ display: 'grid', gap: '20rem' }}>
        <AppFormField
          isRequired
          label={pair('Email Address', 'البريد الإلكتروني')}
          hint={pair('Enter Email Address', 'أدخل البريد الإلكتروني')}
          keyboard="email"
          validatorType="email"
          value={email}
          onChange={setEmail}
        />
        <PasswordField
          isRequired
          label={pair('Password', 'كلمة المرور')}
          hint={pair('Enter Password', 'أدخل كلمة المرور')}
          autoComplete="current-password"
          validatorType="password2"
          value={password}
          onChange={setPassword}
        />
        <AppFormField
          isRequired
          label={pair('First Name', 'الاسم الاول')}
          hint={pair('Enter First Name', 'أدخل الاسم الأول')}
          autoComplete="given-name"
          capitalize="words"
          validatorType="name"
          checkTime="whenLeft"
          value={name}
          onChange={setName}
        />
        <PhoneNumberField
          label={pair('Mobile Number', 'رقم الهاتف المحمول')}
          hint={pair('Enter Mobile Number', 'أدخل رقم الهاتف المحمول')}
          value={phone}
          onChange={setPhone}
        />
        <AppFormField
          label={pair('Price a day', 'السعر باليوم')}
          keyboard="number"
          unit="SAR"
          // Only its outline says that something is missing.
          validate={(typed) => (typed === '' ? '' : null)}
          value={price}
          onChange={setPrice}
        />
        <AppFormField
          label={pair('When is your birthday?', 'اختر عيد ميلادك')}
          hint="(YY/MM/DD)"
          readOnly
          onTap={() => setDate('1990-04-12')}
          end={<CalendarDays size="20rem" aria-hidden />}
          value={date}
        />
        <AppFormField
          label={pair('Verified address', 'بريد إلكتروني موثق')}
          keyboard="email"
          readOnly
          fill="var(--line)"
          value="noura@example.com"
        />
        <AppButton label={pair('Check', 'تحقق')} onPressed={() => checks.pass()} />
        <SearchBox hint={pair('Search for category', 'البحث عن فئة')} value={search} onChange={setSearch} />
      </div>
    </AppForm>
  );
}
