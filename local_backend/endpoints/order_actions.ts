import { randomUUID } from 'node:crypto';

import type { UploadedPhoto } from '#backend/models/requests.ts';

import type { MemberRequest } from '../api_request.ts';
import { Answer, type Handlers, members } from '../handling.ts';
import { disputeReasons, rejectionReasons, reportReasons } from '../market/configuration/reasons.ts';
import { isFree } from '../orders/availability.ts';
import { tellOfOrder } from '../orders/events.ts';
import type { Order } from '../orders/fees.ts';
import { findOrder, findOrderAs, sideOf } from '../orders/find_order.ts';
import { confirmOffered, moveOn, refuseFor, runningStatus } from '../orders/life.ts';
import { reviewItem, reviewMember } from '../orders/reviews.ts';
import { refuse } from '../refusal.ts';
import { disputes, memberReports, members as allMembers, orders, products } from '../tables.ts';

/** What the two members of an order do with it. */
export const orderActionEndpoints = {
  acceptRejectOrder: members((request) => {
    const order = findOrderAs('lender', request, request.text('orderId'));
    const isAccepted = request.optionalFlag('accept') ?? false;
    confirmOffered(isAccepted ? 'acceptRequest' : 'rejectRequest', 'lender', order);
    const isAboutExtension = request.optionalFlag('extend') ?? false;
    if (isAboutExtension !== (order.status === 'extendrequest')) refuseFor(order);
    if (!isAccepted) findReason(rejectionReasons, request.text('rejectionReason'));
    if (isAboutExtension) answerExtension(request, order, isAccepted);
    else if (isAccepted) accept(request, order);
    else moveOn(request, order, { kind: 'rejected', by: 'lender', changes: { status: 'rejected' } });
    return null;
  }),

  updateStatus: members((request) => {
    const order = findOrder(request, request.text('orderId'));
    const by = sideOf(request, order);
    if (!request.optionalFlag('cancel')) {
      refuse('A request can only be cancelled this way.', 'يمكن إلغاء الطلب فقط بهذه الطريقة.');
    }
    confirmOffered('cancelRequest', by, order);
    moveOn(request, order, { kind: 'cancelled', by, changes: { status: 'cancelled' } });
    return null;
  }),

  /** The lender's word closes the order. The renter's is that the item is on its way, or back already. */
  confirmReturn: members((request) => {
    const order = findOrder(request, request.text('orderId'));
    const by = sideOf(request, order);
    confirmOffered('confirmReturnItem', by, order);
    if (by === 'lender') {
      moveOn(request, order, { kind: 'completed', by, changes: { status: 'completed' } });
    } else {
      const changes = { status: 'pendingreturn', isBroughtBack: true } as const;
      moveOn(request, order, { kind: 'returned', by, changes });
    }
    return null;
  }),

  raiseDispute: members((request) => {
    const { store, pictures, text, objects } = request;
    const order = findOrderAs('lender', request, text('orderId'));
    confirmOffered('raiseDispute', 'lender', order);
    const reason = findReason(disputeReasons, text('reasonId'));
    const photos = (objects('uploadedImages') as unknown as UploadedPhoto[]).map(({ base64 }) =>
      pictures.keep(String(base64)),
    );
    if (reason.showPhotoButton && photos.length === 0) {
      refuse('Please upload images of the damaged item.', 'يرجى تحميل صور الغرض التالف.');
    }
    store.insert(disputes, {
      id: randomUUID(),
      orderId: order.id,
      reasonId: reason.id,
      reason: text('reason'),
      photos,
      createdDate: new Date().toISOString(),
    });
    moveOn(request, order, { kind: 'disputed', by: 'lender', changes: { status: 'ondispute' } });
    return new Answer(null, {
      message: ['Our team looks into it and will write to you.', 'سيتابع فريقنا الشكوى وسنتواصل معك.'],
    });
  }),

  cancelDispute: members((request) => {
    const order = findOrderAs('lender', request, request.text('orderId'));
    confirmOffered('cancelDispute', 'lender', order);
    moveOn(request, order, { kind: 'disputeCancelled', by: 'lender', changes: { status: 'pendingreturn' } });
    return null;
  }),

  sendNotification: members((request) => {
    const order = findOrderAs('lender', request, request.text('orderId'));
    if (order.status !== 'expired') refuseFor(order);
    moveOn(request, order, {
      kind: 'remindedOfExpiry',
      by: 'lender',
      changes: { changedDate: order.changedDate },
    });
    return null;
  }),

  reviewItem: members((request) => {
    const order = findOrderAs('renter', request, request.text('orderId'));
    reviewItem(request, order);
    tellOfOrder(request, { kind: 'itemReviewed', order, by: 'renter' });
    return thanksForReview;
  }),

  reviewMember: members((request) => {
    const order = findOrder(request, request.text('orderId'));
    reviewMember(request, order);
    tellOfOrder(request, { kind: 'memberReviewed', order, by: sideOf(request, order) });
    return thanksForReview;
  }),

  reportMember: members((request) => {
    const { store, member, text } = request;
    const reported = store.find(allMembers, text('reportedMember'));
    if (!reported) refuse('This member has left Zumbal.', 'غادر هذا العضو زمبال.', 404);
    const reason = findReason(reportReasons, text('reasonId'));
    // Sent again, for instance because the first answer got lost, it is still one report.
    const id = `report-${member.id}-${reported.id}-${reason.id}`;
    store.remove(memberReports, 'id = ?', id);
    store.insert(memberReports, {
      id,
      memberId: reported.id,
      reporterId: member.id,
      reasonId: reason.id,
      reason: text('reason'),
      createdDate: new Date().toISOString(),
    });
    return new Answer(null, {
      message: ['Thank you. Our team looks into it.', 'شكراً لك. سيتابع فريقنا الأمر.'],
    });
  }),
} satisfies Handlers;

function findReason<Reason extends { id: string }>(reasons: readonly Reason[], id: string): Reason {
  return reasons.find((each) => each.id === id) ?? refuse('Please select a reason.', 'الرجاء تحديد السبب.');
}

const thanksForReview = new Answer(null, {
  message: ['Thank you for your review.', 'شكراً لتقييمك.'],
});

function accept(request: MemberRequest, order: Order): void {
  const { store } = request;
  const product = store.find(products, order.productId);
  if (!product || !isFree(store, product, order, order.id)) {
    refuse('The item is taken at this time.', 'هذا الغرض محجوز في هذه الفترة.');
  }
  moveOn(request, order, { kind: 'accepted', by: 'lender', changes: { status: runningStatus(order) } });
  // Others who asked for the same days can't have the item any more.
  const waiting = store.select(orders, `where productId = ? and status = 'pendingapproval'`, product.id);
  for (const each of waiting.filter((other) => !isFree(store, product, other, other.id))) {
    const changes = { status: 'cancelledbyzumbal' } as const;
    moveOn(request, each, { kind: 'cancelledByZumbal', by: 'time', changes });
  }
}

function answerExtension(request: MemberRequest, order: Order, isAccepted: boolean): void {
  const { askedExtension, extensions } = order;
  const status = runningStatus(order);
  if (!isAccepted || !askedExtension) {
    const changes = { status, askedExtension: null };
    moveOn(request, order, { kind: 'extensionRejected', by: 'lender', changes });
    return;
  }
  const { toDate, toHour } = askedExtension.added;
  const changes = {
    status,
    toDate,
    toHour,
    askedExtension: null,
    extensions: [...extensions, askedExtension],
  };
  moveOn(request, order, { kind: 'extensionAccepted', by: 'lender', changes });
}
