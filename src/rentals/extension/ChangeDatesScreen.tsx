import { useMemo, useState, type ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { addDays, type DayRange, isInRange, isSameDay } from '#core/day_arithmetic.ts';
import { pair, upperLabel } from '#core/language.ts';
import { useMarketTime } from '#core/market_time.ts';
import type { ChosenPayment, PageArguments } from '#core/navigation/pages.ts';
import { type PlainDate, readPlainDate } from '#core/plain_date.ts';
import { availabilityOf, calendarDaysOf } from '#orders/period/availability.ts';
import {
  consecutiveDaysText,
  countDays,
  daysPeriod,
  hasExcludedDays,
  selectedLengthText,
} from '#orders/period/rental_period.ts';
import { computeMarkedUpRentalPrice } from '#orders/period/rental_price.ts';
import type { RentalItem } from '#orders/request/rental_item.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { pickInRange } from '#ui_kit/calendar/month_days.ts';
import { ScrollingCalendar } from '#ui_kit/calendar/ScrollingCalendar.tsx';
import { showErrorSheet } from '#ui_kit/feedback/feedback.tsx';
import { BarTotal, BottomBar } from '#ui_kit/frames/BottomBar.tsx';

import { sendExtension } from './extension.ts';
import { ExtensionFrame, ExtensionPage } from './ExtensionPage.tsx';

/** More days for a rental. They begin on the day after its last one. */
export function ChangeDatesScreen({ order, payment }: PageArguments<'ChangeDatesScreen'>): ReactNode {
  const current = currentPeriodOf(order);
  return (
    <ExtensionPage order={order}>
      {(item) => current && <MoreDays order={order} item={item} current={current} payment={payment} />}
    </ExtensionPage>
  );
}

type WholeRange = DayRange & { readonly last: PlainDate };

function currentPeriodOf({ fromDate, toDate }: RentalOrder): WholeRange | null {
  const [first, last] = [readPlainDate(fromDate), readPlainDate(toDate)];
  return first && last ? { first, last } : null;
}

interface MoreDaysProps {
  order: RentalOrder;
  item: RentalItem;
  current: WholeRange;
  payment: ChosenPayment | undefined;
}

function MoreDays({ order, item, current, payment }: MoreDaysProps): ReactNode {
  const availability = useMemo(() => availabilityOf(item, 'days'), [item]);
  const now = useMarketTime();
  const calendarDays = useMemo(() => calendarDaysOf(availability, now), [availability, now]);
  const [range, setRange] = useState<DayRange | null>(null);
  const added = range && daysPeriod(range.first, range.last ?? range.first);
  const until = range?.last ?? range?.first ?? current.last;
  const wholeLength = countDays(daysPeriod(current.first, until));

  function pick(day: PlainDate): void {
    const picked = pickInRange(range, day);
    const goesOn = !isInRange(day, current) && isSameDay(picked.first, addDays(current.last, 1));
    if (goesOn) setRange(picked);
    else void showErrorSheet({ message: consecutiveDaysText() });
  }

  async function extend(): Promise<void> {
    if (!added) return;
    const problem = problemOf(countDays(added), item);
    if (problem) await showErrorSheet({ message: problem });
    else if (hasExcludedDays(added, availability)) await showErrorSheet({ message: consecutiveDaysText() });
    else await sendExtension({ order, item, added, payment });
  }

  return (
    <ExtensionFrame
      footer={
        <BottomBar
          start={
            <BarTotal
              caption={selectedLengthText({ days: added ? countDays(added) : wholeLength })}
              amount={computeMarkedUpRentalPrice(item, { days: wholeLength }) * order.quantity}
            />
          }
        >
          <AppButton
            label={upperLabel(pair('Done', 'تم'))}
            onPressed={added ? () => void extend() : undefined}
          />
        </BottomBar>
      }
    >
      <ScrollingCalendar
        {...calendarDays}
        first={current.first}
        chosen={range}
        current={current}
        onPick={pick}
      />
    </ExtensionFrame>
  );
}

function problemOf(count: number, { minRentalDays, maxRentalDays }: RentalItem): string | null {
  if (count >= minRentalDays && count <= maxRentalDays) return null;
  const words = [
    pair('Please choose a date range between', 'الرجاء اختيار فترة بين'),
    minRentalDays,
    pair('and', 'و'),
    maxRentalDays,
    pair('Days', 'أيام'),
  ];
  return words.join(' ');
}
