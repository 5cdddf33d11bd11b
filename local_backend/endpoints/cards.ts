/*
 * Keeps the payment cards of a member, one of which is the primary one. A card gets here from the
 * verified cards, where it must already stand under the same member; adding it moves it over. The
 * other endpoints look among the member's own cards only, so a foreign id is refused like a
 * missing one.
 */
import { randomUUID } from 'node:crypto';

import type { MemberRequest } from '../api_request.ts';
import { forMembers, type Handlers } from '../handling.ts';
import { isCardInUse } from '../orders/payments.ts';
import { refuse } from '../refusal.ts';
import type { Row } from '../store.ts';
import { paymentCards, verifiedCards } from '../tables.ts';

export const cardEndpoints = {
  getPaymentCardsList: forMembers((request) => ({
    cardsList: cardsOf(request).map(({ id, customerId, last4, expiryDate, isPrimary, scheme }) => ({
      id,
      customerId,
      last4,
      expiryDate,
      isPrimary,
      scheme,
    })),
  })),

  addPaymentCard: forMembers((request) => {
    const { store, member } = request;
    const verified = store.find(verifiedCards, request.text('id'));
    // This refuses both an id that isn't found and a card that was verified for somebody else.
    if (verified?.memberId !== member.id) {
      refuse('This card has not been checked yet.', 'لم يتم التحقق من هذه البطاقة بعد.');
    }
    // The id belongs to the verified entry and must not end up in the saved card, which has its
    // own.
    const { id: _payment, ...card } = verified;
    const cardTypeId = request.optionalText('cardTypeId');
    // A card with the same fingerprint is refreshed under its old id instead of being listed
    // twice. The verified entry is used up in both cases.
    const known = store.first(paymentCards, 'memberId = ? and fingerprint = ?', member.id, card.fingerprint);
    store.remove(verifiedCards, 'id = ?', verified.id);
    if (known) {
      store.update(paymentCards, known.id, { ...card, cardTypeId });
      return known.id;
    }
    // Counted before the insert: the first card becomes the primary one, and later ones don't.
    const isPrimary = cardsOf(request).length === 0;
    const createdDate = new Date().toISOString();
    return store.insert(paymentCards, { ...card, id: randomUUID(), cardTypeId, isPrimary, createdDate }).id;
  }),

  makeCardPrimary: forMembers((request) => {
    const chosen = findCard(request);
    for (const { id } of cardsOf(request)) {
      request.store.update(paymentCards, id, { isPrimary: id === chosen.id });
    }
    return null;
  }),

  removeCard: forMembers((request) => {
    const removed = findCard(request);
    if (isCardInUse(request, removed.id)) {
      refuse(
        'This card pays for an open request or a current rental. You can remove it afterwards.',
        'تدفع بهذه البطاقة لطلب مفتوح أو إيجار جارٍ. يمكنك إزالتها بعد ذلك.',
        409,
      );
    }
    request.store.remove(paymentCards, 'id = ?', removed.id);
    // The oldest card that is left takes over, as the list is ordered by creation date. It has to
    // be read after the removal, or the removed card could come first.
    const [next] = cardsOf(request);
    if (removed.isPrimary && next) request.store.update(paymentCards, next.id, { isPrimary: true });
    return null;
  }),
} satisfies Handlers;

function cardsOf({ store, member }: MemberRequest): Row<typeof paymentCards>[] {
  return store.select(paymentCards, 'where memberId = ? order by createdDate', member.id);
}

function findCard(request: MemberRequest): Row<typeof paymentCards> {
  const id = request.text('id');
  const card = cardsOf(request).find((each) => each.id === id);
  return card ?? refuse('This card no longer exists.', 'هذه البطاقة لم تعد موجودة.', 404);
}
