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
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { askedExtensionOf } from '#orders/extension/extensions.ts';
import { lookAgain, tellMovedOn, untilKnown } from '#orders/life/look_again.ts';
import { isOffered, type OrderAction } from '#orders/life/order_actions.ts';
import { orderSteps, type StepOptions } from '#orders/life/order_steps.tsx';
import { itemOfOrder } from '#orders/linked_order.ts';
import { repeatRequest } from '#orders/request/repeat_request.ts';
import { startRentalRequest } from '#orders/request/request_flow.ts';
import { rentingFlag } from '#orders/shown_rentals.ts';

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

/** What the pressed button doesn't tell stands in the first one. */
function detailsOf({ buttons }: NotificationItem, pressed: NotificationButton): NotificationButton {
  const known = Object.entries(pressed).filter(([, value]) => value !== null && value !== '');
  return { ...pressed, ...buttons?.[0], ...Object.fromEntries(known) };
}

const openMemberReview: ButtonAction = (notification, button) => {
  const { orderId, isVerified } = notification;
  const { id, memberName, lenderName, image, memberRate } = detailsOf(notification, button);
  const isBorrower = notification.isLender ?? false;
  void pushPage('MemberReviewScreen', {
    orderId,
    member: {
      memberId: id,
      name: (isBorrower && memberName) || lenderName || memberName,
      image,
      rating: memberRate,
      isVerified,
      isBorrower,
    },
    isFromNotification: true,
  });
};

/** There the member reads what others have written about them. */
const openOwnReviews: ButtonAction = ({ destinationId }) => {
  if (destinationId) void pushPage('MemberProfilePage', { memberId: destinationId });
};

const openChat: ButtonAction = ({ orderId }, { id }) => {
  if (id && orderId) void pushPage('ChatPage', { orderId, memberId: id });
};

const lenderTable: Record<LenderActions, ButtonAction> = {
  ViewDetails: (notification) => openOrder(notification, false),
  SendMessage: openChat,
  AddPayOut: () => void pushPage('PayoutMethodsScreen'),
  ReviewMember: openMemberReview,
  GetLenderReview: openOwnReviews,
  GetProductReview({ productId }) {
    if (productId) void pushPage('ProductDetailsScreen', { productId, openOnReviews: true });
  },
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
  ViewRequest: (notification) => openOrder(notification, true),
  SendMessage: openChat,
  GetProducts: (_notification, { id }) =>
    void pushPage('ProductsScreen', {
      selectedCategoryId: id,
      selectedCategoryName: pair('Similar Items', 'الأغراض المشابهة'),
    }),
  CheckAvailability(_notification, { id }) {
    if (id) void startRentalRequest(id);
  },
  Reorder({ orderId }) {
    if (orderId) void repeatRequest(orderId);
  },
  ContactSupport: () => void pushPage('ContactUsPage', {}),
  ContactUs: () => void pushPage('ContactUsPage', { asMember: true }),
  RateAndReview(notification, button) {
    const { id, productName, image, productRate } = detailsOf(notification, button);
    void pushPage('ItemReviewScreen', {
      productId: id,
      orderId: notification.orderId,
      item: { name: productName, image, rating: productRate },
    });
  },
  ReviewLender: openMemberReview,
  GetLenderReview: openOwnReviews,
  ConfirmReturn: orderStep('confirmReturn'),
  ViewTips: () => showDeliveryTips('renter'),
  // The driver scans the code; there is nothing to open here.
  QRCode: () => {},
};

export function openOrder({ orderId, productId }: NotificationItem, isRenter: boolean): void {
  if (!orderId) return;
  if (productId) void itemOfOrder.ask(productId);
  rentingFlag.publish(isRenter);
  void pushPage('OrderDetailsScreen', { orderId });
}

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
 * The notification may be older than the renter's last change: then its button tells another length in today's list, or
 * its words are gone from there. Nothing when nobody can tell.
 */
async function changedSince(
  { orderId, message }: NotificationItem,
  pressed: NotificationButton,
  order: RentalOrder,
): Promise<Term[] | undefined> {
  const listed = await untilKnown(() => callBackend('getAllNotifications'));
  if (listed === undefined) return undefined;
  const aboutOrder = present(listed?.notifications).filter((each) => each.orderId === orderId);
  const buttons = aboutOrder.flatMap((each) => present(each.buttons));
  const newest = buttons.find(({ action }) => action === pressed.action) ?? pressed;
  const hasOtherLength = lengthIn(newest) !== lengthIn(pressed);
  const hasOtherWords = aboutOrder.length > 0 && !aboutOrder.some((each) => each.message === message);
  if (!hasOtherLength && !hasOtherWords) return [];
  if (askedExtensionOf(order)) return ['extension'];
  return hasOtherLength ? ['period'] : ['period', 'quantity', 'total'];
}

/** Back ends count in their own ways: some tell days and hours of one rental, some only what an extension adds. */
const lengthIn = ({ orderDaysCount, orderHoursCount }: NotificationButton): string =>
  `${orderDaysCount} ${orderHoursCount}`;
