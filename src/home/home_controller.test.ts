/*
 * Loads the home page against prepared answers and checks what is asked, in which order, and what
 * is kept. The first load asks in two rounds, and a load with a feed already shown asks for
 * everything at once, so tests of a second load run a first one before. `asked` notes the
 * endpoints and is emptied by hand between two loads. Where something has to happen in mid-load, a
 * test holds an answer back with a promise and releases it later.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { noteAbsence, noteChange } from '#backend/changes.ts';
import type { JsonObject } from '#backend/models/record.ts';
import { memberRecord } from '#backend/models/testing.ts';
import { backendSays } from '#backend/testing.ts';
import { appValues } from '#core/app_values.ts';
import { currentMember, currentMemberId } from '#core/current_member.ts';
import { resetMember } from '#core/member_reset.ts';
import { markNotificationPopupShown, saveSignedInUser } from '#core/member_store.ts';
import { SessionEnded, startSession } from '#core/session.ts';
import { categoriesFullList, categoriesShownList } from '#items/categories_controller.ts';
import { hasDraftItemsFlag } from '#items/new_listing.ts';
import { collections, collectionsController } from '#items/wish_lists/collections_controller.ts';
import { isFavourite, learnFavourites } from '#items/wish_lists/favourites.ts';
import { hasUnreadNotificationsFlag, listenToPushes, pushEnabledFlag } from '#member/push.ts';
import { userInfoController } from '#member/user_info_controller.ts';
import { HttpFailure } from '#platform/http.ts';

import { homeController, homeFeed, homeToDoList, renewFeed } from './home_controller.ts';
import { renewOutdated } from './up_to_date.ts';

/**
 * `vi.mock` is moved above the imports, so a function that its factory uses has to be made by
 * `vi.hoisted` to exist by then.
 */
const subscribed = vi.hoisted(() => vi.fn<(memberId: string, language: string) => Promise<void>>());
vi.mock('#platform/push_service.ts', () => ({
  openPushService: async () => ({
    subscribe: subscribed,
    askPermission: async () => true,
    setDisabled: async () => {},
  }),
}));

/**
 * The draft and the markup are there to be found again in a flag and in `appValues` after the
 * load.
 */
const sara = memberRecord({ memberId: 'm1', hasDraftItems: true, customLenderMarkup: '7' });

const replies: Record<string, JsonObject> = {
  Home: { status: 200, data: { homeItems: { trendingSearches: ['tent'] } } },
  GetUserInfo: { status: 200, data: sara },
  GetRentals: { status: 200, data: { rentals: [] } },
  GetCollectionsList: { status: 200, data: [] },
  GetAllCategories: { status: 200, data: { categoriesList: [{ id: 'camping' }] } },
  GetTodoList: { status: 200, data: [] },
};

/**
 * `answerWith` reads this variable at each request, so a test can put in a new array without
 * preparing the answers again.
 */
let asked: string[];

/** Answers each endpoint by the last part of its path; "none" stands for a broken connection. */
function answerWith(changed: Record<string, JsonObject | 'none'> = {}): void {
  // The two names that are skipped get an answer but aren't noted, so that the expected lists hold
  // only what the load asks for.
  backendSays(({ name }) => {
    if (name === 'identify' || name === 'track') return {};
    asked.push(name);
    // A changed answer replaces the usual one of that endpoint, and the others stay. Throwing
    // `HttpFailure` counts as "unreachable", unlike an answer with a bad status, which counts as
    // "refused".
    const reply = name in changed ? changed[name] : replies[name];
    if (reply === 'none') throw new HttpFailure('no connection');
    return reply ?? {};
  });
}

/**
 * Resolves with the state in which the load ended, which many tests compare directly.
 */
const load = (showLoading = false) => homeController.add({ type: 'HomeRequested', showLoading });

beforeEach(() => {
  startSession('t1');
  asked = [];
  answerWith();
});

// The mock is one for all tests, so its calls would otherwise add up from one to the next.
afterEach(() => subscribed.mockClear());

test('a guest gets the feed and the categories', async () => {
  // Overrides the signed-in session from `beforeEach`. Just two of the six endpoints are asked
  // then.
  startSession('');
  await expect(load()).resolves.toEqual({ type: 'HomeLoaded' });
  expect(asked).toEqual(['Home', 'GetAllCategories']);
  expect(homeFeed.value?.trendingSearches).toEqual(['tent']);
  expect(categoriesFullList.value?.map(({ id }) => id)).toEqual(['camping']);
  expect(currentMember.value).toBeNull();
});

test('a member gets what belongs to them as well', async () => {
  await expect(load()).resolves.toEqual({ type: 'HomeLoaded' });
  // The order matters here: the first three form the first round, the last three the second.
  expect(asked).toEqual([
    'GetTodoList',
    'Home',
    'GetUserInfo',
    'GetRentals',
    'GetCollectionsList',
    'GetAllCategories',
  ]);
  expect(currentMember.value?.memberId).toBe('m1');
  // Nothing was chosen on this device, and the account says no.
  expect([hasDraftItemsFlag.value, pushEnabledFlag.value]).toEqual([true, false]);
  expect([currentMemberId.value, appValues.markupRateSetting]).toEqual(['m1', '7']);
});

