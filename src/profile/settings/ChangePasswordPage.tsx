/*
 * Takes the current password and a new one typed twice, and has the account changed. Saving runs
 * in a fixed order: the form is marked as finished, the fields are checked, changeAccount is
 * asked, the remembered password is replaced, and then the page closes with a snackbar. A failed
 * check or a falsy answer from changeAccount ends it early, with the page still open.
 */
import { useState, type ReactNode } from 'react';
import { flushSync } from 'react-dom';

import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { replaceRememberedPassword } from '#core/member_store.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { NewPasswordFields } from '#member/NewPasswordFields.tsx';
import { showSnackbar } from '#ui_kit/feedback/feedback.tsx';
import { useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { PageForm } from '#ui_kit/fields/PageForm.tsx';
import { PasswordField } from '#ui_kit/fields/PasswordField.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';

import { changeAccount } from '../change_account.ts';

export function ChangePasswordPage(): ReactNode {
  const { close } = usePage();
  const checks = useFormChecks();
  const [oldPassword, setOldPassword] = useState('');
  const [newPassword, setNewPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [isFinished, setFinished] = useState(false);
  // One address serves the new password fields, the change event and the remembered password. It
  // is empty while no member is known.
  const email = currentMember.value?.email ?? '';

  async function save(): Promise<void> {
    // The confirmation has to know it before the fields are checked.
    flushSync(() => setFinished(true));
    // The flag never goes back to false, so after the first attempt the confirmation stays in its
    // finished state while the member corrects the fields.
    if (!checks.pass()) return;
    // The typed values are kept in state when this stops, so the member can try again without
    // filling in the form anew.
    if (!(await changeAccount({ type: 'PasswordChangeRequested', oldPassword, newPassword, email }))) return;
    // This waits for the account to be changed: done earlier, a refused change would leave a
    // remembered password that the account doesn't have.
    await replaceRememberedPassword(email, newPassword);
    close();
    // The settings look as before.
    showSnackbar(
      pair('Password changed', 'تم تغيير كلمة المرور'),
      pair('Use the new one when you next sign in.', 'استخدم الجديدة عند تسجيل الدخول في المرة القادمة.'),
    );
  }

  return (
    <PageAppBar
      title={pair('Account Settings', 'إعدادات الحساب')}
      footer={<BottomButton commits label={pair('Save', 'حفظ')} onPressed={() => void save()} />}
    >
      <PageForm checks={checks}>
        <PasswordField
          isRequired
          label={pair('Current Password', 'كلمة المرور الحالية')}
          hint={pair('Enter Current Password', 'أدخل كلمة المرور الحالية')}
          autoComplete="current-password"
          validatorType="password2"
          checkTime="whenLeft"
          value={oldPassword}
          onChange={setOldPassword}
        />
        <NewPasswordFields
          email={email}
          label={pair('New Password', 'كلمة المرور الجديدة')}
          confirmationLabel={pair('Confirm New Password', 'تأكيد كلمة المرور الجديدة')}
          hint={pair('Enter New Password', 'أدخل كلمة مرور جديدة')}
          password={newPassword}
          onPassword={setNewPassword}
          confirmation={confirmation}
          onConfirmation={setConfirmation}
          isFinished={isFinished}
        />
      </PageForm>
    </PageAppBar>
  );
}
