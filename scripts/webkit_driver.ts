import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { type AddressInfo, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Readable } from 'node:stream';
import { setTimeout as wait } from 'node:timers/promises';

/** How long something may take on a busy machine. */
const timeout = 20_000;

/** Runs in the page: whether a finger would hit it. A card's name lies over all of its card. */
function isInSight(element: Element): boolean {
  const { left, top, width, height } = element.getBoundingClientRect();
  const hit = document.elementFromPoint(left + width / 2, top + height / 2);
  return Boolean(hit && (element.contains(hit) || hit.closest('article')?.contains(element)));
}

/** Runs in the page: the first in sight that a selector and a name mean. What has a name is scrolled to. */
function reach(selector: string, name?: string): Element | undefined {
  const nameOf = (element: HTMLInputElement): string =>
    (element.ariaLabel ?? (element.labels?.[0] ?? element).innerText).replaceAll(/\s+/g, ' ').trim();
  const meant = [...document.querySelectorAll<HTMLInputElement>(selector)].filter(
    (element) => !name || nameOf(element) === name,
  );
  const found = meant.find(isInSight);
  if (!found && name) meant.at(-1)?.scrollIntoView({ block: 'center' });
  return found;
}

/** Runs in the page: which pictures and words in sight have one colour all over in a picture of the screen. */
async function notDrawn(screen: string): Promise<string[]> {
  const picture = new Image();
  picture.src = `data:image/png;base64,${screen}`;
  await picture.decode();
  const scale = picture.width / innerWidth;
  const canvas = document.createElement('canvas');
  const isDrawn = (element: Element): boolean => {
    const { left, top, right, bottom } = element.getBoundingClientRect();
    canvas.width = (Math.min(right, innerWidth) - left) * scale;
    canvas.height = (Math.min(bottom, innerHeight) - top) * scale;
    const context = canvas.getContext('2d');
    context?.drawImage(picture, -left * scale, -top * scale);
    const colours = context?.getImageData(0, 0, canvas.width, canvas.height).data ?? [];
    return colours.some((value, index) => value !== colours[index % 4]);
  };
  return [...document.querySelectorAll('img, :is(a, button, h1, h2, h3, p, span):not(:empty, :has(*))')]
    .filter((element) => isInSight(element) && !isDrawn(element))
    .map(({ outerHTML }) => outerHTML.slice(0, 200));
}

// What is started here ends with this process, also when somebody stops it.
for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, () => process.exit(1));

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  server.close();
  return port;
}

function startProgram(name: string, options: string[], env: NodeJS.ProcessEnv = {}): ChildProcess {
  const program = spawn(name, options, {
    env: { ...process.env, ...env },
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  });
  process.once('exit', () => program.kill());
  return program;
}

/** A screen that nobody sees, for machines without one. */
async function startScreen(): Promise<string> {
  const { stdio } = startProgram('Xvfb', ['-displayfd', '3', '-screen', '0', '390x844x24']);
  const [number] = await once(stdio[3] as Readable, 'data');
  return `:${String(number).trim()}`;
}

/** Each window finds what the earlier ones have kept; only Safari keeps nothing while it is driven. */
export const keepsWhatItGets = process.platform !== 'darwin';

/** Gives what opens a window. Both drivers speak the same protocol. */
export async function startWebKit(): Promise<() => Promise<Browser>> {
  const port = await freePort();
  const address = `http://127.0.0.1:${port}`;
  let capabilities = {};
  if (process.platform === 'darwin') {
    startProgram('safaridriver', ['--port', String(port)]);
  } else {
    const folder = mkdtempSync(join(tmpdir(), 'zumbal-webkit-'));
    process.once('exit', () => rmSync(folder, { recursive: true, force: true, maxRetries: 5 }));
    const screen = { DISPLAY: await startScreen(), DBUS_SESSION_BUS_ADDRESS: 'disabled:' };
    startProgram('WebKitWebDriver', [`--port=${port}`], screen);
    const window = { binary: join(import.meta.dirname, 'webkit_window.py'), args: [folder] };
    capabilities = { alwaysMatch: { 'webkitgtk:browserOptions': window } };
  }
  const isReady = (): Promise<boolean> =>
    fetch(`${address}/status`).then(
      ({ ok }) => ok,
      () => false,
    );
  while (!(await isReady())) await wait(50);
  return () => openBrowser(address, capabilities);
}

async function command<Answer>(
  method: 'GET' | 'POST' | 'DELETE',
  address: string,
  body = {},
): Promise<Answer> {
  const reply = await fetch(address, { method, ...(method === 'POST' && { body: JSON.stringify(body) }) });
  const { value } = (await reply.json()) as { value: Answer & { error?: string; message?: string } };
  if (value?.error) throw new Error(`${value.error}: ${value.message}`);
  return value;
}

export type Browser = Awaited<ReturnType<typeof openBrowser>>;

async function openBrowser(driver: string, capabilities: object) {
  const { sessionId } = await command<{ sessionId: string }>('POST', `${driver}/session`, { capabilities });
  const session = `${driver}/session/${sessionId}`;
  const post = (path: string, body: object): Promise<null> => command('POST', `${session}/${path}`, body);
  const screen = (): Promise<string> => command('GET', `${session}/screenshot`);

  /** Runs in the page, with nothing from outside but `isInSight` and what it is given. */
  const run = <Given extends unknown[], Answer>(
    action: (...given: Given) => Answer,
    ...given: Given
  ): Promise<Awaited<Answer>> => {
    const script = `${String(isInSight)} return (${String(action)})(...arguments)`;
    return command('POST', `${session}/execute/sync`, { script, args: given });
  };

  /** Waits until something is in sight. Gives its name in the protocol. */
  async function see(selector: string, name?: string): Promise<string> {
    for (const end = Date.now() + timeout; Date.now() < end; await wait(50)) {
      const found = await run(reach, selector, name);
      if (found) return String(Object.values(found)[0]);
    }
    throw new Error(`There is no ${selector} ${name ?? ''} in sight.`);
  }

  async function tap(selector: string, name?: string): Promise<void> {
    await post(`element/${await see(selector, name)}/click`, {});
  }

  return {
    run,
    screen,
    see,
    tap,
    open: (url: string) => post('url', { url }),
    async type(label: string, text: string) {
      await post(`element/${await see('input, textarea', label)}/value`, { text });
    },
    /** A tap in the only frame of the page. */
    async tapInFrame(selector: string, name: string) {
      await see('iframe');
      await post('frame', { id: 0 });
      await tap(selector, name);
      await post('frame', { id: null });
    },
    /** All pictures and words in sight are there on a picture of the screen, too. */
    async seeAllDrawn() {
      let missing: string[] = [];
      for (const end = Date.now() + timeout; Date.now() < end; await wait(100)) {
        missing = await run(notDrawn, await screen());
        if (missing.length === 0) return;
      }
      throw new Error(`In sight, but not drawn: ${missing.join(', ')}`);
    },
    /** As a phone ends an app. */
    async end() {
      // The window is gone before the answer.
      await command('DELETE', session).catch(() => {});
    },
  };
}
