import { useSyncExternalStore } from 'react';

import { onMemberReset } from './member_reset.ts';

type Listener<T> = (value: T | null | undefined) => void;

/** All that a view needs to show a value and to follow it. */
export interface Observable<T> {
  readonly value: T | null | undefined;
  subscribe(this: void, listener: () => void): () => void;
}

/**
 * Keeps the last published value and tells every subscriber about each new one.
 * `undefined` means that nothing was published yet, `null` that there is none.
 */
export class ObservableValue<T> implements Observable<T> {
  #value: T | null | undefined;
  readonly #initial: T | null | undefined;
  readonly #listeners = new Set<Listener<T>>();

  constructor(initial?: T | null) {
    this.#value = initial;
    this.#initial = initial;
  }

  get value(): T | null | undefined {
    return this.#value;
  }

  publish(value: T | null | undefined): void {
    this.#value = value;
    for (const listener of [...this.#listeners]) listener(value);
  }

  /** Takes the value back to how it was made; whoever watches it stays subscribed. */
  clear(): void {
    this.publish(this.#initial);
  }

  readonly subscribe = (listener: Listener<T>): (() => void) => {
    this.#listeners.add(listener);
    return () => {
      this.#listeners.delete(listener);
    };
  };
}

/** A holder of something that belongs to the signed-in member: sign-out clears it. */
export function memberValue<T>(initial?: T | null): ObservableValue<T> {
  const holder = new ObservableValue<T>(initial);
  onMemberReset(() => holder.clear());
  return holder;
}

export function useObservable<T>(holder: Observable<T>): T | null | undefined {
  const read = () => holder.value;
  return useSyncExternalStore(holder.subscribe, read, read);
}
