/*
 * Runs what the platform modules do in a browser against a real document, with single abilities of
 * the browser replaced by stubs. Most tests start a question, play the member or the other side by
 * a click or a dispatched event, and then look at the answer, the page or a spy. The page's
 * content and language are set anew before each test. The address and the entries of the history
 * are not, so a test that depends on them sets or reads them itself.
 */
import { createElement } from 'react';
import { createRoot } from 'react-dom/client';
import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';

import { followInAddressBar, showAddress } from './address_bar.ts';
import { openAddress } from './address_opener.ts';
import { onBackButton } from './back_button.ts';
import { isAnyTabBusy, noteBusy } from './browser_tabs.ts';
import { choosePhotos, photoOfEndedRun, takePhoto } from './camera.ts';
import { onCredentialChangedElsewhere, openCredentialStore } from './credential_store.ts';
import { deviceAnswers } from './device_answers.ts';
import { followKeyboard, useKeyboardVisible } from './keyboard.ts';
import { findPosition } from './position.ts';
import { openPushService, type PushData } from './push_service.ts';
import { shareText } from './share.ts';
import { askProvider, offeredProviders } from './social_sign_in.ts';
import { showWalletSheet } from './wallet.ts';
import { showWebPage } from './web_page.ts';

beforeEach(() => {
  document.body.replaceChildren();
  document.documentElement.lang = 'en';
});

const all = <Kind extends HTMLElement>(kind: string) => [...document.querySelectorAll<Kind>(kind)];
/**
 * Takes the first button in the page whose text contains the words, so where two labels share
 * words their order decides.
 */
const buttonNamed = (words: string) => all('button').find(({ textContent }) => textContent?.includes(words));

// The numbers follow from the ladder in back_button.ts: ten rungs at the start, one more with each
// click.
test('the browser’s back leads through all that was opened, and then away from the app', async () => {
  const open: number[] = [];
  const leave = vi.spyOn(history, 'go');
  // Compares with undefined because page 0 is opened too and would count as false. An empty list
  // gives undefined, which means that nothing was left to close.
  const stop = onBackButton(() => open.pop() !== undefined);
  // Such as the page of a link.
  open.push(0);
  // No click has come yet, so this step uses one of the ten first rungs and lands on rung 9. The
  // history moves later than the call, hence the poll.
  history.back();
  await expect.poll(() => open, { interval: 1 }).toEqual([]);
  // The first click finds rung 9 and fills the ladder up to 11, the fifteenth up to 25. The click
  // comes before the page it opens, as it does for a member.
  for (let page = 1; page <= 15; page += 1) {
    document.body.click();
    open.push(page);
  }
  // Each step is awaited before the next, since the ladder compares the rung it lands on with the
  // last one it saw. Fifteen steps lead from rung 25 down to rung 10.
  for (let left = 14; left >= 0; left -= 1) {
    history.back();
    await expect.poll(() => open.length, { interval: 1 }).toBe(left);
  }
  expect(leave).not.toHaveBeenCalled();
  // This lands on rung 9 with nothing open, so the ladder asks for -1 - 9 = -10: nine rungs down
  // to the entry it began on, and one beyond.
  history.back();
  // To what was there before the app.
  await expect.poll(() => leave.mock.calls, { interval: 1 }).toEqual([[-10]]);
  stop();
});

test('the address bar names what is on the screen, also after a step back', async () => {
  let address: string | null = '/items/tent';
  let change = (): void => {};
  // The watch hands its listener out as change, and stopping it puts an empty function there, so
  // that a later change() shows whether the watch was really ended.
  const stop = followInAddressBar(
    () => address,
    [(listener) => ((change = listener), () => (change = () => {}))],
  );
  change();
  expect(location.pathname).toBe('/items/tent');
  // With null the listener runs but writes nothing, and the tent's address stays.
  address = null;
  change();
  expect(location.pathname).toBe('/items/tent');
  address = '/items/lamp';
  // change() isn't called here: the listener for the history has to bring the new address by
  // itself.
  window.dispatchEvent(new Event('popstate'));
  expect(location.pathname).toBe('/items/lamp');
  stop();
  address = '/items/kayak';
  // Both ways are tried after the stop, the given watch and the history's own; either one still
  // listening would bring the kayak's address.
  change();
  window.dispatchEvent(new Event('popstate'));
  expect(location.pathname).toBe('/items/lamp');
  const replace = vi.spyOn(history, 'replaceState');
  // This resolves to the address that is there already, so showAddress returns before it touches
  // the history.
  showAddress('/items/lamp');
  expect(replace).not.toHaveBeenCalled();
});

