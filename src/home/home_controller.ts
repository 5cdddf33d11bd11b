import { callBackend, fetchData } from '#backend/client.ts';
import type { TodoItem } from '#backend/models/collections.ts';
import type { HomeData, HomeFeed, ProductListItem } from '#backend/models/lists.ts';
import type { MemberInfo } from '#backend/models/member.ts';
import { present } from '#backend/models/record.ts';
import { identifyUser } from '#core/analytics.ts';
import { appController } from '#core/controller.ts';
import { currentMember, currentMemberId } from '#core/current_member.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { readNotificationPopupShown, saveMemberId, saveSignedInUser } from '#core/member_store.ts';
import { memberValue } from '#core/observable.ts';
import { isSignedIn } from '#core/session.ts';
import { categoriesController } from '#items/categories_controller.ts';
import { hasDraftItemsFlag } from '#items/new_listing.ts';
import { collections } from '#items/wish_lists/collections_controller.ts';
import { learnFavourites } from '#items/wish_lists/favourites.ts';
import { idProofImage } from '#member/id_proof_controller.ts';
import {
  hasUnreadNotificationsFlag,
  pushEnabledFlag,
  setUpPush,
  tellAccountOfPushes,
  wantsPushes,
} from '#member/push.ts';
import { currentRentals } from '#orders/order_controller.ts';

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
  /** "isSilent": nobody has asked for this load, and nobody waits for it. */
  | { type: 'HomeFailed'; isSilent: boolean; failure: LoadingFailure };

/** What the last successful load brought; none before the first. */
export const homeFeed = memberValue<HomeFeed>();
export const popularItems = memberValue<ProductListItem[]>([]);
export const homeToDoList = memberValue<TodoItem[]>([]);

export const homeController = appController<HomeEvent, HomeState>({
  initial: { type: 'HomeCleared' },
  on: {
    async HomeRequested({ showLoading }, { show }) {
      if (showLoading) show({ type: 'HomeLoading' });
      const load = isSignedIn() ? loadForMember : loadForGuest;
      const failure = await load(() => show({ type: 'HomeReady' }));
      return failure ? { type: 'HomeFailed', isSilent: !showLoading, failure } : { type: 'HomeLoaded' };
    },

    HomeReset() {
      for (const brought of [homeFeed, popularItems, homeToDoList, currentRentals, collections])
        brought.clear();
      void categoriesController.add({ type: 'CategoriesForgotten' });
      return { type: 'HomeCleared' };
    },
  },
});

/** Loads and keeps one thing after the other, as the back end expects it. Tells why something could not be had. */
type Load = (onReady: () => void) => Promise<LoadingFailure | undefined>;

const loadForGuest: Load = async (onReady) => {
  const home = await fetchData('getHome');
  if (home.kind === 'unreachable') return home;
  if (home.kind === 'done') keepFeed(home.data);
  currentMember.publish(null);
  // Only here: in a browser, a member may be signed in in another tab.
  currentMemberId.publish('');
  onReady();
  return loadCategories();
};

const loadForMember: Load = async (onReady) => {
  // A feed that the back end can't offer today is no reason to keep the member out of the other tabs.
  const home = await fetchData('getHome');
  if (home.kind === 'unreachable') return home;
  if (home.kind === 'done') learnFavourites(itemsOf(home.data.homeItems));
  const member = await fetchData('getUserInfo');
  if (member.kind !== 'done') return member;
  if (home.kind === 'done') keepFeed(home.data);
  await keepMember(member.data);
  onReady();

  // What fails keeps nobody from the rest, least of all from their pushes.
  const failures = [await loadRentals(), await loadWishLists(), await loadCategories(), await loadTodoList()];
  if (await readNotificationPopupShown()) await setUpPush();
  void tellAccountOfPushes();
  return failures.find((failure) => failure !== undefined);
};

type LoadPart = () => Promise<LoadingFailure | undefined>;

const loadRentals: LoadPart = async () => {
  const rentals = await callBackend('getRentals', {
    body: {
      rentingFlag: true,
      productId: null,
      orderStatus: null,
      pageNumber: 0,
      pastRentalsFlag: false,
      orderId: null,
    },
  });
  if (rentals.kind !== 'done') return rentals;
  currentRentals.publish(rentals.data);
  return undefined;
};

const loadWishLists: LoadPart = async () => {
  const wishLists = await callBackend('getCollectionsList');
  if (wishLists.kind !== 'done') return wishLists;
  collections.publish(wishLists.data ?? []);
  return undefined;
};

const loadTodoList: LoadPart = async () => {
  const todoList = await fetchData('getTodoList');
  if (todoList.kind === 'unreachable') return todoList;
  if (todoList.kind === 'done') homeToDoList.publish(todoList.data);
  return undefined;
};

const loadCategories: LoadPart = async () => {
  const loaded = await callBackend('getAllCategories');
  if (loaded.kind !== 'done') return loaded;
  const categories = loaded.data?.categoriesList ?? [];
  await categoriesController.add({ type: 'CategoriesRestored', categories });
  return undefined;
};

/** Asks for the feed alone. The old one stays until the new one has come. */
export async function renewFeed(): Promise<boolean> {
  const home = await fetchData('getHome');
  if (home.kind !== 'done') return false;
  learnFavourites(itemsOf(home.data.homeItems));
  keepFeed(home.data);
  return true;
}

function itemsOf(feed: HomeFeed | null): (ProductListItem | null)[] {
  if (!feed) return [];
  const { recommended, featured, newly, popular, recentlyViewed, categories } = feed;
  const sections = [recommended, featured, newly, popular, recentlyViewed, ...(categories ?? [])];
  return sections.flatMap((section) => section?.items ?? []);
}

function keepFeed({ homeItems }: HomeData): void {
  popularItems.publish(present(homeItems?.popular?.items));
  homeFeed.publish(homeItems);
}

async function keepMember(member: MemberInfo): Promise<void> {
  void identifyUser(member.memberId ?? '', member);
  idProofImage.publish(member.idProofImage);
  hasUnreadNotificationsFlag.publish(member.hasUnreadNotifications ?? false);
  hasDraftItemsFlag.publish(member.hasDraftItems ?? false);
  // Both begin at once: after a sign-out meanwhile, nothing of the member is stored any more.
  await Promise.all([saveSignedInUser(member), saveMemberId(member.memberId)]);
  pushEnabledFlag.publish(await wantsPushes());
}
