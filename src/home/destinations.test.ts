/*
 * Checks where links, banners and pushes lead, mainly by comparing the stack of pages with the
 * expected one. A test begins signed in, with a back end that says the order can still be
 * reviewed; guests are made by starting an empty session. Stack, flags, member id and categories
 * are shared state, so tests that fill the last two empty them again. Pushes are awaited because
 * they may ask about the order first, while most links open their page at once.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { onChange } from '#backend/changes.ts';
import { Category } from '#backend/models/catalogue.ts';
import { BannerOffer } from '#backend/models/lists.ts';
import type { PushPayload } from '#backend/models/messages.ts';
import { backendSays } from '#backend/testing.ts';
import { currentMemberId } from '#core/current_member.ts';
import { closeEverything, currentRouteName, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { currentStack, openOverlays } from '#core/navigation/stack.ts';
import { startSession } from '#core/session.ts';
import { categoriesFullList } from '#items/categories_controller.ts';
import { noteReviewed } from '#orders/life/open_review.ts';
import { pastRentalsFlag, rentingFlag } from '#orders/shown_rentals.ts';

import {
  leadsToTabs,
  openLendings,
  openLinkTarget,
  openPushTarget,
  openShareLinkTarget,
} from './destinations.ts';

/**
 * The two ids differ, so that a test can tell which side was picked. `IsLender` is left out, which
 * makes the lender the other member.
 */
const about = {
  OrderId: 'o1',
  BorrowerId: 'renter',
  LenderId: 'lender',
  MemberName: 'Sara',
  MemberRate: 4.5,
};

/** What lies above the first page. */
const opened = () =>
  currentStack()
    .routes.slice(1)
    .map(({ name, arguments: given }) => [name, given]);

/**
 * The payload travels as JSON text. Fields given by a test come last and win, so one of the shared
 * ids can be replaced or set to null.
 */
const tap = (target: string, payload: Partial<PushPayload> = {}): Promise<void> =>
  openPushTarget({
    target: `NotificationType.${target}`,
    object: JSON.stringify({ ...about, ...payload }),
  });

// Review pushes ask for the order before they open anything. With `canReview` false they would
// lead to the order instead of the review.
beforeEach(() => {
  startSession('t1');
  backendSays({ status: 200, data: { canReview: true } });
});

/**
 * Compares just the named fields of the member and lets the others be. The cast keeps the untyped
 * matcher from loosening the table's types.
 */
const memberOf = (payload: object) => expect.objectContaining(payload) as unknown;

// The same push leads to the other side of the order: without `IsLender` the chat is with
// "lender", with it the chat is with "renter". `isAskedAlone` belongs to the item's review only.
test.each<[target: string, payload: Partial<PushPayload>, page: string, pageArguments: object]>([
  ['orderDetails', {}, 'RequestDetailsScreen', { orderId: 'o1' }],
  ['messages', {}, 'ChatPage', { orderId: 'o1', memberId: 'lender' }],
  ['messages', { IsLender: true }, 'ChatPage', { orderId: 'o1', memberId: 'renter' }],
  ['addPayoutDetails', {}, 'PayoutMethodsScreen', {}],
  ['changePassword', {}, 'ChangePasswordPage', {}],
  [
    'reviewItem',
    { ProductId: 'p1', ProductName: 'Tent' },
    'ItemReviewScreen',
    {
      productId: 'p1',
      orderId: 'o1',
      item: { name: 'Tent', image: null, rating: null },
      member: memberOf({ memberId: 'lender', name: 'Sara', isBorrower: false }),
      isAskedAlone: true,
      isFromNotification: true,
    },
  ],
  [
    'reviewMember',
    { IsLender: true },
    'MemberReviewScreen',
    {
      orderId: 'o1',
      member: memberOf({ memberId: 'renter', name: 'Sara', rating: 4.5, isBorrower: true }),
      isFromNotification: true,
    },
  ],
])('a tapped push about "%s" with %o opens %s', async (target, payload, page, pageArguments) => {
  await tap(target, payload);
  expect(opened()).toEqual([[page, pageArguments]]);
});

// Notes about reviews belong to one order. "o1" with its item reviewed goes straight to the
// lender's review, while "o2" has no note and starts with the item, although "o1" has both by
// then.
test('a push that asks for the item’s review leads to the lender’s, once the item’s was sent', async () => {
  noteReviewed('o1', 'item');
  await tap('reviewItem');
  noteReviewed('o1', 'lender');
  await tap('reviewItem', { OrderId: 'o2' });
  expect(opened()).toMatchObject([
    ['MemberReviewScreen', { orderId: 'o1', member: { memberId: 'lender' } }],
    ['ItemReviewScreen', { orderId: 'o2' }],
  ]);
});

