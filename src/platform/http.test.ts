/*
 * Checks when a request counts as answered, silent, cancelled or without connection. In the first
 * half a fake `XMLHttpRequest` stands in for the network: a test sends, then fires the events
 * itself and moves a fake clock to the edge of a limit. The second half loads the module anew as
 * on a phone, where `CapacitorHttp` is mocked and the limits passed to it are checked as well.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';

import { sendFromBrowser } from './http.ts';

type Listener = (event: object) => void;

/** The other side of a request, played by the test. */
class SilentRequest {
  /**
   * Tests read this right after `sendFromBrowser` without awaiting anything, so the request has to
   * be constructed within that call.
   */
  static latest: SilentRequest;
  readonly upload: Record<string, Listener> = {};
  onprogress: Listener = () => {};
  onload: Listener = () => {};
  onerror: Listener = () => {};
  /**
   * The same as the address in `request`, so a reply counts as not redirected unless a test
   * changes this.
   */
  responseURL = 'https://zumbal.example/api';
  status = 200;
  responseText = '{}';
  aborted = false;

  constructor() {
    SilentRequest.latest = this;
  }
  /** What has left the device. */
  readonly sent: unknown[] = [];
  open(...of: unknown[]): void {
    this.sent.push(...of);
  }
  setRequestHeader(...header: unknown[]): void {
    this.sent.push(header);
  }
  send(body: unknown): void {
    this.sent.push(body);
  }
  abort(): void {
    this.aborted = true;
  }
  getAllResponseHeaders(): string {
    // The date holds colons of its own, so a name may end only at the first colon of its line.
    return 'content-type: application/json\r\ndate: Thu, 31 Dec 2026 20:50:00 GMT\r\n';
  }
}

const request = {
  method: 'POST',
  address: 'https://zumbal.example/api',
  headers: {},
  body: 'photo',
} as const;

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('XMLHttpRequest', SilentRequest);
  vi.stubGlobal('location', { href: 'https://zumbal.example/' });
});

test('a request leaves as it is, and its reply is told as it comes', async () => {
  const reply = sendFromBrowser({ ...request, headers: { token: 't1' } });
  // One flat list shows the order too: two entries from `open`, a pair for each header, then the
  // body.
  expect(SilentRequest.latest.sent).toEqual(['POST', request.address, ['token', 't1'], 'photo']);
  SilentRequest.latest.onload({});
  expect(await reply).toEqual({
    status: 200,
    headers: { 'content-type': 'application/json', date: 'Thu, 31 Dec 2026 20:50:00 GMT' },
    body: '{}',
  });
});

test('a request ends at once without a network, and with its session', async () => {
  // The expectation is attached before the error is fired, so the rejection never goes unhandled.
  const lost = expect(sendFromBrowser(request)).rejects.toMatchObject({ reason: 'no connection' });
  SilentRequest.latest.onerror({});
  await lost;
  const session = new AbortController();
  const left = expect(sendFromBrowser({ ...request, signal: session.signal })).rejects.toMatchObject({
    reason: 'cancelled',
  });
  session.abort();
  await left;
  expect(SilentRequest.latest.aborted).toBe(true);
});

test('a long answer may take as long as it takes', async () => {
  const reply = sendFromBrowser(request);
  // Five parts, ten seconds apart, take 50 seconds. The request lives on because each part starts
  // the 15 seconds of silence anew.
  for (let part = 1; part <= 5; part += 1) {
    await vi.advanceTimersByTimeAsync(10_000);
    SilentRequest.latest.onprogress({});
  }
  SilentRequest.latest.onload({});
  expect(await reply).toMatchObject({ status: 200 });
});

test('a service that can’t be reached is given up after 15 seconds', async () => {
  const ended = expect(sendFromBrowser(request)).rejects.toMatchObject({ reason: 'silence' });
  await vi.advanceTimersByTimeAsync(14_999);
  expect(SilentRequest.latest.aborted).toBe(false);
  await vi.advanceTimersByTimeAsync(1);
  await ended;
  expect(SilentRequest.latest.aborted).toBe(true);
});

test('a photo may take as long as it takes, and then the answer has 15 seconds', async () => {
  const onSent = vi.fn();
  const ended = expect(sendFromBrowser({ ...request, onSent })).rejects.toMatchObject({ reason: 'silence' });
  const { latest } = SilentRequest;
  // Nineteen waits of 59 seconds make 1,121 in all, yet each stays under the minute that a line
  // may be silent while it sends.
  for (let loaded = 1; loaded <= 20; loaded++) {
    latest.upload['onprogress']?.({ loaded, total: 20 });
    if (loaded < 20) await vi.advanceTimersByTimeAsync(59_000);
  }
  // The share sent, from 0 to 1: here 5 of 20.
  expect(onSent).toHaveBeenCalledWith(0.25);
  // Once the whole body has left, the limit falls from a minute to 15 seconds, which the next
  // steps measure to the millisecond.
  latest.upload['onload']?.({});
  await vi.advanceTimersByTimeAsync(14_999);
  expect(latest.aborted).toBe(false);
  await vi.advanceTimersByTimeAsync(1);
  await ended;
});

test('a line that dies while a photo is sent is given up after a minute', async () => {
  const ended = expect(sendFromBrowser(request)).rejects.toMatchObject({ reason: 'silence' });
  // This first progress matters: without any, the same request would be given up after 15 seconds,
  // as tested above.
  SilentRequest.latest.upload['onprogress']?.({ loaded: 1, total: 4 });
  await vi.advanceTimersByTimeAsync(60_000);
  await ended;
});

