/*
 * Turns choices from the filter sheet into request bodies and compares them with the expected
 * ones. Each row names only what differs from no choices at all and from the empty body. The ids
 * come from the lists on appValues, which are filled before each test.
 */
import { beforeEach, expect, test } from 'vitest';

import { DeliveryMethodOption, OrderStatusItem } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';

import { filterBody, type ItemsChoices, noChoices } from './items_filter.ts';

const status = (value: string): OrderStatusItem => OrderStatusItem.of({ id: `id of ${value}`, value });

beforeEach(() => {
  appValues.configuredProductStatuses = ['Available', 'Draft'].map(status);
  // Both lists have a Draft, under different ids, so that a lookup in the wrong list shows:
  // 'draft' must give "id of Draft", not "order's Draft".
  appValues.configuredOrderStatuses = ['Draft', 'OnRent'].map((value) => ({
    ...status(value),
    id: `order's ${value}`,
  }));
  appValues.configuredDeliveryMethods = ['Zumbal', 'Lender'].map((type) =>
    DeliveryMethodOption.of({ id: `by ${type}`, type }),
  );
});

test.each<[Partial<ItemsChoices>, object]>([
  [{}, {}],
  [{ isCheapestFirst: true }, { priceSort: 'asc' }],
  [
    { isCheapestFirst: false, hasSecurityDeposit: false },
    { priceSort: 'desc', hasSecurityDeposit: false },
  ],
  // An item's own statuses and those of rentals are configured apart. One that isn't configured has no id to send.
  [
    { statuses: ['onRent', 'draft', 'freezed', 'available'] },
    { itemsStatuses: ["order's OnRent", 'id of Draft', 'id of Available'] },
  ],
  [
    { deliveryMethods: ['lender', 'borrowerPickUp', 'zumbal', 'free'] },
    { deliveryMethodIds: ['by Lender', 'by Zumbal'], borrowerWillPickupFlag: true, freeDelivery: true },
  ],
])('%j asks for %j', (choices, asked) => {
  // Texts are compared, so the order of keys and ids counts too. What a row overrides keeps its
  // place among the defaults.
  expect(JSON.stringify(filterBody({ ...noChoices, ...choices }))).toBe(
    JSON.stringify({
      keyword: '',
      key: null,
      priceSort: null,
      itemsStatuses: [],
      deliveryMethodIds: [],
      hasSecurityDeposit: null,
      borrowerWillPickupFlag: false,
      freeDelivery: false,
      ...asked,
    }),
  );
});
