/*
 * Checks that the address shown for a page leads back to that page. The main test opens something,
 * notes the state of tabs, rentals and stack, takes the address, goes elsewhere and follows the
 * address like an incoming link. The two states must be equal. The other tests cover pages that
 * have no link of their own.
 */
import { beforeEach, expect, test } from 'vitest';

import { Category } from '#backend/models/catalogue.ts';
import { popToFirstRoute, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { openRoutes } from '#core/navigation/stack.ts';
import { startSession } from '#core/session.ts';
import { openLinkTarget } from '#home/destinations.ts';
import { mainTabsController, tabIndex } from '#home/main_tabs_controller.ts';
import { openRentals, openTab } from '#home/open_tab.ts';
import { categoriesFullList } from '#items/categories_controller.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { rentingFlag } from '#orders/shown_rentals.ts';

import { findPathTarget } from './links.ts';
import { currentAddress } from './page_address.ts';

/**
 * The space, ampersand, slash and Arabic letters must survive encoding: the slash becomes %2F, or
 * the name would split into two parts of the path. The subcategory has no name, so its address
 * ends in "/-/s1".
 */
const camping = Category.of({
  id: 'c 1',
  name: 'Camping & more/خيام',
  subCategories: [{ id: 's1', name: null }],
});

beforeEach(() => {
  startSession('t1');
  openTab(tabIndex.account);
  categoriesFullList.publish([camping]);
});

/**
 * A timer runs after the promise callbacks already waiting, which gives the tabs and the stack
 * time to settle.
 */
const tabsHaveTurned = () => new Promise((resolve) => setTimeout(resolve));

/**
 * An unset rentingFlag counts as true, just as the address treats all but false as the member's
 * own rentals.
 */
const whatIsOpen = () => [
  mainTabsController.state.index,
  rentingFlag.value ?? true,
  openRoutes().map(({ name, arguments: given }) => [name, given]),
];

test.each<[page: string, open: () => void]>([
  ['Home', () => openTab(tabIndex.home)],
  ['Categories', () => openTab(tabIndex.categories)],
  ['My Rentals', () => openRentals(true)],
  ['what others rent', () => openRentals(false)],
  ['an item', () => void pushPage('ProductDetailsScreen', { productId: 'tent & "co"' })],
  ['an order', () => void pushPage('RequestDetailsScreen', { orderId: '7' })],
  ['a category', () => void pushPage('SubcategoriesScreen', { selectedCategory: camping })],
  [
    'a subcategory',
    () => void pushPage('ProductsScreen', { selectedCategoryId: 's1', selectedCategoryName: null }),
  ],
])('the address of %s is a link to it', async (_page, open) => {
  open();
  await tabsHaveTurned();
  const meant = whatIsOpen();
  // currentAddress gives a path without a host, which URL can't parse alone.
  const address = new URL(currentAddress() ?? '', 'https://zumbal.example');
  popToFirstRoute();
  openTab(tabIndex.account);
  await tabsHaveTurned();
  // Without this, a link that does nothing would pass, because the state would never have changed.
  expect(whatIsOpen()).not.toEqual(meant);
  // Paths with a target of their own are tried first, and the rest go to the general link reader.
  const target = findPathTarget(address);
  if (target) target.open(address);
  else openLinkTarget(address);
  await tabsHaveTurned();
  expect(whatIsOpen()).toEqual(meant);
});

test('a page without a link keeps the address of the page below, and a guest sees nobody’s', () => {
  void pushPage('ProductDetailsScreen', { productId: 'tent' });
  void pushPage('ContactUsPage');
  // ContactUsPage has no entry among the addresses, so the item's address is carried up from
  // below.
  expect(currentAddress()).toBe('/productdetails?productid=tent');
  replaceAllPages('WelcomeScreen');
  expect(currentAddress()).toBe('/');
});

test.each(['IdProofStep', 'OrderSummaryScreen'] as const)('a reload at %s begins at Home', (page) => {
  void pushPage('ProductDetailsScreen', { productId: 'tent' });
  // The address of these steps doesn't depend on the draft, so an empty one will do. Home replaces
  // the item's address here instead of keeping it.
  void pushPage(page, { draft: {} as RentalDraft });
  expect(currentAddress()).toBe('/en/home');
});
