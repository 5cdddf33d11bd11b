import { currentSession, type Session } from '#core/session.ts';

import { onChange, type Subject } from './changes.ts';

/** By then, the page of a slow phone is there, also after a splash. */
const freshMilliseconds = 5000;

/** Asks for something before the page is there that shows it. */
export class Prefetch<Answer> {
  readonly #ask: (id: string) => Promise<Answer>;
  #latest: { id: string; answer: Promise<Answer>; session: Session; since: number } | null = null;

  constructor(subject: Subject, ask: (id: string) => Promise<Answer>) {
    this.#ask = ask;
    onChange((changed) => {
      if (changed.includes(subject)) this.#latest = null;
    });
  }

  ask(id = ''): Promise<Answer> {
    const answer = this.#ask(id);
    this.#latest = { id, answer, session: currentSession(), since: performance.now() };
    return answer;
  }

  /** For the page, once: later the answer may no longer be true. */
  take(id = ''): Promise<Answer> | null {
    const taken = this.#latest;
    if (taken?.id !== id) return null;
    this.#latest = null;
    const isFresh = taken.session === currentSession() && performance.now() - taken.since < freshMilliseconds;
    return isFresh ? taken.answer : null;
  }
}
