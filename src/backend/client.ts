import { setMarketClock } from '#core/market_time.ts';
import { type Session, currentSession, refuseToken } from '#core/session.ts';
import { settings } from '#core/settings.ts';
import { sendRequest } from '#platform/http.ts';

import { noteAnswer, noteChange, untilUpToDate } from './changes.ts';
import { type Endpoint, type EndpointName, endpoints } from './endpoints.ts';
import { isAnswered, mapNetworkError, RefusedStatus } from './failure.ts';
import { type JsonObject, type Of, readLeniently, UnreadableValue } from './models/record.ts';
import { askTogether, sendInTurn } from './order_of_requests.ts';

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

interface Sending {
  /** Requests with the same word here are sent one after the other, in the order of the member's taps. */
  queue?: string;
  /** Hears which share of a long body has been sent, 0 to 1. */
  onSent?: (share: number) => void;
  /** For what counts as read once it is asked for: whether somebody still looks at it. */
  isInSight?: () => boolean;
}

type Input<Name extends EndpointName> = QueryOf<Endpoints[Name]> &
  BodyOf<Endpoints[Name]> &
  PathEndOf<Endpoints[Name]> &
  Sending;
type Arguments<Name extends EndpointName> =
  object extends Input<Name> ? [input?: Input<Name>] : [input: Input<Name>];

export interface Done<Reply, Data> {
  kind: 'done';
  reply: Reply;
  data: Data;
}

/** The back end has answered, but not with what was asked for. */
export interface Refused<Reply = unknown> {
  kind: 'refused';
  /** Ready to show, in the language of the moment. What the back end itself has said, if anything, is in the reply. */
  message: string;
  /** The reply's own, or that of HTTP where a service has none. */
  status: number | null;
  reply: Reply;
}

/** No answer that the app can read: nobody knows whether the request was carried out. */
export interface Unreachable {
  kind: 'unreachable';
  message: string;
  /** By something that isn't the back end in its usual state. */
  isAnswered: boolean;
  reply?: undefined;
}

export type BackendAnswer<Name extends EndpointName> =
  | Done<ReplyOf<Name>, DataOf<ReplyOf<Name>>>
  | Refused<ReplyOf<Name>>
  | Unreachable;

export type DataAnswer<Name extends EndpointName> =
  | Done<ReplyOf<Name>, NonNullable<DataOf<ReplyOf<Name>>>>
  | Refused<ReplyOf<Name>>
  | Unreachable;

let backendOrigin = withoutSlash(settings.backendAddress);

function withoutSlash(address: string): string {
  return address.replace(/\/$/, '');
}

/** For tests and scripts: the address of the server that answers as the back end, and as the services beside it. */
export function reachBackendAt(address: string): void {
  backendOrigin = withoutSlash(address);
}

