import type { ReactNode } from 'react';

import { NetworkImageView } from './NetworkImageView.tsx';
import styles from './UserAvatar.module.css';
import { VerifiedMark } from './VerifiedMark.tsx';

/** large: a lender's page. medium: notifications. small: lists of people. */
export type AvatarSize = 'large' | 'medium' | 'small';

const markSizes: Record<AvatarSize, number> = { large: 24, medium: 32, small: 20 };

interface UserAvatarProps {
  photo: string | null | undefined;
  isVerified?: boolean | null | undefined;
  size: AvatarSize;
}

/** A member's round photo, with a mark when the member is verified. */
export function UserAvatar({ photo, isVerified, size }: UserAvatarProps): ReactNode {
  return (
    <div className={styles.avatar} data-size={size}>
      <NetworkImageView className={styles.photo} url={photo} placeholderAsset="images/default_zumbal_image" />
      {isVerified === true && <VerifiedMark size={markSizes[size]} className={styles.mark} />}
    </div>
  );
}
