import { callBackend } from '#backend/client.ts';
import { mapNetworkError } from '#backend/failure.ts';
import type { ProductListItem, ProductsPage, ReviewsPage } from '#backend/models/lists.ts';
import type { LenderProfile } from '#backend/models/member.ts';
import type { ProductDetails } from '#backend/models/product.ts';
import type { ProductFilters } from '#backend/models/requests.ts';
import { pageController, type Controller } from '#core/controller.ts';
import { onMemberReset } from '#core/member_reset.ts';
import { ObservableValue } from '#core/observable.ts';

import { buildBrowseFilterBody, makeBrowseChoices, type BrowseChoices } from './browse_choices.ts';

export interface ListQuery {
  source: { lenderId: string } | { offerId: string } | { categoriesIds: string[] };
  /** Empty for the whole list. */
  keyword: string;
}

export type ProductEvent =
  /** An item with a page of its reviews and with its lender's other items. */
  | { type: 'ProductDetailsRequested'; productId: string; pageNumber: number }
  /** The same without the reviews. */
  | { type: 'ProductRefreshRequested'; productId: string }
  /** A query begins a new list, sorted and filtered as chosen by then; without one the list's next page follows. */
  | { type: 'ProductsPageRequested'; query?: ListQuery };

export type ProductState =
  | { type: 'ProductInitial' }
  /** The product id is null while a list loads. */
  | { type: 'ProductLoading'; productId: string | null }
  | {
      type: 'ProductDetailsLoaded';
      productId: string;
      product: ProductDetails;
      reviewsPage: ReviewsPage | null;
      lenderProfile: LenderProfile | null;
    }
  | { type: 'ProductFailed'; productId: string | null; message: string }
  /** A further page of a list is on its way. */
  | { type: 'ProductsPageUpdating' }
  | { type: 'ProductsPageLoaded'; itemsAdded: number }
  /** The back end had nothing to say. */
  | { type: 'ProductsPageEmpty' };

export interface ProductController extends Controller<ProductEvent, ProductState> {
  readonly choices: BrowseChoices;
  /** The latest page of the list, holding the items of all pages so far. */
  readonly productsPageHolder: ObservableValue<ProductsPage>;
}

export function createProductController(): ProductController {
  const choices = makeBrowseChoices();
  const productsPageHolder = new ObservableValue<ProductsPage>();
  let list: List | undefined;

  const controller = pageController<ProductEvent, ProductState>({
    initial: { type: 'ProductInitial' },
    on: {
      ProductDetailsRequested({ productId, pageNumber }, { show }) {
        show({ type: 'ProductLoading', productId });
        return loadDetails(productId, pageNumber);
      },

      ProductRefreshRequested({ productId }, { show }) {
        show({ type: 'ProductLoading', productId });
        return loadDetails(productId);
      },

      async ProductsPageRequested({ query }, { show }) {
        if (query) {
          list = { ...query, filters: buildBrowseFilterBody(choices), pagesAskedFor: 0, products: [] };
        }
        const asked = list;
        if (!asked) return { type: 'ProductInitial' };
        const pageNumber = asked.pagesAskedFor;
        asked.pagesAskedFor += 1;
        show(
          pageNumber === 0 ? { type: 'ProductLoading', productId: null } : { type: 'ProductsPageUpdating' },
        );
        const { source, keyword, filters } = asked;
        const answer = await callBackend('getProducts', {
          body: { ...source, ...(keyword && { keyword }), pageNumber, ...filters },
        });
        // The member has gone on to another list: this one's items must not get into it.
        if (asked !== list) return { type: 'ProductInitial' };
        if (!answer.ok) {
          asked.pagesAskedFor = pageNumber;
          return { type: 'ProductFailed', productId: null, message: answer.message };
        }
        if (!answer.data) return { type: 'ProductsPageEmpty' };
        const added = answer.data.products ?? [];
        asked.products = [...asked.products, ...added];
        productsPageHolder.publish({ ...answer.data, products: asked.products });
        return { type: 'ProductsPageLoaded', itemsAdded: added.length };
      },
    },
  });

  return Object.assign(controller, { choices, productsPageHolder });
}

/** Serves the pages of single items. Each page reacts to the answer to its own request. */
export const productController = createProductController();
onMemberReset(() => productController.reset());

/** Query, sorts and filters are the same for all pages of a list. */
interface List extends ListQuery {
  readonly filters: ProductFilters;
  pagesAskedFor: number;
  products: ProductListItem[];
}

/** One call after the other, as the back end expects them. */
async function loadDetails(productId: string, reviewsPageNumber?: number): Promise<ProductState> {
  const failed = ({ message }: { message: string }): ProductState => ({
    type: 'ProductFailed',
    productId,
    message,
  });

  const product = await callBackend('getProduct', { body: { Id: productId } });
  if (!product.ok) return failed(product);
  if (!product.data) return failed({ message: mapNetworkError(product.reply.message) });

  const reviews =
    reviewsPageNumber === undefined
      ? null
      : await callBackend('getReviews', { body: { productId, pageNumber: reviewsPageNumber } });
  // An item can be shown without what the back end refuses to tell about it, but not without a connection.
  if (reviews && !reviews.ok && !reviews.reply) return failed(reviews);

  const lenderId = product.data.details?.memberId;
  const lender = lenderId ? await callBackend('getMoreFromLender', { body: { lenderId } }) : null;
  if (lender && !lender.ok && !lender.reply) return failed(lender);

  return {
    type: 'ProductDetailsLoaded',
    productId,
    product: product.data,
    reviewsPage: reviews?.ok ? reviews.data : null,
    lenderProfile: lender?.ok ? lender.data : null,
  };
}
