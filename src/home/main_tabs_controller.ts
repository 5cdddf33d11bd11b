/*
 * Holds which main tab is chosen. Both events end in a state with an index, and its type tells a
 * fresh start at the home tab from a selection, even one of the tab already shown.
 */
import { appController } from '#core/controller.ts';

export const tabIndex = { home: 0, categories: 1, post: 2, myRentals: 3, account: 4 } as const;

type MainTabsEvent =
  | { type: 'MainTabSelected'; index: number }
  /** New tabs begin at "Home". */
  | { type: 'MainPagesRequested' };

export type MainTabsState =
  | { type: 'MainPagesReady'; index: number }
  | { type: 'MainTabChanged'; index: number };

export const mainTabsController = appController<MainTabsEvent, MainTabsState>({
  initial: { type: 'MainPagesReady', index: tabIndex.home },
  on: {
    MainTabSelected: ({ index }) => ({ type: 'MainTabChanged', index }),
    MainPagesRequested: () => ({ type: 'MainPagesReady', index: tabIndex.home }),
  },
});
