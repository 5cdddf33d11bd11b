/*
 * Runs the client against a real HTTP server on this machine, to see both what is sent and what a
 * caller gets back. A test sets the server's answer through `respond`, calls an endpoint, and then
 * looks at the answer and at the requests gathered in `received`. Where timeouts or exact replies
 * matter, `answerRequestsWith` takes the place of the transport and the server hears nothing. The
 * session, the language, the clock and the listener for refused tokens live outside the client, so
 * tests change them by the same functions as the app, and the order of those calls matters.
 */
import { createServer, type IncomingHttpHeaders, type RequestListener } from 'node:http';
import type { AddressInfo } from 'node:net';

import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';

import { applyLanguageCode } from '#core/language.ts';
import { marketTime } from '#core/market_time.ts';
import { onRefusedToken, SessionEnded, startSession } from '#core/session.ts';
import { answerRequestsWith, type HttpReply, type HttpRequest } from '#platform/http.ts';

import { callBackend, fetchData, reachBackendAt } from './client.ts';
import { mapNetworkError } from './failure.ts';
import { Address } from './models/member.ts';

interface Received {
  method: string | undefined;
  address: string | undefined;
  headers: IncomingHttpHeaders;
  body: string;
}

/**
 * Stays in force until the next assignment, so a test may change it halfway to give later requests
 * another answer.
 */
let respond: RequestListener;
let received: Received[];

const server = createServer(async (request, response) => {
  // A connection that is kept would wait for timers that a test has stopped.
  response.shouldKeepAlive = false;
  let body = '';
  for await (const chunk of request.setEncoding('utf8')) body += chunk as string;
  // Recorded before `respond` runs, so a responder that looks at `received.length` already counts
  // the request that it is about to answer.
  received.push({ method: request.method, address: request.url, headers: request.headers, body });
  respond(request, response);
});

/**
 * A string goes out as it is and anything else as JSON. So `''` makes an empty body and `'null'`
 * the JSON value null, while an object becomes a usual reply.
 */
function answerWith(body: unknown, status = 200): void {
  respond = (_request, response) => {
    response.writeHead(status).end(typeof body === 'string' ? body : JSON.stringify(body));
  };
}

beforeAll(async () => {
  // Port 0 lets the system choose a free one. It is known only once the server listens, so
  // `beforeEach` can't read it unless this has been awaited.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
});

beforeEach(() => {
  // Set anew before each test because some of them point the client at a port where nothing
  // answers.
  reachBackendAt(`http://127.0.0.1:${(server.address() as AddressInfo).port}`);
  received = [];
});

afterAll(() => {
  // `close` by itself waits for connections that are still busy, and some responders never answer.
  server.closeAllConnections();
  server.close();
});

/**
 * In these pairs the English text comes first and the Arabic one second, the order in which the
 * table below takes them apart.
 */
const noConnection = [
  'Please check your internet connection & try again.',
  'لا يوجد اتصال بالإنترنت. يرجى التحقق والمحاولة من جديد.',
] as const;
const unexpected = ['Unexpected error. Please try again later.', 'حصل خطأ، الرجاء اعادة المحاولة'] as const;
const serverError = [
  'Server error. Please try again later.',
  'حدث خطأ في الخادم. الرجاء المحاولة لاحقاً.',
] as const;
const unavailable = [
  'Service is unavailable. Please try again later',
  'الخدمة غير متاحة حالياً. الرجاء المحاولة لاحقاً',
] as const;

