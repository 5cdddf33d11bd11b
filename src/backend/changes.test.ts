import { expect, test, vi } from 'vitest';

import { noteAbsence, onChange, untilUpToDate } from './changes.ts';

test('what shows several things that may have changed in an absence is asked for once', async () => {
  const ask = vi.fn(async () => 'member');
  const answers: Promise<string>[] = [];
  const stop = onChange(() => answers.push(untilUpToDate(['orders', 'messages'], ask)));
  noteAbsence();
  stop();
  await Promise.all(answers);
  expect(ask).toHaveBeenCalledOnce();
});
