/*
 * Runs the app's platform modules against a played phone, to check which plugin methods they call
 * and what they make of an answer, a refusal or silence. `bridge` stands in for the native side of
 * Capacitor: promise calls are noted in `phone.asked` and answered from `phone.answers`, while
 * listeners wait in `phone.listeners` until a test calls `phone.happen`. `turnOn` chooses the
 * system and empties the module cache, so the tests import the modules they check inside their
 * bodies, after it has run. An answer has to be set before the call that needs it.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';

import { nativePlugins, type System } from '../../e2e/support/native_plugins.ts';
import { playCamera } from '../../e2e/support/played_camera.ts';
import type { PushData } from './push_service.ts';

type Options = Record<string, unknown>;
type Tell = (event: unknown) => void;

/** The phone's side of Capacitor's bridge, with the methods that the plugins' native sources declare. */
const phone = {
  /** What the app has asked for, as "Share.share". */
  asked: [] as [method: string, options?: Options][],
  answers: {} as Record<string, (options: Options) => unknown>,
  listeners: new Map<string, Tell>(),
  /** Something happens on the phone: 'App backButton'. */
  happen: (event: string, data?: unknown) => phone.listeners.get(event)?.(data),
};

/**
 * `turnOn` copies these members onto the global `Capacitor` object. The copy is shallow, so
 * `PluginHeaders` remains one array that both share: a header pushed here later can be seen there
 * as well.
 */
const bridge = {
  PluginHeaders: nativePlugins('android'),
  async nativePromise(plugin: string, method: string, options: Options) {
    const name = `${plugin}.${method}`;
    // A call without options is noted as a tuple of one, because `toEqual` tells `[name]` from
    // `[name, undefined]` by their length. The call is noted before it is answered, so refused
    // calls are in the list too.
    phone.asked.push(options ? [name, options] : [name]);
    // A method without an answer resolves to undefined. As this function is async, an answer that
    // throws becomes a rejected promise, which is how a plugin reports a failure.
    return phone.answers[name]?.(options);
  },
  nativeCallback(
    plugin: string,
    method: string,
    { eventName, callbackId }: Record<string, string>,
    tell: Tell,
  ) {
    // Adding a listener brings an event name, for example "App" and "backButton", which gives the
    // id "App backButton", the same text that `phone.happen` takes. Removal brings that id back as
    // `callbackId`. A second listener for the same event would replace the first in the map. None
    // of this goes into `phone.asked`, so tests can compare that list without counting listeners.
    const id = callbackId ?? `${plugin} ${eventName}`;
    if (method === 'addListener') phone.listeners.set(id, tell);
    else phone.listeners.delete(id);
    return id;
  },
};

function turnOn(system: System): void {
  // Modules keep what they found out about the system when they were loaded. Without the reset, a
  // test that changes to iOS would get the modules that were loaded for Android. `phone.asked`
  // isn't emptied here, so calls from before and after a change of system stay in one list.
  vi.resetModules();
  const { Capacitor } = globalThis as unknown as { Capacitor: object };
  Object.assign(Capacitor, bridge);
  // Capacitor looks for `androidBridge` first and for WebKit's message handler after that. The
  // handler can therefore stay for both systems, but `androidBridge` has to be undefined for an
  // iPhone.
  vi.stubGlobal('androidBridge', system === 'android' ? {} : undefined);
  vi.stubGlobal('webkit', { messageHandlers: { bridge: {} } });
}

beforeEach(() => {
  // The fields are replaced and the object stays, since `bridge` and `happen` read them from
  // `phone` at each call. Listeners that an earlier test has left behind are out of reach from
  // here on.
  Object.assign(phone, { asked: [], answers: {}, listeners: new Map() });
  turnOn('android');
});

/**
 * Makes an answer that throws only when the plugin method is called, so it can be put into
 * `phone.answers` or a table of cases beforehand.
 */
const refuse = (message: string) => () => {
  throw new Error(message);
};
const methods = () => phone.asked.map(([method]) => method);