describe('a failed call ends in a message', () => {
  // The status tells of success, but the data lacks what the record requires. Reading it throws,
  // so the answer is unreachable and not done.
  const memberWithoutKeys = { status: 200, data: { memberId: 'm1' } };
  // From HTTP 500 on, the body isn't looked at: the 502 carries a reply that would otherwise
  // succeed. Below that, a body that can't be read is unreachable, and a readable one is judged by
  // the number in its `status`. So the last case is refused for its 400, in spite of `success:
  // true`, and its own words are shown in both languages.
  test.each([
    ['refused connection', () => reachBackendAt('http://127.0.0.1:1'), noConnection, 'unreachable'],
    ['HTTP 503', () => answerWith('', 503), unavailable, 'unreachable'],
    ['HTTP 500', () => answerWith('', 500), serverError, 'unreachable'],
    ['HTTP 522', () => answerWith('', 522), noConnection, 'unreachable'],
    ['HTTP 502', () => answerWith({ status: 200 }, 502), unexpected, 'unreachable'],
    ['empty body', () => answerWith(''), unexpected, 'unreachable'],
    ['no JSON', () => answerWith('<html>'), unexpected, 'unreachable'],
    ['JSON null', () => answerWith('null'), unexpected, 'unreachable'],
    ['missing required key', () => answerWith(memberWithoutKeys), unexpected, 'unreachable'],
    ['refusal without words', () => answerWith({ status: 400 }), unexpected, 'refused'],
    [
      'refusal',
      () => answerWith({ status: 400, success: true, message: 'Not today' }, 404),
      ['Not today', 'Not today'],
      'refused',
    ],
  ])('%s', async (_case, prepare, [english, arabic], kind) => {
    // The failure is the same both times, but the message is chosen when the call fails. A change
    // of language therefore shows in the next call without any new preparation.
    prepare();
    expect(await callBackend('getUserInfo')).toMatchObject({ kind, message: english });
    applyLanguageCode('ar');
    expect(await callBackend('getUserInfo')).toMatchObject({ kind, message: arabic });
  });

  // None of these values has keys of its own, so `readReply` puts null in their place before it
  // reads the refusal. Without that, data of the wrong type could make the whole reply unreadable,
  // and "Not today" would give way to the general message.
  test.each([[false], [[]], [''], [{}]])('a refusal with %j as its data keeps its reason', async (data) => {
    answerWith({ status: 409, message: 'Not today', data, errors: { Days: ['Too many.'] } });
    const refusal = { kind: 'refused', status: 409, message: 'Not today' };
    expect(await fetchData('getUserInfo')).toMatchObject(refusal);
    expect(await fetchData('getProduct', { body: { Id: 'tent' } })).toMatchObject(refusal);
  });

  test('only where nothing has answered is it the connection that failed', async () => {
    // A 503 is an answer although it is of no use. `askInSession` depends on this difference: it
    // repeats a request only if nothing has answered.
    answerWith('', 503);
    expect(await callBackend('getUserInfo')).toMatchObject({ isAnswered: true });
    reachBackendAt('http://127.0.0.1:1');
    expect(await callBackend('getUserInfo')).toMatchObject({ isAnswered: false });
  });

  test('a value that can’t be read is named to developers, not to the member', async () => {
    answerWith({ status: 200, data: { languages: [{ textDirection: 'RTL' }] } });
    // Silences the console as well as watching it. The name of the endpoint and the unreadable
    // value go there, while the caller gets the general message.
    const told = vi.spyOn(console, 'debug').mockReturnValue();
    const message = unexpected[0];
    expect(await callBackend('getAllConfigurations')).toMatchObject({ kind: 'unreachable', message });
    expect(told).toHaveBeenCalledWith(expect.stringContaining('`RTL` is not one of the supported values'));
    told.mockRestore();
  });

  test('a text is its own message, an empty one says nothing', () => {
    expect(mapNetworkError('20005,20014')).toBe('20005,20014');
    expect(mapNetworkError('')).toBe(unexpected[0]);
  });
});

