import type { RentalListItem } from '#backend/models/rentals.ts';
import { formatDisplayDate } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { readPlainDate } from '#core/plain_date.ts';
import { isTurnIn, type RentalsList } from '#orders/order_statuses.ts';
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

export function statusActionLabel(
  rental: Pick<RentalListItem, 'orderStatus' | 'confirmReturnItem'>,
  list: RentalsList,
): string {
  const hasBroughtBack = list === 'renting' && rental.confirmReturnItem === false;
  return isTurnIn(list, rental) && !hasBroughtBack ? pair('Take Action', 'تحقق') : viewDetailsLabel();
}

export function viewDetailsLabel(): string {
  return pair('View Details', 'عرض التفاصيل');
}
