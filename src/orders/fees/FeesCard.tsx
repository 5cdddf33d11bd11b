/*
 * Lays out the costs of an order as a card: rows, total, a button to the breakdown and, set apart,
 * the deposit. FeesCard does no sums; its caller hands in finished rows and a total. The rows are
 * built with FeeRow, and heldDeposit supplies the part on the deposit or null. Explanations are
 * plain title and message pairs, which FeeRow puts behind a question mark.
 */
import CircleQuestionMark from 'lucide-react/icons/circle-question-mark';
import type { ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { amountText } from '#core/amount_text.ts';
import { appValues } from '#core/app_values.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { showInfoSheet } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './FeesCard.module.css';
import { securityDepositAmount } from './order_fees.ts';

interface FeesCardProps {
  /** `FeeRow`s that add up to the total. */
  rows: ReactNode;
  /** Between the rows and the total. */
  children?: ReactNode;
  /**
   * Shown as it is. The rows aren't checked against it, so the caller has to keep the two in step.
   */
  total: number;
  onBreakdown: () => void;
  /** It isn't part of the total: `heldDeposit`, or a row of its own. */
  deposit?: ReactNode;
}

/** What an order costs. */
export function FeesCard({ rows, children, total, onBreakdown, deposit }: FeesCardProps): ReactNode {
  // The rows are set inside a dl, while the deposit comes after it, which is why heldDeposit
  // brings a dl of its own.
  return (
    <section className={styles.fees}>
      <h2 className={classNames(text.inkBold17, text.headline)}>{pair('Fees Summary', 'ملخص الرسوم')}</h2>
      <dl>{rows}</dl>
      {children}
      <div className={styles.total}>
        <h3 className={text.inkBold17}>{pair('Total', 'المجموع')}</h3>
        <p className={text.brandBold12}>
          <strong>{formatThousands(total)} </strong>
          {appValues.currencyCode}
        </p>
        <button type="button" className={text.brandBold13} onClick={onBreakdown} data-easy-tap>
          {pair('See how it’s calculated', 'معلومات مفصلة عن الرسوم')}
        </button>
      </div>
      {deposit && <div className={styles.deposit}>{deposit}</div>}
    </section>
  );
}

/** For renters: what is held on their card until the item is back, if anything. Of a request that is over, nothing is. */
export function heldDeposit(order: Pick<RentalOrder, 'securityDepositAmount'>, isOver = false): ReactNode {
  // Called as a function, not used as a component: its null then reaches FeesCard, which leaves
  // out the box around the deposit. An element that renders nothing would still count as a deposit
  // there.
  const amount = securityDepositAmount(order);
  if (amount === 0) return null;
  // The note that the amount will be reserved holds only while the request is alive. Once it is
  // over, the note gives way to the explanation behind the question mark.
  return (
    <>
      <dl>
        <FeeRow
          label={pair('Security Deposit Amount', 'مبلغ التأمين')}
          value={amountText(amount)}
          explanation={isOver ? heldDepositExplanation() : undefined}
        />
      </dl>
      {!isOver && (
        <p className={classNames(text.quietRegular12, text.paragraph)}>
          {pair(
            'Will be reserved on your card until safe item return.',
            'سيتم حجزه على بطاقتك حتى إرجاع الغرض بأمان.',
          )}
        </p>
      )}
    </>
  );
}

/** Where nothing is held any more. */
function heldDepositExplanation() {
  // Put together at each call rather than once at loading, so that pair() chooses the language
  // anew.
  return {
    title: pair('Security Deposit', 'مبلغ تأمين'),
    message: pair(
      'A security deposit is an amount of money set by the lender that a borrower might pay in case the borrowed item isn’t returned on time or is damaged. Zumbal holds onto this amount until the item is returned safe.',
      'مبلغ التأمين هو مبلغ من المال يحدّد قيمته المؤجر ليدفعه المستأجر في حال عدم إعادة الغرض، أو إلحاق ضرر به. يحتفظ زمبال بهذا المبلغ حتى تاريخ إعادة الغرض.',
    ),
  };
}

interface FeeRowProps {
  label: string;
  /**
   * Finished text, with its currency where it has one.
   */
  value: string;
  /** Explains the fee, where it isn't plain. */
  explanation?: { title: string; message: string } | undefined;
}

/**
 * The title of the explanation also names the button, which shows nothing but an icon.
 * showInfoSheet takes the message first and the title second. The bdi keeps the direction of the
 * value apart from the text around it, so that signs and currency stay in place in Arabic.
 */
export function FeeRow({ label, value, explanation }: FeeRowProps): ReactNode {
  return (
    <div className={styles.row}>
      <dt className={text.inkRegular14}>
        {label}
        {explanation && (
          <IconButton
            label={explanation.title}
            onPressed={() => void showInfoSheet(explanation.message, explanation.title)}
          >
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

/**
 * Has the shape that FeeRow takes as its explanation. The fee covers both rides, there and back.
 */
export function deliveryFeeExplanation() {
  return {
    title: pair('Delivery Fees', 'رسوم التوصيل'),
    message: pair(
      'Delivery Fees for the double rides: to pick up, drop off, & then return the item. Fees may vary according to distance',
      'رسوم التوصيل للجولتين: لاستلام الغرض، توصيله، ثم إرجاعه. قد تختلف الرسوم حسب المسافة.',
    ),
  };
}