describe('the card gateway', () => {
  // This endpoint belongs to a service, so the HTTP status decides about success, and the reply
  // needs no `status` of its own.
  const createCustomer = () => callBackend('createCustomer', { body: { email: null, name: 'Sara' } });

  // Whichever spelling comes in, `readGatewayReply` fills both, so callers can rely on
  // `errorCodes`. The codes are no message to show, which is why the general one stands beside
  // them.
  test.each([['error_codes'], ['errorCodes']])('complains in "%s" or without words', async (spelling) => {
    answerWith({ [spelling]: ['email_required'] }, 422);
    expect(await createCustomer()).toMatchObject({
      kind: 'refused',
      status: 422,
      message: unexpected[0],
      reply: { errorCodes: ['email_required'] },
    });
    // An empty body counts as `{}` here, whereas from the back end it would be unreadable. So the
    // 404 is kept as a refusal.
    answerWith('', 404);
    expect(await createCustomer()).toMatchObject({ kind: 'refused', status: 404 });
    answerWith({ id: 'customer-1' }, 201);
    expect(await createCustomer()).toMatchObject({ kind: 'done', reply: { id: 'customer-1' } });
    // Success ends at 299: the 201 above is done, and 300 is the first status beyond it.
    answerWith('', 300);
    expect(await createCustomer()).toMatchObject({ kind: 'refused' });
  });

  test('may refuse its own key, and the member stays signed in', async () => {
    const refusal = vi.fn();
    onRefusedToken(refusal);
    startSession('abc');
    // The 401 makes the client ask `GetUserInfo` before it believes that the sign-in has ended. As
    // that comes back with 200, the token stays and the 401 is an ordinary refusal.
    respond = ({ url }, response) => response.writeHead(url?.endsWith('/GetUserInfo') ? 200 : 401).end('{}');
    expect(await createCustomer()).toMatchObject({ kind: 'refused', status: 401 });
    expect(refusal).not.toHaveBeenCalled();
  });
});

describe('an answer that gets lost', () => {
  const verifyEmail = () => callBackend('verifyEmail', { body: { Code: '123456' } });
  /** The line breaks this many times before an answer comes. */
  function loseAnswers(count: number): void {
    // The current request is already in `received`, so with a count of 1 the first connection
    // breaks and the second gets its answer. This holds only if `received` was empty at the start.
    respond = (request, response) => {
      if (received.length <= count) request.socket.destroy();
      else response.end('{"status":200}');
    };
  }

  test('is asked for once more where that changes nothing twice', async () => {
    loseAnswers(1);
    expect(await verifyEmail()).toMatchObject({ kind: 'done' });
    expect(received).toHaveLength(2);
    received = [];
    // There is one repetition and no more: two lost answers use up both requests, and a third,
    // which would succeed, is never sent.
    loseAnswers(2);
    expect(await verifyEmail()).toMatchObject({ kind: 'unreachable' });
    expect(received).toHaveLength(2);
  });

  test('isn’t asked for again where it would be made twice, nor when something has answered', async () => {
    // One request comes from the message, which isn't repeated after its loss, and one from
    // `verifyEmail`, which may be repeated but has been answered with 500. Together they make the
    // two expected below.
    loseAnswers(1);
    const body = { OrderId: 'order', Message: 'Hello', DestinationId: 'noura' };
    expect(await callBackend('sendMessage', { body })).toMatchObject({ kind: 'unreachable' });
    answerWith('', 500);
    expect(await verifyEmail()).toMatchObject({ kind: 'unreachable', isAnswered: true });
    expect(received).toHaveLength(2);
  });
});

test('a photo has time to arrive, and tells how much of it has been sent', async () => {
  const asked: HttpRequest[] = [];
  // A server can't see how long the client is willing to wait, so the request is caught before it
  // is sent. The upload brings a timeout of its own; `getHome` has none and leaves it undefined.
  answerRequestsWith(async (request) => {
    asked.push(request);
    request.onSent?.(0.5);
    return { status: 200, headers: {}, body: '{"status":200}' };
  });
  const onSent = vi.fn();
  await callBackend('uploadIdProof', { body: { uploadedImages: [] }, onSent });
  await callBackend('getHome');
  answerRequestsWith();
  expect(onSent).toHaveBeenCalledWith(0.5);
  expect(asked.map(({ timeout }) => timeout)).toEqual([60_000, undefined]);
});

