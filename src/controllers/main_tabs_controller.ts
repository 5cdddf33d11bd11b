import { appController } from '#core/controller.ts';
import { isSignedIn } from '#core/app_state.ts';

export const tabIndex = { home: 0, categories: 1, post: 2, myRentals: 3, account: 4 } as const;

type MainTabsEvent =
  | { type: 'MainTabSelected'; index: number }
  /** A new shell asks for its pages: whether they are a guest's is settled here, for as long as the shell lives. */
  | { type: 'MainPagesRequested' };

export type MainTabsState =
  | { type: 'MainPagesReady'; index: number; forGuest: boolean }
  | { type: 'MainTabChanged'; index: number; forGuest: boolean };

export const mainTabsController = appController<MainTabsEvent, MainTabsState>({
  initial: { type: 'MainPagesReady', index: tabIndex.home, forGuest: true },
  on: {
    MainTabSelected: ({ index }, { state }) => ({
      type: 'MainTabChanged',
      index,
      forGuest: state.forGuest,
    }),
    MainPagesRequested: () => ({ type: 'MainPagesReady', index: tabIndex.home, forGuest: !isSignedIn() }),
  },
});
