import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './OutOfDateNotice.module.css';

/** The messages are those of an earlier visit: what the member has come for may be missing. */
export function OutOfDateNotice({ onRetry }: { onRetry: () => void }): ReactNode {
  return (
    <div className={styles.notice} role="alert">
      <p className={classNames(text.inkRegular14, text.headline)}>
        {pair('New messages could not be loaded.', 'تعذر تحميل الرسائل الجديدة.')}
      </p>
      <TextButton label={upperLabel(pair('Retry', 'اعادة المحاولة'))} onPressed={onRetry} />
    </div>
  );
}
