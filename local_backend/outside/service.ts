import type { IncomingHttpHeaders } from 'node:http';

import type { Reply } from '../http/reply.ts';

export interface OutsideRequest {
  /** The server's own address, without a slash at its end. */
  readonly origin: string;
  readonly method: string;
  /** What follows the service's own address, without a slash before it. */
  readonly path: string;
  readonly query: URLSearchParams;
  readonly headers: IncomingHttpHeaders;
  readonly body: unknown;
}

/** A service beside the back end, answering in its own form; none for a path that it doesn't have. */
export interface OutsideService {
  answer(request: OutsideRequest): Reply | undefined | Promise<Reply | undefined>;
}
