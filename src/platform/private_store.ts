/**
 * Keeps larger things for a while, photos among them, where only this app can read them. Never fails: a device without
 * room or without such a store keeps nothing.
 */

const name = 'zumbal.private';

let opened: Promise<IDBDatabase> | undefined;

/** Stays open: what is kept at the app's last moment has no time to wait for it. */
function openDatabase(): Promise<IDBDatabase> {
  if (opened) return opened;
  const opening = indexedDB.open(name, 1);
  opening.addEventListener('upgradeneeded', () => opening.result.createObjectStore(name));
  opened = outcomeOf(opening);
  opened.then((database) => database.addEventListener('close', forgetDatabase), forgetDatabase);
  return opened;
}

function forgetDatabase(): void {
  opened = undefined;
}

/** Not longer than the splash stays. */
const timeout = 3000;
let silence: Promise<undefined> | undefined;

/**
 * For whoever can't go on before the store has answered: some browsers take long to open it, or never do. Once it has said
 * nothing for so long, nobody waits until it does. What was asked for is done all the same, however late.
 */
export function withTimeout<Result>(asked: Promise<Result>): Promise<Result | undefined> {
  silence ??= new Promise((resolve) => {
    setTimeout(resolve, timeout);
  });
  void asked.then(() => {
    silence = undefined;
  });
  return Promise.race([asked, silence]);
}

function outcomeOf<Result>(request: IDBRequest<Result>): Promise<Result> {
  return new Promise((resolve, reject) => {
    request.addEventListener('success', () => resolve(request.result));
    request.addEventListener('error', () => reject(request.error as Error));
  });
}

/** A device without room may find that out only at the end. */
function endOf(transaction: IDBTransaction): Promise<void> {
  return new Promise((resolve, reject) => {
    transaction.addEventListener('complete', () => resolve());
    transaction.addEventListener('abort', () => reject(transaction.error as Error));
  });
}

async function askStore<Result>(
  mode: IDBTransactionMode,
  ask: (store: IDBObjectStore) => IDBRequest<Result>,
): Promise<Result | undefined> {
  try {
    const transaction = (await openDatabase()).transaction(name, mode);
    const asked = outcomeOf(ask(transaction.objectStore(name)));
    const ended = endOf(transaction);
    transaction.commit();
    return (await Promise.all([asked, ended]))[0];
  } catch {
    return undefined;
  }
}

/** False when the device couldn't. */
export async function keepPrivately(key: string, value: unknown): Promise<boolean> {
  return (await askStore('readwrite', (store) => store.put(value, key))) !== undefined;
}

/** WebKit takes away the bytes of a photo that was read as soon as its key is written again: the app needs its own copy. */
async function withOwnPhotos(value: unknown): Promise<unknown> {
  if (value instanceof File) {
    const { name: fileName, type, lastModified } = value;
    return value.arrayBuffer().then(
      (bytes) => new File([bytes], fileName, { type, lastModified }),
      // The member is told so when they send it.
      () => value,
    );
  }
  if (Array.isArray(value)) return Promise.all(value.map(withOwnPhotos));
  if (typeof value !== 'object' || value === null) return value;
  const entries = Object.entries(value).map(async ([key, each]) => [key, await withOwnPhotos(each)] as const);
  return Object.fromEntries(await Promise.all(entries));
}

/** All whose keys begin like this, with their keys. Undefined when the store can't be read. */
export async function readAllPrivately(prefix: string): Promise<[key: string, value: unknown][] | undefined> {
  const keys = await askStore('readonly', (store) => store.getAllKeys());
  if (!keys) return undefined;
  const wanted = keys.filter((key) => typeof key === 'string').filter((key) => key.startsWith(prefix));
  const entries = await Promise.all(
    wanted.map(async (key): Promise<[string, unknown]> => {
      const value = await askStore('readonly', (store) => store.get(key));
      return [key, await withOwnPhotos(value)];
    }),
  );
  // Some may have been forgotten meanwhile.
  return entries.filter(([, value]) => value !== undefined);
}

export async function forgetPrivately(key: string): Promise<void> {
  await askStore('readwrite', (store) => store.delete(key));
}

export async function forgetEverythingPrivate(): Promise<void> {
  await withTimeout(askStore('readwrite', (store) => store.clear()));
}
