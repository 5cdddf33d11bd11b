import type { ApiRequest } from '../api_request.ts';
import { nameOf } from '../members.ts';
import type { Order } from '../orders/fees.ts';
import { memberOn, oppositeOf } from '../orders/sides.ts';
import type { Side } from '../orders/status.ts';
import { productName } from '../product_lists.ts';
import { products } from '../tables.ts';
import type { AnyNotice } from './notices.ts';

/** The notice as one side of the order reads it, in the request's language. */
export function noticeText(request: ApiRequest, { text }: AnyNotice, order: Order, side: Side): string {
  const { store, say } = request;
  const other = memberOn(oppositeOf(side), order, store);
  const product = store.find(products, order.productId);
  const days = new Intl.DateTimeFormat(say('en-GB', 'ar-EG-u-nu-latn'), {
    day: 'numeric',
    month: 'long',
    timeZone: 'UTC',
  });
  const end = new Date(order.askedExtension?.added.toDate ?? order.toDate);
  const words: Readonly<Record<string, string>> = {
    member: other ? nameOf(request, other) : '',
    item: product ? productName(request, product) : '',
    period: days.formatRange(new Date(order.fromDate), end),
    end: days.format(end),
  };
  // Parentheses in a name would be taken for emphasis.
  return say(...text).replace(/\{(\w+)\}/g, (_, name: string) => (words[name] ?? '').replace(/[()]/g, ''));
}
