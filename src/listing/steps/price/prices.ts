import type { AddItemForm, FormChanges } from '../../add_item_form.ts';

const daysOfWeek = 7;
const weeksOfMonth = 4;

/** A price is sent as a whole number, without zeros before it. */
function writePrice(amount: number): string {
  return amount > 0 ? String(Math.trunc(amount)) : '';
}

/** The longer periods follow the day, until the lender makes them cheaper. */
export function changeDayPrice(typed: string): FormChanges {
  return { rentalPerDay: writePrice(Number(typed)), ...changeWeekPrice(String(Number(typed) * daysOfWeek)) };
}

export function changeWeekPrice(typed: string): FormChanges {
  return {
    rentalPerWeek: writePrice(Number(typed)),
    ...changeMonthPrice(String(Number(typed) * weeksOfMonth)),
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
    ...(form.securityDepositFlag ? [form.securityDepositValue] : []),
  ];
  return asked.every((price) => Number(price) > 0);
}
