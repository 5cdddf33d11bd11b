/*
 * Lets lenders list, remove, freeze and unfreeze their own items. Each handler that changes an
 * item first gets it through findOwnItem. Removing and freezing then look at the item's current
 * orders before anything is written, because a renter may be affected. Freezing and unfreezing
 * both end in changeFrozen, which stores the change and answers with the new frozen and blocked
 * days. The list is narrowed twice: filters supplies SQL conditions, while the status is worked
 * out per item in ownItem and is therefore compared after loading.
 */
import type { MyProductItem } from '#backend/models/drafts.ts';
import type { Part } from '#backend/models/record.ts';

import { isObject, type MemberRequest } from '../api_request.ts';
import { type DaySpan, removeFrozen, stillFrozen } from '../frozen_days.ts';
import { forMembers, type Handlers } from '../handling.ts';
import { findCategory } from '../market/categories.ts';
import { orderStatuses, productStatuses, statusId } from '../market/configuration/statuses.ts';
import { confirmPlanned, readDays } from '../orders/asked_period.ts';
import { blockedDays } from '../orders/availability.ts';
import { daysText } from '../orders/day_texts.ts';
import { askedEndOf } from '../orders/extensions.ts';
import { confirmUnwanted, currentOrders, findOwnItem, statusOfItem } from '../own_items.ts';
import { type Condition, matching } from '../product_lists.ts';
import { refuse } from '../refusal.ts';
import { products, type Product } from '../tables.ts';

/**
 * These fragments go into the SQL text as they stand, so the request may only pick one of them and
 * never supply its own. The trailing comma joins them to the date order: "asc" gives "order by
 * pricePerDay asc nulls last, createdDate desc, id". A missing or unknown priceSort adds nothing,
 * and the newest items come first.
 */
const byPrice = new Map<string | null, string>([
  ['asc', 'pricePerDay asc nulls last,'],
  ['desc', 'pricePerDay desc nulls last,'],
]);

export const myProductEndpoints = {
  /** All of the lender's items at once: this list has no pages. */
  getMyProducts: forMembers((request) => {
    const { store, member, optionalText, texts } = request;
    // The member's own condition is there whatever else is asked, so the "where" is never empty
    // and no filter can bring in items of others.
    const conditions: Condition[] = [
      { sql: `memberId = ? and status <> 'removed'`, values: [member.id] },
      ...filters(request),
    ];
    const order = byPrice.get(optionalText('priceSort')) ?? '';
    // These are compared with the id that ownItem works out from the item and its orders, so they
    // can't be part of the query. An empty list lets every status through.
    const statuses = texts('itemsStatuses');
    // The brackets keep an "or" inside one condition from loosening the others. The values are
    // flattened in the same order as the conditions, which is what matches them to the question
    // marks.
    const found = store
      .select(
        products,
        `where ${conditions.map(({ sql }) => `(${sql})`).join(' and ')} order by ${order} createdDate desc, id`,
        ...conditions.flatMap(({ values }) => [...(values ?? [])]),
      )
      .map((product) => ownItem(request, product))
      .filter(({ statusId: id }) => statuses.length === 0 || statuses.includes(id));
    return { products: found, pageNumber: 0, pageSize: found.length, totalRecords: found.length };
  }),

  removeProduct: forMembers((request) => {
    const product = findOwnItem(request, request.text('id'));
    // Has to come before the update, as it can still refuse. The row itself stays in the table
    // with the status "removed", which getMyProducts leaves out.
    confirmUnwanted(currentOrders(request.store, product));
    request.store.update(products, product.id, { status: 'removed' });
    return null;
  }),

  freezeProduct: forMembers((request) => {
    const product = findOwnItem(request, request.text('productId'));
    const isForever = request.optionalFlag('freezeForever') ?? false;
    // Freezing for ever is a flag of its own and leaves frozenPeriods untouched, so periods that
    // were frozen before are still stored once the flag is taken back.
    if (isForever) {
      confirmFree(request, product, 'forever');
      return changeFrozen(request, product, { frozenForever: true });
    }
    const periods = request.objects('dateRanges').map(readPeriod);
    if (periods.length === 0) refuse('Please choose the days first.', 'الرجاء اختيار الأيام أولاً.');
    // All periods are checked before the single write below, so a refusal because of one of them
    // stores none of them.
    periods.forEach(confirmPlanned);
    confirmFree(request, product, periods);
    return changeFrozen(request, product, {
      frozenPeriods: stillFrozen([...product.frozenPeriods, ...periods]),
    });
  }),

  unfreezeProduct: forMembers((request) => {
    const product = findOwnItem(request, request.text('productId'));
    return changeFrozen(
      request,
      product,
      request.optionalFlag('unfreezeAll')
        ? { frozenForever: false }
        : { frozenPeriods: removeFrozen(product.frozenPeriods, readPeriod(request.body['dateRange'])) },
    );
  }),
} satisfies Handlers;

