import { defineConfig } from '@playwright/test';

import { findChromium } from './scripts/install.mjs';
import { journeysAtOnce } from './scripts/machine.mjs';
import { webViewSettings } from './scripts/phone.ts';

const executablePath = findChromium();

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.journey.ts',
  fullyParallel: true,
  workers: journeysAtOnce,
  forbidOnly: Boolean(process.env['CI']),
  reporter: 'line',
  // What doesn't come ends a journey by the limit of its own step, also on a busy machine.
  timeout: 120_000,
  expect: { timeout: 10_000 },
  use: {
    actionTimeout: 20_000,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-US',
    timezoneId: 'Asia/Riyadh',
    contextOptions: { reducedMotion: 'reduce' },
    screenshot: 'only-on-failure',
    launchOptions: {
      ...(executablePath && { executablePath }),
      args: [
        webViewSettings,
        // Without these Chromium looks for its maker's servers at each start.
        '--disable-quic',
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
        // No journey is long enough to gain from better compiled code.
        '--js-flags=--no-opt,--no-maglev',
      ],
    },
  },
});
