import type { RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';

import { lookupOrderStatusValue, type OrderStatusWord } from '../order_statuses.ts';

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
    return lenderActions[status](order);
  }
  if (allowedActions(order).length === 0) return null;
  if (status === 'pendingapproval' && isExtensionSent) {
    return { ...(order.cancelRequest && { text: 'cancelRequest' }), filled: [] };
  }
  return renterActions[status](order);
}

/** The order's page offers this now. */
export function isOffered(action: OrderAction, order: RentalOrder): boolean {
  const { text, filled = [] } = actionsOf(order, { status: lookupOrderStatusValue(order.orderStatus) }) ?? {};
  return text === action || filled.includes(action);
}

/** What the back end's flags allow, in the order in which a bar shows it. */
function allowedActions(order: Flags): OrderAction[] {
  return [
    ...offered('acceptRequest', order.acceptRequest),
    ...offered('confirmReturn', order.confirmReturnItem),
    ...offered('extendDates', order.extendDates),
    ...offered('edit', order.changeDates && order.isLender === false),
    ...offered('rejectRequest', order.rejectRequest),
    ...offered('cancelRequest', order.cancelRequest),
    ...offered('raiseDispute', order.raiseDispute),
    ...offered('cancelDispute', order.cancelDispute),
  ];
}

/** What ends a request or a dispute stands back behind what goes on with it. */
export function endsSomething(action: OrderAction): boolean {
  return ['rejectRequest', 'cancelRequest', 'raiseDispute', 'cancelDispute'].includes(action);
}

/** All of it, for a status that the app doesn't know. */
function whateverIsAllowed(order: Flags): OrderActions {
  const allowed = allowedActions(order);
  const text = allowed.length > 1 ? allowed.find(endsSomething) : undefined;
  return { ...(text && { text }), filled: allowed.filter((action) => action !== text) };
}

type ActionsByStatus = Record<OrderStatusWord | '', (order: Flags) => OrderActions>;

const renterActions: ActionsByStatus = {
  '': whateverIsAllowed,
  draft: confirmReturn,
  expired: () => ({ text: 'cancelRequest', filled: ['edit'] }),
  pendingapproval: () => ({ filled: ['cancelRequest'] }),
  scheduledforrent: ({ extendDates }) => ({ filled: offered('extendDates', extendDates) }),
  onrent: ({ confirmReturnItem, extendDates }) => ({
    filled: [...offered('confirmReturn', confirmReturnItem), ...offered('extendDates', extendDates)],
  }),
  extendrequest: ({ cancelRequest, confirmReturnItem }) =>
    confirmReturnItem
      ? { ...(cancelRequest && { text: 'cancelRequest' }), filled: ['confirmReturn'] }
      : { filled: offered('cancelRequest', cancelRequest) },
  pendingreturn: confirmReturn,
  ondispute: confirmReturn,
  completed: confirmReturn,
  cancelled: confirmReturn,
  cancelledbyzumbal: confirmReturn,
  rejected: confirmReturn,
  void: confirmReturn,
};

function answerRequest({ acceptRequest, rejectRequest }: Flags): OrderActions {
  return {
    ...(rejectRequest && { text: 'rejectRequest' }),
    filled: offered('acceptRequest', acceptRequest),
  };
}

const lenderActions: ActionsByStatus = {
  '': whateverIsAllowed,
  draft: confirmReturnOrDispute,
  pendingapproval: answerRequest,
  extendrequest: answerRequest,
  scheduledforrent: ({ cancelRequest }) => ({ filled: offered('cancelRequest', cancelRequest) }),
  onrent: confirmReturn,
  pendingreturn: confirmReturnOrDispute,
  ondispute: confirmReturnOrDispute,
  completed: confirmReturnOrDispute,
  cancelled: confirmReturnOrDispute,
  cancelledbyzumbal: confirmReturnOrDispute,
  rejected: confirmReturnOrDispute,
  expired: () => ({ filled: ['notifyBorrower'] }),
  void: confirmReturnOrDispute,
};

function confirmReturnOrDispute(order: Flags): OrderActions {
  return { ...(order.raiseDispute && { text: 'raiseDispute' }), ...confirmReturn(order) };
}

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
    notifyBorrower: () => pair('Notify Borrower', 'أبلغ المستأجر'),
  };
  return labels[action]();
}
