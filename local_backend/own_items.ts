import type { MemberRequest } from './api_request.ts';
import { currentStatuses, occupyingStatuses } from './orders/status.ts';
import { statusBeforeExtension } from './orders/steps.ts';
import { refuse } from './refusal.ts';
import type { Store } from './store.ts';
import { orders, products, type Order, type Product } from './tables.ts';

/** An item of another lender is as good as gone. */
export function findOwnItem({ store, member }: MemberRequest, id: string): Product {
  const product = store.find(products, id);
  const isOwn = product?.memberId === member.id && product.status !== 'removed';
  return isOwn ? product : refuse('This item is no longer available.', 'هذا الغرض لم يعد متوفراً.', 404);
}

/** The requests and rentals of an item that aren't over. */
export function currentOrders(store: Store, { id }: Product): Order[] {
  const marks = currentStatuses.map(() => '?').join(', ');
  return store.select(orders, `where productId = ? and status in (${marks})`, id, ...currentStatuses);
}

/** Nothing that others have asked for or rented can be deleted, or changed behind their backs. */
export function confirmUnwanted(found: readonly Order[]): void {
  if (found.some(({ status }) => status === 'pendingapproval')) {
    refuse(
      'Somebody has requested this item. Please answer the request first.',
      'لديك طلب إيجار لهذا الغرض. الرجاء الرد عليه أولاً.',
      409,
    );
  }
  if (found.length > 0) {
    refuse(
      'This item is rented out. You can do this once the rental is over.',
      'هذا الغرض مؤجر. يمكنك القيام بذلك بعد انتهاء الإيجار.',
      409,
    );
  }
}

/** The word of the status that the lender sees: that of a rental, if there is one, else the item's own. */
export function statusOfItem(store: Store, product: Product): string {
  const rentals = currentOrders(store, product).map((order) =>
    order.status === 'extendrequest' ? statusBeforeExtension(order) : order.status,
  );
  const own = product.frozenForever && product.status !== 'draft' ? 'freezed' : product.status;
  return occupyingStatuses.findLast((status) => rentals.includes(status)) ?? own;
}
