import type { DeliveryMethodOption } from '#backend/models/configuration.ts';

const bringers = ['zumbal', 'lender'] as const;

/** Who brings an item: the platform, the lender, or, in a way that the app doesn't know, somebody else. */
export type DeliveryKind = (typeof bringers)[number] | 'other';

export function kindOfOption(option: DeliveryMethodOption | undefined): DeliveryKind {
  const type = option?.type?.toLowerCase() ?? '';
  return bringers.find((kind) => type.includes(kind)) ?? 'other';
}

/** For analytics, in every language. */
export const deliveryWords: Readonly<Record<DeliveryKind | 'pickup', string>> = {
  zumbal: 'Zumbal deliver',
  lender: 'Lender delivery',
  other: 'Delivery',
  pickup: 'Self-pickup',
};
