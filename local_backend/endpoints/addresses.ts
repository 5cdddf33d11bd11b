/*
 * Keeps the addresses of a member, one of which is the default. Adding and choosing answer with
 * the whole list as it is afterwards, while deleting answers with null. Reads and changes are
 * bound to the id of the signed-in member, so the id of somebody else's address acts like one that
 * doesn't exist.
 */
import { Address } from '#backend/models/member.ts';

import { addressesOf, confirmServed, keepAddress } from '../addresses.ts';
import { type MemberRequest, readAs } from '../api_request.ts';
import { forMembers, type Handlers } from '../handling.ts';
import { refuse } from '../refusal.ts';
import type { Row } from '../store.ts';
import { addresses } from '../tables.ts';

/**
 * The twentieth address is still accepted, and the twenty-first is refused.
 */
const most = 20;

export const addressEndpoints = {
  getAllAddresses: forMembers(listed),

  addAddress: forMembers((request) => {
    const { store, member, text, body } = request;
    // The values are dropped: the calls serve as a check before anything is stored, and the
    // address itself is read from the body below.
    for (const name of ['cityName', 'street', 'building', 'zipCode']) text(name);
    confirmServed(text('latitude'), text('longitude'));
    if (store.count(addresses, 'where memberId = ?', member.id) >= most) {
      refuse(`You can keep up to ${most} addresses.`, `يمكنك حفظ ${most} عنواناً كحد أقصى.`);
    }
    keepAddress(request, readAs(Address, body));
    return listed(request);
  }),

  /** An address that is gone already is what was asked for. */
  deleteAddress: forMembers((request) => {
    const { store, member, text } = request;
    store.transaction(() => {
      store.remove(addresses, 'id = ? and memberId = ?', text('id'), member.id);
      // Read after the removal, so the deleted address can't become the default again. When the
      // default is the one that went, the first address left takes its place; with none left
      // nothing happens.
      const left = addressesOf(request, member.id);
      if (left[0]?.id && !left.some(({ isDefault }) => isDefault))
        store.update(addresses, left[0].id, { isDefault: true });
    });
    return null;
  }),

  makeAddressPrimary: forMembers((request) => {
    const { store, member } = request;
    // This refuses an unknown id before the loop, which would otherwise clear the default on all
    // addresses and set none.
    const { id } = requestedAddress(request);
    store.transaction(() => {
      for (const each of store.select(addresses, 'where memberId = ?', member.id)) {
        store.update(addresses, each.id, { isDefault: each.id === id });
      }
    });
    return listed(request);
  }),
} satisfies Handlers;

function listed(request: MemberRequest) {
  return { addresses: addressesOf(request, request.member.id) };
}

function requestedAddress({ store, member, text }: MemberRequest): Row<typeof addresses> {
  return (
    store.first(addresses, 'id = ? and memberId = ?', text('id'), member.id) ??
    refuse('This address no longer exists.', 'هذا العنوان لم يعد موجوداً.', 404)
  );
}
