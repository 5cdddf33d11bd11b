// npm run check-backend -- https://BACK_END MEMBER@EXAMPLE.COM: asks a back end all that a member can ask, and names each
// value that the app can't read.
import { createInterface } from 'node:readline';
import { Writable } from 'node:stream';

import { type BackendAnswer, callBackend, reachBackendAt } from '#backend/client.ts';
import { type EndpointName, endpoints } from '#backend/endpoints.ts';
import { type Misfit, UnreadableValue } from '#backend/models/record.ts';
import { SessionEnded, startSession } from '#core/session.ts';
import { deviceAnswers } from '#platform/device_answers.ts';
import { type HttpReply, leaveDeviceThrough } from '#platform/http.ts';

import { makeLoginBody } from '../src/auth/sign_in/login_controller.ts';
import { type Input, type QuestionName, questions } from './backend_questions.ts';
import { sendFromNode } from './http_from_node.ts';

/** Ends the check with a sentence. */
class Stop extends Error {}

/** So many of what one answer names are asked about. */
const mostFollowed = 10;

/** The latest one, as it came. */
let reply: HttpReply | undefined;

leaveDeviceThrough(async (request) => {
  reply = undefined;
  // The app doesn't wait longer either.
  const signals = [AbortSignal.timeout(15_000), request.signal].filter((signal) => signal !== undefined);
  reply = await sendFromNode({ ...request, signal: AbortSignal.any(signals) });
  return reply;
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

/** What keeps the app from using the latest reply. */
function misfitsOf(name: EndpointName, answer: BackendAnswer<EndpointName>): readonly Misfit[] {
  const whole = (complaint: string) => [{ place: '', complaint, value: null }];
  if (!reply) return whole('No answer');
  const json = parse(reply.body);
  if (json === undefined) return whole(`Expected JSON, and got none with HTTP status ${reply.status}`);
  try {
    endpoints[name].reply.read(json);
  } catch (error) {
    if (error instanceof UnreadableValue) return error.misfits;
    throw error;
  }
  if (answer.kind === 'refused') return whole(`Refused with status ${answer.status}: ${answer.message}`);
  if (answer.kind === 'unreachable') return whole(`HTTP status ${reply.status}`);
  return answer.data == null ? whole('Expected "data"') : [];
}

async function ask<Name extends EndpointName>(name: Name, input: Input<Name>) {
  const call = callBackend as (name: Name, input: Input<Name>) => Promise<BackendAnswer<Name>>;
  try {
    const answer = await call(name, input);
    return { answer, misfits: misfitsOf(name, answer) };
  } catch (error) {
    if (!(error instanceof SessionEnded)) throw error;
    throw new Stop(`${name}: the back end refuses the token that it has just given.`);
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

async function signIn(address: string, email: string): Promise<void> {
  reachBackendAt(address);
  const password = await readPassword();
  if (!password) throw new Stop('Nobody signs in without a password.');
  const body = await makeLoginBody({ socialType: 'email', email, password });
  const { answer, misfits } = await ask('login', { body });
  if (!reply) throw new Stop(`Nothing answers at ${address}.`);
  if (parse(reply.body) === undefined)
    throw new Stop(`What answers at ${address} is a page, no back end (HTTP status ${reply.status}).`);
  if (answer.kind === 'refused') throw new Stop(`${email} can't sign in: ${answer.message}`);
  const token = answer.kind === 'done' && answer.data?.token;
  if (!token) {
    const { message } = new UnreadableValue(misfits);
    throw new Stop(`The app finds no token in the answer to a sign-in. ${message}`);
  }
  startSession(token);
}

const replies = new Map<QuestionName, unknown[]>();

/** Also where the app can't read the rest of an answer, what it names is asked about. */
function valuesUnder(key: string, json: unknown): unknown[] {
  if (typeof json !== 'object' || json === null) return [];
  return Object.entries(json).flatMap(([name, value]) => (name === key ? value : valuesUnder(key, value)));
}

function told(name: QuestionName, key: string): string[] {
  const values = (replies.get(name) ?? []).flatMap((json) =>
    [...new Set(valuesUnder(key, json))].filter((value) => value != null).slice(0, mostFollowed),
  );
  return [...new Set(values.map(String))];
}

/** Tells whether the app can read all answers of an endpoint. */
async function check<Name extends QuestionName>(name: Name): Promise<boolean> {
  const inputs = questions[name](told);
  const faults: Fault[] = [];
  for (const input of inputs) {
    const { misfits } = await ask(name, input);
    const { body, query } = input as { body?: object; query?: object };
    const asked = JSON.stringify(body ?? query ?? {}).replace('{}', '');
    for (const misfit of misfits) faults.push({ ...misfit, asked });
    replies.set(name, [...(replies.get(name) ?? []), parse(reply?.body ?? '')]);
  }
  const mark = inputs.length === 0 ? '–' : faults.length === 0 ? '✓' : '✗';
  const count = inputs.length === 0 ? 'nothing to ask about' : `asked ${inputs.length} ×`;
  console.log(`${mark} ${name}, ${endpoints[name].path}: ${count}`);
  for (const line of linesOf(faults)) console.log(`    ${line}`);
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
  await signIn(address, email);
  const results: boolean[] = [];
  for (const name of Object.keys(questions) as QuestionName[]) results.push(await check(name));
  const isFine = results.every(Boolean);
  console.log(isFine ? 'The app can read all of it.' : "The app can't read all of it.");
  process.exitCode = isFine ? 0 : 1;
} catch (failure) {
  if (!(failure instanceof Stop)) throw failure;
  console.error(failure.message);
  process.exitCode = 1;
}
