/*
 * Lets a member change their first and last name, which are kept together as one unsent draft.
 * Saving is possible while neither is blank, by the button or by the Enter key in the last field.
 * After a successful change the draft is dropped, the member's record is asked for again and the
 * page closes.
 */
import type { ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { useUnsentState } from '#core/unsent.ts';
import { userInfoController } from '#member/user_info_controller.ts';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { PageForm } from '#ui_kit/fields/PageForm.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { changeAccount } from '../change_account.ts';

export function EditNamePage(): ReactNode {
  const { close } = usePage();
  // Both names share one draft, so each field has to pass on the other's value when it changes, or
  // that value would be lost.
  const [name, setName, forget] = useUnsentState('name', {
    firstName: currentMember.value?.firstName ?? '',
    lastName: currentMember.value?.lastName ?? '',
  });
  const { firstName, lastName } = name;
  // A name of spaces alone counts as blank: ' ' is trimmed to '' and save becomes undefined. The
  // button and the Enter key both get this value, so neither can send half a name.
  const save = firstName.trim() && lastName.trim() ? () => void saveName() : undefined;

  async function saveName(): Promise<void> {
    // On a refusal the draft and the page stay as they are, and what was typed can be sent again.
    if (!(await changeAccount({ type: 'NameChanged', ...name }))) return;
    forget();
    // How much of the name others see is the back end's to say.
    void userInfoController.add({ type: 'UserInfoRequested' });
    // The page doesn't wait for the fresh record; whoever watches the current member is drawn
    // again when it arrives.
    close();
  }

  return (
    <PageAppBar
      title={pair('Edit Name', 'تعديل الاسم')}
      subtitle={pair('Enter the name you want to show.', 'أدخل الاسم الذي تريد إظهاره.')}
      footer={<BottomButton commits label={pair('Save', 'حفظ')} onPressed={save} />}
    >
      <PageForm>
        <AppFormField
          isRequired
          label={pair('First Name', 'الاسم الاول')}
          hint={pair('Enter First Name', 'أدخل الاسم الأول')}
          capitalize="words"
          autoComplete="given-name"
          value={firstName}
          onChange={(typed) => setName({ ...name, firstName: typed })}
        />
        <AppFormField
          isRequired
          label={pair('Last Name', 'اسم العائلة')}
          hint={pair('Enter Last Name', 'أدخل اسم العائلة')}
          capitalize="words"
          autoComplete="family-name"
          action="done"
          onAction={save}
          value={lastName}
          onChange={(typed) => setName({ ...name, lastName: typed })}
        />
        <p className={classNames(text.quietRegular13, text.paragraph)}>
          {pair(
            'Don’t worry! Only the first letter of your last name will appear to other users.',
            'لا تقلق! سيظهر فقط الحرف الأول من اسم العائلة للمستخدمين الآخرين.',
          )}
        </p>
      </PageForm>
    </PageAppBar>
  );
}
