/*
 * Lets a member write about themselves and saves it to the account. What is typed is kept as an
 * unsent draft, which outlives leaving the page and is dropped after a successful save. The page
 * then closes, and whoever watches the current member shows the result.
 */
import type { ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { useUnsentState } from '#core/unsent.ts';
import { LabelledTextField } from '#ui_kit/fields/LabelledTextField.tsx';
import { PageForm } from '#ui_kit/fields/PageForm.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { changeAccount } from '../change_account.ts';
import styles from './EditBiographyPage.module.css';

export function EditBiographyPage(): ReactNode {
  const { close } = usePage();
  // The saved biography is where the text starts when no draft is kept; a member without one
  // starts with an empty field.
  const [biography, setBiography, forget] = useUnsentState('biography', currentMember.value?.biography ?? '');

  async function save(): Promise<void> {
    // After a refusal neither of the next steps runs, so the text is still in the field and in the
    // draft.
    if (!(await changeAccount({ type: 'BiographyChanged', biography }))) return;
    // A draft that stayed behind would be shown on the next visit in place of the biography that
    // was saved.
    forget();
    close();
  }

  return (
    <PageAppBar
      title={pair('Biography', 'السيرة الذاتية')}
      subtitle={pair('Tell us more about you.', 'أخبرنا المزيد عنك.')}
      footer={<BottomButton commits label={pair('Save', 'حفظ')} onPressed={() => void save()} />}
    >
      <PageForm>
        <LabelledTextField
          label={pair(
            'Describe yourself, it will help other users trust you more.',
            'صف نفسك: هذا سيساعد المستخدمين الآخرين على الوثوق بك أكثر.',
          )}
          labelStyle={classNames(text.inkRegular16, text.headline)}
          maxLines={10}
          value={biography}
          onChange={setBiography}
        />
        <AssetPicture name="images/biography_image" width={253} height={211} className={styles.picture} />
      </PageForm>
    </PageAppBar>
  );
}
