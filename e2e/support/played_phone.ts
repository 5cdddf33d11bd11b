import { spawn } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { extname, join, resolve } from 'node:path';

import type { Browser, BrowserContext, Page } from '@playwright/test';

import config from '../../capacitor.config.ts';
import { buildScript } from '../../scripts/processes.mjs';
import { nativePlugins, type System } from './native_plugins.ts';
import { type PlayedCamera, playCamera } from './played_camera.ts';

const projectFolder = resolve(import.meta.dirname, '../..');
const bridgeScript = readFileSync(
  join(projectFolder, 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js'),
  'utf8',
);

/** What the phone's client calls the back end; the phone's own HTTP client finds the local one behind it. */
const backendName = 'https://back-end.test';

/** Builds the client for phones: it asks the back end by its full address. */
export async function buildForPhones(): Promise<{ folder: string; remove(): void }> {
  const folder = mkdtempSync(join(tmpdir(), 'zumbal-phone-'));
  const settings = join(folder, 'settings.json');
  writeFileSync(settings, JSON.stringify({ backendAddress: backendName, pushAppId: 'push-app' }));
  const build = spawn(process.execPath, buildScript(join(folder, 'dist')), {
    cwd: projectFolder,
    env: { ...process.env, SETTINGS: settings },
    stdio: 'inherit',
  });
  const code = await new Promise((done) => build.once('close', done));
  if (code !== 0) throw new Error('The client for phones could not be built.');
  return { folder: join(folder, 'dist'), remove: () => rmSync(folder, { recursive: true, force: true }) };
}

interface Call {
  callbackId: string;
  pluginId: string;
  methodName: string;
  options: Record<string, unknown>;
}

/** What a plugin rejects with. */
export class Refusal extends Error {
  readonly code: string | undefined;

  constructor(message: string, code?: string) {
    super(message);
    this.code = code;
  }
}

/** By plugin and method: `'Camera.getPhoto': () => …`. What it throws is the plugin's refusal. */
type Answers = Record<string, (options: Record<string, unknown>) => unknown>;

interface KeptEvent {
  plugin: string;
  event: string;
  data: unknown;
}

export interface PlayedPhone {
  /** The web view; another one after `restart`. */
  readonly page: Page;
  /** What the client has asked of the phone, as "Camera.getPhoto". */
  readonly calls: readonly string[];
  readonly camera: PlayedCamera;
  /** The style of the status bar once an Android phone was unfolded, or has turned dark; "DARK" has a white clock. */
  styleAfterUnfolding(): unknown;
  /** Changes what a plugin answers from now on. */
  answer(answers: Answers): void;
  /** Something happens on the phone while the app is open. */
  notify(plugin: string, event: string, data: unknown): Promise<void>;
  /** The system has ended the app, and it is opened again. What has brought that about waits until the client listens. */
  restart(...events: KeptEvent[]): Promise<void>;
  close(): Promise<void>;
}

const mediaTypes: Readonly<Record<string, string>> = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.woff2': 'font/woff2',
};

const screen = { width: 390, height: 844 };

const photoFile = join(projectFolder, 'local_backend/pictures/items/camera-1.webp');

/**
 * Plays a phone for the built client: Capacitor's own bridge, the plugins with the methods of their native sources, and
 * their answers in the form that those sources give them.
 */
