/*
 * Checks the messages that the analytics code really sends, by reading the bodies of the recorded
 * requests. Each test begins with the same Android device and a fresh record, and changes the
 * platform, the prompt flag or the answers where it needs to. Some tests await the sending itself;
 * those that go through the event functions can't, and wait for the request to turn up.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import type { MemberInfo } from '#backend/models/member.ts';
import { backendSays } from '#backend/testing.ts';
import { deviceAnswers } from '#platform/device_answers.ts';
import { answerRequestsWith } from '#platform/http.ts';

import { identifyUser, trackEvent } from './analytics.ts';
import { trackApplicationExplored, trackLenderIdProofAdded, trackListingEvent } from './analytics_events.ts';
import { currentMemberId } from './current_member.ts';
import { markTrackingPromptShown } from './member_store.ts';

/**
 * The answers of an Android device. The iOS test changes only the platform, so there the other
 * values still come from here.
 */
const pixel = {
  platform: 'android',
  deviceId: 'device-1',
  operatingSystemVersion: '16',
  manufacturer: 'Google',
  model: 'Pixel 10',
  advertisingId: 'ad-1',
} as const;

let requests: ReturnType<typeof backendSays>;

// The device answers are one shared object that a test may change, so they are written anew before
// every test.
beforeEach(() => {
  Object.assign(deviceAnswers, pixel);
  requests = backendSays({});
});

/**
 * Waits until exactly one request is recorded and gives its message. The waiting is needed because
 * the event functions return nothing that could be awaited. It doesn't suit a test that sends two
 * events.
 */
async function sentMessage() {
  await expect.poll(() => requests).toHaveLength(1);
  return JSON.parse(requests[0]?.body ?? '');
}

test('an event tells what happened, who did it and on which device', async () => {
  currentMemberId.publish('m1');
  await trackEvent('Product Viewed', { product_id: 'p1', category_id: null });
  expect(requests[0]?.address).toMatch(/\/track$/);
  // The null category must still be there after the trip through JSON. The model is expected
  // twice, as model and as name.
  expect(await sentMessage()).toEqual({
    event: 'Product Viewed',
    properties: { product_id: 'p1', category_id: null },
    userId: 'm1',
    type: 'track',
    messageId: expect.stringMatching(/^api-[A-Za-z0-9]{28}$/),
    context: {
      app: {
        name: 'Zumbal',
        namespace: expect.any(String),
        version: expect.any(String),
        build: expect.any(String),
      },
      os: { name: 'Android', version: '16' },
      device: {
        adTrackingEnabled: true,
        type: 'android',
        id: 'device-1',
        advertisingId: 'ad-1',
        manufacturer: 'Google',
        model: 'Pixel 10',
        name: 'Pixel 10',
      },
      library: { name: 'analytics-android', version: '4.10.4' },
    },
  });
});

// Without a member the id is undefined, and JSON leaves such a key out altogether. The second
// event passes "m2" itself, which needs no published member.
test('a guest has no id, unless the sign-in that is reported already knows it', async () => {
  await trackEvent('Application Opened', {});
  await trackEvent('Login Completed', { login_method: 'Email' }, 'm2');
  const [opened, signedIn] = requests.map(({ body }) => JSON.parse(body ?? ''));
  expect(opened).not.toHaveProperty('userId');
  expect(signedIn.userId).toBe('m2');
  expect(signedIn.messageId).not.toBe(opened.messageId);
  // Compares the order of the keys, which comparing the objects wouldn't notice. With an id passed
  // in, userId stands before properties.
  expect(Object.keys(signedIn)).toEqual(['event', 'userId', 'properties', 'messageId', 'type', 'context']);
});

// The same event is sent twice, before and after the prompt is marked as shown. Only the second
// may carry "ad-1", although the device would have given it both times. The manufacturer is
// "Apple" even though the device answers say "Google".
test("on iOS the advertising id is asked for only after the app's own page about it", async () => {
  deviceAnswers.platform = 'ios';
  await trackEvent('Application Opened', {});
  await markTrackingPromptShown();
  await trackEvent('Application Opened', {});
  const devices = requests.map(({ body }) => JSON.parse(body ?? '').context.device);
  expect(devices).toMatchObject([
    { manufacturer: 'Apple', advertisingId: '', adTrackingEnabled: false },
    { manufacturer: 'Apple', advertisingId: 'ad-1', adTrackingEnabled: true },
  ]);
});

// The record is deliberately partial: a last name that isn't there has to arrive as null. The
// birthday loses its "Z", and "sa" in small letters still finds the country. Only the traits named
// here are compared.
test('the member is described in the words of the analytics service', async () => {
  const member = {
    firstName: 'Sara',
    nationalityCode: 'sa',
    birthDate: '1990-07-14T00:00:00Z',
    pushNotifications: true,
    orderEmails: false,
  } as MemberInfo;
  await identifyUser('m1', member);
  expect(requests[0]?.address).toMatch(/\/identify$/);
  expect(await sentMessage()).toMatchObject({
    userId: 'm1',
    traits: {
      distinct_id: 'm1',
      'model ': 'Pixel 10',
      firstName: 'Sara',
      lastName: null,
      nationality: 'Saudi Arabia',
      birthday: '1990-07-14T00:00:00',
      pushnotificationStatus: 'on',
      emailNotification: 'off',
    },
  });
});

// Each row holds the end of the title, the function to call and the properties expected. Undefined
// in the second row means that the message has no such key, which differs from the empty object in
// the first.
test.each([
  ['an empty object of properties', trackApplicationExplored, {}],
  ['no properties at all', trackLenderIdProofAdded, undefined],
  [
    'only what the step has set',
    () => trackListingEvent('Product Photos Added', { number_of_photos: 3 }),
    { number_of_photos: 3 },
  ],
  [
    'that it was published',
    () => trackListingEvent('Publish Button Clicked', {}),
    { publish_button_clicked: 'Yes' },
  ],
])('an event can carry %s', async (_, track, properties) => {
  track();
  expect((await sentMessage()).properties).toEqual(properties);
});

// The step gives quantity, name and category; they must arrive as category, name and quantity,
// with the publish mark last. The keys are compared as a list so that their order counts.
test('what a listing tells stands in the order of the service, whatever the step has begun with', async () => {
  trackListingEvent('Publish Button Clicked', { quantity: 2, product_name: 'Tent', category_id: 'camping' });
  expect(Object.keys((await sentMessage()).properties)).toEqual([
    'category_id',
    'product_name',
    'quantity',
    'publish_button_clicked',
  ]);
});

// Covers both ways to fail: an answer with status 503 and a request that is rejected. Neither may
// reach the caller, and each leaves one line in the log, hence two calls.
test('a service that fails disturbs nobody', async () => {
  const log = vi.spyOn(console, 'debug').mockImplementation(() => {});
  answerRequestsWith(async () => ({ status: 503, headers: {}, body: '' }));
  await trackEvent('Application Opened', {});
  answerRequestsWith(() => Promise.reject(new Error('no connection')));
  await trackEvent('Application Opened', {});
  expect(log).toHaveBeenCalledTimes(2);
  log.mockRestore();
});
