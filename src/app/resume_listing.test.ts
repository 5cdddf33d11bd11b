import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { currentMemberId } from '#core/current_member.ts';
import { closeEverything, currentRouteName, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { startSession } from '#core/session.ts';
import { keepStep } from '#listing/steps/ended_camera.ts';

import { resumeListing } from './resume_listing.ts';

vi.mock('#platform/private_store.ts', () => import('#platform/testing.ts'));

beforeEach(async () => {
  startSession('t1');
  currentMemberId.publish('m1');
  replaceAllPages('MainShell');
  await keepStep({ page: 'AddItemPhotosStep', returnToOverview: true });
});
afterEach(closeEverything);

test('a listing goes on where the camera ended the app, but never above what was opened meanwhile', async () => {
  const resumed = resumeListing();
  void pushPage('ProductDetailsScreen', { productId: 'tent' });
  await resumed;
  expect(currentRouteName()).toBe('ProductDetailsScreen');

  replaceAllPages('MainShell');
  await resumeListing();
  expect(currentRouteName()).toBe('AddItemPhotosStep');
});
