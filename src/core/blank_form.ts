import { type JsonObject, type Model, readLeniently } from '#backend/models/record.ts';

/**
 * What a kept value is filled in from, since an earlier version of the app may have written it. Where the form can't be
 * seen in a blank value, as that of a list's entries, one of the functions below stands in its place.
 */
export type BlankForm<Value> =
  | Value
  | ((kept: unknown) => Value)
  | { readonly [Key in keyof Value]: BlankForm<Value[Key]> };

/** The same value with all that is missing in it, at every depth. What is of another kind by now counts as missing. */
export function fillIn<Value>(kept: unknown, blank: BlankForm<Value>): Value;
export function fillIn(kept: unknown, blank: unknown): unknown {
  if (typeof blank === 'function') return blank(kept);
  const isFitting = kept === null || blank === null || blank === undefined || kindOf(kept) === kindOf(blank);
  const found = isFitting && kept !== undefined ? kept : blank;
  if (!isObject(blank) || !isObject(found)) return found;
  const before = found === blank ? {} : found;
  const keys = Object.keys({ ...blank, ...before });
  return Object.fromEntries(keys.map((key) => [key, fillIn(before[key], blank[key])]));
}

/** Empty at first. */
export const listOf =
  <Entry>(blank: BlankForm<NoInfer<Entry>>) =>
  (kept: unknown): Entry[] =>
    Array.isArray(kept) ? kept.map((entry) => fillIn(entry, blank)) : [];

/** Each under a name that nobody knows ahead, such as an id. */
export const tableOf =
  <Entry>(blank: BlankForm<NoInfer<Entry>>) =>
  (kept: unknown): Readonly<Record<string, Entry>> =>
    Object.fromEntries(
      Object.entries(isObject(kept) ? kept : {})
        .filter(([, entry]) => entry !== undefined)
        .map(([name, entry]) => [name, fillIn(entry, blank)]),
    );

export const orNull =
  <Value extends object>(blank: BlankForm<NoInfer<Value>>) =>
  (kept: unknown): Value | null =>
    isObject(kept) ? fillIn(kept, blank) : null;

/** Only what is there is filled in. */
export const partOf =
  <Value extends object>(blank: BlankForm<NoInfer<Value>>) =>
  (kept: unknown): Partial<Value> => {
    const given = isObject(kept) ? Object.keys(kept) : [];
    const filled = fillIn(kept, blank) as JsonObject;
    return Object.fromEntries(given.map((key) => [key, filled[key]])) as Partial<Value>;
  };

/** A record of the back end. */
export const recordOf =
  <Value>(model: Model<Value>) =>
  (kept: unknown): Value =>
    readLeniently(model, isObject(kept) ? kept : {});

/** Whether both say the same. A field that one version of the app doesn't know, or knows as another kind, says nothing. */
export function agree(one: unknown, other: unknown): boolean {
  if (kindOf(one) !== kindOf(other)) return true;
  if (!isObject(one) || !isObject(other)) return JSON.stringify(one) === JSON.stringify(other);
  return Object.keys(one).every((key) => agree(one[key], other[key]));
}

const kindOf = (value: unknown): string => (Array.isArray(value) ? 'list' : typeof value);

const isObject = (value: unknown): value is JsonObject => kindOf(value) === 'object' && value !== null;
