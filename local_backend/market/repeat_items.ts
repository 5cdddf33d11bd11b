import { countOffered } from '../product_lists.ts';
import type { Store, Table } from '../store.ts';
import { productCategories, productReviews, products } from '../tables.ts';

/**
 * Fills a market for measuring: the same things again from other members, at their places and for other prices, until
 * there are `count` items. The database copies them by itself, which takes a third of the time that adding each would.
 */
export function repeatItems(store: Store, count: number): void {
  const missing = count - store.count(products);
  const originals = countOffered(store, []);
  // Rows that come in the order of their ids are added fastest.
  store.query(
    `create temp table copies as
      with recursive
        rounds(round) as (select 2 union all select round + 1 from rounds where round <= ?),
        originals as (
          select id, row_number() over (order by id) as place
          from products where status = 'available' and frozenForever = 0
        )
      select * from (
        select item.id || '-' || round as id, round, item.id as itemId, neighbour.id as neighbourId,
          (60 + (round * 37 + item.place * 53) % 101) / 100.0 as priceShare
        from rounds join originals item
          join originals neighbour on neighbour.place = 1 + (item.place + round) % ?
        order by round, item.place limit ?
      ) order by id`,
    Math.ceil(missing / originals),
    originals,
    missing,
  );

  copyRows(store, products, `item.id = itemId join products neighbour on neighbour.id = neighbourId`, {
    id: 'copies.id',
    name: `item.name || ' · ' || round`,
    arabicName: `item.arabicName || ' · ' || round`,
    pricePerDay: rounded('item.pricePerDay'),
    pricePerWeek: rounded('item.pricePerWeek'),
    pricePerMonth: rounded('item.pricePerMonth'),
    rating: `(select rating from productReviews where id = ${firstReview})`,
    // A market for measuring needs no thousand reviews.
    reviewsCount: 'min(item.reviewsCount, 1)',
    ...Object.fromEntries(ofPlace.map((column) => [column, `neighbour.${column}`])),
  });
  copyRows(store, productCategories, 'item.productId = itemId', {
    id: `copies.id || ' ' || item.categoryId`,
    productId: 'copies.id',
  });
  copyRows(store, productReviews, `item.id = ${firstReview}`, {
    id: `'review-' || copies.id || '-0'`,
    productId: 'copies.id',
    isHighlighted: '0',
  });
  store.query('drop table copies');
}

const firstReview = `'review-' || itemId || '-0'`;

const ofPlace = [
  'memberId',
  'cityId',
  'cityName',
  'region',
  'arabicRegion',
  'street',
  'building',
  'latitude',
  'longitude',
];

const rounded = (price: string): string => `max(5, round(${price} * priceShare / 5) * 5)`;

/** `changes` has the SQL of what differs in the copies. */
function copyRows(store: Store, table: Table, joined: string, changes: Record<string, string>): void {
  const columns = ['id', ...Object.keys(table.columns)];
  const values = columns.map((column) => changes[column] ?? `item.${column}`);
  store.query(
    `insert into ${table.name} (${columns.join(', ')})
      select ${values.join(', ')} from copies join ${table.name} item on ${joined}`,
  );
}
