/*
 * Puts small JSON values through the models' `read`, `write` and `of` and pins down the result:
 * what stands in for missing keys, how numbers are rounded, which place an error names, which keys
 * are written and in what order. The reading tests are mostly tables of a model, an input and an
 * expectation. The writing tests also look at key order and at nulls, and two of them read a value
 * first to see that it survives the way out.
 */
import { describe, expect, test } from 'vitest';

import { supportedLanguages } from '#core/language.ts';

import { CardPaymentResponse } from './models/cards.ts';
import { CategoriesResponse, Category, Subcategory, Tag } from './models/catalogue.ts';
import { Configurations, CountryEntry, LanguageOption } from './models/configuration.ts';
import { GlobalSearchResult, HomeFeed, ProductsPage, ReviewsPage } from './models/lists.ts';
import { Address, LenderProfile, MemberInfo, MemberReview } from './models/member.ts';
import { RentalOrder } from './models/order.ts';
import { Product, ProductDetails } from './models/product.ts';
import { type JsonObject, type Model, UnreadableValue } from './models/record.ts';
import { RentalsQuery } from './models/rentals.ts';

/**
 * Enough for `MemberInfo` to be read: the case "a member" passes nothing else. Other cases spread
 * it into a copy and spoil a single key, so that the resulting error can be traced to that key.
 */
const requiredOfMember = {
  rentedItemsCount: 3,
  lendedItemsCount: 0,
  zumbalOwedAmount: 12.5,
  reviewsCount: 0,
  itemsForRentCount: 0,
  approvedRentalsPercentage: 90,
  revenue: 150,
  hasItems: false,
  responseRate: 100,
  completeYourProfile: false,
  promotionalEmails: true,
  pushNotifications: true,
  orderEmails: true,
  newMessageFlag: false,
  missingLenderPaymentFlag: false,
  updateYourPreferencesFlag: false,
};

describe('reading', () => {
  // The last column names just the keys that a case is about. A null counts like a missing key
  // where a default exists: `hasItems: null` reads as true. Sums of fractions are cleaned up on
  // reading, so 0.1 + 0.2, which is 0.30000000000000004, has to come out as 0.3.
  test.each<[string, Model<unknown>, JsonObject, JsonObject]>([
    ['a category has its lists', Category, {}, { selected: false, subCategories: [], tags: [], name: null }],
    [
      'a subcategory counts as having items',
      Subcategory,
      { hasItems: null },
      { hasItems: true, selected: false },
    ],
    ['a tag has its texts', Tag, { name: null }, { name: '', id: '' }],
    ['an empty entry stays', Category, { tags: [null, {}] }, { tags: [null, { name: '', id: '' }] }],
    ['a reply without data', CategoriesResponse, { message: 'm', status: 200 }, { data: null, message: 'm' }],
    [
      'an item has its counters',
      Product,
      {},
      { rating: 0, viewsCount: 0, deliveryMethods: [], published: null },
    ],
    ['only the capital key counts', ProductDetails, { days: [{}] }, { Days: null, deliveryMethods: [] }],
    [
      'an order',
      RentalOrder,
      {},
      { quantity: 0, productMaxRentalDays: 1, day: '', canMessage: false, isLender: null },
    ],
    ['a hole in the settings', Configurations, { settings: [null] }, { settings: [null], countries: null }],
    [
      'what arithmetic leaves over',
      RentalOrder,
      { total: 110.00000000000001, rentalFees: 85.000000001, deliveryFees: 0.1 + 0.2 },
      { total: 110, rentalFees: 85, deliveryFees: 0.3 },
    ],
    ['a page size with a fraction', ProductsPage, { pageSize: 2.5 }, { pageSize: 2.5 }],
    ['more from the lender', LenderProfile, { moreFromLender: [null] }, { moreFromLender: [null] }],
    [
      'a member',
      MemberInfo,
      requiredOfMember,
      { availableProducts: [], addresses: null, memberRating: null },
    ],
  ])('%s', (_case, model, json, expected) => {
    // `toMatchObject` ignores further keys of an object, but an array has to agree in length as
    // well, so an expected `[]` really means empty.
    expect(model.read(json)).toMatchObject(expected);
  });

  // The last column is the path to the misfit, with list positions counted from 0. Whether a
  // fraction fits depends on the model: `pageSize: 2.5` is refused here, while `ProductsPage` in
  // the table above takes it.
  test.each<[string, Model<unknown>, JsonObject, string]>([
    ['a missing required key', MemberInfo, { ...requiredOfMember, responseRate: null }, 'responseRate'],
    [
      'a count with a fraction',
      MemberInfo,
      { ...requiredOfMember, rentedItemsCount: 2.5 },
      'rentedItemsCount',
    ],
    ['a page size with a fraction', GlobalSearchResult, { pageSize: 2.5 }, 'pageSize'],
    ['a null review', ReviewsPage, { reviews: [{}, null] }, 'reviews[1]'],
    ['a null city', CountryEntry, { cities: [null] }, 'cities[0]'],
    [
      'a wrong kind deep inside',
      HomeFeed,
      { newly: { items: [{ latitude: 24.7 }] } },
      'newly.items[0].latitude',
    ],
    ['a text in the place of a list', Product, { freezedDates: '2024-03-05' }, 'freezedDates'],
  ])('refuses %s and tells where', (_case, model, json, place) => {
    // `toThrow` has to make the call itself, hence the function. Each of the two expectations
    // below reads the JSON anew.
    const read = (): unknown => model.read(json);
    expect(read).toThrow(UnreadableValue);
    // The inner array is compared in full, so a second misfit in the same input would fail the
    // case.
    expect(read).toThrow(expect.objectContaining({ misfits: [expect.objectContaining({ place })] }) as Error);
  });

  // Reading goes on after a misfit and gathers the rest. The null entry is no misfit but keeps its
  // position, so the third item is reported as `items[2]`. "isGuest" comes last although the input
  // has it first: the lines don't follow the order of the input.
  test('all that doesn’t fit is told at once', () => {
    const items = [{ rentalPerDay: '50', title: 'Tent' }, null, { rating: '4', featured: 1 }];
    const read = (): unknown => HomeFeed.read({ isGuest: 'no', newly: { items } });
    expect(read).toThrow(
      [
        'Expected a number at "newly.items[0].rentalPerDay"',
        'Expected a number at "newly.items[2].rating"',
        'Expected true or false at "newly.items[2].featured"',
        'Expected true or false at "isGuest"',
      ].join('\n'),
    );
  });

  // If the default `[]` were one array for all reads, the pushed null would turn up in the next
  // category.
  test('the lists that stand in for missing ones are not shared', () => {
    Category.read({}).tags.push(null);
    expect(Category.read({}).tags).toEqual([]);
  });
});

