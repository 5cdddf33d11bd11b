/*
 * Draws one past rental as a button: order reference, day and earning, opening the fees of that
 * order when pressed. Both the item's insights page and its full rental history use it.
 */
import ChevronRight from 'lucide-react/icons/chevron-right';
import Clock from 'lucide-react/icons/clock';
import type { ReactNode } from 'react';

import type { EarningEntry } from '#backend/models/insights.ts';
import { amountText } from '#core/amount_text.ts';
import { formatDateString } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { readDayOfMoment } from '#core/plain_date.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './RentalHistoryRow.module.css';

/** A rental of the past with what it brought. */
export function RentalHistoryRow({ entry }: { entry: EarningEntry }): ReactNode {
  // Two ids with different uses: `orderReference` is what the reader sees, `orderId` is what the
  // next page is opened with.
  const { orderId, orderReference, earning, date } = entry;
  // If no day text comes out of the date, the whole line is left out below, clock included, so no
  // icon stands alone.
  const day = formatDateString(readDayOfMoment(date));
  // `bdi` keeps the reference and the amount in their own direction of writing inside Arabic text.
  return (
    <button
      type="button"
      className={styles.row}
      onClick={() => void pushPage('OrderFeesDetailsScreen', { orderId: orderId ?? '' })}
    >
      <span className={styles.about}>
        <span className={text.inkRegular15}>
          {pair('Order ID', 'رقم الطلب')}: <bdi>{orderReference}</bdi>
        </span>
        {day && (
          <span className={classNames(text.quietRegular12, styles.day)}>
            <Clock size="14rem" strokeWidth={2.2} aria-hidden />
            {day}
          </span>
        )}
      </span>
      <bdi className={text.brandBold15}>{amountText(earning)}</bdi>
      <ChevronRight size="18rem" strokeWidth={2.6} aria-hidden data-mirrored />
    </button>
  );
}
