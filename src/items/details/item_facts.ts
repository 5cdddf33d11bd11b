import type { Product } from '#backend/models/product.ts';
import { appValues } from '#core/app_values.ts';
import { toWholeAmount } from '#core/formatting.ts';
import { pair } from '#core/language.ts';

export interface ItemFact {
  kind: 'deposit' | 'quantity' | 'shortest rental' | 'longest rental' | 'rentals';
  value: number;
  unit: string;
  label: string;
}

/** What is known of the item in numbers, in the order of the page. */
export function factsOf(product: Product | null): ItemFact[] {
  const { securityDepositFlag, securityDepositValue, quantity, minRental, maxRental } = product ?? {};
  const facts: ItemFact[] = [];
  if (securityDepositFlag && securityDepositValue && securityDepositValue > 0) {
    facts.push({
      kind: 'deposit',
      value: toWholeAmount(securityDepositValue, 1),
      unit: appValues.currencyCode,
      label: pair('Security Deposit', 'مبلغ تأمين'),
    });
  }
  if (quantity != null) {
    facts.push({
      kind: 'quantity',
      value: quantity,
      unit: quantity < 2 ? pair('Item', 'غرض') : pair('Items', 'أغراض'),
      label: pair('Available', 'متوفر'),
    });
  }
  if (minRental != null) {
    facts.push({
      kind: 'shortest rental',
      value: minRental,
      unit: daysUnit(minRental),
      label: pair('Min. rental period', 'الحد الادنى لمدة الايجار'),
    });
  }
  if (maxRental != null) {
    facts.push({
      kind: 'longest rental',
      value: maxRental,
      unit: daysUnit(maxRental),
      label: pair('Max. rental period', 'الحد الاقصى لمدة الايجار'),
    });
  }
  const rentals = product?.rentalsCount ?? 0;
  facts.push({
    kind: 'rentals',
    value: toWholeAmount(rentals, 1),
    unit: rentals === 1 ? pair('Time', 'مرة') : pair('Times', 'مرات'),
    label: pair('Num. of Rental Times', 'عدد الايجارات'),
  });
  return facts;
}

function daysUnit(days: number): string {
  return days < 2 ? pair('Day', 'يوم') : pair('Days', 'أيام');
}
