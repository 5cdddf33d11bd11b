import type { Session } from '#core/session.ts';

/** What several endpoints tell about and others change. */
export type Subject =
  | 'member'
  | 'wishLists'
  | 'addresses'
  | 'payouts'
  | 'orders'
  /** Orders that only the renter sees yet. */
  | 'requests'
  /** Those of others: nothing tells of their changes, so they are asked for again after an absence. */
  | 'items'
  | 'ownItems'
  | 'views'
  | 'cards'
  | 'messages'
  /** Which messages and notices the member hasn't seen. */
  | 'unread';

const lines = new Map<string, Promise<unknown>>();

/** Sends a request when the one before it in the same line has been answered. After a sign-out it isn't sent at all. */
export async function inTurn<Answer>(
  line: string,
  session: Session,
  send: () => Promise<Answer>,
): Promise<Answer> {
  const before = lines.get(line);
  const sent = (async () => {
    await before?.catch(() => {});
    session.end.throwIfAborted();
    return send();
  })();
  lines.set(line, sent);
  try {
    return await sent;
  } finally {
    if (lines.get(line) === sent) lines.delete(line);
  }
}

const askedNow = new Map<string, Promise<unknown>>();

/** Several views may ask the same in one moment, above all when the member comes back to the app: one answer serves all. */
export function askTogether<Answer>(question: string, ask: () => Promise<Answer>): Promise<Answer> {
  const known = askedNow.get(question) as Promise<Answer> | undefined;
  if (known) return known;
  const answer = ask();
  const forget = (): void => {
    if (askedNow.get(question) === answer) askedNow.delete(question);
  };
  askedNow.set(question, answer);
  // Whoever asks later wants to know what is true then, and perhaps over a better line.
  setTimeout(forget);
  answer.then(forget, forget);
  return answer;
}

const changesSoFar = new Map<Subject, number>();

type ChangeListener = (changed: readonly Subject[]) => void;
const changeListeners = new Set<ChangeListener>();

/** A change has been answered. That holds for a lost answer too: the change may have been made. */
export function noteChange(...subjects: readonly Subject[]): void {
  for (const subject of subjects) changesSoFar.set(subject, (changesSoFar.get(subject) ?? 0) + 1);
  for (const listener of [...changeListeners]) listener(subjects);
}

/** The app has slept: what others do may have changed, and no push has told of it. */
export function noteAbsence(): void {
  noteChange('orders', 'messages', 'items');
}

/** For whoever shows something that is changed elsewhere. Gives the way to stop. */
export function onChange(listener: ChangeListener): () => void {
  changeListeners.add(listener);
  return () => {
    changeListeners.delete(listener);
  };
}

const mostAttempts = 4;

/** Asks again when a change was made meanwhile, since nobody knows whether the answer is older than the change. */
export async function untilUpToDate<Answer>(
  subjects: readonly Subject[],
  ask: () => Promise<Answer>,
): Promise<Answer> {
  const countChanges = (): number =>
    subjects.reduce((sum, subject) => sum + (changesSoFar.get(subject) ?? 0), 0);
  for (let attempt = 1; ; attempt += 1) {
    const before = countChanges();
    const answer = await ask();
    if (countChanges() === before || attempt === mostAttempts) return answer;
  }
}
