import { answerRequestsWith, type HttpRequest } from '#platform/http.ts';

import type { JsonObject } from './models/record.ts';

/** A reply's JSON, or the HTTP status of a failure. */
type Answer = JsonObject | number;

/**
 * What the back end answers from now on, whatever it is asked: for tests that need no whole one. `answerRequestsWith()`
 * ends it.
 */
export function backendSays(answer: Answer | ((request: HttpRequest) => Answer)): void {
  answerRequestsWith(async (request) => {
    const said = typeof answer === 'function' ? answer(request) : answer;
    const [status, body] = typeof said === 'number' ? [said, ''] : [200, JSON.stringify(said)];
    return { status, headers: {}, body };
  });
}
