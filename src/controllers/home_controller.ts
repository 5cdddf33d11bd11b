/*
 * Loads what the home screen and the member's other tabs start with, and publishes it to the
 * values that the screens watch. A load first gathers its answers in one object and publishes
 * nothing on the way, so a call that fails halfway leaves the earlier values as they were. Guests
 * and members take different paths to that object, and both end in the same step that keeps it.
 * That step is entered only while the load is still the latest one.
 */
import { callBackend } from '#backend/client.ts';
import type { Category } from '#backend/models/catalogue.ts';
import type { Collection, TodoItem } from '#backend/models/collections.ts';
import type { HomeData, ProductListItem } from '#backend/models/lists.ts';
import type { MemberInfo } from '#backend/models/member.ts';
import type { RentalsPage } from '#backend/models/rentals.ts';
import { identifyUser } from '#core/analytics.ts';
import {
  currentMember,
  hasDraftItemsFlag,
  hasUnreadNotificationsFlag,
  homeFeed,
  idProofImage,
  isSignedIn,
  pushEnabledFlag,
} from '#core/app_state.ts';
import { appController } from '#core/controller.ts';
import {
  readIdProofFlag,
  readNotificationPopupShown,
  readPushEnabled,
  saveMemberId,
  saveSignedInUser,
} from '#core/member_store.ts';
import { memberValue } from '#core/observable.ts';

import { categoriesController } from './categories_controller.ts';
import { collections } from './collections_controller.ts';
import { currentRentals } from './order_controller.ts';
import { setUpPush } from './push.ts';
import { hasIdProofFlag } from './user_info_controller.ts';

type HomeEvent =
  /** Without the loading state, the screen stays as it is until the answer has come. */
  | { type: 'HomeRequested'; showLoading: boolean }
  /** Forgets the feed: it belongs to another language or to another member. */
  | { type: 'HomeReset' };

export type HomeState =
  | { type: 'HomeCleared' }
  | { type: 'HomeLoading' }
  | { type: 'HomeLoaded' }
  /** "signInExpired": the back end refuses the token, so trying again is no way out. */
  | { type: 'HomeFailed'; signInExpired: boolean };

/** What the last successful load brought; none before the first. */
export const homeData = memberValue<HomeData>();
export const popularItems = memberValue<ProductListItem[]>([]);
export const homeToDoList = memberValue<TodoItem[]>([]);

/**
 * What a load brought, before any of it is published. A null feed or to-do list means there is
 * nothing new, and the one published earlier stays. Without a member the load counts as a guest's.
 * No field here may be called "type", because HomeRequested tells a failure from a load by that
 * key.
 */
interface Loaded {
  home: HomeData | null;
  categories: Category[];
  member?: MemberInfo;
  rentals?: RentalsPage | null;
  collections?: Collection[];
  todoList?: TodoItem[] | null;
}

export const homeController = appController<HomeEvent, HomeState>({
  initial: { type: 'HomeCleared' },
  on: {
    async HomeRequested({ showLoading }, { show, isLatest }) {
      if (showLoading) show({ type: 'HomeLoading' });
      const loaded = isSignedIn() ? await loadForMember() : await loadForGuest();
      if ('type' in loaded) return loaded;
      // The member may have signed out, or a newer load may be under way: then nothing of this one may be kept.
      if (isLatest()) await keep(loaded);
      // Also the answer of a load that was overtaken and of which nothing was kept.
      return { type: 'HomeLoaded' };
    },

    HomeReset() {
      homeData.clear();
      return { type: 'HomeCleared' };
    },
  },
});

type Refusal = { ok: false; status?: number; reply?: unknown };

/**
 * Only status 401 means an expired sign-in. A 500, or a refusal without any status, leaves trying
 * again open.
 */
function failed({ status }: Refusal): HomeState {
  return { type: 'HomeFailed', signInExpired: status === 401 };
}

/**
 * A refused feed stops a guest only when no reply came with it; otherwise the load goes on with a
 * null feed. The categories have no such way round: without them the load fails.
 */
async function loadForGuest(): Promise<Loaded | HomeState> {
  const home = await callBackend('getHome');
  if (!home.ok && !home.reply) return failed(home);
  const categories = await callBackend('getAllCategories');
  if (!categories.ok) return failed(categories);
  return { home: home.ok ? home.data : null, categories: categories.data?.categoriesList ?? [] };
}

/** One call after the other, as the back end expects them. */
async function loadForMember(): Promise<Loaded | HomeState> {
  const home = await callBackend('getHome');
  // A feed that the back end can't offer today is no reason to keep the member out of the other tabs.
  if (!home.ok && (!home.reply || home.status === 401)) return failed(home);
  const userInfo = await callBackend('getUserInfo');
  if (!userInfo.ok) return failed(userInfo);
  // A good answer without a record has to fail here: without a member, keep would take the load
  // for a guest's and publish null as the current member.
  if (!userInfo.data) return { type: 'HomeFailed', signInExpired: false };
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
  if (!rentals.ok) return failed(rentals);
  const wishLists = await callBackend('getCollectionsList');
  if (!wishLists.ok) return failed(wishLists);
  const categories = await callBackend('getAllCategories');
  if (!categories.ok) return failed(categories);
  // Like the feed, the list may be refused with a reply; it is then null, and the tasks already
  // shown stay.
  const todoList = await callBackend('getTodoList');
  if (!todoList.ok && !todoList.reply) return failed(todoList);

  return {
    home: home.ok ? home.data : null,
    categories: categories.data?.categoriesList ?? [],
    member: userInfo.data,
    rentals: rentals.data,
    collections: wishLists.data ?? [],
    todoList: todoList.ok ? todoList.data : null,
  };
}

/**
 * Publishes a finished load. The categories are handed over without waiting for their controller,
 * whereas the member's part is awaited, so the member's id is saved last. For a guest that id is
 * null.
 */
async function keep({ home, categories, member, ...more }: Loaded): Promise<void> {
  void categoriesController.add({ type: 'CategoriesRestored', categories });
  if (home) {
    homeData.publish(home);
    // The back end may send gaps in the list: [a, null, b] is published as [a, b], and a missing
    // list as an empty one.
    popularItems.publish((home.homeItems?.popular?.items ?? []).filter((item) => item !== null));
    homeFeed.publish(home.homeItems);
  }
  if (member) await keepMember(member, more);
  else currentMember.publish(null);
  await saveMemberId(member?.memberId ?? null);
}

/**
 * The values that need no reading from the device are published first; those after the first await
 * follow one by one.
 */
async function keepMember(
  member: MemberInfo,
  { rentals, collections: wishLists, todoList }: Pick<Loaded, 'rentals' | 'collections' | 'todoList'>,
): Promise<void> {
  void identifyUser(member.memberId ?? '', member);
  idProofImage.publish(member.idProofImage);
  if (todoList) homeToDoList.publish(todoList);
  collections.publish(wishLists);
  currentRentals.publish(rentals);
  hasUnreadNotificationsFlag.publish(member.hasUnreadNotifications ?? false);
  hasDraftItemsFlag.publish(member.hasDraftItems ?? false);
  await saveSignedInUser(member);
  // A saved false stays false; only when nothing was saved does push count as enabled.
  pushEnabledFlag.publish((await readPushEnabled()) ?? true);
  // The saved flag is read only if the member's record knows of no proof, so either source is
  // enough.
  hasIdProofFlag.publish(member.hasIdProof || (await readIdProofFlag()) === true);
  if (await readNotificationPopupShown()) await setUpPush();
}
