/*
 * Draws the period of a rental, or a requested extension of it, as a card with labelled values and
 * the length in bold. Both components turn their data into label and value pairs and a length
 * text, and PeriodLine lays these out.
 */
import type { ReactNode } from 'react';

import type { OrderExtension } from '#backend/models/order.ts';
import { amountText } from '#core/amount_text.ts';
import { formatDisplayDate, toWholeAmount } from '#core/formatting.ts';
import { pair, upperLabel } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { lastHourOf, lengthOfExtension } from '../extension/extensions.ts';
import { lengthOf, lengthText, type RentalPeriod } from '../period/rental_period.ts';
import { periodTexts } from './order_texts.ts';
import styles from './PeriodRecord.module.css';
import { RecordCard } from './RecordCard.tsx';

interface PeriodRecordProps {
  period: RentalPeriod;
  onEdit?: (() => void) | undefined;
}

/** When the rental is: from one day to another, or hours of one day. */
export function PeriodRecord({ period, onEdit }: PeriodRecordProps): ReactNode {
  // rentForDays tells the two kinds of period apart; periodTexts and lengthOf get the same period,
  // so title, values and length agree.
  const title = period.rentForDays
    ? pair('Rental Days', 'أيام الإيجار')
    : pair('Rental Hours', 'ساعات الإيجار');
  return (
    <RecordCard title={title} onEdit={onEdit}>
      <PeriodLine values={periodTexts(period)} count={lengthText(lengthOf(period))} />
    </RecordCard>
  );
}

/** Until when the renter would like to keep the item. Nothing of it counts before the lender agrees. */
export function ExtensionRecord({ extension }: { extension: OrderExtension }): ReactNode {
  const { toDay, total } = extension;
  // An extension with a last hour shows that hour; when lastHourOf gives an empty result, the date
  // is shown instead. A missing total is shown as an amount of 0.
  const values = [
    { label: pair('until', 'حتى'), value: lastHourOf(extension) || formatDisplayDate(toDay ?? '') },
    { label: pair('fees', 'الرسوم'), value: amountText(toWholeAmount(total ?? 0, 1)) },
  ];
  return (
    <RecordCard title={pair('Extension Request', 'طلب التمديد')}>
      <PeriodLine values={values} count={lengthText(lengthOfExtension(extension))} />
    </RecordCard>
  );
}

interface PeriodLineProps {
  values: readonly { label: string; value: string }[];
  count: string;
}

/**
 * Labels serve as keys and must differ within one line. Each value is isolated in a bdi, so that
 * its own direction doesn't reorder the text around it.
 */
function PeriodLine({ values, count }: PeriodLineProps): ReactNode {
  return (
    <div className={styles.period}>
      {values.map(({ label, value }) => (
        <p key={label} className={styles.labelled}>
          <span className={classNames(text.quietRegular11, text.capitals)}>{upperLabel(label)}</span>
          <span className={classNames(text.inkRegular13, text.headline)}>
            <bdi>{value}</bdi>
          </span>
        </p>
      ))}
      <strong className={text.brandBold15}>{count}</strong>
    </div>
  );
}
