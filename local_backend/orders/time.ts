import type { Backend } from '../backend.ts';
import { notifications, orders } from '../tables.ts';
import type { OrderEventKind } from './events.ts';
import type { Extension, Order } from './fees.ts';
import { moveOn, runningStatus } from './life.ts';
import { addDays, endOf, isHourly, movedBy, startOf } from './period.ts';
import type { OrderStatus } from './status.ts';

interface Step {
  readonly at: number;
  readonly kind: OrderEventKind;
  readonly changes: Partial<Order>;
}

const day = 86_400_000;
const afterDays = (days: number, { changedDate }: Order) => Date.parse(changedDate) + days * day;

/** What time alone does to an order, and when. */
const steps: { readonly [Status in OrderStatus]?: (order: Order) => Step } = {
  // Two days to answer, but not longer than there is something to say yes to.
  pendingapproval: (order) => ({
    at: Math.min(afterDays(2, order), isHourly(order) ? startOf(order) : startOf(order) + day),
    kind: 'expired',
    changes: { status: 'expired' },
  }),
  expired: (order) => ({ at: afterDays(7, order), kind: 'closed', changes: { status: 'void' } }),
  scheduledforrent: (order) => ({ at: startOf(order), kind: 'begun', changes: { status: 'onrent' } }),
  onrent: (order) => ({ at: endOf(order), kind: 'due', changes: { status: 'pendingreturn' } }),
  extendrequest: (order) => ({
    at: Math.min(afterDays(2, order), endOf(order)),
    kind: 'extensionRejected',
    changes: { status: runningStatus(order), askedExtension: null },
  }),
  // Three days without a word: all went well.
  pendingreturn: (order) => ({
    at: Math.max(afterDays(3, order), endOf(order) + 3 * day),
    kind: 'completed',
    changes: { status: 'completed' },
  }),
  ondispute: (order) => ({ at: afterDays(7, order), kind: 'completed', changes: { status: 'completed' } }),
};

/** Takes the order as far as time has. */
export function keepUp(backend: Backend, order: Order): Order {
  const step = steps[order.status]?.(order);
  if (!step || step.at > Date.now()) return order;
  const changes = { ...step.changes, changedDate: new Date(step.at).toISOString() };
  return keepUp(backend, moveOn(backend, order, { kind: step.kind, by: 'time', changes }));
}

function keepAllUp(backend: Backend): void {
  const statuses = Object.keys(steps);
  const marks = statuses.map(() => '?').join(', ');
  for (const order of backend.store.select(orders, `where status in (${marks})`, ...statuses)) {
    keepUp(backend, order);
  }
}

/** Lets time work on the orders; call the result to stop it. */
export function startTime(backend: Backend): () => void {
  keepAllUp(backend);
  const timer = setInterval(() => keepAllUp(backend), 10_000);
  timer.unref();
  return () => clearInterval(timer);
}

/**
 * Lets days pass for all orders. They become so much older, since the phone's own calendar can't be moved: what was to
 * begin tomorrow begins today.
 */
export function letDaysPass(backend: Backend, days: number): void {
  const { store } = backend;
  const earlier = (date: string) => new Date(Date.parse(date) - days * day).toISOString();
  const extensionEarlier = <Kind extends Extension>(extension: Kind): Kind => ({
    ...extension,
    added: { ...extension.added, ...movedBy(-days, extension.added) },
  });
  for (const order of store.select(orders)) {
    store.update(orders, order.id, {
      ...movedBy(-days, order),
      createdDate: earlier(order.createdDate),
      changedDate: earlier(order.changedDate),
      extensions: order.extensions.map(extensionEarlier),
      askedExtension: order.askedExtension && extensionEarlier(order.askedExtension),
    });
  }
  for (const { id, orderEnd } of store.select(notifications)) {
    if (!orderEnd) continue;
    store.update(notifications, id, { orderEnd: { ...orderEnd, toDate: addDays(orderEnd.toDate, -days) } });
  }
  keepAllUp(backend);
}
