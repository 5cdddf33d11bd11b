import { afterAll, beforeAll, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';

import { supportAnswer } from '../chat/support.ts';
import { askNoura } from '../orders/testing.ts';
import { letDaysPass } from '../orders/time.ts';
import { type BackendForTests, dataOf, startBackendForTests } from '../testing.ts';

let backend: BackendForTests;

beforeAll(async () => {
  backend = await startBackendForTests();
});
afterAll(() => backend.close());

/** What the member's notifications about an order offer, the newest first. */
async function offersTo(name: string, orderId: string) {
  backend.callAs(name);
  const list = dataOf(await callBackend('getAllNotifications'))?.notifications ?? [];
  return list
    .filter((each) => each.orderId === orderId)
    .map(({ buttons }) => buttons?.map(({ action }) => action));
}

test('each side is told what the other has done, with the buttons that are still of use', async () => {
  const orderId = await askNoura(backend);
  expect(await offersTo('faisal', orderId)).toEqual([]);
  expect(await offersTo('noura', orderId)).toEqual([['AcceptOrder', 'RejectOrder']]);
  await callBackend('acceptRejectOrder', {
    body: { orderId, accept: true, extend: false, rejectionReason: '' },
  });
  expect(await offersTo('noura', orderId)).toEqual([[]]);
  expect(await offersTo('faisal', orderId)).toEqual([['ViewRequest', 'SendMessage']]);

  letDaysPass(backend, 7);
  expect((await offersTo('faisal', orderId))[0]).toEqual(['ConfirmReturn']);
  await callBackend('confirmReturn', { body: { orderId } });
  expect((await offersTo('noura', orderId))[0]).toEqual(['ConfirmReturn']);
  expect(backend.outbox.messages('member-noura')[0]?.text).toMatch(/^Faisal Al-Harbi has returned your Mirr/);
});

test.each([
  ['When do I get my money??', 'Three working days'],
  ['ما هو مبلغ التأمين', 'held on your card'],
  ['Good morning', 'Our team'],
])('support knows an answer to "%s"', (question, answer) => {
  expect(supportAnswer(question)[0]).toContain(answer);
});
