import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { showBar, showDialogUntil, showDialogWhile, showSheet } from '#core/navigation/overlays.ts';
import type { OverlayLook } from '#core/navigation/stack.ts';

import { AppButton } from '../buttons/AppButton.tsx';
import { CloseButton } from '../buttons/IconButton.tsx';
import { FailureNotice } from './FailureNotice.tsx';
import styles from './feedback.module.css';
import { LoadingPage } from './LoadingView.tsx';
import { MessageSheet, type MessageSheetProps } from './MessageSheet.tsx';

export { ImagePromptSheet, MessageSheet } from './MessageSheet.tsx';

interface ErrorTexts {
  title?: string;
  message?: string;
  /** "RETRY" when absent. */
  buttonLabel?: string;
  showCloseIcon?: boolean;
  /** A tap beside the sheet closes it. */
  dismissible?: boolean;
}

/**
 * Says that something has failed. The button always closes the sheet; the answer tells whether it was pressed:
 * `if (await showErrorSheet({ message })) load();`
 */
export async function showErrorSheet(texts: ErrorTexts = {}): Promise<boolean> {
  const pressed = await showSheet<true>(
    (close) => <ErrorSheet {...texts} onPressed={() => close(true)} onClose={() => close()} />,
    { dismissible: texts.dismissible ?? false },
  );
  return pressed === true;
}

/** For a failure after which the member goes on by themselves: the button says "CLOSE". */
export async function showFailure(message: string, title?: string): Promise<void> {
  await showErrorSheet({ message, title, buttonLabel: pair('Close', 'إغلاق') });
}

/**
 * Says why something wasn't done. What got no answer can be sent again at once: true when the member wants that. Doing
 * the same after a refusal would only bring the same refusal.
 */
export async function offerRetry({ kind, message, title }: LoadingFailure & ErrorTexts): Promise<boolean> {
  if (kind === 'unreachable') return showErrorSheet({ message, title, showCloseIcon: true });
  await showFailure(message, title);
  return false;
}

/**
 * Covers the screen while something is sent, and sends it again as long as nothing answers and the member wants that: a
 * photo, for instance, need not be picked and cut out once more. Null: it wasn't done, and they have read why.
 */
export async function untilSent<State extends object>(
  send: () => Promise<State>,
): Promise<Exclude<State, LoadingFailure> | null> {
  const state = await whileLoading(send());
  if (!isFailure(state)) return state as Exclude<State, LoadingFailure>;
  return (await offerRetry(state)) ? untilSent(send) : null;
}

const isFailure = (state: object): state is LoadingFailure => 'kind' in state && state.kind !== 'done';

interface ErrorSheetProps extends ErrorTexts {
  onPressed: () => void;
  onClose: () => void;
}

export function ErrorSheet({
  title = pair('Error', 'لم تتم العملية'),
  message = upperLabel(pair('Error', 'لم تتم العملية')),
  buttonLabel = pair('Retry', 'اعادة المحاولة'),
  showCloseIcon = false,
  onPressed,
  onClose,
}: ErrorSheetProps): ReactNode {
  return (
    <div className={styles.errorSheet}>
      {showCloseIcon && <CloseButton onPressed={onClose} className={styles.close} />}
      <FailureNotice
        place="sheet"
        title={title}
        message={message}
        buttonLabel={buttonLabel}
        onPressed={onPressed}
      />
    </div>
  );
}

interface MessageSheetOptions<Result> extends Omit<MessageSheetProps, 'buttons' | 'onClose'> {
  /** Buttons that close the sheet with what the member has chosen. */
  buttons?: (close: (result?: Result) => void) => ReactNode;
  /** What the only button says, which closes the sheet, where there is nothing to choose. */
  buttonLabel?: string;
  showCloseIcon?: boolean;
  /** See `OverlayLook`. */
  draggable?: boolean;
  dismissible?: boolean;
  refusesBack?: boolean;
}

/** Tells or asks something. The answer is what a button closed it with, or nothing. */
export function showMessageSheet<Result = void>({
  buttonLabel,
  buttons = (close) => buttonLabel && <AppButton label={buttonLabel} onPressed={() => close()} />,
  showCloseIcon = false,
  draggable = false,
  dismissible = draggable,
  refusesBack = false,
  ...content
}: MessageSheetOptions<Result>): Promise<Result | undefined> {
  return showSheet<Result>(
    (close) => (
      <MessageSheet
        {...content}
        buttons={buttons(close)}
        onClose={showCloseIcon ? () => close() : undefined}
      />
    ),
    { draggable, dismissible, refusesBack },
  );
}

/** Explains something; it goes away by any gesture. */
export function showInfoSheet(message: string, title: string): Promise<void> {
  return showMessageSheet({
    iconAsset: 'icons/ic_info',
    title,
    description: message,
    showCloseIcon: true,
    draggable: true,
  });
}

/** For failures that need no answer. */
export function showErrorSnackbar(message: string): void {
  showSnackbar(pair('Error', 'لم تتم العملية'), message);
}

/** A notice at the bottom of the screen, which goes by itself: what has been done, or what is good to know. */
export function showSnackbar(title: string, message: string): void {
  showBar(`${title} ${message}`, () => (
    <>
      <p className={styles.barTitle}>{title}</p>
      <p className={styles.barMessage} dir="auto">
        {message}
      </p>
    </>
  ));
}

/** Of a cover that a `LoadingOverlay` fills. */
export const coverLook = (): OverlayLook => ({
  label: pair('Loading...', 'جار التحميل...'),
  ground: 'none',
  barrierColor: 'rgb(0 0 0 / 54%)',
  appearsLate: true,
});

/** Covers the screen with the loader until the promise has ended, however it ends, and gives what it gave. */
export function whileLoading<Value>(
  promise: Promise<Value>,
  { appearsAfter }: Pick<OverlayLook, 'appearsAfter'> = {},
): Promise<Value> {
  return showDialogWhile(promise, () => <LoadingOverlay />, { ...coverLook(), appearsAfter });
}

/** `whileLoading` for what lies with somebody else: the member can leave it, which gives undefined. */
export function untilAnswered<Value>(promise: Promise<Value>): Promise<Value | undefined> {
  return showDialogUntil(
    promise,
    (close) => (
      <LoadingOverlay>
        <CloseButton onPressed={() => close()} className={styles.leave} />
      </LoadingOverlay>
    ),
    coverLook(),
  );
}

export function LoadingOverlay({ children }: { children?: ReactNode }): ReactNode {
  return (
    <div className={styles.loadingOverlay}>
      <LoadingPage />
      {children}
    </div>
  );
}
