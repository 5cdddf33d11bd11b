/*
 * Asks a visitor for the type of account, and offers the ways to sign up only once a type is
 * chosen. The choice lives in the page's state and is handed down to the buttons. Email leads
 * straight on, while a provider has to confirm an account first. Both ways meet in
 * goToCreateAccount, which saves the type and then opens the form with the type, the way of
 * signing up and the provider's account, if there is one.
 */
import Mail from 'lucide-react/icons/mail';
import { useEffect, useState, type ReactNode } from 'react';

import type { MemberType, SocialType } from '#core/enumerations.ts';
import { pair, upperLabel } from '#core/language.ts';
import { saveAccountType } from '#core/member_store.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import type { IdentityProvider, ProviderAccount } from '#platform/social_sign_in.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { OptionTile } from '#ui_kit/cards/OptionTile.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { confirmAccount, providersHere } from '../sign_in/provider_sign_in.ts';
import styles from './AccountTypeScreen.module.css';

/** The first step of joining: as a person or as a company, and with which account. */
export function AccountTypeScreen(): ReactNode {
  const { close } = usePage();
  // Null until a tile is chosen, and again when the choice is taken back. The sign-up buttons are
  // not rendered then.
  const [memberType, setMemberType] = useState<MemberType | null>(null);

  // Runs once, when the page opens. Since allSettled does not reject, a step that fails to load
  // here raises no unhandled rejection.
  useEffect(() => {
    // So that the next steps open without a wait.
    void Promise.allSettled([
      import('./CreateAccountScreen.tsx'),
      import('./EmailVerificationScreen.tsx'),
      import('./MobileNumberScreen.tsx'),
      import('./MobileOtpPage.tsx'),
      import('./RegistrationTailorScreen.tsx'),
    ]);
  }, []);

  // A press on the chosen tile takes the choice back, a press on the other one switches over. From
  // 'individual', the same tile gives null and the corporate one gives 'corporate', so both can
  // never be chosen at once.
  function toggle(type: MemberType): void {
    setMemberType(memberType === type ? null : type);
  }

  return (
    <div className={styles.page}>
      <CloseButton onPressed={close} className={styles.close} />
      <h1 className={classNames(text.brandBold22, text.headline)}>
        {pair('Create an account', 'انشئ حساب')}
      </h1>
      <p className={classNames(text.inkRegular15, text.paragraph)}>
        {pair('Create a personal or corporate account?', 'أنشئ حساب شخصي أو شركة؟')}
      </p>

      <div className={styles.types}>
        <OptionTile
          color="var(--peach)"
          picture={<AssetPicture name="images/individual" height={64} />}
          label={upperLabel(pair('Personal', 'شخصي'))}
          value={memberType === 'individual'}
          onTap={() => toggle('individual')}
        />
        <OptionTile
          color="var(--light-button)"
          picture={<AssetPicture name="images/corporate" height={64} />}
          label={upperLabel(pair('Corporate', 'شركة'))}
          value={memberType === 'corporate'}
          onTap={() => toggle('corporate')}
        />
      </div>

      {memberType === 'individual' && (
        <p className={classNames(text.inkRegular15, text.paragraph)}>
          {pair(
            'Create a personal account to rent and lend items as an individual.',
            'أنشئ حساب شخصي لكي تستأجر وتؤجر الأغراض.',
          )}
        </p>
      )}
      {memberType === 'corporate' && <CompanyBenefits />}
      {memberType && <SignUpButtons memberType={memberType} />}
    </div>
  );
}

/**
 * The texts serve as React keys too, so no two of them may be alike in either language.
 */
function CompanyBenefits(): ReactNode {
  // Built on each render and not once on import, so that pair is asked anew whenever the list is
  // drawn.
  const benefits = [
    pair('Free marketing and advertising', 'تسويق وإعلان مجاني'),
    pair('Secure online transactions', 'معاملات الدفع الآمنة عبر الإنترنت'),
    pair('Premium customer service', 'خدمة عملاء مميزة'),
    pair('Wider audience & new markets reach', 'الوصول إلى جمهور أكبر وأسواق جديدة'),
    pair('Portal to track rent workflow and view insights', 'بوابة لعرض التقارير ومتابعة سير عمليات الإيجار'),
  ];
  return (
    <div className={classNames(text.inkRegular15, text.paragraph)}>
      <p>{pair('Create a corporate account to benefit from:', 'أنشئ حساب شركة لكي تستفيد من:')}</p>
      <ul className={styles.benefits}>
        {benefits.map((benefit) => (
          <li key={benefit}>{benefit}</li>
        ))}
      </ul>
    </div>
  );
}

/**
 * Rendered only with a type chosen, which is why memberType cannot be null here and the page needs
 * no further check before it goes on.
 */
function SignUpButtons({ memberType }: { memberType: MemberType }): ReactNode {
  // The email way passes no account; a provider's way passes the one that was confirmed.
  async function goToCreateAccount(socialType: SocialType, account?: ProviderAccount): Promise<void> {
    // Awaited, so that the type is stored before the form opens. If storing it fails, the form
    // does not open. For a company the stored text is "MemberType.corporate", with the prefix,
    // while the page argument below is plain "corporate".
    await saveAccountType(`MemberType.${memberType}`);
    // Without an account the spread adds nothing, so the arguments have no account key at all
    // instead of one that is undefined.
    void pushPage('CreateAccountScreen', { memberType, socialType, ...(account && { account }) });
  }

  async function signUpWith(provider: IdentityProvider): Promise<void> {
    // Without an account coming back, nothing is saved and the visitor stays here, free to choose
    // another way.
    const account = await confirmAccount(provider);
    if (account) await goToCreateAccount(provider, account);
  }

  return (
    <div className={styles.ways}>
      <SignUpButton
        label={pair('Sign up with Email', 'التسجيل عن طريق البريد الإلكتروني')}
        icon={<Mail size="18rem" strokeWidth={2.2} aria-hidden />}
        onPressed={() => void goToCreateAccount('email')}
      />
      {providersHere().map((provider) => {
        // The entry is a function and is called during the render, which gives the label in the
        // language of that moment.
        const { label, icon } = providerButtons[provider]();
        return (
          <SignUpButton
            key={provider}
            label={label}
            icon={<AssetPicture name={icon} width={18} height={18} />}
            onPressed={() => void signUpWith(provider)}
          />
        );
      })}
    </div>
  );
}

/**
 * The Record type makes the compiler ask for an entry for each IdentityProvider, so the lookup
 * above cannot miss. It may stand below the components that use it, because they read it only when
 * they render, after the whole module has run.
 */
const providerButtons: Readonly<Record<IdentityProvider, () => { label: string; icon: string }>> = {
  google: () => ({ label: pair('Sign up with Google', 'التسجيل عن طريق غوغل'), icon: 'icons/ic_google' }),
  facebook: () => ({ label: pair('Sign up with Facebook', 'التسجيل عن طريق فايسبوك'), icon: 'icons/ic_fb' }),
  apple: () => ({ label: pair('Sign up with Apple', 'التسجيل عن طريق آبل'), icon: 'icons/ic_apple' }),
};

interface SignUpButtonProps {
  label: string;
  icon: ReactNode;
  onPressed: () => void;
}

/**
 * Puts the envelope and the providers' pictures into the same kind of span, so that one style
 * class covers both.
 */
function SignUpButton({ label, icon, onPressed }: SignUpButtonProps): ReactNode {
  return (
    <AppButton
      label={label}
      leadingIcon={<span className={styles.icon}>{icon}</span>}
      onPressed={onPressed}
      className={styles.way}
    />
  );
}
