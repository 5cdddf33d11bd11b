/** Numbers that look random and are the same at every start, so that a fresh market is always the same market. */
export interface Chance {
  /** From 0 to below 1. */
  next(): number;
  whole(from: number, to: number): number;
  pick<Element>(elements: readonly Element[]): Element;
}

export function chanceOf(seed: string): Chance {
  let state = 2166136261;
  for (const character of seed) state = Math.imul(state ^ character.charCodeAt(0), 16777619);

  function next(): number {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  }

  return {
    next,
    whole: (from, to) => from + Math.floor(next() * (to - from + 1)),
    pick(elements) {
      const picked = elements[Math.floor(next() * elements.length)];
      if (picked === undefined) throw new RangeError('There is nothing to pick from.');
      return picked;
    },
  };
}
