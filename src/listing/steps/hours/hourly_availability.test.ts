/*
 * Runs the functions for hourly availability on plain values, often feeding the result of one into
 * the next. Many cases lie on the border where a range is just long enough or just too short, both
 * for hours that hold on all days and for those of a single day, which may end an hour sooner.
 */
import { describe, expect, test } from 'vitest';

import {
  addHours,
  changeDayHours,
  changeMinimum,
  chooseOwnFrom,
  chooseSchedule,
  isAvailabilityComplete,
  noAvailability,
  offeredFromHours,
  offeredToHours,
  readTime,
  toggleDay,
  writeDays,
  writeShortTime,
} from './hourly_availability.ts';

const at = (hour: number, minute = 0) => ({ hour, minute });
const daily = chooseSchedule(noAvailability, 'Daily');
const nineToSix = { ...daily, workingHours: 'own', ownHours: { from: at(9), to: at(17, 59) } } as const;

// Numbers are held between 1 and 12, and an empty text stays empty. A range from 9 has to end in
// hour 9 plus the minimum: 17 for 8, so 17:59 stays, but 18 for 9, so the range is cleared.
test.each([
  ['15', '12', false],
  ['9', '9', false],
  ['8', '8', true],
  ['0', '1', true],
  ['', '', true],
])('a shortest rental of "%s" hours becomes "%s", and nine hours a day are kept: %s', (typed, kept, stay) => {
  const none = { from: null, to: null };
  expect(changeMinimum(nineToSix, typed)).toEqual({
    ...nineToSix,
    minRentalPeriod: kept,
    ...(!stay && { ownHours: none }),
  });
  const byDefault = { ...daily, workingHours: 'default' } as const;
  expect(changeMinimum(byDefault, typed).workingHours).toBe(stay ? 'default' : null);
  // The short range lasts one hour and goes with a minimum above 1. Even 12 asks the long one to
  // end only in hour 9 + 12 - 1 = 20, so 22:59 is kept.
  const [short, long] = [
    { from: at(9), to: at(9, 59) },
    { from: at(9), to: at(22, 59) },
  ];
  const days = [{ dayNumber: 0, hours: [short, long] }];
  expect(changeMinimum({ ...daily, days }, typed).days).toEqual([
    { dayNumber: 0, hours: [Number(kept) > 1 ? none : short, long] },
  ]);
});

test.each([
  ['', 0, 21, 10, 9],
  ['1', 0, 21, 10, 9],
  ['12', 0, 10, 21, 20],
])('with a minimum of "%s" the pickers offer what is left of the day', (minimum, ...hours) => {
  const now = changeMinimum(daily, minimum);
  const { lowest, highest } = offeredFromHours(now);
  const ends = [false, true].map((isOfOneDay) => offeredToHours(now, at(9), isOfOneDay).lowest);
  expect([lowest, highest, ...ends]).toEqual(hours);
});

test('a beginning after which no end is left for the new minimum is chosen again', () => {
  const fromEight = { ...daily, workingHours: 'own', ownHours: { from: at(20), to: null } } as const;
  // Without an end, hour 23 counts as the end: 20 + 3 = 23 is just reached, 20 + 4 = 24 isn't.
  expect(changeMinimum(fromEight, '3').ownHours.from).toEqual(at(20));
  expect(changeMinimum(fromEight, '4').ownHours.from).toBeNull();
});

test('a beginning that leaves too few hours takes the end away', () => {
  expect(chooseOwnFrom(nineToSix, at(17)).ownHours).toEqual({ from: at(17), to: null });
  expect(chooseOwnFrom(nineToSix, at(16)).ownHours).toEqual({ from: at(16), to: at(17, 59) });
});

test('another schedule is answered anew, the same one stays as it is', () => {
  // toBe asks for the very same object, so choosing the current schedule again loses no answers.
  expect(chooseSchedule(nineToSix, 'Daily')).toBe(nineToSix);
  expect(chooseSchedule(nineToSix, 'Weekends')).toEqual({ ...noAvailability, scheduleType: 'Weekends' });
});

describe('customized days', () => {
  const empty = chooseSchedule(noAvailability, 'Customized');

  test('are sent in the order of the week, each with all its hours', () => {
    let now = toggleDay(toggleDay(empty, 2), 0);
    expect([isAvailabilityComplete(now), writeDays(now)]).toEqual([false, []]);
    now = changeDayHours(now, 0, 0, { from: at(9), to: at(12, 59) });
    // One that isn't finished takes nothing from the others.
    expect(writeDays(now)).toEqual([{ DayNumber: 0, Hours: [{ From: '09:00:00', To: '12:59:00' }] }]);
    now = changeDayHours(now, 2, 0, { from: at(16), to: at(21, 59) });
    // The range has to be added first, since changeDayHours only replaces one that exists at that
    // index.
    now = changeDayHours(addHours(now, 0), 0, 1, { from: at(17), to: at(21, 59) });
    expect(isAvailabilityComplete(now)).toBe(true);
    expect(writeDays(now)).toEqual([
      {
        DayNumber: 0,
        Hours: [
          { From: '09:00:00', To: '12:59:00' },
          { From: '17:00:00', To: '21:59:00' },
        ],
      },
      { DayNumber: 2, Hours: [{ From: '16:00:00', To: '21:59:00' }] },
    ]);
    // No range is unfinished when no day is left, so completeness also has to ask for a ticked
    // day.
    expect(isAvailabilityComplete(toggleDay(toggleDay(now, 0), 2))).toBe(false);
  });
});

test('own hours travel without zeros before them, and every form is read', () => {
  expect([writeShortTime(at(9)), writeShortTime(at(17, 59)), writeShortTime(null)]).toEqual([
    '9:0',
    '17:59',
    '',
  ]);
  // Seconds are ignored, and the minute "0" counts as found because it is still a text there, not
  // a number.
  expect(['9:0', '09:00', '09:00:00', '', null].map(readTime)).toEqual([at(9), at(9), at(9), null, null]);
});
