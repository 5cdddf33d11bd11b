/*
 * Sends files from one folder, with a media type, a version tag and, where it helps, compression.
 * A request's path is first confined to the folder, then the file's size and time give the tag,
 * and only if the browser's copy differs is the content read. `false` means that nothing was
 * written to the response, so the caller can still answer.
 */
import { readFile, stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, resolve, sep } from 'node:path';

import { acceptedEncoding, compress, type Encoding } from './reply.ts';

const mediaTypes: Readonly<Record<string, string>> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.pbf': 'application/x-protobuf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.webmanifest': 'application/manifest+json',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};
/**
 * Tests only the start of the type, so `application/manifest+json` matches. JPEG, PNG, WebP and
 * WOFF2 are compressed already.
 */
const compressible = /^(?:text\/|application\/(?:json|manifest|wasm)|image\/svg)/;

/** The build puts a hash of the content into these names, so that they never change. Art in deeper folders has none. */
const isHashed = (path: string) => /^assets\/[^/]+-[\w-]{8}\.\w+$/.test(path);

export interface Folder {
  /** Sends the file at `path` and tells whether there was one. */
  send(request: IncomingMessage, response: ServerResponse, path: string): Promise<boolean>;
}

/** Serves a folder as a good web server would: compressed once, kept in memory, cached by the browser. */
export function serveFolder(root: string, maximumAge: (path: string) => string = ageOfBuiltFile): Folder {
  const folder = resolve(root);
  // Holds promises, not finished buffers, so requests that arrive during a compression wait for
  // the same one.
  const compressed = new Map<string, Promise<Buffer>>();

  return {
    async send(request, response, path) {
      const file = resolve(join(folder, path));
      // `join` has resolved any `..` by now. The separator matters: without it, `/srv/app-old/x`
      // would pass for a file in `/srv/app`.
      if (!file.startsWith(folder + sep)) return false;
      const found = await stat(file).catch(() => undefined);
      if (!found?.isFile()) return false;

      const mediaType = mediaTypes[extname(file)] ?? 'application/octet-stream';
      const encoding: Encoding | undefined =
        compressible.test(mediaType) && found.size > 512 ? acceptedEncoding(request) : undefined;
      // Changes with the file's size or time; 1296 bytes, for example, give `100` in base 36. The
      // tag adds the encoding, because compressed and plain bytes differ.
      const version = `${found.size.toString(36)}-${found.mtimeMs.toString(36)}`;
      const tag = `"${version}${encoding ?? ''}"`;
      const headers = { 'cache-control': maximumAge(path), etag: tag, vary: 'accept-encoding' };
      if (request.headers['if-none-match'] === tag) {
        response.writeHead(304, headers).end();
        return true;
      }

      const body = encoding ? await compressOnce(file, version, encoding) : await readFile(file);
      response.writeHead(200, {
        ...headers,
        'content-type': mediaType,
        'content-length': body.length,
        ...(encoding && { 'content-encoding': encoding }),
      });
      response.end(request.method === 'HEAD' ? undefined : body);
      return true;
    },
  };

  function compressOnce(file: string, version: string, encoding: Encoding): Promise<Buffer> {
    const key = `${file} ${version} ${encoding}`;
    const known = compressed.get(key) ?? readFile(file).then((content) => compress(content, encoding));
    compressed.set(key, known);
    return known;
  }
}

/**
 * Hashed names such as `assets/index-B1c2D3e4.js` are kept for 365 days. `no-cache` still lets the
 * browser store a file, but it must ask with the tag each time.
 */
function ageOfBuiltFile(path: string): string {
  return isHashed(path) ? 'public, max-age=31536000, immutable' : 'no-cache';
}
