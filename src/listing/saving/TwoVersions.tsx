/*
 * Lays out two wordings of one listing part under a question; it only displays them, and the
 * buttons that decide come from chooseVersion, which uses it only when the wordings differ.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text, writtenParagraph } from '#ui_kit/styles/text.ts';

import styles from './TwoVersions.module.css';

interface TwoVersionsProps {
  question: string;
  elsewhere: string;
  here: string;
}

/** What a part of the listing says on both devices, side by side, each above the button that keeps it. */
export function TwoVersions({ question, elsewhere, here }: TwoVersionsProps): ReactNode {
  // The order has to match that of the buttons in chooseVersion, the other device first, or each
  // version would stand above the wrong button. The device labels also serve as keys, so they must
  // differ.
  const versions = [
    { device: pair('Other device', 'الجهاز الآخر'), version: elsewhere },
    { device: pair('This device', 'هذا الجهاز'), version: here },
  ];
  return (
    <>
      <p className={classNames(text.inkRegular15, text.paragraph, text.centred)}>{question}</p>
      <dl className={styles.versions}>
        {versions.map(({ device, version }) => (
          <div key={device} className={styles.version}>
            <dt className={text.quietRegular12}>{device}</dt>
            <dd className={classNames(text.inkRegular14, writtenParagraph(version), styles.words)} dir="auto">
              {version}
            </dd>
          </div>
        ))}
      </dl>
    </>
  );
}
