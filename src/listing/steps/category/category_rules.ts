import { findPackageDimension } from '#items/item_lookups.ts';
import { propertyCategoryId } from '#items/property_category.ts';

/** The back end's own ids. What stands under these categories can't be handled like other items. */
export const heavyEquipmentCategoryId = '129ad892-df1c-4ce4-2a9c-08d563ccc5c3';
export const largeItemCategoryId = '25eee152-1a5f-4347-6fd6-08da0cae2ff4';

const truckSizeId = '35c81012-fb2a-479a-a930-1491b3b2dc0c';

/** What there is to ask about an item. */
export interface CategoryRules {
  readonly quantityApplies: boolean;
  readonly packageDimensionsApply: boolean;
  readonly deliveryStepApplies: boolean;
  readonly platformDeliveryAllowed: boolean;
}

const ordinary: CategoryRules = {
  quantityApplies: true,
  packageDimensionsApply: true,
  deliveryStepApplies: true,
  platformDeliveryAllowed: true,
};

const large: CategoryRules = { ...ordinary, packageDimensionsApply: false, platformDeliveryAllowed: false };

const property: CategoryRules = { ...large, quantityApplies: false, deliveryStepApplies: false };

/** An item that stands under an ordinary category as well is an ordinary one. */
export function categoryRules(categories: readonly { id: string | null }[]): CategoryRules {
  const ids = categories.map(({ id }) => id);
  if (ids.includes(propertyCategoryId)) return property;
  const isLarge = ids.every((id) => id === largeItemCategoryId || id === heavyEquipmentCategoryId);
  return isLarge && ids.length > 0 ? large : ordinary;
}

/** The platform's own delivery has cars only. */
export function needsTruck(packageDimensions: string): boolean {
  const size = findPackageDimension({ packageDimensions })?.value?.toLowerCase();
  return packageDimensions === truckSizeId || (size?.includes('truck') ?? false);
}
