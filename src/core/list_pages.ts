export interface PageOfItems<Item> {
  readonly items: readonly Item[];
  /** How many items all pages hold together. Without it, the list ends with a page that brings nothing new. */
  readonly total: number | null;
}

/** A page as it came. */
interface LoadedPage<Item> extends PageOfItems<Item> {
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
  const hasMore = last !== undefined && items.length > last.begin && count !== last.total;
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
  const fits = page.total === last.total && list.items.length === items.length + page.items.length;
  // Some back ends that don't count repeat the last page for ever.
  const isLastAgain = page.total === null && String(page.items.map(keyOf)) === String(last.items.map(keyOf));
  return fits || isLastAgain ? list : { ...list, edition: edition + 1 };
}

/** With the pages of these numbers, which were asked for again. Of two answers, the one to the later question counts. */
export function withRenewedPages<Item>(
  { edition, pages }: ListSoFar<Item>,
  numbers: readonly number[],
  renewed: readonly LoadedPage<Item>[],
  keyOf: KeyOf<Item>,
): ListSoFar<Item> {
  const now = pages.map((page, number) => {
    const again = renewed[numbers.indexOf(number)];
    return again && again.edition > page.edition ? again : page;
  });
  // The list may end sooner than it did.
  const end = now.findIndex(({ items }) => items.length === 0);
  return listOf(edition, end < 0 ? now : now.slice(0, end + 1), keyOf);
}

/** Places in a list, without the one at the end. */
export interface Places {
  readonly first: number;
  readonly end: number;
}

/** The numbers of the outdated pages that hold some of these places, or border on them. */
export function outdatedPages({ edition, pages, items }: ListSoFar<unknown>, near: Places): number[] {
  return pages.flatMap((page, number) => {
    const end = pages[number + 1]?.begin ?? items.length;
    return page.edition < edition && page.begin <= near.end && end >= near.first ? [number] : [];
  });
}
