/*
 * Checks how a rental period is priced, when its days and hours are free and which slots are left
 * for receiving and returning. The tests build items with itemWith and dates with day; the item
 * named week carries most of the calendar cases, which rely on 6 December 2026 being a Sunday.
 * Markup rate and language are state that the tests share, so the reset after each test and the
 * order of the tests matter.
 */
import { afterEach, expect, test } from 'vitest';

import type { DateHours } from '#backend/models/lists.ts';
import { type Product, ProductDetails } from '#backend/models/product.ts';
import type { Part } from '#backend/models/record.ts';
import { appValues } from '#core/app_values.ts';
import { applyLanguageCode } from '#core/language.ts';
import { readPlainDate, type PlainDate } from '#core/plain_date.ts';

import { type RentalItem, rentalItemOf } from '../request/rental_item.ts';
import { areAvailable, availabilityOf, buildHourCells, isExcluded } from './availability.ts';
import { receiveSlotsOf, returnSlotsOf, timeSlots } from './hand_over_times.ts';
import { toggleHour } from './hour_choice.ts';
import {
  daysPeriod,
  daysPeriodProblem,
  daysStillFree,
  dayStillFree,
  hasBegun,
  hourTextsOf,
  hoursPeriod,
  selectedLengthText,
} from './rental_period.ts';
import { computeRentalPrice, splitRentalDays } from './rental_price.ts';

// The markup cases end with a rate of "15" in appValues. Without this reset the next test, which
// expects 36 * 50, would see marked-up prices.
afterEach(() => {
  appValues.configuredMarkupRate = null;
});

function itemWith(details: Part<Product>, around: Part<ProductDetails> = {}): RentalItem {
  return rentalItemOf(ProductDetails.of({ details, ...around }));
}

/**
 * A date that can't be read fails here with its text, and callers need no null check. Text after
 * the date is accepted, as in "2026-12-01 20".
 */
function day(text: string): PlainDate {
  const date = readPlainDate(text);
  if (!date) throw new Error(`"${text}" is no date`);
  return date;
}

const priced = itemWith({
  rentalPerHour: 14.2,
  rentalPerDay: 49.2,
  rentalPerWeek: 300.01,
  rentalPerMonth: 1000,
});

// A longer unit is charged only once it is full, and nothing caps the sum at its price: 27 days
// are 3 weeks and 6 days, 903 + 300 = 1203, while 28 days cost 1000.
test.each([
  [1, 50],
  [6, 300],
  [7, 301],
  [8, 351],
  [14, 602],
  [27, 3 * 301 + 6 * 50],
  [28, 1000],
  [29, 1050],
  [35, 1301],
  [56, 2000],
])('%d days cost whole months, weeks and days: %d', (days, price) => {
  expect(computeRentalPrice(priced, { days })).toBe(price);
});

test('hours cost the price of an hour each, rounded up', () => {
  expect(computeRentalPrice(priced, { hours: 3 })).toBe(45);
});

test.each([
  ['15', { rentalPerDay: 100 }, 3, 345],
  ['10', { rentalPerDay: 60, rentalPerWeek: 333 }, 7, 367],
  ['15', { rentalPerDay: 27 }, 3, 96],
  ['12', { rentalPerDay: 99.2 }, 1, 112],
  [null, { rentalPerDay: 100 }, 1, 100],
  ['much', { rentalPerDay: 100 }, 1, 100],
  // What the back end names counts, and the rate only for the rest.
  ['15', { rentalPerDay: 100, markedUpPerDay: 109.2, rentalPerWeek: 500 }, 8, 575 + 110],
])('with a markup of %s, %j costs a renter for %d days: %d', (rate, prices, days, expected) => {
  appValues.configuredMarkupRate = rate;
  expect(computeRentalPrice(itemWith(prices), { days })).toBe(expected);
});

