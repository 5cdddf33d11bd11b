import { beforeEach, expect, test } from 'vitest';

import { backendSays } from '#backend/testing.ts';
import { currentMemberId } from '#core/current_member.ts';
import { currentRouteName, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { startSession } from '#core/session.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { currentListingKey, renewListings } from '#items/kept_listings.ts';
import { emptyForm } from '#listing/add_item_form.ts';
import { changeStep, currentForm, unconfirmedChanges } from '#listing/current_listing.ts';
import { forgetKeptStep, keepStep } from '#listing/steps/ended_camera.ts';
import { keptPrivately } from '#platform/testing.ts';

import { isLinkAwaited } from './launch_link.ts';
import { resumeListing } from './resume_listing.ts';

beforeEach(() => {
  startSession('t1');
  currentMemberId.publish('m1');
});

const step = { page: 'AddItemPhotosStep', returnToOverview: true } as const;

/** A start after which the camera's step is left, with what else happens meanwhile. */
async function startAgain(meanwhile = (): void => {}): Promise<void> {
  keptPrivately.set('unsent m1: listing camera', { ...step, listing: 'tent' });
  await restoreUnsent();
  const resumed = resumeListing();
  meanwhile();
  await resumed;
}

test('a listing goes on where the camera ended the app, but never above what was opened meanwhile', async () => {
  // The back end doesn't know a new listing. That doesn't mean that it was deleted.
  backendSays({ status: 404 });
  const form = 'unsent m1: listing/tent/form';
  keptPrivately.set(form, emptyForm);
  await startAgain(() => void pushPage('ProductDetailsScreen', { productId: 'tent' }));
  expect(currentRouteName()).toBe('ProductDetailsScreen');

  replaceAllPages('MainShell');
  // The page of a link waits for the tabs.
  await startAgain(() => isLinkAwaited.publish(true));
  expect(currentRouteName()).toBe('MainShell');

  isLinkAwaited.publish(false);
  // They may have published it since.
  await resumeListing();
  expect(currentRouteName()).toBe('MainShell');

  await startAgain();
  expect(currentRouteName()).toBe('AddItemPhotosStep');

  replaceAllPages('MainShell');
  // In another tab of the browser they have published or deleted it.
  keptPrivately.delete(form);
  await startAgain();
  expect(currentRouteName()).toBe('MainShell');
});

test('a listing that is open in another tab of the browser stays there', async () => {
  keepStep(step);
  await resumeListing();
  expect(currentRouteName()).toBe('MainShell');
  expect(keptPrivately.get('unsent m1: listing camera')).toMatchObject(step);
  forgetKeptStep();
});

test('a listing that was changed or finished in another tab is so in this one, too', async () => {
  const keep = (name: string): void =>
    void keptPrivately.set('unsent m1: listing/tent/form', { ...emptyForm, name });
  keep('Tent');
  await restoreUnsent();
  currentListingKey.publish('tent');
  keep('');
  await renewListings();
  expect(currentForm().name).toBe('');
  keep('Lamp');
  await renewListings();
  // Its item was deleted there.
  keptPrivately.clear();
  await renewListings();
  expect(currentForm().name).toBe('');

  changeStep(2, { name: 'Bicycle' });
  keep('Drill');
  await renewListings();
  expect([currentForm().name, unconfirmedChanges(2).name]).toEqual(['Drill', 'Bicycle']);
});
