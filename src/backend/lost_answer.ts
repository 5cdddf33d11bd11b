/**
 * Why a change wasn't made, if it wasn't. An answer that got lost may have been a yes. So may a refusal: when a connection
 * breaks, a browser sends the request once more by itself, and the back end won't do the same twice. `isMade` looks at
 * what the back end has now, so that nobody is told a failure that was none.
 */
export async function failureUnlessMade<Answer extends { kind: 'done' | 'refused' | 'unreachable' }>(
  answer: Answer,
  isMade: () => Promise<boolean>,
): Promise<Exclude<Answer, { kind: 'done' }> | undefined> {
  if (answer.kind === 'done' || (await isMade())) return undefined;
  return answer as Exclude<Answer, { kind: 'done' }>;
}
