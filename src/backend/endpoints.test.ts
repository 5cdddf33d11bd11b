/*
 * Checks the `changes` and `shows` columns of the endpoint table against what a test back end
 * really answers. A test picks the member who asks, prepares an order and hands a set of changes
 * to `findUntold`. That asks the readers before and after each change and compares the replies as
 * text. A reply that differs although the two rows share no subject is reported as "change:
 * reader". The module-level `orderId` and `collectionId` feed the calls, so they have to be set
 * before the first round of reading.
 */
import { expect, test } from 'vitest';

import { pictureName } from '#core/picture_name.ts';

import { addDays } from '../../local_backend/orders/period.ts';
import { answer, askNoura, camera, draft, firstDay, pay } from '../../local_backend/orders/testing.ts';
import { backendForTests, dataOf } from '../../local_backend/testing.ts';
import { type BackendAnswer, callBackend } from './client.ts';
import { type Endpoint, type EndpointName, endpoints } from './endpoints.ts';
import { Address } from './models/member.ts';
import { RentalsQuery } from './models/rentals.ts';
import type { ContactUsBody, FreezeRequest, PayoutBody } from './models/requests.ts';

const backend = backendForTests();

type Call = () => Promise<BackendAnswer<EndpointName>>;
/**
 * Every name is optional, so a test lists just the changes it makes, while a misspelt name is
 * still refused.
 */
type Calls = { readonly [Name in EndpointName]?: Call };

/** Whoever has `shows` and isn't asked here is missed by the compiler. */
type ReaderName = {
  /**
   * A row without `shows` maps to `never`, which drops out of the union once the mapped type is
   * indexed: `getRentals` stays, `login` goes. This needs the rows to keep their own literal
   * types.
   */
  [Name in EndpointName]: (typeof endpoints)[Name] extends { shows: unknown } ? Name : never;
}[EndpointName];
/** The owner of an item is told these, and nobody else. */
type OwnersReader = 'getProductInsightsDetails' | 'getProductRentalHistory';

const [noura, faisal] = ['member-noura', 'member-faisal'];
const unwanted = 'camcorder-for-long-events';
const inAMonth = { fromDate: addDays(firstDay(), 30), toDate: addDays(firstDay(), 31) };
/**
 * Read when a call runs, not when the tables below are built, so each test can put its own order
 * here first.
 */
let orderId = '';
/**
 * Filled by `findUntold` for whoever is asking by then; it stays null when that member has no
 * collection.
 */
let collectionId: string | null = null;

/** What tells about the member, their items and their orders. */
const readers: Readonly<Record<Exclude<ReaderName, OwnersReader | keyof typeof seen>, Call>> = {
  getAllAddresses: () => callBackend('getAllAddresses'),
  getCollection: () => callBackend('getCollection', { body: { collectionId } }),
  getCollectionsList: () => callBackend('getCollectionsList'),
  getLenderPayout: () => callBackend('getLenderPayout'),
  getPaymentCardsList: () => callBackend('getPaymentCardsList'),
  getTodoList: () => callBackend('getTodoList'),
  getUserInfo: () => callBackend('getUserInfo'),
  getMemberInfo: () => callBackend('getMemberInfo', { query: { memberId: noura } }),
  getMoreFromLender: () => callBackend('getMoreFromLender', { body: { lenderId: noura } }),
  getMyProducts: () => callBackend('getMyProducts', { body: {} }),
  getDraftProducts: () => callBackend('getDraftProducts'),
  getProduct: () => callBackend('getProduct', { body: { Id: camera } }),
  getProductBlockedDays: () =>
    callBackend('getProductBlockedDays', { query: { productId: camera, requestedQuantity: 1 } }),
  getReviews: () => callBackend('getReviews', { body: { productId: camera, pageNumber: 0 } }),
  getProducts: () => callBackend('getProducts', { body: { lenderId: noura, pageNumber: 0 } }),
  searchProducts: () =>
    callBackend('searchProducts', {
      body: { keyword: 'noura', includeMembers: true, includeProducts: true, pageNumber: 0 },
    }),
  getHome: () => callBackend('getHome'),
  getRentals: () =>
    callBackend('getRentals', { body: RentalsQuery.of({ rentingFlag: true, pageNumber: 0 }) }),
  getOrderDetails: () => callBackend('getOrderDetails', { body: { OrderId: orderId } }),
  getProductsInsights: () => callBackend('getProductsInsights', { body: { pageNumber: 0 } }),
  getUserInsights: () => callBackend('getUserInsights', { body: { interval: 'month' } }),
  getAllMessages: () => callBackend('getAllMessages'),
};

/** Once these are read, what they tell counts as seen. */
const seen = {
  getMessages: () => callBackend('getMessages', { body: { OrderId: orderId } }),
  getAllNotifications: () => callBackend('getAllNotifications'),
} satisfies Calls;

