import type { ReactNode } from 'react';

import { CollapsingFrame } from '#ui_kit/frames/CollapsingFrame.tsx';

import styles from './ProfileFrame.module.css';

interface ProfileFrameProps {
  /** The member's name, for the bar. In the body it has the mark `data-large-title`. */
  name: string;
  start?: ReactNode;
  end?: ReactNode;
  /** A `ProfilePhoto`: half of it stands above the panel. */
  photo: ReactNode;
  children: ReactNode;
}

/** A member's page: the round photo between an orange header and a white panel. */
export function ProfileFrame({ name, start, end, photo, children }: ProfileFrameProps): ReactNode {
  return (
    <CollapsingFrame
      headerHeight={panelTop + cornerSize}
      lipHeight={cornerSize}
      title={name}
      start={start}
      end={end}
      heading={null}
    >
      <div className={styles.panel}>
        {photo}
        {children}
      </div>
    </CollapsingFrame>
  );
}

/** Units below the phone's status bar where the white panel begins: the photo above it just clears the buttons. */
const panelTop = 109;
const cornerSize = 25;
