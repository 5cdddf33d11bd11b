import type { Backend } from '../backend.ts';
import { notifyAboutOrder } from '../notifications/notify.ts';
import { countRentals } from './earnings.ts';
import type { Order } from './fees.ts';
import { mailAboutOrder } from './mails.ts';
import type { Side } from './status.ts';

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

export interface OrderEvent {
  readonly kind: OrderEventKind;
  /** As it is afterwards. */
  readonly order: Order;
  readonly by: Side | 'time';
}

type Listener = (backend: Backend, event: OrderEvent) => void;

/** Whoever has to know when an order moves on, such as mails and notifications, gets a line here. */
const listeners: readonly Listener[] = [
  mailAboutOrder,
  notifyAboutOrder,
  ({ store }, { order }) => {
    if (order.status === 'completed') countRentals(store, order.productId);
  },
];

export function tellOfOrder(backend: Backend, event: OrderEvent): void {
  for (const listener of listeners) listener(backend, event);
}
