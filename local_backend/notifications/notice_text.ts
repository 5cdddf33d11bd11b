/*
 * Turns a notice's template into the text that one side of an order reads. wordsOf picks the
 * template for the item, and noticeText chooses the language and fills each placeholder with words
 * looked up from the store and the order. Placeholders that need several facts go through
 * termsText, endText and deadlineText, which share one way of writing days and commas. The results
 * depend on the reading side, since the other member, the bill and the missing review differ
 * between renter and lender.
 */
import { counted } from '#core/counted_words.ts';

import { sayAddress } from '../addresses.ts';
import type { ApiRequest } from '../api_request.ts';
import { propertyId } from '../market/categories.ts';
import { nameOf } from '../members.ts';
import { comma, dayText, periodText } from '../orders/day_texts.ts';
import { askedPeriodOf, withoutExtensions } from '../orders/extensions.ts';
import { billOf, deliveryTypeOf } from '../orders/fees.ts';
import { missingReviews } from '../orders/missing_reviews.ts';
import { addDays, clockTime, hourText, isHourly, lengthOf, type Period } from '../orders/period.ts';
import { refundText } from '../orders/refund.ts';
import { memberOn, oppositeOf } from '../orders/sides.ts';
import type { Side } from '../orders/status.ts';
import { nextStepOf } from '../orders/steps.ts';
import { productName } from '../product_lists.ts';
import type { Store } from '../store.ts';
import { products, type Order } from '../tables.ts';
import { type AnyNotice, type Pair, reviewQuestions } from './notices.ts';

type End = Pick<Period, 'toDate' | 'toHour'>;

/** What a notice says about this order's item. */
export function wordsOf(
  { store }: Pick<ApiRequest, 'store'>,
  { text, ofProperty }: AnyNotice,
  order: Pick<Order, 'productId'>,
): Pair {
  // The special wording needs both a property and an ofProperty text; without either, the common
  // text stands.
  return (isOfProperty(store, order) && ofProperty) || text;
}

/**
 * A product that the store no longer finds counts as no property.
 */
const isOfProperty = (store: Store, { productId }: Pick<Order, 'productId'>): boolean =>
  store.find(products, productId)?.categoryIds.includes(propertyId) ?? false;

/** A notice's text as one side of the order reads it, in the request's language. */
export function noticeText(
  request: ApiRequest,
  text: Pair,
  order: Order,
  side: Side,
  period = askedPeriodOf(order),
): string {
  const { store, say } = request;
  // Functions, so that only the placeholders which a template names are looked up.
  const words: Readonly<Record<string, () => string | undefined>> = {
    member() {
      const other = memberOn(oppositeOf(side), order, store);
      return other && withoutEmphasis(nameOf(request, other));
    },
    item() {
      const product = store.find(products, order.productId);
      return product && withoutEmphasis(productName(request, product));
    },
    terms: () => termsText(request, withoutExtensions(order), side),
    period: () => periodText(request.language, period),
    end: () => endText(request, period),
    deadline: () => deadlineText(request, order),
    refund: () => say(...refundText(order)),
    review() {
      const [missing] = missingReviews(store, side, order);
      return missing && filled(reviewQuestions[missing].text);
    },
  };
  // The language is chosen before the words go in. A word that is unknown or has no value becomes
  // empty, and trim takes away the space it leaves at the end: "is over. {review}" ends as "is
  // over." The question for {review} comes back through here, as it may name {member} itself.
  const filled = (template: Pair): string =>
    say(...template)
      .replace(/\{(\w+)\}/g, (_, name: string) => words[name]?.() ?? '')
      .trim();
  return filled(text);
}

/** Parentheses in a name would be taken for emphasis. */
const withoutEmphasis = (name: string): string => name.replace(/[()]/g, '');

/** What a lender would say yes to: "7 – 9 January, 3 days, 2 items, 570 SAR, delivered by you to Al Olaya". */
function termsText(request: ApiRequest, order: Order, side: Side): string {
  const { say } = request;
  const { quantity } = order;
  const length = lengthOf(order);
  // A single item goes without its quantity, and a property without delivery; both leave false
  // here, which the filter below drops before the commas are set.
  const terms = [
    periodText(request.language, order),
    say(...counted(length, isHourly(order) ? 'hour' : 'day')),
    quantity > 1 && say(`${quantity} items`, `الكمية ${quantity}`),
    `${billOf(order, side).total.toLocaleString('en')} ${say('SAR', 'ريال')}`,
    !isOfProperty(request.store, order) && deliveryText(request, order),
  ];
  return terms.filter(Boolean).join(comma(request.language));
}

function deliveryText(request: ApiRequest, { deliveryMethodId, deliveryAddress }: Order): string {
  const { say } = request;
  // No delivery method means that the renter comes for the item.
  if (!deliveryMethodId) return say('picked up at your place', 'يستلمه المستأجر منك');
  const isByLender = deliveryTypeOf(deliveryMethodId) === 'Lender';
  const way = isByLender ? say('delivered by you', 'توصله أنت') : say('delivered by Zumbal', 'يوصله زمبال');
  const region = deliveryAddress && sayAddress(request, deliveryAddress).region;
  return region ? `${way} ${say('to', 'إلى')} ${region}` : way;
}

/** "12 January", and the hour of a rental by the hour, which ends on its own day anyway. */
export function endText(request: ApiRequest, { toDate, toHour }: End): string {
  const day = dayText(request.language, toDate);
  // Hour 0 is an hour like others, hence the comparison with null.
  return toHour === null ? day : `${hourText(toHour)}${comma(request.language)}${day}`;
}

/** Until when somebody can answer, by the clocks of the market. Midnight is the end of a day, not the next one's 00:00. */
function deadlineText(request: ApiRequest, order: Order): string | undefined {
  const step = nextStepOf(order);
  if (!step) return undefined;
  const { date, time } = clockTime(step.at);
  // A step at 00:00 on 13 January reads "the end of 12 January"; one at 17:30 that day reads "13
  // January, 17:30".
  if (time === '00:00') {
    const day = dayText(request.language, addDays(date, -1));
    return request.say(`the end of ${day}`, `نهاية يوم ${day}`);
  }
  return `${dayText(request.language, date)}${comma(request.language)}${time}`;
}
