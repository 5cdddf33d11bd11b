import type { Category } from '#backend/models/catalogue.ts';
import { currentLanguageCode } from '#core/language.ts';
import { isPageOpen } from '#core/navigation/navigation.ts';
import type { PageArguments, PageName } from '#core/navigation/pages.ts';
import { openRoutes, watchStack } from '#core/navigation/stack.ts';
import { isSignedIn } from '#core/session.ts';
import { mainTabsController, tabIndex } from '#home/main_tabs_controller.ts';
import { categoriesFullList } from '#items/categories_controller.ts';
import { rentingFlag } from '#orders/shown_rentals.ts';
import { followInAddressBar } from '#platform/address_bar.ts';

import { isLinkAwaited } from './launch_link.ts';

/** In a browser these pages show the link that opens them. All others keep the address of the page below. */
const pageAddresses: { [Name in PageName]?: (given: PageArguments<Name>) => string | null } = {
  MainShell: tabAddress,
  ProductDetailsScreen: ({ productId }) => `/productdetails?productid=${encodeURIComponent(productId)}`,
  OrderDetailsScreen: orderAddress,
  RequestDetailsScreen: orderAddress,
  SubcategoriesScreen: ({ selectedCategory }) => siteAddress('explore', ...partsOf(selectedCategory)),
  ProductsScreen: subcategoryAddress,
  // After a reload, Home offers at once to go on with the request.
  IdProofStep: () => siteAddress('home'),
  OrderSummaryScreen: () => siteAddress('home'),
};

/** Null until the link that has started the app is opened: a reload begins with it again. */
export function currentAddress(): string | null {
  if (isPageOpen('SplashScreen') || (isLinkAwaited.value && isPageOpen('MainShell'))) return null;
  return openRoutes().reduce(
    (below, { name, arguments: given }) => pageAddresses[name]?.(given as never) ?? below,
    '/',
  );
}

function siteAddress(...parts: string[]): string {
  return ['', currentLanguageCode(), ...parts.map(encodeURIComponent)].join('/');
}

/** The account has no link, nor have a guest's rentals: a step back leads from there to "Home". */
function tabAddress(): string {
  const { index } = mainTabsController.state;
  if (index === tabIndex.categories) return siteAddress('view');
  if (index !== tabIndex.myRentals || !isSignedIn()) return siteAddress('home');
  return rentingFlag.value === false ? siteAddress('my-rentals', 'lending') : siteAddress('my-rentals');
}

function orderAddress({ orderId }: { orderId: string }): string {
  return `${siteAddress('orderdetails')}?orderId=${encodeURIComponent(orderId)}`;
}

function subcategoryAddress({
  selectedCategoryId,
  isOffer = false,
}: PageArguments<'ProductsScreen'>): string | null {
  if (!selectedCategoryId || isOffer) return null;
  for (const category of categoriesFullList.value ?? []) {
    const subcategory = category.subCategories.find(({ id }) => id === selectedCategoryId);
    if (subcategory) return siteAddress('explore', ...partsOf(category), ...partsOf(subcategory));
  }
  return null;
}

/** The name is there for whoever reads the link. */
function partsOf({ name, id }: Pick<Category, 'name' | 'id'>): [name: string, id: string] {
  return [name || '-', id ?? ''];
}

/** Lets a reload, a copied address and a new tab lead to what is on the screen. */
export function keepPageAddress(): () => void {
  return followInAddressBar(currentAddress, [
    watchStack,
    mainTabsController.subscribe,
    rentingFlag.subscribe,
    isLinkAwaited.subscribe,
  ]);
}
