/*
 * Runs the whole app in a simulated browser against a local back end, and checks which pages a
 * start, a link, a push or a lost sign-in leads to. startApp ends the run before, loads the app's
 * modules anew, fills the device's storage and draws the app, so a second call within a test plays
 * a restart with what the device has kept. Tests act through the words on the screen and read the
 * open pages from the document. To reach the state of the running app, they import its modules
 * after startApp.
 */
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';

import { browserStorage, tabStorage } from '#platform/browser_storage.ts';
import {
  forgetEverythingPrivate,
  forgetPrivately,
  keepPrivately,
  readAllPrivately,
} from '#platform/private_store.ts';

import { issueToken, revokeTokens } from '../../local_backend/credentials.ts';
import { demoPassword } from '../../local_backend/market/people.ts';
import { type RunningBackend, startLocalBackend } from '../../local_backend/start.ts';
import { members, products } from '../../local_backend/tables.ts';
import { press, pressAll, see, seeNotice, text, type, whileTimeFlies } from './testing.tsx';

/**
 * The global of the simulated browser. Its setURL changes the address without loading a page.
 */
declare const happyDOM: import('happy-dom').DetachedWindowAPI;

/**
 * vi.mock is lifted above the imports, so what its factory uses has to be lifted as well. The rest
 * of the module stays real; a restart is only counted here, not carried out.
 */
const restartApp = vi.hoisted(() => vi.fn());
vi.mock('#platform/restart.ts', async (load) => ({ ...(await load<object>()), restartApp }));

/**
 * One back end serves all tests of the file. They share its store, which is why afterEach has to
 * put it back.
 */
let backend: RunningBackend;
/**
 * Does nothing until a run has begun. After that it may be called twice for the same run, by
 * afterEach and by the next startApp; unmounting a root a second time has no effect.
 */
let endRun = (): void => {};
beforeAll(async () => {
  // Restorable, since afterEach brings the store back to its beginning instead of starting another
  // back end.
  backend = await startLocalBackend({ data: ':memory:', restorable: true });
  // So that the first start is as fast as the others.
  await import('./MainShell.tsx');
});
// The order matters: the app has to end first, or it could still write to the storage and ask the
// back end while both are being reset.
afterEach(async () => {
  endRun();
  // Behind this, the back end has heard all that the run has asked: nothing of it meets a failure of the next test.
  await fetch(backend.url);
  // The private store and the browser's storage are emptied separately. Whatever stayed in either
  // would look to the next test like something its own device had kept.
  await forgetEverythingPrivate();
  for (const key of browserStorage.keys()) browserStorage.removeItem(key);
  backend.store.restore();
  backend.standIns.reset();
  restartApp.mockClear();
});
afterAll(() => backend.close());

/** The device of somebody who has been here before. */
const settled = {
  showSetup: false,
  showOnboarding: false,
  showHomeCoachMarks: false,
  availabilityCoachMarks: false,
  notificationPopupShowed: true,
};

/**
 * A token that the back end really knows, as it is issued in its store: tokenOf('faisal') signs in
 * member-faisal. It needs a running back end, so it can't be called while the tests are still
 * being collected.
 */
const tokenOf = (who: string): string => issueToken(backend.store, `member-${who}`);

/**
 * What the device and the address hold when a run begins. Everything may be left out; the result
 * is then a guest who has been here before and opens the plain address.
 */
interface Start {
  path?: string;
  /**
   * Left out, no token is written, but one that is still in the storage isn't removed either.
   */
  token?: string;
  /**
   * Names without the prefix under which they are stored. What is given replaces the settled ones
   * as a whole, so tests that want to change only one spread them first. An empty object writes
   * nothing and leaves what an earlier run kept.
   */
  preferences?: Readonly<Record<string, unknown>>;
  /** Milliseconds that it stays at least. */
  splash?: number;
}

/** A run of the app from its very beginning, with what the device keeps. */
async function startApp({ path = '/', token, preferences = settled, splash = 0 }: Start = {}): Promise<void> {
  // Before anything is written: whatever the end of the old session changes in the storage must
  // not hit the values of the new run.
  endRun();
  // From here on each import gives a new instance without the state of the run before, which is
  // why the app's modules are loaded below and not at the head of the file. The modules imported
  // there are older instances and share with the app only what lies in storage. Mocks outlive the
  // reset.
  vi.resetModules();
  // Set before the app's modules load, so that they find the link of this start, on the same
  // origin as the back end.
  happyDOM.setURL(backend.url + path);
  // Storage holds text only, so false is kept as 'false'.
  for (const [key, value] of Object.entries(preferences))
    browserStorage.setItem(`zumbal.preference.${key}`, String(value));
  if (token) browserStorage.setItem('zumbal.credential.token', token);
  // The setup belongs to the modules that were just reset, so it has to run again for the new
  // ones.
  await import('../../scripts/unit_test_setup.ts');
  // A splash of 0 stays 0. One of 300 that is set when the page is 5,000 ms old becomes 5,300, a
  // moment on the clock of the page and not a duration.
  const { deviceAnswers } = await import('#platform/device_answers.ts');
  // The first splash counts from the beginning of the page.
  deviceAnswers.splashMilliseconds = splash && performance.now() + splash;
  // The client is a new instance too and has to be told the address before the first drawing can
  // ask for anything.
  const { reachBackendAt } = await import('#backend/client.ts');
  reachBackendAt(backend.url);
  const { replaceAllPages } = await import('#core/navigation/navigation.ts');
  const { RootApp } = await import('./RootApp.tsx');
  // Put in place before the app is drawn, so that the first drawing already shows the splash.
  replaceAllPages('SplashScreen');
  const { startSession } = await import('#core/session.ts');
  const root = createRoot(document.body.appendChild(document.createElement('div')));
  // From then on it hears of links.
  flushSync(() => root.render(<RootApp />));
  // Closes over the root and the startSession of this very run. An import at the time of the call
  // could give the instance of a later run.
  endRun = () => {
    root.unmount();
    // What is still on its way for this run changes nothing for the next one.
    startSession('');
  };
}

