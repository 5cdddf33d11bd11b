import { useState } from 'react';

import { runsOnPhone } from '#platform/device_answers.ts';
import { forgetPrivately, keepPrivately, readAllPrivately, withTimeout } from '#platform/private_store.ts';

import { agree, type BlankForm, fillIn, orNull } from './blank_form.ts';
import { currentMemberId } from './current_member.ts';
import { memberValue, type Observable } from './observable.ts';

/**
 * What somebody has begun and not sent yet. A phone ends an app whenever it needs room, so it is there again after a
 * restart, and for a member who had to sign in anew. Whoever signs out leaves nothing behind.
 */

type Values = Readonly<Record<string, unknown>>;

const prefix = 'unsent ';
const allValues = memberValue<Values>({});

/** What the device had kept, perhaps from an earlier version. It is filled in once, since views compare what they show. */
class Restored {
  readonly kept: unknown;
  /** By its blank form: whoever looks for something of another kind under this name spoils it for nobody. */
  readonly #filled = new Map<unknown, unknown>();

  constructor(kept: unknown) {
    this.kept = kept;
  }

  filledFrom(blank: unknown): unknown {
    if (!this.#filled.has(blank)) this.#filled.set(blank, fillIn(this.kept, blank));
    return this.#filled.get(blank);
  }
}

/** Undefined for what was given up. */
const keptOf = (value: unknown): unknown => (value instanceof Restored ? value.kept : value);

/** In a browser, a guest's tab and a member's share one store: each has its own part of it. */
const prefixOf = (memberId: string): string => `${prefix}${memberId}: `;
const ownPrefix = (): string => prefixOf(currentMemberId.value ?? '');

/** Call it once it is known whose device this is. A store that answers late still gives what it has. */
export async function restoreUnsent(): Promise<void> {
  await withTimeout(restore());
}

async function restore(): Promise<void> {
  const own = ownPrefix();
  const kept = await takeLatest(readAllPrivately(prefix));
  if (!kept || !currentMemberId.value) return;
  // A guest who signs in takes along what they have typed.
  for (const [name] of keptUnder(prefixOf(''), kept)) {
    const value = allValues.value?.[name];
    if (keptOf(value) !== undefined) void keep(name, value);
  }
  // The guest's, and those of a member who didn't come back, once somebody else has signed in.
  for (const [key] of kept) if (!key.startsWith(own)) void forgetPrivately(key);
}

/** In a browser, the member may have gone on in another tab with what begins with these names, or have sent it. */
export async function renewUnsent(start: string): Promise<void> {
  // A phone has one tab.
  if (!runsOnPhone) await withTimeout(takeLatest(readAllPrivately(ownPrefix() + start), start));
}

type Kept = [key: string, value: unknown][];

const keptUnder = (owner: string, kept: Kept): Kept =>
  kept.filter(([key]) => key.startsWith(owner)).map(([key, value]) => [key.slice(owner.length), value]);

/**
 * The device has the latest of all tabs, but for what changes here while it is asked, and what it had no room for. What a
 * guest has typed is later than what the member had.
 */
async function takeLatest(asked: Promise<Kept | undefined>, start = ''): Promise<Kept | undefined> {
  const own = ownPrefix();
  const before = allValues.value;
  const kept = await asked;
  if (!kept || own !== ownPrefix()) return undefined;
  const latest = [...keptUnder(own, kept), ...keptUnder(prefixOf(''), kept)];
  const newer = Object.entries(allValues.value ?? {}).filter(
    ([name, value]) => !name.startsWith(start) || notKept.get(name) === value || value !== before?.[name],
  );
  allValues.publish({
    ...Object.fromEntries(latest.map(([name, value]) => [name, new Restored(value)])),
    ...Object.fromEntries(newer),
  });
  return kept;
}

/** What the device had no room for is nowhere but here. */
const notKept = new Map<string, unknown>();

async function keep(name: string, value: unknown): Promise<void> {
  if (await keepPrivately(ownPrefix() + name, keptOf(value))) notKept.delete(name);
  else notKept.set(name, value);
}

export interface UnsentValue<Value> extends Observable<Value> {
  readonly value: Value;
  publish(value: Value): void;
  clear(): void;
}

/**
 * The name stays the same in all versions of the app. The value begins as its blank form, which also gives what an
 * earlier version hasn't kept: name the form of every part, and a new field needs nothing more.
 */
export function unsentValue<Value>(name: string, blank: BlankForm<Value>): UnsentValue<Value> {
  const initial = fillIn(undefined, blank);
  return {
    get value() {
      const value = allValues.value?.[name] ?? initial;
      return (value instanceof Restored ? value.filledFrom(blank) : value) as Value;
    },
    subscribe: allValues.subscribe,
    publish(value) {
      allValues.publish({ ...allValues.value, [name]: value });
      void keep(name, value);
    },
    clear() {
      // Another one each time: that tells `takeLatest` that it has changed.
      allValues.publish({ ...allValues.value, [name]: new Restored(undefined) });
      void forgetPrivately(ownPrefix() + name);
    },
  };
}

/** Of the names that begin so, those under which something is kept. */
export function unsentNames(start: string): string[] {
  return Object.entries(allValues.value ?? {})
    .filter(([name, value]) => name.startsWith(start) && keptOf(value) !== undefined)
    .map(([name]) => name);
}

/**
 * An `unsentValue` for what replaces a text that is saved already. What was changed elsewhere since isn't covered by what
 * was typed over the earlier text.
 */
export function unsentChange<Value>(name: string, saved: Value): UnsentValue<Value> {
  const kept = unsentValue<{ value: Value; over: string } | null>(name, orNull({ value: saved, over: '' }));
  return {
    get value() {
      return kept.value && agree(readJson(kept.value.over), saved) ? kept.value.value : saved;
    },
    subscribe: kept.subscribe,
    publish: (value) => kept.publish({ value, over: JSON.stringify(saved) }),
    clear: kept.clear,
  };
}

function readJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/**
 * The state of a page's fields that is there again for whoever has left the page, perhaps by accident, or whose app was
 * ended. The last of the three forgets it: call it once it was sent.
 */
export function useUnsentState<Value>(
  name: string,
  initial: Value,
): [value: Value, change: (value: Value) => void, forget: () => void] {
  const [kept] = useState(() => unsentChange(name, initial));
  const [value, setValue] = useState(kept.value);
  const change = (next: Value): void => {
    setValue(next);
    kept.publish(next);
  };
  return [value, change, kept.clear];
}
