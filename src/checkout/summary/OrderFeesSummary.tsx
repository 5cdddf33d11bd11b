import CircleQuestionMark from 'lucide-react/icons/circle-question-mark';
import { useState, type ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair, upperLabel } from '#core/language.ts';
import { amountText } from '#orders/fees/fee_breakdown.ts';
import { feesOf, securityDepositAmount } from '#orders/fees/order_fees.ts';
import { deliveryFeeLabel } from '#orders/request/delivery.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { showInfoSheet } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './OrderFeesSummary.module.css';

interface OrderFeesSummaryProps {
  order: RentalOrder;
  onRedeem: (code: string) => void;
  onBreakdown: () => void;
}

/** What the renter pays, what they may save with a code, and what is only held. */
export function OrderFeesSummary({ order, onRedeem, onBreakdown }: OrderFeesSummaryProps): ReactNode {
  const { rentalFee, deliveryFee, totalAmount } = feesOf(order);
  const { quantity } = order;
  return (
    <section className={styles.fees}>
      <h2 className={classNames(text.inkBold17, text.headline)}>{pair('Fees Summary', 'ملخص الرسوم')}</h2>
      <dl>
        <FeeRow label={pair('Rental Fees', 'رسوم الإيجار')} value={amountText(rentalFee)} />
        {quantity >= 2 && (
          <FeeRow label={pair('Quantity', 'الكمية')} value={`${quantity} ${pair('Items', 'أغراض')}`} />
        )}
        {order.deliveryMethod !== '' && deliveryFee !== 0 && (
          <FeeRow
            label={deliveryFeeLabel(order.deliveryMethod)}
            value={amountText(deliveryFee)}
            onExplain={explainDeliveryFee}
          />
        )}
      </dl>
      <CouponField onRedeem={onRedeem} />
      <div className={styles.total}>
        <h3 className={text.inkBold17}>{pair('Total', 'المجموع')}</h3>
        <p className={text.brandBold12} dir="ltr">
          <strong>{formatThousands(totalAmount)}</strong> {appValues.currencyCode}
        </p>
        <button type="button" className={text.brandBold13} onClick={onBreakdown} data-easy-tap>
          {pair('See how it’s calculated', 'معلومات مفصلة عن الرسوم')}
        </button>
      </div>
      {order.securityDepositAmount !== 0 && (
        <div className={styles.deposit}>
          <dl>
            <FeeRow
              label={pair('Security Deposit Amount', 'مبلغ التأمين')}
              value={`${securityDepositAmount(order)} ${appValues.currencyCode}`}
            />
          </dl>
          <p className={classNames(text.inkRegular12, text.paragraph)}>
            {pair(
              'Will be reserved on your card until safe item return.',
              'سيتم حجزه على بطاقتك حتى إرجاع الغرض بأمان.',
            )}
          </p>
        </div>
      )}
    </section>
  );
}

interface FeeRowProps {
  label: string;
  value: string;
  onExplain?: () => void;
}

function FeeRow({ label, value, onExplain }: FeeRowProps): ReactNode {
  return (
    <div className={styles.row}>
      <dt className={text.inkRegular14}>
        {label}
        {onExplain && (
          <IconButton label={pair('Delivery Fees', 'رسوم التوصيل')} onPressed={onExplain}>
            <CircleQuestionMark size="16rem" strokeWidth={2.2} aria-hidden />
          </IconButton>
        )}
      </dt>
      <dd className={text.inkBold14}>
        <bdi>{value}</bdi>
      </dd>
    </div>
  );
}

function explainDeliveryFee(): void {
  void showInfoSheet(
    pair(
      'Delivery Fees for the double rides: to pick up, drop off, & then return the item. Fees may vary according according to distance',
      'رسوم التوصيل للجولتين: لاستلام الغرض، توصيله، ثم إرجاعه. قد تختلف الرسوم حسب المسافة.',
    ),
    pair('Delivery Fees', 'رسوم التوصيل'),
  );
}

/** "Redeem" appears with the first letter. The code stays there, whatever the back end says to it. */
function CouponField({ onRedeem }: Pick<OrderFeesSummaryProps, 'onRedeem'>): ReactNode {
  const [code, setCode] = useState('');
  const question = pair('Have coupon code?', 'هل لديك كود خصم؟');

  return (
    <form
      className={styles.coupon}
      onSubmit={(event) => {
        event.preventDefault();
        if (code) onRedeem(code);
      }}
    >
      <label htmlFor="coupon" className={text.inkRegular14}>
        {question}
      </label>
      <div className={styles.code}>
        <input
          id="coupon"
          className={text.inkRegular14}
          value={code}
          placeholder={pair('Add Coupon', 'أضف الكود')}
          autoCapitalize="characters"
          autoComplete="off"
          enterKeyHint="done"
          onChange={(event) => setCode(event.target.value)}
        />
        {code && (
          <button type="submit" className={classNames(text.brandBold13, text.capitals)} data-easy-tap>
            {upperLabel(pair('Redeem', 'فعّل'))}
          </button>
        )}
      </div>
    </form>
  );
}
