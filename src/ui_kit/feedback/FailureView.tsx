import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import type { LoadingFailure } from '#core/loading.ts';

import { FailureNotice } from './FailureNotice.tsx';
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
  const [buttonLabel, onPressed] =
    onLeave && failure.kind === 'refused'
      ? [leaveLabel, onLeave]
      : [pair('Retry', 'اعادة المحاولة'), onRetry];
  return (
    <FailureNotice place="part" {...failureTexts(failure)} buttonLabel={buttonLabel} onPressed={onPressed} />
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
