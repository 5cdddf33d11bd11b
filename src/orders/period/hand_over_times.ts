import type { HourSlot } from '#backend/models/order.ts';
import { daysBetween } from '#core/day_arithmetic.ts';
import { formatTimeOfDay } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { type MarketTime, marketTime } from '#core/market_time.ts';
import { readHour, readPlainDate } from '#core/plain_date.ts';

import { countDays, type RentalPeriod } from './rental_period.ts';

/** A part of the day in which the renter would like to get or return the item. */
export interface TimeSlot {
  readonly label: () => string;
  readonly from: string;
  readonly to: string;
}

export const timeSlots: readonly TimeSlot[] = [
  { label: () => '9 AM - 12 PM', from: '09:00', to: '12:00' },
  { label: () => '12 PM - 3 PM', from: '12:00', to: '15:00' },
  { label: () => '3 PM - 6 PM', from: '15:00', to: '18:00' },
  // The marks keep "PM" behind its hour.
  { label: () => pair('After 6 PM', 'بعد \u20666 PM\u2069'), from: '18:00', to: '23:00' },
];

/** When the item can be received. */
export function receiveSlotsOf(period: RentalPeriod | null, now?: MarketTime): readonly TimeSlot[] {
  return period?.rentForDays ? slotsToCome(period.fromDate, now) : timeSlots;
}

/** When the item can come back. What was received on the same day can't come back before that. */
export function returnSlotsOf(
  receive: readonly TimeSlot[],
  period: RentalPeriod | null,
  now?: MarketTime,
): readonly TimeSlot[] {
  if (!period?.rentForDays) return timeSlots;
  const earliest = countDays(period) === 1 ? timeSlots.findIndex((slot) => receive.includes(slot)) : 0;
  return slotsToCome(period.toDate, now).filter((slot) => timeSlots.indexOf(slot) >= earliest);
}

/** Of today's, those that haven't ended. */
function slotsToCome(day: string, { today, hour }: MarketTime = marketTime()): readonly TimeSlot[] {
  const date = readPlainDate(day);
  const isToday = date !== null && daysBetween(today, date) === 0;
  return isToday ? timeSlots.filter(({ to }) => hour < Number(readHour(to))) : timeSlots;
}

export function slotsOf(times: readonly (HourSlot | null)[]): TimeSlot[] {
  return timeSlots.filter((slot) => times.some((time) => readHour(time?.fromHour) === readHour(slot.from)));
}

/** As they are sent. */
export function hourSlotsOf(slots: readonly TimeSlot[]): HourSlot[] {
  return slots.map(({ from, to }) => ({ fromHour: from, toHour: to }));
}

/** "9:00 AM - 12:00 PM". */
export function timeLabel({ fromHour, toHour }: HourSlot): string {
  return [fromHour, toHour].map((text) => formatTimeOfDay(readHour(text) ?? 0, 0)).join(' - ');
}

export function flexibleTimesText(): string {
  return pair(
    'I am flexible with time to\nreceive and return the item.',
    'أنا مرن مع وقت استلام الغرض وإرجاعه.',
  );
}

export function receiveTimeTitle(): string {
  return pair('Preferred time to receive the item', 'الوقت المفضل لاستلام الغرض');
}

export function returnTimeTitle(): string {
  return pair('Preferred time to return the item', 'الوقت المفضل لإرجاع الغرض');
}
