/*
 * Sends one request with Node's `fetch` and answers with status, headers and text, or throws an
 * HttpFailure.
 */
import { HttpFailure, type HttpTransport } from '../src/platform/http.ts';

/** Node has no `XMLHttpRequest`. */
export const sendFromNode: HttpTransport = async ({ method, address, headers, body, signal }) => {
  try {
    const reply = await fetch(new URL(address, globalThis.location?.href), {
      method,
      headers,
      body: body ?? null,
      redirect: 'manual',
      ...(signal && { signal }),
    });
    // Awaited inside the `try`, so that a body that breaks off ends as an HttpFailure, too.
    return { status: reply.status, headers: Object.fromEntries(reply.headers), body: await reply.text() };
  } catch (error) {
    throw new HttpFailure(signal?.aborted ? 'cancelled' : 'no connection', error);
  }
};
