/*
 * Carries out what renter and lender do with an order: answering, cancelling, returning,
 * disputing, reminding and reviewing. Most handlers find the order for the side that may act, let
 * confirmOffered check that the step fits, and hand moveOn an event with its changes. Accepting a
 * request or an extension does more: the time is checked again, keepUp runs on the moved order,
 * and waiting requests that no longer fit are ended. A refusal doesn't return, so the checks have
 * to stand before the writes.
 */
import { randomUUID } from 'node:crypto';

import type { UploadedPhoto } from '#backend/models/requests.ts';

import type { MemberRequest } from '../api_request.ts';
import { Answer, forMembers, type Handlers } from '../handling.ts';
import { disputeReasons, rejectionReasons, reportReasons } from '../market/configuration/reasons.ts';
import { nameOf } from '../members.ts';
import { endText } from '../notifications/notice_text.ts';
import { isFree } from '../orders/availability.ts';
import { askedEndOf, withExtension } from '../orders/extensions.ts';
import { findOrder, findOrderAs, sideOf } from '../orders/find_order.ts';
import { confirmOffered, moveOn, refuseFor, tellOfOrder } from '../orders/life.ts';
import { overlap, today } from '../orders/period.ts';
import { reviewItem, reviewMember } from '../orders/reviews.ts';
import { memberOn } from '../orders/sides.ts';
import { statusBeforeExtension, type OrderEvent } from '../orders/steps.ts';
import { keepUp } from '../orders/time.ts';
import { isOffered } from '../product_lists.ts';
import { refuse } from '../refusal.ts';
import { disputes, memberReports, members, orders, products, type Order, type Product } from '../tables.ts';

