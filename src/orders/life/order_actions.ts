import type { RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';

import type { OrderStatusWord } from '../order_statuses.ts';

/** What the bar of an order's page offers. */
export type OrderAction =
  | 'cancelRequest'
  | 'edit'
  | 'extendDates'
  | 'confirmReturn'
  | 'acceptRequest'
  | 'rejectRequest'
  | 'raiseDispute'
  | 'cancelDispute'
  /** Tells why the return can't be confirmed during a dispute. */
  | 'returnIsBlocked'
  | 'notifyBorrower';

/** A text stands at the bar's start; filled buttons follow it, or share the row. */
export interface OrderActions {
  readonly text?: OrderAction;
  readonly filled: readonly OrderAction[];
}

type Flags = Pick<
  RentalOrder,
  | 'isLender'
  | 'extendDates'
  | 'cancelRequest'
  | 'acceptRequest'
  | 'rejectRequest'
  | 'confirmReturnItem'
  | 'raiseDispute'
  | 'cancelDispute'
  | 'changeDates'
>;

interface Situation {
  readonly status: OrderStatusWord | '';
  /** The renter has asked for more time, and the back end shows the order as a request again. */
  readonly isExtensionSent?: boolean;
}

/** What the back end allows this member to do now; null when the page has no bar at all. */
export function actionsOf(order: Flags, { status, isExtensionSent = false }: Situation): OrderActions | null {
  if (order.isLender) {
    // A dispute comes before whatever else the status would offer.
    if (order.cancelDispute) return { text: 'cancelDispute', filled: ['returnIsBlocked'] };
    const actions = lenderActions[status]?.(order);
    return actions ?? { ...(order.raiseDispute && { text: 'raiseDispute' }), ...confirmReturn(order) };
  }
  if (!isAnythingAllowed(order)) return null;
  if (status === 'pendingapproval' && isExtensionSent) {
    return { ...(order.cancelRequest && { text: 'cancelRequest' }), filled: [] };
  }
  return (renterActions[status] ?? confirmReturn)(order);
}

function isAnythingAllowed(order: Flags): boolean {
  return [
    order.extendDates,
    order.cancelRequest,
    order.acceptRequest,
    order.rejectRequest,
    order.confirmReturnItem,
    order.raiseDispute,
    order.cancelDispute,
    order.changeDates && order.isLender === false,
  ].some(Boolean);
}

type ActionsByStatus = Partial<Record<OrderStatusWord | '', (order: Flags) => OrderActions>>;

const renterActions: ActionsByStatus = {
  expired: () => ({ text: 'cancelRequest', filled: ['edit'] }),
  pendingapproval: () => ({ filled: ['cancelRequest'] }),
  scheduledforrent: ({ extendDates }) => ({ filled: offered('extendDates', extendDates) }),
  onrent: ({ confirmReturnItem, extendDates }) => ({
    filled: [...offered('confirmReturn', confirmReturnItem), ...offered('extendDates', extendDates)],
  }),
  extendrequest: ({ cancelRequest }) => ({ filled: offered('cancelRequest', cancelRequest) }),
};

function answerRequest({ acceptRequest, rejectRequest }: Flags): OrderActions {
  return {
    ...(rejectRequest && { text: 'rejectRequest' }),
    filled: offered('acceptRequest', acceptRequest),
  };
}

const lenderActions: ActionsByStatus = {
  pendingapproval: answerRequest,
  extendrequest: answerRequest,
  scheduledforrent: ({ cancelRequest }) => ({ filled: offered('cancelRequest', cancelRequest) }),
  onrent: confirmReturn,
  expired: () => ({ filled: ['notifyBorrower'] }),
};

function confirmReturn({ confirmReturnItem }: Flags): OrderActions {
  return { filled: offered('confirmReturn', confirmReturnItem) };
}

function offered(action: OrderAction, isAllowed: boolean): OrderAction[] {
  return isAllowed ? [action] : [];
}

export function labelOf(action: OrderAction): string {
  const labels: Record<OrderAction, () => string> = {
    cancelRequest: () => pair('Cancel Request', 'إلغاء الطلب'),
    edit: () => pair('Edit', 'عدّل'),
    extendDates: () => pair('Extend Dates', 'تمديد التواريخ'),
    confirmReturn: () => pair('Confirm Return', 'تأكيد إرجاع الغرض'),
    acceptRequest: () => pair('Accept Request', 'قبول الطلب'),
    rejectRequest: () => pair('Reject', 'رفض'),
    raiseDispute: () => pair('Raise Dispute', 'رفع شكوى'),
    cancelDispute: () => pair('Cancel Dispute', 'إلغاء الشكوى'),
    returnIsBlocked: () => pair('Confirm Return', 'تأكيد إرجاع الغرض'),
    notifyBorrower: () => pair('Notify Borrower', 'أبلغ المقرض'),
  };
  return labels[action]();
}