test.each<[string, () => Promise<unknown>, (typeof phone.asked)[number]]>([
  [
    'stays upright',
    async () => (await import('./screen.ts')).keepUpright(),
    ['ScreenOrientation.lock', { orientation: 'portrait' }],
  ],
  [
    'keeps the size of its texts',
    async () => (await import('./screen.ts')).keepTextSize(),
    ['TextZoom.set', { value: 1 }],
  ],
  [
    'has “Done” above an iPhone’s keyboard',
    async () => {
      // This wish runs twice in the test below, so it turns the iPhone on twice and loads the
      // module anew each time. What the phone was asked and how it answers survive that.
      turnOn('ios');
      await (await import('./keyboard.ts')).showKeyboardBar();
    },
    ['Keyboard.setAccessoryBarVisible', { isVisible: true }],
  ],
  [
    'shows a web page above itself',
    async () => (await import('./web_page.ts')).showWebPage('https://zumbal.example/terms'),
    ['Browser.open', { url: 'https://zumbal.example/terms' }],
  ],
  [
    'calls support',
    async () => (await import('./address_opener.ts')).openAddress('tel:920000000'),
    ['AppLauncher.openUrl', { url: 'tel:920000000' }],
  ],
  [
    'shares an item',
    async () => (await import('./share.ts')).shareText('A tent'),
    ['Share.share', { text: 'A tent' }],
  ],
])('the app %s, and goes on where the phone refuses', async (_wish, wish, asked) => {
  // Only the support call reads this answer; the other wishes do with undefined.
  phone.answers['AppLauncher.openUrl'] = () => ({ completed: true });
  await wish();
  // The whole list is compared, so a wish that asks for anything besides its one method fails
  // here.
  expect(phone.asked).toEqual([asked]);
  // The second run has no expectation of its own: a rejection that the module lets through would
  // fail the test at the `await`.
  phone.answers[asked[0]] = refuse('Not now');
  await wish();
});

describe('the clock', () => {
  let style: unknown;
  beforeEach(() => {
    // The assignment in parentheses writes the option into the outer `style`, so the tests read
    // the last style that the phone was given.
    phone.answers['StatusBar.setStyle'] = (options) => ({ style } = options);
  });

  test('is light on dark ground and dark on light ground, or on the strip that old web views leave', async () => {
    const { colorStatusBarIcons } = await import('./status_bar.ts');
    // The plugin names its styles after the ground and the app names them after the icons, so the
    // words are crossed: 'light' icons ask for 'DARK', and 'dark' icons for 'LIGHT'.
    await colorStatusBarIcons('light');
    expect(style).toBe('DARK');
    await colorStatusBarIcons('dark');
    expect(style).toBe('LIGHT');
    const { style: insets } = document.documentElement;
    // An inset of 0px means that the page doesn't reach under the status bar. The icons then stand
    // on the strip and not on the page, so 'light' gives 'LIGHT' here, where it gave 'DARK' above.
    insets.setProperty('--safe-area-inset-top', '0px');
    await colorStatusBarIcons('light');
    // Removed before the expectation, so that a failure there doesn't leave the inset on the
    // document that later tests share.
    insets.removeProperty('--safe-area-inset-top');
    expect(style).toBe('LIGHT');
    phone.answers['StatusBar.setStyle'] = refuse('Not now');
    await colorStatusBarIcons('light');
  });

  test('stays light on an orange page after an iPhone’s camera has covered it', async () => {
    turnOn('ios');
    const { colorStatusBarIcons, keepStatusBarIcons } = await import('./status_bar.ts');
    const stop = keepStatusBarIcons();
    await colorStatusBarIcons('light');
    // Only `setTimeout` is played. `setImmediate` stays real, and the test needs it below to let
    // pending promises finish between two steps of the clock.
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    document.dispatchEvent(new Event('visibilitychange'));
    vi.advanceTimersByTime(500);
    await new Promise(setImmediate);
    // `StatusBar.swift` sets the settings' style once the app's view has appeared, after the camera's way out.
    style = 'LIGHT';
    // The first 500 ms ended with the phone's own 'LIGHT' written over whatever had been set by
    // then. The style can only be 'DARK' again if the module colours the icons once more within
    // the second 500 ms, so a single early repair isn't enough.
    vi.advanceTimersByTime(500);
    vi.useRealTimers();
    await expect.poll(() => style).toBe('DARK');
    stop();
    // The phone has emptied the web view, which loads the page anew.
    turnOn('ios');
    // Starts and stops at once. `style` is still 'DARK' from the step above, so 'LIGHT' shows that
    // a newly loaded module sets a style without being asked for a colour.
    (await import('./status_bar.ts')).keepStatusBarIcons()();
    await expect.poll(() => style).toBe('LIGHT');
  });
});

