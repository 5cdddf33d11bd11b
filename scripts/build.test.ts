import { execFile } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';

import { expect, test } from 'vitest';

import { projectFolder } from './install.mjs';
import { buildScript } from './processes.mjs';

test('the app and the gallery start each by itself, whatever the folders above the project are called', async () => {
  const above = mkdtempSync(join(tmpdir(), 'zumbal-folders-'));
  const folder = join(above, 'src', 'zumbal (1)');
  mkdirSync(join(folder, 'src', 'app', 'gallery'), { recursive: true });
  for (const file of ['vite.config.ts', 'package.json', 'src/ui_kit/styles'])
    cpSync(join(projectFolder, file), join(folder, file), { recursive: true });
  symlinkSync(join(projectFolder, 'node_modules'), join(folder, 'node_modules'), 'junction');
  writeFileSync(join(folder, 'src/both.ts'), 'export const begin = (name: string) => document.write(name);');
  const pages = { index: 'src/main.ts', gallery: 'src/app/gallery/gallery.ts' };
  for (const [page, entry] of Object.entries(pages)) {
    writeFileSync(join(folder, entry), `import { begin } from '/src/both.ts'; begin('${page}');`);
    writeFileSync(join(folder, `${page}.html`), `<script type="module" src="/${entry}"></script>`);
  }
  const env = { ...process.env, GALLERY: 'yes' };
  await promisify(execFile)(process.execPath, buildScript('dist'), { cwd: folder, env });

  for (const page of Object.keys(pages)) {
    const [, script = ''] =
      /src="(.*?)"/.exec(readFileSync(join(folder, 'dist', `${page}.html`), 'utf8')) ?? [];
    expect(readFileSync(join(folder, 'dist', script), 'utf8').match(/index|gallery/g)).toEqual([page]);
  }
  rmSync(above, { recursive: true });
});
