import { afterAll, beforeAll, expect, test } from 'vitest';

import { answerRequestsWith, type HttpRequest } from '#platform/http.ts';

import { FollowingTranslation } from './translation.ts';

const words: Readonly<Record<string, string>> = { Tent: 'خيمة', Camera: 'كاميرا', Lamp: 'مصباح' };

beforeAll(() => {
  answerRequestsWith(async ({ address }: HttpRequest) => {
    const word = words[new URL(address, 'https://zumbal.example').searchParams.get('q') ?? ''];
    return { status: word ? 200 : 503, headers: {}, body: JSON.stringify([[[word]]]) };
  });
});
afterAll(() => answerRequestsWith());

test.each([
  ['made by the app', 'Tent', 'خيمة', 'Camera', 'كاميرا'],
  ['in the lender’s own words', 'Tent', 'بيت من القماش', 'Camera', 'بيت من القماش'],
  ['that isn’t there yet', '', '', 'Camera', 'كاميرا'],
  ['of the same text', 'Tent', 'بيت من القماش', 'Tent', 'بيت من القماش'],
  ['that can’t be had', 'Tent', 'خيمة', 'Gramophone', null],
])('a translation %s: %s (%s) becomes %s (%s)', async (_case, before, translation, now, expected) => {
  const following = new FollowingTranslation(before, translation);
  expect(await following.follow(now, translation)).toBe(expected);
});

test('what the lender writes stays until they empty it', async () => {
  const following = new FollowingTranslation('', '');
  following.noteOwn('مخيم');
  expect(await following.follow('Tent', 'مخيم')).toBe('مخيم');
  following.noteOwn('');
  expect(await following.follow('Lamp', '')).toBe('مصباح');
});
