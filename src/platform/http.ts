import { CapacitorHttp } from '@capacitor/core';

import { runsOnPhone } from './device_answers.ts';
import { isIos } from './platform_name.ts';

export interface HttpRequest {
  method: 'GET' | 'POST';
  address: string;
  headers: Record<string, string>;
  /** JSON text. */
  body?: string;
  signal?: AbortSignal;
  /** Hears which share of a long body has been sent, 0 to 1. A phone doesn't tell. */
  onSent?: ((share: number) => void) | undefined;
  /** Milliseconds that the other side may be silent, where it has more to do than usual. */
  timeout?: number | undefined;
}

export interface HttpReply {
  status: number;
  /** Names in lower case. */
  headers: Record<string, string>;
  body: string;
}

/** The request got no reply. */
export class HttpFailure extends Error {
  override readonly name = 'HttpFailure';
  readonly reason: 'no connection' | 'silence' | 'cancelled';

  constructor(reason: HttpFailure['reason'], cause?: unknown) {
    super(`No reply: ${reason}`, { cause });
    this.reason = reason;
  }
}

export type HttpTransport = (request: HttpRequest) => Promise<HttpReply>;

/** Milliseconds that the other side may be silent. Sending the body takes as long as it takes. */
const usualTimeout = 15_000;
/** Milliseconds in which no part of a body leaves the device before its line counts as dead. */
const stalledAfter = 60_000;
/**
 * Characters of a body that leave a phone in a millisecond where its line is slow but alive: 128 kbit/s, as without 3G or
 * with a plan whose data is used up. Ten photos take four minutes there.
 */
const slowestLine = 16;

/** Unlike `fetch`, this way to ask tells when a body has been sent, from when on the other side has to answer. */
export const sendFromBrowser: HttpTransport = ({
  method,
  address,
  headers,
  body,
  signal,
  onSent,
  timeout = usualTimeout,
}) =>
  new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    let timer: ReturnType<typeof setTimeout> | undefined;

    const expectSomethingWithin = (milliseconds: number): void => {
      clearTimeout(timer);
      timer = setTimeout(() => end('silence'), milliseconds);
    };
    const expectSomething = (): void => expectSomethingWithin(timeout);
    const end = (reason: HttpFailure['reason']): void => {
      settle(() => reject(new HttpFailure(reason)));
      request.abort();
    };
    const settle = (tell: () => void): void => {
      clearTimeout(timer);
      signal?.removeEventListener('abort', cancel);
      tell();
    };
    const cancel = (): void => end('cancelled');

    request.open(method, address);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);

    request.upload.onprogress = ({ loaded, total }) => {
      expectSomethingWithin(stalledAfter);
      if (total > 0) onSent?.(loaded / total);
    };
    request.upload.onload = expectSomething;
    request.onprogress = expectSomething;
    request.onerror = () => settle(() => reject(new HttpFailure('no connection')));
    request.onload = () => settle(() => resolve(replyOf(request, address)));

    if (signal?.aborted) return reject(new HttpFailure('cancelled'));
    signal?.addEventListener('abort', cancel);
    expectSomething();
    request.send(body ?? null);
  });

function replyOf(request: XMLHttpRequest, address: string): HttpReply {
  // A browser follows redirects by itself; what lies behind one is no answer of the service that was asked.
  const wasLedElsewhere = request.responseURL !== new URL(address, location.href).href;
  return {
    status: wasLedElsewhere ? 302 : request.status,
    headers: Object.fromEntries(
      request
        .getAllResponseHeaders()
        .trim()
        .split(/\r?\n/)
        .map((line) => line.split(': ', 2) as [string, string]),
    ),
    body: wasLedElsewhere ? '' : request.responseText,
  };
}

/** The phone's own client: the back end answers no question about origins, which a web view would ask first. */
const sendFromPhone: HttpTransport = async ({
  method,
  address,
  headers,
  body,
  signal,
  timeout = usualTimeout,
}) => {
  const failed = (error: unknown): never => {
    const kind = (error as { code?: string }).code ?? '';
    // A reply that calls itself JSON and isn't comes back as an error too.
    if (kind.startsWith('JSON')) throw error;
    throw new HttpFailure(kind === 'SocketTimeoutException' ? 'silence' : 'no connection', error);
  };
  // A phone doesn't tell how much of a body has left, and calls sent what only waits in its own buffer. So the whole body
  // may leave at the slowest pace before the answer is due. Android takes whole numbers only.
  const sentAndAnswered = Math.floor((body?.length ?? 0) / slowestLine) + timeout;
  // Android knows no limit for what it writes: on a dead line that would take a quarter of an hour.
  const longest = Math.max(usualTimeout + sentAndAnswered, stalledAfter);
  const reply = await unlessLetGo(signal, longest, () =>
    CapacitorHttp.request({
      method,
      url: address,
      headers,
      data: body,
      responseType: 'text',
      disableRedirects: true,
      // An iPhone takes the first of the two, for how long the line may be silent, also while a body leaves.
      connectTimeout: isIos() ? timeout : Math.min(timeout, usualTimeout),
      readTimeout: sentAndAnswered,
    }).catch(failed),
  );
  return {
    status: reply.status,
    headers: Object.fromEntries(
      Object.entries(reply.headers).map(([name, value]) => [name.toLowerCase(), value]),
    ),
    // Replies that call themselves JSON come already taken apart.
    body: typeof reply.data === 'string' ? reply.data : JSON.stringify(reply.data),
  };
};

/**
 * The phone carries a request through, but whoever waits for its answer is let go at once when the session ends, and
 * after so many milliseconds. What was sent may still arrive.
 */
function unlessLetGo<Reply>(
  signal: AbortSignal | undefined,
  longest: number,
  send: () => Promise<Reply>,
): Promise<Reply> {
  return new Promise((resolve, reject) => {
    const cancel = (): void => reject(new HttpFailure('cancelled'));
    if (signal?.aborted) return cancel();
    signal?.addEventListener('abort', cancel);
    const timer = setTimeout(() => reject(new HttpFailure('silence')), longest);
    void send()
      .then(resolve, reject)
      .finally(() => {
        clearTimeout(timer);
        signal?.removeEventListener('abort', cancel);
      });
  });
}

let deviceTransport = runsOnPhone ? sendFromPhone : sendFromBrowser;
let standIn: HttpTransport | undefined;

/** Gives the reply, whatever its status, or throws an `HttpFailure`. */
export function sendRequest(request: HttpRequest): Promise<HttpReply> {
  return (standIn ?? deviceTransport)(request);
}

/** For tests: what happens to each request from now on; without an argument, requests leave the device again. */
export function answerRequestsWith(replacement?: HttpTransport): void {
  standIn = replacement;
}

/** For tests and scripts in Node: how requests leave the device there. */
export function leaveDeviceThrough(transport: HttpTransport): void {
  deviceTransport = transport;
}
