/*
 * Puts one item of the made-up market into the store: its row, its place in the product lists and
 * its reviews. Mistakes in the item's lender, city or subcategory throw before anything is stored.
 * What the item leaves open gets a fixed default, a value worked out from others, or a draw from
 * `chance`. That one `chance`, made from the item's id, serves all the draws, so adding or moving
 * one can change those that come after it.
 */
import { addDays, today } from '../orders/period.ts';
import { countReviews } from '../orders/reviews.ts';
import { fileProduct } from '../product_lists.ts';
import type { Store } from '../store.ts';
import { productReviews, products, type Product } from '../tables.ts';
import { daysOfSchedule, defaultHours } from '../week_hours.ts';
import { mainCategoryOf, photosOf, propertyId } from './categories.ts';
import { type Chance, chanceOf } from './chance.ts';
import { cityOf } from './cities.ts';
import { truckSizeId } from './configuration/options.ts';
import { daysAgo } from './days.ts';
import type { Item } from './items/index.ts';
import { people, type Person, personId } from './people.ts';
import { differentWords, itemWords } from './reviews.ts';
import { tagOf } from './tags.ts';

/**
 * To the nearest 5. An item for 25 a day costs 137.5 for 5.5 days, which becomes 140 a week, and
 * 17 days make 425 a month.
 */
const rounded = (amount: number) => Math.round(amount / 5) * 5;

export function addItem(store: Store, item: Item): void {
  const { id } = item;
  const [name, arabicName] = item.name;
  const chance = chanceOf(id);
  const lender = people.find((each) => personId(each) === `member-${item.lender}`);
  if (!lender) throw new Error(`Nobody is called "${item.lender}", who lends "${name}".`);
  const city = cityOf(lender.cityId);
  if (!city) throw new Error(`"${item.lender}" lives in no city of the market.`);
  const area = chance.pick(city.areas);
  const subcategoryIds = typeof item.in === 'string' ? [item.in] : [...item.in];
  // An unknown subcategory becomes an empty id, so that the check below can name the item in its
  // error.
  const categoryIds = [...new Set(subcategoryIds.map((each) => mainCategoryOf(each)?.id ?? ''))];
  if (categoryIds.includes('')) throw new Error(`"${name}" stands in an unknown subcategory.`);
  const isProperty = categoryIds.includes(propertyId);
  // A factor for both delivery fees: 0 makes them free, 1 leaves them as they are.
  const fee = item.freeDelivery || isProperty ? 0 : 1;
  // Kept in a variable because the reviews need it too: none may be older than the listing.
  const created = item.daysAgo ?? chance.whole(20, 400);

  // The street follows from the length of the id and uses up no draw. The position is moved a
  // little off the centre of the area, so that items of one area don't all lie on one point.
  const product: Partial<Product> & { id: string } = {
    id,
    memberId: personId(lender),
    status: item.hidden === 'draft' ? 'draft' : 'available',
    stepNumber: 10,
    doneSteps: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10],
    sku: `${chance.whole(101, 499)}-${chance.whole(1000, 9999)}`,
    name,
    arabicName,
    description: item.about[0],
    arabicDescription: item.about[1],
    categoryIds,
    subcategoryIds,
    tags: (item.tags ?? []).map(tagOf),
    photos: photosOfItem(item),
    conditionId: `condition-${item.condition ?? 'good'}`,
    packageDimensionId: item.size === 'truck' ? truckSizeId : item.size ? `size-${item.size}` : null,
    quantity: item.quantity ?? 1,
    minimumDays: item.minimumDays ?? 1,
    maximumDays: item.maximumDays ?? 30,
    pricePerDay: item.day,
    pricePerWeek: item.week ?? rounded(item.day * 5.5),
    pricePerMonth: item.month ?? rounded(item.day * 17),
    pricePerHour: item.hour ?? null,
    retailPrice: item.retail,
    securityDeposit: item.deposit ?? 0,
    borrowerPickup: true,
    freeDelivery: item.freeDelivery ?? false,
    deliveryMethodIds: deliveryOf(item, isProperty),
    deliveryFeeUnder25: 20 * fee,
    deliveryFeeFrom25: 35 * fee,
    cityId: city.id,
    cityName: city.name,
    region: area.name,
    arabicRegion: area.arabicName,
    street: city.streets.at(id.length % city.streets.length)?.name ?? '',
    building: String(chance.whole(1, 240)),
    zipCode: '12345',
    latitude: (area.latitude + (chance.next() - 0.5) / 50).toFixed(6),
    longitude: (area.longitude + (chance.next() - 0.5) / 50).toFixed(6),
    featured: item.featured ?? false,
    createdDate: daysAgo(created),
    // Whoever has rented it has looked at it.
    views: chance.whole(40, 900) + (item.rated ? item.rated[1] + chance.whole(2, 24) : 0),
    frozenForever: item.hidden === 'frozen',
    frozenPeriods: (item.keptOnDays ? [item.keptOnDays] : []).map(([first, last]) => ({
      fromDate: addDays(today(), first),
      toDate: addDays(today(), last),
    })),
    ...hoursOf(item, chance),
  };
  // The row comes first, because fileProduct works on what insert returns, and the reviews refer
  // to the product by its id.
  fileProduct(store, store.insert(products, product));
  if (item.rated) addReviews(store, id, { item, lender, chance, age: created });
}

