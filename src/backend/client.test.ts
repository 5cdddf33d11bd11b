import { createServer, type IncomingHttpHeaders, type RequestListener } from 'node:http';
import type { AddressInfo } from 'node:net';

import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';

import { appValues } from '#core/app_state.ts';
import { applyLanguageCode } from '#core/language.ts';

import { callBackend, reachBackendAt } from './client.ts';
import { mapNetworkError } from './failure.ts';

interface Received {
  method: string | undefined;
  address: string | undefined;
  headers: IncomingHttpHeaders;
  body: string;
}

let respond: RequestListener;
let received: Received[];

const server = createServer(async (request, response) => {
  // A connection that is kept would wait for timers that a test has stopped.
  response.shouldKeepAlive = false;
  let body = '';
  for await (const chunk of request.setEncoding('utf8')) body += chunk as string;
  received.push({ method: request.method, address: request.url, headers: request.headers, body });
  respond(request, response);
});

function answerWith(body: unknown, status = 200): void {
  respond = (_request, response) => {
    response.writeHead(status).end(typeof body === 'string' ? body : JSON.stringify(body));
  };
}

beforeAll(async () => {
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
});

beforeEach(() => {
  reachBackendAt(`http://127.0.0.1:${(server.address() as AddressInfo).port}`);
  received = [];
});

afterEach(() => {
  vi.useRealTimers();
  applyLanguageCode('en');
  Object.assign(appValues, { tokenHeaderValue: '', langHeaderValue: 'en' });
});

afterAll(() => {
  server.closeAllConnections();
  server.close();
});

const noConnection = [
  'Please check your internet connection & try again.',
  'لا يوجد اتصال بالإنترنت. يرجى التحقق والمحاولة من جديد.',
] as const;
const unexpected = ['Unexpected error. Please try again later.', 'حصل خطأ, الرجاء اعادة المحاولة'] as const;
const unavailable = 'Service is unavailable. Please try again later';

describe('a failed call ends in a message', () => {
  const memberWithoutKeys = { status: 200, data: { memberId: 'm1' } };
  test.each([
    ['refused connection', () => reachBackendAt('http://127.0.0.1:1'), noConnection, undefined],
    ['HTTP 503', () => answerWith('', 503), [unavailable, unavailable], 503],
    ['HTTP 502', () => answerWith({ status: 200 }, 502), unexpected, 502],
    ['empty body', () => answerWith(''), unexpected, 200],
    ['no JSON', () => answerWith('<html>'), unexpected, 200],
    ['JSON null', () => answerWith('null'), unexpected, 200],
    ['missing required key', () => answerWith(memberWithoutKeys), unexpected, 200],
    ['refused token without a body', () => answerWith('', 401), unexpected, 401],
    ['refusal without words', () => answerWith({ status: 400 }), unexpected, 400],
    [
      'refusal',
      () => answerWith({ status: 400, success: true, message: 'Not today' }, 404),
      ['Not today', 'Not today'],
      400,
    ],
  ])('%s', async (_case, prepare, [english, arabic], status) => {
    prepare();
    expect(await callBackend('getUserInfo')).toMatchObject({ ok: false, message: english });
    applyLanguageCode('ar');
    const { reply: _reply, ...answer } = { reply: null, ...(await callBackend('getUserInfo')) };
    expect(answer).toEqual({ ok: false, message: arabic, status });
  });

  test('a wrong writing direction is named to the member', async () => {
    answerWith({ status: 200, data: { languages: [{ textDirection: 'RTL' }] } });
    const message = '`RTL` is not one of the supported values: rtl, ltr';
    expect(await callBackend('getAllConfigurations')).toMatchObject({ ok: false, message });
  });

  test('a text is its own message, an empty one says nothing', () => {
    expect(mapNetworkError('20005,20014')).toBe('20005,20014');
    expect(mapNetworkError('')).toBe(unexpected[0]);
  });
});

describe('a silent back end', () => {
  /** The request lies at the server, which never answers; only the clock of the app moves on. */
  async function callSilentBackend(photo: string) {
    let arrived = (): void => {};
    const arrival = new Promise<void>((resolve) => (arrived = resolve));
    respond = () => arrived();
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const ended = vi.fn();
    const call = callBackend('uploadIdProof', {
      body: { uploadedImages: [{ filename: 'id.jpg', base64: photo }] },
    });
    void call.then(ended);
    await arrival;
    return { call, ended };
  }

  test('is given up after 15 seconds', async () => {
    const { call, ended } = await callSilentBackend('');
    await vi.advanceTimersByTimeAsync(14_999);
    expect(ended).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(await call).toEqual({ ok: false, message: noConnection[0] });
  });

  test('gets the time that a photo takes on a poor connection', async () => {
    const { call, ended } = await callSilentBackend('x'.repeat(3_000_000));
    await vi.advanceTimersByTimeAsync(180_000);
    expect(ended).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(30_000);
    expect(await call).toEqual({ ok: false, message: noConnection[0] });
  });
});

describe('what is sent', () => {
  beforeEach(() => answerWith({ status: 200 }));

  test('the token and the language of the moment', async () => {
    await callBackend('getHome');
    Object.assign(appValues, { tokenHeaderValue: 'abc', langHeaderValue: 'ar' });
    await callBackend('getHome');
    expect(received.map(({ headers }) => [headers['token'], headers['lang']])).toEqual([
      ['', 'en'],
      ['abc', 'ar'],
    ]);
  });

  test('no header of one service reaches another', async () => {
    appValues.tokenHeaderValue = 'abc';
    await callBackend('requestCardToken', {
      body: { type: 'applepay', token_data: {}, name: 'Sara', email: null },
    });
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

test('a call can be given up', async () => {
  const leaving = new AbortController();
  respond = () => leaving.abort();
  const answer = await callBackend('getHome', { signal: leaving.signal });
  expect(answer).toEqual({ ok: false, message: 'Request cancelled.' });
});

test('a redirect is not followed', async () => {
  respond = (_request, response) => response.writeHead(302, { location: '/elsewhere' }).end('{"status":200}');
  expect(await callBackend('getHome')).toMatchObject({ ok: true });
  expect(received).toHaveLength(1);
});

test('the version check succeeds with a status of its own', async () => {
  answerWith({ status: 1, data: { softUpdate: true } });
  expect(await callBackend('getUpdate', { query: { v: '1.0.0', os: 'Android' } })).toMatchObject({
    ok: true,
    data: { softUpdate: true, forceUpdate: null },
  });
});
