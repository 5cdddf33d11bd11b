/*
 * Plays random series of a lender's deeds against the app and a local back end, and checks that no
 * listing is lost or doubled. The deeds work the app's pages or its stores and keep a plain list
 * of expected listings in step with them. After each deed that list is compared with the unsaved
 * listings on the device and with the products in the back end's store. A deed that changes the
 * app without changing the list in the same way makes the comparison fail.
 */
import { expect, test } from 'vitest';

import { signOutByMember } from '#app/sign_out.ts';
import { appForTests, press, pressAll, see, text, type, until } from '#app/testing.tsx';
import { pushPage, replaceAllPages, systemBack } from '#core/navigation/navigation.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { currentListingKey, keptPart, renewListings } from '#items/kept_listings.ts';
import { newItemId } from '#items/new_listing.ts';
import { keptPrivately } from '#platform/testing.ts';

import { products } from '../../local_backend/tables.ts';
import { emptyForm } from './add_item_form.ts';
import { unsavedListings } from './drafts/unsaved_listings.ts';

const app = appForTests();

/** What has to be true of a listing, however it came to that. */
interface Expected {
  name: string;
  description: string;
  /** What the back end has of it; null for a new one, and for one that was deleted on another phone. */
  saved: string | null;
  /** As it was sent for the first time, when no answer has come. */
  arrived?: string | null;
  /**
   * Set only for a listing with unsaved changes. Its `saved` stays as it was, because the form
   * here still has the id from the back end.
   */
  isDeletedElsewhere?: boolean;
}

/** The same numbers for the same seed. */
function randomNumbers(seed: number): (below: number) => number {
  let state = seed;
  return (below) => {
    // The product stays below 2 to the power of 53, so the remainder is exact. A state of 0 would
    // stay 0 for good, so the seed mustn't be 0.
    state = (state * 48_271) % 2_147_483_647;
    return state % below;
  };
}

/**
 * Leaves out removed items. Two entries for one name mean that a listing was sent twice.
 */
const itemsCalled = (name: string) =>
  app.backend.store.select(products, "where name = ? and status <> 'removed'", name);

const inOrder = (listings: readonly unknown[][]): unknown[][] =>
  listings.toSorted(([one], [other]) => String(one).localeCompare(String(other)));

/** Of each unsaved listing its name, its description, and whether the back end doesn't know it. */
const keptHere = () =>
  inOrder(
    unsavedListings()
      .filter(({ name }) => name !== null)
      .map(({ form, steps, name }) => {
        // A description that was typed but not confirmed is only among the changes of step 2,
        // which therefore win over the form.
        const { description } = { ...form, ...steps.find(({ step }) => step === 2)?.changes };
        return [name, description, form.id === newItemId];
      }),
  );

/** The listing that a question is about, once it is another one than before. */
const askedAbout = (before = '') =>
  until(() => {
    const name = /\u2068(.+)\u2069 will be/.exec(text())?.[1];
    // The question just answered may still be on the page, so its name counts as no answer yet.
    return name === before ? undefined : name;
  }, 'a question');

