import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['src/**/*.test.{ts,tsx}', '{local_backend,scripts}/**/*.test.ts'],
    environment: 'node',
    setupFiles: 'scripts/unit_test_setup.ts',
    // Each file still gets its own modules, in a thread that starts faster than a process.
    pool: 'threads',
    // Builds and journeys may run at the same time: being slow is no fault.
    testTimeout: 20_000,
    hookTimeout: 30_000,
    expect: { poll: { timeout: 15_000 } },
    // What a passing test logs is of no use.
    silent: 'passed-only',
  },
});
