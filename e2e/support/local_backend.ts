import { spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';

import type { Failure } from '../../local_backend/stand_ins.ts';

const projectFolder = resolve(import.meta.dirname, '../..');

/** A local back end with a market of its own, which also serves the built client. */
export interface OwnBackend {
  /** Without a slash at its end. */
  readonly address: string;
  /** Lets the next request to a path fail: `failNext({ path: 'api/Product/Home', status: 503 })`. */
  failNext(failure: Failure): Promise<void>;
  /** Asks the back end itself, not through the page: `read('/outbox.json?to=…')`. */
  read<Answer>(path: string): Promise<Answer>;
  send(path: string, body?: unknown): Promise<void>;
  stop(): Promise<void>;
}

/** Takes a free port. The built client is the folder that the variable DIST names, or dist. */
export async function startOwnBackend(options: readonly string[] = []): Promise<OwnBackend> {
  const folder = mkdtempSync(join(tmpdir(), 'zumbal-market-'));
  const dist = resolve(projectFolder, process.env['DIST'] ?? 'dist');
  const server = spawn(
    process.execPath,
    [
      'local_backend/server.ts',
      '--port',
      '0',
      '--data',
      join(folder, 'market.sqlite'),
      '--restorable',
      '--dist',
      dist,
      ...options,
    ],
    { cwd: projectFolder, stdio: ['ignore', 'pipe', 'inherit'] },
  );
  process.once('exit', () => server.kill());
  const ended = new Promise<void>((done) => server.once('close', () => done()));

  const address = await new Promise<string>((found, failed) => {
    let output = '';
    server.stdout.on('data', (text: Buffer) => {
      output += String(text);
      const printed = /https?:\/\/[^\s/]+(?=\s)/.exec(output)?.[0];
      if (printed) found(printed);
    });
    server.once('close', () => failed(new Error(`The local back end didn't start. ${output}`)));
  });

  async function send(path: string, body: unknown = {}): Promise<void> {
    const reply = await fetch(address + path, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
    });
    if (!reply.ok) throw new Error(`${path} answered ${reply.status}: ${await reply.text()}`);
  }

  return {
    address,
    send,
    failNext: (failure) => send('/stand-ins/back-end/next', failure),
    async read<Answer>(path: string): Promise<Answer> {
      const reply = await fetch(address + path);
      if (!reply.ok) throw new Error(`${path} answered ${reply.status}`);
      return (await reply.json()) as Answer;
    },
    async stop() {
      server.kill();
      await ended;
      rmSync(folder, { recursive: true, force: true });
    },
  };
}
