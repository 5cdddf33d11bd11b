/*
 * For each status and side, one table row is held against three sources: the flags of the order,
 * the buttons that actionsOf gives the page, and the buttons of the notifications. Each row signs
 * in as the renter or the lender, looks up a rental with that status, and compares the three in
 * turn. A status that gains or loses an action therefore has to change in all of them and in the
 * table.
 */
import { beforeAll, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { configurationController } from '#home/configuration_controller.ts';

import { orderOf } from '../../../local_backend/orders/testing.ts';
import { backendForTests, dataOf } from '../../../local_backend/testing.ts';
import { type OrderStatusWord, orderStatusIdOf } from '../order_statuses.ts';
import { actionsOf, type OrderAction } from './order_actions.ts';

const backend = backendForTests();

// The configuration comes before any row, since orderStatusIdOf has to turn the words of the table
// into the back end's ids.
beforeAll(() => configurationController.add({ type: 'ConfigurationRequested' }));

/** The back end's flags, by the button that each puts on the order's page. */
const flags: readonly [keyof RentalOrder, OrderAction][] = [
  ['acceptRequest', 'acceptRequest'],
  ['rejectRequest', 'rejectRequest'],
  ['cancelRequest', 'cancelRequest'],
  ['changeDates', 'edit'],
  ['extendDates', 'extendDates'],
  ['confirmReturnItem', 'confirmReturn'],
  ['raiseDispute', 'raiseDispute'],
  ['cancelDispute', 'cancelDispute'],
];

/** The buttons of notifications that do the same. The others lead somewhere. */
const buttons: Readonly<Record<string, OrderAction>> = {
  AcceptOrder: 'acceptRequest',
  RejectOrder: 'rejectRequest',
  AcceptExtension: 'acceptRequest',
  RejectExtension: 'rejectRequest',
  ConfirmReturn: 'confirmReturn',
  SendNotification: 'notifyBorrower',
};

/**
 * The allowed actions must stand in the order of the flags above, and those of the notifications
 * in the order in which they are told, as neither list is sorted before it is compared.
 */
type Row = [
  status: OrderStatusWord,
  side: 'renter' | 'lender',
  /** What the back end allows. */
  allowed: OrderAction[],
  /** What the page offers besides, or has elsewhere than in its bar. */
  page: { also?: OrderAction[]; elsewhere?: OrderAction[] },
  /** What the notifications offer of it. */
  notifications: OrderAction[],
];

/** Who can do what while an order stands how: the one table that page, notifications and back end agree with. */
test.each<Row>([
  // Each record has a pen for what can be changed.
  ['pendingapproval', 'renter', ['cancelRequest', 'edit'], { elsewhere: ['edit'] }, []],
  ['pendingapproval', 'lender', ['acceptRequest', 'rejectRequest'], {}, ['acceptRequest', 'rejectRequest']],
  ['scheduledforrent', 'renter', ['extendDates'], {}, []],
  ['scheduledforrent', 'lender', ['cancelRequest'], {}, []],
  ['onrent', 'renter', ['extendDates', 'confirmReturn'], {}, []],
  ['onrent', 'lender', ['confirmReturn'], {}, []],
  ['extendrequest', 'renter', ['cancelRequest'], {}, []],
  ['extendrequest', 'lender', ['acceptRequest', 'rejectRequest'], {}, ['acceptRequest', 'rejectRequest']],
  ['pendingreturn', 'renter', ['confirmReturn'], {}, ['confirmReturn']],
  ['pendingreturn', 'lender', ['confirmReturn', 'raiseDispute'], {}, ['confirmReturn']],
  ['ondispute', 'renter', [], {}, []],
  ['ondispute', 'lender', ['cancelDispute'], { also: ['returnIsBlocked'] }, []],
  ['completed', 'renter', [], {}, []],
  ['completed', 'lender', [], {}, []],
  ['cancelled', 'renter', [], {}, []],
  ['cancelled', 'lender', [], {}, []],
  ['cancelledbyzumbal', 'renter', [], {}, []],
  ['cancelledbyzumbal', 'lender', [], {}, []],
  ['rejected', 'renter', [], {}, []],
  ['rejected', 'lender', [], {}, []],
  ['expired', 'renter', ['cancelRequest', 'edit'], {}, []],
  ['expired', 'lender', [], { also: ['notifyBorrower'] }, ['notifyBorrower']],
  ['void', 'renter', [], {}, []],
  ['void', 'lender', [], {}, []],
])('%s, %s', async (status, side, allowed, { also = [], elsewhere = [] }, notifications) => {
  // The member is chosen first, because the requests below are answered for whoever calls.
  backend.callAs(side === 'renter' ? 'faisal' : 'noura');
  const query = { rentingFlag: side === 'renter', orderStatus: orderStatusIdOf(status) };
  const rentals = dataOf(await callBackend('getRentals', { body: query }))?.rentals ?? [];
  // Several rentals can share a status, so the one whose id bears the renter's name is taken for
  // both sides.
  const order = await orderOf(rentals.find((rental) => rental?.id?.includes('faisal'))?.id ?? '');
  expect(flags.filter(([flag]) => order[flag]).map(([, action]) => action)).toEqual(allowed);

  // actionsOf may give nothing, which counts as a page without buttons.
  const { text, filled = [] } = actionsOf(order, { status }) ?? {};
  // For a renter's pendingapproval, cancelRequest and edit are allowed and edit is elsewhere, so
  // the bar has to offer cancelRequest alone.
  const offered = [...allowed, ...also].filter((action) => !elsewhere.includes(action));
  // Both sides are sorted, so the place of a button in the bar isn't compared.
  expect([...(text ? [text] : []), ...filled].toSorted()).toEqual(offered.toSorted());

  const list = dataOf(await callBackend('getAllNotifications'))?.notifications ?? [];
  const told = list.filter(({ orderId }) => orderId === order.orderId).flatMap((each) => each.buttons ?? []);
  // Buttons that the table above doesn't know are dropped here. One that is told twice would
  // appear twice and fail the row.
  expect(told.flatMap(({ action }) => buttons[action ?? ''] ?? [])).toEqual(notifications);
});
