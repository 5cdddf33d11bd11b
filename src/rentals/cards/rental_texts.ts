import type { RentalListItem } from '#backend/models/rentals.ts';
import { formatDisplayDate } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { lookupOrderStatusValue, type OrderStatusWord } from '#orders/order_statuses.ts';

interface LabelledText {
  readonly label: string;
  readonly value: string;
}

/** When the rental is: from one day to another, or the hours of one day. */
export function periodTexts(rental: RentalListItem): readonly [LabelledText, LabelledText] {
  const [from, to] = [periodBoundText(rental, 'from'), periodBoundText(rental, 'to')];
  if (!rental.rentDay) {
    return [
      { label: pair('from', 'من'), value: from },
      { label: pair('to', 'إلى'), value: to },
    ];
  }
  return [
    { label: pair('Date', 'تاريخ'), value: formatDisplayDate(rental.rentDay) },
    { label: pair('Time', 'الوقت'), value: `${from} - ${to}` },
  ];
}

/** A whole hour for a rental by the hour, a day for the others; empty where the back end has none. */
function periodBoundText(rental: RentalListItem, end: 'from' | 'to'): string {
  if (rental.rentDay) {
    const [hour] = (end === 'from' ? rental.fromHour : rental.toHour).split(':');
    return hour ? `${hour}:00` : '';
  }
  return formatDisplayDate(rental[end]);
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
