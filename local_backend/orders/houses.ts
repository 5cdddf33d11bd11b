import type { Address } from '#backend/models/member.ts';

import type { ApiRequest } from '../api_request.ts';
import { orders, type Order, type Product } from '../tables.ts';
import { deliveryTypeOf } from './fees.ts';
import { occupyingStatuses, type Side } from './status.ts';

const isAgreed = ({ status }: Order): boolean => occupyingStatuses.includes(status);

/** Where the item is brought. A lender learns the house when they have to find it, and not before. */
export function deliveryAddressFor(side: Side, order: Order): Partial<Address> | null {
  const isBroughtByLender = deliveryTypeOf(order.deliveryMethodId) === 'Lender' && isAgreed(order);
  if (!order.deliveryAddress || side === 'renter' || isBroughtByLender) return order.deliveryAddress;
  const { id, cityId, cityName, region, latitude, longitude } = order.deliveryAddress;
  return { id, cityId, cityName, region, latitude: nearby(latitude), longitude: nearby(longitude) };
}

/** Exact to a kilometre. */
const nearby = (degrees: string | null): string | null => degrees && Number(degrees).toFixed(2);

/**
 * How well somebody may know where an item is. Its lender knows the house, and so do renters while they have to fetch it
 * there or bring it back; those to whom it is brought see the point on their map.
 */
export function knownPlaceOf(
  { store, member }: ApiRequest,
  { id, memberId }: Product,
): 'area' | 'point' | 'house' {
  if (!member) return 'area';
  if (member.id === memberId) return 'house';
  const agreed = store.select(orders, 'where productId = ? and renterId = ?', id, member.id).filter(isAgreed);
  if (agreed.some(({ deliveryMethodId }) => deliveryMethodId === null)) return 'house';
  return agreed.length > 0 ? 'point' : 'area';
}
