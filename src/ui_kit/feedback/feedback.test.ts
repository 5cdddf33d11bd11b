import { expect, test } from 'vitest';

import { goBack, systemBack } from '#core/navigation/navigation.ts';

import { offerRetry } from './feedback.tsx';

const lostOnTheWay = { kind: 'unreachable', message: 'No network' } as const;

test('only the button of a failure tries again: who closes it has had enough', async () => {
  const closed = offerRetry(lostOnTheWay);
  systemBack();
  expect(await closed).toBe(false);
  const pressed = offerRetry(lostOnTheWay);
  goBack(true);
  expect(await pressed).toBe(true);
});