test.each(Array.from({ length: 20 }, (_, index) => index + 1))(
  'no listing is lost or there twice, whatever its lender does in whichever order: %d',
  { timeout: 120_000 },
  async (seed) => {
    const random = randomNumbers(seed * 7919);
    // Gives undefined for an empty list, since a remainder by 0 is NaN; the deeds then return
    // without doing anything.
    const oneOf = <Value>(values: readonly Value[]): Value | undefined => values[random(values.length)];
    let listings: Expected[] = [];
    let count = 0;
    // Shares its counter with the names, so no two texts are alike and comparing descriptions is
    // enough to tell versions apart.
    const words = (): string => `In its ${(count += 1)}. words`;
    const called = (name: string): Expected => listings.find((each) => each.name === name) as Expected;
    const isUnsaved = ({ description, saved }: Expected): boolean => description !== saved;
    // At most one description: a first sending without an answer counts as being there, though
    // `saved` is still null.
    const there = ({ saved, arrived = null, isDeletedElsewhere }: Expected): string[] =>
      [saved ?? arrived].filter((each) => each !== null && !isDeletedElsewhere) as string[];
    /** One that its lender can open. */
    const oneToOpen = () => oneOf(listings.filter(({ isDeletedElsewhere }) => !isDeletedElsewhere));

    /** The app finds out what has arrived. */
    function recognise(): void {
      for (const listing of listings) {
        listing.saved ??= listing.arrived ?? null;
        listing.arrived = null;
      }
    }

    async function save(listing: Expected, ...presses: readonly string[]): Promise<void> {
      // The answer may get lost only where there is something to send. A listing without changes
      // sends nothing, and the failure could hit a later deed.
      if (random(3) === 0 && isUnsaved(listing) && !listing.isDeletedElsewhere && !listing.arrived)
        app.failNext('SaveProduct', { lost: true });
      await pressAll(...presses);
      if (listing.isDeletedElsewhere) {
        await see('This item was deleted on another device.');
        await press('CLOSE');
        // The words stay on the device, but as a new listing, so the next save is a first one
        // again.
        Object.assign(listing, { saved: null, isDeletedElsewhere: false });
      } else {
        await expect.poll(() => itemsCalled(listing.name)[0]?.description).toBe(listing.description);
        Object.assign(listing, { saved: listing.description, arrived: null });
      }
    }

    const seeWizardLeft = () => until(() => /Tabs|My items/.exec(text()));

    async function open(listing: Expected): Promise<void> {
      void pushPage('DraftsSheet');
      await press(listing.name);
      recognise();
      const page = await until(() => /\[Steps\]|Set up your Listing/.exec(text())?.[0]);
      if (page !== '[Steps]') await press('Description');
    }

    // Named functions, because their names make up the message when a check fails.
    const deeds: readonly (() => Promise<unknown>)[] = [
      async function begin() {
        void pushPage('MyItemsScreen');
        await press('ADD A NEW ITEM');
        if (listings.some(({ saved }) => saved === null)) {
          await press('ADD NEW ITEM');
          recognise();
        }
        await pressAll('Camping', 'Tents', 'ADD', 'ADD ITEM DESCRIPTION');
        // The full stop keeps 'Tent number 1.' from being found within 'Tent number 12.' when a
        // page is searched for it.
        const listing = { name: `Tent number ${(count += 1)}.`, description: words(), saved: null };
        await type('Item Name', listing.name);
        await type('Item Description', listing.description);
        // Otherwise the texts stay unconfirmed, and have to be kept all the same.
        if (random(2)) await press('ADD ITEM TAGS');
        listings.push(listing);
      },
      async function beginInOtherTab() {
        const listing = { name: `Tent number ${(count += 1)}.`, description: words(), saved: null };
        // Written straight into the store, as another tab would do it. The counter has just gone
        // up for the words, so the key is a new one.
        keptPrivately.set(`unsent member-noura: ${keptPart(`${count}`, 'form')}`, {
          ...{ ...emptyForm, ...listing, stepNumber: 2, doneSteps: [1, 2], categoryIds: ['tents'] },
          selectedCategories: [{ id: 'camping', subCategories: [{ id: 'tents' }] }],
        });
        await renewListings();
        listings.push(listing);
      },
      async function change() {
        const listing = oneToOpen();
        if (!listing) return;
        await open(listing);
        // They may only have looked.
        if (!text().includes('Describe your Item') || random(3) === 0) return;
        listing.description = words();
        await type('Item Description', listing.description);
        if (random(2) && listing.saved !== null) await press('FINISH');
      },
      async function saveOne() {
        const listing = oneToOpen();
        if (!listing) return;
        await open(listing);
        // `saved` is read after opening, which may have shown that the listing had arrived; then
        // FINISH comes first.
        await save(listing, ...(listing.saved === null ? [] : ['FINISH']), 'SAVE AND EXIT');
        await seeWizardLeft();
      },
      async function leaveWithoutSaving() {
        // Only a listing that the back end still has can go back to its saved words.
        const listing = oneOf(listings.filter((each) => each.saved !== null && !each.isDeletedElsewhere));
        if (!listing) return;
        await open(listing);
        await pressAll('FINISH', 'Close');
        if (isUnsaved(listing)) await press("DON'T SAVE");
        await see('My Drafts');
        listing.description = listing.saved ?? '';
      },
      async function saveWithoutAnswer() {
        const listing = oneOf(listings.filter(({ saved, arrived }) => saved === null && !arrived));
        if (!listing) return;
        await open(listing);
        app.failNext('SaveProduct', { lost: true });
        // Nor can the app see whether it has arrived.
        app.failNext('GetDraftProducts', { delay: 0 });
        // The first request for the drafts goes through without delay; this is for the one after
        // it.
        app.failNext('GetDraftProducts', { status: 503 });
        await press('SAVE AND EXIT');
        await see('RETRY');
        systemBack();
        listing.arrived = listing.description;
      },
      async function deleteHere() {
        const listing = oneToOpen();
        if (!listing) return;
        void pushPage('DraftsSheet');
        await pressAll(`Delete ${listing.name}`, 'YES');
        recognise();
        await expect.poll(text).not.toContain(listing.name);
        listings = listings.filter((each) => each !== listing);
      },
      async function deleteElsewhere() {
        const listing = oneOf(listings.filter((each) => there(each).length > 0));
        if (!listing) return;
        app.backend.store.update(products, itemsCalled(listing.name)[0]?.id ?? '', { status: 'removed' });
        // Three cases: an unanswered sending leaves a new listing here, unsaved changes outlive
        // the item, and a listing without changes is gone altogether.
        if (listing.arrived) listing.arrived = null;
        else if (isUnsaved(listing)) listing.isDeletedElsewhere = true;
        else listings = listings.filter((each) => each !== listing);
      },
      async function endApp() {
        const { value } = currentListingKey;
        await app.open('noura', 'MainShell');
        await restoreUnsent();
        // A browser may have been closed with the app.
        if (random(2)) currentListingKey.publish(value);
      },
      async function giveUpSignOut() {
        // One that has arrived is left out: its words haven't changed since it was sent, so once
        // recognised it has nothing unsaved.
        const asked = listings.filter((each) => isUnsaved(each) && !each.arrived);
        if (asked.length === 0) return;
        recognise();
        const { value: open } = currentListingKey;
        // Not awaited yet, since signing out waits for the questions answered below. Giving it up
        // must leave the same listing open as before.
        const leaving = signOutByMember().then(() => expect(currentListingKey.value).toBe(open));
        let name = '';
        // One question is left over to be turned down: of three listings, two get an answer and
        // the third ends the attempt.
        for (const _ of asked.slice(1)) {
          name = await askedAbout(name);
          const listing = called(name);
          // Read before saving, which clears the mark. Saving such a listing ends the signing out,
          // and no further question comes.
          const isLast = listing.isDeletedElsewhere;
          if (random(2)) {
            await save(listing, 'SAVE AND EXIT');
            if (isLast) return leaving;
          } else {
            // The expected listings stay as they are: what was to be thrown away is still there
            // when signing out is given up.
            await press(listing.saved === null ? 'DELETE IT' : "DON'T SAVE");
          }
        }
        await askedAbout(name);
        systemBack();
        await leaving;
      },
    ];

    await app.open('noura', 'MainShell');
    const done: string[] = [];
    for (let step = 0; step < 15; step += 1) {
      // For seed 1 the first number is 7919 * 48271 = 382258049, whose remainder by 10 is 9:
      // giveUpSignOut, which returns at once without listings.
      const next = oneOf(deeds);
      done.push(next?.name ?? '');
      await next?.();
      replaceAllPages('MainShell');
      await see('Tabs');
      // The answer to the last step may still be on its way.
      await expect
        .poll(keptHere, { message: done.join(', ') })
        .toEqual(
          inOrder(
            listings
              .filter(isUnsaved)
              .map(({ name, description, saved }) => [name, description, saved === null]),
          ),
        );
      // Compared listing by listing: an empty list where the back end should have none, and
      // exactly one description otherwise.
      const found = listings.map(({ name }) => itemsCalled(name).map(({ description }) => description));
      expect(found, done.join(', ')).toEqual(listings.map(there));
    }
  },
);