test('the compiler finds what no order has, also among what is spread into one', () => {
  // Held in a variable on purpose. TypeScript's own check for excess keys looks at keys written
  // out in a literal, not at those that a spread brings in.
  const misspelt = { quantitiy: 2 };
  // @ts-expect-error
  const order = RentalOrder.of({ ...misspelt, total: 90 });
  // At run time the misspelt key has to be dropped, or its 2 would make the two orders differ.
  expect(order).toEqual(RentalOrder.of({ total: 90 }));
});

describe('writing', () => {
  test('an address without an identifier goes out without the key, and with nulls for the rest', () => {
    const written = Address.write({ cityId: 'riyadh' });
    // Without an identifier "memberId" moves up to the front; with one, as checked below, "id" is
    // the first key.
    expect(Object.keys(written).slice(0, 3)).toEqual(['memberId', 'isDefault', 'countryName']);
    expect(written).toMatchObject({ cityId: 'riyadh', nearBy: null });
    expect(Object.keys(Address.write({ id: 'a1' }))[0]).toBe('id');
  });

  test('an interface language is written like a configured one', () => {
    // The `?? {}` satisfies the type of an indexed access. Should the entry be missing, the null
    // title would still fail the comparison.
    expect(LanguageOption.write(supportedLanguages[1] ?? {})).toEqual({
      id: null,
      title: 'العربية',
      value: 'ar',
      flagCode: 'SA',
      textDirection: 'rtl',
    });
  });

  test('a review leaves out who wrote it when nobody is named', () => {
    // `toEqual` rejects additional keys unless they are undefined, so a null for the author's name
    // would fail here.
    expect(MemberReview.write({})).toEqual({
      memberId: null,
      rating: null,
      review: null,
      createdDate: null,
      memberImage: null,
    });
  });

  test('an order goes out with all its keys but the address text', () => {
    const written = RentalOrder.write({ quantity: 2, rentalHours: [{ fromHour: '9:00', toHour: '10:00' }] });
    const keys = Object.keys(written);
    // The exact count makes a key that is added or lost show up; whoever changes the order's keys
    // has to change this number too.
    expect(keys).toHaveLength(89);
    expect([keys[0], keys[5], keys.at(-1)]).toEqual(['orderDate', 'productId', 'durationText']);
    expect(written).toMatchObject({
      quantity: 2,
      rentalHours: [{ fromHour: '9:00', toHour: '10:00' }],
      referenceNumber: null,
    });
    // An empty text is still a value and is written; the key stays out when there is no address at
    // all.
    expect(RentalOrder.write({ productAddress: '' })).toHaveProperty('productAddress', '');
  });

  test('a rentals query names all six keys', () => {
    // Comparing the text pins down the key order too, and shows that 0 and false are not mistaken
    // for missing values, which go out as null.
    expect(
      JSON.stringify(RentalsQuery.write({ rentingFlag: true, pageNumber: 0, pastRentalsFlag: false })),
    ).toBe(
      '{"rentingFlag":true,"productId":null,"orderStatus":null,"pageNumber":0,"pastRentalsFlag":false,"orderId":null}',
    );
  });

  test('a stored member reads back as it was', () => {
    const json = {
      ...requiredOfMember,
      socialType: 'Email',
      userImage: { any: [1] },
      addresses: [null, { id: 'a1' }],
    };
    const member = MemberInfo.read(json);
    const stored = MemberInfo.write(member);
    // The detour through JSON text is what storing does to a value: anything that JSON can't carry
    // would be lost here. The null among the addresses and the free-form picture have to survive
    // it.
    expect(MemberInfo.read(JSON.parse(JSON.stringify(stored)))).toEqual(member);
    const keys = Object.keys(stored);
    expect(keys[keys.indexOf('mobileCodeIso') + 1]).toBe('socialType');
  });

  test('a picked picture is not stored with the member', () => {
    const member = MemberInfo.read({ ...requiredOfMember, userImage: new Blob(['x']) });
    // `JSON.stringify` turns a Blob into `{}`, which would read back as a picture that isn't one.
    // The key therefore stays, with null.
    expect(MemberInfo.write(member)['userImage']).toBeNull();
  });

  test('a card payment is forwarded with everything that the gateway said', () => {
    const reply = {
      id: 'pay_1',
      response_code: '10000',
      source: { expiry_month: 4 },
      _links: { self: { href: 'x' } },
    };
    // Spreading the reply into the expectation demands that the gateway's own keys come back
    // unchanged, nested ones included, while "amount" and "cardTypeId" show what is filled in.
    expect(CardPaymentResponse.write(CardPaymentResponse.read(reply))).toMatchObject({
      ...reply,
      amount: 0,
      cardTypeId: null,
    });
  });
});
