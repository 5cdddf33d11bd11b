import type { RentalListItem } from '#backend/models/rentals.ts';
import { formatDisplayDate } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { readPlainDate } from '#core/plain_date.ts';
import { lookupOrderStatusValue, type OrderStatusWord } from '#orders/order_statuses.ts';
import { wholeHour } from '#orders/period/rental_period.ts';

interface LabelledText {
  readonly label: string;
  readonly value: string;
}

/** When the rental is: from one day to another, or the hours of one day. */
export function periodTexts(rental: RentalListItem): readonly [LabelledText, LabelledText] {
  if (!readPlainDate(rental.rentDay)) {
    return [
      { label: pair('from', 'من'), value: formatDisplayDate(rental.from) },
      { label: pair('to', 'إلى'), value: formatDisplayDate(rental.to) },
    ];
  }
  return [
    { label: pair('Date', 'تاريخ'), value: formatDisplayDate(rental.rentDay) },
    { label: pair('Time', 'الوقت'), value: [rental.fromHour, rental.toHour].map(wholeHour).join(' - ') },
  ];
}

export type RentalsList = 'renting' | 'lending' | 'requests';

/** In which statuses each list says that it is the member's turn. */
const turns: Record<RentalsList, readonly OrderStatusWord[]> = {
  renting: ['pendingreturn'],
  lending: ['onrent', 'pendingapproval', 'ondispute'],
  requests: ['onrent', 'pendingapproval'],
};

export function statusActionLabel(
  { orderStatus, confirmReturnItem }: Pick<RentalListItem, 'orderStatus' | 'confirmReturnItem'>,
  list: RentalsList,
): string {
  const word = lookupOrderStatusValue(orderStatus);
  const hasBroughtBack = list === 'renting' && confirmReturnItem === false;
  const isTheirTurn = word !== '' && turns[list].includes(word) && !hasBroughtBack;
  return isTheirTurn ? pair('Take Action', 'تحقق') : viewDetailsLabel();
}

export function viewDetailsLabel(): string {
  return pair('View Details', 'عرض التفاصيل');
}