// The flag keeps its value between tests, so both directions are tried: a fixed value would fail
// one of them.
test.each([false, true])('a tapped push about an order is read as its lender: %s', async (isLender) => {
  await tap('orderDetails', { IsLender: isLender });
  expect(rentingFlag.value).toBe(!isLender);
});

// The part after "my-rentals" chooses the side: none means renting, "lending" means the opposite.
test.each([
  ['my-rentals', true],
  ['my-rentals/lending', false],
])('a link to %s leaves the past rentals', (path, isRenting) => {
  // Set to true beforehand, since a flag that was false already would prove nothing.
  pastRentalsFlag.publish(true);
  openLinkTarget(new URL(`https://zumbal.example/en/${path}`));
  expect([pastRentalsFlag.value, rentingFlag.value]).toEqual([false, isRenting]);
});

/**
 * The first part of the path, here "en", can be any word: the lookup starts at the second.
 */
const link = (path: string): URL => new URL(`https://zumbal.example/en/${path}`);

// A row without a page stands for a link to a tab, which puts nothing above the first page. "FAQ"
// shows that words are found whatever their case. For "explore/product/tent/tent1" the target of
// two words wins over "explore", and the fifth part is the product's id.
test.each<[path: string, page: string | undefined, given: object, forGuests: boolean, needsTabs: boolean]>([
  ['home', undefined, {}, true, true],
  ['view', undefined, {}, true, true],
  ['my-rentals', undefined, {}, false, true],
  ['my-account', 'EditProfilePage', {}, false, false],
  ['profile', 'EditProfilePage', {}, false, false],
  ['FAQ', 'FaqPage', {}, true, false],
  ['contactus', 'ContactUsPage', {}, true, false],
  ['payout', 'PayoutMethodsScreen', {}, false, false],
  ['search', 'GlobalSearchScreen', {}, true, true],
  ['post', 'AddItemCategoryStep', {}, false, false],
  ['orderdetails?orderId=o1', 'RequestDetailsScreen', { orderId: 'o1' }, false, false],
  ['explore/product/tent/tent1', 'ProductDetailsScreen', { productId: 'tent1' }, false, true],
])('a link to %s opens %s with %j, for guests as well: %s', (path, page, given, forGuests, needsTabs) => {
  const expected = page ? [[page, given]] : [];
  expect(leadsToTabs(link(path))).toBe(needsTabs);
  openLinkTarget(link(path));
  expect(opened()).toEqual(expected);

  // Goes back to a bare first page. Otherwise the member's page would still be there when the
  // guest's turn is compared.
  closeEverything();
  replaceAllPages('MainShell');
  startSession('');
  // For a guest both conditions must hold: "search" gives true and true, "my-rentals" gives true
  // and false and so leads to no tab.
  expect(leadsToTabs(link(path))).toBe(needsTabs && forGuests);
  openLinkTarget(link(path));
  expect(opened()).toEqual(forGuests ? expected : []);
});

// The first opening pushes the page and reports no change. The second finds the page on top and
// reports its subject instead.
test.each([
  ['orderdetails?orderId=o1', 'orders'],
  ['explore/product/tent/tent1', 'items'],
])('what a link names and is on the screen is asked for again, not opened once more: %s', (path, subject) => {
  const changed = vi.fn<(subjects: readonly string[]) => void>();
  const stop = onChange(changed);
  openLinkTarget(link(path));
  expect(changed).not.toHaveBeenCalled();
  openLinkTarget(link(path));
  // One page is left above the first one. The nested arrays read as one call, with one argument,
  // which is a list of one subject.
  expect([opened().length, changed.mock.calls]).toEqual([1, [[[subject]]]]);
  stop();
});

test.each([
  ['PushNotifications', 'NotificationSettingsPage', {}],
  ['Product', 'ProductDetailsScreen', { productId: 'tent1' }],
  ['Category', 'ProductsScreen', { selectedCategoryId: 'tent1', selectedCategoryName: 'Tents' }],
  ['Offer', 'ProductsScreen', { selectedCategoryId: 'tent1', selectedCategoryName: 'Tents', isOffer: true }],
])('a banner about "%s" opens %s', (action, page, given) => {
  // `action` picks the page and `actionId` fills in its id. Only "Offer" adds `isOffer`; a
  // category's page gets no such field.
  openShareLinkTarget(BannerOffer.of({ action, actionId: 'tent1', title: 'Tents' }));
  expect(opened()).toEqual([[page, given]]);
});

// The sign-in prompt is an overlay and not a page, so the stack stays empty while one overlay is
// open.
test.each(['PushNotifications', 'PostItem'])('a banner about "%s" asks a guest to sign in', (action) => {
  startSession('');
  openShareLinkTarget(BannerOffer.of({ action }));
  expect(opened()).toEqual([]);
  expect(openOverlays()).toHaveLength(1);
});