test('only web pages are shown, and only what the member knows is opened', async () => {
  const { showWebPage } = await import('./web_page.ts');
  const { openAddress } = await import('./address_opener.ts');
  await showWebPage('file:///data/secrets');
  await showWebPage('nothing');
  // The elements are evaluated from left to right, so `phone.asked` is read after `openAddress`
  // has settled. The empty list covers both calls of `showWebPage` too.
  expect([await openAddress('intent://pay'), phone.asked]).toEqual([false, []]);
  // Here the phone does get the question but reports that nothing could open the address, which
  // has to come out as false just like an address that is turned down beforehand.
  phone.answers['AppLauncher.openUrl'] = () => ({ completed: false });
  expect(await openAddress('https://zumbal.example')).toBe(false);
});

test.each([
  ['is shared', () => undefined, 'shared'],
  ['isn’t, when the member closes the sheet', refuse('Share canceled'), 'not shared'],
])('a text %s', async (_what, answer, outcome) => {
  phone.answers['Share.share'] = answer;
  const { shareText } = await import('./share.ts');
  expect(await shareText('A tent')).toBe(outcome);
});

describe('what the phone tells about itself', () => {
  const facts = {
    'App.getInfo': () => ({ name: 'Zumbal', id: 'com.zumbal', version: '2.1.0', build: '7' }),
    'Device.getInfo': () => ({
      osVersion: '15',
      manufacturer: 'Maker',
      model: 'Phone',
      name: 'Sara’s phone',
    }),
    'Device.getId': () => ({ identifier: 'phone-1' }),
  };
  async function ask() {
    const { readAppInformation } = await import('./app_information.ts');
    const { getDeviceId, readDeviceInformation } = await import('./device_information.ts');
    return [await readAppInformation(), await readDeviceInformation(), await getDeviceId()];
  }

  test('reaches the back end as it is, without the member’s name', async () => {
    phone.answers = facts;
    expect(await ask()).toEqual([
      { name: 'Zumbal', packageName: 'com.zumbal', version: '2.1.0', build: '7' },
      { operatingSystemVersion: '15', manufacturer: 'Maker', model: 'Phone' },
      'phone-1',
    ]);
  });

  test('may be nothing', async () => {
    // Every fact becomes a refusal. The id expected below, 'com.zumbal.app', differs from the
    // 'com.zumbal' in `facts`, so the fallback can't be mistaken for an answer of the phone.
    phone.answers = Object.fromEntries(Object.keys(facts).map((name) => [name, refuse('Unknown')]));
    expect(await ask()).toEqual([
      { name: 'Zumbal', packageName: 'com.zumbal.app', version: '1.0.0', build: '1' },
      { operatingSystemVersion: '', manufacturer: '', model: '' },
      '',
    ]);
  });

  // Android writes the status with a capital and iOS without. On Android, permission with an empty
  // id counts as not allowed, and a denied id is dropped even though the phone told it. On an
  // iPhone permission stands on its own and the id stays empty.
  test.each([
    ['android', { id: 'ad-1', status: 'Authorized' }, { isAllowed: true, id: 'ad-1' }],
    ['android', { id: 'ad-1', status: 'Denied' }, { isAllowed: false, id: '' }],
    ['android', { id: '', status: 'Authorized' }, { isAllowed: false, id: '' }],
    ['ios', { status: 'authorized' }, { isAllowed: true, id: '' }],
    ['ios', { status: 'denied' }, { isAllowed: false, id: '' }],
  ] as const)('on %s, %o to advertisers means %o', async (system, answer, meaning) => {
    turnOn(system);
    // Both plugins get the same answer, so the result depends on the system alone and not on which
    // of them has been prepared.
    phone.answers = {
      'AdvertisingId.getAdvertisingId': () => answer,
      'AppTrackingTransparency.requestPermission': () => answer,
    };
    const { askAboutAdvertising } = await import('./advertising_id.ts');
    expect(await askAboutAdvertising()).toEqual(meaning);
  });
});

test('an app that is too old ends on Android; an iPhone has none of that', async () => {
  await (await import('./app_exit.ts')).endApp();
  turnOn('ios');
  await (await import('./app_exit.ts')).endApp();
  // One entry for two calls of `endApp`: the list runs on across `turnOn`, so the iPhone has added
  // nothing to it.
  expect(methods()).toEqual(['App.exitApp']);
});

