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
  /** It has moved between two pages, so that an entry may be missing, or couldn't be renewed. */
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

/** No screen shows fewer items, so whoever looks at the end of a list sees the first of these. */
const itemsAtEnd = 4;

/**
 * Whether a renewed list is as long as it was. What has come at its top has moved the rest onto later pages, and whoever
 * looks at its end has to find their place there.
 */
export function reachesAsFar<Item>(
  { pageCount, items, total }: ListSoFar<Item>,
  before: ListSoFar<Item>,
  keyOf: KeyOf<Item>,
): boolean {
  if (pageCount < before.pageCount) return false;
  const growth = (total ?? 0) - (before.total ?? total ?? 0);
  // At the very end, a last row that is missing for a moment would push all others down.
  const [sought] = before.items.slice(before.hasMore ? -itemsAtEnd : -1).map(keyOf);
  const isThere = sought === undefined || items.some((item) => keyOf(item) === sought);
  return isThere || items.length >= before.items.length + growth;
}
