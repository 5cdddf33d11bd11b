import { pair } from '#core/language.ts';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';

/** What was typed is what the account has already. */
export async function tellUnchanged(title: string, description: string): Promise<void> {
  await showMessageSheet({
    iconAsset: 'icons/ic_error',
    iconSize: 56,
    title,
    description,
    dismissible: true,
    buttonLabel: pair('Ok', 'تم'),
  });
}
