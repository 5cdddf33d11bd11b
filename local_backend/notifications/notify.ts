import { randomUUID } from 'node:crypto';

import { PushPayload } from '#backend/models/messages.ts';
import type { NotificationType } from '#core/enumerations.ts';

import { apiRequest } from '../api_request.ts';
import type { Backend } from '../backend.ts';
import { nameOf, ratingOf } from '../members.ts';
import { askedPeriodOf } from '../orders/extensions.ts';
import { missingReviews } from '../orders/missing_reviews.ts';
import { memberOn, oppositeOf } from '../orders/sides.ts';
import type { Side } from '../orders/status.ts';
import type { OrderEvent } from '../orders/steps.ts';
import { productName } from '../product_lists.ts';
import type { Row, Store } from '../store.ts';
import { notifications, payouts, products, type Order } from '../tables.ts';
import { noticeText, wordsOf } from './notice_text.ts';
import { type AnyNotice, type NoticeKind, orderNotices, reviewQuestions, sameQuestion } from './notices.ts';

/** Both sides hear of what they haven't done themselves. */
export function notifyAboutOrder(backend: Backend, { kind, order, by }: OrderEvent): void {
  for (const side of ['renter', 'lender'] as const) {
    if (side !== by) notify(backend, kind, order, side);
  }
  const hasPayout = backend.store.count(payouts, 'where memberId = ?', order.lenderId) > 0;
  if (kind === 'accepted' && !hasPayout) notify(backend, 'payoutMissing', order, 'lender');
}

/** A row in the member's list, and a push to their device. */
export function notify(backend: Backend, kind: NoticeKind, order: Order, side: Side): void {
  const { store } = backend;
  const notice = orderNotices[kind]?.[side];
  const member = memberOn(side, order, store);
  if (!notice || !member) return;
  // Ten messages about one order are one thing to look at.
  for (const each of sameQuestion.find((kinds) => kinds.includes(kind)) ?? [kind])
    store.remove(notifications, 'memberId = ? and kind = ? and orderId = ?', member.id, each, order.id);
  addNotification(store, { memberId: member.id, kind, ...noticeOf(order) });
  if (!member.pushNotifications) return;
  const textIn = (language: 'en' | 'ar') =>
    plainText(
      noticeText(inLanguage(backend, language), wordsOf(backend, notice, order), order, side),
      language,
    );
  backend.pushes.send({
    memberId: member.id,
    text: { en: textIn('en'), ar: textIn('ar') },
    ...pushAbout(backend, order, side, targetOf(notice, order, side, store)),
  });
}

function targetOf(
  { target }: AnyNotice,
  order: Order,
  side: Side,
  store: Store,
): NotificationType | undefined {
  if (target !== 'missingReview') return target;
  const [missing] = missingReviews(store, side, order);
  return missing && reviewQuestions[missing].target;
}

/**
 * A phone shows a push without emphasis, in the direction of its first letter. Names may be in the other language: each
 * keeps its own order, and none turns the text round.
 */
const plainText = (text: string, language: 'en' | 'ar'): string =>
  (language === 'ar' ? '\u200F' : '\u200E') + text.replaceAll('(', '\u2068').replaceAll(')', '\u2069');

/** What a notice keeps of the order that it is about. */
export const noticeOf = (order: Order) => ({ orderId: order.id, orderPeriod: askedPeriodOf(order) });

export function addNotification(
  store: Store,
  given: Pick<Row<typeof notifications>, 'memberId' | 'kind'> & Partial<Row<typeof notifications>>,
): void {
  store.insert(notifications, { id: randomUUID(), createdDate: laterThanAll(), ...given });
}

let latest = 0;

/** What happens in one go is told in its order, also by a list that goes by the moments. */
function laterThanAll(): string {
  latest = Math.max(Date.now(), latest + 1);
  return new Date(latest).toISOString();
}

/** What the app gets to know when the member taps on the push. */
export function pushAbout(
  backend: Backend,
  order: Order,
  side: Side,
  target: NotificationType = 'orderDetails',
) {
  const { store } = backend;
  const language: 'en' | 'ar' = memberOn(side, order, store)?.languageId === 'ar' ? 'ar' : 'en';
  const request = inLanguage(backend, language);
  const other = memberOn(oppositeOf(side), order, store);
  const product = store.find(products, order.productId);
  const object = PushPayload.write({
    BorrowerId: order.renterId,
    LenderId: order.lenderId,
    OrderId: order.id,
    IsLender: side === 'lender',
    MemberName: other && nameOf(request, other),
    MemberImage: request.picture(other?.profileImage),
    MemberRate: other && ratingOf(store, other.id),
    ProductId: order.productId,
    ProductName: product && productName(request, product),
    ProductImage: request.picture(product?.photos[0]),
    ProductRate: product?.rating,
  });
  return { language, target, object };
}

/** Nobody has asked: what is written goes to a device of its own accord. */
function inLanguage(backend: Backend, language: 'en' | 'ar') {
  return apiRequest(backend, { language, query: {}, body: {}, token: '', member: undefined, origin: '' });
}
