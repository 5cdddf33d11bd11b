import type { Session } from '#core/session.ts';

const queues = new Map<string, Promise<unknown>>();

/** Sends a request when the one before it in its queue has been answered. After a sign-out it isn't sent at all. */
export async function sendInTurn<Answer>(
  queue: string,
  session: Session,
  send: () => Promise<Answer>,
): Promise<Answer> {
  const before = queues.get(queue);
  const sent = (async () => {
    await before?.catch(() => {});
    session.end.throwIfAborted();
    return send();
  })();
  queues.set(queue, sent);
  try {
    return await sent;
  } finally {
    if (queues.get(queue) === sent) queues.delete(queue);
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

let questionCount = 0;
const newestAnswered = new Map<string, number>();

/**
 * Two answers about the same may come in the wrong order, and the older one must not replace the newer. Call this when
 * asking. What it gives tells, once the answer is there, whether to keep it.
 */
export function noteQuestion(subject: string): () => boolean {
  questionCount += 1;
  const own = questionCount;
  return function isNewest() {
    if (own < (newestAnswered.get(subject) ?? 0)) return false;
    newestAnswered.set(subject, own);
    return true;
  };
}
