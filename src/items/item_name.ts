interface NamedItem {
  readonly name: string | null;
  readonly secondName: string | null;
}

/** An item that was named in one language only goes by that name in both. */
export const nameOfItem = (item: NamedItem | null | undefined): string =>
  item?.name || item?.secondName || '';
