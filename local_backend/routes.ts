import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';

import { answerCall } from './api.ts';
import { isObject } from './api_request.ts';
import type { Backend } from './backend.ts';
import { relayToGateway } from './card_relay.ts';
import { memberOfToken } from './credentials.ts';
import { readJson, UnreadableBody } from './http/body.ts';
import { type Folder, serveFolder } from './http/files.ts';
import { jsonReply, pageReply, type Reply, send } from './http/reply.ts';
import { tryPush } from './notifications/try_push.ts';
import { plannedDays } from './orders/availability.ts';
import { letDaysPass } from './orders/time.ts';
import { outboxPage } from './outbox.ts';
import type { OutsideServices } from './outside/index.ts';
import { type Failure, withoutKey } from './stand_ins.ts';

/**
 * One request on its way through the routes. `address` keeps the query and the escapes, `path` is
 * decoded: "/a%20b" is "a b" there.
 */
interface Visit {
  readonly request: IncomingMessage;
  readonly response: ServerResponse;
  readonly address: URL;
  /** Without its first slash. */
  readonly path: string;
}

/** A reply to send, or nothing when the reply has been sent already, or never will be. */
type Route = (visit: Visit) => Promise<Reply | undefined> | Reply | undefined;

const missing = (what: string): Reply => jsonReply({ message: `There is no ${what}.`, status: 404 }, 404);

const aDay = () => 'public, max-age=86400';

