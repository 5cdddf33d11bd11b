/*
 * Checks the end of a listing by driving the real navigation: each test publishes a form, starts
 * showItemLive and answers by going back with a value. One covers the unfreezing and what is sent
 * for it, the other where the lender arrives.
 */
import { expect, test } from 'vitest';

import { backendSays } from '#backend/testing.ts';
import {
  closeEverything,
  currentRouteName,
  goBack,
  isPageOpen,
  replaceAllPages,
} from '#core/navigation/navigation.ts';
import { openOverlays, topRoute } from '#core/navigation/stack.ts';

import { emptyForm } from '../add_item_form.ts';
import { addItemForm } from '../current_listing.ts';
import { showItemLive } from './ItemLiveSheet.tsx';

test.each([
  [true, ['{"productId":"tent","dateRange":null,"unfreezeAll":true}']],
  [undefined, []],
])(
  'an item that was frozen for ever is unfrozen after its change if its lender says so: %s',
  async (answer, sent) => {
    const asked = backendSays({ status: 200 });
    addItemForm.publish({ ...emptyForm, id: 'tent', isFrozenForever: true });
    // Not awaited yet: it can't end before the question is answered below.
    const ended = showItemLive();
    goBack(answer);
    // It is live only then.
    if (answer) await expect.poll(() => openOverlays().map(({ kind }) => kind)).toEqual(['sheet']);
    // After a yes the sheet is still open, and ended would never settle without this.
    closeEverything();
    await ended;
    expect(asked.map(({ body }) => body)).toEqual(sent);
  },
);

test.each([
  [undefined, false, 'MainShell', {}],
  [undefined, true, 'MyItemsScreen', {}],
  [true, false, 'AddItemCategoryStep', { isAnother: true }],
  [true, true, 'AddItemCategoryStep', { isAnother: true }],
])(
  'after an item is live, its lender, who wants to list more: %s, and came from their items: %s, is at %s',
  async (wantsMore, openedFromMyItems, page, opened) => {
    // Starting from the overview alone shows that MyItemsScreen, where expected, was put there by
    // leaving the wizard.
    replaceAllPages('ListingOverviewScreen');
    addItemForm.publish({ ...emptyForm, openedFromMyItems });
    const ended = showItemLive();
    goBack(wantsMore);
    await ended;
    expect(currentRouteName()).toBe(page);
    // Holds for a further listing too: its first step then lies on top of MyItemsScreen.
    expect(isPageOpen('MyItemsScreen')).toBe(openedFromMyItems);
    expect(topRoute()?.arguments).toEqual(opened);
  },
);
