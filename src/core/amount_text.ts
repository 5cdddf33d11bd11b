import { appValues } from './app_values.ts';
import { formatThousands, toWholeAmount } from './formatting.ts';
import { pair } from './language.ts';

/** "1,250 SAR", in whole riyals. */
export function amountText(amount: number | null | undefined): string {
  return withCurrency(formatThousands(toWholeAmount(amount ?? 0, 2)));
}

/**
 * In Arabic the number comes first as well, on the right; the marks see to that wherever the text stands, and keep a
 * minus in front of its number.
 */
export function withCurrency(number: string): string {
  return `${pair(number, `\u200F\u2066${number}\u2069`)} ${appValues.currencyCode}`;
}
