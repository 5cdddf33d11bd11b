/*
 * Draws a member's photo in a ring, with a placeholder picture named for it and the caller's
 * children after it.
 */
import type { ReactNode } from 'react';

import type { MemberInfo } from '#backend/models/member.ts';
import { useMemberPhoto } from '#member/member_photo.ts';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';

import styles from './ProfilePhoto.module.css';

/** The large photo of a profile. */
export function ProfilePhoto({
  member,
  children,
}: {
  /**
   * Just these two fields are needed, so a caller that has no whole member record can still use
   * it.
   */
  member: Pick<MemberInfo, 'userImage' | 'profileImage'>;
  /** What can be done with it. */
  children?: ReactNode;
}): ReactNode {
  return (
    <div className={styles.ring}>
      <NetworkImageView
        className={styles.photo}
        url={useMemberPhoto(member)}
        placeholderAsset="images/default_zumbal_image"
      />
      {children}
    </div>
  );
}