/** False: the way back leads out of the app. */
const goBack = async () => (await import('#core/navigation/navigation.ts')).systemBack();

/** What is open, the lowest page first. */
const pages = (): string[] =>
  [...document.querySelectorAll('[data-page]:not([data-leaving="true"])')].map(
    (page) => page.getAttribute('data-page') ?? '',
  );

/**
 * Undefined as long as there are no tabs or none of them is marked as the current one.
 */
const currentTab = () => document.querySelector('nav [aria-current]')?.textContent;

// The longest way through the first pages: language and place, introduction, welcome page and the
// hints on the tabs.
test('a new installation is set up, introduced and shown around', async () => {
  await startApp({ preferences: {} });
  await pressAll('LANGUAGE', 'العربية');
  await see('المملكة العربية السعودية - الرياض');
  expect(document.documentElement).toMatchObject({ lang: 'ar', dir: 'rtl' });
  await pressAll('اللغة', 'English', 'COUNTRY', 'Jeddah');
  await see('Saudi Arabia - Jeddah');
  // Only the next request for this path fails, so GO! meets the failure and RETRY gets through.
  backend.standIns.failNext({ path: 'api/Configuration/GetAllConfigurations', status: 503 });
  await pressAll('GO!', 'RETRY');
  await see('Rent anything, any day');
  await pressAll('NEXT', 'NEXT', 'GET STARTED', 'EXPLORE THE APP');
  await see('Search for the item you want to rent here!');
  // Counted through the four hints: two NEXT lead from the first to the third and BACK to the
  // second. The system's way back then leads to the first, and three more NEXT to the fourth,
  // which has GOT IT instead.
  await pressAll('NEXT', 'NEXT', 'BACK');
  await see('[Welcome: Not sure what you can rent?');
  await goBack();
  await see('[Welcome: Search for the item');
  await pressAll('NEXT', 'NEXT', 'NEXT');
  await see('[Welcome: Quick access to organize your rentals]');
  await pressAll('GOT IT', 'Categories');
  expect(currentTab()).toBe('Categories');
  expect(pages()).toEqual(['MainShell']);
  const kept = ['city', 'cityId', 'country', 'lanCode'].map((key) =>
    browserStorage.getItem(`zumbal.preference.${key}`),
  );
  expect(kept).toEqual(['Jeddah', 'jeddah', 'Saudi Arabia', 'en']);

  // The empty preferences add nothing, so this run depends on what the first one has kept. That it
  // begins at the welcome page shows that setup and introduction were noted as done.
  await startApp({ preferences: {} });
  await pressAll('EXPLORE THE APP', 'Post');
  await see('Please login to start posting items');
});

// Where no member is named, the page has to open for a guest, without a sign-in.
test.each([
  [
    'a shared item',
    '/productdetails?productid=family-tent-for-6',
    null,
    'Family tent for 6',
    'ProductDetailsScreen',
  ],
  [
    'an order',
    '/en/orderdetails?orderId=order-scheduledforrent-camera-drone-with-three-batteries-faisal',
    'faisal',
    'Order ID',
    'RequestDetailsScreen',
  ],
  ['a page', '/en/faq', 'faisal', 'When do I get my money?', 'FaqPage'],
  ['a category', '/en/explore/camping/camping', null, 'Tents', 'SubcategoriesScreen'],
  ['the search', '/en/search', null, 'Trending Searches', 'GlobalSearchScreen'],
] as const)(
  'the link of %s starts the app at it, and the tabs lie below',
  async (_what, path, who, words, page) => {
    // Spreading null adds nothing, so a guest's start has no token at all.
    await startApp({ path, ...(who && { token: tokenOf(who) }) });
    await see(words);
    expect(pages()).toEqual(['MainShell', page]);
    await press('Back');
    await see('Post');
    expect(pages()).toEqual(['MainShell']);
  },
);

/**
 * A token that the back end has not issued, next to the note of whose device this is. The app
 * takes itself for signed in until the back end refuses it.
 */
const expired = { token: 'long-forgotten', preferences: { ...settled, memberID: 'member-faisal' } };

// With 300 ms the refusal can arrive behind the splash, before a page is chosen; with 0 it can
// come when pages are already open. Both have to end at the same place.
test.each([
  ['while the splash is there', 300],
  ['later', 0],
])('a sign-in that turns out to have expired %s leads to the welcome page', async (_when, splash) => {
  await startApp({ ...expired, splash, path: '/en/home' });
  await seeNotice('Please sign in again.');
  await see('HAVE AN ACCOUNT?');
  expect(pages()).toEqual(['WelcomeScreen']);

  // A shared item is there for guests, too.
  await startApp({ ...expired, splash, path: '/productdetails?productid=family-tent-for-6' });
  await seeNotice('Please sign in again.');
  await see('Family tent for 6');
  expect(pages()).toEqual(['MainShell', 'ProductDetailsScreen']);
});

