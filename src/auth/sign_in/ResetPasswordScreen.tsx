/*
 * Sets a new password with the code from a mailed link, then signs the member in with it. The
 * order matters: room is made for the account, the controller resets the password, the remembered
 * one is replaced, and an open session is ended before the success sheet appears. The sheet's
 * button runs the sign-in and closes the sheet only if that succeeds; leaving the sheet any other
 * way leads off the page signed out. A failed reset ends either in another try or, when the code
 * no longer works, in the offer of a new link.
 */
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { replaceRememberedPassword } from '#core/member_store.ts';
import { canGoBack, isPageOpen, popToFirstRoute, replaceAllPages } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { isSignedIn } from '#core/session.ts';
import { validatePassword } from '#core/validators.ts';
import { tabIndex } from '#home/main_tabs_controller.ts';
import { openTabAtTop } from '#home/tab_top.ts';
import { isSomebodyElseHere } from '#member/ask_to_sign_out.ts';
import { NewPasswordFields } from '#member/NewPasswordFields.tsx';
import { signOut } from '#member/session.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { offerRetry, showErrorSheet, showMessageSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { enterAsMember } from '../enter_as_member.ts';
import { passwordController } from './password_controller.ts';
import styles from './password_pages.module.css';
import { PasswordPage } from './PasswordPage.tsx';
import { leadToMail, requestResetLink } from './reset_link.tsx';
import { signInAs } from './sign_in_as.ts';

/** Where the mailed link leads: the member chooses a new password and goes on signed in. */
export function ResetPasswordScreen({
  email,
  verificationCode,
  makeRoomFor,
}: PageArguments<'ResetPasswordScreen'>): ReactNode {
  const { close } = usePage();
  // canGoBack is handed over uncalled, so React runs it once, on the first render. The answer then
  // stays the same for the close button and for leaveSignedOut, even if the page stack changes
  // meanwhile.
  const [hasPageBelow] = useState(canGoBack);
  const [newPassword, setNewPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  // The button stays disabled until both hold: the validator has no complaint and the two entries
  // are identical. A valid password confirmed with one letter missing is not enough.
  const isComplete = validatePassword(newPassword) === null && confirmation === newPassword;

  async function submit(): Promise<void> {
    // If no room is made for this account, nothing has been sent yet and the code can still be
    // used.
    if (await makeRoomFor(email)) await resetPassword();
  }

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
    if (reset.type === 'PasswordError') {
      // With the code gone, the same request could only fail again, so a new link is offered.
      // Other errors may be retried with the same code and password.
      if (reset.isCodeGone) await offerNewLink(reset.message);
      else if (await offerRetry(reset)) await resetPassword();
      return;
    }
    // Done only after the reset has succeeded; a failed one returns above and leaves the
    // remembered password alone.
    await replaceRememberedPassword(email, newPassword);
    // A new password ends all sign-ins. Nobody is told so in the middle of this.
    if (isSignedIn()) await signOut({ isAskedFor: isSomebodyElseHere(email) });
    // The code is spent: whoever doesn't go on from the sheet finds nothing more to do here.
    if (!(await showPasswordChangedSheet(signIn))) leaveSignedOut();
  }

  async function offerNewLink(message: string): Promise<void> {
    const buttonLabel = pair('Send a new link', 'إرسال رابط جديد');
    const isWanted = await showErrorSheet({ message, buttonLabel, showCloseIcon: true });
    if (isWanted && (await requestResetLink(email))) await leadToMail(email);
  }

  async function signIn(): Promise<boolean> {
    // The password is the one from the render in which the button was pressed, hence the same one
    // that was just set.
    const isDone = await signInAs({ socialType: 'email', email, password: newPassword });
    if (isDone) {
      // The button names the home page, whatever was open before.
      if (isPageOpen('MainShell')) popToFirstRoute();
      openTabAtTop(tabIndex.home);
      // Not awaited, so the sheet can close right after the sign-in instead of waiting for what
      // follows it.
      void enterAsMember();
    }
    return isDone;
  }

  function leaveSignedOut(): void {
    // Opened straight from the link, the page has nothing below it to return to, so the whole
    // stack is replaced by the welcome page.
    if (hasPageBelow) close();
    else replaceAllPages('WelcomeScreen');
  }

  return (
    <PasswordPage
      headerHeight="calc(0.11 * var(--screen-height))"
      showClose={hasPageBelow}
      picture="icons/ic_mobile_lock"
      pictureHeight={64}
      title={pair('Reset Password', 'إعادة تعيين كلمة المرور')}
      explanation={
        <>
          {pair(
            'A strong password helps you prevent unauthorized access to your Zumbal account.',
            'كلمة مرور قوية تساعد على حماية حسابك.',
          )}
          {/* The link may have come to another member than the one who uses this phone. */}
          <bdi className={classNames(text.inkBold15, text.paragraph, styles.account)}>{email}</bdi>
        </>
      }
    >
      <div className={styles.newPassword}>
        <NewPasswordFields
          email={email}
          label={pair('New Password', 'كلمة مرور جديدة')}
          confirmationLabel={pair('Confirm New Password', 'تأكيد كلمة المرور الجديدة')}
          password={newPassword}
          onPassword={setNewPassword}
          confirmation={confirmation}
          onConfirmation={setConfirmation}
        />
      </div>
      <div className={styles.lastAction}>
        <AppButton
          label={pair('Send', 'أرسل')}
          onPressed={isComplete ? () => void submit() : undefined}
          submits
        />
      </div>
    </PasswordPage>
  );
}

/** Stays until the member is signed in, or goes back. */
async function showPasswordChangedSheet(signIn: () => Promise<boolean>): Promise<boolean> {
  // The sheet yields true only through close(true) after a successful sign-in. A failed attempt
  // leaves it open, so the button can be pressed again.
  const signedIn = await showMessageSheet<true>({
    iconAsset: 'icons/ic_done',
    iconSize: 56,
    title: pair('Successfully Changed User Password', 'تم تغيير كلمة مرور بنجاح'),
    titleStyle: text.inkRegular22,
    description: pair('This user password has been successfully changed.', 'تم تغيير كلمة مرور بنجاح'),
    buttons: (close) => (
      <AppButton
        label={pair('Go To Home Page', 'العودة الى الصفحة الرئيسية')}
        onPressed={() => void signIn().then((succeeded) => succeeded && close(true))}
      />
    ),
  });
  // Leaving the sheet without a result counts as not signed in.
  return signedIn === true;
}
