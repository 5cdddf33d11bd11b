/*
 * Takes a new address for order mails and sends it as a change request. The current address is
 * shown read-only above the field. A submission is first compared with that address, then checked
 * by the form, then sent; only when it is accepted does the page drop the draft, tell the member
 * and close.
 */
import { useState, type ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { pair, upperLabel } from '#core/language.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { useUnsentState } from '#core/unsent.ts';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { PageForm } from '#ui_kit/fields/PageForm.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { VerifiedMark } from '#ui_kit/pictures/VerifiedMark.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { changeAccount } from '../change_account.ts';
import { tellUnchanged } from '../tell_unchanged.ts';

/** Where mails about orders go. The address that the member signs in with stays. */
export function ChangeEmailPage(): ReactNode {
  const { close } = usePage();
  const checks = useFormChecks();
  // Read once when the page opens, so the address shown and compared stays the same even if
  // `currentMember` changes meanwhile. An empty notification address falls back to the sign-in
  // email.
  const [current] = useState(
    () => currentMember.value?.notificationsEmail || currentMember.value?.email || '',
  );
  // The typed address is kept as unsent input under this name until `forget` is called.
  const [email, setEmail, forget] = useUnsentState('notification email', '');
  // Undefined while the field is empty, which leaves both the button and the keyboard's done key
  // without an action.
  const update = email === '' ? undefined : () => void changeEmail();

  async function changeEmail(): Promise<void> {
    // Letter case is ignored, so retyping the current address in capitals still counts as
    // unchanged. This comes before the form checks, and nothing is sent.
    if (email.toLowerCase() === current.toLowerCase()) {
      return tellUnchanged(
        pair('Change Email', 'تغيير البريد الإلكتروني'),
        pair('Please enter a new email address', 'الرجاء إدخال عنوان بريد إلكتروني جديد'),
      );
    }
    if (!checks.pass()) return;
    // A false result ends here with the draft untouched, so the member can try again without
    // retyping.
    if (!(await changeAccount({ type: 'NotificationEmailChangeRequested', notificationsEmail: email })))
      return;
    // The draft goes as soon as the request is accepted, before the message is shown, so it is
    // gone however long the message stays open. The page closes only after that message has been
    // dismissed.
    forget();
    await tellSubmitted();
    close();
  }

  return (
    <PageAppBar
      expandedHeight={205}
      title={pair('Notification Email', 'البريد الإلكتروني للإشعارات')}
      subtitle={pair(
        'Change the email address to the email you wish to receive order notifications on.',
        'لتغيير بريدك الإلكتروني ، تحتاج إلى إرسال طلب إلى فريق زمبال. سيقومون بالاتصال بك لإكمال طلبك.',
      )}
      footer={<BottomButton commits label={pair('Update', 'تحديث')} onPressed={update} />}
    >
      <PageForm checks={checks}>
        <AppFormField
          label={upperLabel(pair('Current Email Address', 'البريد الإلكتروني الحالي'))}
          labelStyle={text.inkRegular12}
          keyboard="email"
          value={current}
          readOnly
          fill="var(--line)"
          end={<VerifiedMark />}
        />
        <AppFormField
          isRequired
          label={pair('New Email Address', 'عنوان البريد الإلكتروني الجديد')}
          hint={pair('Enter New Email', 'أدخل بريد إلكتروني جديد')}
          keyboard="email"
          validatorType="email"
          checkTime="whenLeft"
          action="done"
          onAction={update}
          value={email}
          onChange={setEmail}
        />
      </PageForm>
    </PageAppBar>
  );
}

/**
 * Speaks of a request under review because the address is not presented as changed yet. The
 * promise lets the caller hold the page open beneath the sheet.
 */
function tellSubmitted(): Promise<void> {
  return showMessageSheet({
    iconAsset: 'icons/ic_email_verification',
    iconSize: 56,
    title: pair('Email Change Request', 'طلب تغيير البريد الإلكتروني'),
    description: pair(
      'Your email change request has been submitted and is pending review. Zumbal will contact you soon.',
      'تم إرسال طلب تغيير البريد الإلكتروني الخاص بك وهو في انتظار المراجعة. فريق زمبال سيتواصل معك قريبا.',
    ),
    buttonLabel: pair('Back to account settings', 'رجوع إلى إعدادات الحساب'),
  });
}
