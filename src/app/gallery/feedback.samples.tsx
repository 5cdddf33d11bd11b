/*
 * Shows the sheets, bars and views that tell a user something, in two ways. One component offers a
 * row of buttons that open them from code, as a page would, over whatever is on the screen. The
 * other places the sheets straight into the page, where they stay visible and their buttons do
 * nothing. Both draw on the same question text for a description of realistic length.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { FailureView } from '#ui_kit/feedback/FailureView.tsx';
import {
  ImagePromptSheet,
  MessageSheet,
  showErrorSheet,
  showErrorSnackbar,
  showInfoSheet,
  whileLoading,
} from '#ui_kit/feedback/feedback.tsx';

import { Sample } from './SampleFrames.tsx';

const nothing = (): void => {};

/**
 * A function rather than a constant, so that pair is asked anew at each use and not once when the
 * module loads.
 */
function question(): string {
  return pair(
    'Do you really want to delete this list? The items stay where they are.',
    'هل تريد حقًا حذف هذه القائمة؟ ستبقى الأغراض في مكانها.',
  );
}

export function FeedbackSamples(): ReactNode {
  // Each key is both the button's label and its React key, so the keys must differ. The buttons
  // appear in the order written here. Where a call returns a promise, void drops it: nothing waits
  // for the sheet to close.
  const openers: Record<string, () => void> = {
    'Error sheet': () =>
      void showErrorSheet({
        message: pair(
          'Please check your internet connection & try again.',
          'لا يوجد اتصال بالإنترنت. يرجى التحقق والمحاولة من جديد.',
        ),
      }),
    'Error sheet, bare': () => void showErrorSheet({ showCloseIcon: true, dismissible: true }),
    'Error sheet, long': () =>
      void showErrorSheet({ message: Array.from({ length: 8 }, () => question()).join(' ') }),
    // The answer is thrown away, so confirming deletes nothing.
    Question: () =>
      void askToConfirm({
        icon: 'icons/ic_remove_list',
        title: pair('Delete List', 'حذف القائمة'),
        description: question(),
      }),
    'Info sheet': () => void showInfoSheet(question(), pair('Security Deposit', 'مبلغ التأمين')),
    'Error bar': () => showErrorSnackbar(question()),
    'Loading overlay, 3 s': () => void whileLoading(new Promise((resolve) => setTimeout(resolve, 3000))),
  };
  return (
    <Sample name="Opened from code">
      {Object.entries(openers).map(([label, open]) => (
        <AppButton key={label} tone="light" label={label} onPressed={open} />
      ))}
    </Sample>
  );
}

export function SheetSamples(): ReactNode {
  // One element used in two sheets, which React allows because an element is only a description
  // and each place mounts its own button.
  const button = <AppButton label={pair('Sign in', 'تسجيل الدخول')} onPressed={nothing} />;
  return (
    <>
      <Sample name="MessageSheet: one button, close icon">
        <MessageSheet
          iconAsset="icons/ic_info"
          title={pair('Congratulations!', 'تهانينا!')}
          description={question()}
          buttons={button}
          onClose={nothing}
        />
      </Sample>
      <Sample name="ImagePromptSheet">
        <ImagePromptSheet
          imageAsset="images/favorite_image"
          title={pair('Sign in first', 'سجل الدخول أولًا')}
          description={question()}
          buttons={button}
          onClose={nothing}
        />
      </Sample>
      <Sample name="FailureView">
        <FailureView failure={{ kind: 'unreachable', message: '' }} onRetry={nothing} />
      </Sample>
    </>
  );
}
