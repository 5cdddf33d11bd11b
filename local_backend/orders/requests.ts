import { randomUUID } from 'node:crypto';

import { Address } from '#backend/models/member.ts';
import { RentalOrder } from '#backend/models/order.ts';

import { confirmServed, isSamePlace, keepAddress } from '../addresses.ts';
import { type MemberRequest, readAs } from '../api_request.ts';
import { propertyId } from '../market/categories.ts';
import { isOffered } from '../product_lists.ts';
import { refuse, refuseTerms } from '../refusal.ts';
import type { Store } from '../store.ts';
import { type Extension, type Order, type OrderFees, orders, type Product, products } from '../tables.ts';
import { confirmHandOver, confirmPeriod, readExtension, readPeriod } from './asked_period.ts';
import { isFree } from './availability.ts';
import { extensionOf } from './extensions.ts';
import { billOf, changedFees, computeFees } from './fees.ts';
import { moveOn } from './life.ts';
import { overlap, type Period } from './period.ts';
import { markupFor } from './prices.ts';
import type { OrderEvent } from './steps.ts';

type Sent = RentalOrder;

export const readOrder = (body: unknown): Sent => readAs(RentalOrder, body);

/**
 * Keeps what a renter asks for as a draft, which the lender doesn't see yet. There is one for each renter and item: a
 * request that is sent twice, or sent again after a change, is still one order.
 */
export function saveDraft(request: MemberRequest, sent: Sent): Order {
  const { store, member } = request;
  const product = findOffered(request, sent.productId);
  if (product.memberId === member.id) refuse('This item is yours.', 'هذا الغرض ملكك.');
  const named = store.find(orders, sent.orderId);
  if (named && named.status !== 'draft') {
    refuse('This request has been sent already.', 'سبق إرسال هذا الطلب.', 409);
  }
  const draft = store.first(
    orders,
    `productId = ? and renterId = ? and status = 'draft'`,
    product.id,
    member.id,
  );
  const details = readAsked(request, product, sent, draft);
  const code = draft?.fees.discounts.code ?? '';
  const asked = { ...details, fees: computeFees(product, details, markupFor(request.member), code) };
  const changedDate = new Date().toISOString();
  if (draft) {
    store.update(orders, draft.id, { ...asked, changedDate });
    return { ...draft, ...asked, changedDate };
  }
  return store.insert(orders, {
    ...asked,
    id: randomUUID(),
    referenceNumber: nextReferenceNumber(store),
    productId: product.id,
    renterId: member.id,
    lenderId: product.memberId,
    createdDate: changedDate,
    changedDate,
  });
}

/** Counting the orders won't do: drafts go with their renters. */
function nextReferenceNumber(store: Store): string {
  const [found] = store.query('select max(cast(referenceNumber as integer)) as latest from orders');
  return String(Math.max(20_000, Number(found?.['latest']) + 1));
}

/** What a renter changes about a request that the lender hasn't accepted. */
export function readChange(request: MemberRequest, sent: Sent, order: Order): Partial<Order> {
  const product = findOffered(request, order.productId);
  const asked = readAsked(request, product, sent, order);
  return { ...asked, fees: changedFees(order, product, asked, markupFor(request.member)) };
}

/** The renter has chosen how to pay: the lender is asked. */
export function sendDraft(
  request: MemberRequest,
  order: Order,
  payment: Pick<Order, 'paymentId' | 'cardId'>,
) {
  confirmTerms(request, findOffered(request, order.productId), order, order.id);
  confirmCost(request, order);
  askLender(request, order, { kind: 'requested', changes: payment });
}

/** From now on the lender can answer. Only what the renter really asks for adds an address to their own ones. */
export function askLender(
  request: MemberRequest,
  order: Order,
  { kind, changes }: Pick<OrderEvent, 'kind'> & { changes: Partial<Order> },
): Order {
  if (order.savesAddress && order.deliveryAddress) keepAddress(request, order.deliveryAddress);
  const asked = { status: 'pendingapproval', savesAddress: false, isRenterReminded: false } as const;
  return moveOn(request, order, { kind, by: 'renter', changes: { ...changes, ...asked } });
}

function findOffered({ store }: MemberRequest, id: string | null): Product {
  const product = store.find(products, id);
  return product && isOffered(product)
    ? product
    : refuse('This item is no longer available.', 'هذا الغرض لم يعد متوفراً.', 404);
}

function readAsked(request: MemberRequest, product: Product, sent: Sent, earlier: Order | undefined) {
  const asked = {
    ...readPeriod(sent),
    quantity: sent.quantity,
    ...readDelivery(request, sent, earlier),
    hasFlexibleTimes: sent.flexibleFlag ?? true,
    receiveTimes: (sent.preferredRecieveProductTime ?? []).filter((each) => each !== null),
    returnTimes: (sent.preferredReturnProductTime ?? []).filter((each) => each !== null),
  };
  confirmTerms(request, product, asked, earlier?.id);
  return asked;
}

