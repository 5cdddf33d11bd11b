import type { RentalOrder } from '#backend/models/order.ts';
import { currentMember } from '#core/current_member.ts';

/** What events about an order tell alike, under the same keys. */
export const categoryFacts = ({ productCategories }: RentalOrder) => ({
  category_id: productCategories.map(({ id }) => id),
  category_name: productCategories.map(({ analyticsName }) => analyticsName),
});

export const periodFacts = (order: RentalOrder) => ({
  rent_dates: order.rentForDaysFlag ? `${order.fromDate} - ${order.toDate}` : order.day,
  period_hours: order.periodHours,
  period: order.period,
  period_unit: order.periodUnit,
});

/** Who rents from whom, told by the renter. */
export function renterAndLender({ lenderId }: RentalOrder): string {
  return `Borrower: ${currentMember.value?.memberId ?? ''} - Lender: ${lenderId ?? ''}`;
}
