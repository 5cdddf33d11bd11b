import Camera from 'lucide-react/icons/camera';
import Trash from 'lucide-react/icons/trash-2';
import type { ReactNode } from 'react';

import type { MemberInfo } from '#backend/models/member.ts';
import { pair } from '#core/language.ts';

import { ProfilePhoto } from '../ProfilePhoto.tsx';
import styles from './OwnPhoto.module.css';
import { changeProfilePhoto, removeProfilePhoto } from './profile_photo.ts';

/** The member's photo: a tap on it takes another one, the button below it removes or adds it. */
export function OwnPhoto({ member }: { member: MemberInfo }): ReactNode {
  const hasPhoto = Boolean(member.userImage ?? member.profileImage);
  const [Icon, label, change] = hasPhoto
    ? [Trash, pair('Remove photo', 'إزالة الصورة'), removeProfilePhoto]
    : [Camera, pair('Add a photo', 'إضافة صورة'), changeProfilePhoto];
  return (
    <ProfilePhoto member={member}>
      <button
        type="button"
        className={styles.ground}
        aria-label={pair('Change photo', 'تغيير الصورة')}
        onClick={() => void changeProfilePhoto()}
      />
      {!hasPhoto && <span className={styles.missing} />}
      <button
        // Another button, or a second tap on the one would press the other.
        key={label}
        type="button"
        className={styles.action}
        aria-label={label}
        onClick={() => void change()}
        data-easy-tap
      >
        <Icon size="14rem" strokeWidth={2.2} aria-hidden />
      </button>
    </ProfilePhoto>
  );
}
