import type { IncomingMessage } from 'node:http';

const largestBody = 64 * 1024 * 1024;

export class UnreadableBody extends Error {
  override readonly name = 'UnreadableBody';
}

async function readBody(request: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = [];
  let size = 0;
  // All of a body that is too large is read as well: the next request comes on the same connection.
  for await (const chunk of request as AsyncIterable<Buffer>) {
    size += chunk.length;
    if (size <= largestBody) chunks.push(chunk);
  }
  if (size > largestBody) throw new UnreadableBody('The body is too large.');
  return Buffer.concat(chunks).toString();
}

/** The decoded JSON of a request; an empty object when it has no body. */
export async function readJson(request: IncomingMessage): Promise<unknown> {
  const text = await readBody(request);
  if (text.trim() === '') return {};
  try {
    return JSON.parse(text) as unknown;
  } catch {
    throw new UnreadableBody('The body is not JSON.');
  }
}
