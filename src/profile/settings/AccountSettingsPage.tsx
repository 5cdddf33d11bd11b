/*
 * Shows the signed-in member's password, notification email and username as cards, with account
 * deletion as a last button. The member comes from the observed `currentMember`, so the cards
 * follow changes to it while the page is open. Changes to the password or email happen on pages of
 * their own; this one only opens them.
 */
import type { LucideIcon } from 'lucide-react';
import Lock from 'lucide-react/icons/lock';
import Mail from 'lucide-react/icons/mail';
import UserRound from 'lucide-react/icons/user-round';
import type { ReactNode } from 'react';

import type { MemberInfo } from '#backend/models/member.ts';
import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { useObservable } from '#core/observable.ts';
import { MissingRecord } from '#member/MissingRecord.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './AccountSettingsPage.module.css';
import { deleteAccount } from './delete_account.tsx';

/** How the member signs in, and the way out for good. */
export function AccountSettingsPage(): ReactNode {
  const member = useObservable(currentMember);
  // The app bar stays even without a member, so the page keeps its title while the body says that
  // the record is missing.
  return (
    <PageAppBar title={pair('Account Settings', 'إعدادات الحساب')}>
      {member ? <SettingCards member={member} /> : <MissingRecord />}
    </PageAppBar>
  );
}

function SettingCards({ member }: { member: MemberInfo }): ReactNode {
  // The type is compared in lower case, so "Email" and "EMAIL" both bring the password card, and a
  // missing type hides it. The stars are a fixed text, not the length of a password. For
  // notifications, an empty address counts as none and falls back to the sign-in email, which is
  // why `||` is used and not `??`.
  return (
    <div className={styles.cards}>
      {/* Who signs in with Google, Facebook or Apple has no password here. */}
      {member.socialType?.toLowerCase() === 'email' && (
        <SettingCard
          title={pair('Change Password', 'غير كلمة المرور')}
          Icon={Lock}
          value="****"
          change={pair('Change Password', 'غير كلمة المرور')}
          onChange={() => void pushPage('ChangePasswordPage')}
        />
      )}
      <SettingCard
        title={pair('Notification Email', 'البريد الإلكتروني للإشعارات')}
        Icon={Mail}
        value={member.notificationsEmail || member.email}
        change={pair('Change Email', 'تغيير البريد الإلكتروني')}
        onChange={() => void pushPage('ChangeEmailPage')}
      />
      <SettingCard title={pair('Username', 'اسم المستخدم')} Icon={UserRound} value={member.email} />
      <button
        type="button"
        className={classNames(text.inkBold15, styles.card)}
        onClick={() => void deleteAccount()}
      >
        {pair('Delete Account', 'حذف الحساب')}
      </button>
    </div>
  );
}

/**
 * `change` and `onChange` belong together: the first is the link's text, the second decides
 * whether there is a link.
 */
interface SettingCardProps {
  title: string;
  Icon: LucideIcon;
  value: string | null | undefined;
  /** What the link at the card's end says. */
  change?: string;
  onChange?: () => void;
}

/**
 * Without `onChange` the card is read-only, as the username card is. The value sits in a `bdi`
 * element, so a Latin address keeps its own reading order within an Arabic page.
 */
function SettingCard({ title, Icon, value, change, onChange }: SettingCardProps): ReactNode {
  return (
    <section className={styles.card}>
      <h2 className={text.inkBold15}>{title}</h2>
      <div className={styles.line}>
        <p className={classNames(text.inkRegular14, styles.value)}>
          <Icon size="20rem" strokeWidth={2} aria-hidden />
          <bdi>{value}</bdi>
        </p>
        {onChange && (
          <button
            type="button"
            className={classNames(text.brandBold12, styles.change)}
            onClick={onChange}
            data-easy-tap
          >
            {change} &gt;
          </button>
        )}
      </div>
    </section>
  );
}
