import { noteChange } from '#backend/changes.ts';
import { callBackend } from '#backend/client.ts';
import type { NotificationButton, NotificationItem } from '#backend/models/messages.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { present } from '#backend/models/record.ts';
import {
  type BorrowerActions,
  borrowerActions,
  findAction,
  type LenderActions,
  lenderActions,
  type Term,
} from '#core/enumerations.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { borrowerDestinations, lenderDestinations, openOrder } from '#home/button_destinations.ts';
import { askedExtensionOf } from '#orders/extension/extensions.ts';
import { lookAgain, tellMovedOn, untilKnown } from '#orders/life/look_again.ts';
import { isOffered, type OrderAction } from '#orders/life/order_actions.ts';
import { orderSteps, type StepOptions } from '#orders/life/order_steps.tsx';
import { lengthOf } from '#orders/period/rental_period.ts';
import { periodOfOrder } from '#orders/request/rental_request.ts';

import { showDeliveryTips } from './DeliveryTips.tsx';

/**
 * What a tap on a notification's button does. Each side has its own words; one that the app doesn't know opens the
 * order.
 */
export function runNotificationButton(notification: NotificationItem, button: NotificationButton): void {
  const { isLender } = notification;
  if (isLender === null) return;
  const run = isLender
    ? lenderTable[findAction(lenderActions, button.action) ?? 'ViewDetails']
    : borrowerTable[findAction(borrowerActions, button.action) ?? 'ViewRequest'];
  run(notification, button);
}

type ButtonAction = (notification: NotificationItem, button: NotificationButton) => unknown;

const lenderTable: Record<LenderActions, ButtonAction> = {
  ...lenderDestinations,
  AcceptOrder: orderStep('acceptRequest'),
  AcceptExtension: orderStep('acceptRequest'),
  RejectOrder: orderStep('rejectRequest', (order, { changed }) =>
    pushPage('ReasonSheet', { kind: 'reject', order, changed, isFromNotification: true }),
  ),
  RejectExtension: orderStep('rejectRequest'),
  SendNotification: orderStep('notifyBorrower'),
  ConfirmReturn: orderStep('confirmReturn'),
  ViewTips: () => showDeliveryTips('lender'),
};

const borrowerTable: Record<BorrowerActions, ButtonAction> = {
  ...borrowerDestinations,
  ConfirmReturn: orderStep('confirmReturn'),
  ViewTips: () => showDeliveryTips('renter'),
  // The driver scans the code; there is nothing to open here.
  QRCode: () => {},
};

/**
 * Does what the button of that name does on the order's page, with the order as it is now. The notification may be older:
 * where the page wouldn't offer this any more, the member is shown how the order stands.
 */
function orderStep(
  action: OrderAction,
  run: (order: RentalOrder, options: StepOptions) => unknown = orderSteps[action],
): ButtonAction {
  return async (notification, button) => {
    const { orderId } = notification;
    const order = orderId && (await lookAgain(orderId));
    if (!order) return;
    if (isOffered(action, order)) {
      const isDecision = action === 'acceptRequest' || action === 'rejectRequest';
      const changed = isDecision ? await changedSince(notification, button, order) : [];
      if (changed) await run(order, { changed, isFromNotification: true });
      return;
    }
    noteChange('orders');
    openOrder(notification, order.isLender === false);
    tellMovedOn(order);
  };
}

/**
 * The list may be older than the renter's last change: its buttons tell how long the rental was, its words the rest.
 * Nothing when nobody can tell.
 */
async function changedSince(
  { orderId, message }: NotificationItem,
  { orderDaysCount, orderHoursCount }: NotificationButton,
  order: RentalOrder,
): Promise<Term[] | undefined> {
  const told = orderDaysCount || orderHoursCount;
  const [length] = Object.values(lengthOf(periodOfOrder(order)));
  if (told && told !== length) return ['period'];
  const listed = await untilKnown(() => callBackend('getAllNotifications'));
  if (listed === undefined) return undefined;
  const aboutOrder = present(listed?.notifications).filter((each) => each.orderId === orderId);
  if (aboutOrder.length === 0 || aboutOrder.some((each) => each.message === message)) return [];
  return askedExtensionOf(order) ? ['extension'] : ['period', 'quantity', 'total'];
}
