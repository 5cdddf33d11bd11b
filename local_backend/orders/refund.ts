import type { Order } from '../tables.ts';

/** What its renter is told when an agreed rental is cancelled. Cash is only paid once the item comes: then it's nothing. */
export function refundText({ paymentId, extensions }: Order): readonly [english: string, arabic: string] {
  const payments = [paymentId, ...extensions.map(({ payment }) => payment?.paymentId)];
  if (!payments.includes('payment-online')) return ['', ''];
  return [
    'Everything you have paid will be back on your card within five working days.',
    'ستستعيد كامل المبلغ على بطاقتك خلال خمسة أيام عمل.',
  ];
}
