import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import type { LoadingFailure } from '#core/loading.ts';

import { AppButton } from '../buttons/AppButton.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { ErrorMark } from './ErrorMark.tsx';
import styles from './FailureView.module.css';
import { showSnackbar } from './feedback.tsx';

interface FailureViewProps {
  failure: LoadingFailure;
  onRetry: () => void;
  /** For what a refusal is the last word on: instead of asking again, the member leaves, or does what the label says. */
  onLeave?: (() => void) | undefined;
  leaveLabel?: string | undefined;
}

/** In place of a page's content that could not be loaded: why, and a way to try again. */
export function FailureView({
  failure,
  onRetry,
  onLeave,
  leaveLabel = pair('Go back', 'عد الى الوراء'),
}: FailureViewProps): ReactNode {
  const { title, message } = failureTexts(failure);
  return (
    <div className={styles.view} role="alert">
      <ErrorMark />
      <h2 className={classNames(text.errorBold20, text.headline, text.centred, styles.title)}>{title}</h2>
      <p className={classNames(text.inkRegular15, text.paragraph, text.centred, styles.message)} dir="auto">
        {message}
      </p>
      {onLeave && failure.kind === 'refused' ? (
        <AppButton label={upperLabel(leaveLabel)} onPressed={onLeave} />
      ) : (
        <AppButton label={upperLabel(pair('Retry', 'اعادة المحاولة'))} onPressed={onRetry} />
      )}
    </div>
  );
}

/** Only where nothing has answered is it the connection that failed. */
export function failureTexts({ kind, message, isAnswered }: LoadingFailure): {
  title: string;
  message: string;
} {
  return kind === 'unreachable' && !isAnswered
    ? { title: pair('Poor Connection', 'اتصال ضعيف'), message: poorConnectionMessage() }
    : { title: pair('Error', 'لم تتم العملية'), message };
}

/** For what stays on the screen although it couldn't be loaded again: it would look up to date. */
export function tellMissed(failure: LoadingFailure): void {
  const { title, message } = failureTexts(failure);
  showSnackbar(title, message);
}

export function poorConnectionMessage(): string {
  return pair(
    'Poor network connection. Please check your connection.',
    'اتصال ضعيف بشبكة الإنترنت. يرجى التحقق من اتصالك.',
  );
}
