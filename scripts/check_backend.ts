// npm run check-backend -- https://BACK_END MEMBER@EXAMPLE.COM: asks a back end all that a member can ask, and names each
// value that the app can't read, or never gets.
import { createInterface } from 'node:readline';
import { Writable } from 'node:stream';

import { type BackendAnswer, callBackend, reachBackendAt } from '#backend/client.ts';
import { type Endpoint, type EndpointName, endpoints } from '#backend/endpoints.ts';
import {
  type ApiReply,
  type JsonObject,
  misfit,
  type Misfit,
  UnreadableValue,
} from '#backend/models/record.ts';
import { currentSession, SessionEnded, startSession } from '#core/session.ts';
import { deviceAnswers } from '#platform/device_answers.ts';
import { type HttpReply, leaveDeviceThrough } from '#platform/http.ts';

import { makeLoginBody } from '../src/auth/sign_in/login_controller.ts';
import { askedByGuests, type Input, needed, type QuestionName, questions } from './backend_questions.ts';
import { sendFromNode } from './http_from_node.ts';

/** Ends the check with a sentence. */
class Stop extends Error {}

/** So many of what one answer names are asked about. */
const mostFollowed = 10;

/** The first one to the latest question: the client may ask something else behind it, to see who is signed in. */
let reply: HttpReply | undefined;
/** Why there is none. */
let silence = '';

leaveDeviceThrough(async (request) => {
  // The app doesn't wait longer either.
  const signals = [AbortSignal.timeout(15_000), request.signal].filter((signal) => signal !== undefined);
  try {
    const answer = await sendFromNode({ ...request, signal: AbortSignal.any(signals) });
    reply ??= answer;
    return answer;
  } catch (error) {
    silence = causeOf(error);
    throw error;
  }
});
// There the client tells developers what it can't read. Here they get more.
console.debug = () => {};
// Each night it is the same device that signs in.
Object.assign(deviceAnswers, { deviceId: 'check-backend', model: 'check-backend' });

/** Typed unseen, or read from a pipe: it stands neither in the shell's history nor in the list of processes. */
async function readPassword(): Promise<string> {
  const { stdin: input } = process;
  if (input.isTTY) process.stdout.write('Password: ');
  const unseen = new Writable({ write: (_typed, _encoding, done) => done() });
  const lines = createInterface({ input, output: unseen, terminal: input.isTTY });
  const password = await new Promise<string>((resolve) => {
    lines.once('line', resolve).once('close', () => resolve(''));
  });
  lines.close();
  if (input.isTTY) console.log();
  return password;
}

/** Undefined: it is no JSON. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** In any answer, also in one that the app can't read. */
function valuesUnder(key: string, json: unknown): unknown[] {
  if (typeof json !== 'object' || json === null) return [];
  // What lies deeper has keys of the same name.
  return key in json
    ? [(json as JsonObject)[key]].flat()
    : Object.values(json).flatMap((value) => valuesUnder(key, value));
}

/** "ECONNREFUSED", "DEPTH_ZERO_SELF_SIGNED_CERT" */
function causeOf(error: unknown): string {
  const { cause, message, code } = error as Error & { code?: unknown };
  return cause ? causeOf(cause) : typeof code === 'string' ? code : message;
}

/** Throws what keeps the app from using the latest reply. */
function read(name: EndpointName, answer: BackendAnswer<EndpointName>): void {
  if (!reply) throw misfit(`No answer: ${silence}`, null);
  const { status: httpStatus, headers, body } = reply;
  const { location } = headers;
  const http = `HTTP status ${httpStatus}${location ? ` to ${location}` : ''}`;
  const json = parse(body);
  if (json === undefined) throw misfit(`Expected JSON, and got none with ${http}`, null);
  const endpoint: Endpoint = endpoints[name];
  endpoint.reply.read(json);
  if (answer.kind !== 'done') {
    const { status, message, errors } = json as ApiReply & { errors?: unknown };
    const reasons = [
      `Expected ${endpoint.succeedsWith ?? 200}`,
      httpStatus !== 200 && http,
      // It may be a long list of calls.
      JSON.stringify(message?.replaceAll(/\s+/g, ' ') || errors)?.slice(0, 80),
    ];
    throw new UnreadableValue([
      { place: 'status', complaint: reasons.filter(Boolean).join('. '), value: status },
    ]);
  }
  const key = needed[name as QuestionName];
  if (key && valuesUnder(key, json).every((value) => value == null)) throw misfit(`Expected "${key}"`, null);
}

async function ask<Name extends EndpointName>(name: Name, input: Input<Name>): Promise<readonly Misfit[]> {
  const call = callBackend as (name: Name, input: Input<Name>) => Promise<BackendAnswer<Name>>;
  const { token } = currentSession();
  reply = undefined;
  try {
    read(name, await call(name, input));
    return [];
  } catch (error) {
    if (error instanceof UnreadableValue) return error.misfits;
    if (!(error instanceof SessionEnded)) throw error;
    startSession(token);
    return misfit('It refuses the token, and the app signs the member out', null).misfits;
  }
}