test('who needs only the data takes it with whatever status it comes', async () => {
  // This 500 stands in the reply, and the HTTP status is 200. The data is there, so `fetchData` is
  // done where `callBackend` refuses; with HTTP status 500, neither would get as far as the data.
  answerWith({ status: 500, data: { products: [] } });
  const body = { pageNumber: 0 };
  expect((await callBackend('getProducts', { body })).kind).toBe('refused');
  expect(await fetchData('getProducts', { body })).toMatchObject({ kind: 'done', data: { products: [] } });
  // Now it is the other way round: the status suffices for `callBackend`, but `fetchData` misses
  // the data. "Success" would be an odd reason for that, so the general message is shown.
  answerWith({ status: 200, message: 'Success' });
  expect((await callBackend('getHome')).kind).toBe('done');
  expect(await fetchData('getHome')).toMatchObject({ kind: 'refused', message: unexpected[0] });
  // Behind the last page of a list, there is none.
  expect(await fetchData('getProducts', { body })).toMatchObject({ kind: 'done', data: { products: null } });
  // A success without data has to count as an empty list here. `mayBeEmpty` has `readReply` put
  // `{}` where the data is missing; with null there, `fetchData` would refuse.
  const empty = [
    fetchData('getReviews', { body: { productId: 'tent', pageNumber: 0 } }),
    fetchData('getMoreFromLender', { body: { lenderId: 'noura' } }),
    fetchData('getMyProducts', { body: {} }),
  ];
  for (const { kind } of await Promise.all(empty)) expect(kind).toBe('done');
});

test('each reply tells a phone whose clock is wrong what time it is', async () => {
  // 20:50 GMT is 23:50 in the market, three hours ahead. Ten minutes later, day, month and year
  // would all be different, so a wrong offset shows at once.
  const date = 'Thu, 31 Dec 2026 20:50:00 GMT';
  respond = (_request, response) => response.writeHead(200, { date }).end('{"status":200}');
  await callBackend('getHome');
  expect(marketTime()).toMatchObject({ today: { year: 2026, month: 12, day: 31 }, hour: 23 });

  // A hotel's login page comes in the place of any answer.
  respond = (_request, response) =>
    response.writeHead(200, { date: 'Mon, 01 Jan 2029 09:00:00 GMT' }).end('<!doctype html><h1>Welcome</h1>');
  // The body doesn't begin with a brace, so its date in 2029 must leave the clock as it was, even
  // though something has answered.
  expect(await callBackend('getHome')).toMatchObject({ kind: 'unreachable', isAnswered: true });
  expect(marketTime()).toMatchObject({ today: { year: 2026, month: 12, day: 31 }, hour: 23 });
  respond = (_request, response) => response.writeHead(200, { date }).end('{"status":200}');

  // Over night, a phone has slept with the answer on its way.
  const now = Date.now();
  // The first reading is `askedAt` in `request`, and the later ones are eight hours on. The date
  // of the reply is paired with the moment of asking, so 23:50 becomes 07:50 on 1 January. Paired
  // with the moment of arrival, it would still be 23:50.
  const clock = vi
    .spyOn(Date, 'now')
    .mockReturnValueOnce(now)
    .mockReturnValue(now + 8 * 3_600_000);
  await callBackend('getHome');
  expect(marketTime()).toMatchObject({ today: { year: 2027, month: 1, day: 1 }, hour: 7 });
  clock.mockRestore();
});

