import { beforeEach, expect, test, vi } from 'vitest';

import { appForTests } from '#app/testing.tsx';
import { ProductDetails } from '#backend/models/product.ts';
import { resetMember } from '#core/member_reset.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { browserStorage } from '#platform/browser_storage.ts';
import { keptPrivately } from '#platform/testing.ts';

import { endRequest, interruptedRequest, isPutOff, putOffRequest } from './interrupted_request.ts';
import { rentalDraft } from './rental_draft.ts';
import { rentalItemOf } from './rental_item.ts';
import { newRentalRequest } from './rental_request.ts';

const app = appForTests();

const requestFor = (id: string, orderId: string) => ({
  ...newRentalRequest(rentalItemOf(ProductDetails.of({ details: { id } }))),
  orderId,
});
const tent = requestFor('tent', 'o1');
const bicycle = requestFor('bicycle', 'o2');

beforeEach(resetMember);

/** In another tab of the browser, where it was changed before. What this one hears is told later. */
function giveUpElsewhere(request: typeof tent): () => void {
  const told = vi.spyOn(browserStorage, 'setItem');
  interruptedRequest.publish({ ...request, quantity: 3 });
  endRequest(request.orderId);
  const [[key, newValue] = []] = told.mock.calls;
  return () => window.dispatchEvent(new StorageEvent('storage', { key, newValue }));
}

test('a request that was given up in another tab isn’t offered here', () => {
  const hear = giveUpElsewhere(tent);
  interruptedRequest.publish(tent);
  // What the other tab has begun since lies in the same place.
  keptPrivately.clear();
  keptPrivately.set('unsent : rental request', bicycle);
  hear();
  expect(interruptedRequest.value).toBeNull();
  expect([...keptPrivately.values()]).toEqual([bicycle]);
  // What one tab has told the other stays nowhere.
  expect(browserStorage.keys().map((key) => browserStorage.getItem(key))).not.toContainEqual(
    expect.stringContaining('tent'),
  );
});

test('one that is open here stays, though the back end has given it the same id', async () => {
  const hear = giveUpElsewhere(tent);
  const open = { ...tent, quantity: 2 };
  await app.open('faisal', 'OrderSummaryScreen', { draft: rentalDraft(open, 'new request') });
  await expect.poll(() => interruptedRequest.value).toEqual(open);
  hear();
  expect(interruptedRequest.value).toEqual(open);
});

test('nor is it brought back here after another one was sent, which is kept until then', () => {
  const hear = giveUpElsewhere(tent);
  interruptedRequest.publish(tent);
  putOffRequest(tent);
  interruptedRequest.publish(bicycle);
  keptPrivately.clear();
  hear();
  expect([...keptPrivately.values()]).toEqual([bicycle]);
  endRequest('o2');
  expect(interruptedRequest.value).toBeNull();
});

test('a request that was put off and is begun again isn’t put off any longer', async () => {
  await app.open('faisal', 'MainShell');
  putOffRequest(tent);
  void pushPage('OrderSummaryScreen', { draft: rentalDraft(tent, 'new request') });
  await expect.poll(() => isPutOff(tent)).toBe(false);
});
