/*
 * Shows switches for push notifications, order emails and promotional emails, and passes on each
 * change as soon as it is made, without a save button. The email switches take their values from
 * the observed member record and report to changeAccount alone. The push switch follows a separate
 * flag, pushEnabledFlag, and goes through choosePush before the account hears of it.
 */
import type { ReactNode } from 'react';

import type { MemberInfo } from '#backend/models/member.ts';
import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { useObservable } from '#core/observable.ts';
import { MissingRecord } from '#member/MissingRecord.tsx';
import { choosePush, pushEnabledFlag } from '#member/push.ts';
import { YesNoToggle } from '#ui_kit/fields/YesNoToggle.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { changeAccount } from '../change_account.ts';
import styles from './NotificationSettingsPage.module.css';

/** What Zumbal may tell the member about, and how. Each switch counts at once. */
export function NotificationSettingsPage(): ReactNode {
  // The record is observed and not just read, so the switches replace MissingRecord once a member
  // arrives and follow later changes of the record.
  const member = useObservable(currentMember);
  return (
    <PageAppBar title={pair('Notifications', 'إشعارات')}>
      {member ? <Switches member={member} /> : <MissingRecord />}
    </PageAppBar>
  );
}

function Switches({ member }: { member: MemberInfo }): ReactNode {
  // Without a stored choice push counts as wanted. A stored false stays false, because only null
  // and undefined are replaced.
  const isPushWanted = useObservable(pushEnabledFlag) ?? true;
  // An empty notificationsEmail falls back to the account's address as well, which ?? would not
  // do. The marks put around the address below isolate its direction, so that it stays in order
  // within Arabic text.
  const orderAddress = member.notificationsEmail || member.email;
  return (
    <ul className={styles.rows}>
      <SwitchRow
        label={pair('Push Notifications', 'الاشعارات')}
        value={isPushWanted}
        onToggle={(isWanted) => void togglePushNotifications(isWanted)}
      />
      <SwitchRow
        label={pair('Order Emails', 'رسائل البريد الإلكتروني للطلبات')}
        detail={orderAddress && `${pair('to', 'إلى')}: \u2068${orderAddress}\u2069`}
        value={member.orderEmails}
        onToggle={(orderEmails) => void changeAccount({ type: 'OrderEmailsToggled', orderEmails })}
      />
      <SwitchRow
        label={pair('Promotional Emails', 'رسائل البريد الإلكتروني للعروض')}
        value={member.promotionalEmails}
        onToggle={(promotionalEmails) =>
          void changeAccount({ type: 'PromotionalEmailsToggled', promotionalEmails })
        }
      />
    </ul>
  );
}

/** The device keeps to the member's choice, also when the back end can't be told. */
async function togglePushNotifications(isWanted: boolean): Promise<void> {
  // The choice is made on the device first, and the answer of the call after it isn't looked at,
  // so a refusal there doesn't undo the choice here.
  await choosePush(isWanted);
  await changeAccount({ type: 'PushNotificationsToggled', pushNotifications: isWanted });
}

interface SwitchRowProps {
  label: string;
  /**
   * Null, undefined and an empty text all leave out the second line of the row.
   */
  detail?: string | null | undefined;
  value: boolean;
  /**
   * Receives the value that is wanted now, not the one shown before.
   */
  onToggle: (value: boolean) => void;
}

function SwitchRow({ label, detail, value, onToggle }: SwitchRowProps): ReactNode {
  return (
    <li className={styles.row}>
      <div className={styles.words}>
        <p className={classNames(text.inkRegular15, text.headline)}>{label}</p>
        {detail && <p className={classNames(text.quietRegular13, text.headline, styles.detail)}>{detail}</p>}
      </div>
      <YesNoToggle label={label} value={value} onToggle={onToggle} />
    </li>
  );
}
