import type { ReactNode } from 'react';

import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './SampleFrames.module.css';

/** A named sample: what the part is in, and the part. */
export function Sample({ name, children }: { name: string; children: ReactNode }): ReactNode {
  return (
    <div className={styles.sample}>
      <p className={classNames(text.slateRegular12, styles.name)} dir="ltr">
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
