import type { DeliveryMethodOption } from '#backend/models/configuration.ts';

const bringers = ['zumbal', 'lender'] as const;

/** Who brings an item: the platform, the lender, or neither. */
export type DeliveryKind = (typeof bringers)[number] | '';

export function kindOfOption(option: DeliveryMethodOption | undefined): DeliveryKind {
  const type = option?.type?.toLowerCase() ?? '';
  return bringers.find((kind) => type.includes(kind)) ?? '';
}

/** For analytics, in every language. */
export const deliveryWords: Readonly<Record<DeliveryKind, string>> = {
  zumbal: 'Zumbal deliver',
  lender: 'Lender delivery',
  '': 'Self-pickup',
};
