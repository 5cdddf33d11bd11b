import type { ReactNode } from 'react';

import type { FilterGraph } from '#backend/models/lists.ts';
import { appValues } from '#core/app_values.ts';
import { formatThousands } from '#core/formatting.ts';
import { Slider } from '#ui_kit/fields/Slider.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { spreadPrices } from './price_spread.ts';
import styles from './PriceChoice.module.css';

interface PriceChoiceProps {
  label: string;
  /** How the prices of the list are spread. */
  chart: FilterGraph | null;
  limit: number | undefined;
  onChoose: (limit: number | undefined) => void;
}

/** The highest price that the member would pay, chosen below a chart of what there is. */
export function PriceChoice({ label, chart, limit, onChoose }: PriceChoiceProps): ReactNode {
  const { lowest, highest, bars } = spreadPrices(chart, limit);
  // Without a limit nothing is too dear.
  const most = limit ?? highest;
  return (
    <>
      <div className={styles.bars} aria-hidden>
        {bars.map(({ price, height }) => (
          <span
            key={price}
            data-too-dear={price > most}
            style={{
              insetInlineStart: `${((price - lowest) / (highest - lowest || 1)) * 100}%`,
              blockSize: `${height * 100}%`,
            }}
          />
        ))}
      </div>
      <Slider
        label={label}
        least={lowest}
        most={highest}
        value={most}
        valueText={formatThousands(Math.trunc(most))}
        // The chart's end is no limit: without another filter, the list may have dearer items than the chart.
        onChange={(price) => onChoose(price < highest ? price : undefined)}
      />
      <div className={styles.bounds}>
        {[lowest, highest].map((price, index) => (
          <span key={index} className={text.inkRegular11}>
            {formatThousands(price)} {appValues.currencyCode}
          </span>
        ))}
      </div>
    </>
  );
}
