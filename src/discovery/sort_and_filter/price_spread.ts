import type { FilterGraph } from '#backend/models/lists.ts';

interface PriceBar {
  readonly price: number;
  /** Of the chart, 0 to 1. */
  readonly height: number;
}

export interface PriceSpread {
  readonly lowest: number;
  readonly highest: number;
  readonly bars: readonly PriceBar[];
}

/** So many items make a bar as high as the chart. */
const highestCount = 4;

/** How the daily prices of a list are spread. A limit from a dearer list can still be reached. */
export function spreadPrices(chart: FilterGraph | null, limit: number | undefined): PriceSpread {
  const numbers = chart?.numbers ?? [];
  const [first, last] = [numbers[0] ?? 0, numbers.at(-1) ?? 0];
  const bars = numbers.flatMap((price, index) => {
    const count = chart?.count?.[index];
    return price == null || count == null ? [] : [{ price, height: Math.min(count / highestCount, 1) }];
  });
  return { lowest: first, highest: Math.max(last, limit ?? last), bars };
}
