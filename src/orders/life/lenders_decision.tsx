import { noteChange } from '#backend/changes.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import type { Term } from '#core/enumerations.ts';
import { pair } from '#core/language.ts';
import { askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';

import { askedExtensionOf } from '../extension/extensions.ts';
import { lookAgain } from './look_again.ts';
import { changedTerms } from './terms.ts';
import { TermsQuestion } from './TermsQuestion.tsx';

type Decision = 'accept' | 'reject';

/**
 * `changed` is what the lender has been shown otherwise so far. A notification tells neither where nor when the item is
 * handed over.
 */
export function askToDecide(
  decision: Decision,
  order: RentalOrder,
  changed: readonly Term[] = [],
  isFromNotification = false,
): Promise<boolean> {
  const isAccepted = decision === 'accept';
  const question = isAccepted
    ? pair('Are you sure you want to accept this request?', 'هل أنت متأكد أنك تريد قبول هذا الطلب؟')
    : rejectionQuestion(order);
  return askWhetherSure({
    icon: isAccepted ? 'icons/ic_email_verification' : 'icons/ic_reject',
    title: isAccepted ? pair('Accept Request', 'قبول الطلب') : pair('Reject request', 'رفض'),
    description:
      isAccepted || changed.length > 0 ? (
        <TermsQuestion
          question={question}
          order={order}
          changed={changed}
          withDetails={isFromNotification && !askedExtensionOf(order)}
        />
      ) : (
        question
      ),
    isWeighty: isAccepted,
    showCloseIcon: true,
  });
}

function rejectionQuestion(order: RentalOrder): string {
  const question = pair(
    'Are you sure you want to reject this request?',
    'هل أنت متأكد أنك تريد رفض هذا الطلب؟',
  );
  if (!askedExtensionOf(order)) return question;
  return `${question}\n${pair('The rental itself stays as agreed.', 'يبقى الإيجار نفسه كما تم الاتفاق عليه.')}`;
}

/**
 * The order as its lender has decided on it. The renter may have changed it since, also a moment ago: then the lender is
 * asked once more. Nothing when they don't say yes to that, or when nobody can tell how it stands now.
 */
export async function orderDecidedOn(
  decision: Decision,
  shown: RentalOrder,
  toldOtherwise: readonly Term[] = [],
): Promise<RentalOrder | undefined> {
  const now = await lookAgain(shown.orderId);
  if (!now) return undefined;
  const changed = [...toldOtherwise, ...changedTerms(shown, now)];
  if (changed.length === 0) return shown;
  noteChange('orders');
  return (await askToDecide(decision, now, changed)) ? orderDecidedOn(decision, now) : undefined;
}