test.each([showWebPage, openAddress])('only what is known opens, in a tab of its own: %o', async (show) => {
  // The stub keeps a real tab from opening. It gives null, so neither function may count on
  // getting a window back.
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  for (const address of ['https://zumbal.example/terms', 'javascript:alert(1)']) await show(address);
  expect(open.mock.calls).toEqual([['https://zumbal.example/terms', '_blank', 'noopener']]);
});

test('who signs out in one tab is signed out in the others', async () => {
  const heard = vi.fn();
  const credentials = await openCredentialStore();
  await credentials.store('token', 't1');
  // The key in the store is looked up by its ending, so the test doesn't depend on what the
  // credential store puts before the name.
  const [key] = Object.keys(localStorage).filter((each) => each.endsWith('token'));
  const stop = onCredentialChangedElsewhere('token', heard);
  // Browsers send this event only to the other pages of a site, never to the one that made the
  // change, so the test sends it itself.
  const change = (of: string | undefined, newValue: string | null) =>
    window.dispatchEvent(new StorageEvent('storage', { key: of ?? '', newValue }));
  // Three changes and one call: another key is passed over, the removal is heard as null, and the
  // new token comes after the stop.
  change('language', 'ar');
  change(key, null);
  stop();
  change(key, 't2');
  expect(heard.mock.calls).toEqual([[null]]);
});

describe('what stands at the bottom makes room for the keyboard', () => {
  interface Window {
    width?: number;
    height?: number;
    inSight?: number;
    scale?: number;
  }
  const field = document.createElement('input');
  // Never put into the page, so emptying the body before each test doesn't take away what React
  // draws here.
  const place = document.createElement('div');
  const viewport = Object.assign(new EventTarget(), { height: 844, scale: 1 });

  // The height is that of the page's window, inSight the part of it that can be seen; without
  // inSight the two are the same. Zooming divides only what Safari divides: at scale 2 the inner
  // height is 844 / 2 = 422, while clientHeight stays 844.
  function resize({ width = 390, height = 844, inSight = height, scale = 1 }: Window): void {
    Object.defineProperties(document.documentElement, {
      clientWidth: { value: width, configurable: true },
      clientHeight: { value: height, configurable: true },
    });
    // As Safari has them.
    vi.stubGlobal('innerWidth', width / scale);
    vi.stubGlobal('innerHeight', inSight / scale);
    // The one viewport object is changed rather than replaced, so listeners that were added to it
    // in beforeAll still hear the resize.
    vi.stubGlobal('visualViewport', Object.assign(viewport, { height: inSight / scale, scale }));
    viewport.dispatchEvent(new Event('resize'));
    window.dispatchEvent(new Event('resize'));
  }

  beforeAll(() => {
    // Has to stand before followKeyboard is called, which happens once for all the cases below.
    vi.stubGlobal('visualViewport', viewport);
    followKeyboard();
    const Bottom = () => (useKeyboardVisible() ? 'keyboard' : 'button');
    createRoot(place).render(createElement(Bottom));
  });

  beforeEach(async () => {
    // Only setTimeout is faked: a case can let a second pass at once, while the setImmediate that
    // is awaited before the checks still runs.
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    // The page has just been emptied, and a field takes the focus only while it is in the
    // document.
    document.body.append(field);
    touchWith(5);
    resize({});
    field.focus();
  });

  const touchWith = (fingers: number) =>
    Object.defineProperty(navigator, 'maxTouchPoints', { value: fingers, configurable: true });
  const leaveField = () => field.blur();
  // Lower than the full window by 844 - 544 = 300, which counts as a keyboard; the browser's bar
  // takes 844 - 784 = 60 and doesn't.
  const opens = { height: 544 };

  // Each case lists steps, what is then shown, and the height kept in --window-height. An empty
  // object is the full window of 390 by 844 again. A keyboard leaves the kept height at 844,
  // whereas the same 544 without touch is a smaller window and becomes the kept height itself.
  test.each<[string, (Window | (() => void))[], shown: string, windowHeight: number]>([
    ['in the app', [opens], 'keyboard', 844],
    ['in a browser that leaves the window as it is', [{ inSight: 544 }], 'keyboard', 844],
    ['and for a lower one', [opens, { height: 600 }], 'keyboard', 844],
    ['until it goes', [opens, leaveField, {}], 'button', 844],
    ['until it goes, while the field keeps the focus', [opens, {}], 'button', 844],
    ['not for one that the field was left for while it came', [leaveField, opens, {}], 'button', 844],
    ['not for a browser’s bar', [{ inSight: 784 }], 'button', 844],
    ['not for the bar with “Done” alone', [{ height: 775 }], 'button', 844],
    ['not for two fingers that zoom', [{ scale: 2 }], 'button', 844],
    ['not for a computer’s window that is made lower', [() => touchWith(0), opens], 'button', 544],
    ['not for a phone that is turned', [opens, { width: 844, height: 390 }], 'button', 390],
    [
      'not for an app that shares the screen, once the field is left',
      [{ height: 420 }, leaveField, () => vi.advanceTimersByTime(1000)],
      'button',
      420,
    ],
  ])('%s', async (_case, steps, shown, windowHeight) => {
    for (const step of steps) {
      if (typeof step === 'function') step();
      else resize(step);
    }
    // React draws it soon.
    await new Promise(setImmediate);
    expect(place.textContent).toBe(shown);
    expect(document.documentElement.style.getPropertyValue('--window-height')).toBe(`${windowHeight}px`);
  });
});