/** What is off or missing asks for nothing. */
function filters({ optionalText, optionalFlag, texts }: MemberRequest): Condition[] {
  const keyword = optionalText('keyword');
  // Has three states: null means not asked and adds no condition, true wants a deposit above 0,
  // and false wants a deposit of exactly 0. The pickup and free delivery flags narrow the list
  // only when they are true.
  const hasDeposit = optionalFlag('hasSecurityDeposit');
  // Each id becomes a condition of its own, and all conditions are joined by "and". Asking for two
  // delivery methods therefore finds the items that offer both, not either.
  const methods = texts('deliveryMethodIds').map((id): Condition => ({
    sql: 'exists (select 1 from json_each(deliveryMethodIds) where value = ?)',
    values: [id],
  }));
  return [
    ...(keyword ? [matching(keyword)] : []),
    ...(hasDeposit === null ? [] : [{ sql: hasDeposit ? 'securityDeposit > 0' : 'securityDeposit = 0' }]),
    ...(optionalFlag('borrowerWillPickupFlag') ? [{ sql: 'borrowerPickup = 1' }] : []),
    ...(optionalFlag('freeDelivery') ? [{ sql: 'freeDelivery = 1' }] : []),
    ...methods,
  ];
}

function readPeriod(given: unknown): DaySpan {
  // Anything but an object counts as an empty one, and a missing date becomes the text
  // "undefined". Judging the two texts is left to readDays.
  const { fromDate, toDate } = isObject(given) ? given : {};
  return readDays({ fromDate: String(fromDate), toDate: String(toDate) });
}

/**
 * Nobody who has asked is left without an answer, and what was promised to renters stays theirs: on those days nothing
 * can be frozen, while "for ever" begins with new requests. The app knows this refusal by its status.
 */
function confirmFree(
  { store }: MemberRequest,
  product: Product,
  frozen: readonly DaySpan[] | 'forever',
): void {
  // An order counts up to the end its renter has asked for, not just the agreed one. With a rental
  // from the 5th to the 8th and a wish to extend to the 12th, freezing the 10th to 11th is in the
  // way, since 5 <= 11 and 12 >= 10. First and last days count as taken.
  const inTheWay = currentOrders(store, product)
    .map((order) => ({ ...order, toDate: askedEndOf(order).toDate }))
    .filter(
      (order) =>
        frozen === 'forever' ||
        frozen.some(({ fromDate, toDate }) => order.fromDate <= toDate && order.toDate >= fromDate),
    );
  // A running rental whose extension is unanswered is waiting too. This group is refused first,
  // and even for "forever", because an answer is still owed.
  const waiting = inTheWay.filter(
    ({ status, askedExtension }) => status === 'pendingapproval' || askedExtension,
  );
  if (waiting.length > 0) {
    const [english, arabic] = writtenDays(waiting);
    refuse(
      `Somebody has requested this item: ${english}. Please answer the request first.`,
      `لديك طلب إيجار لهذا الغرض: ${arabic}. الرجاء الرد عليه أولاً.`,
      wantedStatus,
    );
  }
  // Only agreed orders can be left here, as refuse doesn't return. Freezing for ever passes in
  // spite of them.
  if (inTheWay.length > 0 && frozen !== 'forever') {
    const [english, arabic] = writtenDays(inTheWay);
    refuse(
      `This item is rented out: ${english}. Please choose other days.`,
      `هذا الغرض مؤجر: ${arabic}. الرجاء اختيار أيام أخرى.`,
      wantedStatus,
    );
  }
}

const wantedStatus = 210;

/** "8–10 January, 3 February", in English and in Arabic. */
function writtenDays(periods: readonly DaySpan[]) {
  // Sorts a copy, so the caller's list keeps its order. The result is a pair with English first
  // and Arabic second, and the callers take it apart in that order.
  const inTurn = periods.toSorted((one, other) => one.fromDate.localeCompare(other.fromDate));
  return (['en', 'ar'] as const).map((language) =>
    inTurn.map((period) => daysText(language, period)).join(language === 'en' ? ', ' : '، '),
  );
}

function changeFrozen(
  { store, say }: MemberRequest,
  product: Product,
  changes: Partial<Pick<Product, 'frozenForever' | 'frozenPeriods'>>,
) {
  store.update(products, product.id, changes);
  // The product in hand was read before the update, so the changes are laid over it. Without this,
  // blockedDays and the answer would show the former state.
  const changed = { ...product, ...changes };
  return {
    message: say('Success', 'تمت العملية بنجاح'),
    status: 200,
    success: true,
    freezedDatesRange: changed.frozenPeriods,
    nonAvailableDates: blockedDays(store, changed),
  };
}

function ownItem({ store, say, picture }: MemberRequest, product: Product) {
  const { id, name, arabicName, categoryIds } = product;
  const status = statusId(statusOfItem(store, product));
  // An item can carry the status of one of its orders, so both lists are searched, the product
  // statuses first. An id found in neither gives a null name.
  const word = [...productStatuses, ...orderStatuses].find((each) => each.id === status);
  const title = say(name || arabicName, arabicName || name);
  return {
    id,
    productId: id,
    title,
    name: title,
    categories: categoryIds.map((categoryId) => {
      const category = findCategory(categoryId);
      return {
        id: categoryId,
        name: category ? say(category.name, category.arabicName) : null,
        analyticsName: category?.name ?? null,
      };
    }),
    statusId: status,
    statusName: word ? say(word.title, word.arabicTitle) : null,
    pricePerDay: product.pricePerDay,
    securityDeposit: product.securityDeposit,
    image: picture(product.photos[0]),
    rating: product.rating,
    freeDelivery: product.freeDelivery,
    featured: product.featured,
    canDelete: currentOrders(store, product).length === 0,
  } satisfies Part<MyProductItem>;
}
