import { globSync, readFileSync } from 'node:fs';

import { expect, test } from 'vitest';

test('no line of an Arabic text can end with a lone "و": a no-break space keeps it with its word', () => {
  const files = globSync('{src,local_backend}/**/*.{ts,tsx}', { exclude: ['**/*.test.*'] });
  expect(files.length).toBeGreaterThan(500);
  expect(files.flatMap((file) => readFileSync(file, 'utf8').match(/(?<!\p{L})و .*/gu) ?? [])).toEqual([]);
});
