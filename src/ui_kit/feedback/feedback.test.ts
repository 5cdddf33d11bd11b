/*
 * Drives the retry helpers without rendering them, closing their sheets through the navigation
 * functions where a member would tap.
 */
import { expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { backendSays } from '#backend/testing.ts';
import { goBack, systemBack } from '#core/navigation/navigation.ts';

import { offerRetry, untilSent } from './feedback.tsx';

const lostOnTheWay = { kind: 'unreachable', message: 'No network' } as const;

test('only the button of a failure tries again: who closes it has had enough', async () => {
  const closed = offerRetry(lostOnTheWay);
  systemBack();
  expect(await closed).toBe(false);
  const pressed = offerRetry(lostOnTheWay);
  goBack(true);
  expect(await pressed).toBe(true);
});

test('what the back end has done isn’t told as a failure', async () => {
  backendSays({ status: 200 });
  // A finished call carries a `kind` just as a failure does; only its value "done" makes
  // `untilSent` hand it back.
  expect(await untilSent(() => callBackend('pauseAccount'))).toMatchObject({ kind: 'done' });
});
