import type { Order } from '../tables.ts';
import { endOf, isHourly, startOf } from './period.ts';
import type { OrderEventKind, OrderStatus, Side } from './status.ts';

export interface OrderEvent {
  readonly kind: OrderEventKind;
  /** As it is afterwards. */
  readonly order: Order;
  readonly by: Side | 'time';
}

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
    changes: { status: statusBeforeExtension(order), askedExtension: null },
  }),
  // Three days after the renter's word all went well. Without it only the lender knows, who is asked again and again.
  pendingreturn(order) {
    const at = Math.max(afterDays(3, order), endOf(order) + 3 * day);
    if (order.isBroughtBack) return { at, kind: 'completed', changes: { status: 'completed' } };
    // After a month in which nothing ran, once is enough.
    const missed = Math.max(0, Math.floor((Date.now() - at) / (3 * day)));
    return { at: at + missed * 3 * day, kind: 'returnMissing', changes: {} };
  },
  ondispute: (order) => ({ at: afterDays(7, order), kind: 'disputeEnded', changes: { status: 'completed' } }),
};

export const statusesWithSteps = Object.keys(steps) as OrderStatus[];

/** What happens next when nobody does anything; until then there is time to answer. */
export const nextStepOf = (order: Order): Step | undefined => steps[order.status]?.(order);

/** Where the rental stood when more time was asked for. If it has begun since, that comes next, with its notices. */
export const statusBeforeExtension = (order: Order): OrderStatus =>
  startOf(order) <= Date.parse(order.changedDate) ? 'onrent' : 'scheduledforrent';
