/*
 * Checks how a controller shows states to its watchers and hands answers to whoever sent the
 * event. Its one handler waits for a promise that the test settles itself, so answers can arrive
 * in whatever order a test needs. All tests share one controller, so each starts from the state
 * the one before left.
 */
import { expect, test, vi } from 'vitest';

import { appController } from './controller.ts';
import { resetMember } from './member_reset.ts';
import { SessionEnded } from './session.ts';

type Event = { type: 'Asked'; answer: Promise<string> };

const controller = appController<Event, { type: string }>({
  initial: { type: 'Nothing' },
  on: {
    // Destructuring reads the state once, before the loading state replaces it.
    async Asked({ answer }, { show, state }) {
      show({ type: `Loading after ${state.type}` });
      return { type: await answer };
    },
  },
});

function ask() {
  const { promise, resolve, reject } = Promise.withResolvers<string>();
  return { ended: controller.add({ type: 'Asked', answer: promise }), answer: resolve, fail: reject };
}

test('who shows it sees each step, who has asked gets the end of it', async () => {
  const seen: string[] = [];
  const stop = controller.subscribe(() => seen.push(controller.state.type));
  const first = ask();
  first.answer('Tent');
  expect(await first.ended).toEqual({ type: 'Tent' });
  stop();
  const second = ask();
  second.answer('Lamp');
  await second.ended;
  expect(seen).toEqual(['Loading after Nothing', 'Tent']);
  expect(controller.state.type).toBe('Lamp');
});

test('a late answer covers neither a newer one nor what a sign-out has emptied', async () => {
  const [late, newer] = [ask(), ask()];
  newer.answer('Newer');
  await newer.ended;
  late.answer('Late');
  expect(await late.ended).toEqual({ type: 'Late' });
  expect(controller.state.type).toBe('Newer');

  // The reset clears the newest turns, so this answer finds none equal to its own and isn't shown.
  const ofSomebodyElse = ask();
  resetMember();
  ofSomebodyElse.answer('Private');
  await ofSomebodyElse.ended;
  expect(controller.state.type).toBe('Nothing');
});

test('an end of the session stops who waits for the answer, and disturbs nobody else', async () => {
  const unheard = vi.fn();
  process.on('unhandledRejection', unheard);
  const asked = ask();
  asked.fail(new SessionEnded());
  await expect(asked.ended).rejects.toThrow(SessionEnded);
  ask().fail(new SessionEnded());
  // Node reports unhandled rejections only after pending promise callbacks have run, so checking
  // without this wait would pass too early.
  await new Promise((resolve) => setTimeout(resolve));
  expect(unheard).not.toHaveBeenCalled();
  process.off('unhandledRejection', unheard);
});
