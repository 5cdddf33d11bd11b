/*
 * Gives the demo members notices that match the orders already stored, so it has to run after
 * those are added. Each recent order is traced back from its status to the event behind it, and
 * each side is told if that event has a notice for it.
 */
import { type NoticeKind, orderNotices } from '../notifications/notices.ts';
import { addNotification, noticeOf } from '../notifications/notify.ts';
import { memberOn } from '../orders/sides.ts';
import type { OrderStatus } from '../orders/status.ts';
import type { Store } from '../store.ts';
import { orders } from '../tables.ts';
import { daysAgo } from './days.ts';

/** What has brought an order into its status. */
const latestStep: { readonly [Status in OrderStatus]?: NoticeKind } = {
  pendingapproval: 'requested',
  scheduledforrent: 'accepted',
  onrent: 'begun',
  extendrequest: 'extensionRequested',
  pendingreturn: 'due',
  ondispute: 'disputed',
  completed: 'completed',
  cancelled: 'cancelled',
  cancelledbyzumbal: 'cancelledByZumbal',
  rejected: 'rejected',
  expired: 'expired',
};

const rememberedDays = 10;

/** What the two demo members have been told of lately. */
export function addNotifications(store: Store): void {
  const [noura, faisal] = ['member-noura', 'member-faisal'];
  addNotification(store, { memberId: noura, kind: 'idVerified', createdDate: daysAgo(1.4), isSeen: true });
  addNotification(store, { memberId: faisal, kind: 'welcome', createdDate: daysAgo(9), isSeen: true });
  // Dates are ISO texts in UTC, which sort as text just as they do in time.
  for (const order of store.select(orders, 'where changedDate > ?', daysAgo(rememberedDays))) {
    const kind = latestStep[order.status];
    for (const side of ['renter', 'lender'] as const) {
      const memberId = memberOn(side, order, store)?.id ?? '';
      // A status without an entry above, such as `void`, brings no notice. Neither does a member
      // outside the demo, or a missing one, whose id becomes empty.
      if (!kind || !orderNotices[kind]?.[side] || ![noura, faisal].includes(memberId)) continue;
      // It was the renter who did it.
      if (kind === 'cancelled' && side === 'renter') continue;
      // Half a day divides old from new: a change 0.8 days ago counts as seen, one 0.4 days ago
      // doesn't.
      const isSeen = order.changedDate < daysAgo(0.5);
      const createdDate = order.changedDate;
      addNotification(store, { memberId, kind, ...noticeOf(order), createdDate, isSeen });
    }
  }
}
