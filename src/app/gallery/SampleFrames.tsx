import type { ReactNode } from 'react';

import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './SampleFrames.module.css';

interface SampleProps {
  name: string;
  /** For parts that reach from one side of a page to the other. */
  isWide?: boolean;
  children: ReactNode;
}

/** A named sample: what the part is in, and the part. */
export function Sample({ name, isWide = false, children }: SampleProps): ReactNode {
  return (
    <div className={styles.sample} data-wide={isWide}>
      <p className={classNames(text.quietRegular12, styles.name)} dir="ltr">
        {name}
      </p>
      {children}
    </div>
  );
}

/** Room as large as a phone's screen, for parts that fill a page. */
export function PhoneFrame({ children }: { children: ReactNode }): ReactNode {
  return <div className={styles.phone}>{children}</div>;
}
