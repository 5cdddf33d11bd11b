/** Hours of one day in their order, without a gap. */
export type ChosenHours = readonly number[];

/**
 * After a tap on an hour: adds it to its neighbours, or takes it away with all that follow it. Null when there would
 * be a gap.
 */
export function toggleHour(chosen: ChosenHours, hour: number): ChosenHours | null {
  if (chosen.includes(hour)) return chosen.filter((each) => each < hour);
  const isNeighbour = chosen.length === 0 || chosen.some((each) => Math.abs(each - hour) === 1);
  return isNeighbour ? [...chosen, hour].sort((one, other) => one - other) : null;
}