// The token is refused in both rows, so the refusal alone doesn't tell whether the account still
// exists. The kept leavingAddress is what the two outcomes differ by.
test.each([
  ['is gone', 'gone@mail.example', 'Your account has been deleted successfully'],
  ['is still there', 'faisal@zumbal.example', 'HAVE AN ACCOUNT?'],
])(
  'who has asked to leave, without an answer, learns that their account %s',
  async (_what, address, words) => {
    // Something private of the member, to see what becomes of it: it goes with a deleted account
    // (0 left) and stays for one that still exists (1 left).
    await keepPrivately('unsent member-faisal: chat', 'Are you there?');
    const preferences = { ...expired.preferences, leavingAddress: address, email: address, rememberMe: true };
    await startApp({ ...expired, preferences });
    await see(words);
    const isGone = address.startsWith('gone');
    if (!isGone) await seeNotice('Please sign in again.');
    expect(localStorage.getItem('zumbal.preference.email')).toBe(isGone ? '' : address);
    expect(await readAllPrivately('unsent')).toHaveLength(isGone ? 0 : 1);
  },
);

/**
 * Changes the member behind the app's back, directly in the store. The app learns of it when it
 * next asks the back end.
 */
const change = (who: string, changes: object) => backend.store.update(members, `member-${who}`, changes);

// The two checks come one after the other, and the page of the link is opened only when both are
// passed.
test('who still has to show their address and number finds what a link means after that', async () => {
  change('faisal', { emailVerified: false, mobileVerified: false });
  await startApp({ token: tokenOf('faisal'), path: '/en/faq' });
  await see('A verification code has been sent');
  change('faisal', { emailVerified: true });
  // Plays the return to the app, at which it asks for the member again.
  document.dispatchEvent(new Event('visibilitychange'));
  await see('We still need your mobile number');
  expect(pages()).toEqual(['MainShell', 'EmailVerificationScreen', 'MobileNumberScreen']);
  change('faisal', { mobileVerified: true });
  document.dispatchEvent(new Event('visibilitychange'));
  await see('When do I get my money?');
  // Both pages of the checks are gone, so the way back from the linked page leads to the tabs and
  // not into a check that is done.
  expect(pages()).toEqual(['MainShell', 'FaqPage']);
});

// The rentals are loaded for the start as well. Their failure must not hide that the number is
// missing.
test('a number is asked for, also when something else can’t be had', async () => {
  change('faisal', { mobileVerified: false });
  backend.standIns.failNext({ path: 'api/Order/GetRentals', status: 503 });
  await startApp({ token: tokenOf('faisal'), path: '/en/faq' });
  await see('We still need your mobile number');
  expect(pages()).toEqual(['MainShell', 'MobileNumberScreen']);
});

test('a member is asked once about notifications, a while after the start, and never over another page', async () => {
  await whileTimeFlies(async () => {
    await startApp({
      token: tokenOf('faisal'),
      preferences: { ...settled, notificationPopupShowed: false },
    });
    await see('HERE’S WHAT U HAVE TO DO');
    await press('Notifications');
    // The time for the question runs out while another page is open. It has to wait there and come
    // only once Back has uncovered the tabs.
    vi.advanceTimersByTime(20_000);
    await press('Back');
    await see('we will keep you posted');
  });
  await press('NEXT');
  await see('HERE’S WHAT U HAVE TO DO');
  // Kept on the device, which is what makes it a question that is asked once.
  expect(browserStorage.getItem('zumbal.preference.notificationPopupShowed')).toBe('true');
});

test('nobody is asked about notifications where no push service would send them', async () => {
  // Unlike vi.mock, doMock isn't lifted and applies to later imports. It works here because
  // startApp loads the modules anew.
  vi.doMock('#platform/push_service.ts', () => ({ openPushService: async () => null }));
  await whileTimeFlies(async () => {
    await startApp({
      token: tokenOf('faisal'),
      preferences: { ...settled, notificationPopupShowed: false },
    });
    await see('HERE’S WHAT U HAVE TO DO');
    // Goes in steps of one second and waits for a turn of the event loop after each, so that
    // replies and promises can go on in between. After one jump of 20 seconds, a question might
    // merely not have come yet.
    for (let second = 0; second < 20; second += 1) {
      vi.advanceTimersByTime(1000);
      await new Promise(setImmediate);
    }
  });
  // The reset in startApp leaves mocks in place, so without this the later tests would have no
  // push service either.
  vi.doUnmock('#platform/push_service.ts');
  expect(pages()).toEqual(['MainShell']);
});

// No clock is moved on here: the end of the hints brings the question, not the waiting time.
test('a new member is asked about notifications as soon as they have been shown around', async () => {
  await startApp({
    token: tokenOf('faisal'),
    preferences: { ...settled, showHomeCoachMarks: true, notificationPopupShowed: false },
  });
  await pressAll('NEXT', 'NEXT', 'NEXT', 'GOT IT');
  await see('we will keep you posted');
});

// Three obstacles in a row: a refused configuration, a service that is down, and a refused
// account. Only the last is a matter of the account itself.
test('a start that fails can be tried again, and a refused account be left', async () => {
  backend.standIns.failNext({ path: 'api/Configuration/GetAllConfigurations', refusal: 'Closed today' });
  backend.standIns.failNext({ path: 'api/Account/GetUserInfo', status: 503, times: 2 });
  await startApp({ token: tokenOf('faisal') });
  await see('Closed today');
  await press('RETRY');
  await see('Service is unavailable');
  // A service that can't answer says nothing about the account, so signing out isn't offered until
  // the back end has refused the member.
  expect(text()).not.toContain('SIGN OUT');
  backend.standIns.failNext({ path: 'api/Account/GetUserInfo', refusal: 'Not you' });
  await press('TRY AGAIN');
  await see('Not you');
  await press('SIGN OUT');
  await see('HAVE AN ACCOUNT?');
});

