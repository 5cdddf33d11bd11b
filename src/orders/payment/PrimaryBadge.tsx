import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './PrimaryBadge.module.css';

/** On the card that is charged, or the account that is paid, unless another one is chosen. */
export function PrimaryBadge({ of }: { of: 'card' | 'account' }): ReactNode {
  return (
    <span className={classNames(text.brandBold11, styles.badge)}>
      {pair('Primary', of === 'card' ? 'البطاقة الأساسية' : 'الحساب الأساسي')}
    </span>
  );
}
