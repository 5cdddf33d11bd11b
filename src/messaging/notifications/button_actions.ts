import { callBackend } from '#backend/client.ts';
import type { NotificationButton, NotificationItem } from '#backend/models/messages.ts';
import {
  type BorrowerActions,
  borrowerActions,
  findAction,
  type LenderActions,
  lenderActions,
} from '#core/enumerations.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { borrowerDestinations, lenderDestinations } from '#home/button_destinations.ts';
import { acceptRequest, carryOut } from '#orders/life/carry_out.ts';
import { askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { showFailure, showSnackbar, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { showDeliveryTips } from './DeliveryTips.tsx';

/** What a tap on a notification's button does. Each side has its own words; an unknown one does nothing. */
export function runNotificationButton(notification: NotificationItem, button: NotificationButton): void {
  if (notification.isLender === null) return;
  if (notification.isLender) {
    const action = findAction(lenderActions, button.action);
    if (action) lenderTable[action](notification, button);
  } else {
    const action = findAction(borrowerActions, button.action);
    if (action) borrowerTable[action](notification, button);
  }
}

type ButtonAction = (notification: NotificationItem, button: NotificationButton) => unknown;

const lenderTable: Record<LenderActions, ButtonAction> = {
  ...lenderDestinations,
  AcceptOrder: aboutOrder((orderId) => acceptRequest(orderId, false)),
  AcceptExtension: aboutOrder((orderId) => acceptRequest(orderId, true)),
  RejectOrder: aboutOrder((orderId) =>
    pushPage('ReasonSheet', { kind: 'reject', orderId, extend: false, isFromNotification: true }),
  ),
  RejectExtension: aboutOrder(rejectExtension),
  SendNotification: aboutOrder(remindRenter),
  ConfirmReturn: aboutOrder(confirmReturn),
  ViewTips: () => showDeliveryTips('lender'),
};

const borrowerTable: Record<BorrowerActions, ButtonAction> = {
  ...borrowerDestinations,
  ConfirmReturn: aboutOrder(confirmReturn),
  ViewTips: () => showDeliveryTips('renter'),
  // The driver scans the code; there is nothing to open here.
  QRCode: () => {},
};

function aboutOrder(action: (orderId: string) => unknown): ButtonAction {
  return ({ orderId }) => orderId && action(orderId);
}

async function rejectExtension(orderId: string): Promise<void> {
  const isSure = await askWhetherSure({
    icon: 'icons/ic_reject',
    title: pair('Reject request', 'رفض'),
    description: pair(
      'Are you sure you want to cancel this request?',
      'هل أنت متأكد أنك تريد إلغاء هذا الطلب؟',
    ),
  });
  if (!isSure) return;
  const decision = { orderId, accept: false, extend: true, rejectionReason: '' };
  await carryOut({ type: 'RequestDecisionSubmitted', ...decision });
}

function confirmReturn(orderId: string): Promise<boolean> {
  return carryOut({ type: 'ReturnConfirmationSubmitted', orderId });
}

/** Their request has expired; the lender would still say yes. */
async function remindRenter(orderId: string): Promise<void> {
  const body = { orderId, RequestExpiredOrder: true } as const;
  const sent = await whileLoading(callBackend('sendNotification', { body }));
  if (sent.kind === 'done') {
    showSnackbar(pair('Submitted', 'تم الإرسال'), pair('The renter has been notified.', 'تم إبلاغ المستأجر.'));
  } else await showFailure(sent.message);
}
