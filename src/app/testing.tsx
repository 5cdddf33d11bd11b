import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { afterAll, afterEach, beforeAll, beforeEach, expect, vi } from 'vitest';

import { type EndpointName, endpoints } from '#backend/endpoints.ts';
import { currentMember, currentMemberId } from '#core/current_member.ts';
import { addDays } from '#core/day_arithmetic.ts';
import { formatDisplayDate } from '#core/formatting.ts';
import { availabilityCoachMarksFlag, tipsCoachMarksFlag } from '#core/hints.ts';
import { applyLanguageCode, currentLanguageCode } from '#core/language.ts';
import { marketTime } from '#core/market_time.ts';
import { resetMember } from '#core/member_reset.ts';
import { rememberSignIn } from '#core/member_store.ts';
import { closeEverything, type Opening, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import type { PageName } from '#core/navigation/pages.ts';
import { ignoreSecondTaps } from '#core/navigation/second_tap.ts';
import { pictureName } from '#core/picture_name.ts';
import { signedInFlag } from '#core/session.ts';
import { configurationController } from '#home/configuration_controller.ts';
import { userInfoController } from '#member/user_info_controller.ts';
import { mapInSight } from '#places/testing.ts';
import { deviceAnswers } from '#platform/device_answers.ts';
import { forgetEverythingPrivate } from '#platform/private_store.ts';
import { reading } from '#ui_kit/testing.ts';

import type { Failure } from '../../local_backend/stand_ins.ts';
import { type BackendForTests, startBackendForTests } from '../../local_backend/testing.ts';
import { OpenPages } from './OpenPages.tsx';
import { routes } from './routes.ts';

type LastPart<Path> = Path extends `api/${string}/${infer Last}` ? Last : never;
type Call = LastPart<(typeof endpoints)[EndpointName]['path']>;

declare const happyDOM: import('happy-dom').DetachedWindowAPI;

/**
 * The app without a browser: real pages with all that they do, above a back end of their own, in milliseconds. Nothing
 * has a place or a size here, so what is scrolled, dragged or painted belongs into a journey. Only files named
 * `…_pages.test.ts` have a window for it.
 */
export interface AppForTests {
  readonly backend: BackendForTests;
  /**
   * Opens a page above the tabs, as a member who goes by their first name: 'noura' lends, 'faisal' rents. Null is a
   * guest.
   */
  open<Name extends PageName>(who: string | null, ...opening: Opening<Name>): Promise<void>;
  /** Shows a view of the test's own, for a part of which the pages use only one side. */
  show(view: ReactNode): Promise<void>;
  /** How the next call of this endpoint ends, which goes by the last part of its path: 'GetProduct'. */
  failNext(call: Call, how: Omit<Failure, 'path'>): void;
  /** Presses these. What that asks for is refused this time: the member reads why, and closes that. */
  pressInVain(call: Call, ...names: string[]): Promise<void>;
  /** The market begins anew, and so does the device. */
  restore(): Promise<void>;
  close(): Promise<void>;
}

/** The tabs load half of the app, so here they are only the word "Tabs". */
async function startApp(): Promise<AppForTests> {
  const backend = await startBackendForTests({ restorable: true });
  deviceAnswers.typingPauseMilliseconds = 0;
  const usualAnswers = { ...deviceAnswers };
  // The other services are asked at the address that the page came from.
  happyDOM.setURL(backend.url);
  await configurationController.add({ type: 'ConfigurationRequested' });
  ignoreSecondTaps();
  const root = createRoot(document.body.appendChild(document.createElement('div')));
  let lowestPage: ReactNode;
  const pages = { ...routes, MainShell: async () => () => lowestPage };

  async function signIn(who: string | null): Promise<void> {
    resetMember();
    backend.callAs(who);
    signedInFlag.publish(who !== null);
    currentMemberId.publish(who ? `member-${who}` : '');
    if (who) await userInfoController.add({ type: 'UserInfoRequested' });
    else currentMember.publish(null);
  }

  async function seePage(name: PageName): Promise<void> {
    // Else the page before might still be there, and be taken for this one.
    flushSync(() => root.render(<OpenPages pages={pages} />));
    // A sheet may have come up over it.
    const page = `[data-page="${name}"][data-sight="shown"]`;
    await until(() => document.querySelector(page) && !isLoading());
  }

  function failNext(call: Call, how: Omit<Failure, 'path'>): void {
    const { path = '' } = Object.values(endpoints).find((each) => each.path.endsWith(`/${call}`)) ?? {};
    backend.standIns.failNext({ path, ...how });
  }

  return {
    backend,
    async open(who, ...opening) {
      closeEverything();
      document.querySelector('dialog')?.remove();
      await signIn(who);
      lowestPage = <h1>Tabs</h1>;
      replaceAllPages('MainShell');
      if (opening[0] !== 'MainShell')
        void (pushPage as (...of: readonly unknown[]) => Promise<unknown>)(...opening);
      await seePage(opening[0]);
    },
    async show(view) {
      closeEverything();
      lowestPage = view;
      replaceAllPages('MainShell');
      await seePage('MainShell');
    },
    failNext,
    async pressInVain(call, ...names) {
      failNext(call, { refusal: 'Not today' });
      await pressAll(...names);
      await see('Not today');
      await press('CLOSE');
    },
    async restore() {
      vi.useRealTimers();
      backend.store.restore();
      backend.standIns.reset();
      for (const name of Object.keys(deviceAnswers)) Reflect.deleteProperty(deviceAnswers, name);
      Object.assign(deviceAnswers, usualAnswers);
      localStorage.clear();
      await Promise.all([forgetEverythingPrivate(), rememberSignIn(null)]);
      Object.assign(mapInSight, { condition: 'open', camera: undefined });
      for (const hint of [availabilityCoachMarksFlag, tipsCoachMarksFlag]) hint.publish(false);
      if (currentLanguageCode() === 'en') return;
      applyLanguageCode('en');
      // All that the back end has sent so far is in Arabic.
      await configurationController.add({ type: 'ConfigurationRequested' });
    },
    async close() {
      flushSync(() => root.unmount());
      closeEverything();
      await backend.close();
    },
  };
}

/**
 * For all tests of a file. Nothing that one of them does to the market or to the device is left for the next one, and
 * nobody is shown how the app works unless a test is about that.
 */
export function appForTests(): AppForTests {
  const app = {} as AppForTests;
  beforeAll(async () => void Object.assign(app, await startApp()));
  beforeEach(() => app.restore());
  afterEach(() =>
    expect
      .poll(() => app.backend.standIns.failuresAhead, {
        message: 'A failure that no call has met was not tested',
      })
      .toEqual([]),
  );
  afterAll(() => app.close());
  return app;
}

/** The sheet or dialog that is uppermost, else the page on top. The browser's own dialogs play what a phone has. */
function shown(): Element | undefined {
  const places = '[data-sight="shown"], [data-kind]:not([inert], [hidden]) > [role="dialog"], dialog[open]';
  // They lie side by side. To look through all that is in them would take a tenth of the tests' time.
  const pages = document.querySelector('main')?.parentElement;
  const sheets = [...(pages?.parentElement?.children ?? [])].flatMap((each) => [...each.children]);
  return [...sheets, ...document.body.children].findLast((each) => each.matches(places));
}

/** A paragraph with that role tells something else. */
const isLoading = (): boolean => Boolean(shown()?.querySelector('[data-late], [role="status"]:not(p)'));

/** What the member reads now, line by line: see `readingOf`. */
export function text(): string {
  return reading(shown()?.outerHTML ?? '');
}

/** What the member reads, without its lines and the marks that keep an Arabic text in order. */
export const inOneLine = (read = text()): string =>
  read.replaceAll(/[\u2066-\u2069]/g, '').replaceAll('\n', ' ');

/** A day as calendars and records name it, counted from today. */
export const dayIn = (days: number): string => formatDisplayDate(addDays(marketTime().today, days));

/** How many photos from the back end there are on the page that the member sees. */
export const countPhotos = (): number =>
  document.querySelectorAll('[data-sight="shown"] img[src*="/pictures/"]').length;

/** Whether a picture of the back end is on one of the open pages. Each of its answers signs the address anew. */
export function hasPicture(address: string | null | undefined): boolean {
  const names = [...document.querySelectorAll('img')].map(({ src }) => pictureName(src));
  return names.includes(pictureName(address ?? 'none'));
}

/** Waits for these words, which may stand in several lines, and gives all that the member reads then. */
export async function see(words: string): Promise<string> {
  const holdsWords = (read: string): boolean => read.includes(words) || inOneLine(read).includes(words);
  return until(() => [text()].find(holdsWords), `"${words}"`);
}

/** The short notice over the page. */
export async function seeNotice(words: string): Promise<void> {
  const bar = () => document.querySelector('[role="alert"][data-leaving]')?.textContent ?? '';
  await until(() => bar().includes(words), `the notice "${words}"`);
}

/** What the `pointerdown` says of itself, and then the click. */
const pointers = {
  mouse: ['mouse', 'mouse'],
  finger: ['touch', 'touch'],
  // WebKit bug 282988.
  'finger on an iPhone': ['touch', 'mouse'],
  pen: ['pen', 'pen'],
} as const;
export type Pointer = keyof typeof pointers;

/** A click at once, as the browsers of phones and computers send it. */
export function click(
  control: Element | undefined,
  pointer: Pointer,
  { timeStamp, ...how }: PointerEventInit & { timeStamp?: number } = {},
): void {
  const [down, up] = pointers[pointer];
  window.dispatchEvent(new PointerEvent('pointerdown', { pointerType: down }));
  const usual = { bubbles: true, cancelable: true, detail: 1, pointerType: up };
  const event = new PointerEvent('click', { ...usual, ...how });
  if (timeStamp !== undefined) Object.defineProperty(event, 'timeStamp', { value: timeStamp });
  control?.dispatchEvent(event);
  // It lies there for as long as nothing covers it, and its page stays.
  document.elementFromPoint = () =>
    control && shown()?.contains(control) && !control.closest('main[data-leaving="true"]') ? control : null;
}

const toPress = (words: string, which = 1): Promise<HTMLElement> =>
  until(
    () => reachable('button, a, [role="button"], [role="option"], input, summary', words)[which - 1],
    `"${words}" to tap`,
  );

/**
 * A button, a choice, a switch or a link whose name holds these words, as soon as it can be pressed: by a key, since
 * nothing has a place here, or by a finger that taps the same place each time.
 */
export async function press(words: string, { which = 1, byFinger = false } = {}): Promise<void> {
  await toPress(words, which);
  // Nobody taps before a page has done what it does as soon as it is there.
  await settled();
  if (byFinger) await new Promise((resolve) => setTimeout(resolve, 300));
  click(await toPress(words, which), 'finger on an iPhone', { detail: byFinger ? 1 : 0 });
  await settled();
}

/** A double tap on what goes with the first one. The second one meets what has taken its place. */
export async function tapTwice(words: string, then = words): Promise<void> {
  const first = await toPress(words);
  await press(words, { byFinger: true });
  await until(() => !first.isConnected || !nameOf(first).includes(words), `"${words}" to go`);
  click(await toPress(then), 'finger', { timeStamp: 0 });
  await settled();
}

/** Presses these, one after the other. */
export async function pressAll(...names: string[]): Promise<void> {
  for (const each of names) await press(each);
}

/** What a browser has in place of the camera and the gallery, once it is open. */
export const photoChooser = () =>
  until(() => document.querySelector<HTMLInputElement>('input[type="file"]'), 'the gallery');

/** Presses a button that opens the camera or the gallery, from where these pictures of items come: 'tent-1'. */
export async function pressForPhotos(words: string, ...pictures: readonly string[]): Promise<void> {
  await press(words);
  await choosePhotos(...pictures);
}

/** Once the camera or the gallery is open. */
export async function choosePhotos(...pictures: readonly string[]): Promise<void> {
  const chooser = await photoChooser();
  const files = await Promise.all(
    pictures.map(async (name) => {
      const picture = await fetch(new URL(`/pictures/items/${name}.webp`, location.href));
      return new File([await picture.blob()], `${name}.webp`);
    }),
  );
  Object.defineProperty(chooser, 'files', { value: files });
  chooser.dispatchEvent(new Event('change'));
  await settled();
}

/** A slider takes a number. What a search proposes can only be read while the member stays in its field. */
export async function type(label: string, words: string, { staysInField = false } = {}): Promise<void> {
  const field = await fieldCalled(label);
  field.focus();
  const kind = field instanceof HTMLTextAreaElement ? HTMLTextAreaElement : HTMLInputElement;
  Object.getOwnPropertyDescriptor(kind.prototype, 'value')?.set?.call(field, words);
  field.dispatchEvent(new Event('input', { bubbles: true }));
  if (!staysInField) field.blur();
  await settled();
}

/** The keyboard's key that sends what was typed, or searches for it. */
export async function pressEnter(label: string): Promise<void> {
  const field = await fieldCalled(label);
  field.focus();
  await pressKey('Enter');
  field.form?.requestSubmit();
  await settled();
}

const fieldCalled = async (label: string): Promise<HTMLInputElement> =>
  (await until(() => reachable('input, textarea', label)[0], `the field "${label}"`)) as HTMLInputElement;

/** A key on the field, the day or whatever else has the focus. */
export async function pressKey(key: string, how: KeyboardEventInit = {}): Promise<void> {
  for (const kind of ['keydown', 'keyup']) {
    const event = new KeyboardEvent(kind, { key, bubbles: true, cancelable: true, ...how });
    document.activeElement?.dispatchEvent(event);
  }
  await settled();
}

/** Pulls the page down, so that it is loaded again. */
export async function pullDown(): Promise<void> {
  for (const [kind, clientY] of Object.entries({ touchstart: 0, touchmove: 400, touchend: null })) {
    const touches = clientY === null ? [] : [{ clientX: 0, clientY }];
    const event = new Event(kind, { bubbles: true });
    shown()?.dispatchEvent(Object.assign(event, { touches, changedTouches: touches }));
    await settled();
  }
}

export function valueOf(label: string): string | undefined {
  return (named('input, textarea', label)[0] as HTMLInputElement | undefined)?.value;
}

/** Whether a switch, a choice or a tab is the one that counts now. What isn't there can't be either. */
export function isChosen(words: string): boolean {
  const marks = '[aria-checked="true"], [aria-pressed="true"], [aria-selected="true"], :checked';
  const [control] = named('button, input', words);
  if (!control) throw new Error(`There is no "${words}" to choose. There is:\n${text()}`);
  return control.matches(marks);
}

/** The names of all buttons that can be tapped. */
export const buttons = (): string[] => named('button', '').map(nameOf);

/**
 * Each field with what stands in it, or with what it asks for in brackets. "✗" stands before one that can only be read.
 */
export function fields(): string[] {
  const all = named('input:not([type="file"]), textarea', '') as HTMLInputElement[];
  return all.map((field) => {
    const mark = field.readOnly && !field.hasAttribute('aria-haspopup') ? '✗ ' : '';
    return `${mark}${nameOf(field)}: ${field.value || `[${field.placeholder}]`}`;
  });
}

/** What lay below a sheet is there for a finger shortly after the sheet has gone. */
function reachable(kinds: string, words: string): HTMLElement[] {
  return shown()?.closest('[inert]') ? [] : named(kinds, words);
}

/** Controls that only hold the words don't count where others have exactly this name. */
function named(kinds: string, words: string): HTMLElement[] {
  const place = shown();
  const isCovered = (each: HTMLElement): boolean =>
    each.closest('[inert], [hidden]')?.contains(place ?? null) === false;
  const all = [...(place?.querySelectorAll<HTMLElement>(kinds) ?? [])].map(
    (each) => [nameOf(each), each] as const,
  );
  const controls = all.filter(
    ([name, each]) =>
      name.includes(words) && !each.matches(':disabled, [aria-disabled="true"]') && !isCovered(each),
  );
  const exact = controls.filter(([name]) => name === words);
  return (exact.length > 0 ? exact : controls).map(([, each]) => each);
}

function nameOf(control: HTMLElement): string {
  // First of all, since it is cheap to read: a calendar has hundreds of days.
  const own = control.getAttribute('aria-label');
  if (own !== null) return own.trim();
  const labelledBy = control.getAttribute('aria-labelledby')?.split(' ') ?? [];
  const labels = [
    ...labelledBy.map((id) => document.getElementById(id)),
    ...((control as HTMLInputElement).labels ?? []),
  ];
  const label = labels.map((each) => each?.textContent ?? '').join(' ');
  const words = label || control.textContent || control.getAttribute('placeholder') || '';
  return words.replaceAll('\u00A0', ' ').trim();
}

/** Seconds pass in a moment meanwhile, for what the app does by itself after a while. */
export async function whileTimeFlies(story: () => Promise<unknown>): Promise<void> {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  try {
    await story();
  } finally {
    vi.useRealTimers();
  }
}

const wait = globalThis.setTimeout;

/** Looking through a page costs more than all that happens there: it is only done after a change. */
let changes = 0;
const leaving = new Set<Node>();
new MutationObserver((records) => {
  changes += 1;
  for (const { target, attributeName } of records) if (attributeName === 'inert') leaving.add(target);
}).observe(document, { subtree: true, childList: true, attributes: true, characterData: true });

async function settled(): Promise<void> {
  await new Promise((resolve) => wait(resolve));
  if (vi.isFakeTimers()) vi.advanceTimersByTime(100);
  // Nothing moves: what slides away is gone.
  for (const each of leaving)
    flushSync(() => each.dispatchEvent(new Event('animationend', { bubbles: true })));
  leaving.clear();
}

/** Waits until it finds something on the page; `expect.poll` waits for all else. */
export async function until<Found>(find: () => Found, what = 'the page'): Promise<NonNullable<Found>> {
  const begin = performance.now();
  for (let seen = -1; ;) {
    const found = seen === changes ? undefined : find();
    if (found) return found;
    seen = changes;
    if (performance.now() - begin > timeout)
      throw new Error(`Waited for ${what} in vain. There is:\n${text()}`);
    await settled();
  }
}

/** Milliseconds. Builds and journeys run beside the tests of `npm test`. */
const timeout = import.meta.env['BESIDE_JOURNEYS'] ? 50_000 : 15_000;
