import type { Store } from '../store.ts';
import { orders } from '../tables.ts';
import { type Outcome, statusesOf } from './status.ts';

interface Answers {
  /** Of all requests that were answered. */
  readonly accepted: number;
  /** Of all requests that a member had the time to answer. */
  readonly given: number;
}

/** How a lender answers, in per cent; 0 before the first request. What was cancelled asks for no answer. */
export function answersOf(store: Store, lenderId: string): Answers {
  const count = (...outcomes: Outcome[]) => {
    const statuses = statusesOf(...outcomes);
    const marks = statuses.map(() => '?').join(', ');
    return store.count(orders, `where lenderId = ? and status in (${marks})`, lenderId, ...statuses);
  };
  const accepted = count('agreed', 'rented');
  const given = accepted + count('refused');
  return {
    accepted: share(accepted, given),
    given: share(given, given + count('unanswered')),
  };
}

const share = (part: number, whole: number): number => (whole > 0 ? Math.round((part / whole) * 100) : 0);

export const answersQuickly = (store: Store, lenderId: string): boolean =>
  answersOf(store, lenderId).given >= 95;
