import type { Store } from '../store.ts';
import { products } from '../tables.ts';
import { chanceOf } from './chance.ts';
import { addOrder } from './orders.ts';

const renters = ['lama', 'khalid', 'dana', 'yousef'];
const rentalsInAYear = 40;
const days = 430;

/** What the lender of the demo has lent since last winter, so that her reports have something to tell. */
export function addPastYear(store: Store): void {
  const chance = chanceOf('the past year');
  const lent = store.select(
    products,
    `where memberId = ? and status = 'available' order by id`,
    'member-noura',
  );
  if (lent.length === 0) return;
  for (let index = 0; index < rentalsInAYear; index += 1) {
    const length = chance.whole(1, 4);
    // From long ago to last month: the newest rentals are those of the samples.
    const since = Math.round(days - (index * (days - 35)) / rentalsInAYear);
    addOrder(store, {
      item: chance.pick(lent).id,
      renter: chance.pick(renters),
      status: 'completed',
      from: -since - length,
      days: length,
      since,
      more: { id: `order-past-${index}` },
    });
  }
}
