/*
 * Closes a member's account for good. Two checks come first: open orders, then earnings that may
 * still be on their way, and either one refuses the request before anything is touched. After that
 * a single transaction wipes what belongs to the member alone, trims what other people's orders
 * still need, and turns the member's row into a nameless one marked as deleted. Pictures come
 * last, because whether one may go depends on which rows still show it by then.
 */
import type { MemberRequest } from '../api_request.ts';
import type { Backend } from '../backend.ts';
import { supportConversationId } from '../chat/support.ts';
import { revokeTokens } from '../credentials.ts';
import { forMembers, type Handlers } from '../handling.ts';
import { removeIdProof } from '../id_proofs.ts';
import { mobileOf } from '../members.ts';
import { dayText } from '../orders/day_texts.ts';
import { paidBy } from '../orders/earnings.ts';
import { dayOf, today } from '../orders/period.ts';
import { currentStatuses } from '../orders/status.ts';
import { keepUp } from '../orders/time.ts';
import { refuse } from '../refusal.ts';
import type { Store } from '../store.ts';
import {
  addresses,
  appleAccounts,
  chatMessages,
  codes,
  collectionItems,
  collections,
  members,
  messagesSent,
  notifications,
  orders,
  paymentCards,
  payouts,
  productCategories,
  products,
  productViews,
  provenMobiles,
  verifiedCards,
  type Member,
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
    // They are paid to the account that would be forgotten.
    const isTheirs = `lenderId = ? and status = 'completed' order by changedDate desc`;
    // The completed order that changed last has the latest payday, so looking at this one covers
    // the older ones as well. Without a completed order both `latest` and `payday` stay undefined
    // and the check falls away.
    const latest = store.first(orders, isTheirs, member.id);
    const payday = latest && paidBy(dayOf(Date.parse(latest.changedDate)));
    // The payday itself still counts as waiting: with a payday of the 10th, the request is refused
    // through the 10th and goes through from the 11th on, as the message says with "after".
    if (payday && payday >= today()) {
      refuse(
        `Your last earnings are still on their way to you. You can delete your account after ${dayText('en', payday)}.`,
        `أرباحك الأخيرة ما زالت في طريقها إليك. يمكنك حذف حسابك بعد ${dayText('ar', payday)}.`,
      );
    }
    // In one transaction, so that a failure halfway doesn't leave an account whose rows are partly
    // gone.
    store.transaction(() => forget(request, member));
    return null;
  }),
} satisfies Handlers;

function hasCurrentOrders(request: MemberRequest): boolean {
  // Both sides count, renting and lending. Each order goes through `keepUp` first, and it is the
  // status which that returns that is judged, not the one just read from the table.
  return request.store
    .select(orders, 'where renterId = ? or lenderId = ?', request.member.id, request.member.id)
    .some((order) => currentStatuses.includes(keepUp(request, order).status));
}

/** Of past rentals and reviews the other side keeps its part, without the name. */
function forget(backend: Backend, member: Member): void {
  const { store } = backend;
  const { id } = member;
  removeIdProof(backend, member);
  // Read before the loop below, which empties `provenMobiles`: afterwards the earlier numbers
  // would be unknown, and codes and messages sent to them would stay behind.
  const earlierMobiles = store.select(provenMobiles, 'where memberId = ?', id).map(({ mobile }) => mobile);
  for (const table of ownTables) store.remove(table, 'memberId = ?', id);
  // Codes and messages are filed under whatever they were sent to, which can be an address, a
  // number or the member's id. Empty ones are skipped.
  for (const target of [member.email, member.notificationsEmail, mobileOf(member), ...earlierMobiles, id]) {
    if (!target) continue;
    store.remove(codes, 'target = ?', target);
    store.remove(messagesSent, 'recipient = ?', target);
  }
  // Others were told their name, and support how to reach them.
  store.remove(messagesSent, `instr(text || coalesce(link, ''), ?) > 0`, id);
  store.remove(appleAccounts, 'email = ?', member.email);
  // Gathered while the rows still name them. The pictures themselves are dropped at the very end.
  const pictures = [member.profileImage, ...forgetItems(store, id)];
  // Drafts go entirely. The renter's other orders stay for the lender's sake and lose just the
  // delivery address in the loop that follows.
  store.remove(orders, `renterId = ? and status = 'draft'`, id);
  for (const { id: orderId } of store.select(orders, 'where renterId = ?', id)) {
    store.update(orders, orderId, { deliveryAddress: null });
  }
  // Every support conversation has the same `orderId`, so the member's id has to narrow it down,
  // or other members' talks with support would go too.
  const isWithSupport = 'orderId = ? and (sourceId = ? or destinationId = ?)';
  store.remove(chatMessages, isWithSupport, supportConversationId, id, id);
  revokeTokens(store, id);
  // `isDeleted` comes after the spread, since `unknownMember` holds an initial value for every
  // column and would otherwise overwrite it.
  store.update(members, id, { ...unknownMember, isDeleted: true });
  // Has to follow the updates above: until then the member's own row would still count as showing
  // the profile image. A photo used by both a deleted item and one that stays in an order is kept.
  for (const picture of pictures) if (picture && !isShown(store, picture)) backend.pictures.forget(picture);
}

/** An item that somebody has asked for stays in their orders. Gives the photos of the others. */
function forgetItems(store: Store, memberId: string): string[] {
  return store.select(products, 'where memberId = ?', memberId).flatMap(({ id, photos }) => {
    // Any order counts here, whatever its status. Such an item keeps its photos and name, is
    // marked as removed and loses its exact location.
    if (store.count(orders, 'where productId = ?', id) > 0) {
      store.update(products, id, { status: 'removed', ...withoutHouse });
      return [];
    }
    // Nobody's order points to this item, so its row and its category entries can go, and its
    // photos are handed to the caller.
    store.remove(products, 'id = ?', id);
    store.remove(productCategories, 'productId = ?', id);
    return photos;
  });
}

/** What only the member had. */
const ownTables = [
  addresses,
  collectionItems,
  collections,
  notifications,
  paymentCards,
  payouts,
  productViews,
  provenMobiles,
  verifiedCards,
];

const withoutHouse = { street: '', building: '', zipCode: '', latitude: '', longitude: '' };

/** Nothing that a member can tell outlives their account, also what is asked of members some day. */
const unknownMember: Partial<Member> = {
  ...Object.fromEntries(Object.entries(members.columns).map(([name, { initial }]) => [name, initial])),
  firstName: 'Former member',
  arabicFirstName: 'عضو سابق',
};

/** The same picture lies under one address, whoever has sent it. */
function isShown(store: Store, picture: string): boolean {
  return (
    store.count(members, 'where profileImage = ?', picture) > 0 ||
    store.count(products, 'where instr(photos, ?) > 0', picture) > 0
  );
}
