import { counted } from '#core/counted_words.ts';
import { pair } from '#core/language.ts';
import { longestRunOf } from '#items/longest_rental.ts';
import { daysOfSchedule } from '#items/schedule_types.ts';

import type { AddItemForm } from '../../add_item_form.ts';

/** Days in a row for which the item can be had by its schedule, as far as the lender has chosen one. */
export function longestScheduled({ rentalPerHourFlag, availability }: AddItemForm): number {
  const { scheduleType, days } = availability;
  if (!rentalPerHourFlag || !scheduleType) return Infinity;
  if (scheduleType !== 'Customized') return longestRunOf(daysOfSchedule[scheduleType]);
  return longestRunOf(days.map(({ dayNumber }) => dayNumber));
}

/** Nobody could ever rent an item by the day whose shortest rental is longer than its schedule allows. */
export function scheduleProblem(form: AddItemForm): string | null {
  const [longest, least] = [longestScheduled(form), Number(form.minRental)];
  if (least <= longest) return null;
  const [longestText, arabicLongest] = counted(longest, 'day');
  const [leastText, arabicLeast] = counted(least, 'day');
  return pair(
    `Your schedule allows ${longestText} in a row, but the item is rented for at least ${leastText}. Change the schedule, or the minimum under Item Details.`,
    `أطول مدة متتالية يتيحها جدولك هي ${arabicLongest}، لكن أقل مدة لتأجير الغرض هي ${arabicLeast}. قم بتعديل الجدول، أو الحد الأدنى في تفاصيل الغرض.`,
  );
}
