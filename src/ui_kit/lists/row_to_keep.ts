type Keys = readonly (string | number)[];

export interface RowInSight {
  readonly index: number;
  /** How far it has gone out of sight at the top. */
  readonly offset: number;
}

/**
 * Which of the rows in sight stays where it is when a list comes in another order: one that others have pushed down, and
 * not one that has gone up itself. None when nothing of them is left.
 */
export function rowToKeep(
  before: Keys,
  now: Keys,
  inSight: readonly RowInSight[],
): (RowInSight & { readonly indexBefore: number }) | undefined {
  const places = new Map(now.map((key, index) => [key, index]));
  const left = inSight.flatMap(({ index: indexBefore, offset }) => {
    const index = places.get(before[indexBefore] ?? '');
    return index === undefined ? [] : [{ index, indexBefore, offset }];
  });
  const pushed = Math.max(...left.map(({ index, indexBefore }) => index - indexBefore));
  return left.find(({ index, indexBefore }) => index - indexBefore === pushed);
}
