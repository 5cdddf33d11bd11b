import { mkdirSync, rmSync } from 'node:fs';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { dirname, extname, join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { answerCall } from './api.ts';
import { isObject } from './api_request.ts';
import type { Backend } from './backend.ts';
import { readJson, UnreadableBody } from './http/body.ts';
import { type Folder, serveFolder } from './http/files.ts';
import { jsonReply, pageReply, type Reply, send } from './http/reply.ts';
import { fillMarket } from './market/fill.ts';
import { openOutbox, outboxPage } from './outbox.ts';
import { type Analytics, outsideServices } from './outside/index.ts';
import { openPictures } from './pictures.ts';
import { type Failure, makeStandIns, withoutKey } from './stand_ins.ts';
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
  const { host = '127.0.0.1', print = () => {} } = options;
  const store = openStore(options);
  const backend: Backend = {
    store,
    outbox: openOutbox(store, print),
    pictures: openPictures(store),
    standIns: makeStandIns(),
  };
  await fillMarket(store, options.items);

  const outside = outsideServices();
  const pictures = serveFolder(join(import.meta.dirname, 'pictures'), () => 'public, max-age=86400');
  const icons = serveFolder(join(import.meta.dirname, 'icons'), () => 'public, max-age=86400');
  const client = options.dist ? serveFolder(options.dist) : undefined;

  const server = createServer((request, response) => {
    route(request, response).catch(async (failure: unknown) => {
      if (response.headersSent) return response.destroy();
      if (failure instanceof UnreadableBody) {
        return send(request, response, jsonReply({ message: failure.message, status: 400 }, 400));
      }
      console.error(`${request.method} ${request.url?.split('?')[0]}:`, failure);
      return send(
        request,
        response,
        jsonReply({ message: 'The local back end failed. Its console tells why.', status: 500 }, 500),
      );
    });
  });

  async function route(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const address = new URL(request.url ?? '/', `http://${request.headers.host ?? 'localhost'}`);
    const path = decodedPath(address);
    const [first = '', second = ''] = path.split('/');

    if (first === 'api') return answerClient(request, response, address, path);
    if (first === 'outbox') return send(request, response, pageReply(outboxPage(backend.outbox.messages())));
    if (first === 'outbox.json') {
      return send(
        request,
        response,
        jsonReply(backend.outbox.messages(address.searchParams.get('to') ?? undefined)),
      );
    }
    if (first === 'uploads') return send(request, response, uploadReply(backend, second));
    if (first === 'stand-ins') {
      const reply = await (second === 'back-end'
        ? control(request, path)
        : outside.answer(request, address, path));
      return send(request, response, reply ?? jsonReply({ message: `There is no ${path}.` }, 404));
    }
    if (first === 'pictures') {
      const [folder, file] =
        second === 'icons'
          ? [icons, path.slice('pictures/icons/'.length)]
          : [pictures, path.slice('pictures/'.length)];
      if (await folder.send(request, response, file)) return undefined;
      return send(request, response, { status: 404 });
    }
    return sendClient(client, request, response, path);
  }

  async function answerClient(
    request: IncomingMessage,
    response: ServerResponse,
    address: URL,
    path: string,
  ): Promise<void> {
    const failure = backend.standIns.takeFailure(path);
    const body = await readJson(request);
    if (failure?.silent) return;
    if (failure?.delay) await wait(failure.delay);
    const reply = failure && failedReply(failure);
    if (reply) return send(request, response, reply);

    const answered = await answerCall(backend, {
      method: request.method ?? 'GET',
      path,
      token: String(request.headers['token'] ?? ''),
      language: request.headers['lang'] === 'ar' ? 'ar' : 'en',
      query: Object.fromEntries(address.searchParams),
      body: isObject(body) ? body : {},
      origin: address.origin,
    });
    if (!answered)
      return send(
        request,
        response,
        jsonReply({ message: `There is no ${request.method} ${path}.`, status: 404 }, 404),
      );
    return send(
      request,
      response,
      jsonReply(failure?.without ? withoutKey(answered, failure.without) : answered),
    );
  }

  async function control(request: IncomingMessage, path: string): Promise<Reply | undefined> {
    const order = await readJson(request);
    if (request.method !== 'POST' || !isObject(order)) return undefined;
    if (path === 'stand-ins/back-end/next') {
      if (typeof order['path'] !== 'string')
        return jsonReply({ message: 'Say which "path" is to fail.' }, 400);
      backend.standIns.failNext(order as unknown as Failure);
    } else if (path === 'stand-ins/back-end/update') {
      const kind = (['none', 'soft', 'forced'] as const).find((each) => each === order['kind']);
      if (!kind) return jsonReply({ message: '"kind" is "none", "soft" or "forced".' }, 400);
      backend.standIns.update = kind;
    } else if (path === 'stand-ins/back-end/reset') {
      backend.standIns.reset();
    } else {
      return undefined;
    }
    return jsonReply({ done: true });
  }

  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(options.port ?? 0, host, resolve);
  });
  const { port } = server.address() as AddressInfo;

  return {
    ...backend,
    url: `http://${host === '0.0.0.0' ? 'localhost' : host}:${port}`,
    analytics: outside.analytics,
    async close() {
      const closed = new Promise((resolve) => server.close(resolve));
      server.closeAllConnections();
      await closed;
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

/** The path without its first slash; a path that can't be decoded leads nowhere. */
function decodedPath({ pathname }: URL): string {
  try {
    return decodeURIComponent(pathname).replace(/^\/+/, '');
  } catch {
    return '\0';
  }
}

function uploadReply({ pictures }: Backend, id: string): Reply {
  const picture = pictures.read(id);
  if (!picture) return { status: 404 };
  return {
    headers: { 'content-type': picture.mediaType, 'cache-control': 'public, max-age=31536000, immutable' },
    body: picture.content,
  };
}

function failedReply({ status, body, refusal }: Failure): Reply | undefined {
  if (refusal !== undefined) return jsonReply({ data: null, message: refusal, status: status ?? 400 });
  if (typeof body === 'string')
    return { status: status ?? 200, headers: { 'content-type': 'text/html; charset=utf-8' }, body };
  if (body !== undefined) return jsonReply(body, status);
  return status === undefined
    ? undefined
    : jsonReply({ message: 'This failure was asked for.', status }, status);
}

/** A page's address belongs to the client, which is one document; a missing picture or script stays missing. */
async function sendClient(
  client: Folder | undefined,
  request: IncomingMessage,
  response: ServerResponse,
  path: string,
) {
  if (client && path && (await client.send(request, response, path))) return;
  if (client && extname(path) === '' && (await client.send(request, response, 'index.html'))) return;
  const text = client
    ? 'There is nothing here.'
    : 'The local back end runs. Start the client to see the market.';
  await send(request, response, {
    status: client ? 404 : 200,
    headers: { 'content-type': 'text/plain; charset=utf-8' },
    body: text,
  });
}