test('an update that can wait may be refused, one that can’t keeps the app closed', async () => {
  backend.standIns.update = 'soft';
  await startApp();
  await see('A new version of Zumbal is ready for you.');
  await press('NO');
  await see('HAVE AN ACCOUNT?');
  backend.standIns.update = 'forced';
  await startApp();
  await see('A new version of Zumbal is ready for you.');
  // The comparison minds the case, so a 'no' in small letters within the text doesn't count as the
  // button.
  expect(text()).not.toContain('NO');
});

/**
 * Hands a link to an app that is already running, as the device does. The path given to startApp
 * is for links that start it.
 */
const openLink = (path: string) =>
  window.dispatchEvent(new CustomEvent('device:link', { detail: `https://zumbal.example${path}` }));

test('links that are opened from the first pages lead into the tabs, and those of mails to their form', async () => {
  await startApp();
  await press('HAVE AN ACCOUNT? SIGN IN');
  await see('Please sign in.');
  openLink('/productdetails?productid=family-tent-for-6');
  await see('Family tent for 6');
  // The sign-in form stays below the item, and the tabs are put beneath both.
  expect(pages()).toEqual(['MainShell', 'SignInScreen', 'ProductDetailsScreen']);

  await startApp();
  await see('HAVE AN ACCOUNT?');
  // Without a code in the link there is nothing to verify, so a notice comes instead of the form.
  // The link further down has one and opens it.
  openLink('/forgotpassword?email=faisal@zumbal.example');
  await seeNotice('Failed to verify');
  openLink('/en/view');
  await see('Search for category');
  // This link means a tab and not a page: nothing lies above the tabs, the right one is chosen,
  // and the address follows.
  expect([pages(), currentTab(), window.location.pathname]).toEqual([
    ['MainShell'],
    'Categories',
    '/en/view',
  ]);
  openLink('/forgotpassword?email=faisal@zumbal.example&verificationcode=7');
  await see('A strong password');
});

test('a link to what is there for everybody starts the app at it for a guest, too, and once', async () => {
  await startApp({ path: '/en/contactus' });
  await see('Contact us');
  // A guest's start has the welcome page below the linked one, not the tabs.
  expect(pages()).toEqual(['WelcomeScreen', 'ContactUsPage']);
  await pressAll('Back', 'EXPLORE THE APP');
  await see('Recommended for you');
  await press('Categories');
  await see('Search for category');
  // The link has been used up. Had it been kept, it would open its page again as soon as the guest
  // reaches the tabs.
  expect(pages()).toEqual(['MainShell']);
});

test('who opens another link while the app still starts is at that one', async () => {
  // The splash holds the start open long enough for a second link to arrive before the first one
  // is followed.
  await startApp({ token: tokenOf('faisal'), path: '/en/faq', splash: 300 });
  // It is drawn behind the splash. By then links are heard.
  await expect.poll(pages).toContain('MainShell');
  openLink('/en/contactus');
  // The later link replaces the earlier one, so its page isn't found below.
  await expect.poll(pages).toEqual(['MainShell', 'ContactUsPage']);
});

test('a tapped push starts the app at what it is about, also when its member has to sign in again first', async () => {
  // The object is itself JSON text within the JSON, so it is a string even when it has nothing in
  // it.
  const push = JSON.stringify({ target: 'NotificationType.changePassword', object: '{}' });
  await startApp({ token: tokenOf('faisal'), path: `/?push=${encodeURIComponent(push)}` });
  await see('CURRENT PASSWORD');
  expect(pages()).toEqual(['MainShell', 'ChangePasswordPage']);
  // The tabs have to be there before the token is revoked, so that the sign-in expires in a
  // running app and not during its start.
  await expect.poll(currentTab).toBe('Home');
  // Happens in the back end alone. The app keeps its token and finds out with its next request,
  // which the event below brings about.
  revokeTokens(backend.store, 'member-faisal');
  document.dispatchEvent(new Event('visibilitychange'));
  await signInAgain();
  await see('CURRENT PASSWORD');
});

test('who taps on a push about a review, and has to sign in again first, is at the review afterwards', async () => {
  await startApp({ token: tokenOf('faisal') });
  await see('Faisal');
  revokeTokens(backend.store, 'member-faisal');
  // Imported after startApp, so this is the instance that the running app listens through. The tap
  // comes after the token was revoked and so meets the refusal itself.
  const { onTappedPush } = await import('./links.ts');
  const about = { OrderId: 'order-completed-mirrorless-camera-with-two-lenses-faisal' };
  onTappedPush({ target: 'NotificationType.reviewItem', object: JSON.stringify(about) });
  await signInAgain();
  await see('How would you rate the item?');
});

// A start may have two things to open at once. The review takes the place of the photos, whereas
// the page for the number still comes, on top of the review.
test.each([
  ['the photos of a listing', ['MainShell', 'ItemReviewScreen']],
  ['their number', ['MainShell', 'ItemReviewScreen', 'MobileNumberScreen']],
])('a push about a review starts the app at it, also where %s would come up', async (what, open) => {
  const about = { OrderId: 'order-completed-mirrorless-camera-with-two-lenses-faisal' };
  const push = JSON.stringify({ target: 'NotificationType.reviewItem', object: JSON.stringify(about) });
  if (what === 'their number') change('faisal', { mobileVerified: false });
  else await leaveForPhotos('faisal', 'microphone-for-interviews');
  // The order is slow to arrive, which gives the photos or the number every chance to come up
  // first.
  backend.standIns.failNext({ path: 'api/Order/GetOrderDetails', delay: 300 });
  const preferences = { ...settled, memberID: 'member-faisal' };
  await startApp({ token: tokenOf('faisal'), preferences, path: `/?push=${encodeURIComponent(push)}` });
  await expect.poll(pages).toEqual(open);
});

