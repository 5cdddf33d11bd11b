/*
 * Runs the product controller against a back end played by the test. Each request is recorded in
 * `calls` and stays open until the test answers it, so answers can be given late, out of order or
 * as failures. `lastCall` waits until a request has gone out, and `controller.add` returns a
 * promise of the state that its event led to. The tests compare that state with the controller's
 * current one, which may belong to a newer request.
 */
import { beforeEach, expect, test } from 'vitest';

import { answerRequestsWith, type HttpReply } from '#platform/http.ts';

import { clearChoices } from './browse_choices.ts';
import { createProductController, type ListQuery, type ProductController } from './product_controller.ts';

/**
 * One recorded request, with the means to answer it.
 */
interface Call {
  path: string;
  body: unknown;
  answer(reply: { status?: number; data?: unknown; message?: string }): void;
}

let calls: Call[];
let controller: ProductController;

beforeEach(() => {
  calls = [];
  controller = createProductController();
  answerRequestsWith(
    ({ address, body }) =>
      new Promise<HttpReply>((resolve) => {
        // Keeps the part of the address after the common path, and the body as parsed JSON, or
        // null if there is none.
        calls.push({
          path: address.replace(/^.*\/api\/Product\//, ''),
          body: JSON.parse(body ?? 'null') as unknown,
          // The status given here travels inside the body, and the HTTP status stays 200. A
          // refusal in these tests is therefore an answer that arrives well and says 400 itself.
          answer: ({ status = 200, ...reply }) =>
            resolve({ status: 200, headers: {}, body: JSON.stringify({ status, ...reply }) }),
        });
      }),
  );
});

const camping: ListQuery = { source: { categoriesIds: ['camping'] }, keyword: '' };

/**
 * The title serves as the id too. A total of 100 leaves more pages to ask for after these short
 * ones.
 */
const page = (...titles: string[]) => ({
  data: { products: titles.map((title) => ({ productId: title, title })), totalProductsRecords: 100 },
});

const shownTitles = () => controller.productsPageHolder.value?.products?.map(({ title }) => title);

/**
 * Requests go out some time after `add` returns, so the count is polled. It must match exactly:
 * the number says how many requests the test has caused so far.
 */
async function lastCall(count: number): Promise<Call> {
  await expect.poll(() => calls.length).toBe(count);
  return calls[count - 1] as Call;
}

test('pages of one list follow each other, sorted as chosen when it began', async () => {
  controller.choices.priceSort.publish(true);
  const first = controller.add({ type: 'ProductsPageRequested', query: { ...camping, keyword: 'tent' } });
  // The state has changed before any answer has come.
  expect(controller.state).toEqual({ type: 'ProductLoading', productId: null });
  (await lastCall(1)).answer(page('Tent', 'Lamp'));
  expect(await first).toEqual({ type: 'ProductsPageLoaded', itemsAdded: 2 });

  // The sort is taken back between the two pages, yet the second request still carries `asc`: a
  // list keeps the choices it began with, or its pages wouldn't fit together.
  controller.choices.priceSort.publish(null);
  // Without a query the event asks for the next page of the current list.
  const second = controller.add({ type: 'ProductsPageRequested' });
  expect(controller.state.type).toBe('ProductsPageUpdating');
  (await lastCall(2)).answer(page('Stove'));
  await second;

  expect(shownTitles()).toEqual(['Tent', 'Lamp', 'Stove']);
  const query = { categoriesIds: ['camping'], keyword: 'tent', priceSort: 'asc' };
  expect(calls.map(({ body }) => body)).toEqual([
    { ...query, pageNumber: 0 },
    { ...query, pageNumber: 1 },
  ]);
});

test('an answer to an earlier list never gets into the newer one', async () => {
  const earlier = controller.add({ type: 'ProductsPageRequested', query: camping });
  const later = controller.add({ type: 'ProductsPageRequested', query: { ...camping, keyword: 'lamp' } });
  (await lastCall(2)).answer(page('Lamp'));
  expect((await later).type).toBe('ProductsPageLoaded');
  // The older request is answered after the newer one. Its promise still settles, with
  // `ProductInitial`, but neither the shown items nor the current state change.
  calls[0]?.answer(page('Tent'));
  expect((await earlier).type).toBe('ProductInitial');
  expect(shownTitles()).toEqual(['Lamp']);
  expect(controller.state.type).toBe('ProductsPageLoaded');
});

test('a page that failed is asked for again', async () => {
  void controller.add({ type: 'ProductsPageRequested', query: camping });
  (await lastCall(1)).answer(page('Tent'));
  await expect.poll(shownTitles).toEqual(['Tent']);
  const failing = controller.add({ type: 'ProductsPageRequested' });
  // The failure mustn't move the list on: the next request asks for page 1 again, and the items of
  // page 0 stay.
  (await lastCall(2)).answer({ status: 400, message: 'Not now' });
  expect(await failing).toEqual({ type: 'ProductFailed', productId: null, message: 'Not now' });
  void controller.add({ type: 'ProductsPageRequested' });
  expect((await lastCall(3)).body).toMatchObject({ pageNumber: 1 });
  expect(shownTitles()).toEqual(['Tent']);
});

test('sorts and filters travel as the back end reads them', async () => {
  const { choices } = controller;
  choices.ratingSort.publish(false);
  choices.securityDepositFilter.publish(false);
  choices.freeDeliveryFilter.publish(true);
  choices.minOrderQuantityFilter.publish(2);
  choices.itemConditionFilter.publish(['new']);
  choices.dailyPriceRangeFilter.publish({ from: 10, to: 99.5 });
  // With no end date, only the `From` key is expected below.
  choices.rentalDateRangeFilter.publish({ start: { year: 2025, month: 3, day: 5 }, end: null });
  choices.userPositionFilter.publish({ latitude: 24.5, longitude: 46 });
  choices.distanceLimitFilter.publish(12.9);
  void controller.add({
    type: 'ProductsPageRequested',
    query: { source: { lenderId: 'noura' }, keyword: '' },
  });
  // Comparing entries rather than an object also fixes the order of the keys, and shows that no
  // key is sent with an undefined value, which JSON would drop unseen.
  expect(Object.entries((await lastCall(1)).body as object)).toEqual([
    ['lenderId', 'noura'],
    ['pageNumber', 0],
    ['ratingSort', 'desc'],
    ['hasSecurityDeposit', false],
    ['freeDelivery', true],
    ['minOrderQuantity', 2],
    ['itemConditionIds', ['new']],
    ['dailyRentalPriceFrom', 10],
    ['dailyRentalPriceTo', 99.5],
    ['rentalDateRangeFrom', '03-05-2025'],
    ['userLatitude', '24.5'],
    ['userLongitude', '46.0'],
    ['distanceFrom', 0],
    ['distanceTo', 12],
  ]);

  // After clearing, a quantity of 0 and an empty list of conditions are published, and neither
  // gets a key in the body.
  clearChoices(choices);
  choices.minOrderQuantityFilter.publish(0);
  choices.itemConditionFilter.publish([]);
  void controller.add({ type: 'ProductsPageRequested', query: { source: { offerId: '' }, keyword: '' } });
  expect((await lastCall(2)).body).toEqual({ offerId: '', pageNumber: 0 });
});

// An item takes up to three requests: the product, then its reviews, and its lender if the product
// names a `memberId`.
test('two items asked for at the same time are answered each with its own', async () => {
  const request = (productId: string) =>
    controller.add({ type: 'ProductDetailsRequested', productId, pageNumber: 0 });
  const [tent, lamp] = [request('tent'), request('lamp')];
  await lastCall(2);
  // The one that was asked for first is answered last.
  calls[1]?.answer({ data: { details: { name: 'Lamp' } } });
  // The third request is for the lamp's reviews, as its product was answered first. The lamp names
  // no member, so its lender stays null without a request.
  (await lastCall(3)).answer({ data: { reviews: [{ review: 'Bright' }] } });
  expect(await lamp).toMatchObject({
    type: 'ProductDetailsLoaded',
    productId: 'lamp',
    product: { details: { name: 'Lamp' } },
    reviewsPage: { reviews: [{ review: 'Bright' }] },
    lenderProfile: null,
  });
  calls[0]?.answer({ data: { details: { name: 'Tent', memberId: 'noura' } } });
  // Reviews that fail leave null in their place; the item is loaded all the same, with its lender.
  (await lastCall(4)).answer({ status: 400, message: 'No reviews today' });
  (await lastCall(5)).answer({ data: { memberDetails: { name: 'Noura' } } });
  expect(await tent).toMatchObject({
    productId: 'tent',
    product: { details: { name: 'Tent' } },
    reviewsPage: null,
    lenderProfile: { memberDetails: { name: 'Noura' } },
  });
  expect(calls.map(({ path }) => path)).toEqual([
    'GetProduct',
    'GetProduct',
    'GetReviews',
    'GetReviews',
    'GetMoreFromLender',
  ]);
  // The lamp was asked for last, so it stays the current state though the tent's answer was
  // completed after it.
  expect(controller.state).toMatchObject({ productId: 'lamp' });
});

// Both replies have status 200 but no data, which counts as a failure. The back end's message is
// used if there is one, and a general one otherwise.
test.each([
  [{ message: 'This item is no longer offered' }, 'This item is no longer offered'],
  [{}, 'Unexpected error. Please try again later.'],
])('an item without data fails with what the back end says', async (reply, message) => {
  const answer = controller.add({ type: 'ProductRefreshRequested', productId: 'tent' });
  (await lastCall(1)).answer(reply);
  expect(await answer).toEqual({ type: 'ProductFailed', productId: 'tent', message });
});
