/*
 * Checks that the ids in an item's record are turned into the market's configured words. The
 * options of the local back end are put into appValues first, because the lookups search there and
 * not in anything passed to them.
 */
import { beforeAll, expect, test } from 'vitest';

import { DeliveryMethodOption, ItemConditionOption } from '#backend/models/configuration.ts';
import { Product } from '#backend/models/product.ts';
import { appValues } from '#core/app_values.ts';

import {
  deliveryMethods,
  itemConditions,
  packageDimensions,
} from '../../local_backend/market/configuration/options.ts';
import { kindOfOption } from './delivery_kinds.ts';
import { findItemCondition, findPackageDimension, productDeliveryMethods } from './item_lookups.ts';

beforeAll(() => {
  // Keeps the first of the two titles, the one that the expected words are in.
  const read = ({ id, title: [title] }: { id: string; title: readonly [string, string] }) =>
    ItemConditionOption.of({ id, title });
  appValues.configuredProductConditions = itemConditions.map(read);
  appValues.configuredPackageDimensions = packageDimensions.map(read);
  // The type is kept here because the lookup sorts by it.
  appValues.configuredDeliveryMethods = deliveryMethods.map(({ id, type }) =>
    DeliveryMethodOption.of({ id, type }),
  );
});

// An unknown id gives undefined, or drops out of the list of methods. The second case names zumbal
// before lender and gets them back the other way round, as the record's order doesn't count.
test.each([
  [{}, [undefined, undefined], []],
  [
    {
      itemConditionId: 'condition-like-new',
      packageDimensions: 'size-small',
      deliveryMethods: ['delivery-zumbal', 'delivery-lender'],
    },
    ['Like new', 'Small'],
    ['lender', 'zumbal'],
  ],
  [
    { itemConditionId: 'gone', packageDimensions: 'gone', deliveryMethods: ['gone', 'delivery-zumbal'] },
    [undefined, undefined],
    ['zumbal'],
  ],
])('the words for what an item is are those of the market: %j', (record, words, bringers) => {
  const item = Product.of(record);
  expect([findItemCondition(item)?.title, findPackageDimension(item)?.title]).toEqual(words);
  expect(productDeliveryMethods(item).map(kindOfOption)).toEqual(bringers);
});