// Every answer waits in a list until the test releases it, which makes the rounds visible. If an
// endpoint of the second round were asked too early or too late, the names wouldn't match.
test('what doesn’t need each other is asked for together, and kept before it is outdated', async () => {
  const answers: { name: string; answer: () => void }[] = [];
  backendSays(async ({ name }) => {
    // Creating a collection asks an endpoint outside of `replies`. It is answered at once, or the
    // test would wait for itself.
    if (!(name in replies)) return { status: 200, data: [{ name: 'Summer' }] };
    await new Promise<void>((answer) => answers.push({ name, answer }));
    return replies[name] ?? {};
  });
  const loading = load();
  for (const together of [
    ['GetTodoList', 'Home', 'GetUserInfo'],
    ['GetRentals', 'GetCollectionsList', 'GetAllCategories'],
  ]) {
    // `splice(0)` below empties the list, so the next poll sees only the names of the second
    // round.
    await expect.poll(() => answers.map(({ name }) => name)).toEqual(together);
    // The last one answers first.
    for (const { name, answer } of answers.splice(0).toReversed()) {
      answer();
      // A timer runs after all promise callbacks that are due, so the load has dealt with this
      // answer before the next one comes.
      await new Promise((resolve) => setTimeout(resolve));
      // The loaded list is empty and `GetRentals` is still open at this moment. If the load kept
      // its lists only at the end, the empty one would overwrite "Summer".
      if (name === 'GetCollectionsList')
        await collectionsController.add({ type: 'CollectionCreated', name: 'Summer' });
    }
  }
  await loading;
  expect(collections.value?.map(({ name }) => name)).toEqual(['Summer']);
});

// The to-do list never gets an answer, so the load isn't awaited. Only `setTimeout` is faked,
// which lets the limit be tested to the millisecond: no feed at 999, a feed at 1000.
test('the feed comes with the to-do list above it, or a second later without it', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  backendSays(({ name }) => (name === 'GetTodoList' ? new Promise(() => {}) : (replies[name] ?? {})));
  void load();
  await vi.advanceTimersByTimeAsync(999);
  expect([currentMember.value?.memberId, homeFeed.value]).toEqual(['m1', undefined]);
  await vi.advanceTimersByTimeAsync(1);
  expect(homeFeed.value).toBeDefined();
});

test('where the last feed is shown nobody waits for the new one: all is asked for at once', async () => {
  await load();
  asked = [];
  const loading = load();
  // Read before anything is awaited, so all requests must have gone out within the call itself.
  // Sets are compared because the order doesn't matter here.
  expect(new Set(asked)).toEqual(new Set(Object.keys(replies)));
  await loading;
});

test('a record that came with the feed isn’t asked for again by the page that shows it, until something changes', async () => {
  noteAbsence();
  await load();
  asked = [];
  await renewOutdated('member');
  expect(asked).toEqual([]);
  // The change makes the record outdated, so the same call that asked for nothing before now asks
  // for the member.
  noteChange('orders');
  await renewOutdated('member');
  expect(asked).toEqual(['GetUserInfo']);
});

// Only the feed is held back. The member's record has come by the time the flag, the newer name
// and the change are set, and the end of the load must not undo them.
test('what a push tells while the feed is on its way stays, and so does a newer record', async () => {
  const late = Promise.withResolvers<void>();
  backendSays(async ({ name }) => {
    if (name === 'Home') await late.promise;
    return replies[name] ?? {};
  });
  const loading = load();
  await expect.poll(() => currentMember.value?.memberId).toBe('m1');
  hasUnreadNotificationsFlag.publish(true);
  await saveSignedInUser({ ...sara, firstName: 'Nour' });
  noteChange('orders');
  late.resolve();
  await loading;
  expect([hasUnreadNotificationsFlag.value, currentMember.value?.firstName]).toEqual([true, 'Nour']);
  // What has changed since the record came isn't in it.
  asked = [];
  // The answers above don't note their names. This puts the noting ones back before the next
  // request is checked.
  answerWith();
  await renewOutdated('member');
  expect(asked).toEqual(['GetUserInfo']);
});

// The first request for the record waits and the second one fails. Being older than that failed
// one must not make the first answer worthless.
test('a record that comes late counts although a newer one is missing', async () => {
  const late = Promise.withResolvers<void>();
  let count = 0;
  backendSays(async ({ name }) => {
    if (name === 'GetUserInfo') {
      count += 1;
      if (count > 1) throw new HttpFailure('no connection');
      await late.promise;
    }
    return replies[name] ?? {};
  });
  const loading = load();
  // Lets the load send its own request first, so that the count gives the failure to the second
  // one.
  await new Promise((resolve) => setTimeout(resolve));
  await userInfoController.add({ type: 'UserInfoRequested' });
  late.resolve();
  await loading;
  expect(currentMember.value?.memberId).toBe('m1');
});

