/*
 * Turns a first name and the name of a notification type into one push message. The name gives the
 * member id; the type gives the text in both languages and, for the two review types, the kind of
 * review that must still be missing. The order found this way and the member's side in it go to
 * pushAbout, whose result is sent along with the text.
 */
import type { NotificationType } from '#core/enumerations.ts';

import type { Backend } from '../backend.ts';
import { missingReviews } from '../orders/missing_reviews.ts';
import type { ReviewSubject, Side } from '../orders/status.ts';
import { orders, type Order } from '../tables.ts';
import { pushAbout } from './notify.ts';

const texts: Readonly<Record<NotificationType, { en: string; ar: string }>> = {
  orderDetails: { en: 'There is news about your rental', ar: 'هناك جديد حول إيجارك' },
  addPayoutDetails: { en: 'Tell us where to send your money', ar: 'أخبرنا إلى أين نرسل أرباحك' },
  reviewMember: { en: 'How was it with the other member?', ar: 'كيف كانت تجربتك مع الطرف الآخر؟' },
  reviewItem: { en: 'How was the item?', ar: 'كيف كان الغرض؟' },
  changePassword: { en: 'It’s time for a new password', ar: 'حان وقت تغيير كلمة المرور' },
  messages: { en: 'You have a new message', ar: 'لديك رسالة جديدة' },
};

const askedReviews: { readonly [Target in NotificationType]?: ReviewSubject } = {
  reviewMember: 'member',
  reviewItem: 'item',
};

/**
 * Sends a push out of turn, about the member's latest order. One that asks for a review is about the latest order that
 * misses it. False when there is nothing to send.
 */
export function tryPush(backend: Backend, firstName: string, word: string): boolean {
  const { store } = backend;
  // Searching the own keys narrows the word to a known type and turns down inherited names such as
  // toString, which the in operator would accept.
  const target = (Object.keys(texts) as NotificationType[]).find((each) => each === word);
  if (!target) return false;
  const memberId = `member-${firstName.toLowerCase()}`;
  // Whoever isn't the lender counts as the renter. That holds because the query below only returns
  // orders with this member on one side.
  const sideIn = ({ lenderId }: Order): Side => (lenderId === memberId ? 'lender' : 'renter');
  const review = askedReviews[target];
  const order = store
    .select(
      orders,
      `where (renterId = ?1 or lenderId = ?1) and status <> 'draft' order by changedDate desc`,
      memberId,
    )
    .find((each) => !review || missingReviews(store, sideIn(each), each).includes(review));
  if (!order) return false;
  const about = pushAbout(backend, order, sideIn(order), target);
  backend.pushes.send({ memberId, text: texts[target], ...about });
  return true;
}
