/*
 * Puts an item's page together from two sources: what the tapped card already knew, and the
 * details that arrive from the loading hook. The header and the summary are drawn at once from
 * whichever is there, while prices and tabs wait for a deferred second render. The chosen tab
 * lives here, so that both the tab row and the reviews figure in the summary can change it.
 * Whether the member may ask for the item is decided from the loaded details alone, not from the
 * preview.
 */
import { useDeferredValue, useRef, useState, type ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { availabilityCoachMarksFlag } from '#core/hints.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { useObservable } from '#core/observable.ts';
import { rentersPrices } from '#items/details/item_prices.ts';
import { ItemPrices } from '#items/details/ItemPrices.tsx';
import { longestRentalOf } from '#items/longest_rental.ts';
import { PullToRefresh } from '#ui_kit/lists/PullToRefresh.tsx';

import { AvailabilityCoachMark } from './AvailabilityCoachMark.tsx';
import { LenderTab } from './LenderTab.tsx';
import { OverviewTab } from './OverviewTab.tsx';
import { previewOf, useProductDetails } from './product_details.ts';
import { CheckAvailabilityButton, ProductActionBar } from './ProductActionBar.tsx';
import styles from './ProductDetailsScreen.module.css';
import { ProductHeader } from './ProductHeader.tsx';
import { ProductSummary } from './ProductSummary.tsx';
import { ProductTabs, type ProductTab } from './ProductTabs.tsx';
import { ReviewsTab } from './ReviewsTab.tsx';
import { TabSpinner } from './TabSpinner.tsx';

/** One item with everything that helps a member to decide about it. */
export function ProductDetailsScreen({
  productId,
  item,
  openOnReviews = false,
}: PageArguments<'ProductDetailsScreen'>): ReactNode {
  const { details, reviews, lender, reload } = useProductDetails(productId);
  // Made once, on the first render, so that a later change of the argument doesn't swap the
  // preview under the reader.
  const [preview] = useState(() => (item ? previewOf(item) : null));
  const [tab, setTab] = useState<ProductTab>(openOnReviews ? 'reviews' : 'overview');
  const tabsRef = useRef<HTMLElement>(null);
  // A tap is answered at once with the photo and the name. The rest follows while the page is still coming in.
  const isComplete = useDeferredValue(true, false);

  const product = details.value ?? preview;
  // An empty id never counts as loading. Otherwise its tabs would show a spinner for an item that
  // isn't going to come.
  const isLoading = !details.value && productId !== '';
  const member = useObservable(currentMember);
  // Both sides fall back to null, so a guest counts as the owner as long as the item's member
  // isn't known, and no request is offered.
  const isOwnItem = (product?.details?.memberId ?? null) === (member?.memberId ?? null);

  // Null unless the loaded item belongs to somebody else and allows the question. The action bar
  // and the coach mark both hang on it, so the mark can't appear without its button.
  const asked = !isOwnItem && details.value?.details?.showAvailabilityFlag ? details.value.details : null;
  const coachMark = useObservable(availabilityCoachMarksFlag);

  // The tabs come only with the second render. Until then the ref is empty and a tap merely
  // selects the tab.
  function showReviews(): void {
    setTab('reviews');
    tabsRef.current?.scrollIntoView();
  }

  // Functions rather than elements, so that a tab's content is created only when the tab row asks
  // for it. During a slide that is two of them, the old and the new.
  const contents: Record<ProductTab, () => ReactNode> = {
    overview: () => <OverviewTab product={product} />,
    reviews: () => <ReviewsTab product={product?.details ?? null} reviews={reviews} />,
    lender: () => <LenderTab product={product?.details ?? null} lender={lender} />,
  };

  return (
    <div className={styles.frame}>
      <div className={styles.page}>
        <div className={styles.refreshing}>{isComplete && <PullToRefresh onRefresh={reload} />}</div>
        <div className={styles.statusBar} />
        <ProductHeader product={product} isLoading={isLoading} />
        <ProductSummary product={product?.details ?? null} isLoading={isLoading} onReviews={showReviews} />
        {isComplete && (
          <>
            <div className={styles.prices}>
              <ItemPrices
                prices={rentersPrices(product?.details ?? null, longestRentalOf(product))}
                isLoading={isLoading}
              />
            </div>
            <ProductTabs
              ref={tabsRef}
              selected={tab}
              onSelect={setTab}
              content={(each) => (isLoading ? <TabSpinner /> : contents[each]())}
            />
          </>
        )}
        {details.value && isOwnItem && <div className={styles.endOfOwnItem} />}
      </div>
      {asked && <ProductActionBar product={asked} />}
      {asked && coachMark !== false && (
        <AvailabilityCoachMark litButton={<CheckAvailabilityButton product={asked} />} />
      )}
    </div>
  );
}
