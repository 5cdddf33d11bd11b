import { useMemo, useState, type ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { pair, upperLabel } from '#core/language.ts';
import { useMarketTime } from '#core/market_time.ts';
import type { ChosenPayment, PageArguments } from '#core/navigation/pages.ts';
import { type PlainDate, readPlainDate } from '#core/plain_date.ts';
import { availabilityOf, buildHourCells, readHour } from '#orders/period/availability.ts';
import type { ChosenHours } from '#orders/period/hour_choice.ts';
import { HourChooser } from '#orders/period/HourChooser.tsx';
import { hoursPeriod, selectedLengthText } from '#orders/period/rental_period.ts';
import { applyPriceMarkup } from '#orders/period/rental_price.ts';
import type { RentalItem } from '#orders/request/rental_item.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { PagedCalendar } from '#ui_kit/calendar/PagedCalendar.tsx';
import { BarTotal, BottomBar } from '#ui_kit/frames/BottomBar.tsx';

import { toggleAddedHour } from './added_hours.ts';
import { sendExtension } from './extension.ts';
import { ExtensionFrame, ExtensionPage } from './ExtensionPage.tsx';

/** More hours for a rental, on its own day and right after its last one. */
export function HourSlotPicker({ order, payment }: PageArguments<'HourSlotPicker'>): ReactNode {
  const day = readPlainDate(order.day);
  return (
    <ExtensionPage order={order}>
      {(item) => day && <MoreHours order={order} item={item} day={day} payment={payment} />}
    </ExtensionPage>
  );
}

interface MoreHoursProps {
  order: RentalOrder;
  item: RentalItem;
  day: PlainDate;
  payment: ChosenPayment | undefined;
}

function MoreHours({ order, item, day, payment }: MoreHoursProps): ReactNode {
  const kept = (order.rentalHours ?? []).map(({ fromHour }) => readHour(fromHour) ?? 0);
  const now = useMarketTime();
  const cells = useMemo(() => buildHourCells(availabilityOf(item, 'hours'), day, now), [item, day, now]);
  const [added, setAdded] = useState<ChosenHours>([]);
  const total = Math.ceil(applyPriceMarkup(item.pricePerHour) * added.length) * order.quantity;

  return (
    <ExtensionFrame
      footer={
        <BottomBar
          start={
            total >= 1 && <BarTotal caption={selectedLengthText({ hours: added.length })} amount={total} />
          }
        >
          <AppButton
            label={upperLabel(pair('Done', 'تم'))}
            onPressed={
              added.length >= item.minimumHours
                ? () => void sendExtension({ order, item, added: hoursPeriod(day, added), payment })
                : undefined
            }
          />
        </BottomBar>
      }
    >
      <PagedCalendar first={day} last={day} chosen={[day]} />
      <HourChooser
        cells={cells}
        chosen={added}
        kept={kept}
        minimum={item.minimumHours}
        toggle={(before, hour) => toggleAddedHour(kept, before, hour)}
        onChange={setAdded}
      />
    </ExtensionFrame>
  );
}
