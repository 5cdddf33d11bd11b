/*
 * Words the labels that lead on from a checkout question, in English and Arabic, by the draft's
 * purpose and by whether the member has an ID proof.
 */
import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { useObservable } from '#core/observable.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';

/** What the answer to the last question leads to. */
export function useLastAnswerLabel(draft: RentalDraft): string {
  // Only an explicit true counts as having a proof, so while there is no member a new request
  // still reads "Upload ID Proof".
  const hasIdProof = useObservable(currentMember)?.hasIdProof === true;
  const isProofNext = draft.purpose === 'new request' && !hasIdProof;
  return isProofNext ? pair('Upload ID Proof', 'تحميل صورة إثبات هوية') : summaryLabel(draft);
}

/** What comes after all questions. */
export function summaryLabel({ purpose }: Pick<RentalDraft, 'purpose'>): string {
  if (purpose !== 'new request') return updateLabel();
  return pair('Proceed to order summary', 'التقدم الى ملخص الطلب');
}

export function preferredTimesLabel(): string {
  return pair('Proceed to Pickup Time', 'اختر وقت الاستلام');
}

export function updateLabel(): string {
  return pair('Update Request', 'تعديل الطلب');
}
