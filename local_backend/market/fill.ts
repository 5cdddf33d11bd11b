import { hashPassword } from '../credentials.ts';
import { fileProduct } from '../product_lists.ts';
import type { Row, Store } from '../store.ts';
import {
  addresses,
  collectionItems,
  collections,
  memberReviews,
  members,
  productReviews,
  products,
} from '../tables.ts';
import { mainCategoryOf, photosOf, propertyId } from './categories.ts';
import { type Chance, chanceOf } from './chance.ts';
import { cityOf, countryId } from './cities.ts';
import { truckSizeId } from './configuration/options.ts';
import { type Item, items } from './items/index.ts';
import { demoPassword, people, type Person, personId } from './people.ts';
import { joinWithProviders } from './provider_members.ts';
import { itemWords, memberWords } from './reviews.ts';

type Product = Row<typeof products>;

const day = 86_400_000;

/** Opens the market when the store is still empty. With `count`, the items repeat until there are so many. */
export async function fillMarket(store: Store, count = items.length): Promise<void> {
  if (store.count(members) > 0) return;
  const passwordHash = await hashPassword(demoPassword);
  store.transaction(() => {
    for (const person of people) addPerson(store, person, passwordHash);
    for (let index = 0; index < count; index += 1) {
      const item = items[index % items.length];
      if (item) addItem(store, item, Math.floor(index / items.length));
    }
    addWishList(store);
  });
  await joinWithProviders(store);
}

function addPerson(store: Store, person: Person, passwordHash: string): void {
  const id = personId(person);
  const chance = chanceOf(id);
  const [firstName, lastName] = person.name;
  const [arabicFirstName, arabicLastName] = person.arabicName;
  const city = cityOf(person.cityId);
  const email = `${firstName.toLowerCase()}@zumbal.example`;
  store.insert(members, {
    id,
    email,
    // Only the demo members can sign in.
    passwordHash: person.more?.email ? passwordHash : null,
    socialType: 'Email',
    memberType: 'Individual',
    firstName,
    lastName,
    arabicFirstName,
    arabicLastName,
    biography: person.biography,
    arabicBiography: person.arabicBiography,
    profileImage: `portraits/${person.portrait}.webp`,
    countryId,
    cityId: person.cityId,
    languageId: 'en',
    mobileCode: '+966',
    mobileCodeIso: 'SA',
    mobileNumber: `5${chance.whole(0, 99_999_999).toString().padStart(8, '0')}`,
    mobileVerified: true,
    isActive: true,
    joinedDate: `${person.joinedDate}T08:00:00.000Z`,
    nationality: 'Saudi Arabia',
    nationalityCode: 'SA',
    hasPreferences: true,
    pushNotifications: true,
    orderEmails: true,
    notificationsEmail: email,
    earlierRentals: person.rentals,
    earlierLendings: person.lendings,
    earlierRevenue: person.lendings * chance.whole(70, 160),
    approvedRentalsPercentage: person.lendings ? chance.whole(82, 99) : 0,
    responseRate: person.responseRate,
    ...person.more,
  });

  const area = city?.areas[0];
  if (person.more?.email && city && area) {
    store.insert(addresses, {
      id: `address-${id}`,
      memberId: id,
      isDefault: true,
      addressName: 'Home',
      countryId,
      cityId: city.id,
      region: area.name,
      address: `${area.name}, ${city.name}`,
      street: 'Prince Mohammed Street',
      building: '12',
      floor: '2',
      zipCode: '12345',
      latitude: area.latitude.toFixed(6),
      longitude: area.longitude.toFixed(6),
    });
  }

  const reviewers = people.filter((each) => each !== person);
  for (let index = 0; index < chance.whole(2, 5); index += 1) {
    const rating = chance.next() < 0.8 ? 5 : 4;
    const [review, arabicReview] = chance.pick(memberWords[rating]);
    store.insert(memberReviews, {
      id: `review-${id}-${index}`,
      memberId: id,
      reviewerId: personId(reviewers[(index * 5 + firstName.length) % reviewers.length] ?? person),
      rating,
      review,
      arabicReview,
      createdDate: daysAgo(chance.whole(5, 300)),
    });
  }
}

