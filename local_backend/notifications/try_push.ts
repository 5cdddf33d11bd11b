import type { NotificationType } from '#core/enumerations.ts';
import type { Backend } from '../backend.ts';
import { orders } from '../tables.ts';
import { pushAbout } from './notify.ts';

const texts: Readonly<Record<NotificationType, string>> = {
  orderDetails: 'There is news about your rental',
  addPayoutDetails: 'Tell us where to send your money',
  reviewMember: 'How was it with the other member?',
  reviewItem: 'How was the item?',
  changePassword: 'It’s time for a new password',
  messages: 'You have a new message',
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
  const text = { en: texts[target], ar: texts[target] };
  backend.pushes.send({ memberId, text, ...pushAbout(backend, order, side, target) });
  return true;
}
