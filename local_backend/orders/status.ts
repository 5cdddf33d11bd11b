import { orderStatuses, statusId } from '../market/configuration/statuses.ts';

export type Side = 'renter' | 'lender';

export type OrderStatus =
  | 'draft'
  | 'pendingapproval'
  | 'scheduledforrent'
  | 'onrent'
  | 'pendingreturn'
  | 'extendrequest'
  | 'ondispute'
  | 'completed'
  | 'cancelled'
  | 'cancelledbyzumbal'
  | 'rejected'
  | 'expired'
  | 'void';

/** The item is promised to the renter, or with them. */
export const occupyingStatuses: readonly OrderStatus[] = [
  'scheduledforrent',
  'onrent',
  'pendingreturn',
  'extendrequest',
  'ondispute',
];

/** What "My Rentals" lists as current; all others but drafts are past. */
export const currentStatuses: readonly OrderStatus[] = ['pendingapproval', ...occupyingStatuses];

export const pastStatuses: readonly OrderStatus[] = [
  'completed',
  'cancelled',
  'cancelledbyzumbal',
  'rejected',
  'expired',
  'void',
];

/** The configured status with its title and colour. */
export function configuredStatus(status: OrderStatus) {
  const found = orderStatuses.find(({ id }) => id === statusId(status));
  if (!found) throw new Error(`No status "${status}" is configured.`);
  return found;
}
