/*
 * Builds a tiny project with the real configuration and build script, then reads the scripts of
 * its two pages. Both use one shared module, and each names its own page, so the built text tells
 * which code ended up where.
 */
import { execFile } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';

import { expect, test } from 'vitest';

import { projectFolder } from './install.mjs';
import { buildScript } from './processes.mjs';

test('wherever the project lies and whatever NODE_ENV says, each page starts by itself and as members get it', async () => {
  const above = mkdtempSync(join(tmpdir(), 'zumbal-folders-'));
  // A second `src` further up, a space and parentheses: a path that is matched too loosely or not
  // escaped fails here.
  const folder = join(above, 'src', 'zumbal (1)');
  mkdirSync(join(folder, 'src', 'app', 'gallery'), { recursive: true });
  for (const file of ['vite.config.ts', 'package.json', 'scripts', 'src/ui_kit/styles'])
    cpSync(join(projectFolder, file), join(folder, file), { recursive: true });
  // A link saves copying all packages. On Windows a junction needs no special rights, elsewhere
  // the kind is ignored.
  symlinkSync(join(projectFolder, 'node_modules'), join(folder, 'node_modules'), 'junction');
  writeFileSync(
    join(folder, 'src/both.ts'),
    'export const begin = (...texts: string[]) => document.write(...texts);',
  );
  const pages = { index: 'src/main.ts', gallery: 'src/app/gallery/gallery.ts' };
  for (const [page, entry] of Object.entries(pages)) {
    writeFileSync(
      join(folder, entry),
      `import { begin } from '/src/both.ts'; begin('${page}', import.meta.env.DEV && 'for developers');`,
    );
    writeFileSync(join(folder, `${page}.html`), `<script type="module" src="/${entry}"></script>`);
  }
  // These stand after `process.env` to win over what the caller has set.
  const env = { ...process.env, GALLERY: 'yes', NODE_ENV: 'development' };
  await promisify(execFile)(process.execPath, buildScript('dist'), { cwd: folder, env });

  for (const page of Object.keys(pages)) {
    const [, script = ''] =
      /src="(.*?)"/.exec(readFileSync(join(folder, 'dist', `${page}.html`), 'utf8')) ?? [];
    // The list has to match exactly: the other page's name, a second mention or the text for
    // developers would each add an entry.
    expect(readFileSync(join(folder, 'dist', script), 'utf8').match(/index|gallery|for developers/g)).toEqual(
      [page],
    );
  }
  rmSync(above, { recursive: true });
});