describe('a session that is over', () => {
  test.each([
    ['another member', () => startSession('other')],
    ['another language', () => applyLanguageCode('ar')],
  ])('leaves nothing of what was under way: %s', async (_case, endSession) => {
    startSession('abc');
    // The session ends after the request has arrived and before its answer leaves. The answer is a
    // success, yet the caller gets `SessionEnded`, since it was asked for on behalf of a session
    // that is no longer current.
    respond = (_request, response) => {
      endSession();
      response.end('{"status":200}');
    };
    await expect(callBackend('getHome')).rejects.toThrow(SessionEnded);
  });

  test('sends nothing more of what waited for its turn', async () => {
    startSession('abc');
    // No answer is ever sent, so the end of the session alone has to free the first call. The
    // second still waits behind it in the same queue and is rejected without reaching the server,
    // hence one request.
    respond = () => startSession('');
    const remove = (productId: string) =>
      callBackend('removeItemsFromCollection', { body: { productId }, queue: 'heart' });
    const calls = [remove('tent'), remove('lamp')];
    for (const call of calls) await expect(call).rejects.toThrow(SessionEnded);
    expect(received).toHaveLength(1);
  });

  const verifyEmail = () => callBackend('verifyEmail', { body: { Code: '123456' } });
  const isAboutMember = ({ address }: HttpRequest) => address.endsWith('/GetUserInfo');
  const reply = (status: number, body: unknown) => ({ status, headers: {}, body: JSON.stringify(body) });
  const wrongCode = { status: 401, message: 'This code is wrong.' };

  // Each of these replies is tried with four states of the member. While `GetUserInfo` isn't
  // refused, the reply is judged on its own: a wrong code keeps its words, and a page that is no
  // JSON is unreachable.
  test.each([
    ['a wrong code', reply(401, wrongCode), { kind: 'refused', ...wrongCode }],
    // Some back ends tell it in the reply alone.
    ['a wrong code with HTTP status 200', reply(200, wrongCode), { kind: 'refused', ...wrongCode }],
    [
      'a gate on the way',
      { ...reply(401, ''), body: '\n<html>Sign in to the network</html>' },
      { kind: 'unreachable' },
    ],
  ])('ends with status 401 only if `GetUserInfo` is refused, too: %s', async (_what, refused, answer) => {
    const refusal = vi.fn(() => startSession(''));
    onRefusedToken(refusal);
    // Begins a new session for every try, because a refused token has ended the one before.
    const verifyWhileMemberIs = (member: HttpReply) => {
      startSession('abc');
      answerRequestsWith(async (request) => (isAboutMember(request) ? member : refused));
      return verifyEmail();
    };
    // A 503 says nothing about the sign-in. For an action such as this one, that is no reason to
    // sign the member out or to hide the words about the code.
    for (const known of [reply(200, { status: 200 }), reply(503, {})])
      expect(await verifyWhileMemberIs(known)).toMatchObject(answer);
    expect(refusal).not.toHaveBeenCalled();
    // `GetUserInfo` may be refused by its HTTP status or by its reply alone. Both lead to
    // `refuseToken`, so the listener is called once for each.
    for (const unknown of [reply(401, {}), reply(200, { status: 401 })])
      await expect(verifyWhileMemberIs(unknown)).rejects.toThrow(SessionEnded);
    expect(refusal).toHaveBeenCalledTimes(2);
  });

  // A question has no code that could be wrong. If `GetUserInfo` can't tell about the sign-in,
  // `checkSignIn` throws and the question is unreachable; if the member is known to be signed in,
  // the 401 is a plain refusal.
  test.each([
    ['refused', reply(200, { status: 200 })],
    ['unreachable', reply(503, {})],
  ])('a question with status 401 is %s by what is known of the member', async (kind, member) => {
    startSession('abc');
    answerRequestsWith(async (request) => (isAboutMember(request) ? member : reply(401, { status: 401 })));
    expect(await callBackend('getOrderDetails', { body: { OrderId: 'tent' } })).toMatchObject({ kind });
  });

  test('begins with a refused token, which is told once', async () => {
    const refusal = vi.fn(() => startSession(''));
    onRefusedToken(refusal);
    startSession('abc');
    // Both calls and `GetUserInfo` meet this 401. The first refusal ends the session that the
    // calls share, so the other call stops there and doesn't refuse the token a second time.
    answerWith('', 401);
    const calls = [callBackend('getHome'), callBackend('getCollectionsList')];
    for (const call of calls) await expect(call).rejects.toThrow(SessionEnded);
    expect(refusal).toHaveBeenCalledOnce();
    // Nobody is signed in any more, so a wrong password is no refused token.
    answerWith({ status: 400, message: 'Wrong password' }, 401);
    // With an empty token, `checkSignIn` returns before it asks anything, so the reply is read as
    // usual and its words reach the member.
    expect(await callBackend('login', { body: { email: '', password: '' } })).toMatchObject({
      kind: 'refused',
      message: 'Wrong password',
    });
    expect(refusal).toHaveBeenCalledOnce();
  });
});

