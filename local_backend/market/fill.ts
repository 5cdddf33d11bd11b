import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { hashPassword } from '../credentials.ts';
import { countRentals } from '../orders/earnings.ts';
import { fileProduct } from '../product_lists.ts';
import type { Store } from '../store.ts';
import { collectionItems, collections, members, paymentCards, payouts, products } from '../tables.ts';
import { addItem } from './add_item.ts';
import { addPerson } from './add_person.ts';
import { daysAgo } from './days.ts';
import { items } from './items/index.ts';
import { addMessages } from './messages.ts';
import { addNewcomer } from './newcomer.ts';
import { addNotifications } from './notifications.ts';
import { addOrders } from './orders.ts';
import { addPastYear } from './past_year.ts';
import { demoPassword, people } from './people.ts';
import { prepareProviders } from './provider_members.ts';
import { repeatItems } from './repeat_items.ts';

/**
 * Opens the market when the store is still empty. With `count`, the items repeat until there are so many. Tells which
 * market the store holds.
 */
export async function fillMarket(
  store: Store,
  count = items.length,
): Promise<'new' | 'kept' | 'old' | 'earlier'> {
  const marketNumber = numberOfMarket();
  if (store.count(members) > 0) {
    fileAgain(store);
    if (store.marketNumber !== marketNumber) return 'earlier';
    // She has joined on the market's first day, and whoever leaves stays in the table.
    const newcomer = store.find(members, 'member-layan');
    return newcomer && newcomer.joinedDate < daysAgo(7) ? 'old' : 'kept';
  }
  const passwordHash = await hashPassword(demoPassword);
  const joinWithProviders = await prepareProviders();
  store.transaction(() => {
    for (const person of people) addPerson(store, person, passwordHash);
    addNewcomer(store, passwordHash);
    for (const item of items.slice(0, count)) addItem(store, item);
    // Those that repeat would need thousands of orders.
    addPastYear(store);
    if (count > items.length) repeatItems(store, count);
    addWishList(store);
    addMoneyMatters(store);
    addOrders(store);
    addMessages(store);
    addNotifications(store);
    countRentals(store);
    joinWithProviders(store);
    store.marketNumber = marketNumber;
  });
  store.takeStock();
  return 'new';
}

/** Each version of what lies in this folder has another number. */
function numberOfMarket(): number {
  const content = createHash('sha256');
  for (const file of readdirSync(import.meta.dirname, { recursive: true, encoding: 'utf8' }).toSorted())
    if (file.endsWith('.ts')) content.update(readFileSync(join(import.meta.dirname, file)));
  return content.digest().readUInt32BE(0) >>> 1 || 1;
}

/** A data file may come from days when searches looked for something else, and nobody counted rentals. */
function fileAgain(store: Store): void {
  store.transaction(() => {
    for (const product of store.select(products)) fileProduct(store, product);
    countRentals(store);
  });
}

/** The renter of the demo has two cards, the lender an account to be paid to. */
function addMoneyMatters(store: Store): void {
  const nextYear = new Date().getFullYear() + 1;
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
  const items = ['family-tent-for-6', 'mirrorless-camera-with-two-lenses', 'star-telescope'];
  for (const [index, productId] of items.entries()) {
    if (!store.find(products, productId)) continue;
    store.insert(collectionItems, {
      id: `favourite-${productId}`,
      collectionId: 'collection-desert',
      memberId,
      productId,
      // In this order, however long it takes to write them down.
      addedDate: daysAgo(10 + index),
    });
  }
}