export function routesOf(backend: Backend, outside: OutsideServices, dist: string | undefined) {
  const { outbox, pictures, pushes, standIns } = backend;
  const client = dist === undefined ? undefined : serveFolder(dist);
  const drawings = serveFolder(join(import.meta.dirname, 'pictures'), aDay);
  const icons = serveFolder(join(import.meta.dirname, 'icons'), aDay);

  /** By the first word of the path; everything else belongs to the client. */
  const routes: Readonly<Record<string, Route>> = {
    // Card calls begin with "api" too, so the longer prefix has to be tested before the rest goes
    // to `answerCall`.
    api: (visit) => (visit.path.startsWith('api/CardGateway/') ? relay(visit) : answerClient(visit)),

    outbox: () => pageReply(outboxPage(outbox.messages())),

    'outbox.json': ({ address }) => jsonReply(outbox.messages(address.searchParams.get('to') ?? undefined)),

    async pictures({ request, response, address, path }) {
      const file = path.slice('pictures/'.length);
      const width = address.searchParams.get('width');
      // "pictures/drill.png?width=200" is looked for as "200/drill.png" first and as "drill.png"
      // after that. Icons have no sizes, so their width is passed over.
      const found = file.startsWith('icons/')
        ? await icons.send(request, response, file.slice('icons/'.length))
        : // Small pictures are only there as they are.
          (width && (await drawings.send(request, response, `${Number(width)}/${file}`))) ||
          (await drawings.send(request, response, file));
      return found ? undefined : { status: 404 };
    },

    uploads({ address, path }) {
      const picture = pictures.read(path, address.searchParams.get('pass'));
      if (!picture) return { status: 404 };
      // A public picture may be kept for a year (31536000 seconds) without asking again, which
      // relies on its address keeping the same content. A private one is not to be stored by
      // browsers or caches.
      const headers = {
        'content-type': picture.mediaType,
        'cache-control': picture.isPrivate ? 'no-store' : 'public, max-age=31536000, immutable',
      };
      return { headers, body: picture.content };
    },

    async 'stand-ins'(visit) {
      const { request, response, address, path } = visit;
      // `connect` writes the head itself and keeps the line open for later pushes, so no reply may
      // follow.
      if (path.startsWith('stand-ins/push/')) {
        pushes.connect(path.slice('stand-ins/push/'.length), response);
        return undefined;
      }
      // Orders go around `unlessFailing`, so a failure that waits for another request can't hit
      // the one that controls it.
      if (path.startsWith('stand-ins/back-end/')) {
        const done = await control(request, path.slice('stand-ins/back-end/'.length));
        return done ?? missing(`${request.method} ${path}`);
      }
      return unlessFailing(
        visit,
        async () => (await outside.answer(request, address, path)) ?? missing(`${request.method} ${path}`),
      );
    },
  };

  /** The answer, unless a failure was asked for in its place. */
  async function unlessFailing(
    { response, path }: Visit,
    answer: (failure?: Failure) => Promise<Reply>,
  ): Promise<Reply | undefined> {
    // Taking a failure uses up one of its times, so this may run only once for a request.
    const failure = standIns.takeFailure(path);
    // The response is left untouched: the client waits until it gives up or the server closes its
    // connections.
    if (failure?.silent) return undefined;
    if (failure?.delay) await wait(failure.delay);
    // A ready-made reply keeps `answer` from running, so nothing is changed in the store. With
    // only a delay of 2000 there is no such reply, and the true answer is made after two seconds.
    const reply = (failure && failedReply(failure)) ?? (await answer(failure));
    // The answer is made before the wait, so its effects can already be seen while the client
    // still hears nothing.
    await failure?.heldUntil;
    if (failure?.dropped) return void response.destroy();
    return failure?.lost ? breakOff(response) : reply;
  }

  async function answerClient(visit: Visit): Promise<Reply | undefined> {
    const { request, address, path } = visit;
    // The body is read before a failure is taken: if that throws, the ordered failure stays for
    // the next request.
    const body = await readJson(request);
    return unlessFailing(visit, async (failure) => {
      // Defaults stand in for what wasn't sent: no token is an empty text, any language but "ar"
      // is English, and a body that is no object becomes an empty one.
      const answered = await answerCall(backend, {
        method: request.method ?? 'GET',
        path,
        token: String(request.headers['token'] ?? ''),
        language: request.headers['lang'] === 'ar' ? 'ar' : 'en',
        query: Object.fromEntries(address.searchParams),
        body: isObject(body) ? body : {},
        origin: address.origin,
      });
      if (!answered) return missing(`${request.method} ${path}`);
      // A token that isn't valid any more is told by HTTP too.
      const status = answered['status'] === 401 ? 401 : 200;
      // Any other status stays inside the envelope: an answer with status 409 still goes out as
      // HTTP 200.
      return jsonReply(failure?.without ? withoutKey(answered, failure.without) : answered, status);
    });
  }

  async function relay(visit: Visit): Promise<Reply | undefined> {
    const { request, path } = visit;
    // Whoever isn't signed in is turned away before the body is read, and uses up no ordered
    // failure.
    const member = memberOfToken(backend.store, String(request.headers['token'] ?? ''));
    if (!member) return jsonReply({ message: 'Please sign in first.', status: 401 }, 401);
    const body = await readJson(request);
    return unlessFailing(visit, async () => {
      const reply = await relayToGateway(backend.store, outside.cards, member, {
        method: request.method ?? 'GET',
        path: path.slice('api/CardGateway/'.length),
        body,
      });
      return reply ?? missing(`${request.method} ${path}`);
    });
  }

  async function control(request: IncomingMessage, action: string): Promise<Reply | undefined> {
    const order = await readJson(request);
    // Undefined becomes a 404 in the route, just as for an action that doesn't exist.
    if (request.method !== 'POST' || !isObject(order)) return undefined;
    switch (action) {
      case 'next':
        // `failNext` trims the path as a text and would throw without one. The other fields are
        // taken as they come.
        if (typeof order['path'] !== 'string')
          return jsonReply({ message: 'Say which "path" is to fail.' }, 400);
        standIns.failNext(order as unknown as Failure);
        break;
      case 'update': {
        const kind = (['none', 'soft', 'forced'] as const).find((each) => each === order['kind']);
        if (!kind) return jsonReply({ message: '"kind" is "none", "soft" or "forced".' }, 400);
        standIns.update = kind;
        break;
      }
      case 'push':
        if (!tryPush(backend, String(order['member']), String(order['target'])))
          return jsonReply({ message: '"member" is a first name, "target" where the push leads.' }, 400);
        break;
      case 'days': {
        // Without a count one day passes. 0, 2.5 and "3" are refused, and so is more than
        // `plannedDays`.
        const count = order['count'] ?? 1;
        if (typeof count !== 'number' || !Number.isInteger(count) || count < 1 || count > plannedDays)
          return jsonReply({ message: `"count" is a whole number of days up to ${plannedDays}.` }, 400);
        letDaysPass(backend, count);
        break;
      }
      case 'reset':
        standIns.reset();
        break;
      case 'restore':
        if (!backend.store.remembers)
          return jsonReply({ message: 'Only what is started with --restorable begins anew.' }, 400);
        // Ordered failures, the offered update and the analytics live outside the store, so
        // `restore` wouldn't take them back.
        standIns.reset();
        backend.store.restore();
        outside.analytics.forget();
        break;
      default:
        return undefined;
    }
    return jsonReply({ done: true });
  }

  return async (request: IncomingMessage, response: ServerResponse): Promise<void> => {
    const address = addressOf(request);
    if (!address) return send(request, response, jsonReply({ message: 'This is no address.' }, 400));
    // A signed address says until when it holds.
    const isOver = Number(address.searchParams.get('expires') ?? Infinity) < Date.now();
    // Both sides count milliseconds since 1970. An address without "expires" gets Infinity and
    // doesn't run out.
    if (isOver) return send(request, response, { status: 403 });
    const path = decodedPath(address);
    const [first = ''] = path.split('/');
    const visit = { request, response, address, path };
    // Looking only at own keys keeps a path such as "/constructor" from finding a function that
    // every object inherits.
    const route = Object.hasOwn(routes, first) ? routes[first] : undefined;
    try {
      const reply = route ? await route(visit) : await sendClient(client, visit);
      if (reply) await send(request, response, reply);
    } catch (failure) {
      await sendFailure(visit, failure);
    }
  };
}

