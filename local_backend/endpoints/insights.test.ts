/*
 * Checks that the figures on a member's account, in the reports and on the item page agree with
 * each other, and that they follow rentals, statuses and reviews as these change. The tests call
 * the endpoints through the client and reach into the store to set up cases that would take long
 * to play through. They share one backend, so a change that a test leaves behind is seen by those
 * after it. Several therefore restore what they altered.
 */
import { beforeEach, describe, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';

import { addDays, today } from '../orders/period.ts';
import { answer, askNoura, camera, firstDay } from '../orders/testing.ts';
import { letDaysPass } from '../orders/time.ts';
import { orders, payouts, products } from '../tables.ts';
import { backendForTests, dataOf } from '../testing.ts';

const backend = backendForTests();

// Every test starts as Noura, whoever the one before it called as. Inside a test the caller stays
// switched until the next `callAs`.
beforeEach(() => backend.callAs('noura'));

const account = async () => dataOf(await callBackend('getUserInfo'));
const reports = async (interval: 'month' | 'year' = 'month') =>
  dataOf(await callBackend('getUserInsights', { body: { interval } }));
const reportOf = async (productId: string) =>
  dataOf(await callBackend('getProductInsightsDetails', { body: { productId, interval: 'year' } }));
/**
 * Missing lists, missing entries and null amounts all count as 0, so a report without numbers sums
 * to 0 instead of failing.
 */
const sum = (numbers: readonly ({ amount: number | null } | null)[] | null | undefined) =>
  (numbers ?? []).reduce((total, each) => total + (each?.amount ?? 0), 0);

// The yearly chart must add up to the total as well. This holds only while all earnings of these
// members fall within the years that the chart covers, so older sample rentals would break it.
test.each(['noura', 'maha', 'khalid', 'turki'])('account and reports of %s tell the same', async (name) => {
  backend.callAs(name);
  const [member, report] = [await account(), await reports('year')];
  expect(member?.zumbalOwedAmount).toBeGreaterThan(0);
  expect(report?.totalAmount).toBe(member?.zumbalOwedAmount);
  expect(sum(report?.numbers)).toBe(report?.totalAmount);
  expect(report?.details).toMatchObject({
    numberOfRentals: member?.lendedItemsCount,
    acceptedRentalsRate: member?.approvedRentalsPercentage,
  });
});

test('the months of the chart end with the present one, and hold what was earned in them', async () => {
  const numbers = (await reports())?.numbers;
  // In March `month` is 3: index 0 gives 3 % 12 + 1 = 4, April of last year, and index 11 gives 14
  // % 12 + 1 = 3, the present month.
  const month = Number(today().slice(5, 7));
  expect(numbers?.map((each) => Number(each?.entity))).toEqual(
    Array.from({ length: 12 }, (_, index) => ((month + index) % 12) + 1),
  );
  // ISO dates sort as text, so comparing with the first of the month is enough to pick this
  // month's entries.
  const begin = `${today().slice(0, 7)}-01`;
  const earned = await callBackend('getProductRentalHistory', { body: { productId: camera } });
  const thisMonth = (dataOf(earned) ?? []).filter((entry) => (entry?.date ?? '') >= begin);
  const chart = dataOf(
    await callBackend('getProductInsightsDetails', { body: { productId: camera, interval: 'month' } }),
  );
  expect(chart?.numbers?.at(-1)?.amount).toBe(
    thisMonth.reduce((total, each) => total + (each?.earning ?? 0), 0),
  );
});

/** Noura has lent her camera, and gets it back after a day, although it was promised for three. */
async function lendForADay(): Promise<string> {
  // `askNoura` leaves another member as the caller, so the switch back to Noura is needed before
  // she can answer the request and confirm the return.
  const orderId = await askNoura(backend);
  backend.callAs('noura');
  dataOf(await answer(orderId, true));
  letDaysPass(backend, 3);
  dataOf(await callBackend('confirmReturn', { body: { orderId } }));
  return orderId;
}

test('a rental that ends early counts on the day on which it did, at once and everywhere', async () => {
  // Taken before the rental, since the sample data already holds rentals of the camera. The checks
  // below compare against these counts instead of fixed numbers.
  const before = { account: await account(), item: await reportOf(camera) };
  const orderId = await lendForADay();
  const [entry] = (await reportOf(camera))?.history ?? [];
  // The new rental must be the first entry of the history, dated today, the day on which the
  // return was confirmed.
  expect(entry).toMatchObject({ orderId, date: today() });
  expect((await reportOf(camera))?.product?.timesRented).toBe((before.item?.product?.timesRented ?? 0) + 1);
  expect((await account())?.lendedItemsCount).toBe((before.account?.lendedItemsCount ?? 0) + 1);
  const item = dataOf(await callBackend('getProduct', { body: { Id: camera } }));
  expect(item?.details?.rentalsCount).toBe((await reportOf(camera))?.product?.timesRented);
});

test('rentals by the hour have no part in the days per rental', async () => {
  const lent = { productId: camera, lenderId: 'member-noura', status: 'completed' } as const;
  const day = addDays(today(), -1);
  const averageDays = async () => (await reportOf(camera))?.product?.averageDaysPerRental;
  const before = await averageDays();
  // The average is rounded to whole days, so one wrongly counted rental could vanish in the
  // rounding. Forty of them on a single day would pull it down visibly.
  for (let count = 0; count < 40; count += 1) {
    const hours = { fromDate: day, toDate: day, fromHour: 9, toHour: 11 };
    backend.store.insert(orders, { id: `hours-${count}`, ...lent, ...hours });
  }
  expect(await averageDays()).toBe(before);
  // The shared prefix of the ids lets one statement remove all forty, so that later tests count
  // only real rentals of the camera.
  backend.store.remove(orders, `id like 'hours-%'`);
});

test('an item that is gone keeps its place in the reports, and nowhere else', async () => {
  const productId = 'cinema-camera-set';
  const listed = async () => {
    const page = dataOf(
      await callBackend('getProductsInsights', { body: { pageNumber: 0, keyword: 'cinema' } }),
    );
    return page?.products?.map((each) => each?.productId);
  };
  const before = await reports();
  // Both ways of being gone are tried in turn, and the last one stays in force after the loop. The
  // lower `numberOfItems` below is thus that of a removed item.
  for (const status of ['draft', 'removed']) {
    backend.store.update(products, productId, { status });
    expect(await listed()).toEqual([productId]);
    expect((await reportOf(productId))?.history?.length).toBeGreaterThan(0);
    expect((await reports())?.totalAmount).toBe(before?.totalAmount);
  }
  expect((await reports())?.details?.numberOfItems).toBe((before?.details?.numberOfItems ?? 0) - 1);
  const mine = dataOf(await callBackend('getMyProducts', { body: { keyword: 'cinema' } as never }));
  expect(mine?.products).toEqual([]);
  backend.store.update(products, productId, { status: 'available' });
});

describe('the answers of a lender', () => {
  const rates = async () => {
    const { approvedRentalsPercentage, responseRate } = (await account()) ?? {};
    return [approvedRentalsPercentage, responseRate];
  };
  const lent = { productId: camera, lenderId: 'member-layan' } as const;

  // Each pair is the acceptance rate and then the response rate. With one completed and one
  // rejected, both were answered but one of two accepted: 50 and 100. With one completed and one
  // void, the only answer was a yes, but one of two requests got none: 100 and 50. Cancelled
  // requests count in neither.
  test.each([
    ['nobody has asked yet', [], [0, 0]],
    ['all were accepted', ['completed', 'onrent'], [100, 100]],
    ['one was rejected', ['completed', 'rejected'], [50, 100]],
    ['one went without an answer', ['completed', 'void'], [100, 50]],
    ['some were cancelled before', ['completed', 'cancelled', 'cancelledbyzumbal'], [100, 100]],
  ] as const)('make their rates: %s', async (_case, statuses, expected) => {
    // Layan's orders are cleared before each case, so that the rates come from the listed statuses
    // alone, and again afterwards.
    backend.store.remove(orders, `lenderId = 'member-layan'`);
    const days = { fromDate: '2035-01-01', toDate: '2035-01-02', changedDate: new Date().toISOString() };
    statuses.forEach((status, index) =>
      backend.store.insert(orders, { id: `answered-${index}`, ...lent, ...days, status }),
    );
    backend.callAs('layan');
    expect(await rates()).toEqual(expected);
    backend.store.remove(orders, `lenderId = 'member-layan'`);
  });
});

test('whoever has deleted their only draft isn’t asked where their money goes', async () => {
  const isAsked = async () => (await account())?.missingLenderPaymentFlag;
  backend.callAs('layan');
  // The draft is put straight into the store as her only item, so the flag can turn only on this
  // one row.
  backend.store.insert(products, { id: 'only-draft', memberId: 'member-layan', status: 'draft' });
  expect(await isAsked()).toBe(true);
  dataOf(await callBackend('removeDraftProduct', { body: { Id: 'only-draft' } }));
  expect(await isAsked()).toBe(false);

  backend.callAs('noura');
  // The opposite case: Noura has items to rent out, so without a payout she is asked. Nothing puts
  // her payouts back, and later tests run without them.
  backend.store.remove(payouts, `memberId = 'member-noura'`);
  expect(await isAsked()).toBe(true);
});

test('an item that is frozen is still an item, though nobody is told of it', async () => {
  const [best] = (await reports())?.mostRented ?? [];
  const productId = best?.productId ?? '';
  const { memberId = '' } = backend.store.find(products, productId) ?? {};
  // All available items of this owner are frozen, not just the best one. Only then can
  // `itemsForRentCount` drop to 0 while `hasItems` stays true.
  const others = backend.store.select(products, `where memberId = ? and status = 'available'`, memberId);
  for (const { id } of others) backend.store.update(products, id, { frozenForever: true });
  expect((await reports())?.mostRented?.map((each) => each?.productId)).not.toContain(productId);
  // In the sample data a member's id is the name used for `callAs` with `member-` before it, so
  // the owner can be called by cutting that off.
  backend.callAs(memberId.replace('member-', ''));
  expect(await account()).toMatchObject({ hasItems: true, itemsForRentCount: 0 });
  for (const { id } of others) backend.store.update(products, id, { frozenForever: false });
});

test('the rating of each item is the average of its reviews', () => {
  // Asks for the items whose stored rating differs from the average, rounded to one decimal. An
  // empty result means that they all agree, and a failure names the items that don't.
  const wrong = backend.store.query(
    `select id, rating from products where reviewsCount > 0 and
      rating <> (select round(avg(rating), 1) from productReviews where productId = products.id)`,
  );
  expect(wrong).toEqual([]);
});

test('who reads their own order hasn’t viewed its item', async () => {
  const viewedBy = async (name: string) => {
    // The counter is read from the store, not through `getProduct`, because that call is the very
    // thing that may raise it.
    const views = () => backend.store.find(products, camera)?.views ?? 0;
    const before = views();
    backend.callAs(name);
    dataOf(await callBackend('getProduct', { body: { Id: camera } }));
    return views() - before;
  };
  // This request gives Faisal an order for the camera. He and Noura, who owns it, add no view,
  // while Layan, who is neither, adds one.
  await askNoura(backend, { fromDate: addDays(firstDay(), 9), toDate: addDays(firstDay(), 9) });
  expect(await viewedBy('faisal')).toBe(0);
  expect(await viewedBy('noura')).toBe(0);
  expect(await viewedBy('layan')).toBe(1);
});

test('the to-do list names the requests that wait for an answer', async () => {
  const asked = async () =>
    (dataOf(await callBackend('getTodoList')) ?? []).filter(({ action }) => action === 'orderdetails');
  const before = (await asked()).length;
  // A day well away from the one in the test above, so the two requests for the camera don't meet.
  const from = addDays(firstDay(), 20);
  const orderId = await askNoura(backend, { fromDate: from, toDate: from });
  backend.callAs('noura');
  const titles = (await asked()).map(({ title }) => title);
  expect(titles).toHaveLength(before + 1);
  expect(titles).toContain('Answer (Faisal H), who would like to rent your (Lumo R5 camera)');
  dataOf(await answer(orderId, true));
  // Accepting is an answer too: the entry must leave the list at once, which brings the count back
  // to where it began.
  expect(await asked()).toHaveLength(before);
});
