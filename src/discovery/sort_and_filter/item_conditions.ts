/**
 * The conditions that count after a tap. They are listed from the best to the worst: who takes a used item also takes
 * those that are older still. A tap on a chosen one takes back this one and all that are better.
 */
export function tapCondition(
  conditionIds: readonly string[],
  chosenIds: readonly string[],
  tapped: string,
): string[] {
  const index = conditionIds.indexOf(tapped);
  return conditionIds.slice(chosenIds.includes(tapped) ? index + 1 : index);
}
