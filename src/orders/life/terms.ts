import type { HourSlot, RentalOrder } from '#backend/models/order.ts';
import { present } from '#backend/models/record.ts';
import { amountText } from '#core/amount_text.ts';
import type { Term } from '#core/enumerations.ts';
import { formatDisplayDate, toWholeAmount } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

import { askedExtensionOf, lastHourOf } from '../extension/extensions.ts';
import { timeLabel } from '../period/hand_over_times.ts';
import { hourTextsOf, lengthOf, lengthText } from '../period/rental_period.ts';
import { deliveryMethodSideText, formatShortAddress } from '../records/order_texts.ts';
import { isProperty } from '../request/rental_item.ts';
import { addressOfOrder, periodOfOrder } from '../request/rental_request.ts';

interface TermRules {
  /** Two orders with the same facts agree. */
  readonly facts?: (order: RentalOrder) => unknown;
  readonly label: () => string;
  /** Empty where the order has no such thing. */
  readonly text: (order: RentalOrder) => string;
  /** Named only when it has changed, or to whoever hasn't seen it on the order's page. */
  readonly isDetail?: true;
}

const rules: Readonly<Record<Term, TermRules>> = {
  period: {
    facts: periodOfOrder,
    label: () => pair('Rental Period', 'فترة الإيجار'),
    text: (order) => `${periodText(order)}\n${lengthText(lengthOf(periodOfOrder(order)))}`,
  },
  extension: {
    facts: ({ extensionHistoryList }) => extensionHistoryList ?? [],
    label: () => pair('Extension', 'تمديد'),
    text: extensionText,
  },
  quantity: {
    facts: ({ quantity }) => quantity,
    label: () => pair('Quantity', 'الكمية'),
    text: ({ quantity }) => String(quantity),
  },
  receiving: timesRules('preferredRecieveProductTime', () => pair('Receiving Time', 'وقت الاستلام')),
  returning: timesRules('preferredReturnProductTime', () => pair('Return Time', 'وقت الإرجاع')),
  delivery: {
    facts: ({ deliveryMethod, deliveryAddress }) => [deliveryMethod, deliveryAddress],
    label: () => pair('Delivery Method', 'طرق التوصيل'),
    text(order) {
      if (isProperty(order.productCategories)) return '';
      const address = addressOfOrder(order);
      return [deliveryMethodSideText(order), address && formatShortAddress(address)]
        .filter(Boolean)
        .join('\n');
    },
    isDetail: true,
  },
  total: {
    label: () => pair('Total', 'المجموع'),
    text: (order) => amountText(toWholeAmount(totalAfterYes(order), 1)),
  },
};

const allTerms = Object.keys(rules) as Term[];

/** What is different by now. An order that has moved on since then tells nothing of that. */
export function changedTerms(shown: RentalOrder, now: RentalOrder): Term[] {
  if (shown.orderStatus !== now.orderStatus) return [];
  const factsOf = (order: RentalOrder, term: Term) => JSON.stringify(rules[term].facts?.(order));
  const changed = allTerms.filter((term) => factsOf(shown, term) !== factsOf(now, term));
  // An expired request that is sent again costs today's prices. A renter's total doesn't tell: promo codes round it.
  const isOtherPrice = changed.length === 0 && shown.isLender === true && shown.total !== now.total;
  return isOtherPrice ? ['total'] : changed;
}

export interface NamedTerm {
  readonly label: string;
  readonly value: string;
  readonly isChanged: boolean;
}

/** What somebody who agrees has to know, ready to show. */
export function termsToName(
  order: RentalOrder,
  changed: readonly Term[] = [],
  withDetails = false,
): NamedTerm[] {
  return allTerms
    .filter((term) => withDetails || !rules[term].isDetail || changed.includes(term))
    .map((term) => ({
      label: rules[term].label(),
      value: rules[term].text(order),
      isChanged: changed.includes(term),
    }))
    .filter(({ value }) => value !== '');
}

function periodText(order: RentalOrder): string {
  const period = periodOfOrder(order);
  if (period.rentForDays) {
    return [period.fromDate, period.toDate].map(formatDisplayDate).join(' –\n');
  }
  // The mark lets the first hour come first in Arabic, too.
  return `${formatDisplayDate(period.rentalDay)}\n${pair('', '\u200E')}${hourTextsOf(period).join(' – ')}`;
}

/** The end that the renter asks for, and what it costs more. */
function extensionText(order: RentalOrder): string {
  const asked = askedExtensionOf(order);
  if (!asked) return '';
  const until = [formatDisplayDate(asked.toDay), lastHourOf(asked)].filter(Boolean).join(pair(', ', '، '));
  return `${pair('until', 'حتى')} ${until}\n${amountText(toWholeAmount(asked.total ?? 0, 1))}`;
}

/** What the lender gets in all: an extension joins the total only when they agree. */
function totalAfterYes(order: RentalOrder): number {
  const asked = askedExtensionOf(order);
  return order.total + (asked?.lenderEarnings ?? asked?.total ?? 0);
}

function timesRules(
  times: 'preferredRecieveProductTime' | 'preferredReturnProductTime',
  label: () => string,
): TermRules {
  const timesOf = (order: RentalOrder): HourSlot[] => (order.flexibleFlag ? [] : present(order[times]));
  return {
    facts: timesOf,
    label,
    // Hours say by themselves when the item changes hands.
    text: (order) =>
      order.rentForDaysFlag ? timesOf(order).map(timeLabel).join('\n') || pair('Flexible', 'مرن') : '',
    isDetail: true,
  };
}
