import { hashPassword } from '../credentials.ts';
import type { Store } from '../store.ts';
import { collectionItems, collections, members, paymentCards, payouts, products } from '../tables.ts';
import { addItem } from './add_item.ts';
import { addPerson } from './add_person.ts';
import { chanceOf } from './chance.ts';
import { daysAgo } from './days.ts';
import { type Item, items } from './items/index.ts';
import { addMessages } from './messages.ts';
import { addNewcomer } from './newcomer.ts';
import { addNotifications } from './notifications.ts';
import { addOrders } from './orders.ts';
import { addPastYear } from './past_year.ts';
import { demoPassword, people } from './people.ts';
import { joinWithProviders } from './provider_members.ts';

/** Opens the market when the store is still empty. With `count`, the items repeat until there are so many. */
export async function fillMarket(store: Store, count = items.length): Promise<void> {
  if (store.count(members) > 0) return;
  const passwordHash = await hashPassword(demoPassword);
  store.transaction(() => {
    for (const person of people) addPerson(store, person, passwordHash);
    addNewcomer(store, passwordHash);
    for (let index = 0; index < count; index += 1) {
      const item = items[index % items.length];
      const round = Math.floor(index / items.length);
      if (item) addItem(store, round === 0 ? item : repeated(item, round));
    }
    addWishList(store);
    addMoneyMatters(store);
    addOrders(store);
    addMessages(store);
    addNotifications(store);
    addPastYear(store);
  });
  await joinWithProviders(store);
  store.takeStock();
}

/** The same thing from somebody else, for another price, so that sorting and maps have something to do. */
function repeated(item: Item, round: number): Item {
  const chance = chanceOf(`${item.name[0]} ${round}`);
  const lender = chance.pick(people.filter(({ lendings }) => lendings > 0));
  const { week: _week, month: _month, reviews: _reviews, hidden: _hidden, ...kept } = item;
  return {
    ...kept,
    name: [`${item.name[0]} · ${round + 1}`, `${item.name[1]} · ${round + 1}`],
    lender: lender.name[0].toLowerCase(),
    day: Math.max(5, Math.round((item.day * chance.whole(60, 160)) / 500) * 5),
    // A market for measuring needs no thousand reviews.
    ...(item.rated && { rated: [chance.whole(3, 5), 1] as const }),
    daysAgo: (item.daysAgo ?? 100) + round,
  };
}

/** The renter of the demo has two cards, the lender an account to be paid to. */
function addMoneyMatters(store: Store): void {
  const nextYear = String(new Date().getFullYear() + 1).slice(-2);
  const cards = [
    { scheme: 'Visa', last4: 6035, expiryDate: `08/${nextYear}`, isPrimary: true },
    { scheme: 'Mastercard', last4: 8210, expiryDate: `11/${nextYear}`, isPrimary: false },
  ];
  for (const card of cards) {
    store.insert(paymentCards, {
      ...card,
      id: `card-${card.last4}`,
      memberId: 'member-faisal',
      cardTypeId: 'type-card',
      fingerprint: String(card.last4),
      createdDate: daysAgo(card.isPrimary ? 60 : 30),
    });
  }
  store.insert(payouts, {
    id: 'payout-noura',
    memberId: 'member-noura',
    type: 'payout-bank',
    bankName: 'Najd National Bank',
    fullName: 'Noura Al-Otaibi',
    swiftNumber: 'NJDBSARI',
    iban: 'SA4420000001234567891234',
    isPrimary: true,
    createdDate: daysAgo(300),
  });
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
