import { VerificationCodes } from '#backend/models/account.ts';
import { categoriesFullList } from '#controllers/categories_controller.ts';
import { homeController, homeData } from '#controllers/home_controller.ts';
import { mainTabsController, tabIndex } from '#controllers/main_tabs_controller.ts';
import { rentingFlag } from '#controllers/order_controller.ts';
import { trackCategoryViewed, trackSubcategoryViewed } from '#core/analytics_events.ts';
import { appValues, isSignedIn } from '#core/app_state.ts';
import { openContentPage } from '#core/content_pages.ts';
import { pair } from '#core/language.ts';
import { isPageOpen, popToFirstRoute, pushPage } from '#core/navigation/navigation.ts';
import { showErrorSnackbar } from '#ui_kit/feedback.tsx';

import { startNewListing } from './new_listing.ts';

interface LinkTarget {
  /** The page opens above the first one, whatever was open before. */
  fromFirstPage?: true;
  needsSignIn?: true;
  /** Gets the link's path in its parts; the first one is any word. */
  open(parts: readonly string[], link: URL): void;
}

/** By the second part of the path. */
const linkTargets: Record<string, LinkTarget> = {
  home: { fromFirstPage: true, open() {} },
  'my-rentals': {
    fromFirstPage: true,
    needsSignIn: true,
    open([, , side]) {
      rentingFlag.publish(side?.toLowerCase() !== 'lending');
      void mainTabsController.add({ type: 'MainTabSelected', index: tabIndex.myRentals });
    },
  },
  'my-account': { needsSignIn: true, open: () => void pushPage('EditProfilePage') },
  profile: { needsSignIn: true, open: () => void pushPage('EditProfilePage') },
  aboutus: { fromFirstPage: true, open: () => openContentPage('About Zumbal') },
  privacypolicy: { fromFirstPage: true, open: () => openContentPage('Privacy Policy') },
  faq: { fromFirstPage: true, open: () => void pushPage('FaqPage') },
  view: {
    fromFirstPage: true,
    open: () => void mainTabsController.add({ type: 'MainTabSelected', index: tabIndex.categories }),
  },
  contactus: { open: () => void pushPage('ContactUsPage') },
  payout: { needsSignIn: true, open: () => void pushPage('PayoutMethodsScreen') },
  search: { fromFirstPage: true, open: () => void pushPage('GlobalSearchScreen') },
  post: { fromFirstPage: true, needsSignIn: true, open: startNewListing },
  orderdetails: {
    needsSignIn: true,
    open(_parts, { searchParams }) {
      const orderId = searchParams.get('orderId');
      if (orderId) void pushPage('RequestDetailsScreen', { orderId });
    },
  },
  explore: { open: explore },
};

/** Opens the page that a link means. A link that the app doesn't know opens nothing. */
export function openLinkTarget(link: URL): void {
  const parts = link.pathname.split('/').filter(Boolean).map(decodePart);
  const target = linkTargets[parts[1]?.toLowerCase() ?? ''];
  if (!target) return;
  if (target.fromFirstPage) popToFirstRoute();
  if (!target.needsSignIn || isSignedIn()) target.open(parts, link);
}

function decodePart(part: string): string {
  try {
    return decodeURIComponent(part);
  } catch {
    return part;
  }
}

/** ".../explore/product/<name>/<id>", ".../explore/<name>/<category>" or ".../explore/<name>/<category>/<name>/<id>" */
function explore([, , kind, categoryId, productId, subcategoryId]: readonly string[]): void {
  if (kind?.toLowerCase() === 'product') {
    if (productId && isSignedIn()) void pushPage('ProductDetailsScreen', { productId });
    return;
  }
  const category = categoriesFullList.value?.find((each) => each.id === categoryId);
  if (!category) return;
  const subcategory = category.subCategories.find((each) => each.id === subcategoryId);
  if (subcategory) {
    trackSubcategoryViewed(category, subcategory);
    void pushPage('ProductsScreen', {
      selectedCategoryId: subcategory.id,
      selectedCategoryName: subcategory.name,
    });
  } else {
    trackCategoryViewed(category);
    void pushPage('SubcategoriesScreen', { selectedCategory: category });
  }
}

interface PathTarget {
  /** The tabs lie below the page, also for a visitor who has not been through the first pages. */
  startsAtTabs?: true;
  open(link: URL): void;
}

/** The links of mails and of shared items are known by their whole path. */
const pathTargets: Record<string, PathTarget> = {
  '/productdetails': {
    startsAtTabs: true,
    open({ searchParams }) {
      const productId = searchParams.get('productid');
      if (productId) void pushPage('ProductDetailsScreen', { productId });
    },
  },
  '/verifyemail': {
    open(link) {
      const codes = readCodes(link);
      if (!codes) return refuseLink();
      void pushPage('CreateAccountScreen', {
        memberType: codes.corporatename ? 'corporate' : 'individual',
        socialType: 'email',
        codes,
      });
    },
  },
  '/forgotpassword': {
    open(link) {
      const codes = readCodes(link);
      if (!codes) return refuseLink();
      void pushPage('ResetPasswordScreen', {
        email: codes.email ?? '',
        verificationCode: codes.verificationcode ?? '',
      });
    },
  },
};

export function findPathTarget(link: URL): PathTarget | undefined {
  return pathTargets[link.pathname];
}

/** What a link from a mail carries, if it holds the code that this device has asked for last. */
function readCodes({ searchParams }: URL): VerificationCodes | null {
  const codes = VerificationCodes.read(Object.fromEntries(searchParams));
  const code = codes.verificationcode;
  // Without a code, the link would match a device that has never asked for one.
  return code && code === appValues.lastVerificationCode ? codes : null;
}

function refuseLink(): void {
  showErrorSnackbar(
    pair('Failed to verify, please try again.', 'لم يتم التأكيد بنجاح, الرجاء اعادة المحاولة'),
  );
}

const heldLinks: URL[] = [];

/** Opens a link that arrives while the app runs. */
export function onIncomingLink(link: URL): void {
  heldLinks.push(link);
  openHeldLinks();
}

/** A link waits until there is a page to open it from, and until the tabs know the categories that it may name. */
export function openHeldLinks(): void {
  const tabsAreWaiting =
    isPageOpen('MainShell') && !homeData.value && homeController.state.type !== 'HomeLoaded';
  if (isPageOpen('SplashScreen') || tabsAreWaiting) return;
  for (const link of heldLinks.splice(0)) {
    const target = findPathTarget(link);
    if (target) target.open(link);
    else openLinkTarget(link);
  }
}
