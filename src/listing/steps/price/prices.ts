/*
 * Turns a typed price into changes for the form, and tells whether its prices are complete. A
 * shorter period can move the longer ones, never the other way round. A period that is left out of
 * the result keeps its price, which is how a discount survives.
 */
import { validateField } from '#core/validators.ts';

import type { AddItemForm, FormChanges } from '../../add_item_form.ts';

/**
 * With a month of 28 days, both ways of reaching it agree: 120 × 28 and 840 × 4 are 3360.
 */
const daysOfWeek = 7;
const weeksOfMonth = 4;
const daysOfMonth = daysOfWeek * weeksOfMonth;

/** A price is sent as a whole number, without zeros before it. */
function writePrice(amount: number): string {
  // NaN, from text that isn't a number, fails this comparison as 0 does, so both give an empty
  // field; 12.9 is cut to 12.
  return amount > 0 ? String(Math.trunc(amount)) : '';
}

type PricesBefore = Pick<AddItemForm, 'rentalPerDay' | 'rentalPerWeek' | 'rentalPerMonth'>;

/** The longer periods follow the day, unless the lender had made them cheaper when they began to type. */
export function changeDayPrice(typed: string, before: PricesBefore): FormChanges {
  const { rentalPerDay, rentalPerWeek, rentalPerMonth } = before;
  // The comparison needs the day's price from before the typing: at 100 a day, a week of 700
  // follows and one of 600 doesn't. An empty price counts as 0 and follows, too.
  const follows = (price: string, days: number): boolean =>
    Number(price) === 0 || Number(price) === Number(rentalPerDay) * days;
  const priceOf = (days: number): string => writePrice(Number(typed) * days);
  return {
    rentalPerDay: priceOf(1),
    ...(follows(rentalPerWeek, daysOfWeek) && { rentalPerWeek: priceOf(daysOfWeek) }),
    ...(follows(rentalPerMonth, daysOfMonth) && { rentalPerMonth: priceOf(daysOfMonth) }),
  };
}

export function changeWeekPrice(typed: string, { rentalPerWeek, rentalPerMonth }: PricesBefore): FormChanges {
  const week = Number(typed);
  const month = Number(rentalPerMonth);
  // The same rule from the week: 2800 follows a week of 700, 2500 doesn't.
  const follows = month === 0 || month === Number(rentalPerWeek) * weeksOfMonth;
  return {
    rentalPerWeek: writePrice(week),
    ...(follows && { rentalPerMonth: writePrice(week * weeksOfMonth) }),
  };
}

export function changeMonthPrice(typed: string): FormChanges {
  return { rentalPerMonth: writePrice(Number(typed)) };
}

export function arePricesComplete(form: AddItemForm): boolean {
  const asked = [
    form.rentalPerDay,
    form.rentalPerWeek,
    form.rentalPerMonth,
    ...(form.rentalPerHourFlag ? [form.rentalPerHour] : []),
  ];
  // A deposit that isn't asked for can't hold the step up; otherwise null means that the validator
  // has no complaint.
  const isDepositFine =
    !form.securityDepositFlag || validateField('securityDeposit', form.securityDepositValue) === null;
  return isDepositFine && asked.every((price) => Number(price) > 0);
}
