import { pair, upperLabel } from '#core/language.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';

export async function confirmUpdate(): Promise<boolean> {
  const confirmed = await showMessageSheet<true>({
    title: updateLabel(),
    description: pair('Are you sure you want to edit the request?', 'هل أنت متأكد أنك تريد تعديل الطلب؟'),
    buttons: (close) => (
      <>
        <AppButton tone="light" label={upperLabel(pair('No', 'لا'))} onPressed={() => close()} />
        <AppButton label={upperLabel(pair('Yes', 'نعم'))} onPressed={() => close(true)} />
      </>
    ),
    draggable: true,
    dismissible: true,
  });
  return confirmed === true;
}

/** What the last question of a request leads to. */
export function summaryLabel({ purpose }: Pick<RentalDraft, 'purpose'>): string {
  if (purpose !== 'new request') return updateLabel();
  return pair('Proceed to order summary', 'التقدم الى ملخص الطلب');
}

export function updateLabel(): string {
  return pair('Update Request', 'تعديل الطلب');
}
