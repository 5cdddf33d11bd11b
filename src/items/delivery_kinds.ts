import type { DeliveryMethodOption } from '#backend/models/configuration.ts';

const bringers = ['zumbal', 'lender'] as const;

/** Who brings an item: the platform, the lender, or neither. */
export type DeliveryKind = (typeof bringers)[number] | '';

export function kindOfOption(option: DeliveryMethodOption | undefined): DeliveryKind {
  const type = option?.type?.toLowerCase() ?? '';
  return bringers.find((kind) => type.includes(kind)) ?? '';
}

/** For analytics, in every language. "other" is a way that the app doesn't know. */
export const deliveryWords: Readonly<Record<DeliveryKind | 'other', string>> = {
  zumbal: 'Zumbal deliver',
  lender: 'Lender delivery',
  '': 'Self-pickup',
  other: 'Delivery',
};
