/*
 * Checks what members, guests and lenders learn about each other: last names, identity proofs,
 * addresses, and what is left of a deleted account. The tests share one backend. They prepare rows
 * straight in its store or through endpoints, choose with callAs who is asking, and compare the
 * replies. That choice holds until the next callAs, so the order of the calls decides whose view
 * is checked. Several tests first show that something can be seen, so that its absence later means
 * something.
 */
import { afterEach, beforeEach, describe, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import type { EndpointName } from '#backend/endpoints.ts';
import { Address } from '#backend/models/member.ts';
import type { RentalOrderRequest } from '#backend/models/order.ts';

import { answer, askNoura, camera, cancel, orderOf, requestFor } from './orders/testing.ts';
import { letDaysPass } from './orders/time.ts';
import { addresses, members, notifications, orders, products, provenMobiles } from './tables.ts';
import { backendForTests, dataOf } from './testing.ts';

const backend = backendForTests();

describe('of a last name others get no more than the first letter', () => {
  const orderId = 'order-onrent-pair-of-studio-lights-faisal';
  // Each pair is an endpoint and what it is sent. The search asks for the full last name, so it
  // has to find Noura by it and still not repeat it.
  const answers: readonly (readonly [EndpointName, object])[] = [
    ['getMemberInfo', { query: { memberId: 'member-noura' } }],
    ['getMoreFromLender', { body: { lenderId: 'member-noura' } }],
    [
      'searchProducts',
      { body: { keyword: 'Al-Otaibi', includeMembers: true, includeProducts: false, pageNumber: 0 } },
    ],
    ['getOrderDetails', { body: { OrderId: orderId } }],
    ['getMessages', { body: { OrderId: orderId } }],
    ['getAllMessages', {}],
    ['getAllNotifications', {}],
    ['getHome', {}],
  ];
  test.each(answers)('%s', async (name, sent) => {
    backend.callAs('faisal');
    // As one text, the reply is searched at every depth, whichever field a name might slip into.
    const reply = JSON.stringify(dataOf(await callBackend(name, sent as never)));
    // Without this, a reply that doesn't mention her at all would pass the next check.
    expect(reply).toContain('Noura');
    expect(reply).not.toContain('Otaibi');
  });

  test('and the member themselves all of it', async () => {
    backend.callAs('noura');
    expect(dataOf(await callBackend('getUserInfo'))).toMatchObject({
      lastName: 'Al-Otaibi',
      fullName: 'Noura Al-Otaibi',
      publicName: 'Noura O',
    });
  });

  // The article is skipped when it is the Arabic one or stands apart, so “Al Otaibi” gives O.
  // “Allam” merely begins with the same letters and gives A.
  test.each([
    ['العتيبي', 'Noura ع'],
    ['Al Otaibi', 'Noura O'],
    ['Allam', 'Noura A'],
  ])('which isn’t that of the article: %s', async (lastName, publicName) => {
    backend.store.update(members, 'member-noura', { lastName });
    backend.callAs('noura');
    expect(dataOf(await callBackend('getUserInfo'))?.publicName).toBe(publicName);
  });
});

describe('an identity proof', () => {
  // The bytes ff d8 ff at the start are what pictures.ts takes for a JPEG. It goes by the content,
  // not by the file name.
  const photo = { filename: 'card.jpg', base64: Buffer.from([0xff, 0xd8, 0xff, 0xe0]).toString('base64') };
  const record = async () => dataOf(await callBackend('getUserInfo'));
  const upload = async () => {
    await callBackend('uploadIdProof', { body: { uploadedImages: [photo] } });
    return record();
  };
  // Fetches the bare address, as anybody would who had been given it, without callBackend.
  const canBeOpened = async (address: string | null | undefined) => (await fetch(address ?? '')).ok;

  test('is looked at before anybody counts as verified, and the member is told', async () => {
    backend.callAs('faisal');
    expect(await upload()).toMatchObject({ hasIdProof: true, hasApprovedIdProof: false });
    letDaysPass(backend, 1);
    expect(await record()).toMatchObject({ hasIdProof: true, hasApprovedIdProof: true });
    const told = `where memberId = 'member-faisal' and kind = 'idVerified'`;
    expect(backend.store.count(notifications, told)).toBe(1);
    // Approval belongs to the picture, not to the member: a new upload has to wait again.
    expect(await upload()).toMatchObject({ hasApprovedIdProof: false });
  });

  test('can’t be opened any more once it is removed or replaced', async () => {
    backend.callAs('faisal');
    const first = (await upload())?.idProofImage;
    // Shows that the address worked at first, or its failure after the second upload would prove
    // nothing.
    expect(await canBeOpened(first)).toBe(true);
    const second = await upload();
    expect(await canBeOpened(first)).toBe(false);
    await callBackend('deleteIdProof', { body: { IdProofId: second?.idProofId ?? null } });
    expect(await canBeOpened(second?.idProofImage)).toBe(false);
  });
});

describe('a house', () => {
  const home = {
    cityName: 'Riyadh',
    region: 'Al Olaya',
    street: 'Olaya St',
    building: '77',
    zipCode: '12345',
    latitude: '24.695312',
    longitude: '46.683412',
  } as Address;
  // The address can be replaced, so that a test can send the same request with another house.
  const delivered = (by: 'lender' | 'zumbal', deliveryAddress = home): Partial<RentalOrderRequest> => ({
    borrowerPickupFlag: false,
    deliveryMethod: `delivery-${by}`,
    deliveryAddress,
  });
  // This changes who is asking and leaves it so. Calls that follow are made as this member until
  // the next callAs.
  const addressFor = async (name: string, orderId: string) => {
    backend.callAs(name);
    return Address.read((await orderOf(orderId)).deliveryAddress);
  };
  // What is left of the home above: 24.695312 and 46.683412 become 24.70 and 46.68, several
  // hundred metres off, and building and street are gone.
  const nearby = { cityName: 'Riyadh', latitude: '24.70', longitude: '46.68', building: null, street: null };

  // The condition 1 holds for each row, so all orders go. Who may see a house then depends only on
  // the order that the test itself makes.
  beforeEach(() => backend.store.remove(orders, '1'));
  afterEach(() => backend.store.remove(orders, '1'));

  // The lender's view goes from the area, while the request waits, to the house once it is
  // accepted, and back to the area after the cancellation. The renter sees their own address in
  // full even before the answer.
  test('of a renter is known to a lender while they have to find it', async () => {
    const orderId = await askNoura(backend, delivered('lender'));
    expect(await addressFor('noura', orderId)).toMatchObject(nearby);
    expect(await addressFor('faisal', orderId)).toMatchObject(home);
    backend.callAs('noura');
    await answer(orderId, true);
    expect(await addressFor('noura', orderId)).toMatchObject(home);
    await cancel(orderId);
    expect(await addressFor('noura', orderId)).toMatchObject(nearby);
  });

  test('of a renter whom Zumbal brings the item is nothing for the lender', async () => {
    const orderId = await askNoura(backend, delivered('zumbal'));
    backend.callAs('noura');
    await answer(orderId, true);
    expect(await addressFor('noura', orderId)).toMatchObject(nearby);
  });

  // While the request waits, the lender sees neither building nor street, so a move from building
  // 77 to 78 shows only in the id. The same address sent again keeps its id.
  test('that the renter has changed is told to the lender by its id alone', async () => {
    const orderId = await askNoura(backend, delivered('lender'));
    const { id } = await addressFor('noura', orderId);
    const idAfter = async (address: Address) => {
      backend.callAs('faisal');
      const body = requestFor({ ...delivered('lender', address), orderId });
      // An edit that was refused would leave the id as it was, and the first comparison would pass
      // for the wrong reason.
      expect((await callBackend('editOrderDetails', { body })).kind).toBe('done');
      return (await addressFor('noura', orderId)).id;
    };
    expect(await idAfter(home)).toBe(id);
    expect(await idAfter({ ...home, building: '78' })).not.toBe(id);
  });

  // “house” is everything, “point” the exact coordinates, street and zip code without building or
  // floor, and “area” coarse coordinates with the region in place of the street. The renter's
  // order decides: on its way to them an item shows its point, while fetching it or bringing it
  // back takes the house.
  test.each([
    ['its lender', 'noura', undefined, 'house'],
    ['a guest', null, undefined, 'area'],
    ['a renter who has asked for it', 'faisal', { status: 'pendingapproval' }, 'area'],
    ['a renter who fetches it', 'faisal', { status: 'scheduledforrent' }, 'house'],
    ['a renter who has to bring it back', 'faisal', { status: 'ondispute' }, 'house'],
    [
      'a renter whom it is brought',
      'faisal',
      { status: 'onrent', deliveryMethodId: 'delivery-lender' },
      'point',
    ],
    ['a renter who is done with it', 'faisal', { status: 'completed' }, 'area'],
  ] as const)('of an item, for %s', async (_who, name, order, known) => {
    if (order) {
      const who = { productId: camera, renterId: 'member-faisal', lenderId: 'member-noura' };
      // Time leaves it alone.
      const changedDate = new Date().toISOString();
      const days = { fromDate: '2035-01-01', toDate: '2035-01-02', changedDate };
      // Written straight to the store, so each status can be tried without the steps that lead to
      // it. The fields of the case come last and complete the row.
      backend.store.insert(orders, { id: 'fetched', ...who, ...days, ...order });
    }
    backend.callAs(name);
    const address = dataOf(await callBackend('getProduct', { body: { Id: camera } }))?.address;
    const isHouse = known === 'house';
    expect([address?.building !== null, address?.floor !== null]).toEqual([isHouse, isHouse]);
    // The area isn't the point rounded to three places: 24.742146 would give 24.742, but 24.741 is
    // expected.
    const [latitude, longitude] = known === 'area' ? ['24.741', '46.626'] : ['24.742146', '46.626182'];
    expect(address).toMatchObject({ latitude, longitude });
    expect(address?.region).toBeTruthy();
    // The expected street and zip code come from the row itself, so the test holds whatever they
    // are.
    const { street, region, zipCode } = backend.store.find(products, camera) ?? {};
    const [shownStreet, code] = known === 'area' ? [region, null] : [street, zipCode];
    expect(address).toMatchObject({ street: shownStreet, zipCode: code });
  });
});

test('a street is told neither by a list nor by a request that waits for its answer', async () => {
  // Striking values, so that a match in the replies can only come from this row.
  backend.store.update(products, camera, { street: 'Quiet Road', zipCode: '98765' });
  const OrderId = await askNoura(backend);
  const found = (keyword: string) =>
    callBackend('searchProducts', { body: { keyword, includeProducts: true, pageNumber: 0 } as never });
  const answers = [
    dataOf(await callBackend('getProduct', { body: { Id: camera } })),
    dataOf(await callBackend('getOrderDetails', { body: { OrderId } })),
    dataOf(await callBackend('getMessages', { body: { OrderId } })),
    dataOf(await callBackend('getMoreFromLender', { body: { lenderId: 'member-noura' } })),
    dataOf(await callBackend('getHome')),
    dataOf(await found('camera')),
  ];
  expect(JSON.stringify(answers)).not.toMatch(/Quiet Road|98765/);
  expect(dataOf(await found('Quiet Road'))?.totalProductsRecords).toBe(0);
  await cancel(OrderId);
});

test('no list, and no filter that is moved step by step, leads to an item’s house', async () => {
  backend.callAs(null);
  // The distances are in kilometres: 0.02 is 20 metres.
  const within20Metres = async (userLatitude: string, userLongitude: string) => {
    const asked = { userLatitude, userLongitude, distanceFrom: 0, distanceTo: 0.02, pageNumber: 0 };
    const found = dataOf(await callBackend('getProducts', { body: asked as never }))?.products;
    return found?.find(({ productId }) => productId === camera);
  };
  // The area's point lies about 130 metres from the true one, so a circle of 20 metres around the
  // house doesn't reach it.
  expect(await within20Metres('24.742146', '46.626182')).toBeUndefined();
  const place = { latitude: '24.741', longitude: '46.626' };
  // The same circle around the area's point does find the item. Whoever moves the circle step by
  // step ends up here, not at the door.
  expect(await within20Metres(place.latitude, place.longitude)).toMatchObject(place);
});

test('who has left leaves nothing behind but a rental’s other side, who can’t write to them any more', async () => {
  const { store } = backend;
  const orderId = 'past-rental';
  // Read before the account is deleted, because its mobile number is looked for afterwards.
  const member = store.find(members, 'member-layan');
  store.update(members, 'member-layan', { gender: 'Female', nationality: 'Omani', birthDate: '1999-08-07' });
  store.insert(addresses, { id: 'home', memberId: 'member-layan', street: 'Hidden Lane' });
  const deliveryAddress = { street: 'Hidden Lane' } as Address;
  const who = { productId: camera, renterId: 'member-layan', lenderId: 'member-noura' };
  const days = { fromDate: '2026-01-01', toDate: '2026-01-02' };
  // The street stands in her address book and in this order, which outlives her account, so it has
  // to vanish from both.
  store.insert(orders, { id: orderId, ...who, ...days, status: 'completed', deliveryAddress });
  store.insert(notifications, { id: 'hello', memberId: 'member-layan' });
  const photo = backend.pictures.keep(Buffer.from([0xff, 0xd8, 0xff, 0xe1]).toString('base64'));
  store.insert(products, { id: 'her-tent', memberId: 'member-layan', photos: [photo] });
  backend.outbox.sms({ to: `+966${member?.mobileNumber}`, text: 'Your code' });
  // A number that she had before, and a letter to support.
  store.insert(provenMobiles, { id: 'earlier', memberId: 'member-layan', mobile: '+966511223344' });
  backend.outbox.sms({ to: '+966511223344', text: 'Your code' });
  backend.callAs('layan');
  const letter = { fullName: 'L. Alamri', email: 'l@mail.example', text: 'Hello' };
  expect((await callBackend('submitContactUs', { body: letter as never })).kind).toBe('done');

  backend.callAs('noura');
  // She can be written to until she leaves, so the false further down is due to the deletion.
  expect((await orderOf(orderId)).canMessage).toBe(true);
  backend.callAs('layan');
  expect((await callBackend('deleteAccount')).kind).toBe('done');

  // The database names its own tables, so one that is added later is searched too.
  const tables = store.query(`select name from sqlite_master where type = 'table'`);
  const kept = JSON.stringify(tables.map(({ name }) => store.query(`select * from ${String(name)}`)));
  // Numbers are looked for without their country code, which finds them written either way.
  for (const told of [
    member?.mobileNumber,
    'layan@',
    'Al-Amri',
    'Omani',
    '1999-08-07',
    'Hidden Lane',
    '511223344',
    'l@mail',
  ]) {
    expect(kept.includes(told ?? ''), told ?? '').toBe(false);
  }
  expect(store.count(notifications, `where memberId = 'member-layan'`)).toBe(0);

  // The store keeps pictures as base64, where a search for words finds nothing, so this one is
  // asked for by its key.
  expect(backend.pictures.read(photo)).toBeUndefined();

  backend.callAs('noura');
  expect(await orderOf(orderId)).toMatchObject({
    memberName: 'Former member',
    canMessage: false,
    isVerified: false,
  });
  const Message = 'Are you there?';
  // Telling the app that she can't be written to isn't enough: the endpoint has to refuse the
  // message itself.
  expect(await callBackend('sendMessage', { body: { OrderId: orderId, Message } as never })).toMatchObject({
    kind: 'refused',
  });
});