export async function playPhone(
  browser: Browser,
  { system, dist, backend }: { system: System; dist: string; backend: string },
): Promise<PlayedPhone> {
  let sendsPushes = false;
  const camera = playCamera(
    system,
    'https://localhost/_capacitor_file_/photo-1.jpg',
    readFileSync(photoFile, 'base64'),
  );
  // Two plugins keep a style, which both set again then. Capacitor's own, in `SystemBars.java`, has the last word.
  let keptStyle: unknown;
  const answers: Answers = {
    ...standardAnswers(system, backend),
    'SystemBars.setStyle': ({ style }) => void (keptStyle = style),
    'Camera.getPhoto': camera.getPhoto,
    'OneSignalCapacitor.getPermission': () => ({ permission: sendsPushes }),
    async 'OneSignalCapacitor.requestPermission'() {
      sendsPushes = true;
      await notify('OneSignalCapacitor', 'permissionChange', { permission: sendsPushes });
      return { permission: sendsPushes };
    },
  };
  const calls: string[] = [];
  let listeners: Call[] = [];
  let kept: KeptEvent[] = [];
  let page: Page;

  const context = await browser.newContext({ viewport: screen, hasTouch: true });
  await context.route('https://localhost/**', (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname.startsWith('/_capacitor_file_/')) {
      return route.fulfill({ path: photoFile });
    }
    const file = join(dist, extname(pathname) ? pathname : 'index.html');
    if (!existsSync(file)) return route.fulfill({ status: 404 });
    return route.fulfill({
      path: file,
      contentType: mediaTypes[extname(file)] ?? 'application/octet-stream',
    });
  });
  await showBackendPictures(context, backend);
  await context.exposeFunction('callNative', (text: string) => receive(JSON.parse(text) as Call));
  await context.addInitScript(connectBridge, { system, bridgeScript, plugins: nativePlugins(system) });

  async function reply(call: Call, outcome: object): Promise<void> {
    const { callbackId, pluginId, methodName } = call;
    const result = { callbackId, pluginId, methodName, save: false, ...outcome };
    // The page may have gone meanwhile.
    await page.evaluate((told) => window.answerFromNative?.(told), result).catch(() => {});
  }

  async function receive(call: Call): Promise<void> {
    const { pluginId: plugin, methodName, options } = call;
    if (plugin === 'Console') return;
    if (methodName === 'addListener') {
      listeners.push(call);
      const waiting = kept.filter((each) => each.plugin === plugin && each.event === options['eventName']);
      kept = kept.filter((each) => !waiting.includes(each));
      for (const { data } of waiting) await reply(call, { success: true, save: true, data });
      return;
    }
    if (methodName === 'removeListener') {
      listeners = listeners.filter(({ callbackId }) => callbackId !== options['callbackId']);
      return;
    }
    const name = `${plugin}.${methodName}`;
    calls.push(name);
    try {
      await reply(call, { success: true, data: await answers[name]?.(options) });
    } catch (error) {
      const { message, code } = error as Refusal;
      await reply(call, { success: false, error: { message, code } });
    }
  }

  async function notify(plugin: string, event: string, data: unknown): Promise<void> {
    if (!reachesPlugin(system, { plugin, event })) return;
    const heard = listeners.filter(
      ({ pluginId, options }) => pluginId === plugin && options['eventName'] === event,
    );
    await Promise.all(heard.map((call) => reply(call, { success: true, save: true, data })));
  }

  async function open(): Promise<Page> {
    listeners = [];
    const opened = await context.newPage();
    page = opened;
    await opened.goto('https://localhost/');
    // The splash stays for three seconds.
    await opened.clock.fastForward(3000);
    return opened;
  }

  await context.clock.install();
  page = await open();
  return {
    get page() {
      return page;
    },
    calls,
    camera,
    styleAfterUnfolding: () => keptStyle,
    answer: (changed) => void Object.assign(answers, changed),
    notify,
    async restart(...events) {
      await page.close();
      kept = events.filter((each) => reachesPlugin(system, each));
      page = await open();
    },
    close: () => context.close(),
  };
}

/** Unless the app's settings say otherwise, Capacitor takes an iPhone's pushes from their plugin, and drops them. */
function reachesPlugin(system: System, { plugin, event }: Pick<KeptEvent, 'plugin' | 'event'>): boolean {
  const isPush = plugin === 'OneSignalCapacitor' && event.startsWith('notification');
  return !isPush || system === 'android' || config.ios?.handleApplicationNotifications === false;
}

declare global {
  interface Window {
    callNative?: (text: string) => void;
    answerFromNative?: (result: object) => void;
  }
}

interface Bridge {
  system: System;
  bridgeScript: string;
  plugins: readonly { name: string }[];
}

