export interface PageOfItems<Item> {
  readonly items: readonly Item[];
  /** How many items all pages hold together, if the back end tells. Another total says that the list has moved. */
  readonly total: number | null;
  /** Not every back end counts rightly. Then, as without a total, the list ends with a page that brings nothing new. */
  readonly isRoughTotal?: boolean;
}

/** A page as it came. */
export interface LoadedPage<Item> extends PageOfItems<Item> {
  /** The edition that the list had when the page was asked for. */
  readonly edition: number;
}

/** As much of a list as has come. */
export interface ListSoFar<Item> {
  /** Grows whenever what has come may no longer be true: pages of an earlier edition are outdated. */
  readonly edition: number;
  readonly pages: readonly (LoadedPage<Item> & {
    /** The place of its first item in the list. */
    readonly begin: number;
  })[];
  /** The items of all pages, each once. */
  readonly items: readonly Item[];
  readonly hasMore: boolean;
}

/** By what an item is known again. */
type KeyOf<Item> = (item: Item) => unknown;

export function listOf<Item>(
  edition: number,
  pages: readonly LoadedPage<Item>[],
  keyOf: KeyOf<Item>,
): ListSoFar<Item> {
  // An item that has moved is where the newest page says, and the first one of those.
  const places = new Map<unknown, LoadedPage<Item>>();
  for (const page of [...pages].reverse().sort((one, other) => one.edition - other.edition)) {
    for (const item of page.items) places.set(keyOf(item) ?? item, page);
  }
  const items: Item[] = [];
  const placed = pages.map((page) => {
    const begin = items.length;
    items.push(...page.items.filter((item) => places.get(keyOf(item) ?? item) === page));
    return { ...page, begin };
  });
  const last = placed.at(-1);
  const count = pages.reduce((sum, page) => sum + page.items.length, 0);
  // A page that brings nothing new is the last one, whatever the back end counts.
  const hasMore =
    last !== undefined && items.length > last.begin && (last.isRoughTotal === true || count !== last.total);
  return { edition, pages: placed, items, hasMore };
}

/**
 * With the page that follows. When the list has moved meanwhile, that page doesn't fit those before it: an entry may be
 * missing. So all are outdated then.
 */
export function withNextPage<Item>(
  { edition, pages, items }: ListSoFar<Item>,
  page: LoadedPage<Item>,
  keyOf: KeyOf<Item>,
): ListSoFar<Item> {
  const list = listOf(edition, [...pages, page], keyOf);
  const last = pages.at(-1);
  if (last?.edition !== edition || page.edition !== edition) return list;
  const isAllNew = list.items.length === items.length + page.items.length;
  // Some back ends repeat the last page for ever.
  const isLastAgain = String(page.items.map(keyOf)) === String(last.items.map(keyOf));
  const fits = isCountedAlike(page, last) && (isAllNew || isLastAgain);
  return fits ? list : { ...list, edition: edition + 1 };
}

const isCountedAlike = (one: PageOfItems<unknown>, other: PageOfItems<unknown>): boolean =>
  one.total === other.total || one.total === null || other.total === null;

/**
 * With pages that were asked for again, by their numbers. Of two answers, the one to the later question counts. When the
 * list has moved since the others were asked for, all are outdated.
 */
export function withRenewedPages<Item>(
  { edition, pages }: ListSoFar<Item>,
  renewed: ReadonlyMap<number, LoadedPage<Item>>,
  keyOf: KeyOf<Item>,
): ListSoFar<Item> {
  const now = pages.map((page, number) => {
    const again = renewed.get(number);
    return again && again.edition > page.edition ? again : page;
  });
  const others = pages.filter((page, number) => page.edition === edition && now[number] === page);
  const hasMoved = [...renewed.values()].some(
    (page) => page.edition === edition && others.some((other) => !isCountedAlike(page, other)),
  );
  // The list may end sooner than it did.
  const end = now.findIndex(({ items }) => items.length === 0);
  return listOf(hasMoved ? edition + 1 : edition, end < 0 ? now : now.slice(0, end + 1), keyOf);
}

/** Places in a list, without the one at the end. */
export interface Places {
  readonly first: number;
  readonly end: number;
}

export const wholeList: Places = { first: 0, end: Infinity };

/** The places around these, as many again to either side. */
export function twiceAsFar({ first, end }: Places): Places {
  return { first: first - (end - first), end: end + (end - first) };
}

/** The numbers of the outdated pages that hold some of these places, or border on them. */
export function outdatedPages({ edition, pages, items }: ListSoFar<unknown>, near: Places): number[] {
  return pages.flatMap((page, number) => {
    const end = pages[number + 1]?.begin ?? items.length;
    return page.edition < edition && page.begin <= near.end && end >= near.first ? [number] : [];
  });
}

/**
 * Whether all is new near these places of the list as it was before, and most of the items that were there are still to
 * be found.
 */
export function isRenewed<Item>(
  list: ListSoFar<Item>,
  before: ListSoFar<Item>,
  near: Places,
  keyOf: KeyOf<Item>,
): boolean {
  if (outdatedPages(list, near).length > 0) return false;
  // Asked with each step of whoever scrolls, so the items are only looked at when they may have changed.
  if (list === before || outdatedPages(list, wholeList).length === 0) return true;
  const keys = new Set(list.items.map(keyOf));
  const sought = before.items.slice(near.first, near.end);
  return sought.filter((item) => keys.has(keyOf(item))).length * 2 >= sought.length;
}
