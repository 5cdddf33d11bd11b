/*
 * Checks when a refused or unreachable answer counts as a failure: if the look finds nothing made,
 * the very same object comes back. A done answer must be accepted without a look.
 */
import { expect, test, vi } from 'vitest';

import { failureUnlessMade } from './lost_answer.ts';

test.each([
  ['done', false, false, false],
  ['refused', true, true, false],
  ['refused', false, true, true],
  ['unreachable', true, true, false],
  ['unreachable', false, true, true],
] as const)(
  '%s, and made: %s. Is looked at: %s, has failed: %s',
  async (kind, made, isLookedAt, hasFailed) => {
    const isMade = vi.fn(async () => made);
    const answer = { kind };
    expect(await failureUnlessMade(answer, isMade)).toBe(hasFailed ? answer : undefined);
    expect(isMade).toHaveBeenCalledTimes(isLookedAt ? 1 : 0);
  },
);