/**
 * Goes by way of the welcome page. Where the form is already open, signIn is enough.
 */
async function signInAgain(who = 'faisal'): Promise<void> {
  await press('HAVE AN ACCOUNT? SIGN IN');
  await signIn(who);
}

async function signIn(who = 'faisal'): Promise<void> {
  await type('EMAIL ADDRESS', `${who}@zumbal.example`);
  await type('PASSWORD', demoPassword);
  await press('SIGN IN');
}

// Three kinds of target meet an expired sign-in: an item that guests may see opens over the tabs,
// a public page over the welcome page, and an order only after the next sign-in.
test('a link that finds nobody signed in still leads to its page, if need be after the next sign-in', async () => {
  await startApp({ token: tokenOf('faisal') });
  await see('Faisal');
  revokeTokens(backend.store, 'member-faisal');
  openLink('/productdetails?productid=family-tent-for-6');
  await seeNotice('Please sign in again.');
  await expect.poll(pages).toEqual(['MainShell', 'ProductDetailsScreen']);
  await see('Family tent for 6');

  await startApp({ token: tokenOf('faisal') });
  await see('Faisal');
  revokeTokens(backend.store, 'member-faisal');
  openLink('/en/contactus');
  document.dispatchEvent(new Event('visibilitychange'));
  await seeNotice('Please sign in again.');
  await expect.poll(pages).toEqual(['WelcomeScreen', 'ContactUsPage']);

  const order = 'order-scheduledforrent-camera-drone-with-three-batteries-faisal';
  // Once as a guest and once as a member whose token has just been revoked. Both have to sign in
  // first and end at the order, with the same pages open.
  for (const isMember of [false, true]) {
    await startApp(isMember ? { token: tokenOf('faisal') } : {});
    await see(isMember ? 'Faisal' : 'HAVE AN ACCOUNT?');
    revokeTokens(backend.store, 'member-faisal');
    openLink(`/en/orderdetails?orderId=${order}`);
    await signInAgain();
    await expect.poll(pages).toEqual(['MainShell', 'RequestDetailsScreen']);
  }
});

test('a guest among the tabs signs in for the link of an order, and is at that order', async () => {
  await startApp();
  await press('EXPLORE THE APP');
  await see('Recommended for you');
  const order = '/en/orderdetails?orderId=order-scheduledforrent-camera-drone-with-three-batteries-faisal';
  openLink(order);
  await see('Please login to open this page');
  // Who taps it again is asked no second time.
  openLink(order);
  await press('SIGN IN');
  await see('FORGOT PASSWORD?');
  // This time the form is already open. The link must neither close it nor open the order twice
  // after the sign-in.
  openLink(order);
  await signIn();
  await expect.poll(pages).toEqual(['MainShell', 'RequestDetailsScreen']);
  expect(document.querySelectorAll('[role="dialog"]')).toHaveLength(0);
});

// The item alone could stay open for a guest, but now the messages lie on top of it, and those
// need a member. So all pages give way to the welcome page.
test('who has gone on from a shared item signs in again from the welcome page', async () => {
  await startApp({ token: tokenOf('faisal') });
  await see('Faisal');
  openLink('/productdetails?productid=family-tent-for-6');
  await expect.poll(pages).toEqual(['MainShell', 'ProductDetailsScreen']);
  const { pushPage } = await import('#core/navigation/navigation.ts');
  void pushPage('MessagesInboxPage');
  await see('My Messages');
  revokeTokens(backend.store, 'member-faisal');
  document.dispatchEvent(new Event('visibilitychange'));
  await seeNotice('Please sign in again.');
  await see('HAVE AN ACCOUNT?');
  expect(pages()).toEqual(['WelcomeScreen']);
  // Nor is it in the way of a request that they were about to send.
  const { keepRequest } = await import('#orders/request/interrupted_request.ts');
  // Kept for after the sign-in. Were the item's link still remembered, its page could get in the
  // way of the question about this request.
  keepRequest(await requestFor('family-tent-for-6', 'Family tent for 6'));
  await signInAgain();
  await see("Your request for Family tent for 6 hasn't been sent yet.");
});

test('who was going on with a request when their sign-in expired is asked again after the next one', async () => {
  const request = await requestFor('family-tent-for-6', 'Family tent for 6');
  // Written before the start, as an app that was ended would have left it. The key names the same
  // member as the memberID below, by which the app finds it.
  await keepPrivately(`unsent member-faisal: rental request ${request.orderId}`, request);
  const preferences = { ...settled, memberID: 'member-faisal' };
  await startApp({ token: tokenOf('faisal'), preferences });
  await press('YES');
  await see('Upload ID Proof');
  revokeTokens(backend.store, 'member-faisal');
  document.dispatchEvent(new Event('visibilitychange'));
  await signInAgain();
  await see("hasn't been sent yet.");
});

/**
 * An item needs no more than its id and name for this. Before startApp, a request made here
 * reaches the app only through the private store; after it, the request comes from the app's own
 * modules and can be handed to them directly.
 */
async function requestFor(id: string, name: string) {
  const { newRentalRequest } = await import('#orders/request/rental_request.ts');
  const { rentalItemOf } = await import('#orders/request/rental_item.ts');
  const { ProductDetails } = await import('#backend/models/product.ts');
  return newRentalRequest(rentalItemOf(ProductDetails.of({ details: { id, name } })));
}

/**
 * Browsers tell only the other tabs about a change of the storage, not the one that made it. So
 * the event is sent by hand, with null for a removed token.
 */
function signInElsewhere(newValue: string | null): void {
  const key = 'zumbal.credential.token';
  if (newValue) browserStorage.setItem(key, newValue);
  else browserStorage.removeItem(key);
  window.dispatchEvent(new StorageEvent('storage', { key, newValue }));
}

