/*
 * Offers sign-in by email and password or through the providers available here. Both ways end in
 * signInAs and, on success, enterAsMember; they differ in where the credentials come from and in
 * that only the email way updates what is remembered. The checkbox state is shared with appValues,
 * which also supplies the first email, while the saved password arrives later through
 * useRememberedPassword.
 */
import { useEffect, useState, type ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { pair, upperLabel } from '#core/language.ts';
import { readSavedPassword, rememberSignIn } from '#core/member_store.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import type { IdentityProvider } from '#platform/social_sign_in.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { AppCheckbox } from '#ui_kit/fields/AppCheckbox.tsx';
import { AppForm, useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { PasswordField } from '#ui_kit/fields/PasswordField.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { EmailField } from '../EmailField.tsx';
import { enterAsMember } from '../enter_as_member.ts';
import { confirmAccount, providersHere } from './provider_sign_in.ts';
import { signInAs } from './sign_in_as.ts';
import styles from './SignInScreen.module.css';

/** Signs a visitor in, and returns to where they were. */
export function SignInScreen(): ReactNode {
  const { close } = usePage();
  const checks = useFormChecks();
  const [remembers, setRemembers] = useState(appValues.rememberMeFlag);
  // Filled in only if the member is remembered and an address is saved. With the flag off, a saved
  // address is ignored and the field starts empty.
  const [email, setEmail] = useState((remembers && appValues.savedEmail) || '');
  // Without a prefilled address no password is read, so a password never shows up beside an empty
  // email field.
  const [password, setPassword] = useRememberedPassword(email !== '');

  async function signInWithEmail(): Promise<void> {
    // The checks run first, so incomplete fields cause no request. A sign-in that fails stops here
    // too, before anything is remembered.
    if (!checks.pass() || !(await signInAs({ socialType: 'email', email, password }))) return;
    // Null stands for a member who left the box unticked. Since this comes after the sign-in, only
    // credentials that worked are stored.
    await rememberSignIn(remembers ? { email, password } : null);
    await enterAsMember();
  }

  async function signInWith(provider: IdentityProvider): Promise<void> {
    const account = await confirmAccount(provider);
    // Without a confirmed account there is nothing to sign in with, and the screen stays as it
    // was.
    if (!account) return;
    const { email: confirmedEmail, userId } = account;
    // The provider's user id takes the place of a password, as Credentials expects. It isn't
    // passed to rememberSignIn, so it can't end up in the password field later.
    if (await signInAs({ socialType: provider, email: confirmedEmail, password: userId }))
      await enterAsMember();
  }

  const providers = providersHere();

  // The choice goes to appValues at once, not only on sign-in, so the screen opens with it the
  // next time. The state copy is what makes the checkbox redraw.
  function remember(value: boolean): void {
    appValues.rememberMeFlag = value;
    setRemembers(value);
  }

  return (
    <div className={styles.page}>
      <CloseButton onPressed={() => close()} className={styles.close} />
      <h1 className={text.brandBold22}>
        {pair('Hello', 'مرحبا')}
        <span className={text.errorBold22}>!</span>
      </h1>
      <p className={classNames(text.inkRegular15, styles.request)}>
        {pair('Please sign in.', 'الرجاء تسجيل الدخول.')}
      </p>

      {providers.length > 0 && (
        <>
          <div className={styles.providers}>
            {providers.map((provider) => (
              <ProviderButton
                key={provider}
                {...providerButtons[provider]()}
                onPressed={() => void signInWith(provider)}
              />
            ))}
          </div>
          <p className={classNames(text.inkRegular15, styles.separator)}>
            {pair('Or sign in via email', 'أو تسجيل دخول عبر البريد الإلكتروني')}
          </p>
        </>
      )}

      <AppForm checks={checks}>
        <EmailField autoComplete="username" value={email} onChange={setEmail} />
        <div className={styles.password}>
          <PasswordField
            isRequired
            label={pair('Password', 'كلمة المرور')}
            hint={pair('Enter Password', 'أدخل كلمة المرور')}
            autoComplete="current-password"
            validatorType="password2"
            action="done"
            value={password}
            onChange={setPassword}
          />
        </div>
        <div className={styles.options}>
          <AppCheckbox
            value={remembers}
            onTap={() => remember(!remembers)}
            label={pair('Remember me', 'حفظ كلمة المرور')}
          />
          <button
            type="button"
            className={classNames(text.brandBold13, text.capitals)}
            onClick={() => void pushPage('ForgotPasswordScreen')}
            data-easy-tap
          >
            {upperLabel(pair('Forgot Password?', 'هل نسيت كلمة المرور؟'))}
          </button>
        </div>
        <AppButton label={pair('Sign In', 'تسجيل دخول')} onPressed={() => void signInWithEmail()} submits />
      </AppForm>

      <button
        type="button"
        className={classNames(text.brandBold13, styles.join)}
        onClick={() => void pushPage('AccountTypeScreen')}
        data-easy-tap
      >
        {pair('New to Zumbal? Create an account', 'مستخدم جديد؟ انشئ حساب')}
      </button>
    </div>
  );
}

/**
 * Functions rather than finished labels: pair then runs on each render instead of once when the
 * module loads. The Record type makes the compiler ask for an entry here when a provider is added.
 */
const providerButtons: Readonly<Record<IdentityProvider, () => { label: string; icon: string }>> = {
  google: () => ({ label: pair('Sign in with Google', 'تسجيل دخول عبر غوغل'), icon: 'icons/ic_google' }),
  facebook: () => ({ label: pair('Sign in with Facebook', 'تسجيل دخول عبر الفايسبوك'), icon: 'icons/ic_fb' }),
  apple: () => ({ label: pair('Sign in with Apple', 'تسجيل دخول عبر آبل'), icon: 'icons/ic_apple' }),
};

interface ProviderButtonProps {
  label: string;
  icon: string;
  onPressed: () => void;
}

function ProviderButton({ label, icon, onPressed }: ProviderButtonProps): ReactNode {
  return (
    <AppButton
      tone="light"
      label={label}
      leadingIcon={<AssetPicture name={icon} width={24} height={24} />}
      onPressed={onPressed}
      className={styles.provider}
    />
  );
}

/** The password is fetched from the device's protected store only here, and only for someone who is remembered. */
function useRememberedPassword(isRemembered: boolean): [string, (password: string) => void] {
  const [password, setPassword] = useState('');
  // Keeps the answer from the first render. The caller passes email !== '', which turns true with
  // the first letter typed; following it would fetch the saved password for whatever address is
  // being entered.
  const [wasRemembered] = useState(isRemembered);

  useEffect(() => {
    if (!wasRemembered) return;
    // The read is asynchronous, so the member may have started typing. What is typed wins: 'abc'
    // stays 'abc', and only a field that is still empty takes the saved password, or stays empty
    // if there is none.
    void readSavedPassword().then((saved) => setPassword((typed) => typed || (saved ?? '')));
  }, [wasRemembered]);

  return [password, setPassword];
}
