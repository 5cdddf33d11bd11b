/*
 * Decides which buttons a notification shows and what each tells about its order. The table
 * `buttons` gives every action a label and, where needed, a condition that is checked against the
 * order as it is now, not as it was when the notice was sent. `orderButtons` drops those whose
 * condition fails and adds details from `detailsOf`, seen from the side of the member who asks.
 * `systemButtons` has no order to check, and so gives just the plain records.
 */
import type { NotificationButton } from '#backend/models/messages.ts';
import type { Part } from '#backend/models/record.ts';
import type { BorrowerActions, LenderActions } from '#core/enumerations.ts';

import type { MemberRequest } from '../api_request.ts';
import { nameOf, ratingOf } from '../members.ts';
import { billOf } from '../orders/fees.ts';
import { sideOf } from '../orders/find_order.ts';
import { type Action, canMessage, isOffered } from '../orders/life.ts';
import { missingReviews } from '../orders/missing_reviews.ts';
import { countDays, isHourly, lengthOf } from '../orders/period.ts';
import { memberOn, oppositeOf } from '../orders/sides.ts';
import type { OrderStatus, ReviewSubject } from '../orders/status.ts';
import { productName } from '../product_lists.ts';
import { payouts, products, type Order } from '../tables.ts';
import type { Pair } from './notices.ts';

interface Button {
  readonly label: Pair;
  /** What it is about; the other member when absent. */
  readonly about?: 'item' | 'category';
  /** It goes once there is nothing left to do. */
  readonly isUseful?: (request: MemberRequest, order: Order) => boolean;
}

/**
 * Without an `action` the status alone decides. With one, the action must also be offered to the
 * side of the member who asks.
 */
const whileIn =
  (status: OrderStatus, action?: Action) =>
  (request: MemberRequest, order: Order): boolean =>
    order.status === status && (!action || isOffered(action, sideOf(request, order), order));

/**
 * For the subject 'member' the side decides who is meant, which is why the buttons for rating the
 * lender and the borrower share one condition.
 */
const canReview =
  (subject: ReviewSubject) =>
  (request: MemberRequest, order: Order): boolean =>
    missingReviews(request.store, sideOf(request, order), order).includes(subject);

const accept: Pair = ['Accept', 'قبول'];
const reject: Pair = ['Reject', 'رفض'];
const view: Pair = ['View request', 'عرض الطلب'];

type ButtonName = LenderActions | BorrowerActions;

/**
 * As a `Record` over all names it must have an entry for each action of lenders and borrowers: a
 * new one in the enumerations doesn't compile until it is added here.
 */
const buttons: Readonly<Record<ButtonName, Button>> = {
  AcceptOrder: { label: accept, isUseful: whileIn('pendingapproval', 'acceptRequest') },
  RejectOrder: { label: reject, isUseful: whileIn('pendingapproval', 'rejectRequest') },
  AcceptExtension: { label: accept, isUseful: whileIn('extendrequest', 'acceptRequest') },
  RejectExtension: { label: reject, isUseful: whileIn('extendrequest', 'rejectRequest') },
  SendNotification: {
    label: ['Notify Borrower', 'أبلغ المستأجر'],
    isUseful: (_, { status, isRenterReminded }) => status === 'expired' && !isRenterReminded,
  },
  Reorder: { label: ['Ask again', 'اطلب من جديد'], isUseful: whileIn('expired') },
  ConfirmReturn: {
    label: ['Confirm return', 'تأكيد الإرجاع'],
    isUseful: whileIn('pendingreturn', 'confirmReturnItem'),
  },
  AddPayOut: {
    label: ['Add payout details', 'أضف طريقة الدفع'],
    // Looks at the member's payouts rather than the order, so one payout removes this button from
    // all their notices.
    isUseful: ({ store, member }) => store.count(payouts, 'where memberId = ?', member.id) === 0,
  },
  ViewDetails: { label: view },
  ViewRequest: { label: view },
  SendMessage: { label: ['Message', 'أرسل رسالة'], isUseful: canMessage },
  GetProducts: { label: ['Similar items', 'أغراض مشابهة'], about: 'category' },
  CheckAvailability: { label: ['Other dates', 'تواريخ أخرى'], about: 'item' },
  RateAndReview: { label: ['Rate the item', 'قيّم الغرض'], about: 'item', isUseful: canReview('item') },
  ReviewLender: { label: ['Rate the lender', 'قيّم المؤجر'], isUseful: canReview('member') },
  ReviewMember: { label: ['Rate the borrower', 'قيّم المستأجر'], isUseful: canReview('member') },
  GetProductReview: { label: ['See the review', 'عرض التقييم'], about: 'item' },
  GetLenderReview: { label: ['See the review', 'عرض التقييم'] },
  ViewTips: { label: ['Tips', 'نصائح'], isUseful: whileIn('onrent') },
  ContactSupport: { label: ['Contact support', 'تواصل مع الدعم'], isUseful: whileIn('ondispute') },
  ContactUs: { label: ['Contact us', 'تواصل معنا'] },
  QRCode: { label: ['Order code', 'رمز الطلب'] },
};

/**
 * The first button is the positive one, whatever it does, so the order of `names` has a meaning.
 */
const buttonRecord = ({ say }: MemberRequest, name: ButtonName, index: number): Part<NotificationButton> => ({
  text: say(...buttons[name].label),
  action: name,
  type: index === 0 ? 'positive' : 'negative',
});

export const systemButtons = (request: MemberRequest, names: readonly ButtonName[]) =>
  names.map((name, index) => buttonRecord(request, name, index));

/** The buttons of a notice that can still be used. */
export function orderButtons(request: MemberRequest, names: readonly ButtonName[], order: Order) {
  // Filtering comes before numbering. If the first of two buttons is no longer useful, the second
  // gets index 0 and becomes the positive one. A button without a condition always stays.
  return names
    .filter((name) => buttons[name].isUseful?.(request, order) ?? true)
    .map((name, index) => ({
      ...buttonRecord(request, name, index),
      ...detailsOf(request, order, buttons[name].about),
    }));
}

function detailsOf(request: MemberRequest, order: Order, about: Button['about']): Part<NotificationButton> {
  const { store, picture } = request;
  const side = sideOf(request, order);
  const other = memberOn(oppositeOf(side), order, store);
  // The item or the other member may not be found; the fields that depend on them are then left
  // undefined instead of failing.
  const product = store.find(products, order.productId);
  // What is asked for: of an extension only what it adds.
  const period = order.askedExtension?.added ?? order;
  // A button about the category leads to the first category of the item.
  const ids = { item: product?.id, category: product?.categoryIds[0], member: other?.id };
  // The name of the other member goes under a different key for each side: a lender reads
  // `memberName`, a renter `lenderName`. Only a button about the item shows its photo; one about
  // the category shows the other member, as do the rest.
  return {
    id: ids[about ?? 'member'],
    image: picture(about === 'item' ? product?.photos[0] : other?.profileImage),
    productName: product && productName(request, product),
    productRate: product?.rating,
    [side === 'lender' ? 'memberName' : 'lenderName']: other && nameOf(request, other),
    memberRate: other && ratingOf(store, other.id),
    orderTotal: billOf(order, side).total,
    orderDaysCount: countDays(period.fromDate, period.toDate),
    orderHoursCount: isHourly(period) ? lengthOf(period) : null,
  };
}
