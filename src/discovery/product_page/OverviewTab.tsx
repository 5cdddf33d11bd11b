import MessageCircleQuestion from 'lucide-react/icons/message-circle-question';
import { useDeferredValue, type ReactNode } from 'react';

import type { Product, ProductAddress, ProductDetails } from '#backend/models/product.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { factsOf } from '#items/details/item_facts.ts';
import { ItemFacts } from '#items/details/ItemFacts.tsx';
import { ItemOrigin } from '#items/details/ItemOrigin.tsx';
import { longestRentalOf } from '#items/longest_rental.ts';
import { inOneLine } from '#places/addresses/address_lines.ts';
import { PlacePreview } from '#places/PlacePreview.tsx';
import { readArea } from '#places/point.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { ShowMoreText } from '#ui_kit/texts/ShowMoreText.tsx';

import { ItemRowSection } from './ItemRowSection.tsx';
import styles from './OverviewTab.module.css';

/** What the item is, where it is, and what there is like it. */
export function OverviewTab({ product: shown }: { product: ProductDetails | null }): ReactNode {
  const product = shown?.details ?? null;
  // Members read the rest while these are drawn.
  const hasSimilarItems = useDeferredValue(true, false);
  return (
    <div className={styles.overview}>
      <Description product={product} />

      <h2 className={classNames(text.inkBold17, styles.heading)}>{pair('Details', 'التفاصيل ')}</h2>
      <div className={styles.facts}>
        <ItemFacts facts={factsOf(product, longestRentalOf(shown))} />
      </div>

      <button
        type="button"
        className={classNames(text.brandBold14, styles.question)}
        onClick={() =>
          void pushPage('ContactUsPage', { asMember: true, productId: product?.id ?? undefined })
        }
      >
        <MessageCircleQuestion size="22rem" strokeWidth={2} aria-hidden />
        <span>{pair('Have a Question?', 'هل لديك استفسار؟')}</span>
      </button>

      <Place address={shown?.address ?? null} />
      {hasSimilarItems && <SimilarItems shown={shown} />}
    </div>
  );
}

function Description({ product }: { product: Product | null }): ReactNode {
  return (
    <div className={styles.description}>
      {product?.description && (
        <h2 className={classNames(text.inkBold17, styles.heading)}>{pair('Description', 'وصف')}</h2>
      )}
      <div className={styles.origin}>
        <ItemOrigin product={product} />
      </div>
      {product?.description && (
        <ShowMoreText
          text={product.description}
          maxLines={7}
          textStyle={text.inkRegular14}
          onShowMore={() => void pushPage('ProductDescriptionScreen', { product })}
        />
      )}
    </div>
  );
}

/** About where the item is. */
function Place({ address }: { address: ProductAddress | null }): ReactNode {
  const point = readArea(address);
  const name = inOneLine([address?.region, address?.cityName]);
  if (!point && !name) return null;
  return (
    <div className={styles.place}>
      <h2 className={text.inkBold17}>{pair('Where is this item located?', 'العنوان')}</h2>
      {name && (
        // The map is called by it.
        <p className={text.inkRegular15} aria-hidden={point !== null}>
          {name}
        </p>
      )}
      {point && <PlacePreview point={point} name={name} />}
    </div>
  );
}

function SimilarItems({ shown }: { shown: ProductDetails | null }): ReactNode {
  const title = pair('Similar Items', 'الأغراض المشابهة');
  const items = shown?.similarItems ?? [];

  function openAll(): void {
    const selectedCategoryIds = shown?.details?.categories?.flatMap((category) => category?.id ?? []) ?? [];
    if (selectedCategoryIds.length === 0) return;
    void pushPage('ProductsScreen', { selectedCategoryIds, selectedCategoryName: title });
  }

  return (
    <ItemRowSection
      title={title}
      items={items}
      productId={shown?.details?.id ?? null}
      onOpenAll={items.length > 3 ? openAll : undefined}
    />
  );
}
