import { noteChange } from '#backend/changes.ts';
import type { BannerOffer } from '#backend/models/lists.ts';
import type { PushPayload } from '#backend/models/messages.ts';
import { trackCategoryViewed, trackSubcategoryViewed } from '#core/analytics_events.ts';
import { answerWithin } from '#core/answer_within.ts';
import { openContentPage } from '#core/content_pages.ts';
import { currentMember, currentMemberId } from '#core/current_member.ts';
import type { NotificationType } from '#core/enumerations.ts';
import { pair } from '#core/language.ts';
import { isOnTop, popToFirstRoute, pushPage, replacePage, showPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { isSignedIn } from '#core/session.ts';
import { settings } from '#core/settings.ts';
import { categoriesController, categoriesFullList } from '#items/categories_controller.ts';
import { startNewListing } from '#items/new_listing.ts';
import { readPushPayload } from '#member/push.ts';
import { showSignInPromptSheet } from '#member/SignInPrompt.tsx';
import { hasReviewed } from '#orders/life/open_review.ts';
import { itemOfOrder, linkedOrder } from '#orders/linked_order.ts';
import { rentingFlag } from '#orders/shown_rentals.ts';
import { openAddress } from '#platform/address_opener.ts';
import type { PushData } from '#platform/push_service.ts';
import { offerRetry, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { tabIndex } from './main_tabs_controller.ts';
import { openRentals } from './open_tab.ts';
import { openTabAtTop } from './tab_top.ts';

/**
 * The back end names places in the app by words. Each source has its own words, and its own rule for those who aren't
 * signed in. A word that the app doesn't know leads nowhere.
 */

/** An item or an order that is on the screen already is asked for again: something may have happened to it. */
export function showItem(productId: string): void {
  if (isOnTop('ProductDetailsScreen', { productId })) noteChange('items');
  else void pushPage('ProductDetailsScreen', { productId });
}

function showOrder(orderId: string): void {
  const isShown = (['OrderDetailsScreen', 'RequestDetailsScreen'] as const).some((page) =>
    isOnTop(page, { orderId }),
  );
  if (isShown) noteChange('orders');
  else void pushPage('RequestDetailsScreen', { orderId });
}

const openEditProfile = (): void => showPage('EditProfilePage');

/** What others rent of the member, and ask for. */
export function openLendings(): void {
  popToFirstRoute();
  openRentals(false);
}

// Links

interface LinkTarget {
  /** The page opens above the first one, whatever was open before. */
  fromFirstPage?: true;
  isTab?: true;
  /** It needs what the tabs load. */
  needsTabs?: true;
  /** For a guest the link does nothing. */
  needsSignIn?: true;
  /** Asks for what the link is about while the app still starts. */
  prepare?(link: URL): void;
  /** Gets the link's path in its parts; the first one is any word. */
  open(parts: readonly string[], link: URL): void;
}

/** By the second part of the path, or by the second and the third. */
const linkTargets = new Map<string | undefined, LinkTarget>([
  ['home', { fromFirstPage: true, isTab: true, open: () => openTabAtTop(tabIndex.home) }],
  [
    'my-rentals',
    {
      fromFirstPage: true,
      isTab: true,
      needsSignIn: true,
      open: ([, , side]) => openRentals(side?.toLowerCase() !== 'lending'),
    },
  ],
  ['my-account', { needsSignIn: true, open: openEditProfile }],
  ['profile', { needsSignIn: true, open: openEditProfile }],
  ['aboutus', { fromFirstPage: true, open: () => openContentPage('About Zumbal') }],
  ['privacypolicy', { fromFirstPage: true, open: () => openContentPage('Privacy Policy') }],
  ['faq', { fromFirstPage: true, open: () => void pushPage('FaqPage') }],
  ['view', { fromFirstPage: true, isTab: true, open: () => openTabAtTop(tabIndex.categories) }],
  ['contactus', { open: () => showPage('ContactUsPage') }],
  ['payout', { needsSignIn: true, open: () => showPage('PayoutMethodsScreen') }],
  ['search', { fromFirstPage: true, needsTabs: true, open: () => void pushPage('GlobalSearchScreen') }],
  ['post', { fromFirstPage: true, needsSignIn: true, open: startNewListing }],
  [
    'orderdetails',
    {
      needsSignIn: true,
      prepare({ searchParams }) {
        const orderId = searchParams.get('orderId');
        if (orderId) void linkedOrder.ask(orderId);
      },
      open(_parts, { searchParams }) {
        const orderId = searchParams.get('orderId');
        if (orderId) showOrder(orderId);
      },
    },
  ],
  ['explore', { needsTabs: true, open: explore }],
  [
    'explore/product',
    {
      needsTabs: true,
      needsSignIn: true,
      open([, , , , productId]) {
        if (productId) showItem(productId);
      },
    },
  ],
]);

/** The phone projects claim these pages of the site for the app. */
export const linkWords: readonly (string | undefined)[] = [...linkTargets.keys()].filter(
  (word) => !word?.includes('/'),
);

const partsOf = (link: URL): string[] => link.pathname.split('/').filter(Boolean).map(decodePart);

function linkTargetOf(link: URL): LinkTarget | undefined {
  const [, word, next] = partsOf(link).map((part) => part.toLowerCase());
  return linkTargets.get(`${word}/${next}`) ?? linkTargets.get(word);
}

export const isTab = (link: URL): boolean => linkTargetOf(link)?.isTab ?? false;

export const isForMembers = (link: URL): boolean => linkTargetOf(link)?.needsSignIn ?? false;

/** It opens one of the tabs, or something above them, for whoever is here. */
export function leadsToTabs(link: URL): boolean {
  const { isTab: isOne, needsTabs, needsSignIn } = linkTargetOf(link) ?? {};
  return Boolean(isOne ?? needsTabs) && (!needsSignIn || isSignedIn());
}

export function prepareLinkTarget(link: URL): void {
  linkTargetOf(link)?.prepare?.(link);
}

export function openLinkTarget(link: URL): void {
  const target = linkTargetOf(link);
  if (!target) return;
  if (target.fromFirstPage) popToFirstRoute();
  if (!target.needsSignIn || isSignedIn()) target.open(partsOf(link), link);
}

function decodePart(part: string): string {
  try {
    return decodeURIComponent(part);
  } catch {
    return part;
  }
}

/** ".../explore/<name>/<category>" or ".../explore/<name>/<category>/<name>/<id>" */
function explore(parts: readonly string[]): void {
  // The tabs may be there without them.
  if (!categoriesFullList.value?.length) return void fetchCategories().then(() => openCategory(parts));
  openCategory(parts);
}

function openCategory([, , , categoryId, , subcategoryId]: readonly string[]): void {
  const category = categoriesFullList.value?.find((each) => each.id === categoryId);
  if (!category) return;
  const subcategory = category.subCategories.find((each) => each.id === subcategoryId);
  if (subcategory) {
    trackSubcategoryViewed(category, subcategory);
    showPage('ProductsScreen', {
      selectedCategoryId: subcategory.id,
      selectedCategoryName: subcategory.name,
    });
  } else {
    trackCategoryViewed(category);
    showPage('SubcategoriesScreen', { selectedCategory: category });
  }
}

async function fetchCategories(): Promise<void> {
  const asked = await whileLoading(categoriesController.add({ type: 'CategoriesRequested' }));
  if (asked.type === 'CategoriesFailed' && (await offerRetry(asked.failure))) await fetchCategories();
}

// Banners and offers

const bannerTargets = new Map<string | null, (offer: BannerOffer) => void>([
  ['PushNotifications', setUpNotifications],
  ['PostItem', postItem],
  ['WhatsApp', () => void openAddress(settings.supportChatAddress)],
  ['Category', openProducts],
  ['Product', ({ actionId }) => void pushPage('ProductDetailsScreen', { productId: actionId ?? '' })],
  ['Offer', (offer) => openProducts(offer, true)],
]);

export function openShareLinkTarget(offer: BannerOffer): void {
  bannerTargets.get(offer.action)?.(offer);
}

function openProducts({ actionId, title }: BannerOffer, isOffer = false): void {
  void pushPage('ProductsScreen', {
    selectedCategoryId: actionId,
    selectedCategoryName: title ?? '',
    ...(isOffer && { isOffer }),
  });
}

function setUpNotifications(): void {
  if (isSignedIn()) void pushPage('NotificationSettingsPage');
  else
    void showSignInPromptSheet(
      pair('Please login to access the notification page', 'الرجاء تسجيل الدخول للوصول إلى صفحة التنبيهات'),
    );
}

function postItem(): void {
  if (isSignedIn()) startNewListing();
  else
    void showSignInPromptSheet(
      pair('Please login to start posting items', 'الرجاء تسجيل الدخول لبدء نشر الغرض'),
    );
}

// The to-do list

const todoTargets = new Map<string | undefined, () => void>([
  ['editprofile', openEditProfile],
  // Lenders are asked for an answer. Who has no items can only rent.
  ['orderdetails', () => openRentals(!currentMember.value?.hasItems)],
]);

/** What a row of the to-do list does; none when it only tells something. */
export function todoTarget(word: string | null | undefined): (() => void) | undefined {
  return todoTargets.get(word?.toLowerCase());
}

// Pushes

type PushTarget = (about: PushPayload) => unknown;

const pushTargets: Record<`NotificationType.${NotificationType}`, PushTarget> = {
  'NotificationType.orderDetails': openOrder,
  'NotificationType.messages'({ OrderId: orderId, ...about }) {
    if (!orderId) return;
    const chat = { orderId, memberId: otherMemberId(about) };
    if (isOnTop('ChatPage', { orderId })) replacePage('ChatPage', chat);
    else void pushPage('ChatPage', chat);
  },
  'NotificationType.addPayoutDetails': () => showPage('PayoutMethodsScreen'),
  'NotificationType.changePassword': () => showPage('ChangePasswordPage'),
  'NotificationType.reviewItem': unlessAllIsReviewed((about) => {
    const next = memberReviewOf(about);
    if (hasReviewed(about.OrderId, 'item')) return showPage('MemberReviewScreen', next);
    showPage('ItemReviewScreen', {
      ...next,
      productId: about.ProductId,
      item: { name: about.ProductName, image: about.ProductImage, rating: about.ProductRate },
      isAskedAlone: true,
    });
  }),
  'NotificationType.reviewMember': unlessAllIsReviewed((about) =>
    showPage('MemberReviewScreen', memberReviewOf(about)),
  ),
};

function openOrder({ OrderId: orderId, ProductId: productId, IsLender }: PushPayload): void {
  if (!orderId) return;
  if (productId) void itemOfOrder.ask(productId);
  rentingFlag.publish(!IsLender);
  showOrder(orderId);
}

/**
 * The push may have lain on the phone for days. Whoever has reviewed all since, perhaps on another phone, is led to the
 * order. Where nobody answers soon, they can write.
 */
function unlessAllIsReviewed(openReview: PushTarget): PushTarget {
  const open = async (about: PushPayload): Promise<void> => {
    const order = await answerWithin(1000, linkedOrder.ask(about.OrderId ?? ''));
    const isAllReviewed = order?.kind === 'done' && !order.data.canReview;
    (isAllReviewed ? openOrder : openReview)(about);
  };
  // The loader goes after that: a question that waits for the tabs would come up between the two.
  return (about) => whileLoading(open(about));
}

const memberReviewOf = (about: PushPayload): PageArguments<'MemberReviewScreen'> => ({
  orderId: about.OrderId,
  member: {
    memberId: otherMemberId(about),
    name: about.MemberName,
    image: about.MemberImage,
    rating: about.MemberRate,
    isVerified: null,
    isBorrower: about.IsLender ?? false,
  },
  isFromNotification: true,
});

/** Opens what a tapped push is about. It ends once that page is there. */
export async function openPushTarget(push: PushData): Promise<void> {
  const [, open] = Object.entries(pushTargets).find(([word]) => word === push['target']) ?? [];
  const about = readPushPayload(push);
  if (open && about && isSignedIn() && !isForSomebodyElse(about)) await open(about);
}

/**
 * A notification stays on the phone when its member has signed out. The next one may be the other side of the same order.
 */
function isForSomebodyElse({ IsLender, BorrowerId, LenderId }: PushPayload): boolean {
  const memberId = currentMemberId.value ?? '';
  const receivers = IsLender === null ? [BorrowerId, LenderId] : [IsLender ? LenderId : BorrowerId];
  // An id of zeros means that there is none.
  const areKnown = receivers.every((id) => /[^0-]/.test(id ?? ''));
  return memberId !== '' && areKnown && !receivers.includes(memberId);
}

const otherMemberId = (about: Pick<PushPayload, 'IsLender' | 'BorrowerId' | 'LenderId'>): string | null =>
  about.IsLender ? about.BorrowerId : about.LenderId;
