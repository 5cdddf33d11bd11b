import type { Backend } from '../backend.ts';
import { productName } from '../product_lists.ts';
import { products } from '../tables.ts';
import { memberOn } from './sides.ts';
import type { Side, OrderEventKind } from './status.ts';
import type { OrderEvent } from './steps.ts';

type Pair = readonly [english: string, arabic: string];

/** Whom a mail goes to, and its subject. What isn't here goes without a mail. */
const mails: { readonly [Kind in OrderEventKind]?: readonly [to: Side, subject: Pair] } = {
  requested: ['lender', ['Somebody would like to rent your item', 'هناك من يرغب في استئجار غرضك']],
  accepted: ['renter', ['Your request has been accepted', 'تم قبول طلبك']],
  rejected: ['renter', ['Your request has been rejected', 'تم رفض طلبك']],
  cancelled: ['renter', ['Your rental has been cancelled', 'تم إلغاء الإيجار']],
  cancelledByZumbal: ['renter', ['Somebody else has rented the item', 'تم تأجير الغرض لشخص آخر']],
  expired: ['renter', ['Your request has expired', 'انتهت صلاحية طلبك']],
  due: ['renter', ['Your rental has ended', 'انتهت فترة الإيجار']],
  extensionRequested: ['lender', ['The borrower would like to extend the rental', 'لديك طلب لتمديد الإيجار']],
  extensionAccepted: ['renter', ['Your rental has been extended', 'تم قبول طلب التمديد']],
  extensionRejected: ['renter', ['The extension has been rejected', 'تم رفض طلب التمديد']],
};

/** To members who want mails about their orders, in their own language. */
export function mailAboutOrder({ store, outbox }: Backend, { kind, order, by }: OrderEvent): void {
  const [side, subject] = mails[kind] ?? [];
  // What they have done themselves they know.
  const member = side && side !== by ? memberOn(side, order, store) : undefined;
  const product = store.find(products, order.productId);
  if (!subject || !product || !member?.email || !member.orderEmails) return;
  const say = (english: string, arabic: string) => (member.languageId === 'ar' ? arabic : english);
  outbox.mail({
    to: member.notificationsEmail ?? member.email,
    subject: say(...subject),
    // The name may be in the other language, and the number after it isn't part of it.
    text: `${say('\u200E', '\u200F')}\u2068${productName({ say }, product)}\u2069 · ${order.referenceNumber}`,
  });
}