/** Each service gets its own headers and never those of another one. */
const clients = {
  backend: ({ token, language }: Session) => ({ address: '/', headers: { token, lang: language } }),
  /** The back end hands these on to the card gateway, whose secret key only the back end has. */
  cardRelay: (session: Session) => ({ ...clients.backend(session), address: '/api/CardGateway/' }),
  cardGateway: () => ({
    address: settings.cardGatewayAddress,
    headers: { authorization: settings.serviceKeys.checkout_public },
  }),
  maps: () => ({ address: settings.mapsAddress, headers: {} }),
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

interface AnyInput extends Sending {
  query?: Query;
  body?: never;
  pathEnd?: string;
}

async function request(
  endpoint: Endpoint,
  session: Session,
  { query, body, pathEnd = '', onSent }: AnyInput,
) {
  const { address, headers } = clients[endpoint.service ?? 'backend'](session);
  const base = address.startsWith('/') ? backendOrigin + address : address;
  const { method = 'POST' } = endpoint;
  const isPost = method === 'POST';
  const question = {
    method,
    address: base + endpoint.path + pathSegment(pathEnd) + queryText(endpoint, query),
    headers: isPost ? { 'content-type': 'application/json; charset=utf-8', ...headers } : headers,
    ...(isPost && { body: JSON.stringify(endpoint.body?.write(body as never) ?? {}) }),
  };
  const send = () => sendRequest({ ...question, signal: session.end, onSent, timeout: endpoint.timeout });
  const askedAt = Date.now();
  const reply = await (endpoint.shows ? askTogether(JSON.stringify(question), send) : send());
  // A hotel's login page, which comes in the place of any answer, has a clock of its own.
  if (!endpoint.service && reply.body.startsWith('{')) setMarketClock(reply.headers['date'], askedAt);
  return { status: reply.status, text: reply.body };
}

/** What most replies have; the card gateway's have none of it. */
interface Envelope {
  message?: string | null;
  status?: unknown;
  data?: unknown;
}

type Judgement = (endpoint: Endpoint, httpStatus: number, reply: Envelope) => boolean;

const byStatus: Judgement = (endpoint, httpStatus, reply) =>
  // The card gateway has no envelope: its HTTP status speaks.
  endpoint.service ? httpStatus >= 200 && httpStatus < 300 : reply.status === (endpoint.succeedsWith ?? 200);

const byData: Judgement = (_endpoint, _httpStatus, { data }) => data != null;

/** The gateway spells what it complains about in two ways. Some of its replies are empty. */
function readGatewayReply(text: string): unknown {
  const reply = JSON.parse(text || '{}') as { errorCodes?: unknown; error_codes?: unknown };
  const codes = reply.error_codes ?? reply.errorCodes;
  return codes === undefined ? reply : { ...reply, error_codes: codes, errorCodes: codes };
}

/** A refusal keeps its reason, whatever stands in the place of data or of a list of errors. */
function readReply(endpoint: Endpoint, text: string): Envelope {
  const { service, reply, succeedsWith = 200, mayBeEmpty, confirmedBy } = endpoint;
  // Some refusals of the card gateway are nothing but an HTTP status.
  if (service) return reply.read(readGatewayReply(text)) as Envelope;
  const json = JSON.parse(text) as JsonObject;
  const { status, data } = json;
  const isSuccess = status === succeedsWith;
  const hasData = Object.keys(Object(data)).length > 0;
  if (typeof status === 'number' && !isSuccess) {
    return readLeniently(reply, hasData ? json : { ...json, data: null }) as Envelope;
  }
  const read = reply.read(isSuccess && mayBeEmpty && !hasData ? { ...json, data: {} } : json) as Envelope;
  const told = read.data as JsonObject | null;
  // What the data says of itself comes before the reply's own words. A wrong code has status 0.
  if (!confirmedBy || told?.[confirmedBy] !== false) return read;
  return { ...read, ...told, status: told['status'] === succeedsWith ? 0 : (told['status'] ?? 0) };
}

/** Status 401 may tell of a wrong code or password: only when `GetUserInfo` is refused, too, has the sign-in ended. */
async function checkSignIn(name: EndpointName, session: Session): Promise<void> {
  if (name === 'getUserInfo') return refuseToken(session);
  if (session.token === '') return;
  const { kind } = await ask('getUserInfo', session, {}, byStatus);
  // A question has no code that could be wrong: as long as nobody knows about the sign-in, it has no answer.
  if (kind === 'unreachable' && 'shows' in endpoints[name]) throw new RefusedStatus(401);
}

type AnyAnswer = Done<unknown, unknown> | Refused | Unreachable;

async function ask(
  name: EndpointName,
  session: Session,
  input: AnyInput,
  isDone: Judgement,
): Promise<AnyAnswer> {
  const endpoint: Endpoint = endpoints[name];
  try {
    const { status: httpStatus, text } = await request(endpoint, session, input);
    session.end.throwIfAborted();
    if (httpStatus === 401) await checkSignIn(name, session);
    if (httpStatus >= 500) throw new RefusedStatus(httpStatus);
    const reply = readReply(endpoint, text);
    if (httpStatus !== 401 && isDone(endpoint, httpStatus, reply)) {
      return { kind: 'done', reply, data: reply.data };
    }
    const { status = httpStatus } = reply;
    // Some back ends say it in the reply alone.
    if (status === 401 && httpStatus !== 401) await checkSignIn(name, session);
    session.end.throwIfAborted();
    // "Success" is no reason why nothing has come.
    const reason = byStatus(endpoint, httpStatus, reply) ? null : reply.message;
    return {
      kind: 'refused',
      message: mapNetworkError(reason),
      status: typeof status === 'number' ? status : null,
      reply,
    };
  } catch (error) {
    session.end.throwIfAborted();
    if (error instanceof UnreadableValue) console.debug(`${name}: ${error.message}`);
    return { kind: 'unreachable', message: mapNetworkError(error), isAnswered: isAnswered(error) };
  }
}

async function askInSession(name: EndpointName, input: AnyInput = {}, isDone: Judgement): Promise<AnyAnswer> {
  const session = currentSession();
  const { changes, shows, isRepeatable, listedBy }: Endpoint = endpoints[name];
  const send = async (): Promise<AnyAnswer> => {
    const answer = await ask(name, session, input, isDone);
    const isLost = answer.kind === 'unreachable' && !answer.isAnswered;
    return isRepeatable && isLost ? ask(name, session, input, isDone) : answer;
  };
  const answer = await (shows
    ? untilUpToDate(shows, send, input.isInSight)
    : input.queue
      ? sendInTurn(input.queue, session, send)
      : send());
  if (changes) noteChange(...[changes].flat());
  if (shows && answer.kind === 'done') noteAnswer(shows, answer.data);
  const isListMissing = answer.kind === 'done' && !Object.values(Object(answer.data)).some(Boolean);
  return listedBy && isListMissing ? askInSession(listedBy, {}, byStatus) : answer;
}

/**
 * Calls an endpoint of the table. What goes wrong comes back as an answer with the message to show; the only error
 * that it throws is `SessionEnded`, so that whatever was to be done with the answer isn't done for somebody else.
 */
export function callBackend<Name extends EndpointName>(
  name: Name,
  ...[input]: Arguments<Name>
): Promise<BackendAnswer<Name>> {
  return askInSession(name, input as AnyInput, byStatus) as Promise<BackendAnswer<Name>>;
}

/** `callBackend` for whoever wants the data and nothing else: with it the call is done, whatever the "status". */
export function fetchData<Name extends EndpointName>(
  name: Name,
  ...[input]: Arguments<Name>
): Promise<DataAnswer<Name>> {
  return askInSession(name, input as AnyInput, byData) as Promise<DataAnswer<Name>>;
}
