/*
 * Lays out the body of the item's page, from the price down to the past rentals, and settles their
 * order. Most sections get the product, while delivery, tags, address and the longest rental are
 * read from the whole item around it. Sections with nothing to say either leave themselves out or
 * show a short "none" text. Nothing is loaded or kept here; onFrozen is just handed on to
 * FrozenDays.
 */
import ChevronRight from 'lucide-react/icons/chevron-right';
import type { ReactNode } from 'react';

import { Product, type ProductDetails } from '#backend/models/product.ts';
import { present } from '#backend/models/record.ts';
import { amountText } from '#core/amount_text.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { factsOf } from '#items/details/item_facts.ts';
import { lendersPrices } from '#items/details/item_prices.ts';
import { ItemFacts } from '#items/details/ItemFacts.tsx';
import { ItemPrices } from '#items/details/ItemPrices.tsx';
import { longestRentalOf } from '#items/longest_rental.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { Chips } from '../Chips.tsx';
import { CalendarAvailability, HourlyAvailability } from './AvailabilitySections.tsx';
import { DeliveryMethods } from './DeliveryMethods.tsx';
import { FrozenDays } from './FrozenDays.tsx';
import { ItemDescription } from './ItemDescription.tsx';
import { ItemPlace } from './ItemPlace.tsx';
import { ItemSection } from './ItemSection.tsx';
import styles from './ItemSections.module.css';
import { PackageSize } from './PackageSize.tsx';

interface ItemSectionsProps {
  item: ProductDetails;
  /**
   * Passed through from the page, which decides what follows a freeze.
   */
  onFrozen: () => void;
}

/**
 * One shared empty product, made once for the module, so it must not be changed by whoever gets
 * it.
 */
const noProduct = Product.of({});

/** What the lender has told about the item, subject by subject. */
export function ItemSections({ item, onFrozen }: ItemSectionsProps): ReactNode {
  // An item without details still gets its sections, each treating the fields as missing.
  const product = item.details ?? noProduct;
  const { retailPrice } = product;
  // Serves categories, subcategories and tags alike. The list may be null and may have null
  // entries, which present has to clear away before the names are read; a name itself can still be
  // null.
  const namesOf = (list: readonly ({ name: string | null } | null)[] | null): (string | null)[] =>
    present(list).map(({ name }) => name);
  // A retail price of 0 is treated like a missing one: the list of chips is then empty and the
  // "not added" text stands in. Prices and facts are both given the longest rental, worked out
  // from the item rather than from the product, so the two sections agree.
  return (
    <>
      <ItemSection title={pair('Price', 'السعر')}>
        <div className={styles.prices}>
          <ItemPrices prices={lendersPrices(product, longestRentalOf(item))} />
        </div>
      </ItemSection>
      <ItemDescription product={product} />
      <ItemSection title={pair('Details', 'التفاصيل ')}>
        <ItemFacts facts={factsOf(product, longestRentalOf(item))} />
      </ItemSection>
      <CalendarAvailability product={product} />
      <ItemSection title={pair('Category', 'فئة')}>
        <p className={text.inkRegular14}>{namesOf(product.categories).join(pair(', ', '، '))}</p>
        <Chips names={namesOf(product.subCategories)} />
      </ItemSection>
      <ItemSection title={pair('Item Tags', 'علامات الغرض')}>
        <Chips names={namesOf(item.tags)} none={pair('No tags added', 'لا توجد علامات مضافة')} />
      </ItemSection>
      <ItemSection title={pair('Retail Price', 'القيمة السوقية')}>
        <Chips
          names={retailPrice ? [amountText(retailPrice)] : []}
          none={pair('Retail price not added', 'سعر التجزئة غير مضاف')}
        />
      </ItemSection>
      <HourlyAvailability product={product} />
      <PackageSize product={product} />
      <DeliveryMethods item={item} />
      <ItemPlace address={item.address} />
      <FrozenDays product={product} onFrozen={onFrozen} />
      <button
        type="button"
        className={classNames(text.brandBold15, styles.pastRentals)}
        onClick={() => void pushPage('RentalHistoryPage', { productId: product.id ?? '' })}
      >
        <span>{pair('View Past rentals', 'عرض الإيجارات السابقة')}</span>
        <ChevronRight size="18rem" strokeWidth={2.8} aria-hidden data-mirrored />
      </button>
    </>
  );
}