/** What the two members of an order do with it. */
export const orderActionEndpoints = {
  acceptRejectOrder: forMembers((request) => {
    const order = findOrderAs('lender', request, request.text('orderId'));
    const isAccepted = request.optionalFlag('accept') ?? false;
    confirmOffered(isAccepted ? 'acceptRequest' : 'rejectRequest', 'lender', order);
    const isAboutExtension = request.optionalFlag('extend') ?? false;
    // The client says which question it is answering, and that has to match the order. With
    // "extend" sent for an order in "pendingapproval", true meets false and the answer is refused,
    // so a yes meant for one question can't settle the other.
    if (isAboutExtension !== (order.status === 'extendrequest')) refuseFor(order);
    // Called for its refusal alone: an unknown reason stops the rejection before the order
    // changes.
    if (!isAccepted) findReason(rejectionReasons, request.text('rejectionReason'));
    if (isAboutExtension) answerExtension(request, order, isAccepted);
    else if (isAccepted) accept(request, order);
    else moveOn(request, order, { kind: 'rejected', by: 'lender', changes: { status: 'rejected' } });
    return null;
  }),

  updateStatus: forMembers((request) => {
    const order = findOrder(request, request.text('orderId'));
    const by = sideOf(request, order);
    // Cancelling is the one change this handler makes, so a missing or false flag is refused
    // before anything else is checked.
    if (!request.optionalFlag('cancel')) {
      refuse('Please choose what to do with this order.', 'الرجاء اختيار الإجراء المطلوب لهذا الطلب.');
    }
    confirmOffered('cancelRequest', by, order);
    // Whoever waits for more time takes back that wish alone.
    if (order.status === 'extendrequest') endExtension(request, order, { kind: 'extensionCancelled', by });
    else moveOn(request, order, { kind: 'cancelled', by, changes: { status: 'cancelled' } });
    return null;
  }),

  /** The lender's word closes the order. The renter's is that the item is on its way, or back already. */
  confirmReturn: forMembers((request) => {
    const order = findOrder(request, request.text('orderId'));
    const by = sideOf(request, order);
    confirmOffered('confirmReturnItem', by, order);
    // The first date that was noted stays. If the renter confirms on the 8th and the lender on the
    // 10th, the order is completed with the 8th as its return date.
    const returnedDate = order.returnedDate ?? today();
    if (by === 'lender') {
      moveOn(request, order, { kind: 'completed', by, changes: { status: 'completed', returnedDate } });
    } else {
      const changes = { status: 'pendingreturn', isBroughtBack: true, returnedDate } as const;
      moveOn(request, order, { kind: 'returned', by, changes });
    }
    return null;
  }),

  raiseDispute: forMembers((request) => {
    const { store, pictures, text, objects } = request;
    const order = findOrderAs('lender', request, text('orderId'));
    confirmOffered('raiseDispute', 'lender', order);
    const reason = findReason(disputeReasons, text('reasonId'));
    const photos = (objects('uploadedImages') as unknown as UploadedPhoto[]).map(({ base64 }) =>
      pictures.keep(String(base64)),
    );
    // Whether photos are needed depends on the chosen reason. The check stands before the insert,
    // so a refusal leaves no dispute behind and the order keeps its status.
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
      message: ['Our team is looking into it and will write to you.', 'سيتابع فريقنا الشكوى وسنتواصل معك.'],
    });
  }),

  cancelDispute: forMembers((request) => {
    const order = findOrderAs('lender', request, request.text('orderId'));
    confirmOffered('cancelDispute', 'lender', order);
    // Taking back the dispute doesn't complete the order. It waits for its return again, which is
    // confirmed in a step of its own.
    moveOn(request, order, { kind: 'disputeCancelled', by: 'lender', changes: { status: 'pendingreturn' } });
    return null;
  }),

  sendNotification: forMembers((request) => {
    const order = findOrderAs('lender', request, request.text('orderId'));
    if (order.status !== 'expired') refuseFor(order);
    // Runs before the test for an earlier reminder, so sending it again can still be refused if
    // the item has been taken or withdrawn in the meantime.
    confirmStillPossible(request, order);
    // Once is enough, however often it is sent.
    if (order.isRenterReminded) return null;
    // There is no status here, so the order stays expired. The old changedDate is handed over on
    // purpose, so that a reminder leaves that date as it was.
    const changes = { isRenterReminded: true, changedDate: order.changedDate };
    moveOn(request, order, { kind: 'remindedOfExpiry', by: 'lender', changes });
    return null;
  }),

  reviewItem: forMembers((request) => {
    const order = findOrderAs('renter', request, request.text('orderId'));
    // This calls the imported function, not the handler of the same name around it. Its result
    // decides whether the other side is told; the thanks are the same in both cases.
    if (reviewItem(request, order)) tellOfOrder(request, { kind: 'itemReviewed', order, by: 'renter' });
    return thanksForReview;
  }),

  reviewMember: forMembers((request) => {
    const order = findOrder(request, request.text('orderId'));
    const by = sideOf(request, order);
    if (reviewMember(request, order)) tellOfOrder(request, { kind: 'memberReviewed', order, by });
    return thanksForReview;
  }),

  reportMember: forMembers((request) => {
    const { store, member, text } = request;
    const reported = store.find(members, text('reportedMember'));
    if (!reported) refuse('This member has left Zumbal.', 'غادر هذا العضو زمبال.', 404);
    const reason = findReason(reportReasons, text('reasonId'));
    // Sent again, for instance because the first answer got lost, it is still one report.
    const id = `report-${member.id}-${reported.id}-${reason.id}`;
    // Removing and inserting under the same id replaces the earlier report, so the latest words
    // and date count. The id contains reporter, reported member and reason, so another reason
    // makes a separate report.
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
      message: ['Thank you. Our team is looking into it.', 'شكراً لك. سيتابع فريقنا الأمر.'],
    });
  }),
} satisfies Handlers;

/**
 * Refusing doesn't return, so callers get a reason from the list and need no check for a missing
 * one.
 */
function findReason<Reason extends { id: string }>(reasons: readonly Reason[], id: string): Reason {
  return reasons.find((each) => each.id === id) ?? refuse('Please select a reason.', 'الرجاء تحديد السبب.');
}

const thanksForReview = new Answer(null, {
  message: ['Thank you for your review.', 'شكراً لتقييمك.'],
});

/** A lender who would still say yes has to be able to. */
function confirmStillPossible(request: MemberRequest, order: Order): void {
  const { store } = request;
  const product = store.find(products, order.productId);
  if (!product || !isOffered(product)) {
    refuse('You don’t offer this item at the moment.', 'هذا الغرض غير معروض للإيجار حالياً.');
  }
  // Compares with false instead of testing for true, so a member who isn't found at all
  // (undefined) counts as gone as well.
  if (memberOn('renter', order, store)?.isDeleted !== false) {
    refuse('This member has left Zumbal.', 'غادر هذا العضو زمبال.');
  }
  if (!isFree(store, product, order, order.id)) refuseTaken(request, order);
}

