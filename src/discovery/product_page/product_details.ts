import { useCallback, useEffect, useRef, useState } from 'react';

import type { ProductListItem } from '#backend/models/lists.ts';
import { ProductDetails, type Product } from '#backend/models/product.ts';
import { trackEvent } from '#core/analytics.ts';
import { popToFirstRoute } from '#core/navigation/navigation.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { showErrorSheet } from '#ui_kit/feedback.tsx';

import { productController, type ProductState } from '../products/product_controller.ts';

type LoadedProduct = Extract<ProductState, { type: 'ProductDetailsLoaded' }>;
type FailedProduct = Extract<ProductState, { type: 'ProductFailed' }>;

interface ProductDetailsOfPage {
  loaded: LoadedProduct | undefined;
  reload: () => Promise<void>;
}

/** The item of one page. Other pages may ask for theirs at the same time: each takes the answer to its own question. */
export function useProductDetails(productId: string): ProductDetailsOfPage {
  const [loaded, setLoaded] = useState<LoadedProduct>();
  const [failure, setFailure] = useState<FailedProduct>();
  const { isTop, close } = usePage();
  const isClosed = useRef(false);

  const load = useCallback(async () => {
    if (!productId) return;
    const answer = await productController.add({
      type: 'ProductDetailsRequested',
      productId,
      pageNumber: 0,
    });
    if (isClosed.current) return;
    if (answer.type === 'ProductFailed') setFailure(answer);
    if (answer.type !== 'ProductDetailsLoaded') return;
    setLoaded(answer);
    trackProductViewed(answer.product.details);
  }, [productId]);

  useEffect(() => {
    isClosed.current = false;
    void load();
    return () => {
      isClosed.current = true;
    };
  }, [load]);

  useEffect(() => {
    // A page that failed below another one says so when the member is back on it.
    if (!failure || !isTop) return;
    setFailure(undefined);
    void showErrorSheet({ message: failure.message }).then((pressed) => {
      if (pressed) popToFirstRoute();
      else if (!loaded) close();
    });
  }, [failure, isTop, loaded, close]);

  return { loaded, reload: load };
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
  return ProductDetails.read({
    images: item.image ? [item.image] : [],
    isFavorite: item.isFavorite,
    details: {
      id: productId,
      name: title,
      rentalPerDay,
      freeDeliveryFlag: item.freeDelivery,
      categories: categoryName ? [{ id: categoryId, name: categoryName }] : null,
      categoriesList: categoryName ? [categoryId] : null,
    },
  });
}
