import { existsSync, mkdirSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { dirname } from 'node:path';

import type { Backend } from './backend.ts';
import { fillMarket } from './market/fill.ts';
import { startTime } from './orders/time.ts';
import { openOutbox } from './outbox.ts';
import { type Analytics, outsideServices } from './outside/index.ts';
import { openPictures } from './pictures.ts';
import { openPushes } from './pushes.ts';
import { routesOf } from './routes.ts';
import { makeStandIns } from './stand_ins.ts';
import { MarketInUse, Store } from './store.ts';

export interface StartOptions {
  /** The data file; ":memory:" for a market that ends with the process. */
  readonly data: string;
  /** A free one when it isn't given. */
  readonly port?: number;
  readonly host?: string;
  /** Forgets what the data file holds. */
  readonly fresh?: boolean;
  /** Fills a new market with so many items, for measuring. */
  readonly items?: number;
  /** Lets the market begin again at any time. */
  readonly restorable?: boolean;
  /** Signs the addresses of pictures anew with each answer, as cloud stores do. */
  readonly signsAddresses?: boolean;
  /** The built client. */
  readonly dist?: string;
  readonly print?: (line: string) => void;
}

export interface RunningBackend extends Backend {
  /** Without a slash at its end. */
  readonly url: string;
  readonly port: number;
  readonly analytics: Analytics;
  close(): Promise<void>;
}

const reasonsToBeginAnew = {
  earlier: 'This market is of an earlier version.',
  old: 'This market is over a week old: few requests and rentals are still open.',
};

export async function startLocalBackend(options: StartOptions): Promise<RunningBackend> {
  const { host = '127.0.0.1', port = 0, print = () => {} } = options;
  // The port comes first: whoever can't have it has lost nothing. Who asks by then waits until the market is there.
  const answering = Promise.withResolvers<ReturnType<typeof routesOf>>();
  answering.promise.catch(() => {});
  const server = createServer((request, response) => {
    answering.promise.then(
      (answer) => answer(request, response),
      () => response.destroy(),
    );
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, resolve);
  });

  async function stopListening(): Promise<void> {
    const closed = new Promise((resolve) => server.close(resolve));
    server.closeAllConnections();
    await closed;
  }

  try {
    const store = openStore(options);
    const market = await fillMarket(store, options.items);
    if (market === 'earlier' || market === 'old')
      print(`${reasonsToBeginAnew[market]} To begin with a new one: npm start -- --fresh`);
    if (options.restorable) store.remember();
    const outbox = openOutbox(store, print);
    const backend: Backend = {
      store,
      outbox,
      pushes: openPushes(outbox),
      pictures: openPictures(store, options.signsAddresses ?? false),
      standIns: makeStandIns(),
    };
    const stopTime = startTime(backend);
    const outside = outsideServices();
    answering.resolve(routesOf(backend, outside, options.dist));
    const { port: takenPort } = server.address() as AddressInfo;
    return {
      ...backend,
      url: `http://${host === '0.0.0.0' ? 'localhost' : host}:${takenPort}`,
      port: takenPort,
      analytics: outside.analytics,
      async close() {
        await stopListening();
        stopTime();
        store.close();
      },
    };
  } catch (failure) {
    answering.reject(failure);
    await stopListening();
    throw failure;
  }
}

function openStore({ data, fresh }: StartOptions): Store {
  if (data === ':memory:') return new Store(data);
  mkdirSync(dirname(data), { recursive: true });
  if (fresh) forget(data);
  return new Store(data);
}

/** Deletes a market, unless another process has it open. */
function forget(data: string): void {
  try {
    if (existsSync(data)) new Store(data).close();
  } catch (failure) {
    // A damaged one may go.
    if (failure instanceof MarketInUse) throw failure;
  }
  // SQLite keeps what it hasn't merged yet beside the file.
  for (const ending of ['', '-wal', '-shm']) rmSync(data + ending, { force: true });
}
