export interface PageOfItems<Item> {
  readonly items: readonly Item[];
  /** How many items all pages hold together, if the back end tells. Another total says that the list has moved. */
  readonly total: number | null;
  /** Not every back end counts rightly. Then, as without a total, the list ends with a page that brings nothing new. */
  readonly isRoughTotal?: boolean;
}

/** As much of a list as has come. */
export interface ListSoFar<Item> {
  readonly pageCount: number;
  /** The items of all pages, each once. */
  readonly items: readonly Item[];
  /** What the latest page says. */
  readonly total: number | null;
  readonly hasMore: boolean;
  /** The list has moved between two pages: an entry may be missing. */
  readonly isOutdated: boolean;
}

export const nothingYet: ListSoFar<never> = {
  pageCount: 0,
  items: [],
  total: null,
  hasMore: false,
  isOutdated: false,
};

/** By what an item is known again. */
type KeyOf<Item> = (item: Item) => unknown;

export function withNextPage<Item>(
  list: ListSoFar<Item>,
  page: PageOfItems<Item>,
  keyOf: KeyOf<Item>,
): ListSoFar<Item> {
  const { total } = page;
  const keys = list.items.map(keyOf);
  const known = new Set(keys);
  const added = page.items.filter((item) => !known.has(keyOf(item) ?? item));
  const items = [...list.items, ...added];
  // Some back ends repeat the last page for ever.
  const isLastAgain = String(page.items.map(keyOf)) === String(keys.slice(-page.items.length));
  const isAllNew = added.length === page.items.length;
  const isCountedAlike = total === list.total || total === null || list.total === null;
  return {
    pageCount: list.pageCount + 1,
    items,
    total,
    // A page that brings nothing new is the last one, whatever the back end counts.
    hasMore: added.length > 0 && (page.isRoughTotal === true || items.length !== total),
    isOutdated: list.isOutdated || !isCountedAlike || !(isAllNew || isLastAgain),
  };
}

/**
 * Whether a renewed list holds as much as it did before. What has come at its top has moved the rest onto later pages, and
 * whoever looks at its end still wants to find it there.
 */
export function reachesAsFar<Item>(
  { pageCount, items, total }: ListSoFar<Item>,
  before: ListSoFar<Item>,
  keyOf: KeyOf<Item>,
): boolean {
  if (pageCount < before.pageCount) return false;
  const [end] = before.items.slice(-1).map(keyOf);
  const growth = (total ?? 0) - (before.total ?? total ?? 0);
  return items.length >= before.items.length + growth || items.some((item) => keyOf(item) === end);
}
