import { afterEach, beforeEach, expect, test } from 'vitest';

import { Category } from '#backend/models/catalogue.ts';
import type { PushPayload } from '#backend/models/collections.ts';
import { currentMemberId } from '#core/current_member.ts';
import { closeEverything, currentRouteName, replaceAllPages } from '#core/navigation/navigation.ts';
import { currentStack } from '#core/navigation/stack.ts';
import { startSession } from '#core/session.ts';
import { categoriesFullList } from '#items/categories_controller.ts';
import { noteReviewed } from '#orders/life/open_review.ts';
import { pastRentalsFlag, rentingFlag } from '#orders/shown_rentals.ts';
import { answerRequestsWith } from '#platform/http.ts';

import { openLendings, openLinkTarget, openPushTarget } from './destinations.ts';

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

function tap(target: string, payload: Partial<PushPayload> = {}): void {
  openPushTarget({
    target: `NotificationType.${target}`,
    object: JSON.stringify({ ...about, ...payload }),
  });
}

beforeEach(() => {
  startSession('t1');
  replaceAllPages('MainShell');
});
afterEach(closeEverything);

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
    { productId: 'p1', orderId: 'o1', item: { name: 'Tent', image: null, rating: null } },
  ],
  [
    'reviewMember',
    { IsLender: true },
    'MemberReviewScreen',
    {
      orderId: 'o1',
      member: expect.objectContaining({ memberId: 'renter', name: 'Sara', rating: 4.5, isBorrower: true }),
      isFromNotification: true,
    },
  ],
])('a tapped push about "%s" with %o opens %s', (target, payload, page, pageArguments) => {
  tap(target, payload);
  expect(opened()).toEqual([[page, pageArguments]]);
});

test('a push that asks for the item’s review leads to the lender’s, once the item’s was sent', () => {
  noteReviewed('o1', 'item');
  tap('reviewItem');
  noteReviewed('o1', 'lender');
  tap('reviewItem', { OrderId: 'o2' });
  expect(opened()).toMatchObject([
    ['MemberReviewScreen', { orderId: 'o1', member: { memberId: 'lender' } }],
    ['ItemReviewScreen', { orderId: 'o2' }],
  ]);
});

test.each([false, true])('a tapped push about an order is read as its lender: %s', (isLender) => {
  tap('orderDetails', { IsLender: isLender });
  expect(rentingFlag.value).toBe(!isLender);
});

test.each([
  ['my-rentals', true],
  ['my-rentals/lending', false],
])('a link to %s leaves the past rentals', (path, isRenting) => {
  pastRentalsFlag.publish(true);
  openLinkTarget(new URL(`https://zumbal.example/en/${path}`));
  expect([pastRentalsFlag.value, rentingFlag.value]).toEqual([false, isRenting]);
});

test('a link to a category asks for the categories that didn’t come with the tabs', async () => {
  const body = JSON.stringify({ status: 200, data: { categoriesList: [{ id: 'camping' }] } });
  answerRequestsWith(async () => ({ status: 200, headers: {}, body }));
  openLinkTarget(new URL('https://zumbal.example/en/explore/camping/camping'));
  await expect.poll(opened).toMatchObject([['SubcategoriesScreen', {}]]);
  answerRequestsWith();
});

test('a link to a subcategory opens its items, under its name', () => {
  const subCategories = [{ id: 'tents', name: 'Tents' }];
  categoriesFullList.publish([Category.read({ id: 'camping', subCategories })]);
  openLinkTarget(new URL('https://zumbal.example/en/explore/camping/camping/tents/tents'));
  expect(opened()).toEqual([
    ['ProductsScreen', { selectedCategoryId: 'tents', selectedCategoryName: 'Tents' }],
  ]);
  categoriesFullList.clear();
});

test('a lender is led from any page to what they lend', () => {
  tap('changePassword');
  rentingFlag.publish(true);
  openLendings();
  expect([currentRouteName(), rentingFlag.value]).toEqual(['MainShell', false]);
});

test('what can’t be read, isn’t known or has no member opens nothing', () => {
  openPushTarget({ target: 'NotificationType.orderDetails' });
  openPushTarget({ target: 'NotificationType.orderDetails', object: 'not JSON' });
  tap('constructor');
  tap('orderDetails', { OrderId: null });
  startSession('');
  tap('orderDetails');
  expect(opened()).toEqual([]);
});

test('a notification of who was signed in before tells the next member nothing', () => {
  currentMemberId.publish('next member');
  tap('reviewItem', { ProductName: 'Tent' });
  expect(opened()).toEqual([]);
  currentMemberId.publish('renter');
  tap('reviewItem', { ProductName: 'Tent' });
  expect(currentRouteName()).toBe('ItemReviewScreen');
  currentMemberId.clear();
});

test('a conversation that is on the screen opens anew, not once more', () => {
  tap('messages');
  tap('messages');
  tap('messages', { OrderId: 'o2' });
  const open = currentStack().routes.filter(({ phase }) => phase === 'open');
  expect(open.map(({ arguments: given }) => (given as { orderId?: string }).orderId)).toEqual([
    undefined,
    'o1',
    'o2',
  ]);
});
