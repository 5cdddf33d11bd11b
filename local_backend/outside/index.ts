import type { IncomingMessage } from 'node:http';

import { readJson } from '../http/body.ts';
import type { Reply } from '../http/reply.ts';
import { type Analytics, makeAnalytics } from './analytics.ts';
import { makeCardGateway } from './cards.ts';
import { map } from './map/index.ts';
import { maps } from './places.ts';
import type { OutsideService } from './service.ts';
import { signInProviders } from './sign_in.ts';
import { translation } from './translation.ts';

export type { Analytics };

export interface OutsideServices {
  readonly analytics: Analytics;
  readonly cards: OutsideService;
  answer(request: IncomingMessage, address: URL, path: string): Promise<Reply | undefined>;
}

/** The stand-ins of the outside services; each lies at /stand-ins/ and its name here. */
export function outsideServices(): OutsideServices {
  const services = {
    analytics: makeAnalytics(),
    cards: makeCardGateway(),
    map,
    maps,
    'sign-in': signInProviders,
    translation,
  };
  const byName = new Map<string, OutsideService>(Object.entries(services));
  return {
    ...services,
    async answer(request, address, path) {
      const [, name = '', ...rest] = path.split('/');
      // For an unknown name the result is undefined and the body stays unread, since ?. skips the
      // arguments too.
      return byName.get(name)?.answer({
        origin: address.origin,
        method: request.method ?? 'GET',
        path: rest.join('/'),
        query: address.searchParams,
        headers: request.headers,
        body: await readJson(request),
      });
    },
  };
}