test('what the member looks at while the feed is on its way isn’t missing in it', async () => {
  const renewing = renewFeed();
  // The change comes between the question and its answer, which can't contain it yet. That is why
  // the feed is asked for a second time.
  noteChange('views');
  await renewing;
  expect(asked).toEqual(['Home', 'Home']);
});

// The feed contradicts both hearts that are known. "tent" goes from empty to full, while "kayak"
// stays full although the feed says otherwise.
test('the feed fills hearts, as after a tap on another device, and empties none', async () => {
  learnFavourites([
    { productId: 'tent', isFavorite: false },
    { productId: 'kayak', isFavorite: true },
  ]);
  const items = [
    { productId: 'tent', isFavorite: true },
    { productId: 'kayak', isFavorite: false },
  ];
  answerWith({ Home: { status: 200, data: { homeItems: { popular: { items } } } } });
  await load();
  expect([isFavourite('tent', true), isFavourite('kayak', false)]).toEqual([true, true]);
});

const refused = (status: number) => ({ status, message: 'No' });

// A refused feed still ends in `HomeLoaded`, while refused rentals or a broken connection for the
// feed fail the load. An answer of 200 without data counts as refused as well.
test.each<[string, changed: object, failure: object | undefined]>([
  ['a feed that is refused', { Home: refused(500) }, undefined],
  ['rentals that are refused', { GetRentals: refused(400) }, { kind: 'refused', message: 'No' }],
  ['a member without a record', { GetUserInfo: { status: 200 } }, { kind: 'refused' }],
  ['no connection', { Home: 'none' }, { kind: 'unreachable', isAnswered: false }],
])('%s', async (_case, changed, failure) => {
  answerWith({ ...changed });
  // `isSilent` is true because `load` passes `showLoading` as false unless told otherwise.
  const state = failure ? { type: 'HomeFailed', isSilent: true, failure } : { type: 'HomeLoaded' };
  await expect(load()).resolves.toMatchObject(state);
});

// Each of these may stay without an answer while the other endpoints are still asked.
test.each(['GetRentals', 'GetCollectionsList', 'GetAllCategories', 'GetTodoList'])(
  'without an answer from %s, the member gets all the rest, and their pushes',
  async (name) => {
    listenToPushes(() => {});
    await markNotificationPopupShown();
    answerWith({ [name]: 'none' });
    await load();
    expect(new Set(asked)).toEqual(new Set(Object.keys(replies)));
    // The load doesn't wait for the push service, so the subscription may come after it has ended.
    await expect.poll(() => subscribed.mock.calls).toEqual([['m1', 'en']]);
  },
);

test('a push service that never answers keeps nobody waiting', async () => {
  listenToPushes(() => {});
  await markNotificationPopupShown();
  answerWith({});
  // Holds for one call only, so later tests get a service that answers again.
  subscribed.mockReturnValueOnce(new Promise(() => {}));
  await expect(load()).resolves.toMatchObject({ type: 'HomeLoaded' });
});

test('a silent load never shows the loading state', async () => {
  const states = vi.fn();
  const stop = homeController.subscribe(() => states(homeController.state.type));
  await load(true);
  await load(false);
  stop();
  // The first three states belong to the load that shows its loading, the last two to the silent
  // one, which skips `HomeLoading`.
  expect(states.mock.calls.flat()).toEqual([
    'HomeLoading',
    'HomeReady',
    'HomeLoaded',
    'HomeReady',
    'HomeLoaded',
  ]);
});

test('nothing that was loaded stays in the language before, also when it can’t be loaded anew', async () => {
  answerWith({
    GetCollectionsList: { status: 200, data: [{ name: 'Summer' }] },
    GetTodoList: { status: 200, data: [{ title: 'Add a photo' }] },
  });
  await load();
  const loaded = () => [
    homeFeed.value,
    collections.value,
    homeToDoList.value?.[0],
    categoriesFullList.value?.[0],
    categoriesShownList.value?.[0],
  ];
  // Makes sure that all five were filled, or finding them empty at the end would prove nothing.
  expect(loaded()).not.toContain(undefined);
  await homeController.add({ type: 'HomeReset' });
  answerWith({ Home: 'none' });
  await load();
  // A set with undefined as its single value means that each of the five is empty.
  expect(new Set(loaded())).toEqual(new Set([undefined]));
});

// The session changes while the requests are on their way. The load then rejects instead of
// returning a state, and neither feed nor member comes back after the reset.
test('an answer that comes after the sign-out is not kept', async () => {
  const loading = load();
  startSession('');
  resetMember();
  await expect(loading).rejects.toThrow(SessionEnded);
  expect([homeFeed.value, currentMember.value]).toEqual([undefined, undefined]);
  expect(homeController.state.type).toBe('HomeCleared');
});
