/*
 * Shows the question and passes on the answer, but removes nothing itself: the caller has to wait
 * for it and go on only after a yes.
 */
import { pair } from '#core/language.ts';
import { askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';

/** Asks before a card or a payout account goes. */
export function confirmRemoval(): Promise<boolean> {
  return askWhetherSure({
    icon: 'icons/ic_delete_dialog',
    title: pair('Remove this payment method?', 'هل تريد إزالة طريقة الدفع هذه؟'),
    description: pair(
      'Are you sure you would like to remove this payment information from your account.',
      'هل أنت متأكد أنك تريد إزالة معلومات الدفع هذه من حسابك؟',
    ),
  });
}
