import { expect, test } from 'vitest';

import { changeDayPrice, changeMonthPrice, changeWeekPrice } from './prices.ts';

test('a longer period costs as many days and weeks as it has, until the lender says otherwise', () => {
  expect(changeDayPrice('0120')).toEqual({
    rentalPerDay: '120',
    rentalPerWeek: '840',
    rentalPerMonth: '3360',
  });
  expect(changeWeekPrice('700')).toEqual({ rentalPerWeek: '700', rentalPerMonth: '2800' });
  expect(changeMonthPrice('')).toEqual({ rentalPerMonth: '' });
  expect(changeDayPrice('')).toEqual({ rentalPerDay: '', rentalPerWeek: '', rentalPerMonth: '' });
});
