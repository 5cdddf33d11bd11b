import type { SQLInputValue } from 'node:sqlite';

import type { FilterGraph, ProductListItem } from '#backend/models/lists.ts';
import type { Part } from '#backend/models/record.ts';
import { readArea, writeDegrees } from '#places/point.ts';

import type { ApiRequest } from './api_request.ts';
import { findCategory, mainCategoryOf } from './market/categories.ts';
import { cityOf } from './market/cities.ts';
import { findNamedList, homeSections } from './market/named_lists.ts';
import { markedUpPerDay, markUp, markupFor } from './orders/prices.ts';
import { keywordsIn, searchable, searchableName } from './search_words.ts';
import type { Store } from './store.ts';
import { collectionItems, type Member, type Product, productCategories, products } from './tables.ts';

export const pageSize = 20;

/** In the request's language, or in the only one that the lender has written it in. */
export const productName = ({ say }: Pick<ApiRequest, 'say'>, { name, arabicName }: Product): string =>
  say(name || arabicName, arabicName || name);

/** A condition on the products table, in SQL, with the values that stand for its question marks. */
export interface Condition {
  readonly sql: string;
  readonly values?: readonly SQLInputValue[];
}

/** What anybody may find and rent. */
const onOffer: Condition = { sql: `products.status = 'available' and products.frozenForever = 0` };
export const isOffered = ({ status, frozenForever }: Product) => status === 'available' && !frozenForever;

function joined(conditions: readonly Condition[]): { where: string; values: SQLInputValue[] } {
  const all = [onOffer, ...conditions];
  return {
    where: all.map(({ sql }) => `(${sql})`).join(' and '),
    values: all.flatMap(({ values }) => [...(values ?? [])]),
  };
}

interface Selection {
  readonly conditions: readonly Condition[];
  /** In SQL, with its values where it has some. */
  readonly order: string | Condition;
  readonly limit: number;
  readonly offset?: number;
}

export function selectOffered(store: Store, { conditions, order, limit, offset = 0 }: Selection): Product[] {
  const { where, values } = joined(conditions);
  const by = typeof order === 'string' ? { sql: order } : order;
  // The id settles ties: without it an item could come on two pages, or on none. Only ids are sorted, which is
  // several times as fast as sorting whole rows.
  const ids = `select products.id from products where ${where} order by ${by.sql}, products.id limit ? offset ?`;
  return store
    .query(ids, ...values, ...(by.values ?? []), limit, offset)
    .flatMap(({ id }) => store.find(products, String(id)) ?? []);
}

export function countOffered(store: Store, conditions: readonly Condition[]): number {
  const { where, values } = joined(conditions);
  return store.count(products, `where ${where}`, ...values);
}

/** Some items of the market, in their own order: that of a list which the member hasn't sorted. */
export interface ItemList {
  readonly condition: Condition;
  /** In SQL. */
  readonly order: string | Condition;
}

/** What the member looked at lately has an id of its own, like the other sections of the home page. */
export const recentlyViewedId = 'home-recently-viewed';

/** A home section or an offer, as this member gets it. */
export function findList(id: string, member: Member | null | undefined): ItemList | undefined {
  if (member && id === recentlyViewedId) return viewedBy(member.id);
  const list = findNamedList(id);
  if (!list) return undefined;
  if (!member || id !== homeSections.recommended.id) {
    return { condition: { sql: list.where }, order: list.order };
  }
  // What the member likes comes first, then what others like. Their own items they know.
  const liked = inAnyOf(member.favoriteCategories);
  return {
    condition: { sql: `(${list.where}) and products.memberId <> ?`, values: [member.id] },
    order: { sql: `(${liked.sql}) desc, ${list.order}`, values: liked.values ?? [] },
  };
}

function viewedBy(memberId: string): ItemList {
  const views = 'from productViews where productId = products.id and memberId = ?';
  return {
    condition: { sql: `exists (select 1 ${views})`, values: [memberId] },
    order: { sql: `(select viewedDate ${views}) desc`, values: [memberId] },
  };
}

/** In any of these categories, subcategories, home sections or offers. */
export function inAnyOf(ids: readonly string[]): Condition {
  const named = ids.flatMap((id) => findNamedList(id)?.where ?? []);
  const marks = ids.map(() => '?').join(', ');
  const inCategory = `products.id in (select productId from productCategories where categoryId in (${marks}))`;
  return { sql: [inCategory, ...named].map((each) => `(${each})`).join(' or '), values: ids };
}

/** Each word stands somewhere in the item's names, categories, tags, descriptions or place. */
export function matching(keyword: string): Condition {
  if (keyword.trim() === '') return { sql: '1' };
  return holding('products.searchText', keyword);
}

const endOfNames = '|';

