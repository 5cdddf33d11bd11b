import type { DeliveryMethodOption } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';

const bringers = ['zumbal', 'lender'] as const;

/** Who brings an item: the platform, the lender, or, in a way that the app doesn't know, somebody else. */
export type DeliveryKind = (typeof bringers)[number] | 'other';

export function kindOfOption(option: DeliveryMethodOption | undefined): DeliveryKind {
  const type = option?.type?.toLowerCase() ?? '';
  return bringers.find((kind) => type.includes(kind)) ?? 'other';
}

/** None for an item that the renter picks up. */
export function findDeliveryMethod(id: string | null): DeliveryMethodOption | undefined {
  return appValues.configuredDeliveryMethods.find((option) => option.id === id);
}

/** For analytics, in every language. */
export const deliveryWords: Readonly<Record<DeliveryKind | 'pickup', string>> = {
  zumbal: 'Zumbal deliver',
  lender: 'Lender delivery',
  other: 'Delivery',
  pickup: 'Self-pickup',
};
