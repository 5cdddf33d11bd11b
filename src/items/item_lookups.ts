import type {
  DeliveryMethodOption,
  ItemConditionOption,
  PackageDimensionOption,
} from '#backend/models/configuration.ts';
import type { Product } from '#backend/models/product.ts';
import { appValues } from '#core/app_values.ts';

type Words<Key extends keyof Product> = Pick<Product, Key> | null | undefined;

/** The configured words for the condition of an item. */
export function findItemCondition(item: Words<'itemConditionId'>): ItemConditionOption | undefined {
  if (!item?.itemConditionId) return undefined;
  return appValues.configuredProductConditions.find(({ id }) => id === item.itemConditionId);
}

/** The configured words for how large an item is to carry. */
export function findPackageDimension(item: Words<'packageDimensions'>): PackageDimensionOption | undefined {
  return appValues.configuredPackageDimensions.find(
    ({ id }) => id !== null && id === item?.packageDimensions,
  );
}

/** The configured words for each way in which an item is delivered, always in the same order. */
export function productDeliveryMethods(item: Words<'deliveryMethods'>): DeliveryMethodOption[] {
  const methods = (item?.deliveryMethods ?? []).flatMap((methodId) =>
    appValues.configuredDeliveryMethods.filter(({ id }) => id !== null && id === methodId),
  );
  const typeOf = ({ type }: DeliveryMethodOption): string => type ?? '';
  return methods.sort((one, other) =>
    typeOf(one) < typeOf(other) ? -1 : typeOf(one) > typeOf(other) ? 1 : 0,
  );
}