test('who signs in or out in one tab of a browser has done so in all', async () => {
  await startApp({ token: tokenOf('faisal') });
  await see('Faisal');
  signInElsewhere(tokenOf('noura'));
  await see('Noura');
  signInElsewhere(null);
  await see('HAVE AN ACCOUNT?');
  // A change of member and a sign-out are taken over in place. Only the sign-in that finds this
  // tab at the welcome page restarts the app.
  expect(restartApp).not.toHaveBeenCalled();
  signInElsewhere(tokenOf('noura'));
  expect(restartApp).toHaveBeenCalledOnce();
});

test('a sign-out in another tab while the app starts leaves nothing of the member here', async () => {
  await startApp({ token: tokenOf('faisal'), splash: 300 });
  signInElsewhere(null);
  // Checked without waiting: the restart has to come within the event itself, before the start can
  // go on with the member's data.
  expect(restartApp).toHaveBeenCalledOnce();
});

test.each([
  ['faisal', 'I climb.'],
  ['noura', ''],
])(
  'on a phone whose backup had no token, %s finds only what they were writing themselves',
  async (who, found) => {
    // Imports the module at each call, so that it reads from the run that is going on at that
    // moment and not from the one before.
    const unsentText = async () => (await import('#core/unsent.ts')).unsentValue('biography', '');
    await startApp({ token: tokenOf('faisal') });
    await see('Faisal');
    (await unsentText()).publish('I climb.');
    browserStorage.setItem('zumbal.preference.notification', 'false');
    // startApp doesn't remove a token, so this is done by hand. Everything else that the first run
    // kept stays, just as in such a backup.
    browserStorage.removeItem('zumbal.credential.token');
    await startApp();
    await see('HAVE AN ACCOUNT?');
    const { currentMember } = await import('#core/current_member.ts');
    // Before the sign-in nobody is known, so the text may not show, although it is still on the
    // device.
    expect([(await unsentText()).value, currentMember.value]).toEqual(['', null]);
    await signInAgain(who);
    await expect.poll(pages).toEqual(['MainShell']);
    await expect.poll(unsentText).toMatchObject({ value: found });
    // The setting shares the fate of the text: 'false' for the member who made it, and null, so
    // not kept, for anybody else.
    expect(browserStorage.getItem('zumbal.preference.notification')).toBe((found && 'false') || null);
  },
);

test('an app that has lost its photos while it rested starts anew', async () => {
  // Only watches at first: the real method still runs and its results are recorded.
  const reading = vi.spyOn(Blob.prototype, 'text');
  await startApp({ token: tokenOf('faisal') });
  await see('Faisal');
  document.dispatchEvent(new Event('visibilitychange'));
  // On its return the app reads a blob of one letter to find out whether the browser still has its
  // blobs. While that works, nothing is restarted.
  await expect(reading.mock.results[0]?.value).resolves.toBe('a');
  expect(restartApp).not.toHaveBeenCalled();
  // Lets just the next reading fail, in the way a browser does when the data behind a blob is
  // gone.
  reading.mockRejectedValueOnce(new DOMException('It is gone.', 'NotFoundError'));
  document.dispatchEvent(new Event('visibilitychange'));
  await expect.poll(() => restartApp.mock.calls.length).toBe(1);
  // The spy sits on the prototype that all blobs share, so it would stay for the later tests.
  reading.mockRestore();
});

test('the tabs stay when something can’t be had, which is asked for again once there is a network', async () => {
  backend.standIns.failNext({ path: 'api/Account/GetTodoList', status: 503 });
  await startApp({ token: tokenOf('faisal') });
  await seeNotice('Service is unavailable');
  await press('Account');
  await see('Faisal');
  // Kept to compare at the end: if it is still connected, the tabs were there all the time and not
  // drawn anew.
  const tabs = document.querySelector('nav');

  change('faisal', { firstName: 'Fahad' });
  // Both fail once, at the return to the app, so the new name can only come with a later attempt.
  for (const path of ['api/Product/Home', 'api/Account/GetUserInfo'])
    backend.standIns.failNext({ path, status: 503 });
  document.dispatchEvent(new Event('visibilitychange'));
  await expect
    .poll(() => {
      // Sent again at each look, since an event that comes before the requests have failed would
      // find nothing to repeat.
      window.dispatchEvent(new Event('online'));
      return text();
    })
    .toContain('Fahad');
  expect(tabs?.isConnected).toBe(true);

  // From another tab the way back first leads to Home. Only from there does it lead out of the
  // app.
  expect(await goBack()).toBe(true);
  await expect.poll(currentTab).toBe('Home');
  expect(await goBack()).toBe(false);
});

test('a request that was about to be sent when the app ended is offered once the tabs are there', async () => {
  await startApp({ token: tokenOf('faisal') });
  const { keepRequest } = await import('#orders/request/interrupted_request.ts');
  const { offerInterruptedRequest } = await import('#orders/request/resume_request.ts');
  // Nobody is taken away from what they are typing.
  await press('Categories');
  // The focus stays in the field, which is what counts as still typing.
  await type('Search for category', 'te', { staysInField: true });
  keepRequest(await requestFor('family-tent-for-6', 'Family tent for 6'));
  // Not awaited, because the offer has to wait until the field is left, and the test would wait
  // with it.
  void offerInterruptedRequest();
  // Gives a question that comes too early the time to show itself before the check that there is
  // none.
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(document.querySelectorAll('[role="dialog"]')).toHaveLength(0);
  (document.activeElement as HTMLElement).blur();
  await see("Your request for Family tent for 6 hasn't been sent yet.");
});

