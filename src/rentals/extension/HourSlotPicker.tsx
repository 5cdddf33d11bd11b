/*
 * Lets a renter add hours to a rental on the rental's own day. ExtensionPage first loads the
 * order, the item and its taken times, then hands them over to be drawn as the hours of that one
 * day. Taps are kept as plain state, while the hours that count as added are worked out from them
 * at each render, against the latest order and cells. A reload can therefore withdraw a choice
 * without the state being reset, and the price, the total length and the Done button follow from
 * the same derived list.
 */
import { useMemo, useState, type ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';
import { useMarketTime } from '#core/market_time.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { type PlainDate, readHour, readPlainDate } from '#core/plain_date.ts';
import { extensionPrice } from '#orders/extension/extension_price.ts';
import { areAvailable, availabilityOf, buildHourCells } from '#orders/period/availability.ts';
import type { ChosenHours } from '#orders/period/hour_choice.ts';
import { HourChooser } from '#orders/period/HourChooser.tsx';
import { hoursPeriod } from '#orders/period/rental_period.ts';
import type { RentalRequest } from '#orders/request/rental_request.ts';
import { PagedCalendar } from '#ui_kit/calendar/PagedCalendar.tsx';

import { canGoOn, toggleAddedHour } from './added_hours.ts';
import { choosePayment, ExtensionBar, ExtensionFrame, ExtensionPage } from './ExtensionPage.tsx';

/** More hours for a rental, on its own day and right after its last one. */
export function HourSlotPicker({ order }: PageArguments<'HourSlotPicker'>): ReactNode {
  return (
    <ExtensionPage order={order}>
      {(request, rental) => {
        // Null from here makes ExtensionPage show that the rental can't be extended, as happens
        // when the order has no readable day or no hours.
        const day = readPlainDate(rental.day);
        return day && rental.rentalHours?.length ? (
          <MoreHours order={rental} request={request} day={day} />
        ) : null;
      }}
    </ExtensionPage>
  );
}

interface MoreHoursProps {
  order: RentalOrder;
  request: RentalRequest;
  day: PlainDate;
}

function MoreHours({ order, request, day }: MoreHoursProps): ReactNode {
  const { item, blocked } = request;
  const kept = (order.rentalHours ?? []).map(({ fromHour }) => readHour(fromHour) ?? 0);
  const now = useMarketTime();
  const cells = useMemo(
    () => buildHourCells(availabilityOf(item, 'hours', blocked), day, now),
    [item, blocked, day, now],
  );
  const [tapped, setTapped] = useState<ChosenHours>([]);
  // The lender may have agreed to some of them since, and somebody else may have taken others.
  const notKept = tapped.filter((hour) => !kept.includes(hour));
  // All or nothing: once one of the tapped hours is taken, none of them counts, so that no gap can
  // arise.
  const added = areAvailable(notKept, cells) ? notKept : [];
  const wholeLength = kept.length + added.length;
  // extensionPrice is given the length of the whole rental: 5 for 3 kept hours and 2 added ones.
  const chosen =
    added.length > 0
      ? {
          request,
          added: hoursPeriod(day, added),
          price: extensionPrice(order, { hours: wholeLength }),
        }
      : null;
  // The item's minimum applies to the whole rental. With a minimum of 5 and 3 hours kept, Done
  // works from the second added hour on.
  const isEnough = wholeLength >= item.minimumHours;

  // The chooser's minimum is what is still lacking, and at least 1. The obstacle names the hour at
  // which the rental ends, so a last kept hour of 19 gives 20:00.
  return (
    <ExtensionFrame
      footer={
        <ExtensionBar
          chosen={chosen}
          onDone={chosen && isEnough ? () => void choosePayment(order, chosen) : undefined}
        />
      }
    >
      <PagedCalendar first={day} last={day} chosen={[day]} />
      <HourChooser
        day={day}
        cells={cells}
        chosen={added}
        kept={kept}
        minimum={Math.max(1, item.minimumHours - kept.length)}
        obstacle={canGoOn(kept, cells) ? undefined : endOfDayText(Math.max(...kept) + 1)}
        toggle={(before, hour) => toggleAddedHour(kept, before, hour)}
        onChange={setTapped}
      />
    </ExtensionFrame>
  );
}

function endOfDayText(hour: number): string {
  return pair(
    `This rental can’t be extended: the item isn’t available after ${hour}:00 on this day.`,
    `لا يمكن تمديد هذا الإيجار، فالغرض غير متاح بعد الساعة ${hour}:00 في هذا اليوم.`,
  );
}
