import { showEveryCategory } from '#items/categories_controller.ts';
import { pastRentalsFlag, rentalsTabVisits, rentingFlag } from '#orders/shown_rentals.ts';

import { mainTabsController, tabIndex } from './main_tabs_controller.ts';

/** How the tabs are at first: all categories, and what the member rents now. */
const beginnings = new Map<number, () => void>([
  [tabIndex.categories, showEveryCategory],
  [
    tabIndex.myRentals,
    () => {
      pastRentalsFlag.publish(false);
      rentingFlag.publish(true);
    },
  ],
]);

/** Shows a tab as it is at first. The others begin anew as well, once this one is on the screen. */
export function openTab(index: number): void {
  beginnings.get(index)?.();
  if (index === tabIndex.myRentals) rentalsTabVisits.publish((rentalsTabVisits.value ?? 0) + 1);
  void mainTabsController.add({ type: 'MainTabSelected', index });
  setTimeout(() => beginnings.forEach((begin, other) => other !== index && begin()));
}

/** The current rentals of one side: what the member rents, or what others rent of them. */
export function openRentals(isRenting: boolean): void {
  openTab(tabIndex.myRentals);
  rentingFlag.publish(isRenting);
}

/** What the member has rented before. */
export function openPastRentals(): void {
  openRentals(true);
  pastRentalsFlag.publish(true);
}
