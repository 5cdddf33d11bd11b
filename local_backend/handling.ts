import { type EndpointName, endpoints } from '#backend/endpoints.ts';
import type { Model, Part } from '#backend/models/record.ts';

import type { ApiRequest, MemberRequest } from './api_request.ts';

type ReplyOf<Name extends EndpointName> =
  (typeof endpoints)[Name]['reply'] extends Model<infer Reply> ? Reply : never;

/** What an endpoint's reply carries under "data"; any part of it, what is missing goes out as null. */
export type DataOf<Name extends EndpointName> =
  ReplyOf<Name> extends { data: infer Data } ? Part<NonNullable<Data>> | null : null;

/** The data with a message to show, or with another status than 200. */
export class Answer<Data> {
  readonly data: Data;
  readonly message: readonly [english: string, arabic: string] | undefined;
  readonly status: number;

  constructor(
    data: Data,
    { message, status = 200 }: { message?: readonly [string, string]; status?: number },
  ) {
    this.data = data;
    this.message = message;
    this.status = status;
  }
}

type Result<Data> = Data | Answer<Data> | Promise<Data | Answer<Data>>;

export type Handler<Data> =
  | { readonly access: 'anybody' | 'visitors'; readonly answer: (request: ApiRequest) => Result<Data> }
  | { readonly access: 'members'; readonly answer: (request: MemberRequest) => Result<Data> };

/** The back end's own. Other services are played in `outside`. */
export type AnsweredName = {
  [Name in EndpointName]: (typeof endpoints)[Name] extends { service: string } ? never : Name;
}[EndpointName];

export type Handlers = { readonly [Name in AnsweredName]?: Handler<DataOf<Name>> };

/** Doesn't look at the token at all: what someone needs before, or instead of, being signed in. */
export function anybody<Returned>(answer: (request: ApiRequest) => Returned) {
  return { access: 'anybody', answer } as const;
}

/** Serves guests and members; `member` tells which. A token that isn't valid any more is refused. */
export function visitors<Returned>(answer: (request: ApiRequest) => Returned) {
  return { access: 'visitors', answer } as const;
}

/** Serves signed-in members only; guests are refused. */
export function forMembers<Returned>(answer: (request: MemberRequest) => Returned) {
  return { access: 'members', answer } as const;
}
