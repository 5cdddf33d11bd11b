import type { ApiRequest } from '../api_request.ts';
import { nameOf } from '../members.ts';
import { askedEndOf } from '../orders/extensions.ts';
import type { Order } from '../orders/fees.ts';
import { hourText, type Period } from '../orders/period.ts';
import { memberOn, oppositeOf } from '../orders/sides.ts';
import type { Side } from '../orders/status.ts';
import { productName } from '../product_lists.ts';
import { products } from '../tables.ts';
import type { AnyNotice } from './notices.ts';

/** The notice as one side of the order reads it, in the request's language. */
export function noticeText(
  request: ApiRequest,
  { text }: AnyNotice,
  order: Order,
  side: Side,
  end = askedEndOf(order),
): string {
  const { store, say } = request;
  const other = memberOn(oppositeOf(side), order, store);
  const product = store.find(products, order.productId);
  const days = dayFormat(request);
  const words: Readonly<Record<string, string>> = {
    member: other ? nameOf(request, other) : '',
    item: product ? productName(request, product) : '',
    period: days.formatRange(new Date(order.fromDate), new Date(end.toDate)),
    end: endText(request, end),
  };
  // Parentheses in a name would be taken for emphasis.
  return say(...text).replace(/\{(\w+)\}/g, (_, name: string) => (words[name] ?? '').replace(/[()]/g, ''));
}

/** "12 January", and the hour of a rental by the hour, which ends on its own day anyway. */
export function endText(request: ApiRequest, { toDate, toHour }: Pick<Period, 'toDate' | 'toHour'>): string {
  const day = dayFormat(request).format(new Date(toDate));
  return toHour === null ? day : `${hourText(toHour)}${request.say(', ', '، ')}${day}`;
}

function dayFormat({ say }: ApiRequest): Intl.DateTimeFormat {
  const locale = say('en-GB', 'ar-EG-u-nu-latn');
  return new Intl.DateTimeFormat(locale, { day: 'numeric', month: 'long', timeZone: 'UTC' });
}
