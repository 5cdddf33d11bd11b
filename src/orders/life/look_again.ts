import type { RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';
import type { Outcome } from '#core/loading.ts';
import { offerRetry, showSnackbar, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { fetchOrder } from '../order_details.ts';

/**
 * The order as it is now, for whoever is about to agree to it: the other member may have changed it, also a moment ago.
 * Without an answer nobody can tell, and nothing may go on; the member can ask again. Null when there is no such order any
 * more.
 */
export function lookAgain(orderId: string): Promise<RentalOrder | null | undefined> {
  return untilKnown(() => fetchOrder(orderId));
}

/** `lookAgain` for whatever else tells how a request stands now. */
export async function untilKnown<Data>(ask: () => Promise<Outcome<Data>>): Promise<Data | null | undefined> {
  const loaded = await whileLoading(ask());
  if (loaded.kind === 'done') return loaded.data;
  const message =
    loaded.kind === 'refused'
      ? loaded.message
      : pair(
          'We can’t tell whether this request is still as you saw it. Please check your connection and try again.',
          'لا يمكننا التأكد من أن هذا الطلب ما زال كما رأيته. الرجاء التحقق من اتصالك والمحاولة مرة أخرى.',
        );
  const title = loaded.kind === 'refused' ? undefined : pair('No answer yet', 'لم يصل الرد بعد');
  if (await offerRetry({ kind: loaded.kind, message, title })) return untilKnown(ask);
  return loaded.kind === 'refused' ? null : undefined;
}

/** Why what the member wanted to do isn't there any more. */
export function tellMovedOn({ orderStatusStr }: RentalOrder): void {
  showSnackbar(
    orderStatusStr,
    pair('This order has changed since then.', 'تغيّرت حالة هذا الطلب منذ ذلك الحين.'),
  );
}
