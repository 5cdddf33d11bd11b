/*
 * Sends events to myProductsController and checks the outcome of each when the back end refuses,
 * fails or loses its answer. The tests share one back end and mostly one item, so what one leaves
 * behind is where the next begins. Besides the controller, hasRequestsToAnswer is asked about
 * items with and without waiting renters.
 */
import { beforeEach, expect, test } from 'vitest';

import { OrderStatusItem } from '#backend/models/configuration.ts';
import { backendSays } from '#backend/testing.ts';
import { appValues } from '#core/app_values.ts';
import { addDays } from '#core/day_arithmetic.ts';
import { marketTime } from '#core/market_time.ts';
import { writePlainDate } from '#core/plain_date.ts';
import { myProductsController } from '#items/my_products_controller.ts';

import { orderStatuses } from '../../local_backend/market/configuration/statuses.ts';
import { products } from '../../local_backend/tables.ts';
import { backendForTests } from '../../local_backend/testing.ts';
import { hasRequestsToAnswer } from './requests_to_answer.ts';

/**
 * Taken from add itself, so the rows can hold just the events that it accepts.
 */
type MyProductsEvent = Parameters<typeof myProductsController.add>[0];

const backend = backendForTests();

beforeEach(() => backend.callAs('noura'));

const id = 'camcorder-for-long-events';
const day = addDays(marketTime().today, 30);
/**
 * Begins and ends on the one day that the first row freezes, so the second row frees exactly that
 * period.
 */
const period = { fromDate: writePlainDate(day), toDate: writePlainDate(day) };

/** In this order each finds the item as it needs it. */
const changes: readonly [path: string, event: MyProductsEvent, outcome: string][] = [
  ['FreezeProduct', { type: 'ProductFreezeRequested', id, days: [day] }, 'ProductFrozen'],
  ['UnfreezeProduct', { type: 'ProductUnfreezeRequested', id, period }, 'ProductUnfrozen'],
  ['FreezeProduct', { type: 'ProductFreezeRequested', id, days: 'forever' }, 'ProductFrozen'],
  ['UnfreezeProduct', { type: 'ProductUnfreezeRequested', id, period: 'forever' }, 'ProductUnfrozen'],
  ['RemoveProduct', { type: 'MyProductRemoveRequested', id }, 'MyProductRemoved'],
];

test.each(changes)('%s: a lost answer is no failure, one that says no is', async (path, event, outcome) => {
  // A refusal has a reason for the member, which comes through word for word. The plain 503
  // further down has none, and isWanted tells the two apart.
  backend.standIns.failNext({ path: `api/Product/${path}`, refusal: 'Not now', status: 210 });
  expect(await myProductsController.add(event)).toEqual({
    type: 'MyProductsFailed',
    message: 'Not now',
    isWanted: true,
  });
  backend.standIns.failNext({ path: `api/Product/${path}`, status: 503 });
  expect(await myProductsController.add(event)).toMatchObject({ type: 'MyProductsFailed', isWanted: false });
  // A refusal to show the item doesn't mean that it is gone.
  backend.standIns.failNext({ path: `api/Product/${path}`, status: 503 });
  // After a failed change the controller looks at the item to learn whether the change was made
  // after all. Here that look is refused too, so the failure has to stand, even for a removal.
  backend.standIns.failNext({ path: 'api/Product/GetProduct', refusal: 'Not now', status: 210 });
  expect(await myProductsController.add(event)).toMatchObject({ type: 'MyProductsFailed' });

  // Now the change is made and only its answer is lost, so looking at the item turns the failure
  // into the usual outcome. It also leaves the item changed for the next row.
  backend.standIns.failNext({ path: `api/Product/${path}`, lost: true });
  expect(await myProductsController.add(event)).toEqual({ type: outcome });
});

test.each(changes.slice(0, 4))('%s: a refusal within a success is one', async (path, event) => {
  const frozenForever = path === 'UnfreezeProduct';
  const frozenPeriods = frozenForever ? [period] : [];
  // The removal in the last row above took the item away, so it is made available again. For
  // unfreezing it is frozen both ways, which gives the row with a period and the one with
  // 'forever' something to undo.
  backend.store.update(products, id, { status: 'available', frozenForever, frozenPeriods });
  // The outer status is 200 both times. The inner one varies to show that success: false decides,
  // even next to a 200.
  for (const status of [200, 210]) {
    const data = { success: false, status, message: 'Not now' };
    backend.standIns.failNext({ path: `api/Product/${path}`, body: { status: 200, data } });
    expect(await myProductsController.add(event)).toMatchObject({
      type: 'MyProductsFailed',
      message: 'Not now',
    });
  }
});

test('an item that was deleted on another phone can be deleted from this one’s list', async () => {
  const event = { type: 'MyProductRemoveRequested', id: 'pair-of-studio-lights' } as const;
  backend.store.update(products, event.id, { status: 'removed' });
  // The wish is fulfilled already, so a removal that finds the item gone counts as done.
  expect(await myProductsController.add(event)).toEqual({ type: 'MyProductRemoved' });
});

test.each([
  ['zoom-lens-70-200-mm', true],
  ['tablet-with-a-pen', true],
  ['camera-drone-with-three-batteries', false],
])('only an item that renters wait for has requests to answer: %s', async (item, expected) => {
  // The rentals are asked for by the ids of two order statuses, so these have to be configured
  // first.
  appValues.configuredOrderStatuses = orderStatuses.map((status) => OrderStatusItem.read(status));
  expect(await hasRequestsToAnswer(item)).toBe(expected);
});

test('each day is sent as a period of its own, by the member’s own calendar', async () => {
  const asked = backendSays({ status: 200 });
  // Two neighbouring days, which must not be joined into one period.
  const days = [5, 6].map((number) => ({ year: 2027, month: 3, day: number }));
  await myProductsController.add({ type: 'ProductFreezeRequested', id, days });
  // Compared as text, which fixes the form of the dates as well: midnight, with no time zone.
  expect(asked[0]?.body).toBe(
    `{"productId":"${id}","dateRanges":[` +
      '{"fromDate":"2027-03-05 00:00:00.000","toDate":"2027-03-05 00:00:00.000"},' +
      '{"fromDate":"2027-03-06 00:00:00.000","toDate":"2027-03-06 00:00:00.000"}],' +
      '"freezeForever":false,"unfreezeAll":false}',
  );
});
