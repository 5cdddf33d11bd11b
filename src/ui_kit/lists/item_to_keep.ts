/**
 * Which of the items in sight stays where it is when a list comes in another order, and by how many places it has moved:
 * the first one that has moved as most of them have, and not one that has gone far away by itself. None when nothing of
 * them is left.
 */
export function itemToKeep<InSight extends { readonly index: number }>(
  before: readonly unknown[],
  now: readonly unknown[],
  inSight: readonly InSight[],
): (InSight & { readonly moved: number }) | undefined {
  const places = new Map(now.map((key, index) => [key, index]));
  const left = inSight.flatMap((each) => {
    const index = places.get(before[each.index]);
    return index === undefined ? [] : [{ ...each, index, moved: index - each.index }];
  });
  const moves = left.map(({ moved }) => moved).sort((one, other) => one - other);
  const usual = moves[Math.floor(moves.length / 2)];
  return left.find(({ moved }) => moved === usual);
}
