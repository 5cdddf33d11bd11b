import type { RentalOrder } from '#backend/models/order.ts';
import { amountText } from '#core/amount_text.ts';
import { pair } from '#core/language.ts';
import { feesOf, securityDepositAmount } from '#orders/fees/order_fees.ts';
import type { NamedTerm } from '#orders/life/terms.ts';
import { QuestionWithTerms } from '#orders/life/TermsQuestion.tsx';
import { orderAfter, type RentalDraft } from '#orders/request/rental_draft.ts';
import type { RentalRequest } from '#orders/request/rental_request.ts';
import { type Question, questionAfter } from '#orders/request/request_steps.ts';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';

import { updateLabel } from './next_step_labels.ts';

/**
 * Asks before the last answer of a change is taken. What the lender has already costs that from then on; of a draft the
 * summary tells it, and its days are changed without a question.
 */
export async function confirmUpdate(
  draft: RentalDraft,
  step: Question,
  answer: Partial<RentalRequest>,
): Promise<boolean> {
  const { purpose, request } = draft;
  const isAsked = purpose === 'change of order' || (purpose === 'change of draft' && step !== 'period');
  if (!isAsked || questionAfter(step, { ...draft, request: { ...request, ...answer } })) return true;
  const question = pair('Are you sure you want to edit the request?', 'هل أنت متأكد أنك تريد تعديل الطلب؟');
  const changed = orderAfter(draft, answer);
  draft.agreed = changed;
  return askToConfirm({
    title: updateLabel(),
    description:
      draft.order && changed ? (
        <QuestionWithTerms question={question} terms={costsOf(changed, draft.order)} />
      ) : (
        question
      ),
  });
}

/** The deposit is held apart from the total, and named when it is another one. */
function costsOf(changed: RentalOrder, before: RentalOrder): NamedTerm[] {
  const [total, totalBefore] = [changed, before].map((order) => feesOf(order).totalAmount);
  const [deposit, depositBefore] = [changed, before].map(securityDepositAmount);
  const costs = [
    { label: pair('Total', 'المجموع'), value: amountText(total), isChanged: total !== totalBefore },
    { label: pair('Security Deposit Amount', 'مبلغ التأمين'), value: amountText(deposit), isChanged: true },
  ];
  return deposit === depositBefore ? costs.slice(0, 1) : costs;
}
