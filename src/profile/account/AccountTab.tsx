/*
 * Puts the account tab together from its sections, for members and guests alike. Whether somebody
 * is signed in decides which sections and rows are there; the member record only fills them in,
 * and may still be null for a signed-in member. Rows lead away through pushPage or
 * openContentPage, and the footer gets the tab's own props untouched.
 */
import Bell from 'lucide-react/icons/bell';
import ChartColumn from 'lucide-react/icons/chart-column';
import CircleHelp from 'lucide-react/icons/circle-question-mark';
import CreditCard from 'lucide-react/icons/credit-card';
import Gift from 'lucide-react/icons/gift';
import Globe from 'lucide-react/icons/globe';
import Headset from 'lucide-react/icons/headset';
import Info from 'lucide-react/icons/info';
import MapPin from 'lucide-react/icons/map-pin';
import MapPinHouse from 'lucide-react/icons/map-pin-house';
import MessageCircle from 'lucide-react/icons/message-circle';
import Settings from 'lucide-react/icons/settings';
import type { ReactNode } from 'react';

import type { MemberInfo } from '#backend/models/member.ts';
import { appValues } from '#core/app_values.ts';
import { openContentPage } from '#core/content_pages.ts';
import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { useObservable } from '#core/observable.ts';
import { isSignedIn, signedInFlag } from '#core/session.ts';
import { useUpToDate } from '#home/up_to_date.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CountryFlag } from '#ui_kit/pictures/CountryFlag.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { AccountFooter, type AccountFooterProps } from './AccountFooter.tsx';
import { AccountRow, AccountSection, PageRow } from './AccountSection.tsx';
import styles from './AccountTab.module.css';
import { MemberSummary } from './MemberSummary.tsx';

/** The fifth tab: the member's own corner, and what everybody may set or read. The record comes with the home load. */
export function AccountTab(leaving: AccountFooterProps): ReactNode {
  // The value is dropped on purpose: watching the flag renders the tab again when somebody signs
  // in or out, and the isSignedIn calls below then give the new answer. The footer depends on this
  // render, too.
  useObservable(signedInFlag);
  // A record that hasn't come is null from here on, whether the observable holds undefined or
  // null.
  const member = useObservable(currentMember) ?? null;
  // Called for its effect alone, with or without a session, because a hook may not stand behind a
  // condition.
  useUpToDate('member');
  // The choice at the top goes by the session and not by the record. A member whose record is
  // still on its way therefore gets MemberSummary with null, never the invitation for guests, and
  // the marks for news stay off until the record says otherwise.
  return (
    <>
      <div className={styles.page}>
        {isSignedIn() ? <MemberSummary member={member} /> : <GuestInvitation />}

        {isSignedIn() && (
          <AccountSection title={pair('My Account', 'حسابي')}>
            <PageRow
              Icon={MessageCircle}
              label={pair('Messages', 'الرسائل')}
              hasNews={member?.newMessageFlag ?? false}
              page="MessagesInboxPage"
            />
            <PageRow Icon={Gift} label={pair('My Rewards', 'برنامج المكافآت')} page="RewardsPage" />
            <PageRow Icon={ChartColumn} label={pair('Insights', 'تقارير')} page="InsightsPage" />
            <PageRow Icon={MapPinHouse} label={pair('Addresses', 'العناوين')} page="AddressesPage" />
            <PageRow
              Icon={CreditCard}
              label={pair('Payments', 'طرق الدفع')}
              hasNews={member?.missingLenderPaymentFlag ?? false}
              page="PaymentMenuSection"
            />
          </AccountSection>
        )}

        <AccountSection title={pair('Settings', 'الإعدادات')}>
          {isSignedIn() && (
            <>
              <PageRow
                Icon={Settings}
                label={pair('Account Settings', 'إعدادات الحساب')}
                page="AccountSettingsPage"
              />
              <PageRow
                Icon={Bell}
                label={pair('Notification Settings', 'إعدادات الإشعارات')}
                page="NotificationSettingsPage"
              />
            </>
          )}
          <PageRow
            Icon={MapPin}
            label={pair('Country & City', 'البلد والمدينة')}
            end={<CountryFlag isoCode={countryCodeOf(member)} unknownCode="GF" width={25} />}
            page="CountryCityPage"
          />
          <PageRow Icon={Globe} label={pair('Language', 'لغة')} page="LanguagePicker" />
        </AccountSection>

        <AccountSection title={pair('Help', 'المزيد')}>
          <PageRow Icon={CircleHelp} label={pair('FAQs', 'الاسئلة الشائعة')} page="FaqPage" />
          <AccountRow
            Icon={Info}
            label={pair('About Zumbal', 'من نحن؟')}
            onTap={() => openContentPage('About Zumbal')}
          />
          <AccountRow
            Icon={Headset}
            label={pair('Contact us', 'تواصل معنا')}
            onTap={() => void pushPage('ContactUsPage', { asMember: true })}
          />
        </AccountSection>

        <AccountFooter {...leaving} />
      </div>
      <div className={styles.statusBar} />
    </>
  );
}

/**
 * Stands where a member has the summary. Both buttons push a page and leave the tab beneath it,
 * and the light tone sets signing in apart from creating an account.
 */
function GuestInvitation(): ReactNode {
  return (
    <section className={styles.invitation}>
      <h1 className={text.brandBold22}>{pair('Account', 'الحساب')}</h1>
      <AppButton
        label={pair('New to Zumbal? Create an account', 'مستخدم جديد؟ انشئ حساب')}
        onPressed={() => void pushPage('AccountTypeScreen')}
      />
      <AppButton
        tone="light"
        label={pair('Have an account? Sign in', 'هل لديك حساب؟ سجل دخول')}
        onPressed={() => void pushPage('SignInScreen')}
      />
    </section>
  );
}

/**
 * Finds the code for the flag beside the country row. It has an answer in every case, so the row
 * needs no empty state.
 */
function countryCodeOf(member: MemberInfo | null): string {
  // For a guest, or before the record has come, this is null without a search. A countryId that
  // isn't among the configured countries gives undefined.
  const country = member && appValues.configuredCountries.find(({ id }) => id === member.countryId);
  // Null, undefined and an empty code all end as 'SA'. With ?? instead of ||, an empty code would
  // get through to the flag.
  return country?.code || 'SA';
}
