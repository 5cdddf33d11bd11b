/*
 * Builds the fee rows and the total of an order for whichever member is looking. The figures come
 * from feesOf, and the rows are chosen by side, kind of delivery and agreed extensions. FeesCard
 * draws them, and its breakdown button opens a sheet made from the same order.
 */
import type { ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { amountText } from '#core/amount_text.ts';
import { toWholeAmount } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { agreedExtensionsOf, extensionLabel, lengthOfExtension } from '#orders/extension/extensions.ts';
import { breakdownOfOrder } from '#orders/fees/fee_breakdown.ts';
import { showFeeBreakdown } from '#orders/fees/FeeBreakdownSheet.tsx';
import { deliveryFeeExplanation, FeeRow, FeesCard, heldDeposit } from '#orders/fees/FeesCard.tsx';
import { feesOf } from '#orders/fees/order_fees.ts';
import { stageOf } from '#orders/order_statuses.ts';
import { deliveryFeeLabel, deliveryKindOfOrder } from '#orders/request/delivery.ts';

/**
 * The deposit passed in is ignored for a renter, where isLender is exactly false; then heldDeposit
 * supplies that part.
 */
interface OrderDetailsFeesSummaryProps {
  order: RentalOrder;
  /** What a lender is told of it; renters see what is held on their card. */
  deposit?: ReactNode;
}

/** What the renter pays, or what the lender gets. */
export function OrderDetailsFeesSummary({ order, deposit }: OrderDetailsFeesSummaryProps): ReactNode {
  const { isLender, quantity } = order;
  // Used for the totals of extensions, where a missing amount counts as 0. The other rows show
  // their figures as feesOf gives them.
  const whole = (amount: number | null) => amountText(toWholeAmount(amount ?? 0, 1));
  // The total is taken over and not added up from the rows, so leaving out a row doesn't change
  // it.
  const { rentalFee, deliveryFee, serviceFee, totalAmount } = feesOf(order);
  const delivery = deliveryKindOfOrder(order);
  // A request that has expired is sent again from another page.
  const isOver = ['unsent', 'ended'].includes(stageOf(order) ?? '');
  // A service fee is shown to the lender as a deduction: 12 is passed on as -12, and 0 has no row.
  // Quantity has a row from 2 upwards. Extensions are keyed by the day and hour they start from.
  return (
    <FeesCard
      rows={
        <>
          <FeeRow label={pair('Rental Fees', 'رسوم الإيجار')} value={amountText(rentalFee)} />
          {quantity > 1 && <FeeRow label={pair('Quantity', 'الكمية')} value={String(quantity)} />}
          {delivery !== 'pickup' && !(isLender && delivery === 'zumbal') && (
            <FeeRow
              label={deliveryFeeLabel(order)}
              value={amountText(deliveryFee)}
              explanation={deliveryFeeExplanation()}
            />
          )}
          {isLender && serviceFee !== 0 && (
            <FeeRow label={pair('Service Fees', 'رسوم الخدمة')} value={amountText(-serviceFee)} />
          )}
          {agreedExtensionsOf(order).map((extension) => (
            <FeeRow
              key={`${extension.fromDay} ${extension.fromHour}`}
              label={extensionLabel(lengthOfExtension(extension))}
              value={whole(extension.total)}
            />
          ))}
        </>
      }
      total={totalAmount}
      onBreakdown={() => void showFeeBreakdown(breakdownOfOrder(order))}
      deposit={isLender === false ? heldDeposit(order, isOver) : deposit}
    />
  );
}