/** Refuses what the item isn't offered for: its lender may have changed it since the renter looked. */
function confirmTerms(
  { store, member }: MemberRequest,
  product: Product,
  asked: Period & Pick<Order, 'quantity' | 'deliveryMethodId' | 'receiveTimes' | 'returnTimes'>,
  orderId = '',
): void {
  confirmPeriod(asked, product);
  confirmHandOver(asked);
  if (asked.quantity < 1 || asked.quantity > product.quantity) {
    refuseTerms(
      `The lender has ${product.quantity} of this item.`,
      `الكمية المتوفرة لدى المؤجر: ${product.quantity}.`,
    );
  }
  confirmDelivery(product, asked.deliveryMethodId);
  if (!isFree(store, product, asked, orderId)) refuseTaken();
  const isAskedAlready = store
    .select(
      orders,
      `where productId = ? and renterId = ? and status = 'pendingapproval' and id <> ?`,
      product.id,
      member.id,
      orderId,
    )
    .some((each) => overlap(each, asked));
  if (isAskedAlready) {
    refuseTerms(
      'You have already requested this item for this time.',
      'لقد طلبت هذا الغرض في هذه الفترة من قبل.',
    );
  }
}

function refuseTaken(): never {
  refuseTerms(
    'The item is already booked for this time. Please choose another time.',
    'هذا الغرض محجوز في هذه الفترة. الرجاء اختيار فترة أخرى.',
  );
}

/** Nothing goes to the lender at another price than the renter has seen. The order has the new one from now on. */
function confirmCost(request: MemberRequest, order: Order): void {
  const product = findOffered(request, order.productId);
  const fees = computeFees(product, order, markupFor(request.member), order.fees.discounts.code);
  const costOf = (each: OrderFees) => [
    billOf({ ...order, fees: each }, 'renter').total,
    each.securityDeposit,
  ];
  const [[total, deposit], [agreedTotal, agreedDeposit]] = [costOf(fees), costOf(order.fees)];
  if (total === agreedTotal && deposit === agreedDeposit) return;
  request.store.update(orders, order.id, { fees });
  if (total === agreedTotal) {
    refuseTerms(
      `The security deposit is now ${deposit} SAR. It was ${agreedDeposit} SAR.`,
      `أصبح مبلغ التأمين ${deposit} ريال بعد أن كان ${agreedDeposit} ريال.`,
    );
  }
  refuseTerms(
    `The total is now ${total} SAR. It was ${agreedTotal} SAR.`,
    `أصبح المبلغ الإجمالي ${total} ريال بعد أن كان ${agreedTotal} ريال.`,
  );
}

function confirmDelivery(
  { borrowerPickup, deliveryMethodIds, categoryIds }: Product,
  methodId: string | null,
): void {
  // Nobody brings a property or fetches it: renters go there.
  if (methodId === null && !borrowerPickup && !categoryIds.includes(propertyId)) {
    refuseTerms('This item can only be delivered.', 'هذا الغرض متاح بالتوصيل فقط.');
  }
  if (methodId !== null && !deliveryMethodIds.includes(methodId)) {
    refuseTerms('The item isn’t delivered this way.', 'طريقة التوصيل هذه غير متاحة لهذا الغرض.');
  }
}

function readDelivery(request: MemberRequest, sent: Sent, earlier: Order | undefined) {
  const isPickup = sent.borrowerPickupFlag === true || sent.deliveryMethod === '';
  if (isPickup) return { deliveryMethodId: null, deliveryAddress: null, savesAddress: false };
  const deliveryAddress = readAs(Address, sent.deliveryAddress ?? {});
  if (!deliveryAddress.cityName && !deliveryAddress.latitude) {
    refuse('Please choose where the item should be delivered.', 'الرجاء تحديد عنوان التوصيل.');
  }
  const { latitude, longitude } = deliveryAddress;
  if (latitude && longitude) confirmServed(latitude, longitude);
  const before = earlier?.deliveryAddress;
  const isKept = before && isSamePlace(request, before, deliveryAddress);
  return {
    deliveryMethodId: sent.deliveryMethod,
    // Lenders who don't know the house yet still see by the id that it is another one.
    deliveryAddress: { ...deliveryAddress, id: isKept ? before.id : randomUUID() },
    savesAddress: sent.addToMyAddress ?? false,
  };
}

/** More days or hours for a running rental, with what they cost more. */
export function readLonger({ store }: MemberRequest, sent: Sent, order: Order): Extension {
  const product = store.find(products, order.productId);
  if (!product) refuse('This item is no longer available.', 'هذا الغرض لم يعد متوفراً.', 404);
  const added = readExtension(sent, order, product);
  if (!isFree(store, product, { ...added, quantity: order.quantity }, order.id)) refuseTaken();
  return extensionOf(order, added);
}
