import { counted, unitOf } from '#core/counted_words.ts';
import { formatThousands, roundToOneDecimal } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

/** "4.8 (12) Reviews"; the count alone as long as there is no average. */
export function reviewsText(rating: number | null, count: number): string {
  if (!rating) return pair(...counted(count, 'Review'));
  return `${roundToOneDecimal(rating)} (${formatThousands(count)}) ${pair(...unitOf(count, 'Review'))}`;
}
