import { type BackendAnswer, callBackend, fetchData } from '#backend/client.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import type { OrderExtension, RentalOrder } from '#backend/models/order.ts';
import type { UploadedPhoto } from '#backend/models/requests.ts';
import type { ThemeHandlers } from '#core/controller.ts';

import { hasBecome, isAmongReviews, onceAccepted } from '../arrived_changes.ts';
import { askedExtensionOf, isExtendedBy, isExtensionAsked } from '../extension/extensions.ts';
import { type OrderFailed, orderFailed } from '../order_failure.ts';
import { orderStatusIdOf } from '../order_statuses.ts';
import { hasReviewed } from './open_review.ts';

interface Review {
  readonly orderId: string | null;
  /** Whole stars, 1 to 5. */
  readonly rating: number;
  readonly review: string;
}

/** What the two members do with an order that has been sent. */
export type LifeEvent =
  /** Calls the order off, or only the extension that waits for its answer. */
  | { type: 'OrderStatusChangeRequested'; orderId: string; extension?: OrderExtension | undefined }
  /** The lender's answer to a request, or to the wish to extend it, as they were shown it. A refusal names its reason. */
  | {
      type: 'RequestDecisionSubmitted';
      order: RentalOrder;
      accept: boolean;
      rejectionReason: string;
      /** Named once more when the answer comes from a notification. */
      reasonId?: string;
    }
  | { type: 'ReturnConfirmationSubmitted'; orderId: string }
  | {
      type: 'DisputeSubmitted';
      orderId: string;
      reason: string;
      reasonId: string;
      uploadedImages: UploadedPhoto[];
    }
  | { type: 'DisputeCancellationSubmitted'; orderId: string }
  | { type: 'MemberReportSubmitted'; reportedMember: string; reason: string; reasonId: string }
  | ({ type: 'ItemReviewSubmitted'; productId: string | null } & Review)
  | ({ type: 'MemberReviewSubmitted'; memberId: string | null } & Review);

/** What was asked for has been done. The back end may have something to say about it. */
export interface OrderStatusChanged {
  readonly type: 'OrderStatusChanged';
  readonly message?: string | null | undefined;
  /** By the other member, or on another phone: the back end has refused to do it again. */
  readonly wasDoneBefore?: boolean;
}

export type LifeState = OrderStatusChanged | OrderFailed;

export const lifeHandlers: ThemeHandlers<LifeEvent, LifeState> = {
  OrderStatusChangeRequested: ({ orderId, extension }) =>
    outcomeOf(
      callBackend('updateStatus', {
        body: {
          orderId,
          orderStatus: orderStatusIdOf('cancelled'),
          reason: null,
          Extension: false,
          cancel: true,
        },
      }),
      () =>
        hasBecome(
          orderId,
          extension
            ? {
                statuses: onceAccepted,
                isSettled: (order) => !isExtendedBy(extension, order),
              }
            : { statuses: ['cancelled'] },
        ),
    ),

  RequestDecisionSubmitted({ type: _type, order, ...decision }) {
    const { orderId } = order;
    const extension = askedExtensionOf(order);
    const extend = isExtensionAsked(order);
    return outcomeOf(callBackend('acceptRejectOrder', { body: { orderId, extend, ...decision } }), () =>
      hasBecome(orderId, {
        // The renter may have asked for more time since.
        statuses: extend ? onceAccepted : decision.accept ? [...onceAccepted, 'extendrequest'] : ['rejected'],
        isSettled: (now) => !extension || isExtendedBy(extension, now) === decision.accept,
      }),
    );
  },

  ReturnConfirmationSubmitted: ({ orderId }) =>
    outcomeOf(callBackend('confirmReturn', { body: { orderId } }), () =>
      hasBecome(orderId, {
        statuses: ['pendingreturn', 'completed'],
        isSettled: ({ confirmReturnItem }) => !confirmReturnItem,
      }),
    ),

  DisputeSubmitted: ({ orderId, reason, reasonId, uploadedImages }) =>
    outcomeOf(callBackend('raiseDispute', { body: { orderId, reason, reasonId, uploadedImages } }), () =>
      hasBecome(orderId, { statuses: ['ondispute'] }),
    ),

  DisputeCancellationSubmitted: ({ orderId }) =>
    outcomeOf(callBackend('cancelDispute', { body: { orderId } }), () =>
      hasBecome(orderId, { statuses: ['pendingreturn'] }),
    ),

  /** Nothing in the back end's answers tells of a report. */
  MemberReportSubmitted({ reportedMember, reason, reasonId }) {
    const body = { reportedMember, reason, reasonId, UploadedImages: [] };
    return outcomeOf(callBackend('reportMember', { body }), async () => false);
  },

  ItemReviewSubmitted({ productId, ...written }) {
    const review = bodyOf(written);
    return outcomeOfReview(
      callBackend('reviewItem', { body: { productId, ...review } }),
      { ...review, isSecond: hasReviewed(review.orderId, 'lender') },
      async () => {
        const listed = await fetchData('getReviews', { body: { productId, pageNumber: 0 } });
        return listed.kind === 'done' ? listed.data.reviews : null;
      },
    );
  },

  MemberReviewSubmitted({ memberId, ...written }) {
    const review = bodyOf(written);
    return outcomeOfReview(
      callBackend('reviewMember', { body: { memberId, ...review } }),
      { ...review, isSecond: hasReviewed(review.orderId, 'item') },
      async () => {
        const member = await fetchData('getMemberInfo', { query: { memberId } });
        return member.kind === 'done' ? member.data.reviews : null;
      },
    );
  },
};

const bodyOf = ({ rating, review, orderId }: Review): Review => ({ rating, review, orderId });

/** Who has reviewed this rental before can't do so again with other words. */
const outcomeOfReview = (
  asked: Promise<Answer>,
  written: Review & { isSecond: boolean },
  listReviews: () => Promise<Parameters<typeof isAmongReviews>[1]>,
): Promise<LifeState> =>
  outcomeOf(
    asked,
    async () => isAmongReviews(written, await listReviews()),
    async () => isAmongReviews({ orderId: written.orderId }, await listReviews()),
  );

type Answer = BackendAnswer<
  | 'updateStatus'
  | 'acceptRejectOrder'
  | 'confirmReturn'
  | 'raiseDispute'
  | 'cancelDispute'
  | 'reportMember'
  | 'reviewItem'
  | 'reviewMember'
>;

/** After a refusal `wasMadeBefore` tells whether it has been refused because it's so already. */
async function outcomeOf(
  asked: Promise<Answer>,
  isMade: () => Promise<boolean>,
  wasMadeBefore = isMade,
): Promise<LifeState> {
  const answer = await asked;
  const isRefused = answer.kind === 'refused';
  const failure = await failureUnlessMade(answer, isRefused ? wasMadeBefore : isMade);
  if (failure) return orderFailed(failure);
  return isRefused
    ? { type: 'OrderStatusChanged', message: answer.message, wasDoneBefore: true }
    : { type: 'OrderStatusChanged', message: answer.reply?.message };
}
