/*
 * Turns an item's record into a short list of numbers, each with its unit and a kind that tells
 * them apart. factsOf decides which facts are known and builds them with the small functions below
 * it, three of which are exported for use elsewhere.
 */
import type { Product } from '#backend/models/product.ts';
import { present } from '#backend/models/record.ts';
import { appValues } from '#core/app_values.ts';
import { unitOf } from '#core/counted_words.ts';
import { formatThousands, toWholeAmount } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

export interface ItemFact {
  kind: 'deposit' | 'quantity' | 'shortest rental' | 'longest rental' | 'rentals';
  value: string;
  unit: string;
}

/** What is known of the item in numbers, in the order of the page. */
export function factsOf(product: Product | null, longestRental = Infinity): ItemFact[] {
  // Without a product each of these is undefined, which leaves the rentals fact alone, with 0.
  const { securityDepositFlag, securityDepositValue, quantity, minRental, maxRental } = product ?? {};
  // 0 is no limit.
  const longest = Math.min(maxRental || Infinity, longestRental);
  const hasDeposit = securityDepositFlag && securityDepositValue && securityDepositValue > 0;
  // The order here is the order shown, and present drops the nulls. A quantity of 0 counts as 1. A
  // maxRental of 0 with a schedule of 5 days gives 5, but without a maxRental the schedule's limit
  // isn't told.
  return present([
    hasDeposit ? depositFact(formatThousands(toWholeAmount(securityDepositValue, 1))) : null,
    quantity == null ? null : quantityFact(quantity || 1),
    minRental ? daysFact('shortest rental', minRental) : null,
    maxRental == null || longest === Infinity ? null : daysFact('longest rental', longest),
    rentalsFact(product?.rentalsCount ?? 0),
  ]);
}

/**
 * Takes text that is formatted already, unlike the functions below, which need the number itself
 * to pick the form of the word.
 */
export function depositFact(value: string): ItemFact {
  return { kind: 'deposit', value, unit: appValues.currencyCode };
}

export function quantityFact(value: number): ItemFact {
  return { kind: 'quantity', value: formatThousands(value), unit: pair(...unitOf(value, 'Item')) };
}

export function daysFact(kind: 'shortest rental' | 'longest rental', value: number): ItemFact {
  return { kind, value: formatThousands(value), unit: pair(...unitOf(value, 'Day')) };
}

function rentalsFact(count: number): ItemFact {
  return { kind: 'rentals', value: formatThousands(count), unit: pair(...unitOf(count, 'Time')) };
}
