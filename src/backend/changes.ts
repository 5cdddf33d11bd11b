/** What several endpoints tell about and others change. */
export type Subject =
  | 'member'
  | 'wishLists'
  | 'addresses'
  | 'payouts'
  | 'orders'
  /** Orders that only the renter sees yet. */
  | 'requests'
  /** Items of others: nothing tells of their changes, so they are asked for again after an absence. */
  | 'items'
  | 'ownItems'
  /** The stars of items and members. */
  | 'ratings'
  | 'views'
  | 'cards'
  | 'messages'
  /** Which messages and notices the member hasn't seen. */
  | 'unread';

const changesSoFar = new Map<Subject, number>();

type ChangeListener = (changed: readonly Subject[]) => void;
const changeListeners = new Set<ChangeListener>();

/** A change has been answered. That holds for a lost answer too: the change may have been made. */
export function noteChange(...subjects: readonly Subject[]): void {
  for (const subject of subjects) changesSoFar.set(subject, (changesSoFar.get(subject) ?? 0) + 1);
  for (const listener of [...changeListeners]) listener(subjects);
}

const burstMilliseconds = 1000;
/** What has changed since the latest news was told; undefined once that is a while ago. */
let laterNews: Set<Subject> | undefined;

/**
 * Others have changed something. When the news come in a burst, whoever shows it asks at the first of them and once more
 * after the others, and not each time.
 */
export function noteNews(subject: Subject): void {
  if (laterNews) {
    laterNews.add(subject);
    return;
  }
  const later = new Set<Subject>();
  laterNews = later;
  setTimeout(() => {
    laterNews = undefined;
    if (later.size > 0) noteChange(...later);
  }, burstMilliseconds);
  noteChange(subject);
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

type AnswerListener = (data: unknown) => void;
const answerListeners: [subject: Subject, listener: AnswerListener][] = [];

/** For whoever keeps what many endpoints tell about a subject: it hears their answers, whichever page has asked. */
export function onAnswerAbout(subject: Subject, listener: AnswerListener): void {
  answerListeners.push([subject, listener]);
}

export function noteAnswer(subjects: readonly Subject[], data: unknown): void {
  for (const [subject, listener] of answerListeners) if (subjects.includes(subject)) listener(data);
}

const mostAttempts = 4;

/**
 * Asks again when a change was made meanwhile, since nobody knows whether the answer is older than the change; unless it
 * isn't wanted any more.
 */
export async function untilUpToDate<Answer>(
  subjects: readonly Subject[],
  ask: () => Promise<Answer>,
  isWanted = () => true,
): Promise<Answer> {
  const countChanges = (): number =>
    subjects.reduce((sum, subject) => sum + (changesSoFar.get(subject) ?? 0), 0);
  for (let attempt = 1; ; attempt += 1) {
    const before = countChanges();
    const answer = await ask();
    if (countChanges() === before || attempt === mostAttempts || !isWanted()) return answer;
  }
}
