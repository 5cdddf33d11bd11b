import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { sendFromBrowser } from './http.ts';

type Listener = (event: object) => void;

/** The other side of a request, played by the test. */
class SilentRequest {
  static latest: SilentRequest;
  readonly upload: Record<string, Listener> = {};
  onprogress: Listener = () => {};
  onload: Listener = () => {};
  responseURL = 'https://zumbal.example/api';
  status = 200;
  responseText = '{}';
  aborted = false;

  constructor() {
    SilentRequest.latest = this;
  }
  open(): void {}
  setRequestHeader(): void {}
  send(): void {}
  abort(): void {
    this.aborted = true;
  }
  getAllResponseHeaders(): string {
    return 'content-type: application/json\r\n';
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
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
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
  const { upload, ...silent } = SilentRequest.latest;
  for (let loaded = 1; loaded <= 20; loaded++) {
    upload['onprogress']?.({ loaded, total: 20 });
    await vi.advanceTimersByTimeAsync(59_000);
  }
  expect(onSent).toHaveBeenCalledWith(0.25);
  expect(silent.aborted).toBe(false);
  upload['onload']?.({});
  await vi.advanceTimersByTimeAsync(15_000);
  await ended;
});

test('a line that dies while a photo is sent is given up after a minute', async () => {
  const ended = expect(sendFromBrowser(request)).rejects.toMatchObject({ reason: 'silence' });
  SilentRequest.latest.upload['onprogress']?.({ loaded: 1, total: 4 });
  await vi.advanceTimersByTimeAsync(60_000);
  await ended;
});

test('what lies behind a redirect is not the answer', async () => {
  const reply = sendFromBrowser(request);
  SilentRequest.latest.responseURL = 'https://elsewhere.example/';
  SilentRequest.latest.onload({});
  expect(await reply).toMatchObject({ status: 302, body: '' });
});

test('who waits on a phone is let go with the session, whatever becomes of the request', async () => {
  const send = vi.fn(() => new Promise(() => {}));
  const phone = {
    Capacitor: { isNativePlatform: () => true, getPlatform: () => 'android' },
    CapacitorHttp: { request: send },
  };
  vi.doMock('@capacitor/core', () => phone);
  vi.resetModules();
  const { sendRequest } = await import('./http.ts');
  const session = new AbortController();
  const asked = sendRequest({ ...request, signal: session.signal });
  session.abort();
  await expect(asked).rejects.toMatchObject({ reason: 'cancelled' });
  await expect(sendRequest({ ...request, signal: session.signal })).rejects.toThrow('cancelled');
  expect(send).toHaveBeenCalledOnce();
});
