import { callBackend, type DataAnswer, fetchData } from '#backend/client.ts';
import type { TodoItem } from '#backend/models/collections.ts';
import type { HomeData, HomeFeed, ProductListItem } from '#backend/models/lists.ts';
import type { MemberInfo } from '#backend/models/member.ts';
import { present } from '#backend/models/record.ts';
import { identifyUser } from '#core/analytics.ts';
import { answerWithin } from '#core/answer_within.ts';
import { appController } from '#core/controller.ts';
import { currentMember, currentMemberId } from '#core/current_member.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { readNotificationPopupShown, saveMemberId } from '#core/member_store.ts';
import { memberValue } from '#core/observable.ts';
import { isSignedIn } from '#core/session.ts';
import { categoriesController } from '#items/categories_controller.ts';
import { hasDraftItemsFlag } from '#items/new_listing.ts';
import { collections } from '#items/wish_lists/collections_controller.ts';
import { idProofImage } from '#member/id_proof_image.ts';
import { pushEnabledFlag, setUpPush, tellAccountOfPushes, wantsPushes } from '#member/push.ts';
import { userInfoController } from '#member/user_info_controller.ts';
import { currentRentals } from '#orders/current_rentals.ts';

type HomeEvent =
  /** Without the loading state, the screen stays as it is until the answer has come. */
  | { type: 'HomeRequested'; showLoading: boolean }
  /** Forgets all that a load has brought: it belongs to another language or to another member. */
  | { type: 'HomeReset' };

export type HomeState =
  | { type: 'HomeCleared' }
  | { type: 'HomeLoading' }
  /** The feed and the member are there, and can be shown while the rest is on its way. */
  | { type: 'HomeReady' }
  | { type: 'HomeLoaded' }
  /**
   * "isReady": only what comes after the feed and the member is missing. "isSilent": nobody has asked for this load, and
   * nobody waits for it.
   */
  | { type: 'HomeFailed'; isReady: boolean; isSilent: boolean; failure: LoadingFailure };

export function isHomeReady(home: HomeState): boolean {
  return (
    home.type === 'HomeReady' || home.type === 'HomeLoaded' || (home.type === 'HomeFailed' && home.isReady)
  );
}

/** What the last successful load brought; none before the first. */
export const homeFeed = memberValue<HomeFeed>();
/** Why the back end hasn't given the feed when it was asked last. */
export const feedRefusal = memberValue<LoadingFailure>();
export const popularItems = memberValue<ProductListItem[]>([]);
export const homeToDoList = memberValue<TodoItem[]>([]);

export const homeController = appController<HomeEvent, HomeState>({
  initial: { type: 'HomeCleared' },
  on: {
    async HomeRequested({ showLoading }, { show }) {
      if (showLoading) show({ type: 'HomeLoading' });
      const load = isSignedIn() ? loadForMember : loadForGuest;
      let isReady = false;
      const failure = await load(() => {
        isReady = true;
        show({ type: 'HomeReady' });
      });
      return failure
        ? { type: 'HomeFailed', isReady, isSilent: !showLoading, failure }
        : { type: 'HomeLoaded' };
    },

    HomeReset() {
      for (const brought of [homeFeed, feedRefusal, popularItems, homeToDoList, collections]) brought.clear();
      void categoriesController.add({ type: 'CategoriesForgotten' });
      return { type: 'HomeCleared' };
    },
  },
});

/** Tells why something could not be had. */
type Load = (onReady: () => void) => Promise<LoadingFailure | undefined>;

const loadForGuest: Load = async (onReady) => {
  const loadFeed: LoadPart = async () => {
    const home = await askForFeed();
    if (home.kind === 'unreachable') return home;
    if (home.kind === 'done') keepFeed(home.data);
    currentMember.publish(null);
    // Only here: in a browser, a member may be signed in in another tab.
    currentMemberId.publish('');
    onReady();
    return undefined;
  };
  return loadTogether(loadFeed, loadCategories);
};