// 36 days split into a month, a week and a day and still come to 36 day prices. With a price for
// the week, a month is 4 * 300 = 1200, not 28 * 50 = 1400.
test('without a price of its own, a week costs its days and a month its weeks', () => {
  expect(computeRentalPrice(itemWith({ rentalPerDay: 50 }), { days: 36 })).toBe(36 * 50);
  expect(computeRentalPrice(itemWith({ rentalPerDay: 50, rentalPerWeek: 300 }), { days: 28 })).toBe(1200);
});

test.each([
  [5, { months: 0, weeks: 0, days: 5 }],
  [14, { months: 0, weeks: 2, days: 0 }],
  [30, { months: 1, weeks: 0, days: 2 }],
  [111, { months: 3, weeks: 3, days: 6 }],
])('%d days are split into months of four weeks', (days, split) => {
  expect(splitRentalDays(days)).toEqual(split);
});

/**
 * Monday the 7th offers 9, 10, 11, 14 and 15, less the taken 10: a range that begins at 09:30
 * includes hour 9, an end at 11:59 still includes 11, and an end at 16:00 leaves out 16.
 */
const week = itemWith(
  {
    rentalPerHourFlag: true,
    minRental: 2,
    maxRental: 5,
    nonAvailableDates: ['2026-12-09T00:00:00'],
    nonAvailableDateHours: [{ date: '2026-12-07T00:00:00', hours: [10] }],
  },
  {
    // Sunday to Thursday, with a break at noon on Mondays. The other days come without hours.
    Days: [0, 1, 2, 3, 4, 5, 6].map((dayNumber) => ({
      dayNumber,
      hours:
        dayNumber === 1
          ? [
              { from: '09:30', to: '11:59:00' },
              { from: '14:00:00', to: '16:00:00' },
            ]
          : dayNumber > 4
            ? []
            : [{ from: '21:00', to: '23:59' }],
    })),
  },
);

// Each excluded day has a cause of its own: the 11th is a Friday, the 9th is among the item's
// taken dates, and the 10th is an offered Thursday that only the list for the wanted quantity
// blocks.
test.each([
  ['a day of the week that the lender offers', '2026-12-06', false],
  ['a day of the week that they don’t offer', '2026-12-11', true],
  ['a day that is taken', '2026-12-09', true],
  ['a day on which that many can’t be had', '2026-12-10', true],
])('%s', (_case, text, excluded) => {
  const availability = availabilityOf(week, 'days', { days: ['2026-12-10'], hours: null });
  expect(isExcluded(availability, day(text))).toBe(excluded);
});

test('a day of which an hour is taken is still there for other hours, but not as a whole', () => {
  const partlyTaken = day('2026-12-07');
  expect(isExcluded(availabilityOf(week, 'hours'), partlyTaken)).toBe(false);
  expect(isExcluded(availabilityOf(week, 'days'), partlyTaken)).toBe(true);
});

test('whoever wants several finds fewer hours; without their own list, the item’s counts', () => {
  const now = { today: day('2026-12-01'), hour: 20 };
  const freeHours = (hours: DateHours[] | null) =>
    buildHourCells(availabilityOf(week, 'hours', { days: [], hours }), day('2026-12-07'), now)
      .filter(({ available }) => available)
      .map(({ hour }) => hour);
  expect(freeHours(null)).toEqual([9, 11, 14, 15]);
  expect(freeHours([{ date: '2026-12-07', hours: [10, 14, 15] }])).toEqual([9, 11]);
});

// The third value packs the present day and hour into one text, whose last two characters are the
// hour. At 11 on the day itself, hour 11 has already begun, so only 14 and 15 are left.
test.each([
  ['of a coming day, without the break and what is taken', '2026-12-07', '2026-12-01 20', [9, 11, 14, 15]],
  ['of today, without those that have begun', '2026-12-07', '2026-12-07 11', [14, 15]],
  ['to the end of a day', '2026-12-08', '2026-12-01 20', [21, 22, 23]],
  ['of an excluded day', '2026-12-09', '2026-12-01 20', []],
])('the hours %s', (_case, text, now, hours) => {
  const cells = buildHourCells(availabilityOf(week, 'hours'), day(text), {
    today: day(now),
    hour: Number(now.slice(-2)),
  });
  expect(cells.filter(({ available }) => available).map(({ hour }) => hour)).toEqual(hours);
});

