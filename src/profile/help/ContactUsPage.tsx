/*
 * Collects an inquiry to support and sends it through contactUsController. The fields live in the
 * component's state, while changes are also published to an unsent draft that belongs to the
 * inquiry's origin, that is, its product and member. Submitting runs the field checks, sends the
 * body, clears the draft and then tells the member. After that the form is emptied, and the way
 * leads to the messages or off the page. A separate offer below the form opens the support chat.
 */
import ChevronDown from 'lucide-react/icons/chevron-down';
import { useState, type ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { currentMember } from '#core/current_member.ts';
import { pair, upperLabel } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { isSignedIn } from '#core/session.ts';
import { settings } from '#core/settings.ts';
import { openAddress } from '#platform/address_opener.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { LabelledTextField } from '#ui_kit/fields/LabelledTextField.tsx';
import { PageForm } from '#ui_kit/fields/PageForm.tsx';
import { PhoneNumberField } from '#ui_kit/fields/PhoneNumberField.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { showSubjects, tellSent } from './contact_sheets.tsx';
import { contactUsController } from './contact_us_controller.ts';
import styles from './ContactUsPage.module.css';
import {
  canSubmit,
  emptyInquiry,
  firstInquiry,
  type Inquiry,
  inquiryBody,
  letterCount,
  mostLetters,
  unsentInquiry,
} from './inquiry.ts';

/** Members and guests write to support. */
export function ContactUsPage({ productId, asMember }: PageArguments<'ContactUsPage'>): ReactNode {
  const { close } = usePage();
  const checks = useFormChecks();
  const member = currentMember.value ?? null;
  // The member's id is included only when the page was opened with asMember and a member is known.
  // In the other cases it is null, so false or undefined never gets into the origin.
  const origin = { productId: productId ?? null, memberId: (asMember && member?.memberId) || null };
  const unsent = unsentInquiry(origin);
  // Computed at mounting only, so what has been typed isn't replaced when the page renders again.
  const [inquiry, setInquiry] = useState(() => firstInquiry(member, origin));
  // With each the form is a new one, which finds no fault with its empty fields.
  const [sentCount, setSentCount] = useState(0);

  // Takes just the changed fields. The state is updated from its previous value, so two changes in
  // a row don't undo one another.
  function change(changes: Partial<Inquiry>): void {
    setInquiry((before) => ({ ...before, ...changes }));
    // Builds on the draft's earlier value instead of the state. Fields that were filled in at the
    // start and never edited are therefore not written to the draft by a change elsewhere.
    unsent.publish({ ...unsent.value, ...changes });
  }

  async function chooseSubject(): Promise<void> {
    const subject = await showSubjects();
    // Closing the sheet without a choice gives undefined and keeps the earlier subject.
    if (subject) change({ subject });
  }

  async function submit(): Promise<void> {
    // Comes first, so a form that doesn't pass its checks sends nothing.
    if (!checks.pass()) return;
    const sent = await whileLoading(
      contactUsController.add({ type: 'ContactUsSubmitted', body: inquiryBody(inquiry, origin) }),
    );
    // Returning here keeps both the fields and the draft, so a failed inquiry can be sent again
    // without retyping.
    if (sent.type === 'ContactUsFailed') return showFailure(sent.message);
    // Must come after the failure check, and doesn't wait for the member's answer to the sheet:
    // the inquiry has been sent by then.
    unsent.clear();
    // Goes on only when the sheet's button was pressed. If the sheet was closed in another way,
    // the member stays on this page.
    if (!(await tellSent())) return;
    setInquiry(emptyInquiry());
    // The count is PageForm's key, so raising it makes React mount the form and its fields afresh.
    // Emptying the values alone would keep the old instances.
    setSentCount((before) => before + 1);
    // Signed-in members are taken to their inbox; for guests the page just closes.
    if (isSignedIn()) void pushPage('MessagesInboxPage');
    else close();
  }

  return (
    <PageAppBar title={pair('Contact us', 'تواصل معنا')}>
      <PageForm key={sentCount} checks={checks} className={styles.form}>
        <AppFormField
          isRequired
          label={pair('Full Name', 'الاسم الكامل')}
          hint={pair('Enter Full Name', 'أدخل الاسم الكامل')}
          capitalize="words"
          autoComplete="name"
          validatorType="name"
          checkTime="whenLeft"
          maxLength={50}
          value={inquiry.fullName}
          onChange={(fullName) => change({ fullName })}
        />
        <AppFormField
          isRequired
          label={pair('Email Address', 'البريد الإلكتروني')}
          hint={pair('Enter Email Address', 'أدخل البريد الإلكتروني')}
          keyboard="email"
          validatorType="email"
          checkTime="whenLeft"
          value={inquiry.email}
          onChange={(email) => change({ email })}
        />
        <PhoneNumberField
          label={pair('Mobile Number', 'رقم الهاتف المحمول')}
          hint={pair('Enter Mobile Number', 'أدخل رقم الهاتف المحمول')}
          value={inquiry.phone}
          onChange={(phone) => change({ phone })}
        />
        {appValues.configuredInquiryTypes.length > 0 && (
          <AppFormField
            label={upperLabel(pair('How can we help you?', 'كيف يمكننا مساعدتك؟'))}
            labelStyle={text.inkRegular12}
            hint={pair('Select Subject', 'حدد الموضوع')}
            value={inquiry.subject?.title ?? ''}
            readOnly
            onTap={() => void chooseSubject()}
            end={<ChevronDown size="20rem" aria-hidden />}
          />
        )}
        <LabelledTextField
          isRequired
          label={pair('Message', 'الرسالة')}
          hint={pair('Please write your message', 'الرجاء كتابة رسالتك')}
          maxLines={10}
          maxLength={mostLetters}
          isCounted
          validate={(message) => (letterCount(message) === 0 ? '' : null)}
          value={inquiry.message}
          onChange={(message) => change({ message })}
        />
        <AppButton
          commits
          label={pair('Submit', 'إرسال')}
          onPressed={canSubmit(inquiry, origin) ? () => void submit() : undefined}
        />
      </PageForm>
      <ChatOffer />
    </PageAppBar>
  );
}

/**
 * Independent of the form: it needs no valid fields and leaves the draft untouched.
 */
function ChatOffer(): ReactNode {
  return (
    <section className={styles.chat}>
      <h2 className={text.inkBold17}>{pair('Need Help?', 'تحتاج مساعدة؟')}</h2>
      <AppButton
        tone="light"
        label={pair('Chat with us', 'تواصل معنا')}
        leadingIcon={<AssetPicture name="images/ic_whatsapp_chat" height={45} />}
        onPressed={() => void openAddress(settings.supportChatAddress)}
      />
    </section>
  );
}
