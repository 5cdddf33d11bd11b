import type { Backend } from '../backend.ts';
import { notifyAboutOrder } from '../notifications/notify.ts';
import { refuse } from '../refusal.ts';
import { members, orders, type Order } from '../tables.ts';
import { countRentals } from './earnings.ts';
import { mailAboutOrder } from './mails.ts';
import { type OrderStatus, type Side, statusesOf } from './status.ts';
import type { OrderEvent } from './steps.ts';

/** Who may do what, and while the order is how. The client shows a button for each that is offered. */
const actions = {
  acceptRequest: { lender: ['pendingapproval', 'extendrequest'] },
  rejectRequest: { lender: ['pendingapproval', 'extendrequest'] },
  cancelRequest: { renter: ['pendingapproval', 'expired', 'extendrequest'], lender: ['scheduledforrent'] },
  changeDates: { renter: ['pendingapproval', 'expired'] },
  extendDates: { renter: ['scheduledforrent', 'onrent'] },
  confirmReturnItem: { renter: ['onrent', 'pendingreturn'], lender: ['onrent', 'pendingreturn'] },
  raiseDispute: { lender: ['pendingreturn'] },
  cancelDispute: { lender: ['ondispute'] },
} as const satisfies Record<string, { readonly [Who in Side]?: readonly OrderStatus[] }>;

export type Action = keyof typeof actions;

export function isOffered(action: Action, side: Side, { status, isBroughtBack }: Order): boolean {
  const whileIn: { readonly [Who in Side]?: readonly OrderStatus[] } = actions[action];
  // Whoever has brought the item back is done with it.
  if (isBroughtBack && side === 'renter') return false;
  return whileIn[side]?.includes(status) ?? false;
}

export const offeredActions = (side: Side, order: Order) =>
  Object.fromEntries(
    (Object.keys(actions) as Action[]).map((action) => [action, isOffered(action, side, order)]),
  ) as Record<Action, boolean>;

/** The two members can write to each other, as long as both are there. */
export const canMessage = ({ store }: Backend, { status, renterId, lenderId }: Order): boolean =>
  statusesOf('asked', 'agreed', 'rented').includes(status) &&
  [renterId, lenderId].every((id) => store.find(members, id)?.isDeleted === false);

/** What is so when something can't be done, because the other side or time was faster. */
const truths: Readonly<Record<OrderStatus, readonly [english: string, arabic: string]>> = {
  draft: ['This request hasn’t been sent yet.', 'لم يتم إرسال هذا الطلب بعد.'],
  pendingapproval: ['This request is waiting for the lender’s answer.', 'هذا الطلب بانتظار رد المؤجر.'],
  scheduledforrent: ['This request has been accepted.', 'تم قبول هذا الطلب.'],
  onrent: ['This rental has begun.', 'بدأت فترة الإيجار.'],
  pendingreturn: [
    'This rental has ended, and the return has yet to be confirmed.',
    'انتهت فترة الإيجار، ولم يتم تأكيد الإرجاع بعد.',
  ],
  extendrequest: ['The borrower has asked to extend this rental.', 'طلب المستأجر تمديد هذا الإيجار.'],
  ondispute: ['There is a dispute about this rental.', 'توجد شكوى على هذا الإيجار.'],
  completed: ['This rental is completed.', 'اكتمل هذا الإيجار.'],
  cancelled: ['This request has been cancelled.', 'تم إلغاء هذا الطلب.'],
  cancelledbyzumbal: ['Zumbal has cancelled this request.', 'ألغى زمبال هذا الطلب.'],
  rejected: ['This request has been rejected.', 'تم رفض هذا الطلب.'],
  expired: ['This request has expired.', 'انتهت صلاحية هذا الطلب.'],
  void: ['This request is closed.', 'هذا الطلب مغلق.'],
};

export function refuseFor({ status }: Order): never {
  refuse(...truths[status], 409);
}

export function confirmOffered(action: Action, side: Side, order: Order): void {
  if (!isOffered(action, side, order)) refuseFor(order);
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

/** The order's next step. Whoever listens to orders hears of it. */
export function moveOn(
  backend: Backend,
  order: Order,
  { kind, by, changes }: Pick<OrderEvent, 'kind' | 'by'> & { changes: Partial<Order> },
): Order {
  const changed = { changedDate: new Date().toISOString(), ...changes };
  backend.store.update(orders, order.id, changed);
  const next = { ...order, ...changed };
  tellOfOrder(backend, { kind, order: next, by });
  return next;
}
