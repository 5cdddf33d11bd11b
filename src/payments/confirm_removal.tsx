/*
 * Asks in a sheet whether a payment method is to be removed and turns the answer into a plain yes
 * or no for the caller, who does the removing.
 */
import { pair, upperLabel } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';

/** Asks before a card or a payout account goes. */
export async function confirmRemoval(): Promise<boolean> {
  const isConfirmed = await showMessageSheet<boolean>({
    iconAsset: 'icons/ic_delete_dialog',
    iconWidth: 56,
    iconHeight: 56,
    title: pair('Remove this payment method?', 'هل تريد إزالة طريقة الدفع هذه؟'),
    description: pair(
      'Are you sure you would like to remove this payment information from your account.',
      'هل أنت متأكد أنك تريد إزالة معلومات الدفع هذه من حسابك؟',
    ),
    dismissible: true,
    buttons: (close) => (
      <>
        <AppButton tone="light" label={upperLabel(pair('No', 'لا'))} onPressed={() => close(false)} />
        <AppButton label={upperLabel(pair("Yes, I'm sure", 'نعم أنا متأكد'))} onPressed={() => close(true)} />
      </>
    ),
  });
  // The sheet can be dismissed without pressing a button, and then there may be no answer at all.
  // Comparing with `true` makes that a no.
  return isConfirmed === true;
}
