import type { HourSlot, RentalOrder } from '#backend/models/order.ts';
import { unitOf, counted } from '#core/counted_words.ts';
import { readPlainDate, writePlainDate } from '#core/plain_date.ts';

import type { DaySpan } from '../frozen_days.ts';
import { refuse, refuseTerms } from '../refusal.ts';
import type { Product } from '../tables.ts';
import { offeredHours, plannedDays } from './availability.ts';
import {
  addDays,
  clockTime,
  daysFrom,
  hasBegun,
  hourText,
  isHourly,
  lengthOf,
  type Period,
  today,
} from './period.ts';

type Asked = Pick<RentalOrder, 'rentForDaysFlag' | 'fromDate' | 'toDate' | 'day' | 'rentalHours'>;

/** The days or hours of a request, or a refusal when they make no sense. */
export function readPeriod(asked: Asked): Period {
  return asked.rentForDaysFlag === false ? readHours(asked) : readDays(asked);
}

/** Refuses what the lender doesn't offer. The schedule comes last: looking at each day of a thousand years takes long. */
export function confirmPeriod(period: Period, product: Product): void {
  confirmLength(period, product);
  if (hasBegun(period)) refuseTerms('This time has passed already.', 'هذا الوقت قد مضى.');
  confirmPlanned(period);
  confirmSchedule(period, product);
}

interface HandOver extends Period {
  readonly receiveTimes: readonly HourSlot[];
  readonly returnTimes: readonly HourSlot[];
}

/** Refuses to tell a lender that the renter would like to come at a time of today that has passed. */
export function confirmHandOver({ receiveTimes, returnTimes, ...period }: HandOver): void {
  if (isHourly(period)) return;
  const now = clockTime(Date.now());
  const havePassed = (date: string, times: readonly HourSlot[]) =>
    date === now.date && times.some(({ toHour }) => toHour !== null && toHour <= now.time);
  if (havePassed(period.fromDate, receiveTimes) || havePassed(period.toDate, returnTimes)) {
    refuseTerms(
      'A pickup time that you prefer has passed. Please choose another one.',
      'مضى وقت من أوقات الاستلام التي تفضلها. الرجاء اختيار وقت آخر.',
    );
  }
}

/** No calendar shows more than the coming year. */
export function confirmPlanned({ fromDate, toDate }: DaySpan): void {
  if (fromDate < today() || toDate > addDays(today(), plannedDays))
    refuseTerms(
      'Please choose days within the next 12 months.',
      'الرجاء اختيار أيام خلال الأشهر الاثني عشر القادمة.',
    );
}

export function readDays({ fromDate, toDate }: Pick<Asked, 'fromDate' | 'toDate'>): Period {
  const from = dateIn(fromDate);
  const to = toDate ? dateIn(toDate) : from;
  if (to < from) refuse('The last day comes before the first.', 'اليوم الأخير يسبق اليوم الأول.');
  return { fromDate: from, toDate: to, fromHour: null, toHour: null };
}

function readHours({ day, rentalHours }: Asked): Period {
  const date = dateIn(day);
  const hours = (rentalHours ?? [])
    .map(({ fromHour }) => parseInt(fromHour ?? '', 10))
    .toSorted((a, b) => a - b);
  const [first] = hours;
  if (first === undefined || hours.some((hour, index) => hour !== first + index)) {
    refuse('Please choose consecutive hours.', 'الرجاء اختيار ساعات متتالية.');
  }
  return { fromDate: date, toDate: date, fromHour: first, toHour: first + hours.length };
}

/** An item with a schedule is rented on its days of the week alone, also by the day. */
function confirmSchedule(period: Period, product: Product): void {
  const { fromDate, toDate, fromHour, toHour } = period;
  if (fromHour === null || toHour === null) {
    if (daysFrom(fromDate, toDate).some((date) => offeredHours(product, date).length === 0)) {
      refuseTerms('The item isn’t available on some of these days.', 'هذا الغرض غير متاح في بعض هذه الأيام.');
    }
    return;
  }
  if (product.pricePerHour === null) {
    refuseTerms('This item isn’t rented by the hour.', 'هذا الغرض لا يؤجر بالساعة.');
  }
  const offered = offeredHours(product, fromDate).filter((hour) => hour >= fromHour && hour < toHour);
  if (offered.length < toHour - fromHour) {
    refuseTerms('The item isn’t offered at these hours.', 'هذا الغرض غير متاح في هذه الساعات.');
  }
}

function confirmLength(period: Period, { minimumDays, maximumDays, minimumHours }: Product): void {
  const length = lengthOf(period);
  if (isHourly(period)) {
    const least = minimumHours ?? 1;
    const [english, arabic] = counted(least, 'hour');
    if (length < least) refuseTerms(`Please rent it for at least ${english}.`, `أقل مدة للإيجار ${arabic}.`);
    return;
  }
  if (length < minimumDays || length > maximumDays) {
    const [english, arabic] = unitOf(maximumDays, 'day');
    refuseTerms(
      `This item is rented for ${minimumDays} to ${maximumDays} ${english}.`,
      `يؤجر هذا الغرض من ${minimumDays} إلى ${maximumDays} ${arabic}.`,
    );
  }
}

/** What a running rental is to be extended by: days or hours that go on where it ends. */
export function readExtension(asked: Asked, order: Period, product: Product): Period {
  const added = isHourly(order) ? readHours(asked) : readDays(asked);
  const goesOn = isHourly(order)
    ? added.fromDate === order.toDate && added.fromHour === order.toHour
    : added.fromDate === addDays(order.toDate, 1);
  if (!goesOn) {
    refuse('An extension begins where the rental ends.', 'يجب أن يبدأ التمديد من نهاية فترة الإيجار.');
  }
  confirmLength({ ...order, toDate: added.toDate, toHour: added.toHour }, product);
  confirmPlanned(added);
  confirmSchedule(added, product);
  return added;
}

function dateIn(text: string): string {
  const date = readPlainDate(text);
  return date ? writePlainDate(date) : refuse('Please choose the days first.', 'الرجاء اختيار الأيام أولاً.');
}

/** Each hour of a rental by the hour, as the client counts them. */
export function hourSlots({ fromHour, toHour }: Pick<Period, 'fromHour' | 'toHour'>) {
  if (fromHour === null || toHour === null) return [];
  return Array.from({ length: toHour - fromHour }, (_, index) => ({
    fromHour: hourText(fromHour + index),
    toHour: hourText(fromHour + index + 1),
  }));
}
