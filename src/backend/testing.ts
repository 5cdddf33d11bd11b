import { answerRequestsWith, type HttpRequest } from '#platform/http.ts';

import type { JsonObject } from './models/record.ts';

/** A reply's JSON, or the HTTP status of a failure. */
type Answer = JsonObject | number;

interface Question extends HttpRequest {
  /** The endpoint's, or the last part of another service's path: 'GetProduct'. */
  name: string;
  /** What the body says. */
  json: unknown;
}

/**
 * What the back end answers until the test ends, whatever it is asked: for tests that need no whole one. Gives all that
 * it has been asked.
 */
export function backendSays(
  answer: Answer | ((question: Question) => Answer | Promise<Answer>),
): readonly Question[] {
  const asked: Question[] = [];
  answerRequestsWith(async (request) => {
    const name = request.address.split('?')[0]?.split('/').at(-1) ?? '';
    const question = { ...request, name, json: JSON.parse(request.body ?? 'null') as unknown };
    asked.push(question);
    const said = typeof answer === 'function' ? await answer(question) : answer;
    const [status, body] = typeof said === 'number' ? [said, ''] : [200, JSON.stringify(said)];
    return { status, headers: {}, body };
  });
  return asked;
}