const tooShortOrLong = 'Minimum rent period: 2 days.\nMaximum rent period: 5 days.';

// Length is checked before the days: the 6th to the 12th holds excluded days too, but its 7 days
// bring up the limits. From the 8th to the 10th both ends are free and the 9th between them is the
// obstacle; in the case after it, the 9th is an end itself.
test.each([
  ['2026-12-13', '2026-12-15', null],
  ['2026-12-13', '2026-12-17', null],
  ['2026-12-13', '2026-12-13', tooShortOrLong],
  ['2026-12-06', '2026-12-12', tooShortOrLong],
  ['2026-12-08', '2026-12-10', 'You can only book consecutive days'],
  // Free when it was picked, but no longer in the quantity that is wanted now.
  ['2026-12-09', '2026-12-10', 'You can only book consecutive days'],
  [null, null, tooShortOrLong],
])('from %s to %s: %s', (fromDate, toDate, problem) => {
  const period = fromDate && toDate ? ({ rentForDays: true, fromDate, toDate } as const) : null;
  expect(daysPeriodProblem(period, week, availabilityOf(week, 'days'))).toBe(problem);
});

test('an item without a longest rental tells none', () => {
  // A maxRental of 0 sets no upper limit, so the text loses its second line and even 183 days
  // pass.
  const unlimited = itemWith({ minRental: 2, maxRental: 0 });
  const availability = availabilityOf(unlimited, 'days');
  const from = day('2026-12-13');
  expect(daysPeriodProblem(daysPeriod(from, from), unlimited, availability)).toBe(
    'Minimum rent period: 2 days.',
  );
  expect(daysPeriodProblem(daysPeriod(from, day('2027-06-13')), unlimited, availability)).toBeNull();
});

const atNine = { today: day('2026-12-06'), hour: 9 };

test.each([
  ['still free', '2026-12-13', '2026-12-15', true],
  ['from today on', '2026-12-06', '2026-12-07', true],
  ['taken by now', '2026-12-08', '2026-12-10', false],
  ['begun by now', '2026-12-03', '2026-12-06', false],
])('a calendar begins with earlier days only if they can be had: %s', (_case, fromDate, toDate, isFree) => {
  // The taken hour is removed because it would exclude the whole of Monday the 7th for a rental by
  // the day, and the case that begins today would then fail.
  const availability = availabilityOf({ ...week, nonAvailableDateHours: [] }, 'days');
  const period = { rentForDays: true, fromDate, toDate } as const;
  const range = { first: day(fromDate), last: day(toDate) };
  expect(daysStillFree(period, availability, atNine)).toEqual(isFree ? range : null);
});

// The 7th is kept although 10, the very hour chosen, is taken: only the day is checked here, since
// its other hours may be free.
test.each([
  ['2026-12-07', true],
  ['2026-12-06', true],
  ['2026-12-03', false],
  ['2026-12-09', false],
])('and with the earlier day of a rental by the hour: %s', (text, isFree) => {
  const earlier = dayStillFree(hoursPeriod(day(text), [10]), availabilityOf(week, 'hours'), atNine);
  expect(earlier).toEqual(isFree ? day(text) : null);
});

// Null means that the tap is refused, an empty list that nothing is chosen any more. Taking 10
// from 9, 10 and 11 drops 11 as well, which would otherwise stand behind a gap.
test.each([
  ['the first one', [], 10, [10]],
  ['the one before', [10, 11], 9, [9, 10, 11]],
  ['one that leaves a gap', [10, 11], 13, null],
  ['a chosen one: it goes, with those after it', [9, 10, 11], 10, [9]],
  ['the first chosen one', [10, 11], 10, []],
])('a tap on %s', (_case, chosen, hour, expected) => {
  expect(toggleHour(chosen, hour)).toEqual(expected);
});

test('hours are kept in their order, whatever the order of the taps', () => {
  expect(hoursPeriod(day('2026-12-07'), [11, 10]).rentalHours).toEqual([
    { fromHour: '10:00', toHour: '11:00' },
    { fromHour: '11:00', toHour: '12:00' },
  ]);
});

