import type { OrderStatus } from '../orders/status.ts';
import type { Store } from '../store.ts';
import { products, type Product } from '../tables.ts';
import { chanceOf } from './chance.ts';
import { addOrder } from './orders.ts';
import { demoEmails, people, type Person, personId } from './people.ts';

const days = 430;
/** The newest orders are those of the samples. */
const latest = 35;

/** What was asked of all lenders since last winter: their accounts and reports tell of nothing else. */
export function addPastYear(store: Store): void {
  for (const lender of people) addPastRequests(store, lender);
}

interface Request {
  readonly product: Product;
  readonly status: OrderStatus;
}

function addPastRequests(store: Store, lender: Person): void {
  const chance = chanceOf(`the past year of ${personId(lender)}`);
  const lent = store.select(
    products,
    `where memberId = ? and status = 'available' order by id`,
    personId(lender),
  );
  // Whoever reviewed an item has rented it, and some have rented it without a word.
  const rentals = lent.flatMap((product) =>
    Array.from({ length: product.reviewsCount + chance.whole(0, 2) }, (): Request => ({
      product,
      status: 'completed',
    })),
  );
  const besides = (percent: number, status: OrderStatus) =>
    Array.from({ length: Math.round((rentals.length * percent) / 100) }, (): Request => ({
      product: chance.pick(lent),
      status,
    }));
  const requests = [
    ...rentals,
    ...besides(100 - lender.responseRate, 'void'),
    ...besides(chance.whole(1, 9), 'rejected'),
  ];
  // The demo members have rented what the samples tell.
  const renters = people.filter((each) => each !== lender && !isDemoMember(each));
  const total = requests.length;
  for (let index = 0; index < total; index += 1) {
    const [request] = requests.splice(chance.whole(0, requests.length - 1), 1);
    if (!request) return;
    const length = chance.whole(1, 4);
    const since = Math.round(days - (index * (days - latest)) / total);
    const { product, status } = request;
    const past = {
      item: product.id,
      status,
      renter: chance.pick(renters).name[0].toLowerCase(),
      from: -since - length,
      days: length,
      since,
      more: { id: `order-past-${lender.name[0].toLowerCase()}-${index}` },
    };
    addOrder(store, past, product);
  }
}

const isDemoMember = ({ more }: Person): boolean =>
  Object.values(demoEmails).some((email) => email === more?.email);
