/*
 * Keeps the accounts to which a lender is paid, one for each type, with one of them marked as
 * primary. Reads go through payoutsOf, which is limited to the member, so the id of somebody
 * else's account is simply not found. The first account becomes primary, choosing another moves
 * the mark, and deleting the primary one passes it on.
 */
import { randomUUID } from 'node:crypto';

import type { LenderPayout } from '#backend/models/collections.ts';
import { isIban, isSwift } from '#payments/payouts/bank_numbers.ts';

import type { MemberRequest } from '../api_request.ts';
import { forMembers, type Handlers } from '../handling.ts';
import { payoutMethods } from '../market/configuration/options.ts';
import { refuse } from '../refusal.ts';
import type { Row } from '../store.ts';
import { payouts } from '../tables.ts';

type Payout = Row<typeof payouts>;

/** What each kind of account needs, by the word of its configured payout method. */
const neededFields: Readonly<Record<string, readonly (keyof Payout)[]>> = {
  bank_account: ['bankName', 'fullName', 'swiftNumber', 'iban'],
  stc_pay: ['fullName', 'mobile', 'isoCode'],
  payoneer_id: ['username', 'customerId', 'currency'],
};

/** Every answer but that to a deletion is the member's whole list. */
export const payoutEndpoints = {
  getLenderPayout: forMembers(listPayouts),

  addLenderPayout: forMembers((request) => {
    const { store, member } = request;
    const type = request.text('type');
    const method = payoutMethods.find(({ id }) => id === type);
    // The request sends the method's id, while the needed fields are listed by its configured
    // value. An unknown id, or a method without an entry here, finds no fields and is refused.
    const needed = neededFields[method?.value ?? ''];
    if (!needed) refuse('This payout method isn’t available.', 'طريقة الدفع هذه غير متوفرة.');
    // Only the needed fields are copied, so a request can't set others such as isPrimary or
    // memberId. The two checks below apply just where the kind of account has that field.
    const account = Object.fromEntries(needed.map((name) => [name, request.text(name)]));
    if (account['iban'] && !isIban(account['iban'])) {
      refuse('This IBAN is not valid. Please check it.', 'رقم الآيبان غير صالح. الرجاء التحقق منه.');
    }
    if (account['swiftNumber'] && !isSwift(account['swiftNumber'])) {
      refuse('This SWIFT number is not valid. Please check it.', 'رقم السويفت غير صالح. الرجاء التحقق منه.');
    }

    // An account of the same type is overwritten and keeps its id, its creation date and its
    // primary mark.
    const known = payoutsOf(request).find((each) => each.type === type);
    if (known) {
      store.update(payouts, known.id, account);
    } else {
      // The count is taken before the row is inserted, so it is 0 for the very first account,
      // which becomes the primary one.
      store.insert(payouts, {
        ...account,
        id: randomUUID(),
        memberId: member.id,
        type,
        isPrimary: payoutsOf(request).length === 0,
        createdDate: new Date().toISOString(),
      });
    }
    return listPayouts(request);
  }),

  makeLenderPayoutPrimary: forMembers((request) => {
    const chosen = findPayout(request);
    // Writes every account, not only the chosen one, so that the former primary loses its mark in
    // the same pass.
    for (const { id } of payoutsOf(request)) {
      request.store.update(payouts, id, { isPrimary: id === chosen.id });
    }
    return listPayouts(request);
  }),

  deleteLenderPayout: forMembers((request) => {
    const removed = findPayout(request);
    request.store.remove(payouts, 'id = ?', removed.id);
    // Read after the removal and sorted by creation date, so the oldest remaining account moves
    // up. Of A (primary), B and C, deleting A makes B primary, while deleting C changes no mark.
    const [next] = payoutsOf(request);
    if (removed.isPrimary && next) request.store.update(payouts, next.id, { isPrimary: true });
    return null;
  }),
} satisfies Handlers;

function payoutsOf({ store, member }: MemberRequest): Payout[] {
  return store.select(payouts, 'where memberId = ? order by createdDate', member.id);
}

function listPayouts(request: MemberRequest): Partial<LenderPayout>[] {
  return payoutsOf(request);
}

function findPayout(request: MemberRequest): Payout {
  const id = request.text('paymentId');
  const payout = payoutsOf(request).find((each) => each.id === id);
  return payout ?? refuse('This account no longer exists.', 'هذا الحساب لم يعد موجوداً.', 404);
}
