import type { IncomingMessage } from 'node:http';
import { readJson } from '../http/body.ts';
import type { Reply } from '../http/reply.ts';
import { type Analytics, makeAnalytics } from './analytics.ts';
import type { OutsideService } from './service.ts';
import { signInProviders } from './sign_in.ts';

export type { Analytics };

export interface OutsideServices {
  readonly analytics: Analytics;
  answer(request: IncomingMessage, address: URL, path: string): Promise<Reply | undefined>;
}

/** The stand-ins of the outside services; each lies at /stand-ins/ and its name. */
export function outsideServices(): OutsideServices {
  const analytics = makeAnalytics();
  const services: Readonly<Record<string, OutsideService>> = { analytics, 'sign-in': signInProviders };
  return {
    analytics,
    async answer(request, address, path) {
      const [, name = '', ...rest] = path.split('/');
      const service = Object.hasOwn(services, name) ? services[name] : undefined;
      return service?.answer({
        method: request.method ?? 'GET',
        path: rest.join('/'),
        query: address.searchParams,
        headers: request.headers,
        body: await readJson(request),
      });
    },
  };
}
