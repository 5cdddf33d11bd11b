import { appValues } from '#core/app_state.ts';
import { settings } from '#core/settings.ts';
import { sendRequest } from '#platform/http.ts';

import { type Endpoint, type EndpointName, endpoints } from './endpoints.ts';
import { mapNetworkError, RefusedStatus } from './failure.ts';
import { type Of, UnreadableValue } from './models/record.ts';

type Endpoints = typeof endpoints;
type ReplyOf<Name extends EndpointName> = Of<Endpoints[Name]['reply']>;
type DataOf<Reply> = Reply extends { data: infer Data } ? Data : undefined;

type QueryOf<Row> = Row extends { query: infer Query }
  ? {
      query?: {
        [Key in keyof Query]?: Query[Key] extends { decode(value: unknown): infer Value } ? Value : never;
      };
    }
  : unknown;
type BodyOf<Row> = Row extends { body: { write(body: infer Body): unknown } } ? { body: Body } : unknown;
type PathEndOf<Row> = Row extends { pathEnd: unknown } ? { pathEnd: string } : unknown;

type Input<Name extends EndpointName> = QueryOf<Endpoints[Name]> &
  BodyOf<Endpoints[Name]> &
  PathEndOf<Endpoints[Name]> & { signal?: AbortSignal };

export type BackendAnswer<Name extends EndpointName> =
  | { ok: true; reply: ReplyOf<Name>; data: DataOf<ReplyOf<Name>> }
  | {
      ok: false;
      /** Ready to show, in the language of the moment. */
      message: string;
      /** 401 when the token is refused. None when no reply came. */
      status?: number;
      /** What the back end said, when it refused in its own words. */
      reply?: ReplyOf<Name>;
    };

let backendOrigin = withoutSlash(settings.backendAddress);

function withoutSlash(address: string): string {
  return address.replace(/\/$/, '');
}

/** For tests: the address of the server that stands in for the back end and for the services beside it. */
export function reachBackendAt(address: string): void {
  backendOrigin = withoutSlash(address);
}

/** Each service gets its own headers and never those of another one. */
const clients = {
  backend: () => ({
    address: '/',
    headers: { token: appValues.tokenHeaderValue, lang: appValues.langHeaderValue },
  }),
  /** The back end hands these on to the card gateway, whose secret key only the back end has. */
  cardRelay: () => ({ ...clients.backend(), address: '/api/CardGateway/' }),
  cardGateway: () => ({
    address: settings.cardGatewayAddress,
    headers: { authorization: settings.serviceKeys.checkout_public },
  }),
};

type Query = Readonly<Record<string, string | number | boolean | null>>;

/** The query in the table's order; what has no value is left out with its key. */
function queryText(endpoint: Endpoint, query: Query = {}): string {
  const given = Object.keys(endpoint.query ?? {}).flatMap((key) =>
    query[key] == null ? [] : [[key, String(query[key])]],
  );
  return given.length > 0 ? `?${new URLSearchParams(given).toString()}` : '';
}

/** "@" and "+" are plain characters in a path, unlike in a query. */
function pathSegment(text: string): string {
  return encodeURIComponent(text).replaceAll('%40', '@').replaceAll('%2B', '+');
}

interface AnyInput {
  query?: Query;
  body?: never;
  pathEnd?: string;
  signal?: AbortSignal;
}

async function request(endpoint: Endpoint, { query, body, pathEnd = '', signal }: AnyInput) {
  const { address, headers } = clients[endpoint.service ?? 'backend']();
  const base = address.startsWith('/') ? backendOrigin + address : address;
  const isPost = endpoint.method === 'POST';
  const { status, body: text } = await sendRequest({
    method: endpoint.method,
    address: base + endpoint.path + pathSegment(pathEnd) + queryText(endpoint, query),
    headers: isPost ? { 'content-type': 'application/json; charset=utf-8', ...headers } : headers,
    ...(isPost && { body: JSON.stringify(endpoint.body?.write(body as never) ?? {}) }),
    ...(signal && { signal }),
  });
  if (status >= 500) throw new RefusedStatus(status);
  return { status, text };
}

function succeeded(endpoint: Endpoint, httpStatus: number, reply: unknown): boolean {
  // The card gateway has no envelope: its HTTP status speaks.
  if (endpoint.service) return httpStatus >= 200 && httpStatus < 300;
  return (reply as { status: number | null }).status === (endpoint.succeedsWith ?? 200);
}

/**
 * Calls an endpoint of the table. It never throws: whatever goes wrong comes back as an answer that isn't `ok`, with
 * the message to show.
 */
export async function callBackend<Name extends EndpointName>(
  name: Name,
  ...[input]: object extends Input<Name> ? [input?: Input<Name>] : [input: Input<Name>]
): Promise<BackendAnswer<Name>> {
  const endpoint: Endpoint = endpoints[name];
  let httpStatus: number | undefined;
  try {
    const answered = await request(endpoint, (input ?? {}) as AnyInput);
    httpStatus = answered.status;
    const reply = endpoint.reply.read(JSON.parse(answered.text)) as ReplyOf<Name>;
    if (succeeded(endpoint, httpStatus, reply)) {
      return { ok: true, reply, data: (reply as { data?: unknown }).data as DataOf<ReplyOf<Name>> };
    }
    const { message, status } = reply as { message?: string | null; status?: unknown };
    return {
      ok: false,
      message: mapNetworkError(message),
      status: httpStatus !== 401 && typeof status === 'number' ? status : httpStatus,
      reply,
    };
  } catch (error) {
    if (error instanceof UnreadableValue) console.debug(`${name}: ${error.message} at "${error.place}"`);
    const status = error instanceof RefusedStatus ? error.status : httpStatus;
    return { ok: false, message: mapNetworkError(error), ...(status !== undefined && { status }) };
  }
}
