import type { NotificationType } from '#core/enumerations.ts';

import type { Backend } from '../backend.ts';
import { orders } from '../tables.ts';
import { pushAbout } from './notify.ts';

const texts: Readonly<Record<NotificationType, { en: string; ar: string }>> = {
  orderDetails: { en: 'There is news about your rental', ar: 'هناك جديد حول إيجارك' },
  addPayoutDetails: { en: 'Tell us where to send your money', ar: 'أخبرنا إلى أين نرسل أرباحك' },
  reviewMember: { en: 'How was it with the other member?', ar: 'كيف كانت تجربتك مع الطرف الآخر؟' },
  reviewItem: { en: 'How was the item?', ar: 'كيف كان الغرض؟' },
  changePassword: { en: 'It’s time for a new password', ar: 'حان وقت تغيير كلمة المرور' },
  messages: { en: 'You have a new message', ar: 'لديك رسالة جديدة' },
};

/** Sends a push out of turn, about the member's latest order. False when there is nothing to send. */
export function tryPush(backend: Backend, firstName: string, word: string): boolean {
  const target = (Object.keys(texts) as NotificationType[]).find((each) => each === word);
  const memberId = `member-${firstName.toLowerCase()}`;
  const order = backend.store.first(
    orders,
    `(renterId = ?1 or lenderId = ?1) and status <> 'draft' order by changedDate desc`,
    memberId,
  );
  if (!target || !order) return false;
  const side = order.lenderId === memberId ? 'lender' : 'renter';
  backend.pushes.send({ memberId, text: texts[target], ...pushAbout(backend, order, side, target) });
  return true;
}
