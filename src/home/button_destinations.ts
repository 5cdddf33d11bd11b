/*
 * Maps the action of a notification's button to the page or flow that it opens, with one table for
 * lenders and one for borrowers. An entry takes what it needs from the notification, from the
 * pressed button or from both. Many entries do nothing when the id they depend on is missing.
 * Opening an order also publishes whether the member is its renter.
 */
import type { NotificationButton, NotificationItem } from '#backend/models/messages.ts';
import type { BorrowerActions, LenderActions } from '#core/enumerations.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { askAgain } from '#orders/request/ask_again.ts';
import { startRentalRequest } from '#orders/request/request_flow.ts';
import { rentingFlag } from '#orders/shown_rentals.ts';

/** Opens the page that a notification's button names. */
type Destination = (notification: NotificationItem, button: NotificationButton) => void;

/** What the pressed button doesn't tell stands in the first one. */
function detailsOf({ buttons }: NotificationItem, pressed: NotificationButton): NotificationButton {
  // The last spread wins, so what the pressed button tells stands above the first button's
  // details. A pressed image of null gives way to the first button's image, while a rate of 0
  // counts as known and stays.
  const known = Object.entries(pressed).filter(([, value]) => value !== null && value !== '');
  return { ...pressed, ...buttons?.[0], ...Object.fromEntries(known) };
}

const openMemberReview: Destination = (notification, button) => {
  const { orderId, isVerified } = notification;
  const { id, memberName, lenderName, image, memberRate } = detailsOf(notification, button);
  // The review is about the other side: a notification marked isLender makes the reviewed member
  // the borrower, and a missing mark counts as false. The name follows from this: a borrower goes
  // by memberName first, a lender by lenderName, and each falls back on the other.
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
const openOwnReviews: Destination = ({ destinationId }) => {
  if (destinationId) void pushPage('MemberProfilePage', { memberId: destinationId });
};

const openChat: Destination = ({ orderId }, { id }) => {
  if (id && orderId) void pushPage('ChatPage', { orderId, memberId: id });
};

/**
 * An action may go without an entry, because the keys are optional, but satisfies rejects a key
 * that isn't among the LenderActions. The type of the table keeps exactly the keys written here.
 */
export const lenderDestinations = {
  ViewDetails: (notification) => openOrder(notification, false),
  SendMessage: openChat,
  AddPayOut: () => void pushPage('PayoutMethodsScreen'),
  ReviewMember: openMemberReview,
  GetLenderReview: openOwnReviews,
  GetProductReview({ productId }) {
    if (productId) void pushPage('ProductDetailsScreen', { productId, openOnReviews: true });
  },
} satisfies { [Action in LenderActions]?: Destination };

export const borrowerDestinations = {
  ViewRequest: (notification) => openOrder(notification, true),
  SendMessage: openChat,
  GetProducts: (_notification, { id }) =>
    void pushPage('ProductsScreen', {
      selectedCategoryId: id,
      selectedCategoryName: pair('Similar Items', 'الأغراض المشابهة'),
    }),
  // The item's id comes from the button, whereas Reorder takes the order's id from the
  // notification.
  CheckAvailability(_notification, { id }) {
    if (id) void startRentalRequest(id);
  },
  Reorder({ orderId }) {
    if (orderId) void askAgain(orderId);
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
} satisfies { [Action in BorrowerActions]?: Destination };

export function openOrder({ orderId }: NotificationItem, isRenter: boolean): void {
  if (!orderId) return;
  // The flag is published before the page is pushed, so it is already set when the page first
  // reads it. Without an order id the flag keeps its earlier value.
  rentingFlag.publish(isRenter);
  void pushPage('OrderDetailsScreen', { orderId });
}
