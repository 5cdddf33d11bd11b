import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CoachMark } from '#ui_kit/frames/CoachMark.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './AvailabilityCoachMark.module.css';
import { dismissAvailabilityCoachMark } from './ProductActionBar.tsx';

/** Shows a new installation where a rental begins. A tap anywhere ends it; the button that it points to stays lit. */
export function AvailabilityCoachMark({ litButton }: { litButton: ReactNode }): ReactNode {
  const words = pair(
    'Check the calendar availability here & follow the steps to complete your rental request',
    'تحقق من الوقت المتاح هنا واتبع الخطوات لإكمال طلب التأجير',
  );

  return (
    <CoachMark words={words} onEnd={dismissAvailabilityCoachMark} className={styles.layer}>
      <button
        type="button"
        className={styles.ground}
        tabIndex={-1}
        aria-hidden
        onClick={() => void dismissAvailabilityCoachMark()}
      />
      <AssetPicture name="icons/calendar_coach_mark" />
      <p className={classNames(text.whiteBold15, text.centred, styles.words)}>{words}</p>
      <div className={styles.foot}>
        <AppButton
          label={pair('Got it', 'التالي')}
          width={90}
          onPressed={() => void dismissAvailabilityCoachMark()}
        />
        <AssetPicture name="icons/availability_arrow" mirrored />
      </div>
      <div className={styles.bar}>{litButton}</div>
    </CoachMark>
  );
}