test.each([
  ['shared', { share: async () => {} }],
  ['not shared', { share: () => Promise.reject(new Error('Closed')) }],
  ['copied', { clipboard: { writeText: async () => {} } }],
  ['not copied', {}],
])('a text is %s where the browser has %o', async (outcome, abilities) => {
  // Replaces the whole navigator, so the abilities of the case are all that shareText can find;
  // the last case has neither sharing nor a clipboard.
  vi.stubGlobal('navigator', abilities);
  expect(await shareText('A tent')).toBe(outcome);
});

test('what another tab is busy with is known until it has ended', async () => {
  const end = noteBusy('listing');
  // The lock is granted some time after the request, so the first answer may still be false.
  await expect.poll(() => isAnyTabBusy('listing')).toBe(true);
  expect(await isAnyTabBusy('photos')).toBe(false);
  // Resolves the promise that holds the lock; the browser lets go of it a little later, hence the
  // poll again.
  end();
  await expect.poll(() => isAnyTabBusy('listing')).toBe(false);
});

test('a browser without locks leaves every tab to itself', async () => {
  vi.stubGlobal('navigator', {});
  // Without locks nothing is requested, so even the tab that is busy itself gets false.
  noteBusy('listing');
  expect(await isAnyTabBusy('listing')).toBe(false);
});

test.each([
  ['here', { latitude: 24.7, longitude: 46.6, accuracy: 5 }],
  ['refused', 'refused'],
  ['not found', 'not found'],
])('the browser tells where the member is: %s', async (answer, position) => {
  // A refusal is told by code 1, which must equal this constant; the other failing case sends 3,
  // the code for a timeout.
  vi.stubGlobal('GeolocationPositionError', { PERMISSION_DENIED: 1 });
  const getCurrentPosition: Geolocation['getCurrentPosition'] = (tell, refuse) => {
    const coords = { latitude: 24.7, longitude: 46.6, accuracy: 5 } as GeolocationCoordinates;
    if (answer === 'here') tell({ coords } as GeolocationPosition);
    else refuse?.({ code: answer === 'refused' ? 1 : 3 } as GeolocationPositionError);
  };
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } });
  expect(await findPosition()).toEqual(position);
});

test('a browser that can’t tell where it is counts as refusing', async () => {
  vi.stubGlobal('navigator', {});
  expect(await findPosition()).toBe('refused');
});

