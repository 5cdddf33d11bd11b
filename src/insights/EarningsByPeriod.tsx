/*
 * Shows the earnings as one amount above a chart, with a button that opens a menu of months and
 * years. It keeps no state: a choice goes out through the callback, and the new interval and its
 * numbers come back as props. The amount and the chart read the same numbers, but the amount is
 * there even while the chart still loads or has nothing to draw.
 */
import ChevronDown from 'lucide-react/icons/chevron-down';
import type { ReactNode } from 'react';

import type { InsightNumber } from '#backend/models/insights.ts';
import { pair } from '#core/language.ts';
import type { Loading } from '#core/loading.ts';
import { openMenu } from '#ui_kit/buttons/MoreMenu.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { Spinner } from '#ui_kit/feedback/Spinner.tsx';
import { text } from '#ui_kit/styles/text.ts';

import type { Interval } from './earning_bars.ts';
import styles from './EarningsByPeriod.module.css';
import { EarningsChart } from './EarningsChart.tsx';
import { Money } from './figures.tsx';

interface EarningsByPeriodProps {
  /** All that was earned. */
  total: number | null | undefined;
  /** The earnings of the chosen interval. */
  numbers: Loading<{ numbers: readonly InsightNumber[] | null } | null>;
  interval: Interval;
  /**
   * Called for the current interval too, if it is picked again.
   */
  onChoose: (interval: Interval) => void;
}

/** What was earned, with its chart and the choice between months and years. */
export function EarningsByPeriod({ total, numbers, interval, onChoose }: EarningsByPeriodProps): ReactNode {
  const labels: Record<Interval, string> = { month: pair('Month', 'شهر'), year: pair('Year', 'السنة') };
  const entries = (['month', 'year'] as const).map((each) => ({
    label: labels[each],
    onChosen: () => onChoose(each),
  }));
  // Null numbers and numbers not yet loaded both count as no bars.
  const bars = numbers.value?.numbers ?? [];
  // Decides both the amount and its label, which must agree. With months of 100 and 50 and a total
  // of 900, the view by month shows 150 for "these months", and the view by year shows 900.
  // Without bars, the view by month shows the total as well, or 0 if there is none.
  const isPart = interval === 'month' && bars.length > 0;
  return (
    <section className={styles.earnings}>
      <div className={styles.total}>
        <Money
          // Earlier months, and earlier years, have no bars.
          amount={isPart ? sumOf(bars) : (total ?? sumOf(bars))}
          label={
            isPart
              ? pair('Total amount earned in these months', 'إجمالي المبلغ المكتسب في هذه الأشهر')
              : pair('Total amount earned', 'إجمالي المبلغ المكتسب')
          }
        />
      </div>
      <LoadedView
        loading={numbers}
        loader={
          <div className={styles.waiting} data-late>
            <Spinner />
          </div>
        }
      >
        {(shown) =>
          shown?.numbers?.length ? <EarningsChart numbers={shown.numbers} interval={interval} /> : null
        }
      </LoadedView>
      <button
        type="button"
        className={styles.period}
        data-easy-tap
        aria-haspopup="menu"
        onClick={(event) => void openMenu(event.currentTarget, entries)}
      >
        <span className={text.brandBold13}>{labels[interval]}</span>
        <ChevronDown size="16rem" strokeWidth={2.6} aria-hidden />
      </button>
    </section>
  );
}

/**
 * A missing amount counts as 0, and so does an empty list.
 */
const sumOf = (bars: readonly InsightNumber[]): number =>
  bars.reduce((sum, { amount }) => sum + (amount ?? 0), 0);