test('who can’t go on with a request for want of a connection is asked again at their return, and not before', async () => {
  const request = await requestFor('family-tent-for-6', 'Family tent for 6');
  await keepPrivately(`unsent member-faisal: rental request ${request.orderId}`, request);
  // Each path fails for one request only, so this has to be called again before every attempt that
  // is meant to fail.
  const loseConnection = () => {
    for (const path of ['api/Order/GetOrderDetails', 'api/Product/GetProduct'])
      backend.standIns.failNext({ path, status: 503 });
  };
  const returnToApp = () => document.dispatchEvent(new Event('visibilitychange'));
  loseConnection();
  await startApp({ token: tokenOf('faisal'), preferences: { ...settled, memberID: 'member-faisal' } });
  await pressAll('YES', 'Close');
  // Without a return to the app, the question must not come back by itself.
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(document.querySelectorAll('[role="dialog"]')).toHaveLength(0);
  loseConnection();
  returnToApp();
  await pressAll('YES', 'Close');
  returnToApp();
  await press('YES');
  await see('Upload ID Proof');
});

test('a lender whose app was ended hears which of their items renters can’t have', async () => {
  const [camera, tripod] = ['mirrorless-camera-with-two-lenses', 'cinema-camera-set'] as const;
  await startApp({ token: tokenOf('noura') });
  await see('Noura');
  const { noteOffMarket } = await import('#items/off_market.ts');
  // Three notes, but one question: the first id belongs to no item, the second item is still on
  // the market, and only the third has become a draft.
  for (const id of ['deleted', tripod, camera]) noteOffMarket(id);
  backend.store.update(products, camera, { status: 'draft' });
  await startApp({ token: tokenOf('noura') });
  await see('Lumo R5 camera stays off the market until you publish it.');
  await press('CONTINUE');
  await see('Your item is now unpublished');
  // Once they know, nobody tells them again.
  await startApp({ token: tokenOf('noura') });
  await press('LATER');
  const { nextOffMarket } = await import('#items/off_market.ts');
  // No noted item is left to ask about once this question is answered.
  await expect.poll(() => nextOffMarket.value).toBeUndefined();
});

test('who leaves a new listing that couldn’t be published hears once that it isn’t', async () => {
  await startApp({ token: tokenOf('noura') });
  await see('Noura');
  // Loaded after startApp, so these are the modules of the running app. The test sets their state
  // directly instead of filling in the form step by step.
  const [
    { pushPage },
    { currentStack },
    { currentListingKey },
    { addItemForm },
    { loadItem },
    { newItemId },
  ] = await Promise.all([
    import('#core/navigation/navigation.ts'),
    import('#core/navigation/stack.ts'),
    import('#items/kept_listings.ts'),
    import('#listing/current_listing.ts'),
    import('#listing/drafts/load_item.ts'),
    import('#items/new_listing.ts'),
  ]);
  const item = await loadItem('microphone-for-interviews');
  // Narrows the result to the loaded item and, if loading fails, ends the test with the reason.
  if (item.kind !== 'done') throw new Error(item.message);
  currentListingKey.publish('tent');
  // The fields of a finished item, so that it can be published at once, but with the id of a new
  // one and no time of saving.
  addItemForm.publish({ ...item.data.form, id: newItemId, lastSaved: null, name: 'Tent with a view' });
  void pushPage('ListingOverviewScreen');
  await see('PUBLISH NOW!');
  backend.standIns.failNext({ path: 'api/Product/SaveProduct', status: 503 });
  await pressAll('PUBLISH NOW!', 'Close', 'Close', 'NO');
  await see('Tent with a view stays off the market until you publish it.');
  await press('LATER');
  expect(currentStack().bars).toEqual([]);
});

/** Noura's app was ended while she had these items off the market. */
async function leaveOffMarket(...items: readonly string[]): Promise<void> {
  // The note alone isn't enough: an item that is still on the market in the back end isn't asked
  // about.
  for (const id of items) {
    backend.store.update(products, id, { status: 'draft' });
    await keepPrivately(`unsent member-noura: off the market ${id}`, true);
  }
}

/**
 * Returns once the question is open, so a start without one fails here. The given preferences come
 * last and win over the settled ones.
 */
async function startWithQuestion(preferences = {}): Promise<void> {
  const kept = { ...settled, memberID: 'member-noura', ...preferences };
  await startApp({ token: tokenOf('noura'), preferences: kept });
  await see('stays off the market until you publish it.');
}

test('a lender who also rents is asked one thing after the other', async () => {
  await leaveOffMarket('mirrorless-camera-with-two-lenses');
  await startWithQuestion();
  const { keepRequest } = await import('#orders/request/interrupted_request.ts');
  const { offerInterruptedRequest } = await import('#orders/request/resume_request.ts');
  keepRequest(await requestFor('family-tent-for-6', 'Family tent for 6'));
  void offerInterruptedRequest();
  // Time for the second question to push in over the first. It may come only after LATER.
  await new Promise((resolve) => setTimeout(resolve, 100));
  await press('LATER');
  await see("hasn't been sent yet.");
});

test('a question about an item that a link has closed is asked again at the next start', async () => {
  await leaveOffMarket('mirrorless-camera-with-two-lenses');
  // The first round closes the question by a link, without an answer. The second needs no check of
  // its own, as startWithQuestion fails if the question doesn't come back.
  for (const isLast of [false, true]) {
    await startWithQuestion();
    if (isLast) return;
    openLink('/en/view');
    await see('Search for category');
  }
});