/** Enough to find the value, and too little to tell what a member has written. */
function glimpseOf(value: unknown): string {
  if (value == null) return 'missing';
  if (typeof value === 'object') return Array.isArray(value) ? 'a list' : 'an object';
  const text = JSON.stringify(value);
  return text.length > 6 ? `${text.slice(0, 4)}…` : text;
}

interface Fault extends Misfit {
  /** What was sent with the question. */
  readonly asked: string;
}

/** A list may have the same fault a thousand times: it is told once. */
function linesOf(faults: readonly Fault[]): string[] {
  const kinds = Map.groupBy(faults, ({ place, complaint }) => complaint + place.replaceAll(/\[\d+\]/g, ''));
  return [...kinds.values()].flatMap(([first, ...others]) => {
    if (!first) return [];
    const { place, complaint, value, asked } = first;
    const found = place && `${place} is ${glimpseOf(value)}. `;
    const times = others.length > 0 ? `, ${others.length + 1} times` : '';
    return `${found}${complaint}${times}${asked && `, asked with ${asked}`}`;
  });
}

/** "data.rentals.days" where any entry of the list has such a key, be it with null. */
function placesIn(json: unknown, before = ''): string[] {
  if (Array.isArray(json)) return json.flatMap((each) => placesIn(each, before));
  if (typeof json !== 'object' || json === null) return [];
  return Object.entries(json).flatMap(([key, value]) => [
    before + key,
    ...placesIn(value, `${before}${key}.`),
  ]);
}

const replies = new Map<EndpointName, unknown[]>();
let isAllThere = true;

function told(name: EndpointName, key: string): string[] {
  const values = (replies.get(name) ?? []).flatMap((json) =>
    [...new Set(valuesUnder(key, json))].filter((value) => value != null).slice(0, mostFollowed),
  );
  return [...new Set(values.map(String))];
}

/** Tells whether the app can read all answers of an endpoint. */
async function check<Name extends EndpointName>(
  name: Name,
  inputs: readonly Input<Name>[],
): Promise<boolean> {
  const faults: Fault[] = [];
  const answers: unknown[] = [];
  const understood: unknown[] = [];
  for (const input of inputs) {
    const misfits = await ask(name, input);
    const { body, query } = input as { body?: object; query?: object };
    // A sign-in is asked for with the password.
    const asked = name === 'login' ? '' : JSON.stringify(body ?? query ?? {}).replace('{}', '');
    for (const each of misfits) faults.push({ ...each, asked });
    const json = parse(reply?.body ?? '');
    answers.push(json);
    if (misfits.length === 0) understood.push(endpoints[name].reply.read(json));
  }
  replies.set(name, answers);
  const mark = inputs.length === 0 ? '–' : faults.length === 0 ? '✓' : '✗';
  const count = inputs.length === 0 ? 'nothing to ask about' : `asked ${inputs.length} ×`;
  console.log(`${mark} ${name}, ${endpoints[name].path}: ${count}`);
  for (const line of linesOf(faults)) console.log(`    ${line}`);
  // A key that the back end spells differently is no misfit: it looks like one without a value.
  const there = new Set(placesIn(answers));
  const missing = new Set(
    placesIn(understood).filter((place) => place.startsWith('data') && !there.has(place)),
  );
  if (missing.size > 0) {
    isAllThere = false;
    console.log(`    Never there, and so empty in the app: ${[...missing].join(', ')}`);
  }
  return faults.length === 0;
}

try {
  const [address = '', email = ''] = process.argv.slice(2);
  if (!/^https?:/.test(address) || !email)
    throw new Stop(
      'Name a back end and a member: npm run check-backend -- https://BACK_END MEMBER@EXAMPLE.COM',
    );
  console.log(
    `This changes nothing, but notifications and chats then count as read, and items as seen: take an account made for it.
No endpoint signs out, so the sign-in stays until it ends by itself.`,
  );
  reachBackendAt(address);
  const password = await readPassword();
  if (!password) throw new Stop('Nobody signs in without a password.');
  const body = await makeLoginBody({ socialType: 'email', email, password });
  const results = [await check('login', [{ body }])];
  const [token] = told('login', 'token');
  if (!token) throw new Stop('Without a token nothing else can be asked.');
  const checkAll = async (names: readonly QuestionName[]): Promise<void> => {
    for (const name of names) results.push(await check(name, questions[name](told)));
  };
  console.log('As a guest:');
  await checkAll(askedByGuests);
  console.log('As the member:');
  startSession(token);
  await checkAll(Object.keys(questions) as QuestionName[]);
  const isFine = results.every(Boolean);
  if (!isFine) console.log("The app can't read all of it.");
  else if (isAllThere) console.log('The app can read all of it.');
  else console.log('The app can read all that came. Look at what was never there.');
  process.exitCode = isFine ? 0 : 1;
} catch (failure) {
  if (!(failure instanceof Stop)) throw failure;
  console.error(failure.message);
  process.exitCode = 1;
}
