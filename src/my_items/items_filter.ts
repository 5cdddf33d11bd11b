import type { MyProductsFilter } from '#backend/models/requests.ts';
import { appValues } from '#core/app_values.ts';

export type ItemStatusEnum =
  | 'available'
  | 'scheduled'
  | 'onRent'
  | 'pendingReturn'
  | 'onDispute'
  | 'freezed'
  | 'draft';

export type DeliveryMethodEnum = 'borrowerPickUp' | 'zumbal' | 'lender' | 'free';

/** What the lender has chosen in the filter sheet, each list in the order of the taps. */
export interface ItemsChoices {
  readonly isCheapestFirst: boolean | null;
  readonly statuses: readonly ItemStatusEnum[];
  readonly deliveryMethods: readonly DeliveryMethodEnum[];
  readonly hasSecurityDeposit: boolean | null;
}

export const noChoices: ItemsChoices = {
  isCheapestFirst: null,
  statuses: [],
  deliveryMethods: [],
  hasSecurityDeposit: null,
};

export function toggled<Choice>(chosen: readonly Choice[], choice: Choice): Choice[] {
  return chosen.includes(choice) ? chosen.filter((each) => each !== choice) : [...chosen, choice];
}

/** What the back end calls each status. An item that is rented has the status of its rental. */
const statusWords: Record<ItemStatusEnum, string> = {
  available: 'available',
  draft: 'draft',
  scheduled: 'scheduledforrent',
  onRent: 'onrent',
  pendingReturn: 'pendingreturn',
  onDispute: 'ondispute',
  freezed: 'freezed',
};

const itemsOwnStatuses: readonly ItemStatusEnum[] = ['available', 'draft', 'freezed'];

/** The body with all its keys. What isn't configured can't be asked for. */
export function filterBody({
  isCheapestFirst,
  statuses,
  deliveryMethods,
  hasSecurityDeposit,
}: ItemsChoices): MyProductsFilter {
  return {
    keyword: '',
    key: null,
    priceSort: isCheapestFirst === null ? null : isCheapestFirst ? 'asc' : 'desc',
    itemsStatuses: statuses.flatMap((status) => statusIdOf(status) ?? []),
    deliveryMethodIds: deliveryMethods.flatMap((method) => deliveryIdOf(method) ?? []),
    hasSecurityDeposit,
    borrowerWillPickupFlag: deliveryMethods.includes('borrowerPickUp'),
    freeDelivery: deliveryMethods.includes('free'),
  };
}

function statusIdOf(status: ItemStatusEnum): string | null | undefined {
  const { configuredProductStatuses, configuredOrderStatuses } = appValues;
  const list = itemsOwnStatuses.includes(status) ? configuredProductStatuses : configuredOrderStatuses;
  return list.find(({ value }) => value?.toLowerCase() === statusWords[status])?.id;
}

/** Pickup and free delivery aren't among the configured ways: the body has a flag for each. */
function deliveryIdOf(method: DeliveryMethodEnum): string | null | undefined {
  return appValues.configuredDeliveryMethods.find(({ type }) => type?.toLowerCase() === method)?.id;
}
