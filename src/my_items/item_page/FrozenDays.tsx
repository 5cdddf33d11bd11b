/*
 * Shows the periods for which the lender has frozen the item and lets them freeze more days or
 * unfreeze what is frozen. Freezing happens in a sheet of its own, and its result reaches the
 * parent through onFrozen. Unfreezing goes straight to my_products_controller, for one period or
 * for 'forever'. The section holds no state: what it shows follows from the product it is given.
 */
import type { ReactNode } from 'react';

import type { DateRange, Product } from '#backend/models/product.ts';
import { present } from '#backend/models/record.ts';
import { isBefore } from '#core/day_arithmetic.ts';
import { formatDisplayDate } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { marketTime } from '#core/market_time.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { readPlainDate } from '#core/plain_date.ts';
import { myProductsController } from '#items/my_products_controller.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CompactButton } from '#ui_kit/buttons/CompactButton.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './FrozenDays.module.css';
import { ItemSection } from './ItemSection.tsx';

interface FrozenDaysProps {
  product: Product;
  /**
   * Called after the sheet reports that something was frozen, not after an unfreeze. The item's
   * page closes itself on it.
   */
  onFrozen: () => void;
}

/** The days that the lender keeps from renters, each period with a way to free it. */
export function FrozenDays({ product, onFrozen }: FrozenDaysProps): ReactNode {
  const { today } = marketTime();
  // Periods that are over are left out, by their last day: if today is 10 May, one that ends on 9
  // May goes and one that ends on 10 May stays. A period whose end can't be read stays too, so
  // that it can still be unfrozen.
  const periods = present(product.freezedDatesRanges).filter(({ toDate }) => {
    const last = readPlainDate(toDate);
    return !last || !isBefore(last, today);
  });
  const unfreezeLabel = pair('Unfreeze', 'فك التجميد');

  async function freeze(): Promise<void> {
    // Leaving the sheet without a result changes nothing here.
    if (await pushPage('FreezeItemSheet', { product })) onFrozen();
  }

  async function unfreeze(period: DateRange | 'forever'): Promise<void> {
    // Without "as const" the type would widen to string and no longer tell which event this is.
    const event = { type: 'ProductUnfreezeRequested', id: product.id ?? '', period } as const;
    // Success has no step of its own: the period disappears when the parent passes a newer
    // product.
    const unfrozen = await whileLoading(myProductsController.add(event));
    if (unfrozen.type === 'MyProductsFailed') void showFailure(unfrozen.message);
  }

  // A freeze forever and dated periods can show together, each with its own unfreeze button. While
  // the item is frozen forever, the button for freezing days gives way to the one that ends that
  // freeze.
  return (
    <ItemSection title={pair('Freeze Item', 'تجميد الغرض')}>
      {product.isFreezedForever && (
        <p className={text.inkRegular14}>{pair('This item is frozen forever.', 'هذا الغرض مجمّد للأبد.')}</p>
      )}
      {periods.map((period) => (
        <div key={`${period.fromDate} ${period.toDate}`} className={styles.period}>
          <Day label={pair('from', 'من')} date={period.fromDate} />
          <Day label={pair('to', 'إلى')} date={period.toDate} />
          <CompactButton
            // A second tap on a slow line may hit the period that has moved up.
            key={periods.length}
            commits
            label={unfreezeLabel}
            labelStyle={text.brandBold12}
            color="var(--light-button)"
            height={38}
            onPressed={() => void unfreeze(period)}
          />
        </div>
      ))}
      {product.isFreezedForever ? (
        <AppButton commits tone="light" label={unfreezeLabel} onPressed={() => void unfreeze('forever')} />
      ) : (
        <AppButton
          tone="light"
          label={
            periods.length > 0
              ? pair('Freeze More Days', 'تجميد المزيد من الأيام')
              : pair('Freeze Days', 'تجميد التواريخ')
          }
          onPressed={() => void freeze()}
        />
      )}
    </ItemSection>
  );
}

/**
 * The date may be null, as the filter above keeps periods with an unreadable end;
 * formatDisplayDate gets it as it is.
 */
function Day({ label, date }: { label: string; date: string | null }): ReactNode {
  return (
    <p className={styles.day}>
      <span className={text.quietRegular12}>{label}</span>
      <span className={classNames(text.inkBold13, text.headline)}>{formatDisplayDate(date)}</span>
    </p>
  );
}