describe('photos', () => {
  const files = ['one.jpg', 'two.jpg'].map((name) => new File(['photo'], name, { type: 'image/jpeg' }));
  /** The browser's own dialog is open; it closes with these. */
  function choose(chosen: File[]): Partial<HTMLInputElement> {
    // The input is put into the page before choosePhotos or takePhoto first waits, so it can be
    // looked for right after the call.
    const [input] = all<HTMLInputElement>('input');
    if (!input) throw new Error('Nothing asks for photos.');
    const { accept, multiple, capture } = input;
    // A real input takes nothing but a FileList here; a property of its own hides the browser's
    // and lets a plain array through.
    Object.defineProperty(input, 'files', { value: chosen });
    input.dispatchEvent(new Event(chosen.length > 0 ? 'change' : 'cancel'));
    // Either event removes the input at once; one left behind would be found first by the next
    // question.
    expect(all('input')).toEqual([]);
    return { accept, multiple, capture };
  }

  test('are chosen or taken in the browser’s own dialog, or not', async () => {
    // In a browser the limit only decides between one and several: 2 gives a dialog for any
    // number.
    const several = choosePhotos({ longestSide: 100, limit: 2 });
    expect(choose(files)).toMatchObject({ accept: 'image/*', multiple: true });
    expect(await several).toEqual(files);
    const single = choosePhotos({ longestSide: 100, limit: 1 });
    expect(choose([])).toMatchObject({ multiple: false });
    expect(await single).toEqual([]);
    for (const taken of [files.slice(0, 1), []]) {
      const photo = takePhoto({ longestSide: 100 });
      expect(choose(taken)).toMatchObject({ capture: 'environment' });
      expect(await photo).toBe(taken[0] ?? null);
    }
  });

  test('of an ended run are given once', async () => {
    vi.stubGlobal('fetch', async () => new Response('photo'));
    // Plays a photo left by an earlier run. Its name comes from what follows the last slash, and
    // the entry is deleted on the first reading, so the second gets null.
    deviceAnswers.photoOfEndedRun = '/photos/one.jpg';
    expect(await photoOfEndedRun()).toMatchObject({ name: 'one.jpg' });
    expect(await photoOfEndedRun()).toBeNull();
  });
});

describe('a provider’s page', () => {
  const ask = (signal = new AbortController().signal) =>
    askProvider('google', { browserPage: 'https://provider.test/', onPhone: false }, signal);
  // The frame is looked up at each call, so the message comes from the provider's page that is
  // open at that moment.
  const tell = (data: object, source = all<HTMLIFrameElement>('iframe')[0]?.contentWindow) =>
    window.dispatchEvent(new MessageEvent('message', { data, source } as MessageEventInit));
  beforeEach(() => vi.stubGlobal('fetch', async () => new Response('<p>Choose an account</p>')));

  // In the first case only the first and last word of the full name are kept, and the absent photo
  // becomes null. An answer without an account, problem or code counts as failed.
  test.each<[object, object]>([
    [
      { account: { userId: 'g1', email: 'sara@mail.example', fullName: 'Sara A. Alharbi' } },
      {
        account: {
          userId: 'g1',
          email: 'sara@mail.example',
          firstName: 'Sara',
          lastName: 'Alharbi',
          photoAddress: null,
        },
      },
    ],
    [{ problem: 'cancelled' }, { problem: 'cancelled' }],
    [{ code: 'invalid-credential' }, { problem: 'invalidCredentials' }],
    [{}, { problem: 'failed' }],
  ])('that tells %o means %o', async (told, answer) => {
    const asked = ask();
    await expect.poll(() => all('iframe').length).toBe(1);
    // Sent before the real answer: if a message from any window but the frame's were taken, the
    // question would end with the stranger.
    tell({ account: { userId: 'stranger' } }, window);
    tell(told);
    expect(await asked).toEqual(answer);
    expect(all('dialog')).toEqual([]);
  });

  test('is offered only where there is one, and Apple’s only to its own phones', () => {
    const browserPage = 'https://provider.test/';
    // Without a page to show, nothing is offered in the browser, even where the provider is set up
    // for phones.
    expect(offeredProviders({ browserPage: '', onPhone: true })).toEqual([]);
    expect(offeredProviders({ browserPage, onPhone: false })).toEqual(['google', 'facebook']);
    deviceAnswers.platform = 'ios';
    expect(offeredProviders({ browserPage, onPhone: false })).toEqual(['google', 'facebook', 'apple']);
    // The answers are one object shared by the whole file, so later tests would otherwise still
    // run as an iPhone.
    delete deviceAnswers.platform;
  });

  test('can be left, and goes with the page that has asked', async () => {
    const asked = ask();
    await expect.poll(() => all('dialog').length).toBe(1);
    // The event that a browser sends when the member presses Escape in a dialog.
    all('dialog')[0]?.dispatchEvent(new Event('cancel'));
    expect(await asked).toEqual({ problem: 'cancelled' });
    const page = new AbortController();
    const again = ask(page.signal);
    await expect.poll(() => all('dialog').length).toBe(1);
    page.abort();
    expect(await again).toEqual({ problem: 'cancelled' });
  });

  test.each([
    ['noConnection', () => Promise.reject(new TypeError('No connection'))],
    ['unavailable', async () => new Response('', { status: 404 })],
  ])('may be missing: %s', async (problem, answer) => {
    // Takes the place of the page from beforeEach. No message is sent in these cases, so the
    // failed loading must end the question by itself.
    vi.stubGlobal('fetch', answer);
    expect(await ask()).toEqual({ problem });
  });
});

