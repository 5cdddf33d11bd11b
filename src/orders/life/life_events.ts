import { type BackendAnswer, callBackend } from '#backend/client.ts';
import type { UploadedPhoto } from '#backend/models/requests.ts';
import type { ThemeHandlers } from '#core/controller.ts';

import { type OrderFailed, orderFailed } from '../order_failure.ts';
import { orderStatusIdOf } from '../order_statuses.ts';
import { type ExpectedOrder, hasBecome } from '../lost_answer.ts';

interface Review {
  readonly orderId: string | null;
  /** Whole stars, 1 to 5. */
  readonly rating: number;
  readonly review: string;
}

/** What the two members do with an order that has been sent. */
export type LifeEvent =
  /** Calls the order off. */
  | { type: 'OrderStatusChangeRequested'; orderId: string }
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
  OrderStatusChangeRequested: ({ orderId }) =>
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
      orderId,
      { statuses: ['cancelled'] },
    ),

  RequestDecisionSubmitted: ({ type: _type, ...decision }) =>
    outcomeOf(callBackend('acceptRejectOrder', { body: decision }), decision.orderId, {
      statuses: decision.accept || decision.extend ? ['scheduledforrent', 'onrent'] : ['rejected'],
    }),

  ReturnConfirmationSubmitted: ({ orderId }) =>
    outcomeOf(callBackend('confirmReturn', { body: { orderId } }), orderId, {
      statuses: ['pendingreturn', 'completed'],
      isSettled: ({ confirmReturnItem }) => !confirmReturnItem,
    }),

  DisputeSubmitted: ({ orderId, reason, reasonId, uploadedImages }) =>
    outcomeOf(callBackend('raiseDispute', { body: { orderId, reason, reasonId, uploadedImages } }), orderId, {
      statuses: ['ondispute'],
    }),

  DisputeCancellationSubmitted: ({ orderId }) =>
    outcomeOf(callBackend('cancelDispute', { body: { orderId } }), orderId, {
      statuses: ['pendingreturn'],
    }),

  async MemberReportSubmitted({ reportedMember, reason, reasonId }) {
    const body = { reportedMember, reason, reasonId, UploadedImages: [] };
    return stateOf(await callBackend('reportMember', { body }));
  },

  async ItemReviewSubmitted({ productId, rating, review, orderId }) {
    return stateOf(await callBackend('reviewItem', { body: { productId, rating, review, orderId } }));
  },

  async MemberReviewSubmitted({ memberId, rating, review, orderId }) {
    return stateOf(await callBackend('reviewMember', { body: { memberId, rating, review, orderId } }));
  },
};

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

function stateOf(answer: Answer): LifeState {
  return answer.kind === 'done'
    ? { type: 'OrderStatusChanged', message: answer.reply.message }
    : orderFailed(answer);
}

async function outcomeOf(
  asked: Promise<Answer>,
  orderId: string,
  expected: ExpectedOrder,
): Promise<LifeState> {
  const answer = await asked;
  if (answer.kind === 'unreachable' && (await hasBecome(orderId, expected))) {
    return { type: 'OrderStatusChanged' };
  }
  return stateOf(answer);
}
