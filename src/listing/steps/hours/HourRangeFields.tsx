/*
 * Shows a beginning and an end as two read-only fields, each of which opens the hour picker when
 * tapped. The range itself belongs to the parent: a chosen time goes out through onFrom or onTo
 * and comes back in range, while a cancelled picker calls neither. Only the note that the end was
 * asked for too soon is kept here.
 */
import Clock from 'lucide-react/icons/clock-3';
import { useState, type ReactNode } from 'react';

import { formatTimeOfDay } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { text } from '#ui_kit/styles/text.ts';

import type { HourRange, OfferedHours, TimeOfDay } from './hourly_availability.ts';
import { pickHour } from './HourPickerSheet.tsx';
import styles from './HourRangeFields.module.css';

interface HourRangeFieldsProps {
  range: HourRange;
  offeredFrom: OfferedHours;
  offeredTo: (from: TimeOfDay) => OfferedHours;
  onFrom: (from: TimeOfDay) => void;
  onTo: (to: TimeOfDay) => void;
}

/** From when to when an item can be had. The end is chosen after the beginning. */
export function HourRangeFields({
  range,
  offeredFrom,
  offeredTo,
  onFrom,
  onTo,
}: HourRangeFieldsProps): ReactNode {
  const { from, to } = range;
  // Stays true once set. The message also needs a missing beginning, so it goes when one is chosen
  // and returns if a longer minimum clears the range.
  const [askedTooSoon, setAskedTooSoon] = useState(false);
  const [fromLabel, toLabel] = [pair('from', 'من'), pair('to', 'إلى')];

  async function chooseFrom(): Promise<void> {
    const hour = from?.hour ?? 0;
    // A beginning is at minute 0 and an end at minute 59, so 9:00 to 17:59 makes nine full hours.
    const chosen = await pickHour({ title: fromLabel, offered: offeredFrom, minute: 0, hour });
    if (chosen) onFrom(chosen);
  }

  async function chooseTo(): Promise<void> {
    // offeredTo counts from the beginning, so without one there is no range to offer.
    if (!from) return setAskedTooSoon(true);
    const hour = to?.hour ?? 23;
    const chosen = await pickHour({ title: toLabel, offered: offeredTo(from), minute: 59, hour });
    if (chosen) onTo(chosen);
  }

  const clock = <Clock size="18rem" strokeWidth={2.2} color="var(--brand)" aria-hidden />;
  return (
    <div className={styles.range}>
      <AppFormField
        label={fromLabel}
        labelStyle={text.inkRegular13}
        hint="00:00 AM"
        value={write(from)}
        direction="ltr"
        readOnly
        onTap={() => void chooseFrom()}
        end={clock}
      />
      <AppFormField
        label={toLabel}
        labelStyle={text.inkRegular13}
        hint="11:59 PM"
        value={write(to)}
        direction="ltr"
        readOnly
        onTap={() => void chooseTo()}
        end={clock}
        validate={() =>
          askedTooSoon && !from ? pair('Please add from time first', "الرجاء إضافة الوقت 'من' أولاً") : null
        }
        checkTime="always"
      />
    </div>
  );
}

function write(time: TimeOfDay | null): string {
  return time ? formatTimeOfDay(time.hour, time.minute) : '';
}
