import { expect, test, vi } from 'vitest';

import { restartAppWith, takeHandedOver } from './restart.ts';

test('the app starts anew, also from a page that can’t be handed over', () => {
  const history = {
    state: null as unknown,
    // As in a browser, copying a function throws, and the state stays as it was.
    replaceState: (state: unknown) => void (history.state = structuredClone(state)),
  };
  const reload = vi.fn();
  vi.stubGlobal('window', { history, location: { reload } });
  restartAppWith({ name: 'FaqPage' });
  expect(takeHandedOver()).toEqual({ name: 'FaqPage' });
  restartAppWith({ name: 'PhotoEditSheet', arguments: { action: () => null } });
  expect(takeHandedOver()).toBe(undefined);
  expect(reload).toHaveBeenCalledTimes(2);
});
