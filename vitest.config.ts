import { defineConfig } from 'vitest/config';

/** They draw pages of the app, and so need a window. */
const pageTests = 'src/**/*_pages.test.{ts,tsx}';

export default defineConfig({
  test: {
    // What one test spies on or replaces is none of the next one's.
    restoreMocks: true,
    unstubGlobals: true,
    // Each file still gets its own modules, in a thread that starts faster than a process.
    pool: 'threads',
    // Beside the builds and journeys of `npm test`, being slow is no fault.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: process.env['BESIDE_JOURNEYS'] ? 30_000 : 15_000 } },
    // What a passing test logs is of no use.
    silent: 'passed-only',
    // As the app itself does: whoever waits for the answer to another member's question stops without a word.
    onUnhandledError: ({ name }) => name !== 'SessionEnded',
    projects: [
      {
        extends: true,
        test: {
          name: 'rules',
          include: ['src/**/*.test.{ts,tsx}', '{local_backend,scripts}/**/*.test.ts'],
          exclude: [pageTests],
          setupFiles: ['scripts/unit_test_setup.ts', 'scripts/rule_test_setup.ts'],
        },
      },
      {
        extends: true,
        // As members get them: React's own checks of each element would take as long as all else.
        oxc: { jsx: { development: false } },
        test: {
          name: 'pages',
          include: [pageTests],
          environment: './scripts/window_environment.ts',
          setupFiles: ['scripts/unit_test_setup.ts', 'scripts/page_test_setup.ts'],
          env: { NODE_ENV: 'production' },
        },
      },
    ],
  },
});