describe('the order of requests', () => {
  // The last part of the path is enough to tell the endpoints apart and to compare their order.
  const paths = () => received.map(({ address }) => address?.split('/').at(-1));

  const id = 'id';
  // `list` is the data with which the change is answered. For an endpoint with `listedBy`, an
  // answer without content would bring a further request for the list and spoil the count of
  // three.
  test.each<[what: string, ask: () => Promise<unknown>, change: () => Promise<unknown>, list?: unknown]>([
    [
      'wish lists',
      () => callBackend('getCollectionsList'),
      () => callBackend('createCollection', { body: { name: 'Summer' } }),
      [{}],
    ],
    [
      'a deleted payout account',
      () => callBackend('getLenderPayout'),
      () => callBackend('deleteLenderPayout', { body: { paymentId: id } }),
      [{}],
    ],
    [
      'a saved address in the member’s record',
      () => callBackend('getUserInfo'),
      () => callBackend('addAddress', { body: Address.of({}) }),
      { addresses: [] },
    ],
    ['the bell’s dot', () => callBackend('getUserInfo'), () => callBackend('getAllNotifications')],
    [
      'a read conversation',
      () => callBackend('getAllMessages'),
      () => callBackend('getMessages', { body: { OrderId: id } }),
    ],
    [
      'a redeemed code',
      () => callBackend('getOrderDetails', { body: { OrderId: id } }),
      () => callBackend('submitPromoCode', { body: { orderId: id, code: 'FREERIDE' } }),
    ],
  ])('an answer that a change has overtaken is asked for again: %s', async (_what, ask, change, list) => {
    const waiting: (() => void)[] = [];
    // Holds back the first answer, gives the second request, which is the change, its `list`, and
    // answers the repeated question with null.
    respond = (_request, response) => {
      const answer = (data?: unknown) => response.end(JSON.stringify({ status: 200, data }));
      if (waiting.length === 0) waiting.push(answer);
      else answer(received.length === 2 ? list : null);
    };
    const asked = ask();
    // The change must not start before the question has reached the server, or the order of the
    // paths would be left to chance.
    await expect.poll(() => waiting.length).toBe(1);
    // Once this is done, the change has been counted. Only then is the first answer let go, so
    // `untilUpToDate` finds a higher count than before and asks again; the second time the count
    // is unchanged, and it stops at three requests.
    await change();
    waiting[0]?.();
    await asked;
    const [first, changed, again] = paths();
    expect([again, received.length]).toEqual([first, 3]);
    expect(changed).not.toBe(first);
  });

  test('what several views ask in one moment is sent once, and again when somebody asks later', async () => {
    answerWith({ status: 200, message: 'Success' });
    const ask = () => callBackend('getUserInfo');
    // Three of the four ask the same and share one request, but each judges the answer for itself.
    // That is why `fetchData` refuses what the other two take as done.
    const answers = await Promise.all([ask(), fetchData('getUserInfo'), callBackend('getTodoList'), ask()]);
    expect(answers.map(({ kind }) => kind)).toEqual(['done', 'refused', 'done', 'done']);
    expect(paths()).toEqual(['GetUserInfo', 'GetTodoList']);
    startSession('abc');
    // The token is part of what `askTogether` compares. Two questions asked in the same moment for
    // different members therefore don't share an answer: the older is rejected and the newer gets
    // its own.
    const before = ask();
    startSession('other');
    const later = ask();
    await expect(before).rejects.toThrow(SessionEnded);
    expect((await later).kind).toBe('done');
  });

  test('changes wait for each other only in the same queue', async () => {
    // The delay keeps "first" under way long enough for "third" to overtake "second". The data has
    // an entry, so no missing list is asked for in between.
    respond = (_request, response) => void setTimeout(() => response.end('{"status":200,"data":[{}]}'), 20);
    const change = (name: string, queue: string) =>
      callBackend('createCollection', { body: { name }, queue });
    const slow = [change('first', 'one'), change('second', 'one'), change('third', 'two')];
    await Promise.all(slow);
    const names = received.map(({ body }) => (JSON.parse(body) as { name: string }).name);
    // "first" and "third" may arrive in either order, as their queues are independent. What is
    // certain is that "second" comes last, since it waits for the answer to "first".
    expect(names.at(-1)).toBe('second');
  });
});

