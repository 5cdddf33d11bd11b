import { pair } from '#core/language.ts';
import { longestRunOf } from '#items/longest_rental.ts';
import { daysOfSchedule } from '#items/schedule_types.ts';

import type { AddItemForm } from '../../add_item_form.ts';

/** Days in a row for which the item can be had by its schedule, as far as the lender has chosen one. */
export function longestScheduled({ rentalPerHourFlag, availability }: AddItemForm): number {
  const { scheduleType, days } = availability;
  if (!rentalPerHourFlag || !scheduleType) return Infinity;
  if (scheduleType !== 'Customized') return longestRunOf(daysOfSchedule[scheduleType]);
  return days.length > 0 ? longestRunOf(days.map(({ dayNumber }) => dayNumber)) : Infinity;
}

/** Nobody could ever rent an item by the day whose shortest rental is longer than its schedule allows. */
export function scheduleProblem(form: AddItemForm): string | null {
  const longest = longestScheduled(form);
  if (Number(form.minRental) <= longest) return null;
  return pair(
    `Your schedule allows ${longest} ${longest === 1 ? 'day' : 'days'} in a row, but the minimum rental period is ${form.minRental} days. Please change one of them.`,
    `أطول مدة متتالية يتيحها جدولك هي ${longest === 1 ? 'يوم واحد' : longest === 2 ? 'يومان' : `${longest} أيام`}، والحد الأدنى لمدة التأجير هو ${form.minRental} أيام. الرجاء تعديل أحدهما.`,
  );
}
