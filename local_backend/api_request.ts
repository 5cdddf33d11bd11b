import { type Model, UnreadableValue } from '#backend/models/record.ts';

import type { Backend } from './backend.ts';
import { refuseInput, refuseValue } from './refusal.ts';
import type { Member } from './tables.ts';

export type JsonObject = Readonly<Record<string, unknown>>;

/** What a handler is given. All of it can be taken apart: `({ store, member, text }) => …`. */
export interface ApiRequest extends Backend {
  readonly language: 'en' | 'ar';
  readonly query: Readonly<Record<string, string>>;
  readonly body: JsonObject;
  /** Where the client reached this server, "http://localhost:4600". */
  readonly origin: string;
  /** What the client is signed in with; empty for a guest. */
  readonly token: string;
  /** The signed-in member; none for a guest. */
  readonly member: Member | undefined;
  /** The text in the request's language. */
  say(english: string, arabic: string): string;
  /** The full address of a picture: of a drawing by its key, or of one that a member uploaded. Null stays null. */
  picture(key: string | null | undefined): string | null;
  /** The input of that name from body or query. Refuses the request when it is missing or empty. */
  text(name: string): string;
  /** The input of that name from body or query; null when it is missing or empty. */
  optionalText(name: string): string | null;
  number(name: string): number;
  optionalNumber(name: string): number | null;
  optionalFlag(name: string): boolean | null;
  /** The texts of a list; an empty list when it is missing. */
  texts(name: string): string[];
  /** The objects of a list; an empty list when it is missing. */
  objects(name: string): JsonObject[];
}

export interface MemberRequest extends ApiRequest {
  readonly member: Member;
}

interface Incoming {
  readonly language: 'en' | 'ar';
  readonly query: Readonly<Record<string, string>>;
  readonly body: JsonObject;
  readonly token: string;
  readonly member: Member | undefined;
  readonly origin: string;
}

/** Far more than a member types, chooses or pays, and far less than would keep the server busy. */
const mostLetters = 10_000;
const mostElements = 1000;
const largestNumber = 1e9;

export function apiRequest(
  backend: Backend,
  { language, query, body, token, member, origin }: Incoming,
): ApiRequest {
  const input = (name: string): unknown => body[name] ?? query[name] ?? null;
  const missing = (name: string): never => refuseInput(`"${name}" is missing.`);

  function optionalText(name: string): string | null {
    const value = input(name);
    if (value === null) return null;
    return isShortText(value) ? value.trim() || null : refuseValue(name);
  }

  function optionalNumber(name: string): number | null {
    const value = input(name);
    if (value === null || value === '') return null;
    const read = typeof value === 'string' ? Number(value) : value;
    return typeof read === 'number' && Math.abs(read) <= largestNumber ? read : refuseValue(name);
  }

  function list<Element>(name: string, fits: (value: unknown) => value is Element): Element[] {
    const value = input(name);
    if (value === null) return [];
    return Array.isArray(value) && value.length <= mostElements && value.every(fits)
      ? value
      : refuseValue(name);
  }

  return {
    ...backend,
    language,
    query,
    body,
    origin,
    token,
    member,
    say: (english, arabic) => (language === 'ar' ? arabic : english),
    picture: (key) => (key ? origin + backend.pictures.path(key) : null),
    text: (name) => optionalText(name) ?? missing(name),
    optionalText,
    number: (name) => optionalNumber(name) ?? missing(name),
    optionalNumber,
    optionalFlag(name) {
      const value = input(name);
      if (value === null || typeof value === 'boolean') return value;
      return value === 'true' ? true : value === 'false' ? false : refuseValue(name);
    },
    texts: (name) => list(name, isShortText),
    objects: (name) => list(name, isObject),
  };
}

function isShortText(value: unknown): value is string {
  return typeof value === 'string' && value.length <= mostLetters;
}

export function isObject(value: unknown): value is JsonObject {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** What was sent, as one of the client's records. Refuses the request when it is none. */
export function readAs<Value>(model: Model<Value>, sent: unknown): Value {
  try {
    return model.read(sent);
  } catch (failure) {
    if (!(failure instanceof UnreadableValue)) throw failure;
    refuseInput(`The request can't be read: ${failure.message}.`);
  }
}
