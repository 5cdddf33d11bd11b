import { mkdirSync, rmSync } from 'node:fs';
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
import { Store } from './store.ts';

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
  /** The built client. */
  readonly dist?: string;
  readonly print?: (line: string) => void;
}

export interface RunningBackend extends Backend {
  /** Without a slash at its end. */
  readonly url: string;
  readonly analytics: Analytics;
  close(): Promise<void>;
}

export async function startLocalBackend(options: StartOptions): Promise<RunningBackend> {
  const { host = '127.0.0.1', port = 0, print = () => {} } = options;
  const store = openStore(options);
  await fillMarket(store, options.items);
  if (options.restorable) store.remember();
  const outbox = openOutbox(store, print);
  const backend: Backend = {
    store,
    outbox,
    pushes: openPushes(outbox),
    pictures: openPictures(store),
    standIns: makeStandIns(),
  };
  const stopTime = startTime(backend);
  const outside = outsideServices();
  const answer = routesOf(backend, outside, options.dist);
  const server = createServer((request, response) => void answer(request, response));
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, resolve);
  });

  return {
    ...backend,
    url: `http://${host === '0.0.0.0' ? 'localhost' : host}:${(server.address() as AddressInfo).port}`,
    analytics: outside.analytics,
    async close() {
      const closed = new Promise((resolve) => server.close(resolve));
      server.closeAllConnections();
      await closed;
      stopTime();
      store.close();
    },
  };
}

function openStore({ data, fresh }: StartOptions): Store {
  if (data !== ':memory:') {
    mkdirSync(dirname(data), { recursive: true });
    // SQLite keeps what it hasn't merged yet beside the file.
    if (fresh) for (const ending of ['', '-wal', '-shm']) rmSync(data + ending, { force: true });
  }
  return new Store(data);
}
