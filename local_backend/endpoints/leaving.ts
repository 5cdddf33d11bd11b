import type { Member, MemberRequest } from '../api_request.ts';
import { supportConversationId } from '../chat/support.ts';
import { revokeTokens } from '../credentials.ts';
import { type Handlers, members as forMembers } from '../handling.ts';
import { currentStatuses } from '../orders/status.ts';
import { keepUp } from '../orders/time.ts';
import { refuse } from '../refusal.ts';
import type { Store } from '../store.ts';
import {
  addresses,
  chatMessages,
  collectionItems,
  collections,
  members,
  orders,
  paymentCards,
  payouts,
  products,
  productViews,
  verifiedCards,
} from '../tables.ts';

export const leavingEndpoints = {
  deleteAccount: forMembers((request) => {
    const { store, member } = request;
    if (hasCurrentOrders(request)) {
      refuse(
        'You still have rentals or requests that aren’t finished. Please finish or cancel them first.',
        'لديك طلبات أو إيجارات لم تنتهِ بعد. الرجاء إكمالها أو إلغاؤها أولاً.',
      );
    }
    store.transaction(() => forget(store, member));
    return null;
  }),
} satisfies Handlers;

function hasCurrentOrders(request: MemberRequest): boolean {
  return request.store
    .select(orders, 'where renterId = ? or lenderId = ?', request.member.id, request.member.id)
    .some((order) => currentStatuses.includes(keepUp(request, order).status));
}

/** Of past rentals and reviews the other side keeps its part, without the name. */
function forget(store: Store, { id }: Member): void {
  for (const table of [
    addresses,
    collectionItems,
    collections,
    paymentCards,
    payouts,
    productViews,
    verifiedCards,
  ]) {
    store.remove(table, 'memberId = ?', id);
  }
  for (const { id: productId } of store.select(products, 'where memberId = ?', id)) {
    store.update(products, productId, { status: 'removed' });
  }
  const isWithSupport = 'orderId = ? and (sourceId = ? or destinationId = ?)';
  store.remove(chatMessages, isWithSupport, supportConversationId, id, id);
  revokeTokens(store, id);
  store.update(members, id, {
    isDeleted: true,
    isActive: false,
    email: '',
    passwordHash: null,
    firstName: 'Former member',
    lastName: '',
    arabicFirstName: 'عضو سابق',
    arabicLastName: '',
    corporateName: null,
    vatNumber: null,
    biography: null,
    arabicBiography: null,
    profileImage: null,
    mobileNumber: null,
    birthDate: null,
    notificationsEmail: null,
    idProofImage: null,
    idProofId: null,
  });
}