/** Runs in the web view before the client does, as the native side has it. */
function connectBridge({ system, bridgeScript: script, plugins }: Bridge): void {
  const view = window as unknown as {
    androidBridge?: { postMessage(text: string): void; onmessage?(event: { data: string }): void };
    webkit?: object;
    Capacitor: { fromNative(result: object): void; Plugins: Record<string, object>; PluginHeaders: unknown };
  };
  Object.assign(view, {
    WEBVIEW_SERVER_URL: 'https://localhost',
    Capacitor: { DEBUG: false, isLoggingEnabled: false, Plugins: {} },
  });
  if (system === 'android') {
    view.androidBridge = { postMessage: (text) => window.callNative?.(text) };
    window.answerFromNative = (result) => view.androidBridge?.onmessage?.({ data: JSON.stringify(result) });
  } else {
    const postMessage = (call: object) => window.callNative?.(JSON.stringify(call));
    view.webkit = { messageHandlers: { bridge: { postMessage } } };
    window.answerFromNative = (result) => view.Capacitor.fromNative(result);
    sayAsIPhonesDo();
  }
  /** Their finger's click says "mouse", after a `pointerdown` that says "touch" (WebKit bug 282988), and counts no taps. */
  function sayAsIPhonesDo(): void {
    const pointerType = Object.getOwnPropertyDescriptor(PointerEvent.prototype, 'pointerType')?.get;
    const detail = Object.getOwnPropertyDescriptor(UIEvent.prototype, 'detail')?.get;
    const isByFinger = (event: Event) => event.type === 'click' && pointerType?.call(event) === 'touch';
    Object.defineProperties(PointerEvent.prototype, {
      pointerType: {
        get(this: PointerEvent): unknown {
          return isByFinger(this) ? 'mouse' : pointerType?.call(this);
        },
      },
      detail: {
        get(this: PointerEvent): unknown {
          return isByFinger(this) ? 1 : detail?.call(this);
        },
      },
    });
  }

  // Like the native side, which runs the script in the page's own scope.
  // oxlint-disable-next-line no-eval
  (0, eval)(script);
  for (const { name } of plugins) view.Capacitor.Plugins[name] = {};
  view.Capacitor.PluginHeaders = plugins;
}

/** Pictures are loaded by the web view itself, which may not ask this machine. */
async function showBackendPictures(context: BrowserContext, backend: string): Promise<void> {
  await context.route(`${backend}/**`, async (route) => {
    const reply = await fetch(route.request().url());
    await route.fulfill({
      status: reply.status,
      contentType: reply.headers.get('content-type') ?? '',
      body: Buffer.from(await reply.arrayBuffer()),
    });
  });
}

function standardAnswers(system: System, backend: string): Answers {
  const preferences = new Map<unknown, unknown>();
  const secrets = new Map<unknown, unknown>();
  return {
    'App.getInfo': () => ({ name: 'Zumbal', id: 'com.zumbal.app', build: '1', version: '1.0.0' }),
    'Device.getInfo': () => ({ osVersion: '15', manufacturer: 'Maker', model: 'Phone', platform: system }),
    'Device.getId': () => ({ identifier: 'phone-1' }),
    'AdvertisingId.getAdvertisingId': () => ({ id: 'ad-1', status: 'Authorized' }),
    'AppTrackingTransparency.requestPermission': () => ({ status: 'denied' }),

    'Preferences.get': ({ key }) => ({ value: preferences.get(key) ?? null }),
    'Preferences.set': ({ key, value }) => void preferences.set(key, value),
    'Preferences.remove': ({ key }) => void preferences.delete(key),
    'Preferences.keys': () => ({ keys: [...preferences.keys()] }),
    'SecureStorage.internalGetItem': ({ prefixedKey }) => ({ data: secrets.get(prefixedKey) ?? null }),
    'SecureStorage.internalSetItem': ({ prefixedKey, data }) => void secrets.set(prefixedKey, data),
    'SecureStorage.internalRemoveItem': ({ prefixedKey }) => ({ success: secrets.delete(prefixedKey) }),
    'SecureStorage.internalClearItemsWithPrefix': () => secrets.clear(),

    'CapacitorHttp.request': (request) => sendRequest(request as unknown as PhoneRequest, backend),
    'CapacitorHttp.get': (request) =>
      sendRequest({ ...(request as unknown as PhoneRequest), method: 'GET' }, backend),
  };
}

interface PhoneRequest {
  url: string;
  method: string;
  headers?: Record<string, string>;
  data?: string;
  responseType?: string;
}

/**
 * The phone's own HTTP client takes apart what calls itself JSON, and gives pictures as Base64. It waits as long as Android
 * does that writes into a dead line: without an end.
 */
async function sendRequest(
  { url, method, headers = {}, data, responseType }: PhoneRequest,
  backend: string,
): Promise<object> {
  if (!URL.canParse(url)) throw new Refusal(`no protocol: ${url}`, 'MalformedURLException');
  const reply = await fetch(url.replace(backendName, backend), {
    method,
    headers,
    ...(method === 'POST' && data !== undefined && { body: data }),
    redirect: 'manual',
  }).catch((error: unknown) => {
    throw new Refusal(String(error), 'ConnectException');
  });
  const content = Buffer.from(await reply.arrayBuffer());
  const isJson = reply.headers.get('content-type')?.includes('application/json');
  return {
    status: reply.status,
    headers: Object.fromEntries(reply.headers),
    url: reply.url,
    data: isJson
      ? (JSON.parse(content.toString() || '""') as unknown)
      : content.toString(responseType === 'blob' ? 'base64' : 'utf8'),
  };
}
