/*
 * Turns an order into the card of fees that the renter reads before paying, with the coupon form
 * inside it. The amounts come from the order alone, while the typed code, its refusal and the
 * handlers come from the caller. A code goes up through onCode as it is typed and through onRedeem
 * when the form is submitted. The saving is shown once the caller passes down an order that
 * carries the discount.
 */
import Check from 'lucide-react/icons/check';
import type { ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { amountText } from '#core/amount_text.ts';
import { counted } from '#core/counted_words.ts';
import { pair, upperLabel } from '#core/language.ts';
import { deliveryFeeExplanation, FeeRow, FeesCard, heldDeposit } from '#orders/fees/FeesCard.tsx';
import { feesOf } from '#orders/fees/order_fees.ts';
import { deliveryFeeLabel, deliveryKindOfOrder } from '#orders/request/delivery.ts';
import { formatNumberText, useTypedText } from '#ui_kit/fields/typed_text.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './OrderFeesSummary.module.css';

interface OrderFeesSummaryProps extends CouponFieldProps {
  order: RentalOrder;
  onBreakdown: () => void;
}

/** What the renter pays, what they may save with a code, and what is only held. */
export function OrderFeesSummary({ order, onBreakdown, ...coupon }: OrderFeesSummaryProps): ReactNode {
  const { rentalFee, deliveryFee, totalAmount } = feesOf(order);
  // A single item gets no quantity row. A delivery row needs both a kind other than pickup and a
  // fee other than 0, so free delivery adds no row either.
  const { quantity } = order;
  return (
    <FeesCard
      rows={
        <>
          <FeeRow label={pair('Rental Fees', 'رسوم الإيجار')} value={amountText(rentalFee)} />
          {quantity >= 2 && (
            <FeeRow label={pair('Quantity', 'الكمية')} value={pair(...counted(quantity, 'Item'))} />
          )}
          {deliveryKindOfOrder(order) !== 'pickup' && deliveryFee !== 0 && (
            <FeeRow
              label={deliveryFeeLabel(order)}
              value={amountText(deliveryFee)}
              explanation={deliveryFeeExplanation()}
            />
          )}
        </>
      }
      total={totalAmount}
      onBreakdown={onBreakdown}
      deposit={heldDeposit(order)}
    >
      <CouponField {...coupon} />
      {order.promoCode !== '' && order.discountedAmount > 0 && (
        <p className={classNames(text.inkRegular13, styles.saving)} role="status">
          <Check size="16rem" strokeWidth={3} aria-hidden />
          {savingText(order)}
        </p>
      )}
    </FeesCard>
  );
}

function savingText({ promoCode, discountedAmount }: RentalOrder): string {
  // Rounded before it is worded: a discount of 42.5 is told as 43.
  const amount = amountText(Math.round(discountedAmount));
  return pair(`${promoCode} saves you ${amount}.`, `وفّر لك الكود ${promoCode} مبلغ ${amount}.`);
}

interface CouponFieldProps {
  /**
   * The text of the field, whether or not it has been redeemed; the caller owns it.
   */
  code: string;
  /** Why the code doesn't count. */
  refusal: string | undefined;
  onCode: (code: string) => void;
  onRedeem: () => void;
}

/** "Redeem" appears with the first letter. The code stays there, whatever the back end says to it. */
function CouponField({ code, refusal, onCode, onRedeem }: CouponFieldProps): ReactNode {
  const typing = useTypedText(code, onCode, formatNumberText);
  const question = pair('Have coupon code?', 'هل لديك كود خصم؟');

  return (
    <form
      className={styles.coupon}
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault();
        // The keyboard can submit the form while the field is empty and no button is there, so the
        // check can't be left to the button.
        if (code) onRedeem();
      }}
    >
      <label htmlFor="coupon" className={text.inkRegular14}>
        {question}
      </label>
      <div className={styles.code}>
        <input
          id="coupon"
          className={text.inkRegular14}
          {...typing}
          placeholder={pair('Add Coupon', 'أضف الكود')}
          autoCapitalize="characters"
          autoComplete="off"
          autoCorrect="off"
          spellCheck={false}
          enterKeyHint="done"
        />
        {code && (
          <button type="submit" className={classNames(text.brandBold13, text.capitals)} data-easy-tap>
            {upperLabel(pair('Redeem', 'فعّل'))}
          </button>
        )}
      </div>
      {refusal && (
        <p className={classNames(text.errorRegular13, text.paragraph)} role="status" dir="auto">
          {refusal}
        </p>
      )}
    </form>
  );
}
