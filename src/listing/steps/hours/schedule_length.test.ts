/*
 * Checks that a shortest rental in days is compared with the days in a row that the schedule
 * allows, and that step 4 stays done only while the two fit.
 */
import { expect, test } from 'vitest';

import { emptyForm } from '../../add_item_form.ts';
import { withAnswers } from '../../add_item_steps.ts';
import { chooseSchedule, noAvailability, toggleDay } from './hourly_availability.ts';
import { scheduleProblem } from './schedule_length.ts';

const weekends = chooseSchedule(noAvailability, 'Weekends');
/**
 * Days 5, 6 and 0 are Friday, Saturday and Sunday, a run of three across the end of the week,
 * though the list holds them as 0, 5, 6.
 */
const fridayToSunday = [0, 5, 6].reduce(toggleDay, chooseSchedule(noAvailability, 'Customized'));

test.each([
  ['2', weekends, null],
  ['3', weekends, 'Your schedule allows 2 days in a row'],
  ['3', fridayToSunday, null],
  ['4', fridayToSunday, 'Your schedule allows 3 days in a row'],
  ['30', chooseSchedule(noAvailability, 'Daily'), null],
  ['30', noAvailability, null],
])('at least %s days with the schedule %j', (minRental, availability, problem) => {
  const details = { itemConditionId: 'new', packageDimensions: 'small', minRental, maxRental: '60' };
  const form = { ...emptyForm, ...details, rentalPerHourFlag: true, doneSteps: [4] as const };
  // Only the words before the first comma are compared.
  expect(scheduleProblem({ ...form, availability })?.split(',')[0] ?? null).toBe(problem);
  expect(scheduleProblem({ ...form, availability, rentalPerHourFlag: false })).toBeNull();
  // It can't be published until the details or the schedule are others.
  const scheduled = withAnswers(form, 6, { availability });
  expect(scheduled.doneSteps.includes(4)).toBe(problem === null);
  // Taking the schedule away makes step 4 done again, even after the problem had removed it.
  expect(withAnswers(scheduled, 6, { availability: noAvailability }).doneSteps).toContain(4);
});
