/*
 * Works out a member's to-do list afresh at each request, from the orders that wait for an answer
 * and from what the profile lacks. No card is stored, so one disappears as soon as its cause does.
 */
import type { MemberRequest } from '../api_request.ts';
import { forMembers, type Handlers } from '../handling.ts';
import { noticeText } from '../notifications/notice_text.ts';
import type { Pair } from '../notifications/notices.ts';
import type { OrderStatus } from '../orders/status.ts';
import { orders } from '../tables.ts';

export const todoEndpoints = {
  getTodoList: forMembers((request) => {
    const { member, say, picture } = request;
    const isIncomplete = !member.profileImage || !member.biography;
    // A condition that isn't met leaves `false` in the list, which the filter below takes out.
    // Each condition must therefore be a real boolean: null or an empty string would get past `!==
    // false`.
    const cards = [
      ...questionsTo(request).map((title) => ({
        icon: 'calendar-clock',
        title,
        action: 'orderdetails',
      })),
      isIncomplete && {
        icon: 'user',
        title: say('Complete your (profile)', 'أكمل (ملفك الشخصي)'),
        action: 'editprofile',
      },
      !member.idProofImage && {
        icon: 'id-card',
        title: say(
          'Add your (ID proof), so that lenders can say yes',
          'أضف (إثبات هويتك) ليوافق المؤجرون على طلباتك',
        ),
        action: 'editprofile',
      },
    ];
    return cards
      .filter((card) => card !== false)
      .map(({ icon, title, action }) => ({
        title,
        startImage: picture(`icons/${icon}.svg`),
        isDefault: true,
        action,
      }));
  }),
} satisfies Handlers;

/**
 * A status without an entry asks nothing of the lender. The order of the entries is the order of
 * the cards: new requests come before extensions.
 */
const questions: { readonly [Status in OrderStatus]?: Pair } = {
  pendingapproval: [
    'Answer ({member}), who would like to rent your ({item})',
    'أجب على طلب ({member}) لاستئجار ({item})',
  ],
  extendrequest: [
    'Answer ({member}), who would like to extend the rental of your ({item})',
    'أجب على طلب ({member}) لتمديد استئجار ({item})',
  ],
};

/** What waits for the lender's answer. */
function questionsTo(request: MemberRequest): string[] {
  // One query per status, so cards are grouped by status, and within each the order that has
  // waited longest comes first.
  return Object.entries(questions).flatMap(([status, question]) =>
    request.store
      .select(orders, 'where lenderId = ? and status = ? order by changedDate, id', request.member.id, status)
      .map((order) => noticeText(request, question, order, 'lender')),
  );
}
