/*
 * Pins down which buttons `actionsOf` gives for a set of back-end flags and a status, first for
 * renters, then for lenders, then for an extension that has been sent. Each row names only the
 * flags that differ from a base with everything off, and the whole result is compared, so an extra
 * button fails too.
 */
import { expect, test } from 'vitest';

import type { RentalOrder } from '#backend/models/order.ts';

import { actionsOf, type OrderActions } from './order_actions.ts';

/**
 * Every flag is off, so a row shows exactly what it turns on.
 */
const noFlags = {
  isLender: false,
  extendDates: false,
  cancelRequest: false,
  acceptRequest: false,
  rejectRequest: false,
  confirmReturnItem: false,
  raiseDispute: false,
  cancelDispute: false,
  changeDates: false,
};
/**
 * Not every flag: returning, both dispute flags and `changeDates` stay off, and rows add them
 * where they matter.
 */
const all = { ...noFlags, extendDates: true, cancelRequest: true, acceptRequest: true, rejectRequest: true };

type Case = [
  flags: Partial<Pick<RentalOrder, keyof typeof noFlags>>,
  status: NonNullable<Parameters<typeof actionsOf>[1]>['status'],
  expected: OrderActions | null,
];

// A null result means no flag allows anything, while an empty `filled` is a bar without buttons.
// `changeDates` counts for a renter only when `isLender` is exactly false, so null there leaves no
// bar. For status '' the allowed actions are extendDates, edit, cancelRequest in that order; the
// first that ends something, cancelRequest, becomes the text and the other two stay filled.
test.each<Case>([
  [{}, 'onrent', null],
  [{ changeDates: true }, 'rejected', { filled: [] }],
  [{ changeDates: true, isLender: null }, 'rejected', null],
  [{ cancelRequest: true }, 'expired', { text: 'cancelRequest', filled: ['edit'] }],
  [{ changeDates: true }, 'pendingapproval', { filled: ['cancelRequest'] }],
  [{ ...all, confirmReturnItem: true }, 'scheduledforrent', { filled: ['extendDates'] }],
  [{ ...all, confirmReturnItem: true }, 'onrent', { filled: ['confirmReturn', 'extendDates'] }],
  [{ extendDates: true }, 'pendingreturn', { filled: [] }],
  [{ cancelRequest: true }, 'extendrequest', { filled: ['cancelRequest'] }],
  [{ ...all, cancelRequest: false }, 'extendrequest', { filled: [] }],
  [
    { ...all, confirmReturnItem: true },
    'extendrequest',
    { text: 'cancelRequest', filled: ['confirmReturn'] },
  ],
  [{ confirmReturnItem: true }, '', { filled: ['confirmReturn'] }],
  // A status that the app doesn't know takes nothing away.
  [
    { extendDates: true, cancelRequest: true, changeDates: true },
    '',
    { text: 'cancelRequest', filled: ['extendDates', 'edit'] },
  ],
])('a renter with %o, %s', (flags, status, expected) => {
  expect(actionsOf({ ...noFlags, ...flags }, { status })).toEqual(expected);
});

// Lenders get a bar even with no flags. `cancelDispute` is looked at before the status, which is
// why the last row ignores 'pendingapproval' and its accept and reject flags.
test.each<Case>([
  [{}, 'completed', { filled: [] }],
  [
    { acceptRequest: true, rejectRequest: true, changeDates: true },
    '',
    { text: 'rejectRequest', filled: ['acceptRequest'] },
  ],
  [{ cancelRequest: true }, '', { filled: ['cancelRequest'] }],
  [{ cancelRequest: true, raiseDispute: true }, '', { text: 'cancelRequest', filled: ['raiseDispute'] }],
  [{ ...all, isLender: true }, 'pendingapproval', { text: 'rejectRequest', filled: ['acceptRequest'] }],
  [{ acceptRequest: true }, 'extendrequest', { filled: ['acceptRequest'] }],
  [{ cancelRequest: true }, 'scheduledforrent', { filled: ['cancelRequest'] }],
  [{ confirmReturnItem: true, raiseDispute: true }, 'onrent', { filled: ['confirmReturn'] }],
  [
    { confirmReturnItem: true, raiseDispute: true },
    'pendingreturn',
    { text: 'raiseDispute', filled: ['confirmReturn'] },
  ],
  [{}, 'expired', { filled: ['notifyBorrower'] }],
  [
    { ...all, cancelDispute: true },
    'pendingapproval',
    { text: 'cancelDispute', filled: ['returnIsBlocked'] },
  ],
])('a lender with %o, %s', (flags, status, expected) => {
  // `isLender` comes after the row's flags, so it holds for every row.
  expect(actionsOf({ ...noFlags, ...flags, isLender: true }, { status })).toEqual(expected);
});

test('an extension that was sent can be taken back only where the back end allows it', () => {
  const situation = { status: 'pendingapproval', isExtensionSent: true } as const;
  expect(actionsOf({ ...noFlags, cancelRequest: true }, situation)).toEqual({
    text: 'cancelRequest',
    filled: [],
  });
  // `changeDates` alone gets past the check for no bar, but editing isn't offered here, so the bar
  // stays empty.
  expect(actionsOf({ ...noFlags, changeDates: true }, situation)).toEqual({ filled: [] });
});