async function sendFailure({ request, response, path }: Visit, failure: unknown): Promise<void> {
  // Whoever leaves in the middle of sending hears nothing either.
  if (response.headersSent || request.errored) {
    // Once the head is out, no other status can be sent; cutting the connection is the only way
    // left to show the failure.
    response.destroy();
  } else if (failure instanceof UnreadableBody) {
    await send(request, response, jsonReply({ message: failure.message, status: 400 }, 400));
  } else {
    // The client gets a general message only; the failure itself is told in the console.
    console.error(`${request.method} ${path}:`, failure);
    const message = 'The local back end failed. Its console tells why.';
    await send(request, response, jsonReply({ message, status: 500 }, 500));
  }
}

/** The whole address that was asked for; none when the request's first line or its "Host" make no sense. */
function addressOf({ url = '/', headers: { host = 'localhost' } }: IncomingMessage): URL | null {
  return URL.parse(url.startsWith('/') ? `http://${host}${url}` : url);
}

/** The path without its first slash; a path that can't be decoded leads nowhere. */
function decodedPath({ pathname }: URL): string {
  // `decodeURIComponent` throws on a broken escape such as "%zz", which `URL` lets through.
  try {
    return decodeURIComponent(pathname).replace(/^\/+/, '');
  } catch {
    return '\0';
  }
}

/**
 * The first that is given decides: refusal, then body, then status. With none of them the result
 * is undefined, and `unlessFailing` makes the true answer. A refusal has its status in the
 * envelope only.
 */
function failedReply({ status, body, refusal }: Failure): Reply | undefined {
  if (refusal !== undefined) return jsonReply({ data: null, message: refusal, status: status ?? 400 });
  if (typeof body === 'string') {
    return { status: status ?? 200, headers: { 'content-type': 'text/html; charset=utf-8' }, body };
  }
  if (body !== undefined) return jsonReply(body, status);
  return status === undefined
    ? undefined
    : jsonReply({ message: 'This failure was asked for.', status }, status);
}

/** Ends the reply in its middle. A browser that got nothing at all would quietly send the request once more. */
function breakOff(response: ServerResponse): undefined {
  // Two bytes are promised and one is sent, so the client can tell that the reply was cut. The
  // connection is destroyed in the callback, once the first byte has been handed on.
  response.writeHead(200, { 'content-type': 'application/json', 'content-length': 2 });
  response.write('{', () => response.destroy());
}

/** A page's address belongs to the client, which is one document; a missing picture or script stays missing. */
async function sendClient(
  client: Folder | undefined,
  { request, response, path }: Visit,
): Promise<Reply | undefined> {
  const headers = { 'content-type': 'text/plain; charset=utf-8' };
  if (!client)
    return { headers, body: 'The local back end runs, without the client. It is served with --dist.' };
  if (path && (await client.send(request, response, path))) return undefined;
  // "items/42" has no file ending and gets the client's document, which finds the page itself;
  // "logo.png" goes on to the 404.
  if (extname(path) === '' && (await client.send(request, response, 'index.html'))) return undefined;
  return { status: 404, headers, body: 'There is nothing here.' };
}
