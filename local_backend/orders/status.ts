import { orderStatuses, statusId } from '../market/configuration/statuses.ts';

export type Side = 'renter' | 'lender';

/** A renter reviews the item and its lender, a lender the renter. */
export type ReviewSubject = 'item' | 'member';

/** What happens to an order, by a member or by time. */
export type OrderEventKind =
  | 'requested'
  | 'changed'
  | 'accepted'
  | 'rejected'
  | 'cancelled'
  | 'cancelledByZumbal'
  | 'expired'
  | 'remindedOfExpiry'
  | 'begun'
  | 'due'
  | 'returned'
  /** Nobody has said that the item is back. */
  | 'returnMissing'
  | 'completed'
  | 'extensionRequested'
  | 'extensionAccepted'
  | 'extensionRejected'
  | 'extensionCancelled'
  | 'disputed'
  | 'disputeCancelled'
  | 'disputeEnded'
  | 'closed'
  | 'itemReviewed'
  | 'memberReviewed';

export type OrderStatus = Lowercase<(typeof orderStatuses)[number]['value']>;

/** What has become of an order in each status, and with it of the lender's answer. */
const outcomes = {
  draft: 'unsent',
  pendingapproval: 'asked',
  // The item is promised to the renter, or with them. Of several, its lender is told the one that stands last here.
  scheduledforrent: 'agreed',
  extendrequest: 'agreed',
  onrent: 'agreed',
  pendingreturn: 'agreed',
  ondispute: 'agreed',
  completed: 'rented',
  rejected: 'refused',
  expired: 'unanswered',
  void: 'unanswered',
  cancelled: 'cancelled',
  cancelledbyzumbal: 'cancelled',
} as const satisfies Readonly<Record<OrderStatus, string>>;

export type Outcome = (typeof outcomes)[OrderStatus];

export const statusesOf = (...wanted: readonly Outcome[]): readonly OrderStatus[] =>
  (Object.keys(outcomes) as OrderStatus[]).filter((status) => wanted.includes(outcomes[status]));

export const occupyingStatuses = statusesOf('agreed');
/** What "My Rentals" lists as current; all others but drafts are past. */
export const currentStatuses = statusesOf('asked', 'agreed');
export const pastStatuses = statusesOf('rented', 'refused', 'unanswered', 'cancelled');

/** The configured status with its title and colour. */
export function configuredStatus(status: OrderStatus) {
  const found = orderStatuses.find(({ id }) => id === statusId(status));
  if (!found) throw new Error(`No status "${status}" is configured.`);
  return found;
}