function accept(request: MemberRequest, order: Order): void {
  const { store } = request;
  const product = store.find(products, order.productId);
  // The request may have waited for a while, so the time is checked again at the moment of the
  // yes. This has to precede moveOn, or the same time could be promised twice.
  if (!product || !isFree(store, product, order, order.id)) refuseTaken(request, order);
  const changes = { status: 'scheduledforrent' } as const;
  // On its first day the rental begins at once.
  keepUp(request, moveOn(request, order, { kind: 'accepted', by: 'lender', changes }));
  // Has to follow the acceptance: the waiting requests are measured against the orders as they
  // stand now, the accepted one included.
  endImpossibleRequests(request, product);
}

/** Others who asked for the same time can't have the item any more. */
function endImpossibleRequests(request: MemberRequest, product: Product): void {
  const { store } = request;
  const waiting = store.select(orders, `where productId = ? and status = 'pendingapproval'`, product.id);
  // A request whose time is still free simply goes on waiting. The others are ended one by one
  // through moveOn, with "time" as the actor because neither member did it.
  for (const each of waiting.filter((other) => !isFree(store, product, other, other.id, 'agreed'))) {
    const changes = { status: 'cancelledbyzumbal' } as const;
    moveOn(request, each, { kind: 'cancelledByZumbal', by: 'time', changes });
  }
}

/** An extension that waits for its answer holds its time: the lender has to decide about that first. */
function refuseTaken(request: MemberRequest, asked: Order): never {
  const { store } = request;
  // Looks for an extension of another order whose added days touch the asked ones. If one adds the
  // 9th to 12th and the request is for the 11th to 14th, the lender is told whose wish to answer
  // first. If there is none, or its renter can't be found, the plain "already booked" text is
  // used.
  const inTheWay = store
    .select(orders, `where productId = ? and status = 'extendrequest' and id <> ?`, asked.productId, asked.id)
    .find(({ askedExtension }) => askedExtension && overlap(askedExtension.added, asked));
  const renter = inTheWay && store.find(members, inTheWay.renterId);
  if (!renter) refuse('The item is already booked for this time.', 'هذا الغرض محجوز في هذه الفترة.');
  const [name, end] = [nameOf(request, renter), endText(request, askedEndOf(inTheWay))];
  refuse(
    `${name} would like to extend their rental until ${end}. Please answer that first.`,
    `يوجد طلب من ${name} لتمديد الاستئجار حتى ${end}. الرجاء الرد عليه أولاً.`,
  );
}

function answerExtension(request: MemberRequest, order: Order, isAccepted: boolean): void {
  const { store } = request;
  const { askedExtension, quantity } = order;
  // A yes to an order that holds no extension data ends the same way as a no: there is nothing to
  // add, so the former status comes back.
  if (!isAccepted || !askedExtension) {
    endExtension(request, order, { kind: 'extensionRejected', by: 'lender' });
    return;
  }
  const product = store.find(products, order.productId);
  // Only the added days are checked, for the same quantity, as the order holds its original days
  // already. The refusal below gets the order with these dates laid over it, so that refuseTaken
  // compares the added days too.
  const asked = { ...askedExtension.added, quantity };
  if (!product || !isFree(store, product, asked, order.id)) refuseTaken(request, { ...order, ...asked });
  const changes = { status: statusBeforeExtension(order), ...withExtension(order, askedExtension) };
  keepUp(request, moveOn(request, order, { kind: 'extensionAccepted', by: 'lender', changes }));
  endImpossibleRequests(request, product);
}

/** The rental goes on as before. */
function endExtension(request: MemberRequest, order: Order, event: Pick<OrderEvent, 'kind' | 'by'>): void {
  // Both fields have to change together: a leftover askedExtension would still count as an
  // unanswered wish elsewhere, for example when the lender freezes days. keepUp follows because
  // the restored status may lag behind the calendar by now.
  const changes = { status: statusBeforeExtension(order), askedExtension: null };
  keepUp(request, moveOn(request, order, { ...event, changes }));
}