test('what lies behind a redirect is not the answer', async () => {
  const reply = sendFromBrowser(request);
  // Only the address differs; the fake still says 200 with a body. The sender has to notice this
  // by itself and tell a 302 with nothing in it.
  SilentRequest.latest.responseURL = 'https://elsewhere.example/';
  SilentRequest.latest.onload({});
  expect(await reply).toMatchObject({ status: 302, body: '' });
});

describe('on a phone', () => {
  async function startOn(system: string, send: () => Promise<unknown>) {
    const asked = vi.fn(send);
    vi.doMock('@capacitor/core', () => ({
      Capacitor: { isNativePlatform: () => true, getPlatform: () => system },
      CapacitorHttp: { request: asked },
    }));
    // `runsOnPhone` is worked out once, on import, so the modules have to be loaded again after
    // the mock is in place.
    vi.resetModules();
    return { asked, sendRequest: (await import('./http.ts')).sendRequest };
  }

  test('who waits is let go with the session, whatever becomes of the request', async () => {
    // The native call never settles, so only the session's signal can end the wait.
    const { asked, sendRequest } = await startOn('android', () => new Promise(() => {}));
    const session = new AbortController();
    const sent = sendRequest({ ...request, signal: session.signal });
    session.abort();
    await expect(sent).rejects.toMatchObject({ reason: 'cancelled' });
    // A signal that was aborted beforehand rejects without a native call, which is why `asked` has
    // still been called just once.
    await expect(sendRequest({ ...request, signal: session.signal })).rejects.toThrow('cancelled');
    expect(asked).toHaveBeenCalledOnce();
  });

  test.each([
    ['a short question', 'photo', 60],
    // 640 seconds of sending on the slowest line, then the answer.
    ['photos', 'x'.repeat(640 * 16_000), 640 + 60 + 15],
  ])('what Android goes on writing into a dead line is given up: %s', async (_what, body, seconds) => {
    // The line is read at 16 characters a millisecond: 10,240,000 of them add 640,000 to the read
    // limit of 60,000, while the five of 'photo' add nothing to 15,000. The waiter is let go later
    // than that, after 715 and 60 seconds.
    const { asked, sendRequest } = await startOn('android', () => new Promise(() => {}));
    const timeout = body === 'photo' ? 15_000 : 60_000;
    const heard = vi.fn();
    // Not awaited, since the promise stays open until the clock has been moved.
    void sendRequest({ ...request, body, timeout }).catch(heard);
    await vi.advanceTimersByTimeAsync(seconds * 1000 - 1);
    expect(heard).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(heard).toHaveBeenCalledWith(expect.objectContaining({ reason: 'silence' }));
    // What Android has written may still wait in its buffer.
    expect(asked).toHaveBeenCalledWith(
      expect.objectContaining({ readTimeout: Math.floor(body.length / 16) + timeout }),
    );
  });

  test.each([
    ['android', 15_000],
    // It has one limit, for a line that is silent.
    ['ios', 60_000],
  ])('a request leaves as it is: %s', async (system, connectTimeout) => {
    // The native client may hand over JSON already parsed, and names in capitals; the caller gets
    // text and lower-case names on either system.
    const reply = { status: 200, headers: { Date: 'Thu' }, data: { status: 200 } };
    const { asked, sendRequest } = await startOn(system, async () => reply);
    const headers = { token: 't1' };
    // It takes a second on the slowest line.
    const body = 'x'.repeat(16_000);
    expect(await sendRequest({ ...request, headers, body, timeout: 60_000 })).toEqual({
      status: 200,
      headers: { date: 'Thu' },
      body: '{"status":200}',
    });
    // 16,000 characters add 1,000 milliseconds, so 60,000 becomes a read limit of 61,000.
    expect(asked).toHaveBeenCalledExactlyOnceWith({
      method: 'POST',
      url: request.address,
      headers,
      data: body,
      responseType: 'text',
      disableRedirects: true,
      connectTimeout,
      readTimeout: 61_000,
    });
    // Without a timeout of its own a request gets 15,000 for both limits, on either system.
    expect(await sendRequest(request)).toMatchObject({ status: 200 });
    expect(asked).toHaveBeenLastCalledWith(
      expect.objectContaining({ connectTimeout: 15_000, readTimeout: 15_000 }),
    );
    // A timeout below 15 seconds shortens the time to connect as well.
    await sendRequest({ ...request, timeout: 5000 });
    expect(asked).toHaveBeenLastCalledWith(
      expect.objectContaining({ connectTimeout: 5000, readTimeout: 5000 }),
    );
  });

  test.each([
    ['SocketTimeoutException', { reason: 'silence' }],
    ['ConnectException', { reason: 'no connection' }],
    [undefined, { reason: 'no connection' }],
    // Something has answered, though not in words that the app reads.
    ['JSONException', { code: 'JSONException' }],
  ])('the error %s is told as %o', async (code, told) => {
    // The error carries only a code, as the mapping has nothing else to go by; one without a code
    // counts as no connection.
    const { sendRequest } = await startOn('android', () =>
      Promise.reject(Object.assign(new Error(), { code })),
    );
    await expect(sendRequest(request)).rejects.toMatchObject(told);
  });
});
