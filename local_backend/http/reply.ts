/*
 * Describes replies as plain values and sends them, compressed if the client accepts it and the
 * body is large enough. The choice of encoding and the compression itself also serve the files
 * sent from folders.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { promisify } from 'node:util';
import { constants, brotliCompress, gzip } from 'node:zlib';

const compressBrotli = promisify(brotliCompress);
const compressGzip = promisify(gzip);

export interface Reply {
  readonly status?: number;
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string | Buffer;
}

export function jsonReply(value: unknown, status = 200): Reply {
  return {
    status,
    headers: { 'content-type': 'application/json; charset=utf-8' },
    body: JSON.stringify(value),
  };
}

export function pageReply(html: string): Reply {
  return { headers: { 'content-type': 'text/html; charset=utf-8' }, body: html };
}

export type Encoding = 'br' | 'gzip';

/**
 * Brotli wins when both are offered: `gzip, deflate, br` gives `br`.
 */
export function acceptedEncoding(request: IncomingMessage): Encoding | undefined {
  const accepted = String(request.headers['accept-encoding'] ?? '');
  return accepted.includes('br') ? 'br' : accepted.includes('gzip') ? 'gzip' : undefined;
}

/** Higher qualities take fifty times as long, for files that are hardly smaller. */
const brotliQuality = 5;

/**
 * The window of 18 bits limits how far back Brotli looks, to about 256 KB, which also bounds its
 * memory.
 */
export async function compress(content: Buffer, encoding: Encoding): Promise<Buffer> {
  if (encoding === 'gzip') return compressGzip(content);
  return compressBrotli(content, {
    params: {
      [constants.BROTLI_PARAM_QUALITY]: brotliQuality,
      [constants.BROTLI_PARAM_SIZE_HINT]: content.length,
      [constants.BROTLI_PARAM_LGWIN]: 18,
    },
  });
}

/** Sends a reply made for this request alone, compressed when that is worth it. */
export async function send(request: IncomingMessage, response: ServerResponse, reply: Reply): Promise<void> {
  // Text becomes bytes first, since `content-length` counts bytes: an Arabic letter takes two.
  let body = typeof reply.body === 'string' ? Buffer.from(reply.body) : (reply.body ?? Buffer.alloc(0));
  // The reply's own headers come last, so a reply can replace `no-store`.
  const headers: Record<string, string> = { 'cache-control': 'no-store', ...reply.headers };
  const encoding = acceptedEncoding(request);
  if (encoding && body.length > 1024 && !headers['content-type']?.startsWith('image/')) {
    body = await compress(body, encoding);
    headers['content-encoding'] = encoding;
  }
  // The length is taken after compression. A HEAD request gets the same headers without the body.
  response.writeHead(reply.status ?? 200, { ...headers, 'content-length': body.length });
  response.end(request.method === 'HEAD' ? undefined : body);
}
