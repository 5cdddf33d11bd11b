import { Refusal } from '../refusal.ts';
import type { Discounts } from '../tables.ts';

/** Typed in any letter case. The README lists them. */
interface PromoCode {
  readonly code: string;
  /** Of the rental fee. */
  readonly percent?: number;
  /** Riyals off the rental fee, when it is at least `from`. */
  readonly amount?: number;
  readonly from?: number;
  /** Zumbal's own delivery costs nothing. */
  readonly freeDelivery?: boolean;
  /** For items of this category only. */
  readonly categoryId?: string;
  readonly hasEnded?: boolean;
}

const promoCodes: readonly PromoCode[] = [
  { code: 'WELCOME10', percent: 10 },
  { code: 'PARTY20', percent: 20, categoryId: 'parties' },
  { code: 'DESERT50', amount: 50, from: 300 },
  { code: 'FREERIDE', freeDelivery: true },
  { code: 'SUMMER15', percent: 15, hasEnded: true },
];

interface Discounted {
  readonly rental: number;
  /** What Zumbal takes for its delivery; 0 when it doesn't deliver. */
  readonly zumbalDelivery: number;
  /** The item's. */
  readonly categoryIds: readonly string[];
  /** The lender has been asked with this code: whether it still runs, and for which items, doesn't matter any more. */
  readonly isAgreed?: boolean;
}

/** What the code takes off, in whole riyals, or why it can't be used here. */
export function redeem(
  typed: string,
  { rental, zumbalDelivery, categoryIds, isAgreed = false }: Discounted,
): Discounts | Refusal {
  const found = promoCodes.find(({ code }) => code === typed.trim().toUpperCase());
  const refusal = (english: string, arabic: string) => new Refusal(english, arabic, 404);
  if (!found) return refusal('This code isn’t valid.', 'هذا الكود غير صحيح.');
  const { code, percent = 0, amount = 0, from = 0, freeDelivery, categoryId, hasEnded } = found;
  if (hasEnded && !isAgreed) return refusal('This code has expired.', 'انتهت صلاحية هذا الكود.');
  if (categoryId && !isAgreed && !categoryIds.includes(categoryId)) {
    return refusal('This code isn’t for this item.', 'هذا الكود لا يشمل هذا الغرض.');
  }
  if (rental < from) {
    return refusal(`This code is for rentals from ${from} SAR.`, `هذا الكود للإيجارات من ${from} ريال فأكثر.`);
  }
  if (freeDelivery && zumbalDelivery === 0) {
    return refusal('This code is for delivery by Zumbal.', 'هذا الكود لتوصيل زمبال.');
  }
  return {
    code,
    percent,
    rental: amount || Math.round((rental * percent) / 100),
    delivery: freeDelivery ? zumbalDelivery : 0,
  };
}
