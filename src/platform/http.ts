import { CapacitorHttp } from '@capacitor/core';

import { runsOnPhone } from './device_answers.ts';

export interface HttpRequest {
  method: 'GET' | 'POST';
  address: string;
  headers: Record<string, string>;
  /** JSON text. */
  body?: string;
  signal?: AbortSignal;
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

/** How long the other side may be silent. Sending the body takes as long as it takes. */
const silenceLimit = 15_000;

/**
 * The browser doesn't tell when a body has been sent, so a long one gets the time that a poor connection needs for it.
 */
function sendingAllowance(body = ''): number {
  const bytesASecond = 16_000;
  return Math.floor(body.length / bytesASecond) * 1000;
}

/** Redirects aren't followed: a browser then shows no more than the status 0. */
const sendFromBrowser: HttpTransport = async ({ method, address, headers, body, signal }) => {
  const end = new AbortController();
  const endLater = (delay: number) => setTimeout(() => end.abort('silence'), delay);
  signal?.addEventListener('abort', () => end.abort('cancelled'));
  let timer = endLater(silenceLimit + sendingAllowance(body));
  try {
    const reply = await fetch(address, {
      method,
      headers,
      body: body ?? null,
      redirect: 'manual',
      signal: end.signal,
    });
    clearTimeout(timer);
    timer = endLater(silenceLimit);
    return { status: reply.status, headers: Object.fromEntries(reply.headers), body: await reply.text() };
  } catch (error) {
    throw new HttpFailure(
      end.signal.aborted ? (end.signal.reason as HttpFailure['reason']) : 'no connection',
      error,
    );
  } finally {
    clearTimeout(timer);
  }
};

/** The phone's own client: the back end answers no question about origins, which a web view would ask first. */
const sendFromPhone: HttpTransport = async ({ method, address, headers, body, signal }) => {
  const failed = (error: unknown): never => {
    const kind = (error as { code?: string }).code ?? '';
    // A reply that calls itself JSON and isn't comes back as an error too.
    if (kind.startsWith('JSON')) throw error;
    throw new HttpFailure(kind === 'SocketTimeoutException' ? 'silence' : 'no connection', error);
  };
  const reply = await CapacitorHttp.request({
    method,
    url: address,
    headers,
    data: body,
    responseType: 'text',
    disableRedirects: true,
    connectTimeout: silenceLimit,
    readTimeout: silenceLimit,
  }).catch(failed);
  if (signal?.aborted) throw new HttpFailure('cancelled');
  return {
    status: reply.status,
    headers: Object.fromEntries(
      Object.entries(reply.headers).map(([name, value]) => [name.toLowerCase(), value]),
    ),
    // Replies that call themselves JSON come already taken apart.
    body: typeof reply.data === 'string' ? reply.data : JSON.stringify(reply.data),
  };
};

const deviceTransport = runsOnPhone ? sendFromPhone : sendFromBrowser;
let transport = deviceTransport;

/** Gives the reply, whatever its status, or throws an `HttpFailure`. */
export function sendRequest(request: HttpRequest): Promise<HttpReply> {
  return transport(request);
}

/** For tests: what happens to each request from now on; without an argument, requests leave the device again. */
export function answerRequestsWith(replacement: HttpTransport = deviceTransport): void {
  transport = replacement;
}
