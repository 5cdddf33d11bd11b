import { expect, test } from 'vitest';

import { ProductDetails } from '#backend/models/product.ts';

import { buildSaveProductRequest } from '../saving/save_request.ts';
import { loadItemIntoForm } from './load_item.ts';

const details = {
  id: 'tent',
  subCategoriesList: ['tents'],
  stepNumber: 10,
  quantity: 3,
  minRental: 2,
  maxRental: 0,
  minRentalPeriod: 5,
  // What renters pay, with the platform's share, stands beside what the lender asks.
  ...{ rentalPerDay: 115, rentalPerWeek: 690, rentalPerMonth: 2300, rentalPerHour: 23 },
  ...{ originalRentalPerDay: 100, originalRentalPerWeek: 600, originalRentalPerMonth: 2000 },
  ...{ rentalPerHourFlag: true, originalRentalPerHour: 20 },
  scheduleType: 'Customized',
  freeDeliveryFlag: true,
};

test('an item goes back to the back end as it came', () => {
  const days = [{ dayNumber: 5, hours: [{ from: '09:00:00', to: '17:59:00' }] }];
  const form = loadItemIntoForm(ProductDetails.read({ details, Days: days }), []);
  expect(buildSaveProductRequest(form, [], true)).toMatchObject({
    id: 'tent',
    categoryIds: ['tents'],
    Quantity: '3',
    minRental: '2',
    maxRental: '90',
    minRentalPeriod: '5',
    rentalPerDay: '100',
    rentalPerWeek: '600',
    rentalPerMonth: '2000',
    rentalPerHourFlag: true,
    rentalPerHour: '20',
    scheduleType: 'Customized',
    days: [{ DayNumber: 5, Hours: [{ From: '09:00:00', To: '17:59:00' }] }],
    FreeDeliveryFlag: true,
    DeliveryFeesLessThen25: '0',
  });
});

test('a lender who takes a fee doesn’t deliver for nothing, whatever the item says', () => {
  const charged = { ...details, deliveryFeesLessThen25: 15, deliveryFeesMoreThen25: 30 };
  const form = loadItemIntoForm(ProductDetails.read({ details: charged }), []);
  expect(buildSaveProductRequest(form, [], false)).toMatchObject({
    FreeDeliveryFlag: false,
    DeliveryFeesLessThen25: '15',
    DeliveryFeesMoreThen25: '30',
  });
});