test('the back button closes what is open, and then leaves the app as it was', async () => {
  const { onBackButton } = await import('./back_button.ts');
  const open = ['page'];
  // The handler tells whether it has closed something. The first press takes 'page' from the list
  // and returns true; the second finds the list empty, `pop` gives undefined, and the false that
  // follows leads to `minimizeApp`.
  const stop = onBackButton(() => open.pop() !== undefined);
  // The listener is added only after the plugin has loaded, and an event before that would reach
  // nobody.
  await expect.poll(() => phone.listeners.has('App backButton')).toBe(true);
  phone.happen('App backButton');
  expect([open, methods()]).toEqual([[], []]);
  phone.happen('App backButton');
  await expect.poll(methods).toEqual(['App.minimizeApp']);
  stop();
  await expect.poll(() => phone.listeners.size).toBe(0);
});

describe('a photo', () => {
  /** The places of photos on the phone that can be read. */
  const photos = ['https://localhost/files/one.jpg', 'https://localhost/files/two.jpg'];
  // Held on to before `fetch` is stubbed. The stub passes `data:` addresses on to it, and would
  // call itself without end if it looked up the global one.
  const fetchData = fetch;
  beforeEach(() => {
    vi.stubGlobal('fetch', async (address: string) => {
      if (address.startsWith('data:')) return fetchData(address);
      if (!photos.includes(address)) throw new TypeError('Gone');
      return new Response(new Blob(['photo'], { type: 'image/jpeg' }));
    });
  });
  // Turns files into texts such as "one.jpg image/jpeg", also inside lists, and leaves null and
  // words such as 'failed' as they are, so that one comparison serves every kind of outcome.
  const nameOf = (found: unknown): unknown =>
    Array.isArray(found) ? found.map(nameOf) : found instanceof File ? `${found.name} ${found.type}` : found;

  test('of the camera comes as a file, and leaves none on the phone; one of the gallery tells how to turn it', async () => {
    const { choosePhotos, takePhoto } = await import('./camera.ts');
    const camera = playCamera('android', photos[0] ?? '', btoa('photo'));
    phone.answers['Camera.getPhoto'] = camera.getPhoto;
    const taken = await takePhoto({ longestSide: 2000 });
    expect(nameOf(taken)).toMatch(/^photo-\d+\.jpg image\/jpeg$/);
    expect(await (taken as File).text()).toBe('photo');
    expect(nameOf(await choosePhotos({ longestSide: 2000, limit: 1 }))).toEqual(['one.jpg image/jpeg']);
    // `keptFiles` is looked at after both photos, so neither the one taken nor the one chosen may
    // have left a file.
    expect(camera.keptFiles).toEqual([]);
  });

  test.each<[string, (options: Options) => unknown, unknown]>([
    ['may be gone', () => ({ webPath: 'https://localhost/files/gone.jpg' }), 'failed'],
    ['may not be taken at all', refuse('User cancelled photos app'), null],
    ['may not be allowed', refuse('User denied access to camera'), 'not allowed'],
    ['may fail', refuse('Camera is broken'), 'failed'],
  ])('%s', async (_what, answer, outcome) => {
    const { choosePhotos, takePhoto } = await import('./camera.ts');
    phone.answers['Camera.getPhoto'] = answer;
    expect(nameOf(await takePhoto({ longestSide: 2000 }))).toEqual(outcome);
    // A member who cancels gets null from `takePhoto` but an empty list from `choosePhotos`, hence
    // the `?? []`. The other outcomes are the same word for both.
    expect(nameOf(await choosePhotos({ longestSide: 2000, limit: 1 }))).toEqual(outcome ?? []);
    // The longest side is passed as width and as height, so 2000 asks for a box of 2000 by 2000.
    // With a limit of 1 the gallery goes through `getPhoto` as well; only a higher limit uses
    // `pickImages`.
    const asked = { direction: 'REAR', width: 2000, height: 2000 };
    expect(phone.asked).toEqual([
      ['Camera.getPhoto', { ...asked, source: 'CAMERA', resultType: 'dataUrl' }],
      ['Camera.getPhoto', { ...asked, source: 'PHOTOS', resultType: 'uri' }],
    ]);
  });

  // One unreadable photo among three is left out and the other two are returned. Only when none
  // can be read is the whole choice 'failed', which keeps it apart from the empty list of a member
  // who has cancelled.
  test.each<[string, (options: Options) => unknown, unknown]>([
    [
      'all that can be read',
      () => ({ photos: [...photos, 'https://localhost/files/gone.jpg'].map((webPath) => ({ webPath })) }),
      ['one.jpg image/jpeg', 'two.jpg image/jpeg'],
    ],
    [
      'none that can be read',
      () => ({ photos: [{ webPath: 'https://localhost/files/gone.jpg' }] }),
      'failed',
    ],
    ['none', refuse('User cancelled photos app'), []],
    ['what isn’t allowed', refuse('User denied access to photos'), 'not allowed'],
  ])('is one of several: %s', async (_what, answer, outcome) => {
    const { choosePhotos } = await import('./camera.ts');
    phone.answers['Camera.pickImages'] = answer;
    expect(nameOf(await choosePhotos({ longestSide: 2000, limit: 5 }))).toEqual(outcome);
    expect(phone.asked).toEqual([['Camera.pickImages', { limit: 5, width: 2000, height: 2000 }]]);
  });

  test('that was taken while Android had ended the app is there at the next start', async () => {
    const { photoOfEndedRun } = await import('./camera.ts');
    const found = photoOfEndedRun();
    await expect.poll(() => phone.listeners.size).toBe(1);
    const dataUrl = `data:image/jpeg;base64,${btoa('photo')}`;
    // A restored result may belong to any plugin. This one comes first, so taking it would end the
    // wait without the photo that follows.
    phone.happen('App appRestoredResult', { pluginId: 'Share', data: {} });
    phone.happen('App appRestoredResult', { pluginId: 'Camera', data: { dataUrl } });
    expect(nameOf(await found)).toMatch(/^photo-\d+\.jpg image\/jpeg$/);
    await expect.poll(() => phone.listeners.size).toBe(0);
    turnOn('ios');
    expect(await (await import('./camera.ts')).photoOfEndedRun()).toBeNull();
  });

  test.each<[System, () => void]>([
    // A part of the app may stay in sight meanwhile.
    ['android', () => phone.happen('App resume')],
    ['ios', () => document.dispatchEvent(new Event('visibilitychange'))],
  ])('may still be worked on when the member is back from choosing it: %s', async (system, comeBack) => {
    turnOn(system);
    const { backFromChoosing } = await import('./camera.ts');
    const back = vi.fn();
    // `backFromChoosing` may return nothing instead of a promise, hence the `?.`.
    void backFromChoosing()?.then(back);
    // On Android the listener shows up in `phone.listeners`, which tells when the module is ready.
    // An iPhone listens to the document, which shows nothing of the kind, so the test lets the
    // plugin load and pending promises finish instead.
    if (system === 'android') await expect.poll(() => phone.listeners.has('App resume')).toBe(true);
    else await import('@capacitor/app').then(() => new Promise(setImmediate));
    expect(back).not.toHaveBeenCalled();
    comeBack();
    await expect.poll(() => back.mock.calls).toHaveLength(1);
  });

  test('that nobody has taken keeps nobody waiting', async () => {
    const { photoOfEndedRun } = await import('./camera.ts');
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const found = photoOfEndedRun();
    // Loops on the real `setImmediate` until the module listens. The clock may only be moved
    // afterwards, since a timer that has not been set yet would miss the 1000 ms.
    while (phone.listeners.size === 0) await new Promise(setImmediate);
    vi.advanceTimersByTime(1000);
    vi.useRealTimers();
    expect(await found).toBeNull();
  });
});

