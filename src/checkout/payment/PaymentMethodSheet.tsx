/*
 * Shows the ways to pay and marks the chosen one, while the choice itself lives with the parent.
 * Taps go to `usePaymentSteps` or straight to `onChange`, and the parent's new `payment` then
 * decides which tile is marked and which notes appear. Nothing is sent to the lender from here.
 */
import Banknote from 'lucide-react/icons/banknote';
import CircleAlert from 'lucide-react/icons/circle-alert';
import CircleCheck from 'lucide-react/icons/circle-check';
import CreditCard from 'lucide-react/icons/credit-card';
import type { ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';
import { mayBePaidOnDelivery, withCash, type PaymentChoice } from '#orders/payment/payment_choice.ts';
import { SavedCardFace } from '#orders/payment/SavedCardFace.tsx';
import { ListChoiceTile } from '#ui_kit/cards/ListChoiceTile.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { usePaymentSteps, type ChangeChoice } from './payment_steps.ts';
import styles from './PaymentMethodSheet.module.css';
import { WalletOptionsRow } from './WalletOptionsRow.tsx';

interface PaymentMethodSheetProps {
  /**
   * For an extension, `PaymentScreen` gives a copy whose `total` is the price of the added time.
   */
  order: RentalOrder;
  /** More days or hours of an order that is under way. */
  forExtension: boolean;
  /** It begins as `nothingChosen`, and the page keeps it: `useState(nothingChosen)`. */
  payment: PaymentChoice;
  /**
   * `PaymentScreen` passes its state setter here, so React also accepts a function that works on
   * the latest choice.
   */
  onChange: ChangeChoice;
}

/** How a request or an extension is paid: a saved card, a new one, cash, or the phone's wallet. */
export function PaymentMethodSheet({
  order,
  forExtension,
  payment,
  onChange,
}: PaymentMethodSheetProps): ReactNode {
  // An extension passes null in place of the order's card.
  const steps = usePaymentSteps(order, forExtension ? null : order.cardId, onChange);
  // `card` can be there or not whatever the option is; its face, with the menu to remove it, shows
  // under the bank card tile only when there is one.
  const { option, card } = payment;
  const question = pair('How would you like to pay?', 'كيف تريد أن تدفع؟');

  // Cash needs both a new request and an order that allows it; an extension gets the notice
  // instead, even if its order was paid in cash. The wallet's note waits for a non-null amount as
  // well as `reserveEnabled`, so a ready bank card doesn't bring it up. The error appears once an
  // option is chosen that has no payment method id; before any choice it stays away.
  return (
    <section className={styles.options}>
      <h2 className={classNames(text.inkBold17, text.headline)}>{question}</h2>
      <ListChoiceTile
        icon={<CreditCard size="22rem" strokeWidth={2} aria-hidden />}
        label={pair('Bank Card', 'البطاقة')}
        isChosen={option === 'card'}
        onTap={steps.chooseBankCard}
      >
        {card && (
          <SavedCardFace
            card={card}
            menu={[{ label: pair('Remove Card', 'إزالة البطاقة'), onChosen: steps.unselectSavedCard }]}
          />
        )}
      </ListChoiceTile>

      {!forExtension && mayBePaidOnDelivery(order) ? (
        <ListChoiceTile
          icon={<Banknote size="22rem" strokeWidth={2} aria-hidden />}
          label={pair('Cash On Delivery', 'الدفع عند الاستلام')}
          isChosen={option === 'cash'}
          onTap={() => onChange(withCash)}
        />
      ) : (
        <p className={classNames(text.quietRegular14, text.paragraph, styles.notice)}>
          <CircleAlert size="18rem" strokeWidth={2} aria-hidden />
          {pair('Cash on delivery is not available.', 'الدفع عند الاستلام غير متوفر لهذا الغرض')}
        </p>
      )}

      <WalletOptionsRow chosen={option} onTap={steps.payWithWallet} />
      {payment.reserveEnabled && payment.walletAmount !== null && (
        <p className={classNames(text.inkRegular14, text.paragraph, styles.notice)} role="status">
          <CircleCheck size="18rem" strokeWidth={2} aria-hidden />
          {pair('Tap “Reserve” to send your request.', 'اضغط على «اطلب الغرض» لإرسال طلبك.')}
        </p>
      )}
      {option && !payment.chosenPaymentMethodId && (
        <p className={classNames(text.errorRegular13, text.paragraph, styles.notice)} role="status">
          <CircleAlert size="18rem" strokeWidth={2} aria-hidden />
          {pair(
            'This payment method isn’t available right now. Please choose another one.',
            'طريقة الدفع هذه غير متوفرة حالياً. الرجاء اختيار طريقة أخرى.',
          )}
        </p>
      )}
    </section>
  );
}
