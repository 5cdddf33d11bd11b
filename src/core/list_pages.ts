import type { Outcome } from './loading.ts';

export interface PageOfItems<Item> {
  readonly items: readonly Item[];
  /** How many items all pages hold together. Without it, the list ends with a page that brings nothing new. */
  readonly total: number | null;
}

/** As much of a list as has come. */
export interface ListSoFar<Item> extends PageOfItems<Item> {
  readonly pageCount: number;
  readonly hasMore: boolean;
}

type AskForPage<Item> = (pageNumber: number) => Promise<Outcome<PageOfItems<Item>>>;
/** By what an item is known again. */
type KeyOf<Item> = ((item: Item) => unknown) | undefined;

/** Asks for the first pages anew, one after the other. A list that has become shorter ends sooner. */
export async function askForPages<Item>(
  ask: AskForPage<Item>,
  wanted: number,
  keyOf?: KeyOf<Item>,
): Promise<Outcome<ListSoFar<Item>>> {
  let list: ListSoFar<Item> = { items: [], total: null, pageCount: 0, hasMore: true };
  while (list.hasMore && list.pageCount < wanted) {
    const page = await ask(list.pageCount);
    if (page.kind !== 'done') return page;
    list = withPage(list, page.data, keyOf);
  }
  return { kind: 'done', data: list };
}

/**
 * Asks for the page after those that have come. When the list has moved meanwhile, that page doesn't fit the others: an
 * entry would be missing, and another one there twice. So all are asked for again, once.
 */
export async function askForNextPage<Item>(
  ask: AskForPage<Item>,
  list: ListSoFar<Item>,
  keyOf?: KeyOf<Item>,
): Promise<Outcome<ListSoFar<Item>>> {
  const page = await ask(list.pageCount);
  if (page.kind !== 'done') return page;
  const { items, total } = page.data;
  const isKnown = newOf(list, items, keyOf).length < items.length;
  const hasMoved = list.pageCount > 0 && (total !== list.total || isKnown);
  if (hasMoved && !isLastAgain(list, page.data, keyOf)) return askForPages(ask, list.pageCount + 1, keyOf);
  return { kind: 'done', data: withPage(list, page.data, keyOf) };
}

/** Some back ends that don't count repeat the last page for ever. */
function isLastAgain<Item>(
  list: ListSoFar<Item>,
  { items, total }: PageOfItems<Item>,
  keyOf: KeyOf<Item>,
): boolean {
  if (!keyOf || total !== null || list.items.length < items.length) return false;
  const last = list.items.slice(list.items.length - items.length);
  return last.every((item, index) => keyOf(item) === keyOf(items[index] as Item));
}

/** Without what the list has already. */
function newOf<Item>(list: ListSoFar<Item>, items: readonly Item[], keyOf: KeyOf<Item>): readonly Item[] {
  if (!keyOf) return items;
  const known = new Set(list.items.map(keyOf));
  return items.filter((item) => !known.has(keyOf(item)));
}

function withPage<Item>(list: ListSoFar<Item>, page: PageOfItems<Item>, keyOf: KeyOf<Item>): ListSoFar<Item> {
  const { total } = page;
  const added = newOf(list, page.items, keyOf);
  const items = [...list.items, ...added];
  // A page that brings nothing new is the last one, whatever the back end counts.
  const hasMore = added.length > 0 && items.length !== total;
  return { items, total, pageCount: list.pageCount + 1, hasMore };
}
