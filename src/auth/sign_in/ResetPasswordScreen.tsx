import { useState, type ReactNode } from 'react';

import { homeController } from '#controllers/home_controller.ts';
import { appValues } from '#core/app_state.ts';
import { pair, upperLabel } from '#core/language.ts';
import { removeVerificationCode } from '#core/member_store.ts';
import { canGoBack, replaceAllPages } from '#core/navigation/navigation.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { validatePassword } from '#core/validators.ts';
import { AppButton } from '#ui_kit/AppButton.tsx';
import { AssetPicture } from '#ui_kit/AssetPicture.tsx';
import { CollapsingHeaderPage } from '#ui_kit/CollapsingHeaderPage.tsx';
import { MessageSheet, showErrorSnackbar, whileLoading } from '#ui_kit/feedback.tsx';
import { AppForm } from '#ui_kit/form_checks.tsx';
import { PasswordField } from '#ui_kit/PasswordField.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { PasswordStrengthMeter } from '../PasswordStrengthMeter.tsx';
import { checkConfirmation } from '../password_confirmation.ts';
import { passwordController } from './password_controller.ts';
import styles from './password_pages.module.css';

interface ResetPasswordScreenProps {
  email: string;
  verificationCode: string;
}

/** Where the mailed link leads: the member chooses a new password and goes on signed in. */
export function ResetPasswordScreen({ email, verificationCode }: ResetPasswordScreenProps): ReactNode {
  const { close } = usePage();
  const [hasPageBelow] = useState(canGoBack);
  const [newPassword, setNewPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const isComplete = validatePassword(newPassword) === null && confirmation === newPassword;

  async function resetPassword(): Promise<void> {
    const reset = await whileLoading(
      passwordController.add({
        type: 'ResetPasswordRequested',
        email,
        verificationCode,
        newPassword,
        confirmation,
      }),
    );
    if (reset.type === 'PasswordError') return showErrorSnackbar(reset.message);
    appValues.lastVerificationCode = '';
    await removeVerificationCode();
    // The code is spent: whoever doesn't go on from the sheet finds nothing more to do here.
    if (!(await showPasswordChangedSheet(signIn))) leaveSignedOut();
  }

  async function signIn(): Promise<boolean> {
    const login = await whileLoading(
      passwordController.add({ type: 'LoginAfterResetRequested', email, password: newPassword }),
    );
    if (login.type === 'PasswordError') {
      showErrorSnackbar(login.message);
      return false;
    }
    void homeController.add({ type: 'HomeReset' });
    replaceAllPages('MainShell');
    return true;
  }

  function leaveSignedOut(): void {
    if (hasPageBelow) close();
    else replaceAllPages('WelcomeScreen');
  }

  return (
    <CollapsingHeaderPage headerHeight="calc(0.11 * var(--screen-height))" showClose={hasPageBelow}>
      <AppForm className={styles.form}>
        <AssetPicture name="icons/ic_mobile_lock" className={styles.picture} />
        <h1 className={classNames(text.blackBold20, text.headline, text.centred)}>
          {pair('Reset Password', 'إعادة تعيين كلمة المرور')}
        </h1>
        <p className={classNames(text.blackRegular15, text.paragraph, text.centred, styles.explanation)}>
          {pair(
            'A strong password helps you prevent unauthorized access to your Zumbal account.',
            'كلمة مرور قوية تساعد على حماية حسابك.',
          )}
        </p>
        {/* Tells password managers whose new password it is. */}
        <input type="email" autoComplete="username" value={email} readOnly hidden />
        <PasswordField
          label={`${upperLabel(pair('New Password', 'كلمة مرور جديدة'))}*`}
          hint={pair('Password', 'كلمة المرور')}
          autoComplete="new-password"
          validatorType="password"
          checkTime="afterEdit"
          value={newPassword}
          onChange={setNewPassword}
        />
        {newPassword !== '' && (
          <div className={styles.meter}>
            <PasswordStrengthMeter password={newPassword} />
          </div>
        )}
        <div className={styles.confirmation}>
          <PasswordField
            label={`${upperLabel(pair('Confirm New Password', 'تأكيد كلمة المرور الجديدة'))}*`}
            hint={pair('Confirm Password', 'تأكيد كلمة المرور')}
            autoComplete="new-password"
            validate={(typed) => checkConfirmation(typed, newPassword)}
            checkTime="always"
            readOnly={newPassword === ''}
            {...(newPassword === '' && { fill: 'var(--line)' })}
            action="done"
            value={confirmation}
            onChange={setConfirmation}
          />
        </div>
        <div className={styles.lastAction}>
          <AppButton
            label={pair('Send', 'أرسل')}
            onPressed={isComplete ? () => void resetPassword() : undefined}
            submits
          />
        </div>
      </AppForm>
    </CollapsingHeaderPage>
  );
}

/** Stays until the member is signed in, or goes back. */
async function showPasswordChangedSheet(signIn: () => Promise<boolean>): Promise<boolean> {
  const signedIn = await showSheet<true>((close) => (
    <MessageSheet
      iconAsset="icons/ic_done"
      iconWidth={56}
      iconHeight={56}
      title={pair('Successfully Changed User Password', 'تم تغيير كلمة مرور بنجاح')}
      titleStyle={text.inkRegular22}
      description={pair('This user password has been successfully changed.', 'تم تغيير كلمة مرور بنجاح')}
      buttons={
        <AppButton
          label={upperLabel(pair('Go To Home Page', 'العودة الى الصفحة الرئيسية'))}
          onPressed={() => void signIn().then((succeeded) => succeeded && close(true))}
        />
      }
    />
  ));
  return signedIn === true;
}
