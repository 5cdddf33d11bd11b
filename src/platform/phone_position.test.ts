/*
 * Checks `findPosition` on a phone, with the geolocation plugin replaced by one that answers from
 * `phone`. Each case changes a few of those answers and then compares both the result and the
 * accuracy that was asked for.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { findPosition } from './position.ts';

/** What the member allows, before and after the system's question, and what the phone then finds. */
const phone = vi.hoisted(() => ({
  isOn: true,
  before: ['prompt', 'prompt'],
  after: ['granted', 'granted'],
  findsIt: true,
  asked: [] as unknown[],
}));

vi.mock('./device_answers.ts', () => ({ runsOnPhone: true, deviceAnswers: {} }));
vi.mock('@capacitor/geolocation', () => {
  const permissions = async ([coarseLocation, location]: string[]) => {
    if (!phone.isOn) throw new Error('Location services are not enabled');
    return { coarseLocation, location };
  };
  return {
    Geolocation: {
      checkPermissions: () => permissions(phone.before),
      requestPermissions: () => permissions(phone.after),
      async getCurrentPosition({ enableHighAccuracy }: { enableHighAccuracy: boolean }) {
        phone.asked.push(enableHighAccuracy);
        if (!phone.findsIt) throw new Error('Timeout');
        return { coords: { latitude: 24.7, longitude: 46.6, accuracy: 5 } };
      },
    },
  };
});

const usual = { ...phone };
// `asked` gets a new array each time, since the one in `usual` would be shared between the cases.
beforeEach(() => void Object.assign(phone, usual, { asked: [] }));

const here = { latitude: 24.7, longitude: 46.6, accuracy: 5 };

// Who has said no before still has 'granted' in `after`, so a needless second question would find
// the position and fail the case.
test.each([
  ['who says yes', {}, here, [true]],
  ['who tells only roughly', { after: ['granted', 'denied'] }, here, [false]],
  ['who says no', { after: ['denied', 'denied'] }, 'refused', []],
  ['who has said no before', { before: ['denied', 'denied'] }, 'refused', []],
  ['who has switched it off for all apps', { isOn: false }, 'refused', []],
  ['who is in a cellar', { findsIt: false }, 'not found', [true]],
])('the place of %s', async (_who, answers, found, asked) => {
  Object.assign(phone, answers);
  expect(await findPosition()).toEqual(found);
  expect(phone.asked).toEqual(asked);
});