/** Only what fits into a car can be carried by the platform's own service. */
function deliveryOf({ size }: Item, isProperty: boolean): string[] {
  if (isProperty) return [];
  // An item without a size is treated like one that needs a truck.
  return size === undefined || size === 'truck'
    ? ['delivery-lender']
    : ['delivery-zumbal', 'delivery-lender'];
}

function photosOfItem({ photos: [first, ...others], cover = 0 }: Item): string[] {
  if (!first) return [];
  // The first set is turned so that the cover leads and none is lost: a, b, c with cover 1 become
  // b, c, a. Each further set adds just its first photo.
  const own = photosOf(first);
  return [
    ...own.slice(cover),
    ...own.slice(0, cover),
    ...others.flatMap((each) => photosOf(each).slice(0, 1)),
  ];
}

/** Items by the hour come in all four kinds of schedule. Most can be had every day, so also for a week. */
function hoursOf({ hour }: Item, chance: Chance): Partial<Product> {
  // Without an hourly price nothing is added, and the product keeps no schedule of its own.
  if (!hour) return {};
  // Listed three times, "Daily" makes up half of the choices.
  const scheduleType = chance.pick(['Daily', 'Daily', 'Daily', 'Weekdays', 'Weekends', 'Customized']);
  const hasDefaultHours = scheduleType === 'Daily';
  const evening = { from: '16:00:00', to: '21:59:00' };
  const ownHours =
    scheduleType === 'Customized' ? [{ from: '10:00:00', to: '12:59:00' }, evening] : [evening];
  // A kind that has no days in daysOfSchedule gets all seven.
  const days = daysOfSchedule[scheduleType] ?? [0, 1, 2, 3, 4, 5, 6];
  return {
    scheduleType,
    hasDefaultHours,
    minimumHours: chance.whole(1, 3),
    weekHours: days.map((dayNumber) => ({ dayNumber, hours: hasDefaultHours ? [defaultHours] : ownHours })),
  };
}

interface Reviewed {
  readonly item: Item;
  readonly lender: Person;
  readonly chance: Chance;
  /** Days since it was listed. */
  readonly age: number;
}

function addReviews(store: Store, productId: string, { item, lender, chance, age }: Reviewed): void {
  const [average, count] = item.rated ?? [0, 0];
  const others = people.filter((each) => each !== lender);
  // Reviewers are taken in turn from a drawn starting point, going round at the end of the list,
  // so nobody is drawn twice before all have had a turn. The lender isn't among them.
  const start = chance.whole(0, others.length - 1);
  const wordsFor = differentWords(itemWords, chance);
  // The stars still to be given. Each review gets the average of what is left, rounded: 4.5 from 4
  // reviews is 18 stars, given as 5, 4, 5 and 4.
  let stars = Math.round(average * count);
  for (let index = 0; index < count; index += 1) {
    const own = item.reviews?.[index];
    // Ratings written by hand count as they are, and the rest make up for them within 3 to 5.
    // These bounds are also what lets wordsFor take the number below.
    const rating = own?.[1] ?? Math.min(5, Math.max(3, Math.round(stars / (count - index))));
    stars -= rating;
    const [review, arabicReview] = own ? [own[2], own[3]] : wordsFor(rating as 3 | 4 | 5);
    // Later reviews in the loop lie further back: the third is at least 21 days old, unless the
    // item itself is younger.
    store.insert(productReviews, {
      id: `review-${productId}-${index}`,
      productId,
      reviewerId: own ? `member-${own[0]}` : personId(others[(start + index) % others.length] ?? lender),
      rating,
      review,
      arabicReview,
      isHighlighted: own?.[1] === 5,
      createdDate: daysAgo(Math.min(age, 3 + index * 9 + chance.whole(0, 6))),
    });
  }
  // Has to follow the loop, since it is given only the store and the id and so depends on the
  // reviews being stored.
  countReviews(store, productId);
}
