import type { Backend } from '../backend.ts';
import { productName } from '../product_lists.ts';
import { products, type Order } from '../tables.ts';
import { periodText } from './day_texts.ts';
import { askedPeriodOf } from './extensions.ts';
import { refundText } from './refund.ts';
import { memberOn } from './sides.ts';
import type { Side, OrderEventKind } from './status.ts';
import type { OrderEvent } from './steps.ts';

type Pair = readonly [english: string, arabic: string];

/** Whom a mail goes to, its subject, and what else it tells. What isn't here goes without a mail. */
const mails: {
  readonly [Kind in OrderEventKind]?: readonly [to: Side, subject: Pair, note?: (order: Order) => Pair];
} = {
  requested: ['lender', ['Somebody would like to rent your item', 'هناك من يرغب في استئجار غرضك']],
  accepted: ['renter', ['Your request has been accepted', 'تم قبول طلبك']],
  rejected: ['renter', ['Your request has been rejected', 'تم رفض طلبك']],
  cancelled: ['renter', ['Your rental has been cancelled', 'تم إلغاء الإيجار'], refundText],
  cancelledByZumbal: ['renter', ['Somebody else has rented the item', 'تم تأجير الغرض لشخص آخر']],
  expired: ['renter', ['Your request has expired', 'انتهت صلاحية طلبك']],
  due: ['renter', ['Your rental has ended', 'انتهت فترة الإيجار']],
  extensionRequested: ['lender', ['The borrower would like to extend the rental', 'لديك طلب لتمديد الإيجار']],
  extensionAccepted: ['renter', ['Your rental has been extended', 'تم قبول طلب التمديد']],
  extensionRejected: ['renter', ['The extension has been rejected', 'تم رفض طلب التمديد']],
};

/** To members who want mails about their orders, in their own language. */
export function mailAboutOrder({ store, outbox }: Backend, { kind, order, by }: OrderEvent): void {
  const [side, subject, noteOf] = mails[kind] ?? [];
  // What they have done themselves they know.
  const member = side && side !== by ? memberOn(side, order, store) : undefined;
  const product = store.find(products, order.productId);
  if (!subject || !product || !member?.email || !member.orderEmails) return;
  const language = member.languageId === 'ar' ? 'ar' : 'en';
  const say = (english: string, arabic: string) => (language === 'ar' ? arabic : english);
  // The name may be in the other language, and what follows isn't part of it.
  const item = `${say('\u200E', '\u200F')}\u2068${productName({ say }, product)}\u2069`;
  const about = [item, periodText(language, askedPeriodOf(order)), order.referenceNumber].join(' · ');
  outbox.mail({
    to: member.notificationsEmail ?? member.email,
    subject: say(...subject),
    text: [about, noteOf && say(...noteOf(order))].filter(Boolean).join('\n'),
  });
}
