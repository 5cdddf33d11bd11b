import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { afterAll, afterEach, beforeAll } from 'vitest';

import { type BackendAnswer, reachBackendAt } from '#backend/client.ts';
import type { EndpointName } from '#backend/endpoints.ts';
import { startSession } from '#core/session.ts';

import { issueToken } from './credentials.ts';
import { type RunningBackend, startLocalBackend, type StartOptions } from './start.ts';
import { products } from './tables.ts';

export interface BackendForTests extends RunningBackend {
  /** The client's next calls are those of this member: 'noura' lends, 'faisal' rents. Null is a guest. */
  callAs(firstName: string | null): void;
  /** An item's photos, by the names that they have in `pictures/items`: whoever saves an item sends them anew. */
  photosOf(productId: string): string[];
}

const marketPhotos = join(import.meta.dirname, 'pictures/items');

/** A fresh market of its own for one test file, with the client's `callBackend` pointed at it. */
export async function startBackendForTests(options: Partial<StartOptions> = {}): Promise<BackendForTests> {
  const backend = await startLocalBackend({ data: ':memory:', signsAddresses: true, ...options });
  reachBackendAt(backend.url);
  return {
    ...backend,
    callAs(firstName) {
      startSession(firstName ? issueToken(backend.store, `member-${firstName}`) : '');
    },
    photosOf(productId) {
      const { photos = [] } = backend.store.find(products, productId) ?? {};
      const names = readdirSync(marketPhotos);
      return photos.map((key) => {
        const sent = backend.pictures.read(key)?.content;
        return names.find((name) => sent?.equals(readFileSync(join(marketPhotos, name)))) ?? key;
      });
    },
  };
}

/** The same for all tests of a file, which share the market. What one of them lets go wrong ends with it. */
export function backendForTests(): BackendForTests {
  const backend = {} as BackendForTests;
  beforeAll(async () => void Object.assign(backend, await startBackendForTests()));
  afterEach(() => backend.standIns.reset());
  afterAll(() => backend.close());
  return backend;
}

/** What a call brought; one that went wrong fails the test with its message. */
export function dataOf<Name extends EndpointName>(answer: BackendAnswer<Name>) {
  if (answer.kind !== 'done') throw new Error(answer.message);
  return answer.data;
}
