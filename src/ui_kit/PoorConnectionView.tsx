/*
 * Shows a mark, a heading, a message and a retry button where content failed to load. It keeps no
 * state: a press on the button just calls `onRetry`, so the caller decides what is loaded again
 * and when this view goes away.
 */
import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';

import { AppButton } from './AppButton.tsx';
import { ErrorMark } from './ErrorMark.tsx';
import styles from './PoorConnectionView.module.css';
import { classNames } from './styles/class_names.ts';
import { text } from './styles/text.ts';

/** In place of a page's content that could not be loaded. */
export function PoorConnectionView({ onRetry }: { onRetry: () => void }): ReactNode {
  return (
    <div className={styles.view}>
      <ErrorMark />
      <h2 className={classNames(text.errorBold20, text.headline, text.centred, styles.title)}>
        {pair('Poor Connection', 'اتصال ضعيف')}
      </h2>
      <p className={classNames(text.inkRegular15, text.paragraph, text.centred, styles.message)}>
        {poorConnectionMessage()}
      </p>
      <AppButton label={upperLabel(pair('Retry', 'اعادة المحاولة'))} onPressed={onRetry} />
    </div>
  );
}

/**
 * A function and not a constant, so that `pair` runs at each call and not once when the module
 * loads.
 */
export function poorConnectionMessage(): string {
  return pair(
    'Poor network connection. Please check your connection.',
    'اتصال ضعيف بشبكة الإنترنت. يرجى التحقق من اتصالك.',
  );
}
