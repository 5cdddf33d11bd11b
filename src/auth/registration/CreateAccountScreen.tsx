/*
 * Gathers the details, the consent and, for an email sign-up, a password, and sends them as one
 * application. Details are also kept outside the page as they are typed, while the password stays
 * in its state. Sending goes in a fixed order: the field checks, makeRoomFor if it was passed, the
 * request, and then the next page. An account that exists already is entered at once; a new one
 * goes on to verify its email or mobile number.
 */
import { useEffect, useRef, useState, type ReactNode } from 'react';
import { flushSync } from 'react-dom';

import { trackEvent } from '#core/analytics.ts';
import { openContentPage } from '#core/content_pages.ts';
import { socialTypeWords } from '#core/enumerations.ts';
import { pair } from '#core/language.ts';
import { canGoBack, isPageOpen, popUntilRouteNamed, pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { homeController } from '#home/home_controller.ts';
import { NewPasswordFields } from '#member/NewPasswordFields.tsx';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { untilSent } from '#ui_kit/feedback/feedback.tsx';
import { AppCheckbox } from '#ui_kit/fields/AppCheckbox.tsx';
import { useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { PageForm } from '#ui_kit/fields/PageForm.tsx';
import { CollapsingHeaderPage } from '#ui_kit/frames/CollapsingHeaderPage.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { enterAsMember } from '../enter_as_member.ts';
import styles from './CreateAccountScreen.module.css';
import { MemberDetailFields } from './MemberDetailFields.tsx';
import { registrationController } from './registration_controller.ts';
import { firstDetails, forgetTyped, keepTyped, type TypedDetails } from './typed_details.ts';

/** The registration form. */
export function CreateAccountScreen({
  memberType,
  socialType,
  account,
  codes,
  makeRoomFor,
}: PageArguments<'CreateAccountScreen'>): ReactNode {
  const { close } = usePage();
  // React calls canGoBack once, on the first render. The close button thus does not come or go
  // when the stack changes later.
  const [hasPageBelow] = useState(canGoBack);
  const checks = useFormChecks();
  // The function form lets firstDetails run only on the first render; from then on change is what
  // alters the details.
  const [details, setDetails] = useState(() => firstDetails(account, codes));
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  // Set by the first press of the button and never taken back. Before it, checkConfirmation
  // accepts "abc" as the beginning of "abcdef"; with isFinished it wants the whole password.
  const [isFinished, setFinished] = useState(false);
  const [termsAccepted, setTermsAccepted] = useState(false);
  // Stays empty without an email sign-up, because no password field is rendered then. Hence the
  // optional calls on it.
  const passwordRef = useRef<HTMLInputElement>(null);

  const isCorporate = memberType === 'corporate';
  const isEmailSignUp = socialType === 'email';
  // What must not be empty. A person joining through a provider has three such fields, a company
  // joining by email has seven.
  const required = [
    details.email,
    details.firstName,
    details.lastName,
    ...(isCorporate ? [details.companyName, details.licenceNumber] : []),
    ...(isEmailSignUp ? [password, confirmation] : []),
  ];
  // Looks only for empty texts, to decide whether the button works. Whether the texts are valid is
  // left to the field checks on sending.
  const isComplete = termsAccepted && !required.includes('');

  // Sent when the form opens and not with each key typed, since only the two values named below
  // can make it run again.
  useEffect(() => {
    void trackEvent('Registration Started', {
      signup_method: socialTypeWords[socialType],
      user_type: isCorporate ? 'Corporate' : 'Individual',
    });
  }, [socialType, isCorporate]);

  // A form opened with codes puts the cursor straight into the password field, if there is one.
  useEffect(() => {
    if (codes) passwordRef.current?.focus();
  }, [codes]);

  // Merges what has changed and gives the same object to the state and to the kept copy, so that
  // the two agree. The newsletter box goes through here too; the consent to the terms does not and
  // has to be given anew.
  function change(typed: Partial<TypedDetails>): void {
    const changed = { ...details, ...typed };
    setDetails(changed);
    keepTyped(changed);
  }

  // Each early return leaves the form as it stands, so the member can correct it and press again.
  async function submitRegistration(): Promise<void> {
    // The confirmation has to know it before the fields are checked.
    flushSync(() => setFinished(true));
    if (!checks.pass()) return;
    // Comes after the checks, so that it gets an email that has passed them. When it declines, no
    // registration is sent.
    if (makeRoomFor && !(await makeRoomFor(details.email))) return;

    const registration = await untilSent(() =>
      registrationController.add({
        type: 'RegisterRequested',
        application: {
          ...details,
          memberType,
          socialType,
          password: account?.userId ?? password,
          photoAddress: account?.photoAddress ?? '',
        },
      }),
    );
    // Without a result, what was typed stays kept for another try. It is forgotten only after the
    // backend has answered, and before the next page opens.
    if (!registration) return;
    forgetTyped();
    // Nobody new has joined, so the steps that verify a new member are skipped.
    if (registration.type === 'AccountFound') return enterAsMember();
    // Not awaited and without a loading state: the feed is refreshed in the background while the
    // next step opens.
    void homeController.add({ type: 'HomeRequested', showLoading: false });
    // Only an email sign-up has to enter a code from a mail. The others go straight to their
    // mobile number.
    if (isEmailSignUp) void pushPage('EmailVerificationScreen', { isFromRegister: true });
    else void pushPage('MobileNumberScreen', { isVerify: true, isFromRegister: true });
  }

  /** Gives up joining, not just this step. */
  function leave(): void {
    // Goes back past the steps in between, such as the choice of the account type. Where the
    // welcome page is not in the stack, only this page closes.
    if (isPageOpen('WelcomeScreen')) popUntilRouteNamed('WelcomeScreen');
    else close();
  }

  return (
    <CollapsingHeaderPage
      headerHeight="max(0.25 * var(--screen-height), 182rem)"
      title={pair('Create an account', 'انشئ حساب')}
      subtitle={pair(
        'Please enter the below info to create an account.',
        'الرجاء إدخال المعلومات التالية لإنشاء الحساب.',
      )}
      showClose={hasPageBelow}
      onClose={leave}
    >
      <PageForm checks={checks} className={styles.form}>
        <MemberDetailFields
          details={details}
          onChange={change}
          isCorporate={isCorporate}
          isEmailSignUp={isEmailSignUp}
          onLeft={() => passwordRef.current?.focus()}
        />
        {isEmailSignUp && (
          <>
            <h2 className={text.blackBold16}>{pair('Create your Password', 'إنشاء كلمة المرور')}</h2>
            <NewPasswordFields
              ref={passwordRef}
              email={details.email}
              label={pair('Enter Password', 'أدخل كلمة المرور')}
              confirmationLabel={pair('Confirm Password', 'تأكيد كلمة المرور')}
              password={password}
              onPassword={setPassword}
              confirmation={confirmation}
              onConfirmation={setConfirmation}
              isFinished={isFinished}
            />
          </>
        )}

        <div className={styles.wishes}>
          <AppCheckbox
            value={termsAccepted}
            onTap={() => setTermsAccepted(!termsAccepted)}
            label={<TermsLabel />}
          />
          <AppCheckbox
            value={details.wantsNewsletter}
            onTap={() => change({ wantsNewsletter: !details.wantsNewsletter })}
            label={pair(
              "Yes, keep me updated on Zumbal's offers & newsletter",
              'أطلعني على العروض والرسائل الإخبارية',
            )}
          />
        </div>
        <AppButton
          label={pair('Continue', 'المتابعة')}
          onPressed={isComplete ? () => void submitRegistration() : undefined}
          submits
        />
      </PageForm>
    </CollapsingHeaderPage>
  );
}

/**
 * The spaces between the links are written out, because JSX drops line breaks between elements.
 * "and " brings its own space along, while the Arabic "و" is joined to the word after it.
 */
function TermsLabel(): ReactNode {
  return (
    <>
      {pair('I agree with the', 'موافق على')}{' '}
      <ContentLink title="Terms & Conditions">{pair('terms & conditions', 'الشروط والأحكام')}</ContentLink>{' '}
      {pair('and ', 'و')}
      <ContentLink title="Privacy Policy">{pair('privacy policy', 'سياسة الخصوصية')}</ContentLink>
    </>
  );
}

/**
 * The title tells openContentPage which page to open and stays English in both languages; only the
 * children are translated. The type "button" keeps a press from submitting the form around it.
 */
function ContentLink({ title, children }: { title: string; children: ReactNode }): ReactNode {
  return (
    <button type="button" className={styles.link} onClick={() => openContentPage(title)}>
      {children}
    </button>
  );
}
