import type { Address } from '#backend/models/member.ts';
import type { Part } from '#backend/models/record.ts';

/** Whether two addresses, written in one language, name one door. Without any, the two agree as well. */
export function isSameAddress(one: Part<Address> | null, other: Part<Address> | null): boolean {
  return (['street', 'building', 'zipCode', 'latitude', 'longitude'] as const).every(
    (key) => (one?.[key] ?? '') === (other?.[key] ?? ''),
  );
}
