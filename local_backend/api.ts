/*
 * Takes a call that is already parsed, finds its endpoint, lets the handler answer and wraps the
 * outcome in the one form that replies have. A refusal, from the sign-in check or from a handler,
 * becomes a reply with its own status; any other failure goes on to the caller. Before a reply
 * leaves, it is turned into plain JSON and read back with the client's own model.
 */
import { type Endpoint, endpoints } from '#backend/endpoints.ts';

import { apiRequest, type JsonObject } from './api_request.ts';
import type { Backend } from './backend.ts';
import { memberOfToken } from './credentials.ts';
import { handlers } from './endpoints/index.ts';
import { Answer, type AnsweredName } from './handling.ts';
import { Refusal, refuse } from './refusal.ts';
import { members } from './tables.ts';

export interface Call {
  readonly method: string;
  /** "api/Account/Login" */
  readonly path: string;
  readonly token: string;
  readonly language: 'en' | 'ar';
  readonly query: Readonly<Record<string, string>>;
  readonly body: JsonObject;
  readonly origin: string;
}

/** Four paths serve two endpoints each. What the client sends tells them apart. */
const marks: { readonly [Name in AnsweredName]?: (call: Call) => boolean } = {
  getMemberInfo: ({ query }) => 'memberId' in query,
  getUserInfo: ({ query }) => !('memberId' in query),
  searchProducts: ({ body }) => 'includeProducts' in body,
  getProducts: ({ body }) => !('includeProducts' in body),
  removeDraftProduct: ({ body }) => 'Id' in body,
  removeProduct: ({ body }) => !('Id' in body),
  resetPasswordFromSettings: ({ body }) => 'oldPassword' in body,
  resetPassword: ({ body }) => !('oldPassword' in body),
};

const namesByPath = Map.groupBy(
  Object.keys(handlers) as AnsweredName[],
  (name): string => endpoints[name].path,
);

function endpointOf(call: Call): AnsweredName | undefined {
  // An endpoint that names no method is a POST, and one without a mark takes whatever comes to its
  // path. The marks ask only whether a key is there: a body with "Id" set to null still means
  // removeDraftProduct.
  return namesByPath.get(call.path)?.find((name) => {
    const { method = 'POST' }: Endpoint = endpoints[name];
    return method === call.method && (marks[name]?.(call) ?? true);
  });
}

/** Answers a call of the client; none when the path isn't in the table of endpoints. */
export async function answerCall(backend: Backend, call: Call): Promise<JsonObject | undefined> {
  const name = endpointOf(call);
  if (!name) return undefined;
  const startedAt = performance.now();
  const { data, message, status, detail } = await outcomeOf(backend, name, call);
  const reply = endpoints[name].reply.write({
    data,
    message,
    status,
    success: status === 200,
    errors: status === 200 ? [] : [message],
    responseTime: Math.round(performance.now() - startedAt),
  } as never);
  // Going through JSON leaves what the client would receive: undefined fields are gone, and each
  // null is seen by withoutMissingIds.
  const written = JSON.parse(JSON.stringify(reply), withoutMissingIds) as JsonObject;
  confirmReadable(name, written);
  // The detail is added after the check, as it isn't part of the endpoint's model.
  return detail ? { ...written, detail } : written;
}

/** As most back ends write them: zeros for none. "showReferenceId" is a yes or a no. */
function withoutMissingIds(key: string, value: unknown): unknown {
  // "memberId" and "id" without a value become zeros, while a null under "paid" or
  // "showReferenceId" stays null.
  return value === null && /^id$|(?<!Reference)Id$/.test(key)
    ? '00000000-0000-0000-0000-000000000000'
    : value;
}

async function outcomeOf(backend: Backend, name: AnsweredName, call: Call) {
  const say = (english: string, arabic: string) => (call.language === 'ar' ? arabic : english);
  try {
    // Without this await, a refusal from an asynchronous handler would escape the catch below.
    const answered = await handle(backend, name, call);
    const { data, message, status } = answered instanceof Answer ? answered : new Answer(answered, {});
    return { data, message: say(...(message ?? ['Success', 'تمت العملية بنجاح'])), status };
  } catch (failure) {
    if (!(failure instanceof Refusal)) throw failure;
    const { english, arabic, status, detail } = failure;
    return { data: null, message: say(english, arabic), status, detail };
  }
}

function handle(backend: Backend, name: AnsweredName, call: Call): unknown {
  const handler = handlers[name];
  // Endpoints for anybody don't look at the token, so one that has ended can't keep its holder
  // from signing in again.
  const member =
    handler.access === 'anybody' || !call.token ? undefined : memberOfToken(backend.store, call.token);
  // A token that belongs to nobody is refused even where guests are welcome. No token at all means
  // a guest, who is turned away only by the endpoints for members.
  if (handler.access !== 'anybody' && call.token && !member) {
    refuse('Your session has ended. Please sign in again.', 'انتهت جلستك. يرجى تسجيل الدخول من جديد.', 401);
  }
  // What is written to the member without their asking is in the language that they use now.
  if (member && member.languageId !== call.language) {
    backend.store.update(members, member.id, { languageId: call.language });
  }
  const request = apiRequest(backend, { ...call, member });
  if (handler.access !== 'members') return handler.answer(request);
  if (!member) refuse('Please sign in first.', 'يرجى تسجيل الدخول أولاً.', 401);
  return handler.answer({ ...request, member });
}

/** A reply that the client can't read is a fault of the handler, and is told where it arises. */
function confirmReadable(name: AnsweredName, written: JsonObject): void {
  try {
    endpoints[name].reply.read(written);
  } catch (failure) {
    throw new Error(`The reply of "${name}" doesn't fit its model`, { cause: failure });
  }
}
