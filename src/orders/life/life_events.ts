import { type BackendAnswer, callBackend, fetchData } from '#backend/client.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import type { OrderExtension } from '#backend/models/order.ts';
import type { UploadedPhoto } from '#backend/models/requests.ts';
import type { ThemeHandlers } from '#core/controller.ts';

import { isExtendedBy } from '../extension/extensions.ts';
import { hasBecome, isAmongReviews } from '../lost_answer.ts';
import { type OrderFailed, orderFailed } from '../order_failure.ts';
import { orderStatusIdOf } from '../order_statuses.ts';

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
  /** The lender's answer to a request, or to the wish to extend it. A refusal names its reason. */
  | {
      type: 'RequestDecisionSubmitted';
      orderId: string;
      accept: boolean;
      extend: boolean;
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

export type LifeState =
  /** What was asked for has been done. The back end may have something to say about it. */
  { type: 'OrderStatusChanged'; message?: string | null } | OrderFailed;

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
                statuses: ['scheduledforrent', 'onrent'],
                isSettled: (order) => !isExtendedBy(extension, order),
              }
            : { statuses: ['cancelled'] },
        ),
    ),

  RequestDecisionSubmitted: ({ type: _type, ...decision }) =>
    outcomeOf(callBackend('acceptRejectOrder', { body: decision }), () =>
      hasBecome(decision.orderId, {
        statuses: decision.accept || decision.extend ? ['scheduledforrent', 'onrent'] : ['rejected'],
      }),
    ),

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

  ItemReviewSubmitted: ({ productId, ...written }) =>
    outcomeOf(callBackend('reviewItem', { body: { productId, ...bodyOf(written) } }), async () => {
      const listed = await fetchData('getReviews', { body: { productId, pageNumber: 0 } });
      return listed.kind === 'done' && isAmongReviews(written, listed.data.reviews);
    }),

  MemberReviewSubmitted: ({ memberId, ...written }) =>
    outcomeOf(callBackend('reviewMember', { body: { memberId, ...bodyOf(written) } }), async () => {
      const member = await fetchData('getMemberInfo', { query: { memberId } });
      return member.kind === 'done' && isAmongReviews(written, member.data.reviews);
    }),
};

const bodyOf = ({ rating, review, orderId }: Review): Review => ({ rating, review, orderId });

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

async function outcomeOf(asked: Promise<Answer>, isMade: () => Promise<boolean>): Promise<LifeState> {
  const answer = await asked;
  const failure = await failureUnlessMade(answer, isMade);
  return failure ? orderFailed(failure) : { type: 'OrderStatusChanged', message: answer.reply?.message };
}