// No categories are there yet, so `explore` asks for them before it opens the page.
// `openLinkTarget` returns before that has happened, hence the polling.
test('a link to a category asks for the categories that didn’t come with the tabs', async () => {
  backendSays({ status: 200, data: { categoriesList: [{ id: 'camping' }] } });
  openLinkTarget(new URL('https://zumbal.example/en/explore/camping/camping'));
  await expect.poll(opened).toMatchObject([['SubcategoriesScreen', { selectedCategory: { id: 'camping' } }]]);
});

// A page that is closing can still be part of the stack, so only those in the phase "open" are
// counted. "contactus" lies above the rewards, whereas "faq" goes back to the first page before it
// opens.
test('a link closes what was open, unless it needs nothing of the app’s first page', () => {
  const names = () =>
    currentStack()
      .routes.filter(({ phase }) => phase === 'open')
      .map(({ name }) => name);
  void pushPage('RewardsPage');
  openLinkTarget(link('contactus'));
  expect(names()).toEqual(['MainShell', 'RewardsPage', 'ContactUsPage']);
  openLinkTarget(link('faq'));
  expect(names()).toEqual(['MainShell', 'FaqPage']);
});

// The fourth part of the path is the category's id and the sixth the subcategory's. With the list
// filled beforehand the page opens at once, without a request.
test('a link to a subcategory opens its items, under its name', () => {
  const subCategories = [{ id: 'tents', name: 'Tents' }];
  categoriesFullList.publish([Category.of({ id: 'camping', subCategories })]);
  openLinkTarget(new URL('https://zumbal.example/en/explore/camping/camping/tents/tents'));
  expect(opened()).toEqual([
    ['ProductsScreen', { selectedCategoryId: 'tents', selectedCategoryName: 'Tents' }],
  ]);
  // Left filled, the list would spare later tests the request that `explore` makes.
  categoriesFullList.clear();
});

test('a lender is led from any page to what they lend', async () => {
  await tap('changePassword');
  rentingFlag.publish(true);
  openLendings();
  expect([currentRouteName(), rentingFlag.value]).toEqual(['MainShell', false]);
});

// Several different conditions stop these pushes. "constructor" is a name that every plain object
// inherits: a direct lookup among the targets would find it, while a search through their own
// entries doesn't. The last push is complete, but there is no session.
test('what can’t be read, isn’t known or has no member opens nothing', async () => {
  await openPushTarget({ target: 'NotificationType.orderDetails' });
  await openPushTarget({ target: 'NotificationType.orderDetails', object: 'not JSON' });
  await tap('constructor');
  await tap('orderDetails', { OrderId: null });
  startSession('');
  await tap('orderDetails');
  expect(opened()).toEqual([]);
});

// A push that doesn't say which side it is for suits both ids of the order. Otherwise only one id
// counts: for "renter" with `IsLender` true that is "lender", so nothing opens.
test.each<[who: string, IsLender: boolean | null, isOpened: boolean]>([
  ['somebody else', null, false],
  ['renter', null, true],
  ['renter', false, true],
  // The other side of the same order would be asked to rate themselves.
  ['renter', true, false],
  ['lender', true, true],
  ['lender', false, false],
])(
  'on a device that others have used, %s opens only their own push: to a lender %s',
  async (who, IsLender, isOpened) => {
    currentMemberId.publish(who);
    await tap('reviewMember', { IsLender });
    expect(opened()).toHaveLength(isOpened ? 1 : 0);
    // Without a member id no push counts as somebody else's, which is what the other tests rely
    // on.
    currentMemberId.clear();
  },
);

// Neither id is "renter", which would normally stop the push. Ids made of zeros and hyphens count
// as unknown, though, and then the comparison has no say.
test('a push about no order is for whoever is signed in, also when it has zeros for ids', async () => {
  currentMemberId.publish('renter');
  const none = '00000000-0000-0000-0000-000000000000';
  await tap('changePassword', { OrderId: none, BorrowerId: none, LenderId: none });
  expect(opened()).toEqual([['ChangePasswordPage', {}]]);
  currentMemberId.clear();
});

// The second tap finds the chat about "o1" on top and replaces it; the one about "o2" is pushed
// above. The leading undefined is the first page, which has no order.
test('a conversation that is on the screen opens anew, not once more', async () => {
  await tap('messages');
  await tap('messages');
  await tap('messages', { OrderId: 'o2' });
  const open = currentStack().routes.filter(({ phase }) => phase === 'open');
  expect(open.map(({ arguments: given }) => (given as { orderId?: string }).orderId)).toEqual([
    undefined,
    'o1',
    'o2',
  ]);
});
