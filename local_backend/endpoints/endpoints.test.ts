/*
 * Checks the endpoints by calling them through the client's own callBackend, so that requests,
 * sessions and languages take the same way as in the app. One test backend serves the whole file,
 * and its store is used directly to prepare rows or to compare an answer with them. Each test
 * starts as a guest and picks a member with callAs or a token with startSession. Several tests put
 * back the rows they change, because the items are used by other tests too.
 */
import { beforeEach, describe, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import type { LoginBody, ProductsFilter } from '#backend/models/requests.ts';
import { applyLanguageCode } from '#core/language.ts';
import { SessionEnded, startSession } from '#core/session.ts';

import { demoPassword } from '../market/people.ts';
import { dayOf } from '../orders/period.ts';
import { members, orders, products, tokens } from '../tables.ts';
import { backendForTests, dataOf } from '../testing.ts';
import { defaultHours } from '../week_hours.ts';

const backend = backendForTests();

// Keeps the member of one test from carrying over into the next.
beforeEach(() => backend.callAs(null));

/**
 * The password travels as base64url, which is an encoding and hides nothing. The cast is needed
 * because socialType is any string here.
 */
const loginBody = (email: string, password: string, socialType = 'Email') =>
  ({ email, password: Buffer.from(password).toString('base64url'), socialType }) as LoginBody;

describe('signing in', () => {
  test('gives a token that opens the member’s own record', async () => {
    // Capitals are typed here while the record below has small letters, so signing in must ignore
    // case in the address.
    const signedIn = dataOf(
      await callBackend('login', { body: loginBody('Noura@Zumbal.example', demoPassword) }),
    );
    // From here on calls carry the new token, so the record that comes back shows whose token it
    // is.
    startSession(signedIn?.token ?? '');
    const member = dataOf(await callBackend('getUserInfo'));
    expect(member).toMatchObject({
      memberId: signedIn?.memberId,
      email: 'noura@zumbal.example',
      firstName: 'Noura',
    });
  });

  // The cases fail for different reasons but must look alike: each is refused with status 400.
  test.each([
    ['a wrong password', loginBody('noura@zumbal.example', 'Tovark2025')],
    ['an unknown address', loginBody('nobody@zumbal.example', demoPassword)],
    ['an account of another provider', loginBody('noura@zumbal.example', demoPassword, 'Google')],
    ['a member without a password', loginBody('maha@zumbal.example', '')],
  ])('refuses %s in the member’s language', async (_case, body) => {
    // Set before the call, since the refusal is worded while the request is handled.
    applyLanguageCode('ar');
    const answer = await callBackend('login', { body });
    expect(answer).toMatchObject({ kind: 'refused', status: 400 });
    // The comparison with "done" narrows the type so that message can be read. Should the answer
    // be done after all, the value is true and no text, and the match fails. The range is the
    // Arabic block of Unicode.
    expect(answer.kind === 'done' || answer.message).toMatch(/[\u0600-\u06ff]/);
  });

  test('keeps neither passwords nor tokens in the clear', async () => {
    const token = dataOf(
      await callBackend('login', { body: loginBody('noura@zumbal.example', demoPassword) }),
    )?.token;
    // Both tables become one text with all their columns, so a password or token would be found
    // wherever it was kept.
    const kept = JSON.stringify([
      backend.store.query('select * from members'),
      backend.store.query('select * from tokens'),
    ]);
    expect(kept).not.toContain(demoPassword);
    expect(kept).not.toContain(token);
  });
});

describe('a refused token', () => {
  test('is told apart from being a guest, also where guests are welcome', async () => {
    // With no token at all the home opens, and the member's own record is refused with an ordinary
    // 401.
    expect((await callBackend('getHome')).kind).toBe('done');
    expect(await callBackend('getUserInfo')).toMatchObject({ kind: 'refused', status: 401 });
    for (const name of ['getHome', 'getUserInfo'] as const) {
      // A bad token has to end the session even at getHome. Treating its holder as a guest would
      // hide from the app that the session is over.
      startSession('made-up');
      await expect(callBackend(name)).rejects.toThrow(SessionEnded);
    }
  });

  test('is one that has expired', async () => {
    backend.callAs('faisal');
    // The latest expiry picks the token that callAs has just been given.
    const [signIn] = backend.store.select(tokens, 'order by expiresAt desc limit 1');
    // Only the date changes, so the token is still known and is turned down for its age alone.
    backend.store.update(tokens, signIn?.id ?? '', { expiresAt: '2020-01-01T00:00:00.000Z' });
    await expect(callBackend('getUserInfo')).rejects.toThrow(SessionEnded);
  });

  test('doesn’t keep anybody from signing in or loading the configuration', async () => {
    // These two calls must get through, or an app with an old token could neither start nor sign
    // in again.
    startSession('made-up');
    expect((await callBackend('getAllConfigurations')).kind).toBe('done');
    expect((await callBackend('login', { body: loginBody('noura@zumbal.example', demoPassword) })).kind).toBe(
      'done',
    );
  });
});

test('the configuration can be read whole, and has what the start needs', async () => {
  const configuration = dataOf(await callBackend('getAllConfigurations'));
  // Catches fields that are missing, null or zero, but lets an empty list pass. The key is given
  // as the message so that a failure names the field.
  for (const [key, value] of Object.entries(configuration ?? {})) expect(value, key).toBeTruthy();
  // One city that is available is enough.
  expect(configuration?.countries?.[0]?.cities?.some(({ isAvailable }) => isAvailable)).toBe(true);
  // Lower case on both sides, so only the word matters and not its capitals.
  expect(configuration?.orderStatuses?.map((status) => status?.value?.toLowerCase())).toContain(
    'pendingapproval',
  );
});

test('the version check offers the update that was asked for', async () => {
  // A function, so that each expectation below asks the backend again.
  const check = async () => dataOf(await callBackend('getUpdate', { query: { v: '1.0.0', os: 'iOS' } }));
  expect(await check()).toMatchObject({ softUpdate: false, forceUpdate: false });
  // The switch takes effect on the next call, with the same query as before.
  backend.standIns.update = 'forced';
  expect(await check()).toMatchObject({ softUpdate: false, forceUpdate: true });
  backend.standIns.reset();
});

describe('the home feed', () => {
  test('has every section filled, in both languages', async () => {
    // The same feed is fetched once in each language, the English one before the switch.
    const english = dataOf(await callBackend('getHome'))?.homeItems;
    applyLanguageCode('ar');
    const arabic = dataOf(await callBackend('getHome'))?.homeItems;
    // Each section needs at least four items, and its title must contain an Arabic letter after
    // the switch.
    for (const name of ['recommended', 'featured', 'newly', 'popular'] as const) {
      expect(english?.[name]?.items?.length, name).toBeGreaterThan(3);
      expect(arabic?.[name]?.title, name).toMatch(/[\u0600-\u06ff]/);
    }
    expect(english?.categories?.length).toBeGreaterThan(3);
  });

  test('remembers what a member looked at, and puts the favourites in', async () => {
    backend.callAs('faisal');
    // Opening an item's page is what records the view. The two are opened in this order, so the
    // telescope has to come first in the feed.
    await callBackend('getProduct', { body: { Id: 'oud-from-damascus' } });
    await callBackend('getProduct', { body: { Id: 'star-telescope' } });
    const feed = dataOf(await callBackend('getHome'))?.homeItems;
    expect(feed?.recentlyViewed?.items?.map((item) => item?.productId)).toEqual([
      'star-telescope',
      'oud-from-damascus',
    ]);
    // No call here marks the telescope as a favourite: the mark comes from what the member already
    // has.
    expect(feed?.recentlyViewed?.items?.[0]?.isFavorite).toBe(true);
  });

  test('opens each of its lists by the section’s id, in the section’s order', async () => {
    backend.callAs('faisal');
    const feed = dataOf(await callBackend('getHome'))?.homeItems;
    // The last section needs a member who has looked at items, which is why this isn't tested as a
    // guest.
    const sections = [feed?.recommended, feed?.featured, feed?.newly, feed?.popular, feed?.recentlyViewed];
    const idsOf = (items: readonly ({ productId: string | null } | null)[] | null | undefined) =>
      items?.map((item) => item?.productId);
    for (const section of sections) {
      // A section's id is sent in the place of a category's id.
      const list = dataOf(
        await callBackend('getProducts', { body: { categoriesIds: [section?.id ?? ''], pageNumber: 0 } }),
      );
      const shown = idsOf(section?.items);
      // Two items are the least that can show an order.
      expect(shown?.length, section?.id ?? '').toBeGreaterThan(1);
      // The list may go on after the section ends, so just its beginning is compared.
      expect(idsOf(list?.products)?.slice(0, shown?.length), section?.id ?? '').toEqual(shown);
    }
  });

  test('recommends nobody their own items, and praises none that are gone', async () => {
    backend.callAs('noura');
    const feed = async () => dataOf(await callBackend('getHome'))?.homeItems;
    const [recommended, praised] = [(await feed())?.recommended, (await feed())?.homeReviews?.[0]?.productId];
    // Feed items are traced to their owners through the store.
    const owners = recommended?.items?.map(
      (item) => backend.store.find(products, item?.productId ?? '')?.memberId,
    );
    expect(owners).not.toContain('member-noura');

    // The reviewed item is taken away, and the same feed is then asked for again.
    backend.store.update(products, praised ?? '', { status: 'removed' });
    const reviewed = (await feed())?.homeReviews?.map((review) => review?.productId);
    expect(reviewed).not.toContain(praised);
    // Makes the item available again for the tests after this one.
    backend.store.update(products, praised ?? '', { status: 'available' });
  });
});

describe('lists of items', () => {
  // Page numbers start at 0, which is the default here.
  const list = async (filter: Omit<ProductsFilter, 'pageNumber'>, pageNumber = 0) =>
    dataOf(await callBackend('getProducts', { body: { ...filter, pageNumber } }));
  // This section's id finds everything on offer, as the first test below confirms by counting.
  const everything = { categoriesIds: ['home-new'] };

  test('come page by page, each item once, and are counted rightly', async () => {
    const ids: unknown[] = [];
    let page = await list(everything);
    // The condition also collects the page, since push returns the new length. With 45 items in
    // pages of 20 the length goes 20, 40, 45, and the break ends the loop there.
    for (let number = 1; ids.push(...(page?.products ?? []).map((each) => each.productId)); number += 1) {
      if (ids.length === page?.totalProductsRecords) break;
      // Reached by the pages before the last, and those have to be full.
      expect(page?.products?.length).toBe(page?.pageSize);
      page = await list(everything, number);
    }
    // A set drops duplicates, so an item that came on two pages would make it smaller than the
    // list.
    expect(new Set(ids).size).toBe(ids.length);
    // Counted directly in the store, independent of the totals that the endpoint reports.
    const onOffer = `where status = 'available' and frozenForever = 0`;
    expect(ids.length).toBe(backend.store.count(products, onOffer));
  });

  // The first word is the filter's field, the second the item's field that it should put in order.
  test.each([
    ['priceSort', 'rentalPerDay'],
    ['ratingSort', 'rating'],
  ] as const)('are sorted by %s in both directions', async (sort, key) => {
    const values = async (order: 'asc' | 'desc') =>
      ((await list({ ...everything, [sort]: order }))?.products ?? []).map((each) => each[key] ?? 0);
    const rising = await values('asc');
    const falling = await values('desc');
    // toSorted works on a copy, so the answer is compared in the order it came in.
    expect(rising).toEqual(rising.toSorted((one, other) => one - other));
    expect(falling).toEqual(falling.toSorted((one, other) => other - one));
    // If the direction were ignored, both lists would start with the same value and this would
    // fail.
    expect(falling[0]).toBeGreaterThan(rising[0] ?? 0);
  });

  test('are sorted by the names that are shown', async () => {
    const productId = 'kayak-for-two';
    const { arabicName = '' } = backend.store.find(products, productId) ?? {};
    // Without an Arabic name the item is shown by its English one, even to Arabic readers, and has
    // to be sorted by that too.
    backend.store.update(products, productId, { arabicName: '' });
    applyLanguageCode('ar');
    const [first] = (await list({ ...everything, alphabeticalSort: 'asc' }))?.products ?? [];
    applyLanguageCode('en');
    // Restored before the expectation, so that a failure doesn't leave the item without its name.
    backend.store.update(products, productId, { arabicName });
    // Latin letters come before Arabic ones.
    expect(first?.title).toBe('Kayak for two');
  });

  test('are narrowed down by what the filter asks for, and by nothing that is off', async () => {
    const all = await list(everything);
    // These are the values of a filter at rest: switches off, a quantity of 1 and a distance
    // without a position. None may shrink the total.
    const off = await list({
      ...everything,
      hasSecurityDeposit: false,
      freeDelivery: false,
      minOrderQuantity: 1,
      distanceFrom: 0,
      distanceTo: 1,
    });
    expect(off?.totalProductsRecords).toBe(all?.totalProductsRecords);

    const cheap = await list({
      ...everything,
      freeDelivery: true,
      dailyRentalPriceFrom: 0,
      dailyRentalPriceTo: 50,
    });
    // Without this an empty answer would pass, as the loop below would check nothing.
    expect(cheap?.products?.length).toBeGreaterThan(0);
    for (const item of cheap?.products ?? []) {
      expect(item.freeDelivery).toBe(true);
      expect(item.rentalPerDay).toBeLessThanOrEqual(50);
    }
    // The chart is that of the items found: the client keeps the one from before.
    expect(cheap?.productsFilterGraph?.numbers?.at(-1)).toBeLessThanOrEqual(50);

    // The position is sent as texts, and it is what gives the distances a meaning.
    const near = await list({
      ...everything,
      userLatitude: '21.5433',
      userLongitude: '39.1728',
      distanceFrom: 0,
      distanceTo: 40,
    });
    expect(near?.products?.length).toBeGreaterThan(0);
    // With 0 digits, toBeCloseTo allows a difference below 0.5, so latitudes between about 21.04
    // and 22.04 pass.
    for (const item of near?.products ?? []) expect(Number(item.latitude)).toBeCloseTo(21.54, 0);
  });

  test('leave out what is frozen or promised to others on the wanted days', async () => {
    const productId = 'kayak-for-two';
    const { quantity = 0 } = backend.store.find(products, productId) ?? {};
    backend.store.update(products, productId, {
      frozenPeriods: [{ fromDate: '2030-03-04', toDate: '2030-03-06' }],
    });
    // The order takes the whole quantity, so on its two days none is left for others.
    const promised = { productId, quantity, fromDate: '2030-03-10', toDate: '2030-03-11' };
    backend.store.insert(orders, { id: 'promised', status: 'scheduledforrent', ...promised });
    const found = async (from: string, to: string) => {
      // The filter writes the month first, while the store starts with the year: 03-06-2030 is the
      // 6th of March.
      const page = await list({ categoriesIds: ['water'], rentalDateRangeFrom: from, rentalDateRangeTo: to });
      return page?.products?.some((each) => each.productId === productId);
    };
    // The edges count as taken. The item is frozen through the 6th and promised from the 10th, so
    // the 7th to the 9th is free, and one day more on either side isn't.
    expect(await found('03-06-2030', '03-09-2030')).toBe(false);
    expect(await found('03-07-2030', '03-09-2030')).toBe(true);
    expect(await found('03-07-2030', '03-10-2030')).toBe(false);
    // With the order gone, the checks below depend on the item's own limits.
    backend.store.remove(orders, 'id = ?', 'promised');

    // Both ends count as days: the 20th alone is 1 and too short, the 20th to the 22nd is 3 and
    // fits, and up to the 23rd it is 4 and too long.
    backend.store.update(products, productId, { minimumDays: 2, maximumDays: 3 });
    expect(await found('03-20-2030', '03-20-2030')).toBe(false);
    expect(await found('03-20-2030', '03-22-2030')).toBe(true);
    expect(await found('03-20-2030', '03-23-2030')).toBe(false);
    // Opens the limits again, because the five days tried next would be over a maximum of 3.
    backend.store.update(products, productId, { minimumDays: 1, maximumDays: 90 });

    // Sunday to Thursday; the 3rd is a Sunday.
    const weekHours = [0, 1, 2, 3, 4].map((dayNumber) => ({ dayNumber, hours: [defaultHours] }));
    backend.store.update(products, productId, { weekHours });
    expect(await found('03-17-2030', '03-21-2030')).toBe(true);
    // The 21st is a Thursday and has hours, but the 22nd is a Friday without any, and one such day
    // rules the item out.
    expect(await found('03-21-2030', '03-22-2030')).toBe(false);
  });

  test('follow a lender, an offer, or both kinds of category', async () => {
    expect((await list({ lenderId: 'member-noura' }))?.products?.length).toBeGreaterThan(3);
    const offers = dataOf(await callBackend('getHome'))?.homeItems?.seasonalOffers ?? [];
    // Each offer's actionId is sent as offerId, the way a tap on the offer would open its list.
    const offered = await Promise.all(offers.map((offer) => list({ offerId: offer?.actionId ?? '' })));
    const firstItems = offered.map((page) => page?.products?.[0]?.productId);
    // As many different first items as offers means that no two offers lead to the same start of a
    // list.
    expect(new Set(firstItems).size).toBe(offers.length);
    // The same field takes a subcategory such as tents and a whole category such as camping, which
    // has to find more.
    const tents = await list({ categoriesIds: ['tents'] });
    const camping = await list({ categoriesIds: ['camping'] });
    expect(camping?.totalRecords).toBeGreaterThan(tents?.totalRecords ?? 0);
  });
});

describe('the search', () => {
  const search = async (keyword: string) =>
    dataOf(
      await callBackend('searchProducts', {
        body: { keyword, includeMembers: true, includeProducts: true, pageNumber: 0 },
      }),
    );

  // Word order, capitals and the Arabic ending ه written for ة must make no difference.
  test.each(['family tent', 'TENT family', 'خيمة عائلية', 'خيمه عائليه'])(
    'finds the tent by "%s"',
    async (keyword) => {
      expect((await search(keyword))?.products?.map(({ productId }) => productId)).toContain(
        'family-tent-for-6',
      );
    },
  );

  test('shows first what is called so, and nothing that only has the letters', async () => {
    for (const { title } of (await search('tent'))?.products ?? []) expect(title).toMatch(/tent/i);
    // These letters are the end of "carpet": a match has to begin where a word begins.
    expect((await search('arpet'))?.products).toEqual([]);
  });

  // Covers plurals, a compound written as two words, the digit ٦ for 6, Arabic prefixes joined to
  // the word, an everyday spelling, and a city typed along with the item.
  test.each([
    ['telescopes', 'star-telescope'],
    ['drills', 'cordless-drill-with-60-bits'],
    ['speakers', 'cinema-projector'],
    ['wheel chair', 'wheelchair'],
    ['خيمة لـ ٦', 'family-tent-for-6'],
    ['للخيمة', 'family-tent-for-6'],
    ['طايرة', 'camera-drone-with-three-batteries'],
    ['tent riyadh', 'family-tent-for-6'],
    ['خيمة بالرياض', 'family-tent-for-6'],
  ])('knows what "%s" is', async (keyword, productId) => {
    const page = dataOf(
      await callBackend('getProducts', { body: { categoriesIds: ['home-new'], keyword, pageNumber: 0 } }),
    );
    expect(page?.products?.map((each) => each.productId)).toContain(productId);
  });

  // A city's name alone should find the items that are there, whatever they are, and nothing from
  // other cities.
  test('takes a city for no kind of item', async () => {
    const found = (await search('الرياض'))?.products ?? [];
    expect(found.length).toBeGreaterThan(0);
    for (const { productId } of found) {
      expect(backend.store.find(products, productId ?? '')?.cityId, productId ?? '').toBe('riyadh');
    }
  });

  test('refuses what nobody would type', async () => {
    // Five characters a thousand times over make a keyword of 5000.
    const keyword = 'tent '.repeat(1000);
    const answer = await callBackend('searchProducts', {
      body: { keyword, includeMembers: true, includeProducts: true, pageNumber: 0 },
    });
    expect(answer.kind).toBe('refused');
  });

  // First name, family name, both in a looser spelling, and the Latin form must each lead to this
  // one member and nobody else.
  test.each(['noura', 'العتيبي', 'نوره عتيبي', 'Alotaibi'])('finds the member called "%s"', async (name) => {
    expect((await search(name))?.members?.map(({ memberId }) => memberId)).toEqual(['member-noura']);
  });

  test('takes what is typed as a text, whatever it holds', async () => {
    // Who has joined in English has no Arabic name.
    backend.store.update(members, 'member-layan', { arabicFirstName: null, arabicLastName: null });
    // Quotes and dashes have a meaning in SQL, and the percent sign and underscore are wildcards
    // of LIKE. The word null would match if a missing name were turned into text.
    for (const keyword of ["' or 1=1 --", '%', '_', '"', 'null']) {
      const found = await search(keyword);
      expect([found?.members, found?.products], keyword).toEqual([[], []]);
    }
  });
});

describe('an item’s page', () => {
  test('has its texts in both languages, its reviews and its lender', async () => {
    const details = dataOf(await callBackend('getProduct', { body: { Id: 'family-tent-for-6' } }));
    expect(details?.details).toMatchObject({
      name: 'Family tent for 6',
      secondName: 'خيمة لـ 6 أشخاص',
      memberId: 'member-abdulrahman',
    });
    // The item must not be offered as similar to itself.
    expect(details?.similarItems?.some((item) => item?.productId === 'family-tent-for-6')).toBe(false);

    // Page 1 is the second page, so it holds what the first one left over: 12 reviews in pages of
    // 10 would leave 2.
    const reviews = dataOf(
      await callBackend('getReviews', { body: { productId: 'family-tent-for-6', pageNumber: 1 } }),
    );
    expect(reviews?.totalRecords).toBe(details?.details?.reviewsCount);
    expect(reviews?.reviews?.length).toBe((reviews?.totalRecords ?? 0) - (reviews?.pageSize ?? 0));

    const lender = dataOf(
      await callBackend('getMoreFromLender', { body: { lenderId: 'member-abdulrahman' } }),
    );
    expect(lender?.memberDetails?.name).toBe('Abdulrahman Z');
    expect(lender?.moreFromLender?.length).toBeGreaterThan(3);
  });

  test('knows the days on which it can’t be had, and how many there are', async () => {
    const today = dayOf(Date.now());
    // The freeze began long ago and ends today, so today is the only day that may be reported:
    // past ones are left out.
    backend.store.update(products, 'cinema-projector', {
      frozenPeriods: [{ fromDate: '2020-01-01', toDate: today }],
    });
    const blocked = dataOf(
      await callBackend('getProductBlockedDays', {
        query: { productId: 'cinema-projector', requestedQuantity: 2 },
      }),
    );
    // The item itself is there, but not twice.
    expect(blocked).toMatchObject({ blockedDates: [today], hasTheRequestedQuantity: false });
  });

  test('of a draft is its lender’s alone', async () => {
    backend.store.update(products, 'home-projector', { status: 'draft' });
    const open = () => callBackend('getProduct', { body: { Id: 'home-projector' } });
    // Others are told that it doesn't exist, and not that it is a draft.
    expect(await open()).toMatchObject({ kind: 'refused', status: 404 });
    // The same call again, now made by the item's lender.
    backend.callAs('khalid');
    expect((await open()).kind).toBe('done');
  });
});

test('another member’s record keeps their address, number and earnings private', async () => {
  // Asked as a guest, who sees the short public name and the reviews.
  const member = dataOf(await callBackend('getMemberInfo', { query: { memberId: 'member-noura' } }));
  expect(member).toMatchObject({
    publicName: 'Noura O',
    email: null,
    mobile: null,
    addresses: null,
    revenue: 0,
  });
  expect(member?.reviews.length).toBeGreaterThan(0);
});

test('a lender’s account, reports and items tell of the same rentals', async () => {
  backend.callAs('noura');
  const account = dataOf(await callBackend('getUserInfo'));
  const reports = dataOf(await callBackend('getUserInsights', { body: { interval: 'year' } }));
  // The count in the account and the one in the reports come from different endpoints, and have to
  // agree.
  expect(account?.lendedItemsCount).toBe(reports?.details?.numberOfRentals);
  for (const report of reports?.products ?? []) {
    // The third source is each item's own page, compared with its line in the report.
    const item = dataOf(await callBackend('getProduct', { body: { Id: report?.productId ?? '' } }))?.details;
    expect(item?.rentalsCount).toBe(report?.timesRented);
    // An item can't have more reviews than rentals.
    expect(item?.rentalsCount).toBeGreaterThanOrEqual(item?.reviewsCount ?? 0);
  }
});

test('categories say which subcategories have nothing yet', async () => {
  const categories = dataOf(await callBackend('getAllCategories'))?.categoriesList ?? [];
  // Flattened, because the flag is set on subcategories, whichever category they lie in.
  const subcategories = categories.flatMap((each) => each.subCategories);
  expect(subcategories.find(({ id }) => id === 'tents')?.hasItems).toBe(true);
  // An empty subcategory is still listed, with the flag off.
  expect(subcategories.find(({ id }) => id === 'care')?.hasItems).toBe(false);
});

test('what a signed-in member’s home needs besides is answered too', async () => {
  backend.callAs('faisal');
  // Fields that don't narrow anything down are sent as null.
  const query = {
    rentingFlag: true,
    productId: null,
    orderStatus: null,
    pageNumber: 0,
    pastRentalsFlag: false,
    orderId: null,
  };
  expect((await callBackend('getRentals', { body: query })).kind).toBe('done');
  // The second entry is the oldest list with a name of its own, as the unnamed first list stands
  // before it.
  expect(dataOf(await callBackend('getCollectionsList'))?.[1]).toMatchObject({
    name: 'Desert weekend',
    itemsCount: 3,
  });
  expect(dataOf(await callBackend('getTodoList'))?.length).toBeGreaterThan(0);
});