test('the phone keeps what the member has chosen, and a full one ends nothing', async () => {
  const kept = new Map<unknown, unknown>();
  phone.answers = {
    'Preferences.get': ({ key }) => ({ value: kept.get(key) ?? null }),
    'Preferences.set': ({ key, value }) => void kept.set(key, value),
    'Preferences.remove': ({ key }) => void kept.delete(key),
    'Preferences.keys': () => ({ keys: [...kept.keys()] }),
  };
  const preferences = await (await import('./preferences.ts')).openPreferences();
  await preferences.store('language', 'ar');
  await preferences.store('city', 'Riyadh');
  await preferences.remove('city');
  expect([await preferences.read('language'), await preferences.read('city')]).toEqual(['ar', null]);
  expect(await preferences.keys()).toEqual(['language']);
  phone.answers['Preferences.set'] = refuse('No room');
  // `kept` still holds 'ar', so the null below comes from the refused reading and not from a lost
  // value.
  phone.answers['Preferences.get'] = refuse('No room');
  await preferences.store('language', 'en');
  expect(await preferences.read('language')).toBeNull();
});

test('a wallet is offered where the phone has one, and its answer is the provider’s own', async () => {
  expect((await import('./wallet.ts')).hasWallet({ isPlayed: true })).toBe(false);
  const method = { name: 'showWalletSheet', rtype: 'promise' as const };
  bridge.PluginHeaders.push({ name: 'Wallet', methods: [method] });
  // The pushed header is in the array that Capacitor already holds. The modules are loaded anew so
  // that nothing found out without the wallet is carried over.
  vi.resetModules();
  expect((await import('./wallet.ts')).hasWallet({ isPlayed: false })).toBe(true);
  // The array is shared by all tests of this file, so the wallet has to leave it again.
  bridge.PluginHeaders.pop();
});