test.each([
  [
    'en',
    'Pay',
    'google_pay',
    { paymentMethodData: { tokenizationData: { token: '{"signature":"accepted"}' } } },
  ],
  ['ar', 'ادفع ببطاقة مرفوضة', 'apple_pay', { token: '{"signature":"refused"}' }],
  ['en', 'Cancel', 'apple_pay', null],
] as const)(
  'the wallet that the browser plays (%s) is asked to "%s"',
  async (language, button, provider, result) => {
    document.documentElement.lang = language;
    const items = [
      { label: 'Tent', amount: '90', type: 'item', status: 'final_price' },
      { label: 'Total', amount: '103.5', type: 'total', status: 'final_price' },
    ] as const;
    // Not awaited yet: the promise settles only after a button of the sheet is clicked.
    const paid = showWalletSheet({ provider, configuration: {}, items });
    await expect.poll(() => all('dialog').length).toBe(1);
    // The first paragraph is free in its wording. In the others the label and the amount are
    // separate elements or texts, which textContent joins without a space.
    expect(all('dialog p').map(({ textContent }) => textContent)).toEqual([
      expect.any(String),
      'Tent90 SAR',
      'Total103.5 SAR',
    ]);
    buttonNamed(button)?.click();
    // Google's token lies deeper in the result than Apple's, and in both it is JSON as text.
    // toMatchObject takes no null, so cancelling is checked apart.
    if (result) expect(await paid).toMatchObject(result);
    else expect(await paid).toBeNull();
  },
);

describe('the pushes that the browser plays', () => {
  /** The lines to the local back end that are open. */
  const lines = new Map<string, EventTarget>();
  // Stands in for the browser's EventSource; the map holds just the lines not yet closed, so its
  // keys show who is being listened for.
  class Line extends EventTarget {
    readonly #address: string;
    constructor(address: string) {
      super();
      this.#address = address;
      lines.set(address, this);
    }
    close(): void {
      lines.delete(this.#address);
    }
  }
  beforeEach(() => vi.stubGlobal('EventSource', Line));

  test('come to the member who wants them, and open what they are about', async () => {
    const heard: unknown[] = [];
    // The result tells the service whether the app has dealt with the push: true for "seen", which
    // then shows no button, false for the others.
    const hear = (what: string) => (data: unknown) => {
      heard.push([what, data]);
      return (data as PushData)['target'] === 'seen';
    };
    const listener = { onArrival: hear('arrival'), onTap: hear('tap'), onToken: hear('token') };
    // Plays a start by tapping a push. Opening the service must report that tap and take the data
    // out of the address, where a reload would find it again.
    history.replaceState(null, '', `/?push=${JSON.stringify({ target: 'launch' })}`);
    const service = await openPushService({ appId: '', browserAddress: '/pushes/' }, listener);
    expect([heard, location.search]).toEqual([[['tap', { target: 'launch' }]], '']);

    // Subscribing alone opens no line as long as pushes haven't been switched on.
    await service?.subscribe('sara', 'en');
    expect([...lines.keys()]).toEqual([]);
    await service?.setDisabled(false);
    await service?.subscribe('noura', 'en');
    expect([...lines.keys()]).toEqual(['/pushes/noura']);
    const send = (target: string) => {
      const data = JSON.stringify({ text: { en: 'A request', ar: 'طلب' }, data: { target } });
      lines.get('/pushes/noura')?.dispatchEvent(new MessageEvent('message', { data }));
    };
    send('seen');
    expect(all('button')).toEqual([]);
    send('order');
    buttonNamed('A request')?.click();
    // The first two entries are the tap at the launch and the arrival of "seen". Nothing else was
    // heard, so no token is told in the browser.
    expect(heard.slice(2)).toEqual([
      ['arrival', { target: 'order' }],
      ['tap', { target: 'order' }],
    ]);
    expect(all('button')).toEqual([]);
    await service?.setDisabled(true);
    expect([...lines.keys()]).toEqual([]);
  });
});
