/*
 * Opens a sheet that explains the total of an order. The breakdown comes ready made: dates, prices
 * and rows are laid out as they are, and the total is shown as given, not summed up here. From top
 * to bottom stand the two ends of the rental, the gauge of its length, a card for each unit of
 * price, and the rows down to the total.
 */
import CalendarDays from 'lucide-react/icons/calendar-days';
import type { ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair, upperLabel } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { FeeBreakdown, PeriodPrice } from './fee_breakdown.ts';
import styles from './FeeBreakdownSheet.module.css';
import { LengthGauge } from './LengthGauge.tsx';

/** Shows how the total of an order comes about. */
export function showFeeBreakdown(breakdown: FeeBreakdown): Promise<void> {
  // The wrapper drops whatever the close button passes along, so close() is called without a
  // result.
  return showSheet((close) => <FeeBreakdownSheet {...breakdown} onClose={() => close()} />, {
    draggable: true,
  });
}

/**
 * The rest, named length, takes up the fields not listed before it, among them count, unit, split
 * and share for LengthGauge. A field added to FeeBreakdown lands there too unless it is picked out
 * here.
 */
function FeeBreakdownSheet({
  from,
  to,
  prices,
  rows,
  total,
  onClose,
  ...length
}: FeeBreakdown & { onClose: () => void }): ReactNode {
  // Units and labels serve as React keys, so neither may occur twice within one breakdown.
  return (
    <div className={styles.sheet}>
      <div className={styles.band}>
        <CloseButton onPressed={onClose} className={styles.close} />
      </div>
      <header className={styles.slip}>
        <AssetPicture name="images/calculation_img" className={styles.ground} />
        <h2 className={text.whiteBold17}>{pair('How it’s calculated', 'معلومات مفصلة عن الرسوم')}</h2>
        <div className={styles.dates}>
          <End label={pair('from', 'من')} date={from} />
          <End label={pair('to', 'إلى')} date={to} />
        </div>
      </header>
      <LengthGauge {...length} />
      <div className={styles.sum}>
        <div className={styles.prices}>
          {prices.map((price) => (
            <PriceCard key={price.unit} {...price} />
          ))}
        </div>
        <dl>
          {rows.map(({ label, value }) => (
            <div key={label} className={styles.row}>
              <dt className={text.inkRegular14}>{label}</dt>
              <dd className={text.inkBold14}>{value}</dd>
            </div>
          ))}
          <div className={styles.row}>
            <dt className={text.inkBold17}>{pair('Total', 'المجموع')}</dt>
            <dd className={classNames(text.brandBold13, styles.total)}>
              <strong>{formatThousands(total)} </strong>
              {appValues.currencyCode}
            </dd>
          </div>
        </dl>
      </div>
    </div>
  );
}

/**
 * The date arrives as finished text and is shown unchanged.
 */
function End({ label, date }: { label: string; date: string }): ReactNode {
  return (
    <div className={styles.end}>
      <CalendarDays size="20rem" strokeWidth={2} aria-hidden />
      <p>
        <span className={classNames(text.whiteRegular12, text.capitals, styles.label)}>
          {upperLabel(label)}
        </span>
        <span className={classNames(text.whiteBold13, text.headline)}>{date}</span>
      </p>
    </div>
  );
}

/** A unit that is not paid for stays pale. */
function PriceCard({ price, each, times, unit }: PeriodPrice): ReactNode {
  // With times at 0, data-counts becomes "false" and the line with the multiplier is left out. The
  // comparison matters there: a bare 0 before && would be printed. The multiplier is set from left
  // to right, so that "x5" keeps its order within Arabic text as well.
  return (
    <div className={styles.price} data-counts={times > 0}>
      <p>
        <strong>{formatThousands(price)}</strong> <b>{appValues.currencyCode}</b>
      </p>
      <p>{each}</p>
      {times > 0 && (
        <p className={styles.times}>
          <strong dir="ltr">x{times}</strong> {unit}
        </p>
      )}
    </div>
  );
}