test.each<[string, System, () => unknown, string[]]>([
  ['are revoked with a new code', 'ios', () => ({ credential: { authorizationCode: 'code-1' } }), ['code-1']],
  ['stay when Apple’s page is closed', 'ios', refuse('AuthorizationError 1001'), []],
  ['can only be revoked on an iPhone', 'android', refuse('Not here'), []],
])('the tokens of an account that was made with Apple %s: %s', async (_what, system, answer, codes) => {
  turnOn(system);
  phone.answers['FirebaseAuthentication.signInWithApple'] = answer;
  // Revoking is refused in every case, and `revoke` has to resolve all the same.
  phone.answers['FirebaseAuthentication.revokeAccessToken'] = refuse('Used before');
  const revoke = await (await import('./apple_revocation.ts')).askAppleForRevocation({ onPhone: true });
  // Asking for the code and using it are two steps: up to here nothing has been revoked, and only
  // `revoke` sends the token.
  expect(methods()).toEqual(system === 'ios' ? ['FirebaseAuthentication.signInWithApple'] : []);
  await revoke();
  const revoked = phone.asked.filter(([method]) => method === 'FirebaseAuthentication.revokeAccessToken');
  expect(revoked.map(([, options]) => options?.['token'])).toEqual(codes);
});

test('pushes are for the member who has signed in, in their language, and bring along what they are about', async () => {
  const heard: unknown[] = [];
  const hear = (what: string) => (data: unknown) => {
    heard.push([what, data]);
    // The return value tells the service whether the member has already seen what the push is
    // about. Only the target 'seen' gives true, and that makes the service ask for
    // `preventDefault`.
    return (data as PushData)['target'] === 'seen';
  };
  const listener = { onArrival: hear('arrival'), onTap: hear('tap'), onToken: hear('token') };
  const { openPushService } = await import('./push_service.ts');
  const service = await openPushService({ appId: 'push-app', browserAddress: '' }, listener);
  phone.answers['OneSignalCapacitor.requestPermission'] = () => ({ permission: true });
  await service?.subscribe('member-sara', 'ar');
  expect(await service?.askPermission()).toBe(true);
  await service?.askPermission({ mayLeadToSettings: true });
  // Options are compared in the order of the calls: opening gives the first, subscribing the next
  // two, and each question about permission one more. Settings are offered only when the caller
  // asks for it.
  expect(phone.asked.map(([, options]) => options)).toEqual([
    { appId: 'push-app' },
    { externalId: 'member-sara' },
    { language: 'ar' },
    { fallbackToSettings: false },
    { fallbackToSettings: true },
  ]);
  await service?.setDisabled(true);
  expect(methods().at(-1)).toBe('OneSignalCapacitor.optOutPushSubscription');

  const push = { title: 'News', additionalData: { target: 'order' } };
  const happen = (event: string, data: object) => phone.happen(`OneSignalCapacitor ${event}`, data);
  happen('notificationForegroundWillDisplay', push);
  happen('notificationForegroundWillDisplay', { notificationId: 'n1', additionalData: { target: 'seen' } });
  await expect.poll(methods).toContain('OneSignalCapacitor.preventDefault');
  happen('notificationClick', { notification: push, result: {} });
  // A push without additional data still reaches the app, as an empty object. The change of
  // subscription without a token, two lines on, is not passed on, so `heard` ends with 't1'.
  happen('notificationClick', { notification: { title: 'News' }, result: {} });
  happen('pushSubscriptionChange', { previous: {}, current: { token: 't1' } });
  happen('pushSubscriptionChange', { previous: {}, current: {} });
  expect(heard).toEqual([
    ['arrival', { target: 'order' }],
    ['arrival', { target: 'seen' }],
    ['tap', { target: 'order' }],
    ['tap', {}],
    ['token', 't1'],
  ]);
  expect(await openPushService({ appId: '', browserAddress: 'https://pushes' }, listener)).toBeNull();
});