const loadForMember: Load = async (onReady) => {
  // It is offered above the feed, which would jump if this came later.
  const todoList = loadTodoList();
  const first = loadFeedAndMember(onReady, todoList);
  // The rest gives way to a feed that somebody waits for. On the return to the app, open pages ask for some of it too.
  const missing = homeFeed.value ? undefined : await first;
  if (missing) return missing;

  // What fails keeps nobody from the rest, least of all from their pushes.
  const failures = await Promise.all([
    first,
    todoList,
    loadTogether(loadRentals, loadWishLists, loadCategories),
  ]);
  // On some phones the push service never answers.
  if (await readNotificationPopupShown()) void setUpPush();
  void tellAccountOfPushes();
  return failures.find((failure) => failure !== undefined);
};

async function loadFeedAndMember(
  onReady: () => void,
  todoList: Promise<unknown>,
): Promise<LoadingFailure | undefined> {
  const [home, missing] = await Promise.all([askForFeed(), loadMember()]);
  // A feed that the back end can't offer today is no reason to keep the member out of the other tabs.
  if (home.kind === 'unreachable') return home;
  if (missing) return missing;
  await answerWithin(1000, todoList);
  if (home.kind === 'done') keepFeed(home.data);
  onReady();
  return undefined;
}

/** Each keeps its answer as soon as it comes: later, the member may have changed what it tells of. */
type LoadPart = () => Promise<LoadingFailure | undefined>;

async function loadTogether(...parts: readonly LoadPart[]): Promise<LoadingFailure | undefined> {
  const failures = await Promise.all(parts.map((load) => load()));
  return failures.find((failure) => failure !== undefined);
}

/** The tab shows them. */
const loadRentals: LoadPart = async () => {
  const rentals = await currentRentals.ask();
  return rentals.kind === 'done' ? undefined : rentals;
};

const loadWishLists: LoadPart = async () => {
  const wishLists = await callBackend('getCollectionsList');
  if (wishLists.kind !== 'done') return wishLists;
  collections.publish(wishLists.data ?? []);
  return undefined;
};

const loadCategories: LoadPart = async () => {
  const loaded = await callBackend('getAllCategories');
  if (loaded.kind !== 'done') return loaded;
  const categories = loaded.data?.categoriesList ?? [];
  await categoriesController.add({ type: 'CategoriesRestored', categories });
  return undefined;
};

const loadTodoList: LoadPart = async () => {
  const todoList = await fetchData('getTodoList');
  if (todoList.kind === 'unreachable') return todoList;
  if (todoList.kind === 'done') homeToDoList.publish(todoList.data);
  return undefined;
};

/** Asks for the feed alone. The old one stays until the new one has come. */
export async function renewFeed(): Promise<boolean> {
  const home = await askForFeed();
  if (home.kind !== 'done') return false;
  keepFeed(home.data);
  return true;
}

async function askForFeed(): Promise<DataAnswer<'getHome'>> {
  const home = await fetchData('getHome');
  if (home.kind === 'refused') feedRefusal.publish(home);
  else feedRefusal.clear();
  return home;
}

function keepFeed({ homeItems }: HomeData): void {
  popularItems.publish(present(homeItems?.popular?.items));
  homeFeed.publish(homeItems);
}

/** Kept as soon as it comes: by the time a late feed is there, it may be an older one than the app has. */
async function loadMember(): Promise<LoadingFailure | undefined> {
  const loaded = await userInfoController.add({ type: 'UserInfoRequested' });
  if (loaded.type === 'UserInfoFailed') return loaded;
  if (loaded.type === 'UserInfoLoaded') await learnFrom(loaded.member);
  return undefined;
}

async function learnFrom(member: MemberInfo): Promise<void> {
  void identifyUser(member.memberId ?? '', member);
  idProofImage.publish(member.idProofImage);
  hasDraftItemsFlag.publish(member.hasDraftItems ?? false);
  await saveMemberId(member.memberId);
  pushEnabledFlag.publish(await wantsPushes());
}
