import { expect, test, vi } from 'vitest';

import { openPushService } from './push_service.ts';

/** The phone's part of the push service: an iPhone leads to its settings with each "optIn" that isn't allowed. */
const phone = vi.hoisted(() => ({
  isAllowed: false,
  optIns: 0,
  onPermission: () => {},
}));

vi.mock('./device_answers.ts', () => ({ runsOnPhone: true }));
vi.mock('@onesignal/capacitor-plugin', () => ({
  default: {
    initialize: async () => {},
    User: {
      pushSubscription: {
        addEventListener: () => {},
        optIn: async () => void (phone.optIns += 1),
        optOut: async () => {},
      },
    },
    Notifications: {
      addEventListener(event: string, listener: () => void) {
        if (event === 'permissionChange') phone.onPermission = listener;
      },
      hasPermission: async () => phone.isAllowed,
    },
  },
}));

test('who has refused pushes isn’t led to the settings by each start; once they allow them, pushes come', async () => {
  const listener = { onArrival: () => false, onTap: () => {}, onToken: () => {} };
  const service = await openPushService({ appId: 'app', browserAddress: '' }, listener);
  await service?.setDisabled(false);
  expect(phone.optIns).toBe(0);
  phone.isAllowed = true;
  phone.onPermission();
  await expect.poll(() => phone.optIns).toBe(1);
  // Nor does a permission bring pushes to whoever has switched them off in the app.
  await service?.setDisabled(true);
  phone.onPermission();
  await new Promise((resolve) => setTimeout(resolve));
  expect(phone.optIns).toBe(1);
});
