/*
 * Opens a sheet with a calendar in which the member picks the first and last day of a rental. The
 * picked range stays inside the sheet until it is saved, whereas clearing is reported to the
 * caller at once.
 */
import { useState, type ReactNode } from 'react';

import { addDays, type DayRange } from '#core/day_arithmetic.ts';
import { pair } from '#core/language.ts';
import { useMarketTime } from '#core/market_time.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { pickInRange } from '#ui_kit/calendar/month_days.ts';
import { ScrollingCalendar } from '#ui_kit/calendar/ScrollingCalendar.tsx';
import { SelectionSheet, selectionSheetLook } from '#ui_kit/sheets/SelectionSheet.tsx';

import styles from './FilterDatesSheet.module.css';

/**
 * How many days after today the calendar ends.
 */
const daysAhead = 150;

interface RentalDates {
  dates: DayRange | undefined;
  /** Also called with nothing, as soon as the member has cleared the days. */
  onChoose: (dates: DayRange | undefined) => void;
}

/** Lets the member choose the days of a rental. */
export function showFilterDatesSheet(given: RentalDates): void {
  // The promise is dropped because the days come back through onChoose, not as the sheet's result.
  void showSheet((close) => <FilterDatesSheet {...given} onClose={() => close()} />, {
    ...selectionSheetLook,
    label: pair('Rental Date Range', 'فترة الإيجار'),
  });
}

function FilterDatesSheet({ dates, onChoose, onClose }: RentalDates & { onClose: () => void }): ReactNode {
  const [range, setRange] = useState<DayRange | null>(dates ?? null);
  // Cleared days can be saved as well as chosen ones, only half a range can't.
  const [isComplete, setIsComplete] = useState(dates !== undefined);
  const { today } = useMarketTime();

  // A range whose last day is still null is half done, and the save button then has no action.
  function pick(day: DayRange['first']): void {
    const next = pickInRange(range, day);
    setRange(next);
    setIsComplete(next.last !== null);
  }

  // The sheet stays open. Since the caller already knows, closing it without saving doesn't bring
  // the old days back.
  function clear(): void {
    setRange(null);
    onChoose(undefined);
  }

  function save(): void {
    // Without a range there is nothing to report: clear has already told the caller.
    if (range) onChoose(range);
    onClose();
  }

  return (
    <SelectionSheet
      onClear={clear}
      doneLabel={pair('Save Selection', 'حفظ')}
      onDone={isComplete ? save : undefined}
    >
      <div className={styles.months}>
        <ScrollingCalendar
          first={today}
          last={addDays(today, daysAhead)}
          chosen={range}
          onPick={pick}
          tone="violet"
        />
      </div>
    </SelectionSheet>
  );
}
