import type { ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { useObservable } from '#core/observable.ts';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { ProfileFrame } from '../ProfileFrame.tsx';
import { ProfilePhoto } from '../ProfilePhoto.tsx';
import { PublicProfile } from './PublicProfile.tsx';
import styles from './PublicProfilePreview.module.css';

/** The member's own profile, as it looks to others. */
export function PublicProfilePreview(): ReactNode {
  const member = useObservable(currentMember);
  if (!member) return null;
  return (
    <ProfileFrame name="" start={<Banner />} end={null} photo={<ProfilePhoto member={member} />}>
      <PublicProfile member={member} isPreview />
    </ProfileFrame>
  );
}

/** It stays while the page scrolls, so that nobody takes the preview for the page itself. */
function Banner(): ReactNode {
  return (
    <p className={classNames(text.whiteRegular13, styles.banner)}>
      <span className={text.headline}>
        {pair('This is what your profile looks like to the public', 'كيف يظهر حسابك للآخرين')}
      </span>
      <CloseButton />
    </p>
  );
}