// The app makes one slot per hour and writes "9:00", while the written form is a single slot with
// padded hours. Taking the first start and the last end, both padded, makes them agree.
test('hours read alike before and after the back end has written them', () => {
  const chosen = hoursPeriod(day('2026-12-07'), [9, 10]);
  const written = { ...chosen, rentalHours: [{ fromHour: '09:00', toHour: '11:00' }] };
  expect([chosen, written].map(hourTextsOf)).toEqual([
    ['09:00', '11:00'],
    ['09:00', '11:00'],
  ]);
});

test('the length of a period says whether it is one or several', () => {
  expect([{ days: 1 }, { days: 5 }, { hours: 1 }, { hours: 3 }].map(selectedLengthText)).toEqual([
    '1 selected day',
    '5 selected days',
    '1 selected hour',
    '3 selected hours',
  ]);
});

/**
 * These have to be the very objects of timeSlots, because returnSlotsOf looks them up by identity
 * and a copy would not be found.
 */
const [morning, noon, , evening] = timeSlots;

// On a single day the earliest received slot sets the start: noon has index 1, which leaves
// slice(1). With nothing chosen, findIndex gives -1 and no slot is held back.
test.each([
  ['one day, received at noon', '2026-12-08', [noon], timeSlots.slice(1)],
  ['one day, received in the morning or in the evening', '2026-12-08', [morning, evening], timeSlots],
  ['one day, not chosen yet', '2026-12-08', [], timeSlots],
  ['two days', '2026-12-09', [evening], timeSlots],
])('nothing comes back before it was received: %s', (_case, last, receive, expected) => {
  const period = daysPeriod(day('2026-12-08'), day(last));
  const chosen = receive.filter((slot) => slot !== undefined);
  expect(returnSlotsOf(chosen, period)).toEqual(expected);
});

// A slot is offered until its end hour: the morning one, ending at 12, is there at 11 and gone at
// 12. The empty receive list leaves the clock as the only limit on returns.
test.each([
  [11, 'today', timeSlots, timeSlots],
  [12, 'today', timeSlots.slice(1), timeSlots.slice(1)],
  [22, 'today', [evening], [evening]],
  [23, 'today', [], []],
  [23, 'tomorrow', [], timeSlots],
])(
  'at %i:00 nobody receives an item today at a time that has passed, nor brings it back %s',
  (...expected) => {
    const [hour, last, receive, giveBack] = expected;
    const now = { today: day('2026-12-08'), hour };
    const period = daysPeriod(now.today, day(last === 'today' ? '2026-12-08' : '2026-12-09'));
    expect([receiveSlotsOf(period, now), returnSlotsOf([], period, now)]).toEqual([receive, giveBack]);
  },
);

// The label is a function, so it follows a language applied after timeSlots was built. Arabic
// stays on for the tests below, which compare no texts; those that expect English ones have to
// come before this.
test('"PM" stays behind its hour in Arabic', () => {
  applyLanguageCode('ar');
  expect(evening?.label()).toBe('بعد \u20666 PM\u2069');
});

test.each([
  ['yesterday', daysPeriod(day('2026-12-07'), day('2026-12-09')), true],
  ['today', daysPeriod(day('2026-12-08'), day('2026-12-09')), false],
  ['in this hour', hoursPeriod(day('2026-12-08'), [10, 11]), true],
  ['in the next hour', hoursPeriod(day('2026-12-08'), [11, 12]), false],
])('a rental from %s on can’t be asked for any more: %#', (_case, period, expected) => {
  expect(hasBegun(period, { today: day('2026-12-08'), hour: 10 })).toBe(expected);
});

// Choosing nothing counts as available, while 12, which has no cell, does not.
test('chosen hours go together once one of them is taken', () => {
  const cells = [9, 10, 11].map((hour) => ({ hour, available: hour !== 10 }));
  expect([[9], [9, 10], [], [12]].map((hours) => areAvailable(hours, cells))).toEqual([
    true,
    false,
    true,
    false,
  ]);
});
