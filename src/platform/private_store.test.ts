/*
 * Checks the private store against a played IndexedDB that keeps its data in memory.
 * `PlayedDatabase` is at once the factory, the opened database and the source of its requests, and
 * answers them through events as a browser would. `start` loads the store's module anew while the
 * database stays, which is how a restart of the app is played. Each test begins with an empty
 * database.
 */
import { beforeEach, expect, test, vi } from 'vitest';

// All other tests play it.
vi.unmock('./private_store.ts');

/** A browser's database, as far as the store needs one. */
class PlayedDatabase extends EventTarget {
  readonly #kept = new Map<string, unknown>();
  #isMade = false;
  #isOpen = false;
  isFull = false;

  open(): EventTarget {
    this.#isOpen = true;
    // The first opening fires 'upgradeneeded' before 'success', so the store can be created in
    // between. Until `createObjectStore` has run, `transaction` throws.
    return this.#answer(this, this.#isMade ? ['success'] : ['upgradeneeded', 'success']);
  }
  createObjectStore(): void {
    this.#isMade = true;
  }
  /** As browsers do when they need room. */
  end(): void {
    this.#isOpen = false;
    this.dispatchEvent(new Event('close'));
  }
  transaction() {
    if (!this.#isOpen || !this.#isMade) throw new DOMException('There is no such store.');
    const kept = this.#kept;
    const store = {
      put: (value: unknown, key: string) => this.#answer(this.#put(key, value)),
      get: (key: string) => this.#answer(kept.get(key)),
      getAllKeys: () => this.#answer([...kept.keys()]),
      delete: (key: string) => this.#answer(void kept.delete(key)),
      clear: () => this.#answer(kept.clear()),
    };
    const transaction = Object.assign(new EventTarget(), {
      objectStore: () => store,
      // The transaction ends only when it is committed. When the database is full, its requests
      // still succeed and the transaction aborts afterwards, so a caller that trusts the request
      // alone would report a photo as kept.
      commit: () =>
        queueMicrotask(() => transaction.dispatchEvent(new Event(this.isFull ? 'abort' : 'complete'))),
    });
    return transaction;
  }
  /** WebKit forgets the bytes of the photos that lay there before. */
  #put(key: string, value: unknown): string {
    const { photos = [] } = (this.#kept.get(key) ?? {}) as { photos?: File[] };
    // `get` hands out the kept object itself, so files that a reader already holds lose their
    // bytes here as well, as soon as something else is written under the same key.
    for (const photo of photos) photo.text = () => Promise.reject(new Error('Gone'));
    this.#kept.set(key, structuredClone(value));
    return key;
  }
  #answer(result: unknown, events = ['success']): EventTarget {
    const request = Object.assign(new EventTarget(), { result });
    // Waits for a microtask so that the caller can add its listeners to the request first.
    queueMicrotask(() => events.forEach((name) => request.dispatchEvent(new Event(name))));
    return request;
  }
}

let database: PlayedDatabase;
beforeEach(() => {
  database = new PlayedDatabase();
  vi.stubGlobal('indexedDB', database);
});

/** The app begins anew. */
function start() {
  vi.resetModules();
  return import('./private_store.ts');
}

test('what is kept is there after a restart, until it is forgotten', async () => {
  const before = await start();
  const photo = { name: 'tent.jpg' };
  await before.keepPrivately('unsent sara: note', 'For the weekend');
  await before.keepPrivately('unsent sara: photo', photo);
  await before.keepPrivately('unsent noura: note', 'Hello');

  const store = await start();
  expect(await store.readAllPrivately('unsent sara')).toEqual([
    ['unsent sara: note', 'For the weekend'],
    ['unsent sara: photo', photo],
  ]);
  // Not awaited on purpose: an entry is forgotten while the reading is under way, and the reading
  // must still settle.
  const reading = store.readAllPrivately('unsent sara');
  await store.forgetPrivately('unsent sara: photo');
  await reading;
  expect(await store.readAllPrivately('unsent sara')).toHaveLength(1);
  await store.forgetEverythingPrivate();
  expect(await store.readAllPrivately('')).toEqual([]);
});

test('photos can still be read once what they were kept with is written again', async () => {
  const before = await start();
  const photo = new File(['A tent'], 'tent.jpg', { type: 'image/jpeg', lastModified: 5 });
  await before.keepPrivately('listing', { photos: [photo] });
  const store = await start();
  const [[, listing] = []] = (await store.readAllPrivately('listing')) as [string, { photos: [File] }][];
  // This writes over the key that `listing` was read from, which makes the stored file unreadable.
  // `kept` can only give its text if the store has handed out a photo that doesn't depend on it.
  await store.keepPrivately('listing', { ...listing, name: 'Tent' });
  const [kept] = listing?.photos ?? [];
  expect([await kept?.text(), kept?.name, kept?.type, kept?.lastModified]).toEqual([
    ...['A tent', 'tent.jpg', 'image/jpeg', 5],
  ]);
});

test('a store that the browser has closed is opened again', async () => {
  const store = await start();
  await store.keepPrivately('note', 'For the weekend');
  database.end();
  // The played database refuses transactions after `end`, so this succeeds only if the store calls
  // `open` again.
  expect(await store.readAllPrivately('note')).toEqual([['note', 'For the weekend']]);
});

test('a device without room for a photo says so, also when it has taken it at first', async () => {
  const { keepPrivately } = await start();
  expect(await keepPrivately('photo', 'A tent')).toBe(true);
  database.isFull = true;
  expect(await keepPrivately('photo', 'A larger tent')).toBe(false);
});

test('a store that can’t be read isn’t taken for an empty one', async () => {
  vi.stubGlobal('indexedDB', undefined);
  const { readAllPrivately } = await start();
  // Undefined stands for a store that couldn't be read; an empty one gives an empty list.
  expect(await readAllPrivately('')).toBeUndefined();
});

test('nobody waits for a store that says nothing, and once it opens it does what it was asked for', async () => {
  vi.useFakeTimers();
  // A request that fires nothing by itself, so opening hangs until the test dispatches its events.
  const opening = Object.assign(new EventTarget(), { result: database });
  vi.stubGlobal('indexedDB', { open: () => opening });
  const { forgetEverythingPrivate, keepPrivately, withTimeout, readAllPrivately } = await start();
  const forgotten = forgetEverythingPrivate();
  const reading = readAllPrivately('');
  const begun = withTimeout(reading);
  await vi.runAllTimersAsync();
  expect(await Promise.all([forgotten, begun])).toEqual([undefined, undefined]);
  // From then on at once.
  await forgetEverythingPrivate();
  // The clock is not moved again after `runAllTimersAsync`, so the `forgetEverythingPrivate` just
  // before could only settle without waiting for a timer. This call isn't awaited, as it has to
  // wait for the opening.
  void keepPrivately('listing', 'A tent');
  // Only marks the played database as open; the events that the store waits for come from
  // `opening`.
  database.open();
  for (const event of ['upgradeneeded', 'success']) opening.dispatchEvent(new Event(event));
  expect(await reading).toEqual([]);
  // The entry is there, so the delayed work ran in the order it was asked for: both clearings came
  // before the listing was kept.
  expect(await readAllPrivately('')).toEqual([['listing', 'A tent']]);
});
