/** What the oldest web views know beyond the edition of the language that `src/tsconfig.json` names. */
interface ReadonlyArray<T> {
  findLast(test: (value: T, index: number, array: readonly T[]) => unknown): T | undefined;
  findLast<Found extends T>(
    test: (value: T, index: number, array: readonly T[]) => value is Found,
  ): Found | undefined;
  findLastIndex(test: (value: T, index: number, array: readonly T[]) => unknown): number;
}
interface Array<T> {
  findLast<Found extends T>(test: (value: T, index: number, array: T[]) => value is Found): Found | undefined;
  findLast(test: (value: T, index: number, array: T[]) => unknown): T | undefined;
  findLastIndex(test: (value: T, index: number, array: T[]) => unknown): number;
}
