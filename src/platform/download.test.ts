/*
 * Checks how a download ends: with a picture, as 'gone' or as 'out of reach'. Most tests take the
 * browser's way, with a stubbed `fetch` and a fake clock; the last one loads the module again as
 * on a phone, with a stubbed native client. `outcomeOf` turns a picture into its size, so that one
 * value tells either result.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { downloadPicture } from './download.ts';

beforeEach(() => void vi.useFakeTimers());

/** Sends a part every ten seconds; after the last one it says nothing more, or ends. */
function answerWith(parts: number, ends: boolean, type = 'image/png'): void {
  vi.stubGlobal('fetch', async (_address: string, { signal, cache }: RequestInit) => {
    // As browsers do where an `<img>` has brought the picture of another host into the cache.
    if (cache !== 'no-cache') throw new TypeError('Failed to fetch');
    let sent = 0;
    const body = new ReadableStream({
      async pull(stream) {
        await new Promise((next, stop) => {
          // Ten seconds stay below the 15 that a silent line is given. After the last part the
          // stream closes at once, or waits an hour that only an abort cuts short.
          setTimeout(next, sent < parts ? 10_000 : ends ? 0 : 3_600_000);
          // The stub has to heed the signal itself: this rejection breaks the stream, and with it
          // the read that is waiting.
          signal?.addEventListener('abort', () => stop(new Error('Aborted')));
        });
        sent += 1;
        if (sent > parts) stream.close();
        else stream.enqueue(new Uint8Array(2));
      },
    });
    return new Response(body, type ? { headers: { 'content-type': type } } : {});
  });
}

const outcomeOf = async (): Promise<string | number> => {
  const download = downloadPicture('https://zumbal.example/photo.png');
  // The clock has to move before the download is awaited, since nothing else moves it. Ninety
  // seconds outlast both the 50 of five parts and the 25 of a stall after one.
  await vi.advanceTimersByTimeAsync(90_000);
  const picture = await download;
  return typeof picture === 'string' ? picture : picture.size;
};

test('a slow picture comes, one that stalls is given up', async () => {
  answerWith(5, true);
  // Five parts of two bytes make 10. They take far more than 15 seconds together, but each part
  // starts the wait anew.
  expect(await outcomeOf()).toBe(10);
  answerWith(1, false);
  expect(await outcomeOf()).toBe('out of reach');
});

// Replies are functions, so that the rejected one comes into being only when `fetch` is called and
// somebody handles it.
test.each([
  [() => new Response('Gone', { status: 404 }), 'gone'],
  [() => new Response('<html>', { headers: { 'content-type': 'text/html' } }), 'gone'],
  [() => new Response('{}', { headers: { 'content-type': 'application/json' } }), 'gone'],
  [() => new Response('', { status: 503 }), 'out of reach'],
  [() => Promise.reject(new TypeError('No connection')), 'out of reach'],
])('what comes in place of a picture: %s means "%s"', async (reply, outcome) => {
  vi.stubGlobal('fetch', async () => reply());
  expect(await outcomeOf()).toBe(outcome);
});

test.each(['application/octet-stream', 'binary/octet-stream', ''])(
  'a picture that its host calls "%s" comes',
  async (type) => {
    // With an empty type the response has no such header; the blob's type is then empty, which
    // counts as a picture too.
    answerWith(1, true, type);
    expect(await outcomeOf()).toBe(2);
  },
);

test.each([
  [
    'comes',
    { status: 200, headers: { 'Content-Type': 'image/png' }, data: btoa('photo') },
    'image/png photo',
  ],
  ['is gone', { status: 404, headers: { 'Content-Type': 'image/png' }, data: 'not found' }, 'gone'],
  ['is a page', { status: 200, headers: { 'Content-Type': 'text/html' }, data: btoa('<p>') }, 'gone'],
  ['is out of reach', { status: 500, headers: {}, data: '' }, 'out of reach'],
])('a phone’s picture %s', async (_what, reply, outcome) => {
  vi.useRealTimers();
  const get = vi.fn(async () => reply);
  vi.doMock('@capacitor/core', () => ({
    Capacitor: { isNativePlatform: () => true },
    CapacitorHttp: { get },
  }));
  // The module was imported above as for a browser. Without this reset the next import would
  // return that one, and the mock of a phone would change nothing.
  vi.resetModules();
  const phone = await import('./download.ts');
  const picture = await phone.downloadPicture('https://pictures.example/1.png');
  expect(typeof picture === 'string' ? picture : `${picture.type} ${await picture.text()}`).toBe(outcome);
  expect(get).toHaveBeenCalledWith({
    url: 'https://pictures.example/1.png',
    responseType: 'blob',
    connectTimeout: 15_000,
    readTimeout: 15_000,
  });
});