describe('what is sent', () => {
  beforeEach(() => answerWith({ status: 200 }));

  test('the token and the language of the moment', async () => {
    await callBackend('getHome');
    startSession('abc');
    // A change of language keeps the token, so the second request carries both new values.
    applyLanguageCode('ar');
    await callBackend('getHome');
    expect(received.map(({ headers }) => [headers['token'], headers['lang']])).toEqual([
      ['', 'en'],
      ['abc', 'ar'],
    ]);
  });

  test('no header of one service reaches another', async () => {
    startSession('abc');
    await callBackend('requestCardToken', {
      body: { type: 'applepay', token_data: {}, name: 'Sara', email: null },
    });
    // The relay gets the member's token and not the gateway's key. "@" and "+" stay as they are in
    // the path, but the slash becomes `%2F`, so the dots behind it remain part of the same segment
    // and don't lead one level up.
    await callBackend('getCustomer', { pathEnd: 'sara+1@example.com/..' });
    expect(received.map(({ headers }) => [headers['token'], 'authorization' in headers])).toEqual([
      [undefined, true],
      ['abc', false],
    ]);
    expect(received.at(-1)?.address).toBe('/api/CardGateway/customers/sara+1@example.com%2F..');
  });

  test('queries without what has no value, and an empty object for a POST without a body', async () => {
    await callBackend('getAllCategories');
    await callBackend('getAllCategories', { query: { searchCategories: true } });
    // Given in the other order on purpose: the endpoint's table decides which key comes first, so
    // the same query always makes the same address. The "&" is encoded, or it would begin another
    // parameter.
    await callBackend('getProductBlockedDays', { query: { requestedQuantity: 2, productId: 'a&b' } });
    await callBackend('getHome');
    expect(received.map(({ method, address, body }) => `${method} ${address} ${body}`)).toEqual([
      'GET /api/Category/GetAllCategories ',
      'GET /api/Category/GetAllCategories?searchCategories=true ',
      'GET /api/Product/GetProductBlockedDays?productId=a%26b&requestedQuantity=2 ',
      'POST /api/Product/Home {}',
    ]);
  });
});

test('a redirect is not followed', async () => {
  // The body would be a success by itself, and that is what counts, as the back end is judged by
  // its reply and not by HTTP status 302. A followed redirect would show as a second request.
  respond = (_request, response) => response.writeHead(302, { location: '/elsewhere' }).end('{"status":200}');
  expect(await callBackend('getHome')).toMatchObject({ kind: 'done' });
  expect(received).toHaveLength(1);
});

test('the version check succeeds with a status of its own', async () => {
  // For this endpoint `succeedsWith` takes the place of 200, so a status of 1 is done. The key
  // that the data leaves out is read as null.
  answerWith({ status: 1, data: { softUpdate: true } });
  expect(await callBackend('getUpdate', { query: { v: '1.0.0', os: 'Android' } })).toMatchObject({
    kind: 'done',
    data: { softUpdate: true, forceUpdate: null },
  });
});
