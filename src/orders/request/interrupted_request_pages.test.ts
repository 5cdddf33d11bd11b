/*
 * Checks what stays in the private store, and what is offered again, as requests are kept, put
 * off, ended or reopened. Some tests call the functions directly; others open the summary page and
 * let its effects do the keeping.
 */
import { beforeEach, expect, test } from 'vitest';

import { appForTests } from '#app/testing.tsx';
import { ProductDetails } from '#backend/models/product.ts';
import { resetMember } from '#core/member_reset.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { keptPrivately } from '#platform/testing.ts';

import { endRequest, interruptedRequest, keepRequest, putOffRequest } from './interrupted_request.ts';
import { rentalDraft } from './rental_draft.ts';
import { rentalItemOf } from './rental_item.ts';
import { newRentalRequest } from './rental_request.ts';

const app = appForTests();

const requestFor = (id: string, orderId: string) => ({
  ...newRentalRequest(rentalItemOf(ProductDetails.of({ details: { id } }))),
  orderId,
});
/**
 * Two different products, since keeping a request gives up others for the same product.
 */
const tent = requestFor('tent', 'o1');
const bicycle = requestFor('bicycle', 'o2');

beforeEach(resetMember);

test('whoever gives up a request leaves that of another tab as it is', () => {
  keepRequest(tent);
  // Written straight to the store, as another tab would, so `keepRequest` never runs for it here.
  keptPrivately.set('unsent : rental request o2', bicycle);
  endRequest('o1');
  expect([...keptPrivately.values()]).toEqual([bicycle]);
});

test('one that is open here stays, though another tab has given up the same', async () => {
  const open = { ...tent, quantity: 2 };
  await app.open('faisal', 'OrderSummaryScreen', { draft: rentalDraft(open, 'new request') });
  await expect.poll(() => interruptedRequest.value).toEqual(open);
  keptPrivately.clear();
  // The open page keeps its request again on this event, before the next line runs.
  document.dispatchEvent(new Event('visibilitychange'));
  expect([...keptPrivately.values()]).toEqual([open]);
});

test('a request that was put off and is begun again isn’t put off any longer', async () => {
  await app.open('faisal', 'MainShell');
  keepRequest(tent);
  putOffRequest('o1');
  // Still kept, but its id is in the put-off list; `keepRequest` takes it out again once the page
  // opens.
  expect(interruptedRequest.value).toBeNull();
  void pushPage('OrderSummaryScreen', { draft: rentalDraft(tent, 'new request') });
  await expect.poll(() => interruptedRequest.value).toEqual(tent);
});