/** What bears the words in its name comes before what only mentions them, then what members like best. */
export function byRelevance(keyword: string): Condition {
  const names = `substr(products.searchText, 1, instr(products.searchText, '${endOfNames}'))`;
  const { sql, values } = holding(names, keyword);
  return { sql: `(${sql}) desc, products.rating desc nulls last`, values: values ?? [] };
}

function holding(text: string, keyword: string): Condition {
  const words = keywordsIn(keyword);
  const conditions = words.map((forms) => forms.map(() => `instr(${text}, ?) > 0`).join(' or '));
  return { sql: conditions.map((each) => `(${each})`).join(' and ') || '0 = 1', values: words.flat() };
}

function wordsOf(product: Product): string {
  const categories = [...product.categoryIds, ...product.subcategoryIds].map(findCategory);
  const named = [...categories, ...product.tags, cityOf(product.cityId)];
  const others = [
    ...named.flatMap((each) => (each ? [each.name, each.arabicName] : [])),
    product.cityName,
    product.region,
    product.arabicRegion,
    product.description,
    product.arabicDescription,
  ];
  const names = [product.name, product.arabicName].map(searchableName).join('');
  return `${names}${endOfNames}${searchable(others.join(' '))}`;
}

/** Call it after an item's names, texts, tags, categories or place have changed, or lists and search won't know. */
export function fileProduct(store: Store, product: Product): void {
  store.remove(productCategories, 'productId = ?', product.id);
  for (const categoryId of new Set([...product.categoryIds, ...product.subcategoryIds])) {
    store.insert(productCategories, { id: `${product.id} ${categoryId}`, productId: product.id, categoryId });
  }
  store.update(products, product.id, { searchText: wordsOf(product) });
}

/** Where anybody may know an item to be: nobody's home stands on a map. */
export function areaOf(product: Product): Pick<Product, 'latitude' | 'longitude'> {
  const area = readArea(product);
  if (!area) return { latitude: '', longitude: '' };
  return { latitude: writeDegrees(area.latitude), longitude: writeDegrees(area.longitude) };
}

/** The short form of items, as cards show them. */
export function listItems(request: ApiRequest, found: readonly Product[]): Part<ProductListItem>[] {
  const { member, store, say, picture } = request;
  const favourites = new Set(
    member
      ? store.select(collectionItems, 'where memberId = ?', member.id).map((each) => each.productId)
      : [],
  );
  return found.map((product) => {
    const subcategory = findCategory(product.subcategoryIds[0] ?? '');
    const category =
      findCategory(product.categoryIds[0] ?? '') ?? (subcategory && mainCategoryOf(subcategory.id));
    const subcategoryName = subcategory && say(subcategory.name, subcategory.arabicName);
    return {
      id: product.id,
      productId: product.id,
      image: picture(product.photos[0]),
      title: productName(request, product),
      rentalPerDay: product.pricePerDay && markUp(product.pricePerDay, markupFor(member)),
      rating: product.rating,
      freeDelivery: product.freeDelivery,
      featured: product.featured,
      subCategory: subcategoryName ?? null,
      subCategoryId: subcategory?.id ?? null,
      subCategoryName: subcategoryName ?? null,
      categoryName: category ? say(category.name, category.arabicName) : null,
      categoryId: category?.id ?? null,
      ...areaOf(product),
      isFavorite: favourites.has(product.id),
      originalRentalPerHour: product.pricePerHour,
      originalRentalPerDay: product.pricePerDay,
      originalRentalPerWeek: product.pricePerWeek,
      originalRentalPerMonth: product.pricePerMonth,
    };
  });
}

const chartPoints = 20;

/** How the daily prices of a list are spread: from the lowest to the highest in even steps. */
export function priceChart(
  { store, member }: ApiRequest,
  conditions: readonly Condition[] = [],
): Part<FilterGraph> {
  const { where, values } = joined(conditions);
  const counted = store.query(
    `select ${markedUpPerDay(markupFor(member))} as price, count(*) as items from products where ${where} and pricePerDay is not null group by price order by price`,
    ...values,
  );
  const lowest = Math.floor(Number(counted[0]?.['price'] ?? 0));
  const highest = Math.ceil(Number(counted.at(-1)?.['price'] ?? 0));
  if (counted.length === 0) return { numbers: [], count: [] };
  const steps = Math.min(chartPoints - 1, highest - lowest);
  const numbers = Array.from({ length: steps + 1 }, (_, step) =>
    Math.round(lowest + (step * (highest - lowest)) / (steps || 1)),
  );
  const count = numbers.map(() => 0);
  for (const { price, items } of counted) {
    const step = Math.round(((Number(price) - lowest) / (highest - lowest || 1)) * steps);
    count[step] = (count[step] ?? 0) + Number(items);
  }
  return { numbers, count };
}
