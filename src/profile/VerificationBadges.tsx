/*
 * Lists the verifications that a member's record confirms, each with a check mark, in a fixed
 * order.
 */
import Check from 'lucide-react/icons/check';
import type { ReactNode } from 'react';

import type { MemberInfo } from '#backend/models/member.ts';
import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './VerificationBadges.module.css';

/** What Zumbal has verified about a member. */
export function VerificationBadges({ member }: { member: MemberInfo }): ReactNode {
  // Flag and label stand together, and the filter keeps the order. With isVerified and
  // hasApprovedIdProof set, but not mobileVerified, the email badge is followed by the ID badge.
  const badges = [
    { isShown: member.isVerified, label: pair('Email Verified', 'بريد إلكتروني موثق') },
    { isShown: member.mobileVerified, label: pair('Mobile Verified', 'رقم جوال موثق') },
    { isShown: member.hasApprovedIdProof, label: pair('ID Verified', 'هوية موثقة') },
  ].filter(({ isShown }) => isShown);
  // Otherwise an empty list would stay in the page.
  if (badges.length === 0) return null;
  return (
    <ul className={styles.badges}>
      {badges.map(({ label }) => (
        <li key={label} className={classNames(text.inkRegular11, styles.badge)}>
          <Check size="12rem" strokeWidth={3.2} aria-hidden />
          <span>{label}</span>
        </li>
      ))}
    </ul>
  );
}