test('who goes on from a question isn’t asked about notifications over that', async () => {
  await leaveOffMarket('mirrorless-camera-with-two-lenses');
  await whileTimeFlies(async () => {
    await startWithQuestion({ notificationPopupShowed: false });
    // The moment for the question about notifications passes while the first one is still open. It
    // must not catch up once the member has gone on to their item.
    vi.advanceTimersByTime(20_000);
    await press('CONTINUE');
    await see('Your item is now unpublished');
    expect(pages()).toEqual(['MainShell', 'ListingOverviewScreen']);
  });
});

test('notifications come after all questions, however long those take', async () => {
  await leaveOffMarket('mirrorless-camera-with-two-lenses', 'cinema-camera-set');
  await whileTimeFlies(async () => {
    await startWithQuestion({ notificationPopupShowed: false });
    vi.advanceTimersByTime(20_000);
    await press('LATER');
    await see('stays off the market until you publish it.');
    // The time for notifications is long over, but a second item is still to be asked about, so
    // their page isn't there yet.
    expect(pages()).toEqual(['MainShell']);
    await press('LATER');
    await expect.poll(pages).toEqual(['MainShell', 'NotificationCategoriesPrompt']);
  });
});

/** The phone has ended the app while its camera was open for a listing. Gives where that is noted. */
async function leaveForPhotos(who: string, id: string): Promise<string> {
  // 'tent' is the key of the listing on this device, whereas the id names the item in the back
  // end. The note about the camera refers to the key.
  const [own, listing] = [`unsent member-${who}: `, 'tent'];
  await keepPrivately(`${own}listing/${listing}/form`, { id });
  await keepPrivately(`${own}listing camera`, { page: 'AddItemPhotosStep', listing });
  return `${own}listing camera`;
}

test('photos of an item aren’t opened after the camera once another phone has published it', async () => {
  const draft = 'microphone-for-interviews';
  for (const itemId of ['mirrorless-camera-with-two-lenses', draft]) {
    const key = await leaveForPhotos('noura', itemId);
    await startApp({ token: tokenOf('noura'), preferences: { ...settled, memberID: 'member-noura' } });
    // The note is used up in both rounds. Waiting for that shows that the decision has been made;
    // otherwise a page that is missing might just not be open yet.
    await expect.poll(() => readAllPrivately(key)).toEqual([]);
    expect(pages().includes('AddItemPhotosStep')).toBe(itemId === draft);
  }
});

test('who comes back from a tab where they have finished their listing doesn’t find it here', async () => {
  const kept = 'unsent member-noura: listing/tent/form';
  await keepPrivately(kept, { name: 'Tent with a view' });
  // Kept per tab: it says which listing this one had open when it was left.
  tabStorage.setItem('zumbal.open listing', 'tent');
  await startApp({ token: tokenOf('noura'), preferences: { ...settled, memberID: 'member-noura' } });
  await press('Post');
  await see('Tent with a view');
  // What finishing the listing in the other tab would do to the shared store. This tab learns of
  // it at its return.
  await forgetPrivately(kept);
  document.dispatchEvent(new Event('visibilitychange'));
  await expect.poll(text).not.toContain('Tent with a view');
  // Shows that the page has gone on to something else and isn't merely blank.
  expect(text()).toContain('Interview mic');
});

// The rows hold functions and not tokens, because they are built before the back end has started.
// The second function ignores the name and gives a token that will be refused.
test.each([
  ['on a slow line', tokenOf],
  ['after a new sign-in', () => 'long-forgotten'],
])('photos of an item come before any question, also %s', async (_when, giveToken) => {
  await leaveForPhotos('noura', 'microphone-for-interviews');
  const request = await requestFor('family-tent-for-6', 'Family tent for 6');
  await keepPrivately(`unsent member-noura: rental request ${request.orderId}`, request);
  // The item takes longer than the splash, 500 ms against 300, so there is a gap in which the
  // question about the request could come first.
  backend.standIns.failNext({ path: 'api/Product/GetProduct', delay: 500 });
  const token = giveToken('noura');
  await startApp({ token, splash: 300, preferences: { ...settled, memberID: 'member-noura' } });
  if (token === 'long-forgotten') await signInAgain('noura');
  await expect.poll(pages).toEqual(['MainShell', 'ListingOverviewScreen', 'AddItemPhotosStep']);
  expect(document.querySelectorAll('[role="dialog"]')).toHaveLength(0);
  // Only when the photos and the overview below them are closed is it the turn of the question.
  await goBack();
  await press('Close');
  await see("hasn't been sent yet.");
});

test('so does one who was publishing a listing that the back end has never had', async () => {
  await startApp({ token: tokenOf('noura') });
  await see('Noura');
  const [{ currentListingKey }, { noteOffMarket }, { addItemForm }, { emptyForm }, { marksOf }] =
    await Promise.all([
      import('#items/kept_listings.ts'),
      import('#items/off_market.ts'),
      import('#listing/current_listing.ts'),
      import('#listing/add_item_form.ts'),
      import('#listing/listing_parts.ts'),
    ]);
  const form = { ...emptyForm, name: 'Tent with a view', stepNumber: 2, doneSteps: [1, 2] } as const;
  // The ids at the time of sending. Nothing is added before the second start, so a comparison then
  // shows that the listing hasn't arrived.
  const itemsBefore = backend.store.select(products).map(({ id }) => id);
  currentListingKey.publish('tent');
  addItemForm.publish({ ...form, firstSending: { itemsBefore, sent: marksOf(form) } });
  // Noted by its key on the device, since the back end has given it no id.
  noteOffMarket('tent');
  await startApp({ token: tokenOf('noura') });
  await see('Tent with a view stays off the market until you publish it.');
  await press('CONTINUE');
  // An item that the back end has goes on at its overview. This one goes back into the steps of
  // the form.
  await see('Add Item Tags');
});
