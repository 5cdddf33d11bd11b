import { useState } from 'react';

import { forgetPrivately, keepPrivately, readAllPrivately } from '#platform/private_store.ts';

import { currentMemberId } from './current_member.ts';
import { memberValue, type Observable } from './observable.ts';

/**
 * What somebody has begun and not sent yet. A phone ends an app whenever it needs room, so it is there again after a
 * restart, and for a member who had to sign in anew. Whoever signs out leaves nothing behind.
 */

type Values = Readonly<Record<string, unknown>>;

const prefix = 'unsent ';
const allValues = memberValue<Values>({});

/** In a browser, a guest's tab and a member's share one store: each has its own part of it. */
const ownPrefix = (): string => `${prefix}${currentMemberId.value ?? ''}: `;

/** Call it once it is known whose device this is. */
export async function restoreUnsent(): Promise<void> {
  const own = ownPrefix();
  const kept = await readAllPrivately(prefix);
  if (own !== ownPrefix()) return;
  const restored = kept.filter(([key]) => key.startsWith(own));
  const typed = allValues.value ?? {};
  // What has been typed meanwhile is newer.
  allValues.publish({
    ...Object.fromEntries(restored.map(([key, value]) => [key.slice(own.length), value])),
    ...typed,
  });
  // Of a member who didn't come back, once somebody else has signed in.
  if (!currentMemberId.value) return;
  for (const [key] of kept) if (!key.startsWith(own)) void forgetPrivately(key);
  // By a guest who has just signed in.
  for (const [name, value] of Object.entries(typed)) {
    if (value !== undefined) void keepPrivately(own + name, value);
  }
}

export interface UnsentValue<Value> extends Observable<Value> {
  readonly value: Value;
  publish(value: Value): void;
  clear(): void;
}

/** The name stays the same in all versions of the app. */
export function unsentValue<Value>(name: string, initial: Value): UnsentValue<Value> {
  return {
    get value() {
      return (allValues.value?.[name] ?? initial) as Value;
    },
    subscribe: allValues.subscribe,
    publish(value) {
      allValues.publish({ ...allValues.value, [name]: value });
      void keepPrivately(ownPrefix() + name, value);
    },
    clear() {
      allValues.publish({ ...allValues.value, [name]: undefined });
      void forgetPrivately(ownPrefix() + name);
    },
  };
}

/**
 * The same for what replaces a text that is saved already. What was changed elsewhere since isn't covered by what was
 * typed over the earlier text.
 */
export function unsentChange<Value>(name: string, saved: Value): UnsentValue<Value> {
  const kept = unsentValue<{ value: Value; over: string } | null>(name, null);
  const over = JSON.stringify(saved);
  return {
    get value() {
      return kept.value?.over === over ? kept.value.value : saved;
    },
    subscribe: kept.subscribe,
    publish: (value) => kept.publish({ value, over }),
    clear: kept.clear,
  };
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
