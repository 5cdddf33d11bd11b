import { useEffect, useRef } from 'react';

import { noteChange } from '#backend/changes.ts';
import { fetchData } from '#backend/client.ts';
import { unexpectedError } from '#backend/failure.ts';
import { type ProductListItem, ReviewsPage } from '#backend/models/lists.ts';
import { LenderProfile } from '#backend/models/member.ts';
import { ProductDetails, type Product } from '#backend/models/product.ts';
import { useChangesInSight } from '#backend/use_changes.ts';
import { trackEvent } from '#core/analytics.ts';
import { pair } from '#core/language.ts';
import { useLoading, type Loading, type LoadingFailure } from '#core/loading.ts';
import { useIsTop, usePage } from '#core/navigation/PageStack.tsx';
import { learnFavourites } from '#items/wish_lists/favourites.ts';
import { offerRetry, showErrorSheet } from '#ui_kit/feedback/feedback.tsx';

interface ProductOfPage {
  details: Loading<ProductDetails>;
  reviews: Loading<ReviewsPage>;
  lender: Loading<LenderProfile>;
  reload: () => Promise<LoadingFailure | undefined>;
}

/** An item with its reviews, then its lender: each is shown when it comes. */
export function useProductDetails(productId: string): ProductOfPage {
  const viewed = useRef<string>(undefined);
  const details = useLoading(async () => {
    const answer = await fetchData('getProduct', { body: { Id: productId } });
    if (answer.kind === 'done') {
      learnFavourites([{ productId, isFavorite: answer.data.isFavorite }]);
      // Loaded again, it is still one view.
      if (viewed.current !== productId) {
        viewed.current = productId;
        noteChange('views');
        trackProductViewed(answer.data.details);
      }
    }
    return answer;
  }, productId || null);

  const reviews = useLoading(
    () => fetchData('getReviews', { body: { productId, pageNumber: 0 } }),
    productId || null,
  );
  const lenderId = details.value?.details?.memberId ?? null;
  const lender = useLoading(() => fetchData('getMoreFromLender', { body: { lenderId } }), lenderId);

  async function reload(): Promise<LoadingFailure | undefined> {
    const failures = await Promise.all([details.load(), reviews.load(), lender.load()]);
    return failures.find((failure) => failure !== undefined);
  }

  // A rental takes its days away, and a review is added.
  useChangesInSight(['items', 'orders'], reload);
  useFailureSheet(details);
  // A damaged record has opened the page: there is nothing to wait for.
  if (!productId)
    return { details, reviews: known(ReviewsPage.of({})), lender: known(LenderProfile.of({})), reload };
  const isWithoutLender = details.value !== undefined && lenderId === null;
  return { details, reviews, lender: isWithoutLender ? unknownLender(details.load) : lender, reload };
}

function known<Value>(value: Value): Loading<Value> {
  return { value, isLoading: false, failure: undefined, load: async () => undefined };
}

/** For a record that doesn't say whose item it is: the next one may. */
function unknownLender(load: Loading<unknown>['load']): Loading<LenderProfile> {
  const failure = { kind: 'refused', message: unexpectedError() } as const;
  return { value: undefined, isLoading: false, failure, load };
}

/** Says that the item can't be had, when the member is on its page. From one that is gone there is only the way back. */
function useFailureSheet({ value, failure, load }: Loading<ProductDetails>): void {
  const { close } = usePage();
  const isTop = useIsTop();
  const reported = useRef<typeof failure>(undefined);
  // It may come while the sheet is open, as soon as there is a network.
  const hasCome = useRef(false);
  useEffect(() => {
    hasCome.current = value !== undefined;
  }, [value]);

  useEffect(() => {
    // An item that has been shown stays; who has pulled it down hears of the failure there.
    if (!failure || value || !isTop || failure === reported.current) return;
    reported.current = failure;
    const { kind, message } = failure;
    if (kind === 'refused') {
      void showErrorSheet({ message, buttonLabel: pair('Go back', 'عد الى الوراء') }).then(() => close());
      return;
    }
    void offerRetry(failure).then((triesAgain) => {
      if (triesAgain) void load();
      else if (!hasCome.current) close();
    });
  }, [failure, isTop, value, load, close]);
}

function trackProductViewed(product: Product | null): void {
  const price = product?.rentalPerDay ?? null;
  void trackEvent('Product Viewed', {
    category_name: product?.categories?.map((category) => category?.analyticsName ?? null) ?? null,
    category_id: product?.categories?.map((category) => category?.id ?? null) ?? null,
    product_name: product?.name ?? null,
    product_id: product?.id ?? null,
    dailyrent_price: `${price && Math.trunc(price)} SAR`,
  });
}

/** What the card in a list knows of an item, so that its page can begin with it. */
export function previewOf(item: ProductListItem): ProductDetails {
  const { productId, title, rentalPerDay, categoryId, categoryName } = item;
  return ProductDetails.of({
    images: item.image ? [item.image] : [],
    isFavorite: item.isFavorite,
    details: {
      id: productId,
      name: title,
      markedUpPerDay: rentalPerDay,
      freeDeliveryFlag: item.freeDelivery,
      categories: categoryName ? [{ id: categoryId, name: categoryName }] : null,
      categoriesList: categoryName ? [categoryId] : null,
    },
  });
}