async function readAll(): Promise<Map<string, string>> {
  // Turns one reply into text that can be compared, leaving out what may differ without any
  // change.
  const ask = async ([name, read]: [string, Call]): Promise<[string, string]> => {
    const answer = await read();
    // Whatever can't be read would tell the same each time.
    dataOf(answer);
    // A fixed value, so that the time an answer took can't count as a difference.
    const reply = { ...(answer.reply as object), responseTime: 0 };
    // `JSON.stringify` hands this each value at any depth, so strings are compared by what
    // `pictureName` leaves of them, and other values as they are.
    const unsigned = (_: string, value: unknown) => (typeof value === 'string' ? pictureName(value) : value);
    return [name, JSON.stringify(reply, unsigned)];
  };
  // One after the other, they take their time on a busy machine.
  const told = await Promise.all(Object.entries(readers).map(ask));
  // These start only after all the others have answered. Both change 'unread', which `getUserInfo`
  // and `getAllMessages` show; asked together, the outcome would hang on which came first.
  return new Map([...told, ...(await Promise.all(Object.entries(seen).map(ask)))]);
}

/** Each endpoint that tells something else after a change, although its row doesn't say that this change touches it. */
async function findUntold(changes: Calls): Promise<string[]> {
  const untold: string[] = [];
  collectionId = dataOf(await callBackend('getCollectionsList'))?.[0]?.id ?? null;
  // This first round is thrown away: reading clears what was unread, and without it the first
  // change would be blamed for that difference.
  await readAll();
  let before = await readAll();
  // The changes run in the order they are written, each on top of what the earlier ones left.
  for (const [name, change] of Object.entries(changes)) {
    dataOf(await change());
    const after = await readAll();
    // Widened to `Endpoint` because many rows have no `changes`. With the empty default nothing
    // counts as told, so any difference is reported.
    const { changes: subjects = [] }: Endpoint = endpoints[name as EndpointName];
    for (const [reader, told] of after) {
      const { shows }: Endpoint = endpoints[reader as EndpointName];
      // `flat` treats a single subject and a list alike: 'orders' becomes ['orders'], and
      // ['orders', 'ratings'] stays as it is. One shared subject is enough.
      const isTold = [subjects].flat().some((subject) => shows?.includes(subject));
      // If `getRentals` differed after `freezeProduct`, "freezeProduct: getRentals" would be
      // added, since one shows 'orders' and the other changes 'ownItems'.
      if (told !== before.get(reader) && !isTold) untold.push(`${name}: ${reader}`);
    }
    // The next change is compared with this state, so a difference is put down to one change
    // alone.
    before = after;
  }
  return untold;
}

const address = {
  ...Address.of({}),
  cityName: 'Riyadh',
  street: 'Olaya Street',
  building: '12',
  zipCode: '12345',
  latitude: '24.7',
  longitude: '46.7',
};

// Every pass asks for all of the above.
const timeout = 60_000;

test(
  'what a lender changes is known to all endpoints that tell about it',
  async () => {
    orderId = await askNoura(backend);
    backend.callAs('noura');
    const [payout] = dataOf(await callBackend('getLenderPayout')) ?? [];
    // Done ahead of `findUntold`, so this removal is already part of the first state and isn't
    // compared itself.
    await callBackend('deleteLenderPayout', { body: { paymentId: payout?.id ?? null } });
    const untold = await findUntold({
      acceptRejectOrder: () => answer(orderId, true),
      addLenderPayout: () =>
        callBackend('addLenderPayout', {
          body: {
            type: 'payout-stc',
            fullName: 'Noura',
            mobile: '+966512345678',
            isoCode: 'SA',
          } as PayoutBody,
        }),
      updatePersonalInfo: () =>
        callBackend('updatePersonalInfo', { body: { firstName: 'Nour', lastName: 'Alharbi' } }),
      freezeProduct: () =>
        callBackend('freezeProduct', {
          body: { productId: camera, freezeForever: false, dateRanges: [inAMonth] } as FreezeRequest,
        }),
      removeProduct: () => callBackend('removeProduct', { body: { id: unwanted } }),
      sendMessage: () =>
        callBackend('sendMessage', { body: { OrderId: orderId, Message: 'Hello', DestinationId: faisal } }),
      submitContactUs: () =>
        callBackend('submitContactUs', {
          body: { email: 'noura@zumbal.example', fullName: 'Noura', text: 'Hello' } as ContactUsBody,
        }),
    });
    expect(untold).toEqual([]);
  },
  timeout,
);

test(
  'and what a renter changes',
  async () => {
    backend.callAs('faisal');
    // Fetched before the changes start; `makeCardPrimary` below picks the first card that isn't
    // primary yet, because choosing the primary one again would show no difference.
    const cards = dataOf(await callBackend('getPaymentCardsList'))?.cardsList;
    orderId = await draft({
      fromDate: addDays(firstDay(), 20),
      toDate: addDays(firstDay(), 21),
      borrowerPickupFlag: false,
      deliveryMethod: 'delivery-zumbal',
      deliveryAddress: address,
      addToMyAddress: true,
    });
    const untold = await findUntold({
      saveOrderPayment: () => pay(orderId),
      // Another building than the '12' of the draft, which was asked to keep its address too.
      addAddress: () => callBackend('addAddress', { body: { ...address, building: '14' } }),
      // `collectionId` is looked up only when this runs, after `findUntold` has set it.
      addItemsToCollection: () =>
        callBackend('addItemsToCollection', {
          body: { collectionId, productIds: ['coffee-machine'] },
        }),
      makeCardPrimary: () =>
        callBackend('makeCardPrimary', { body: { id: cards?.find((card) => !card?.isPrimary)?.id ?? null } }),
    });
    expect(untold).toEqual([]);
  },
  timeout,
);