function addItem(store: Store, item: Item, round: number): void {
  const [name, arabicName] = item.name;
  const slug = name
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');
  const id = round === 0 ? slug : `${slug}-${round + 1}`;
  const chance = chanceOf(id);
  // Repeated items get other lenders, prices and places, so that sorting and maps have something to do.
  const lender = people.find((each) => personId(each) === `member-${item.lender}`);
  if (!lender) throw new Error(`Nobody is called "${item.lender}", who lends "${name}".`);
  const city = cityOf(lender.cityId);
  if (!city) throw new Error(`"${item.lender}" lives in no city of the market.`);
  const area = chance.pick(city.areas);
  const subcategoryIds = typeof item.in === 'string' ? [item.in] : [...item.in];
  const categoryIds = [...new Set(subcategoryIds.map((each) => mainCategoryOf(each)?.id ?? ''))];
  if (categoryIds.includes('')) throw new Error(`"${name}" stands in an unknown subcategory.`);
  const price =
    round === 0 ? item.day : Math.max(5, Math.round((item.day * chance.whole(60, 160)) / 500) * 5);
  const isProperty = categoryIds.includes(propertyId);
  const fee = item.freeDelivery || isProperty ? 0 : 1;
  const created = item.daysAgo ?? chance.whole(20, 400);

  const product: Partial<Product> & { id: string } = {
    id,
    memberId: personId(lender),
    status: 'available',
    stepNumber: 10,
    doneSteps: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10],
    sku: `${chance.whole(101, 499)}-${chance.whole(1000, 9999)}`,
    name: round === 0 ? name : `${name} ${round + 1}`,
    arabicName: round === 0 ? arabicName : `${arabicName} ${round + 1}`,
    description: item.about[0],
    arabicDescription: item.about[1],
    categoryIds,
    subcategoryIds,
    tags: (item.tags ?? []).map(([tag, arabicTag]) => ({
      id: `tag-${tag.toLowerCase()}`,
      name: tag,
      arabicName: arabicTag,
    })),
    photos: photosOfItem(item),
    conditionId: `condition-${item.condition ?? 'good'}`,
    packageDimensionId: item.size === 'truck' ? truckSizeId : item.size ? `size-${item.size}` : null,
    quantity: item.quantity ?? 1,
    minimumDays: item.minimumDays ?? 1,
    maximumDays: item.maximumDays ?? 30,
    pricePerDay: price,
    pricePerWeek: round === 0 && item.week ? item.week : rounded(price * 5.5),
    pricePerMonth: round === 0 && item.month ? item.month : rounded(price * 17),
    pricePerHour: item.hour ?? null,
    retailPrice: item.retail,
    securityDeposit: item.deposit ?? 0,
    borrowerPickup: true,
    freeDelivery: item.freeDelivery ?? false,
    deliveryMethodIds: deliveryOf(item, isProperty),
    deliveryFeeUnder25: 20 * fee,
    deliveryFeeFrom25: 35 * fee,
    cityId: city.id,
    region: area.name,
    arabicRegion: area.arabicName,
    street: 'Prince Mohammed Street',
    building: String(chance.whole(1, 240)),
    latitude: (area.latitude + (chance.next() - 0.5) / 50).toFixed(6),
    longitude: (area.longitude + (chance.next() - 0.5) / 50).toFixed(6),
    featured: item.featured ?? false,
    createdDate: daysAgo(created + round),
    views: chance.whole(40, 900),
    earlierRentals: item.rated ? item.rated[1] + chance.whole(2, 24) : 0,
    ...hoursOf(item, chance),
    ...ratingOf(store, id, item, round, lender, chance, created),
  };
  fileProduct(store, store.insert(products, product));
}

/** Only what fits into a car can be carried by the platform's own service. */
function deliveryOf({ size }: Item, isProperty: boolean): string[] {
  if (isProperty) return [];
  return size === undefined || size === 'truck'
    ? ['delivery-lender']
    : ['delivery-zumbal', 'delivery-lender'];
}

function photosOfItem({ photos: [cover, ...others] }: Item): string[] {
  return cover ? [...photosOf(cover), ...others.flatMap((each) => photosOf(each).slice(0, 1))] : [];
}

/** Items by the hour come in all four kinds of schedule. */
function hoursOf({ hour }: Item, chance: Chance): Partial<Product> {
  if (!hour) return {};
  const scheduleType = chance.pick(['Daily', 'Weekdays', 'Weekends', 'Customized']);
  // 0 is Sunday. The weekend is Friday and Saturday.
  const days = { Daily: [0, 1, 2, 3, 4, 5, 6], Weekdays: [0, 1, 2, 3, 4], Weekends: [5, 6] }[
    scheduleType
  ] ?? [1, 3, 5];
  const hasDefaultHours = scheduleType === 'Daily';
  const hours = hasDefaultHours
    ? [{ from: '09:00', to: '21:00' }]
    : [
        { from: '10:00', to: '13:00' },
        { from: '16:00', to: '22:00' },
      ];
  return {
    scheduleType,
    hasDefaultHours,
    minimumHours: chance.whole(1, 3),
    weekHours: days.map((dayNumber) => ({ dayNumber, hours })),
  };
}

function ratingOf(
  store: Store,
  productId: string,
  item: Item,
  round: number,
  lender: Person,
  chance: Chance,
  age: number,
): Partial<Product> {
  if (!item.rated) return {};
  const [average, written] = item.rated;
  // A market for measuring needs no thousand reviews.
  const count = round === 0 ? written : 1;
  const others = people.filter((each) => each !== lender);
  const start = chance.whole(0, others.length - 1);
  let stars = Math.round(average * count);
  for (let index = 0; index < count; index += 1) {
    const own = round === 0 ? item.reviews?.[index] : undefined;
    const rating = own?.[1] ?? Math.min(5, Math.max(3, Math.round(stars / (count - index))));
    stars -= rating;
    const [review, arabicReview] = own ? [own[2], own[3]] : chance.pick(itemWords[rating as 3 | 4 | 5]);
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
  return { rating: average, reviewsCount: count };
}

/** The renter of the demo has a few favourites already. */
function addWishList(store: Store): void {
  const memberId = 'member-faisal';
  store.insert(collections, {
    id: 'collection-desert',
    memberId,
    name: 'Desert weekend',
    createdDate: daysAgo(20),
  });
  for (const productId of ['family-tent-for-6', 'star-telescope', 'mirrorless-camera-with-two-lenses']) {
    if (!store.find(products, productId)) continue;
    store.insert(collectionItems, {
      id: `favourite-${productId}`,
      collectionId: 'collection-desert',
      memberId,
      productId,
      addedDate: daysAgo(10),
    });
  }
}

const rounded = (amount: number) => Math.round(amount / 5) * 5;

function daysAgo(days: number): string {
  return new Date(Date.now() - days * day).toISOString();
}
