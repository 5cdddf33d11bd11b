/*
 * Announces the coming rewards program with a text and a picture; it loads nothing and keeps no
 * state.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './RewardsPage.module.css';

export function RewardsPage(): ReactNode {
  // The blank line before the last words is part of both strings. HTML folds line breaks into a
  // space by default, so it shows only under styles that preserve them.
  return (
    <PageAppBar title={pair('My Rewards', 'برنامج المكافآت')}>
      <div className={styles.announcement}>
        <p className={classNames(text.inkRegular17, text.paragraph, text.centred)}>
          {pair(
            'Our Rewards Program is coming soon.\n\nStay tuned!',
            'برنامج المكافآت الخاص بنا قريبًا.\n\nابقوا متابعين!',
          )}
        </p>
        <AssetPicture name="images/ic_sharing" width={180} height={180} />
      </div>
    </PageAppBar>
  );
}
