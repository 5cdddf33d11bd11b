import type { Store } from '../store.ts';
import { products } from '../tables.ts';
import { chanceOf } from './chance.ts';
import { addOrder } from './orders.ts';

const renters = ['lama', 'khalid', 'dana', 'yousef'];
const days = 430;

/** What the lender of the demo has lent since last winter, so that her reports have something to tell. */
export function addPastYear(store: Store): void {
  const chance = chanceOf('the past year');
  const lent = store.select(
    products,
    `where memberId = ? and status = 'available' order by id`,
    'member-noura',
  );
  // Whoever reviewed an item has rented it, and some have rented it without a word.
  const rentals = lent.flatMap(({ id, reviewsCount }) =>
    Array<string>(reviewsCount + chance.whole(0, 2)).fill(id),
  );
  for (const { id } of lent) store.update(products, id, { earlierRentals: 0 });
  const total = rentals.length;
  for (let index = 0; index < total; index += 1) {
    const [item = ''] = rentals.splice(chance.whole(0, rentals.length - 1), 1);
    const length = chance.whole(1, 4);
    // From long ago to last month: the newest rentals are those of the samples.
    const since = Math.round(days - (index * (days - 35)) / total);
    addOrder(store, {
      item,
      renter: chance.pick(renters),
      status: 'completed',
      from: -since - length,
      days: length,
      since,
      more: { id: `order-past-${index}` },
    });
  }
}
