import { readFile } from 'node:fs/promises';

import { Window } from 'happy-dom';
import type { Environment } from 'vitest/runtime';

/** Node has these itself, and the local back end needs them as they are. */
const isOfNode = (name: string): boolean =>
  name in globalThis && !/Event|^navigator$|^localStorage$|^sessionStorage$/.test(name);

const width = 390;
const height = 844;
const rowHeight = 60;

/** Everything counts as seen, except for what a screen would have to draw: the pictures of maps. */
class SizeObserver {
  readonly #tell: (entries: readonly object[], self: SizeObserver) => void;

  constructor(tell: (entries: readonly object[], self: SizeObserver) => void) {
    this.#tell = tell;
  }
  observe(target: Element): void {
    const size = { width, height: target.matches('li') ? rowHeight : height };
    const borderBoxSize = [{ inlineSize: size.width, blockSize: size.height }];
    const isIntersecting = !target.matches('canvas');
    const entry = { target, isIntersecting, intersectionRatio: 1, contentRect: size, borderBoxSize };
    queueMicrotask(() => this.#tell([entry], this));
  }
  unobserve(): void {}
  disconnect(): void {}
}

/** What the window of the tests can't do by itself. */
const additions = {
  ResizeObserver: SizeObserver,
  IntersectionObserver: SizeObserver,
  // Nothing moves.
  matchMedia: (media: string) => ({
    media,
    matches: media.includes('reduced-motion'),
    addEventListener() {},
    removeEventListener() {},
  }),
};

function makeWindow(): Record<string, unknown> {
  const window = Object.assign(new Window({ url: 'http://localhost/', width, height }), additions);
  Object.defineProperties(window.HTMLElement.prototype, {
    offsetWidth: { get: () => width },
    clientWidth: { get: () => width },
    offsetHeight: { get: () => height },
    clientHeight: { get: () => height },
    // Only what says how high it is, as long lists do, has a height of its own.
    getBoundingClientRect: {
      writable: true,
      value(this: HTMLElement) {
        return new window.DOMRect(0, 0, 0, Number.parseFloat(this.style.blockSize) || 0);
      },
    },
  });
  const fonts = { load: async () => [], forEach() {} };
  Object.defineProperty(window.document, 'fonts', { value: fonts });
  Object.defineProperty(window.navigator, 'locks', { value: navigator.locks });
  return window as unknown as Record<string, unknown>;
}

const fetchFromAfar = globalThis.fetch;

/** The app's own files lie beside its page. */
const fetchLikePage: typeof fetch = async (from, options) =>
  typeof from === 'string' && from.startsWith('/assets/')
    ? new Response(await readFile(`public${from}`))
    : fetchFromAfar(from, options);

/** The names of all that a window has, also of what it inherits. */
function namesOf(window: object): string[] {
  const names: string[] = [];
  for (let at = window; at !== Object.prototype; at = Object.getPrototypeOf(at) as object) {
    names.push(...Object.getOwnPropertyNames(at));
  }
  return names.filter((name) => !name.startsWith('_') && name !== 'constructor' && !isOfNode(name));
}

const environment: Environment = {
  name: 'window',
  viteEnvironment: 'ssr',
  setup(global: typeof globalThis) {
    const window = makeWindow();
    for (const name of namesOf(window)) {
      const part = window[name];
      const value =
        typeof part === 'function' && /^[a-z]/.test(name) ? (part as () => void).bind(window) : part;
      Object.defineProperty(global, name, { value, configurable: true, writable: true });
    }
    Object.assign(global, { window: global, self: global, fetch: fetchLikePage });
    return { teardown() {} };
  },
};

export default environment;
