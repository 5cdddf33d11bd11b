/*
 * Lets a rental be extended by picking a new last day in a calendar. ExtensionPage supplies the
 * request and the order, and currentPeriodOf reads the present range from the order. MoreDays
 * keeps just the picked day as state and derives the rest from it on each render: whether the day
 * is still possible, the whole length, the added days and the price. An accepted choice goes
 * through wholeLengthProblem and then on to choosePayment.
 */
import { useState, type ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { addDays, type DayRange } from '#core/day_arithmetic.ts';
import { formatDisplayDate } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { type PlainDate, readPlainDate } from '#core/plain_date.ts';
import type { ChosenExtension } from '#orders/extension/ask_for_extension.ts';
import { extensionPrice } from '#orders/extension/extension_price.ts';
import { isExcluded } from '#orders/period/availability.ts';
import { consecutiveDaysText, countDays, daysPeriod } from '#orders/period/rental_period.ts';
import { useAvailability } from '#orders/period/use_availability.ts';
import type { RentalRequest } from '#orders/request/rental_request.ts';
import { ScrollingCalendar } from '#ui_kit/calendar/ScrollingCalendar.tsx';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { showFailure } from '#ui_kit/feedback/feedback.tsx';

import { mayBecomeLast, wholeLengthProblem } from './added_days.ts';
import { choosePayment, ExtensionBar, ExtensionFrame, ExtensionPage } from './ExtensionPage.tsx';

/** More days for a rental. They begin on the day after its last one. */
export function ChangeDatesScreen({ order }: PageArguments<'ChangeDatesScreen'>): ReactNode {
  return (
    <ExtensionPage order={order}>
      {(request, rental) => {
        const current = currentPeriodOf(rental);
        // If either date of the order can't be read, there is no range to extend and nothing is
        // drawn inside the page.
        return current && <MoreDays order={rental} request={request} current={current} />;
      }}
    </ExtensionPage>
  );
}

/**
 * Here the last day is certain to be present, which the code below relies on when it counts on
 * from it.
 */
type WholeRange = DayRange & { readonly last: PlainDate };

function currentPeriodOf({ fromDate, toDate }: RentalOrder): WholeRange | null {
  const [first, last] = [readPlainDate(fromDate), readPlainDate(toDate)];
  return first && last ? { first, last } : null;
}

interface MoreDaysProps {
  order: RentalOrder;
  request: RentalRequest;
  current: WholeRange;
}

function MoreDays({ order, request, current }: MoreDaysProps): ReactNode {
  const { availability, calendarDays } = useAvailability(request, 'days');
  // For a rental from 5 to 8 March this is 9 March. Picking 11 March then adds the 9th to the
  // 11th, so the rental has no gap.
  const first = addDays(current.last, 1);
  const [end, setEnd] = useState<PlainDate | null>(null);
  // Somebody else may have taken a day of it since it was chosen.
  const last = end && mayBecomeLast(end, { first, last: end }, availability) ? end : null;
  // Price and limits go by the whole rental and not by the added days: in that example by 5 to 11
  // March. Without a valid choice this is the present length, and no price is made from it.
  const wholeLength = countDays(daysPeriod(current.first, last ?? current.last));
  // This is null until a valid day is chosen, and the bar then gets no onDone.
  const chosen = last && {
    request,
    added: daysPeriod(first, last),
    price: extensionPrice(order, { days: wholeLength }),
  };

  function pick(day: PlainDate): void {
    // The day is tested against the range chosen so far. A day that can't be the last one brings a
    // message and leaves the earlier choice as it was.
    if (mayBecomeLast(day, { first, last }, availability)) setEnd(day);
    else void showFailure(consecutiveDaysText());
  }

  function goOn(extension: ChosenExtension): void {
    // The rules for the whole length are checked when the member goes on, not at each pick, so a
    // problem shows up here and keeps them from the payment.
    const problem = wholeLengthProblem(wholeLength, request.item);
    if (problem) void showFailure(problem);
    else void choosePayment(order, extension);
  }

  // The added days must begin with this one, so if it is taken, no later day can help.
  const isTaken = isExcluded(availability, first);
  // The length is measured with just one day added. If even that exceeds the maximum, there is no
  // calendar to show. A taken day is named first when both reasons apply.
  if (isTaken || countDays(daysPeriod(current.first, first)) > request.item.maxRentalDays) {
    return (
      <ExtensionFrame footer={null}>
        <EmptyView message={isTaken ? takenDayText(first) : longestRentalText()} />
      </ExtensionFrame>
    );
  }
  // The calendar begins with the first day of the rental and not with the first added one, so the
  // present range can be shown together with the chosen days.
  return (
    <ExtensionFrame
      footer={<ExtensionBar chosen={chosen} onDone={chosen ? () => goOn(chosen) : undefined} />}
    >
      <ScrollingCalendar
        {...calendarDays}
        first={current.first}
        chosen={last && { first, last }}
        current={current}
        onPick={pick}
      />
    </ExtensionFrame>
  );
}

function takenDayText(day: PlainDate): string {
  const date = formatDisplayDate(day);
  return pair(
    `This rental can’t be extended: the item isn’t available on ${date}.`,
    `لا يمكن تمديد هذا الإيجار، فالغرض غير متاح في ${date}.`,
  );
}

function longestRentalText(): string {
  return pair(
    'This rental can’t be extended: it is already as long as the lender allows.',
    'لا يمكن تمديد هذا الإيجار، فقد بلغ أطول مدة يسمح بها المؤجر.',
  );
}
