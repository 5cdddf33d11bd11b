/*
 * Checks how lenders manage their items: listing and filtering them, freezing and freeing days,
 * and the limits that renters' requests put on all this. The calls go through the same client as
 * the app's, so requests are tested from the body to the answer, and the store is used directly
 * only to set up or inspect rows. Noura is the lender, and tests switch to another member where a
 * renter is needed.
 */
import { beforeEach, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import type { FreezeRequest, MyProductsFilter, SaveProductRequest } from '#backend/models/requests.ts';

import { addDays, today } from '../orders/period.ts';
import { askNoura, draft } from '../orders/testing.ts';
import { products } from '../tables.ts';
import { backendForTests, dataOf } from '../testing.ts';

const backend = backendForTests();

// Tests may end as another member, so each starts by making Noura the caller again.
beforeEach(() => backend.callAs('noura'));

/** As much of a photo as the back end looks at. */
const jpeg = Buffer.from([0xff, 0xd8, 0xff, 0xe0]).toString('base64');
const camcorder = 'camcorder-for-long-events';

/** As the app writes days: with a time, and without a time zone. */
const day = (fromToday: number) => `${addDays(today(), fromToday)} 00:00:00.000`;
/**
 * With one argument a single day: `span(50)` starts and ends fifty days from now.
 */
const span = (first: number, last = first) => ({ fromDate: day(first), toDate: day(last) });

/**
 * By default this asks for nothing at all, so a test names just the part it is about. An empty
 * request is itself a case in the last test.
 */
const freeze = (productId: string, request: Partial<FreezeRequest>) =>
  callBackend('freezeProduct', {
    body: { productId, dateRanges: [], freezeForever: false, unfreezeAll: false, ...request },
  });

async function itemsFor(filter: MyProductsFilter) {
  return dataOf(await callBackend('getMyProducts', { body: filter }))?.products ?? [];
}

test('the demo lender has an item in every status, and only those nobody wants can be deleted', async () => {
  const items = await itemsFor({});
  // A minus means that the item can be deleted, a plus that it can't.
  const statuses = items.map(({ statusName, canDelete }) => `${statusName} ${canDelete ? '-' : '+'}`);
  // Duplicates are dropped, so this tells which combinations exist, not how many items have them.
  // 'Available' occurs twice, since an available item may or may not have somebody waiting for it.
  expect([...new Set(statuses)].toSorted()).toEqual([
    'Available +',
    'Available -',
    'Draft -',
    'Frozen -',
    'On dispute +',
    'On rent +',
    'Pending return +',
    'Scheduled for rent +',
  ]);
});

// `toEqual` compares the order as well, so the row with prices also proves the sorting. The first
// entry of each row only fills the name of the test.
test.each<[string, MyProductsFilter, string[]]>([
  ['a word', { keyword: 'drone' }, ['Camera drone']],
  ['statuses', { itemsStatuses: ['status-freezed', 'status-draft'] }, ['Interview mic', 'Camera with flash']],
  [
    'prices from the highest on, with a deposit',
    { priceSort: 'desc', hasSecurityDeposit: true, itemsStatuses: ['status-freezed', 'status-ondispute'] },
    ['Coffee machine', 'Camera with flash'],
  ],
  ['nothing that there is', { keyword: 'submarine' }, []],
])('the list is narrowed down by %s', async (_by, filter, titles) => {
  expect((await itemsFor(filter)).map(({ title }) => title)).toEqual(titles);
});

test('frozen days are kept from renters until they are free again', async () => {
  // Given out of order on purpose: days 40, 42 and 41 join to one range from 40 to 42, while 50
  // has no neighbour and stays alone.
  const frozen = dataOf(await freeze(camcorder, { dateRanges: [span(40), span(42), span(41), span(50)] }));
  expect(frozen?.freezedDatesRange).toEqual([
    { fromDate: addDays(today(), 40), toDate: addDays(today(), 42) },
    { fromDate: addDays(today(), 50), toDate: addDays(today(), 50) },
  ]);
  expect(frozen?.nonAvailableDates).toContain(addDays(today(), 41));

  // Day 42 is the last of the frozen range, so this also shows that its end is included. A
  // function, because the same request is made twice, before and after the days are freed.
  const rent = () => draft({ productId: camcorder, fromDate: addDays(today(), 42), toDate: null });
  backend.callAs('faisal');
  await expect(rent()).rejects.toThrow('already booked');
  backend.callAs('noura');
  const body = { productId: camcorder, dateRange: span(40, 42), unfreezeAll: false };
  const left = dataOf(await callBackend('unfreezeProduct', { body }));
  // Freeing 40 to 42 leaves the range of day 50 untouched.
  expect(left?.freezedDatesRange).toHaveLength(1);
  backend.callAs('faisal');
  await rent();
});

test('a page that was left open overnight can still free the days that it shows', async () => {
  // Written straight into the store, since `freezeProduct` refuses days that have passed. A range
  // that started yesterday comes about just by waiting.
  backend.store.update(products, camcorder, { frozenPeriods: [span(-1, 1)] });
  const body = { productId: camcorder, dateRange: span(-1, 1), unfreezeAll: false };
  expect(dataOf(await callBackend('unfreezeProduct', { body }))?.freezedDatesRange).toEqual([]);
});

test('what renters have asked for or rented is neither frozen, unpublished nor deleted', async () => {
  // Days 60 to 62 are now asked for, and the attempts below move around that range.
  await askNoura(backend, { productId: camcorder, fromDate: day(60), toDate: day(62) });
  backend.callAs('noura');
  const asked = { kind: 'refused', message: expect.stringContaining('has requested') as string };
  // Overlaps on day 62 alone, which is enough to refuse the whole range.
  expect(await freeze(camcorder, { dateRanges: [span(62, 63)] })).toMatchObject({ ...asked, status: 210 });
  const { message } = (await freeze(camcorder, { dateRanges: [span(62)] })) as { message: string };
  // The message names the day on which the request starts. `Number` takes off the leading zero, so
  // "05" is looked for as "5".
  expect(message).toContain(String(Number(addDays(today(), 60).slice(-2))));
  expect(await freeze(camcorder, { freezeForever: true })).toMatchObject({ ...asked, status: 210 });
  // The day right after the request is free to be frozen, so the limit is the request itself and
  // not the item as a whole.
  expect((await freeze(camcorder, { dateRanges: [span(63)] })).kind).toBe('done');
  expect(await callBackend('publishProduct', { body: { id: camcorder, publish: false } })).toMatchObject(
    asked,
  );
  expect(await callBackend('removeProduct', { body: { id: camcorder } })).toMatchObject(asked);
  // These lights are rented, not merely requested, and the message says so.
  expect(await freeze('pair-of-studio-lights', { dateRanges: [span(1)] })).toMatchObject({
    status: 210,
    message: expect.stringContaining('rented') as string,
  });
});

test('"for ever" keeps what was promised, and stops new requests alone', async () => {
  const lights = 'pair-of-studio-lights';
  expect((await freeze(lights, { freezeForever: true })).kind).toBe('done');
  const rentals = await callBackend('getRentals', { body: { rentingFlag: false, productId: lights } });
  // Both rentals are still listed after the item was frozen for ever.
  expect(dataOf(rentals)?.rentals).toHaveLength(2);
  backend.callAs('maha');
  await expect(draft({ productId: lights, fromDate: day(80), toDate: null })).rejects.toThrow('no longer');
});

test('a page that takes a rented item for a draft neither deletes it nor takes it off the market', async () => {
  const id = 'camera-drone-with-three-batteries';
  // The refusal comes from the orders of the item, although the page believes that it is a draft.
  expect((await callBackend('removeDraftProduct', { body: { Id: id } })).kind).toBe('refused');

  // Taken from the stored item, so that the form is valid apart from what the test leaves out.
  const { name, subcategoryIds, conditionId, cityName, latitude, longitude } =
    backend.store.find(products, id) ?? {};
  const save = async (UploadedImages: object[]) => {
    const prices = { rentalPerDay: '250', rentalPerWeek: '1500', rentalPerMonth: '5000' };
    const about = {
      name,
      description: 'Flies far.',
      categoryIds: subcategoryIds,
      itemConditionId: conditionId,
    };
    const item = {
      id,
      stepNumber: '4',
      ...about,
      ...prices,
      UploadedImages,
      address: { latitude, longitude, cityName, street: 'Olaya St', building: '7', zipCode: '12345' },
    };
    // `Published` false is what an outdated page would send for a draft. The cast is needed
    // because the body is put together loosely here.
    return callBackend('saveProduct', {
      body: { ...item, Published: false } as unknown as SaveProductRequest,
    });
  };
  // A real draft could be saved without photos. This one is refused because the item is wanted and
  // so has to stay complete.
  expect(await save([])).toMatchObject({ message: expect.stringContaining('a photo') as string });
  expect((await save([{ base64: jpeg }])).kind).toBe('done');
  // The status is still 'available' in spite of `Published` false, and the new price shows that
  // the rest was saved, turned from the text '250' into a number.
  expect(backend.store.find(products, id)).toMatchObject({ status: 'available', pricePerDay: 250 });
});

test('an item frozen for ever is found by nobody, and comes back with the days that it had', async () => {
  const item = 'cinema-camera-set';
  // Three things at once: whether the item is frozen for ever, whether its calendar is shown, and
  // how many frozen ranges it has.
  const periods = async () => {
    const shown = dataOf(await callBackend('getProduct', { body: { Id: item } }))?.details;
    return [shown?.isFreezedForever, shown?.showAvailabilityFlag, shown?.freezedDatesRanges?.length];
  };
  await freeze(item, { freezeForever: true });
  // The one range that the item had before is kept beside the freeze, not replaced by it.
  expect(await periods()).toEqual([true, false, 1]);
  await callBackend('unfreezeProduct', { body: { productId: item, dateRange: null, unfreezeAll: true } });
  // `unfreezeAll` lifted the freeze for ever and left that range in place.
  expect(await periods()).toEqual([false, true, 1]);
});

// Every row runs as Noura. The tent belongs to somebody else, so its row fails on the owner while
// its day would be fine; the other rows use her own camcorder and fail on the days.
test.each<[string, string, Partial<FreezeRequest>]>([
  ['no days', camcorder, {}],
  ['days that have passed', camcorder, { dateRanges: [span(-3)] }],
  ['days in a hundred years', camcorder, { dateRanges: [span(1, 36_500)] }],
  ['a day that is none', camcorder, { dateRanges: [{ fromDate: 'soon', toDate: null }] }],
  ['another lender’s item', 'family-tent-for-6', { dateRanges: [span(1)] }],
])('%s can’t be frozen', async (_case, item, request) => {
  expect((await freeze(item, request)).kind).toBe('refused');
});
