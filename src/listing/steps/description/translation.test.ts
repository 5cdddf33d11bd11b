import { beforeEach, expect, test } from 'vitest';

import { answerRequestsWith, type HttpRequest } from '#platform/http.ts';

import { emptyForm, inLanguage } from '../../add_item_form.ts';
import { finishTranslations, followText } from './translation.ts';

/**
 * A word that isn't listed gets status 503, which is how "Gramophone" ends in null.
 */
const words: Readonly<Record<string, string>> = { Tent: 'خيمة', Camera: 'كاميرا', Lamp: 'مصباح' };

const service = async ({ address }: HttpRequest) => {
  const word = words[new URL(address, 'https://zumbal.example').searchParams.get('q') ?? ''];
  // Nested as readTranslation expects: the reply, its sentences, then one sentence with the
  // translation first.
  return { status: word ? 200 : 503, headers: {}, body: JSON.stringify([[[word]]]) };
};

// Needed before each test, since later ones put in a service of their own.
beforeEach(() => answerRequestsWith(service));

// In the first row the service gives "خيمة" for "Tent", so the app made it and it may be replaced.
// "بيت من القماش" doesn't match, so it stays. An undefined source counts as the present text.
test.each([
  ['made by the app', 'Tent', 'خيمة', 'Camera', 'كاميرا'],
  ['in the lender’s own words', 'Tent', 'بيت من القماش', 'Camera', 'بيت من القماش'],
  ['that only repeats the text', 'Tent', 'Tent', 'Camera', 'كاميرا'],
  ['that isn’t there yet', '', '', 'Camera', 'كاميرا'],
  ['that the lender has emptied', 'Camera', '', 'Camera', 'كاميرا'],
  ['of the same text', 'Tent', 'بيت من القماش', 'Tent', 'بيت من القماش'],
  ['of a text that nobody has changed', undefined, 'خيمة', 'Camera', 'خيمة'],
  ['that can’t be had', 'Tent', 'خيمة', 'Gramophone', null],
])('a translation %s: %s (%s) becomes %s (%s)', async (_case, translated, translation, text, expected) => {
  expect(await followText({ text, translation, translated })).toBe(expected);
});

test('a translation of unknown origin stays while the service is down, and follows afterwards', async () => {
  const form = { ...emptyForm, name: 'Lamp', secondName: 'خيمة', translatedName: 'Tent' };
  answerRequestsWith(async () => ({ status: 503, headers: {}, body: '' }));
  const kept = { ...form, ...(await finishTranslations(form)) };
  // Without an answer for "Tent" the origin can't be told, so the words stay. translatedName stays
  // "Tent" as well, which lets the next call find out.
  expect(kept.secondName).toBe('خيمة');
  answerRequestsWith(service);
  expect(await finishTranslations(kept)).toMatchObject({ secondName: 'مصباح' });
});

test('the lender’s words aren’t taken for a translation after a change of the language', async () => {
  answerRequestsWith(async ({ address }: HttpRequest) => {
    const text = new URL(address, 'https://zumbal.example').searchParams.get('q');
    // Nothing is left to translate in a text that is in that language already.
    return {
      status: 200,
      headers: {},
      body: JSON.stringify([[[text === 'Tent' ? text : 'House of cloth']]]),
    };
  });
  const texts = { name: 'Tent', secondName: 'بيت من القماش', translatedName: 'Tent' };
  const form = inLanguage({ ...emptyForm, ...texts }, 'ar');
  // "House of cloth" here would mean that the lender's "Tent" had been replaced.
  expect({ ...form, ...(await finishTranslations(form)) }).toMatchObject({ secondName: 'Tent' });
});
